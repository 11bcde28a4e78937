namespace Korvane.Game.Modes;

/// <summary>The first moments of a dungeon: light, music, and a look at who waits there before the camera flies to its place.</summary>
public class DungeonOpening : Component
{
    /// <summary>Of the look.</summary>
    public float seconds;
    public VirtualCamera? look;

    protected override void Start()
    {
        GameManager.Instance?.LightsActivity(true);
        AudioManager.Instance?.PlayFightBackgroundMusic();
        CamFollower.Instance?.SetDefaultBlendDuration(0f);
        DungeonGameController.SwitchCamera(look);
        StartRoutine(Rise());
    }

    private IEnumerator<Wait> Rise()
    {
        yield return Wait.Until(static () => DungeonGameController.Instance is not { ShouldBlockDungeonStart: true }); // the cards of the upgrades cover him
        yield return Wait.Seconds(seconds);
        GameManager.Instance?.ringCameraController?.SwitchToGameplayCamera(-1f);
    }
}
