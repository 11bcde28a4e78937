/*
 * Runs the engine on its own: callbacks, routines, delayed calls, physics, transforms, animation,
 * cameras, particles and queries. A test builds a few objects, moves time on with Loop.Run and
 * then checks the state of the components or the lines that probes and routines wrote to _log. The
 * loop is static, so the constructor and Dispose both reset it; xUnit makes a new instance for
 * each test, which therefore also starts with an empty log. What is asserted before the first
 * Loop.Run must have happened at once.
 */
namespace Korvane.Tests;

public sealed class EngineTests : IDisposable
{
    private readonly List<string> _log = [];

    public EngineTests() => Loop.Reset();
    public void Dispose() => Loop.Reset();

    /// <summary>
    /// Writes its callbacks to the list it is given. Tests that need it only as an owner for
    /// routines or calls pass a throwaway list, so that _log holds nothing but their own lines.
    /// </summary>
    private sealed class Probe(string name, List<string> log) : Component
    {
        protected override void OnCreate() => log.Add(name + " created");
        protected override void OnEnable() => log.Add(name + " enabled");
        protected override void Start() => log.Add(name + " started");
        protected override void Update() => log.Add(name + " updated");
        protected override void LateUpdate() => log.Add(name + " late");
        protected override void OnDisable() => log.Add(name + " disabled");
        protected override void OnDestroy() => log.Add(name + " destroyed");
    }

    [Fact]
    public void A_built_tree_hears_each_callback_in_one_order()
    {
        // Build holds back enabling until the whole tree stands, which is why b is created before
        // a is enabled.
        var root = Scene.Build(() =>
        {
            var o = new SceneObject("a");
            o.Add(new Probe("a", _log));
            new SceneObject("b", o.Transform).Add(new Probe("b", _log));
            return o;
        });
        Loop.Run(1f / 60f);
        // Destroy only asks for the end; the object counts as destroyed after Finish. Disabling
        // goes from parent to child, destroying from child to parent.
        root.Destroy();
        Assert.False(root.IsDestroyed);
        Loop.Finish();
        Assert.True(root.IsDestroyed);
        Assert.Equal("a created, b created, a enabled, b enabled, a started, b started, a updated, b updated, a late, b late, "
            + "a disabled, b disabled, b destroyed, a destroyed", string.Join(", ", _log));
        Assert.Null(Scene.Find<Probe>(includeInactive: true));
    }

    [Fact]
    public void A_routine_runs_at_once_and_cleans_up_however_it_ends()
    {
        var o = new SceneObject("owner");
        var probe = o.Add(new Probe("p", []));
        IEnumerator<Wait> Steps(string name, Wait wait)
        {
            try
            {
                _log.Add(name);
                yield return wait;
                _log.Add(name + " went on");
            }
            finally
            {
                _log.Add(name + " cleaned");
            }
        }

        // StartRoutine runs the body up to its first yield before it returns, so there is already
        // an open try block for Stop to leave, and its finally runs.
        probe.StartRoutine(Steps("stopped", Wait.Seconds(1f))).Stop();
        // The inner routine also starts within this call. The outer one goes on only after the
        // inner has ended, its finally included, as the order of the next four lines shows.
        probe.StartRoutine(Steps("nested", Wait.For(Steps("inner", Wait.Seconds(0.1f)))));
        Assert.Equal(["stopped", "stopped cleaned", "nested", "inner"], _log);
        Loop.Run(0.2f);
        Assert.Equal(["inner went on", "inner cleaned", "nested went on", "nested cleaned"], _log[4..]);

        // At scale 0 game time stands still, so Wait.Seconds cannot run out, while
        // Wait.RealSeconds still does.
        Time.Scale = 0f;
        probe.StartRoutine(Steps("game", Wait.Seconds(0.1f)));
        probe.StartRoutine(Steps("real", Wait.RealSeconds(0.1f)));
        Loop.Run(0.2f);
        Assert.Contains("real went on", _log);
        Assert.DoesNotContain("game went on", _log);
        // Deactivating the owner ends the routine that still waits and runs its finally. "real"
        // ended earlier, so the last line must come from "game".
        o.SetActive(false);
        Assert.Equal("game cleaned", _log[^1]);
    }

    [Fact]
    public void A_delayed_call_survives_deactivation_but_not_its_cancelling()
    {
        var probe = new SceneObject("owner").Add(new Probe("p", []));
        // The first argument is the key that CancelInvoke looks for. Unlike a routine, a delayed
        // call outlives the deactivation of its object.
        probe.Invoke("kept", () => _log.Add("kept"), 0.1f);
        probe.Invoke("cancelled", () => _log.Add("cancelled"), 0.1f);
        probe.CancelInvoke("cancelled");
        probe.Object.SetActive(false);
        Loop.Run(0.2f);
        Assert.Equal(["kept"], _log);
    }

