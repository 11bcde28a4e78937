/*
 * Holds the questions of the missions as a table from the kind of target and a name to a function
 * that returns a number. The static constructor fills it before the first lookup. MethodCatcher
 * fetches a function through Find when it is bound, then runs it anew for each answer, so the
 * numbers follow the state of the game.
 */
using Korvane.Game.Loot.Cards;
using Korvane.Game.Loot.Forge;
using Zelk.Stats;

namespace Missions.Reflection;

/// <summary>What missions may ask, by the kind of the thing that answers.</summary>
public static class MissionQueries
{
    private static readonly Dictionary<(Type Kind, string Name), Func<object, object?[], double>> All = [];

    static MissionQueries()
    {
        Add<SaveManager>("WonStages", static (_, _) => SaveLoadManager.GetChapter());
        Add<SaveManager>("OpenedChests", static (_, _) => SaveLoadManager.GetCommonChestOpenedCount() + SaveLoadManager.GetEpicChestOpenedCount());
        Add<SaveManager>("CollectorChests", static (_, _) => ChestPanelHandler.GetCollectibleChestOpenedCount());
        Add<SaveManager>("Talents", static (_, _) => SaveLoadManager.GetTalentSlotPurchaseCount());
        // Each dungeon counts one less than its level: levels 1, 3 and 2 give 0 + 2 + 1 = 3 wins.
        Add<SaveManager>("DungeonWins", static (saves, _) => saves.Data.dungeons.Sum(static d => d.dungeonLevel - 1));
        // Above room level 0 the first room counts as full, and the answer is the number the
        // mission passed in.
        Add<SaveManager>("ThingsInFirstRoom", static (_, all) => SaveLoadManager.GetRoomLevel() > 0 ? (int)all[0]! : SaveLoadManager.GetRoomItemLevel());
        Add<Inventory>("Worn", static (items, _) => Enum.GetValues<ItemSlot>().Count(s => items.Worn(s) is not null));
        Add<PetCollection>("Worn", static (pets, _) => pets.Worn.Count(static p => p is not null));
        Add<RingProgress>("Steps", static (ring, _) => ring.Steps);
        Add<Album>("Activated", static (album, _) => album.Catalogue.collectibles.Count(album.IsActivated));
        Add<HeroRoster>("WonStages", static (heroes, _) => heroes.Stage - 1);
        Add<ForgeHandler>("Worn", static (forge, _) => forge.ForgeSlots.Count(static s => s.HasItem));
        Add<CardsHandler>("Equipped", static (cards, _) => cards.EquipSlots.Count(static s => !s.IsEmpty));
        // The arguments are the index of the area, then that of the upgrade. Both must be boxed as
        // int; a float fails the cast.
        Add<UpgradeManager>("Level", static (areas, which) => areas.GetLevelFor(areas.Areas[(int)which[0]!].Upgrades[(int)which[1]!]));
        Add<UpgradeManager>("Stars", static (_, _) => StarLevelManager.TotalStars);
        Add<StatsDB>("Lessons", static (coach, _) => coach.stats.Sum(static s => s.Level));
    }

    private static void Add<T>(string name, Func<T, object?[], double> answer) => All[(typeof(T), name)] = (target, arguments) => answer((T)target, arguments);

    /// <summary>
    /// The kind must match exactly: a subclass of a listed type is not found, and the null makes
    /// Catch throw.
    /// </summary>
    public static Func<object, object?[], double>? Find(Type kind, string name) => All.GetValueOrDefault((kind, name));
}
