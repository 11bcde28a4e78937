/*
 * Sells the things of the current room one at a time and pays the prizes on its bar. Progress
 * lives in the saved room level and item level, which are read anew at each use. A tap runs
 * Purchase, and once paid PurchaseCompleted shows the thing, raises the item level and hands out
 * the prizes reached; it is public, so a thing can also come without payment. The last thing
 * starts LoadNextRoom, which waits and then moves on by StartNextRoom. SetPanelUI redraws a whole
 * room, Refresh just what one more thing changes.
 */
using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>
/// Furnishes the fighter's rooms, thing after thing: for coins, and as a present with every prize of the league. On the way to the
/// last thing a room pays permanent stats.
/// </summary>
public class RoomPanelControl : Component
{
    /// <summary>For a last look at the finished room, in game seconds.</summary>
    private const float NextRoomDelay = 3.2f;

    private static RoomPanelControl? _instance;

    /// <summary>
    /// Prizes are paid by going through these markers, so there must be as many as the room richest
    /// in prizes has. GetClotestIcon takes the first open one, which calls for rising milestones in
    /// the room's data.
    /// </summary>
    public required List<MileStonePrize> allMileStonePrizes;
    public required KitButton btnPurchase;
    public required Slider slider;
    public required Label sliderText, nameText, descriptionText, prizeText;

    /// <summary>Of the next prize.</summary>
    public required Picture icon;
    public required Animator animPanel;
    public required RoomBehaviour roomBehaviour;
    public required RoomEarnedUIPanel earnedUIPanel;

    private CurrenciesHandler? _purse;
    /// <summary>
    /// Not null while a finished room is admired: Purchase sells nothing then, and the saved levels
    /// still name the finished room.
    /// </summary>
    private Routine? _nextRoom;
    /// <summary>
    /// Set by UpdateBtn and charged by Purchase, so UpdateBtn has to run after each change of the
    /// room or its things.
    /// </summary>
    private float _price;

    public static RoomPanelControl? Instance => Scene.Cached(ref _instance, includeInactive: true);

    private static int Built => SaveLoadManager.GetRoomItemLevel();
    private static RoomPurchaseDB.Room selectedRoom => GameManager.Instance!.roomDB.GetRoomFromDB(SaveLoadManager.GetRoomLevel());

    public bool IsPurchaseActive => btnPurchase.Interactable;

    /// <summary>A prize on the bar.</summary>
    public sealed class MileStonePrize
    {
        public required UiNode marker;
        public required Picture icon;
        public UiBurst? particleSpark;
        public required Animator animPrize;
        public UiNode? check;

        /// <summary>Things at which the prize is reached.</summary>
        public int lineValue { get; private set; }
        public bool isGotPrize { get; private set; }
        public RoomPurchaseDB.Prize? prize { get; private set; }

        public void SetPrize(RoomPurchaseDB.Prize prize, string icon, int things, int built)
        {
            this.prize = prize;
            this.icon.Sprite = icon;
            marker.Anchor = new Vector2(prize.mileStone, 0.5f);
            // Rounded down to whole things: a milestone of 0.5 in a room of 7 comes with the
            // third.
            lineValue = LineOf(prize, things);
            animPrize.SetTrigger("reset");
            // Prizes passed before the panel was filled count as received, without the animation
            // or a second payment.
            isGotPrize = lineValue <= built;
            check?.Visible = isGotPrize;
        }

        public void PrizeRecieved()
        {
            isGotPrize = true;
            check?.Visible = true;
            animPrize.SetTrigger(AnimatorHashHolder.ComeHash);
            particleSpark?.Play();
        }
    }

    /// <summary>A third of twelve must not become three by a rounding fault.</summary>
    private static int LineOf(RoomPurchaseDB.Prize prize, int things) => (int)(prize.mileStone * things + 0.001f);

    protected override void OnCreate()
    {
        if (_instance.Live() is null) _instance = this;
        btnPurchase.Clicked += Purchase;
    }

    protected override void Start()
    {
        // The program may have ended while a finished room was admired.
        if (Built >= selectedRoom.maxPurhcaseableCount) AdvanceRoom();
        // Fetched before SetPanelUI, because UpdateBtn takes a missing purse as unable to pay.
        _purse = CurrenciesHandler.GetInstance();
        SetPanelUI();
        _purse?.AddCurrencyOnChangedAction(CurrencyTypes.Coins, UpdateBtn);
    }

    protected override void OnDestroy() => _purse.Live()?.RemoveCurrencyOnChangedAction(CurrencyTypes.Coins, UpdateBtn);

    public void SetPanelUI()
    {
        var room = selectedRoom;
        for (var i = 0; i < allMileStonePrizes.Count; i++)
        {
            var marker = allMileStonePrizes[i];
            marker.marker.Visible = i < room.prizes.Length;
            if (i < room.prizes.Length) marker.SetPrize(room.prizes[i], IconOf(room.prizes[i].typePrize), room.maxPurhcaseableCount, Built);
        }
        nameText.Text = room.name;
        // After the last room they begin anew.
        descriptionText.Text = SaveLoadManager.GetRoomLevel() < GameManager.Instance!.roomDB.allRooms.Count ? room.description
            : "Renovation! " + room.description;
        roomBehaviour.LoadRoom();
        Refresh();
    }

