/*
 * Builds the windows of the forge from code and hangs on them the components that drive them.
 * ForgeScreen.BuildForge calls BuildInfo and BuildChances once each and hands the results to
 * ForgePage. Both work in the same order: the nodes first, then the component, whose required
 * members take those nodes. Nothing here reacts to the game; texts and icons left empty are filled
 * later by the components. Card, Row and Chance make the parts that occur more than once.
 */
using System.Globalization;

namespace Korvane.Game.Loot.Forge;

/// <summary>How the windows of the forge look.</summary>
public static class ForgePopups
{
    /// <summary>
    /// Shared by the two cards side by side, the single worn card and the "nothing worn" block, and
    /// the widths of texts and rows are taken from it: a stat row is 580 - 70 = 510 wide.
    /// </summary>
    private const float CardWidth = 580f, CardHeight = 800f;

    /// <summary>
    /// The order here is the order of the rows on a card. Type ties a row to its stat, Name is only
    /// shown.
    /// </summary>
    private static readonly (StatType Type, string Name)[] Stats =
        [(StatType.Damage, "Damage"), (StatType.HP, "Health"), (StatType.Rate, "Speed"), (StatType.Range, "Range")];

    /// <summary>
    /// Makes two windows, the choice between the worn and the new piece and the view of one worn
    /// piece, and a single component for both. As it serves two windows, it sits on the popups node
    /// and not on either of them.
    /// </summary>
    public static ForgeCardInfoPanel BuildInfo(UiNode popups)
    {
        var window = popups.Window("ForgedPiece", "FORGED!", 1290f, 1260f);
        window.CloseButton.Visible = false; // worn or sold: nothing else
        // Two cards of 580 with their centres at -305 and 305 leave a gap of 30 between them and
        // reach from -595 to 595, inside the 1220 of the group.
        var places = window.Body.Group("Cards", 1220f, CardHeight).At(Dock.Top, 0f, -550f);
        // Has the same place and size as the WORN card built below, so only one of the two should
        // be visible at a time.
        var none = places.Block("inset", CardWidth, CardHeight, "NothingWorn").At(Dock.Center, -305f);
        none.Text("Nothing worn here yet", TextSize.Body, Kit.Soft, wrapAt: 420f);
        var cards = new[] { Card(places, "WORN", -305f), Card(places, "NEW", 305f) };
        // Each button stands below a card: WEAR under the new one at 305, SELL under the worn one
        // at -305, though it is the new piece that the sparks at 305 belong to.
        var equip = window.Body.MainButton("WearPiece", "WEAR", Look.Go, width: 580f, height: 180f).At(Dock.Bottom, 305f, 140f);
        var sell = window.Body.MainButton("SellPiece", "SELL", Look.Reward, width: 580f, height: 180f).At(Dock.Bottom, -305f, 140f);
        sell.ShowPrice("Diamond", "+1", canPay: true);

        var single = popups.Window("WornPiece", "WORN", 760f, 1030f);
        // The single window gets a card of its own without a caption, so showing a worn piece does
        // not touch the two cards of the choice. The stars of a sale burst at x 305, over the new
        // card.
        return popups.Object.Add(new ForgeCardInfoPanel
        {
            panel = window, equippedCardPanel = single, fakePanel = none, infoCards = cards,
            equippedCardInfo = Card(single.Body, "", 0f), equipButton = equip, sellButton = sell,
            sellParticle = places.Group("Sold", 10f, 10f).At(Dock.Center, 305f, 150f).Object.Add(new UiBurst { sprites = ["star"], count = 14 }),
        });
    }

    /// <summary>
    /// The card is passed twice to CardInfo, once as the first argument and once between icon and
    /// rarity. The caption is also part of the node's name, so WORN gives "CardWORN".
    /// </summary>
    private static ForgeCardInfoPanel.CardInfo Card(UiNode parent, string caption, float x)
    {
        var card = parent.Block("card-plain", CardWidth, CardHeight, "Card" + caption).At(Dock.Center, x);
        var shade = card.Block("shade-bottom", 0f, 0f, "Shade").Filling();
        (shade.Colour, shade.Alpha) = (Kit.Outline, 0.45f);
        var title = card.Text(caption, TextSize.Small, Kit.Soft, most: 260f, name: "Caption").At(Dock.Top, 0f, -46f);
        card.Glow("Halo", 460f, 460f, strength: 0.5f).At(Dock.Top, 0f, -200f);
        var icon = card.Icon("", 250f, "Piece").At(Dock.Top, 0f, -200f);
        var rarity = card.Text("", TextSize.Small, most: CardWidth - 80f, name: "Rarity").At(Dock.Top, 0f, -360f);
        var name = card.Text("", TextSize.Name, most: CardWidth - 60f, name: "Name").At(Dock.Top, 0f, -430f);
        var kind = card.Text("", TextSize.Small, Kit.Soft, most: CardWidth - 80f, name: "Kind").At(Dock.Top, 0f, -500f);
        // The rows are placed by the column with 12 between them and not by hand, so Row gives
        // them no position.
        var rows = card.Group("Stats", CardWidth - 60f, 220f).At(Dock.Top, 0f, -660f).Column(12f);
        // Keeps the first row at the upper edge of the group, whatever number of rows is laid out.
        rows.Object.Get<LayoutGroup>()!.Alignment = Dock.Top;
        return new(card, title, icon, card, rarity, kind, name, [.. Stats.Select(s => Row(rows, s.Type, s.Name))]);
    }

