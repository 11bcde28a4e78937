namespace Korvane.Game.Modes;

/// <summary>The bars of the horde: the other side counts the zombies that still walk.</summary>
public class DungeonZombieHPController : DungeonHPDisplay
{
    private static DungeonZombieHPController? _instance;

    public Slider? enemyHP, enemyHPLate;
    public Label? enemyHPText;

    public static DungeonZombieHPController? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    protected override string FormatPlayer(float value) => FormatPlain(value);
}
