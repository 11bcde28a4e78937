/*
 * Plays level-ups, death, revivals and victory through animation, sound, camera and the flow of
 * the game. Level-ups and both revivals run as routines with waits between their steps, while Dead
 * settles the outcome at once and then hands the ending to the dungeon or to the fail screen. A
 * level-up finds the game stopped and waits for it to go on; the revivals stop it themselves and
 * start it again at their end.
 */
namespace Korvane.Game.Combat;

/// <summary>The fighter's moments outside the punches: growing, dying, coming back.</summary>
public partial class PlayerBehaviour
{
    private static readonly string[] Deaths =
        [AnimatorHashHolder.Dead1Hash, AnimatorHashHolder.Dead2Hash, AnimatorHashHolder.Dead3Hash, AnimatorHashHolder.Dead4Hash];

    /// <summary>
    /// Covers a run that ended without a death as well. With no current run, isDead alone decides.
    /// </summary>
    private bool IsOver => isDead || CurrentRun.Instance is { IsOver: true };
    private Animator? Body => animator.Length > 0 ? animator[0] : null;

    private void Taunt()
    {
        foreach (var body in animator) body.SetTrigger(AnimatorHashHolder.TauntHash);
    }

    /// <summary>The power bar is full and has stopped the game.</summary>
    public void LevelUpPlayer()
    {
        if (IsOver) return;
        PlayLevelUpAnimationOnly();
        if (TalentUpgradeInGame.Instance is { } perks && perks.IsTypeEarned(PrizeTalentType.selfTreatment, out var percent)) GetHP?.AddHpRegen(percent);
        if (ItemsBonusInGame.Instance is { } items && items.GetLevelUpsRestore(out percent)) GetHP?.AddHpRegen(percent);
        StartRoutine(PresentLevelUp());
    }

    public void PlayLevelUpAnimationOnly()
    {
        if (!IsOver) Taunt();
    }

    /// <summary>
    /// Asks IsOver again between the waits, because the fighter may die or the run end meanwhile.
    /// The game must already be stopped when the loop is reached, or the routine passes straight
    /// through it.
    /// </summary>
    private IEnumerator<Wait> PresentLevelUp()
    {
        yield return Wait.Seconds(0.15f);
        if (IsOver) yield break;
        AudioManager.Instance?.PlayLevelUp();
        AudioManager.Instance?.LevelUpFadeIn();
        yield return Wait.Seconds(0.12f);
        if (IsOver) yield break;
        AttackAroundHalfRangeEnemies();
        while (_isGameStopped) yield return default; // until an upgrade is picked
        if (IsOver) yield break;
        yield return Wait.Seconds(0.25f);
        AudioManager.Instance?.LevelUpFadeOut();
    }

    /// <summary>Makes room around the fighter; it does not hurt.</summary>
    public void AttackAroundHalfRangeEnemies()
    {
        if (Stats is not { } stats) return;
        // Three quarters of the punching range: a Range of 4 reaches 3 units.
        var count = Physics.OverlapSphere(Transform.Position, stats.Range * 0.75f, _effectEnemyBuffer, maskEnemy);
        for (var i = 0; i < count; i++)
            _effectEnemyBuffer[i].Object.GetInParents<IEnemy>()
                ?.AddForce((_effectEnemyBuffer[i].Transform.Position + Vector3.UnitY * 2f).NormalizedOrZero(), 3f);
    }

