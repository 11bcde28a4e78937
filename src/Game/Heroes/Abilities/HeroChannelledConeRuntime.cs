/*
 * Hurts the enemies in a cone at regular ticks for a duration. Initialize fixes origin and
 * direction, so the cone does not follow a hero who moves or turns, and then calls Begin. The base
 * class calls GoOn each frame, which makes up the ticks that are due and tests enemies with
 * IsInCone.
 */
namespace Korvane.Game.Heroes;

/// <summary>One breath into a cone. It sits on the hero who breathes.</summary>
public class HeroChannelledConeRuntime : HeroBoundRuntime
{
    private Vector3 origin, direction;
    private float damageMultiplierPerTick, duration, tickInterval, range, angle, nextTickTime;

    public void Initialize(ICombatUnit source, Vector3 origin, Vector3 direction, float damageMultiplierPerTick, float duration, float tickInterval,
        float range, float angle)
    {
        this.origin = origin;
        var flat = direction.Flat();
        // A direction straight up or down has nothing left once flattened, so the Z axis stands in
        // for it.
        this.direction = flat.LengthSquared() > 0.0001f ? flat.NormalizedOrZero() : Vector3.UnitZ;
        this.damageMultiplierPerTick = Math.Max(0f, damageMultiplierPerTick);
        this.duration = Math.Max(0f, duration);
        // An interval of 0 would keep the loop in GoOn from ending.
        this.tickInterval = Math.Max(0.01f, tickInterval);
        this.range = Math.Max(0f, range);
        this.angle = Math.Clamp(angle, 0f, 360f);
        nextTickTime = 0f;
        Begin(source);
    }

    protected override bool GoOn()
    {
        // Ticks fall at 0 and also on the very end: 1 second at 0.25 gives 5 ticks, not 4.
        for (; ElapsedTime >= nextTickTime && nextTickTime <= duration; nextTickTime += tickInterval)
            foreach (var enemy in HeroCombatRegistry.ValidEnemies)
                if (IsInCone(enemy.Transform.Position))
                    HeroDamageService.ApplyHeroDamage(Source, enemy, damageMultiplierPerTick, HeroDamageType.ActiveSkill);
        return ElapsedTime < duration;
    }

    private bool IsInCone(Vector3 place)
    {
        var way = (place - origin).Flat();
        var length = way.Length();
        if (length > range) return false;
        // Half the angle lies on each side, so 90 degrees asks for a dot product of at least cos
        // 45, about 0.707. Someone right at the origin has no direction and counts as inside.
        return length <= 0.0001f || angle >= 360f || Vector3.Dot(way / length, direction) >= MathF.Cos(angle * 0.5f * Geometry.ToRadians);
    }
}
