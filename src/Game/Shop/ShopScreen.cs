/*
 * Builds the shop's window, its door in the menu and the shortcuts beside that door. Build fills
 * two columns, offers and energy packs, and then adds the ShopPanel, which receives the nodes it
 * has to switch or refresh. Products are looked up through ShopManager while building, and each
 * buy button gets a component that holds its product and labels. Doors and shortcuts depend on
 * IsOpen, which also stores the unlock that ShopPanel checks before it opens. ClaimButtons is
 * shared with the window for missing gems.
 */
using System.Globalization;

namespace Korvane.Game.Shop;

/// <summary>The shop: one offer, the free gems of the day, and the packs.</summary>
public static class ShopScreen
{
    /// <summary>
    /// Three cards and the two gaps between them fill the width: (1200 - 40) / 3 is about 386.7.
    /// HighCard evens out the columns in a wide window: one banner of 300, the gems' 220, a card
    /// row of 540 and three gaps make 1120, as do two card rows of 540 and two gaps; both columns
    /// add one heading.
    /// </summary>
    private const float Width = 1200f, Gap = 20f, CardWidth = (Width - 2f * Gap) / 3f, CardHeight = 420f, HalfHeight = 1200f, HighCard = 540f;

    public static MenuPage Build(InGameUIMenuController menu)
    {
        var windows = menu.Windows;
        ShopPopups.Build(windows);
        var door = menu.Doors.Door(DoorGroup.Store, "Shop", "shop", "Shop");
        door.Node.LeadsTo(CurrencyTypes.ShopGem);
        door.Clicked += menu.ActivateShopPanel;
        BuildShortcuts(menu, door);
        var window = windows.Window("Shop", "SHOP", 1330f, 2270f);
        var body = window.Body;
        var energy = body.Counter("ShopEnergy", "energy", width: 330f).At(Dock.Top, -200f, -196f);
        body.Balance(CurrencyTypes.ShopGem, 330f).At(Dock.Top, 200f, -196f);
        body.Broad(1640f, 2540f);
        // The narrow list is one column of 1200 plus 40 to spare. The wide one, 2460, holds two
        // columns, the gap of 20 and the same 40.
        var list = body.ScrollList("Products", Width + 40f, 1850f, cell: new Vector2(Width, HalfHeight), spacing: Gap).At(Dock.Top, 0f, -1185f)
            .Wide(Dock.Top, 0f, -872f, 2460f, 1234f);
        body.Text(Developer.IsOn ? "Test store: no money is ever taken." : "Only the gifts can be taken here: there is no store yet.", TextSize.Small, Kit.Soft,
            most: 1100f, name: "NoMoney").At(Dock.Bottom, 0f, 106f);

        // One below the other, or side by side
        var (offers, energies) = (Half("Offers"), Half("Energies"));
        // The order of these calls is the order in the column. Both banners are built, and
        // ShopPanel.RefreshNoAdsHolder shows one of them.
        var noAds = NoAds(offers);
        var weekly = Weekly(offers);
        var claim = DailyGems(offers);
        Products(offers, "CRYSTALS", HighCard, ShopProductType.ShopGemPack1000, ShopProductType.ShopGemPack3300, ShopProductType.ShopGemPack10000);
        // Two lines of packs are as high as the offers beside them.
        Products(energies, "ENERGY", HighCard, ShopProductType.EnergyPack5, ShopProductType.EnergyPack15, ShopProductType.EnergyPack40);
        Products(energies, "", HighCard, ShopProductType.EnergyPack100, ShopProductType.EnergyPack250, ShopProductType.EnergyPack500);
        windows.Object.Add(new ShopPanel
        {
            window = window, _noAdsHolder = noAds, _weeklyAdsHolder = weekly, _energyText = energy.Label,
            claim = claim, list = list,
        });
        // The last function tells whether the free gems can be claimed. Without a GameManager it
        // gets null, which the comparison turns into false.
        return new MenuPage(door, null, IsOpen,
            static () => GameManager.Instance?.CanRewardedActive(RewardedType.claimFreeShopGem) == true) { Kind = AllertController.typeDot.shopDot };

        UiNode Half(string name)
        {
            var half = list.Content.Group(name, Width, 0f).Column(Gap, fits: true);
            half.Object.Get<LayoutGroup>()!.Alignment = Dock.Top;
            return half;
        }
    }

