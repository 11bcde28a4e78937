namespace Korvane.Game.Modes;

/// <summary>The first moments of a dungeon: light, music, and a look at who waits there before the camera flies to its place.</summary>
public class DungeonOpening : Component
{
    /// <summary>Of the look.</summary>
    public float seconds;

    protected override void Start()
    {
        GameManager.Instance?.LightsActivity(true);
        AudioManager.Instance?.PlayFightBackgroundMusic();
        CamFollower.Instance?.SetDefaultBlendDuration(0f);
        DungeonGameController.Instance?.SwitchToEnemyCamera();
        Invoke(nameof(Rise), Rise, seconds);
    }

    private static void Rise() => GameManager.Instance?.ringCameraController?.SwitchToGameplayCamera(-1f);
}
