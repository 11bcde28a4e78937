namespace Korvane.Game.Core;

/// <summary>Names of animator parameters that many places use. Upper and lower case count.</summary>
public static class AnimatorHashHolder
{
    public const string
        AttackHash = "Attack", PopHash = "pop", DoneHash = "done", ComeHash = "come", HideHash = "hide", ShowHash = "show", GoHash = "go",
        DeadHash = "dead", Dead1Hash = "dead1", Dead2Hash = "dead2", Dead3Hash = "dead3", Dead4Hash = "dead4",
        AliveHash = "alive", TauntHash = "taunt", WinHash = "Win", RoarHash = "roar", LevelUpHash = "levelup", ShakeHash = "shake",
        WavingHash = "waving", IncreaseHash = "increase";
}
