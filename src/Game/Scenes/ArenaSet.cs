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
        BuildCameras();
    }

    private static void BuildCameras()
    {
        var rig = new SceneObject("Cameras");
        rig.Add(new CamFollower
        {
            cameraBrain = rig.Add<CameraBrain>(),
            camSetter =
            [
                // Long lenses keep figures upright.
                Camera(Cams.Cam1_RingCam, new(0f, 27.5f, -25.5f), new(0f, -0.6f, -0.2f), 31.5f),
                Camera(Cams.Cam2_RingCam, new(0.7f, 5.2f, -14.2f), new(0.1f, 1.75f, 0f), 36f),
                Camera(Cams.Cam3_RingCam, new(2.2f, 6.4f, -11.5f), new(0f, 1.6f, 0f), 34f),
                Camera(Cams.BossCam, new(0f, 22f, -24f), new(0f, 0.2f, -1.2f), 30f),
                Camera(Cams.InventoryCam, new(0f, 3.4f, -11f), new(0f, 0.9f, 0f), 34f),
                Camera(Cams.TalentCam, new(-5.5f, 4.2f, -11f), new(0f, 1.1f, 0f), 34f),
                Camera(Cams.ChestCam, new(4.8f, 6f, -13f), new(0.4f, 1.2f, 0f), 34f),
                Camera(Cams.RingShow, new(11f, 13f, -19f), new(0f, -0.6f, 0f), 36f),
            ],
        });
        rig.Add<RingCameraController>();
    }

    private static CamFollower.CameraSetter Camera(Cams view, Vector3 from, Vector3 to, float fieldOfView)
    {
        var o = new SceneObject(view.ToString());
        o.Transform.Position = from;
        o.Transform.LookAt(to);
        return new CamFollower.CameraSetter(view, o.Add(new VirtualCamera { FieldOfView = fieldOfView }));
    }

    private static readonly ParticleSpec Dust = new()
    {
        Rate = 5f, Loops = true, Radius = 7f, Speed = (0.05f, 0.25f), Life = (5f, 8f), Size = (0.05f, 0.12f), EndSize = 0.05f, Gravity = -0.02f, Most = 40,
        Start = Colour.Hex(0xFFFFFF, 0.5f),
    };
}
