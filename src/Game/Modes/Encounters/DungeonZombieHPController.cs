/*
 * Feeds the enemy bar of the zombie dungeon with a head count instead of hit points. The horde
 * hands over its planned total and queues a refresh; later, each change of a zombie's hit points
 * raises a static event that leads to RefreshZombieTotals. That reads the number of active foes
 * from the horde and passes it with the total to SetEnemyHp, which sets the bars and the text.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>The bars of the horde: the other side counts the zombies that still walk.</summary>
public class DungeonZombieHPController : DungeonHPDisplay
{
    private static DungeonZombieHPController? _instance;

    public Slider? enemyHP, enemyHPLate;
    public Label? enemyHPText;

    private Routine? initialEnemyRefreshRoutine;
    private bool hasCapturedInitialEnemyCount;
    private int initialEnemyCount;

    public static DungeonZombieHPController? Instance => Scene.Cached(ref _instance);

    protected override string FormatPlayer(float value) => FormatPlain(value);

    protected override void OnCreate() => _instance = this;

    protected override void OnEnable()
    {
        base.OnEnable();
        ZombieHPControl.OnAnyZombieHpChanged += RefreshZombieTotals;
    }

    protected override void Start()
    {
        base.Start();
        QueueInitialEnemyRefresh();
    }

    protected override void OnDisable()
    {
        // A static event outlives this display and would go on calling it, so the subscription
        // made in OnEnable has to be undone here.
        ZombieHPControl.OnAnyZombieHpChanged -= RefreshZombieTotals;
        initialEnemyRefreshRoutine?.Stop();
        base.OnDisable();
    }

    public override void ClosePanel()
    {
        initialEnemyRefreshRoutine?.Stop();
        base.ClosePanel();
    }

    public void SetInitialEnemyCount(int totalEnemyCount) => (hasCapturedInitialEnemyCount, initialEnemyCount) = (true, Math.Max(1, totalEnemyCount));

    public void QueueInitialEnemyRefresh()
    {
        if (!IsActiveAndEnabled) return;
        initialEnemyRefreshRoutine?.Stop();
        initialEnemyRefreshRoutine = StartRoutine(RefreshWhenThereAreSome());
    }

    /// <summary>
    /// Yields twice, then polls for at most one second of real time until a zombie exists; on a
    /// timeout it refreshes all the same.
    /// </summary>
    private IEnumerator<Wait> RefreshWhenThereAreSome()
    {
        yield return default;
        yield return default;
        var deadline = Time.RealNow + 1f;
        while (Time.RealNow < deadline && Scene.Find<ZombieHPControl>() is null) yield return default;
        RefreshZombieTotals();
    }

    public void RefreshZombieTotals()
    {
        var left = DungeonZombieHordeCreator.Instance?.ActiveEnemyCount ?? 0;
        // Without a captured total the present count is its own maximum: 7 left reads 7/7, none
        // left reads 0/1.
        SetEnemyHp(left, hasCapturedInitialEnemyCount ? initialEnemyCount : Math.Max(1, left));
    }

    public void SetEnemyHp(float currentHp, float maxHp)
    {
        // At least 1, so the ratio below never divides by zero; 3 left of 8 gives 0.375.
        var most = Math.Max(1, (int)MathF.Round(maxHp));
        var left = Math.Clamp((int)MathF.Round(currentHp), 0, most);
        ShowEnemy(enemyHP, enemyHPLate, left / (float)most);
        enemyHPText?.Text = string.Create(CultureInfo.CurrentCulture, $"{left}/{most}");
    }
}
