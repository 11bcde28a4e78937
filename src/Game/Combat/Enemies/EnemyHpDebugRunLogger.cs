/*
 * Writes two kinds of log entry while the developer switch is on: a table of the base hit points
 * that the wave database gives the first and last enemy of each stage, and a line for an enemy as
 * it spawns. Set side by side, they show what was multiplied onto the base value. Nothing is kept
 * between calls.
 */
using System.Globalization;
using System.Text;

namespace Korvane.Game.Combat;

/// <summary>Writes to the developer's log how the enemies of a run come by their hit points.</summary>
public static class EnemyHpDebugRunLogger
{
    private const string Prefix = "[EnemyHpDebug]";

    public static bool IsEnabled => Developer.IsOn;

    public static void LogRunSummary(int chapter)
    {
        if (!IsEnabled || GameManager.Instance?.waveDB is not { } waves) return;
        var text = new StringBuilder($"{Prefix} Run HP summary | chapterIndex={chapter} chapterNo={chapter + 1}");
        // A chapter with a stage count of zero is still reported as one stage.
        var stages = Math.Max(1, waves.GetEnemyStageCount(chapter));
        for (var stage = 0; stage < stages; stage++)
        {
            var enemies = waves.GetEnemyCrowd(chapter, stage);
            // Progress counts from 0, so the last of 20 enemies stands at 19 / 20 = 0.95, not at
            // 1.
            var last = (enemies - 1f) / enemies;
            text.Append(CultureInfo.InvariantCulture,
                $"\nStage {stage + 1}/{stages} | enemies={enemies} | firstBaseHp={FormatHp(waves.GetEnemyHP(chapter, stage, 0f, false))}")
                .Append(CultureInfo.InvariantCulture,
                    $" | lastBaseHp={FormatHp(waves.GetEnemyHP(chapter, stage, last, false))} | lastRatio={FormatMultiplier(last)}")
                .Append("\n  firstBreakdown: ").Append(waves.GetEnemyHpDebugBreakdown(chapter, stage, 0f))
                .Append("\n  lastBreakdown: ").Append(waves.GetEnemyHpDebugBreakdown(chapter, stage, last));
        }
        Log.Info(text.ToString());
    }

    /// <summary>Only the first and the last enemy of a stage are told.</summary>
    public static void LogStageEndpointSpawn(int chapter, int stage, int spawn, int enemies, enemyType type, float baseHp, float startHp)
    {
        // A stage of one enemy passes as spawn 0 and is told as the first.
        if (!IsEnabled || enemies <= 0 || spawn != 0 && spawn != enemies - 1) return;
        // Worked back from the two values: 150 over a base of 100 gives 1.5. A base of 0 gives 0
        // instead of a division by zero.
        var factor = baseHp == 0f ? 0f : startHp / baseHp;
        Log.Info($"{Prefix} Actual {(spawn == 0 ? "first" : "last")} spawn | chapterNo={chapter + 1} stage={stage + 1} spawn={spawn + 1}/{enemies} " +
            $"type={type} baseHp={FormatHp(baseHp)}"
            + $" * enemyTypeMaxHp={FormatMultiplier(factor)} => startEnemyHp={FormatHp(startHp)}");
    }

    public static string FormatHp(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);
    public static string FormatMultiplier(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);
}
