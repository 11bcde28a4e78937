namespace Korvane.Tests;

/// <summary>What a player does with one of the game's films.</summary>
internal static class FilmTaps
{
    public static FilmNetwork Network => (FilmNetwork)VTAdvertisementManager.Instance.mediation;

    /// <summary>The first films come two seconds after the start.</summary>
    public static void Await()
    {
        for (var i = 0; i < 50 && AdManager.Instance is not { IsRewardedVideoReady: true }; i++) Loop.Run(0.1f);
    }

    public static void SeeToTheEnd()
    {
        Loop.Run(FilmScreen.Length + 0.1f);
        PlayedGame.Tap("GoOn");
        Loop.Run(0.05f);
    }

    /// <summary>Says so twice, since a reward is at stake.</summary>
    public static void LeaveEarly()
    {
        PlayedGame.Tap("Leave");
        PlayedGame.Tap("Leave");
        Loop.Run(0.05f);
    }
}
