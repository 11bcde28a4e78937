/*
 * Checks what a stat is worth after the picks of a run, item traits, bonuses for a time and a
 * change of the maximum. Every test works on a fresh Ring, whose Stats and Hp depend on each
 * other: low hit points can raise the damage, and a higher maximum lifts the hit points. The
 * expected numbers follow from the base values, among them 10 damage, a rate of 1 and 200 hit
 * points.
 */
using static Korvane.Game.Combat.PlayerStatType;

namespace Korvane.Tests;

public sealed class PlayerStatTests
{
    /// <summary>
    /// Damage picks build on each other: 10 × 1.5 × 1.5 × 1.5 = 33.75, and a negative one changes
    /// nothing. Rate is a time, so less is faster: four halvings would give 0.0625, but 0.1 is the
    /// floor. Gains such as expGain are simply added.
    /// </summary>
    [Theory]
    [InlineData(damage, new[] { 80f }, 15f)]           // a pick counts 50 % at most
    [InlineData(damage, new[] { 50f, 50f, 50f }, 33.75f)]
    [InlineData(damage, new[] { -30f }, 10f)]
    [InlineData(rate, new[] { 50f }, 0.5f)]
    [InlineData(rate, new[] { 50f, 50f, 50f, 50f }, 0.1f)] // never faster
    [InlineData(range, new[] { 50f, 50f, 50f }, 10f)]
    [InlineData(maxhp, new[] { 150f }, 400f)]          // 100 % at most
    [InlineData(critchance, new[] { 70f, 70f }, 100f)]
    [InlineData(expGain, new[] { 10f, 5f }, 15f)]
    [InlineData(knockback, new[] { 2f }, 3f)]
    [InlineData((PlayerStatType)12, new float[0], 10f)]
    public void Picks_of_a_run_add_up_within_their_bounds(PlayerStatType type, float[] picks, float expected)
    {
        using var ring = new Ring();
        foreach (var pick in picks) ring.Stats.AddStat(type, pick);
        Assert.Equal(expected, ring.Stats.GetCurrentStatValue(type), 0.001f);
        ring.Stats.ResetForNewRun();
        // The table of base values is read by the number of the type and used up to skillDamage. A
        // type beyond that gives 10.
        Assert.Equal(type <= skillDamage ? Ring.Base[(int)type] : 10f, ring.Stats.GetCurrentStatValue(type));
    }

    [Fact]
    public void Item_traits_and_bonuses_for_a_time_count()
    {
        using var ring = new Ring(extraArms: 2);
        ring.Give(ItemSpecialEffect.eachExtraArmIncreasePunchDamage, 10f);
        ring.Give(ItemSpecialEffect.damageIncreaseBelowHP, 50f);
        // Two extra arms at 10 % each make 10 into 12. At 150 of 200 hit points the other trait
        // already counts, and 12 × 1.5 = 18.
        Assert.Equal(12f, ring.Stats.Damage, 0.001f);
        ring.Hp.SetHpValue(150f, null);
        Assert.Equal(18f, ring.Stats.Damage, 0.001f);

        ring.Stats.IncraseRateWTime(30f, 1f);
        Loop.Run(0.5f);
        ring.Stats.IncraseRateWTime(40f, 1f);
        // The later bonus replaces the first instead of joining it: 1 - 0.4, not 1 - 0.7. It ends
        // a second after its own start.
        Assert.Equal(0.6f, ring.Stats.Rate, 0.001f);
        Loop.Run(0.8f);
        Assert.Equal(0.6f, ring.Stats.Rate, 0.001f); // the first bonus is gone with its end
        Loop.Run(0.4f);
        Assert.Equal(1f, ring.Stats.Rate, 0.001f);
    }

    [Fact]
    public void More_hit_points_keep_the_ratio()
    {
        using var ring = new Ring();
        ring.Hp.SetHpValue(100f, null);
        ring.Stats.AddStat(maxhp, 20f);
        // Half of 200 stays half of 240.
        Assert.Equal((120f, 240f, 240f), (ring.Hp.TotalHp, ring.Hp.GetMaxHpValue, ring.Stats.MaxHP));
    }
}
