namespace Korvane.Game.Combat;

/// <summary>
/// Extra arms and the size they lend the body. Slots 0 and 1 are the base pair; bought arms, those of worn items and those
/// picked in the run follow, right and left in turn.
/// </summary>
public partial class PlayerBehaviour
{
    public float bodyScalePerArmPowerLevel = 0.1f, bodyScaleTransitionSpeed = 6f;
    public float damageBounceScaleMultiplier = 1.1f, damageBounceDuration = 0.08f;
    public Vector3 baseCharacterScale;

    /// <summary>Seconds in which the camera comes to new arms, and goes back to the menu.</summary>
    private const float ShowBlend = 0.08f;

    /// <summary>Index of the highest slot in use.</summary>
    private int _armCount = 1;
    private int _itemArms;

    /// <summary>Counts the shows of new arms.</summary>
    private int _armShow;

    private Vector3 _currentCharacterTargetScale, _scaleFrom;
    private float _scaleT = 1f, _bounceT = 2f;

    /// <summary>How much larger merged arms have made him; 1 without any.</summary>
    public float Growth => _currentCharacterTargetScale.Y / baseCharacterScale.Y;

    public int ArmCount => _armCount;
    public int GetExtraArmCount => Math.Max(0, _armCount - 1);
    public bool isReachedMaxArm => _armCount >= allAttackArmConfs.Count - 1;

    private bool IsDungeonOrGiantScene => Gm is { isDungeonScene: true } || CurrentRun.Instance is { Kind: RunKind.Giant };

    /// <summary>An arm picked in the run. The game was stopped for the pick and always goes on afterwards.</summary>
    public void AddArm()
    {
        if (isReachedMaxArm)
        {
            Gm?.StartGame();
            return;
        }
        allAttackArmConfs[++_armCount].ActivateArm(true);
        Gm?.playerCostume?.SetCharacterItems();
        ShowStrength();
        StartRoutine(PopNewArm());
    }

    /// <summary>After a change of clothes in the menu.</summary>
    public void RefreshItemArms()
    {
        if (_itemArms != CountItemArms() && CurrentRun.Instance is { IsStarted: false }) CheckStartArmCount();
    }

    private void CheckStartArmCount()
    {
        var fromItems = _itemArms = CountItemArms();
        ApplyPersistentExtraArmCount(fromItems + (IsDungeonOrGiantScene ? 0 : Math.Max(0, SaveLoadManager.GetExtraArmCount())), playFeedback: fromItems > 0);
    }

    private static int CountItemArms() => ItemsBonusInGame.Instance is { } items && items.GetExtraArm(out var value) ? (int)value : 0;

    private void ApplyPersistentExtraArmCount(int total, bool playFeedback)
    {
        total = Math.Clamp(total, 0, Math.Max(0, allAttackArmConfs.Count - 2));
        if (!IsDungeonOrGiantScene) SaveLoadManager.SetPunchCount(total);
        while (_armCount > total + 1) allAttackArmConfs[_armCount--].ActivateArm(false);
        while (_armCount < total + 1 && !isReachedMaxArm) allAttackArmConfs[++_armCount].ActivateArm(true);
        Gm?.playerCostume?.SetCharacterItems();
        if (total > 0 && playFeedback) Taunt();
    }

    /// <summary>After a purchase (one arm more) or a merge (none left, a higher power level).</summary>
    private void HandleExtraArmStateChanged(int extraArmCount, int powerLevel)
    {
        // A finished chapter takes the bought arms; the winner keeps them until the next run.
        if (CurrentRun.Instance is { Outcome: RunOutcome.Won }) return;
        var before = _armCount;
        ApplyPersistentExtraArmCount(extraArmCount + CountItemArms(), playFeedback: extraArmCount > 0);
        ApplyArmPowerLevel(powerLevel);
        ApplyCharacterScaleForArmPowerLevel(powerLevel, animate: _armCount < before);
        ShowStrength();
        if (_armCount > before) StartRoutine(PopNewArm());
        else if (_armCount < before) StartRoutine(PopMergedArms());
    }

    /// <summary>A merge doubles the damage, and some items give more for each arm.</summary>
    private static void ShowStrength() => PlayerStatSkillUIControl.Instance?.RefreshAllStatValues();

