/*
 * Passes static calls on to one TournamentManagerService, which holds the lists and does the work.
 * The first use of a member that needs the service builds it, and after Reset the next use builds
 * a fresh one that needs Init again.
 */
namespace OrvantaSocial;

/// <summary>Tournaments as a game uses them. <see cref="Init"/> comes first; the lists are null before it is done.</summary>
public static class TournamentManager
{
    private static TournamentManagerService? _service;

    public static TournamentManagerService Service => _service ??= new TournamentManagerService();

    /// <summary>
    /// Handlers are kept by the service itself, so they are lost with it at Reset.
    /// </summary>
    public static event Action? OnTournamentsUpdated
    {
        add => Service.OnTournamentsUpdated += value;
        remove => Service.OnTournamentsUpdated -= value;
    }

    public static void Init(Action? then) => Service.Init(then);
    public static List<Tournament>? GetTournaments() => Service.GetTournaments();
    public static Tournament? GetTournamentById(int tournamentId) => Service.GetTournamentById(tournamentId);
    public static TournamentResult? GetTournamentResultById(int tournamentId) => Service.GetTournamentResultById(tournamentId);
    public static long GetServerTime() => Service.GetServerTime();
    public static void IsOnline(Action<bool> then) => Service.IsOnline(then);

    internal static void Reset()
    {
        _service = null;
        Tournament.Reset();
        TournamentResult.Reset();
        TournamentRepository.Reset();
    }
}
