/*
 * Sets up the skills for one fight and returns the starter that holds them. The punch skills are
 * made at once, each on its own object under the root. The zones are entered only as functions, so
 * nothing of a zone exists until its function is called. The elemental effects for the hands are
 * also made here, one for each arm of the player, and passed to the starter as arrays.
 */
namespace Korvane.Game.Scenes;

/// <summary>The skills of a fight's scene: those that change the punches are always there, the others are built when a run takes them.</summary>
public static class SkillSet
{
    /// <summary>
    /// Each element has a pair, the colour a particle starts with and the one it fades towards.
    /// </summary>
    private const uint Fire = 0xFFB02E, Ember = 0xFF3B1F, Ice = 0x9BE8FF, DeepIce = 0x2F8BFF, Volt = 0xFFF36B, DeepVolt = 0xB45CFF;

    /// <summary>
    /// The player must have his arms already, since the hand effects hang on their fists.
    /// </summary>
    public static SkillStarter Build(PlayerBehaviour player) => Scene.Build(() =>
    {
        var root = new SceneObject("Skills");
        // Hands covers every slot, hidden ones too: with six arms and three elements that makes 18
        // effects. Those of a hidden arm lie under its inactive visual.
        var starter = root.Add(new SkillStarter
        {
            allSkills =
            {
                [SkillType.skill14_FireZone] = static () => Zone(new FireZone(), SparkNames.Flame, Fire, Ember),
                [SkillType.skill15_IceZone] = static () => Zone(new IceZone(), SparkNames.Snow, Ice, DeepIce),
                [SkillType.skill16_LightningZone] = static () => Zone(new LightningZone(), SparkNames.Bolt, Volt, DeepVolt),
            },
            handFireParticles = Hands(player, "Fire", Aura(SparkNames.Flame, Fire, Ember, rise: 2.4f)),
            handIceParticles = Hands(player, "Ice", Aura(SparkNames.Snow, 0xFFFFFF, DeepIce, rise: 0.6f)),
            handLighningParticles = Hands(player, "Lightning", Aura(SparkNames.Bolt, Volt, DeepVolt, rise: 0.2f) with { Life = (0.1f, 0.2f) }),
        });
        // The type's name becomes the object's name, so renaming a skill class renames its object
        // in the scene.
        foreach (var skill in (SkillBehaviour[])[new FirePunch(), new IcePunch(), new LightningPunch(), new BouncingPunches(), new PunchRicochet()])
            new SceneObject(skill.GetType().Name, root.Transform).Add(skill);
        return starter;
    });

    /// <summary>One effect on each glove.</summary>
    private static ParticleSystem[] Hands(PlayerBehaviour player, string name, ParticleSpec spec) =>
        [.. player.allAttackArmConfs.Select(slot => new SceneObject(name, slot.arm.fist).Add(new ParticleSystem { Spec = spec }))];

    /// <summary>
    /// The rise is entered as negative gravity, so a larger value lifts the particles faster. With
    /// 26 a second living up to 0.45, about 12 are alive at once, below the 16 of Most.
    /// </summary>
    private static ParticleSpec Aura(string sprite, uint from, uint to, float rise) => new()
    {
        Sprite = sprite, Rate = 26f, Loops = true, Life = (0.25f, 0.45f), Speed = (0.2f, 0.9f), Size = (0.45f, 0.8f), EndSize = 0.3f,
        Radius = 0.32f, Gravity = -rise, Spin = 90f, Start = from, End = Colour.Hex(to, 0f), Most = 16,
    };

    /// <summary>On the canvas around the fighter, made for a radius of 3.</summary>
    private static SceneObject Zone(ElementZone zone, string sprite, uint from, uint to)
    {
        // Each call makes a new object, outside the root of the skills.
        var o = new SceneObject(zone.GetType().Name);
        var floor = new SceneObject("Floor", o.Transform);
        floor.Transform.LocalPosition = new Vector3(0f, 0.15f, 0f);
        // Set before the zone joins its object, so the zone has its effect from the start. At 70 a
        // second for up to 0.9 seconds, 63 particles just fit the 64 of Most; a higher rate or
        // longer life needs more room.
        zone.particleBlackHole = floor.Add(new ParticleSystem
        {
            Spec = new ParticleSpec
            {
                Sprite = sprite, Rate = 70f, Loops = true, Life = (0.5f, 0.9f), Speed = (0.1f, 0.5f), Size = (0.3f, 0.6f), EndSize = 0.3f,
                Radius = 3f, Gravity = -1f, Spin = 60f, Start = from, End = Colour.Hex(to, 0f), Most = 64,
            },
        });
        o.Add(zone);
        return o;
    }
}
