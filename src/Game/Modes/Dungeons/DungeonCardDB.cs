namespace Korvane.Game.Modes;

/// <summary>The cars of the levels, and how much they stand.</summary>
public class DungeonCardDB
{
    public sealed class DungeonCarEntry
    {
        /// <summary>Builds a fresh car.</summary>
        public Func<SceneObject>? carTemplate;
    }

    public float baseHp = 10f, hpIncreasePerStep = 2f;

    /// <summary>One a step; after the last it begins anew.</summary>
    public List<DungeonCarEntry> carSequence = [];

    public DungeonCarEntry? GetCarForStep(int step) => carSequence.Count == 0 ? null : carSequence[Math.Max(step, 0) % carSequence.Count];
    public float GetHpForStep(int step) => baseHp + hpIncreasePerStep * Math.Max(step, 0);
}
