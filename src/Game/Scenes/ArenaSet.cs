/*
 * Builds the surroundings of a fight as scene objects: Build makes the hall, colliders, light and
 * cameras, and BuildFighter makes the player with his skills. The floor model and the decorations
 * are handed to SceneEnvironmentControl, and the seats to RingCameraController, so those
 * components work on the very objects made here. DungeonArena calls Build first and BuildFighter
 * after it.
 */
using Korvane.Game.Cheats;

namespace Korvane.Game.Scenes;

/// <summary>The hall with its ring, light and cameras, which every scene of a fight shares.</summary>
public static class ArenaSet
{
    public static void Build()
    {
        var hall = new SceneObject("Hall");
        new SceneObject(MeshNames.Canvas, hall.Transform).Add(new Model { Mesh = MeshNames.Canvas });
        var floor = new SceneObject(MeshNames.Floor, hall.Transform).Add(new Model { Mesh = MeshNames.Floor });
        var seats = new SceneObject("Seats", hall.Transform);
        foreach (var mesh in (string[])[MeshNames.Stands, MeshNames.Crowd])
            new SceneObject(mesh, seats.Transform).Add(new Model { Mesh = mesh });
        seats.Add<Spectators>();
        RingTemplate.Build();
        ArenaColliders.Build();

        var light = new SceneObject("Light");
        light.Add<Lighting>();
        light.Add<SceneLightController>();
        // The dust and all five rows of decorations are created while this initializer runs,
        // before the control itself is added.
        light.Add(new SceneEnvironmentControl
        {
            dustParticles = light.Add(new ParticleSystem { Spec = Dust }),
            environments = [.. Decorations.Select(mesh => Decorate(seats, mesh))], floor = floor, floors = Floors,
        });
        CameraTemplate.Create().Object.Add(new RingCameraController { seats = seats.Transform });
        if (Developer.IsOn) DeveloperPanel.Build();
    }

    /// <summary>The fighter with his skills, in the middle of the ring and towards the cameras.</summary>
    public static PlayerBehaviour BuildFighter()
    {
        var player = FighterTemplate.Build();
        player.Transform.Rotation = Geometry.Yaw(180f);
        player.freezeShard = EnemyTemplates.FreezeShard;
        SkillSet.Build(player);
        return player;
    }

    /// <summary>In the order of the chapters' colours.</summary>
    private static readonly string[] Decorations = [MeshNames.Pennant, MeshNames.Buoy, MeshNames.Lantern, MeshNames.Palm, MeshNames.Torch];

    /// <summary>
    /// Five meshes, as many as in Decorations; the first is the one that Build puts on the floor.
    /// </summary>
    private static readonly string[] Floors = [MeshNames.Floor, MeshNames.Deck, MeshNames.Court, MeshNames.Meadow, MeshNames.Embers];

    /// <summary>Stands the same thing all along the lowest seats. The side towards the cameras stays open.</summary>
    private static SceneObject Decorate(SceneObject seats, string mesh)
    {
        const int places = 10;
        const float toSeats = 14.1f, between = 21f;
        var all = new SceneObject(mesh, seats.Transform);
        for (var i = 0; i < places; i++)
        {
            // Ten places have nine gaps of 21 degrees, so the turns run from -94.5 to 94.5 and
            // leave 171 degrees open.
            var turn = Geometry.Yaw((i - (places - 1) * 0.5f) * between);
            var one = new SceneObject(mesh, all.Transform);
            one.Transform.Rotation = turn;
            // The same turn moves the offset, so each stands 14.1 from the middle.
            one.Transform.Position = Vector3.Transform(new Vector3(0f, ArenaPlan.GroundLevel, toSeats), turn);
            one.Add(new Model { Mesh = mesh, CastsShadow = false });
        }
        return all;
    }

    /// <summary>
    /// Five specks a second, each living 5 to 8 seconds, make 25 to 40 at once, which Most just
    /// admits.
    /// </summary>
    private static readonly ParticleSpec Dust = new()
    {
        Rate = 5f, Loops = true, Radius = 7f, Speed = (0.05f, 0.25f), Life = (5f, 8f), Size = (0.05f, 0.12f), EndSize = 0.05f, Gravity = -0.02f, Most = 40,
        Start = Colour.Hex(0xFFFFFF, 0.5f),
    };
}
