/*
 * Lists the strength of each kind of marsh folk as fixed, shared records, whose mesh name leads to
 * the rig and the motions; the two who shoot also carry the look and the flight of their shot.
 */
namespace Korvane.Game.Data;

/// <summary>One kind of the marsh folk, as strong as on the first stage.</summary>
/// <param name="Rate">Seconds from one attack to the next.</param>
/// <param name="Reach">Distance that he keeps from a hero, edge to edge.</param>
public sealed record HeroFoe(string Mesh, float Health, float Damage, float Rate, float Speed, float Radius, float Reach = 0.4f, float Size = 1f,
    HeroProjectileTemplate? Shot = null, HeroProjectileConfig? Flight = null);

/// <summary>Whom the heroes fight.</summary>
public static class HeroFoeTable
{
    /// <summary>
    /// These and the templates must stay above Spitter and Hexer. Filled later, they would be null
    /// there, which Shot and Flight allow without an error.
    /// </summary>
    private static readonly HeroProjectileConfig Spat = new() { Speed = 8f, Homing = false }, Cursed = new() { Speed = 6f, HitRadius = 0.45f };

    /// <summary>
    /// A missile each, with a trail in a related tint.
    /// </summary>
    private static readonly HeroProjectileTemplate
        Mud = new() { Mesh = MeshNames.PetShot, Tint = 0xB4CC3A, Size = 0.9f, Trail = [Drip(0x9BBF3A)] },
        Hex = new() { Mesh = MeshNames.PetShot, Tint = 0xFF3D8A, Size = 0.9f, RibbonRadius = 0.1f, Trail = [Drip(0xFF6AA8)] };

    public static HeroFoe Nib { get; } = new(HeroFoeRigs.Nib, 62f, 7f, 1.3f, 3.2f, 0.34f);
    /// <summary>
    /// Frail but quick: 9 / 0.9 = 10 damage a second against Nib's 5.4.
    /// </summary>
    public static HeroFoe Skitter { get; } = new(HeroFoeRigs.Skitter, 48f, 9f, 0.9f, 4.6f, 0.32f);
    /// <summary>
    /// The 4.2 is Reach: he stops far off.
    /// </summary>
    public static HeroFoe Spitter { get; } = new(HeroFoeRigs.Spitter, 70f, 11f, 1.9f, 2.4f, 0.42f, 4.2f, Shot: Mud, Flight: Spat);
    public static HeroFoe Snail { get; } = new(HeroFoeRigs.Snail, 240f, 12f, 1.8f, 1.8f, 0.5f);
    public static HeroFoe Hexer { get; } = new(HeroFoeRigs.Hexer, 95f, 17f, 2.3f, 2.4f, 0.36f, 5f, Shot: Hex, Flight: Cursed);
    public static HeroFoe Lump { get; } = new(HeroFoeRigs.Lump, 340f, 24f, 2.4f, 2f, 0.68f, 0.5f, 1.15f);
    /// <summary>
    /// Two and a half times Lump's health.
    /// </summary>
    public static HeroFoe King { get; } = new(HeroFoeRigs.King, 850f, 32f, 2.2f, 2f, 0.95f, 0.6f, 1.5f);

    /// <summary>
    /// About 30 × 0.4 = 12 drops live at once, under the cap of 14.
    /// </summary>
    private static ParticleSpec Drip(uint tint) => new()
    {
        Sprite = SparkNames.Dot, Rate = 30f, Loops = true, Life = (0.2f, 0.4f), Speed = (0f, 0.4f), Size = (0.1f, 0.24f), Radius = 0.08f, Gravity = 2f,
        Start = tint, End = Colour.Hex(tint, 0f), IsGlow = false, Most = 14,
    };
}
