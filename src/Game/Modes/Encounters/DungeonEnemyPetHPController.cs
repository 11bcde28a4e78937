namespace Korvane.Game.Modes;

/// <summary>The bars of the fight against pets. The other side is the hit points of the whole squad, which this display keeps.</summary>
public class DungeonEnemyPetHPController : DungeonHPDisplay
{
    private static DungeonEnemyPetHPController? _instance;

    public Slider? enemyPetHP, enemyPetHPLate;
    public Label? enemyPetHPText;

    public static DungeonEnemyPetHPController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    public float TotalHp { get; private set; }
    public float CurrentHp { get; private set; }

    protected override void OnCreate() => _instance = this;

    protected override void OnDisable()
    {
        base.OnDisable();
        if (_instance == this) _instance = null;
    }

    public void InitializeEnemyPetHp(float maxHp)
    {
        panelObje?.Visible = true;
        SetEnemyPetHp(maxHp = Math.Max(1f, maxHp), maxHp, instantLateBar: true);
    }

    public void SetEnemyPetHp(float hp, float maxHp, bool instantLateBar)
    {
        TotalHp = Math.Max(1f, maxHp);
        CurrentHp = Math.Clamp(hp, 0f, TotalHp);
        ShowEnemy(enemyPetHP, enemyPetHPLate, CurrentHp / TotalHp, instantLateBar);
        enemyPetHPText?.Text = FormatHpValue(CurrentHp) + "/" + FormatHpValue(TotalHp);
    }

    /// <summary>Takes what a pet has really lost.</summary>
    public void ApplyEnemyPetDamage(float damage)
    {
        if (damage > 0f && TotalHp > 0f) SetEnemyPetHp(CurrentHp - damage, TotalHp, instantLateBar: false);
    }
}
