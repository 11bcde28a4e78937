/*
 * Covers the mission panel in the running game and the conditions beneath it. The panel tests call
 * Open, which writes stage count, mission index and progress into a save and restarts the game on
 * it; they then collect rewards, follow the way to a mission and read the panel. The condition
 * tests need no menu: Ask builds a mission by hand over methods of SaveManager and reads its
 * progress.
 */
using Missions;
using Missions.Reflection;
using static Missions.Mission;

namespace Korvane.Tests;

/// <summary>The panel that leads from one thing to the next.</summary>
public sealed class MissionTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static MissionsHandler Missions => MissionsHandler.Instance!;
    private static float Coins => CurrenciesHandler.Instance!.GetAmount(CurrencyTypes.Coins);

    /// <summary>The menu of a player who has won so many stages.</summary>
    private static void Open(int stages, string index = "0", string data = "")
    {
        // Everything is written before the restart, because the panel picks its mission from the
        // save as the game starts. The four seconds let the reward panel appear by itself when the
        // mission is already fulfilled.
        TestWorld.LoadSave();
        SaveLoadManager.SetTutorial("Firslogin", 1);
        SaveLoadManager.SetChapter(stages);
        SavePrefs.SetString("missionIndex", index);
        SaveLoadManager.SetMissionData(data);
        SavePrefs.Save();
        TestWorld.Restart(4f);
    }

    [Fact]
    public void A_reward_is_paid_once_whatever_happens_meanwhile()
    {
        Open(stages: 1);
        Assert.Equal(("Opening Bell", true), (Missions.CurrentMission?.missionName, Missions.rewardPanel.Visible));
        TestWorld.Restart(4f); // killed before the tap
        Assert.True(Missions.rewardPanel.Visible);
        Assert.False(UiSystem.Find("MISSION DONE!")!.Value.IsCovered);
        // The first call moves on to the next mission at once, so the second finds nothing to
        // collect and pays nothing.
        Missions.CollectReward();
        Missions.CollectReward();
        Assert.Equal("Lucky Locks", Missions.CurrentMission?.missionName);
        Loop.Run(0.3f);
        Assert.InRange(Coins, 0f, 749f); // still in flight
        SavePrefs.Save();
        TestWorld.Restart(4f); // killed in the middle of it
        // The coins are paid in full although the game ended while they were flying: the save
        // knows what is still owed, and nothing is paid twice.
        Assert.Equal(("Lucky Locks", 750f), (Missions.CurrentMission?.missionName, Coins));
        // Lucky Locks is not fulfilled yet, so collecting must leave it in place.
        Missions.CollectReward();
        Assert.Equal("Lucky Locks", Missions.CurrentMission?.missionName);
    }

    [Theory]
    [InlineData("22", "", true)]
    [InlineData("22", "{ nonsense", true)]
    [InlineData("23", "", false)]
    [InlineData("5000", "", false)]
    public void After_the_last_mission_there_is_none(string index, string data, bool hasMission)
    {
        // Index 22 is the last mission, and progress data that cannot be read does not prevent it
        // from being shown. Any index beyond gives no mission and a hidden panel.
        Open(stages: 15, index, data);
        Assert.Equal((hasMission, hasMission), (Missions.CurrentMission is not null, Missions.missionPanel.Visible));
        Missions.ShowReward();
        Missions.CollectReward();
        Loop.Run(3f);
        Assert.Equal((null, false), (Missions.CurrentMission, Missions.missionPanel.Visible));
        // With no current mission these calls must do nothing; the log is searched because an
        // exception caught by the game would show up there alone.
        Missions.CollectReward();
        Missions.GoToMission();
        Assert.DoesNotContain(_world.Log, static line => line.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void Every_mission_can_be_asked_and_found_and_has_a_reward()
    {
        Open(stages: 15);
        // Reading the ratio calls the methods that the conditions name as text, which the compiler
        // cannot check. A misspelt one leaves its trace in the log, examined after the loop.
        // Having no way is allowed for missions that ask to win a stage, as these need no door.
        foreach (var mission in Missions.missions)
        {
            Assert.InRange(mission.MissionRatio, 0f, 100f);
            Assert.True(mission.rewardAmount > 0f && (mission.way is not null || mission.missionDescription.StartsWith("Win stage", StringComparison.Ordinal)),
                mission.missionName);
        }
        Assert.DoesNotContain(_world.Log, static line => line.Contains("No method named", StringComparison.Ordinal));
    }

    [Fact]
    public void The_way_to_the_bag_ends_before_it()
    {
        Open(stages: 3, index: "5");
        Assert.Equal("Hard Work", Missions.CurrentMission?.missionName);
        Missions.GoToMission();
        Loop.Run(1.8f);
        // The mission's camera still leads after 1.8 seconds and has handed back two seconds
        // later; by then the panel shows the distance in metres.
        Assert.Same(Missions.vcam, Scene.Find<CameraBrain>()!.Live);
        Loop.Run(2f);
        Assert.NotSame(Missions.vcam, Scene.Find<CameraBrain>()!.Live);
        Assert.EndsWith("m", Missions.distanceText.Text);
        var area = Scene.Find<UpgradeableAreaGO>()!;
        area.ClickTrigger();
        Loop.Run(1.5f);
        // Once the area is opened the player has arrived, and the cross replaces the arrow.
        Assert.Equal((true, false), (Missions.crossHolder.Visible, Missions.arrowHolder.Visible));

        // There the fighter works: a level is a punch.
        CurrenciesHandler.Instance!.UpdateCurrency(5000L, CurrencyTypes.Coins);
        Assert.InRange(FromFistToBag(), 1.2f, 3f);
        // The coins above pay for this level. The purchase itself sets off the punch, so the right
        // fist has to be within one unit of the bag 0.2 seconds later.
        Assert.True(Owned.Areas.TryPurchaseUpgrade(area.availableUpgrades[0], area));
        Loop.Run(0.2f);
        Assert.InRange(FromFistToBag(), 0f, 1f);

        float FromFistToBag() => Vector3.Distance(area.fighter.rightArm.fist!.Position, area.fighter.targetRPos!.Position);
    }

    /// <summary>
    /// Init has to run before the mission is asked anything. A method name that does not exist
    /// already fails in here, with a MissingMethodException, and not at the first question.
    /// </summary>
    private static Mission Ask(params Condition[] conditions)
    {
        var mission = new Mission { conditions = conditions };
        mission.Init();
        return mission;
    }

    private static MethodCatcher Won(string name = "WonStages") => new(SaveManager.Instance!, name);

    [Fact]
    public void Conditions_add_up_to_one_progress()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(3);
        // A condition without a comparison counts as 1 of 1, and three stages out of ten as 3 of
        // 10, which adds up to 4/11.
        var mission = Ask(new(Won()), new(Won(), CompareType.GreaterOrEqual, 10.0));
        Assert.Equal((false, "4/11"), (mission.IsCompleted(), mission.MissionRatioStr));
        // A mission without conditions is complete, with a full ratio instead of a division by
        // zero.
        Assert.Equal((true, 1f), (Ask().IsCompleted(), Ask().MissionRatio));
        Assert.Equal(1f, Ask(new Condition(Won("Talents"), CompareType.LessOrEqual)).MissionRatio); // 0 of 0
        Assert.Equal("No method named Nothing found on target SaveManager",
            Assert.Throws<MissingMethodException>(static () => Ask(new Condition(Won("Nothing")))).Message);
    }

    [Theory]
    [InlineData(CompareType.Equal, false, true, false)]
    [InlineData(CompareType.NotEqual, true, false, true)]
    [InlineData(CompareType.Greater, false, false, true)]
    [InlineData(CompareType.Less, true, false, false)]
    [InlineData(CompareType.GreaterOrEqual, false, true, true)]
    [InlineData(CompareType.LessOrEqual, true, true, false)]
    public void Numbers_are_compared(CompareType type, bool isLess, bool isEqual, bool isMore)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(3);
        // The stage count, 3, stands on the left of the comparison: against 4 it is less, against
        // 3 equal, against 2 more.
        Assert.Equal((isLess, isEqual, isMore), (Holds(4.0), Holds(3.0), Holds(2.0)));

        bool Holds(double constant) => Ask(new Condition(Won(), type, constant)).IsCompleted();
    }
}
