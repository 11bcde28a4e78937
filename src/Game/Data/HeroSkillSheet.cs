/*
 * Turns a few base numbers per skill into both the ability object used in battle and the page the
 * player reads. Each factory method bundles a name, an icon, base Numbers, a lambda that builds
 * the ability and a set of star upgrades into one HeroSkill. At folds the upgrades reached so far
 * into the numbers, and Make and Describe both start from that result, so page and battle agree. A
 * value that a star shall change must therefore travel through Numbers; one that the lambda
 * captures from the factory's arguments stays the same at every star. Projectile looks and flights
 * are shared static objects at the end of the class.
 */
using System.Globalization;

namespace Korvane.Game.Data;

/// <summary>
/// The skills that heroes are put together of. What the player reads and what the battle does are made of the same numbers,
/// and a star adds to both.
/// </summary>
internal static class HeroSkillSheet
{
    /// <param name="Power">A part of the hero's damage, or the strength of the effect.</param>
    /// <param name="Count">Shots, hits or bounces.</param>
    internal readonly record struct Numbers(float Power, float Cooldown = 0f, float Duration = 0f, int Count = 0);

    /// <summary>
    /// Value is a fraction for percentage types but a whole count for Custom. Text replaces the
    /// generated sentence, and Custom needs it, since a count of 1 would otherwise read as "100%
    /// stronger".
    /// </summary>
    internal sealed record Upgrade(int Star, HeroSkillUpgradeType Type, float Value, string? Text = null)
    {
        /// <summary>
        /// Returns a changed copy, so the base numbers of the skill stay untouched. DamagePercent
        /// and EffectValue both land in the last arm and scale Power. Percentages compound: 0.1,
        /// 0.15 and 0.2 together give 1.1 * 1.15 * 1.2 = 1.518, not 1.45.
        /// </summary>
        public Numbers Apply(Numbers n) => Type switch
        {
            HeroSkillUpgradeType.CooldownReduction => n with { Cooldown = n.Cooldown * (1f - Value) },
            HeroSkillUpgradeType.Duration => n with { Duration = n.Duration * (1f + Value) },
            HeroSkillUpgradeType.Custom => n with { Count = n.Count + (int)Value },
            _ => n with { Power = n.Power * (1f + Value) },
        };

        /// <summary>
        /// Rounded before the cast, because a float product just below a whole number would
        /// otherwise lose a point.
        /// </summary>
        private int Percent => (int)MathF.Round(Value * 100f);

        /// <summary>
        /// The last arm serves EffectValue, whose power is a strength and not damage.
        /// </summary>
        public string Description => Text ?? Type switch
        {
            HeroSkillUpgradeType.DamagePercent => $"+{Percent}% damage",
            HeroSkillUpgradeType.CooldownReduction => $"Ready {Percent}% sooner",
            HeroSkillUpgradeType.Duration => $"Lasts {Percent}% longer",
            _ => $"{Percent}% stronger",
        };
    }

    /// <param name="Deals">Whether its power is damage.</param>
    internal sealed record HeroSkill(string Name, string Icon, string Text, bool Deals, Numbers Numbers, Func<Numbers, HeroAbilityBase> Build,
        params Upgrade[] Upgrades)
    {
        /// <summary>
        /// Runs the build lambda anew on each call, so every fighter gets an ability object of its
        /// own.
        /// </summary>
        public HeroAbilityBase Make(int star) => Build(At(star));

        /// <summary>What no number of the page tells, in plain words below the joke.</summary>
        public Func<Numbers, string>? Effect { get; init; }

        /// <summary>
        /// Upgrades up to and including this star count, and star 0 leaves the base numbers, as no
        /// upgrade here asks for less than 1. The order of the array does not matter: each field is
        /// either only multiplied or only added to.
        /// </summary>
        private Numbers At(int star) => Upgrades.Where(u => u.Star <= star).Aggregate(Numbers, (n, u) => u.Apply(n));

        /// <param name="rate">Of the hero's regular attack, which has no cooldown of its own.</param>
        public HeroSkillData Describe(int star, float heroDamage, float rate = 0f)
        {
            // Taken once, so that the effect line, the cooldown and the damage figure all speak of
            // the same star.
            var now = At(star);
            // A rate above zero replaces the cooldown, which is 0 in the numbers of a regular
            // attack. The damage figure is rounded for reading while the multiplier stays exact:
            // 22 damage at power 3 shows 66. The list of star upgrades holds them all, reached or
            // not.
            return new()
            {
                skillName = Name, icon = Icon, description = Effect is null ? Text : $"{Text}\n<color=#9BE05A>{Effect(now)}</color>",
                cooldown = rate > 0f ? rate : now.Cooldown,
                hasBaseDamageOrEffectValue = Deals, baseDamageOrEffectValue = MathF.Round(heroDamage * now.Power),
                usesHeroDamageMultiplier = Deals, heroDamageMultiplier = now.Power,
                starUpgrades = [.. Upgrades.Select(u => new HeroSkillStarUpgradeData { requiredStar = u.Star, upgradeType = u.Type, value = u.Value,
                    description = u.Description })],
            };
        }
    }

