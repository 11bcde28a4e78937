/*
 * Listens to the hit points found among its parents while enabled, and does nothing if there are
 * none.
 */
namespace Korvane.Game.Combat;

/// <summary>Bubbles rise from the fighter while it is poisoned.</summary>
public class PlayerEffectShower : Component
{
    public required ParticleSystem poison;

    private HpBehaviour? _hp;

    protected override void OnCreate() => _hp = Object.GetInParents<HpBehaviour>();

    protected override void OnEnable()
    {
        if (_hp is null) return;
        _hp.PoisonStateChanged += HandlePoisonStateChanged;
        // The event tells of changes alone, so the present state is applied by hand for poison
        // that began or ended while this was disabled.
        HandlePoisonStateChanged(_hp.IsPoisoned);
    }

    protected override void OnDisable()
    {
        _hp?.PoisonStateChanged -= HandlePoisonStateChanged;
    }

    private void HandlePoisonStateChanged(bool isPoisoned)
    {
        if (isPoisoned) poison.Play();
        else poison.Stop();
    }
}
