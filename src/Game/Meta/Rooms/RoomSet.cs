/*
 * Builds a row of rooms under one scene object, films them with a camera of their own, and
 * switches both on and off. RoomSet.Build makes everything in one go: the rooms from RoomLayout
 * through BuildRoom and BuildThing, the camera rig, the display fighter, and the RoomBehaviour
 * that gets hold of them all. RoomView holds such a place and its camera. While enabled it shows
 * the place, raises the camera's priority and sets up the Lighting it shares with other pages;
 * when disabled it gives them back, the light only if it still bears this view's mark.
 */
namespace Korvane.Game.Meta;

/// <summary>The rooms in the world, far from the hall. They are there only while their page is open.</summary>
public static class RoomSet
{
    /// <summary>So far that the widest window shows one room only.</summary>
    private const float Between = 60f;

    /// <summary>Toys are larger than life.</summary>
    private const float Size = 1.28f;
    /// <summary>
    /// Only the root is moved. The rooms, the rig and the fighter have local places under it, so
    /// room 0 stands at x = 400, room 1 at 460, and so on.
    /// </summary>
    private static readonly Vector3 Far = new(400f, 0f, 0f);

    // From the room to the camera and to where it looks: the sheet of the page covers the lower part.
    private static readonly Vector3 Eye = new(3.5f, 29f, -43f), LooksAt = new(-0.1f, -1.7f, -1f);

    /// <summary>
    /// The RoomKeeper has no parent, so switching the place off does not switch off its
    /// RoomBehaviour.
    /// </summary>
    public static (RoomBehaviour Rooms, SceneObject Place, VirtualCamera Camera) Build()
    {
        var place = new SceneObject("Rooms");
        place.Transform.Position = Far;
        var layout = RoomLayout.Create();
        // ToList builds the rooms here, once. A lazy sequence would build new ones each time it
        // was walked through.
        var rooms = layout.Select((room, i) => BuildRoom(place, room, i * Between)).ToList();
        // Moving this rig moves the camera with it, and its offset and angle stay as they are.
        var follower = new SceneObject("RoomRig", place.Transform);
        var camera = new SceneObject("RoomCamera", follower.Transform).Add(new VirtualCamera { FieldOfView = 35f });
        camera.Transform.LocalPosition = Eye;
        // Both points are in the rig's space, so the angle holds wherever the rig stands: LooksAt
        // - Eye is (-3.6, -30.7, 42), down and forward.
        camera.Transform.LocalRotation = Geometry.LookRotation(LooksAt - Eye);
        var fighter = FighterTemplate.BuildDisplay(place.Transform);
        // The same scale as the things in BuildThing, which keeps the fighter in proportion to
        // them.
        fighter.Transform.LocalScale = new Vector3(Size);
        var owner = new SceneObject("RoomKeeper").Add(new RoomBehaviour
        {
            allRooms = rooms, camFollower = follower.Transform, player = fighter.Transform, playerAimTarget = fighter.Transform,
            playerAnim = fighter.body.Get<Animator>(),
        });
        return (owner, place, camera);
    }

    private static RoomBehaviour.Rooms BuildRoom(SceneObject place, RoomLayout.Room plan, float x)
    {
        var room = new SceneObject("Room", place.Transform);
        room.Transform.LocalPosition = new Vector3(x, 0f, 0f);
        room.Add(new Model { Mesh = RoomMeshNames.Floor, Tint = plan.Floor });
        new SceneObject("Walls", room.Transform).Add(new Model { Mesh = RoomMeshNames.Walls, Tint = plan.Walls });
        var confetti = new SceneObject("Confetti", room.Transform);
        confetti.Transform.LocalPosition = new Vector3(0f, 1f, 0f);
        confetti.Transform.LocalScale = new Vector3(2.5f); // made for a camera beside the ring
        // The lists show and allRoomObjects come from plan.Things in the same order, so an index
        // means the same thing in both. Keep them in step.
        return new()
        {
            mainRoom = room, particleComplete = ParticleRing.Build(confetti.Transform, "Complete", EffectTable.Confetti),
            show = [.. plan.Things.Select(static t => t.Pops)], allRoomObjects = [.. plan.Things.Select(thing => BuildThing(room, thing))],
        };
    }