    // What stars add

    private static Upgrade[] Harder =>
        [new(1, HeroSkillUpgradeType.DamagePercent, 0.1f), new(3, HeroSkillUpgradeType.DamagePercent, 0.15f), new(5, HeroSkillUpgradeType.DamagePercent, 0.2f)];
    /// <summary>
    /// The Custom step adds 1 to Count, so it suits skills whose lambda reads n.Count; elsewhere
    /// the text would promise something that never happens.
    /// </summary>
    private static Upgrade[] More(string text) =>
        [new(1, HeroSkillUpgradeType.DamagePercent, 0.1f), new(3, HeroSkillUpgradeType.Custom, 1f, text), new(5, HeroSkillUpgradeType.DamagePercent, 0.2f)];
    /// <summary>
    /// With power 3 and a cooldown of 7 s, star 1 gives 3.45, star 2 brings the cooldown to 6.3 s,
    /// and star 4 raises the power to 4.485.
    /// </summary>
    private static Upgrade[] Sooner =>
        [new(1, HeroSkillUpgradeType.DamagePercent, 0.15f), new(2, HeroSkillUpgradeType.CooldownReduction, 0.1f),
        new(4, HeroSkillUpgradeType.DamagePercent, 0.3f)];
    /// <summary>
    /// The same as Sooner up to star 3, but star 4 adds to Count in place of the last damage step.
    /// The skill must read n.Count.
    /// </summary>
    private static Upgrade[] SoonerAndMore(string text) =>
        [new(1, HeroSkillUpgradeType.DamagePercent, 0.15f), new(2, HeroSkillUpgradeType.CooldownReduction, 0.1f),
        new(4, HeroSkillUpgradeType.Custom, 1f, text)];
    /// <summary>
    /// For effects that last. A strength of 0.5 for 4 s every 10 s becomes 5 s at star 2, every 9 s
    /// at star 3, and 0.625 at star 5.
    /// </summary>
    private static Upgrade[] Longer =>
        [new(2, HeroSkillUpgradeType.Duration, 0.25f), new(3, HeroSkillUpgradeType.CooldownReduction, 0.1f), new(5, HeroSkillUpgradeType.EffectValue, 0.25f)];

    // Regular attacks

    internal static HeroSkill Cut(string name, string text, float power, uint tint) =>
        new(name, "skill-blade", text, true, new(power), n => new MeleeSingleAttackAbility { DamageMultiplier = n.Power, Tint = tint }, Harder);

    /// <summary>
    /// Range is the same for every swing and the angle comes from the caller; stars change the
    /// power alone.
    /// </summary>
    internal static HeroSkill Swing(string name, string text, float power, float angle, uint tint) =>
        new(name, "skill-swing", text, true, new(power),
        n => new MeleeAreaAttackAbility { DamageMultiplier = n.Power, Range = 2.6f, Angle = angle, Tint = tint }, Harder);

