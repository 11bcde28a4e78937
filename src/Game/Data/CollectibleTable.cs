/*
 * Builds the whole collection: 24 things and the six sets that group them by four. Create writes
 * both lists out, Thing and Set turn each line into a data object, and Normalize runs last on the
 * filled result. Sets point to their members by id only, as plain strings, so an id changed in one
 * place must be changed in the other and the compiler will not notice a mismatch. The bare names
 * of stats, rarities and effects come from the static imports above the namespace.
 */
using static Korvane.Game.Combat.PlayerStatType;
using static Korvane.Game.Loot.CollectiblesRarity;
using static Korvane.Game.Loot.CollectiblesSO;
using static Korvane.Game.Loot.ItemSpecialEffect;

namespace Korvane.Game.Data;

/// <summary>
/// What a fighter keeps from his way up: six sets, from the things in his gym bag to those from beyond the ropes.
/// A set is of one mood and its bonuses of one kind; its rarest member has the trait worth ten stars.
/// </summary>
public static class CollectibleTable
{
    // Ids are stored with the player's progress.
    public static CollectiblesSO Create() => new CollectiblesSO
    {
        collectibles =
        [
            // The bonus when activated, at the first star and for each further one; then the traits and their stars
            Thing("sock", Common, "Lucky Sock", "Never washed, never beaten.", maxhp, 8f, 15f, 6f, (receivedDamageReducer, 5, 1f)),
            Thing("duck", Common, "Captain Quack", "Salutes before every bath.", shield, 1f, 2f, 1f, (gainShieldComboReachedx3, 5, 5f)),
            Thing("bottle", Common, "Grumpy Bottle", "Half empty, as it never fails to point out.", hpRecovery, 0.5f, 1f, 0.25f, (levelUpsRestore, 5, 1f)),
            Thing("clock", Uncommon, "Snooze Clock", "Rings only for those who are up already.", expGain, 2f, 3f, 1f,
                (lightningDurationBonus, 3, 5f), (levelUpsRestore, 7, 2f)),

            Thing("cookie", Common, "Brave Cookie", "Took a bite and stood up again.", damage, 1f, 2f, 1f, (damageIncreaseBelowHP, 5, 5f)),
            Thing("pickle", Common, "Iron Pickle", "Twelve years in the jar. Twelve!", shield, 1f, 2f, 1f, (reflectReceivedDamageToAttacker, 5, 3f)),
            Thing("popsicle", Uncommon, "Pepper Pop", "Cold hands, burning tongue.", skillDamage, 3f, 5f, 2f,
                (burnDurationBonus, 3, 5f), (freezeDurationBonus, 7, 8f)),
            Thing("noodles", Uncommon, "Zap Noodles", "Slurp, then count to three.", rate, 0.5f, 1f, 0.4f,
                (lightningDamageBonus, 3, 5f), (critChanceIncrease, 7, 2f)),

            Thing("breeze", Uncommon, "Pocket Breeze", "Open it only if you hold on to something.", knockback, 0.04f, 0.08f, 0.03f,
                (knockbackIncrase, 3, 8f), (knockbackIncrase, 7, 12f)),
            Thing("snowball", Rare, "Shy Snowball", "Melts when it is praised.", critchance, 0.5f, 1f, 0.3f,
                (freezeDamageBonus, 3, 8f), (freezeDamageBonus, 7, 14f)),
            Thing("ember", Rare, "Tame Ember", "Sits, stays, and rolls over curtains.", damage, 2f, 4f, 1.5f,
                (burnDamageBonus, 3, 8f), (burnStackLimitIncrease, 7, 1f)),
            Thing("bolt", Epic, "Bolt in a Jar", "It has been pacing since Tuesday.", critDamage, 0.04f, 0.08f, 0.04f,
                (lightningDamageBonus, 3, 10f), (lightningDurationBonus, 6, 20f), (lightningSkillsDamageBonus, 10, 25f)),

            Thing("balloon", Uncommon, "Balloon Hound", "Fierce, loyal, afraid of cats.", maxhp, 12f, 25f, 10f,
                (receivedDamageReducer, 3, 1f), (receivedDamageReducer, 7, 2f)),
            Thing("goldfish", Rare, "Goldfish Gus", "Forgets every defeat within seconds.", lifesteal, 0.1f, 0.2f, 0.08f,
                (levelUpsRestore, 3, 1f), (levelUpsRestore, 7, 2f)),
            Thing("robot", Rare, "Wind-up Champ", "Undefeated for nine whole turns of the key.", damage, 2f, 4f, 1.5f,
                (eachExtraArmIncreasePunchDamage, 3, 1f), (punchCountDecreasedSkillActivation, 7, 1f)),
            Thing("candy", Epic, "Cotton Cloud", "Won by knocking over every single can.", hpRecovery, 1f, 2f, 0.5f,
                (goldGainFromEnemies, 3, 5f), (massiveShieldHealDrop, 6, 15f), (goldGainFromEnemies, 10, 15f)),

            Thing("bell", Rare, "Last-Round Bell", "Has ended more fights than anybody.", damage, 2f, 4f, 1.5f,
                (damageIncreaseBelowHP, 3, 8f), (receivedDamageReduceBelowHP, 7, 10f)),
            Thing("whistle", Epic, "Coach's Whistle", "You still stand straight when you see it.", rate, 1f, 2f, 0.6f,
                (critChanceIncrease, 3, 2f), (punchRange, 6, 2f), (punchCountDecreasedSkillActivation, 10, 1f)),
            Thing("tooth", Epic, "Golden Tooth", "He smiled about it for the rest of his life.", critDamage, 0.04f, 0.08f, 0.04f,
                (critDamageIncrease, 3, 8f), (goldGainFromEnemies, 6, 10f), (critDamageIncrease, 10, 20f)),
            Thing("trophy", Legendary, "Dented Trophy", "It fell once. The floor lost.", damage, 5f, 9f, 3f,
                (damageBossBonus, 3, 8f), (instantKillNonElitEnemies, 6, 1f), (damageBossBonus, 10, 20f)),

            Thing("moon", Legendary, "Sleepy Moon", "Somebody has to do the night shift.", maxhp, 30f, 60f, 25f,
                (levelUpsRestore, 3, 2f), (receivedDamageReducer, 6, 3f), (reviveWithHpAfterDeath, 10, 30f)),
            Thing("comet", Legendary, "Bottled Comet", "The cork is the brave one here.", skillDamage, 10f, 18f, 7f,
                (skillDamageBonus, 3, 6f), (punchCountDecreasedSkillActivation, 6, 1f), (skillDamageBonus, 10, 15f)),
            Thing("sun", Mythical, "Little Sun", "Please do not poke. It tickles.", damage, 8f, 14f, 5f,
                (burnDamageBonus, 3, 15f), (burnStackLimitIncrease, 6, 2f), (burnDamageBonus, 10, 40f)),
            Thing("universe", Mythical, "Pocket Universe", "Yours may be in somebody's pocket, too.", critchance, 2f, 3f, 0.7f,
                (critDamageIncrease, 3, 10f), (eachExtraArmIncreasePunchDamage, 6, 3f), (extraArm, 10, 1f)),
        ],
        collectibleSets =
        [
            Set("gymbag", "The Gym Bag", "It has not been emptied since school.", maxhp, "health", [3f, 6f, 8f, 10f], "sock", "duck", "bottle", "clock"),
            Set("snacks", "Corner Snacks", "A champion is what he eats between rounds.", shield, "defence", [4f, 8f, 11f, 15f], "cookie",
                "pickle", "popsicle", "noodles"),
            Set("weather", "Weather in Jars", "Keep the lids on.", skillDamage, "skill damage", [4f, 8f, 12f, 16f], "breeze", "snowball", "ember", "bolt"),
            Set("fair", "Fairground Prizes", "Three throws, four prizes. Nobody knows how.", maxhp, "health", [4f, 8f, 11f, 15f], "balloon",
                "goldfish", "robot", "candy"),
            Set("champion", "The Old Champion", "From the shelf of a man who never bragged.", damage, "damage", [4f, 7f, 10f, 14f], "bell",
                "whistle", "tooth", "trophy"),
            Set("beyond", "Beyond the Ropes", "Some things were thrown out of the ring too hard.", damage, "damage", [6f, 10f, 15f, 20f], "moon",
                "comet", "sun", "universe"),
        ],
    }.Normalize();

