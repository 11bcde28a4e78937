namespace Korvane.Game.Combat;

/// <summary>The hit points of an enemy, and the colours that show them. There is no bar: enemies darken as they weaken.</summary>
public class EnemyHPControl : Component, IEnemyHealth, ICombatHealthSource
{
    public enum EnemyVisualState { Regular, RegularHalfHp1, RegularHalfHp2, TakeDamage, Ice, Gray }

    private const float FlashRate = 5f, FlashTime = 0.05f, FlashStrength = 0.3f;

    /// <summary>How much deeper a critical hit squashes, and what of the lost height goes into the width.</summary>
    private const float CritSquash = 1.7f, Bulge = 0.6f;

    private static readonly Colour DebugYellow = new(1f, 235f / 255f, 4f / 255f);

    public Colour regularColor = Colour.White, regularHalfHp1Color = new(0.86f, 0.82f, 0.9f), regularHalfHp2Color = new(0.72f, 0.62f, 0.8f);

    /// <summary>Takes the place of the enemy's own colour.</summary>
    public Colour iceColor = 0x8FE8FF;

    /// <summary>Height of the struck enemy over the flash, as a part of its own.</summary>
    public Curve bouncPopCurve = new(new(0f, 1f, 0f, -1.5f), new(0.35f, 0.8f), new(0.75f, 1.05f), new(1f, 1f));

    /// <summary>Raised after every change of the hit points.</summary>
    public event Action<float>? HpChanged;

    private SceneObject? enemyObje;
    private IEnemy? enemy;
    private Model? _model;
    private Colour _ownTint = Colour.White;
    private Vector3 localposSaved = Vector3.One;
    private int _maxHpValue;
    private float _currentHp;
    private bool _isDead, _isDebugYellow, isIceEffectActive;
    private float _flash = 1f, _squash = 1f, _girth;

    public int MaxHp => _maxHpValue;
    public float CurrentHp => _currentHp;
    public float CurrentHealth => _currentHp;
    public float MaxHealth => _maxHpValue;
    public float HealthRatio => _maxHpValue <= 0 ? 0f : Math.Clamp(_currentHp / _maxHpValue, 0f, 1f);
    public bool IsAlive => !_isDead;
    public bool IsLastHit(float value) => value >= _currentHp;

    private void FindParts()
    {
        if (enemyObje is not null) return;
        enemy = Object.GetInParents<IEnemy>();
        enemyObje = enemy?.GetSceneObject() ?? Object;
        _model = enemyObje.GetInChildren<Figure>(true) ?? enemyObje.GetInChildren<Model>(true);
        if (_model is not null) _ownTint = _model.Tint;
        _girth = enemyObje.Get<CapsuleCollider>()?.Radius ?? 0f;
    }

    /// <summary>A new life; keeps the size that the enemy has now as its own.</summary>
    public void CreateEnemy(float hpValue)
    {
        FindParts();
        localposSaved = enemyObje!.Transform.LocalScale;
        Fill(hpValue);
    }

    /// <summary>A new life of an enemy that never left: the squash of the last hit is undone.</summary>
    public void ResetHealthBar(float hpValue)
    {
        FindParts();
        enemyObje!.Transform.LocalScale = localposSaved;
        Fill(hpValue);
    }

    private void Fill(float hpValue)
    {
        _isDead = isIceEffectActive = _isDebugYellow = false;
        _flash = 1f;
        _maxHpValue = (int)hpValue;
        _currentHp = _maxHpValue;
        _model?.Flash = 0f;
        ApplyCurrentVisualState();
        HpChanged?.Invoke(_currentHp);
    }

    public void TakeDamage(float damage, bool isCrit)
    {
        if (_isDead) return;
        _squash = isCrit ? CritSquash : 1f;
        ReduceHP(damage);
        Write(damage, isCrit);
        if (isCrit) QuestCounterInGame.Instance?.QuestUpdate(QuestType.dealCriticalDamage, 1f, true);
    }

    public virtual void TakeDamageFromEffect(float damage)
    {
        if (_isDead) return;
        ReduceHP(damage);
        Write(damage, isCrit: false);
    }

    private void Write(float damage, bool isCrit)
    {
        var point = (enemy?.GetTDPos() ?? Transform).Position;
        // On the side away from the fighter
        FxManager.instance?.WriteEnemyTextDamage(damage, point, isCrit, beside: (point.X < 0f ? -1f : 1f) * (_girth + 0.45f));
    }

    private void ReduceHP(float value)
    {
        _currentHp = IsKilledInstantly() ? 0f : _currentHp - value;
        HpChanged?.Invoke(_currentHp);
        if (_currentHp > 0f)
        {
            _flash = 0f;
            return;
        }
        _isDead = true;
        _flash = 1f;
        enemyObje!.Transform.LocalScale = localposSaved;
        _model?.Flash = 0f;
        ApplyCurrentVisualState();
        enemy?.Die();
    }

    /// <summary>Some items let any blow fell an ordinary enemy.</summary>
    protected virtual bool IsKilledInstantly() =>
        enemy is { } owner && !owner.IsElitEnemy() && owner is not EnemyBehaviour { IsBossEnemy: true }
        && ItemsBonusInGame.Instance is { } items && items.GetInstantKillNonElitEnemies(out var chance) && Rand.Value * 100f < chance;

    protected override void Update()
    {
        if (_flash >= 1f) return;
        _flash = Math.Min(1f, _flash + Time.Delta * FlashRate);
        var isOver = _flash >= 1f;
        var lost = isOver ? 0f : (1f - bouncPopCurve.Evaluate(_flash)) * _squash;
        enemyObje!.Transform.LocalScale = localposSaved * new Vector3(1f + lost * Bulge, 1f - lost, 1f + lost * Bulge);
        _model?.Flash = _flash < FlashTime * FlashRate ? FlashStrength : 0f;
        if (isOver) ApplyCurrentVisualState();
    }

    /// <summary>A running flash goes on; the colour follows when it is over.</summary>
    public void SetIceEffectActive(bool isActive)
    {
        if (isIceEffectActive == isActive) return;
        isIceEffectActive = isActive;
        if (!_isDead && _flash >= 1f) ApplyCurrentVisualState();
    }

    public void SetDebugYellow(bool isYellow)
    {
        _isDebugYellow = isYellow;
        ApplyCurrentVisualState();
    }

    public EnemyVisualState VisualState
    {
        get
        {
            if (_isDead) return EnemyVisualState.Gray;
            if (_flash < 1f) return EnemyVisualState.TakeDamage;
            if (isIceEffectActive) return EnemyVisualState.Ice;
            if (_maxHpValue > 0 && _currentHp <= 0.4f * _maxHpValue) return EnemyVisualState.RegularHalfHp2;
            return _maxHpValue > 0 && _currentHp <= 0.8f * _maxHpValue ? EnemyVisualState.RegularHalfHp1 : EnemyVisualState.Regular;
        }
    }

    private void ApplyCurrentVisualState()
    {
        if (_model is null) return;
        var state = VisualState;
        _model.Grey = state == EnemyVisualState.Gray && !_isDebugYellow ? 0.75f : 0f;
        var shade = state switch
        {
            EnemyVisualState.RegularHalfHp1 => regularHalfHp1Color,
            EnemyVisualState.RegularHalfHp2 => regularHalfHp2Color,
            _ => regularColor,
        };
        _model.Tint = _isDebugYellow ? DebugYellow : state == EnemyVisualState.Ice ? iceColor
            : new Colour(_ownTint.R * shade.R, _ownTint.G * shade.G, _ownTint.B * shade.B);
    }
}
