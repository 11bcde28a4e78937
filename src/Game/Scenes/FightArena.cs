/*
 * Assembles the main scene in one pass: controllers on a single Game object, then the arena and
 * fighter, the waves and the screens. The fighter comes before the display that turns its model,
 * and one InGameUI goes through the builders of HUD, menu, end and pause panels before it joins
 * Game with its references filled in.
 */
namespace Korvane.Game.Scenes;

/// <summary>The main scene: the menu and the fight in one.</summary>
public static class FightArena
{
    public static void Build()
    {
        var game = new SceneObject("Game");
        game.Add<GameManager>();
        game.Add<GameSpeedController>();
        game.Add<FxManager>();
        game.Add<QuestCounterInGame>();
        game.Add(new TutorialManager { hand = TutorialHint.Build() });
        TalentTreeSet.Build();
        game.Add<EnergyHandler>();
        // FightTab looks this controller and IncrementalsController up in the scene, so both must
        // be added before it builds.
        game.Add<GameEnergyController>();
        game.Add<IncrementalsController>();
        game.Add<ActiveSkillUpgradeSystem>();
        game.Add<PlayerActiveUpgradeVisualizer>();
        ArenaSet.Build();

        var player = ArenaSet.BuildFighter();
        OwnedSet.Build();
        new SceneObject("Display").Add(new InventoryCamController { turnObje = player.playerModel! });
        var waves = new SceneObject("Waves");
        waves.Add(new EnemyCreator { enemyPool = waves.Add<PoolingSystem>() });

        Kit.Screen("Status icons", -210).Object.Add<StatusIcons>();
        ToastCanvas.Build();
        var screen = new InGameUI();
        RunHud.Build(screen);
        MenuScreen.Build(screen);
        EndPanels.Build(screen);
        OfferPanel.Build();
        PausePanel.Build(screen);
        game.Add(screen);
    }
}
