namespace Korvane.Game.Loot;

/// <summary>A chest with a lid, placed on the canvas like a picture. It stands before the chest camera.</summary>
public class ChestModel : Component
{
    /// <summary>From the camera, in world units: near enough to be large, far enough to keep its shape.</summary>
    public const float Depth = 8f;

    /// <summary>Of the mesh, from edge to edge.</summary>
    private const float MeshWidth = 2.1f, MiddleHeight = 0.72f;
    private const float OpenLid = -112f;

    public required Model box, lid;
    public required VirtualCamera camera;

    /// <summary>Middle of the chest on the canvas, and its width there.</summary>
    public Vector2 Place { get; set; }
    public float Width { get; set; } = 400f;

    /// <summary>Degrees: to the side, about the upright axis, towards the player.</summary>
    public float Roll { get; set; }
    public float Yaw { get; set; }
    public float Tilt { get; set; } = 20f;

    /// <summary>Wider and lower above 1.</summary>
    public float Squash { get; set; } = 1f;

    /// <summary>From 0, closed, to 1.</summary>
    public float Lid { get; set; }

    /// <summary>Below the camera, a little before the chest.</summary>
    public Vector3 Mouth => Transform.LocalPosition + new Vector3(0f, Transform.LocalScale.Y * 0.9f, -1f);

    /// <summary>Of what lies inside.</summary>
    public Colour Light
    {
        set => box.Tint = value;
    }

    public static ChestModel Build(Transform parent, VirtualCamera camera, ChestTypes kind)
    {
        var root = new SceneObject(kind.ToString(), parent);
        var hinge = new SceneObject("Hinge", root.Transform);
        hinge.Transform.LocalPosition = ChestMeshNames.Hinge;
        return root.Add(new ChestModel
        {
            camera = camera, box = root.Add(new Model { Mesh = ChestMeshNames.Box(kind), CastsShadow = false }),
            lid = hinge.Add(new Model { Mesh = ChestMeshNames.Lid(kind), CastsShadow = false }),
        });
    }

    public void Wear(ChestTypes kind) => (box.Mesh, lid.Mesh) = (ChestMeshNames.Box(kind), ChestMeshNames.Lid(kind));

    /// <summary>World units of one canvas unit at a distance from the camera.</summary>
    public static float UnitAt(VirtualCamera camera, float depth) =>
        2f * depth * MathF.Tan(camera.FieldOfView * 0.5f * Geometry.ToRadians) / UiSystem.FullSize.Y;

    protected override void LateUpdate()
    {
        var unit = UnitAt(camera, Depth);
        var size = Width * unit / MeshWidth;
        Transform.LocalPosition = new Vector3(Place * unit, Depth) - new Vector3(0f, MiddleHeight * size, 0f);
        Transform.LocalScale = new Vector3(size * Squash, size / Squash, size * Squash);
        Transform.LocalRotation = Geometry.Euler(-Tilt, 0f, -Roll) * Geometry.Yaw(180f + Yaw);
        lid.Transform.LocalRotation = Geometry.Euler(OpenLid * Lid, 0f, 0f);
    }
}

/// <summary>Keeps something that stands before the chest camera at its node of the interface.</summary>
public abstract class NodeStand : Component
{
    /// <summary>For which the node has been laid out; none when it was away.</summary>
    private Vector2 _window;

    protected override void OnEnable()
    {
        _window = default;
        UiSystem.MustKeepUp = true;
    }

    protected override void OnDisable() => UiSystem.MustKeepUp = true;

    protected override void LateUpdate()
    {
        if (Get<UiNode>() is not { } node) return;
        if (_window != UiSystem.WindowSize) node.LayoutNow(); // else it would stand at its old place for a frame
        _window = UiSystem.WindowSize;
        StandOn(node);
    }

    protected abstract void StandOn(UiNode node);
}

/// <summary>Stands a chest on its node and lets it breathe; one that can be opened rattles now and then.</summary>
public class ChestStand : NodeStand
{
    private const float RattleEvery = 3.2f, RattleTime = 0.5f;

    public required SceneObject chests;
    public required Func<bool> isReady;

    /// <summary>Neighbours do not move as one.</summary>
    public float offset;

    private readonly List<ChestModel> _models = [];
    private bool _wasRattling, _isReady;

    protected override void OnEnable()
    {
        base.OnEnable();
        chests.SetActive(true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        chests.SetActive(false);
    }

    protected override void StandOn(UiNode node)
    {
        if (_models.Count == 0) chests.GetAllInChildren(_models, includeInactive: true);
        var time = (float)(Time.RealNow % 3600.0) + offset;
        var at = time % RattleEvery;
        var isRattling = at < RattleTime;
        if (isRattling && !_wasRattling) _isReady = isReady();
        _wasRattling = isRattling;
        var rattle = isRattling && _isReady ? MathF.Sin(at / RattleTime * MathF.PI) : 0f;
        foreach (var model in _models)
        {
            model.Place = node.CanvasPosition + new Vector2(0f, rattle * 22f * node.FullZoom);
            model.Width = Math.Max(1f, node.Size.X * node.FullZoom * node.CanvasAlpha * (1f + 0.012f * MathF.Sin(time * 2f)));
            model.Yaw = 14f * MathF.Sin(time * 0.8f);
            model.Roll = rattle * 5f * MathF.Sin(at * 42f);
            model.Lid = rattle * 0.09f;
        }
    }
}
