/*
 * Plays the real menu by tapping its buttons by name, and checks what the forge page, the cards
 * page and the flying currencies show and store. A test starts a PlayedGame whose save has already
 * reached the forge, opens a page with Open and lets Loop.Run pass the time that animations need.
 * KillAndStart ends the running game and boots it again, so only what had reached the save comes
 * back. Pages and handlers are reached through static instances, which have to be read afresh
 * after such a restart.
 */
using Korvane.Game;
using Korvane.Game.Loot.Cards;
using Korvane.Game.Loot.Forge;

namespace Korvane.Tests;

/// <summary>The pages of the forge and the cards in the real menu.</summary>
public class ForgePageTests
{
    private static float Balance(CurrencyTypes type) => PlayedGame.Balance(type);

    /// <summary>
    /// Taps the button of that name and waits until the page has opened.
    /// </summary>
    private static void Open(string door = "Forge")
    {
        PlayedGame.Tap(door);
        Loop.Run(0.4f);
    }

    /// <summary>The process ends without a word.</summary>
    private static void KillAndStart()
    {
        // Nothing is saved here on purpose. The loop has to go first, then the static state, so
        // that the boot can rely on the save alone.
        Loop.Reset();
        TestWorld.Forget();
        GameBoot.Start();
        Loop.Run(1f);
    }

    [Fact]
    public void A_killed_program_loses_no_piece_and_no_diamond()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        for (var i = 0; i < 80; i++) Owned.Forge.TestForge();
        Open();
        Assert.Equal(70f, Balance(CurrencyTypes.Cubes));
        PlayedGame.Tap("ForgePiece");
        // The second tap must not pay for a second piece: 70 falls to 69, not to 68.
        PlayedGame.Tap("ForgePiece"); // the hammer still falls
        var piece = Owned.Forge.Offer!.GetPower();
        KillAndStart();
        Open();
        // The price and the piece must reach the save together, otherwise a kill could return the
        // ember or swallow the piece.
        Assert.Equal((69f, piece), (Balance(CurrencyTypes.Cubes), Owned.Forge.Offer!.GetPower()));
        PlayedGame.Tap("SellPiece");
        // The kill comes between the sale and the landing of the reward. Diamond and piece must
        // then add up to 1: a sum of 0 would mean a loss, 2 a double gain.
        Loop.Run(0.1f); // the Diamond is on its way
        KillAndStart();
        // Either it was sold or it was not.
        Assert.Equal(1f, Balance(CurrencyTypes.Diamond) + (Owned.Forge.Offer is null ? 0f : 1f));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_piece_that_was_taken_off_is_not_called_new_at_the_next_start()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        CurrenciesHandler.Instance!.UpdateCurrency(500L, CurrencyTypes.Cubes);
        Open();
        // Wearing a piece in an empty slot leaves no offer, in a filled slot it makes the old
        // piece the offer. The loop therefore ends as soon as one kind comes up for the second
        // time.
        while (Owned.Forge.Offer is null)
        {
            Owned.Forge.Forge();
            Owned.Forge.EquipOffer(); // until one takes the place of another
        }
        Loop.Run(0.1f);
        KillAndStart();
        Open();
        // The offer remembers across the restart that it was worn before. Only a freshly forged
        // piece, possible once this one is sold, is called new.
        Assert.Equal("TAKEN OFF", ForgePage.Instance!.infoPanel.infoCards[1].caption.Text);
        PlayedGame.Tap("SellPiece");
        Loop.Run(0.5f);
        PlayedGame.Tap("ForgePiece");
        Loop.Run(1.5f);
        Assert.Equal("NEW", ForgePage.Instance.infoPanel.infoCards[1].caption.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_does_not_take_the_new_piece_off_again()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        CurrenciesHandler.Instance!.UpdateCurrency(500L, CurrencyTypes.Cubes);
        while (Owned.Forge.Offer is null)
        {
            Owned.Forge.Forge();
            Owned.Forge.EquipOffer(); // until there is one to choose from
        }
        Open();
        var chosen = Owned.Forge.Offer;
        // Wearing swaps the offer with the worn piece, so two swaps would cancel each other out.
        // The second tap comes too soon and is ignored; after half a second a tap counts again and
        // brings the chosen piece back as the offer.
        PlayedGame.Tap("WearPiece");
        PlayedGame.Tap("WearPiece");
        Assert.NotSame(chosen, Owned.Forge.Offer);
        Loop.Run(0.5f);
        PlayedGame.Tap("WearPiece"); // he has changed his mind
        Assert.Same(chosen, Owned.Forge.Offer);
    }