    [Fact]
    public void A_call_that_asks_for_itself_comes_once_a_frame()
    {
        var probe = new SceneObject("owner").Add(new Probe("p", []));
        void Again()
        {
            _log.Add("called");
            probe.Invoke("again", Again, 0f);
        }

        // This direct call writes the first line, and the three frames of 1/60 s write one each,
        // which makes 4. A delay of zero must mean the next frame: run within the same one, the
        // call would renew itself without end.
        Again();
        Loop.Run(3f / 60f);
        Assert.Equal(4, _log.Count);
    }

    [Fact]
    public void A_thrown_body_lands_and_comes_to_rest()
    {
        // The ground lies at height 0, so the centre of a resting body stays one radius above it,
        // at 0.3. The last second checks that it no longer slides either.
        var body = new SceneObject("wreck").Add(new Body { Radius = 0.3f, Velocity = new Vector3(2f, 4f, 0f) });
        Loop.Run(0.3f);
        Assert.InRange(body.Transform.Position.Y, 0.5f, 2f);
        Loop.Run(4f);
        Assert.Equal(0.3f, body.Transform.Position.Y, 0.01f);
        var place = body.Transform.Position;
        Assert.True(place.X > 1f);
        Loop.Run(1f);
        Assert.Equal(place.X, body.Transform.Position.X, 0.01f);
    }

    [Fact]
    public void Reparenting_keeps_the_place_in_the_world()
    {
        var parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(1f, 2f, 3f);
        parent.Rotation = Geometry.Yaw(-90f);
        parent.LocalScale = new Vector3(2f);
        Assert.Equal(-1f, parent.Forward.X, 0.0001f);
        var child = new SceneObject("child").Transform;
        child.Position = new Vector3(5f, 0f, 0f);
        // SetParent keeps place and size in the world by working out new local values: under a
        // parent of scale 2 the child needs a local scale of 0.5 to keep its world scale of 1.
        // From then on it follows the parent, so a step of 1 takes it from 5 to 6.
        child.SetParent(parent);
        Assert.True(Vector3.Distance(new Vector3(5f, 0f, 0f), child.Position) < 0.0001f);
        Assert.Equal(1f, child.WorldScale.X, 0.0001f);
        parent.Position += Vector3.UnitX;
        Assert.Equal(6f, child.Position.X, 0.0001f);
    }

    [Fact]
    public void A_clip_raises_its_event_once_and_gives_way_to_the_standing_one()
    {
        var idle = new PoseClip("idle", 1f, static (_, _) => { }) { Loops = true };
        var attack = new PoseClip("Attack", 0.5f, static (_, _) => { }) { Events = [(0.25f, "hit")] };
        // The function supplies the standing clip, and the clips after it are started by a trigger
        // of their name. A trigger without a clip is ignored.
        var animator = new SceneObject("figure").Add(new Animator { Motions = new Motions(_ => idle, attack) });
        animator.EventRaised += _log.Add;
        animator.SetTrigger("unknown");
        animator.SetTrigger("Attack");
        Loop.Run(0.2f);
        Assert.Empty(_log);
        // By now 0.6 s have passed: the event at 0.25 s was crossed once, and the attack, which
        // does not loop, ended at 0.5 s and left the figure to idle.
        Loop.Run(0.4f);
        Assert.Equal(["hit"], _log);
        Assert.Equal("idle", animator.Playing);
    }

    [Fact]
    public void A_figure_comes_in_the_pose_of_its_first_clip_and_only_then_passes_from_one_to_the_next()
    {
        static PoseClip Lifted(string name, float height) => new(name, 5f, (pose, _) => pose.Lift = Vector3.UnitY * height);
        var figure = new Figure { Mesh = "", Skeleton = Rigs.Fighter.Skeleton };
        var animator = new SceneObject("figure").Add(new Animator
        {
            Figure = figure, FadeTime = 0.2f, Motions = new Motions(static _ => null, Lifted("hide", -2f), Lifted("rise", 2f)),
        });
        // With no clip before it there is nothing to fade from, so the pose is at -2 at once
        // despite the FadeTime.
        animator.SetTrigger("hide");
        Loop.Run(0.02f);
        Assert.Equal(-2f, figure.Pose.Lift.Y, 0.0001f);
        animator.SetTrigger("rise");
        // Half of the 0.2 s fade from -2 to 2 is over, so the height should be near 0; a jump
        // would show 2.
        Loop.Run(0.1f);
        Assert.InRange(figure.Pose.Lift.Y, -1f, 1f);
    }

