namespace Korvane.Game.Heroes;

/// <summary>Stands a living hero on a node of the interface. He stands before the camera of the chests, and is as high as the node.</summary>
public class HeroStand : NodeStand
{
    /// <summary>Of the tallest, with his hat; the others keep their own size beside him.</summary>
    private const float TallestHero = 2.5f;

    public required VirtualCamera camera;

    /// <summary>Neighbours do not sway as one.</summary>
    public float offset;

    private SceneObject? _place;
    private Model? _ground;
    private HeroModel _hero;
    private string _shown = "";

    public Animator? Animator => _shown.Length > 0 ? _hero.Animator : null;

    protected override void OnEnable()
    {
        base.OnEnable();
        _place?.SetActive(true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _place.Live()?.SetActive(false);
    }

    protected override void OnDestroy() => _place.Live()?.Destroy();

    /// <param name="isAsleep">He has not joined the player yet.</param>
    public void Show(string? heroId, Colour light, bool isAsleep = false)
    {
        _place ??= Build();
        _place.SetActive(Object.ActiveInHierarchy);
        if (_shown != (heroId ?? ""))
        {
            if (_shown.Length > 0) _hero.Object.Destroy();
            _shown = heroId ?? "";
            if (_shown.Length > 0) _hero = HeroTemplates.Build(_place.Transform, _shown);
        }
        _ground!.Tint = light;
        if (_shown.Length == 0) return;
        _hero.Figure.Grey = isAsleep ? 0.85f : 0f;
        _hero.Figure.CastsShadow = false;
        _hero.Animator.Speed = isAsleep ? 0f : 1f;
    }

    private SceneObject Build()
    {
        var place = new SceneObject("HeroStand", camera.Transform);
        var podium = new SceneObject("Podium", place.Transform);
        podium.Transform.LocalScale = new Vector3(0.78f);
        _ground = podium.Add(new Model { Mesh = HeroRigs.Podium, CastsShadow = false });
        return place;
    }

    protected override void StandOn(UiNode node)
    {
        if (_place is null) return;
        var unit = ChestModel.UnitAt(camera, ChestModel.Depth);
        var room = node.CanvasRect;
        var size = Math.Min(room.Size.Y, room.Size.X * 2f) * unit / TallestHero * Math.Max(0.001f, node.CanvasAlpha);
        var time = (float)(Time.RealNow % 3600.0) + offset;
        _place.Transform.LocalPosition = new Vector3(room.Center.X * unit, room.Min.Y * unit, ChestModel.Depth);
        _place.Transform.LocalScale = new Vector3(size);
        _place.Transform.LocalRotation = Geometry.Euler(-7f, 0f, 0f) * Geometry.Yaw(180f + 16f * MathF.Sin(time * 0.5f));
    }
}
