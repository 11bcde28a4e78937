/*
 * Draws the upgrades and turns a tap on a slot into a purchase. BindSlots has to run once before
 * the first RefreshAll: it records the look each slot came with, by position, and attaches the tap
 * handlers. RefreshAll then redraws each slot from the saved state, taking colours and icon either
 * from that record or from the merge and unaffordable looks. The texts come from the Describe
 * methods, which show the present value and the one after the next purchase.
 */
using System.Globalization;
using static Korvane.Game.Meta.IncrementalDB;

namespace Korvane.Game.Meta;

public partial class IncrementalsController
{
    private const float UnaffordableCardAlpha = 200f / 255f;

    public IncrementalSlotUI[] slots = [];
    public string extraArmMergeIcon = "mergeArms";
    public Colour extraArmMergeStatTextColor = new(0.962f, 0.720f, 0.077f);

    /// <summary>What the scene gave each slot, to return to.</summary>
    private SlotLook[] _looks = [];

    private readonly record struct SlotLook(Colour Price, Colour Button, Colour Value, Colour Title, string Icon);

    /// <summary>
    /// The first slot with the id wins; null if there is none.
    /// </summary>
    public IncrementalSlotUI? GetSlot(int id) => Array.Find(slots, s => s.id == id);
    public IncrementalSlotUI? GetExtraArmSlot() => GetSlot(ExtraArm?.id ?? 0);
    public Transform? GetPurchaseButtonTransform(int id) => GetSlot(id)?.button.Transform;
    public Transform? GetPurchaseButtonTransform(IncrementalType type) =>
        type == IncrementalType.ExtraArm ? GetExtraArmPurchaseButtonTransform() : GetPurchaseButtonTransform(GetIncrementalId(type));
    public Transform? GetExtraArmPurchaseButtonTransform() => GetExtraArmSlot()?.button.Transform;

    private void BindSlots()
    {
        // Must come before any redraw, which would otherwise record red prices or the merge icon
        // as the normal look. A second call would also attach a second handler to each button, and
        // one tap would buy twice.
        _looks = [.. slots.Select(LookOf)];
        for (var i = 0; i < slots.Length; i++)
        {
            // Each handler needs its own copy; the loop variable is shared and would stand past
            // the last slot by the time of a tap.
            var index = i;
            slots[i].button.Clicked += () => UpgradeIncrementalBySlotIndex(index);
        }

        static SlotLook LookOf(IncrementalSlotUI s) =>
            new(ColourOf(s.priceText), s.button.Face.Colour, ColourOf(s.valueText), ColourOf(s.titleText), s.icon?.Sprite ?? "");
        static Colour ColourOf(Label? label) => label?.Colour ?? Colour.White;
    }

    /// <summary>Draws every upgrade anew.</summary>
    public void RefreshAll()
    {
        if (incrementalDB is null) return;
        for (var i = 0; i < slots.Length; i++) Refresh(slots[i], i);
    }

    private void Refresh(IncrementalSlotUI slot, int index)
    {
        var (id, isArm) = (slot.id, IsExtraArm(slot.id));
        var definition = Find(id);
        // A slot whose id belongs to neither the arm nor a definition is hidden and not drawn
        // further.
        slot.button.Visible = isArm || definition is not null;
        if (!slot.button.Visible) return;
        // Set before the early return below, so that the arm's button is also blocked while the
        // lock runs.
        slot.button.Interactable = CanPurchase(id);
        // The new arm has the stage; its numbers change when it is over.
        if (isArm && IsExtraArmInteractionLocked())
        {
            slot.glowImage?.Visible = false;
            return;
        }
        // Also while a new arm has the stage: what can be paid does not look dear.
        var isPurchasable = FindCurrency(id) is { } currency && CanPay(GetCurrentPrice(id), currency);
        slot.glowImage?.Visible = isPurchasable;

        var look = _looks[index];
        // For the arm this means that the cap is reached, for the others that the next purchase is
        // a great step.
        var isReady = GetCurrentProgress(id) >= GetRequiredProgress(id);
        var isMerge = isArm && isReady;
        slot.slider?.SetWithoutNotify(GetSliderValueNormalized(id));
        slot.sliderFillColor?.Sprite = isReady ? slot.mergeSliderColor : slot.regularSliderColor;
        slot.mergeBG?.Visible = isReady;
        slot.icon?.Sprite = isMerge ? extraArmMergeIcon : look.Icon;
        Write(slot.titleText, isMerge ? "Merge Arms" : TitleOf(definition), isMerge ? extraArmMergeStatTextColor : look.Title);
        // The definition is there whenever the slot is not the arm, as the visibility check above
        // has made sure.
        Write(slot.valueText, isArm ? DescribeArms(isMerge) : DescribeValue(definition!), isMerge ? extraArmMergeStatTextColor : look.Value);
        Write(slot.priceText, GetCurrentPrice(id).ToUnitString(), isPurchasable ? look.Price : Kit.Red);
        // Both count from 1 on screen, so an upgrade never bought reads Lv.1.
        slot.levelText?.Text = isArm ? $"Power Lvl. {GetExtraArmPowerLevel() + 1}" : $"Lv.{GetTotalPurchaseCount(id) + 1}";
        slot.progressText?.Text = $"{GetCurrentProgress(id)}/{GetRequiredProgress(id)}";
        // Only the alpha changes, from the recorded colour and not the present one, so the card
        // returns to its own look once it can be paid.
        slot.button.Face.Colour = look.Button with { A = isPurchasable ? look.Button.A : UnaffordableCardAlpha };
    }

