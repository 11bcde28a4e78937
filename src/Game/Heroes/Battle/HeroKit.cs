namespace Korvane.Game.Heroes;

/// <summary>What a hero brings to a battle: his body and his three abilities. His values are in his <see cref="HeroData"/>.</summary>
/// <param name="Mesh">Also the name of his rig and of his motions.</param>
public sealed record HeroKit(string Mesh, HeroAbilityBase RegularAttack, HeroAbilityBase ActiveSkill, HeroAbilityBase PassiveSkill)
{
    /// <summary>Of his body on the ground.</summary>
    public float Radius { get; init; } = 0.45f;
    public float MoveSpeed { get; init; } = 4f;

    /// <summary>Where his shots leave, seen from between his feet.</summary>
    public Vector3 Muzzle { get; init; } = new(0f, 1f, 0.5f);
}
