namespace Korvane.Game.Run;

/// <summary>Dresses the hall by chapter: its colours, its fog and the dust in the air.</summary>
public class SceneEnvironmentControl : Component
{
    public ParticleSystem? dustParticles;

    /// <summary>What stands in the hall; one of them in each chapter.</summary>
    public SceneObject[] environments = [];

    /// <summary>What the ring stands on, and its mesh in each chapter.</summary>
    public Model? floor;
    public string[] floors = [];

    /// <summary>The hall of a chapter, for scenes that always look the same; below 0 it is the present one.</summary>
    public int hall = -1;

    private Lighting? _lighting;
    private bool _isRingMode;

    public int Chapter => hall >= 0 ? hall : SaveLoadManager.GetChapter();

    protected override void Start() => SoftRestart();

    public void SoftRestart()
    {
        Dress(0f);
        for (var i = 0; i < environments.Length; i++) environments[i].SetActive(i == Chapter % environments.Length);
        if (floors.Length > 0) floor?.Mesh = floors[Chapter % floors.Length];
        if (dustParticles is null) return;
        dustParticles.Stop(clear: true);
        dustParticles.Tint = Moods.Chapter(Chapter).BackBottom;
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
        var hall = Moods.Chapter(Chapter);
        var isFar = _isRingMode || Scene.Find<SceneLightController>() is { AreLightsOn: true };
        Scene.Cached(ref _lighting)?.FadeTo(isFar ? hall : Moods.Near(hall), seconds);
    }
}
