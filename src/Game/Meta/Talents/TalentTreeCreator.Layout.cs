/*
 * Works out a list of talents that runs parallel to allSloteInScene, which Start then hands out by
 * index. The slots must therefore be sorted before BuildProgressiveTalentLayout runs. It first
 * fixes the special places through BuildSpecialTalentAssignments, then fills the other slots one
 * by one with weighted random stats. Generated ranks come later and draw their stats elsewhere.
 */
namespace Korvane.Game.Meta;

// Which talent each designed slot gets when a save begins.
public partial class TalentTreeCreator
{
    /// <summary>
    /// Casts 14 consecutive numbers from skill_3 on, so the enum has to keep those values together.
    /// </summary>
    private static readonly TalentType[] UsualSpecialOrder =
        [TalentType.skill_1, TalentType.skill_2, TalentType.Quest, .. Enumerable.Range((int)TalentType.skill_3, 14).Select(static t => (TalentType)t)];

    /// <summary>Gets the quests.</summary>
    public TalentSlot? questTarget;

    /// <summary>What the entrances of the ranks get, one after the other; empty takes the skills in their order.</summary>
    public List<TalentType> specialTalentPlacementOrder = [];

    private static int GetStatTalentWeight(TalentType type) => type switch
    {
        TalentType.Damage or TalentType.MaxHP or TalentType.CritDamage => 8,
        TalentType.Rate or TalentType.Range => 5,
        TalentType.KnockBack or TalentType.ExpGain => 3,
        TalentType.CritChance => 1,
        _ => 2,
    };

    /// <summary>
    /// A range check on enum order: a type put between Damage and CritDamage becomes a stat.
    /// </summary>
    private static bool IsCommonTalent(TalentDB.Talent talent) => talent.typeOfTalent is >= TalentType.Damage and <= TalentType.CritDamage;

    /// <summary>One talent for each slot: the special ones at their places, power first, then stats by weight, never the same twice in a row.</summary>
    public List<TalentDB.Talent> BuildProgressiveTalentLayout(TalentDB db)
    {
        List<TalentDB.Talent> layout = [];
        // Start takes an empty layout as failure and disables the component.
        if (db.allTalents.Count == 0) return layout;
        var stats = db.allTalents.FindAll(IsCommonTalent);
        var special = BuildSpecialTalentAssignments(db);
        var previous = TalentType.none;
        var isDamagePlaced = false;
        foreach (var slot in allSloteInScene)
        {
            // A special talent breaks the run, so the stat after it may equal the one before it.
            if (special.TryGetValue(slot, out var talent)) previous = TalentType.none;
            else
            {
                talent = isDamagePlaced ? null : db.GetTalentOwn(TalentType.Damage);
                // Stays false while the database has no Damage talent, and the slot then gets a
                // random stat.
                isDamagePlaced |= talent is not null;
                talent ??= GetRandomStatTalent(stats.Count > 0 ? stats : db.allTalents, previous);
                previous = talent.typeOfTalent;
            }
            layout.Add(talent);
        }
        return layout;
    }

    private Dictionary<TalentSlot, TalentDB.Talent> BuildSpecialTalentAssignments(TalentDB db)
    {
        Dictionary<TalentSlot, TalentDB.Talent> places = [];
        if (questTarget is not null && db.GetTalentOwn(TalentType.Quest) is { } quest) places[questTarget] = quest;
        // Types the database lacks drop out of the queue, so they use up no entrance.
        var order = specialTalentPlacementOrder.Count > 0 ? specialTalentPlacementOrder : [.. UsualSpecialOrder];
        // The quests have their own place only.
        Queue<TalentDB.Talent> left = new(order.Distinct().Where(static t => t != TalentType.Quest).Select(db.GetTalentOwn).OfType<TalentDB.Talent>());
        foreach (var rank in allRankTalentTrees)
            if (rank.startNod is { } entrance && !places.ContainsKey(entrance) && left.TryDequeue(out var talent)) places[entrance] = talent;
        return places;
    }

    private static TalentDB.Talent GetRandomStatTalent(List<TalentDB.Talent> from, TalentType excluded)
    {
        // If the excluded type is the only one there is, it repeats rather than leaving nothing to
        // draw from.
        var candidates = from.FindAll(t => t.typeOfTalent != excluded);
        return GetWeightedRandomStatTalent(candidates.Count > 0 ? candidates : from);
    }

    private static TalentDB.Talent GetWeightedRandomStatTalent(List<TalentDB.Talent> from)
    {
        // With weights 8, 5 and 1 in that order, a roll of 9 leaves 1 after the first and falls to
        // -4 at the second, which is taken. The list must not be empty.
        var roll = Rand.Range(0, from.Sum(static t => GetStatTalentWeight(t.typeOfTalent)));
        foreach (var talent in from)
            if ((roll -= GetStatTalentWeight(talent.typeOfTalent)) < 0) return talent;
        return from[^1];
    }
}
