namespace Korvane.Game.Combat;

/// <summary>The bar of the boss over the arena.</summary>
public class BossHPControl : Component
{
    private static BossHPControl? _instance;
    public static BossHPControl? instance => Scene.Cached(ref _instance, includeInactive: true);

    public Label? textMeshHP;
    public Slider? hpSlinder, lateHpSlider;
    public SceneObject? bossBarRoot;
    public Animator? animBoss;

    public float TotalHp { get; set; }
    public void SetTotalHp(float hp) { }
    public void SetHpValue(float damage) { }
    public void BossArrived() { }
    public void BossDead() { }
    public void CloseBossBar() { }
    public void ResetForNewRun() { }
}
