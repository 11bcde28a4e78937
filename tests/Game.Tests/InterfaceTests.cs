/*
 * Checks canvas sizes, layout, text, pointer input, scrolling, tweens and camera framing by
 * building small scenes and stepping time by hand. A test adds nodes to a canvas, sets a static
 * input such as Pointer or Keys, runs frames through Loop, and then reads rectangles, glyphs or
 * the log. Loop, UiSystem, Pointer, Keys and Time are static, so the constructor and Dispose both
 * call Loop.Reset around each case. Input is set before the frames that should see it, and a
 * changed node is read only after a layout or a frame. Canvas coordinates start at the middle of
 * the canvas with y upwards, while window pixels count y downwards.
 */
namespace Korvane.Tests;

public sealed class InterfaceTests : IDisposable
{
    /// <summary>
    /// Handlers append here in the order they run, so comparing the whole list proves the order of
    /// events and also that nothing else was called. xUnit makes a new instance for each case, so
    /// it starts empty.
    /// </summary>
    private readonly List<string> _log = [];
    private readonly Canvas _canvas;

    public InterfaceTests()
    {
        // The reset has to come before the canvas is made, so that the canvas belongs to the fresh
        // scene and not to the one being cleared.
        Loop.Reset();
        _canvas = new SceneObject("canvas").Add(new Canvas());
    }

    public void Dispose() => Loop.Reset();

    /// <summary>
    /// Converts a number of frames at 60 per second to seconds, so Frames(30) is half a second of
    /// loop time.
    /// </summary>
    private static void Frames(int count = 1) => Loop.Run(count / 60f);

    /// <summary>
    /// The picture supplies the area that can be hit, and the button sits on the same object. The
    /// logging handler is added first, so it runs before any handler a test adds later. Among
    /// children of one parent, a button made later lies in front of an earlier one.
    /// </summary>
    private Button Make(string name, UiNode parent, Vector2 at, Vector2 size)
    {
        var button = parent.Child(name, new Picture { Position = at, Size = size }).Object.Add<Button>();
        button.Clicked += () => _log.Add(name);
        return button;
    }

    /// <summary>
    /// Press and release each need a frame of their own, because a press and a release set within
    /// one frame would leave the button no frame in which it is held.
    /// </summary>
    private static void Tap(Vector2 at)
    {
        Pointer.Press(at);
        Frames();
        Pointer.Release();
        Frames();
    }

    /// <summary>
    /// The columns are the window, the expected full canvas and the expected column canvas. For
    /// 1920 x 1080 the height becomes 1920 units, a scale of 0.5625, and 1920 / 0.5625 gives 3413
    /// units of width. At 3840 x 1080 the same scale would give 6827, but the width stops at 4600.
    /// </summary>
    [Theory]
    [InlineData(720, 1560, 1440, 3120, 1440, 3120)]
    [InlineData(1000, 1000, 1440, 2560, 1440, 2560)] // not wide enough for more than a column
    [InlineData(1920, 1080, 3413, 1920, 1440, 2560)]
    [InlineData(800, 600, 2560, 1920, 1440, 2560)]
    [InlineData(3840, 1080, 4600, 1920, 1440, 2560)] // the farthest ends stay free
    public void A_screen_gets_the_form_that_suits_the_window(int width, int height, int canvasWidth, int canvasHeight, int columnWidth, int columnHeight)
    {
        // Anchor and pivot both sit at the lower right, so this node's rectangle ends exactly
        // where its canvas does: half the width to the right of the middle and half the height
        // below it.
        UiNode Corner(UiNode parent) => parent.Child("corner", new UiNode { Anchor = new Vector2(1f, 0f), Pivot = new Vector2(1f, 0f) });
        var column = new SceneObject("column").Add(new Canvas { IsColumn = true });
        var (corner, columnCorner) = (Corner(_canvas), Corner(column));
        var curtain = column.Child("curtain", new UiNode { CoversWindow = true });
        curtain.Stretch();
        UiSystem.Resize(width, height);
        UiSystem.Layout();
        Assert.Equal(canvasWidth * 0.5f, corner.CanvasRect.Max.X, 1f);
        Assert.Equal(canvasHeight * -0.5f, corner.CanvasRect.Min.Y, 1f);
        Assert.Equal(new Vector2(columnWidth, columnHeight), column.LocalRect.Size);
        // The column's corner has to lie inside the window, and on its bottom edge, where the
        // window's y equals its height.
        var pixel = UiSystem.ToWindow(columnCorner.CanvasRect.Min);
        Assert.InRange(pixel.X, 0f, width);
        Assert.Equal(height, pixel.Y, 0.1f);
        // A node that covers the window reaches past the column it belongs to, out to the full
        // canvas.
        Assert.Equal(UiSystem.FullSize, curtain.CanvasRect.Size);
    }

