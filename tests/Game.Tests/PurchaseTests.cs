/*
 * Plays purchases that arrive late, early or more than once through the whole game. RealStore
 * stands in for the shop's store: Buy only notes the product, and a purchase is delivered when a
 * test adds it to Pending and calls Report. Each report repeats what is not yet confirmed, so the
 * tests look at both the goods and Pending: goods must come exactly once, and a purchase may leave
 * the list only when it has been delivered.
 */
namespace Korvane.Tests;

/// <summary>Purchases that do not come in the moment in which they are asked for.</summary>
public sealed class PurchaseTests
{
    /// <summary>Reports a purchase until it is confirmed, like every real store.</summary>
    private sealed class RealStore(params StorePurchase[] pending) : IStore
    {
        /// <summary>
        /// Set by Initialize. Report needs it as soon as Pending holds something.
        /// </summary>
        private IStoreListener? _listener;

        public List<StorePurchase> Pending { get; } = [.. pending];
        /// <summary>
        /// Product ids in the order in which the game asked for them; asking does not deliver
        /// anything by itself.
        /// </summary>
        public List<string> Asked { get; } = [];

        /// <summary>Looks at the moment in which the purchase is given up.</summary>
        public Action<StorePurchase>? Confirming { get; init; }

        public void Initialize(IReadOnlyList<ShopProductDataSO> products, IStoreListener listener)
        {
            _listener = listener;
            // The listener hears that the store is ready before the first purchase, and both
            // happen inside Initialize, which is how purchases arrive while the game is still
            // starting.
            listener.OnInitialized();
            Report();
        }

        public void Report()
        {
            // The listener may confirm during the call, which removes the purchase from Pending.
            // Walking a copy keeps that from breaking the loop.
            foreach (var purchase in Pending.ToArray()) _listener!.ProcessPurchase(purchase);
        }

        public StoreProduct? Find(string productId) => new(productId);
        public void Buy(ShopProductDataSO product) => Asked.Add(product.ProductId);

        public void ConfirmPendingPurchase(StorePurchase purchase)
        {
            // Called before the removal, so a test sees the state of the game at the very moment
            // of confirmation.
            Confirming?.Invoke(purchase);
            Pending.Remove(purchase);
        }
    }

    /// <summary>
    /// The setup puts the store and the progress in place before the tests go on. claimedSteps are
    /// the indexes of ladder steps already taken; null means none.
    /// </summary>
    private static PlayedGame Start(RealStore store, int[]? claimedSteps = null) => new(() =>
    {
        ShopManager.Instance!.store = store;
        SaveLoadManager.SetChapter(5);
        (SaveManager.Instance!.Data.chainOfferLastResetDate, SaveManager.Instance.Data.chainOfferClaimedSlotIndexes) = ("2031-05-20", [.. claimedSteps ?? []]);
    });

