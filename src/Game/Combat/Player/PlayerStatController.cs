/*
 * Computes the fighter's combat stats on demand from layered sources. The small helpers fetch one
 * layer each, `WithSets` applies the summed permanent percents, and `Raise` compounds the percents
 * picked in the run. Stats such as `Damage`, `Rate` and `Shield` come in two forms, with and
 * without items, which share a method ending in `InRun`, so a rule changed there reaches both. The
 * lists and sums of picks and the timed bonuses are the state these methods read, so a change to
 * them alters the next query. `Start` hands `MaxHP` to the hp component, and `Update` watches
 * `Range` to resize the ring on the canvas.
 */
namespace Korvane.Game.Combat;

/// <summary>
/// Answers every effective stat of the fighter. Nothing is cached: a card, an item or a timed bonus shows at the next query.
/// A stat is built from its base, items, pets, ring and collectibles; then come the picks of this run, in the order taken.
/// </summary>
public partial class PlayerStatController : Component, IRunReset
{
    private const int IncrementalMaxHpId = 1;
    private const float DungeonRangeBonus = 5f;

    private static PlayerStatController? _instance;

    public PlayerTypes player = PlayerTypes.player1;

    /// <summary>The ring on the canvas that shows how far the punches reach.</summary>
    public Transform? rangeObje;

    /// <summary>Added to the ring's size while it changes; ends at 0.</summary>
    public Curve curveRangePop = new(new(0f, 0f, 0f, 4f), new(0.35f, 0.5f), new(1f, 0f));

    private GameManager? _gm;
    private PlayerBehaviour? _pb;
    private HpBehaviour? _pHp;
    private ItemsBonusInGame? _itemBonus;
    private float _savedRange;
    private Routine? _rangeResize;

    // Picks of this run: percents that compound, except the experience points
    private readonly List<float> _inGameDamageList = [], _inGameRateList = [], _inGameRangeList = [], _inGameMaxHPList = [],
        _inGameShieldList = [], _inGameExpList = [];
    /// <summary>
    /// These enter their stats as plain additions, so one running sum is enough; the lists above
    /// keep separate picks because each is bounded and compounded on its own.
    /// </summary>
    private float _inGameSkillDamage, _inGameCritChance, _inGameCritDamage, _inGameHpRecovery, _inGameLifesteal, _inGameKnockback;

    // Bonuses for a time
    private float _inGameRateExtraFromCards, _inGameCritChanceExtraFromCards, _shieldAfterKillingEnemies50;
    private Routine? _corIncRate, _corIncCritChance;

    public static PlayerStatController? instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;
    /// <summary>
    /// The event is static, so it outlives this component. Without the matching removal in
    /// `OnDisable`, a disabled fighter would still be called and kept in memory.
    /// </summary>
    protected override void OnEnable() => IncrementalsController.IncrementalBonusChanged += HandleIncrementalBonusChanged;
    protected override void OnDisable() => IncrementalsController.IncrementalBonusChanged -= HandleIncrementalBonusChanged;

    protected override void Start()
    {
        // `MaxHP` reads none of the bonuses that are tested with `IsActive`, so the total can be
        // set before `GetItemBonuses` runs.
        FindHp()?.SetTotalHp(MaxHP);
        Invoke(nameof(GetItemBonuses), GetItemBonuses, 0.15f);
    }

    protected override void Update()
    {
        // `_savedRange` starts at 0 and `Range` is never below 2, so the first update sizes the
        // ring. After that, an unchanged range costs only the query and this comparison.
        if (Range is var range && range == _savedRange) return;
        _savedRange = range;
        // Two resizes at once would both write the scale each frame. The new one starts from
        // whatever size the stopped one had reached.
        _rangeResize?.Stop();
        if (rangeObje is not null) _rangeResize = StartRoutine(ResizeRangeRing(rangeObje, range));
    }

