namespace Korvane.Game.Loot;

/// <summary>What hero chests paid: a card for each.</summary>
public class ChestHeroEarnedPanel : Component
{
    private const float Leaving = 0.2f;

    private static ChestHeroEarnedPanel? instance;

    public required UiNode panel;
    public Animator? panelAnim;
    public Button? closeButton, closeButton2;
    public UiConfetti? confettie;
    public Func<UiNode, ChestHeroDrop>? dropTemplate;
    public UiNode? rewardsHolder, prize, details;

    private readonly List<ChestHeroDrop> spawnedDrops = [];
    private ChestHeroDrop.DropRarity _best;

    public static ChestHeroEarnedPanel? Instance => Scene.Cached(ref instance, includeInactive: true);

    public bool IsPanelActive { get; private set; }

    private static ChestShow? Show => ChestPanelHandler.Instance?.chestUnlockAnim;

    protected override void OnCreate()
    {
        instance = this;
        if (closeButton is not null) closeButton.Clicked += Close;
        if (closeButton2 is not null) closeButton2.Clicked += Close;
    }

    public void BeginLoad() => ClearDrops();

    public void ClearDrops()
    {
        foreach (var drop in spawnedDrops)
        {
            drop.Object.SetActive(false);
            drop.Object.Destroy();
        }
        spawnedDrops.Clear();
        _best = ChestHeroDrop.DropRarity.SR;
    }

    private ChestHeroDrop? Spawn()
    {
        if (dropTemplate?.Invoke(rewardsHolder ?? panel) is not { } drop) return null;
        drop.Object.SetActive(true);
        spawnedDrops.Add(drop);
        return drop;
    }

    public void AddHero(HeroData? heroData, int amount, ChestHeroDrop.DropRarity rarity, bool isShard)
    {
        if (heroData?.basicInfo is not { } hero || Spawn() is not { } drop) return;
        if (rarity > _best) _best = rarity;
        drop.LoadHero(hero.heroIcon, amount, rarity, isShard);
    }

    public void AddCurrency(CurrencyTypes currencyType, int amount) =>
        Spawn()?.LoadCurrency(CurrenciesHandler.Instance?.GetCurrencyIcon(currencyType) ?? "", amount);

    public void LoadHero(HeroData? heroData, int amount, ChestHeroDrop.DropRarity rarity, bool isShard)
    {
        BeginLoad();
        AddHero(heroData, amount, rarity, isShard);
        ShowLoadedRewards();
    }

    public void LoadCurrency(CurrencyTypes currencyType, int amount)
    {
        BeginLoad();
        AddCurrency(currencyType, amount);
        ShowLoadedRewards();
    }

    public void ShowLoadedRewards()
    {
        CancelInvoke(nameof(Hide));
        IsPanelActive = true;
        panel.Visible = true;
        panelAnim?.ResetTrigger(AnimatorHashHolder.HideHash);
        panelAnim?.SetTrigger(AnimatorHashHolder.ComeHash);
        // Heroes begin where items become rare.
        var rarity = (int)CollectiblesRarity.Rare + (int)_best;
        if (Show is { } show) show.Reveal(rarity, prize, details, Celebrate);
        else Celebrate();
    }

    private void Celebrate() => confettie?.Play();

    private void Close()
    {
        if (Show is { } show && show.Hurry()) return;
        AudioManager.Instance?.ClickPlay();
        ClosePanel();
    }

    public void ClosePanel()
    {
        IsPanelActive = false;
        Show?.Go();
        if (panelAnim is null)
        {
            Hide();
            return;
        }
        panelAnim.SetTrigger(AnimatorHashHolder.HideHash);
        Invoke(nameof(Hide), Hide, Leaving);
    }

    private void Hide() => panel.Visible = false;
}