    /// <summary>
    /// Look and flight are separate arguments, so one look can fly straight for one hero and home
    /// in for another.
    /// </summary>
    internal static HeroSkill Shot(string name, string text, float power, HeroProjectileTemplate look, HeroProjectileConfig flight, uint tint) =>
        new(name, "skill-shot", text, true, new(power),
        n => new ProjectileAttackAbility { DamageMultiplier = n.Power, ProjectileTemplate = look, ProjectileConfig = flight, Tint = tint }, Harder);

    /// <summary>
    /// The count goes through Numbers so that star 3 can raise it, from 3 to 4 for instance. Power
    /// is per projectile, and the spread angle stays as given when one is added.
    /// </summary>
    internal static HeroSkill Scatter(string name, string text, float power, int count, float angle, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-scatter", text, true, new(power, Count: count),
        n => new SpreadProjectileAttackAbility { DamageMultiplier = n.Power, ProjectileCount = n.Count, SpreadAngle = angle, ProjectileTemplate = look,
            ProjectileConfig = Swift, Tint = tint }, More("One more of them"));

    // Active skills

    internal static HeroSkill Smash(string name, string text, float power, float cooldown, uint tint) =>
        new(name, "skill-smash", text, true, new(power, cooldown),
        n => new HeavyMeleeAbility { DamageMultiplier = n.Power, Cooldown = n.Cooldown, MaxRange = 2.8f, Tint = tint }, Sooner);

    /// <summary>
    /// The upgrade text speaks of an arrow, so the look passed in should be one. Spread and
    /// penetrations are fixed for all volleys.
    /// </summary>
    internal static HeroSkill Volley(string name, string text, float power, int count, float cooldown, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-volley", text, true, new(power, cooldown, Count: count),
        n => new PiercingVolleyAbility { DamageMultiplier = n.Power, ProjectileCount = n.Count, SpreadAngle = 18f, MaxPenetrations = 4, Cooldown = n.Cooldown,
            ProjectileTemplate = look, ProjectileConfig = Swift, Tint = tint }, SoonerAndMore("One more arrow"));

    /// <summary>
    /// The impact radius is captured from the argument and does not grow with stars; power and
    /// cooldown do change.
    /// </summary>
    internal static HeroSkill Slam(string name, string text, float power, float radius, float cooldown, uint tint) =>
        new(name, "skill-slam", text, true, new(power, cooldown),
        n => new JumpSlamAbility { DamageMultiplier = n.Power, ImpactRadius = radius, UseTargetPosition = true, MaxTargetDistance = 4f,
            Cooldown = n.Cooldown, Tint = tint }, Sooner);

    /// <summary>
    /// Count means bounces here. With 3 bounces and 9 s, star 2 shortens the wait to 8.1 s and star
    /// 4 makes it 4 bounces.
    /// </summary>
    internal static HeroSkill Hopper(string name, string text, float power, int count, float cooldown, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-bomb", text, true, new(power, cooldown, Count: count),
        n => new BouncingExplosiveAbility { DamageMultiplier = n.Power, ExplosionRadius = 1.9f, BounceCount = n.Count, BounceDistance = 2f,
            Cooldown = n.Cooldown, ProjectileTemplate = look, ProjectileConfig = Lobbed, Tint = tint }, SoonerAndMore("Bounces once more"));

    /// <summary>
    /// A single explosion, so it takes Sooner, which leaves Count alone. The radius is fixed by the
    /// caller.
    /// </summary>
    internal static HeroSkill Burst(string name, string text, float power, float radius, float cooldown, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-burst", text, true, new(power, cooldown),
        n => new ExplosiveProjectileAbility { DamageMultiplier = n.Power, ExplosionRadius = radius, Cooldown = n.Cooldown, ProjectileTemplate = look,
            ProjectileConfig = Lobbed, Tint = tint }, Sooner);

