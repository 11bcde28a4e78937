/*
 * Runs a coin prize from its arrival to its removal. `Spawn` sets the value, grows the prize and
 * opens the collider after a delay. Each call of `TakeDamage` then hides one model and pays a
 * quarter of the value, and the fourth closes the collider and starts `Vanish`, which destroys the
 * object. `_attackCount` is the state that ties these steps together.
 */
using System.Globalization;

namespace Korvane.Game.Combat;

/// <summary>A prize that pays coins for each of four punches.</summary>
public class ComboPrize : Component, IHitable
{
    private const int Punches = 4;

    public Animator? animDummy;

    /// <summary>The target itself; appears once the prize has grown.</summary>
    public required SceneObject dummy;

    /// <summary>One for each punch: hidden by it, and its coins come from there.</summary>
    public required SceneObject[] models;
    public required Collider col;
    public ParticleSystem? particleShine;
    public Label? textPrize;

    private float valuePrize;
    private int _attackCount;

    private bool IsDead => _attackCount >= Punches;

    public void Spawn(int multiplier)
    {
        var counted = Math.Max(1, multiplier);
        // A multiplier of 3 makes the prize worth 250, or 62.5 a punch. Zero or less counts as 1,
        // which gives 150.
        valuePrize = 100f + 50f * counted;
        textPrize?.Text = string.Create(CultureInfo.InvariantCulture, $"x{counted} Combo Prize");
        col.Enabled = false;
        StartRoutine(Come());
        Invoke(nameof(DelayActive), DelayActive, 1f);
    }

    /// <summary>
    /// Asks again whether the prize is dead, so a late call cannot open the collider of one that is
    /// vanishing.
    /// </summary>
    private void DelayActive() => col.Enabled = !IsDead;

    private IEnumerator<Wait> Come()
    {
        animDummy?.SetTrigger(AnimatorHashHolder.ComeHash);
        for (var t = 0f; t < 1f;)
        {
            // Growth takes a tenth of a second, and the cap makes the last frame full size
            // exactly. `dummy` appears only after that.
            t = Math.Min(1f, t + Time.Delta * 10f);
            Transform.LocalScale = new Vector3(t);
            yield return default;
        }
        dummy.SetActive(true);
        animDummy?.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    public void TakeDamage(float damage)
    {
        if (IsDead) return;
        animDummy?.SetTrigger(AnimatorHashHolder.PopHash);
        // The count goes up as the model is fetched, so the indexes run from 0 to 3 and `models`
        // needs at least four entries. The `IsDead` test below already sees this punch; the size
        // of `damage` plays no part.
        var model = models[_attackCount++];
        model.SetActive(false);
        PayQuarter(model.Transform.Position + Vector3.UnitY * 0.5f);
        if (IsDead)
        {
            col.Enabled = false;
            particleShine?.Stop();
            StartRoutine(Vanish());
        }
        AudioManager.Instance?.CoincPlay();
        AudioManager.Instance?.PlayPunch();
        FxManager.instance?.PrizeTDParticle(Transform.Position + Vector3.UnitY * 1.5f);
    }

    private void PayQuarter(Vector3 point)
    {
        var amount = valuePrize / Punches;
        if (TalentUpgradeInGame.Instance is { } perks && perks.IsTypeEarned(PrizeTalentType.comboHunter, out var percent)) amount *= 1f + percent / 100f;
        if (GameManager.Instance?.GetInGameUI is { } ui)
        {
            // The talent percent is applied before this call, and the amount that comes back is
            // the one registered, shown and counted for the quest. With a talent of 20 percent,
            // 62.5 goes in as 75.
            amount = ui.GetCollectedRunRewardAmount(amount, CurrencyTypes.Coins);
            ui.RegisterRunCurrencyReward(CurrencyTypes.Coins, amount);
        }
        CurrenciesHandler.Instance?.Spawn3DCurrencyForPunchBag(amount, CurrencyTypes.Coins, point, 5, isFake: true);
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.collectCoin, MathF.Round(amount), true);
    }

    private IEnumerator<Wait> Vanish()
    {
        // Leaves the combo counter's list before shrinking, so it is no longer listed when it is
        // destroyed.
        ComboCounter.Instance?.RemovePrizeInList(Object);
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * 10f);
            Transform.LocalScale = new Vector3(1f - t);
            yield return default;
        }
        Object.Destroy();
    }
}
