/*
 * Grants prizes of the talent track and plays the panel that presents them. LoadOtherPrize fills
 * title, description and slot, then starts LoadCoinsInDelay for gold or LoadInDelay for the rest,
 * whose effect HandlePrizeEffect applies without waiting for the panel. otherPrizeRoutine,
 * _isOtherPrizeActive and activeOtherPrizeIsSkill describe the running presentation; its normal
 * end and DismissOtherPrizePresentation both have to clear them. A skill also locks the tree and
 * the menu buttons, and either end must unlock them.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

public partial class TalentEarnedPanelHandler
{
    private const string SkillPrefix = "SkillType_skill";

    /// <summary>The skill prizes bear the numbers of their skills, in an order of their own.</summary>
    private static readonly Dictionary<PrizeTalentType, SkillType> SkillOfPrize = Enum.GetValues<PrizeTalentType>()
        .Where(t => t.ToString().StartsWith(SkillPrefix, StringComparison.Ordinal)).ToDictionary(t => t, SkillOf);

    /// <summary>
    /// Reads the number out of the enum name: SkillType_skill10_LightningPunch leaves
    /// "10_LightningPunch", the part before the underscore is 10, and the skill is number 9, as
    /// SkillType counts from 0 here. A name with the prefix but no number behind it would make
    /// int.Parse throw while the static dictionary is built, so new prize names must keep this
    /// form.
    /// </summary>
    private static SkillType SkillOf(PrizeTalentType type)
    {
        var digits = type.ToString().AsSpan(SkillPrefix.Length);
        var end = digits.IndexOf('_');
        return (SkillType)(int.Parse(end < 0 ? digits : digits[..end], CultureInfo.InvariantCulture) - 1);
    }

    public static bool TryGetSkillTypeForPrize(PrizeTalentType prizeType, out SkillType skillType) => SkillOfPrize.TryGetValue(prizeType, out skillType);

    /// <summary>
    /// Null when there is no panel, no list or no slot of the type.
    /// </summary>
    private TalentPrizeSlot? FindSlot(PrizeTalentType type) => otherPrize?.allTalentPrizes?.Find(s => s.type == type);

    /// <summary>
    /// Without a talent the prize has no place on the track, so even gold shows its stored value
    /// instead of one worked out from prices.
    /// </summary>
    public void LoadOtherPrize(PellowickTalentDB.PrizeTalent? prizeTalent) => LoadOtherPrize(null, prizeTalent);

    /// <summary>Grants one prize and shows it.</summary>
    public void LoadOtherPrize(PellowickTalentDB.PellyTalent? talent, PellowickTalentDB.PrizeTalent? prizeTalent)
    {
        if (prizeTalent is null)
        {
            Log.Warning("TalentEarnedPanelHandler.LoadOtherPrize called with null prizeTalent.");
            return;
        }
        var type = prizeTalent.type;
        if (otherPrize is not { } panel)
        {
            Log.Warning("TalentEarnedPanelHandler: otherPrize UI is not assigned.");
            // The effect does not depend on the panel, so a skill or the quests are unlocked even
            // without one.
            HandlePrizeEffect(type);
            return;
        }
        panel.allTalentPrizes ??= [];
        // Hides the slot of the previous prize, which would otherwise stand beside the new one.
        CloseOtherPrizeSlots();
        if (panel.description is { } description)
        {
            description.Visible = true;
            description.Text = GetPrizeDescription(type);
        }
        if (panel.title is { } title)
            title.Text = TryGetSkillTypeForPrize(type, out _) ? "NEW SKILL!" : type == PrizeTalentType.gold ? "GOLD!" : type == PrizeTalentType.questUnlock
                ? "QUESTS!" : "NEW PERK!";
        var amount = GetPrizeDisplayValueSafe(talent, prizeTalent);
        var slot = FindSlot(type);
        if (slot is null) Log.Warning($"TalentEarnedPanelHandler: no prize UI slot configured for {type}.");
        else
        {
            slot.talentPrizeObje?.Visible = true;
            slot.talentText?.Text = amount.ToUnitString();
        }
        // Gold has no effect to apply: its routine pays the coins, while the quest counter gets
        // the amount at once.
        if (type == PrizeTalentType.gold)
        {
            if (slot is not null) otherPrizeRoutine = StartRoutine(LoadCoinsInDelay(panel, slot, amount));
            QuestCounterInGame.Instance?.QuestUpdate(QuestType.collectCoin, (int)amount, isAdding: true);
            return;
        }
        // Kept in a field because DismissOtherPrizePresentation has to know whether there is a
        // lock to take back after it has stopped the routine.
        activeOtherPrizeIsSkill = TryGetSkillTypeForPrize(type, out _);
        otherPrizeRoutine = StartRoutine(LoadInDelay(panel, type));
        // Applied now rather than at the end of the routine, so closing the panel early does not
        // cost the player the prize.
        HandlePrizeEffect(type);
    }

    public static void HandlePrizeEffect(PrizeTalentType type)
    {
        if (TryGetSkillTypeForPrize(type, out var skill)) UnlockSkillForNextFight(skill);
        else if (type == PrizeTalentType.questUnlock) QuestPanelHandler.Instance?.SetQuestPanelActive();
        else Log.Warning($"[GuaranteedSkill] Prize type did not map to a guaranteed skill flow: {type}"); // perks act through the list of collected prizes
    }

    public static void UnlockSkillForNextFight(SkillType skillType)
    {
        // Two separate records: the skill is unlocked for good, and it is also noted as the
        // guaranteed one for the next fight.
        SaveLoadManager.SetSkillIsUnlocked(skillType);
        SaveLoadManager.SetPendingGuaranteedSkillForNextFight(skillType);
    }

    public static string GetPrizeDescription(PrizeTalentType type)
    {
        var game = GameManager.Instance;
        if (TryGetSkillTypeForPrize(type, out var skillType) && game?.statDB.GetSkill(skillType) is { } skill)
        {
            // A blank name falls back to the enum name, and a blank description leaves the
            // coloured name alone, without a colon.
            var name = string.IsNullOrWhiteSpace(skill.nameSkill) ? skillType.ToString() : skill.nameSkill.Trim();
            var text = $"<color=#FF69B4>{name}</color>";
            return string.IsNullOrWhiteSpace(skill.descriptionSkill) ? text : $"{text}: {skill.descriptionSkill.Trim()}";
        }
        // Prizes that are no skill, or whose skill has no data, take the first non-empty text from
        // the table, then a fixed text for the quests, and last the name of the type.
        return game?.pellyTalentDB.prizeTalentDescript.Find(d => d.type == type && d.description.Length > 0)?.description
            ?? (type == PrizeTalentType.questUnlock ? "Quest system unlocked." : type.ToString());
    }

    /// <summary>
    /// Without a GameManager the stored value stands in, and 0 when there is no prize either.
    /// </summary>
    public static float GetPrizeDisplayValueSafe(PellowickTalentDB.PellyTalent? talent, PellowickTalentDB.PrizeTalent? prizeTalent) =>
        GameManager.Instance?.pellyTalentDB.GetPrizeDisplayValue(talent, prizeTalent) ?? prizeTalent?.value ?? 0f;

    private IEnumerator<Wait> LoadCoinsInDelay(TalentEarnedReward panel, TalentPrizeSlot slot, float amount)
    {
        _isOtherPrizeActive = true;
        // The coins are the player's, also when the panel is cut short before they fly.
        var owed = OwedRewards.Add((long)amount, CurrencyTypes.Coins);
        try
        {
            yield return Wait.Seconds(1f);
            Pop(panel.animPanel);
            yield return Wait.Seconds(0.55f);
            // Cancelled right before the spawn, so that the coins are not paid both by the flight
            // and by PayRest. Until here, 1 + 0.55 = 1.55 s into the routine, the debt stands and
            // the finally settles it.
            owed.Cancel();
            CurrenciesHandler.Instance?.Spawn2DCurrency((long)amount, CurrencyTypes.Coins,
                new Vector3(slot.talentPrizeObje?.CanvasPosition ?? default, 0f), isUI: true);
        }
        finally
        {
            owed.PayRest();
        }
        yield return Wait.Seconds(1f);
        // The coins are already on their way; the tap only closes the panel.
        yield return Tap(panel.animPanel);
        panel.animPanel?.SetTrigger(AnimatorHashHolder.DoneHash);
        otherPrizeRoutine = null;
        _isOtherPrizeActive = activeOtherPrizeIsSkill = false;
    }

    private IEnumerator<Wait> LoadInDelay(TalentEarnedReward panel, PrizeTalentType type)
    {
        var isSkill = TryGetSkillTypeForPrize(type, out _);
        _isOtherPrizeActive = true;
        // Locked from the first moment, so that the tree takes no input before the skill preview
        // has played. The lock is taken back further down or by DismissOtherPrizePresentation.
        if (isSkill) Tree?.SetInputLocked(true);
        yield return Wait.Seconds(0.5f);
        Pop(panel.animPanel);
        yield return Wait.Seconds(0.1f);
        // Goes by the order of the enum: skill10 and the types after it get confetti, except the
        // quest unlock.
        if (IsCelebrated(type)) panel.confettie?.Play();
        yield return Wait.Seconds(0.9f);
        yield return Tap(panel.animPanel);
        panel.animPanel?.SetTrigger(AnimatorHashHolder.DoneHash);
        if (isSkill && Tree is { } tree)
        {
            GameManager.Instance?.GetInGameUI?.SetMenuButtonsLocked(true);
            // Runs as part of this routine, so the lock is held until the preview is over.
            yield return Wait.For(tree.PlayQueuedSkillPreviewAfterPrizeRoutine());
        }
        _isOtherPrizeActive = false;
        if (isSkill)
        {
            // A league prize may still be showing; unlocking before it ends would let the player
            // into the tree underneath. otherPrizeRoutine stays set during this wait, although
            // _isOtherPrizeActive is already false.
            yield return Wait.Until(() => !_isPrizeLeague && rankLeaguePrizeRoutine is null);
            SetTreeLocked(false);
        }
        otherPrizeRoutine = null;
        activeOtherPrizeIsSkill = false;
        // Started as a routine of its own, after the fields are cleared, so a later dismissal does
        // not stop it.
        StartRoutine(RefreshFogAfterAdvance());
    }

    private static IEnumerator<Wait> RefreshFogAfterAdvance()
    {
        // The revealers are refreshed only once the advance sequence is over; the tree is looked
        // up after the wait and may be gone by then.
        yield return Wait.Until(static () => !IsAdvanceSequenceActive);
        Tree?.RefreshTalentFogRevealers();
    }

    /// <summary>The later skills come with confetti.</summary>
    private static bool IsCelebrated(PrizeTalentType type) => type is >= PrizeTalentType.SkillType_skill10_LightningPunch and not PrizeTalentType.questUnlock;

    /// <summary>
    /// Keeps the menu buttons and the tree in step; either may be missing.
    /// </summary>
    private static void SetTreeLocked(bool isLocked)
    {
        GameManager.Instance?.GetInGameUI?.SetMenuButtonsLocked(isLocked);
        Tree?.SetInputLocked(isLocked);
    }

    /// <summary>Closes the prize panel at once, whatever it is at.</summary>
    public void DismissOtherPrizePresentation()
    {
        // Stopped first, so that the routine cannot go on to change the flags or the panel after
        // they are reset below.
        otherPrizeRoutine?.Stop();
        otherPrizeRoutine = null;
        // The stopped routine no longer reaches its own unlocking. For other prizes no lock was
        // taken here, so one held by someone else is left alone.
        if (activeOtherPrizeIsSkill) SetTreeLocked(false);
        activeOtherPrizeIsSkill = _isOtherPrizeActive = false;
        // The state above is reset even without a panel; only the visible part needs one.
        if (otherPrize is not { } panel) return;
        panel.animPanel?.SetTrigger(AnimatorHashHolder.DoneHash);
        if (panel.description is { } description)
        {
            description.Text = "";
            description.Visible = false;
        }
        CloseOtherPrizeSlots();
    }

    public void CloseOtherPrizeSlots()
    {
        // A missing panel or list counts as empty, so this may be called at any time.
        foreach (var slot in otherPrize?.allTalentPrizes ?? [])
            slot.talentPrizeObje?.Visible = false;
    }
}