    /// <summary>
    /// Chooses its own look, unlike the other projectile skills. The Size of AirBlade is a constant
    /// and not derived from the width given here, so a much wider slash needs a look at both.
    /// </summary>
    internal static HeroSkill Slash(string name, string text, float power, float width, float distance, float cooldown, uint tint) =>
        new(name, "skill-slash", text, true, new(power, cooldown),
        n => new PiercingSlashAbility { DamageMultiplier = n.Power, Width = width, MaxTravelDistance = distance, Cooldown = n.Cooldown,
            ProjectileTemplate = AirBlade, ProjectileConfig = Swift, Tint = tint }, Sooner);

    /// <summary>
    /// Uses the Wide flight, the one config here that sets a HitRadius of its own.
    /// </summary>
    internal static HeroSkill Return(string name, string text, float power, float distance, float cooldown, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-return", text, true, new(power, cooldown),
        n => new BoomerangProjectileAbility { DamageMultiplier = n.Power, TravelDistance = distance, Cooldown = n.Cooldown, ProjectileTemplate = look,
            ProjectileConfig = Wide, Tint = tint }, Sooner);

    /// <summary>
    /// Needs no projectile look; range and width are fixed by the caller, whatever the star.
    /// </summary>
    internal static HeroSkill Beam(string name, string text, float power, float range, float width, float cooldown, uint tint) =>
        new(name, "skill-beam", text, true, new(power, cooldown),
        n => new LineBeamAbility { DamageMultiplier = n.Power, Range = range, Width = width, Cooldown = n.Cooldown, Tint = tint }, Sooner);

    /// <summary>
    /// Takes no target settings, just a radius. As with Slam, stars leave that radius alone.
    /// </summary>
    internal static HeroSkill Quake(string name, string text, float power, float radius, float cooldown, uint tint) =>
        new(name, "skill-quake", text, true, new(power, cooldown),
        n => new AreaDamageAbility { DamageMultiplier = n.Power, Radius = radius, Cooldown = n.Cooldown, Tint = tint }, Sooner);

    /// <summary>
    /// The warning is made from the same radius and delay as the blow, and the strike effect from
    /// the same radius. Keep them together, or players will dodge a place or a moment that differs
    /// from the real one.
    /// </summary>
    internal static HeroSkill Barrage(string name, string text, float power, float radius, float delay, float cooldown, uint tint) =>
        new(name, "skill-barrage", text, true, new(power, cooldown),
        n => new DelayedAreaDamageAbility
        {
            DamageMultiplier = n.Power, Radius = radius, Delay = delay, Cooldown = n.Cooldown, Tint = tint,
            WarningVfxTemplate = HeroEffects.Warning(tint, radius, delay), ImpactVfxTemplate = HeroEffects.Strike(tint, radius),
        }, Sooner);

    /// <summary>
    /// Power is damage per tick, not of the whole breath, and the page shows it that way: 45 damage
    /// at 0.5 is 22.5, which MathF.Round takes to the even 22. A duration of 2.1 s holds six
    /// intervals of 0.35 s, so changing either one changes the total damage.
    /// </summary>
    internal static HeroSkill Breath(string name, string text, float power, float range, float duration, float cooldown, uint tint) =>
        new(name, "skill-breath", text, true, new(power, cooldown, duration),
        n => new ChannelledConeAbility { DamageMultiplierPerTick = n.Power, Range = range, Angle = 65f, Duration = n.Duration, TickInterval = 0.35f,
            Cooldown = n.Cooldown, Tint = tint }, Sooner);

    /// <summary>
    /// The 1.3 appears twice, as the radius that is hit and as the size of the effect, and both
    /// must change together. The duration is fixed, so the extra strike of star 4 falls within the
    /// same 2.2 s.
    /// </summary>
    internal static HeroSkill Rain(string name, string text, float power, int count, float radius, float cooldown, uint tint) =>
        new(name, "skill-rain", text, true, new(power, cooldown, Count: count),
        n => new AreaRainAbility { DamageMultiplier = n.Power, StrikeCount = n.Count, Radius = radius, StrikeRadius = 1.3f, Duration = 2.2f,
            Cooldown = n.Cooldown, Tint = tint, ImpactVfxTemplate = HeroEffects.Strike(tint, 1.3f) }, SoonerAndMore("One more star"));