    private static SceneObject BuildThing(SceneObject room, RoomLayout.Thing thing)
    {
        var o = new SceneObject(thing.Mesh, room.Transform);
        o.Transform.LocalPosition = new Vector3(thing.X, thing.Y, thing.Z);
        o.Transform.LocalRotation = Geometry.Yaw(thing.Yaw);
        o.Transform.LocalScale = new Vector3(Size);
        o.Add(new Model { Mesh = thing.Mesh, Tint = thing.Tint });
        o.Add(new ParticleSystem { Spec = thing.Pops ? Sparkle : Dust });
        // Things start hidden. RoomBehaviour reaches them through allRoomObjects.
        o.SetActive(false);
        return o;
    }

    /// <summary>
    /// All things share these two objects, so a change to one of them shows in every thing that
    /// uses it. Most equals Burst, which leaves room for one full burst.
    /// </summary>
    private static readonly ParticleSpec
        Dust = new()
        {
            Sprite = SparkNames.Smoke, Burst = 14, IsFlat = true, IsRadial = true, Radius = 0.8f, Speed = (1.2f, 2.6f), Life = (0.35f, 0.7f),
            Size = (0.5f, 0.9f), EndSize = 1.5f, Drag = 3f, Start = 0xE8E0FF, End = Colour.Hex(0xE8E0FF, 0f), IsGlow = false, Most = 14,
        },
        Sparkle = new()
        {
            Sprite = SparkNames.Star, Burst = 14, Radius = 0.5f, Speed = (1.5f, 3.5f), Life = (0.4f, 0.8f), Size = (0.2f, 0.45f), Gravity = 2f,
            Spin = 200f, Start = 0xFFE07A, End = Colour.Hex(0xFFC928, 0f), IsGlow = false, Most = 14,
        };
}

/// <summary>Brings the rooms with their page, and lights them.</summary>
internal sealed class RoomView : Component
{
    private const int Live = 30;
    /// <summary>
    /// Also the mark by which OnDisable knows that the light is still this view's. It has to differ
    /// from the spread that other pages set.
    /// </summary>
    private const float Spread = 1.5f;

    public required SceneObject place;
    public required VirtualCamera camera;

    private Lighting? _lighting;
    private InGameUIMenuController? _menu;

    /// <summary>
    /// The light comes last, because a scene without Lighting ends the method early. The menu is
    /// kept in a field so that OnDisable unsubscribes from the very one subscribed to here.
    /// </summary>
    protected override void OnEnable()
    {
        place.SetActive(true);
        camera.Priority = Live;
        if ((_menu = InGameUIMenuController.instance) is { } menu) menu.menuChangedAction += CloseWithTab;
        if (Scene.Cached(ref _lighting) is not { } lighting) return;
        lighting.Spread = Spread;
        // The camera is about 52 units from the point it looks at, so that point lies nearer than
        // the start of the fog.
        lighting.FadeTo(Moods.Chapter(0) with { FogStart = 70f, FogEnd = 140f }, 0f);
    }

    /// <summary>Any tab takes the page's place.</summary>
    private void CloseWithTab()
    {
        // A negative lastMenuID leaves the page open. The page is the UiNode on this component's
        // own object.
        if (_menu is { lastMenuID: >= 0 } && Get<UiNode>() is { } page) page.Visible = false;
    }

    protected override void LateUpdate()
    {
        // The parent is the rig, so the middle of the light goes along from room to room, held at
        // height 0. The camera must have a parent.
        if (_lighting.Live() is { } lighting) lighting.Middle = camera.Transform.Parent!.Position with { Y = 0f };
    }

    protected override void OnDisable()
    {
        // Done before the early returns below, which would otherwise leave the handler on the
        // menu.
        if (_menu.Live() is { } menu) menu.menuChangedAction -= CloseWithTab;
        if (camera.Live() is null) return;
        camera.Priority = 0;
        place.SetActive(false);
        if (_lighting.Live() is not { } lighting || lighting.Spread != Spread) return; // another page has lit its own place
        (lighting.Middle, lighting.Spread) = (default, 1f);
        Scene.Find<SceneEnvironmentControl>()?.Dress(0f);
    }
}
