namespace Korvane.Game.Modes;

/// <summary>The first moments of a dungeon: light, music, and a look at the two before the camera rises.</summary>
public class DungeonOpening : Component
{
    /// <summary>Of the look.</summary>
    public float seconds;

    protected override void Start()
    {
        GameManager.Instance?.LightsActivity(true);
        AudioManager.Instance?.PlayFightBackgroundMusic();
        RingCameraController.SwitchToRingCamera(Cams.FightCam, 0f);
        Invoke(nameof(Rise), Rise, seconds);
    }

    private static void Rise() => GameManager.Instance?.ringCameraController?.SwitchToGameplayCamera(-1f);
}
