namespace Korvane.Game.Heroes;

/// <summary>The cooldown of one of a hero's ability slots, on the clock of the game.</summary>
public class HeroAbilityRuntimeState(HeroAbilityBase? ability)
{
    public HeroAbilityBase? Ability { get; set; } = ability;
    public double CooldownEndTime { get; set; }

    /// <summary>Another ability is ready at once.</summary>
    public void SetAbility(HeroAbilityBase? ability)
    {
        if (Ability == ability) return;
        Ability = ability;
        CooldownEndTime = 0;
    }

    public bool IsReady(double time) => Ability is not null && time >= CooldownEndTime;
    public float GetRemainingCooldown(double time) => Ability is null ? 0f : (float)Math.Max(0, CooldownEndTime - time);
    public void StartCooldown(float duration, double time) => CooldownEndTime = time + Math.Max(0f, duration);
    public void Reset() => CooldownEndTime = 0;
}
