using System.Globalization;

namespace Korvane.Game.Effects;

public partial class FxManager
{
    // Heights on the fighter, as parts of its own size
    private const float BeltHeight = 0.6f, HitHeight = 1.2f, HeadHeight = 1.95f, HeadRadius = 0.5f, PopupHeight = 3.4f, LevelUpHeight = 4.3f;
    private const uint Gold = 0xFFC928;

    public float enemyDamageTextYOffset = 0.75f, playerDamageTextYOffset = 0.75f, currencyPickupTextYOffset = 1f;

    private readonly NumberStyle _enemyDamage = new(0xFFFFFF, 76f), _enemyCrit = new(Gold, 91f, "CRIT "), _enemyWeakCrit = new(Gold, 76f),
        _playerDamage = new(0xFF6B75, 85f, "-", gathers: 0.45f),
        _shieldDamage = new(0x7FD0FF, 85f, "-"), _punchDamage = new(Gold, 117f, "POWER +"),
        _dodge = new(0xCFC4FF, 72f, "DODGE"), _experience = new(0x59E1FF, 64f, "+"),
        _lifeSteal = new(0x8CF06B, 76f, "+", gathers: 0.35f), _statValue = new(Gold, 64f),
        _prize = new(Gold, 96f, "BONUS!"), _levelUp = new(Gold, 117f, "LEVEL UP!"),
        _heroDamage = new(0xFF6B75, 64f, "-");

    private readonly NumberStyle?[] _currencyPickups = new NumberStyle?[Enum.GetValues<CurrencyTypes>().Length];
    private readonly NumberStyle _commonKey = Pickup(0xFFE78A), _epicKey = Pickup(0xE7A6FF), _collectibleKey = Pickup(0x7FD0FF);
    private readonly List<NumberStyle> _gathering = [];

    private FloatingText _numbers = null!;
    private readonly List<UiNode> _keptFree = [];
    private readonly Taken[] _taken = new Taken[24];
    private int _nextTaken;

    /// <param name="Rise">How far up the number goes from there, in canvas units.</param>
    private readonly record struct Taken(UiRect Place, double Since, double Until, float Rise);

    /// <summary>The size in which a number ends, measured by that of its pop.</summary>
    private const float AfterPop = 0.7f;

    /// <summary>Seconds after which a number is so faint that another one may cover it.</summary>
    private const float FadesAfter = 0.6f;

    /// <summary>With so many numbers in the air, another one appears only close to its own place.</summary>
    private const int CrowdedFrom = 8, AsidesInCrowd = 2;

    /// <summary>Tried in this order until a number has room.</summary>
    private static readonly Vector3[] Asides =
    [
        default, new(0f, 0.75f, 0f), new(1.1f, 0f, 0f), new(-1.1f, 0f, 0f), new(0f, -0.75f, 0f), new(1.1f, 0.75f, 0f), new(-1.1f, 0.75f, 0f),
        new(1.1f, -0.75f, 0f), new(-1.1f, -0.75f, 0f), new(0f, 1.5f, 0f), new(2.2f, 0f, 0f), new(-2.2f, 0f, 0f), new(1.8f, 1.5f, 0f), new(-1.8f, 1.5f, 0f),
    ];

    private static NumberStyle Pickup(uint colour) => new(colour, 64f, "+", gathers: 0.35f);

    private void BuildNumbers()
    {
        var canvas = new SceneObject("Numbers", Transform).Add(new Canvas { Order = -200, BranchTakesPointer = false });
        _numbers = canvas.Object.Add(new FloatingText { Scatter = 0f });
        Set(CurrencyTypes.Coins, Gold);
        Set(CurrencyTypes.Gem, 0x3FD8FF);
        Set(CurrencyTypes.Diamond, 0xE8F6FF);
        Set(CurrencyTypes.RedGem, 0xFF6B75);
        Set(CurrencyTypes.PetGem, 0xFF9A2E);
        Set(CurrencyTypes.ShopGem, 0xE7A6FF);
        Set(CurrencyTypes.RingCurrency, 0x7FA8FF);
        Set(CurrencyTypes.CollectibleCurrency, 0x8CF06B);
        Set(CurrencyTypes.EventPassCurrency, 0xFF9BD6);
        Set(CurrencyTypes.HeroExpToken, 0xC9B7FF);

        void Set(CurrencyTypes type, uint colour) => _currencyPickups[(int)type] = Pickup(colour);
    }

