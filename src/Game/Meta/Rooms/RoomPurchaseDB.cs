namespace Korvane.Game.Meta;

public enum PrizeType { damage, range, rate, maxHp, lifeSteal, shield, chest }

/// <summary>The rooms that the player furnishes with coins, and what each pays on the way.</summary>
public class RoomPurchaseDB
{
    public List<Room> allRooms = [];

    public class Room
    {
        public string name = "", description = "", icon = "";

        /// <summary>Items that complete the room.</summary>
        public int maxPurhcaseableCount;
        public int priceStart, priceIncrease;
        public Prize[] prizes = [];
    }

    /// <param name="mileStone">Fraction of the room's items at which the prize is earned.</param>
    public record Prize(float mileStone, PrizeType typePrize, float prizeAmount);

    /// <summary>After the last room they begin anew.</summary>
    public Room GetRoomFromDB(int roomLevel) => allRooms[roomLevel % allRooms.Count];
}
