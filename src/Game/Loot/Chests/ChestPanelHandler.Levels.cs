/*
 * Turns the counts of opened chests into levels, and the record of a level into odds for the
 * outcomes of a chest. The properties Common, Epic, Collectible and Hero look up the place on
 * their ladder afresh when read, from the settings and the saved count, so no level has to be
 * refreshed after an opening. The getters per kind read from that place. The odds methods mend a
 * record on the way out without changing it: negative chances become 0, and the rest is fitted or
 * scaled. Two of the counts are kept here in SavePrefs; the other two come from SaveLoadManager.
 */
using static Korvane.Game.Loot.ChestLevelSettings;

namespace Korvane.Game.Loot;

// The level of each chest kind follows from how many were opened, and the chances from the level.
public partial class ChestPanelHandler
{
    /// <summary>
    /// Saved progress hangs on these strings: under another key the count stored so far would no
    /// longer be found.
    /// </summary>
    public const string CollectibleChestOpenedCountKey = "CollectibleChestOpenedCount", HeroChestOpenedCountKey = "HeroChestOpenedCount";

    public ChestLevelSettings? chestLevelSettings;

    /// <summary>
    /// Takes the assigned settings, then those on the same object, and otherwise adds a component
    /// with the default tables. The result is stored, so the next call can start from it.
    /// </summary>
    public ChestLevelSettings GetChestLevelSettings() => chestLevelSettings = chestLevelSettings.Live() ?? Get<ChestLevelSettings>()
        ?? Object.Add<ChestLevelSettings>();

    /// <summary>
    /// These are the lists of the settings themselves, so a change made through them reaches the
    /// tables.
    /// </summary>
    public List<CommonChestLevelDefinition?> commonChestLevels => GetChestLevelSettings().commonChestLevels;
    public List<EpicChestLevelDefinition?> epicChestLevels => GetChestLevelSettings().epicChestLevels;
    public CollectibleChestDefinition? collectibleChestDefinition => GetChestLevelSettings().collectibleChestDefinition;
    public List<CollectibleChestLevelDefinition?> collectibleChestLevels => GetChestLevelSettings().collectibleChestLevels;
    public List<HeroChestLevelDefinition?> heroChestLevels => GetChestLevelSettings().heroChestLevels;

    /// <summary>
    /// The opened count decides the place. The last argument lets Find make a level with default
    /// values.
    /// </summary>
    private ChestLevelPlace<CommonChestLevelDefinition> Common =>
        ChestLevelPlace.Find(commonChestLevels, SaveLoadManager.GetCommonChestOpenedCount(), static () => new());
    private ChestLevelPlace<EpicChestLevelDefinition> Epic =>
        ChestLevelPlace.Find(epicChestLevels, SaveLoadManager.GetEpicChestOpenedCount(), static () => new());
    /// <summary>
    /// The level that Find can make here copies the base record, so it carries the chances of the
    /// base instead of the defaults of the class.
    /// </summary>
    private ChestLevelPlace<CollectibleChestLevelDefinition> Collectible =>
        ChestLevelPlace.Find(collectibleChestLevels, GetCollectibleChestOpenedCount(), () => CreateCollectibleChestLevelDefinition(collectibleChestDefinition));
    private ChestLevelPlace<HeroChestLevelDefinition> Hero =>
        ChestLevelPlace.Find(heroChestLevels, GetHeroChestOpenedCount(), static () => new());

    /// <summary>
    /// Kinds without a case of their own, wood among them, use the common ladder.
    /// </summary>
    public IChestLevelPlace GetLevelPlace(ChestTypes kind) => kind switch
    {
        ChestTypes.skull => Epic,
        ChestTypes.collectible => Collectible,
        ChestTypes.heroChest => Hero,
        _ => Common,
    };