    /// <summary>
    /// Derives both icon names from the id: "sock" gives "album-sock" and "album-sock-off", so a
    /// new id needs pictures of those names. Each trait becomes an entry with its own star and a
    /// text made by TraitTexts from effect and value. The same effect may occur twice: "snowball"
    /// has freezeDamageBonus 8 at 3 stars and 14 at 7, as two entries. In the table the rarity sets
    /// the stars: a common thing has one trait at 5, uncommon and rare ones have two at 3 and 7,
    /// and the rest have three at 3, 6 and 10.
    /// </summary>
    private static CollectibleData Thing(string id, CollectiblesRarity rarity, string name, string description, PlayerStatType stat,
        float activated, float first, float more,
        params (ItemSpecialEffect Effect, int Star, float Value)[] traits) => new()
    {
        collectibleId = id, collectibleName = name, description = description, icon = "album-" + id, iconDeactive = "album-" + id + "-off", rarity = rarity,
        statType = stat, activatedStatValue = activated, value = first, increasePerLevel = more,
        specialEffects = [.. traits.Select(t => new CollectibleSpecialEffect
        {
            specialEffect = t.Effect, requiredStarLevel = t.Star, value = t.Value, description = TraitTexts.Of(t.Effect, t.Value),
        })],
    };

    /// <param name="percents">For the complete set, and for its best member at 3, 6 and 10 stars. The highest one counts.</param>
    private static CollectibleSetData Set(string id, string name, string description, PlayerStatType stat, string statName, float[] percents,
        params string[] members) => new()
    {
        setId = id, setName = name, description = description, collectibleIds = [.. members],
        basicEffects =
        [
            .. percents.Select((percent, i) => new CollectibleSetBonus
            {
                requirement = (CollectibleSetBonusRequirement)i, statType = stat, value = percent, description = $"+{percent:0}% {statName}",
            }),
        ],
    };
}
