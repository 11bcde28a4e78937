namespace Korvane.Game.Combat;

/// <summary>One arm slot of the fighter and the punch that owns it.</summary>
public class AttackArmConf
{
    public enum Phase { Idle, WindUp, Reach, Return }

    public required PlayerArm arm;

    /// <summary>Everything of the arm that is seen; hidden while the slot is not in use.</summary>
    public required SceneObject visual;

    /// <summary>The plain glove, which worn gloves replace.</summary>
    public SceneObject[] armObje = [];

    /// <summary>The point that the arm is laid toward while it punches.</summary>
    public Vector3 targetPosa;

    public Phase phase;
    public Transform? target;
    public Vector3 from;
    public float t, speed;
    public double startedAt, reachesAt;

    /// <summary>Whether the fist is drawn back high or low.</summary>
    public bool isLeft;

    /// <summary>How far a bone lies aside, by its distance from the middle of the chain; none outside reach and return.</summary>
    public Func<float, float>? xFunc;

    private readonly Func<float, float> _bend;
    private float _height, _exponent;

    public AttackArmConf() => _bend = x => (_height - MathF.Pow(x, _exponent)) * 0.01f;

    public bool isAttackActive => phase != Phase.Idle;

    /// <summary>How far the fist is drawn back, from 0 to 1.</summary>
    public float WindUp => phase == Phase.WindUp && reachesAt > startedAt
        ? Math.Clamp((float)((Time.Now - startedAt) / (reachesAt - startedAt)), 0f, 1f) : 0f;

    /// <summary>No two punches bend alike.</summary>
    public void DrawBend(int boneCount)
    {
        _exponent = Rand.Range(1f, 1.3f);
        _height = MathF.Pow(boneCount / 2, _exponent);
        xFunc = _bend;
    }

    public void ActivateArm(bool isActive)
    {
        visual.SetActive(isActive);
        if (ItemPanelHandler.Instance.GetSloteHolded(ItemSlot.Gloves) is not null) return;
        foreach (var part in armObje) part.SetActive(isActive);
    }
}