    /// <summary>No number of the fight rises over this part of the interface.</summary>
    public void KeepFree(UiNode node) => _keptFree.Add(node);

    /// <summary>A new run starts without the numbers of the last, also those that were still gathering.</summary>
    public void ClearNumbers()
    {
        foreach (var style in _gathering) style.Sum = 0f;
        _gathering.Clear();
        _numbers.Clear();
    }

    /// <param name="beside">Units to the right: a number on the victim would hide the blow.</param>
    public void WriteEnemyTextDamage(float damage, Vector3 point, bool isCrit, Transform? target = null, float beside = 0f)
    {
        // Against a plain punch: what does little says little, even when it was lucky.
        var part = PlayerBehaviour.Instance is { PunchDamage: > 0f and var punch } ? damage / punch : 1f;
        var isGreat = isCrit && part >= 1f;
        ShowNumber(isGreat ? _enemyCrit : isCrit ? _enemyWeakCrit : _enemyDamage, damage, point + new Vector3(beside, enemyDamageTextYOffset, 0f), null,
            Math.Clamp(0.55f + 0.4f * part, 0.6f, 1.15f));
        if (isGreat) _crit.Play(point);
    }

    /// <summary>The numbers of the hero battle, which has sparks of its own. A skill hits many at once, so they are small and without words.</summary>
    public void WriteUnitTextDamage(float damage, Vector3 point, bool isCrit, bool isHero) =>
        ShowNumber(isHero ? _heroDamage : isCrit ? _enemyWeakCrit : _enemyDamage, damage, point + Vector3.UnitY * enemyDamageTextYOffset, null,
            isHero ? 0.9f : isCrit ? 1f : 0.75f);

    public void WritePlayerTextDamage(float damage, Vector3 point) => WriteOnFighter(_playerDamage, damage, HitHeight, playerDamageTextYOffset);
    public void WritePlayerShieldTextDamage(float damage, Vector3 point) => WriteOnFighter(_shieldDamage, damage, HitHeight, playerDamageTextYOffset);

    public void WritePunchDamage(float damage)
    {
        if (damage <= 0f || PlayerBehaviour.Instance?.Transform is not { } fighter) return;
        // Low, because the camera is close.
        var point = fighter.Position + Vector3.UnitY * (BeltHeight * fighter.WorldScale.Y);
        Show(_punchDamage, string.Create(CultureInfo.InvariantCulture, $"{_punchDamage.Text}{damage:0.#}%"), point, fighter, mustShow: true);
    }

    public void WriteDodge(Vector3 point) => Write(_dodge, null, point);
    public void WriteExpAdded(int value, Vector3 point) => Write(_experience, value, point);

    /// <summary>Silent at full health, where most of a strong fighter's healing is lost.</summary>
    public void WriteLifeSteal(float value)
    {
        if (HpBehaviour.Instance is { LastHealed: var healed }) value = Math.Min(value, healed);
        if (value <= 0f) return;
        WriteOnFighter(_lifeSteal, value, HitHeight);
        lifeStealParticle.Play();
    }

    public void ComboPrize() => WriteOnFighter(_prize, null, PopupHeight);

    public void CardPrize()
    {
        WriteOnFighter(_prize, null, PopupHeight);
        decatingWakeUpParticle.Play();
    }

    public void LevelUpPlayed()
    {
        WriteOnFighter(_levelUp, null, LevelUpHeight);
        kingLevelUpParticles.Play();
    }

    public void WritePunchBagEarning(Vector3 point, PlayerStatType type, float totalStatValue)
    {
        var stat = type switch
        {
            PlayerStatType.damage => "POWER",
            PlayerStatType.range => "RANGE",
            PlayerStatType.rate => "SPEED",
            _ => null,
        };
        if (stat is not null) Show(_statValue, string.Create(CultureInfo.InvariantCulture, $"+ {totalStatValue} PUNCH {stat}"), point, null, mustShow: true);
    }

    /// <summary>Shows nothing: the offer's card has said it.</summary>
    public void WriteStatIncreased(PlayerStatType type, float amount) { }

    /// <summary>Experience shows in the power bar instead.</summary>
    public void WriteCurrencyPickup(CurrencyTypes type, long amount, Vector3 point)
    {
        WritePickup(_currencyPickups[(int)type], amount, point);
        if (type == CurrencyTypes.Coins) _coinCaught.Play(point + Vector3.UnitY);
    }

