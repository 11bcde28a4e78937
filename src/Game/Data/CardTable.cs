/*
 * Defines the cards, the odds of drawing them and the tables for packs, slots and copies. Create
 * lists the cards from common to legendary through three short helpers, which all end in Of, where
 * the id and the values for each level are worked out. The order of the list carries meaning: it
 * sets the ids, and RandomCurve points at parts of it.
 */
using Korvane.Game.Loot.Cards;
using static Korvane.Game.Combat.PlayerStatType;
using static Korvane.Game.Skills.CardRarity;

namespace Korvane.Game.Data;

/// <summary>The cards that Diamonds buy, in the order in which they are met. Values are percents of the fighter's stats.</summary>
public static class CardTable
{
    /// <summary>
    /// Sets how many values a card gets. The rows in Copies have 14 entries, one for each step
    /// between 15 levels, so both have to change together.
    /// </summary>
    private const int Levels = 15;

    // Parts of the list. Where a draw lands goes up with the luck, from -1 to 1: most are common, one in a hundred is legendary.
    public const float RandomRange = 1f, LastPosition = 0.2f;
    /// <summary>
    /// The second numbers are shares of the list and follow the rarities: 4 of 16 cards are common,
    /// which ends at 0.25, 8 are at most uncommon, 0.5, then 11 of 16, about 0.69, then 14 of 16,
    /// 0.875. Adding or removing a card shifts these borders, so the curve must be adjusted with
    /// the list.
    /// </summary>
    public static readonly Curve RandomCurve = Curve.Straight((-1f, 0f), (0.2f, 0.25f), (0.7f, 0.5f), (0.92f, 0.69f), (0.98f, 0.875f), (1f, 1f));

    public static CardDB Create()
    {
        // Shared by all calls of Of, which count it up in list order from 0 to 15. A card put in
        // the middle would change the id of each one after it.
        var id = 0;
        return new("Corner",
        [
            Effect(Common, "Warm Towel", "towel", "Rest between rounds: more health.", maxhp),
            Hit(Common, "Chalk Dust", "chalk", "No fist slips any more: more damage."),
            Guard(Common, "Tape Roll", "tape", "Holds whatever hurts: more defence."),
            Effect(Common, "Jump Rope", "rope", "Light feet, quick fists: faster punches.", rate),
            Hit(Uncommon, "Sandbag Buddy", "sandbag", "He takes it all without a word: more damage."),
            Effect(Uncommon, "Raw Steak", "steak", "First on the eye, then in the pan: more health.", maxhp),
            Guard(Uncommon, "Mouth Guard", "guard", "Bite and smile: more defence."),
            Effect(Uncommon, "Elastic Sleeves", "sleeves", "One size fits every distance: more reach.", range),
            Hit(Rare, "Rhythm Drum", "drum", "The crowd beats along: more damage."),
            Guard(Rare, "Corner Stool", "stool", "Whoever sits well stands well: more defence."),
            Effect(Rare, "Lucky Clover", "clover", "It survived every wash: more health.", maxhp),
            Effect(Epic, "Metronome", "metronome", "Twice as fast is still in time: faster punches.", rate),
            Hit(Epic, "Dragon Chili", "chili", "Breathe out before you speak: more damage."),
            Guard(Epic, "Iron Chin", "chin", "Knock, and nobody answers: more defence."),
            Effect(Legendary, "Champion's Heart", "heart", "It beats for two: more health.", maxhp),
            Hit(Legendary, "Golden Fist", "fist", "One of a kind, like its owner: more damage."),
        ]);

        // Fixes both the kind and the stat, so that the two can't disagree for a damage card.
        Card Hit(CardRarity rarity, string name, string icon, string text) => Of(rarity, name, icon, text, CardStatType.damage, damage);
        Card Guard(CardRarity rarity, string name, string icon, string text) => Of(rarity, name, icon, text, CardStatType.defence, shield);
        Card Effect(CardRarity rarity, string name, string icon, string text, PlayerStatType stat) => Of(rarity, name, icon, text, CardStatType.effect, stat);

        // Fills just one of the three value arrays, the one for the card's kind, and leaves the
        // others empty. The first value grows by half with each step of the rarity's number.
        Card Of(CardRarity rarity, string name, string icon, string text, CardStatType kind, PlayerStatType stat)
        {
            // Reach and speed are worth more than the same part of damage, defence less.
            var first = (1f + 0.5f * (int)rarity) * stat switch { range or rate => 0.5f, shield => 3f, _ => 1f };
            // Grows by a tenth of the first value for each level, not by a tenth of the last: a
            // first value of 1 gives 1, 1.1, 1.2 and 2.4 at the fifteenth level.
            float[] values = [.. Enumerable.Range(0, Levels).Select(level => first * (1f + 0.1f * level))];
            return new Card
            {
                ID = id++, Rarity = rarity, Name = name, Icon = "card-art-" + icon, Description = text, StatType = kind, EffectOn = stat,
                Damages = kind == CardStatType.damage ? values : [], Defences = kind == CardStatType.defence ? values : [],
                Effects = kind == CardStatType.effect ? values : [],
            };
        }
    }

    /// <summary>By rarity, and a last row for cards that have one level only.</summary>
    public static SerializedArray<int>[] Copies() =>
        [.. Enumerable.Repeat<int[]>([2, 4, 6, 8, 14, 30, 60, 80, 120, 150, 200, 275, 500, 1000], 5).Append([0])
        .Select(static row => new SerializedArray<int>(0) { array = row })];

    public static CardsHandler.PackOffer[] Packs() => [new(5, 5), new(18, 20)];

    public static EquipSlot[] Slots() => [new(1), new(8), new(14), new(22)];
}