    /// <summary>
    /// Count means jumps. The upgrade at star 4 turns 6 into 7, with the power of the skill
    /// unchanged by that step.
    /// </summary>
    internal static HeroSkill Chain(string name, string text, float power, int count, float cooldown, HeroProjectileTemplate look, uint tint) =>
        new(name, "skill-chain", text, true, new(power, cooldown, Count: count),
        n => new ChainProjectileAbility { DamageMultiplier = n.Power, BounceCount = n.Count, TravelSpeed = 16f, ReturnToOwner = false, Cooldown = n.Cooldown,
            ProjectileTemplate = look, ProjectileConfig = Tracking, Tint = tint }, SoonerAndMore("Jumps once more"));

    /// <summary>
    /// Numbers has room for one power, so the damage per tick is scaled by how far stars have
    /// raised the impact: 1.2 becomes 1.38 at star 1, a factor of 1.15, and 0.32 per tick becomes
    /// 0.368. The base power must not be zero, as it is the divisor. The page's damage figure
    /// covers the impact and not the ticks.
    /// </summary>
    internal static HeroSkill Zone(string name, string text, float power, float perTick, float duration, float radius, float cooldown,
        HeroProjectileTemplate look, uint tint) => new(name, "skill-zone", text, true, new(power, cooldown, duration),
        n => new ProjectileImpactZoneAbility
        {
            ImpactDamageMultiplier = n.Power, ExplosionRadius = radius, ZoneRadius = radius,
            ZoneDuration = n.Duration, ZoneDamageMultiplierPerTick = perTick * n.Power / power,
            Cooldown = n.Cooldown, ProjectileTemplate = look, ProjectileConfig = Lobbed, Tint = tint,
        }, Sooner);

    // Passive skills

    private static string Lasting(Numbers n) => $" for {n.Duration.ToString("0.#", CultureInfo.InvariantCulture)} s";

    /// <summary>
    /// Keeps one decimal where it is needed, so 0.115 reads "11.5%" and 0.5 reads "50%". A negative
    /// part keeps its minus sign. The invariant culture gives a decimal point on every device.
    /// </summary>
    private static string Percent(float part) => (part * 100f).ToString("0.#", CultureInfo.InvariantCulture) + "%";
    /// <summary>
    /// Anything but Self reads as all heroes, so another target type would need its own words here.
    /// </summary>
    private static string Whom(HeroTargetType whom) => whom == HeroTargetType.Self ? "" : "All heroes: ";

    /// <summary>
    /// The part is the share of damage taken away. Star 5 multiplies it by 1.25, so a base of 0.8
    /// would already block everything.
    /// </summary>
    internal static HeroSkill Guard(string name, string text, float part, float duration, float cooldown, HeroTargetType whom, uint tint) =>
        new(name, "skill-guard", text, false, new(part, cooldown, duration),
        n => new DamageReductionAbility { ReductionValue = n.Power, Duration = n.Duration, Cooldown = n.Cooldown, TargetType = whom, Tint = tint }, Longer)
        {
            // Receives the numbers after upgrades, so the line follows the stars: a part of 0.5
            // for 4 s reads "50% less damage for 4 s", and "for 5 s" from star 2.
            Effect = n => $"{Whom(whom)}{Percent(n.Power)} less damage{Lasting(n)}",
        };

    /// <summary>
    /// The part is the share of a hit that goes back. A base of 0.8 reaches 1, the full hit, at
    /// star 5.
    /// </summary>
    internal static HeroSkill Thorns(string name, string text, float part, float duration, float cooldown, HeroTargetType whom, uint tint) =>
        new(name, "skill-thorns", text, false, new(part, cooldown, duration),
        n => new DamageReflectAbility { ReflectPercentage = n.Power, Duration = n.Duration, Cooldown = n.Cooldown, TargetType = whom, Tint = tint }, Longer)
        {
            // For a whole team at 0.35 and 4 s it reads "All heroes: 35% of each hit thrown back
            // for 4 s".
            Effect = n => $"{Whom(whom)}{Percent(n.Power)} of each hit thrown back{Lasting(n)}",
        };