    public void WriteCoinPickup(long amount, Vector3 point) => WriteCurrencyPickup(CurrencyTypes.Coins, amount, point);
    public void WriteCommonKeyPickup(int amount, Vector3 point) => WritePickup(_commonKey, amount, point);
    public void WriteEpicKeyPickup(int amount, Vector3 point) => WritePickup(_epicKey, amount, point);
    public void WriteCollectibleKeyPickup(int amount, Vector3 point) => WritePickup(_collectibleKey, amount, point);

    public void WriteChestKeyPickup(ChestTypes chestType, int amount, Vector3 point) => WritePickup(chestType switch
    {
        ChestTypes.wood => _commonKey,
        ChestTypes.skull => _epicKey,
        ChestTypes.collectible => _collectibleKey,
        _ => null,
    }, amount, point);

    private void WritePickup(NumberStyle? style, long amount, Vector3 point)
    {
        if (style is not null && amount > 0) Write(style, amount, point + Vector3.UnitY * currencyPickupTextYOffset);
    }

    private void WriteOnFighter(NumberStyle style, float? value, float height, float above = 0f)
    {
        if (PlayerBehaviour.Instance?.Transform is { } fighter)
            Write(style, value, fighter.Position + Vector3.UnitY * (height * fighter.WorldScale.Y + above), fighter);
    }

    private void Write(NumberStyle style, float? value, Vector3 point, Transform? follow = null)
    {
        if (value is not { } number)
        {
            Show(style, style.Text, point, follow, mustShow: true);
            return;
        }
        if (style.Gathers > 0f)
        {
            if (!_gathering.Contains(style)) _gathering.Add(style);
            style.Sum += number;
            style.Point = point;
            return;
        }
        ShowNumber(style, number, point, follow);
    }

    /// <summary>Parts of a point wait until there is a whole one.</summary>
    private void ShowGatheredNumbers()
    {
        for (var i = _gathering.Count - 1; i >= 0; i--)
        {
            var style = _gathering[i];
            if (style.Sum < 1f || Time.Now < style.ShowsNextAt || !ShowNumber(style, style.Sum, style.Point, null)) continue;
            style.ShowsNextAt = Time.Now + style.Gathers;
            style.Sum = 0f;
            _gathering.RemoveAt(i);
        }
    }

    private bool ShowNumber(NumberStyle style, float number, Vector3 point, Transform? follow, float zoom = 1f)
    {
        Span<char> text = stackalloc char[40];
        style.Text.CopyTo(text);
        var (shown, unit) = MathF.Abs(number) switch
        {
            >= 1e9f => (number / 1e9f, "B"),
            >= 1e6f => (number / 1e6f, "M"),
            >= 1e4f => (number / 1e3f, "K"),
            _ => (number, ""),
        };
        // Tenths only where they tell something: a crowd of decimals is noise.
        var isShort = unit.Length > 0 || MathF.Abs(number) < 1f;
        shown.TryFormat(text[style.Text.Length..], out var length, isShort ? "0.#" : "0", CultureInfo.InvariantCulture);
        length += style.Text.Length;
        unit.CopyTo(text[length..]);
        return Show(style, text[..(length + unit.Length)], point, follow, zoom: zoom);
    }

    /// <summary>False when there is no room: a heap of numbers tells nothing.</summary>
    private bool Show(NumberStyle style, ReadOnlySpan<char> text, Vector3 point, Transform? follow, bool mustShow = false, float zoom = 1f)
    {
        var size = style.Size * zoom;
        var half = new Vector2(text.Length * size * 0.36f, size * 0.6f); // as large as it pops
        if (mustShow) KeepWayFree(ref point, half);
        else if (!FindRoom(ref point, half)) return false;
        _numbers.Show(text, follow is null ? point : point - follow.Position, style.Colour, size, follow);
        return true;
    }