    /// <summary>With energy, or after the fifth run without it; then for good.</summary>
    private static bool IsOpen()
    {
        // Once stored, the unlock no longer depends on energy or runs.
        if (SaveLoadManager.IsUnlocked(GameManager.ShopPanelUnlockKey)) return true;
        if (!SaveLoadManager.IsUnlocked(GameManager.EnergyPanelUnlockKey) && !InGameUI.AreFreeRunsOver) return false;
        // This test also writes. ShopPanel.IsShopUnlocked reads only this key, so the shop stays
        // shut to Open until some call of IsOpen has met the condition and stored it.
        SaveLoadManager.SetUnlocked(GameManager.ShopPanelUnlockKey);
        return true;
    }

    /// <summary>To what the player does not own yet, or to what is left of his boost: one of them is shown.</summary>
    private static void BuildShortcuts(InGameUIMenuController menu, KitButton door)
    {
        var place = menu.Doors.Place(DoorGroup.Store, "Shortcut", () => door.Visible);
        // The three tests exclude one another. Without "no ads" only this one holds, even if a
        // boost runs; with it, the boost decides between the other two.
        Shortcut("NoAds", "noAds", "No ads", Look.Quiet, static shop => !shop.IsNoAdsActive);
        Shortcut("Weekly", "calendar", "Boost", Look.Quiet, static shop => shop is { IsNoAdsActive: true, IsWeeklyAddActive: false });
        var active = Shortcut("WeeklyActive", "calendar", "Boosted", Look.Reward, static shop => shop is { IsNoAdsActive: true, IsWeeklyAddActive: true });
        // WeeklyShopManager writes the time left into this caption. If it does not exist at this
        // moment, the caption is not handed over and stays as built.
        if (WeeklyShopManager.Instance is { } boost) boost.timerForWeelyDeactiveBtn = active.Caption;

        KitButton Shortcut(string name, string icon, string label, Look look, Func<ShopManager, bool> isShown)
        {
            var button = place.IconButton(name, icon, label, look, menu.ActivateShopPanel).Filling();
            menu.Doors.Name(button);
            // IsOpen is asked first, so a locked shop has no shortcuts; a missing ShopManager
            // hides them too.
            menu.Add(new MenuPage(button, null, () => IsOpen() && ShopManager.Instance is { } shop && isShown(shop)));
            return button;
        }
    }

    /// <summary>
    /// Null without a ShopManager. Pack then leaves its card out, while the banners are built all
    /// the same with no product.
    /// </summary>
    private static ShopProductDataSO? Product(ShopProductType type) => ShopManager.Instance?.GetProductByType(type);

    /// <summary>A wide plate with a picture at the left and what one gets beside it.</summary>
    private static UiNode Banner(UiNode parent, string name, string sprite, string icon, float height, out Label title, params ReadOnlySpan<string> lines)
    {
        var banner = parent.Block(sprite, Width, height, name);
        banner.Glow("Halo", height * 1.1f, height * 1.1f, Kit.White, 0.4f).At(Dock.Left, 152f, 6f);
        banner.Icon(icon, height * 0.6f).At(Dock.Left, 152f, 6f);
        // Left empty and passed out, so that the caller can give it to the component that sells
        // the product.
        title = banner.Text("", TextSize.Name, most: 490f, name: "Title").At(Dock.TopLeft, 545f, -62f);
        title.Alignment = Label.Align.Left;
        for (var i = 0; i < lines.Length; i++)
        {
            // Each line stands 52 below the one before: three lines lie at -130, -182 and -234,
            // within a plate of 300.
            var line = banner.Text(lines[i], TextSize.Small, most: 490f, name: "Benefit").At(Dock.TopLeft, 545f, -130f - i * 52f);
            line.Alignment = Label.Align.Left;
        }
        return banner;
    }