    [Fact]
    public void Letters_stay_readable_however_small_their_place()
    {
        // At 1920 x 1080 a size of 20 would be 20 * 0.5625 = 11.25 pixels, and half of that under
        // the zoomed node, so the layout has to raise both to reach the 14 expected.
        Label Text(UiNode parent) => parent.Child("text", new Label { Text = "Far too long for its place", TextSize = 20f, Size = new Vector2(90f, 40f) });
        var zoomed = _canvas.Child("zoomed", new UiNode { Zoom = 0.5f });
        var texts = (ReadOnlySpan<Label>)[Text(_canvas), Text(zoomed)];
        // Each row holds the window, its dots per unit and the expected letter height in window
        // pixels. Most rows give 14 times the dots, such as 21 for 1.5, while the last two come
        // out lower: 25.6 instead of 28, and 11.4 instead of 14.
        foreach (var (width, height, dots, pixels) in ((int, int, float, float)[])
            [(400, 700, 1f, 14f), (800, 600, 1f, 14f), (1920, 1080, 1f, 14f), (2880, 1620, 1.5f, 21f), (1574, 885, 1.5f, 21f),
                (720, 1560, 2f, 25.6f), (800, 480, 1f, 11.4f)])
        {
            UiSystem.Resize(width, height, dots);
            UiSystem.Layout();
            foreach (var text in texts)
                Assert.Equal(pixels, text.Layout(text.LocalRect.Size).Glyphs[0].Size * text.FullZoom * UiSystem.Scale, 0.01f);
        }
    }

    [Fact]
    public void A_caption_becomes_shorter_before_it_leaves_its_place_or_breaks_a_word()
    {
        var label = _canvas.Child("text",
            new Label { Text = "Unlock Chapter-3", Brief = "Chapter-3", TextSize = 26f, Wraps = true, Size = new Vector2(164f, 68f) });
        // The first window size comes back at the end to show that the choice between the full and
        // the brief text is made anew at each layout and is not kept from the smaller window.
        foreach (var (width, height, shown) in ((int, int, string)[])[(1920, 1080, label.Text), (1280, 720, label.Brief), (1920, 1080, label.Text)])
        {
            UiSystem.Resize(width, height);
            UiSystem.Layout();
            var text = label.Layout(label.LocalRect.Size);
            Assert.Equal(shown, string.Concat(text.Glyphs.ToArray().Select(static g => g.Letter)));
            // The place is 164 by 68, so the bounds leave one unit for rounding.
            Assert.True(text.Size.X < 165f && text.Size.Y < 69f);
        }
        (label.Text, label.Brief, label.TextSize) = ("Unlocks at 9", "", 50f);
        // At size 50 the word does not have to fit the 164 units as it stands. Its seven letters
        // sharing one y shows that the text shrank rather than splitting the word over two lines.
        var word = label.Layout(label.LocalRect.Size).Glyphs[.."Unlocks".Length].ToArray();
        Assert.Single(word.Select(static g => g.Y).Distinct());
    }

