/*
 * Builds the two training areas and their upgrades in code. Create makes the upgrades through
 * Upgrade, and Behind ties the third one of each area to that area's primary one. Each call builds
 * new objects, so a change to one result does not show in another.
 */
using static Korvane.Game.Combat.PlayerStatType;
using PrimaryDependency = Korvane.Game.Meta.UpgradeData.PrimaryDependency;

namespace Korvane.Game.Data;

/// <summary>What coins improve at home, for good. A chapter takes the coins that are left, so whoever is stuck in one trains.</summary>
public static class AreaTable
{
    /// <summary>
    /// As params, the upgrades are written straight after the star levels, and their order in the
    /// call is the order in the array.
    /// </summary>
    public sealed record Area(string Name, string Icon, int[] StarLevels, params UpgradeData[] Upgrades);

    public static Area[] Create()
    {
        // Kept in a variable because the same object is needed twice: as an entry of the area and
        // as the one that Quick Hands waits for.
        var fists = Upgrade("hard01", "Hard Fists", "damage", "Percent more damage", 1400, 0.5f, damage);
        fists.isPrimaryUpgrade = true;
        var posters = Upgrade("post01", "Posters", "income", "Percent more coins from fights", 1200, 1.5f, null);
        posters.isPrimaryUpgrade = true;
        return
        [
            new("Punching Bag", "punch", [3, 8, 15, 24, 35], fists,
                Upgrade("skin01", "Thick Skin", "maxhp", "Percent more health", 1200, 0.6f, maxhp),
                Behind(fists, Upgrade("hand01", "Quick Hands", "rate", "Percent faster punches", 2400, 0.25f, rate), (1, 3), (6, 10), (11, 18), (21, 30))),
            new("Ticket Booth", "eventPass", [3, 8, 15, 24, 35], posters,
                Upgrade("door01", "Doormen", "shield", "Percent more defence", 1200, 1.6f, shield),
                Behind(posters, Upgrade("band01", "Brass Band", "critDamage", "Percent harder critical hits", 2200, 0.5f, critDamage), (1, 3),
                    (6, 10), (11, 18), (21, 30))),
        ];
    }

    /// <summary>Each level costs an eighth more than the last, so nobody buys a hundred of them.</summary>
    private static UpgradeData Upgrade(string id, string name, string icon, string about, int cost, float perLevel, PlayerStatType? effectOn) =>
        new()
        {
            UpgradeID = id, upgradeName = name, upgradeIcon = icon, upgradeDescription = about, baseCost = cost, costMultiplier = 1.125,
            increaseValuePerLevel = perLevel, effectOn = effectOn,
        };

    /// <summary>
    /// Changes the upgrade it is given and returns that same object, so it can wrap a call to
    /// Upgrade in place. Each pair becomes one PrimaryDependency in the order given: (6, 10) has
    /// level 6 and required 10.
    /// </summary>
    private static UpgradeData Behind(UpgradeData other, UpgradeData upgrade, params (int Level, int Required)[] steps)
    {
        upgrade.blockedByUpgrade = other;
        upgrade.blockedDependencies = [.. steps.Select(static s => new PrimaryDependency(s.Level, s.Required))];
        return upgrade;
    }
}
