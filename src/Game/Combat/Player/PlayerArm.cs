namespace Korvane.Game.Combat;

/// <summary>
/// One rubber arm: a chain of bones laid along the animated arm, or bent toward a punch target. Whoever drives it lays it once
/// a frame, after animation. What is seen follows the bones like rubber: the fist shoots out of its guard, stays a moment
/// where it hit, and is then pulled back with a soft overshoot.
/// </summary>
public class PlayerArm : Component
{
    private const float PunchStretch = 0.155f, PopStretch = 0.175f;

    /// <summary>Longer than a frame at triple speed, or a fast punch would never be seen to land.</summary>
    private const float HoldTime = 0.065f;

    /// <summary>The knuckles touch an enemy's face: a little below the point aimed at, and this far before it.</summary>
    private const float FaceRadius = 0.22f, FaceBelow = 0.2f;

    public struct ArmBone
    {
        public Vector3 Position;
        public float Scale;
    }

    /// <summary>The animated arm. The upper arm's forward is the way out of the shoulder, the hand's that of the knuckles.</summary>
    public required Transform armBone, forearmBone, handBone;
    public ArmBone[] armBones = [];
    public bool isRight;

    /// <summary>The tube that is seen, with as many cross-sections as there are bones.</summary>
    public ChainModel? tube;

    /// <summary>Carries the glove and all that is worn on it.</summary>
    public Transform? fist;

    /// <summary>From the wrist to the knuckles at scale 1.</summary>
    public float gloveLength = 0.66f;

    private float[] _scales = [], _radii = [];
    private Vector3[] _goal = [], _from = [], _shown = [], _speed = [];
    private float _powerScale = 1f, _stretch, _fistScale = 1f;
    private double _holdsUntil;
    private bool _isReaching, _isShown;

    private bool IsHolding => Time.Now < _holdsUntil;

    /// <summary>How far the punch is out: 0 at rest, 1 at the target.</summary>
    public float Stretch => _stretch;

    public void Init()
    {
        var count = armBones.Length;
        _scales = new float[count];
        _radii = new float[count];
        (_goal, _from, _shown, _speed) = (new Vector3[count], new Vector3[count], new Vector3[count], new Vector3[count]);
        for (var i = 0; i < count; i++) _scales[i] = armBones[i].Scale;
    }

    public void SetPowerLevel(int level, float scalePerLevel)
    {
        _powerScale = 1f + Math.Max(0f, scalePerLevel) * Math.Max(0, level);
        ApplyCurrentBaseScale();
    }

    public void ApplyCurrentBaseScale()
    {
        for (var i = 0; i < _scales.Length; i++) armBones[i].Scale = GetPoweredScale(i);
    }

    public float GetPoweredScale(int bone) => _scales[bone] * _powerScale;

    /// <summary>The fist leaves its guard.</summary>
    public void StartOffsets()
    {
        _isReaching = true;
        _stretch = 0f;
        _shown.CopyTo(_from, 0);
    }

    /// <summary>The fist has landed, or the punch was broken off.</summary>
    public void StopOffsets()
    {
        if (_isReaching && _stretch >= 1f) _holdsUntil = Time.Now + HoldTime;
        _isReaching = false;
    }

    public void SetArmBonesToAnim()
    {
        var count = armBones.Length;
        var half = count * 0.5f;
        var (shoulder, elbow, hand) = (armBone.Position, forearmBone.Position, handBone.Position);
        var forearm = 0;
        for (var i = 0; i < count; i++)
            armBones[i].Position = i < half
                ? Vector3.Lerp(shoulder, elbow, Math.Min(1f, i * 2f / count))
                : Vector3.Lerp(elbow, hand, Math.Min(1f, forearm++ * 2f / count));
        _stretch = 0f;
        if (IsHolding)
        {
            Hold(shoulder);
            return;
        }
        RoundOff();
        Follow();
        Show(handBone.Forward);
    }

    /// <summary>Lays the bones toward a point; <paramref name="bend"/> tells how far one lies aside, by its distance from the middle.</summary>
    public void SetArmPosition(Vector3 target, Func<float, float> bend)
    {
        var count = armBones.Length;
        var shoulder = armBone.Position;
        for (var i = 0; i < count; i++)
        {
            var aside = bend(Math.Abs(i - 1 - count / 2));
            if (float.IsNaN(aside)) aside = 0f;
            armBones[i].Position = Vector3.Lerp(shoulder, target, (float)i / count) + new Vector3(isRight ? aside : -aside, 0f, 0f);
        }
        if (IsHolding)
        {
            Hold(shoulder);
            return;
        }
        Bow(shoulder, target);
        if (_isReaching) Reach();
        else Follow();
        Show((_shown[^1] - shoulder).NormalizedOrZero());
    }

    /// <summary>The bones pop one after another, from the shoulder to the fist.</summary>
    public void OnUpgraded() => StartRoutine(Pop());

    public void OnUp(float t)
    {
        _stretch = Math.Clamp(t, 0f, 1f);
        StretchFist(PunchStretch, t);
    }

