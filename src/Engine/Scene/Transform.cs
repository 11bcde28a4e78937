using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Place of a scene object below its parent. Left-handed: +x right, +y up, +z forward; a yaw of -90 degrees faces -x.
/// World values are worked out when asked for and kept until something above changes.
/// </summary>
public sealed class Transform(SceneObject owner)
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _isWorldKnown = true;

    public SceneObject Object { get; } = owner;
    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;
    public Transform Child(int index) => _children[index];

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set { _localPosition = value; Forget(); }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set { _localRotation = value; Forget(); }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set { _localScale = value; Forget(); }
    }

    public Matrix4x4 World
    {
        get
        {
            if (_isWorldKnown) return _world;
            _world = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
            _world.Translation = _localPosition;
            if (Parent is not null) _world *= Parent.World;
            _isWorldKnown = true;
            return _world;
        }
    }

    public Vector3 Position
    {
        get => Parent is null ? _localPosition : World.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? _localRotation : Quaternion.Normalize(Parent.Rotation * _localRotation);
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>Size along the own axes in the world; exact as long as no parent is scaled unevenly.</summary>
    public Vector3 WorldScale => Parent is null ? _localScale : _localScale * Parent.WorldScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, World);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(world, inverse) : world - Position;

    public void LookAt(Vector3 target) => Rotation = Geometry.LookRotation(target - Position);

    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent) return;
        var (position, rotation, scale) = keepWorldPlace ? (Position, Rotation, WorldScale) : default;
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        Forget();
        if (keepWorldPlace)
        {
            var outer = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
            Rotation = rotation;
            Position = position;
        }
        Lifecycle.RefreshTree(Object);
    }

    /// <summary>Of a destroyed tree, so that whoever still knows one thing in it does not keep all others in memory.</summary>
    internal void ForgetChildren()
    {
        _children.Clear();
        _children.Capacity = 0;
    }

    private static float Ratio(float size, float outer) => outer == 0f ? size : size / outer;

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;
    public void SetAsFirstSibling() => SiblingIndex = 0;

    private void Forget()
    {
        if (!_isWorldKnown) return; // then nothing below is known either
        _isWorldKnown = false;
        foreach (var child in _children) child.Forget();
    }
}
