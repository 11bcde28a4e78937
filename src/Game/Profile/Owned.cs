using Korvane.Game.Loot.Cards;
using Korvane.Game.Loot.Forge;
using Zelk.Stats;

namespace Korvane.Game.Profile;

/// <summary>
/// What the player owns: plain models that know no scene and no screen. A page shows them, a fight reads them. They are made when the
/// save is loaded and go with it; without a save they are those of a new player.
/// </summary>
public static class Owned
{
    static Owned() => Load(null);

    public static RingProgress Ring { get; private set; } = null!;
    public static PetCollection Pets { get; private set; } = null!;
    public static Inventory Items { get; private set; } = null!;
    public static Album Album { get; private set; } = null!;
    public static HeroRoster Heroes { get; private set; } = null!;
    public static ForgeHandler Forge { get; private set; } = null!;
    public static CardsHandler Cards { get; private set; } = null!;
    public static UpgradeManager Areas { get; private set; } = null!;
    public static StatsDB Stats { get; private set; } = null!;
    public static EnergyBalance Energy { get; private set; } = null!;
    public static DungeonProgress Dungeons { get; private set; } = null!;

    /// <summary>On the coins of fights: what areas and the coach add for good.</summary>
    public static float IncomeFactor => 1f + (Areas.Income + Stats.Income) / 100f;

    /// <summary>Items, ring, album, forge, cards, areas or lessons have changed, and with them the fighter. Pets tell it themselves.</summary>
    public static event Action? StrengthChanged;

    /// <summary>Each model reads its part of the record, or of the named values beside it.</summary>
    internal static void Load(SaveData? data)
    {
        Ring = new RingProgress();
        Pets = new PetCollection();
        Items = new Inventory();
        Album = new Album(data);
        Heroes = new HeroRoster(data ?? new SaveData());
        Forge = new ForgeHandler();
        Cards = new CardsHandler();
        Areas = new UpgradeManager();
        Stats = new StatsDB();
        Energy = new EnergyBalance();
        Dungeons = new DungeonProgress(data ?? new SaveData());
        if (data is not null)
        {
            Pets.Load(data);
            Items.Load();
            Forge.Load();
            Cards.Load();
            Areas.Load();
            Stats.Load();
            Energy.Load(data);
        }
        Album.NotifyChanged();
        Ring.Changed += TellStrengthChanged;
        Album.Changed += TellStrengthChanged;
        Items.Changed += TellStrengthChanged;
        Forge.Changed += TellStrengthChanged;
        Cards.OnCardChanged += TellStrengthChanged;
        Areas.OnUpgradePurchased += static _ => TellStrengthChanged();
        Stats.OnStatChanged += TellStrengthChanged;
    }

    private static void TellStrengthChanged() => StrengthChanged?.Invoke();

    /// <summary>For models that do not work on the record itself.</summary>
    internal static void Save(SaveData data)
    {
        Pets.Save(data);
        Forge.Save();
        Energy.Save(data);
    }
}
