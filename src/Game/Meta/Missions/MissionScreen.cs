/*
 * Builds the mission panel, the two nodes it can hang from and the camera that looks at mission
 * places, then hands them to a new MissionsHandler, which fills and moves them from then on. Name,
 * description and reward start empty. The start panel of the menu, the rooms, the star display and
 * the save must exist before Build is called. FindWay turns a page name into its button, trying
 * the menu's doors first and the bottom bar second; an empty name gives none.
 */
namespace Korvane.Game.Meta;

/// <summary>The panel of the present mission: over the fighter's head on the fight tab, and beside the room where a mission is done.</summary>
public static class MissionScreen
{
    private const float Width = 900f, Height = 200f;

    public static void Build(InGameUIMenuController menu)
    {
        var rooms = Scene.Find<RoomBehaviour>(includeInactive: true)!;
        // The way to a mission is counted from him.
        rooms.player.Object.Add(new MovementHandler { gravity = 0f });

        // Half the width is added in the wide layout because the offset is that of the middle; the
        // left edge then stands 48 past the rail.
        var home = menu.tapToStartPanel!.Group("Mission", Width, Height).At(Dock.Top, 0f, -670f).Wide(Dock.TopLeft, Kit.RailWidth + 48f + Width * 0.5f, -128f);
        home.Transform.SiblingIndex = 1; // over the area that starts a run, and under the quests
        var homeAtPlace = StarLevelManager.Instance!.Get<UiNode>()!.Group("Mission", Width, Height).At(Dock.Top, 0f, -590f)
            .Wide(Dock.TopLeft, 530f + Width * 0.5f, -128f);
        var panel = home.Block("panel", 0f, 0f, "MissionPanel").Filling();
        // Otherwise a tap on the panel could reach the area behind it and start a run.
        panel.BlocksPointer = true;
        var name = Line("Name", TextSize.Body, Kit.Gold, -42f);
        var about = Line("About", TextSize.Small, Kit.White, -100f);
        // It is 560 wide around 320, so it spans 40 to 600, the same column as the texts.
        var bar = panel.Bar("MissionProgress", "green", 560f, 56f).At(Dock.BottomLeft, 320f, 40f);
        var reward = panel.Group("Reward", 130f, 150f).At(Dock.Right, -216f);
        var icon = reward.Icon("", 92f).At(Dock.Center, 0f, 22f);
        var amount = reward.Text("", TextSize.Small, most: 130f, name: "Amount").At(Dock.Center, 0f, -46f);
        var go = panel.IconButton("GoToMission", "search", look: Look.Go, size: 126f).At(Dock.Right, -84f);

        var way = panel.Block("pill", 200f, 64f, "Way").At(Dock.BottomRight, -190f, -12f);
        var arrowHolder = way.Group("Arrow").Filling();
        var arrow = arrowHolder.Icon("left", 48f).At(Dock.Left, 44f);
        var distance = arrowHolder.Text("", TextSize.Small, most: 110f, name: "Distance").At(Dock.Center, 26f);
        var cross = way.Icon("check", 52f, "There");

        // As large as the panel and made last, so that it covers the rest when shown. Its node is
        // the handler's rewardPanel.
        var done = panel.MainButton("CollectMission", "MISSION DONE!", Look.Reward, width: Width, height: Height);
        var places = menu.Doors.Object;
        // The initializer is done before Add is called, so the handler has its fields when it
        // joins the scene.
        new SceneObject("Missions").Add(new MissionsHandler
        {
            missions = MissionTable.Create(SaveManager.Instance!, Scene.Find<UpgradeableAreaGO>(includeInactive: true)!, FindWay),
            missionPanel = panel, panelAnim = panel.Animated(), rewardPanel = done.Node,
            progressBarHolder = bar.Node, navHolder = way, arrowHolder = arrowHolder, crossHolder = cross,
            nameText = name, descriptionText = about, progressText = bar.Label, progressBar = bar,
            rewardText = amount, rewardIcon = icon, arrow = arrow, distanceText = distance,
            magnifyingGlassHolder = go, rewardButton = done, rewardFX = panel.Burst(20), home = home, homeAtPlace = homeAtPlace,
            vcam = new SceneObject("MissionCamera").Add(new FreeLookCamera { FieldOfView = 35f, Rigs = [(9f, 17f), (9f, 17f), (9f, 17f)] }),
        });

        // A door or a tab.
        Button? FindWay(string page) => page.Length == 0 ? null : (places.FindChild(page) ?? BottomMenu.Instance?.bar?.Object.FindChild(page))?.Get<Button>();

        Label Line(string part, float size, uint colour, float y)
        {
            var text = panel.Text("", size, colour, most: 560f, name: part).At(Dock.TopLeft, 320f, y);
            text.Alignment = Label.Align.Left;
            return text;
        }
    }
}
