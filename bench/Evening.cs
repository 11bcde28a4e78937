using Korvane.Engine;

namespace Korvane.Bench;

/// <summary>Plays on, and answers whatever stops the game as one kind of player does: upgrade cards and films.</summary>
internal static class Evening
{
    public const float Frame = 1f / 30f;

    /// <summary>What a film takes that is seen outside a run; its reward is given at once.</summary>
    private const double FilmSeconds = 6.0;

    /// <summary>Whoever can get new cards for a film keeps none that he likes less.</summary>
    private const float GoodCard = 4f;

    /// <summary>Since the evening began, by the clock on the wall.</summary>
    public static double Seconds { get; set; }

    public static CareerHabits Player { get; set; } = new();

    public static void Until(Func<bool> isDone, float atMost, FightMeter? meter = null)
    {
        for (var end = Seconds + atMost; !isDone() && Seconds < end;)
        {
            // The fight's steps stay as long at double speed.
            var frame = Time.Scale > 1f ? Frame * 0.5f : Frame;
            Seconds += frame;
            // Who sees none leaves those that come uninvited as soon as that is possible.
            if (FilmScreen.IsOpen) UiSystem.Find(Player.Has(Habit.Everything) ? "GoOn" : "Leave")?.Node.Object.GetInParents<Button>()?.Click();
            else if (StatSelector.instance is { IsOpen: true, Cards.Count: > 0 } offer) Answer(offer);
            Loop.Step(frame);
            Loop.Finish();
            meter?.Step(frame * Time.Scale);
        }
    }

    /// <summary>By the button that this player takes on the panel of a run's end.</summary>
    public static void LeaveRun(InGameUI screen)
    {
        var isWon = screen.levelCompletePanel!.Visible;
        var doubling = isWon ? screen.rewardedX2ClaimComplete! : screen.rewardedX2Claim!;
        if (Player.Has(Habit.Films) && doubling.IsUsable) doubling.Click();
        else if (isWon) screen.SkipDoubleLoot();
        else screen.LoadBaseSceneAfterFailInterstitial();
    }

    /// <summary>Sees a film of which the day has some left, and counts it. The caller gives what it brings.</summary>
    public static bool SeeFilm(RewardedType type)
    {
        if (GameManager.Instance?.CanRewardedActive(type) != true) return false;
        GameManager.Instance.RewardedClaimed(type);
        Seconds += FilmSeconds;
        return true;
    }

    private static void Answer(StatSelector offer)
    {
        var likings = offer.Offers.Select(Liking).ToList();
        var best = Player.Has(Habit.First) ? 0 : likings.IndexOf(likings.Max());
        if (Player.Has(Habit.Claims) && offer.RewardedBtn.IsUsable) offer.RewardedBtn.Click();
        else if (Player.Has(Habit.Rerolls) && likings[best] < GoodCard && offer.rewardedRerollButton.IsUsable) offer.rewardedRerollButton.Click();
        else offer.Cards[best].CompleteStat();
    }

    /// <summary>What a player thinks who reads it: a new skill first, then what is rare, then what hits harder.</summary>
    private static float Liking(StatDB.SelectionReturnValue offer)
    {
        var owned = GameManager.Instance!.statDB.ownedSkills;
        if (offer.skill is { } skill) return owned.Exists(s => s.typeSkill == skill.typeSkill) ? 1f + (int)skill.upgradeRarity : GoodCard;
        if (offer.activeUpgrade is { } element)
            return (owned.Exists(s => s.typeEffect == element.effectType) ? 1.5f : 0.5f) + (int)(element.currentUpgrade?.rarity ?? 0);
        return (int)(offer.charStatSettings?.rarity ?? 0) + offer.characterStats?.typeStat switch
        {
            PlayerStatType.hpRecovery => HpBehaviour.Instance is { GetHPRatio: < 0.35f } ? 5f : 0f,
            PlayerStatType.damage or PlayerStatType.rate => 2f,
            PlayerStatType.maxhp or PlayerStatType.critchance => 1.5f,
            PlayerStatType.shield or PlayerStatType.lifesteal or PlayerStatType.critDamage => 1f,
            PlayerStatType.expGain => 0.5f,
            _ => 0f,
        };
    }
}
