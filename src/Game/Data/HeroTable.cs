/*
 * Holds the roster of heroes as one static table and turns it into what the game reads. Create
 * builds the database, with each hero's stats, ranges, star traits and skill pages at star 0.
 * SkillsOf and KitOf look a hero up by id and apply his stars, the first for the pages and the
 * second for the abilities of a battle. All of them draw on the same HeroSkill entries, so a
 * number changed in the table reaches text and battle together.
 */
using static Korvane.Game.Data.HeroSkillSheet;
using static Korvane.Game.Heroes.HeroGlobalTraitType;

namespace Korvane.Game.Data;

/// <summary>The heroes: who they are, how strong, and what they can do. The id is the key in the save.</summary>
public static class HeroTable
{
    /// <summary>Of a level in tokens. After so many levels it multiplies.</summary>
    public const int LevelPrice = 100, LevelsOfAPrice = 20, LevelPriceGrowth = 2;

    /// <summary>
    /// Also the keys of the rarity dictionary in Create. A new rarity needs an entry there, or the
    /// lookup throws, and an arm in ShardsFor, where anything unknown costs as much as UR.
    /// </summary>
    private const string SR = "SR", SSR = "SSR", UR = "UR";

    /// <param name="Rate">Seconds between two regular attacks.</param>
    /// <param name="Crit">In percent.</param>
    private sealed record Stats(float Damage, float Health, float Defense, float Crit, float CritDamage, float Rate);

    /// <param name="Reach">Distance that he keeps from his enemy, edge to edge.</param>
    /// <param name="Traits">One each from the first star on, the best with the third and the fifth.</param>
    private sealed record Hero(string Id, string Name, string Rarity, string Description, Stats Stats, float Reach, HeroSkill Auto, HeroSkill Active,
        HeroSkill Passive, params HeroGlobalTraitType[] Traits)
    {
        /// <summary>
        /// The border of 2 lies between Melee at 0.5 and Ranged at 4.2. It decides the attack type
        /// and how much attack range is added, so a new reach close to it changes both.
        /// </summary>
        public bool IsRanged => Reach > 2f;
        /// <summary>
        /// The id is part of the mesh name, and the same name serves as the icon. Renaming an id
        /// therefore needs a renamed mesh as well as care for saves.
        /// </summary>
        public string Mesh => "hero-" + Id;
    }

    /// <summary>
    /// Distances for the Reach column. Far keeps a hero one unit behind the other shooters.
    /// </summary>
    private const float Melee = 0.5f, Ranged = 4.2f, Far = 5.2f;