    [Fact]
    public void A_curve_leaves_and_meets_its_keys_as_they_say()
    {
        // Halfway between the first two keys a cubic curve gives half of 4, plus 0.125 times the
        // slope 2 times the distance 2, which is 2 + 0.5 = 2.5. Outside the keys the value of the
        // nearest one holds.
        var curve = new Curve(new(0f, 0f, Out: 2f), new(2f, 4f), new(3f, 4f));
        Assert.Equal(2.5f, curve.Evaluate(1f), 0.0001f); // the slope counts over the whole distance of the keys
        Assert.Equal((0f, 4f, 4f), (curve.Evaluate(-1f), curve.Evaluate(2f), curve.Evaluate(9f)));
    }

    [Fact]
    public void A_camera_takes_over_without_a_jump_also_while_the_game_stands_still()
    {
        var brain = new SceneObject("brain").Add(new CameraBrain { DefaultBlend = 0.5f });
        var low = new SceneObject("low").Add(new VirtualCamera { Priority = 1 });
        var high = new SceneObject("high").Add(new VirtualCamera());
        high.Transform.Position = new Vector3(0f, 10f, 0f);
        Loop.Run(0.1f);
        Time.Scale = 0f;
        // The higher priority starts a blend of 0.5 s, which has to run on real time because the
        // scale is 0. One frame in, the view may have risen by 0.5 of the 10 at most; after 0.25 s
        // more it is about halfway.
        high.Priority = 2;
        Loop.Run(1f / 60f);
        Assert.InRange(brain.View.Position.Y, 0f, 0.5f);
        Loop.Run(0.25f);
        Assert.InRange(brain.View.Position.Y, 3f, 7f);
        high.Object.Destroy(); // half way there
        Loop.Run(1f);
        Assert.Equal((low, 0f), (brain.Live, brain.View.Position.Y));
    }

    [Fact]
    public void What_waits_for_the_end_of_a_frame_comes_after_its_last_update()
    {
        // This probe writes to _log, because the routine's line has to be compared with its
        // LateUpdate.
        var probe = new SceneObject("owner").Add(new Probe("p", _log));
        IEnumerator<Wait> Steps()
        {
            yield return Wait.EndOfFrame;
            _log.Add("drawn");
        }

        probe.StartRoutine(Steps());
        Loop.Run(1f / 60f);
        Assert.Equal(["p late", "drawn"], _log[^2..]);
    }

    [Fact]
    public void Sparks_die_by_themselves_and_numbers_give_way_to_new_ones()
    {
        // Most caps the burst of 100 at 20, and no spark lives longer than 0.3 s, so 0.4 s
        // outlasts them.
        var sparks = new SceneObject("sparks").Add(new ParticleSystem { Spec = new ParticleSpec { Burst = 100, Most = 20, Life = (0.2f, 0.3f) } });
        sparks.Play();
        Assert.Equal(20, sparks.Count);
        Loop.Run(0.4f);
        Assert.False(sparks.IsPlaying);

        var canvas = new SceneObject("canvas").Add(new Canvas());
        var numbers = canvas.Object.Add(new FloatingText());
        // Of 60 numbers shown within one frame only 48 stay under the canvas, and a second later
        // no label is left.
        for (var i = 0; i < 60; i++) numbers.Show("7", Vector3.Zero, Colour.White);
        Assert.Equal(48, canvas.Transform.ChildCount);
        Loop.Run(1f);
        Assert.Null(canvas.Object.GetInChildren<Label>());
    }

    [Fact]
    public void Queries_respect_layers_and_shapes()
    {
        var o = new SceneObject("enemy") { Layer = 3 };
        o.Transform.Position = new Vector3(0f, 0f, 5f);
        var capsule = o.Add(new CapsuleCollider { Center = Vector3.UnitY, Radius = 0.5f, Height = 2f });
        var found = new Collider[4];
        // The capsule's near side is at z = 5 - 0.5 = 4.5. A sphere at z = 4 reaches 4.4 with
        // radius 0.4 and misses, but 4.6 with 0.6 and touches. The last argument is a bit mask of
        // layers, so 1 << 2 leaves out layer 3.
        Assert.Equal(0, Physics.OverlapSphere(new Vector3(0f, 1f, 4f), 0.4f, found, 1 << 3));
        Assert.Equal(1, Physics.OverlapSphere(new Vector3(0f, 1f, 4f), 0.6f, found, 1 << 3));
        Assert.Equal(0, Physics.OverlapSphere(new Vector3(0f, 1f, 4f), 0.6f, found, 1 << 2));
        Assert.True(Physics.Raycast(new Vector3(0f, 1f, 0f), Vector3.UnitZ, 10f, out var hit));
        Assert.Equal((capsule, 4.5f), (hit.Collider, MathF.Round(hit.Distance, 3)));
        // The surface is 4.5 away, so a ray of length 4 ends before it.
        Assert.False(Physics.Raycast(new Vector3(0f, 1f, 0f), Vector3.UnitZ, 4f, out _));
    }
}
