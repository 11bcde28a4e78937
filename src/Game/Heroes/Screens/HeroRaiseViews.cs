/*
 * Writes what a raise would change into labels the page has already placed. HeroLevelUpView and
 * HeroAscendView both read the present level, star and tier through HeroStatRows.Of, work out the
 * next step, and pass both to HeroStatRows, which asks HeroProgressionMath for each stat twice.
 * HeroStarRow holds the look that trait rows and skill rows share: bright once the star is
 * reached, grey before. The views keep no copy of the progress, so they must be refreshed again
 * whenever it changes.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>A stat before and after a raise.</summary>
public sealed record HeroStatComparisonRow(Label? currentValueText, Label? nextValueText)
{
    public void Refresh(float currentValue, float nextValue)
    {
        // A missing label is skipped, and with it the formatting to its right.
        currentValueText?.Text = Write(currentValue);
        nextValueText?.Text = Write(nextValue);
    }

    /// <summary>
    /// Whole values are written without decimals, others with two at most: 12 gives "12", 12.5
    /// gives "12.5", 3.14159 gives "3.14". The decimal sign follows the player's culture.
    /// </summary>
    private static string Write(float value) => value.ToString(value == MathF.Truncate(value) ? "0" : "0.##", CultureInfo.CurrentCulture);
}

/// <summary>The three stats that grow.</summary>
public sealed record HeroStatRows(HeroStatComparisonRow? maxHpRow, HeroStatComparisonRow? punchDamageRow, HeroStatComparisonRow? defenseRow)
{
    /// <param name="now">Level, star and tier.</param>
    public void Refresh(HeroDatabaseSO? database, HeroData? hero, (int Level, int Star, int Tier) now, (int Level, int Star, int Tier) next)
    {
        // The local Refresh below hides the method's own name and takes now and next from it, so
        // the three stats are compared over the same step.
        Refresh(maxHpRow, HeroStatIds.Health);
        Refresh(punchDamageRow, HeroStatIds.Damage);
        Refresh(defenseRow, HeroStatIds.Defense);

        void Refresh(HeroStatComparisonRow? row, string stat) => row?.Refresh(
            HeroProgressionMath.GetStatValue(database, hero, stat, now.Level, now.Star, now.Tier),
            HeroProgressionMath.GetStatValue(database, hero, stat, next.Level, next.Star, next.Tier));
    }

    /// <summary>
    /// Gives a state that can be reckoned with even without progress: null becomes level 1, star 0,
    /// tier 0, and lower stored numbers are lifted to these floors.
    /// </summary>
    public static (int Level, int Star, int Tier) Of(HeroProgressData? progress) =>
        (Math.Max(progress?.currentLevel ?? 1, 1), Math.Max(progress?.currentStar ?? 0, 0), Math.Max(progress?.currentTier ?? 0, 0));
}

/// <summary>What the next level gives and costs.</summary>
public class HeroLevelUpView : Component
{
    private const string LevelFormat = "LVL-{0}", MaxLevelText = "Max";

    public Label? currentLevelText, nextLevelText, levelUpCostText;
    public required HeroStatRows rows;
    public Button? levelUpButton;

    /// <summary>Takes the taps of the button while it is off, to say what is missing.</summary>
    public UiNode? refusal;

    public void Refresh(HeroDatabaseSO? database, HeroData? heroData, HeroProgressData? progressData)
    {
        var now = HeroStatRows.Of(progressData);
        // Without a level config the present level counts as the highest, so the view reads "Max".
        // A configured maximum below 1 counts as 1.
        var maxLevel = database?.heroLevelUpConfig is { } rules ? Math.Max(rules.maxLevel, 1) : now.Level;
        var isAtTop = now.Level >= maxLevel;
        // Only the level moves; star and tier stay. Level 4 of 10 is compared with 5, while 10 of
        // 10 is compared with itself, so both columns then show the same values.
        var next = now with { Level = Math.Min(now.Level + 1, maxLevel) };
        currentLevelText?.Text = string.Format(CultureInfo.CurrentCulture, LevelFormat, now.Level);
        nextLevelText?.Text = isAtTop ? MaxLevelText : string.Format(CultureInfo.CurrentCulture, LevelFormat, next.Level);
        rows.Refresh(database, heroData, now, next);

        // The cost is that of leaving the present level. It is asked for at the top too, but "Max"
        // is written in its place there.
        var cost = HeroProgressionMath.GetUpgradeCost(database, now.Level);
        levelUpCostText?.Text = isAtTop ? MaxLevelText : cost.ToString(CultureInfo.InvariantCulture);
        // WhyNoLevel returns the reason against a raise, so null means that it may go ahead. The
        // null checks stand before it because it is handed the database and the progress.
        var canRaise = database is not null && heroData is not null && progressData is not null && HeroTraining.WhyNoLevel(database, progressData) is null;
        levelUpButton?.Interactable = canRaise;
        // Visible exactly while the button is off, so that one of the two takes the tap.
        refusal?.Visible = !canRaise;
    }
}

/// <summary>What the next tier gives and costs, and what the hero's stars give to all others.</summary>
public class HeroAscendView : Component
{
    private const string StarTierFormat = "{0}   / T{1}", MaxAscendText = "Max", ShardFormat = "{0} / {1} Shards";

    public Label? currentStarTierText, nextStarTierText, requiredHeroShardsText;

    /// <summary>Stands between the two numbers of the next text.</summary>
    public UiNode? nextStarIcon;
    public HeroCardStar[] stars = [];
    public required HeroStatRows rows;
    public HeroGlobalTraitRow[] globalTraitRowSlots = [];
    public Button? ascendButton;

    public void Refresh(HeroDatabaseSO? database, HeroData? heroData, HeroProgressData? progressData)
    {
        var config = database?.heroAscendConfig;
        var now = HeroStatRows.Of(progressData);
        var next = now;
        // The out arguments write straight into the star and tier of next, while its level stays.
        // Without a config the call is left out, next remains equal to now, and hasNext is false.
        var hasNext = config?.TryGetNextAscendTarget(now.Star, now.Tier, out next.Star, out next.Tier) == true;
        currentStarTierText?.Text = Write(now.Star, now.Tier);
        nextStarTierText?.Text = hasNext ? Write(next.Star, next.Tier) : MaxAscendText;
        nextStarIcon?.Visible = hasNext;
        HeroCardStar.Refresh(stars, now.Star, now.Tier);
        rows.Refresh(database, heroData, now, next);

        var rewards = heroData?.starTraitRewards ?? [];
        // The slots are fixed and the rewards vary: with 3 rewards and 5 slots, the last two are
        // switched off. Rewards beyond the number of slots are not shown.
        for (var i = 0; i < globalTraitRowSlots.Length; i++)
        {
            globalTraitRowSlots[i].Object.SetActive(i < rewards.Count);
            if (i < rewards.Count) globalTraitRowSlots[i].Refresh(rewards[i], database?.heroGlobalTraitConfig, now.Star);
        }

        var shards = Math.Max(progressData?.currentShardAmount ?? 0, 0);
        // hasNext can only be true when there is a config, which is why config! holds here. The
        // cost depends on the present star, not on the tier.
        requiredHeroShardsText?.Text = hasNext
            ? string.Format(CultureInfo.CurrentCulture, ShardFormat, shards, config!.GetAscendShardCost(now.Star)) : MaxAscendText;
        ascendButton?.Interactable = hasNext && heroData is not null && progressData is not null;

        // The tier is shown no higher than the config allows: with 5 tiers, 7 is written as T5.
        // Without a config the limit is never below the tier itself, so it is shown as it is.
        string Write(int star, int tier) => string.Format(CultureInfo.CurrentCulture, StarTierFormat, star, Math.Min(tier, config?.Tiers ?? Math.Max(tier, 1)));
    }
}

/// <summary>Something that comes with a star: bright when it is there, grey before.</summary>
public abstract class HeroStarRow : Component
{
    public Label? requiredStarText, descriptionText;
    public Colour unlockColor = Colour.White, lockColor = new(0.5f, 0.5f, 0.5f);
    public UiNode? unlockedObject, lockedObject;

    protected void Refresh(int requiredStar, int currentHeroStar, string description)
    {
        // Reaching the star is enough: star 3 opens a row that requires 3, star 2 does not. A
        // negative star counts as 0.
        var isLocked = Math.Max(currentHeroStar, 0) < requiredStar;
        requiredStarText?.Text = requiredStar.ToString(CultureInfo.CurrentCulture);
        descriptionText?.Text = description;
        descriptionText?.Colour = isLocked ? lockColor : unlockColor;
        unlockedObject?.Visible = !isLocked;
        lockedObject?.Visible = isLocked;
    }
}

/// <summary>A trait that the hero gives to all heroes.</summary>
public class HeroGlobalTraitRow : HeroStarRow
{
    /// <summary>
    /// A missing reward becomes a row for star 1 without a description.
    /// </summary>
    public void Refresh(HeroTraitStarRewardData? rewardData, HeroGlobalTraitConfigData? globalTraitConfig, int currentHeroStar) =>
        Refresh(Math.Max(rewardData?.requiredStar ?? 1, 1), currentHeroStar, rewardData is null ? "" : Write(rewardData, globalTraitConfig));

    private static string Write(HeroTraitStarRewardData reward, HeroGlobalTraitConfigData? config)
    {
        // The config holds a fraction: 0.125 is written as 12.5. Without a config it is 0.
        var percent = ((config?.GetTraitValue(reward.traitType, reward.rarity) ?? 0f) * 100f).ToString("0.#", CultureInfo.CurrentCulture);
        // The switch binds tighter than the plus, so it picks only the last word. A type not
        // listed falls through to "attack speed", so a new one needs its own line here.
        return $"All heroes: +{percent}% " + reward.traitType switch
        {
            HeroGlobalTraitType.Damage => "damage",
            HeroGlobalTraitType.Health => "health",
            HeroGlobalTraitType.CritChance => "critical chance",
            HeroGlobalTraitType.CritDamageMultiplier => "critical damage",
            HeroGlobalTraitType.Defense => "defence",
            HeroGlobalTraitType.PunchRange => "range",
            _ => "attack speed",
        };
    }
}

/// <summary>What a star adds to a skill.</summary>
public class HeroSkillStarRow : HeroStarRow
{
    /// <summary>
    /// Missing data gives star 0 here, not 1 as for a trait, so the row counts as unlocked and has
    /// no text.
    /// </summary>
    public void Refresh(HeroSkillStarUpgradeData? upgradeData, int currentHeroStar) =>
        Refresh(Math.Max(upgradeData?.requiredStar ?? 0, 0), currentHeroStar, upgradeData?.description ?? "");
}
