namespace Korvane.Game.Meta;

/// <summary>The panel of a step up in the league or the rank: two names, and three stats with what they gain.</summary>
public sealed class TalenLeagueCompletePrize
{
    public Animator? animPanel;
    public UiConfetti? confettie;
    public Label? leagueName1, leagueName2;
    public Label? attackStatValue1, attackStatValue2, attackStatIncValue;
    public Label? hpStatValue1, hpStatValue2, hpStatIncValue;
    public Label? defStatValue1, defStatValue2, defStatIncValue;

    internal void ShowNames(string from, string to)
    {
        leagueName1?.Text = from;
        leagueName2?.Text = to;
    }

    internal void ShowDamage(float from, float to, float gain) => Show(attackStatValue1, attackStatValue2, attackStatIncValue, from, to, gain);
    internal void ShowHp(float from, float to, float gain) => Show(hpStatValue1, hpStatValue2, hpStatIncValue, from, to, gain);
    internal void ShowDefence(float from, float to, float gain) => Show(defStatValue1, defStatValue2, defStatIncValue, from, to, gain);

    private static void Show(Label? first, Label? second, Label? increase, float from, float to, float gain)
    {
        first?.Text = TalentEarnedPanelHandler.FormatLeagueRewardStatValue(from);
        second?.Text = TalentEarnedPanelHandler.FormatLeagueRewardStatValue(to);
        increase?.Text = "+" + TalentEarnedPanelHandler.FormatLeagueRewardStatValue(gain);
    }
}

/// <summary>The panel of every other prize. It has a picture for each.</summary>
public sealed class TalentEarnedReward
{
    public Animator? animPanel;
    public Label? title, description;
    public UiConfetti? confettie;
    public List<TalentPrizeSlot>? allTalentPrizes = [];
}

public sealed class TalentPrizeSlot
{
    public PrizeTalentType type;
    public UiNode? talentPrizeObje;

    /// <summary>The amount, for prizes that have one.</summary>
    public Label? talentText;
}

/// <summary>The panel of the ring's next tier.</summary>
public sealed class TraitRing
{
    public Animator? animPanel;
    public UiConfetti? confettie;
    public SceneObject? ringPrizeObje;
}

/// <summary>The power rating as it grows.</summary>
public sealed class TotalPower
{
    public Animator? animPanel, animPower;
    public Label? textPower;
    public Curve curveSpeed = Curve.EaseInOut;
}