    public CommonChestLevelDefinition GetCurrentCommonChestDefinition() => Common.Level;
    public int GetCurrentCommonChestLevelIndex() => Common.Index;
    /// <summary>
    /// The display number counts from 1, the index from 0; the same holds for the other kinds.
    /// </summary>
    public int GetCommonChestLevelDisplay() => Common.Index + 1;
    public float GetCommonChestLevelProgress01() => Common.Progress;
    public int GetCommonChestLevelCurrentProgress() => Common.Done;
    public int GetCommonChestLevelRequiredProgress() => Common.Required;

    public EpicChestLevelDefinition GetCurrentEpicChestDefinition() => Epic.Level;
    public int GetCurrentEpicChestLevelIndex() => Epic.Index;
    public int GetEpicChestLevelDisplay() => Epic.Index + 1;
    public float GetEpicChestLevelProgress01() => Epic.Progress;
    public int GetEpicChestLevelCurrentProgress() => Epic.Done;
    public int GetEpicChestLevelRequiredProgress() => Epic.Required;

    public CollectibleChestLevelDefinition GetCurrentCollectibleChestDefinition() => Collectible.Level;
    public int GetCurrentCollectibleChestLevelIndex() => Collectible.Index;
    public int GetCollectibleChestLevelDisplay() => Collectible.Index + 1;
    public float GetCollectibleChestLevelProgress01() => Collectible.Progress;
    public int GetCollectibleChestLevelCurrentProgress() => Collectible.Done;
    public int GetCollectibleChestLevelRequiredProgress() => Collectible.Required;

    public HeroChestLevelDefinition GetCurrentHeroChestDefinition() => Hero.Level;
    public int GetCurrentHeroChestLevelIndex() => Hero.Index;
    public int GetHeroChestLevelDisplay() => Hero.Index + 1;
    public float GetHeroChestLevelProgress01() => Hero.Progress;
    public int GetHeroChestLevelCurrentProgress() => Hero.Done;
    public int GetHeroChestLevelRequiredProgress() => Hero.Required;

    // Chances in percent points, one for each outcome in its order.

    /// <summary>Common, uncommon</summary>
    public static float[] GetCommonChestOdds(CommonChestLevelDefinition? record)
    {
        record ??= new();
        // Uncommon is fitted first and common gets the rest, then the two swap into the documented
        // order. With a key chance of 3, common 100 and uncommon 20, the room is 97 and the result
        // 77, 20.
        var odds = Fitted(TotalChance - GetCollectibleKeyChance(record), record.uncommonChance, record.commonChance);
        (odds[0], odds[1]) = (odds[1], odds[0]);
        // A record without chances still has to pay: common takes the whole room.
        if (odds.Sum() <= 0f) odds[0] = TotalChance - GetCollectibleKeyChance(record);
        return odds;
    }

    public float[] GetCurrentCommonChestOdds() => GetCommonChestOdds(Common.Level);
    public float[] GetNextCommonChestOdds() => GetCommonChestOdds(Common.Next);

    /// <summary>Uncommon, rare, epic, legendary</summary>
    public static float[] GetEpicChestOdds(EpicChestLevelDefinition? record)
    {
        record ??= new();
        var room = TotalChance - GetCollectibleKeyChance(record);
        // Fitted in order, not scaled: with a key chance of 5, uncommon 90 and rare 10 become 90
        // and 5, so the later rarities lose first.
        var odds = Fitted(room, record.uncommonChance, record.rareChance, record.epicChance, record.legendaryChance);
        if (odds.Sum() <= 0f) odds[0] = room;
        return odds;
    }

    public float[] GetCurrentEpicChestOdds() => GetEpicChestOdds(Epic.Level);
    /// <summary>
    /// With an empty ladder these fixed odds are given for the next level, in place of a lookup.
    /// </summary>
    public float[] GetNextEpicChestOdds() => epicChestLevels.Count == 0 ? [35f, 30f, 35f, 0f] : GetEpicChestOdds(Epic.Next);

