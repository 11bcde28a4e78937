namespace Korvane.Game.Data;

/// <summary>
/// How enemies grow from chapter to chapter and how fast they come, in the form of the remote texts that may replace each as a whole.
/// <see cref="WaveTable"/> is tuned against it.
/// </summary>
public static class EnemyGrowthTable
{
    /// <summary>Hit points of a boss, as a multiple of those of the last enemy before him.</summary>
    public const float BossHealth = 120f;

    /// <summary>Of the first boss, and the part of it that each chapter adds.</summary>
    public const float BossDamage = 4.5f, BossDamagePerChapter = 0.5f;

    public const string ScalingText =
        """
        {
          "0": { "hpChapter": 1, "hpStage": 1.05, "dmgChapter": 1, "dmgStage": 1 },
          "1": { "hpChapter": 3, "hpStage": 1.05, "dmgChapter": 2, "dmgStage": 1 },
          "2": { "hpChapter": 9, "hpStage": 1.05, "dmgChapter": 2, "dmgStage": 1 },
          "3": { "hpChapter": 14, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "4": { "hpChapter": 21, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "5": { "hpChapter": 30, "hpStage": 1.05, "dmgChapter": 1.5, "dmgStage": 1 },
          "6": { "hpChapter": 90, "hpStage": 1.065, "dmgChapter": 1.5, "dmgStage": 1 },
          "7": { "hpChapter": 150, "hpStage": 1.08, "dmgChapter": 1.5, "dmgStage": 1 },
          "8": { "hpChapter": 220, "hpStage": 1.095, "dmgChapter": 1.5, "dmgStage": 1 },
          "9": { "hpChapter": 300, "hpStage": 1.11, "dmgChapter": 1.5, "dmgStage": 1 },
          "10": { "hpChapter": 390, "hpStage": 1.125, "dmgChapter": 1.5, "dmgStage": 1 },
          "11": { "hpChapter": 480, "hpStage": 1.14, "dmgChapter": 1.5, "dmgStage": 1 },
          "12": { "hpChapter": 580, "hpStage": 1.155, "dmgChapter": 1.5, "dmgStage": 1 },
          "13": { "hpChapter": 690, "hpStage": 1.17, "dmgChapter": 1.5, "dmgStage": 1 },
          "14": { "hpChapter": 810, "hpStage": 1.185, "dmgChapter": 1.5, "dmgStage": 1 },
          "15": { "hpChapter": 940, "hpStage": 1.2, "dmgChapter": 1.5, "dmgStage": 1 },
          "16": { "hpChapter": 1080, "hpStage": 1.215, "dmgChapter": 1.5, "dmgStage": 1 },
          "17": { "hpChapter": 1230, "hpStage": 1.23, "dmgChapter": 1.5, "dmgStage": 1 },
          "18": { "hpChapter": 1390, "hpStage": 1.245, "dmgChapter": 1.5, "dmgStage": 1 },
          "19": { "hpChapter": 1600, "hpStage": 1.26, "dmgChapter": 1.5, "dmgStage": 1 },
          "20": { "hpChapter": 1800, "hpStage": 1.275, "dmgChapter": 1.5, "dmgStage": 1 },
        }
        """;

    public const string SpawnDelayText =
        """
        { // of each stage: first delay, decrease for each enemy, shortest delay
          0: { 0: 1.3, 1: 0.02, 2: 0.9 },
          1: { 0: 1, 1: 0.02, 2: 0.75 },
          2: { 0: 0.9, 1: 0.02, 2: 0.75 },
          3: { 0: 0.7, 1: 0.02, 2: 0.6 },
        }
        """;
}
