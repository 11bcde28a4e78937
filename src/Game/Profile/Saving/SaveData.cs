/*
 * Defines the record that SaveFile turns into the text of a save and back, with the small classes
 * for its sections. The data are plain public fields, serialized in the order they are declared.
 * SaveFile.HasValidIntegrity serializes a loaded record again and compares digests, so a field
 * that is renamed, moved or added changes the text and older files no longer match; only a new
 * field that is null stays out of it, since nulls are not written. An initial value stands
 * wherever a file lacks the field, except for the four sections that SaveFile.Populate sets to
 * null first.
 */
namespace Korvane.Game.Profile;

/// <summary>A controller that keeps its own section of the save. It is asked to save only after it has loaded.</summary>
public interface ISaveable
{
    void OnLoad(SaveData data);
    void OnSave(SaveData data);
}

/// <summary>Everything the game keeps between sessions. Names and order of the fields are those of the file.</summary>
public class SaveData
{
    /// <summary>
    /// A file without a version loads with this number as well, because reading overwrites only the
    /// fields that the text holds.
    /// </summary>
    public const int CurrentVersion = 2;

    public string lastSaveDate = "";
    public int version = CurrentVersion;
    /// <summary>
    /// Lower-case hex of the SHA-256 over the JSON in which this field is empty. A record read
    /// leniently gets the word "damaged", which no digest can equal.
    /// </summary>
    public string integrity = "";
    public bool legacyMigrationCompleted;
    public int legacyKeysMigrated;
    /// <summary>
    /// Null after reading a file that has no such section, in spite of the value here; so are
    /// playerPrefs, collectibleSaveDatas and heroProgressDatas.
    /// </summary>
    public ShopSaveData shop = new();
    public List<SavePrefEntry> playerPrefs = [];
    public int endlessTalentGenerationVersion;
    public int endlessTalentGenerationSeed;
    public int endlessTalentGeneratedRankCount;
    public string chainOfferLastResetDate = "";
    public List<int> chainOfferClaimedSlotIndexes = [];
    public List<CollectibleSaveData> collectibleSaveDatas = [];
    public List<CurrencySaveData> currencySaveDatas = [];
    public string dailyRewardLastClaimDate = "";
    public int dailyRewardListIndex;
    public int dailyRewardNextDayIndex;
    public bool hasActiveDungeon;
    public string activeDungeonName = "";
    public int activeDungeonLevel = 1;
    public string lastTicketResetDate = "";
    public bool isFinishedDungeon;
    public List<DungeonSaveData> dungeons = [];
    public int energy;
    public string lastRegenDate = "";
    public bool isEnergySetted;
    public int eventPassLastShownCurrencyValue;
    public string eventPassLastResetDate = "";
    public bool eventPassPremiumActive;
    public int eventPassBattlePassNameIndex;
    public List<int> eventPassClaimedRegularIndexes = [];
    public List<int> eventPassClaimedPassIndexes = [];
    public int heroStage = 1;
    public List<HeroProgressData> heroProgressDatas = [];
    public IncrementalSettingsSaveData incrementalSettings = new();
    public List<ItemData> itemSaveDatas = [];
    public int piggyBankUsedEnergy;
    /// <summary>
    /// Starts at 1, so a file that lacks the field keeps a volume of 1 and not of 0.
    /// </summary>
    public float sfxVolume = 1f;
    public float musicVolume = 1f;
    public bool hapticStatus = true;
    public int skillLevel;
    public int skillTotalCardCount;
    public List<SkillCardSaveData> skillSaveDatas = [];
    public List<TalentData> talentSaveDatas = [];
}

public class ShopSaveData
{
    public bool noAdsActive;
    public bool weeklyAdsActive;

    /// <summary>100-nanosecond ticks as text; empty means no boost.</summary>
    public string weeklyAdsExpireUtcTicks = "";
    public int totalIapCount;
    public string lastPurchasedProductId = "";
    public List<string> processedTransactionIds = [];
}

/// <summary>
/// Written as its number, 0 to 2, so a new member belongs at the end.
/// </summary>
public enum SavePrefValueType { Int, Float, String }

public class SavePrefEntry
{
    /// <summary>
    /// SaveFile.HasLostPart finds "key" and "value" by these names in the JSON.
    /// </summary>
    public string key = "";
    public SavePrefValueType type;
    public string value = "";
}

public class CollectibleSaveData
{
    public string collectibleId = "";
    public bool isActivated;
    public int levelStar;
    public int pieces;
}

public class CurrencySaveData
{
    public float currencyAmount;
    public string currencyName = "";
}

public class DungeonSaveData
{
    public string dungeonName = "";
    public int ticketCount;
    public int dungeonLevel = 1;
}

/// <summary>The tuning last applied from the remote values; without <see cref="hasValue"/> the designer's table holds.</summary>
public class IncrementalSettingsSaveData
{
    public bool hasValue;
    public float mergeDamagePercentPerLevel;
    public float maxHpBaseValue;
    public float maxHpMinorIncreaseMultiplier;
    public float maxHpMajorIncreaseMultiplier;
    public float incomeBaseValue;
    public float incomeMinorIncreaseMultiplier;
    public float incomeMajorIncreaseMultiplier;

    /// <summary>
    /// A shallow copy is a full one while the fields are only bools and floats; a list added here
    /// would be shared by both.
    /// </summary>
    public IncrementalSettingsSaveData Copy() => (IncrementalSettingsSaveData)MemberwiseClone();
}

public class ItemData
{
    public string itemName = "";
    public int rarityIndex;
    public int itemLevel;
    public bool isEquipped;
}

public class SkillCardSaveData
{
    public string skillName = "";
    public int level;
    public int cardCount;
    public bool isEquipped;
}

public class TalentData
{
    public string talentName = "";
    public int rarityIndex;
    public int level;
}