    /// <summary>Moves a number to where it covers neither another one, nor the interface, nor the fighter's face, also while it rises.</summary>
    private bool FindRoom(ref Vector3 point, Vector2 half)
    {
        if (WayOf(ref point, half) is not { } usual) return true;
        var end = usual.Max - usual.Min - half; // from the place where it starts
        var (face, rise) = (Face(), end.Y - half.Y * AfterPop);
        foreach (var aside in Asides.AsSpan(0, CountTaken() < CrowdedFrom ? Asides.Length : AsidesInCrowd))
        {
            if (UiSystem.WorldToCanvas(point + aside) is not { } place) return true;
            var wanted = new UiRect(place - half, place + half);
            var way = new UiRect(wanted.Min, place + end);
            if (MathF.Abs(place.X) + half.X > UiSystem.FullSize.X * 0.5f || MathF.Max(way.Max.Y, -way.Min.Y) > UiSystem.FullSize.Y * 0.5f
                || wanted.Overlaps(face) || IsTaken(wanted, rise) || IsKeptFree(way)) continue;
            Take(wanted, FadesAfter, rise);
            point += aside;
            return true;
        }
        return false;
    }

    /// <summary>What must be read comes in front of everything, and no later number covers it while it rises.</summary>
    private void KeepWayFree(ref Vector3 point, Vector2 half)
    {
        if (WayOf(ref point, half) is { } way) Take(way, _numbers.Life, rise: 0f);
    }

    /// <summary>What a number covers until it is gone, or null out of sight. Under a part of the interface it starts so low that it ends below.</summary>
    private UiRect? WayOf(ref Vector3 point, Vector2 half)
    {
        if (UiSystem.WorldToCanvas(point) is not { } from || UiSystem.WorldToCanvas(point + Vector3.UnitY * _numbers.Rise) is not { } to) return null;
        var way = new UiRect(from - half, to + half * AfterPop);
        foreach (var node in _keptFree)
        {
            // What only its ends would touch, or lies at the foot of the window, stays where it is.
            if (!Covers(node, way) || node.CanvasRect is var rect
                && (rect.Min.X > from.X + half.X * 0.5f || rect.Max.X < from.X - half.X * 0.5f || rect.Center.Y < 0f)) continue;
            var down = new Vector2(0f, way.Max.Y - rect.Min.Y + 12f);
            point.Y -= down.Y / (to.Y - from.Y) * _numbers.Rise;
            way = new UiRect(way.Min - down, way.Max - down);
        }
        return way;
    }

    private void Take(in UiRect place, float seconds, float rise)
    {
        _taken[_nextTaken] = new Taken(place, Time.Now, Time.Now + seconds, rise);
        _nextTaken = (_nextTaken + 1) % _taken.Length;
    }

    private int CountTaken()
    {
        var count = 0;
        foreach (ref readonly var taken in _taken.AsSpan())
            if (taken.Until > Time.Now) count++;
        return count;
    }

    /// <summary>Now, or when the older one ends: it slows down on its way, and the new one catches up.</summary>
    private bool IsTaken(in UiRect place, float rise)
    {
        foreach (ref readonly var taken in _taken.AsSpan())
        {
            if (taken.Until <= Time.Now) continue;
            if (Meets(taken, place, rise, Time.Now) || Meets(taken, place, rise, taken.Until)) return true;
        }
        return false;
    }

    private bool Meets(in Taken older, in UiRect place, float rise, double at)
    {
        var ahead = new Vector2(0f, older.Rise * _numbers.RisenAt((float)(at - older.Since)) - rise * _numbers.RisenAt((float)(at - Time.Now)));
        return place.Overlaps(new UiRect(older.Place.Min + ahead, older.Place.Max + ahead));
    }

    private bool IsKeptFree(in UiRect way)
    {
        foreach (var node in _keptFree)
            if (Covers(node, way)) return true;
        return false;
    }

    /// <summary>Counts also what an offer hides for its time: it comes back before the number has gone.</summary>
    private static bool Covers(UiNode node, in UiRect way) => node.Object.ActiveInHierarchy && way.Overlaps(node.CanvasRect);

    /// <summary>Reaches up over the health bar above the head.</summary>
    private UiRect Face()
    {
        if (PlayerBehaviour.Instance?.Transform is not { } fighter) return default;
        var head = fighter.Position + Vector3.UnitY * (HeadHeight * fighter.WorldScale.Y);
        if (UiSystem.WorldToCanvas(head) is not { } middle || UiSystem.WorldToCanvas(head + Vector3.UnitY * _numbers.Rise) is not { } risen) return default;
        var radius = (risen - middle).Length() / _numbers.Rise * HeadRadius * fighter.WorldScale.Y;
        return new UiRect(middle - new Vector2(radius, radius * 1.6f + (risen.Y - middle.Y)), middle + new Vector2(radius, radius * 2.2f));
    }
}