    private IEnumerator<Wait> PopNewArm()
    {
        var show = ++_armShow;
        var view = CamFollower.Instance?.Chosen;
        yield return Wait.Seconds(0.2f);
        if (CamFollower.Instance?.Chosen == view) Gm?.ringCameraController?.SwitchToPresentationCamera(ShowBlend);
        yield return Wait.For(Pop(_armCount, _armCount));
        EndShow(show);
    }

    private IEnumerator<Wait> PopMergedArms()
    {
        var show = ++_armShow;
        Gm?.ringCameraController?.SwitchToPresentationCamera(ShowBlend);
        yield return Wait.Seconds(0.2f);
        yield return Wait.For(Pop(0, 1));
        EndShow(show);
    }

    /// <summary>Arms are bought in the menu and picked in a run.</summary>
    private void EndShow(int show)
    {
        // The next purchase may have begun a show of its own.
        if (show == _armShow) Gm?.ringCameraController?.EndPresentation(CurrentRun.Instance is { IsStarted: true } ? -1f : ShowBlend);
        Gm?.StartGame();
    }

    private IEnumerator<Wait> Pop(int first, int last)
    {
        Taunt();
        AudioManager.Instance?.LevelUpFadeOut();
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 4f;
            for (var i = first; i <= last; i++) allAttackArmConfs[i].arm.OnUpMax(t);
            yield return default;
        }
        yield return Wait.Seconds(0.75f);
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 4f;
            for (var i = first; i <= last; i++) allAttackArmConfs[i].arm.OnDownMax(t);
            yield return default;
        }
    }

    private void ApplyArmPowerLevel(int level)
    {
        var scale = IncrementalsController.Instance?.GetExtraArmScalePerPowerLevel() ?? 0f;
        foreach (var slot in allAttackArmConfs) slot.arm.SetPowerLevel(level, scale);
    }

    private void ApplyCharacterScaleForArmPowerLevel(int level, bool animate)
    {
        _currentCharacterTargetScale = baseCharacterScale * (1f + bodyScalePerArmPowerLevel * Math.Max(0, level));
        _scaleFrom = Transform.LocalScale;
        _scaleT = animate ? 0f : 1f;
        if (!animate) Transform.LocalScale = _currentCharacterTargetScale;
    }

    /// <summary>The body swells and settles for a moment when it is hit.</summary>
    public void PlayDamageBounce() => _bounceT = 0f;

    private void UpdateBodyScale()
    {
        if (_bounceT < 2f)
        {
            _bounceT += Time.Delta / Math.Max(0.01f, damageBounceDuration * 0.5f);
            var swelling = Math.Max(0f, _bounceT < 1f ? _bounceT : 2f - _bounceT);
            Transform.LocalScale = _currentCharacterTargetScale * (1f + (Math.Max(1f, damageBounceScaleMultiplier) - 1f) * swelling);
            _scaleT = 1f;
        }
        else if (_scaleT < 1f)
        {
            _scaleT = Math.Min(1f, _scaleT + Time.Delta * bodyScaleTransitionSpeed);
            Transform.LocalScale = Vector3.Lerp(_scaleFrom, _currentCharacterTargetScale, _scaleT);
        }
    }

    public void ResetForNewRun()
    {
        CancelInvoke();
        StopAllRoutines();
        ReleaseAllPunches();
        _hostileEnemies.Clear();
        ClearTargets();
        _lastTargetRefreshTime = -1;
        isDead = _isGameStopped = _gaveRestingPrize = _inFight = _isRightPunch = false;
        _timerResting = _attackSpeed = 0f;
        _handCounter = 0;

        (Transform.Position, Transform.Rotation) = (_initialPosition, _initialRotation);
        playerModel?.LocalPosition = _initialModelPosition;
        _bounceT = 2f;
        for (var i = 0; i < allAttackArmConfs.Count; i++) allAttackArmConfs[i].ActivateArm(i < 2);
        _armCount = 1;
        CheckStartArmCount();
        var level = SaveLoadManager.GetExtraArmPowerLevel();
        ApplyArmPowerLevel(level);
        ApplyCharacterScaleForArmPowerLevel(level, animate: false);

        PlayerMergeArmItem.Instance?.MergeCompleted(); // a new chapter takes the gems off the gloves

        Gm?.playerCostume?.SetMaterialsRegular();
        foreach (var body in animator) body.Rebind();
        Invoke(nameof(LoadRestingPerk), LoadRestingPerk, 0.25f);
    }
}
