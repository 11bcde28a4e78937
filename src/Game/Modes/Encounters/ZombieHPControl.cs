/*
 * Keeps the hit points of one zombie and turns them into looks and a short swelling of the body.
 * CreateEnemy fills the points and has to come before damage; TakeDamage and TakeDamageFromEffect
 * go through ReduceHp, which starts a pulse or, at 0, calls DieSection and so the enemy's Die.
 * Update drives the pulse, and VisualState picks the look from the points that are left. Changes
 * are announced by a static event without details, so listeners have to read the state for
 * themselves.
 */
namespace Korvane.Game.Modes;

public enum ZombieVisualState { Regular, RegularHalfHp1, RegularHalfHp2, TakeDamage, Gray }

/// <summary>The hit points of a zombie, and how its looks tell of them: it pales as it weakens.</summary>
public class ZombieHPControl : Component, IEnemyHealth, ICombatHealthSource
{
    private const float PulseRate = 5f, PulseSize = 0.04f, FlashTime = 0.08f;

    /// <summary>Raised on every change of any zombie.</summary>
    public static event Action? OnAnyZombieHpChanged;

    /// <summary>A state's look: parts from 0 to 1.</summary>
    public readonly record struct Look(float Grey, float Flash = 0f);

    public Look regularColor, regularHalfHp1Color = new(0.18f), regularHalfHp2Color = new(0.4f), grayColor = new(0.75f), takeDamage = new(0f, 0.22f);

    /// <summary>A bar of its own, if it has one; the display counts heads instead.</summary>
    public SceneObject? hpParent;

    /// <summary>All models below it when empty.</summary>
    public List<Model> targetRenderers = [];

    private IEnemy? enemy;
    private SceneObject? enemyObject;
    private Vector3 savedScale = Vector3.One;
    private int maxHpValue;
    /// <summary>
    /// The pulse runs from 0 to 1; at 1 or more none is running.
    /// </summary>
    private float currentHp, _pulse = 1f;
    private bool isDead, isIceEffectActive;

    public int MaxHp => maxHpValue;
    public float CurrentHp => currentHp;
    public float CurrentHealth => currentHp;
    public float MaxHealth => maxHpValue;
    /// <summary>
    /// The points can exceed the rounded maximum: 2.4 points give a maximum of 2, and the clamp
    /// holds the ratio at 1.
    /// </summary>
    public float HealthRatio => maxHpValue <= 0 ? 0f : Math.Clamp(currentHp / maxHpValue, 0f, 1f);
    public bool IsAlive => !isDead;
    public bool IsLastHit(float value) => value >= currentHp;

    protected override void Start()
    {
        FindParts();
        hpParent?.Transform.LocalScale = Vector3.Zero;
        ApplyCurrentVisualState();
    }

    /// <summary>
    /// A zombie may also vanish without dying, so listeners are told to count again.
    /// </summary>
    protected override void OnDestroy() => OnAnyZombieHpChanged?.Invoke();

    private void FindParts()
    {
        // Start and CreateEnemy both come here in either order; the first call does the search,
        // later ones return.
        if (enemyObject is not null) return;
        enemy = Object.GetInParents<IEnemy>();
        enemyObject = enemy?.GetSceneObject() ?? Object;
        if (targetRenderers.Count == 0) enemyObject.GetAllInChildren(targetRenderers, includeInactive: true);
    }

    public void CreateEnemy(float hpValue)
    {
        FindParts();
        // In the middle of a pulse the present scale is swollen, so the one saved earlier is used
        // again.
        if (_pulse >= 1f) savedScale = enemyObject!.Transform.LocalScale;
        enemyObject!.Transform.LocalScale = savedScale;
        _pulse = 1f;
        isDead = isIceEffectActive = false;
        currentHp = Math.Max(1f, hpValue);
        maxHpValue = Math.Max(1, (int)MathF.Round(hpValue));
        ApplyCurrentVisualState();
        OnAnyZombieHpChanged?.Invoke();
    }

