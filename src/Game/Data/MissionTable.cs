/*
 * Lists the missions in the order of the array, each with a single condition: a number asked of
 * some object by the name of a query must reach a target. The local functions build on each other,
 * as Stage and AtBag both go through Do, which makes the Mission. Create takes the objects from
 * Owned and looks up the menu buttons while it runs, so both have to be ready before it is called.
 */
using Missions;
using Missions.Reflection;
using static Korvane.Game.Profile.CurrencyTypes;

namespace Korvane.Game.Data;

/// <summary>
/// Leads a new player from his first fight to everything that the hall has to offer, each as soon as it opens. Coins are for at once:
/// the next won stage takes what is left of them.
/// </summary>
public static class MissionTable
{
    /// <param name="way">Finds the button of the menu that leads to a page.</param>
    public static MissionBase[] Create(SaveManager career, UpgradeableAreaGO bag, Func<string, Button?> way)
    {
        // The size of the first room is read from the room table, so the mission to furnish it
        // follows when things are added there. It is passed twice below: as the target to reach
        // and as the parameter of the query.
        var things = RoomTable.Create().allRooms[0].maxPurhcaseableCount;
        return
        [
            Stage("Opening Bell", 1, Coins, 750),
            Do("Lucky Locks", "Open two chests", "Chests", career, "OpenedChests", 2, Coins, 500),
            Do("Dressed to Win", "Wear an item", "Items", Owned.Items, "Worn", 1, Coins, 750),
            Stage("Encore", 2, Gem, 5),
            Do("Muscle Memory", "Learn two talents", "Talents", career, "Talents", 2, Coins, 2000),
            AtBag("Hard Work", "Bring Hard Fists to level 3", "Level", 3, Gem, 6, 0, 0),
            Stage("Third Time Lucky", 3, RingCurrency, 100),
            Do("Own the Ring", "Improve the ring ten times", "Ring", Owned.Ring, "Steps", 10, PetGem, 10),
            Do("Best Friends", "Take a pet along", "Pets", Owned.Pets, "Worn", 1, Coins, 2500),
            Do("Going Down", "Beat a level of a dungeon", "Dungeon", career, "DungeonWins", 1, RedGem, 5),
            Do("Good Company", "Win two stages with heroes", "Heroes", Owned.Heroes, "WonStages", 2, Gem, 8),
            Stage("High Five", 5, Coins, 4000),
            AtBag("Shining Star", "Earn two stars in the rooms", "Stars", 2, Gem, 10),
            Do("Puzzled", "Open two collector chests", "Chests", career, "CollectorChests", 2, Coins, 2000),
            Do("Keepsakes", "Activate a collectible", "Album", Owned.Album, "Activated", 1, Coins, 4000),
            Do("Iron and Ember", "Wear five forged pieces", "Forge", Owned.Forge, "Worn", 5, Diamond, 10),
            Do("A Good Hand", "Equip a card", "Forge", Owned.Cards, "Equipped", 1, Gem, 15),
            Stage("Old School", 6, Gem, 15),
            Do("First Lessons", "Take three lessons from the coach", "Coach", Owned.Stats, "Lessons", 3, Coins, 7500),
            Do("Home, Sweet Home", "Furnish the whole Cellar Gym", "Rooms", career, "ThingsInFirstRoom", things, Gem, 20, things),
            Stage("Ten Rounds", 10, ShopGem, 20),
            AtBag("Constellation", "Earn five stars in the rooms", "Stars", 5, Gem, 40),
            Stage("Legend of the Hall", 15, ShopGem, 50),
        ];

        // Asks the career for WonStages, so the stage number is the target as well as part of the
        // text. The page is empty, and way may answer with no button.
        MissionBase Stage(string name, int stage, CurrencyTypes reward, int amount) =>
            Do(name, FormattableString.Invariant($"Win stage {stage}"), "", career, "WonStages", stage, reward, amount);

        // For missions about the rooms: the query goes to Owned.Areas, and the numbers after the
        // reward are its parameters. "Hard Work" thus asks for Level with 0 and 0, and pays 6 gems
        // at 3.
        MissionBase AtBag(string name, string about, string query, int target, CurrencyTypes reward, int amount, params SerializableParameter[] which)
        {
            // Do knows nothing of the bag, so its place and models are added afterwards. Inactive
            // models are included, because the bag may be hidden at this moment; models that it
            // gains later are not.
            var mission = Do(name, about, "Rooms", Owned.Areas, query, target, reward, amount, which);
            (mission.missionPosition, mission.missionRenderer) = (bag.spot, bag.Object.GetInChildren<Model>(includeInactive: true));
            return mission;
        }

        // The query is plain text that the compiler can't check against the object asked, so
        // renaming a member there means changing it here. Greater or equal lets a player who is
        // already past the target fulfil the mission.
        MissionBase Do(string name, string about, string page, object asked, string query, int target, CurrencyTypes reward, int amount,
            params SerializableParameter[] which) => new Mission
        {
            missionName = name, missionDescription = about, way = way(page), rewardType = reward, rewardAmount = amount,
            conditions = [new(new MethodCatcher(asked, query, which), Mission.CompareType.GreaterOrEqual, target)],
        };
    }
}
