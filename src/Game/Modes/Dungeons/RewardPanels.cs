namespace Korvane.Game.Modes;

/// <summary>Lists what a level of a dungeon has paid. The rewards are granted already; the panel only shows them.</summary>
public abstract class RewardDisplayBase : Component
{
    public KitWindow? panel;
    public required UiNode rewardsContainer;

    /// <summary>Builds a display in the container.</summary>
    public required Func<UiNode, DungeonReward> rewardTemplate;
    public required KitButton claimButton;

    /// <summary>The balances to which the rewards fly; those of other dungeons are hidden.</summary>
    public CurrencyCounter[] balances = [];

    private readonly List<DungeonReward> _shown = [];

    public event Action? OnClaimed;

    public IReadOnlyList<DungeonReward> Shown => _shown;

    protected override void OnCreate() => claimButton.Clicked += Claim;

    public void Show(Dungeon card) => Show(card.dungeonInfo, card.Level);
    public void Show(Dungeon card, int level) => Show(card.dungeonInfo, level);

    public void Show(DungeonInfo info, int level)
    {
        foreach (var balance in balances) balance.Object.SetActive(info.AllRewards.Any(reward => Pays(reward, balance)));
        panel?.Open();
        DungeonRewards.Fill(_shown, rewardsContainer, rewardTemplate, info, level, animateCount: true);
    }

    private static bool Pays(RewardEntry reward, CurrencyCounter balance) => reward.item is CurrencyReward currency && currency.targetCurrency == balance.type;

    public virtual void Claim()
    {
        panel?.Close();
        OnClaimed?.Invoke();
    }
}

/// <summary>After a sweep or a skip, in the menu.</summary>
public class SweepPanel : RewardDisplayBase;

/// <summary>After a win, in the dungeon's scene.</summary>
public class RewardPanel : RewardDisplayBase
{
    protected override void OnEnable() => DungeonHandler.OnDungeonSuccess += OnDungeonSuccess;
    protected override void OnDisable() => DungeonHandler.OnDungeonSuccess -= OnDungeonSuccess;

    public void OnDungeonSuccess(DungeonInfo info, int completedLevel) => Show(info, completedLevel);

    public override void Claim()
    {
        base.Claim();
        DungeonHandler.NotifyExitDungeon();
    }
}

/// <summary>After a loss, in the dungeon's scene. The dungeon is entered again from its pop-up in the menu.</summary>
public class FailPanel : Component
{
    public required KitWindow panel;
    public required KitButton retryButton;

    protected override void OnCreate() => retryButton.Clicked += Retry;
    protected override void OnEnable() => DungeonHandler.OnDungeonFail += Show;
    protected override void OnDisable() => DungeonHandler.OnDungeonFail -= Show;

    public void Show() => panel.Open();

    public void Retry()
    {
        DungeonHandler.NotifyExitDungeon();
        panel.Close();
    }
}

internal static class DungeonRewards
{
    public static void Fill(List<DungeonReward> shown, UiNode container, Func<UiNode, DungeonReward> template, DungeonInfo info, int level, bool animateCount)
    {
        foreach (var old in shown) old.Object.Destroy();
        shown.Clear();
        foreach (var entry in info.AllRewards)
        {
            var display = template(container);
            shown.Add(display);
            display.Setup(entry, info.GetRewardAmount(entry.amount, level), animateCount);
        }
    }
}
