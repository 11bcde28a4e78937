namespace Korvane.Game.Loot;

/// <summary>What the activated collectibles and their complete sets add during a run.</summary>
public class CollectiblesInGameEffects : Component
{
    private static CollectiblesInGameEffects? _instance;

    public static CollectiblesInGameEffects Instance =>
        Scene.Cached(ref _instance) ?? (_instance = new SceneObject("CollectiblesInGameEffects").Add<CollectiblesInGameEffects>());

    public float GetStatValue(PlayerStatType type) => 0f;

    /// <summary>Percent from complete sets.</summary>
    public float GetSetPercentValue(PlayerStatType type) => 0f;
}
