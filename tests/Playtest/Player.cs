using System.Diagnostics;
using System.Numerics;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Raylib_cs;

namespace Korvane.Playtest;

/// <summary>Plays the game by its window: it sees what is drawn and acts through the mouse and the keyboard.</summary>
internal sealed class Player(GameWindow window, string pictures, float frame)
{
    private const float Patience = 5f;

    /// <summary>Name of the series that each frame goes into, and how many it has.</summary>
    private string? _series;
    private int _recorded;

    /// <summary>Null when the step worked, else why it did not.</summary>
    public string? Do(Step step)
    {
        switch (step.Word)
        {
            case "wait":
                Advance(step.Number(0));
                return null;
            case "until":
                return WaitFor(() => IsShown(step.Values[0]), step.Number(1)) ? null : "it did not appear";
            case "expect":
                return IsShown(step.Values[0]) ? null : "it is not there";
            case "expect-no":
                return IsShown(step.Values[0]) ? "it is there" : null;
            case "keep-tapping":
                return KeepTapping(step.Values[0], step.Values[1], step.Number(2)) ? null : "it did not appear";
            case "follow":
                while (WaitFor(() => Find(step.Values[0]) is { IsCovered: false }, step.Number(1)) && window.IsOpen) Press(step.Values[0], frame);
                return null;
            case "tap":
                return Press(step.Values[0], frame);
            case "hold":
                return Press(step.Values[0], step.Number(1));
            case "touch":
                return Touch(step.Values[0]);
            case "key":
                if (!Enum.TryParse<KeyboardKey>(step.Values[0], ignoreCase: true, out var key)) return "there is no such key";
                Hand.Press(key);
                Advance(frame);
                Hand.Release(key);
                Advance(frame);
                return null;
            case "type":
                Keys.Typed += step.Values[0];
                Advance(frame);
                return null;
            case "shot":
                window.SavePicture(Path.Combine(pictures, step.Values[0] + ".png"));
                return null;
            case "record":
                (_series, _recorded) = (step.Values[0], 0);
                window.SavePicture(NextOfSeries()); // else the first frame could show an interface from long before
                return null;
            case "stop":
                _series = null;
                return null;
            case "resize":
                if (step.Values[0].Split('x') is not [var width, var height]) return "a size reads like 1280x800";
                var size = new Vector2(LaunchOptions.Number(width), LaunchOptions.Number(height));
                Raylib.SetWindowSize((int)size.X, (int)size.Y);
                if (!WaitFor(() => HasSize(size), Patience)) return "the window keeps its size";
                // A window that changes under the resting mouse tells where that is. It must not come between a tap's movement and its press.
                Thread.Sleep(200);
                window.Skip(0f);
                return null;
            case "maximise":
                Raylib.MaximizeWindow();
                return PlayUntil(static () => Raylib.IsWindowMaximized(), Patience) ? null : "the window does not grow";
            case "minimise":
                Raylib.MinimizeWindow();
                if (!PlayUntil(() => window.IsMinimised, Patience)) return "the window stays";
                PlayUntil(static () => false, step.Number(0));
                Raylib.RestoreWindow();
                return PlayUntil(() => !window.IsMinimised, Patience) ? null : "the window does not come back";
            default:
                return "it has no meaning here";
        }
    }

    /// <summary>The screen's server answers in its own time, not in that of the game.</summary>
    private static bool HasSize(Vector2 size)
    {
        Thread.Sleep(10);
        return UiSystem.WindowSize == size;
    }

    /// <summary>In the time of the wall, with all that a real frame does.</summary>
    private bool PlayUntil(Func<bool> condition, float seconds)
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < seconds && window.IsOpen; window.Frame())
            if (condition()) return true;
        return condition();
    }

    private static bool IsShown(string text) => UiSystem.Find(text) is not null;

    private void Advance(float seconds)
    {
        for (var left = seconds; left > 0f && window.IsOpen; left -= frame) Skip();
    }

    private void Skip() => window.Skip(frame, _series is null ? null : NextOfSeries());

    private string NextOfSeries() => Path.Combine(pictures, $"{_series}-{++_recorded:000}.png");

    private bool WaitFor(Func<bool> condition, float seconds)
    {
        for (var left = seconds; left > 0f; left -= frame)
        {
            if (condition()) return true;
            if (!window.IsOpen) return false;
            Skip();
        }
        return condition();
    }

    /// <summary>Taps one thing whenever it can be tapped, until another appears: a fight with whatever it offers.</summary>
    private bool KeepTapping(string name, string until, float seconds)
    {
        var end = Time.RealNow + seconds;
        while (Time.RealNow < end && window.IsOpen && !IsShown(until))
        {
            if (UiSystem.Find(name) is { IsCovered: false }) Press(name, frame);
            else Advance(0.2f);
        }
        return IsShown(until);
    }

    private string? Press(string name, float seconds)
    {
        if (Reach(name, out var place) is { } problem) return problem;
        Hand.Move(place);
        Advance(frame);
        Hand.Press();
        Advance(seconds);
        Hand.Release();
        Advance(2f * frame);
        return null;
    }

    private string? Touch(string name)
    {
        if (Reach(name, out var place) is { } problem) return problem;
        if (!Hand.Touch(place)) return "xdotool is needed for it";
        Advance(4f * frame);
        return null;
    }

    /// <summary>A control that is just opening or covered gets a moment, as a person would give it.</summary>
    private string? Reach(string name, out Vector2 place)
    {
        place = default;
        if (!WaitFor(() => Find(name) is { IsCovered: false }, Patience))
            return Find(name) is { } covered ? $"{UiSystem.HitTest(covered.Point)?.Object.Name ?? "something"} lies over it" : "it is not there";
        place = UiSystem.ToWindow(Find(name)!.Value.Point);
        return place.X < 0f || place.Y < 0f || place.X >= UiSystem.WindowSize.X || place.Y >= UiSystem.WindowSize.Y
            ? "it lies outside the window" : null;
    }

    /// <summary>In the interface, else a thing in the world by its object's name.</summary>
    private static (Vector2 Point, bool IsCovered)? Find(string name)
    {
        if (UiSystem.Find(name) is { } found) return (found.Point, found.IsCovered);
        return Scene.FindObject(name) is { } thing && thing.Get<UiNode>() is null && UiSystem.WorldToCanvas(thing.Transform.Position) is { } point
            ? (point, UiSystem.HitTest(point) is not null) : null;
    }
}
