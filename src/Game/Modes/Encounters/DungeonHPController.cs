/*
 * Shows the duel enemy's hit points: SetEnemyHp passes their ratio to the inherited late bar and
 * writes the text.
 */
namespace Korvane.Game.Modes;

/// <summary>The bars of the duel.</summary>
public class DungeonHPController : DungeonHPDisplay
{
    private static DungeonHPController? _instance;

    public Slider? enemyHP, enemyHPLate;
    public Label? enemyHPText;

    public static DungeonHPController? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    public void SetEnemyHp(float currentHp, float maxHp)
    {
        // A maximum below 1 counts as 1, so the division holds; 250 of 1000 gives 0.25.
        maxHp = Math.Max(1f, maxHp);
        ShowEnemy(enemyHP, enemyHPLate, currentHp / maxHp);
        enemyHPText?.Text = FormatHpValue(Math.Max(0f, currentHp)) + "/" + FormatHpValue(maxHp);
    }
}
