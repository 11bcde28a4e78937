/*
 * Tests the general helpers: object pools, singletons, stored lists, tweens, toasts, and
 * extensions for arrays, vectors, colours, texts and scene objects. Each test gets its own
 * TestWorld, and Loop.Run moves time forward in it. Destroyed objects, tweens and timed releases
 * take effect only while the loop runs, so many checks follow a short run. Some tests set
 * Time.Scale to 0 to tell game time from real time.
 */
namespace Korvane.Tests;

public sealed class HelperTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private sealed class Ball : Component;
    /// <summary>
    /// Gives itself back whenever the pool asks, so it is never busy. The cast goes through
    /// Component because the compiler knows no relation between T and this class; a pool of another
    /// type would make it throw.
    /// </summary>
    private sealed class Boomerang : Component, IPooledObject
    {
        public void CheckAvailable<T>(Pool<T> pool) where T : Component => pool.SetObjectAvailable((T)(Component)this);
    }

    private sealed class OnePanel : Singleton<OnePanel>;
    private sealed class OneShop : PersistentSingleton<OneShop>;

    [Fact]
    public void A_pool_hands_out_the_first_free_object()
    {
        // Objects become free again 1.5 seconds after they were handed out, unless
        // SetObjectAvailable returns them earlier.
        var pool = new Pool<Ball>(() => new SceneObject("ball").Add<Ball>(), workAccordingToTime: true, busyDuration: 1.5f);
        var (first, second) = (pool.GetAvailableObject()!, pool.GetAvailableObject()!);
        Assert.NotSame(first, second);
        pool.SetObjectAvailable(second);
        Assert.Same(second, pool.GetAvailableObject());
        Time.Scale = 0f;
        Loop.Run(3f);
        // Busy time is game time: three seconds at scale 0 free nothing, so the pool builds a
        // third object. After 1.6 seconds at scale 1 all are free, and the search in order finds
        // the first.
        Assert.NotSame(first, pool.GetAvailableObject());
        Time.Scale = 1f;
        Loop.Run(1.6f);
        Assert.Same(first, pool.GetAvailableObject());
        Assert.Throws<ArgumentOutOfRangeException>(() => pool.SetObjectAvailable(new SceneObject("other").Add<Ball>()));

        // The pool must pass over a destroyed object instead of handing it out.
        first.Object.Destroy();
        Loop.Run(0.1f);
        pool.SetObjectAvailable(second);
        Assert.Same(second, pool.GetAvailableObject());
        pool.Dispose();
        Loop.Run(0.1f);
        Assert.True(second.IsDestroyed);

        var returning = new Pool<Boomerang>(() => new SceneObject("boomerang").Add<Boomerang>());
        Assert.Same(returning.GetAvailableObject(), returning.GetAvailableObject());
        // Without a factory an empty pool has nothing to give and returns null.
        Assert.Null(new Pool<Ball>().GetAvailableObject());
    }

    [Fact]
    public void Only_one_of_a_kind_stays_and_only_the_persistent_one_survives_a_scene()
    {
        void Build()
        {
            new SceneObject("panel").Add<OnePanel>();
            var parent = new SceneObject("parent").Transform;
            // The shop stands at its parent's place, so its position after losing the parent shows
            // that detaching keeps the world position.
            parent.Position = Vector3.UnitX;
            new SceneObject("shop", parent).Add<OneShop>();
        }
        Scene.Define("first", Build);
        Scene.Define("second", Build);
        Scene.Load("first");
        Loop.Run(0.1f);
        var (panel, shop) = (OnePanel.Instance!, OneShop.Instance!);
        Assert.Null(shop.Transform.Parent);
        Assert.Equal(Vector3.UnitX, shop.Transform.Position);
        // Instance keeps the earlier panel at once, while the surplus copy is gone only after the
        // loop has run.
        var copy = new SceneObject("copy").Add<OnePanel>();
        Assert.Same(panel, OnePanel.Instance);
        Loop.Run(0.1f);
        Assert.True(copy.IsDestroyed);

        Scene.Load("second");
        Loop.Run(0.1f);
        // The second scene builds its own shop, which must give way to the surviving one; the
        // panel belongs to its scene and is new.
        Assert.Same(shop, OneShop.Instance);
        Assert.NotSame(panel, OnePanel.Instance);
        Assert.Single(Scene.ComponentsOf<OneShop>());
        Loop.Shutdown();
        Assert.Null(OneShop.Instance);
    }

    [Fact]
    public void A_list_is_stored_whole_in_its_form()
    {
        TestWorld.LoadSave();
        var list = new SerializedList<int>([5, -1]);
        list.Add(0);
        list.Save("cards");
        // Pins the exact stored text, since lists saved in this form must stay readable.
        Assert.Equal("{\"list\":[5,-1,0]}", SavePrefs.GetString("cards"));
        // Loading a missing key empties the list instead of keeping its old items.
        list.Load("nothing");
        Assert.Equal(0, list.Count);
        list.Load("cards");
        Assert.Equal([5, -1, 0], (List<int>)list);
        SerializedList<int>.LoadStatic(out var copy, "cards");
        Assert.Equal(-1, copy[1]);
        SavePrefs.SetString("cards", "[1]");
        // Text in another form throws, and the stored value stays as it was.
        Assert.ThrowsAny<Exception>(() => list.Load("cards"));
        Assert.Equal("[1]", SavePrefs.GetString("cards"));
    }

    [Fact]
    public void A_tween_starts_at_once_repeats_from_its_start_and_ends_on_its_target()
    {
        var o = new SceneObject("o").Transform;
        var done = 0;
        // A loop of 2 means two passes in all. After 1.1 seconds the second pass has just begun
        // again near 0, and after 2.3 seconds the target is reached exactly, with a single
        // completion call.
        o.AsyncMove(Vector3.UnitX * 10f, 1f, new AsyncEffector(LerpCurves.Lineer, loop: 2, onComplete: () => done++));
        Loop.Run(0.5f);
        Assert.Equal(5f, o.Position.X, 0.2f);
        Loop.Run(0.6f);
        Assert.InRange(o.Position.X, 0f, 2f);
        Assert.Equal(0, done);
        Loop.Run(1.2f);
        Assert.Equal((10f, 1), (o.Position.X, done));

        // Swells to twice its size and shrinks below its own on the way back to it.
        var sizes = new List<float>();
        o.AsyncScale(new Vector3(2f), 0.35f, new AsyncEffector(LerpCurves.PopUp));
        // Takes 30 samples at 60 per second, which is longer than the 0.35 seconds of the tween,
        // so the last sample must be exactly the starting size. The extremes get a tolerance
        // because the frames may miss the peaks.
        for (var i = 0; i < 30; i++, Loop.Run(1f / 60f)) sizes.Add(o.LocalScale.X);
        Assert.Equal((2.02f, 0.69f, 1f), (sizes.Max(), sizes.Min(), sizes[^1]), (a, b) =>
            MathF.Abs(a.Item1 - b.Item1) < 0.03f && MathF.Abs(a.Item2 - b.Item2) < 0.03f && a.Item3 == b.Item3);
    }

    [Fact]
    public void A_tween_waits_in_real_time_stops_when_told_and_dies_with_its_target()
    {
        var value = -1f;
        Time.Scale = 0f;
        // The delay runs in real time and ends even at scale 0, but the movement itself uses game
        // time. After 1.1 seconds the callback has therefore reported only the start value 0.
        var endless = AsyncVirtual.Float(0f, 1f, 0.5f, v => value = v, new AsyncEffector(LerpCurves.XSquared, delay: 1f, loop: -1));
        Loop.Run(0.9f);
        Assert.Equal(-1f, value);
        Loop.Run(0.2f);
        Assert.Equal(0f, value);
        Time.Scale = 1f;
        Loop.Run(0.25f);
        // Halfway through the pass this curve is already above 0.95, where a plain square would
        // give 0.25.
        Assert.True(value > 0.95f);
        AsyncVirtual.KillAsync(endless);
        // A value no pass can produce, so any call after the kill would show.
        value = -1f;
        Loop.Run(1f);
        Assert.Equal(-1f, value);

        var o = new SceneObject("o");
        var done = false;
        // The target dies before the first frame, and its completion must not be called.
        o.Transform.AsyncMove(Vector3.One, 0.5f, new AsyncEffector(onComplete: () => done = true));
        o.Destroy();
        Loop.Run(1f);
        Assert.False(done);
    }

    [Fact]
    public void A_shake_settles_where_it_began()
    {
        var o = new SceneObject("o").Transform;
        o.Position = new Vector3(3f, 0f, 0f);
        var done = false;
        var farthest = 0f;
        o.AsyncShake(0.5f, 10f, 1f, effector: new AsyncEffector(onComplete: () => done = true));
        // Runs 0.75 seconds, longer than the 0.5 of the shake, because it still has to settle back
        // before it completes. The final position must match the start exactly.
        for (var i = 0; i < 45; i++, Loop.Run(1f / 60f)) farthest = Math.Max(farthest, Vector3.Distance(o.Position, new Vector3(3f, 0f, 0f)));
        Assert.True(done);
        done = false;
        new SceneObject("gone").Transform.AsyncShake(0.5f, 10f, 1f, effector: new AsyncEffector(onComplete: () => done = true));
        // The shaking is over at 0.5 seconds, so the object is destroyed while it settles; even
        // then completion must not be called.
        Loop.Run(0.52f); // it settles
        Scene.FindObject("gone")!.Destroy();
        Loop.Run(0.5f);
        Assert.False(done);
        Assert.InRange(farthest, 0.3f, 1.6f);
        Assert.Equal(new Vector3(3f, 0f, 0f), o.Position);
    }

    [Fact]
    public void Toasts_share_their_objects_and_leave_after_their_time()
    {
        var toasts = ToastCanvas.Build();
        ToastMessages.instance!.LoadToast("one", toastType.red);
        ToastMessages.instance.LoadToast("two", toastType.red);
        ToastMessages.instance.LoadToast("none", toastType.none);
        // The newest toast stands first, and the type none shows nothing.
        Assert.Equal(["two", "one"], Shown());
        Loop.Run(1f);
        toasts.LoadToast("one", toastType.red); // tapped again: it stays longer instead of standing there twice
        // At 2.6 seconds "two" has left, but "one" was renewed 1.6 seconds ago and stays; one
        // second later it goes as well.
        Loop.Run(1.6f);
        Assert.Equal(["one"], Shown());
        Loop.Run(1f);
        Assert.Empty(Shown());
        toasts.LoadToast("three", toastType.red);
        Assert.Single(Shown(), "three");
        // The third toast reuses an object that an earlier one has left, so there are still only
        // two.
        Assert.Equal(2, toasts.Transform.ChildCount);

        var newer = ToastCanvas.Build();
        Loop.Run(0.1f);
        // Here the newer canvas takes over the instance, unlike the singletons above, where the
        // earlier one stays.
        Assert.Same(newer, ToastMessages.instance);

        List<string> Shown() => [.. Enumerable.Range(0, toasts.Transform.ChildCount).Select(i => toasts.Transform.Child(i).Object)
            .Where(o => o.ActiveSelf).Select(o => o.Get<ToastWriter>()!.textToast.Text)];
    }

    [Fact]
    public void Arrays_grow_and_shrink_at_a_place()
    {
        int[] array = [1, 2];
        // An index puts the item at that place, and without one it goes to the end: [9, 1, 2],
        // then [9, 1, 2, 8].
        ArrayExtensions.Add(ref array, 9, 0);
        ArrayExtensions.Add(ref array, 8);
        Assert.Equal([9, 1, 2, 8], array);
        // Places outside the array are moved to its nearest end: index 1 leaves [9, 2, 8], 7 takes
        // the last and leaves [9, 2], and -1 takes the first and leaves [2].
        ArrayExtensions.Remove(ref array, 1);
        ArrayExtensions.Remove(ref array, 7);
        ArrayExtensions.Remove(ref array, -1);
        Assert.Equal([2], array);
        ArrayExtensions.Remove(ref array, 5);
        Assert.Empty(array);
        // An empty array yields the default value instead of throwing. The argument 2 below is the
        // lowest index that may be drawn.
        Assert.Equal(0, array.GetRandomElement());
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(((int[])[0, 1, 2, 3, 4]).GetRandomElement(2), 2, 4));
    }

    [Fact]
    public void Points_and_areas()
    {
        var (rightTop, leftBottom) = (new Vector3(2f, 0f, 3f), new Vector3(-1f, 0f, -1f));
        // Height is ignored and the borders belong to the area: this point is on a corner, 50
        // units up.
        Assert.True(new Vector3(2f, 50f, -1f).IsInArea(rightTop, leftBottom));
        Assert.False(new Vector3(2.1f, 0f, 0f).IsInArea(rightTop, leftBottom));
        foreach (var (point, inside) in ((Vector2, bool)[])[(new(0.2f, 0.2f), true), (new(0.8f, 0.8f), false), (new(-0.1f, 0.2f), false)])
        {
            // Both orders of the corners are tried, as the result must not depend on the winding.
            Assert.Equal(inside, point.IsInTriangle(Vector2.Zero, Vector2.UnitX, Vector2.UnitY));
            Assert.Equal(inside, point.IsInTriangle(Vector2.Zero, Vector2.UnitY, Vector2.UnitX));
        }
        // The parameter stops at 1, so 1.5 gives the end point and not one beyond it.
        Assert.Equal(Vector3.One, VectorExtensions.GetBezierPoint(Vector3.Zero, Vector3.One, Vector3.UnitY, 1.5f));
        Assert.Equal(5f, new Vector3(3f, 100f, 4f).Distance2D(Vector3.Zero));

        (object Expected, object Is)[] cases =
        [
            (new Vector3(1f, 9f, 3f), new Vector3(1f, 2f, 3f).SetY(9f)),
            (new Vector2(0f, -1f), new Vector2(5f, 0f).GetPerpendicular()),
            (Vector2.Zero, Vector2.Zero.GetPerpendicular()),
            (UiSystem.FullSize * 0.5f, Vector2.One.ViewPortToCanvasPoint()),
            (new Vector2(0.5f), Vector2.Zero.CanvasToViewPort()),
            (new Vector2(0.25f, 0.75f), new Vector2(0.25f, 0.75f).ViewPortToCanvasPoint().CanvasToViewPort()),
            (Vector2.Zero, (UiSystem.WindowSize * 0.5f).ScreenToCanvasPoint()),
            (new Vector3(0f, 0f, 7f), Vector2.Zero.CanvasToWorldPoint(7f)), // no camera looks from the origin
            (new Colour(1f, 0f, 0f, 0.5f), new Colour(0f, 1f, 0f, 0.5f).ChangeColorExceptA(0xFF0000)),
            (new Colour(1f, 1f, 1f, 0.25f), Colour.White.SetA(0.25f)),
        ];
        // The canvas has its origin in the middle, so viewport (1, 1) is half its size. A
        // perpendicular has length 1, except that the zero vector stays zero.
        Assert.All(cases, c => Assert.Equal(c.Expected, c.Is));
    }

    [Fact]
    public void Parts_take_a_colour_alone_or_together()
    {
        Model[] parts = [new(), new()];
        // The index restricts the change to one part; the blend below, given none, moves each part
        // halfway from its own colour to black.
        parts.ChangeColor(0xFF0000, 1);
        Assert.Equal([Colour.White, 0xFF0000], parts.Select(p => p.Tint));
        parts.ColorLerp(0x000000, 0.5f);
        Assert.Equal([new(0.5f, 0.5f, 0.5f), new(0.5f, 0f, 0f)], parts.Select(p => p.Tint));
    }

    [Theory]
    [InlineData("")]
    [InlineData("gold")] // could be an encrypted text by its letters
    [InlineData("5 coins, 漢")]
    public void Hidden_texts_come_back_and_plain_ones_stay(string text)
    {
        Assert.NotEqual(text, text.Encrypt());
        Assert.Equal(text, text.Encrypt().Decrypt());
        // Decrypt must recognise text that was never encrypted and return it unchanged.
        Assert.Equal(text, text.Decrypt());
    }

    [Fact]
    public void Late_changes_need_their_owner_and_cleared_children_leave_at_once()
    {
        var (owner, target) = (new SceneObject("owner"), new SceneObject("target"));
        var ball = owner.Add<Ball>();
        // The delayed change belongs to the ball, whose object is switched off before the 0.5
        // seconds are over, so the target stays active.
        target.SetActive(false, ball, 0.5f);
        owner.SetActive(false);
        Loop.Run(1f);
        Assert.True(target.ActiveSelf);

        for (var i = 0; i < 5; i++) new SceneObject("child" + i, target.Transform);
        // The argument is the last index to remove: children 0 to 2 go and two remain. No loop
        // runs in between, so they must leave the parent at once.
        target.Transform.ClearChildren(2);
        Assert.Equal(["child3", "child4"], [target.Transform.Child(0).Object.Name, target.Transform.Child(1).Object.Name]);
    }
}
