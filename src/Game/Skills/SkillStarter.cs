namespace Korvane.Game.Skills;

/// <summary>Creates the skills that the run takes, and decides which imbued punch lights the hands.</summary>
public class SkillStarter : Component
{
    private static SkillStarter? _instance;

    public ParticleSystem[] handFireParticles = [], handIceParticles = [], handLighningParticles = [];

    public static SkillStarter? Instance => Scene.Cached(ref _instance);

    public void SkillSpawn(SkillType type) { }
    public void ResetForNewRun() { }
}
