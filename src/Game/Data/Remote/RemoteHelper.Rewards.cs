/*
 * Reads the daily rewards, the chain offer and the store's prices from remote text and turns them
 * into items, products and amounts. Each public reader fetches its text first; the daily rewards
 * and the chain offer then keep their parsed form beside the text it came from, and compare the
 * two at the next call. Faulty text does not throw to the caller: daily rewards answer false, the
 * chain offer falls back to the built-in steps, and prices report the fault.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Korvane.Game.Data;

/// <summary>An id that the daily rewards turn into an item, and how much of it.</summary>
public sealed record DailyRemoteReward(string id, int amount);

/// <summary>Daily rewards, the chain offer and the store's prices. All are read anew, and parsed when their text has changed.</summary>
public sealed partial class RemoteHelper
{
    private (string Text, JObject Parsed)? _dailyRewards;
    /// <summary>
    /// Holds one offer at a time; asking for another replaces it. The offer is part of the key
    /// because the same text yields other items and products with another offer.
    /// </summary>
    private (ChainOfferSO Offer, string Text, IReadOnlyList<ChainOfferReward> Rewards)? _chainOffer;

    /// <summary>The rewards of a day, counted from 0. False when there are none; the caller then has his own.</summary>
    public bool TryGetDailyRewards(int listIndex, int dayIndex, out List<DailyRemoteReward> dailyRewards)
    {
        dailyRewards = [];
        var text = Text(RemoteConfigNames.DailyRewards, DailyRewardTable.BuiltInText);
        try
        {
            if (_dailyRewards?.Text != text) _dailyRewards = (text, TuningJson.Parse(text));
            // The two indexes are treated differently: a list beyond the end is pulled to the
            // nearest one, so index 5 of two lists reads the second, while a day outside its list
            // answers false.
            if (_dailyRewards.Value.Parsed["lists"] is not JArray { Count: > 0 } lists
                || lists[Math.Clamp(listIndex, 0, lists.Count - 1)] is not JObject list
                || list["rewards"] is not JArray days || dayIndex < 0 || dayIndex >= days.Count) return false;
            AddRewards(days[dayIndex], dailyRewards);
        }
        catch (Exception)
        {
            // Drops what was added before the fault, so that a day is given whole or not at all.
            dailyRewards = [];
        }
        return dailyRewards.Count > 0;
    }

    public bool TryGetDailyReward(int listIndex, int dayIndex, out string rewardId, out int amount)
    {
        // Passes on the first reward only, even when the day holds several. Reading index 0 needs
        // no check, since true is returned only for a list that is not empty.
        var found = TryGetDailyRewards(listIndex, dayIndex, out var rewards);
        (rewardId, amount) = found ? (rewards[0].id, rewards[0].amount) : ("", 0);
        return found;
    }

    /// <summary>A day may be one reward, a list, or a bundle of either.</summary>
    private static void AddRewards(JToken element, List<DailyRemoteReward> into)
    {
        // Calls itself for each part, so a list of bundles comes out as one flat list in the order
        // of the text. A bare number or string in place of an object throws on the lookup, which
        // makes the caller drop the day.
        if ((element as JArray ?? element["rewards"] as JArray) is { } several)
        {
            foreach (var one in several) AddRewards(one, into);
            return;
        }
        // An amount that is negative or not readable as a whole number becomes 0, and the reward
        // is still listed. Only a blank id leaves it out.
        var (id, amount) = ((string?)element["id"] ?? "", Math.Max(0, ReadWhole(element["amount"]) ?? 0));
        if (!string.IsNullOrWhiteSpace(id)) into.Add(new DailyRemoteReward(id, amount));
    }

    /// <summary>The steps of the chain offer with the offer's own items and products in them.</summary>
    public IReadOnlyList<ChainOfferReward> GetChainOfferRewards(ChainOfferSO? chainOfferSO)
    {
        if (chainOfferSO is null) return [];
        var text = Text(RemoteConfigNames.ChainOfferRewards, ChainOfferTable.BuiltInText);
        if (string.IsNullOrWhiteSpace(text)) text = ChainOfferTable.BuiltInText;
        if (_chainOffer is { } kept && kept.Offer == chainOfferSO && kept.Text == text) return kept.Rewards;
        // The second reading happens only when the first yields no usable step at all; one good
        // step is enough to keep the remote text. The text is replaced along with it, so that the
        // cache names the text its steps came from.
        var rewards = ReadChainOffer(text, chainOfferSO) ?? ReadChainOffer(text = ChainOfferTable.BuiltInText, chainOfferSO);
        if (rewards is null) return [];
        _chainOffer = (chainOfferSO, text, rewards);
        return rewards;
    }

    /// <summary>The steps without what is set remotely.</summary>
    public static List<ChainOfferReward> GetBuiltInChainOffer(ChainOfferSO offer) => ReadChainOffer(ChainOfferTable.BuiltInText, offer) ?? [];

    /// <summary>Products may be found once the store is ready.</summary>
    public void InvalidateChainOfferRewardsCache() => _chainOffer = null;

    private static List<ChainOfferReward>? ReadChainOffer(string text, ChainOfferSO offer)
    {
        try
        {
            var slots = new List<ChainOfferReward>();
            var index = 0;
            // A missing or misshapen "rewards", or a step that is no object, throws here and
            // refuses the whole text, unlike a step that merely yields nothing.
            foreach (var element in (JArray)TuningJson.Parse(text)["rewards"]!)
            {
                if (ReadSlot((JObject)element, index, offer) is { } slot) slots.Add(slot);
                else Log.Warning($"[RemoteHelper] ChainOffer slot {index} has no valid reward and will be skipped.");
                // Skipped steps count too. The index finds the offer's own step, so after a bad
                // step 1 the next must still ask for 2.
                index++;
            }
            return slots.Count > 0 ? slots : null;
        }
        catch (Exception)
        {
            return null;
        }
    }

    private static ChainOfferReward? ReadSlot(JObject json, int index, ChainOfferSO offer)
    {
        var own = offer.GetLocalReward(index);
        // TryParse also accepts any number in text, such as "99", hence the check that the value
        // is defined. Otherwise the offer's own step decides, and without one the step is free.
        var type = Enum.TryParse<ChainOfferPurchaseType>((string?)json["purchaseType"], ignoreCase: true, out var read) && Enum.IsDefined(read)
            ? read : own?.purchaseType ?? ChainOfferPurchaseType.Free;
        var product = FindProduct(json, index, offer) ?? own?.shopProduct;
        // A paid step without a product could not be sold, so it is refused.
        if (type == ChainOfferPurchaseType.Paid && product is null || json["rewards"] is not JArray lines) return null;

        var entries = new List<RewardEntry>();
        foreach (var line in lines)
        {
            // A line that is no object refuses the whole step, while an unknown id below costs
            // only that line.
            if (line is not JObject) return null;
            var id = (string?)line["id"];
            if (offer.GetRewardItemByRemoteId(id) is { } item)
                entries.Add(new RewardEntry { item = item, amount = Math.Max(0, ReadWhole(line["amount"]) ?? 0) });
            else Log.Warning($"[RemoteHelper] ChainOffer reward ID '{id}' could not be resolved and will be skipped.");
        }
        return entries.Count > 0 ? new ChainOfferReward { purchaseType = type, shopProduct = product, rewards = entries } : null;
    }

    private static ShopProductDataSO? FindProduct(JObject json, int index, ChainOfferSO offer)
    {
        var id = (string?)(json["shopProductId"] ?? json["productId"]);
        // Tries the id at the store, then at the offer, and last the offer's own step at
        // shopProductIndex. Without that number the step's own position counts: step 2 takes the
        // product of local step 2.
        return (string.IsNullOrWhiteSpace(id) ? null : ShopManager.Instance?.GetProductById(id) ?? offer.GetShopProductByRemoteId(id))
            ?? offer.GetLocalReward(ReadWhole(json["shopProductIndex"]) ?? index)?.shopProduct;
    }

    public void ApplyShopProductPrices(IEnumerable<ShopProductDataSO?>? products)
    {
        var text = Text(RemoteConfigNames.ShopProductPrices, ShopTable.BuiltInPricesText);
        if (products is null || string.IsNullOrWhiteSpace(text)) return;
        try
        {
            var root = TuningJson.Parse(text);
            // The prices may lie under one of three names or directly at the root, and the first
            // that is an object is used.
            var prices = Find(root, "products") as JObject ?? Find(root, "productIds") as JObject ?? Find(root, "productIdPrices") as JObject ?? root;
            foreach (var product in products)
            {
                // A product that is not mentioned keeps the price it has.
                if (product is null || Find(prices, product.ProductId) is not { } entry) continue;
                // An entry is either the price itself, as in 4.99, or an object with the price
                // under one of four names, tried in this order. Only an object can bring its own
                // price text.
                var price = entry is JObject ? entry["price"] ?? entry["priceUsd"] ?? entry["originalPriceUSD"] ?? entry["usd"] : entry;
                var shown = entry is JObject ? (string?)entry["fallbackPriceText"] ?? (string?)entry["text"] : null;
                product.ApplyRemotePriceUSD(ReadPrice(price), shown);
            }
        }
        catch (Exception error)
        {
            ReportInvalid(RemoteConfigNames.ShopProductPrices, error);
        }

        static JToken? Find(JObject json, string name) => json.GetValue(name, StringComparison.OrdinalIgnoreCase);

        // Text is read with the invariant culture, so "4.99" means the same on a device that
        // writes decimal commas. Whatever is no number gives 0.
        static float ReadPrice(JToken? price) => price switch
        {
            { Type: JTokenType.Integer or JTokenType.Float } => (float)price,
            { Type: JTokenType.String } when float.TryParse((string?)price, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) => value,
            _ => 0f,
        };
    }
}
