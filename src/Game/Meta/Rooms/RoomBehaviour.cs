/*
 * Shows the rooms as far as they are furnished, brings a new thing in, and moves fighter and
 * camera. LoadRoom sets what is visible from the saved levels and starts the walk to the current
 * room; LoadRoomItem adds a single thing by fall or growth, after which the fighter's aim turns to
 * it. Walks share _coming, so a new one replaces the one under way, while things arrive in
 * routines of their own. Nothing here writes the saved levels.
 */
namespace Korvane.Game.Meta;

/// <summary>The fighter's rooms, one beside the other, and how their things come.</summary>
public class RoomBehaviour : Component
{
    private const float DropHeight = 20f;

    // Parts of the whole way in a second
    private const float MoveSpeed = 2f, ComeSpeed = 5f, LookSpeed = 4f;

    /// <summary>Where the fighter stands in a room.</summary>
    private static readonly Vector3 Place = new(-5f, 0f, -3f);

    /// <summary>
    /// Must hold at least one room, for Index takes a remainder by the count. Number and order
    /// should match the room database, which picks its room from the same saved level with its own
    /// count.
    /// </summary>
    public required List<Rooms> allRooms;

    /// <summary>The camera hangs on it.</summary>
    public required Transform camFollower;
    public required Transform player;
    public Animator? playerAnim;

    /// <summary>Added to the size of a thing that grows; it ends at 0.</summary>
    public Curve fallCurveYPos = new(new(0f, 0f), new(0.7f, 0.25f), new(1f, 0f));

    /// <summary>Turns to what the fighter looks at.</summary>
    public required Transform playerAimTarget;

    private Routine? _coming;

    public sealed class Rooms
    {
        public required SceneObject mainRoom;
        public ParticleSystem? particleComplete;

        /// <summary>Whether a thing grows in its place instead of dropping there.</summary>
        public required bool[] show;
        /// <summary>
        /// In the order of purchase; show needs an entry for each of them.
        /// </summary>
        public required SceneObject[] allRoomObjects;
    }

    /// <summary>After the last room the first is furnished anew.</summary>
    private int Index => SaveLoadManager.GetRoomLevel() % allRooms.Count;
    private Rooms Current => allRooms[Index];

    public void LoadRoom()
    {
        var isFirstRound = SaveLoadManager.GetRoomLevel() < allRooms.Count;
        for (var i = 0; i < allRooms.Count; i++)
        {
            // Counts the things to show: the saved number in the current room, everything in rooms
            // before it, and in later rooms nothing in the first round but everything after it.
            // With 3 rooms and level 4, room 1 is current, and rooms 0 and 2 stand full.
            var count = i == Index ? SaveLoadManager.GetRoomItemLevel() : i < Index || !isFirstRound ? int.MaxValue : 0;
            for (var k = 0; k < allRooms[i].allRoomObjects.Length; k++) allRooms[i].allRoomObjects[k].SetActive(k < count);
        }
        _coming?.Stop();
        _coming = StartRoutine(RoomCome(Current.mainRoom));
    }

    /// <summary>He goes to something in the room, or with none back to his place.</summary>
    public void Visit(Transform? spot)
    {
        if (!IsActiveAndEnabled) return; // the game ends
        _coming?.Stop();
        _coming = StartRoutine(RoomCome(Current.mainRoom, spot));
    }

    public void LoadRoomItem(int roomitemLevel)
    {
        var room = Current;
        if (roomitemLevel < 0 || roomitemLevel >= room.allRoomObjects.Length) return;
        var thing = room.allRoomObjects[roomitemLevel];
        StartRoutine(room.show[roomitemLevel] ? PopErator(thing) : FallErator(thing));
    }

    public void CompleteRoom() => Current.particleComplete?.Play();

    private IEnumerator<Wait> RoomCome(SceneObject room, Transform? spot = null)
    {
        var (eye, fighter) = (camFollower.Position, player.Position);
        var goal = spot?.Position ?? room.Transform.Position + Place;
        // Within 0.1 units he neither turns to the goal nor runs, as LookAt would have hardly any
        // direction to go by.
        var isFar = Vector3.DistanceSquared(fighter, goal) > 0.01f;
        if (isFar) player.LookAt(goal);
        playerAnim?.SetBool("isRunning", isFar);
        for (var t = 0f; t < 1f;)
        {
            yield return default;
            t = Math.Min(1f, t + Time.Delta * MoveSpeed);
            camFollower.Position = Vector3.Lerp(eye, room.Transform.Position, t);
            player.Position = Vector3.Lerp(fighter, goal, t);
        }
        player.LookAt(goal + Vector3.UnitX);
        playerAnim?.SetBool("isRunning", false);
    }

    private IEnumerator<Wait> FallErator(SceneObject thing)
    {
        var place = thing.Transform.LocalPosition;
        thing.SetActive(true);
        try
        {
            for (var t = 0f; t < 1f; t += Time.Delta * ComeSpeed)
            {
                // At t 0 the thing hangs DropHeight above its place, set before the first yield so
                // that it isn't seen lying there already.
                thing.Transform.LocalPosition = place + Vector3.UnitY * (DropHeight * (1f - t));
                yield return default;
            }
        }
        finally
        {
            // The loop ends without a step at t 1, so the exact place is set here, also if the
            // routine is disposed halfway.
            thing.Transform.LocalPosition = place;
        }
        AudioManager.Instance?.PlayConstractionItemFall();
        Arrived(thing);
    }

    private IEnumerator<Wait> PopErator(SceneObject thing)
    {
        var size = thing.Transform.LocalScale;
        thing.SetActive(true);
        try
        {
            for (var t = 0f; t < 1f; t += Time.Delta * ComeSpeed)
            {
                // The curve is added to the growing size as an absolute amount: a thing of size 1
                // has 0.7 + 0.25 = 0.95 at t 0.7.
                thing.Transform.LocalScale = size * t + new Vector3(fallCurveYPos.Evaluate(t));
                yield return default;
            }
        }
        finally
        {
            thing.Transform.LocalScale = size;
        }
        Arrived(thing);
    }

    private void Arrived(SceneObject thing)
    {
        thing.GetInChildren<ParticleSystem>()?.Play();
        SetPlayerLookTheNewObje(thing.Transform);
    }

    public void SetPlayerLookTheNewObje(Transform target) => StartRoutine(LooknewObje(target));

    private IEnumerator<Wait> LooknewObje(Transform target)
    {
        // Both rotations are fixed at the start, so a target that moves later isn't followed.
        var (from, to) = (playerAimTarget.Rotation, Geometry.LookRotation((target.Position - playerAimTarget.Position).Flat()));
        for (var t = 0f; t < 1f;)
        {
            yield return default;
            t = Math.Min(1f, t + Time.Delta * LookSpeed);
            playerAimTarget.Rotation = Quaternion.Slerp(from, to, t);
        }
    }
}
