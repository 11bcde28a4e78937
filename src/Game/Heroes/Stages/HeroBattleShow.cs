/*
 * Turns the events of a battle into effects, numbers, sounds and camera moves. While enabled,
 * HeroBattleShow listens to the battle and to the static events of damage and landing projectiles;
 * each PartyChanged makes it listen to the new heroes as well. A hero's AbilityStarted then leads
 * to his skill's name, AbilityStruck to its sound and shape, and Landed to the blast on the
 * ground. Most shapes come from templates kept per ability in _effects. HeroBeam stands apart:
 * Fire builds a beam that fades and destroys itself.
 */
namespace Korvane.Game.Heroes;

/// <summary>
/// Makes the battle readable: each ability has a shape of its own in the colour of its hero, hits show their numbers, and the skills
/// are called by their names.
/// </summary>
public class HeroBattleShow : Component
{
    private const float Chest = 1.1f, BetweenHitSounds = 0.09f;

    /// <summary>Degrees from where it stands over the field.</summary>
    private const float SunInFaces = 70f;

    public required HeroBattle battle;

    /// <summary>Names of skills rise here.</summary>
    public required FloatingText calls;

    /// <summary>An effect for each ability is made once.</summary>
    private readonly Dictionary<HeroAbilityBase, HeroEffectTemplate> _effects = [];
    private ParticleRing _hits = null!; // by OnCreate
    private double _nextHitSound;

    protected override void OnCreate() => _hits = new ParticleRing(new SceneObject("Hits").Transform, "Hit", EffectTable.Hit, 16);

    protected override void OnEnable()
    {
        battle.PartyChanged += Listen;
        battle.Started += ShowField;
        battle.Ended += ShowEnd;
        HeroDamageService.DamageDealt += OnDamage;
        HeroProjectile.Landed += OnLanded;
    }

    /// <summary>
    /// DamageDealt and Landed are static and outlive this scene. Left subscribed, the show of an
    /// old battle would still answer the hits of the next.
    /// </summary>
    protected override void OnDisable()
    {
        battle.PartyChanged -= Listen;
        battle.Started -= ShowField;
        battle.Ended -= ShowEnd;
        HeroDamageService.DamageDealt -= OnDamage;
        HeroProjectile.Landed -= OnLanded;
    }

    /// <summary>At first the heroes' faces.</summary>
    protected override void Start() => Film(Cams.Cam3_RingCam, 0f);

    /// <summary>From the front, or the field. The evening sun comes along: it would leave their faces in the shade.</summary>
    internal static void Film(Cams view, float seconds)
    {
        RingCameraController.SwitchToRingCamera(view, seconds);
        if (Scene.Find<Lighting>() is not { } sun) return;
        var turn = view == Cams.Cam3_RingCam ? SunInFaces : 0f;
        // When the fight starts in a wide window, the sun turns from 70 to 0 degrees in 0.9
        // seconds of real time, whatever the game's speed. With 0 seconds it is set at once.
        if (seconds > 0f) Tween.Number(sun.Turn, turn, seconds, degrees => sun.Turn = degrees, sun).InRealTime();
        else sun.Turn = turn;
    }

    private static void ShowField()
    {
        // An upright window sees the fight from behind them: the way there would lead over their heads and through the trees.
        Film(Cams.Cam1_RingCam, UiSystem.IsWide ? 0.9f : 0f);
        InGameUI.instance?.StartDungeon(); // from now on the chosen speed counts
        GameSpeedController.Instance?.ApplySpeedPreference();
        AudioManager.Instance?.Play("bell");
        AudioManager.Instance?.PlayFightBackgroundMusic();
    }

    /// <summary>The winners celebrate.</summary>
    private void ShowEnd(bool isWon)
    {
        // Neither loop asks who won. On a win the battle has removed the last foe before it raises
        // Ended, so only heroes cheer; when the last hero has fallen, IsAlive leaves only the
        // foes.
        foreach (var hero in battle.Heroes)
            if (hero.IsAlive) hero.Get<HeroUnitShow>()!.animator.SetTrigger(HeroMotions.Cheer);
        foreach (var foe in battle.Foes) foe.Get<HeroUnitShow>()!.animator.SetTrigger(HeroMotions.Cheer);
        AudioManager.Instance?.Play(isWon ? "victory" : "knockout");
    }

    /// <summary>They turn to the player.</summary>
    protected override void Update()
    {
        if (battle.State != HeroBattle.Phase.Won || CamFollower.Instance?.cameraBrain is not { } camera) return;
        foreach (var hero in battle.Heroes)
            if (hero.IsAlive) hero.MovementController!.FaceTowards(camera.View.Position);
    }

    /// <summary>
    /// Needs no unsubscribing, because PlaceHeroes builds new heroes before each PartyChanged. Run
    /// twice for the same heroes, it would show each name and effect twice.
    /// </summary>
    private void Listen()
    {
        foreach (var hero in battle.Heroes)
        {
            hero.AbilityStarted += OnStarted;
            hero.AbilityStruck += OnStruck;
        }
    }

