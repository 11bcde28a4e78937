namespace Korvane.Game.Cheats;

/// <summary>Starts the enemies of the test arena, of which one in five moves, and the fight.</summary>
public class SkillTrySceneEnemyCreator : Component
{
    private const float HitPoints = 100_000f, Damage = 10f;
    private const int MovingShare = 5;

    public SceneObject[] allEnemies = [];

    protected override void Start()
    {
        for (var i = 0; i < allEnemies.Length; i++) allEnemies[i].Get<IEnemy>()?.StartEnemyForSkillTestScene(HitPoints, Damage, isMove: i % MovingShare == 0);
        InGameUI.instance?.StartLevel();
        CheatBehaviour.Instance?.TogglePlayerHpCheat(); // he is here to hit, not to fall
    }
}
