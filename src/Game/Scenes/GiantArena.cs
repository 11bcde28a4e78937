namespace Korvane.Game.Scenes;

/// <summary>The scene of the giant: the hall, the fighter with all he owns, and what comes up behind the ring.</summary>
public static class GiantArena
{
    public static void Build()
    {
        var game = new SceneObject("Game");
        game.Add<GameManager>();
        game.Add<GameSpeedController>();
        game.Add<FxManager>();
        game.Add<QuestCounterInGame>();
        game.Add<EnergyHandler>();
        game.Add<IncrementalsController>();
        game.Add<ActiveSkillUpgradeSystem>();
        game.Add<PlayerActiveUpgradeVisualizer>();
        ArenaSet.Build();
        var cameras = CamFollower.Instance!;
        cameras.Film(Cams.Cam1_RingCam, new(0f, 12.5f, -26.5f), new(0f, 4.9f, 1.5f), 33f);
        cameras.Find(Cams.Cam1_RingCam)!.Wide = new Framing(new Vector2(0f, -60f), 1.05f); // he stands high above the ring
        cameras.Film(Cams.Cam3_RingCam, new(0f, 5.4f, -13.5f), new(0f, 3.2f, 2f), 46f);
        cameras.Film(Cams.FightCam, new(0f, 6f, -24f), new(0f, 5.6f, 4.5f), 50f); // him over the loser, between the plates of the panel
        var light = Scene.Find<Lighting>(includeInactive: true)!;
        (light.Middle, light.Spread) = (new Vector3(0f, 0f, 3f), 1.5f);

        ArenaSet.BuildFighter();
        OwnedSet.Build();
        PetTemplates.Place(new(-2.7f, 0f, -1.9f), new(2.7f, 0f, -1.9f), new(1.5f, 0f, -3.3f)); // his hands lie where they usually stand

        ToastCanvas.Build();
        var screen = new InGameUI { kind = RunKind.Giant };
        var place = new SceneObject("Giant fight");
        place.Transform.Position = new Vector3(0f, ArenaPlan.GroundLevel, GiantTemplate.BehindRing);
        place.Transform.Rotation = Geometry.Yaw(180f);
        Transform[] shaken = [Scene.FindObject("Ring", includeInactive: true)!.Transform, Scene.FindObject(MeshNames.Canvas, includeInactive: true)!.Transform];
        var fight = new EndlessFightControl { endlessFightSO = GiantTable.Create(), gaintTemplate = () => GiantTemplate.Build(shaken) };
        GiantHud.Build(screen, fight);
        EndPanels.Build(screen);
        PausePanel.Build(screen, screen.RestartLevel, "uses up today's entry");
        GiantHud.FillFail(screen, fight);
        // Before the run screen, whose own start must find the run begun.
        place.Add(fight);
        game.Add(screen);
    }
}