    /// <summary>
    /// Stats are positional: damage, health, defense, critical chance, critical damage, seconds
    /// between attacks. Tuck thus deals 22 each second, with a 10% chance to multiply it by 1.8.
    /// The numbers of a skill follow the order of its factory in HeroSkillSheet, which differs from
    /// one to the next, so check the signature before editing. Every row needs two traits, because
    /// Build reads both. The damage and health of a row are raw values, while skills hold multiples
    /// of the damage.
    /// </summary>
    private static readonly Hero[] Heroes =
    [
        new("tuck", "Tuck", SR, "Ran away from the kitchen. The kitchen came along.", new(22f, 270f, 12f, 10f, 1.8f, 1f), Melee,
            Cut("Wooden Argument", "A short one, with a splinter at the end.", 1f, 0xFFE2A0),
            Smash("Lights Out", "Jumps and brings the sword down on the nearest head.", 3f, 7f, 0xFFC928),
            Guard("Behind the Lid", "Takes cover: half the damage never arrives.", 0.5f, 4f, 10f, HeroTargetType.Self, 0xC9D4F2), Health, Damage),
        new("maribel", "Maribel", SR, "Counts her arrows twice and her friends once.", new(25f, 165f, 6f, 20f, 2f, 1.1f), Far,
            Shot("Straight Answer", "An arrow, and she never asks first.", 1f, Arrow, Swift, 0xFF9A4A),
            Volley("Three of a Kind", "Arrows that go through everyone who stands in a row.", 0.95f, 3, 8f, Arrow, 0xFF8A1F),
            Sharpen("Fox Eyes", "Everybody sees where it hurts most.", 15f, 5f, 12f, HeroTargetType.AllAllies, 0xFFB36A), CritChance, Damage),
        new("grumm", "Grumm", SR, "He forged the hammer first and himself around it.", new(33f, 310f, 18f, 5f, 1.8f, 1.7f), Melee,
            Swing("Wide Swing", "Whoever stands in front of him stood there.", 0.9f, 110f, 0xDDE4FF),
            Slam("Anvil Drop", "Leaps into the crowd, hammer first.", 1.9f, 2.7f, 9f, 0xFFB02E),
            Thorns("Glowing Iron", "Who hits him burns his own fingers.", 0.6f, 4f, 11f, HeroTargetType.Self, 0xFF6A2E), Health, CritDamageMultiplier),
        new("pip", "Pip", SR, "Nothing she built has exploded by accident.", new(21f, 160f, 6f, 12f, 1.8f, 1.2f), Ranged,
            Scatter("Nuts and Bolts", "Three handfuls at once, whatever was in the pocket.", 0.48f, 3, 26f, Nut, 0xFFC83A),
            Hopper("Bouncing Betty", "A bomb that cannot decide where to go off.", 1.1f, 3, 9f, Bomb, 0xF04A8A),
            Weaken("Stink Fuse", "Nobody hits hard who holds his nose.", -0.22f, 4f, 11f, 0x9BE05A), CritChance, Damage),
        new("willow", "Willow", SR, "Older than the ring. She was here first, as an acorn.", new(21f, 200f, 8f, 8f, 1.7f, 1.15f), Ranged,
            Shot("Seedling", "A seed that knows its way.", 1f, Seed, Tracking, 0x8CF06B),
            Burst("Spring Awakening", "Where it lands, the ground breaks open.", 2f, 2.2f, 9f, Seed, 0x6FD65A),
            Mend("Morning Dew", "Heals everyone a little, and the wounded a lot.", 0.1f, 7f, 0xA8FF7A), Health, CritChance),

        new("kaida", "Kaida", SSR, "She has drawn her blade eleven times. Eleven is enough.", new(33f, 300f, 10f, 28f, 2.3f, 0.85f), Melee,
            Cut("First Light", "Quick, quiet and over.", 1f, 0xCFF0FF),
            Slash("Horizon", "A cut that goes on after the blade has stopped.", 2.4f, 1.9f, 7f, 8f, 0x8FE9FF),
            Focus("Brim of the Hat", "One look from below it, and her next cuts go deeper.", 0.8f, 5f, 10f, 0xF0304F), CritDamageMultiplier, Damage),
        new("zuri", "Zuri", SSR, "What she throws away always comes back.", new(29f, 245f, 10f, 18f, 2f, 1.05f), Ranged,
            Scatter("Sun Darts", "Three darts between two heartbeats.", 0.5f, 3, 16f, Dart, 0xFFC21E),
            Return("Long Way Home", "Hits on the way out and once more on the way back.", 1.5f, 6.5f, 7f, Whirler, 0xFFC21E),
            Rally("Hunters' Dance", "The whole team finds the beat and hits with it.", 0.2f, 5f, 12f, 0xF0563A), Damage, CritChance),
        new("rivet", "Rivet", SSR, "Please do not knock. Somebody is cooking in there.", new(38f, 370f, 24f, 8f, 1.8f, 1.4f), Ranged,
            Shot("Hot Rivet", "Made on the way, still glowing on arrival.", 1f, Slug, Swift, 0xFFB02E),
            Beam("Full Steam", "Everything that was under pressure, in one straight line.", 2.5f, 9f, 1.7f, 9f, 0x6CF3FF),
            Guard("Steam Curtain", "A warm cloud in which blows lose their way.", 0.28f, 4f, 13f, HeroTargetType.AllAllies, 0xEAF6FF), Health, Damage),
        new("oskar", "Oskar", SSR, "Came for the fish. Stayed for the fights.", new(40f, 420f, 20f, 8f, 1.8f, 1.6f), Melee,
            Swing("Bear Hand", "It was meant as a greeting.", 0.85f, 120f, 0x9FF0FF),
            Quake("Thin Ice", "Both paws down, and everyone around him notices.", 1.9f, 3.2f, 9f, 0x9FF0FF),
            Weaken("Good Morning", "He has just woken up, and he has opinions.", -0.3f, 4f, 11f, 0xC6D6FA), Health, CritDamageMultiplier),
        new("brine", "Captain Brine", SSR, "His ship sank. His guns never heard of it.", new(38f, 335f, 18f, 12f, 2f, 1.5f), Melee,
            Swing("Drop Anchor", "Heavy, rusty, and wider than one thinks.", 0.9f, 100f, 0x8FA0D8),
            Barrage("Broadside", "He points at the place. Better leave it.", 3f, 2.8f, 1f, 10f, 0x4FC9B8),
            Banner("Own Waters", "On his deck everyone aims better.", HeroStatIds.CritChance, 20f, 6f, 13f, 0x4FC9B8), CritDamageMultiplier, Health),

        new("ember", "Ember", UR, "The last of the dragon guard. The other side has none left either.", new(45f, 450f, 24f, 14f, 2f, 1.3f), Melee,
            Swing("Golden Arc", "The halberd asks for room and takes it.", 0.9f, 130f, 0xFFBE2E),
            Breath("Dragon's Breath", "Two long seconds of fire for all who stand before her.", 0.5f, 5f, 2.1f, 10f, 0xFF7A1E),
            Thorns("Scales of the Guard", "Every friend wears them for a while. They are sharp.", 0.35f, 4f, 12f, HeroTargetType.AllAllies, 0xF0502E),
            Damage, CritDamageMultiplier),
        new("astra", "Astra", UR, "Names every star before she throws it.", new(50f, 345f, 14f, 16f, 2.2f, 1.1f), Far,
            Shot("Falling Star", "It finds you. You may wish for something.", 1f, StarShot, Tracking, 0xFFE66A),
            Rain("Night of Wishes", "A piece of the sky comes down, star by star.", 0.95f, 9, 3.2f, 11f, 0xFFE66A),
            Banner("Circle of Stars", "Who stands in it hits like a comet.", HeroStatIds.Damage, 0.3f, 6f, 13f, 0xA88BFF), CritChance, Damage),
        new("voltan", "Voltan", UR, "King of the weather. It does not always obey.", new(54f, 410f, 18f, 18f, 2.2f, 1.3f), Ranged,
            Shot("Spear of Light", "First the flash, then the bill.", 1f, BoltShot, Swift, 0xFFE63A),
            Chain("Royal Visit", "Lightning that shakes every hand in the room.", 1.45f, 6, 8f, BoltShot, 0xFFE63A),
            Thorns("Charged Air", "Touching the king is forbidden, and he can prove it.", 0.8f, 4f, 11f, HeroTargetType.Self, 0x8FB4FF),
            CritDamageMultiplier, CritChance),
        new("nocturne", "Doctor Nocturne", UR, "His patients never complain. They are not able to.", new(52f, 390f, 16f, 14f, 2f, 1.15f), Ranged,
            Shot("Bitter Pill", "To be taken at once.", 1f, Vial, Lobbed, 0xA4FF4A),
            Zone("Open Window", "A flask of something that needs air and finds it.", 1.2f, 0.32f, 4f, 2.3f, 10f, Vial, 0xA4FF4A),
            Mend("Second Opinion", "Tastes terrible. Works on friends.", 0.12f, 8f, 0x9B6BFF), Health, CritChance),
    ];

