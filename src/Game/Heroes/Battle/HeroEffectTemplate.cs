namespace Korvane.Game.Heroes;

/// <summary>Something seen at a place of the battle. Each showing ends by itself, or with what it was hung on.</summary>
public sealed record HeroEffectTemplate(params ParticleSpec[] Sparks)
{
    /// <summary>Lies on the ground below the sparks; none without a mesh.</summary>
    public GroundMark Mark { get; init; }

    public SceneObject Create(Vector3 place, Transform? parent = null)
    {
        var o = new SceneObject("Effect", parent);
        o.Transform.Position = place;
        ParticleSystem? first = null;
        if (Sparks.Length > 0)
        {
            first = ParticleRing.Build(o.Transform, "Sparks", Sparks);
            first.Play();
        }
        o.Add(new HeroEffect { sparks = first, mark = Mark.Mesh is null ? null : Mark.Lay(o.Transform) });
        return o;
    }
}

/// <summary>A flat shape of light that grows from one size to another, and fades. Without an end it stays until it is taken away.</summary>
public readonly record struct GroundMark(string? Mesh, Colour Tint, float From, float To, float Seconds = 0f, float Turn = 0f)
{
    internal FadingMark Lay(Transform parent)
    {
        var o = new SceneObject("Mark", parent);
        o.Transform.LocalPosition = new Vector3(0f, 0.05f, 0f);
        return o.Add(new FadingMark { look = this, model = o.Add(new Model { Mesh = Mesh!, CastsShadow = false }) });
    }
}

public class FadingMark : Component
{
    private const float GrowingTime = 0.25f;

    public GroundMark look;
    public required Model model;

    private float _age;

    public bool IsOver => look.Seconds > 0f && _age >= look.Seconds;

    protected override void OnCreate() => Show();

    protected override void Update()
    {
        _age += Time.Delta;
        Show();
    }

    private void Show()
    {
        var growing = look.Seconds > 0f ? look.Seconds : GrowingTime;
        var grown = Eases.At(Ease.OutCubic, Math.Clamp(_age / growing, 0f, 1f));
        var left = look.Seconds > 0f ? Math.Clamp((1f - _age / look.Seconds) * 2f, 0f, 1f) : 1f;
        Transform.LocalScale = new Vector3(look.From + (look.To - look.From) * grown);
        Transform.LocalRotation = Geometry.Yaw(_age * look.Turn % 360f);
        model.Tint = look.Tint with { A = look.Tint.A * left };
    }
}

/// <summary>Takes the effect away when nothing of it is left to see.</summary>
public class HeroEffect : Component
{
    public ParticleSystem? sparks;
    public FadingMark? mark;

    protected override void Update()
    {
        if (mark is { IsOver: false } || sparks is not null && IsPlaying(sparks)) return;
        Object.Destroy();
    }

    private static bool IsPlaying(ParticleSystem first)
    {
        if (first.IsPlaying) return true;
        for (var i = 0; i < first.Transform.ChildCount; i++)
            if (first.Transform.Child(i).Object.Get<ParticleSystem>() is { IsPlaying: true }) return true;
        return false;
    }
}