    private static UiNode NoAds(UiNode list)
    {
        var banner = Banner(list, "NoAdsOffer", "button-red", "noAds", 300f, out var title, "No film between runs", "Yours for good");
        var buy = banner.MainButton("BuyNoAds", "", Look.Go, width: 310f, height: 150f).At(Dock.Right, -190f, 6f);
        buy.Object.Add(new ShopButton { Product = Product(ShopProductType.NoAds), button = buy, _displayNameText = title, _priceText = buy.Caption });
        return banner;
    }

    private static UiNode Weekly(UiNode list)
    {
        var banner = Banner(list, "WeeklyOffer", "button-gold", "calendar", 300f, out var title, "Rewards without films", "Twice the energy", "Triple speed");
        var buy = banner.MainButton("BuyWeekly", "", Look.Go, width: 310f, height: 150f).At(Dock.Right, -190f, 6f);
        // Lies over the buy button; WeeklyShopButton shows one of the two, depending on whether
        // the boost runs.
        var active = banner.Block("inset", 350f, 190f, "Running").At(Dock.Right, -196f, 6f);
        active.Text("ACTIVE", TextSize.Body, Kit.Green, name: "Active").At(Dock.Center, 0f, 36f);
        // Placed on the banner and not on the buy button, as NoAds does it, since this component
        // hides that button itself.
        banner.Object.Add(new WeeklyShopButton
        {
            product = Product(ShopProductType.WeeklyBoost), purchaseButton = buy, displayNameText = title, priceText = buy.Caption!,
            timerText = active.Text("", TextSize.Small, most: 320f, name: "Left").At(Dock.Center, 0f, -34f), purchasingObject = buy.Node,
            activatedObject = active,
        });
        return banner;
    }

    private static DailyGemClaim DailyGems(UiNode list)
    {
        var row = list.Block("inset", Width, 220f, "DailyGems");
        row.Icon(nameof(CurrencyTypes.ShopGem), 150f).At(Dock.Left, 170f);
        var title = row.Text("DAILY CRYSTALS", TextSize.Body, most: 400f, name: "Title").At(Dock.Left, 480f, 32f);
        var amount = row.Text("x" + FilmTable.ShopGems.ToString(CultureInfo.InvariantCulture), TextSize.Name, Kit.Gold, most: 400f, name: "Amount")
            .At(Dock.Left, 480f, -40f);
        title.Alignment = amount.Alignment = Label.Align.Left;
        // No amount is passed, because the row already shows it beside the buttons. The claim goes
        // back to Build, so that ShopPanel can have it checked again.
        return ClaimButtons(row, 440f, Dock.Right, -256f, 0f);
    }

    /// <summary>The ways to the gems of the day lie one over the other; one of them is shown.</summary>
    public static DailyGemClaim ClaimButtons(UiNode parent, float width, Vector2 anchor, float x, float y, string amount = "")
    {
        var free = Button("FreeGems", "FREE" + amount, Look.Go, null);
        var watch = Button("WatchForGems", "GET" + amount, Look.Go, "ad");
        var weekly = Button("ClaimGems", "FREE" + amount, Look.Reward, "calendar");
        // Takes the same anchor and offset as the three buttons, for the time when nothing is left
        // to claim.
        var used = parent.Block("pill", width, 120f, "UsedUp").At(anchor, x, y);
        used.Text("TOMORROW", TextSize.Body, Kit.Soft, most: width - 160f).At(Dock.Center, 46f);
        return parent.Object.Add(new DailyGemClaim
        {
            freeClaim = free, rewardedClaim = watch, weeklyRewardedClaim = weekly, rewardedTimer = used,
            rewardedTimerIcon = used.Icon("ad", 76f, "Ad").At(Dock.Left, 74f), weeklyTimerIcon = used.Icon("calendar", 76f, "Weekly").At(Dock.Left, 74f),
            rewardedCounter = Left(watch), rewardedCounterWeekly = Left(weekly),
        });

        // Takes place and width from the enclosing call, which is what puts the three buttons
        // exactly over one another.
        KitButton Button(string name, string text, Look look, string? icon) =>
            parent.MainButton(name, text, look, icon: icon, width: width, height: 150f).At(anchor, x, y);
        // Only the watch and weekly buttons get a counter; the free one has none.
        static Label Left(KitButton button) => button.Face.Text("", TextSize.Small, Kit.Soft, name: "Left").At(Dock.Bottom, 0f, -18f);
    }

