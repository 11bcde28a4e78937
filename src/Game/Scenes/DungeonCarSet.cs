/*
 * Stages the car encounter on the arena that DungeonScenes passes in: the cameras first, then a
 * garage object that carries the creator of the car, and last a panel whose two bars go to the
 * timer on that same garage.
 */
namespace Korvane.Game.Scenes;

/// <summary>Ten seconds to wreck a car.</summary>
public static class DungeonCarSet
{
    private static readonly Vector3 Place = new(0f, 0f, -2.35f);

    public static void Build(DungeonArena arena)
    {
        arena.Dress(hall: 4);
        arena.FilmEnemy(new Vector3(4.5f, 3.6f, -10.5f), new Vector3(0f, 0.9f, -1.6f));
        // enemyCam has to be set by now, or this throws; the exclamation mark silences the
        // compiler and checks nothing.
        arena.Run.enemyCam!.Upright = new Framing(Vector2.Zero, 0.85f); // his hair below the bars
        arena.FilmFight(new Vector3(-1.6f, 10f, -15.5f), new Vector3(0f, 1.5f, -0.8f));
        var garage = new SceneObject("Garage");
        garage.Transform.Position = Place;
        garage.Transform.Rotation = Geometry.Yaw(-62f);
        garage.Add(new DungeonCarCreator { dungeonCardDb = EncounterTable.Cars() });

        var panel = arena.Hud.Group("CarPanel", 1100f, 260f).At(Dock.Top, 0f, -400f);
        FxManager.instance?.KeepFree(panel);
        var bar = panel.Bar("CarHealth", "red", 1000f, 92f).At(Dock.Center, 40f, 50f);
        panel.Medal("car", 170f).At(Dock.Center, -480f, 50f);
        var timer = panel.Bar("TimeLeft", "blue", 760f, 66f).At(Dock.Center, 40f, -62f);
        timer.Node.Icon("timer", 96f).At(Dock.Left, 0f);
        // Added last, because it takes the panel, both bars and their labels ready made.
        garage.Add(new DungeonCarTimer
        {
            panelObje = panel, carHPSlider = bar, carHPSliderLate = FighterBars.Fill(bar, "fill-gold", "Late", order: 0),
            carHPText = bar.Label, timerSlider = timer, timerText = timer.Label,
        });
    }
}
