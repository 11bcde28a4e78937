namespace Korvane.Game.Core;

/// <summary>Test keys and test panels work only while this is on. Players never have it.</summary>
public static class Developer
{
    public const float BoostedDamage = 20f;

    public static bool IsOn { get; set; }

    /// <summary>The fighter hits twenty times as hard and takes no damage. It stays on from scene to scene and is never stored.</summary>
    public static bool IsBoosted { get; set; }

    public static float DamageFactor => IsBoosted ? BoostedDamage : 1f;

    /// <summary>For test keys, which are ordinary letters while a text is typed.</summary>
    public static bool Pressed(Key key) => IsOn && TextField.Focused is null && Keys.WasPressed(key);
}
