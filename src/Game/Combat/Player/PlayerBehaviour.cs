namespace Korvane.Game.Combat;

/// <summary>The fighter in the ring. It turns to the best target and punches in volleys, one side of its arms after the other.</summary>
public class PlayerBehaviour : Component
{
    private static PlayerBehaviour? _instance;
    public static PlayerBehaviour? Instance => Scene.Cached(ref _instance);

    public Transform? playerModel;
    public Animator[] animator = [];

    public bool isDead { get; private set; }
    public bool IsDead => isDead;
    public HpBehaviour? GetHP => Object.GetInChildren<HpBehaviour>();
    public bool CanStart => false;
    public int ArmCount => 1;
    public int GetExtraArmCount => 0;
    public bool isReachedMaxArm => false;
    public bool IsPlayerPunchDisabledByDungeon => false;

    public bool IsThereEnemyInRange() => false;
    public List<Transform> GetEnemies() => [];
    public Transform? CheckClotestEnemy() => null;
    public void ReportHostileAction(SceneObject? enemy) { }

    public void LevelUpPlayer() { }
    public void PlayLevelUpAnimationOnly() { }
    public void AttackAroundHalfRangeEnemies() { }
    public void Dead() => isDead = true;
    public void Revive(float valueHP) { }
    public void ReviveDecatingHealth() { }
    public void Complete() { }
    public void PlayRoarAnimation() { }

    public void AddArm() { }
    public void SetRegularBoxingGloves() { }
    public void PlayDamageBounce() { }
    public void ResetForNewRun() { }
}
