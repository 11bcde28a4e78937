namespace Korvane.Game.Core;

/// <summary>Test keys and test panels work only while this is on. Players never have it.</summary>
public static class Developer
{
    public static bool IsOn { get; set; }

    /// <summary>For test keys, which are ordinary letters while a text is typed.</summary>
    public static bool Pressed(Key key) => IsOn && TextField.Focused is null && Keys.WasPressed(key);
}
