namespace Korvane.Game.Modes;

internal static class EncounterSpawn
{
    /// <summary>The object stands in its place before any of its callbacks run.</summary>
    public static SceneObject Build(Func<SceneObject> template, Vector3 position, Quaternion? rotation, Transform? parent = null) => Scene.Build(() =>
    {
        var o = template();
        if (parent is not null) o.Transform.SetParent(parent, keepWorldPlace: false);
        o.Transform.Position = position;
        if (rotation is { } turn) o.Transform.Rotation = turn;
        return o;
    });
}