    private void Refresh()
    {
        UpdateBtn();
        SliderSet();
        icon.Sprite = GetClotestIcon();
    }

    public void UpdateBtn()
    {
        // Each thing makes the next one dearer: with priceStart 100 and priceIncrease 20, the
        // fourth costs 160 after three are built.
        _price = selectedRoom.priceStart + selectedRoom.priceIncrease * (float)Built;
        var canPay = _purse?.CanBuy(_price, CurrencyTypes.Coins) ?? false;
        btnPurchase.ShowPrice(nameof(CurrencyTypes.Coins), _price.ToUnitString(), canPay);
        btnPurchase.Interactable = canPay && _nextRoom is null;
    }

    public void SliderSet()
    {
        var things = selectedRoom.maxPurhcaseableCount;
        slider.Value = (float)Built / things;
        sliderText.Text = string.Create(CultureInfo.InvariantCulture, $"{Built}/{things}");
    }

    /// <summary>Writes what the next prize is worth, and gives its icon.</summary>
    public string GetClotestIcon()
    {
        var next = allMileStonePrizes.Find(m => m.prize is not null && m.lineValue > Built && !m.isGotPrize)
            ?? allMileStonePrizes.FindLast(static m => m.prize is not null);
        if (next?.prize is not { } prize) return "";
        prizeText.Text = "+" + prize.prizeAmount.ToUnitString() + GetSymbol(prize.typePrize);
        return IconOf(prize.typePrize);
    }

    public static string GetSymbol(PrizeType type) => type switch { PrizeType.rate => "sn", PrizeType.range => "ft", _ => "" };

    private static string IconOf(PrizeType type) => StatOf(type)?.ToString() ?? "chest";

    private static PlayerStatType? StatOf(PrizeType type) => type switch
    {
        PrizeType.damage => PlayerStatType.damage,
        PrizeType.range => PlayerStatType.range,
        PrizeType.rate => PlayerStatType.rate,
        PrizeType.maxHp => PlayerStatType.maxhp,
        PrizeType.lifeSteal => PlayerStatType.lifesteal,
        PrizeType.shield => PlayerStatType.shield,
        _ => null,
    };

    /// <summary>A tap on the price.</summary>
    public void Purchase()
    {
        if (!earnedUIPanel.IsCompleted) return; // its panel is on its way, and a second prize would hide it
        // Buy gets the next step as its callback, and the quest below counts only when it reports
        // success. In the wait after a finished room it isn't asked at all, so no coins go.
        if (_nextRoom is not null || CurrenciesHandler.Instance?.Buy(_price, CurrencyTypes.Coins, PurchaseCompleted) != true) return;
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.buildPiecesHouse, 1f, isAdding: true);
    }

    /// <summary>The next thing comes.</summary>
    public void PurchaseCompleted()
    {
        if (_nextRoom is not null) StartNextRoom(); // nobody waits to the end of the applause
        var built = Built;
        // The count before the purchase is the index of the new thing: with 4 built, the thing at
        // index 4 comes and 5 is saved.
        roomBehaviour.LoadRoomItem(built);
        SaveLoadManager.SetRoomItelLevel(++built);
        AudioManager.Instance?.ClickPlay();
        AudioManager.Instance?.PlayBuild();
        var isComplete = built >= selectedRoom.maxPurhcaseableCount;
        // Before the prizes, since LoadPanel reads the mark to show that the room is complete.
        if (isComplete) earnedUIPanel.RoomCompleted();
        foreach (var marker in allMileStonePrizes)
        {
            if (marker.prize is not { } prize || marker.isGotPrize || marker.lineValue > built) continue;
            marker.PrizeRecieved();
            CompletePrize(prize);
        }
        // After the prizes, whose text names the room by the saved level, and before Refresh,
        // which keeps the button off while _nextRoom is set.
        if (isComplete) _nextRoom = StartRoutine(LoadNextRoom());
        Refresh();
    }

    public void CompletePrize(RoomPurchaseDB.Prize prize)
    {
        if (StatOf(prize.typePrize) is { } stat) earnedUIPanel.LoadPanel(stat, prize.prizeAmount);
    }

    private IEnumerator<Wait> LoadNextRoom()
    {
        roomBehaviour.CompleteRoom();
        yield return Wait.Seconds(NextRoomDelay);
        StartNextRoom();
    }

    private void StartNextRoom()
    {
        _nextRoom?.Stop();
        // Cleared before SetPanelUI, whose UpdateBtn would otherwise leave the button off in the
        // new room.
        _nextRoom = null;
        AdvanceRoom();
        SetPanelUI();
    }

    private static void AdvanceRoom()
    {
        // The level keeps growing past the last room; readers take the remainder, and a level at
        // or above the room count marks a renovation.
        SaveLoadManager.SetRoomLevel(SaveLoadManager.GetRoomLevel() + 1);
        SaveLoadManager.SetRoomItelLevel(0);
    }
}
