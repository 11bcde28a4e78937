namespace Korvane.Game.Combat;

/// <summary>One rubber arm: a chain of bones laid along the animated arm, or bent toward a punch target.</summary>
public class PlayerArm : Component
{
    public required Transform armBone, forearmBone, handBone;
    public required Transform[] armBones;
    public bool isRight;
    public float offsetRadius = 0.05f;

    public void Init() { }
    public void SetPowerLevel(int level, float scalePerLevel) { }
    public void ApplyCurrentBaseScale() { }
    public void StartOffsets() { }
    public void StopOffsets() { }
    public void SetArmBonesToAnim() { }
    public void SetArmPosition(Vector3 target, Func<float, float> bend) { }
    public void OnUpgraded() { }
    public void OnUp(float t) { }
    public void OnDown(float t) { }
    public void OnUpMax(float t) { }
    public void OnDownMax(float t) { }
}
