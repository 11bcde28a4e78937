/*
 * Describes the six rooms for sale, with their texts, prices and prizes, as one purchase database.
 * Create writes the list in the order of RoomLayout.Create, and Room turns each line into an
 * entry, working out at which share of the purchases a prize falls due. Nothing is kept between
 * calls.
 */
using static Korvane.Game.Meta.PrizeType;

namespace Korvane.Game.Data;

/// <summary>From the cellar to the penthouse. Each room pays permanent stats on the way to its last thing.</summary>
public static class RoomTable
{
    /// <summary>
    /// The things of a room must equal the entries that RoomLayout lists at the same index, such as
    /// 8 for the cellar.
    /// </summary>
    public static RoomPurchaseDB Create() => new()
    {
        allRooms =
        [
            Room("Cellar Gym", "Damp, but it has a punching bag.", "room1", things: 8, price: 600, more: 250, (maxHp, 20f), (damage, 2f), (shield, 2f)),
            Room("Locker Room", "Every fighter has a bench of his own.", "room2", things: 10, price: 1800, more: 500, (damage, 3f), (maxHp, 40f), (rate, 2f)),
            Room("Coach's Office", "Old photographs and a worn armchair.", "room3", things: 10, price: 5000, more: 900, (shield, 4f),
                (lifeSteal, 1f), (damage, 5f)),
            Room("Training Hall", "Mirrors, ropes and a real ring.", "room4", things: 12, price: 11_000, more: 1500,
                (maxHp, 80f), (range, 0.2f), (damage, 8f)),
            Room("Champion's Lounge", "Velvet, trophies, and the view.", "room5", things: 12, price: 24_000, more: 3000,
                (damage, 10f), (maxHp, 120f), (rate, 3f)),
            Room("Penthouse", "The whole town knows whose lights these are.", "room6", things: 14, price: 48_000, more: 5500, (shield, 8f),
                (damage, 15f), (maxHp, 200f)),
        ],
    };

    /// <summary>
    /// Prizes are due in the order given: three of them get the shares 1/3, 2/3 and 1. The 1f keeps
    /// the division from being done in whole numbers.
    /// </summary>
    private static RoomPurchaseDB.Room Room(string name, string description, string icon, int things, int price, int more,
        params (PrizeType Type, float Amount)[] prizes) =>
        new()
        {
            name = name, description = description, icon = icon, maxPurhcaseableCount = things, priceStart = price, priceIncrease = more,
            // Evenly spread, the last with the last thing.
            prizes = [.. prizes.Select((p, i) => new RoomPurchaseDB.Prize((i + 1f) / prizes.Length, p.Type, p.Amount))],
        };
}
