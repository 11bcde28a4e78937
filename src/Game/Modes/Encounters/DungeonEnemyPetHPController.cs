namespace Korvane.Game.Modes;

/// <summary>The bars of the fight against pets: the other side is the hit points of the whole squad.</summary>
public class DungeonEnemyPetHPController : DungeonHPDisplay
{
    private static DungeonEnemyPetHPController? _instance;

    public Slider? enemyPetHP, enemyPetHPLate;
    public Label? enemyPetHPText;

    public static DungeonEnemyPetHPController? Instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate() => _instance = this;

    public float TotalHp { get; private set; }
    public float CurrentHp { get; private set; }
}
