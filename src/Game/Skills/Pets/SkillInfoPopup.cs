/*
 * Shows one card and acts on it through SkillHandler. ShowInfo fills the window and remembers the
 * card in CurrentSkillCard, which the button handlers then use. A successful upgrade calls
 * ShowInfo again to repaint the window with the new level, while equipping and unequipping close
 * it.
 */
namespace Korvane.Game.Skills;

/// <summary>Everything about one card of the player, and what he can do with it.</summary>
public class SkillInfoPopup : Component
{
    private const string UpgradesForShopGemsKey = "skillupgradeWshopGem";

    /// <summary>A bonus is marked as open every so many card levels.</summary>
    private const int LevelsPerBonus = 10;

    public required KitWindow panel;
    public required PreviewSkillCard previewSkillCard;
    public required List<UpgradeStatFrame> statFrames;
    public required List<UpgradePlayerStatFrame> playerStatFrames;
    public required Picture background, decoration;
    public required Label nameText, rarityText, descriptionText;
    public required KitButton equipButton, unequipButton, upgradeButton;

    /// <summary>How high the window is for so many bonuses.</summary>
    public required Func<int, float> heightFor;

    /// <summary>Plays over the card when it gains a level.</summary>
    public Animator? animator, upgradeParticle;
    public int startPrice = PetTable.LevelShopGems, priceIncrease = PetTable.LevelShopGemsRise;

    /// <summary>
    /// Stays set after the window closes, so use IsShowing to learn whether the window is open.
    /// </summary>
    public SkillCard? CurrentSkillCard { get; private set; }
    public bool IsShowing => panel.IsOpen;
    /// <summary>
    /// 0 when no card has been shown yet.
    /// </summary>
    public int GetNeedCards() => CurrentSkillCard?.GetNeedCardCount() ?? 0;

    protected override void OnCreate()
    {
        equipButton.Clicked += OnEquipButtonClick;
        unequipButton.Clicked += OnUnequipButtonClick;
        upgradeButton.Clicked += UpgradeSkillLevel;
    }

    public void ShowInfo(SkillCard card)
    {
        // The height counts only bonuses that have a row: five bonuses with four rows give the
        // height for four.
        panel.Body.Size = panel.Body.Size with { Y = heightFor(Math.Min(card.Skill.statsForPlayerBonus.Length, playerStatFrames.Count)) };
        panel.Open();
        CurrentSkillCard = card;
        previewSkillCard.Initialize(card);
        var skill = card.Skill;
        var colour = skill.rarity.rarityColor;
        background.Colour = Colour.Lerp(colour, DrawSkillCard.Black, 0.35f);
        decoration.Colour = Colour.Lerp(colour, DrawSkillCard.Black, 0.3f);
        rarityText.Colour = Colour.Lerp(colour, Colour.White, 0.35f);
        descriptionText.Colour = Colour.Lerp(colour, Colour.White, 0.75f);
        nameText.Text = skill.skillName;
        rarityText.Text = skill.rarity.rarityName;
        descriptionText.Text = skill.skillDescription;
        equipButton.Visible = !card.IsEquipped;
        unequipButton.Visible = card.IsEquipped;
        upgradeButton.Visible = card.CanLevelUp;
        ShowStats(card);
        ShowPlayerBonuses(card);
    }

    private void ShowStats(SkillCard card)
    {
        // Read once, so the arrows and the next-level values agree for all rows.
        var canLevelUp = card.CanLevelUp;
        foreach (var row in statFrames)
        {
            // The rows are fixed and the cards differ, so a row whose stat the card lacks is
            // hidden and left unfilled.
            var isKnown = Array.Exists(card.Skill.stats, s => s.stat == row.Stat);
            row.Object.SetActive(isKnown);
            if (!isKnown) continue;
            row.ShowUpgradeInfo(canLevelUp);
            // Not animated, because the row's last number may belong to another card and a count
            // from it would mean nothing.
            row.SetStatValue(card.GetStatValueAtLevel(row.Stat!, card.Level), animate: false);
            // With no upgrade possible this is the present value again, and ShowUpgradeInfo has
            // hidden it.
            row.SetNextLevelStat(card.GetStatValueAtLevel(row.Stat!, canLevelUp ? card.Level + 1 : card.Level));
        }
    }

    /// <summary>The marks are for show: a worn card gives all its bonuses from its first level on.</summary>
    private void ShowPlayerBonuses(SkillCard card)
    {
        var rarity = SkillHandler.Instance?.RarityIndex(card.Skill) ?? 0;
        // Below the top level this makes the test "10 times i, up to the card's level": at level 9
        // only the first bonus is marked open, at level 10 the second as well. At the top level
        // the comparison is strict, so a bonus due exactly there stays marked as locked.
        var reached = card.IsMaxLevel ? card.Level : card.Level + 1;
        for (var i = 0; i < playerStatFrames.Count; i++)
        {
            var isThere = i < card.Skill.statsForPlayerBonus.Length;
            playerStatFrames[i].Object.SetActive(isThere);
            if (isThere) playerStatFrames[i].SetPlayerStat(card.Skill.statsForPlayerBonus[i].GetStatDescription(rarity), LevelsPerBonus * i < reached);
        }
    }

    public void UpgradeSkillLevel()
    {
        // LevelUp does the work inside this test; when it returns false, nothing is repainted,
        // played or saved.
        if (CurrentSkillCard is not { } card || !card.LevelUp()) return;
        SkillHandler.UpgradeFeedback();
        // Must follow LevelUp, as it reads level, stats and button states from the card.
        ShowInfo(card);
        animator?.SetTrigger("Upgrade");
        SkillHandler.Instance?.RefreshSkillCards();
        SaveManager.Instance?.SaveGame();
        // Only worn cards count towards the power, so others need no refresh.
        if (card.IsEquipped) PowerHandler.Instance?.RefreshTotalPowerWithChange();
        upgradeParticle?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    /// <summary>Takes the same copies as the free upgrade, so no button offers it.</summary>
    public void UpgradeSkillLevelWShopGem()
    {
        if (CurrentSkillCard is not { CanLevelUp: true }) return;
        // One count for all cards, so an upgrade bought for one pet raises the price for the next.
        // The first costs startPrice, the third startPrice plus twice priceIncrease.
        var bought = SavePrefs.GetInt(UpgradesForShopGemsKey);
        NoCrystalPanel.Buy(startPrice + priceIncrease * bought, "pet_upgrade", () =>
        {
            // Uses the count read before the purchase, the same one the price was made from.
            SavePrefs.SetInt(UpgradesForShopGemsKey, bought + 1);
            UpgradeSkillLevel();
        });
    }

    /// <summary>
    /// With all slots taken, EquipSkill only starts the choice of a slot; the window closes either
    /// way, so the player gets to the slots.
    /// </summary>
    public void OnEquipButtonClick()
    {
        if (CurrentSkillCard is { } card) SkillHandler.Instance?.EquipSkill(card);
        HideInfo(playFeedback: false);
    }

    public void OnUnequipButtonClick()
    {
        if (CurrentSkillCard is { } card) SkillHandler.Instance?.UnequipSkill(card, refreshPower: true, playFeedback: true);
        // Silent, because UnequipSkill has already played its own sound.
        HideInfo(playFeedback: false);
    }

    public void HideInfo(bool playFeedback = true)
    {
        if (playFeedback) SkillHandler.ClickFeedback();
        panel.Close();
    }
}
