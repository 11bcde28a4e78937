using static Korvane.Game.Skills.PlayerBonusStatTypes;

namespace Korvane.Game.Data;

/// <summary>The pets: who they are, how hard and how often they shoot, and what they teach their owner.</summary>
public static class PetTable
{
    /// <summary>In pet gems: of one card, and of so many at once.</summary>
    public const int DrawPrice = 10, DrawManyPrice = 100, ManyCards = 15;

    /// <summary>In shop gems: of the same draws, and of a pet's level, which costs more each time.</summary>
    public const int DrawShopGems = 100, DrawManyShopGems = 900, LevelShopGems = 50, LevelShopGemsRise = 10;

    private const int Common = 0, Rare = 1, Epic = 2, Legendary = 3;
    private const PlayerBonusStatTypes Reach = PlayerBonusStatTypes.Range; // "Range" alone is a type of the language

    /// <summary>A body, and what it throws: every so many seconds, how fast and how large.</summary>
    private sealed record Kind(string Mesh, float Seconds, float ShotSpeed, float ShotSize);

    /// <summary>The name is the key in the save.</summary>
    private sealed record Pet(string Name, int Rarity, Kind Kind, uint Tint, string Description, params PlayerBonusStatTypes[] Bonuses);

    private static readonly Kind
        Fox = new(MeshNames.PetFox, 1.5f, 16f, 1f), Owl = new(MeshNames.PetOwl, 1.4f, 19f, 0.85f), Dragon = new(MeshNames.PetDragon, 1.6f, 15f, 1.35f),
        Bunny = new(MeshNames.PetBunny, 1.3f, 18f, 0.85f), Turtle = new(MeshNames.PetTurtle, 1.9f, 12f, 1.3f), Frog = new(MeshNames.PetFrog, 1.2f, 17f, 0.8f);

    private static readonly Pet[] Pets =
    [
        new("Rusty", Common, Fox, 0xFF8A1F, "First at the ring, last at breakfast.", Damage),
        new("Hoot", Common, Owl, 0x46B4FF, "Sees every punch coming, and says so.", CritChance),
        new("Clover", Common, Bunny, 0xFFE9D2, "Lucky foot included. All four of them.", Rate),
        new("Smudge", Common, Bunny, 0xB9A6FF, "Digs tunnels under the judges' table.", Reach),
        new("Puddle", Common, Frog, 0x5BD66B, "Spits further than the rules allow.", HP),
        new("Pebble", Common, Turtle, 0xA6D94F, "Slow to anger, slower to duck.", Defence),

        new("Frost", Rare, Fox, 0x8FE9FF, "Keeps the ice packs cold by holding them.", CritDamage, HP),
        new("Maple", Rare, Owl, 0xFF9A4A, "Counts to ten faster than any referee.", Rate, CritChance),
        new("Biscuit", Rare, Bunny, 0xF2A65B, "Boxes the air until the air gives up.", Damage, Rate),
        new("Gumdrop", Rare, Frog, 0xFF7AB8, "Sweet, sticky and surprisingly strong.", HP, Reach),
        new("Bramble", Rare, Turtle, 0x17B7D9, "His shell has gone twelve rounds alone.", Defence, HP),

        new("Velvet", Epic, Fox, 0x9B4DFF, "Nobody has ever heard her come.", CritChance, CritDamage),
        new("Midnight", Epic, Owl, 0x5A5CFF, "The lights go out when he blinks.", Damage, Reach),
        new("Tidal", Epic, Turtle, 0x2F7BFF, "Carries the sea on his back and throws it.", Defence, Damage),
        new("Cinder", Epic, Dragon, 0xFF5A4A, "Still learning to sneeze politely.", Damage, CritDamage),

        new("Aurora", Legendary, Fox, 0xFFC6F0, "She dances, and the sky follows.", CritChance, Rate, HP),
        new("Tempest", Legendary, Dragon, 0x3FC8FF, "Every storm began as his bad mood.", Rate, CritDamage, Damage),
        new("Aurum", Legendary, Dragon, 0xFFC928, "Guards one treasure only: you.", Damage, Defence, HP),
    ];

    /// <summary>Damage a second of a new card, by rarity.</summary>
    private static readonly float[] Strength = [8f, 13f, 21f, 34f];

    // By rarity, in percent
    private static readonly Dictionary<PlayerBonusStatTypes, PlayerBonusStat> Bonuses = new PlayerBonusStat[]
    {
        Bonus(Damage, "Damage", 4f, 6f, 9f, 13f),
        Bonus(HP, "Health", 5f, 8f, 12f, 17f),
        Bonus(Reach, "Range", 2f, 3f, 4f, 6f),
        Bonus(Rate, "Punching speed", 2f, 3f, 5f, 7f),
        Bonus(CritChance, "Critical chance", 2f, 3f, 4f, 6f),
        Bonus(CritDamage, "Critical damage", 5f, 8f, 12f, 18f),
        Bonus(Defence, "Defence", 5f, 8f, 12f, 17f),
    }.ToDictionary(b => b.bonusType);

    private static PlayerBonusStat Bonus(PlayerBonusStatTypes type, string name, params float[] byRarity) =>
        new() { bonusType = type, statName = name, statDescription = name + " +", valueSuffix = "%", rarityValues = byRarity };

    /// <summary>For the painter of the cards: name of the picture, body and colour.</summary>
    public static IEnumerable<(string Icon, string Mesh, uint Tint)> Portraits => Pets.Select(p => (IconOf(p), p.Kind.Mesh, p.Tint));

    private static string IconOf(Pet pet) => "pet-" + pet.Name;

    public static SkillSettings Create()
    {
        List<Rarity> rarities =
        [
            new() { rarityName = "Common", rarityColor = 0x86A4FF }, new() { rarityName = "Rare", rarityColor = 0x35A8F5 },
            new() { rarityName = "Epic", rarityColor = 0xB45CFF }, new() { rarityName = "Legendary", rarityColor = 0xFFB324 },
        ];
        Stat damage = new() { statName = Stat.Damage, icon = "damage" };
        // Less is better, which a sum of weights cannot tell: damage alone ranks the cards.
        Stat rate = new() { statName = Stat.Rate, icon = "rate", statPowerMultiplier = 0f, valueSuffix = " s" };
        var settings = new SkillSettings
        {
            drawSingleCurrency = CurrencyTypes.PetGem, drawMultipleCurrency = CurrencyTypes.PetGem,
            statSettings = new() { stats = [damage, rate] },
            raritySettings = new() { rarities = rarities },
            nextRarityUnlockLevels = [2, 4, 7], // the last rarity must come within the ten draw levels
            skills = [.. Pets.Select(pet => new Skill
            {
                skillName = pet.Name, skillDescription = pet.Description, skillIcon = IconOf(pet), rarity = rarities[pet.Rarity],
                visualTemplate = () => PetTemplates.Body(pet.Kind.Mesh, pet.Tint, pet.Kind.ShotSize),
                projectileTemplate = new(pet.Name, home => PetTemplates.Shot(home, pet.Tint, pet.Kind.ShotSpeed)),
                stats = [new() { stat = damage, baseValue = MathF.Round(Strength[pet.Rarity] * pet.Kind.Seconds) },
                    new() { stat = rate, baseValue = pet.Kind.Seconds }],
                statsForPlayerBonus = [.. pet.Bonuses.Select(b => Bonuses[b])],
            })],
        };
        settings.GenerateRarityWeights();
        return settings;
    }
}
