namespace Korvane.Game.Skills;

/// <summary>A pet's card in the grid of the collection.</summary>
public class SkillCard : Component
{
    public required PreviewSkillCard skillCard;
    public required UiNode lockedCard;

    /// <summary>The pet's outline on the back of a card that was never drawn.</summary>
    public Picture? lockedIcon;
    public Animator? animator;

    /// <summary>Plays when the card gains a level.</summary>
    public Animator? upgradeParticle;

    public Pet Pet { get; private set; } = null!; // set by the handler that creates the card

    public Skill Skill => Pet.Skill;
    public int Level => Pet.Level;
    public int CardCount => Pet.Copies;
    public bool IsEquipped => Pet.IsWorn;
    public bool IsUnlocked => Pet.IsOwned;
    public bool IsMaxLevel => Pet.IsMaxLevel;
    public bool CanLevelUp => Pet.CanLevelUp;

    public void Initialize(Pet pet)
    {
        Pet = pet;
        UpdateUI();
    }

    public void Initialize(Skill skill, int level, int cardCount)
    {
        if (Owned.Pets.Find(skill) is not { } pet) return;
        pet.Set(level, cardCount);
        Initialize(pet);
    }

    public static int GetMaxLevel() => Owned.Pets.Settings.GetSkillCardMaxLevel();
    public int GetNeedCardCount() => Pet.CopiesNeeded;

    public bool LevelUp()
    {
        if (!Pet.LevelUp()) return false;
        upgradeParticle?.SetTrigger(AnimatorHashHolder.PopHash);
        UpdateUI();
        return true;
    }

    /// <summary>One more copy, which also counts towards the draw level.</summary>
    public void CollectCard()
    {
        var raised = Owned.Pets.Collect(Pet);
        UpdateUI();
        SkillHandler.Instance?.ShowDrawLevel(raised);
    }

    public float GetStatValueAtLevel(Stat stat, int level) => Pet.ValueAt(stat, level);
    public float GetSkillPower() => Pet.Power;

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