    private static void Products(UiNode list, string heading, float wideHeight, params ReadOnlySpan<ShopProductType> types)
    {
        if (heading.Length > 0) list.Text(heading, TextSize.Name, Kit.Gold, name: "Heading");
        // The row and its cards go through the same Stand, so their heights change together: 420,
        // or wideHeight in the wide form.
        var row = list.Group("Packs", Width, CardHeight).Row(Gap).Shaped(Stand);
        // A row with a heading gets piles of 1, 2 and 3 pieces; one without continues the row
        // above with 4, 5 and 6. A missing product leaves out its card but still counts, so the
        // others keep their piles.
        for (var i = 0; i < types.Length; i++) Pack(row, Product(types[i]), i + (heading.Length > 0 ? 1 : 4))?.Shaped(Stand);

        void Stand(UiNode n) => n.Size = n.Size with { Y = n.IsWide ? wideHeight : CardHeight };
    }

    private static UiNode? Pack(UiNode row, ShopProductDataSO? product, int pieces)
    {
        if (product is null) return null;
        var card = row.Block("button-purple", CardWidth, CardHeight, "Pack");
        var title = card.Text("", TextSize.Small, Kit.Soft, most: CardWidth - 50f, name: "Title").At(Dock.Top, 0f, -48f);
        card.Glow("Halo", CardWidth, CardWidth, Kit.Violet, 0.35f).At(Dock.Top, 0f, -170f);
        // The pile is drawn smaller on the low card and at full size on the high one, where it
        // also sits a little lower.
        Pile(card.Group("Pile", 0f, 0f).Shaped(static n => n.Zoom = n.IsWide ? 1f : 0.82f).At(Dock.Top, 0f, -148f).Wide(Dock.Top, 0f, -172f),
            product.Icon, pieces);
        card.Text("x" + product.RewardAmount.ToUnitString(), TextSize.Name, Kit.Gold, most: CardWidth - 40f, name: "Amount").At(Dock.Bottom, 0f, 184f);
        // The type makes the button's name distinct, as in "BuyEnergyPack5", while the cards are
        // all named "Pack".
        var buy = card.MainButton("Buy" + product.ProductType, "", Look.Go, width: CardWidth - 56f, height: 124f).At(Dock.Bottom, 0f, 88f);
        buy.Object.Add(new ShopButton { Product = product, button = buy, _displayNameText = title, _priceText = buy.Caption });
        return card;
    }

    /// <summary>More pieces for more value, the front ones last.</summary>
    private static void Pile(UiNode pile, string icon, int pieces)
    {
        (float X, float Y)[] places = [(0f, 0f), (-62f, 14f), (62f, 14f), (0f, 56f), (-84f, -34f), (84f, -34f)];
        // A single piece is 170 wide, two or three are 138, and from four on 124, so that larger
        // piles still fit the card.
        var size = pieces == 1 ? 170f : pieces < 4 ? 138f : 124f;
        // Counts down so that place 0 is added last. With more than one piece all move down by 14:
        // three pieces stand at (62, 0), (-62, 0) and (0, -14). There are six places, so pieces
        // must not exceed 6.
        for (var i = pieces - 1; i >= 0; i--) pile.Icon(icon, size).At(Dock.Center, places[i].X, places[i].Y - (pieces > 1 ? 14f : 0f));
    }
}
