namespace Korvane.Game.Combat;

/// <summary>A figure on show with two rubber arms. It can hold the right one out towards a point.</summary>
public class ThunderController : Component
{
    public required Animator animator;
    public required PlayerArm leftArm, rightArm;

    /// <summary>Set by the scene or by a clip.</summary>
    public bool isAttackActive;
    public Transform? targetRPos;

    private Func<float, float>? xFunc;

    public int BoneCount => rightArm.armBones.Length;

    protected override void Start()
    {
        foreach (var arm in (PlayerArm[])[leftArm, rightArm])
        {
            arm.Init();
            arm.OnUpgraded();
        }
    }

    protected override void LateUpdate()
    {
        if (!isAttackActive)
        {
            leftArm.SetArmBonesToAnim();
            rightArm.SetArmBonesToAnim();
            // The bow of the last quiet frame is the one that a reach keeps.
            var power = Rand.Range(1f, 1.3f);
            var half = MathF.Pow(BoneCount / 2, power);
            xFunc = x => (half - MathF.Pow(x, power)) * 0.01f;
        }
        else if (xFunc is not null && targetRPos is not null)
        {
            rightArm.SetArmPosition(targetRPos.Position, xFunc);
        }
    }
}
