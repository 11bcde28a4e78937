namespace Korvane.Game.Scenes;

/// <summary>The places of the duel, the horde and the pets, with their foes and bars.</summary>
public static class EncounterSets
{
    public static void BuildDuel(DungeonArena arena)
    {
        arena.OffersUpgrades(3, PlayerStatType.range, PlayerStatType.knockback, PlayerStatType.lifesteal); // one foe, within reach, that nothing pushes
        arena.FilmFight(from: new(12f, 8.6f, -10.4f), to: new(0.1f, 1.1f, 1.4f), fieldOfView: 30f);
        arena.FilmOpening(new Vector3(-3.5f, 3.4f, -6f), new Vector3(0f, 1.7f, 2.6f)).Upright = new Framing(new Vector2(-120f, 420f), 0.6f);
        // From so far above the loser is seen whole, whichever way he fell, and the winner behind him; an upright window has both above the result.
        var end = arena.FilmEnemy(new Vector3(4.5f, 9.5f, -12.5f), new Vector3(0f, 0.9f, 0.5f));
        (end.Upright, end.SubjectSize) = (new Framing(new Vector2(-60f, 490f), 0.76f), CameraTemplate.FighterSize);

        PetTemplates.Place(new(-2.9f, 0f, 2.4f), new(2.4f, 0f, -1.8f), new(-2f, 0f, -1.8f)); // around their owner, and beside him in the picture
        FxManager.instance!.enemyDamageTextYOffset = -0.35f; // the camera is close, and his bar hangs right above him

        var duel = new SceneObject("Duel");
        duel.Transform.Position = new Vector3(0f, 0f, 3.05f);
        duel.Transform.Rotation = Geometry.Yaw(180f);
        duel.Add(new DungeonEnemyCreator { dungeonEnemyDb = EncounterTable.Duel() });

        var bars = Bars.Build(arena.Hud, "dungeon-duel");
        bars.Panel.Object.Add(new DungeonHPController
        {
            panelObje = bars.Panel, playerHP = bars.Player, playerHPLate = bars.PlayerLate, playerHPText = bars.Player.Label,
            enemyHP = bars.Enemy, enemyHPLate = bars.EnemyLate, enemyHPText = bars.Enemy.Label,
        });
    }

    public static void BuildHorde(DungeonArena arena)
    {
        arena.OffersUpgrades(5);
        EncounterPlaces.BuildGraveyard();
        PetTemplates.Place(new(-2.5f, 0f, -1.9f), new(2.5f, 0f, -1.9f), new(-2.5f, 0f, 1.9f)); // beside the lane that the dead take, nobody before him
        arena.FilmFight(from: new(0f, 25f, -21f), to: new(0f, 0f, 1.6f), fieldOfView: 33f, wideZoom: 1.16f, wideY: -110f,
            widePlace: (new(21f, 15f, 0.5f), new(0f, 0.4f, 0.5f)), spansWindow: true); // the lane runs across it
        arena.FilmEnemy(new Vector3(-4.5f, 15f, -13f), new Vector3(0f, -2.4f, 0f)); // over the heads of those behind him
        arena.FilmOpening(new Vector3(1.6f, 3.6f, 4f), new Vector3(0f, 1.3f, 15f));

        var horde = new SceneObject("Horde");
        var places = Enumerable.Range(0, 56).Select(i =>
        {
            var place = new SceneObject("Grave", horde.Transform);
            // One of four comes from behind.
            place.Transform.Position = new Vector3(0f, 0f, i % 4 == 3 ? -14f - i * 1.3f : 13f + i * 1.3f);
            return place.Transform;
        });
        horde.Add(new DungeonZombieHordeCreator { dungeonZombieHordeDb = EncounterTable.Horde(), targetPoints = [.. places], spawnRange = 2.7f });

        var bars = Bars.Build(arena.Hud, "dungeon-zombies");
        bars.Panel.Object.Add(new DungeonZombieHPController
        {
            panelObje = bars.Panel, playerHP = bars.Player, playerHPLate = bars.PlayerLate, playerHPText = bars.Player.Label,
            enemyHP = bars.Enemy, enemyHPLate = bars.EnemyLate, enemyHPText = bars.Enemy.Label,
        });
    }

    public static void BuildPets(DungeonArena arena)
    {
        arena.OffersUpgrades(3, PlayerStatType.range, PlayerStatType.knockback); // all are within reach, and nothing pushes them
        EncounterPlaces.BuildPit();
        PetTemplates.Place(new(-2.25f, 0f, -1.2f), new(2.25f, 0f, -1.2f), new(0f, 0f, 3.2f)); // between the others
        arena.FilmFight(from: new(0f, 19f, -17f), to: new(0f, 0.4f, -0.1f), fieldOfView: 33f, wideZoom: 1.3f, wideY: -90f,
            widePlace: (new(0f, 14.5f, -20.5f), new(0f, 0.4f, -0.1f)));
        arena.FilmEnemy(new Vector3(6f, 8f, -13f), new Vector3(0f, -1.6f, 0.2f));
        arena.FilmOpening(new Vector3(5f, 5.5f, -13f), new Vector3(0f, 1.1f, 0.4f));

        var squad = new SceneObject("Squad");
        squad.Add(new DungeonEnemyPetManager
        {
            petTemplate = EncounterTemplates.Pet, dungeonPetDb = EncounterTable.Pets(),
            spawnPoints = [.. new Vector3[] { new(-2.45f, 0f, 2.75f), new(2.45f, 0f, 2.75f), new(0f, 0f, -3.6f) }.Select(at =>
            {
                var place = new SceneObject("Place", squad.Transform);
                place.Transform.Position = at;
                place.Transform.Rotation = Geometry.LookRotation(-at);
                return place.Transform;
            })],
        });

        var bars = Bars.Build(arena.Hud, "dungeon-pets");
        bars.Panel.Object.Add(new DungeonEnemyPetHPController
        {
            panelObje = bars.Panel, playerHP = bars.Player, playerHPLate = bars.PlayerLate, playerHPText = bars.Player.Label,
            enemyPetHP = bars.Enemy, enemyPetHPLate = bars.EnemyLate, enemyPetHPText = bars.Enemy.Label,
        });
    }

    /// <summary>The two sides next to each other. The right edge belongs to the elemental upgrades.</summary>
    private sealed record Bars(UiNode Panel, KitBar Player, Slider PlayerLate, KitBar Enemy, Slider EnemyLate)
    {
        public static Bars Build(UiNode hud, string foe)
        {
            var panel = hud.Group("HitPoints", 1360f, 160f).At(Dock.Top, 0f, -370f);
            FxManager.instance?.KeepFree(panel);
            var player = panel.Bar("PlayerHealth", "green", 480f, 84f).At(Dock.Center, -350f);
            var enemy = panel.Bar("EnemyHealth", "red", 480f, 84f).At(Dock.Center, 200f);
            // Clear of the medals, whatever the numbers
            player.Label.At(Dock.Center, 28f).Size = enemy.Label.At(Dock.Center, -28f).Size = player.Label.Size with { X = 370f };
            panel.Medal("hp", 150f).At(Dock.Center, -610f);
            panel.Medal(foe, 150f).At(Dock.Center, 460f);
            return new Bars(panel, player, FighterBars.Fill(player, "fill-red", "Late", order: 0), enemy,
                FighterBars.Fill(enemy, "fill-gold", "Late", order: 0));
        }
    }
}
