/*
 * Builds the cards of an offer one at a time. GetRandomStats rolls the rarities of a card,
 * DrawCard settles its kind and content, and MustRedraw holds it against the cards already in
 * returnValues before it joins them. That list is therefore both the result and the memory of the
 * draw, and it has to be cleared first and filled in order. Cards found on the field take the same
 * skill draw through GetRandomSkillFromCard, but leave returnValues alone.
 */
namespace Korvane.Game.Skills;

// The draw of the cards that a level-up offers.
public partial class StatDB
{
    /// <summary>
    /// Bounds the loop when too few different cards exist to fill the offer; after that many
    /// redraws the last card stays as drawn.
    /// </summary>
    private const int MostRedraws = 250;
    /// <summary>
    /// Needed where no wanted skill can come up, as when a place is free but the run owns every
    /// unlocked skill.
    /// </summary>
    private const int MostFieldCardRedraws = 1001;

    /// <summary>Draws an offer: no card twice, and none that the run could not take.</summary>
    public List<SelectionReturnValue> GetRandomStats(int count, bool isReroll)
    {
        // A reroll of the first offer still finds 1 here, so the adventurer rule in
        // GetAllowedSelectionType holds for it too.
        if (!isReroll) _counterStatShow++;
        // The same list goes out with every offer, so a caller still holding the previous one sees
        // it emptied here.
        returnValues.Clear();
        var isAdventurer = TalentUpgradeInGame.Instance?.IsTypeEarned(PrizeTalentType.adventurer, out _) == true;
        for (var i = 0; i < count; i++)
        {
            // Rolled outside the redraw loop: a redraw may change kind and content but keeps these
            // rarities, so rejected cards do not shift the tier odds.
            var statRarity = Pick(tierChanceStats, static r => (r.rarity, r.rarityRatio), CardRarity.Common);
            var skillRarity = Pick(tierChanceSkills, static r => (r.rarity, r.rarityRatio), CardRarity.Common);
            var upgradeRarity = Pick(tierChanceActiveUpgrade, static r => (r.rarity, r.rarityRatio), CardRarity.Common);
            var card = DrawCard(isAdventurer, statRarity, skillRarity, upgradeRarity);
            for (var redraws = 0; redraws < MostRedraws && MustRedraw(card); redraws++)
                card = DrawCard(isAdventurer, statRarity, skillRarity, upgradeRarity);
            returnValues.Add(card);
        }
        return returnValues;
    }

    private SelectionReturnValue DrawCard(bool isAdventurer, CardRarity statRarity, CardRarity skillRarity, CardRarity upgradeRarity)
    {
        var kind = GetAllowedSelectionType(isAdventurer, returnValues.Count);
        // The promised skill goes before the random one. When neither can be had, the card falls
        // through to a stat.
        if (kind == typesSelections.skillSelection
            && (GetGuaranteedSkillForFirstFightSelection(skillRarity) ?? GetSkillWithRarity(skillRarity)) is { } skill)
            return new SelectionReturnValue { typesSelection = kind, skill = skill };
        if (kind == typesSelections.activeUpgrades && GetActiveUpgradesRandom() is { } upgrade)
        {
            // The card holds the definition itself, not a copy, so the step stays on the shared
            // object until this upgrade is drawn again.
            upgrade.currentUpgrade = upgrade.GetStep(upgradeRarity);
            return new SelectionReturnValue { typesSelection = kind, activeUpgrade = upgrade };
        }
        // Also reached from the other kinds when they found nothing, which is why the kind is set
        // anew below. The rarity serves as an index, so statValueByRarity needs an entry for each
        // rarity that can be rolled.
        var stat = GetCharacterStatWithRarity();
        return new SelectionReturnValue
        {
            typesSelection = typesSelections.statSelection,
            characterStats = stat.Copy(),
            charStatSettings = stat.statValueByRarity[(int)statRarity],
        };
    }

    /// <summary>The kind of the next card, after so many.</summary>
    private typesSelections GetAllowedSelectionType(bool isAdventurer, int cardsSoFar)
    {
        if (cardsSoFar == 0 && _hasGuaranteedSkillSelectionForThisFight) return typesSelections.skillSelection;
        var kind = Pick(allStatRatios, static r => (r.typesSelections, r.ratio), typesSelections.statSelection);
        // Only the first card of the run's first offer is forced, and it must still pass
        // CanShowSkillSelection below.
        if (cardsSoFar == 0 && _counterStatShow == 1 && isAdventurer) kind = typesSelections.skillSelection;
        return kind switch
        {
            typesSelections.skillSelection when CanShowSkillSelection() => kind,
            typesSelections.activeUpgrades when CanOfferActiveUpgradeSelection() => kind,
            _ => typesSelections.statSelection,
        };
    }

