namespace Korvane.Game.Run;

/// <summary>Dresses the hall by chapter: its colours, its fog and the dust in the air.</summary>
public class SceneEnvironmentControl : Component
{
    public ParticleSystem? dustParticles;

    /// <summary>What stands in the hall; one of them in each chapter.</summary>
    public SceneObject[] environments = [];

    private Lighting? _lighting;
    private bool _isRingMode;

    protected override void Start() => SoftRestart();

    public void SoftRestart()
    {
        Dress(0f);
        for (var i = 0; i < environments.Length; i++) environments[i].SetActive(i == SaveLoadManager.GetChapter() % environments.Length);
        if (dustParticles is null) return;
        dustParticles.Stop(clear: true);
        dustParticles.Tint = Moods.Chapter(SaveLoadManager.GetChapter()).BackBottom;
        dustParticles.Play();
    }

    /// <summary>Lights the ring instead of the fighter, for the page that sells its upgrades.</summary>
    public void SetRingLightMode(bool isRingMode)
    {
        _isRingMode = isRingMode;
        Scene.Find<SceneLightController>()?.SetRingLight(isRingMode);
        Dress(0.5f);
    }

    /// <summary>The low cameras of the menu look through less air than the high one of the fight.</summary>
    public void Dress(float seconds)
    {
        var hall = Moods.Chapter(SaveLoadManager.GetChapter());
        var isFar = _isRingMode || Scene.Find<SceneLightController>() is { AreLightsOn: true };
        Scene.Cached(ref _lighting)?.FadeTo(isFar ? hall : Moods.Near(hall), seconds);
    }
}
