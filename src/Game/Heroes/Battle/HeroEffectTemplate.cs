namespace Korvane.Game.Heroes;

/// <summary>Something seen at a place of the battle. Each showing ends by itself, or with what it was hung on.</summary>
public class HeroEffectTemplate(params ParticleSpec[] layers)
{
    public SceneObject Create(Vector3 place, Transform? parent = null)
    {
        var o = new SceneObject("Effect", parent);
        o.Transform.Position = place;
        var sparks = ParticleRing.Build(o.Transform, "Sparks", layers);
        sparks.Play();
        o.Add(new HeroEffect { sparks = sparks });
        return o;
    }
}

/// <summary>Takes the effect away when its last spark is gone.</summary>
public class HeroEffect : Component
{
    public required ParticleSystem sparks;

    protected override void Update()
    {
        if (sparks.IsPlaying) return;
        for (var i = 0; i < sparks.Transform.ChildCount; i++)
            if (sparks.Transform.Child(i).Object.Get<ParticleSystem>() is { IsPlaying: true }) return;
        Object.Destroy();
    }
}