    [Fact]
    public void A_finished_level_marks_its_button_while_the_page_is_open()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        Open();
        var button = ForgePage.Instance!.upgradeButton;
        Assert.False(button.HasDot);
        // The dot first means that the next level can be paid. It goes out once the level is
        // bought and its wait begins, and returns when the wait is over and the level can be
        // fetched.
        CurrenciesHandler.Instance!.UpdateCurrency((long)Owned.Forge.Upgrade.Price, CurrencyTypes.Coins);
        Loop.Run(1.1f);
        Assert.True(button.HasDot);
        Assert.True(Owned.Forge.Upgrade.AttemptUpgrade());
        Loop.Run(1.1f);
        Assert.False(button.HasDot);
        // Puts the clock beyond the end of the wait without playing through it.
        Clock.Source = static () => new DateTimeOffset(2031, 5, 20, 18, 0, 0, TimeSpan.Zero);
        Loop.Run(1.1f);
        Assert.True(button.HasDot);
    }

    [Fact]
    public void A_pack_shows_on_the_page_when_its_panel_is_closed()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        CurrenciesHandler.Instance!.UpdateCurrency(5L, CurrencyTypes.Diamond);
        // Brings the count to two short of the 50 that the next level needs, so that the pack of
        // five goes over it: 48 + 5 = 53.
        Owned.Cards.BuyCards(48);
        Open();
        Open("CardsTab");
        PlayedGame.Tap("Pack0");
        Loop.Run(0.15f);
        var page = CardsPage.Instance!;
        // The first card is already on show while the others are still to come, so its place must
        // be final from the start.
        var first = page.boughtCardHolder.Transform.Child(0).Object.Get<UiNode>()!;
        var place = first.Position;
        Loop.Run(1f);
        Assert.Equal(place, first.Position); // it did not move over for the others
        // The page keeps the old count as long as the panel covers it. Once the cards are taken it
        // catches up: 53 - 50 = 3 towards the next 100, at level 2.
        Assert.Equal(("48/50", "53 / 50"), (page.boughtCardCounterSlider.Text, page.boughtCardPanelSlider.Text));
        PlayedGame.Tap("TakeCards");
        Loop.Run(0.5f);
        Assert.Equal(("3/100", "Level 2", true), (page.boughtCardCounterSlider.Text, page.levelText.Text, page.levelInfo.panel.Visible));
        PlayedGame.Tap("CloseLevelInfo");
        Assert.False(page.purchaseButtons[0].Interactable);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_card_waits_for_its_slot_until_the_player_picks_or_leaves()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        var card = Owned.Cards.GetCard(0)!;
        Owned.Cards.AddCard(card);
        Open();
        Open("CardsTab");
        // The order matters: the slot that accepts the card comes last, since the other three
        // answers expect it to be unequipped.
        foreach (var answer in (string[])["Cancel", "ForgeTab", "CardSlot1", "CardSlot0"])
        {
            Open("CardsTab");
            // Clears a choice that the round before left open, as a tap on CardSlot1 does.
            CardsPage.Instance!.InterruptEquipping();
            PlayedGame.Tap(card.Name);
            Loop.Run(0.5f);
            PlayedGame.Tap("EquipCard");
            Loop.Run(0.4f);
            Assert.True(CardsPage.IsEquipping);
            if (answer == "Cancel") Assert.True(BackKey.Press()); // Escape leaves the choice and not the page
            else PlayedGame.Tap(answer);
            Assert.True(CardsPage.Instance.Object.ActiveInHierarchy || answer == "ForgeTab");
            // Cancelling and changing the tab both end the choice without equipping. CardSlot1
            // does not take the card and the choice stays open; CardSlot0 takes it and ends it.
            Assert.Equal((answer == "CardSlot1", answer == "CardSlot0"), (CardsPage.IsEquipping, card.IsEquipped));
        }
    }

    [Fact]
    public void A_turret_button_fires_its_card_again_after_the_cooldown()
    {
        using var world = new TestWorld();
        var canvas = Kit.Canvas("Turrets");
        var button = canvas.Object.Add(new TurretButtonControl { icon = canvas.Icon("", 100f), reloadImage = canvas.Icon("disc", 100f),
            yellowOutline = canvas.Group("Outline") });
        var handler = canvas.Object.Add(new TurretButtonHandler { turretButtons = [button] });
        // Without a card none of these three calls may move the button out of Empty.
        button.StartCooldown();
        button.SetInactive();
        button.ResetToReady();
        Assert.Equal(TurretButtonControl.ButtonState.Empty, button.State);
        button.AssignCard(new Card { ID = 0, Rarity = CardRarity.Common, Name = "", Description = "", Icon = "star", CoolDown = 2f });
        Assert.True(button.IsReady);
        button.StartCooldown();
        // Half of the 2 s cooldown shows as a fill of 0.5; 1.1 s more make 2.1, so the button is
        // ready again.
        Loop.Run(1f);
        Assert.Equal((false, 0.5f), (button.IsReady, MathF.Round(button.reloadImage.Fill, 1)));
        Loop.Run(1.1f);
        Assert.True(button.IsReady);
        // Neither call may take the readiness from a button that holds a card.
        button.SetInactive();
        handler.SetButtonActive(0, false);
        Assert.True(button.IsReady);
    }

    [Theory]
    [InlineData(CurrencyTypes.Diamond, "Forge")]
    [InlineData(CurrencyTypes.PetGem, "Pets")]
    [InlineData(CurrencyTypes.RedGem, "Items")]
    [InlineData(CurrencyTypes.RingCurrency, "Ring")]
    public void What_has_no_balance_on_the_fight_tab_flies_to_where_it_is_spent(CurrencyTypes type, string button)
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetChapter(Unlocks.Forge));
        Loop.Run(0.2f);
        // The name may belong to a part inside the button, so the search goes up to the Button
        // itself for the place to aim at.
        var place = UiSystem.Find(button)!.Value.Node.Object.GetInParents<Button>()!.Node.CanvasPosition;
        CurrenciesHandler.Instance!.Spawn2DCurrency(1, type, Vector3.Zero, isUI: true);
        var nearest = float.MaxValue;
        // Goes on frame by frame until the amount is credited, or for 3 s at most, and keeps the
        // smallest distance seen. If the picture is not drawn at all, the start value stays and
        // the range check fails.
        for (var t = 0f; t < 3f && CurrenciesHandler.Instance.GetAmount(type) == 0f; t += 0.02f)
        {
            foreach (var node in UiSystem.Drawn)
                if (node is Picture picture && picture.Sprite == type.ToString()) nearest = Math.Min(nearest, Vector2.Distance(node.CanvasPosition, place));
            Loop.Run(0.02f, 0.02f);
        }
        Assert.InRange(nearest, 0f, 150f);
    }
}
