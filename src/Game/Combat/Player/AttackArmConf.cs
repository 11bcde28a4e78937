namespace Korvane.Game.Combat;

/// <summary>
/// One arm slot and the course of its punch: wind-up, reach, impact, return. Punches start several times a second on up to six
/// arms, so they are a state of the slot and not a routine. Step it late in the frame, then lay the arm.
/// </summary>
public class AttackArmConf
{
    private const float ReachRate = 5.25f, ReturnRate = 9f;

    /// <summary>Seconds. A quicker fist would not be seen to fly, so it leaves earlier; it never lands later.</summary>
    private const float ShortestFlight = 0.1f;

    private enum Phase { Idle, WindUp, Reach, Return }

    public required PlayerArm arm;

    /// <summary>Everything of the arm that is seen; hidden while the slot is not in use.</summary>
    public required SceneObject visual;

    private readonly Func<float, float> _bend;
    private Phase _phase;
    private Action<AttackArmConf>? _landed;
    private Vector3 _targetPosa;
    private float _t, _speed, _height, _exponent;
    private double _startedAt, _reachesAt, _landsAt;

    /// <summary>How far a bone lies aside, by its distance from the middle of the chain; none outside reach and return.</summary>
    private Func<float, float>? _xFunc;

    public AttackArmConf() => _bend = x => (_height - MathF.Pow(x, _exponent)) * 0.01f;

    public bool isAttackActive => _phase != Phase.Idle;
    public Transform? Target { get; private set; }

    /// <summary>Whether the fist is drawn back high, not low.</summary>
    public bool IsHigh { get; private set; }

    /// <summary>How far the idle fist is drawn back already for a punch that is due, from 0 to 1.</summary>
    public float Readiness { get; set; }

    /// <summary>How far the fist is drawn back, from 0 to 1.</summary>
    public float WindUp => _phase switch
    {
        Phase.Idle => Readiness,
        Phase.WindUp => Math.Clamp(Math.Max(Readiness, (float)((Time.Now - _startedAt) / Math.Max(1e-3, _reachesAt - _startedAt))), 0f, 1f),
        _ => 0f,
    };

    /// <param name="delay">Of the wind-up at speed 1.</param>
    /// <param name="landed">The fist is at its target.</param>
    public void StartPunch(Transform target, float speed, float delay, bool isHigh, Action<AttackArmConf> landed)
    {
        if (isAttackActive) Release();
        (Target, _speed, IsHigh, _landed) = (target, speed, isHigh, landed);
        _phase = Phase.WindUp;
        _startedAt = Time.Now;
        _landsAt = Time.Now + (delay + 1f / ReachRate) / speed;
        _reachesAt = Math.Max(Time.Now, Math.Min(Time.Now + delay / speed, _landsAt - ShortestFlight));
    }

    /// <summary>Moves the punch on; true when it has come back by itself. It ends without a hit when its target is destroyed.</summary>
    /// <param name="aimHeight">Above the target's feet.</param>
    /// <param name="side">1 bends the arm to the world's right, -1 to its left.</param>
    public bool Step(Curve moveCurve, float aimHeight, float side)
    {
        if (!isAttackActive) return false;
        // One that went back to its pool still stands where it fell.
        if (Target is not { Object.IsDestroyed: false })
        {
            Release();
            return false;
        }
        var aim = Target.Position + Vector3.UnitY * aimHeight;
        if (_phase == Phase.WindUp && Time.Now >= _reachesAt) BeginReach();
        if (_phase == Phase.Reach)
        {
            _t = (float)((Time.Now - _reachesAt) / (_landsAt - _reachesAt));
            arm.OnUp(_t);
            _targetPosa = aim + Aside(moveCurve, side);
            if (_t >= 1f) Land();
        }
        if (_phase != Phase.Return) return false;
        _t -= Time.Delta * _speed * ReturnRate;
        arm.OnDown(1f - _t);
        _targetPosa = Vector3.Lerp(arm.handBone.Position, aim, Math.Clamp(_t, 0f, 1f)) + Aside(moveCurve, side);
        if (_t > 0f) return false;
        Release();
        return true;
    }

    private void BeginReach()
    {
        // No two punches bend alike.
        var half = arm.armBones.Length / 2;
        _exponent = Rand.Range(1f, 1.3f);
        _height = MathF.Pow(half, _exponent);
        _xFunc = _bend;
        arm.StartOffsets();
        _phase = Phase.Reach;
    }

    private void Land()
    {
        Lay(); // the knuckles touch before the hit throws the enemy back
        try
        {
            _landed!(this);
        }
        catch
        {
            Release();
            throw;
        }
        if (_phase != Phase.Reach) return; // the hit may have ended the run, and with it the punch
        arm.StopOffsets();
        _phase = Phase.Return;
    }

    private Vector3 Aside(Curve moveCurve, float side)
    {
        var aside = _bend(moveCurve.Evaluate(_t) * arm.armBones.Length);
        return float.IsNaN(aside) ? default : new Vector3(aside * side, 0f, 0f);
    }

    /// <summary>Lays the arm toward its target, or on the posed body.</summary>
    public void Lay()
    {
        if (_xFunc is not null) arm.SetArmPosition(_targetPosa, _xFunc);
        else arm.SetArmBonesToAnim();
    }

    public void Release()
    {
        arm.StopOffsets();
        arm.OnDown(1f);
        _xFunc = null;
        Target = null;
        _phase = Phase.Idle;
    }

    public void ActivateArm(bool isActive) => visual.SetActive(isActive);
}
