/*
 * Checks what the cameras show, mostly by measuring where a point of the world lands in the
 * picture. The lighter tests build the cameras with CameraTemplate, switch views through SetCam
 * and step time with Loop.Run; those that need fighter, menus or panels start a PlayedGame. Two
 * measures recur: a point turned into the camera's own space through brain.View, and
 * WorldToCanvas, whose result counts from the middle of the window with y upward. Window size and
 * time scale are global, so a test sets them itself and the loop is reset around it.
 */
namespace Korvane.Tests;

public sealed class CameraTests : IDisposable
{
    private static readonly string[] Falls =
        [AnimatorHashHolder.Dead1Hash, AnimatorHashHolder.Dead2Hash, AnimatorHashHolder.Dead3Hash, AnimatorHashHolder.Dead4Hash];

    /// <summary>
    /// Runs before the test body, and Dispose after it, so that neither leftovers of another test
    /// nor those of this one are carried on.
    /// </summary>
    public CameraTests() => Loop.Reset();
    public void Dispose() => Loop.Reset();

    [Fact]
    public void One_view_is_live_and_an_instant_switch_keeps_switches_instant()
    {
        var follower = CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        var boss = follower.camSetter.Single(s => s.cam == Cams.BossCam).camvirtual!;
        var fight = follower.camSetter.Single(s => s.cam == Cams.FightCam).camvirtual!;
        brain.DefaultBlend = 0.7f;
        follower.SetCam(Cams.BossCam);
        // The chosen camera has priority 25 and the other 0; an ordinary switch leaves the blend
        // time alone.
        Assert.Equal((25, 0, 0.7f), (boss.Priority, fight.Priority, brain.DefaultBlend));
        follower.SetCam(Cams.FightCam, instantBlend: true);
        follower.SetCam(Cams.BossCam);
        // The instant switch has set DefaultBlend to 0, and the ordinary one after it does not
        // bring 0.7 back. Whoever wants a flight again has to set the time first, as the tests
        // below do.
        Assert.Equal((25, 0, 0f), (boss.Priority, fight.Priority, brain.DefaultBlend));
        follower.DisableCam(Cams.BossCam);
        Assert.Equal(0, boss.Priority);
        // Order sorts the list but keeps doubles, so this holds only if each view has exactly one
        // entry.
        Assert.Equal(Enum.GetValues<Cams>(), follower.camSetter.Select(s => s.cam).Order());
    }

    [Fact]
    public void On_the_way_to_the_boss_the_fighter_stays_in_the_picture()
    {
        var follower = CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        follower.SetCam(Cams.Cam1_RingCam);
        Loop.Run(1f);
        brain.DefaultBlend = 0.35f;
        follower.SetCam(Cams.BossCam);
        // 25 frames are about 0.42 seconds, a little more than the blend of 0.35, so the whole
        // flight is watched.
        for (var frame = 0; frame < 25; frame++)
        {
            Loop.Run(1f / 60f);
            // The place one unit above the origin as the camera sees it: less the camera's
            // position, then turned back by its rotation. Divided by depth and half height, its
            // distance from the middle is 1 at the upper edge, so 0.3 keeps it well inside.
            var seen = Vector3.Transform(Vector3.UnitY - brain.View.Position, Quaternion.Conjugate(brain.View.Rotation));
            var fromMiddle = new Vector2(seen.X, seen.Y).Length() / (seen.Z * brain.View.HalfHeight);
            Assert.InRange(fromMiddle, 0f, 0.3f);
        }
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(1920f, 1080f)]
    public void On_each_flight_the_fighter_only_grows_or_only_shrinks(float width, float height)
    {
        UiSystem.Resize(width, height);
        var follower = CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        follower.SetCam(Cams.Cam2_RingCam, instantBlend: true);
        Loop.Run(0.1f);
        foreach (var view in (Cams[])[Cams.Cam1_RingCam, Cams.Cam3_RingCam, Cams.BossCam, Cams.Cam1_RingCam, Cams.RingShow, Cams.Cam2_RingCam,
            Cams.InventoryCam, Cams.PetCam, Cams.Cam2_RingCam])
        {
            // The instant switch above left this at 0, and without a blend time there would be no
            // flight to measure.
            brain.DefaultBlend = 0.7f;
            follower.SetCam(view);
            List<float> sizes = [Size()];
            // 45 frames last 0.75 seconds, just longer than the blend, so the last size is that of
            // the view at rest.
            for (var frame = 0; frame < 45; frame++)
            {
                Loop.Run(1f / 60f);
                sizes.Add(Size());
            }
            var way = MathF.Sign(sizes[^1] - sizes[0]);
            // The logarithm treats growing and shrinking alike: from 1 to 1.05 gives 0.049, and
            // from 1 to 0.95, with way at -1, gives 0.051. Steps backward may reach 0.2 percent,
            // which lets rounding pass, and more than 0.1 in one frame counts as a jump.
            Assert.All(sizes.Zip(sizes.Skip(1)), step => Assert.InRange(way * MathF.Log(step.Second / step.First), -0.002f, 0.1f));
        }

        // Apparent height falls with depth and with the width of the view, hence one over their
        // product.
        float Size() => 1f / (Vector3.Transform(Vector3.UnitY - brain.View.Position, Quaternion.Conjugate(brain.View.Rotation)).Z * brain.View.HalfHeight);
    }