    /// <summary>The odds of items leave room for a collector key. Until such keys drop, the items share that, too.</summary>
    public static float[] ShownOdds(float[] odds)
    {
        // Odds of 77 and 20 add up to 97 and are shown as about 79.4 and 20.6. A sum of 0 passes
        // unchanged, which avoids the division. Where nothing is scaled, the caller gets its own
        // array back, not a copy.
        var sum = odds.Sum();
        return CanDropCollectibleKeyFromRegularChest() || sum <= 0f ? odds : Array.ConvertAll(odds, chance => chance * TotalChance / sum);
    }

    /// <summary>
    /// Clamped to 0 to 100, so the room left for items cannot turn negative.
    /// </summary>
    public static float GetCollectibleKeyChance(CommonChestLevelDefinition record) => Percent(record.collectibleKeyChance);
    public static float GetCollectibleKeyChance(EpicChestLevelDefinition record) => Percent(record.collectibleKeyChance);

    /// <summary>Never below the chance of such a key in a run.</summary>
    public float GetCurrentCollectibleKeyChanceFromRegularChest(ChestTypes kind)
    {
        var chance = kind switch
        {
            ChestTypes.wood => GetCollectibleKeyChance(Common.Level),
            ChestTypes.skull => GetCollectibleKeyChance(Epic.Level),
            _ => 0f,
        };
        // A level with 3 and a run with 5 give 5. Without a GameManager the table stands alone.
        return GameManager.Instance is { } game ? Math.Max(chance, Percent(game.CollectibleChestKeyDropChance)) : chance;
    }

    public float GetNextCollectibleKeyChanceFromRegularChest(ChestTypes kind) => kind switch
    {
        ChestTypes.wood => GetCollectibleKeyChance(Common.Next),
        ChestTypes.skull => GetCollectibleKeyChance(Epic.Next),
        _ => 0f,
    };

    /// <summary>Pieces, currency</summary>
    public float[] GetCollectibleChestDropOdds(CollectibleChestDefinition? record)
    {
        // A missing record falls back to the base, and then to the defaults of the class.
        record ??= collectibleChestDefinition ?? new();
        // Currency is fitted first, so pieces yield: currency 20 and pieces 90 become 80 for
        // pieces and 20 for currency. If both are 0, the chest pays pieces.
        var odds = Fitted(TotalChance, record.currencyChance, record.collectibleChance);
        return odds.Sum() > 0f ? [odds[1], odds[0]] : [TotalChance, 0f];
    }

    public float[] GetCurrentCollectibleChestDropOdds() => GetCollectibleChestDropOdds(Collectible.Level);
    public float[] GetNextCollectibleChestDropOdds() => GetCollectibleChestDropOdds(Collectible.Next);

    /// <summary>Pieces by rarity, common to mythical. They add up to the chance of pieces.</summary>
    public float[] GetCollectibleChestOdds(CollectibleChestDefinition? record)
    {
        record ??= collectibleChestDefinition ?? new();
        // Taken from the fitted drop odds, not from collectibleChance, so that the rarities match
        // what GetCollectibleChestDropOdds reports.
        var pieces = GetCollectibleChestDropOdds(record)[0];
        float[] odds = [record.commonChance, record.uncommonChance, record.rareChance, record.epicChance, record.legendaryChance, record.mysticalChance];
        for (var i = 0; i < odds.Length; i++) odds[i] = Math.Max(0f, odds[i]);
        var sum = odds.Sum();
        if (sum <= 0f) return [pieces, 0f, 0f, 0f, 0f, 0f];
        var left = pieces;
        // Scales in place and takes the share off what is left. With 80 for pieces and a sum of
        // 90, a common chance of 52.89 becomes about 47.01; the last rarity gets the rest.
        for (var i = 0; i < odds.Length - 1; i++) left -= odds[i] *= pieces / sum;
        odds[^1] = Math.Max(0f, left); // what rounding leaves may lie below
        return odds;
    }

    public float[] GetCollectibleChestOdds() => GetCurrentCollectibleChestOdds();
    public float[] GetCurrentCollectibleChestOdds() => GetCollectibleChestOdds(Collectible.Level);
    public float[] GetNextCollectibleChestOdds() => GetCollectibleChestOdds(Collectible.Next);