    private void OnStarted(HeroAbilityBase ability, HeroAbilityContext context)
    {
        // The leap belongs to the start, as the strike is the landing. It comes before the return
        // below, so a regular attack that is such a slam leaps too.
        if (ability is JumpSlamAbility { UseTargetPosition: true }) context.Owner.Get<HeroUnitShow>()?.Leap(context.CurrentTargetPosition);
        if (ability == context.CombatController.RegularAttack || context.CombatController.HeroData is not { } hero) return;
        var skill = ability == context.CombatController.ActiveSkill ? hero.activeSkill : hero.passiveSkill;
        // The tint goes 35 percent of the way to white, which brightens dark colours: a channel of
        // 0.2 becomes 0.2 + 0.35 * 0.8 = 0.48.
        if (skill is { skillName.Length: > 0 })
            calls.Show(skill.skillName, new Vector3(0f, 2.5f, 0f), Colour.Lerp(ability.Tint, Colour.White, 0.35f), TextSize.Body, context.OwnerTransform);
    }

    /// <summary>
    /// The first case that fits decides, so a type that derives from another one listed has to
    /// stand above it. An ability that fits none is silent.
    /// </summary>
    private static void Sound(HeroAbilityBase ability)
    {
        if (AudioManager.Instance is not { } audio) return;
        switch (ability)
        {
            case HeavyMeleeAbility: audio.PlayBossPunch(); break;
            case AreaDamageAbility or JumpSlamAbility: audio.NormalExplosion(); break;
            case LineBeamAbility or ChainProjectileAbility: audio.LightningHit(); break;
            case ChannelledConeAbility: audio.Play("firePunch"); break;
            case PiercingVolleyAbility or PiercingSlashAbility or BoomerangProjectileAbility: audio.KnifeVolley(); break;
            case HealAbility: audio.Play("powerup2"); break;
            case StatDebuffAbility: audio.Play("freezeEffect"); break;
            case HeroSupportAbility or BuffZoneAbility: audio.Play("powerup1"); break;
            case ProjectileAttackAbility or SpreadProjectileAttackAbility: audio.PetAttack(); break;
        }
    }

    private void OnStruck(HeroAbilityBase ability, HeroAbilityContext context)
    {
        Sound(ability);
        var place = context.OwnerTransform.Position;
        switch (ability)
        {
            case MeleeAreaAttackAbility a: Show(ability, () => HeroEffects.Swing(a.Tint, a.Range)).Create(place + Vector3.UnitY * 0.7f)
                .Transform.Rotation = context.OwnerTransform.Rotation; break;
            // Without a target there is no place for the blow, and this case is passed over; the
            // sound has been played already.
            case HeavyMeleeAbility a when context.TargetTransform is { } target: Show(ability, () => HeroEffects.Blow(a.Tint))
                .Create(target.Position + Vector3.UnitY * 0.6f); Shake(0.25f); break;
            case AreaDamageAbility a: Show(ability, () => HeroEffects.Quake(a.Tint, a.Radius)).Create(context.GetStrikePosition(a.UseTargetPosition));
                Shake(0.4f); break;
            case JumpSlamAbility a: Show(ability, () => HeroEffects.Quake(a.Tint, a.ImpactRadius)).Create(context.GetStrikePosition(a.UseTargetPosition));
                Shake(0.4f); break;
            case LineBeamAbility a: HeroBeam.Fire(context.ProjectileSpawnPoint.Position, context.GetDirectionFrom(place), a.Range, a.Width, a.Tint);
                Shake(0.3f); break;
            case ChannelledConeAbility a: ShowBreath(a, context); break;
            case HealAbility a: OnEach(HeroCombatRegistry.Allies, Show(ability, () => HeroEffects.Mend(a.Tint))); break;
            // Has to stand before the general case, which would raise the effect on each ally.
            case StatBuffAbility { TargetType: HeroTargetType.Self }: Show(ability, () => HeroEffects.Raise(ability.Tint))
                .Create(place, context.OwnerTransform); break;
            case StatBuffAbility: OnEach(HeroCombatRegistry.Allies, Show(ability, () => HeroEffects.Raise(ability.Tint))); break;
            case StatDebuffAbility a: ShowWeakness(a, context); break;
            case HeroStatusAbility a: ShowStatus(a, context); break;
        }
    }

    /// <summary>
    /// The function make runs once, at the first use of an ability; later calls get the kept
    /// template even if they pass another one. Thus an ability can have one effect here, with the
    /// tint, range or radius of its first use.
    /// </summary>
    private HeroEffectTemplate Show(HeroAbilityBase ability, Func<HeroEffectTemplate> make) =>
        _effects.TryGetValue(ability, out var effect) ? effect : _effects[ability] = make();

    private static void OnEach(IReadOnlyList<ICombatUnit> units, HeroEffectTemplate effect)
    {
        foreach (var unit in units)
            if (HeroCombatRegistry.IsValid(unit)) effect.Create(unit.Transform.Position, unit.Transform);
    }