    /// <summary>The end of the run, unless it is decided already.</summary>
    public void Dead()
    {
        // Once isDead is set, TryDecide is not asked again. With no current run the comparison is
        // null == false, which is false, so the fighter still dies.
        if (isDead || CurrentRun.Instance?.TryDecide(RunOutcome.Lost) == false) return;
        isDead = true;
        ReleaseAllPunches();
        PetManager.Instance?.HandleOwnerDeath();
        // A giant run takes the second branch even in a dungeon scene, but without the slow
        // motion.
        var isGiant = CurrentRun.Instance is { Kind: RunKind.Giant };
        if (Gm is { isDungeonScene: true } && !isGiant)
        {
            DungeonGameController.Instance?.HandleDungeonFail();
            CurrentRun.Instance?.End();
        }
        else
        {
            if (InGameUI.instance is { } ui) StartRoutine(ui.LevelFail());
            if (!isGiant) GameSpeedController.Instance?.PlayDeathSlowMotion();
            Gm?.ringCameraController?.SwitchToEndRunCamera();
        }
        AudioManager.Instance?.GruntPlay();
        VignetteEffect.instance?.PlayBlackVignette();
        FallDown();
    }

    /// <summary>
    /// Only plays the fall and leaves isDead and the outcome alone, so the revivals can use it too.
    /// Rand.Range leaves out its upper bound, which keeps the index inside the array.
    /// </summary>
    private void FallDown() => Body?.SetTrigger(Deaths[Rand.Range(0, Deaths.Length)]);

    /// <summary>Down, and up again with so many hit points. The game stands still meanwhile.</summary>
    public void Revive(float valueHP) => StartRoutine(Rise(valueHP));

    /// <summary>
    /// Enemies are pushed off and hit points given before StartGame, so the fight resumes with room
    /// and life. An exit added in between would leave the game stopped.
    /// </summary>
    private IEnumerator<Wait> Rise(float valueHP)
    {
        Gm?.StopGame();
        AudioManager.Instance?.LevelUpFadeIn();
        Gm?.ringCameraController?.ZoomIn(2);
        FallDown();
        yield return Wait.Seconds(1.5f);

        Body?.SetTrigger(AnimatorHashHolder.TauntHash);
        AudioManager.Instance?.Play("revive");
        FxManager.instance?.lifeStealParticle?.Play();
        AttackAroundHalfRangeEnemies();
        yield return Wait.Seconds(0.5f);

        GetHP?.AddHpRevive(valueHP);
        yield return Wait.Seconds(0.15f);

        Gm?.playerCostume?.SetMaterialsRegular();
        AudioManager.Instance?.LevelUpFadeOut();
        Gm?.ringCameraController?.ZoomOut();
        Gm?.StartGame();
    }

    /// <summary>Down, and up again on hit points that run out.</summary>
    public void ReviveDecatingHealth() => StartRoutine(RiseOnBorrowedTime());

    private IEnumerator<Wait> RiseOnBorrowedTime()
    {
        Gm?.ringCameraController?.ZoomIn(2);
        Gm?.StopGame();
        Gm?.LightsActivity(false);
        AudioManager.Instance?.LevelUpFadeIn();
        FallDown();
        yield return Wait.Seconds(1.5f);

        AudioManager.Instance?.Play("revive");
        Body?.SetTrigger(AnimatorHashHolder.TauntHash);
        AttackAroundHalfRangeEnemies();
        FxManager.instance?.lifeStealParticle?.Play();
        // Takes about half a second, since t grows by 2 a second. The last t is 1 or more, so the
        // model ends at the curve's final height; ResetForNewRun puts it back.
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 2f;
            playerModel?.LocalPosition = Vector3.UnitY * curvePosLerpPos.Evaluate(t);
            yield return default;
        }

        FxManager.instance?.DecatingWakeParticle();
        GetHP?.DecatingHpReviveStarted();
        yield return Wait.Seconds(0.25f);

        Gm?.ringCameraController?.ZoomOut();
        AudioManager.Instance?.LevelUpFadeOut();
        Gm?.StartGame();
        Gm?.LightsActivity(true);
    }

    /// <summary>The run is won.</summary>
    public void Complete() => Body?.SetTrigger(AnimatorHashHolder.WinHash);

    public void PlayRoarAnimation()
    {
        // Asks isDead alone, so the roar still plays when the run is over for another reason.
        if (!isDead) Body?.SetTrigger(AnimatorHashHolder.RoarHash);
    }
}
