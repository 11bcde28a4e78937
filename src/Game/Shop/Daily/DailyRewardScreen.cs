/*
 * Builds the daily calendar from code: the menu door, the window, seven cards and the controller
 * that drives them. Build places the cards for a tall and for a wide window, while Day and Reward
 * make the nodes that a DailyRewardSlot fills later. The slots are added in the order of their
 * days, so the place in the list is the day index. The texts start empty, since Setup writes them.
 */
namespace Korvane.Game.Shop;

/// <summary>The calendar: six days in two rows, and the great one below.</summary>
public static class DailyRewardScreen
{
    /// <summary>
    /// Three cards and two gaps fill the width, which makes a card (1200 - 48) / 3 = 384 wide.
    /// </summary>
    private const float Width = 1200f, Gap = 24f, CardWidth = (Width - 2f * Gap) / 3f, CardHeight = 450f, LastHeight = 430f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var windows = menu.Windows;
        var door = menu.Doors.Door(DoorGroup.Rewards, "Daily", "daily", "Daily");
        var window = windows.Window("DailyRewards", "DAILY REWARDS", 1330f, 1800f);
        window.Broad(1360f, 1800f);
        var days = window.Body.Group("Days", Width, 0f).At(Dock.Top, 0f, -170f);
        // In a wide window four stand in a row, and the last takes the room of two.
        const float step = CardWidth + Gap, row = CardHeight + Gap;
        var slots = new List<DailyRewardSlot>();
        // Tall, the columns lie at -408, 0 and 408, and i / 3 is a whole division that picks the
        // row: index 4 lands at 0, -699. Wide, i % 4 - 1.5 gives -612, -204, 204 and 612.
        for (var i = 0; i < 6; i++)
            slots.Add(Day(days, i, CardWidth, CardHeight).At(Dock.Center, (i % 3 - 1) * (CardWidth + Gap), -CardHeight * 0.5f - i / 3 * row)
                .Wide(Dock.Center, (i % 4 - 1.5f) * step, -CardHeight * 0.5f - i / 4 * row));
        // Wide, it is 384 + 408 = 792 broad around 408, so it spans 12 to 804, just the room of a
        // third and fourth card in the second row.
        slots.Add(Day(days, 6, Width, LastHeight).At(Dock.Center, 0f, -2f * row - LastHeight * 0.5f)
            .Wide(Dock.Center, step, -row - CardHeight * 0.5f, CardWidth + step, CardHeight));
        var timer = window.Body.Block("pill", 760f, 100f, "Timer").At(Dock.Bottom, 0f, 134f).Text("", TextSize.Body, Kit.Soft, most: 680f);
        var controller = windows.Object.Add(new DailyRewardController
        {
            dailyRewardSO = DailyRewardTable.Create(), window = window, timerText = timer, slots = slots,
        });
        door.Clicked += controller.OpenPanel;
        return new MenuPage(door, null, () => controller.IsRewardUnlocked, controller.HasClaimableReward, Claimed) { Kind = AllertController.typeDot.dailyDot };

        // Adds the menu's callback to the event and returns the action that takes the same
        // callback off again. The event is static, so a callback left on it would be kept and
        // called after its menu is gone.
        static Action Claimed(Action call)
        {
            DailyRewardController.ClaimableStateChanged += call;
            return () => DailyRewardController.ClaimableStateChanged -= call;
        }
    }

    private static DailyRewardSlot Day(UiNode parent, int day, float width, float height)
    {
        var isLast = day == 6;
        var place = parent.Group("Day", width, height);
        var focus = place.Glow("Focus", width * 1.3f, height * 1.35f, Kit.Gold, 0.55f);
        var face = place.Block("", width, height, "Claim" + (day + 1)).Filling();
        var button = face.Object.Add(new CardButton { Face = face });
        face.Block(isLast ? "button-blue" : "button-purple", 0f, 0f, "Plain").Filling();
        var today = face.Block("button-gold", 0f, 0f, "TodayBack").Filling();
        var name = face.Text("", TextSize.Body, most: width - 60f, name: "Day").At(Dock.Top, 0f, -52f);
        // Two parts are made whatever the day gives; Setup hides the second when there is one
        // reward.
        DailyRewardSlot.RewardSlot[] rewards = [Reward(face, isLast ? 420f : width - 40f), Reward(face, isLast ? 420f : width - 40f)];
        var row = face.Group("Rewards", width - 40f, height - 100f).At(Dock.Bottom, 0f, (height - 100f) * 0.5f + 26f).Row(isLast ? 60f : 0f)
            .Wide(Dock.Bottom, 0f, (height - 100f) * 0.5f + 26f, zoom: isLast ? 0.82f : 1f);
        // The parts were made under the face before the row existed. They move into it in array
        // order, which is the order of the day's rewards.
        foreach (var reward in rewards) reward.Root.Transform.SetParent(row.Transform);
        var cover = face.Group("Cover").Filling();
        cover.Icon("check", 210f).At(Dock.Center, 0f, 22f);
        // The slot sits on the outer node, so when it scales its Transform, the glow and the card
        // grow together.
        return place.Object.Add(new DailyRewardSlot
        {
            rewardSlots = rewards, dayText = name, todayBG = today, todayFocus = focus, cover = cover, claimButton = button,
            claimParticle = place.Burst(18, 1200f),
        });
    }

    private static DailyRewardSlot.RewardSlot Reward(UiNode parent, float width)
    {
        var root = parent.Group("Reward", width, 330f);
        return new DailyRewardSlot.RewardSlot(root, root.Icon("", 170f).At(Dock.Center, 0f, 66f),
            root.Text("", TextSize.Small, Kit.Soft, most: width - 10f, name: "Title").At(Dock.Center, 0f, -58f),
            root.Text("", TextSize.Name, most: width - 10f, name: "Amount").At(Dock.Center, 0f, -116f));
    }
}