    /// <summary>
    /// Must stay below Heroes, since static fields are initialised from top to bottom and it would
    /// otherwise read null. Two heroes with the same id make ToDictionary throw, which stops the
    /// whole class from loading. Looking up an id that is not in the table throws too.
    /// </summary>
    private static readonly Dictionary<string, Hero> ById = Heroes.ToDictionary(h => h.Id);

    /// <summary>Shards for a hero that no chest gave whole.</summary>
    private static int ShardsFor(string rarity) => rarity switch { SR => 10, SSR => 20, _ => 30 };

    /// <summary>
    /// Builds a new database on each call, so callers who want to share one have to keep it.
    /// </summary>
    public static HeroDatabaseSO Create()
    {
        // Made once per database, so that all heroes of a rarity point to the same object and not
        // to equal copies.
        Dictionary<string, Rarity> rarities = new()
        {
            [SR] = new() { rarityName = SR, rarityColor = 0x7FD0FF }, [SSR] = new() { rarityName = SSR, rarityColor = 0xE7A6FF },
            [UR] = new() { rarityName = UR, rarityColor = 0xFFC928 },
        };
        // The spread fills the list at once, so every hero is complete before the validation below
        // runs. The order of the table is kept.
        var database = new HeroDatabaseSO { heroes = [.. Heroes.Select(h => Build(h, rarities[h.Rarity]))] };
        // Comes after the heroes are in place and before anyone receives the database.
        database.Validate();
        return database;
    }

