/*
 * Answers questions about enemy growth, spawn delays, upgrade prices, ring and talent values,
 * giants and drops from remote text, with the built-in tables or the caller's own values behind
 * it. Numbered tables go through NumberTable and ReadOrBuiltIn, where one bad number refuses the
 * whole remote text in favour of the built-in one. The other readers start from fallbacks and
 * replace what they find. How much survives a fault differs from method to method, so look at the
 * order of reading and assigning before moving lines.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Data;

/// <summary>Tables of enemies, prices and drops.</summary>
public sealed partial class RemoteHelper
{
    /// <summary>
    /// The keys of its entries are names such as hpStage, so only the entries must be numbered. A
    /// name that is missing answers 1 in the getters, which leaves a multiplied value as it was.
    /// </summary>
    private readonly NumberTable _enemyScaling = new(RemoteConfigNames.enemyScaling, EnemyGrowthTable.ScalingText);
    private readonly NumberTable _enemySpawnPerWave = new(RemoteConfigNames.enemySpawnPerWave, EnemyGrowthTable.SpawnDelayText, hasNumberedKeys: true,
        most: 60f); // after a longer delay nobody believes that another enemy comes
    private readonly NumberTable _incrementalPrices = new(RemoteConfigNames.IncrementalPrices, IncrementalTable.BuiltInPricesText, hasNumberedKeys: true);
    private Dictionary<string, float>? _armPrices;
    private Dictionary<PlayerStatType, float>? _ringIncreases;
    /// <summary>
    /// Keeps the text, not its parsed form, so GetGiantScaling fetches once but parses at each
    /// call.
    /// </summary>
    private string? _giantScalingJson;

    /// <summary>
    /// Numbers by entry and key. The entries bear the numbers from 0 up; a missing one answers with the last. So do the keys of an entry,
    /// unless they are names. Enemies ask at every spawn, so the text is parsed once, and a bad one gives way to the built-in table.
    /// </summary>
    private sealed class NumberTable(string key, string builtIn, bool hasNumberedKeys = false, float most = float.MaxValue)
    {
        private Dictionary<string, Dictionary<string, float>>? _entries;

        public Dictionary<string, float> Entry(string number)
        {
            // The checks run inside the reading function on purpose: what they throw is caught by
            // ReadOrBuiltIn, which then reads the built-in text through the same checks. Done
            // later, they would fail in the middle of a fight.
            _entries ??= ReadOrBuiltIn(key, builtIn, json =>
            {
                var entries = json.Properties().ToDictionary(p => p.Name, p => Numbers((JObject)p.Value, most));
                // Called for its exception alone. It makes sure that the fallback below finds a
                // last entry.
                _ = Last(entries);
                if (hasNumberedKeys)
                    foreach (var entry in entries.Values) _ = Last(entry);
                return entries;
            });
            // With entries 0 to 2, a request for "7" gets entry 2, so the last one serves all
            // later chapters or waves.
            return _entries.TryGetValue(number, out var entry) ? entry : Last(_entries);
        }
    }

    private static T ReadOrBuiltIn<T>(string key, string builtIn, Func<JObject, T> read)
    {
        try
        {
            return read(TuningJson.Parse(Text(key, builtIn)));
        }
        catch (Exception error)
        {
            ReportInvalid(key, error);
            // Not guarded: a fault in the built-in text reaches the caller. An edit to a built-in
            // table must therefore pass the same checks as remote text.
            return read(TuningJson.Parse(builtIn));
        }
    }

    /// <summary>
    /// Written as a test for what is allowed, so NaN fails it as well as negative numbers and those
    /// above the limit. With a limit of 60, a single delay of 61 refuses the whole table.
    /// </summary>
    private static Dictionary<string, float> Numbers(JObject json, float most = float.MaxValue) => json.Properties().ToDictionary(p => p.Name, p =>
        ReadNumber(p.Value) is var value && value >= 0f && value <= most ? value : throw new FormatException($"{p.Value} is out of reason."));

    /// <summary>
    /// Looks for the key that is one less than the count. Entries "0", "1" and "3" are three, so
    /// "2" is sought and its absence throws; an empty table looks for "-1" and throws too.
    /// </summary>
    private static T Last<T>(Dictionary<string, T> entries) =>
        entries.TryGetValue(Key(entries.Count - 1), out var last) ? last : throw new FormatException("The entries are not numbered from 0.");

    private static string Key(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>hpChapter, hpStage, dmgChapter or dmgStage of a chapter.</summary>
    public float GetEnemyHPMultiplier(string chapterStageWaveID, string multiplierKey) =>
        _enemyScaling.Entry(chapterStageWaveID).GetValueOrDefault(multiplierKey, 1f);

    /// <summary>The same without what is set remotely, for tables that are authored against it.</summary>
    public static float GetBuiltInEnemyScaling(int chapter, string multiplierKey) => BuiltInScaling.Entry(Key(chapter)).GetValueOrDefault(multiplierKey, 1f);

    /// <summary>
    /// Serves the static getter, which has no instance whose table it could ask.
    /// </summary>
    private static readonly NumberTable BuiltInScaling = new("", EnemyGrowthTable.ScalingText);

    /// <summary>Of a stage: the first delay (0), its decrease for each enemy (1), and the shortest delay (2), in seconds.</summary>
    public float GetEnemySpawnWaveIndexandSpawnOrder(string waveIndex, int spawnOrder) => ByOrder(_enemySpawnPerWave.Entry(waveIndex), spawnOrder);

    /// <summary>Of an upgrade, counted from 0: the first price (0), and its rise in percent for each purchase (1).</summary>
    public float GetIncPriceWID(int incID, int idOrder) => ByOrder(_incrementalPrices.Entry(Key(incID)), idOrder);

    /// <summary>
    /// An order beyond the entry answers with its last number: of three values, order 5 gets number
    /// 2. This relies on tables made with hasNumberedKeys, whose entries were checked when read.
    /// </summary>
    private static float ByOrder(Dictionary<string, float> entry, int order) => entry.TryGetValue(Key(order), out var value) ? value : Last(entry);

    public int GetInrementalArmPrice(string id)
    {
        // A flat table of id and price, without the inner entries of a NumberTable, but with the
        // same check and the same way back to the built-in text.
        _armPrices ??= ReadOrBuiltIn(RemoteConfigNames.ExtraArmIncrementalPrices, IncrementalTable.BuiltInArmPricesText, static json =>
        {
            var prices = Numbers(json);
            _ = Last(prices);
            return prices;
        });
        // The cast cuts the fraction off, so 99.9 costs 99.
        return (int)(_armPrices.TryGetValue(id, out var price) ? price : Last(_armPrices));
    }

    /// <summary>False when nothing, or nothing usable, is set remotely.</summary>
    public bool TryGetIncrementalSettings(out IncrementalSettingsSaveData? settings)
    {
        settings = null;
        var text = Text(RemoteConfigNames.IncrementalSettings, "");
        // Having nothing set is an ordinary case and is not reported, unlike text that is there
        // but unusable.
        if (string.IsNullOrWhiteSpace(text)) return false;
        try
        {
            var json = TuningJson.Parse(text);
            var (maxHp, income) = (json["maxHp"] as JObject, json["income"] as JObject);
            // All seven numbers or none: the chain stops at the first that is missing or negative,
            // and settings stays null. This keeps remote and local values from being mixed.
            if (TryRead(json, "mergeDamagePercentPerLevel", out var merge)
                && TryRead(maxHp, "baseValue", out var hpBase)
                && TryRead(maxHp, "minorIncreaseMultiplier", out var hpMinor)
                && TryRead(maxHp, "majorIncreaseMultiplier", out var hpMajor)
                && TryRead(income, "baseValue", out var incomeBase)
                && TryRead(income, "minorIncreaseMultiplier", out var incomeMinor)
                && TryRead(income, "majorIncreaseMultiplier", out var incomeMajor))
            {
                settings = new IncrementalSettingsSaveData
                {
                    hasValue = true, mergeDamagePercentPerLevel = merge,
                    maxHpBaseValue = hpBase, maxHpMinorIncreaseMultiplier = hpMinor, maxHpMajorIncreaseMultiplier = hpMajor,
                    incomeBaseValue = incomeBase, incomeMinorIncreaseMultiplier = incomeMinor, incomeMajorIncreaseMultiplier = incomeMajor,
                };
                return true;
            }
            ReportInvalid(RemoteConfigNames.IncrementalSettings);
        }
        catch (Exception error)
        {
            ReportInvalid(RemoteConfigNames.IncrementalSettings, error);
        }
        return false;

        static bool TryRead(JObject? section, string name, out float value)
        {
            // A missing section or number becomes -1, so that one test refuses both absent and
            // negative values. Zero is accepted.
            value = section?[name] is { } token ? ReadNumber(token) : -1f;
            return value >= 0f;
        }
    }

    /// <summary>
    /// Read at the first request and kept, even when the result is empty. A stat without a usable
    /// number gets the default of the caller.
    /// </summary>
    public float GetRingUpgradeStatIncreasePerLevel(PlayerStatType statType, float defaultValue) =>
        (_ringIncreases ??= ReadRingIncreases()).GetValueOrDefault(statType, defaultValue);

    private static Dictionary<PlayerStatType, float> ReadRingIncreases()
    {
        var values = new Dictionary<PlayerStatType, float>();
        try
        {
            var json = TuningJson.Parse(Text(RemoteConfigNames.RingUpgradeStatIncreasePerLevel, RingTable.BuiltInText));
            foreach (var stat in Enum.GetValues<PlayerStatType>())
            {
                // Keys are the names of the enum members, except that health may also be called
                // "hp", which wins over "maxhp" when both are there.
                var value = stat == PlayerStatType.maxhp ? json["hp"] ?? json["maxhp"] : json[stat.ToString()];
                // A negative number is left out rather than raised to 0, so that the caller's
                // default applies.
                if (value is not null && ReadNumber(value) is >= 0f and var increase) values[stat] = increase;
            }
            return values;
        }
        catch (Exception)
        {
            // One unreadable number discards the increases read before it as well.
            return []; // the callers know good values
        }
    }

    public void GetTalentSlotPricing(int priceStartFallback, int priceIncreaseFallback, out int priceStart, out int priceIncrease)
    {
        (priceStart, priceIncrease) = (Math.Max(0, priceStartFallback), Math.Max(0, priceIncreaseFallback));
        try
        {
            var json = TuningJson.Parse(Text(RemoteConfigNames.TalentSlotPricing, TalentTreeTable.BuiltInPricesText));
            // Both are read before either is assigned, so a fault in the second cannot leave a
            // remote start beside a fallback increase. A missing number keeps its fallback, and a
            // negative one becomes 0.
            var (start, increase) = (ReadWhole(json["priceStart"]), ReadWhole(json["priceIncrease"]));
            if (start is { } s) priceStart = Math.Max(0, s);
            if (increase is { } i) priceIncrease = Math.Max(0, i);
        }
        catch (Exception error)
        {
            ReportInvalid(RemoteConfigNames.TalentSlotPricing, error);
        }
    }

    public void GetGiantScaling(float healthStartFallback, float healthIncreaseFallback, float damageStartFallback, float damageIncreaseFallback,
        out float healthStart, out float healthIncrease, out float damageStart, out float damageIncrease)
    {
        (healthStart, healthIncrease) = (Math.Max(0f, healthStartFallback), Math.Max(0f, healthIncreaseFallback));
        (damageStart, damageIncrease) = (Math.Max(0f, damageStartFallback), Math.Max(0f, damageIncreaseFallback));
        // The fallbacks are already in place, so a fault at any point leaves four usable numbers.
        try
        {
            var json = TuningJson.Parse(_giantScalingJson ??= Text(RemoteConfigNames.giantScaling, "{}"));
            // Replaced one at a time, unlike the talent prices: if damageStart cannot be read,
            // both health values stay remote and both damage values stay fallbacks.
            Replace("healthStart", ref healthStart);
            Replace("healthIncreasePerBrokenBar", ref healthIncrease);
            Replace("damageStart", ref damageStart);
            Replace("damageIncreasePerBrokenBar", ref damageIncrease);

            void Replace(string name, ref float value)
            {
                if (json[name] is { } token) value = Math.Max(0f, ReadNumber(token));
            }
        }
        catch (Exception error)
        {
            ReportInvalid(RemoteConfigNames.giantScaling, error);
        }
    }

    /// <summary>Sets how often enemies carry rare drops, in percent, and how many a run may bring.</summary>
    public void ApplyDropChances(GameManager? gameManager)
    {
        var text = Text(RemoteConfigNames.DropChances, DropTable.BuiltInText);
        if (gameManager is null || string.IsNullOrWhiteSpace(text)) return;
        try
        {
            var json = TuningJson.Parse(text);
            // Writes straight into the manager's field by reference, so each chance takes effect
            // as soon as it is read.
            SetChance("talentGemDropChance", ref gameManager.TalentGemDropChance);
            SetChance("inventoryGemDropChance", ref gameManager.InventoryGemDropChance);
            SetChance("petGemDropChance", ref gameManager.PetGemDropChance);
            SetChance("shopGemDropChance", ref gameManager.ShopGemDropChance);
            SetChance("eventCurrencyDropChance", ref gameManager.EventCurrencyDropChance);
            SetChance("ringGemDropChance", ref gameManager.RingGemDropChance);
            SetChance("commonChestKeyDropChance", ref gameManager.CommonChestKeyDropChance);
            SetChance("collectibleChestKeyDropChance", ref gameManager.CollectibleChestKeyDropChance);
            // The limits are all worked out before the call, so a fault in one prevents it
            // altogether. They are plain whole numbers given by position, and two in the wrong
            // order would still compile.
            gameManager.ApplyRunDropLimits(
                Limit("commonChestKeyDropChance", gameManager.MaxNonBossChestKeysPerRun),
                Limit("collectibleChestKeyDropChance", gameManager.MaxCollectibleChestKeysPerRun),
                Limit("talentGemDropChance", gameManager.MaxTalentGemDropsPerRun),
                Limit("inventoryGemDropChance", gameManager.MaxInventoryGemDropsPerRun),
                Limit("petGemDropChance", gameManager.MaxPetGemDropsPerRun),
                Limit("shopGemDropChance", gameManager.MaxShopGemDropsPerRun),
                Limit("eventCurrencyDropChance", gameManager.MaxEventCurrencyDropsPerRun),
                Limit("ringGemDropChance", gameManager.MaxRingGemDropsPerRun));

            void SetChance(string name, ref float chance)
            {
                // An entry is the chance itself, as in 5, or an object that can also hold the
                // limit, as in {"chance": 5, "limits": 3}.
                var value = json[name] is JObject entry ? entry["chance"] : json[name];
                // Without a value the present chance stays, but it too is held between 0 and 100.
                chance = Math.Clamp(value is null or { Type: JTokenType.Null } ? chance : ReadNumber(value), 0f, 100f);
            }

            // The word "nolimit", in upper or lower case, becomes the largest int. Where no whole
            // number can be read the present limit stays, and a negative one becomes 0.
            int Limit(string name, int current) => (json[name] as JObject)?["limits"] switch
            {
                { Type: JTokenType.String } text when string.Equals((string?)text, "nolimit", StringComparison.OrdinalIgnoreCase) => int.MaxValue,
                var limit => Math.Max(0, ReadWhole(limit) ?? current),
            };
        }
        catch (Exception)
        {
            // What was read before the fault stays; the limits are set together or not at all.
        }
    }
}
