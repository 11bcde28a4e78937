namespace Korvane.Game.Skills;

public interface IAbility
{
    void StartAbility();
}

/// <summary>Base of the sixteen punch skills: turns the player's stats and the skill's data into the numbers it fights with.</summary>
public abstract class SkillBehaviour : Component, IAbility
{
    public SkillType typeSkill;
    public EffectType typeEffect;
    public int maskEnemy;

    public float Damage => 0f;
    public float SkillCount => 0f;
    public float Cooldown => 0f;

    public void RefreshCachedStats() { }

    /// <summary>Casts the skill.</summary>
    public virtual void StartAbility() => RefreshCachedStats();
    public virtual void ResetForNewRun() { }
    public static void ResetAllForNewRun() { }
}
