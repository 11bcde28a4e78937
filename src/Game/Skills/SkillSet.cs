/*
 * Builds the skill part of a fight's scene under one root. The starter gets a table of builders
 * for skills that a run may take, and SkillStarter.SkillSpawn runs one only when its skill is
 * first needed. The fire, ice and lightning punches and the bouncing and ricochet fists are made
 * at once and have no entry in the table. The hand effects hang on the player's own fists, so the
 * player's arms must exist before Build is called.
 */
namespace Korvane.Game.Skills;

/// <summary>The skills of a fight's scene: those that change the punches are always there, the others are built when a run takes them.</summary>
public static class SkillSet
{
    public static SkillStarter Build(PlayerBehaviour player) => Scene.Build(() =>
    {
        var root = new SceneObject("Skills");
        // Created ahead of the starter, which takes the first as its developer skill; they join
        // the scene further down.
        SkillBehaviour[] imbued = [new FirePunch(), new IcePunch(), new LightningPunch()];
        var starter = root.Add(new SkillStarter
        {
            skillBehaviour = imbued[0],
            allSkills =
            {
                [SkillType.skill1_PunchMeteor] = SkillTemplates.Meteor,
                [SkillType.skill2_RocketPunch] = SkillTemplates.Rocket,
                [SkillType.skill3_MissilePunches] = SkillTemplates.Missiles,
                [SkillType.skill4_GranadePunch] = SkillTemplates.Granade,
                [SkillType.skill5_DeathbombPunch] = SkillTemplates.Deathbomb,
                [SkillType.skill6_VoidPunch] = SkillTemplates.Void,
                [SkillType.skill7_KnifeVolley] = SkillTemplates.Knives,
                [SkillType.skill12_GunPunch] = SkillTemplates.Gun,
                [SkillType.skill14_FireZone] = static () => Zone(new FireZone(), SkillEffects.FireZone, MeshNames.BurningFloor),
                [SkillType.skill15_IceZone] = static () => Zone(new IceZone(), SkillEffects.IceZone, MeshNames.FrozenFloor),
                [SkillType.skill16_LightningZone] = static () => Zone(new LightningZone(), SkillEffects.LightningZone, MeshNames.StormFloor),
            },
            handFireParticles = Hands(player, "Fire", SkillEffects.FireHand, 0xFF8A1F),
            handIceParticles = Hands(player, "Ice", SkillEffects.IceHand, 0x6FD8FF),
            handLighningParticles = Hands(player, "Lightning", SkillEffects.LightningHand, 0xFFE23A),
        });
        // Each imbued punch gets its own child object, named after its class.
        foreach (var skill in imbued) new SceneObject(skill.GetType().Name, root.Transform).Add(skill);
        SkillTemplates.AddBouncing(root.Transform);
        SkillTemplates.AddRicochet(root.Transform);
        return starter;
    });

    /// <summary>One effect on each glove, which takes the element's colour.</summary>
    private static ParticleSystem[] Hands(PlayerBehaviour player, string name, ParticleSpec[] layers, uint colour) =>
        [.. player.allAttackArmConfs.Select((slot, i) =>
        {
            // Effects come in the order of the player's arms, and SkillStarter lights them by that
            // index, so the order must not change.
            var effect = ParticleRing.Build(slot.arm.fist!, name, layers);
            effect.Transform.LocalPosition = new Vector3(0f, 0f, 0.3f);
            var skin = new SceneObject(name + " skin", slot.arm.fist);
            // A little over full size, so that the coloured skin lies outside a glove of scale 1.
            skin.Transform.LocalScale = new Vector3(1.07f);
            // Even arms wear one glove and odd arms its left-hand mesh, which relies on the arms
            // alternating sides.
            skin.Add(new Model { Mesh = i % 2 == 0 ? MeshNames.Glove : MeshNames.GloveLeft, Tint = colour, CastsShadow = false });
            // The skin hangs on the fist and not under the effect, so this component is what ties
            // the two together.
            effect.Object.Add(new EffectModel { effect = effect, shown = skin.Transform });
            return effect;
        })];

    /// <summary>On the canvas around the fighter, made for a radius of 3.</summary>
    private static SceneObject Zone(ElementZone zone, ParticleSpec[] layers, string mesh)
    {
        var o = new SceneObject(zone.GetType().Name);
        // The effect is kept by the zone as well as placed in the scene, so the zone can reach it
        // later.
        var effect = zone.particleBlackHole = ParticleRing.Build(o.Transform, "Floor", layers);
        // Lifts the effect, and the floor mesh under it, just above the zone's origin, so that it
        // does not share a plane with the ground.
        effect.Transform.LocalPosition = new Vector3(0f, 0.05f, 0f);
        var floor = new SceneObject("Ground", effect.Transform);
        floor.Transform.LocalScale = new Vector3(3f);
        floor.Add(new Model { Mesh = mesh });
        effect.Object.Add(new EffectModel { effect = effect, shown = floor.Transform });
        // Added last, when the zone already has its effect.
        o.Add(zone);
        return o;
    }
}
