namespace Korvane.Game.Scenes;

/// <summary>What enemies feel of the arena: the two levels of the ground, and the ropes that make them jump and hold them in.</summary>
public static class ArenaColliders
{
    private const float Wall = 0.7f, ToWall = ArenaPlan.RingHalf + 0.1f + Wall * 0.5f;

    public static SceneObject Build()
    {
        var o = new SceneObject("Arena colliders");
        Box(o, Layers.Ground, new Vector3(0f, ArenaPlan.GroundLevel - 0.5f, 0f), new Vector3(80f, 1f, 80f));
        Box(o, Layers.Ground, new Vector3(0f, ArenaPlan.RingFloor - 0.5f, 0f), new Vector3(2f * ToWall, 1f, 2f * ToWall));
        for (var side = -1; side <= 1; side += 2)
        {
            Box(o, Layers.RingBorder, new Vector3(side * ToWall, 0f, 0f), new Vector3(Wall, 4f, 2f * ToWall + Wall));
            Box(o, Layers.RingBorder, new Vector3(0f, 0f, side * ToWall), new Vector3(2f * ToWall + Wall, 4f, Wall));
        }
        return o;
    }

    private static void Box(SceneObject owner, int layer, Vector3 center, Vector3 size) =>
        new SceneObject("Box", owner.Transform) { Layer = layer }.Add(new BoxCollider { Center = center, Size = size });
}