    /// <summary>
    /// Translates one row into the form of the database. The rarity is handed in because it is
    /// shared with other heroes.
    /// </summary>
    private static HeroData Build(Hero hero, Rarity rarity)
    {
        // Star 0 and plain damage make this the page of a fresh hero: the active skill of Tuck
        // shows 22 * 3 = 66.
        var skills = Describe(hero, star: 0, hero.Stats.Damage);
        // The attack range is larger than the distance a hero keeps, so he can still hit from
        // where he stops: 0.5 + 0.4 = 0.9 for melee, 4.2 + 1.2 = 5.4 for ranged and 6.4 for far.
        // The first trait comes at stars 1, 3 and 5 and the second at 2 and 4, so the first one in
        // a row is the more valuable.
        var data = new HeroData
        {
            basicInfo = new()
            {
                heroID = hero.Id, heroName = hero.Name, heroIcon = hero.Mesh, shortDescription = hero.Description, heroRarity = rarity,
                attackType = hero.IsRanged ? HeroAttackType.Ranged : HeroAttackType.Melee,
            },
            combatPositioning = new() { preferredDistance = hero.Reach, attackRange = hero.Reach + (hero.IsRanged ? 1.2f : 0.4f) },
            unlockConfiguration = new() { unlockShardRequirement = ShardsFor(hero.Rarity) },
            autoAttack = skills.Regular, activeSkill = skills.Active, passiveSkill = skills.Passive,
            starTraitRewards =
            [
                new(1, HeroTraitRarity.Uncommon, hero.Traits[0]),
                new(2, HeroTraitRarity.Uncommon, hero.Traits[1]),
                new(3, HeroTraitRarity.Rare, hero.Traits[0]),
                new(4, HeroTraitRarity.Epic, hero.Traits[1]),
                new(5, HeroTraitRarity.Legendary, hero.Traits[0]),
            ],
        };
        // The stats object is the one that HeroData brings along; just its base values are filled
        // in here.
        var (s, stats) = (hero.Stats, data.baseStats!);
        // Each id must already exist in the stats, or the assignment fails on null. PunchRate
        // receives the seconds between two attacks, so a lower value means a faster hero. Critical
        // chance goes in as points, 10 for 10%, but critical damage as a multiplier, 1.8.
        foreach (var (id, value) in (ReadOnlySpan<(string, float)>)[(HeroStatIds.Damage, s.Damage), (HeroStatIds.Health, s.Health),
            (HeroStatIds.Defense, s.Defense),
            (HeroStatIds.CritChance, s.Crit), (HeroStatIds.CritDamage, s.CritDamage), (HeroStatIds.PunchRate, s.Rate)]) stats.GetStat(id)!.baseValue = value;
        return data;
    }

    /// <summary>The figure of a hero.</summary>
    public static string MeshOf(string heroId) => ById[heroId].Mesh;

    /// <summary>
    /// The rate goes to the regular attack alone, which has no cooldown in its numbers; the other
    /// two show their own, shortened by stars. The rate itself is not touched by stars.
    /// </summary>
    private static HeroSkills Describe(Hero hero, int star, float damage) =>
        new(hero.Auto.Describe(star, damage, hero.Stats.Rate), hero.Active.Describe(star, damage), hero.Passive.Describe(star, damage));

    /// <summary>What a player reads about the skills of a hero who has come so far. Those of the database are designed, at level 1.</summary>
    public static HeroSkills SkillsOf(string heroId, int star, float damage) => Describe(ById[heroId], star, damage);

    /// <summary>What a hero does in the battle, with what his stars have added to it.</summary>
    public static HeroKit KitOf(string heroId, int star)
    {
        // An unknown id throws here, before any ability is made.
        var hero = ById[heroId];
        // Damage is not needed, unlike in SkillsOf, as the abilities carry multipliers and no
        // finished figures. Each call makes three new objects, so two fighters with the same hero
        // do not share them.
        return new(hero.Auto.Make(star), hero.Active.Make(star), hero.Passive.Make(star));
    }
}

/// <summary>
/// The three pages for the player, with rounded figures at one star and one damage; it has to be
/// asked for again when either changes.
/// </summary>
public sealed record HeroSkills(HeroSkillData Regular, HeroSkillData Active, HeroSkillData Passive);

/// <summary>
/// The counterpart of HeroSkills for the battle: abilities that act, built for one star. A hero who
/// gains a star needs a new kit, since the numbers are fixed when it is made.
/// </summary>
public sealed record HeroKit(HeroAbilityBase Regular, HeroAbilityBase Active, HeroAbilityBase Passive);
