namespace Korvane.Game.Skills;

/// <summary>A card of the collection: what the player has of it, and its place in the grid.</summary>
public class SkillCard : Component
{
    private const int MaxLevelWithoutSettings = 50;

    public required PreviewSkillCard skillCard;
    public required UiNode lockedCard;

    /// <summary>The pet's outline on the back of a card that was never drawn.</summary>
    public Picture? lockedIcon;
    public Animator? animator;

    /// <summary>Plays when the card gains a level.</summary>
    public Animator? upgradeParticle;

    public Skill Skill { get; private set; } = null!; // set by the handler that creates the card
    public int Level { get; private set; } = 1;

    /// <summary>Copies towards the next level.</summary>
    public int CardCount { get; private set; }
    public bool IsEquipped { get; private set; }

    private static SkillSettings? Settings => SkillHandler.Instance?.SkillSettings;

    /// <summary>Drawn at least once.</summary>
    public bool IsUnlocked => CardCount > 0 || Level > 1;
    public bool IsMaxLevel => Level >= GetMaxLevel();
    public bool CanLevelUp => !IsMaxLevel && CardCount >= GetNeedCardCount();

    public void Initialize(Skill skill, int level, int cardCount)
    {
        Skill = skill;
        CardCount = Math.Max(0, cardCount);
        Level = Math.Clamp(level, 1, GetMaxLevel());
        UpdateUI();
    }

    public static int GetMaxLevel() => Settings?.GetSkillCardMaxLevel() ?? MaxLevelWithoutSettings;

    public int GetNeedCardCount() => Settings is { } settings ? settings.baseUpgradeCardCount + settings.upgradeCardCountPerLevel * Level : int.MaxValue;

    public bool LevelUp()
    {
        if (!CanLevelUp) return false;
        CardCount -= GetNeedCardCount();
        Level++;
        upgradeParticle?.SetTrigger(AnimatorHashHolder.PopHash);
        UpdateUI();
        return true;
    }

    /// <summary>One more copy, which also counts towards the draw level.</summary>
    public void CollectCard()
    {
        CardCount++;
        UpdateUI();
        SkillHandler.Instance?.CollectCard();
    }

    public void SetEquipped(bool isEquipped) => IsEquipped = isEquipped;

    public float GetStatValueAtLevel(Stat stat, int level) =>
        Array.Find(Skill.stats, s => s.stat == stat).GetStatValue(level, Settings);

    public float GetSkillPower()
    {
        var power = 0f;
        foreach (var modifier in Skill.stats) power += modifier.GetStatValue(Level, Settings) * (modifier.stat?.statPowerMultiplier ?? 0f);
        return power;
    }

    public void UpdateUI()
    {
        lockedCard.Visible = !IsUnlocked;
        skillCard.Object.SetActive(IsUnlocked);
        lockedIcon?.Sprite = Skill.skillIcon;
        skillCard.Initialize(this);
    }

    public void PopAnim() => animator?.SetTrigger("Pop");

    public void OnClick()
    {
        if (IsUnlocked) SkillHandler.Instance?.SelectSkillCard(this);
        else ToastMessages.instance?.LoadToast("Skill card is not collected yet!", toastType.yellow);
    }
}
