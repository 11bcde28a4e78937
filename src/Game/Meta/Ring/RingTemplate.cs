/*
 * Builds the scene object of the ring with five models, one for each ring number, and hands their
 * parts to a RingLevelUpSystem. Build counts the rings from 1, so ring 1 sits at index 0, and
 * Model picks the meshes by that number. Ground, posts and ropes start switched off.
 */
namespace Korvane.Game.Meta;

/// <summary>The ring with all the looks that its upgrades give it.</summary>
public static class RingTemplate
{
    private const int Rings = 5;

    public static RingLevelUpSystem Build() => Scene.Build(static () =>
    {
        var root = new SceneObject("Ring");
        return root.Add(new RingLevelUpSystem { ringModels = [.. Enumerable.Range(1, Rings).Select(ring => Model(root, ring))] });
    });

    private static RingLevelUpSystem.RingModel Model(SceneObject parent, int ring)
    {
        var root = new SceneObject($"Ring {ring}", parent.Transform);
        var ground = Piece("Ground", RingMeshNames.Ground(ring));
        // Hangs under the ground, so it is seen only while the ground is switched on.
        new SceneObject("Emblem", ground.Transform).Add(new Model { Mesh = RingMeshNames.Emblem(ring), CastsShadow = false });
        return new()
        {
            modelRoot = root, ground = ground, pillars = Piece("Posts", RingMeshNames.Posts(ring)),
            chain = Piece("Ropes", RingMeshNames.Ropes(ring)),
        };

        SceneObject Piece(string name, string mesh)
        {
            var piece = new SceneObject(name, root.Transform);
            piece.Add(new Model { Mesh = mesh });
            piece.SetActive(false);
            return piece;
        }
    }
}