    /// <summary>In the order of <see cref="HeroRewardKind"/>; they add up to 100.</summary>
    public static float[] GetHeroChestOdds(HeroChestLevelDefinition? record)
    {
        // HeroWeights builds a new array, so the scaling below leaves the record alone.
        var odds = HeroWeights(record ?? new());
        var sum = odds.Sum();
        // The last place is currency, which GetHeroRewardKind also falls back to at a sum of 0.
        if (sum <= 0f) return [0f, 0f, 0f, 0f, 0f, 0f, TotalChance];
        for (var i = 0; i < odds.Length; i++) odds[i] *= TotalChance / sum;
        return odds;
    }

    public float[] GetCurrentHeroChestOdds() => GetHeroChestOdds(Hero.Level);
    public float[] GetNextHeroChestOdds() => GetHeroChestOdds(Hero.Next);

    /// <summary>
    /// The order must stay that of HeroRewardKind, as GetHeroRewardKind casts the drawn index to
    /// it. Negative weights count as 0, so they cannot lower the sum.
    /// </summary>
    private static float[] HeroWeights(HeroChestLevelDefinition level)
    {
        float[] weights =
        [
            level.srShardChance, level.ssrShardChance, level.urShardChance, level.srFullHeroChance, level.ssrFullHeroChance, level.urFullHeroChance,
            level.heroCurrencyChance,
        ];
        for (var i = 0; i < weights.Length; i++) weights[i] = Math.Max(0f, weights[i]);
        return weights;
    }

    /// <summary>Each chance gets at most what the ones before it leave.</summary>
    private static float[] Fitted(float room, params float[] chances)
    {
        // The inner assignment stores the fitted chance before it is taken off the room: a room of
        // 100 with 70, 50 and 10 gives 70, 30 and 0. The array written to is made for the call,
        // since the callers pass separate values.
        for (var i = 0; i < chances.Length; i++) room -= chances[i] = Math.Clamp(chances[i], 0f, Math.Max(0f, room));
        return chances;
    }

    private static float Percent(float chance) => Math.Clamp(chance, 0f, TotalChance);

    /// <summary>A level without requirements of its own; the currency entries stay shared with the base.</summary>
    public static CollectibleChestLevelDefinition CreateCollectibleChestLevelDefinition(CollectibleChestDefinition? definition)
    {
        definition ??= new();
        // Copied field by field: a field added to CollectibleChestDefinition must be added here
        // too, or such a level keeps its default.
        return new CollectibleChestLevelDefinition
        {
            collectibleChance = definition.collectibleChance, currencyChance = definition.currencyChance,
            minPieces = definition.minPieces, maxPieces = definition.maxPieces,
            commonChance = definition.commonChance, uncommonChance = definition.uncommonChance, rareChance = definition.rareChance,
            epicChance = definition.epicChance, legendaryChance = definition.legendaryChance, mysticalChance = definition.mysticalChance,
            currencyRewards = definition.currencyRewards,
        };
    }

    // How many were opened

    public static int GetCollectibleChestOpenedCount() => Math.Max(0, SavePrefs.GetInt(CollectibleChestOpenedCountKey));
    public static int GetHeroChestOpenedCount() => Math.Max(0, SavePrefs.GetInt(HeroChestOpenedCountKey));
    public static void IncreaseCollectibleChestOpenedCount(int amount) => Increase(CollectibleChestOpenedCountKey, GetCollectibleChestOpenedCount(), amount);
    public static void IncreaseHeroChestOpenedCount(int amount) => Increase(HeroChestOpenedCountKey, GetHeroChestOpenedCount(), amount);

    /// <summary>
    /// Writes to SavePrefs without asking for a save. The callers pass a count already raised to at
    /// least 0, so a stored -3 increased by 1 ends as 1.
    /// </summary>
    private static void Increase(string key, int count, int amount)
    {
        if (amount > 0) SavePrefs.SetInt(key, count + amount);
    }
}
