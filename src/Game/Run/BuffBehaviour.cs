/*
 * Runs one routine per pickup, started by SetType: the pickup hops away from the fighter, rests,
 * then chases him, and only on arrival raises the stat, refreshes its display and destroys its
 * object. Without a fighter the routine ends at once and grants nothing.
 */
namespace Korvane.Game.Run;

/// <summary>A stat lying in the arena: it pops out, rests, and flies to the fighter, whose stat it raises for the run.</summary>
public class BuffBehaviour : Component
{
    private const float PopSpeed = 2.25f, FlightSpeed = 3f, Rest = 1.5f;

    /// <summary>Size during the pop, and height during a flight.</summary>
    public Curve scalePop = Curve.Linear, curveLerp = new(new(0f, 0f, 0f, 4f), new(0.5f, 1f), new(1f, 0f, -4f));
    public ParticleSystem? zone;

    public void SetType(PlayerStatType type, float amount) => StartRoutine(Run(type, amount));

    private IEnumerator<Wait> Run(PlayerStatType type, float amount)
    {
        if (PlayerBehaviour.Instance is not { } player) yield break;
        var start = Transform.Position;
        // Exactly on top of the fighter there is no direction, so this is zero and the pickup
        // lands where it started.
        var away = (start - player.Transform.Position).NormalizedOrZero().Flat();
        var landing = (start + away * Rand.Range(0.2f, 0.5f)) with { Y = 0f };
        // The clamp lets the last pass land exactly on t = 1; at 2.25 per second the hop takes
        // about 0.44 seconds.
        for (var t = 0f; t < 1f;)
        {
            yield return default;
            t = Math.Min(1f, t + Time.Delta * PopSpeed);
            Transform.Position = Vector3.Lerp(start, landing, t) with { Y = curveLerp.Evaluate(t) * 1.2f };
            Transform.LocalScale = new Vector3(scalePop.Evaluate(t));
        }
        zone?.Play();
        yield return Wait.Seconds(Rest);

        Object.Layer = Layers.Empty;
        zone?.Stop(clear: true);
        for (var t = 0f; t < 1f;)
        {
            yield return default;
            t = Math.Min(1f, t + Time.Delta * FlightSpeed);
            // The fighter's position is read anew each frame, so the flight still meets him if he
            // moves; height comes from the curve alone.
            Transform.Position = Vector3.Lerp(landing, player.Transform.Position, t) with { Y = curveLerp.Evaluate(t) };
        }
        var name = type switch { PlayerStatType.range => "range", PlayerStatType.maxhp => "health", _ => "damage" };
        ToastMessages.instance?.LoadToast($"Collected: +{PlayerStatWriter.FormatStatValue(PlayerStatType.damage, amount)} {name}", toastType.green);
        PlayerStatController.instance?.AddStat(type, amount);
        PlayerStatSkillUIControl.Instance?.SetStatValue(type);
        Object.Destroy();
    }
}
