namespace Korvane.Game.Combat;

/// <summary>What the fighter does while the menu is open: it works on a punching bag, by itself and at every tap, or passes the time in a pose.</summary>
public class PlayerBaseScene : Component
{
    private const float PunchSpeed = 2f, TimeToPunch = 5f, TimeToTap = 1f;
    private const int FightTab = 2;

    public enum PlayerSections { boxing, bored, pushUp, warmUp }

    public List<AttackArmConf> allAttackArmConfs = [];
    public required Animator animator;
    public required TrainingBag trainingBag;
    public float punchAnimDelay = 0.2f;

    private PlayerSections _section;
    private bool _isShown, _isRightPunch;
    private float _timerAttack;

    protected override void Update()
    {
        var isShown = InGameUI.instance is { levelStarted: false, lastMenuID: FightTab };
        if (isShown != _isShown) Show(isShown);
        if (isShown && _section == PlayerSections.boxing) CheckAttack();
    }

    /// <summary>Other tabs show the fighter for its clothes, so it stands still there.</summary>
    private void Show(bool isShown)
    {
        _isShown = isShown;
        if (isShown) _section = (PlayerSections)Rand.Range(0, 4);
        if (_section != PlayerSections.boxing) animator.SetBool(_section.ToString(), isShown);
        trainingBag.Object.SetActive(isShown && _section == PlayerSections.boxing);
        _timerAttack = 0f;
    }

    private void CheckAttack()
    {
        // The clock of the training runs at double speed.
        _timerAttack += Time.Delta * 2f;
        if (_timerAttack < TimeToPunch && !(_timerAttack > TimeToTap && Pointer.WasPressed)) return;
        _timerAttack = 0f;
        allAttackArmConfs[_isRightPunch ? 0 : 1].StartPunch(trainingBag.Transform, PunchSpeed, punchAnimDelay, isHigh: !_isRightPunch,
            _ => trainingBag.BagTakeDamage());
        _isRightPunch = !_isRightPunch;
    }
}