    /// <summary>
    /// Inactive children are searched too, so the hp component is found even while its object is
    /// switched off. The search is repeated only when the remembered one is no longer live.
    /// </summary>
    private HpBehaviour? FindHp() => _pHp.Live() ?? (_pHp = Object.GetInChildren<HpBehaviour>(includeInactive: true));
    private PlayerDB? Database => Scene.Cached(ref _gm)?.playerDB;
    private static bool IsGiantScene => InGameUI.instance?.isSceneGaint == true;
    private bool IsDungeonScene => Scene.Cached(ref _gm)?.isDungeonScene == true;
    private bool IsDungeonOrGiantScene => IsDungeonScene || IsGiantScene;
    /// <summary>
    /// A scene can count as both dungeon and giant; the giant one then wins and the range bonus is
    /// not given.
    /// </summary>
    private bool IsDungeonRangeBonusScene => IsDungeonScene && !IsGiantScene;

    // The layers of a stat
    private float Base(PlayerStatType type) => Database?.GetPlayerStats(player, type) ?? 0f;
    private float Items(PlayerStatType type) => Owned.Items.Sum(type, Database);
    private static float Pets(PlayerBonusStatTypes type) => Owned.Pets.Sum(type);
    private static float PetPart(PlayerBonusStatTypes type) => Part(Pets(type), 100f);
    private static float Ring(PlayerStatType type) => Owned.Ring.StatValue(type);
    private static float Collectibles(PlayerStatType type) => Owned.Album.Sum(type);
    private static float RingAndCollectibles(PlayerStatType type) => Ring(type) + Collectibles(type);
    private int ExtraArms => Scene.Cached(ref _pb)?.GetExtraArmCount ?? 0;
    private static float IncrementalMaxHp => SaveLoadManager.GetIncrementalBonusValue(IncrementalMaxHpId);

    /// <summary>A percent as a fraction, bounded from 0 to the most it may count.</summary>
    private static float Part(float percent, float most) => Math.Clamp(percent, 0f, most) / 100f;

    /// <summary>The percents of complete collectible sets, forged pieces, cards, areas and lessons come last, on all permanent layers.</summary>
    private float WithSets(PlayerStatType type, float value)
    {
        // The five sources are added together before they are applied, so 10, 5 and 5 percent give
        // 20 percent and do not compound with each other.
        var percent = Owned.Album.SumOfSets(type) + Owned.Forge.Bonus(type) + Owned.Cards.Bonus(type) + Owned.Areas.Bonus(type) + Owned.Stats.Bonus(type);
        if (percent <= 0f) return value;
        // Rate is a delay, so its percent shortens it, by 80 percent at most: 1 second with 25
        // percent becomes 0.75. Other stats grow without a bound: 100 with 25 percent becomes 125.
        return type == PlayerStatType.rate ? value - value * Part(percent, 80f) : value + value * percent / 100f;
    }

    /// <summary>
    /// Each pick works on the result of the one before: 100 with two picks of 20 gives 120, then
    /// 144. A pick above `most` counts as `most`, and a negative one as 0.
    /// </summary>
    private static float Raise(float value, List<float> picks, float most)
    {
        foreach (var pick in picks) value += value * Part(pick, most);
        return value;
    }

    public float Damage
    {
        get
        {
            var b = Base(PlayerStatType.damage);
            // The pets' percent is taken from the base alone and counts up to 100. Base 100, items
            // 50 and pets 20 give 170, not 180.
            var value = b + Items(PlayerStatType.damage) + b * PetPart(PlayerBonusStatTypes.Damage) + RingAndCollectibles(PlayerStatType.damage);
            return DamageInRun(value) * Developer.DamageFactor;
        }
    }

    public float DamageWOItem => DamageInRun(Base(PlayerStatType.damage) + RingAndCollectibles(PlayerStatType.damage));

    /// <summary>
    /// Every step is a factor on the running value. 100 with a pick of 20 is 120; 10 percent per
    /// extra arm with two arms makes 144; 5 percent per combo step at multiplier 3 makes 165.6.
    /// </summary>
    private float DamageInRun(float value)
    {
        value = Raise(WithSets(PlayerStatType.damage, value), _inGameDamageList, 50f);
        if (_extraArmDamage.IsActive) value += value * _extraArmDamage.Value * ExtraArms / 100f;
        if (_comboDamage.IsActive && ComboMultiplier > 0) value += value * _comboDamage.Value * ComboMultiplier / 100f;
        // Without an hp component the ratio is null, the comparison is false and the bonus stays
        // out.
        if (_lowHpDamage.IsActive && FindHp()?.GetHPRatio < 0.3f) value += value * _lowHpDamage.Value / 100f;
        return value * GetExtraArmMergeDamageMultiplier;
    }

