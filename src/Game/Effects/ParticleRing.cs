namespace Korvane.Game.Effects;

/// <summary>Equal effects that take turns: with more uses at once than effects, the oldest starts over.</summary>
public sealed class ParticleRing
{
    private readonly ParticleSystem[] _systems;
    private int _next;

    public ParticleRing(Transform parent, string name, ParticleSpec[] layers, int count)
    {
        _systems = new ParticleSystem[count];
        for (var i = 0; i < count; i++) _systems[i] = Build(parent, name, layers);
    }

    public void Play(Vector3 point, float scale = 1f)
    {
        var system = _systems[_next];
        _next = (_next + 1) % _systems.Length;
        system.Transform.Position = point;
        system.Transform.LocalScale = new Vector3(scale);
        system.Play();
    }

    /// <summary>The first layer carries the others, so that all play with it.</summary>
    public static ParticleSystem Build(Transform parent, string name, ParticleSpec[] layers)
    {
        var first = new SceneObject(name, parent).Add(new ParticleSystem { Spec = layers[0] });
        foreach (var layer in layers.Skip(1)) new SceneObject("Layer", first.Transform).Add(new ParticleSystem { Spec = layer });
        return first;
    }
}
