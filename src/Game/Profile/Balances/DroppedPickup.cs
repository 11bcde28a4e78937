namespace Korvane.Game.Profile;

/// <summary>A coin, cube or gem in the ring. It stands on its object's place and turns, so that the light plays on it.</summary>
public sealed class DroppedPickup : Component
{
    private const float TurnSpeed = 260f;
    private Transform _model = null!;
    private float _angle;

    public static DroppedPickup Create(Transform? parent, string mesh, Colour tint, float size = 0.85f)
    {
        var o = new SceneObject(mesh, parent);
        o.SetActive(false);
        var model = new SceneObject("Model", o.Transform);
        model.Transform.LocalPosition = new Vector3(0f, 0.35f * size, 0f);
        model.Transform.LocalScale = new Vector3(size);
        model.Add(new Model { Mesh = mesh, Tint = tint, CastsShadow = false });
        return o.Add(new DroppedPickup { _model = model.Transform });
    }

    public void Show(Vector3 at)
    {
        Transform.Position = at;
        _angle = Rand.Range(0f, 360f);
        Object.SetActive(true);
    }

    protected override void Update()
    {
        _angle += TurnSpeed * Time.Delta;
        _model.LocalRotation = Geometry.Yaw(_angle % 360f);
    }
}