    /// <summary>
    /// Both arrows lie on the same spot at the right, so whoever fills the row must show one of
    /// them at most.
    /// </summary>
    private static ForgeCardInfoPanel.Stat Row(UiNode rows, StatType type, string name)
    {
        var row = rows.Block("inset", CardWidth - 70f, 88f, name);
        // The percent sign stands in the title, so the value needs only its number.
        var title = row.Text(name + " %", TextSize.Small, Kit.Soft, most: 210f, name: "Stat").At(Dock.Left, 134f);
        var value = row.Text("", TextSize.Body, most: 150f, name: "Value").At(Dock.Right, -156f);
        (title.Alignment, value.Alignment) = (Label.Align.Left, Label.Align.Right);
        return new(type, value, row, row.Icon("arrow-up", 58f, "Better").At(Dock.Right, -42f), row.Icon("arrow-down", 58f, "Worse").At(Dock.Right, -42f));
    }

    /// <summary>
    /// Unlike the info panel, this one drives a single window and therefore sits on that window's
    /// own object.
    /// </summary>
    public static ForgeProbabilityPanel BuildChances(UiNode popups)
    {
        var window = popups.Window("ForgeChances", "FORGE", 1160f, 1440f);
        var body = window.Body;
        var level = body.Text("", TextSize.Name, Kit.Soft, most: 380f, name: "Level").At(Dock.Top, 20f, -196f);
        var arrow = body.Icon("right", 64f, "Arrow").At(Dock.Top, 230f, -196f);
        var next = body.Text("", TextSize.Name, Kit.Gold, most: 260f, name: "NextLevel").At(Dock.Top, 400f, -196f);
        // The place comes from the number of the rarity: 0 lies at -330, 1 at -494, 2 at -658.
        // Steps of 164 leave 16 between cards of 148, so a new rarity needs more height in the
        // window.
        var cards = Enum.GetValues<ForgeHandler.ItemRarity>().Select(rarity => Chance(body, rarity).At(Dock.Top, 0f, -330f - (int)rarity * 164f)).ToArray();

        // Written once, when the window is built. The panel later only shows or hides it.
        var gain = body.Text($"Each level: damage and health +{ForgeTable.GainPerLevel.ToString(CultureInfo.InvariantCulture)} %", TextSize.Body, Kit.Green,
            most: 1020f, name: "Gain").At(Dock.Bottom, 0f, 296f);
        var offer = Foot("Offer");
        var work = Foot("Work");
        var timer = work.Bar("Timer", "blue", 900f, 100f);
        timer.Node.Icon("timer", 110f, "Clock").At(Dock.Left, -20f);
        var done = Foot("Done");
        return window.Object.Add(new ForgeProbabilityPanel
        {
            window = window, spawnedCards = cards, currentLevelText = level, nextLevelText = next, levelArrow = arrow, gainText = gain,
            levelEffect = level.Burst(16),
            UpgradeObject = offer, OnProgressObject = work, completeUpgradeObject = done, timerSlider = timer,
            upgradeButton = offer.MainButton("UpgradeForge", "UPGRADE", Look.Go, width: 760f, height: 190f),
            completeUpgradeButton = done.MainButton("FinishForge", "COMPLETE", Look.Reward, width: 760f, height: 190f),
        });

        // Offer, work and done share one place, which works because
        // ForgeProbabilityPanel.UpdateState shows only the one that fits the state.
        UiNode Foot(string name) => body.Group(name, 1000f, 190f).At(Dock.Bottom, 0f, 156f);
    }

    /// <summary>
    /// The card keeps its rarity and asks for its own chance in UpdateCard, so the caller only has
    /// to place it.
    /// </summary>
    private static ForgeProbabilityCard Chance(UiNode body, ForgeHandler.ItemRarity rarity)
    {
        var card = body.Block("card-plain", 1040f, 148f, rarity.ToString());
        card.Colour = Kit.CardGround((int)rarity);
        var name = card.Text("", TextSize.Name, most: 420f, name: "Rarity").At(Dock.Left, 260f, 4f);
        name.Alignment = Label.Align.Left;
        var now = card.Text("", TextSize.Body, most: 210f, name: "Now").At(Dock.Right, -430f, 4f);
        // The arrow is a child of the present chance, so it goes away with it when the forge is at
        // its best and one figure is left.
        now.Icon("right", 54f, "Arrow").At(Dock.Center, 144f);
        return card.Object.Add(new ForgeProbabilityCard
        {
            rarity = rarity, rarityNameText = name, currentProbabilityText = now,
            nextProbabilityText = card.Text("", TextSize.Name, Kit.Gold, most: 220f, name: "Next").At(Dock.Right, -140f, 4f), cardAnimator = card.Animated(),
            upgradeEffect = card.Group("Sparks", 10f, 10f).At(Dock.Right, -140f).Object.Add(new UiBurst { count = 10, size = 46f }),
        });
    }
}
