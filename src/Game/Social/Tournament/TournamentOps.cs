/*
 * Sends the tournament requests to the server and turns what comes back into callbacks. Most
 * methods build a request record and hand it to MakeRequest, which posts it with a configured
 * timeout and folds bad codes, transport errors and refusals into one onError. AddScore and
 * AddScores go to Post directly, because their caller needs the whole response, a timeout of its
 * own and the raw refusal. TournamentManagerOps posts the start-up request by itself and shares no
 * state with the others.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace OrvantaSocial;

/// <summary>The tournament requests. Each ends in one of its callbacks.</summary>
public sealed class TournamentOps : GenericResponseOps
{
    public void GetTournaments(Action<TournamentsResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentsAll, new GeneralTournamentRequest(), onResponse, onError);

    public void GetMyTournaments(Action<MyTournamentsResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentsMine, new GeneralTournamentRequest(), onResponse, onError);

    public void GetMyTournamentResults(Action<MyTournamentResultsResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentsResult, new GeneralTournamentRequest(), onResponse, onError);

    public void GetBoard(int tournamentId, int scheduleId, Action<TournamentBoardResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentGetBoardEp, new TournamentRequest(tournamentId, scheduleId), onResponse, onError);

    public void JoinTournament(int tournamentId, int scheduleId, int segmentId, Action<TournamentJoinResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentJoinEp, new TournamentJoinRequest(tournamentId, scheduleId, segmentId), onResponse, onError);

    public void ClaimTournament(int tournamentId, int scheduleId, Action<TournamentFinishResponse?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentClaimEp, new TournamentFinishRequest(tournamentId, scheduleId), onResponse, onError);

    /// <summary>
    /// The answer is handed on as a bare JToken, so its shape is left to the caller. The updates
    /// may be null; the request then carries an empty list.
    /// </summary>
    public void AddMatch(int tournamentId, int scheduleId, List<ScoreUpdate>? updates, Action<JToken?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentAddMatchEp, new TournamentAddMatchRequest(tournamentId, scheduleId, updates), onResponse, onError);

    public void ListMatches(int tournamentId, int scheduleId, Action<List<TournamentMatchItem>?> onResponse, Action<string?> onError) =>
        MakeRequest(Endpoints.TournamentListMatchesEp, new TournamentListMatchesRequest(tournamentId, scheduleId), onResponse, onError);

    /// <summary>
    /// Exposes the refusal as a WebAnswer, so that the caller can tell an ended tournament from a
    /// passing trouble. MakeRequest would reduce it to an error text.
    /// </summary>
    public void AddScore(int score, int tournamentId, int scheduleId, int timeout,
        Action<GenericResponse<TournamentAddScoreResponse>> onResponse, Action<string?> onError, Action<WebAnswer> onFailedResponse) =>
        Post(Endpoints.TournamentAddScoreEp, new TournamentAddScoreRequest(tournamentId, scheduleId, score), onResponse, onError, timeout, onFailedResponse);

    public void AddScores(int tournamentId, int scheduleId, List<PlayerScore> scores, int timeout,
        Action<GenericResponse<TournamentBulkAddScoresResponse>> onResponse, Action<string?> onError, Action<WebAnswer> onFailedResponse) =>
        Post(Endpoints.TournamentAddScoresEp, new TournamentAddScoresRequest(tournamentId, scheduleId, scores), onResponse, onError, timeout, onFailedResponse);

    public void TournamentHealthCheck(Action<bool> then) => CheckServerHealth("tournament_health_check_timeout", "TOURNAMENT", then);

    /// <summary>
    /// T is the type of the data inside the response, not of the whole answer. The timeout is read
    /// from the remote config at each call, with 30 when the key is not set.
    /// </summary>
    private static void MakeRequest<T>(string url, object record, Action<T?> onResponse, Action<string?> onError) =>
        Post<T>(url, record, response =>
        {
            // A good code without data still reaches onResponse, with null. A code such as 202
            // reaches onError with null, so handlers must bear both.
            if (response.responseCode is 200 or 201) onResponse(response.data);
            else onError(null);
        }, onError, RemoteConfig.GetInstance().GetInt("tournament_base_timeout", 30), refusal => HandleErrorResponse(refusal,
            (code, message) => onError(string.Create(CultureInfo.InvariantCulture, $"Error {code}: {message}"))));
}

/// <summary>The tournaments with which a game could start; nothing asks for them yet.</summary>
public sealed class TournamentManagerOps : SocialOps
{
    /// <summary>
    /// Gives neither timeout nor refusal handler, so what Post does without them applies here.
    /// </summary>
    public void GetTournamentInitialConfig(Action<GenericResponse<TournamentInitResponse>> onResponse, Action<string?> onError) =>
        Post(Endpoints.TournamentInit, new GeneralTournamentRequest(), onResponse, onError);
}
