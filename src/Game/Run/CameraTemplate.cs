namespace Korvane.Game.Run;

/// <summary>The cameras of the hall, one for each view. Long lenses keep figures upright.</summary>
public static class CameraTemplate
{
    /// <summary>What a wide window shows of the boss: his way to the ring, then the two in it. Closer, his horns would be in his bar.</summary>
    public static readonly Framing BossWalk = new(new Vector2(430f, -190f), 1.5f), BossFight = new(new Vector2(170f, -230f), 1.75f);

    /// <summary>An upright window shows him between the head of the result and its rewards.</summary>
    public static readonly Framing Champion = new(new Vector2(0f, 150f), 0.9f);

    /// <summary>There he lies between the stage and the rewards of the lost run, as large as he has room however he fell.</summary>
    public static Framing KnockedOut
    {
        get
        {
            // What the falls cover of the picture's height, below and above the point that the camera looks at
            const float below = 0.33f, above = 0.05f, largest = 0.9f;
            var height = UiSystem.FullSize.Y;
            var (low, high) = EndPanels.FreeForLoser;
            var zoom = MathF.Min(largest, (high - low) / ((below + above) * height));
            return new Framing(new Vector2(0f, (low + high + (below - above) * height * zoom) * 0.5f), zoom);
        }
    }

    /// <summary>For the cameras that show the fighter himself. Those of the fight stay where they are: there he towers over the others.</summary>
    public static readonly Func<float> FighterSize = static () => PlayerBehaviour.Instance?.Growth ?? 1f;

    /// <summary>In an upright window the ring's stars hang so low that they would cover the face of a grown fighter.</summary>
    private static readonly Func<float> BelowStars = static () => UiSystem.IsWide ? 1f : MathF.Pow(FighterSize(), 0.75f);

    /// <summary>His gloves outgrow him, and at the end of a run he raises them.</summary>
    private static readonly Func<float> RaisedArms = static () => MathF.Pow(FighterSize(), 1.25f);

    public static CamFollower Create() => Scene.Build(() =>
    {
        var rig = new SceneObject("Cameras");
        return rig.Add(new CamFollower
        {
            cameraBrain = rig.Add<CameraBrain>(),
            camSetter =
            [
                View(Cams.Cam1_RingCam, from: new(0f, 27.5f, -25.5f), to: new(0f, -0.6f, -0.2f), 31.5f, new Framing(new Vector2(0f, -48f), 1.48f)),
                // the grid covers the lower half
                View(Cams.InventoryCam, from: new(0f, 7.8f, -16.3f), to: new(0f, -0.8f, -1.05f), 34f, place: (new(0f, 3.4f, -13f), new(0f, 1.5f, 0f)),
                    size: FighterSize),
                // higher, so that he is seen over the pet before him
                View(Cams.PetCam, from: new(0f, 6.4f, -13.4f), to: new(0f, 1.35f, -0.9f), 34f, size: FighterSize),
                View(Cams.ChestCam, from: new(0f, 11f, -8f), to: new(0f, 10.4f, 0f), 34f), // up in the lights, where chests float before it
                new(Cams.Cam2_RingCam, null, MenuCamera()),
                View(Cams.Cam3_RingCam, from: new(2.2f, 6.4f, -11.5f), to: new(0f, 1.6f, 0f), 34f, size: RaisedArms),
                View(Cams.FightCam, from: new(-1.2f, 8.5f, -16f), to: new(0f, 1.2f, 0f), 34f),
                View(Cams.TalentCam, from: new(-5.5f, 4.2f, -11f), to: new(0f, 1.1f, 0f), 34f),
                View(Cams.BossCam, from: new(20.5f, 14.5f, 1f), to: new(0f, 0.8f, -1.6f), 34f, BossWalk),
                // The ring stands above the middle: the sheet of its page covers the lower half.
                View(Cams.RingShow, from: new(14f, 18f, -34f), to: new(0f, -5.2f, 0f), 38f, place: (new(14f, 18f, -34f), new(0f, 0f, 0f)),
                    size: BelowStars),
            ],
        });

        // Never behind the fighter's back: the stands leave only this side open.
        FreeLookCamera MenuCamera()
        {
            var middle = new SceneObject("Middle", rig.Transform);
            return new SceneObject(nameof(Cams.Cam2_RingCam), rig.Transform).Add(new FreeLookCamera
            {
                LookAt = middle.Transform, LookAtOffset = new Vector3(0f, 1.75f, 0f), FieldOfView = 36f,
                Wide = new Framing(new Vector2(Kit.StageMiddle, 80f), 1.5f), Sway = 14f, Rigs = [(2.4f, 8.6f), (4.3f, 12f), (5.8f, 15.7f)],
                Vertical = RingCameraController.ZoomAxis(RingCameraController.UsualZoom), SubjectSize = FighterSize,
            });
        }

        CamFollower.CameraSetter View(Cams cam, Vector3 from, Vector3 to, float fieldOfView, Framing? wide = null, (Vector3, Vector3)? place = null,
            Func<float>? size = null)
        {
            var o = new SceneObject(cam.ToString(), rig.Transform);
            o.Transform.Position = from;
            o.Transform.LookAt(to);
            return new CamFollower.CameraSetter(cam,
                o.Add(new VirtualCamera { FieldOfView = fieldOfView, Wide = wide ?? Framing.Middle, WidePlace = place, SubjectSize = size }));
        }
    });
}
