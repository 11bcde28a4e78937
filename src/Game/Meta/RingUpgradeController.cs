namespace Korvane.Game.Meta;

/// <summary>The star levels of the ring and the stats they add.</summary>
public class RingUpgradeController : Component
{
    private static RingUpgradeController? _instance;

    public static RingUpgradeController? Instance => Scene.Cached(ref _instance);

    public float StatValue(PlayerStatType type) => 0f;
}