    /// <summary>
    /// Healing has no duration, so Longer would promise a gain that changes nothing; it brings its
    /// own list. A part of 0.1 becomes 0.115 at star 2 and about 0.144 at star 5.
    /// </summary>
    internal static HeroSkill Mend(string name, string text, float part, float cooldown, uint tint) =>
        new(name, "skill-mend", text, false, new(part, cooldown),
        n => new HealAbility { HealValue = n.Power, Cooldown = n.Cooldown, Tint = tint }, new(2, HeroSkillUpgradeType.EffectValue, 0.15f),
            new(3, HeroSkillUpgradeType.CooldownReduction, 0.1f), new(5, HeroSkillUpgradeType.EffectValue, 0.25f))
        {
            // Shows the healing after stars, without a time, since Duration is left at 0.
            Effect = n => $"Heals all heroes by {Percent(n.Power)}",
        };

    /// <param name="points">Percent points of critical chance.</param>
    internal static HeroSkill Sharpen(string name, string text, float points, float duration, float cooldown, HeroTargetType whom, uint tint) =>
        new(name, "skill-sharpen", text, false, new(points, cooldown, duration),
        n => new StatBuffAbility { StatID = HeroStatIds.CritChance, Value = n.Power, IsPercentage = false, Duration = n.Duration, Cooldown = n.Cooldown,
            TargetType = whom, Tint = tint }, Longer)
        {
            // The power is in whole points, and Percent multiplies by 100, so the 0.01 cancels
            // that: 15 reads "+15% critical chance".
            Effect = n => $"{Whom(whom)}+{Percent(n.Power * 0.01f)} critical chance{Lasting(n)}",
        };

    /// <param name="more">Added to what a critical hit multiplies the damage with.</param>
    internal static HeroSkill Focus(string name, string text, float more, float duration, float cooldown, uint tint) =>
        new(name, "skill-focus", text, false, new(more, cooldown, duration),
        n => new StatBuffAbility { StatID = HeroStatIds.CritDamage, Value = n.Power, IsPercentage = false, Duration = n.Duration, Cooldown = n.Cooldown,
            TargetType = HeroTargetType.Self, Tint = tint }, Longer)
        {
            // Here the power is a plain addition to the multiplier, not points, so 0.8 reads
            // "+80%" without the 0.01 that critical chance needs.
            Effect = n => $"+{Percent(n.Power)} critical damage{Lasting(n)}",
        };

    /// <summary>
    /// Sets neither stat nor target and relies on the defaults of StatBuffAbility. The line below
    /// speaks of damage and all heroes, so it has to be checked whenever those defaults change.
    /// </summary>
    internal static HeroSkill Rally(string name, string text, float part, float duration, float cooldown, uint tint) =>
        new(name, "skill-rally", text, false, new(part, cooldown, duration),
        n => new StatBuffAbility { Value = n.Power, Duration = n.Duration, Cooldown = n.Cooldown, Tint = tint }, Longer)
        {
            // A part of 0.2 for 5 s reads "All heroes: +20% damage for 5 s".
            Effect = n => $"All heroes: +{Percent(n.Power)} damage{Lasting(n)}",
        };

    /// <summary>
    /// The part must be negative, as it is passed on unchanged as the value of the debuff. Star 5
    /// multiplies it by 1.25, so -0.3 becomes -0.375 and the effect still grows. The stat is left
    /// to the ability's default.
    /// </summary>
    internal static HeroSkill Weaken(string name, string text, float part, float duration, float cooldown, uint tint) =>
        new(name, "skill-weaken", text, false, new(part, cooldown, duration),
        n => new StatDebuffAbility { Value = n.Power, Duration = n.Duration, Cooldown = n.Cooldown, TargetType = HeroTargetType.NearbyEnemies,
            Radius = 6f, Tint = tint }, Longer)
        {
            // No sign is written, because the negative number brings its own: -0.22 reads "-22%
            // damage".
            Effect = n => $"Enemies nearby: {Percent(n.Power)} damage{Lasting(n)}",
        };

