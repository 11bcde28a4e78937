/*
 * Builds the quest button, the shade and the panel of the fight tab, and the small rows of a run.
 * Row makes a full row together with its small copy and gives both to one QuestUISlot, so that
 * setting a quest fills the two at once. Build gathers the slots in a QuestPanelHandler and
 * returns a MenuPage with the test for a claimable slot and the two subscriptions. The taps look
 * up QuestPanelHandler.Instance when they happen, so they can be wired before the handler exists.
 */
namespace Korvane.Game.Meta;

/// <summary>The two quests: in full on the fight tab, small in a run.</summary>
public static class QuestPanels
{
    private const int Rows = 2, PrizeOrder = 29;
    /// <summary>
    /// RowPitch runs from middle to middle and leaves a gap of 312 - 292 = 20. The panel's height
    /// in Build follows from it: 130 + 2 * 312 = 754.
    /// </summary>
    private const float Width = 1130f, RowHeight = 292f, RowPitch = 312f, Middle = 236f;

    /// <summary>A lower upright window has no room below the mission: there the quests cover it.</summary>
    private const float Roomy = 2940f, OverMission = 970f;

    /// <summary>
    /// The menu's tapToStartPanel and the screen's runPanel must exist before this call.
    /// </summary>
    public static MenuPage Build(InGameUIMenuController menu, InGameUI screen)
    {
        var opener = menu.Doors.Door(DoorGroup.Rewards, "Quests", "quest", "Quests");
        // Hidden until the handler's Start has asked whether quests are unlocked.
        opener.Visible = false;

        var shade = menu.tapToStartPanel!.Dim(0.6f);
        shade.Visible = false;
        shade.TapArea("Outside", static () => QuestPanelHandler.Instance?.ShowQuestPanel());
        // Beside the fighter, or over him where there is no other place.
        var panel = menu.tapToStartPanel!.Block("panel", Width, 130f + Rows * RowPitch, "QuestPanel").At(Dock.Center, 0f, Middle)
            .Wide(Dock.Right, -Kit.Edge - Width * 0.5f, 60f);
        panel.IconButton("Close", "close", look: Look.Alarm, tap: static () => QuestPanelHandler.Instance?.ShowQuestPanel(), size: 120f)
            .At(Dock.TopRight, -30f, -10f);
        panel.Shaped(static n =>
        {
            // On a canvas 2800 high the panel is lifted to 1400 - 970 = 430; from 2940 on it stays
            // at 236. A wide window keeps the place given by Wide.
            if (!n.IsWide) n.Position = n.Position with { Y = UiSystem.CanvasSize.Y < Roomy ? UiSystem.CanvasSize.Y * 0.5f - OverMission : Middle };
        });
        // Keeps a tap on the panel from reaching the Outside area behind it, which would close it.
        // The ribbon needs the same, as it stands out over the upper edge.
        panel.BlocksPointer = true;
        panel.Ribbon("QUESTS", 700f).At(Dock.Top, 0f, 0f).BlocksPointer = true;
        var mini = Mini(screen.runPanel!);
        // The fields are set before Add takes the component, so OnCreate already finds the button
        // to which it subscribes.
        new SceneObject("QuestPanel").Add(new QuestPanelHandler
        {
            panel = panel, shade = shade, panelAnimator = panel.Animated(startsHidden: true), questActivatorButton = opener,
            miniFightScenePanel = mini, slots = [.. Enumerable.Range(0, Rows).Select(i => Row(panel, mini, i))], animChestEarned = KeyEarned(),
        });
        return new MenuPage(opener, null, null, static () => QuestPanelHandler.Instance?.GetFirstClaimableSlot() is not null, Progress,
            Claim) { Kind = AllertController.typeDot.questDot };
    }

    /// <summary>
    /// Returns the action that ends the subscription. Until it is run, the static event keeps the
    /// call alive.
    /// </summary>
    private static Action Progress(Action call)
    {
        QuestCounterInGame.QuestProgressUpdated += call;
        return () => QuestCounterInGame.QuestProgressUpdated -= call;
    }

    private static Action Claim(Action call)
    {
        // The event hands over a slot and the call takes none, so Hear stands between them. Adding
        // and removing name the same function; two separate lambdas would not match, and the
        // removal would do nothing.
        void Hear(QuestUISlot slot) => call();
        QuestUISlot.QuestClaimed += Hear;
        return () => QuestUISlot.QuestClaimed -= Hear;
    }