    private static int ComboMultiplier => ComboCounter.Instance?.GetCurrentComboMultiplier() ?? 0;

    private float GetExtraArmMergeDamageMultiplier =>
        IsDungeonOrGiantScene ? 1f : IncrementalsController.Instance?.GetExtraArmMergeDamageMultiplier() ?? 1f;

    /// <summary>Flat damage that skills add to theirs.</summary>
    public float SkillDamage =>
        WithSets(PlayerStatType.skillDamage, Base(PlayerStatType.skillDamage) + RingAndCollectibles(PlayerStatType.skillDamage))
        * Developer.DamageFactor;

    /// <summary>Percent on top of a skill's damage.</summary>
    public float TotalSkillDamageUpgrade => _skillDamage.ValueIfActive + _extraArmSkillDamage.ValueIfActive * ExtraArms + _inGameSkillDamage;

    /// <summary>Seconds between two volleys: less is faster.</summary>
    public float Rate
    {
        get
        {
            var b = Base(PlayerStatType.rate);
            return RateInRun(b - b * PetPart(PlayerBonusStatTypes.Rate), Items(PlayerStatType.rate));
        }
    }

    public float RateWOItem => RateInRun(Base(PlayerStatType.rate), 0f);

    /// <summary>
    /// Each percent is taken from the delay still left, so the layers cannot add up to zero or
    /// less: 2 seconds with a pick of 50 and items of 50 go to 1, then 0.5. Items are a percent
    /// here, not seconds, which is why they arrive as a separate argument.
    /// </summary>
    private float RateInRun(float value, float items)
    {
        foreach (var pick in _inGameRateList) value -= value * Part(pick, 50f);
        value -= value * Part(_inGameRateExtraFromCards, 50f);
        value -= value * Part(items, 80f);
        value -= value * Part(Ring(PlayerStatType.rate), 80f);
        value -= value * Part(Collectibles(PlayerStatType.rate), 80f);
        value = WithSets(PlayerStatType.rate, value);
        if (_comboRate.IsActive && ComboMultiplier >= 5) value *= 0.5f;
        // The lower bound also catches a base of 0, which `Base` returns without a database: the
        // result is then 0.1 and not 0.
        return Math.Clamp(value, 0.1f, 5f);
    }

    /// <summary>It shows as the ceiling, so nothing that adds to it is offered any more.</summary>
    public bool IsPermanentRangeCapped => GetPermanentRange >= PlayerDB.MaxPermanentPunchRange - 0.001f;

    /// <summary>The reach that the player owns for good.</summary>
    public float GetPermanentRange
    {
        get
        {
            if (Database is null) return 0f;
            var value = Base(PlayerStatType.range) + Items(PlayerStatType.range) + RingAndCollectibles(PlayerStatType.range);
            value += value * PetPart(PlayerBonusStatTypes.Range);
            // This value stays only if `FindItemBonus` returns null; otherwise the call below
            // overwrites it through its out parameter.
            var percent = _punchRange.Value;
            // Asked anew: the menu shows this before a run has read its bonuses.
            FindItemBonus()?.GetPunchRange(out percent);
            value += value * percent / 100f;
            // The cap comes after every permanent layer, sets included. The dungeon bonus and the
            // picks are added later in `Range`, so they can go beyond it, up to the bound of 10.
            return Math.Min(WithSets(PlayerStatType.range, value), PlayerDB.MaxPermanentPunchRange);
        }
    }

    /// <summary>How far the punches reach.</summary>
    public float Range =>
        Math.Clamp(Raise(GetPermanentRange + (IsDungeonRangeBonusScene ? DungeonRangeBonus : 0f), _inGameRangeList, 50f), 2f, 10f);

    public float RangeWOItem
    {
        get
        {
            // The picks work on the base and the dungeon bonus only; ring, collectibles and sets
            // follow them. `Range` applies its picks after those layers, so the difference between
            // the two values is not purely the items' share.
            var value = Raise(Base(PlayerStatType.range) + (IsDungeonRangeBonusScene ? DungeonRangeBonus : 0f), _inGameRangeList, 50f);
            value += value * _punchRange.ValueIfActive / 100f;
            return Math.Clamp(WithSets(PlayerStatType.range, value + RingAndCollectibles(PlayerStatType.range)), 2f, 10f);
        }
    }

