using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>The card of one dungeon, which owns its tickets and its level.</summary>
public class Dungeon : Component
{
    public required Label nameTxt, levelTxt, rewardTxt, chancesTxt, unlockTxt;
    public required Picture dungeonIcon, rewardIcon, ticketIcon;
    public required KitButton button;

    /// <summary>Covers a card that its chapter has not opened.</summary>
    public required UiNode dungeonUnlock;

    public DungeonInfo dungeonInfo = new();
    public int TicketCount { get; private set; }

    /// <summary>The one that the next win plays.</summary>
    public int Level { get; private set; } = 1;

    public bool IsUnlocked => SaveLoadManager.GetChapter() + 1 >= dungeonInfo.unlockChapterCount;
    public bool CanEnter() => TicketCount > 0;

    protected override void Start()
    {
        button.Clicked += OnDungeonClicked;
        CheckDungeonUnlock();
    }

    public void OnDungeonClicked() => DungeonHandler.instance?.SelectDungeon(this);

    public void Setup(DungeonInfo info)
    {
        dungeonInfo = info;
        UpdateUI();
    }

    public void SetDungeonData(int ticketCount, int level)
    {
        (TicketCount, Level) = (ticketCount, level);
        UpdateUI();
    }

    public void UpdateUI()
    {
        nameTxt.Text = dungeonInfo.dungeonName;
        dungeonIcon.Sprite = dungeonInfo.dungeonIcon;
        ticketIcon.Sprite = dungeonInfo.ticketIcon;
        rewardIcon.Sprite = dungeonInfo.uniqueReward.item?.icon ?? "";
        rewardTxt.Text = "Earn " + dungeonInfo.uniqueReward.item?.rewardName;
        levelTxt.Text = Level.ToString(CultureInfo.CurrentCulture);
        chancesTxt.Text = string.Create(CultureInfo.CurrentCulture, $"{TicketCount}/{dungeonInfo.maximumTicketCount}");
    }

    public void CheckDungeonUnlock()
    {
        dungeonUnlock.Visible = !IsUnlocked;
        button.Interactable = IsUnlocked;
        unlockTxt.Text = string.Create(CultureInfo.CurrentCulture, $"Unlock After : <color=yellow>Unlock at Chapter-{dungeonInfo.unlockChapterCount}</color>");
    }

    public void SpendTicket() => Change(TicketCount - 1, Level);
    public void IncreaseLevel() => Change(TicketCount, Level + 1);
    public void ResetTickets() => Change(dungeonInfo.maximumTicketCount, Level);
    public void AddTickets(int amount = 1) => Change(TicketCount + amount, Level);

    private void Change(int tickets, int level)
    {
        SetDungeonData(tickets, level);
        SaveManager.Instance?.RequestSaveAtOnce(); // together with what the ticket pays
    }
}