    private static QuestUISlot Row(UiNode panel, UiNode mini, int index)
    {
        // The place is that of the row's middle: -108 - 146 = -254 for the first row and -566 for
        // the second.
        var row = panel.Block("inset", Width - 56f, RowHeight, "Quest").At(Dock.Top, 0f, -108f - RowPitch * index - RowHeight * 0.5f);
        var reward = row.Group("Reward", 190f, 190f).At(Dock.Left, 124f, 26f);
        reward.Glow("Halo", 260f, 260f, Kit.Gold, 0.35f);
        // The order matters: the slot picks the icon with the number of the reward type as index.
        UiNode[] icons = [.. Enum.GetValues<RewardType>().Select(type => reward.Icon(type.ToString(), 160f, type.ToString()))];
        var amount = row.Block("pill", 150f, 72f, "Amount").At(Dock.Left, 124f, -88f).Text("", TextSize.Body, Kit.Gold, most: 130f);
        var text = row.Text("", TextSize.Body, wrapAt: 540f, name: "Description").At(Dock.Left, 510f, 50f).Sized(540f, 130f);
        text.FitsHeight = true;
        var bar = row.Bar("Progress", "green", 540f, 64f).At(Dock.Left, 510f, -76f);
        var tick = bar.Node.Icon("check", 84f, "Done").At(Dock.Right, -10f, 8f);

        // The GO buttons share one place, and the claim button stands almost on it; the slot makes
        // at most one of them visible.
        KitButton Go(string name, string icon, Action tap) => row.IconButton(name, icon, "GO", Look.Neutral, tap, 170f).At(Dock.Right, -126f, 6f);
        var claim = row.MainButton("ClaimQuest", "CLAIM", Look.Go, width: 226f, height: 190f).At(Dock.Right, -130f, 4f);
        var small = SmallCopy(mini, index);
        var burst = row.Group("Burst", 10f, 10f).At(Dock.Left, 124f, 26f);
        return row.Object.Add(new QuestUISlot
        {
            anim = row.Animated(), claimAnim = claim.Face.Animated(), particle = burst.Object.Add(new UiBurst { count = 16 }), icons = icons,
            slider = bar, sliderText = bar.Label, description = text, rewardText = amount, claims = [claim], tickCompleted = tick,
            miniQuest = small.Place, miniDescriptionText = small.Text, miniQuestSlider = small.Bar, minisliderText = small.Bar.Label,
            goFight = Go("GoFight", "fight", static () =>
            {
                // A toggle, but this button sits on the open panel, so here it closes it before
                // the run starts.
                QuestPanelHandler.Instance?.ShowQuestPanel();
                GameEnergyController.StartRun();
            }),
            goChest = Go("GoChest", "chest", static () => InGameUIMenuController.instance?.ActivateChest()),
            goTalent = Go("GoTalents", "talents", static () => InGameUIMenuController.instance?.OpenTalentMenu()),
            goInventory = Go("GoItems", "inventory", static () => InGameUIMenuController.instance?.SelectMenu(InGameUIMenuController.InventoryMenuIndex)),
        });
    }

    /// <summary>Under the counters of a run.</summary>
    private static UiNode Mini(UiNode run)
    {
        var place = run.Group("RunQuests", 10f, 10f).At(Dock.TopLeft, 0f, 0f).Wide(Dock.TopLeft, 10f, 236f);
        if (PlayerStatSkillUIControl.Instance is { } skills)
        {
            skills.miniquestPanel = place;
            skills.RefreshMenuVisibility();
        }
        // Two nested nodes: the skills control holds the outer one and the handler gets the inner
        // one. Each can hide its own without undoing the other's choice.
        return place.Group("Rows", 10f, 10f);
    }

    private static (UiNode Place, Label Text, KitBar Bar) SmallCopy(UiNode mini, int index)
    {
        var place = mini.Group("Quest", 480f, 96f).Shaped(n =>
        {
            n.Zoom = Math.Max(1f, UiSystem.LeastText / TextSize.Small); // a small window has larger letters
            // Under the counters they would reach to the fighter's health then, so they stand beside them.
            var (x, y) = Kit.HasLargeLetters && !UiSystem.IsWide ? (430f, -300f) : (44f, -654f);
            // At places the middle, so half of 480 by 96 is added to the corner (x, y), and 108 is
            // the height plus a gap of 12. At zoom 1 beside (44, -654), the rows stand at x 284
            // and y -702 and -810.
            n.At(Dock.Center, x + 240f * n.Zoom, y - (48f + index * 108f) * n.Zoom);
        });
        var text = place.Text("", TextSize.Small, Kit.White, most: 480f, name: "Small").At(Dock.Top, 0f, -20f);
        text.Alignment = Label.Align.Left;
        place.Visible = false;
        FxManager.instance?.KeepFree(place);
        return (place, text, place.Bar("SmallProgress", "green", 400f, 44f).At(Dock.Bottom, -40f, 26f));
    }

    /// <summary>
    /// The animator returned is that of the whole panel, which ChestEarned pops up and WaitForTap
    /// sends away; the medal breathes with one of its own.
    /// </summary>
    private static Animator KeyEarned()
    {
        var (panel, animator) = MenuPages.Prize(Kit.Screen("QuestPrize", PrizeOrder), "KeyEarned", Kit.Gold, isAlone: true);
        panel.Ribbon("CHEST KEY!", 1000f).At(Dock.Center, 0f, 620f);
        panel.Medal(nameof(RewardType.commonChest), 560f).At(Dock.Center, 0f, 160f).Animated().SetBool("breath", true);
        return animator;
    }
}