    private bool MustRedraw(SelectionReturnValue card)
    {
        switch (card.typesSelection)
        {
            case typesSelections.statSelection:
                // Cards of other kinds have no characterStats; their null equals no stat, so they
                // never count as a match.
                return returnValues.Exists(c => c.characterStats?.typeStat == card.characterStats!.typeStat);
            case typesSelections.activeUpgrades:
                // One elemental card an offer at most, and none before the run owns a skill.
                return ownedSkills.Count == 0 || returnValues.Exists(static c => c.activeUpgrade is not null);
            default:
                var skill = card.skill!;
                if (GetOwnedSkill(skill.typeSkill) is null)
                    return !CanAddNewSkill() || returnValues.Exists(c => c.skill?.typeSkill == skill.typeSkill);
                // Two upgrades of one skill may stand side by side when they differ.
                return returnValues.Exists(c => c.skill is { selectedUpgradeStat: { } other } offered && offered.typeSkill == skill.typeSkill
                    && other.typeStat == skill.selectedUpgradeStat?.typeStat && offered.upgradeRarity == skill.upgradeRarity);
        }
    }

    private CharacterStats GetCharacterStatWithRarity()
    {
        // If the filter leaves nothing, the draw takes from all stats, since PickAny cannot work
        // on an empty list.
        var allowed = allCharacterStats.FindAll(s => CanOfferPassiveStat(s.typeStat));
        return PickAny(allowed.Count > 0 ? allowed : allCharacterStats);
    }

    /// <summary>A random unlocked skill as a card of that rarity; null when there is none, or the owned one has no such upgrade.</summary>
    public Skill? GetSkillWithRarity(CardRarity rarity)
    {
        // An owned skill is judged by its copy: what the run has upgraded to the limit is not offered again.
        var candidates = allSkills.FindAll(s => s.IsInlocked && (GetOwnedSkill(s.typeSkill) ?? s).CanOfferAnyUpgrade());
        if (candidates.Count == 0) return null;
        var card = CreateCard(PickAny(candidates), rarity);
        // A new skill may come without an upgrade, because taking it applies none. For an owned
        // skill such a card would do nothing. This can happen although the filter let it pass,
        // since CanOfferAnyUpgrade does not look at the rarity.
        return card.selectedUpgradeStat is null && GetOwnedSkill(card.typeSkill) is not null ? null : card;
    }

    /// <summary>
    /// The card is copied from the definition, but its upgrade is chosen by the owned copy, so
    /// limits reached in this run count. The fields are set after Copy, which blanks them.
    /// </summary>
    private Skill CreateCard(Skill definition, CardRarity rarity)
    {
        var card = definition.Copy();
        card.upgradeRarity = rarity;
        card.selectedUpgradeStat = ChooseUpgrade(GetOwnedSkill(definition.typeSkill) ?? definition, rarity);
        return card;
    }

    private SkillUpgradeStatSaver? ChooseUpgrade(Skill skill, CardRarity rarity)
    {
        // The percents decide only this first wish. If it cannot be offered, say skillCount at its
        // maximum, the kinds that can be are drawn with equal chances.
        var preferred = Pick(tierChanceSkillsStatSelect, static r => (r.skillUpgradeType, r.ratio), SkillUpgradeType.damage);
        if (Offer(preferred) is { } wanted) return wanted;
        var others = skill.allSkillsUpgrades.FindAll(u => Offer(u.typeStat) is not null);
        return others.Count == 0 ? null : Offer(PickAny(others).typeStat);

        SkillUpgradeStatSaver? Offer(SkillUpgradeType kind) =>
            skill.CanOfferUpgradeType(kind) && (kind != SkillUpgradeType.coolDown || skill.GetCurrentCoolDown() > 1f)
                && skill.FindUpgrade(kind)?.Find(rarity) is { } holder
                ? new SkillUpgradeStatSaver(kind, holder)
                : null;
    }

