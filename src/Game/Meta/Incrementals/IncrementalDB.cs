using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>The upgrades that coins buy between the runs of a chapter.</summary>
public class IncrementalDB
{
    /// <summary>Stored by number.</summary>
    public enum IncrementalType { ExtraArm, MaxHP, Income }

    public ExtraArmProgressionDefinition? extraArmProgression;
    public IncrementalDefinition[] incrementals = [];

    public int Count => incrementals.Length;
    public ExtraArmProgressionDefinition? ExtraArmProgression => extraArmProgression;
    public IncrementalDefinition[] GetAllDefinitions() => incrementals;
    public IncrementalDefinition? GetDefinition(int id) => Array.Find(incrementals, d => d.id == id);
    public IncrementalDefinition? GetDefinition(IncrementalType type) => Array.Find(incrementals, d => d.type == type);

    /// <summary>Grows in small steps; after enough of them the next purchase is a great one.</summary>
    public class IncrementalDefinition
    {
        /// <summary>Names the saved keys and the row of the price table. Hit points must keep 1.</summary>
        public int id;
        public IncrementalType type;
        public string displayName = "";
        public float baseValue;
        public CurrencyTypes currencyType = CurrencyTypes.Coins;
        public int progressPerPurchase = 1, progressRequiredForMajor = 10;

        /// <summary>A small step adds what exceeds 1 of this, times the value at the last great step.</summary>
        public float minorIncreaseMultiplier = 1f;

        /// <summary>A great step multiplies the value at the last one.</summary>
        public float majorIncreaseMultiplier = 5f;

        public float GetPrice(int totalPurchaseCount)
        {
            var remote = RemoteHelper.GetInstance();
            var price = remote.GetIncPriceWID(id - 1, 0) * MathF.Pow(1f + remote.GetIncPriceWID(id - 1, 1) / 100f, Math.Max(0, totalPurchaseCount));
            return Math.Max(0f, MathF.Round(price));
        }
    }

    /// <summary>Arms are bought up to a cap; then they are merged into the fighter, who hits harder for it, and can be bought anew.</summary>
    public class ExtraArmProgressionDefinition
    {
        public int id;
        public string displayName = "Extra Arm";
        public CurrencyTypes currencyType = CurrencyTypes.Coins;
        public int maxExtraArmCount = 2;

        /// <summary>Only its length counts: so many prices of the remote table are used, and the last one stays.</summary>
        public float[] priceList = [1000f, 2500f, 5000f];
        public int armCountPerPurchase = 1;
        public float armScalePerPowerLevel = 0.08f;
        public float mergeDamagePercentPerLevel;

        public float GetPrice(int totalPurchaseCount) => priceList.Length == 0 ? 0f
            : RemoteHelper.GetInstance().GetInrementalArmPrice(Math.Clamp(totalPurchaseCount, 0, priceList.Length - 1).ToString(CultureInfo.InvariantCulture));

        public float GetMergeDamagePercent(int mergeLevel) => PercentAt(mergeLevel, mergeDamagePercentPerLevel);
        public float GetMergeDamageMultiplier(int mergeLevel) => MultiplierAt(mergeLevel, mergeDamagePercentPerLevel);

        internal static float PercentAt(int level, float perLevel) => Math.Max(0f, perLevel) * Math.Max(0, level);
        internal static float MultiplierAt(int level, float perLevel) => MathF.Pow(1f + Math.Max(0f, perLevel) / 100f, Math.Max(0, level));
    }
}
