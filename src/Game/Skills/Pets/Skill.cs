namespace Korvane.Game.Skills;

public sealed class Rarity
{
    public required string rarityName;
    public Colour rarityColor = Colour.White;
}

/// <summary>The rarities from the most common to the rarest; the place in the list is the rarity's index.</summary>
public sealed class RaritySettings
{
    public List<Rarity> rarities = [];
}

/// <summary>One card of the collection: a pet, and what it does for its owner.</summary>
public sealed class Skill
{
    /// <summary>Also its key in the save: never rename one.</summary>
    public required string skillName;
    public string skillDescription = "";
    public string skillIcon = "";
    public required Rarity rarity;

    /// <summary>Builds the pet's figure. A card without one only gives its bonuses.</summary>
    public Func<SceneObject>? visualTemplate;
    public ProjectileTemplate? projectileTemplate;
    public SkillStatModifier[] stats = [];
    public PlayerBonusStat[] statsForPlayerBonus = [];
}

/// <summary>Builds a pet's shot. Shots of one template serve again, whoever fires them.</summary>
public sealed record ProjectileTemplate(string Name, Func<Transform, SceneObject> Build);
