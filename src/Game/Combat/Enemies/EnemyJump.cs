namespace Korvane.Game.Combat;

/// <summary>How enemies get over the ropes. Heights are those of the world.</summary>
public static class EnemyJump
{
    /// <summary>A short crouch, then off.</summary>
    public static Curve Pace { get; } = new(new(0f, 0f, 0f, 0.3f), new(0.15f, 0.06f, 0.8f, 0.8f), new(1f, 1f, 1.1f, 1.1f));
    public static Curve Way { get; } = Curve.Linear;

    public static Curve HeightIn { get; } = new(new(0f, ArenaPlan.GroundLevel, 0f, 8f), new(0.55f, 1.75f), new(1f, ArenaPlan.RingFloor, -5f));
    public static Curve HeightOut { get; } = new(new(0f, ArenaPlan.RingFloor, 0f, 5f), new(0.45f, 1.5f), new(1f, ArenaPlan.GroundLevel, -8f));
}
