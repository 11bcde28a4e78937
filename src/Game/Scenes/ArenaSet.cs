namespace Korvane.Game.Scenes;

/// <summary>The hall with its ring, light and cameras, which every scene of a fight shares.</summary>
public static class ArenaSet
{
    public static void Build()
    {
        var hall = new SceneObject("Hall");
        foreach (var mesh in (string[])[MeshNames.Ring, MeshNames.Canvas, MeshNames.Floor, MeshNames.Stands, MeshNames.Crowd])
            new SceneObject(mesh, hall.Transform).Add(new Model { Mesh = mesh });
        ArenaColliders.Build();

        var light = new SceneObject("Light");
        light.Add<Lighting>();
        light.Add<SceneLightController>();
        light.Add(new SceneEnvironmentControl { dustParticles = light.Add(new ParticleSystem { Spec = Dust }) });
        CameraTemplate.Create().Object.Add<RingCameraController>();
    }

    private static readonly ParticleSpec Dust = new()
    {
        Rate = 5f, Loops = true, Radius = 7f, Speed = (0.05f, 0.25f), Life = (5f, 8f), Size = (0.05f, 0.12f), EndSize = 0.05f, Gravity = -0.02f, Most = 40,
        Start = Colour.Hex(0xFFFFFF, 0.5f),
    };
}
