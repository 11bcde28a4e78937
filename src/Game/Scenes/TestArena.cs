/*
 * Build sets up a whole trial fight in one call: the Game object with its managers, then the arena
 * and the fighter, then the screens, and last the enemies and the InGameUI. PlaceEnemies yields
 * the enemies one by one, and Build reads that sequence once into a list. One InGameUI instance
 * ties the screens together, since the pause button, the end panels and the pause panel take it or
 * its methods.
 */
using Korvane.Game.Cheats;

namespace Korvane.Game.Scenes;

/// <summary>For developers: the fighter among enemies that bear nearly everything, to try skills and effects on.</summary>
public static class TestArena
{
    private const int HudOrder = -150;
    private const float FirstRow = 3.2f, RowPitch = 1.6f;
    private const int Rows = 2, EnemiesOfFirstRow = 4;

    private static readonly enemyType[] Kinds =
        [enemyType.BasicEnemy, enemyType.FatEnemy, enemyType.FastEnemy, enemyType.KickerEnemy, enemyType.RangedHeadbuttEnemy, enemyType.LaserEnemy];

    public static void Build()
    {
        var game = new SceneObject("Game");
        game.Add<GameManager>();
        game.Add<GameSpeedController>();
        game.Add<FxManager>();
        game.Add(new ActiveSkillUpgradeSystem { isTestScene = true });
        game.Add<PlayerActiveUpgradeVisualizer>();
        ArenaSet.Build();
        ArenaSet.BuildFighter();
        OwnedSet.Build();

        ToastCanvas.Build();
        var screen = new InGameUI { kind = RunKind.Giant }; // like there, the fight is on from the start and ends in the menu
        var run = screen.runPanel = Kit.Screen("Run", HudOrder).Group("RunPanel").Filling();
        screen.pauseButton = run.IconButton("Pause", "pause", tap: screen.PauseGame, size: 154f).At(Dock.TopLeft, 124f, -148f).Node;
        FighterBars.Build(run, HpBehaviour.Instance!);
        SkillHud.Build(run);
        RunHud.BuildVignette();
        OfferPanel.Build();
        EndPanels.Build(screen);
        PausePanel.Build(screen, screen.RestartLevel);
        // The spread runs the iterator to its end here, so the enemies come into being only now,
        // after the managers and the fighter.
        game.Add(new SkillTrySceneEnemyCreator { allEnemies = [.. PlaceEnemies()] });
        // Added last, when its run panel and pause button are already set.
        game.Add(screen);
    }

    /// <summary>In rings around the fighter.</summary>
    private static IEnumerable<SceneObject> PlaceEnemies()
    {
        for (var row = 0; row < Rows; row++)
        {
            // The rings hold 4 and 8 enemies, at radii 3.2 and 4.8.
            var count = EnemiesOfFirstRow * (row + 1);
            for (var i = 0; i < count; i++)
            {
                // Adding the row shifts the kinds: the inner ring takes 0 to 3, the outer one 1 2
                // 3 4 5 0 1 2.
                var enemy = EnemyTemplates.Create(Kinds[(row + i) % Kinds.Length]);
                var turn = Geometry.Yaw(360f * i / count);
                enemy.Transform.Position = Vector3.Transform(new Vector3(0f, 0f, FirstRow + row * RowPitch), turn);
                // The place lies along the turned z axis, so another half turn points that axis
                // back at the centre.
                enemy.Transform.Rotation = turn * Geometry.Yaw(180f);
                yield return enemy;
            }
        }
    }
}
