/*
 * Runs one chest on the chest screen: its key count, its level bar and the offer to buy an
 * opening. SpawnChest sets the kind first, since the keys, the price and the level are all looked
 * up by it. Keys live in the save data and are read anew on each use; TakeKeys writes them back
 * and then refreshes both the count and the buttons. Level data comes from the chest screen, with
 * defaults while it has none.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>One chest of the screen: its keys, its level, and what a chest without a key costs.</summary>
public class ChestItemBehaviour : Component
{
    public ChestTypes typeChest;

    /// <summary>One for each kind, by its number.</summary>
    public SceneObject[] chestIcons = [];
    public Label? chestCount, commonChestLevelText, sliderPercentageText, shopBtnText, nameText;
    public UiNode? commonChestLevelPanel, keyBtn, epicKey, colletibleKey;
    public Slider? commonChestProgressFill;

    /// <summary>Shown with its parent.</summary>
    public Button? shopBtn;

    /// <summary>Where the chest stands.</summary>
    public UiNode? ChestPlace { get; set; }

    /// <summary>What the count is out of: the keys that were there when the chest was placed.</summary>
    public int totalChestCountForDisplay;

    private Button? cachedButton;

    private static ChestPanelHandler? Screen => ChestPanelHandler.Instance;
    private int Keys => SaveLoadManager.GetChestValue(typeChest);

    protected override void OnCreate() => cachedButton = Get<Button>();
    protected override void OnEnable() => ShopButtonConfig();

    /// <summary>
    /// Source name and gem price of one opening. Null for other kinds, which also show no level
    /// panel.
    /// </summary>
    private (string Source, int Price)? Offer => typeChest switch
    {
        ChestTypes.wood => ("basic_chest", ChestTable.CommonPrice),
        ChestTypes.skull => ("epic_chest", ChestTable.EpicPrice),
        ChestTypes.collectible => ("collectible_chest", ChestTable.CollectiblePrice),
        ChestTypes.heroChest => ("hero_chest", ChestTable.HeroPrice),
        _ => null,
    };

    public void ShopButtonConfig()
    {
        // Wooden chests show neither key, collectible chests their own, and the remaining kinds
        // the epic one.
        SetKeyVisuals(typeChest is not (ChestTypes.wood or ChestTypes.collectible), typeChest == ChestTypes.collectible);
        shopBtnText?.Text = (Offer?.Price ?? ChestTable.EpicPrice).ToString(CultureInfo.InvariantCulture);
        shopBtn?.Interactable = true;
        // The shop button's parent is switched, not the button alone. It shows at 0 keys, and the
        // key button takes over from 1.
        shopBtn?.Transform.Parent?.Object.SetActive(Keys == 0);
        keyBtn?.Visible = Keys > 0;
    }

    public void SetKeyVisuals(bool showEpicKey, bool showCollectibleKey)
    {
        epicKey?.Visible = showEpicKey;
        colletibleKey?.Visible = showCollectibleKey;
    }

    /// <summary>Buys one opening with shop gems.</summary>
    public void CompletePurcaseShopGem()
    {
        // No purchase while a chest is opening or while this kind is locked.
        if (Screen is not { IsOpening: false } screen || !ChestPanelHandler.IsChestTypeUnlocked(typeChest)) return;
        // The opening is passed along as a callback for the purchase. If Buy returns false, the
        // buttons are left as they are.
        if (Offer is { } offer && !NoCrystalPanel.Buy(offer.Price, offer.Source, () => screen.ChestUnlockWShopgem(Transform))) return;
        ShopButtonConfig();
    }

    public void OpenNoCrystalPanel() => NoCrystalPanel.Open();

    public void SpawnChest(ChestTypes kind)
    {
        typeChest = kind;
        Object.Name = $"Chest {kind}";
        // Icons are matched by the number of the kind, so their order must follow the ChestTypes
        // enum.
        for (var i = 0; i < chestIcons.Length; i++) chestIcons[i].SetActive(i == (int)kind);
        nameText?.Text = NameOf(kind);
        // Set outright here, so a reused chest forgets the total of its former kind.
        // RefreshVisuals can only raise it.
        totalChestCountForDisplay = Math.Max(0, Keys);
        RefreshVisuals();
        ShopButtonConfig();
    }

    public static string NameOf(ChestTypes kind) => kind switch
    {
        ChestTypes.wood => "COMMON",
        ChestTypes.skull => "EPIC",
        ChestTypes.collectible => "COLLECTOR",
        ChestTypes.heroChest => "HERO",
        _ => kind.ToString().ToUpperInvariant(),
    };

    public void RefreshVisuals()
    {
        // The total grows with new keys but does not shrink with spent ones. Placed with 3 keys,
        // the chest reads "2/3" after one opening, and "6/6" if the keys then rise to 6.
        totalChestCountForDisplay = Math.Max(totalChestCountForDisplay, Keys);
        chestCount?.Text = $"{Keys}/{totalChestCountForDisplay}";
        cachedButton?.Interactable = true;
        RefreshLevelVisuals();
    }

    public void RefreshLevelVisuals()
    {
        var hasLevel = Screen is not null && Offer is not null;
        commonChestLevelPanel?.Visible = hasLevel;
        if (!hasLevel) return;
        // A place with Index 1, 4 chests done and 20 required reads "Lv.2" and "4/20", with the
        // bar at 0.2.
        commonChestLevelText?.Text = $"Lv.{GetChestLevelDisplay()}";
        var isLast = Place is { IsLast: true };
        // On the last level the bar is full and the text reads "MAX", however many chests were
        // opened within it.
        commonChestProgressFill?.Value = isLast ? 1f : GetChestLevelProgress01();
        sliderPercentageText?.Text = isLast ? "MAX" : $"{GetChestLevelCurrentProgress()}/{GetChestLevelRequiredProgress()}";
    }

    private IChestLevelPlace? Place => Screen?.GetLevelPlace(typeChest);
    public int GetChestLevelDisplay() => (Place?.Index ?? 0) + 1;
    public float GetChestLevelProgress01() => Place?.Progress ?? 0f;
    public int GetChestLevelCurrentProgress() => Place?.Done ?? 0;
    /// <summary>
    /// The fallback is 1, matching the lowest requirement a level can have, so a missing place
    /// reads "0/1".
    /// </summary>
    public int GetChestLevelRequiredProgress() => Place?.Required ?? 1;

    public void ChestOpened(int count) => TakeKeys(count);
    public void ChestOpenedWShopgem(int count) => TakeKeys(count);

    private void TakeKeys(int count)
    {
        // A negative count takes nothing, and the result stops at 0: taking 5 from 2 keys leaves
        // 0.
        SaveLoadManager.SetChestValue(typeChest, Math.Max(0, Keys - Math.Max(0, count)));
        // Runs after the save, because both refreshes read the key count from there.
        RefreshVisuals();
        ShopButtonConfig();
    }

    /// <summary>Shows what this chest can hold.</summary>
    public void LoadChestRarityTable() => Scene.Find<ChestRarityTable>()?.LoadChestRarityTable(typeChest);
}
