namespace Korvane.Game.Data;

/// <summary>The small pictures that particles are made of. Those marked white take the particle's colour fully.</summary>
public static class SparkNames
{
    /// <summary>White and soft-edged.</summary>
    public const string Glow = "glow", Smoke = "smoke", Dust = "dust";

    /// <summary>White. A streak lies along its flight and grows with its speed; the others only spin.</summary>
    public const string Streak = "streak", Spark = "spark", Star = "star", Ring = "wave", Dot = "dot", Shard = "shard", Confetti = "white", Plus = "heal";

    /// <summary>White, for the elements and their states.</summary>
    public const string Flame = "flame", Snow = "snowflake", Bolt = "bolt";

    /// <summary>Painted in colours of their own: a white star with a golden rim, and a coin.</summary>
    public const string Impact = "impact", Coin = "Coins";

    public static string[] All { get; } = [Glow, Smoke, Dust, Streak, Spark, Star, Ring, Dot, Shard, Confetti, Plus, Flame, Snow, Bolt, Impact, Coin];
}