    private void ShowBreath(ChannelledConeAbility a, HeroAbilityContext context)
    {
        var o = Show(a, () => HeroEffects.Breath(a.Tint, a.Range, a.Duration)).Create(context.OwnerTransform.Position);
        o.Transform.Rotation = Geometry.LookRotation(context.GetDirectionFrom(o.Transform.Position));
        if (o.Get<HeroEffect>()?.sparks is not { } flames) return;
        // Sparks fly about their own up axis.
        flames.Transform.LocalPosition = new Vector3(0f, Chest, 0.5f);
        // 90 degrees would lay the up axis level along the breath; 94 lets the flames sink by 4
        // degrees.
        flames.Transform.LocalRotation = Geometry.Euler(94f, 0f, 0f);
    }

    private void ShowWeakness(StatDebuffAbility a, HeroAbilityContext context)
    {
        var effect = Show(a, () => HeroEffects.Weaken(a.Tint));
        var reach = a.TargetType == HeroTargetType.NearbyEnemies ? a.Radius : float.PositiveInfinity;
        foreach (var enemy in HeroCombatRegistry.EnemiesWithin(context.OwnerTransform.Position, reach))
            effect.Create(enemy.Transform.Position + Vector3.UnitY * 1.9f, enemy.Transform);
    }

    /// <summary>The bubble stays as long as the status; see <see cref="HeroUnitShow"/>.</summary>
    private static void ShowStatus(HeroStatusAbility a, HeroAbilityContext context)
    {
        // Only the colour is set. A status for himself tints the owner's bubble, any other that of
        // each ally; whoever has no HeroUnitShow or no bubble is passed over.
        foreach (var ally in HeroCombatRegistry.Allies)
            if (a.TargetType != HeroTargetType.Self || ally.SceneObject == context.Owner) ally.SceneObject.Get<HeroUnitShow>()?.bubble?.Tint = a.Tint;
    }

    private void OnLanded(ICombatUnit source, Vector3 place, float radius)
    {
        if (source is not HeroCombatController { ActiveSkill: { } skill }) return;
        // Puddle and blast lie on the field at Y 0, however high the projectile struck: (1, 0.9,
        // 3) becomes (1, 0, 3).
        var ground = place with { Y = 0f };
        if (skill is ProjectileImpactZoneAbility zone)
        {
            Show(skill, () => HeroEffects.Puddle(zone.Tint, zone.ZoneRadius, zone.ZoneDuration)).Create(ground);
            radius = zone.ExplosionRadius;
            // Made anew each time, not through Show: the key of this skill already holds the
            // puddle, and Show would return that.
            HeroEffects.Blast(zone.Tint, radius).Create(ground);
        }
        else if (radius > 0f) Show(skill, () => HeroEffects.Blast(skill.Tint, radius)).Create(ground);
        Shake(0.2f);
        AudioManager.Instance?.SmallExplosion();
    }

    private void OnDamage(DamageContext hit)
    {
        if (hit.FinalDamage <= 0f) return;
        var point = hit.Target.Transform.Position + Vector3.UnitY * Chest;
        var isHero = hit.Target is HeroCombatController;
        FxManager.instance?.WriteUnitTextDamage(hit.FinalDamage, point, hit.IsCritical, isHero);
        if (!isHero) _hits.Play(point, hit.IsCritical ? 0.45f : 0.3f);
        // Numbers and sparks do not wait for the sound, which comes at most once in 0.09 real
        // seconds, so this stays below them. Of hits at 10.00, 10.05 and 10.10 the first and third
        // are heard.
        if (Time.RealNow < _nextHitSound) return;
        _nextHitSound = Time.RealNow + BetweenHitSounds;
        AudioManager.Instance?.PlaySimplePunch();
    }

    private static void Shake(float power) => CamFollower.Instance?.ShakeCam(0.18f, power);
}

/// <summary>A ray that stands for a moment and thins out.</summary>
public class HeroBeam : Component
{
    private const float Life = 0.4f;

    private float _age, _width;
    private Model _model = null!; // by Fire
    private Colour _tint;

    public static void Fire(Vector3 from, Vector3 direction, float range, float width, Colour tint)
    {
        var o = new SceneObject("Beam");
        o.Transform.Position = from;
        o.Transform.Rotation = Geometry.LookRotation(direction);
        o.Transform.LocalScale = new Vector3(width * 0.5f, width * 0.5f, range);
        o.Add(new HeroBeam { _width = width * 0.5f, _tint = tint, _model = o.Add(new Model { Mesh = MeshNames.Beam, Tint = tint, CastsShadow = false }) });
    }

    protected override void Update()
    {
        _age += Time.Delta;
        // Destroy does not end the method, so the lines below still run past the end of life. At
        // an age of 0.42, 1 - 1.05 is negative, and Max keeps the square root from giving NaN.
        if (_age >= Life) Object.Destroy();
        var left = Math.Max(0f, 1f - _age / Life);
        // The root lets the width shrink more slowly than the colour fades: halfway, at 0.2
        // seconds, alpha is 0.5 and the width still 0.71 of the start. The length stays.
        var width = _width * MathF.Sqrt(left);
        Transform.LocalScale = new Vector3(width, width, Transform.LocalScale.Z);
        _model.Tint = _tint with { A = left };
    }
}