    private IEnumerator<Wait> ResizeRangeRing(Transform ring, float range)
    {
        // The start size is read once and each frame is computed from it, so the pop is never
        // added twice. The move takes half a second, and capping the blend at 1 lets the last
        // frame land on `range` itself.
        var from = ring.LocalScale;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 2f;
            ring.LocalScale = Vector3.Lerp(from, new Vector3(range), Math.Min(t, 1f)) + new Vector3(curveRangePop.Evaluate(t));
            yield return default;
        }
    }

    /// <summary>Percent.</summary>
    public float CritChance => Math.Clamp(Items(PlayerStatType.critchance) + CritChanceInRun(Pets(PlayerBonusStatTypes.CritChance)), 0f, 100f);
    public float CritChanceWOItem => Math.Clamp(CritChanceInRun(0f), 0f, 100f);

    private float CritChanceInRun(float pets) => WithSets(PlayerStatType.critchance, Base(PlayerStatType.critchance) + _critChance.ValueIfActive
        + _inGameCritChance + _inGameCritChanceExtraFromCards + pets + RingAndCollectibles(PlayerStatType.critchance));

    /// <summary>Factor on a critical hit.</summary>
    public float CritDamage
    {
        get
        {
            var b = Base(PlayerStatType.critDamage);
            return CritDamageInRun(b, Items(PlayerStatType.critDamage) + b * PetPart(PlayerBonusStatTypes.CritDamage));
        }
    }

    public float CritDamageWOItem => CritDamageInRun(Base(PlayerStatType.critDamage), 0f);

    private float CritDamageInRun(float b, float itemsAndPets)
    {
        // Both bonuses raise the base only and compound: 2 with 10 percent for each of two arms is
        // 2.4, and 50 percent more is 3.6. Items and pets were worked out from the unraised base
        // and are added after this.
        if (_extraArmCritDamage.IsActive) b += b * _extraArmCritDamage.Value * ExtraArms / 100f;
        b += b * _critDamage.ValueIfActive / 100f;
        return WithSets(PlayerStatType.critDamage, b + _inGameCritDamage + itemsAndPets + RingAndCollectibles(PlayerStatType.critDamage));
    }

    public float MaxHP
    {
        get
        {
            var b = Base(PlayerStatType.maxhp);
            return MaxHpInRun(b + Items(PlayerStatType.maxhp) + b * PetPart(PlayerBonusStatTypes.HP), 100f);
        }
    }

    public float MaxHPWOItem => MaxHpInRun(Base(PlayerStatType.maxhp), 50f);

    private float MaxHpInRun(float value, float mostOfAPick)
    {
        // Without a database there is nothing to build on, so only the incremental bonus is
        // answered, whatever the scene.
        if (Database is null) return IncrementalMaxHp;
        value = Raise(WithSets(PlayerStatType.maxhp, value + RingAndCollectibles(PlayerStatType.maxhp)), _inGameMaxHPList, mostOfAPick);
        // Added after all percents, so neither sets nor picks raise it, and left out in dungeon
        // and giant scenes.
        return IsDungeonOrGiantScene ? value : value + IncrementalMaxHp;
    }

    public float HpRecovery =>
        WithSets(PlayerStatType.hpRecovery, Base(PlayerStatType.hpRecovery) + _inGameHpRecovery + RingAndCollectibles(PlayerStatType.hpRecovery));
    public float HpRecoveryWOItem => HpRecovery;

    /// <summary>
    /// Items and ring stay outside the sets. With 4 from base, picks and collectibles, sets of 50
    /// percent, a ring of 2 and items of 1, the result is 6 + 2 + 1 = 9.
    /// </summary>
    public float Lifesteal => Items(PlayerStatType.lifesteal) + LifestealWOItem;
    public float LifestealWOItem =>
        WithSets(PlayerStatType.lifesteal, Base(PlayerStatType.lifesteal) + _inGameLifesteal + Collectibles(PlayerStatType.lifesteal))
        + Ring(PlayerStatType.lifesteal);

    public float Knockback => KnockbackInRun(Items(PlayerStatType.knockback));
    public float KnockbackWOItem => KnockbackInRun(0f);

    private float KnockbackInRun(float items)
    {
        if (Database is null) return _inGameKnockback;
        var b = Base(PlayerStatType.knockback);
        // This percent raises the base alone; picks, items, ring and collectibles join afterwards,
        // and the sets then raise the whole sum.
        b += b * _knockback.ValueIfActive / 100f;
        return WithSets(PlayerStatType.knockback, b + _inGameKnockback + items + RingAndCollectibles(PlayerStatType.knockback));
    }

    /// <summary>The rating that halves every hit. No more of it counts.</summary>
    public const float FullShield = 200f;

    /// <summary>More defence would be bought for nothing.</summary>
    public static bool IsDefenceFull => instance is { Shield: >= FullShield };

    /// <summary>A rating, up to <see cref="FullShield"/>.</summary>
    public float Shield
    {
        get
        {
            var b = Base(PlayerStatType.shield);
            // Items join last, so sets, picks and the combo percent leave them as they are.
            return Items(PlayerStatType.shield) + ShieldInRun(b + b * PetPart(PlayerBonusStatTypes.Defence));
        }
    }

    public float ShieldWOItem => ShieldInRun(Base(PlayerStatType.shield));

    private float ShieldInRun(float value)
    {
        value = WithSets(PlayerStatType.shield, value + RingAndCollectibles(PlayerStatType.shield));
        // Unlike the other picks these have no bounds.
        foreach (var pick in _inGameShieldList) value += value * pick / 100f;
        value += value * _comboShield.ValueIfActive / 100f;
        // These amounts are flat and follow all percents. 50 with a pick of 20 is 60, a combo
        // bonus of 10 percent makes 66, and flat amounts of 5 and 10 make 81.
        return value + _extraArmShield.ValueIfActive + _shieldAfterKillingEnemies50;
    }

    /// <summary>Percent more experience.</summary>
    public float Exp => ExpInRun(Items(PlayerStatType.expGain));
    public float ExpWOItem => ExpInRun(0f);

    /// <summary>
    /// Picks are points added after the sets and do not compound: 20 with sets of 50 percent is 30,
    /// and picks of 10 and 5 make 45.
    /// </summary>
    private float ExpInRun(float items)
    {
        var value = WithSets(PlayerStatType.expGain, items + Base(PlayerStatType.expGain) + RingAndCollectibles(PlayerStatType.expGain));
        foreach (var pick in _inGameExpList) value += pick;
        return value;
    }

    /// <summary>
    /// Each call computes the stat afresh. The fallback of 10 hides a missing case, so a stat added
    /// to the enum needs a line here and in `GetCurrentStatValueWOItems`.
    /// </summary>
    public float GetCurrentStatValue(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => Damage,
        PlayerStatType.range => Range,
        PlayerStatType.rate => Rate,
        PlayerStatType.critchance => CritChance,
        PlayerStatType.critDamage => CritDamage,
        PlayerStatType.maxhp => MaxHP,
        PlayerStatType.hpRecovery => HpRecovery,
        PlayerStatType.lifesteal => Lifesteal,
        PlayerStatType.knockback => Knockback,
        PlayerStatType.shield => Shield,
        PlayerStatType.expGain => Exp,
        PlayerStatType.skillDamage => SkillDamage,
        _ => 10f,
    };

    /// <summary>
    /// Hp recovery and skill damage have no item layer, so they answer the same here as in
    /// `GetCurrentStatValue`.
    /// </summary>
    public float GetCurrentStatValueWOItems(PlayerStatType type) => type switch
    {
        PlayerStatType.damage => DamageWOItem,
        PlayerStatType.range => RangeWOItem,
        PlayerStatType.rate => RateWOItem,
        PlayerStatType.critchance => CritChanceWOItem,
        PlayerStatType.critDamage => CritDamageWOItem,
        PlayerStatType.maxhp => MaxHPWOItem,
        PlayerStatType.hpRecovery => HpRecoveryWOItem,
        PlayerStatType.lifesteal => LifestealWOItem,
        PlayerStatType.knockback => KnockbackWOItem,
        PlayerStatType.shield => ShieldWOItem,
        PlayerStatType.expGain => ExpWOItem,
        PlayerStatType.skillDamage => SkillDamage,
        _ => 10f,
    };
}