    [Fact]
    public void A_flight_that_another_cuts_short_does_not_stop_in_mid_air()
    {
        var follower = CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        follower.SetCam(Cams.Cam2_RingCam, instantBlend: true);
        Loop.Run(0.1f);
        brain.DefaultBlend = 1f;
        follower.SetCam(Cams.Cam1_RingCam);
        // Less than half of the one-second flight, so the next switch comes while the camera is
        // moving.
        Loop.Run(0.4f);
        var pace = Step();
        follower.SetCam(Cams.Cam3_RingCam);
        // The first frame after the new switch must cover 80 to 120 percent of the way of the
        // frame before it; a flight that started from rest would fall below that.
        Assert.InRange(Step() / pace, 0.8f, 1.2f);

        float Step()
        {
            var before = brain.View.Position;
            Loop.Run(1f / 60f);
            return Vector3.Distance(before, brain.View.Position);
        }
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(1280f, 720f)]
    public void Outside_the_fight_the_fighter_is_shown_whole_however_large_he_has_grown(float width, float height)
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetExtraArmPowerLevel(9));
        UiSystem.Resize(width, height);
        var fighter = PlayerBehaviour.Instance!.Transform;
        // Makes sure that he has really grown, as the views below would prove little with a
        // fighter of common size.
        Assert.Equal(1.9f * Rigs.Fighter.Scale, fighter.LocalScale.Y, 0.001f);
        foreach (var view in (Cams[])[Cams.Cam2_RingCam, Cams.Cam3_RingCam, Cams.InventoryCam, Cams.PetCam])
        {
            CamFollower.Instance!.SetCam(view, instantBlend: true);
            Loop.Run(0.5f);
            // The height is multiplied by his scale, so the point stays at the top of his head
            // however large he is. Half the window's height is its upper edge.
            var head = UiSystem.WorldToCanvas(fighter.Position + Vector3.UnitY * (2.3f * fighter.LocalScale.Y))!.Value;
            Assert.True(head.Y < UiSystem.FullSize.Y * 0.5f, $"{view} cuts his head off.");
        }
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(400f, 700f)]
    public void The_stars_over_the_ring_leave_the_face_of_a_grown_fighter_free(float width, float height)
    {
        using var game = new PlayedGame(static () =>
        {
            SaveLoadManager.SetChapter(Unlocks.Ring);
            SaveLoadManager.SetExtraArmPowerLevel(9);
        });
        UiSystem.Resize(width, height);
        InGameUIMenuController.instance!.SelectMenu(InGameUIMenuController.RingUpgradeMenuIndex);
        Loop.Run(1f);
        var fighter = PlayerBehaviour.Instance!.Transform;
        var forehead = UiSystem.WorldToCanvas(fighter.Position + Vector3.UnitY * (2f * fighter.LocalScale.Y))!.Value;
        // With y upward, Min.Y is the lower edge of the stars, and the forehead has to lie below
        // it.
        Assert.True(forehead.Y < Scene.FindObject("Stars")!.Get<UiNode>()!.CanvasRect.Min.Y);
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(900f, 1600f)]
    public void However_he_fell_the_head_of_a_beaten_fighter_lies_free_between_the_stage_and_the_rewards(float width, float height)
    {
        using var game = new PlayedGame();
        UiSystem.Resize(width, height);
        game.Lose();
        Loop.Run(1f);
        var stage = Scene.FindObject("StagePlace")!.Get<UiNode>()!.CanvasRect;
        var rewards = game.Screen.failRewards!.Get<UiNode>()!.CanvasRect;
        var body = PlayerBehaviour.Instance!.Object.GetInChildren<Figure>()!;
        foreach (var fall in Falls)
        {
            PlayerBehaviour.Instance.animator[0].SetTrigger(fall);
            // Three seconds let the fall play out before the head is looked for.
            Loop.Run(3f);
            foreach (var part in (float[])[0f, 0.6f]) // from chin to crown
            {
                var seen = UiSystem.WorldToCanvas(body.PointOn(Bone.Head, body.Skeleton.Neck + Vector3.UnitY * part))!.Value;
                // Below the lower edge of the stage and above the upper edge of the rewards.
                Assert.True(seen.Y < stage.Min.Y && seen.Y > rewards.Max.Y, $"{fall} hides his head.");
            }
        }
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(900f, 1600f)]
    [InlineData(1280f, 720f)]
    public void A_lost_duel_shows_both_and_all_of_the_loser(float width, float height)
    {
        using var game = new PlayedGame();
        UiSystem.Resize(width, height);
        Scene.Load(DungeonTable.Duel);
        Loop.Run(1f);
        game.RunUntil(static () => InGameUI.instance is { levelStarted: true });
        HpBehaviour.Instance!.SetHpValue(1e6f, null);
        var result = Scene.Find<FailPanel>()!.panel;
        // The panel has to be open before anything is measured, because its body is one of the
        // things that may cover the fighters.
        game.RunUntil(() => result.IsOpen);
        var figures = Scene.ComponentsOf<Figure>().Cast<Figure>().Where(static f => f.IsActiveAndEnabled).ToList();
        // Guards the loop below: with one figure missing it would check less and still pass.
        Assert.Equal(2, figures.Count);
        foreach (var fall in Falls)
        {
            PlayerBehaviour.Instance!.animator[0].SetTrigger(fall);
            Loop.Run(3f);
            foreach (var body in figures)
            {
                // Crown and ankle stand for the whole body, for the winner as well as for the
                // loser.
                AssertSeen(body.PointOn(Bone.Head, body.Skeleton.Neck + Vector3.UnitY * 0.6f));
                AssertSeen(body.PointOn(Bone.Shin(0), body.Skeleton.Ankle));
            }
        }

        void AssertSeen(Vector3 place)
        {
            var seen = UiSystem.WorldToCanvas(place)!.Value;
            var half = UiSystem.FullSize * 0.5f;
            // Inside the window is not enough: a point behind the result panel lies there too and
            // could not be seen.
            Assert.True(new UiRect(-half, half).Contains(seen) && !result.Body.CanvasRect.Contains(seen), $"{seen}");
        }
    }

    [Fact]
    public void The_clouds_round_the_talents_fill_the_widest_window()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetTalentMenuUnlocked());
        UiSystem.Resize(3840f, 1080f);
        InGameUIMenuController.instance!.OpenTalentMenu();
        Loop.Run(1f);
        var clouds = Scene.Find<FogBank>()!;
        foreach (var corner in (Vector2[])[new(-0.5f), new(0.5f), new(0.5f, -0.5f), new(-0.5f, 0.5f)])
        {
            var (from, way) = UiSystem.CanvasToRay(UiSystem.FullSize * corner);
            // Follows the ray through a corner to the height of the clouds: from 10 down to 0 with
            // a slope of -0.5 takes 20 lengths of way. Less the middle of the clouds, the result
            // can be held against half their size.
            var seen = from + way * ((clouds.Transform.Position.Y - from.Y) / way.Y) - clouds.Transform.Position;
            Assert.True(MathF.Abs(seen.X) < clouds.Size.X * 0.5f && MathF.Abs(seen.Z) < clouds.Size.Y * 0.5f, $"{corner} shows {seen}.");
        }
    }

    [Theory]
    [InlineData(0.1f)] // before the camera has come closer
    [InlineData(0.7f)]
    public void Whoever_goes_on_while_new_arms_are_shown_sees_where_he_went(float after)
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(6));
        CurrenciesHandler.GetInstance()!.UpdateCurrency(1_000_000L, CurrencyTypes.Coins);
        var (cameras, brain, menu) = (CamFollower.Instance!, Scene.Find<CameraBrain>()!, InGameUIMenuController.instance!);
        // Some views have a free camera instead of a virtual one, so that is compared where
        // camvirtual is null.
        Cams Seen() => cameras.camSetter.Single(s => (s.camvirtual ?? s.freeLook) == brain.Live).cam;

        Buy();
        Loop.Run(0.7f);
        Assert.Equal(Cams.Cam3_RingCam, Seen());
        // By 2.7 seconds after the purchase the view has gone back by itself. This return must not
        // come through when the player has moved on meanwhile.
        Loop.Run(2f);
        Assert.Equal(Cams.Cam2_RingCam, Seen());
        // The second purchase is an arm, the third merges them, and so on.
        (Action Go, Cams Expected)[] ways =
        [
            (menu.OpenTalentMenu, Cams.TalentCam), (menu.ActivateChest, Cams.ChestCam),
            (() => menu.SelectMenu(InGameUIMenuController.RingUpgradeMenuIndex), Cams.RingShow), (game.Screen.StartLevel, Cams.Cam1_RingCam),
        ];
        foreach (var (go, expected) in ways)
        {
            menu.SelectMenu(InGameUIMenuController.FightMenuIndex);
            Buy();
            Loop.Run(after);
            go();
            Loop.Run(0.3f);
            Assert.Equal(expected, Seen());
            // A second look, in case a return left over from the purchase pulls the camera away
            // later. With 0.7 seconds of waiting it comes 3 seconds after the purchase, past the
            // time of the return seen above.
            Loop.Run(2f);
            Assert.Equal(expected, Seen());
        }

        // Asserts its own success, since a refused purchase would show no arms and leave nothing
        // to interrupt.
        static void Buy() => Assert.True(IncrementalsController.Instance!.TryPurchase(IncrementalsController.Instance.GetExtraArmId()).Success);
    }

    [Fact]
    public void A_film_does_not_make_room_for_the_page_behind_it()
    {
        UiSystem.Resize(1280f, 720f);
        CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        var page = new Framing(new Vector2(-700f, 0f), 1.2f);
        brain.PageFraming = () => page;
        Loop.Run(1f);
        Assert.Equal(page.Focus, brain.View.Focus);
        _ = new FilmStage();
        Loop.Run(0.1f);
        // The page still asks for -700, yet the focus is back in the middle while the film stage
        // exists.
        Assert.Equal(0f, brain.View.Focus.X);
    }

    [Fact]
    public void A_shake_lasts_real_time_and_a_new_one_starts_it_over()
    {
        var follower = CameraTemplate.Create();
        var camera = follower.camSetter[0].camvirtual!;
        Loop.Run(0.05f);
        Time.Scale = 0.2f;
        follower.ShakeCam(0.5f, 2f);
        Loop.Run(0.4f);
        follower.ShakeCam(0.5f, 1f);
        Loop.Run(0.4f);
        // 0.8 seconds after the first shake began its end is past, but the second has run only 0.4
        // of its 0.5 and still holds. At a time scale of 0.2, game time would have moved by just
        // 0.16.
        Assert.Equal(1f, camera.NoiseAmplitude);
        Loop.Run(0.2f);
        Assert.Equal(0f, camera.NoiseAmplitude);
    }

    [Fact]
    public void The_picture_calms_down_after_a_shake_instead_of_jumping_back()
    {
        var follower = CameraTemplate.Create();
        var brain = Scene.Find<CameraBrain>()!;
        var camera = follower.camSetter[0].camvirtual!;
        Loop.Run(0.05f);
        var rest = brain.View.Position;
        follower.ShakeCam(0.2f, 8f);
        while (camera.NoiseAmplitude > 0f) Loop.Run(1f / 60f);
        var farthest = 0f;
        // The step stands in the loop's last part, so the first distance is taken before another
        // frame runs, right when the noise has reached 0.
        for (var frame = 0; frame < 4; frame++, Loop.Run(1f / 60f)) farthest = MathF.Max(farthest, Vector3.Distance(rest, brain.View.Position));
        // The lower bound is the point: a picture already at rest here would have jumped back.
        Assert.InRange(farthest, 0.05f, 1f);
        Loop.Run(0.5f);
        Assert.Equal(rest, brain.View.Position);
    }

    [Fact]
    public void The_ring_is_circled_while_the_fight_tab_is_open()
    {
        using var world = new TestWorld();
        TestWorld.LoadSave();
        var canvas = Kit.Canvas("menu");
        var menu = canvas.Object.Add(new InGameUIMenuController { Doors = canvas.Doors(), Pages = canvas, Windows = canvas });
        var camera = new SceneObject("camera").Add<FreeLookCamera>();
        var scene = new SceneObject("scene").Add(new BaseSceneController { freeLook = camera, textChapter = new SceneObject("label").Add<Label>() });
        Assert.Equal(0, camera.Priority);
        menu.SelectMenu(InGameUIMenuController.FightMenuIndex);
        // Choosing the fight tab raises the free camera from 0 to 20 at once, without a frame in
        // between, and leaving the tab lowers it again.
        Assert.Equal(20, camera.Priority);
        menu.SelectMenu(InGameUIMenuController.PetMenuIndex);
        Assert.Equal(0, camera.Priority);
        Time.Scale = 0.2f;
        // The first second that runs since the camera was made, so all of the 6 comes from it,
        // although the camera has lost its priority by now.
        Loop.Run(1f);
        Assert.Equal(6f, camera.Horizontal, 0.01f);
        Assert.Equal("Chapter 1", scene.textChapter!.Text);
    }
}