    /// <summary>The skill that a talent promised for this fight, once.</summary>
    private Skill? GetGuaranteedSkillForFirstFightSelection(CardRarity rarity)
    {
        if (!_hasGuaranteedSkillSelectionForThisFight || !CanAddNewSkill()) return null;
        if (GetSkill(_guaranteedSkillSelectionType) is not { IsInlocked: true } skill)
        {
            Log.Warning($"[GuaranteedSkill] Guaranteed skill could not be resolved or is still locked: {_guaranteedSkillSelectionType}");
            return null;
        }
        // The promise ends in memory and in the save once the card is made, whether or not the
        // player takes it; a reroll then draws freely. The early returns above leave it standing.
        _hasGuaranteedSkillSelectionForThisFight = false;
        SaveLoadManager.TryConsumePendingGuaranteedSkillForNextFight(out _);
        Log.Info($"[GuaranteedSkill] Returning guaranteed skill on first selection: {_guaranteedSkillSelectionType} with rarity {rarity}");
        return CreateCard(skill, rarity);
    }

    /// <summary>Upgrades of the elements that the owned skills use come more often.</summary>
    private ActiveUpgrades? GetActiveUpgradesRandom()
    {
        var candidates = allActiveUpgrades.FindAll(IsActiveUpgradeAvailable);
        if (candidates.Count == 0) return null;
        // A weighted draw: with weights 0.9 and 3, a start of 0.5 falls below zero at the first
        // candidate, while 2 leaves 1.1 and ends at the second.
        var left = Rand.Range(0f, candidates.Sum(GetActiveUpgradeWeight));
        foreach (var candidate in candidates)
            if ((left -= GetActiveUpgradeWeight(candidate)) <= 0f) return candidate;
        // Rounding in the subtractions can leave a tiny rest above zero; the last candidate then
        // takes it.
        return candidates[^1];
    }

    /// <summary>
    /// With two fire skills owned, a fire upgrade weighs 3, an ice upgrade 1 and one without an
    /// element 0.9.
    /// </summary>
    private float GetActiveUpgradeWeight(ActiveUpgrades upgrade) =>
        upgrade.effectType == EffectType.none ? 0.9f : 1f + ownedSkills.Count(s => s.typeEffect == upgrade.effectType);

    /// <summary>The skill of a card found on the field: a new one while there are any and a place is free. Null when it could give nothing.</summary>
    public Skill? GetRandomSkillFromCard(CardRarity rarity)
    {
        var hasRoom = CanAddNewSkill();
        var skill = GetSkillWithRarity(rarity);
        // Redraws while being new differs from having room: with a free place it waits for a skill
        // not yet owned, with none for an owned one.
        for (var i = 0; i < MostFieldCardRedraws && skill is not null && GetOwnedSkill(skill.typeSkill) is null != hasRoom; i++)
            skill = GetSkillWithRarity(rarity);
        return skill is not null && CanTake(skill) ? skill : null;
    }

    public bool CanTake(Skill skill) => CanAddNewSkill() || GetOwnedSkill(skill.typeSkill) is not null;

    /// <summary>
    /// Draws nothing: the skill must already carry its chosen upgrade. Copy clears rarity and
    /// upgrade, so both are set again.
    /// </summary>
    public static SelectionReturnValue GetRandomSkillByRarity(Skill skill, CardRarity rarity)
    {
        var card = skill.Copy();
        card.upgradeRarity = rarity;
        card.selectedUpgradeStat = skill.selectedUpgradeStat;
        return new SelectionReturnValue { typesSelection = typesSelections.skillSelection, skill = card };
    }

    /// <summary>
    /// The list must not be empty. The upper bound is exclusive, so the result is a valid index.
    /// </summary>
    private static T PickAny<T>(List<T> from) => from[Rand.Range(0, from.Count)];

    /// <summary>Draws from a table of percents; what they leave of the hundred gives the usual value.</summary>
    private static TValue Pick<TEntry, TValue>(List<TEntry> table, Func<TEntry, (TValue Value, int Percent)> read, TValue usual)
    {
        // For percents 30 and 50, rolls 0 to 29 give the first entry, 30 to 79 the second, and 80
        // to 99 the usual value. An entry of 0 percent is never drawn, and an empty table always
        // gives the usual value.
        var roll = Rand.Range(0, 100);
        foreach (var entry in table)
        {
            var (value, percent) = read(entry);
            if ((roll -= percent) < 0) return value;
        }
        return usual;
    }
}
