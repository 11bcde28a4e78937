namespace Korvane.Game.Combat;

/// <summary>Stays on the canvas below a figure that leaps about within its clips.</summary>
public class FootShadow : Component
{
    private const float AboveFloor = 0.03f;

    public required Figure figure;

    protected override void OnEnable() => Follow();
    protected override void LateUpdate() => Follow();

    private void Follow()
    {
        var place = figure.Transform.ToWorld(figure.Pose.Lift);
        Transform.Position = place with { Y = ArenaPlan.RingFloor + AboveFloor };
    }
}