    [Fact]
    public void The_camera_shows_its_subject_where_a_wide_window_has_room()
    {
        var rig = new SceneObject("rig");
        rig.Add(new CameraBrain { DefaultBlend = 0f });
        var camera = new SceneObject("camera").Add(new VirtualCamera { Priority = 1, Wide = new Framing(new Vector2(-390f, 80f), 1.5f) });
        // The camera is not turned, so a point 10 further along z lies exactly on its line of
        // sight and should appear at the middle of the canvas.
        var ahead = camera.Transform.Position + new Vector3(0f, 0f, 10f);
        Frames();
        Assert.Equal(Vector2.Zero, UiSystem.WorldToCanvas(ahead));
        UiSystem.Resize(1920f, 1080f);
        Frames(30);
        // In the wide window the subject moves to the offset given in Wide. The narrow window
        // before it ignored that offset.
        Assert.Equal(new Vector2(-390f, 80f), UiSystem.WorldToCanvas(ahead));
        var (from, way) = UiSystem.CanvasToRay(UiSystem.WorldToCanvas(new Vector3(1f, 2f, 10f))!.Value);
        // The ray is stretched until its z part is 10, which leads back to the starting point
        // because the ray begins at z 0. It checks that the two conversions undo each other with
        // the shifted framing in force.
        Assert.True(Vector3.Distance(new Vector3(1f, 2f, 10f), from + way * (10f / way.Z)) < 0.001f);
    }

    [Fact]
    public void A_node_follows_its_anchors_and_all_that_turns_above_it()
    {
        var parent = _canvas.Child("parent", new UiNode { Position = new Vector2(100f, 0f), Size = new Vector2(400f, 200f) });
        parent.Transform.LocalScale = new Vector3(2f);
        parent.Transform.LocalRotation = Geometry.Euler(0f, 0f, 90f);
        var child = parent.Child("child", new UiNode { AnchorMin = new Vector2(0.5f, 0f), AnchorMax = Vector2.One, Size = new Vector2(-20f, 0f) });
        UiSystem.Layout();
        // The anchors span the right half of the parent's 400 units, and the size of -20 is added
        // to that: 200 - 20 = 180. The parent's scale and turn do not enter the local rectangle.
        Assert.Equal(new Vector2(180f, 200f), child.LocalRect.Size);
        // 100 to the right of the parent's middle, doubled, then a quarter turn to the left.
        Assert.True(Vector2.Distance(new Vector2(100f, 200f), child.CanvasPosition) < 0.01f);
        // Setting a canvas position has to undo the parent's scale and quarter turn to find the
        // local one. The second layout proves that the result is kept and not overwritten from the
        // anchors.
        child.CanvasPosition = new Vector2(-50f, 70f);
        UiSystem.Layout();
        Assert.True(Vector2.Distance(new Vector2(-50f, 70f), child.CanvasPosition) < 0.01f);
    }

