/*
 * Draws one dungeon's card and changes its tickets and level. Both numbers live in Owned.Dungeons
 * under the card's DungeonInfo, so the card keeps no copy of them. The changing methods all go
 * through SetDungeonData, which does not redraw; UpdateUI has to be called for the texts to
 * follow.
 */
using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>The card of one dungeon.</summary>
public class Dungeon : Component
{
    public required Label nameTxt, levelTxt, rewardTxt, chancesTxt, unlockTxt;
    public required Picture dungeonIcon, rewardIcon, ticketIcon;
    public required KitButton button;

    /// <summary>Covers a card that its chapter has not opened.</summary>
    public required UiNode dungeonUnlock;

    public DungeonInfo dungeonInfo = new();
    public int TicketCount => Owned.Dungeons.Of(dungeonInfo).Tickets;

    /// <summary>The one that the next win plays.</summary>
    public int Level => Owned.Dungeons.Of(dungeonInfo).Level;

    /// <summary>
    /// With unlockChapterCount 5 the card opens once the saved chapter is 4, as 4 + 1 reaches 5.
    /// </summary>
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

    /// <summary>
    /// Writes both numbers together, so each helper below passes the one it does not change as it
    /// stands.
    /// </summary>
    public void SetDungeonData(int ticketCount, int level) => Owned.Dungeons.Set(dungeonInfo, ticketCount, level);

    public void UpdateUI()
    {
        nameTxt.Text = dungeonInfo.dungeonName;
        dungeonIcon.Sprite = dungeonInfo.dungeonIcon;
        ticketIcon.Sprite = dungeonInfo.ticketIcon;
        // A dungeon without a reward item gets an empty sprite name, and the line below then reads
        // just "Earn ".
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

    /// <summary>
    /// Does not check for a ticket itself; ask CanEnter first.
    /// </summary>
    public void SpendTicket() => SetDungeonData(TicketCount - 1, Level);
    public void IncreaseLevel() => SetDungeonData(TicketCount, Level + 1);
    public void ResetTickets() => SetDungeonData(dungeonInfo.maximumTicketCount, Level);
    /// <summary>
    /// Not held to the maximum: one more on 3 of 3 gives 4.
    /// </summary>
    public void AddTickets(int amount = 1) => SetDungeonData(TicketCount + amount, Level);
}