    private static void Write(Label? label, string text, Colour colour)
    {
        if (label is null) return;
        label.Text = text;
        label.Colour = colour;
    }

    private string TitleOf(IncrementalDefinition? definition)
    {
        // The arm's name is used when there is no definition. A blank name falls back to the type,
        // or to the fixed text for the arm.
        var name = definition?.displayName ?? ExtraArm?.displayName;
        return !string.IsNullOrWhiteSpace(name) ? name : definition?.type.ToString() ?? "Extra Arm";
    }

    /// <summary>Together with the two arms that the fighter was born with.</summary>
    private string DescribeArms(bool isMerge)
    {
        if (isMerge) return string.Create(CultureInfo.CurrentCulture, $"Damage +{MergeDamagePercentPerLevel:0.##}%");
        var count = GetExtraArmBonus();
        // With a cap of 2, no extra arm reads 2 to 3 and one reads 3 to 4; at the cap the merge
        // text above takes over.
        return $"{count + 2} to {Math.Min(count + 1, GetRequiredProgress(GetExtraArmId())) + 2}";
    }

    private string DescribeValue(IncrementalDefinition definition)
    {
        var (now, next) = (GetCurrentValue(definition.id), GetNextValue(definition));
        // Hit points are shown as the player knows them: all of them.
        var shown = definition.type == IncrementalType.MaxHP ? GetDisplayedMaxHp(now) : now;
        var (from, to) = (FormatValue(definition, shown), FormatValue(definition, shown + next - now));
        // From 1000 to 1003 hit points both would read 1K, so the text becomes 1K +3.
        return from != to ? $"{from} to {to}" : $"{from} +{FormatCompactValue(next - now, "0.##")}"; // thousands would hide the gain
    }

    /// <summary>
    /// The live figure comes first; without it the player's basic hit points plus the upgrade, and
    /// without those the upgrade alone.
    /// </summary>
    private static float GetDisplayedMaxHp(float value) => PlayerStatController.instance?.MaxHP
        ?? (GameManager.Instance?.playerDB is { } players ? players.GetPlayerStats(PlayerTypes.player1, PlayerStatType.maxhp) + value : value);

    public static string FormatValue(IncrementalDefinition? definition, float value) => definition?.type switch
    {
        null => "0",
        IncrementalType.MaxHP => FormatCompactValue(value, "0.#"),
        IncrementalType.Income => "x" + FormatCompactValue(value, "0.##"),
        _ => FormatCompactValue(value, "0"),
    };

    /// <summary>
    /// The first matching row counts, so the largest unit has to stand on top. With two decimals
    /// 1500 gives 1.5K and 2500000 gives 2.5M, with the decimal sign of the current culture.
    /// </summary>
    private static string FormatCompactValue(float value, string pattern) => value switch
    {
        >= 1e9f => (value / 1e9f).ToString(pattern, CultureInfo.CurrentCulture) + "B",
        >= 1e6f => (value / 1e6f).ToString(pattern, CultureInfo.CurrentCulture) + "M",
        >= 1e3f => (value / 1e3f).ToString(pattern, CultureInfo.CurrentCulture) + "K",
        _ => value.ToString(pattern, CultureInfo.CurrentCulture),
    };
}