    [Fact]
    public void What_the_store_delivers_during_the_start_waits_for_its_owner()
    {
        // Holds a transaction only if the save on disk already listed it when it was confirmed.
        // All three ids at the end therefore prove that the game saves first and confirms
        // afterwards.
        var kept = new List<string>();
        var store = new RealStore(new("korvane_energy_pack_15", "t1"), new("korvane_eventpass_pack", "t2"), new("korvane_chain_offer_1", "t3"))
        {
            // Whatever happens from here on, the next start knows of it.
            Confirming = p => { if (SaveFile.Read(DataFolder.Read("game.save")).shop.processedTransactionIds.Contains(p.TransactionId))
                kept.Add(p.TransactionId); },
        };
        // Steps 0 and 1 are taken, so step 2, the paid one that t3 belongs to, is next.
        using var game = Start(store, [0, 1]);
        Loop.Run(3f);
        Assert.Equal(40, EnergyHandler.GetInstance()!.Energy);
        Assert.True(EventPassController.Instance!.IsPassActive);
        Assert.Equal((5, true), (SaveLoadManager.GetChestValue(ChestTypes.skull), Scene.Find<ChainOfferController>()!.IsClaimed(2)));
        Assert.Empty(store.Pending);
        // Sorted, because the order in which the three are confirmed does not matter.
        Assert.Equal(["t1", "t2", "t3"], kept.Order());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_old_purchase_does_not_close_the_one_that_is_open()
    {
        var store = new RealStore();
        using var game = Start(store, [0, 1]);
        var chain = Scene.Find<ChainOfferController>()!;
        chain.RequestPaidSlotPurchase(2);
        Assert.Equal(["korvane_chain_offer_1"], store.Asked);
        // A purchase of another product arrives while the chain offer is open. It must not end the
        // wait for the chain offer.
        store.Pending.Add(new("korvane_energy_pack_5", "yesterday"));
        store.Report();
        Assert.True(ShopManager.Instance!.IsPurchaseInProgress);
        store.Pending.Add(new("korvane_chain_offer_1", "now"));
        store.Report();
        Assert.Equal((5, false), (SaveLoadManager.GetChestValue(ChestTypes.skull), ShopManager.Instance.IsPurchaseInProgress));
    }

    [Fact]
    public void A_step_that_leaves_the_ladder_during_its_purchase_is_delivered()
    {
        var store = new RealStore();
        using var game = Start(store, [0, 1]);
        var chain = Scene.Find<ChainOfferController>()!;
        chain.RequestPaidSlotPurchase(2);
        // The new ladder has a single step, so index 2 no longer exists when its purchase arrives.
        RemoteConfig.GetInstance().Override("""{ "chainOfferRewards": { "rewards": [ { "rewards": [ { "id": "Energy", "amount": 1 } ] } ] } }""");
        store.Pending.Add(new("korvane_chain_offer_1", "now"));
        store.Report();
        // The five keys of the step that was bought are paid, but nothing is marked as claimed in
        // a ladder that lacks it.
        Assert.Equal((5, false), (SaveLoadManager.GetChestValue(ChestTypes.skull), chain.IsClaimed(2)));
        Assert.Empty(store.Pending);
    }

    [Fact]
    public void The_player_goes_on_while_a_purchase_waits_for_its_owner()
    {
        var store = new RealStore();
        using var game = Start(store, [0, 1]);
        var chain = Scene.Find<ChainOfferController>()!;
        chain.RequestPaidSlotPurchase(2);
        // With its object inactive the chain offer cannot take delivery, so the purchase must stay
        // unconfirmed without blocking the shop.
        chain.Object.SetActive(false);
        store.Pending.Add(new("korvane_chain_offer_1", "now"));
        store.Report();
        Assert.Equal((false, 1), (ShopManager.Instance!.IsPurchaseInProgress, store.Pending.Count));
        Assert.Equal(0, SaveLoadManager.GetChestValue(ChestTypes.skull));
        // The same purchase comes a second time while it waits. Five keys at the end, and not ten,
        // show that it is paid once.
        store.Report(); // until it is confirmed
        chain.Object.SetActive(true);
        Loop.Run(2f);
        Assert.Equal((5, 0), (SaveLoadManager.GetChestValue(ChestTypes.skull), store.Pending.Count));
    }

    [Fact]
    public void A_step_that_could_give_nothing_is_not_sold()
    {
        var store = new RealStore();
        using var game = Start(store);
        // In chapter 0 these keys have no use yet, and they are all that the step offers.
        SaveLoadManager.SetChapter(0);
        RemoteConfig.GetInstance().Override("""
            { "chainOfferRewards": { "rewards": [
                { "purchaseType": "Paid", "productId": "korvane_chain_offer_1", "rewards": [ { "id": "CollectibleKey", "amount": 3 } ] } ] } }
            """);
        Scene.Find<ChainOfferController>()!.RequestPaidSlotPurchase(0);
        Loop.Run(0.1f);
        Assert.NotNull(UiSystem.Find("You cannot use these keys yet."));
        // The refusal comes before the store is asked, so the player is not charged.
        Assert.Empty(store.Asked);
    }
}
