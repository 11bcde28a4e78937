/*
 * Plays the UI kit as a finger would: each test builds controls on a fresh canvas, moves the loop
 * forward by hand and then checks what the callbacks counted. Tap looks a target up by a string,
 * demands that nothing covers it, then presses and releases it. Loop, Pointer and Time are static
 * and shared, so the loop is reset before and after each test.
 */
namespace Korvane.Tests;

public sealed class KitTests : IDisposable
{
    private readonly Canvas _canvas;

    public KitTests()
    {
        Loop.Reset();
        _canvas = Kit.Canvas("canvas");
    }

    public void Dispose() => Loop.Reset();

    private static void Tap(string what)
    {
        var found = UiSystem.Find(what);
        // The pattern fails for a target that is missing as well as for a covered one, so the
        // Value read below is there.
        Assert.True(found is { IsCovered: false }, $"\"{what}\" cannot be tapped");
        Pointer.Press(found.Value.Point);
        // The press lasts one frame; the 0.4 s after the release let the effects of the tap play
        // out before the caller asserts.
        Loop.Run(1f / 60f);
        Pointer.Release();
        Loop.Run(0.4f);
    }

    [Fact]
    public void A_window_opens_closes_and_may_open_again_while_it_closes()
    {
        var taps = 0;
        // This button adds 1 and the one in the window adds 10, so the sum tells which was hit: 10
        // means one purchase and no tap that fell through.
        _canvas.MainButton("Behind", "BEHIND", Look.Go, () => taps++);
        var window = _canvas.Window("Shop", "SHOP", 1000f, 1000f);
        var closings = 0;
        window.Closed += () => closings++;
        window.Body.MainButton("Buy", "BUY", Look.Go, () => taps += 10).At(Dock.Bottom, 0f, 200f);
        Time.Scale = 0f; // windows work while the fight stands still
        Loop.Run(0.1f);
        Assert.Null(UiSystem.Find("BUY"));
        window.Open();
        Loop.Run(0.4f);
        Assert.True(UiSystem.Find("BEHIND")!.Value.IsCovered);
        Tap("BUY");
        Tap("Close");
        Assert.Equal((10, 1, false), (taps, closings, window.Visible));
        window.Open();
        Loop.Run(0.4f);
        window.Close();
        // Only 0.05 s pass, so Open comes in the middle of the closing, which must not take the
        // window away afterwards.
        Loop.Run(0.05f);
        window.Open();
        Loop.Run(0.5f);
        Tap("BUY");
        Assert.Equal(20, taps);
    }

    [Fact]
    public void A_choice_is_made_from_its_list()
    {
        var dropdown = _canvas.Dropdown("Skill").At(Dock.Bottom, 0f, 200f); // the list must stay in the window
        dropdown.SetOptions(["Fire", "Ice", "Lightning"]);
        // No option has the index -1, so the 2 below can only come from Changed.
        var chosen = -1;
        dropdown.Changed += i => chosen = i;
        Loop.Run(0.1f);
        Tap("Skill");
        Tap("Lightning");
        Assert.Equal((2, "Lightning", false), (chosen, dropdown.Caption!.Text, dropdown.IsOpen));
        Tap("Skill");
        Assert.True(dropdown.IsOpen);
        Tap("Outside");
        Assert.False(dropdown.IsOpen);
    }

    [Fact]
    public void A_locked_or_too_dear_button_still_answers_and_a_disabled_one_does_not()
    {
        var taps = 0;
        var button = _canvas.MainButton("Buy", "BUY", Look.Go, () => taps++);
        Loop.Run(0.1f);
        var normal = button.Face.Sprite;
        button.ShowPrice("Gem", "200", canPay: false);
        Loop.Run(0.05f);
        Tap("200");
        Assert.NotEqual(normal, button.Face.Sprite);
        button.ShowPrice("Gem", "200", canPay: true);
        Assert.Equal(normal, button.Face.Sprite);
        button.IsLocked = true;
        Tap("BUY");
        button.Interactable = false;
        Tap("BUY");
        // The too dear tap and the locked tap count, the disabled one does not. Tap has checked
        // that the disabled button is still found uncovered, so it is the button that ignores the
        // press.
        Assert.Equal(2, taps);
    }

    [Fact]
    public void A_held_button_buys_once_more_every_few_frames()
    {
        var calls = new List<bool>();
        var button = _canvas.HoldButton("Upgrade", "UPGRADE", Look.Go);
        button.AddListener(() => calls.Add(button.IsAutoRepeatClick));
        Loop.Run(0.1f);
        Pointer.Press(default);
        // Steps of 0.01 s are finer than the 0.04 s between two repeats, so none of them is lost
        // in a long frame.
        Loop.Run(0.2f, 0.01f);
        Assert.Equal([false, true, true], calls); // at once, then 0.15 and 0.19 s later
        Pointer.Release();
        Loop.Run(0.1f, 0.01f);
        button.SetAutoRepeatEnabled(false);
        Pointer.Press(default);
        Loop.Run(0.5f, 0.01f);
        // Three calls from the first hold and one from the second: without the repeat, half a
        // second of holding is a single click.
        Assert.Equal(4, calls.Count);
    }
}
