/*
 * Fills a window with one frame per rarity, each showing two chances that SkillHandler gives for
 * the shown level and the one after it. Show writes all frames at once, while LevelUp lets a
 * routine rewrite them one after another with a small pop. Each frame needs Initialize before its
 * chances are written, because the popup asks for them by the frame's Rarity.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>Chances of the rarities at the present draw level of the pet cards and at the next.</summary>
public class RarityChancePopup : Component
{
    public required KitWindow window;
    public required Label currentLevelTxt, nextLevelTxt;

    /// <summary>One for each rarity, in the order of the rarities.</summary>
    public required List<RarityChanceFrame> rarityChanceFrames;

    protected override void Start() => WriteAllChances();

    public void Show()
    {
        window.Open();
        WriteLevels();
        WriteAllChances();
    }

    private void WriteAllChances()
    {
        for (var i = 0; i < rarityChanceFrames.Count; i++) WriteChances(i);
    }

    /// <summary>Shows what a higher draw level has brought, frame by frame.</summary>
    public void LevelUp()
    {
        window.Open();
        WriteLevels();
        // A second level gained during the run starts it again at the first frame, so two runs
        // never overlap.
        StopAllRoutines();
        StartRoutine(RaiseChances());
    }

    public void Hide() => window.Close();

    private IEnumerator<Wait> RaiseChances()
    {
        for (var i = 0; i < rarityChanceFrames.Count; i++)
        {
            // Until its turn a frame keeps the old chances, so number and pop change together.
            WriteChances(i);
            rarityChanceFrames[i].PlayRarityUpgradeEffect();
            yield return Wait.Seconds(0.125f);
        }
    }

    /// <summary>
    /// With a highest level of 10, level 9 gives 10 and level 10 gives 10 again, which WriteLevels
    /// shows as MAX. The inner Max keeps the cap at 1 or more.
    /// </summary>
    private static int NextLevel(SkillHandler cards) => Math.Min(cards.ShownLevel + 1, Math.Max(1, cards.SkillSettings.maxLevel));

    private void WriteLevels()
    {
        if (SkillHandler.Instance is not { } cards) return;
        currentLevelTxt.Text = $"Lv. {cards.ShownLevel}";
        nextLevelTxt.Text = NextLevel(cards) > cards.ShownLevel ? $"Lv. {NextLevel(cards)}" : "MAX";
    }

    private void WriteChances(int index)
    {
        if (SkillHandler.Instance is not { } cards) return;
        var frame = rarityChanceFrames[index];
        frame.UpdateChances(cards.GetRarityChance(frame.Rarity, cards.ShownLevel), cards.GetRarityChance(frame.Rarity, NextLevel(cards)));
    }
}

/// <summary>One rarity with its chances now and at the next level.</summary>
public class RarityChanceFrame : Component
{
    public required Picture background, pattern, innerLight, nextBackground, border;
    public required Label rarityNameTxt, currentChanceTxt, nextChanceTxt;

    /// <summary>A burst of light in the colour of the rarity.</summary>
    public Picture? levelUpParticle;

    public Rarity Rarity { get; private set; } = null!; // given by Initialize, right after building

    public void Initialize(Rarity rarity)
    {
        Rarity = rarity;
        var c = rarity.rarityColor;
        background.Colour = c;
        pattern.Colour = Colour.Lerp(c, Colour.White, 0.1f);
        innerLight.Colour = Colour.Lerp(c, Colour.White, 0.5f);
        nextBackground.Colour = Colour.Lerp(c, new Colour(0f, 0f, 0f), 0.1f);
        border.Colour = Colour.Lerp(c, Colour.White, 0.35f);
        rarityNameTxt.Text = rarity.rarityName;
    }

    public void UpdateChances(float current, float next)
    {
        currentChanceTxt.Text = FormatChance(current);
        nextChanceTxt.Text = FormatChance(next);
    }

    public static string FormatChance(float chance)
    {
        // Rounds to tenths of a percent, and below zero counts as zero: 0.1234 becomes 12.3%, 0.25
        // becomes 25% without a decimal, 0.0004 becomes 0%.
        var percent = MathF.Round(Math.Max(chance * 100f, 0f) * 10f) / 10f;
        return percent.ToString(Geometry.Approximately(percent, MathF.Round(percent)) ? "0" : "0.0", CultureInfo.CurrentCulture) + "%";
    }

    public void PlayRarityUpgradeEffect()
    {
        // A pop still running would pull at the same scale; the new one shrinks from wherever that
        // left off, and its callback brings the scale back to 1.
        Tween.KillAll(Transform);
        Tween.Scale(Transform, 0.95f, 0.065f).WhenDone(() =>
        {
            if (levelUpParticle is not null)
            {
                levelUpParticle.Colour = Colour.Lerp(Rarity.rarityColor, Colour.White, 0.65f);
                levelUpParticle.Get<Animator>()?.SetTrigger(AnimatorHashHolder.PopHash);
            }
            Tween.Scale(Transform, 1f, 0.1f).With(Ease.OutBack);
        });
    }
}