    public void TakeDamage(float damage, bool isCrit)
    {
        if (isDead) return;
        ReduceHp(damage);
        // Written after the loss, so a killing blow shows its number too. It is the full damage,
        // even where fewer points were left.
        Write(damage, isCrit);
        if (isCrit) QuestCounterInGame.Instance?.QuestUpdate(QuestType.dealCriticalDamage, 1f, true);
    }

    public void TakeDamageFromEffect(float damage)
    {
        if (isDead) return;
        ReduceHp(damage);
        Write(damage, isCrit: false);
    }

    private void Write(float damage, bool isCrit)
    {
        if (enemy is not null) FxManager.instance?.WriteEnemyTextDamage(damage, enemy.GetTDPos().Position, isCrit);
    }

    /// <summary>
    /// Does not look at isDead itself; the two damage methods check it before they call.
    /// </summary>
    public void ReduceHp(float damage)
    {
        currentHp -= damage;
        if (currentHp <= 0f)
        {
            currentHp = 0f;
            DieSection();
        }
        else
        {
            _pulse = 0f;
            Apply(ZombieVisualState.TakeDamage);
        }
        // Comes after DieSection, so that listeners see the state after a death and not before it.
        OnAnyZombieHpChanged?.Invoke();
    }

    public void DieSection()
    {
        // Has to be set before EndPulse, which restores the saved scale of a dead zombie and then
        // picks the grey look by this flag.
        isDead = true;
        EndPulse();
        enemy?.Die();
    }

    protected override void Update()
    {
        if (_pulse >= 1f) return;
        // Five pulses would fit in a second, so one lasts 0.2 s.
        _pulse += Time.Delta * PulseRate;
        if (_pulse >= 1f) EndPulse();
        else
        {
            // Half a sine wave: the body is largest at the middle of the pulse, by 4 percent.
            enemyObject!.Transform.LocalScale = savedScale * (1f + PulseSize * MathF.Sin(MathF.PI * _pulse));
            // FlashTime is in seconds and the pulse is not: 0.08 s times 5 is 0.4, and past that
            // the flash gives way to the look of the present health.
            if (_pulse > FlashTime * PulseRate) ApplyCurrentVisualState();
        }
    }

    private void EndPulse()
    {
        if (_pulse < 1f || isDead) enemyObject!.Transform.LocalScale = savedScale;
        _pulse = 1f;
        ApplyCurrentVisualState();
    }

    /// <summary>Ice shows by its own sparks.</summary>
    public void SetIceEffectActive(bool isActive)
    {
        isIceEffectActive = isActive;
        ApplyCurrentVisualState();
    }

    /// <summary>
    /// The lower limit is tested first, because 3 of 10 points meets both. With a maximum of 10, up
    /// to 4 is RegularHalfHp2, up to 8 RegularHalfHp1, above that Regular.
    /// </summary>
    public ZombieVisualState VisualState =>
        isDead ? ZombieVisualState.Gray
        : maxHpValue > 0 && currentHp <= 0.4f * maxHpValue ? ZombieVisualState.RegularHalfHp2
        : maxHpValue > 0 && currentHp <= 0.8f * maxHpValue ? ZombieVisualState.RegularHalfHp1
        : ZombieVisualState.Regular;

    private void ApplyCurrentVisualState() => Apply(VisualState);

    private void Apply(ZombieVisualState state)
    {
        var look = state switch
        {
            ZombieVisualState.RegularHalfHp1 => regularHalfHp1Color,
            ZombieVisualState.RegularHalfHp2 => regularHalfHp2Color,
            ZombieVisualState.TakeDamage => takeDamage,
            ZombieVisualState.Gray => grayColor,
            _ => regularColor,
        };
        // Both values are written each time, so no flash or grey of the former state is left over.
        foreach (var model in targetRenderers) (model.Grey, model.Flash) = (look.Grey, look.Flash);
    }
}
