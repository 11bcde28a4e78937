/*
 * Runs a breakable prize that is hit by punches and leaves a reward. `Spawn` keeps the collider
 * shut during the flight, then `TakeDamage` counts punches and throws pieces off through
 * `ThrowFirst`. The fourth punch starts `Break`, which drops the reward, blasts the remaining
 * pieces and destroys the bag. `models` holds the pieces still on the bag, and thrown ones finish
 * on their own in `FallAndVanish`.
 */
namespace Korvane.Game.Combat;

/// <summary>A prize that flies in and is punched to pieces: three pieces a punch, and a chest or a skill card with the fourth.</summary>
public class PunchingBag : Component, IHitable
{
    private const int PunchesToBreak = 4, PiecesPerPunch = 3, FewestForPunch = 6;
    private const float BlastRadius = 200f;

    public Animator? anim;

    /// <summary>Off until the bag has arrived.</summary>
    public required Collider colPunchBag;

    /// <summary>0 to 1: how often a skill card drops in place of a chest.</summary>
    public float chestDropRate = 0.5f;
    public List<SceneObject> models = [];

    /// <summary>
    /// Counts punches, not damage: the strength passed to `TakeDamage` is ignored.
    /// </summary>
    private int takedDamage;

    private bool IsDead => takedDamage >= PunchesToBreak;

    public void Spawn()
    {
        colPunchBag.Enabled = false;
        anim?.SetTrigger("fly");
        Invoke(nameof(DelayActive), DelayActive, 4.25f);
    }

    private void DelayActive() => colPunchBag.Enabled = true;

    public void TakeDamage(float damage)
    {
        if (IsDead) return;
        // Throwing only from six pieces up leaves at least three for `Break`. Twelve pieces go to
        // 9, 6 and 3, and the fourth punch throws none.
        var thrown = models.Count >= FewestForPunch ? PiecesPerPunch : 0;
        for (var i = 0; i < thrown; i++) ThrowFirst();
        takedDamage++;
        if (IsDead) StartRoutine(Break());
        anim?.SetTrigger("takeDamage");
        FxManager.instance?.EnemyTDParticle(Transform.Position + Vector3.UnitY * 0.75f);
        AudioManager.Instance?.BreakSound();
        AudioManager.Instance?.PlayPunch();
    }

    private void ThrowFirst()
    {
        var piece = models[0];
        models.RemoveAt(0);
        // Once detached, the piece no longer follows the bag. Its routine runs on its own `Body`,
        // so it continues after the bag is destroyed; each thrown piece therefore needs a `Body`.
        piece.Transform.SetParent(null);
        Blast(piece, 9f);
        piece.Get<Body>()!.StartRoutine(FallAndVanish(piece));
    }

    private void Blast(SceneObject piece, float force)
    {
        if (piece.Get<Body>() is not { } body) return;
        // A kinematic body ignores forces, so this must come first. The blast is centred one unit
        // below the bag and so pushes pieces upwards.
        body.IsKinematic = false;
        body.AddExplosionForce(force, Transform.Position - Vector3.UnitY, BlastRadius);
    }

    private static IEnumerator<Wait> FallAndVanish(SceneObject piece)
    {
        yield return Wait.Seconds(Rand.Range(0.5f, 0.7f));
        piece.Get<Body>()!.IsKinematic = true;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 4f;
            // The factor multiplies the size already reduced, so shrinking speeds up: with steps
            // of a quarter the size goes 0.75, 0.375, about 0.09, then 0.
            piece.Transform.LocalScale *= 1f - Math.Min(1f, t);
            yield return default;
        }
        piece.Destroy();
    }

    private IEnumerator<Wait> Break()
    {
        ComboCounter.Instance?.RemovePrizeInList(Object);
        // The reward drops at once, before the pieces have flown and shrunk. `IsDead` already
        // holds, so no further punch can change `models` while the loops below walk through it.
        CreateBuff();
        colPunchBag.Enabled = false;
        foreach (var piece in models) Blast(piece, 5f);
        yield return Wait.Seconds(1f);
        foreach (var piece in models)
            if (piece.Get<Body>() is { } body) body.IsKinematic = true;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 5f;
            foreach (var piece in models) piece.Transform.LocalScale *= 1f - Math.Min(1f, t);
            yield return default;
        }
        Object.Destroy();
    }

    private void CreateBuff()
    {
        // A card needs both a roll below the rate and at least one owned skill. With no skill
        // owned or no `GameManager`, the wooden chest drops whatever the roll.
        if (Rand.Value < chestDropRate && GameManager.Instance is { statDB.ownedSkills.Count: > 0 })
            FxManager.instance?.CreateSkillUpgradeCard(Transform.Position * 0.1f);
        else FxManager.instance?.ChestDropGoPlayer(Transform.Position, ChestTypes.wood, 1);
    }
}