    /// <summary>
    /// The unit of the value depends on the stat: points for critical chance, such as 20, and a
    /// fraction for others, such as 0.3. IsPercentage tells the ability which one it gets. The
    /// radius 3.2 is repeated for the drawn zone and must match it.
    /// </summary>
    internal static HeroSkill Banner(string name, string text, string stat, float value, float duration, float cooldown, uint tint) =>
        new(name, "skill-banner", text, false, new(value, cooldown, duration),
        n => new BuffZoneAbility { StatID = stat, Value = n.Power, IsPercentage = stat != HeroStatIds.CritChance, Radius = 3.2f, Duration = n.Duration,
            Cooldown = n.Cooldown, Tint = tint, ZoneVfxTemplate = HeroEffects.Zone(tint, 3.2f) }, Longer)
        {
            // Any stat other than critical chance is called damage, so a banner for a third stat
            // needs a branch of its own.
            Effect = n => stat == HeroStatIds.CritChance ? $"Inside: +{Percent(n.Power * 0.01f)} critical chance{Lasting(n)}"
                : $"Inside: +{Percent(n.Power)} damage{Lasting(n)}",
        };

    // How shots fly, and how they look. A shooter keeps a pool for each look.

    internal static readonly HeroProjectileConfig
        Tracking = new() { Speed = 11f }, Swift = new() { Speed = 15f, Homing = false }, Lobbed = new() { Speed = 9f, Homing = false },
        Wide = new() { Speed = 11f, HitRadius = 0.6f, Homing = false };

    /// <summary>
    /// Fades to the same tint at zero opacity, so the sparks vanish without shifting colour. Each
    /// call makes a new array, so no two looks share a spec.
    /// </summary>
    private static ParticleSpec[] Sparkle(uint tint) =>
        [new() { Sprite = SparkNames.Dot, Rate = 30f, Loops = true, Life = (0.15f, 0.35f), Speed = (0f, 0.5f), Size = (0.1f, 0.24f), Radius = 0.06f,
        Start = tint, End = Colour.Hex(tint, 0f), IsGlow = false, Most = 12 }];

    /// <summary>
    /// Each look is one object, shared by all skills that name it, so a change here shows in every
    /// one of them. Seed, Bomb and Vial, the looks used with the Lobbed flight, are those with a
    /// HopHeight.
    /// </summary>
    internal static readonly HeroProjectileTemplate
        Arrow = new() { Mesh = HeroShotNames.Arrow, RibbonRadius = 0.05f, Tint = 0xFFB36A },
        Seed = new() { Mesh = HeroShotNames.Seed, Trail = Sparkle(0xA8FF7A), HopHeight = 1.2f },
        Nut = new() { Mesh = MeshNames.Bullet, Tint = 0xFFC83A, Size = 1.2f },
        Bomb = new() { Mesh = HeroShotNames.FireBomb, Trail = Sparkle(0xFFC23A), Spin = 300f, HopHeight = 1.1f },
        Dart = new() { Mesh = HeroShotNames.Dart, RibbonRadius = 0.04f, Tint = 0xFFC21E },
        Whirler = new() { Mesh = HeroShotNames.Boomerang, Size = 1.3f, Spin = 1100f, Trail = Sparkle(0xFFC21E) },
        Slug = new() { Mesh = MeshNames.Bullet, Tint = 0xFF8A2E, Size = 1.9f, RibbonRadius = 0.07f },
        AirBlade = new() { Mesh = HeroShotNames.Slash, Size = 2f, Trail = Sparkle(0xCFF0FF) },
        StarShot = new() { Mesh = HeroShotNames.Star, Trail = Sparkle(0xFFE66A) },
        BoltShot = new() { Mesh = HeroShotNames.Bolt, RibbonRadius = 0.08f, Tint = 0xFFE63A, Trail = Sparkle(0xFFF6B0) },
        Vial = new() { Mesh = HeroShotNames.Flask, Spin = 500f, HopHeight = 1.3f, Trail = Sparkle(0xA4FF4A) };
}
