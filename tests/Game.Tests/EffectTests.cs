/*
 * Tests the feedback of a fight: haptic pulses, particle effects, damage numbers, dropped chests
 * and thrown cards. Start builds a bare scene with the currency handler, the game manager and the
 * FxManager; then Loop.Run lets time pass and the test looks at the scene or the save. Chests are
 * followed in two stages, pending while they fly and counted in the save once they arrive or are
 * cut short.
 */
namespace Korvane.Tests;

public sealed class EffectTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly List<Haptic> _pulses = [];

    /// <summary>
    /// Haptics.Played is static, so the handler is taken off again in Dispose; the removal works
    /// because two delegates to the same method of the same list are equal.
    /// </summary>
    public EffectTests() => Haptics.Played += _pulses.Add;

    public void Dispose()
    {
        Haptics.Played -= _pulses.Add;
        _world.Dispose();
    }

    private static FxManager Start()
    {
        TestWorld.LoadSave();
        new SceneObject("Currencies").Add<CurrenciesHandler>().targetPosTowerKing = new SceneObject("fighter").Transform;
        new SceneObject("game").Add<GameManager>();
        return new SceneObject("effects").Add<FxManager>();
    }

    [Fact]
    public void Soft_pulses_keep_a_distance_and_the_first_is_dropped()
    {
        var fx = Start();
        fx.PlaySoftHaptic();
        Assert.Empty(_pulses);
        Loop.Run(0.15f);
        fx.PlaySoftHaptic();
        Loop.Run(0.05f);
        fx.PlaySoftHaptic();
        // The first pulse, right after the start, was dropped; the one at 0.15 s is played, and
        // the one 0.05 s later comes too soon.
        Assert.Single(_pulses);
        Loop.Run(0.2f);
        fx.PlayMediumHaptic();
        Assert.Equal([Haptic.SoftImpact, Haptic.MediumImpact], _pulses);

        // With game time standing still, the second call is too close and the third, 0.06 s on, is
        // played, so this distance runs on unscaled time. That makes two more pulses, four in all.
        Time.Scale = 0f;
        fx.PlayCurrencyArrivalHaptic();
        fx.PlayCurrencyArrivalHaptic();
        Loop.Run(0.06f);
        fx.PlayCurrencyArrivalHaptic();
        Assert.Equal(4, _pulses.Count);
    }

    [Fact]
    public void Effects_take_turns()
    {
        var ring = new ParticleRing(new SceneObject("ring").Transform, "effect", [new ParticleSpec { Burst = 1 }], 2);
        for (var i = 1; i <= 3; i++) ring.Play(new Vector3(i, 0f, 0f));
        // The ring holds two systems, so the third effect takes over the first one, which moves
        // from 1 to 3.
        Assert.Equal([3f, 2f], Scene.ComponentsOf<ParticleSystem>().Select(s => s.Transform.Position.X));
    }

    [Fact]
    public void Numbers_cover_neither_the_interface_nor_each_other()
    {
        var fx = Start();
        new SceneObject("rig").Add(new CameraBrain { DefaultBlend = 0f });
        new SceneObject("camera").Add(new VirtualCamera { Priority = 1 }).Transform.Position = Vector3.Zero;
        var bar = new SceneObject("canvas").Add(new Canvas()).Child("bar", new UiNode { Size = new Vector2(900f, 160f) });
        Loop.Run(0.1f);
        var victim = new Vector3(0f, 0f, 16f);
        // Puts the bar right where the numbers appear, 2.2 above the victim, so they have to give
        // way.
        bar.Position = UiSystem.WorldToCanvas(victim + Vector3.UnitY * 2.2f)!.Value;
        fx.KeepFree(bar);
        Loop.Run(0.02f);
        var seen = 0;
        for (var i = 0; i < 200; i++)
        {
            if (i % 6 == 0) fx.WriteEnemyTextDamage(2600f, victim, isCrit: i % 12 == 0);
            if (i == 100) fx.WriteDodge(victim);
            Loop.Run(1f / 60f);
            List<Label> labels = [];
            fx.Object.GetAllInChildren(labels);
            UiRect[] places = [.. labels.Where(static n => n.CanvasAlpha > 0.45f).Select(InkOf)];
            seen = Math.Max(seen, places.Length);
            Assert.DoesNotContain(places, p => p.Overlaps(bar.CanvasRect));
            for (var a = 0; a < places.Length; a++) Assert.DoesNotContain(places[(a + 1)..], p => p.Overlaps(places[a]));
        }
        // Without at least two numbers visible at once, the check for overlaps would prove
        // nothing.
        Assert.InRange(seen, 2, 8);

        static UiRect InkOf(Label label)
        {
            // The label's rectangle may be larger than its text, so the measured text size around
            // the centre is used.
            var half = label.Layout(label.LocalRect.Size).Size * 0.5f;
            return new UiRect(label.CanvasPosition - half, label.CanvasPosition + half);
        }
    }

    [Fact]
    public void A_busy_fight_makes_no_garbage_here()
    {
        var fx = Start();
        var handler = CurrenciesHandler.GetInstance()!;
        void Fight(int frames, bool isBusy)
        {
            for (var i = 0; i < frames; i++)
            {
                var at = new Vector3(i % 7 - 3, 1f, i % 5 - 2);
                if (isBusy)
                {
                    fx.EnemyTDParticle(at);
                    fx.WriteEnemyTextDamage(i, at, isCrit: i % 9 == 0);
                    fx.PlayFireExpoParticle(at);
                    if (i % 4 == 0) handler.SpawnEnemyCurrency(3f, CurrencyTypes.Coins, at, isFake: true);
                    if (i % 4 == 0) handler.SpawnEnemyCurrency(0.001f, CurrencyTypes.Cubes, at, 1);
                }
                Loop.Step(1f / 60f);
                Loop.Finish();
            }
        }

        // A first run fills pools and caches, so that the measured ones show only the steady cost.
        Fight(400, isBusy: true);
        var busy = TestWorld.LeastGarbage(() => Fight(200, isBusy: true));
        // The quiet run is subtracted to leave out the loop itself. 200 · 16 allows 16 bytes a
        // frame; the lower end is open because noise can make the difference negative.
        Assert.InRange(busy - TestWorld.LeastGarbage(() => Fight(200, isBusy: false)), long.MinValue, 200 * 16);
    }

    [Theory]
    [InlineData(true, 3, 3)]
    [InlineData(false, 3, 1)]
    [InlineData(true, 1, 1)]
    public void Chests_count_when_the_fighter_has_them(bool individually, int amount, int objects)
    {
        var fx = Start();
        // Three chests fall as three objects or as one that stands for all; the amount in the save
        // is three both ways.
        fx.ChestDropAtPosition(new Vector3(1f, 1f, 1f), ChestTypes.skull, amount, bypassChestUnlock: true, spawnIndividualDrops: individually);
        Assert.Equal(objects, Scene.ComponentsOf<DroppedPickup>().Count(p => p.Object.Name.StartsWith("chest", StringComparison.Ordinal)));
        Assert.True(fx.HasPendingChestCollections);
        Assert.Equal(0, SaveLoadManager.GetChestValue(ChestTypes.skull));
        Loop.Run(1.2f);
        Assert.False(fx.HasPendingChestCollections);
        Assert.Equal(amount, SaveLoadManager.GetChestValue(ChestTypes.skull));
    }

    [Fact]
    public void No_chest_drops_before_its_kind_is_unlocked()
    {
        var fx = Start();
        // Chapter 0 has no chests of wood yet; chapter 1 opens them but not the collectible kind.
        fx.ChestDrop(ChestTypes.wood, 1);
        Assert.False(fx.HasPendingChestCollections);
        SaveLoadManager.SetChapter(1);
        fx.ChestDrop(ChestTypes.collectible, 1);
        Assert.False(fx.HasPendingChestCollections);
        fx.ChestDrop(ChestTypes.wood, 1);
        Assert.True(fx.HasPendingChestCollections);
    }

    [Fact]
    public void A_chest_that_is_cut_short_was_won_all_the_same()
    {
        var fx = Start();
        fx.ChestDropAtPosition(Vector3.Zero, ChestTypes.wood, 2, initialDelay: 1f, bypassChestUnlock: true);
        Loop.Run(0.3f);
        // Stops during the one-second delay, before a chest has landed, and the two are credited
        // at once.
        fx.StopAllRoutines();
        Assert.False(fx.HasPendingChestCollections);
        Assert.Equal(2, SaveLoadManager.GetChestValue(ChestTypes.wood));

        fx.ChestDropAtPosition(Vector3.Zero, ChestTypes.wood, 3, bypassChestUnlock: true);
        Loop.Run(0.3f);
        Loop.Shutdown();
        TestWorld.KillAndLoadSave();
        // The two from before and these three, read from the save after a shutdown in mid-flight.
        Assert.Equal(5, SaveLoadManager.GetChestValue(ChestTypes.wood));
    }

    [Fact]
    public void The_card_key_is_for_developers()
    {
        Start();
        Loop.Run(0.1f);
        PressN();
        Assert.Null(Scene.Find<SkillCardPrize>());
        Developer.IsOn = true;
        try
        {
            PressN();
            Assert.NotNull(Scene.Find<SkillCardPrize>());
        }
        finally
        {
            Developer.IsOn = false;
        }

        static void PressN()
        {
            Keys.Set(Key.N, true);
            Loop.Run(0.01f);
            Keys.Set(Key.N, false);
            Keys.EndFrame();
        }
    }

    [Fact]
    public void A_thrown_card_lands_near_the_fighter_before_it_is_taken()
    {
        var fx = Start();
        fx.CreateSkillUpgradeCard(new Vector3(0f, 0.25f, 3f));
        var card = Scene.Find<SkillCardPrize>()!;
        var highest = 0f;
        // 105 frames are 1.75 s, by which time the card has passed the top of its arc and come
        // down low, but still exists.
        for (var i = 0; i < 105; i++)
        {
            Loop.Run(1f / 60f);
            highest = Math.Max(highest, card.Transform.Position.Y);
        }
        Assert.InRange(highest, 3f, 7f);
        Assert.InRange(card.Transform.Position.Y, -0.2f, 3f);
        Loop.Run(1.5f);
        Assert.True(card.IsDestroyed);
    }
}
