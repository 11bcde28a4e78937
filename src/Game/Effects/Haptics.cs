namespace Korvane.Game.Effects;

public enum Haptic { SoftImpact, MediumImpact, Selection }

/// <summary>Pulses for a device that can give them. Without a listener they are not felt.</summary>
public static class Haptics
{
    public static event Action<Haptic>? Played;

    public static void Play(Haptic haptic)
    {
        if (SaveLoadManager.GetHapticState()) Played?.Invoke(haptic);
    }
}