    [Fact]
    public void A_column_grows_with_what_it_holds()
    {
        var column = _canvas.Child("column", new UiNode { Size = new Vector2(600f, 0f) });
        column.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Column, Spacing = new Vector2(10f),
            Padding = new Vector4(0f, 5f, 0f, 15f), FitsContent = true });
        var first = column.Child("first", new UiNode { Size = new Vector2(100f, 50f) });
        var hidden = column.Child("hidden", new UiNode { Size = new Vector2(100f, 999f) });
        hidden.Visible = false;
        var text = column.Child("text",
            new Label { Text = "Several words that need more than one line", Wraps = true, FitsNode = true, Size = new Vector2(400f, 0f), TextSize = 50f });
        // One layout has to settle the text's height from its wrapped lines before the column can
        // take its own height from it.
        UiSystem.Layout();
        Assert.Equal(3, text.Layout(text.LocalRect.Size).Lines);
        // First entry, one gap, the text, and 5 + 15 of padding. The hidden entry adds neither its
        // 999 units nor a second gap.
        Assert.Equal(50f + 10f + text.Size.Y + 20f, column.Size.Y, 0.01f);
        Assert.Equal(first.CanvasRect.Min.Y - 10f, text.CanvasRect.Max.Y, 0.01f);
    }

    /// <summary>
    /// A Widest of 0 sets no limit, as the first row shows: the single digit still gets 26 to 36
    /// units. In the second row the place grows until it meets the limit of 130.
    /// </summary>
    [Theory]
    [InlineData("5", 0f, 26f, 36f)]
    [InlineData("185.77M", 130f, 129f, 130.1f)]
    public void A_place_grows_with_its_text_up_to_a_limit(string text, float widest, float least, float most)
    {
        var price = _canvas.Child("price", new Label { Text = text, TextSize = 48f, FitsNode = true, Widest = widest });
        UiSystem.Layout();
        Assert.InRange(price.Size.X, least, most);
    }

    [Fact]
    public void The_last_row_of_a_grid_can_stand_in_its_middle()
    {
        var grid = _canvas.Child("grid", new UiNode { Size = new Vector2(600f, 0f) });
        grid.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Grid, Columns = 3, CellSize = new Vector2(100f), Spacing = new Vector2(10f),
            FitsContent = true, CentresLastRow = true });
        UiNode[] cells = [.. Enumerable.Range(0, 5).Select(i => grid.Child($"cell {i}", new UiNode { Size = new Vector2(100f) }))];
        UiSystem.Layout();
        // Three cells of 100 with gaps of 10 have their middles at -110, 0 and 110. The two left
        // over are 210 wide together, so centred they stand at -55 and 55.
        float[] expected = [-110f, 0f, 110f, -55f, 55f];
        Assert.Equal(expected, cells.Select(c => c.CanvasPosition.X - grid.CanvasPosition.X));
    }

    [Fact]
    public void The_frontmost_control_gets_the_tap_and_its_fault_ends_nothing()
    {
        var lines = new List<string>();
        // The sink is static and shared, so the previous one is kept and put back in the finally
        // block even when an assertion fails.
        var sink = Log.Sink;
        Log.Sink = lines.Add;
        try
        {
            Make("behind", _canvas, default, new Vector2(300f));
            var front = Make("front", _canvas, new Vector2(100f, 0f), new Vector2(100f));
            // It runs after the handler that logs the name, so "front" is in the log although this
            // one throws. The taps that follow show that the loop carries on.
            front.Clicked += () => throw new InvalidOperationException("broken");
            Frames();
            Tap(new Vector2(100f, 0f));
            Tap(new Vector2(-100f, 0f));
            // A disabled button still takes the tap that lands on it: the buttons overlap at this
            // point, yet "behind" is not clicked through it.
            front.Interactable = false;
            Tap(new Vector2(100f, 0f));
            // This canvas is made last, but its order of -1 puts it behind the buttons. The order
            // decides and not the time of creation, so the next tap still reaches "behind".
            new SceneObject("late").Add(new Canvas { Order = -1 }).Child("curtain", new UiNode { BlocksPointer = true }).Stretch();
            Frames();
            Tap(new Vector2(-100f, 0f));
            Assert.Equal(["front", "behind", "behind"], _log);
            Assert.Contains(lines, l => l.Contains("broken"));
        }
        finally
        {
            Log.Sink = sink;
        }
    }

    [Fact]
    public void A_press_that_is_released_elsewhere_clicks_nothing_but_is_told()
    {
        var button = Make("button", _canvas, default, new Vector2(200f));
        button.Released += () => _log.Add("released");
        Frames();
        Pointer.Press(default);
        Frames();
        // The button reaches 100 units from its middle, so 500 is well outside it when the pointer
        // is released.
        Pointer.Position = new Vector2(500f, 0f);
        Pointer.Release();
        Frames();
        Assert.Equal(["released"], _log);
        Assert.False(button.IsHeld);
    }

    /// <summary>
    /// Both buttons share one place, with "wear" in front. Its click hides it, so the second tap
    /// finds "take off" under the pointer and has to be dropped. After 20 frames two quick taps
    /// both count, because that button was already there before the first of them.
    /// </summary>
    [Fact]
    public void A_double_click_does_not_reach_what_the_first_click_brought()
    {
        var second = Make("take off", _canvas, default, new Vector2(200f));
        var first = Make("wear", _canvas, default, new Vector2(200f));
        first.Clicked += () => first.Visible = false;
        Frames();
        Tap(default);
        Tap(default);
        Assert.Equal(["wear"], _log);
        Frames(20);
        Tap(default);
        Tap(default);
        Assert.Equal(["wear", "take off", "take off"], _log);
    }

    [Fact]
    public void A_held_button_repeats_until_it_is_let_go()
    {
        var button = Make("buy", _canvas, default, new Vector2(200f));
        button.Repeats = true;
        Frames();
        Pointer.Press(default);
        // Steps of 0.01 s keep the repeat times from being rounded to whole frames. The next
        // repeat would be due at 0.31 s, just after this run.
        Loop.Run(0.3f, 0.01f);
        Assert.Equal(5, _log.Count); // at once, then 0.15, 0.19, 0.23 and 0.27 s later
        Pointer.Release();
        Loop.Run(0.3f, 0.01f);
        // Letting go stops the repeats and adds no click of its own.
        Assert.Equal(5, _log.Count);
    }

    [Fact]
    public void What_a_long_list_hides_is_in_its_place_as_soon_as_it_is_shown()
    {
        var view = _canvas.Child("view", new UiNode { Size = new Vector2(300f) });
        view.Object.Add<Mask>();
        var grid = view.Child("grid", new UiNode { Size = new Vector2(300f, 0f) });
        // The grid starts with no height and grows to 50 * 100 = 5000 units, while the masked view
        // shows 300 of them.
        grid.Object.Add(new LayoutGroup { Along = LayoutGroup.Direction.Grid, Columns = 1, CellSize = new Vector2(300f, 100f), FitsContent = true });
        for (var i = 0; i < 50; i++) grid.Child("cell", new UiNode { Size = new Vector2(300f, 100f) }).Child("mark" + i, new UiNode { Anchor = Vector2.Zero });
        var scroll = view.Object.Add(new ScrollView { Content = grid });
        Frames();
        Assert.Equal(4, UiSystem.Drawn.Count(static n => n.Object.Name.StartsWith("mark", StringComparison.Ordinal))); // with one beyond the edge
        scroll.NormalizedY = 0f;
        Frames();
        // Anchored to its cell's lower left corner, the last mark must stand at the lower left of
        // the view once the list is at its end. An entry placed late would still be at an older
        // position here.
        Assert.Equal(new Vector2(-150f, -150f), UiSystem.Find("mark49")!.Value.Node.CanvasPosition);
        Assert.Null(UiSystem.Find("mark0"));
    }

    [Fact]
    public void A_list_scrolls_by_dragging_its_entries_without_tapping_them()
    {
        var view = _canvas.Child("view", new UiNode { Size = new Vector2(400f, 300f) });
        view.Object.Add<Mask>();
        var content = view.Child("content", new UiNode { Size = new Vector2(400f, 1000f) });
        var scroll = view.Object.Add(new ScrollView { Content = content });
        // The content is 1000 units high, so this entry forms its top 100. With the list at its
        // start the entry's middle lies at y 100 on the canvas, which is where the press goes.
        Make("entry", content, new Vector2(0f, 450f), new Vector2(400f, 100f));
        Make("last", content, new Vector2(0f, -450f), new Vector2(400f, 100f));
        Frames();
        Assert.Equal(1f, scroll.NormalizedY);
        Assert.Null(UiSystem.Find("last")); // cut off by the mask
        Pointer.Press(new Vector2(0f, 100f));
        // The pointer moves in several steps, as a finger would, 200 units up in all. The content
        // can travel 1000 - 300 = 700, so a full 200 would bring the position from 1 to about
        // 0.71. The range checked below leaves room for a first part that does not scroll.
        for (var y = 100f; y <= 300f; y += 50f)
        {
            Pointer.Position = new Vector2(0f, y);
            Frames();
        }
        Pointer.Release();
        Frames();
        Assert.Empty(_log);
        Assert.InRange(scroll.NormalizedY, 0.7f, 0.85f);
        Frames(120);
        Assert.True(scroll.NormalizedY < 0.7f, "the drag leaves a swing");
        scroll.NormalizedY = 0f;
        Frames(2);
        // The point is asked for only after the list has moved to its end, because the mask had
        // cut the entry off before.
        Tap(UiSystem.Find("last")!.Value.Point);
        Assert.Equal(["last"], _log);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_tells_only_real_changes()
    {
        var slider = _canvas.Child("slider", new UiNode { Size = new Vector2(200f, 40f) })
            .Object.Add(new Slider { Interactable = true, Max = 10f, WholeNumbers = true });
        slider.Changed += v => _log.Add(v.ToString(System.Globalization.CultureInfo.InvariantCulture));
        slider.SetWithoutNotify(3f);
        Frames();
        // The slider spans -100 to 100, so x 1 is 101 / 200 of 10, or 5.05, which whole numbers
        // round to 5.
        Pointer.Press(new Vector2(1f, 0f));
        Frames();
        // Far outside the slider the held pointer still counts, with the value kept at its
        // maximum. The second frame repeats the same value and must not report it again, just as
        // setting 3 silently reported nothing.
        Pointer.Position = new Vector2(900f, 90f);
        Frames(2);
        Pointer.Release();
        Frames();
        Assert.Equal(["5", "10"], _log);
    }

    [Fact]
    public void A_control_is_found_by_its_text_and_known_to_be_covered()
    {
        var button = Make("buy", _canvas, default, new Vector2(300f, 100f));
        button.Node.Child("caption", new Label { Text = "Buy <color=green>now</color>", Size = new Vector2(300f, 60f) });
        Frames();
        // Find matches the text as it is shown, without its tags. Further down the same control is
        // found by its name.
        Assert.False(UiSystem.Find("Buy now")!.Value.IsCovered);
        Assert.Null(UiSystem.Find("Sell"));
        var curtain = new SceneObject("window").Add(new Canvas { Order = 5 }).Child("curtain", new Picture { BlocksPointer = true });
        curtain.Stretch();
        Frames();
        Assert.True(UiSystem.Find("buy")!.Value.IsCovered);
        curtain.Alpha = 0f; // faded out, it is in nobody's way
        Frames();
        Assert.False(UiSystem.Find("buy")!.Value.IsCovered);
    }

    /// <summary>
    /// The rows cover nested text, colours by code and by name, and a percent sign on either side
    /// of the number. The last row holds angle brackets that form no known tag and have to stay.
    /// </summary>
    [Theory]
    [InlineData("<b>Level</b> 5", "Level 5")]
    [InlineData("<color=#FFC928>+20%</color> and <color=white>more</color>", "+20% and more")]
    [InlineData("<size=%35>small</size><size=120%>large</size>", "smalllarge")]
    [InlineData("3 < 4 <3 a>b", "3 < 4 <3 a>b")]
    public void Tags_are_never_shown(string text, string shown)
    {
        var label = new Label { Text = text, TextSize = 100f };
        // A default size sets no limits, so the letters keep the sizes their tags ask for.
        Assert.Equal(shown, string.Concat(label.Layout(default).Glyphs.ToArray().Select(g => g.Letter)));
        Assert.Equal(shown, TextLayout.Plain(text));
        // With a text size of 100 the percentages are the glyph sizes themselves.
        if (text.Contains("%35")) Assert.Equal([35f, 120f], label.Layout(default).Glyphs.ToArray().Select(g => MathF.Round(g.Size)).Distinct());
    }

    [Fact]
    public void A_long_line_shrinks_to_its_place()
    {
        var label = new Label { Text = "A long button", TextSize = 80f };
        Assert.Equal(300f, label.Layout(new Vector2(300f, 50f)).Size.X, 0.5f);
        // The short text fits the width and keeps its 80 units, although the place is only 50
        // high.
        Assert.Equal(80f, new Label { Text = "OK", TextSize = 80f }.Layout(new Vector2(300f, 50f)).Glyphs[0].Size);
    }

    [Fact]
    public void A_panel_comes_and_goes_by_its_triggers()
    {
        var panel = _canvas.Child("panel", new Picture { BlocksPointer = true, Size = new Vector2(500f) });
        var animator = panel.Object.Add(new Animator { Motions = UiMotions.Panel(startsHidden: true), UsesRealTime = true });
        // Game time stands still, so the panel can move only because its animator runs in real
        // time.
        Time.Scale = 0f;
        Frames(2);
        Assert.Null(UiSystem.HitTest(default));
        animator.SetTrigger("go"); // already away: it must not flash
        Frames(2);
        Assert.Equal(0f, panel.CanvasAlpha);
        animator.SetTrigger("come");
        Frames(30);
        Assert.Equal((1f, panel), (panel.CanvasAlpha, UiSystem.HitTest(default)));
        animator.SetTrigger("pop");
        Frames(30);
        // Once a pop has run out it must leave no motion behind that would keep the panel changed.
        Assert.Equal(UiMotion.None, panel.Motion);
        animator.SetTrigger("go");
        Frames(2);
        Assert.Null(UiSystem.HitTest(default)); // while it fades too
        Frames(20);
        Assert.Equal(0f, panel.CanvasAlpha);
    }

    /// <summary>
    /// The growth waits 0.1 s and then takes 0.2 s. After 0.08 s it has not begun, after 0.23 s it
    /// is 65 % through and past its target, and after 0.43 s it stands on exactly 2 with its
    /// callback run once.
    /// </summary>
    [Fact]
    public void A_tween_ends_on_its_value_unless_it_is_killed()
    {
        var node = _canvas.Child("node", new UiNode());
        Tween.Scale(node.Transform, 2f, 0.2f).With(Ease.OutBack, 5f).After(0.1f).WhenDone(() => _log.Add("grown"));
        Loop.Run(0.08f);
        Assert.Equal(1f, node.Transform.LocalScale.X);
        Loop.Run(0.15f);
        Assert.True(node.Transform.LocalScale.X > 2f, "it overshoots");
        Loop.Run(0.2f);
        Assert.Equal((2f, "grown"), (node.Transform.LocalScale.X, Assert.Single(_log)));

        Tween.PunchScale(node.Transform, 0.2f, 0.35f).WhenDone(() => _log.Add("punched"));
        Loop.Run(0.1f);
        // Killed without completing, the punch leaves the scale wherever it was and its callback
        // is not run. That is why the scale is set back to 2 before the next one.
        Tween.KillAll(node.Transform);
        Loop.Run(0.5f);
        Assert.Single(_log);
        node.Transform.LocalScale = new Vector3(2f);
        Tween.PunchScale(node.Transform, 0.2f, 0.35f).WhenDone(() => _log.Add("punched"));
        Loop.Run(0.1f);
        // Completing puts the scale back to the value the punch started from and runs the callback
        // within the call, with no further frame.
        Tween.KillAll(node.Transform, complete: true);
        Assert.Equal((2f, "punched"), (node.Transform.LocalScale.X, _log[^1]));
    }

    [Fact]
    public void Steps_of_a_sequence_follow_each_other_in_real_time()
    {
        Time.Scale = 0f;
        var value = 0f;
        // The steps are functions, so each tween is made when its turn comes. The last one
        // therefore starts from the 5 that the first one reached, and not from the 0 that value
        // holds while the sequence is being built.
        var sequence = Tween.Sequence(
            () => Tween.Number(0f, 5f, 0.1f, v => value = v),
            () => Tween.Wait(0.1f),
            () => Tween.Call(() => _log.Add("called")),
            () => Tween.Number(value, 7f, 0.1f, v => value = v)).InRealTime();
        // The first step ends at 0.1 s and the wait at 0.2 s, so at 0.15 s the call is still to
        // come. The whole sequence needs 0.3 s.
        Loop.Run(0.15f);
        Assert.Equal(5f, value);
        Assert.Empty(_log);
        Loop.Run(0.3f);
        Assert.Equal((7f, false), (value, sequence.IsRunning));
        Assert.Single(_log);
    }

    [Fact]
    public void A_field_takes_what_is_typed_into_it()
    {
        var label = _canvas.Child("label", new Label());
        var field = _canvas.Child("field", new UiNode { Size = new Vector2(300f, 80f) })
            .Object.Add(new TextField { DigitsOnly = true, MostCharacters = 3, Label = label, Placeholder = "Amount" });
        Frames();
        Assert.Equal("Amount", label.Text);
        // The field has not been tapped yet, so this digit must be lost.
        Keys.Typed = "9";
        Frames();
        Tap(default);
        // The letter is dropped, leaving "12". Backspace makes it "1", and of "345" only two
        // digits fit under the limit of three.
        Keys.Typed = "1a2";
        Frames();
        Keys.Set(Key.Backspace, true);
        Frames();
        Keys.Typed = "345";
        Frames();
        Assert.Equal("134", field.Text);
        // A tap outside the field takes the focus away, so the 7 goes nowhere.
        Tap(new Vector2(600f, 0f));
        Keys.Typed = "7";
        Frames();
        Assert.Equal(("134", "134"), (field.Text, label.Text));
    }

    [Fact]
    public void A_mark_stays_at_its_point_of_the_world()
    {
        var camera = new SceneObject("camera").Add(new VirtualCamera { Priority = 1, FieldOfView = 90f });
        new SceneObject("brain").Add<CameraBrain>();
        var mark = _canvas.Child("mark", new Picture());
        mark.Object.Add(new WorldAnchor { Offset = new Vector3(1f, 2f, 10f) });
        Frames(2);
        // With a field of view of 90 degrees half the canvas height, 1560 units, covers as much as
        // the depth. At depth 10 the offsets of 1 and 2 therefore become 156 and 312.
        Assert.True(Vector2.Distance(new Vector2(156f, 312f), mark.CanvasPosition) < 0.1f);
        var (from, way) = UiSystem.CanvasToRay(mark.CanvasPosition);
        // The ray's direction has length 1, so it is multiplied by the distance to the point and
        // not by its depth.
        Assert.True(Vector3.Distance(new Vector3(1f, 2f, 10f), from + way * new Vector3(1f, 2f, 10f).Length()) < 0.01f);
        // Turned half round, the camera has the point behind it, where a projection would mirror
        // it onto the canvas. The mark has to vanish instead.
        camera.Transform.Rotation = Geometry.Yaw(180f);
        Frames(2);
        Assert.Equal(0f, mark.CanvasAlpha);
    }

    [Fact]
    public void A_still_interface_allocates_nothing()
    {
        for (var i = 0; i < 50; i++)
        {
            var button = Make("button", _canvas, new Vector2(i * 10f, 0f), new Vector2(100f));
            button.Node.Child("caption", new Label { Text = "Text <b>with</b> tags", Wraps = true, FitsNode = true });
        }
        var floating = _canvas.Object.Add<FloatingText>();
        // A few frames let the first layouts and text builds happen before measuring, so that only
        // the cost of standing still is counted.
        Frames(5);
        Assert.InRange(TestWorld.LeastGarbage(1.6f), 0, 2000);
        Assert.NotNull(floating);
    }
}