    public void OnDown(float t) => OnUp(1f - t);
    public void OnUpMax(float t) => StretchFist(PopStretch, t);
    public void OnDownMax(float t) => StretchFist(PopStretch, 1f - t);

    private void StretchFist(float perBone, float t)
    {
        var rest = GetPoweredScale(armBones.Length - 1);
        armBones[^1].Scale = rest + (rest * armBones.Length * perBone - rest) * Math.Clamp(t, 0f, 1f);
    }

    private IEnumerator<Wait> Pop()
    {
        const float step = 0.025f, rate = 7f;
        var count = armBones.Length;
        for (float age = 0f, before = 0f; before < count * step + 2f / rate; before = age, age += Time.Delta)
        {
            for (var i = 0; i < count; i++)
            {
                var t = (age - i * step) * rate;
                // Once past its end, so that the bone comes to rest at its own size.
                if (t > 0f && (before - i * step) * rate < 2f) armBones[i].Scale = GetPoweredScale(i) * (1f + 0.1f * Math.Max(0f, t < 1f ? t : 2f - t));
            }
            yield return default;
        }
    }

    /// <summary>A rubber arm has no elbow.</summary>
    private void RoundOff()
    {
        var last = armBones.Length - 1;
        for (var i = 0; i <= last; i++) _goal[i] = armBones[i].Position;
        for (var pass = 0; pass < 3; pass++)
        {
            var before = _goal[0];
            for (var i = 1; i < last; i++)
            {
                var here = _goal[i];
                _goal[i] = before * 0.25f + here * 0.5f + _goal[i + 1] * 0.25f;
                before = here;
            }
        }
    }

    /// <summary>The arm leaves its shoulder outwards, and ends where the knuckles touch.</summary>
    private void Bow(Vector3 shoulder, Vector3 target)
    {
        var last = armBones.Length - 1;
        var way = target - Vector3.UnitY * FaceBelow - shoulder;
        var length = way.Length();
        var along = length > 1e-4f ? way / length : armBone.Forward;
        var wrist = Math.Max(0.2f, length - FaceRadius - gloveLength * FistSize(armBones[last].Scale));
        var end = shoulder + along * wrist - armBones[last].Position;
        var outwards = armBone.Forward;
        outwards -= along * Vector3.Dot(outwards, along);
        for (var i = 0; i <= last; i++)
        {
            float s = (float)i / last, u = 1f - s;
            _goal[i] = armBones[i].Position + end * s + outwards * (3f * u * u * s * (0.25f + wrist * 0.3f));
        }
    }

    private void Reach()
    {
        var eased = 1f - (1f - _stretch) * (1f - _stretch);
        for (var i = 0; i < _shown.Length; i++) _shown[i] = Vector3.Lerp(_from[i], _goal[i], eased);
        Array.Clear(_speed);
        _fistScale = armBones[^1].Scale;
    }

    /// <summary>The fist stays where it hit; only the shoulder moves on.</summary>
    private void Hold(Vector3 shoulder)
    {
        var moved = shoulder - _shown[0];
        for (var i = 0; i < _shown.Length; i++) _shown[i] += moved * (1f - (float)i / (_shown.Length - 1));
        Show((_shown[^1] - shoulder).NormalizedOrZero());
    }

    private void Follow()
    {
        var seconds = Time.Delta;
        var last = _shown.Length - 1;
        if (!_isShown || seconds > 0.3f)
        {
            _goal.CopyTo(_shown, 0);
            Array.Clear(_speed);
            _isShown = true;
        }
        // Short steps keep the springs calm at triple speed.
        var steps = Math.Max(1, (int)MathF.Ceiling(seconds * 120f));
        var step = seconds / steps;
        _shown[0] = _goal[0];
        for (var i = 1; i <= last; i++)
        {
            var stiffness = 34f - 20f * i / last;
            for (var n = 0; n < steps; n++)
            {
                _speed[i] += ((_goal[i] - _shown[i]) * (stiffness * stiffness) - _speed[i] * (1.15f * stiffness)) * step;
                _shown[i] += _speed[i] * step;
            }
        }
        _fistScale += (armBones[last].Scale - _fistScale) * (1f - MathF.Exp(-14f * seconds));
    }

    private float FistSize(float scale) => scale * (fist?.Parent?.WorldScale.X ?? 1f);

    private void Show(Vector3 knuckles)
    {
        var last = _shown.Length - 1;
        var length = 0f;
        for (var i = 1; i <= last; i++) length += Vector3.Distance(_shown[i - 1], _shown[i]);
        var size = FistSize(1f);
        for (var i = 0; i <= last; i++) _radii[i] = Rigs.ArmRadius((float)i / last, length) * size * (i < last ? armBones[i].Scale : GetPoweredScale(i));
        tube?.Lay(_shown, _radii);
        if (fist is null) return;
        fist.Position = _shown[last];
        fist.LocalScale = new Vector3(_fistScale);
        var end = (_shown[last] - _shown[last - 1]).NormalizedOrZero();
        fist.Rotation = Geometry.LookRotation(knuckles + end * 0.6f);
    }
}
