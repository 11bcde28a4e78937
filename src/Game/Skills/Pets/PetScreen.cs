/*
 * Builds the pets page once, from code, and hands its parts to a single SkillHandler, which runs
 * them afterwards. Build lays out the team, the collection and the hidden choice of a place, then
 * the draw buttons and popups while it fills the handler. The handler variable is declared before
 * the buttons, because their taps capture it, and assigned only at the end, so no tap may run
 * while Build is still working. Middle gives the collection and the choice the same area, and
 * Draws makes one set of draw buttons per call.
 */
using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>The tab of the pets: the team above, the collection below it, and the draws at the foot.</summary>
public static class PetScreen
{
    /// <summary>
    /// These heights hang together. The team block is centred at -270 - 90 - 240 = -600 and so
    /// reaches from -360 down to -840, and Middle starts at 270 + 90 + 480 = 840, just where the
    /// team ends. Change one and both follow, as long as the 90 for the row between stays the same
    /// in both sums.
    /// </summary>
    private const float Header = 270f, TeamHeight = 480f, Foot = 540f;

    /// <summary>Chapters on the locks of the places; the first place has none.</summary>
    private static readonly int[] SlotStages = [1, Unlocks.PetSlot2, Unlocks.PetSlot3];

    /// <summary>
    /// The page starts hidden, and the handler is given the same node as tabPanelObject. Call it
    /// once per scene: each call adds another handler object and another canvas of popups.
    /// </summary>
    public static MenuPage Build(KitTab tab, UiNode pages)
    {
        var settings = Owned.Pets.Settings;
        SkillHandler handler = null!; // the taps below come later
        var page = pages.Group("PETS").Filling();
        page.Visible = false;
        page.Ground(0.93f);
        page.FramingStage(175f, 0.98f).Object.Add(new PetStage());

        // In a wide window without a stage the team and the draws stand at the left of the collection.
        var trainer = page.Group("Trainer").Filling().WideBlock(1400f, 1230f, head: 190f, to: 0.47f).StagedWhole();
        // Each chain carries up to three layouts: At for the usual window, Wide for the wide one
        // and Staged for a window with a stage. Whoever moves an element has to look at all of
        // them.
        var gems = trainer.Balance(CurrencyTypes.PetGem, 290f).At(Dock.TopLeft, 222f, -Header).Wide(Dock.TopLeft, 200f, -70f)
            .Staged(Zone.Stage, Dock.TopLeft, 200f, -98f);
        var level = trainer.Bar("DrawLevel", "purple", 560f, 76f).At(Dock.Top, 190f, -Header).Wide(Dock.Top, 190f, -70f)
            .Staged(Zone.Sheet, Dock.Bottom, -568f, 84f, 480f, 76f);
        var levelText = level.Node.Text("", TextSize.Body, Kit.Gold, most: 170f, name: "Level").At(Dock.Left, -96f).Staged(Dock.Left, 84f, 84f);
        trainer.IconButton("Chances", "info", look: Look.Neutral, tap: () => handler.ShowRarityChancePopup(), size: 118f).At(Dock.TopRight, -122f, -Header)
            .Wide(Dock.TopRight, -90f, -70f).Staged(Zone.Sheet, Dock.Bottom, -386f, 174f, zoom: 0.8f);

        var team = trainer.Block("panel", 1360f, TeamHeight, "Team").At(Dock.Top, 0f, -Header - 90f - TeamHeight * 0.5f)
            .Wide(Dock.Center, 0f, 120f, 1360f, 640f).Staged(Zone.Stage, Dock.Bottom, 0f, 248f, 1060f, 400f);
        // The index gives both the lock and the place: i - 1 is -1, 0 and 1, so the cards stand at
        // -420, 0 and 420, the one open from the first chapter at the left. A fourth entry in
        // SlotStages would land at 840, outside the panel of 1360.
        List<SkillSlot> slots = [.. SlotStages.Select((stage, i) => PetCards.Slot(team, stage).At(Dock.Center, (i - 1) * 420f, 4f)
            .Wide(Dock.Center, (i - 1) * 430f, 4f, zoom: 1.32f).Staged(Dock.Center, (i - 1) * 330f, 4f, zoom: 0.88f))];

        var collection = Middle(page, "Collection").StagedWhole();
        var list = collection.ScrollList("Cards", 1400f, 0f, columns: 4, cell: new Vector2(PetCards.Width, PetCards.Height), spacing: 30f).Filling();
        // The sizes are taken off the filled area: 150 less in height, moved down by half of it,
        // leaves the whole 150 free at the top. The two buttons there are 130 high around -76 and
        // end at -141, just above the list.
        list.Size = new Vector2(-20f, -150f);
        list.Position = new Vector2(0f, -75f);
        list.Staged(Zone.Sheet, Dock.Top, 0f, -794f, 1650f, 1340f, zoom: 0.96f);
        var equip = collection.MainButton("EquipBest", "EQUIP BEST", Look.Neutral, () => handler.QuickEquip(), width: 650f, height: 130f)
            .At(Dock.Top, -345f, -76f).Wide(Dock.Top, -270f, -76f, 510f, 130f).Staged(Zone.Sheet, Dock.Top, -265f, -92f);
        var upgrade = collection.MainButton("UpgradeAll", "UPGRADE ALL", Look.Go, () => handler.UpgradeAll(), width: 650f, height: 130f)
            .At(Dock.Top, 345f, -76f).Wide(Dock.Top, 270f, -76f, 510f, 130f).Staged(Zone.Sheet, Dock.Top, 265f, -92f);

        // Takes the same area as the collection, so the two must not be seen together. It starts
        // hidden, and the handler gets both frames to change between them.
        var selection = Middle(page, "ChoosePlace").Staged(Zone.Sheet, Dock.Center, 0f, 0f, 1400f, 1300f);
        selection.Text("WHO MAKES ROOM?", TextSize.Heading, Kit.Gold).At(Dock.Center, 0f, 420f);
        var selected = PetCards.Face(selection, 1.5f).At(Dock.Center, 0f, 40f);
        selection.MainButton("Back", "BACK", Look.Quiet, () => handler.BackSelectionFrame()).At(Dock.Center, 0f, -400f);
        selection.Visible = false;

        var popups = Kit.Canvas("PetPopups", MenuPages.PopupOrder);
        // The taps above captured the variable and not its value, so from this assignment on they
        // reach the finished handler. The draw buttons and popups are built inside the
        // initialiser, and their taps too must wait until it is done.
        handler = new SkillHandler
        {
            equipmentSlots = slots, tabPanelObject = page, petGemCounter = [gems],
            skillsFrame = collection, skillsContainer = list.Content, skillCardTemplate = PetCards.InGrid, quickEquipButton = equip, upgradeAllButton = upgrade,
            cardSelectionFrame = selection, selectedCard = selected, levelTxt = levelText, levelSlider = level, cardCountTxt = level.Label,
            drawSingle = Draws(trainer, "DrawOne", -345f, 6f, settings.drawSingleCost, settings.drawSingleCurrency, 1, 1, PetTable.DrawShopGems,
                () => handler.DrawSingle(), () => handler.DrawSingleForShopGem(), () => handler.ClaimRewardSingle(), () => handler.ClaimRewardWeeklySingle()),
            drawMultiple = Draws(trainer, "DrawMany", 345f, 566f, settings.drawMultipleCost, settings.drawMultipleCurrency, settings.drawMultipleCount,
                FilmTable.PetCards, PetTable.DrawManyShopGems,
                () => handler.DrawMultiple(), () => handler.DrawMultipleForShopGem(), () => handler.ClaimRewardMultiple(),
                () => handler.ClaimRewardWeeklyMultiple()),
            transitionCover = MenuPages.LockCover(page, StageInducator.StageOf(Feature.Pet)),
            SkillDrawPopup = PetPopups.BuildDraw(popups), SkillInfoPopup = PetPopups.BuildInfo(popups, settings),
            RarityChancePopup = PetPopups.BuildChances(popups, settings),
        };
        // Beside the page, not on it: the cards are there whatever the menu shows.
        new SceneObject("PetCards").Add(handler);
        // Both lambdas are static and ask for the current state at each call, so they hold no
        // handler of an old scene. Without a handler the draw counts as one that can't be paid.
        return new MenuPage(tab, handler, static () => SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey),
            static () => SkillHandler.Instance is { CanPayDraw: true }, News.Of(CurrencyTypes.PetGem))
        {
            Kind = AllertController.typeDot.petDot,
        };
    }

    /// <summary>What the team and the draws leave of the page.</summary>
    private static UiNode Middle(UiNode page, string name) =>
        page.Group(name).Between(Header + 90f + TeamHeight, Foot).WideArea(head: 190f, foot: 0f, from: 0.49f);

    /// <summary>
    /// The counts and gem prices here are only what the buttons say. What is drawn and paid is
    /// decided in the handler's own methods, which read the same settings and tables, so a number
    /// changed here alone would make a button promise something else.
    /// </summary>
    private static DrawButtons Draws(UiNode page, string name, float x, float stagedX, int cost, CurrencyTypes currency, int count, int freeCount,
        int shopGems, Action buy, Action buyForGems, Action watch, Action claim)
    {
        // With x at -345 and 345 and a width of 650 the two groups leave a gap of 40 between them.
        // On the sheet they are 560 apart and 650 * 0.82 = 533 wide, which leaves 27.
        var place = page.Group(name, 650f, 200f).At(Dock.Bottom, x, 425f).Wide(Dock.Bottom, x, 130f)
            .Staged(Zone.Sheet, Dock.Bottom, stagedX, 128f, zoom: 0.82f);
        // All four buttons get the full size of the group and no place of their own, so they lie
        // on top of each other, and those not meant to be seen must be hidden.
        KitButton Button(string kind, string text, Look look, Action tap, string? icon = null) =>
            place.MainButton(name + kind, text, look, tap, icon, 650f, 200f);
        // The label starts empty and hangs on the dot in the button's corner. It is returned
        // because the handler needs it to write the number.
        Label Left(KitButton button)
        {
            var mark = button.Face.Icon("dot", 84f, "Left").At(Dock.TopRight, -20f, -14f);
            return mark.Text("", TextSize.Small);
        }
        var paid = Button("", $"Buy {count}x", Look.Reward, buy);
        // The price is written once, when the page is built, and canPay is only the state to start
        // with.
        paid.ShowPrice(currency.ToString(), cost.ToString(CultureInfo.InvariantCulture), canPay: true);
        var gems = Button("ForGems", $"Buy {count}x", Look.Neutral, buyForGems);
        gems.ShowPrice(nameof(CurrencyTypes.ShopGem), shopGems.ToString(CultureInfo.InvariantCulture), canPay: true);
        var film = Button("Free", $"FREE {freeCount}x", Look.Go, watch, "ad");
        var weekly = Button("Weekly", $"FREE {freeCount}x", Look.Go, claim, "star");
        return new DrawButtons
        {
            drawButton = paid, buyShopGemButton = gems, buyShopGemButtonRew = film, weeklyFreeButton = weekly, rewardedCounter = Left(film),
            rewardedCounterWeekly = Left(weekly),
        };
    }
}
