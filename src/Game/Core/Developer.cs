namespace Korvane.Game.Core;

/// <summary>Test keys and test panels work only while this is on. Players never have it.</summary>
public static class Developer
{
    public static bool IsOn { get; set; }
}
