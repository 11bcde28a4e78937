/*
 * Loads one leaderboard, sends score changes and merges the player's own row into the pages. Init
 * must come first: it fetches the row, then FetchFirstBoard creates the cache and marks the object
 * ready when a board arrives. SetScore and AddScore change the kept row before posting, and
 * GetLeaderboard lays that row over both the global and the local page. Public data such as the
 * name is renewed from Social's local player; score and team stay with the row.
 */
using System.Globalization;

namespace OrvantaSocial;

/// <summary>
/// One leaderboard of the server. The player's own row is kept here and laid into every board that is handed out, so a new score shows at once.
/// A request that the server refuses ends without a word.
/// </summary>
public sealed class Leaderboard(int leaderboardId) : GenericResponseOps
{
    private const string LogFilter = "Leaderboard";
    private const string NoPlayer = "Board player not initialized!";
    private const string NotInitialized = "Leaderboard not initialized!";

    private GenericCachingSystem<LeaderboardContainer>? _cache;
    private BoardPlayer? _boardPlayer;
    private bool _isInitialized;
    /// <summary>
    /// 0 until a board arrives, and for a board that never starts again.
    /// </summary>
    private long _nextUnixSeconds;

    public long GetNextUnixSeconds() => _nextUnixSeconds;

    /// <summary>
    /// The clone keeps callers from changing the kept score. Null until the first board has
    /// arrived.
    /// </summary>
    public BoardPlayer? GetBoardPlayer()
    {
        RenewBoardPlayer();
        return _isInitialized ? _boardPlayer?.Clone() : null;
    }

    public void Init(Action? onResponse, Action<string?>? onError)
    {
        if (_isInitialized)
        {
            LogError("Multiple init requested");
            return;
        }
        Post<BoardPlayer>(Endpoints.UserEp, new LeaderboardRequest(leaderboardId), response => HandleResponse(response, row =>
        {
            if (row is null)
            {
                onError?.Invoke("The answer holds no player.");
                return;
            }
            _boardPlayer = row.Clone();
            FetchFirstBoard(onResponse);
        }, onError), onError);
    }

    private void FetchFirstBoard(Action? onResponse)
    {
        // The variable is declared first because the lambda uses the very cache it is passed to. A
        // refusal calls neither deliver nor fail, so GiveUpRequest tells the cache that the
        // request has ended.
        GenericCachingSystem<LeaderboardContainer> cache = null!;
        cache = new((deliver, fail) => RequestLeaderboardContainer(deliver, fail, () => cache.GiveUpRequest()),
            RemoteConfig.GetInstance().GetInt("social_lb_caching_interval_seconds", 30));
        _cache = cache;
        cache.GetData(board =>
        {
            OrvantaLog.Log(LogFilter, "Global Leaderboard cached");
            _nextUnixSeconds = board.global!.next;
            _isInitialized = true;
            onResponse?.Invoke();
        }, static error =>
        {
            LogError(error ?? "");
            OrvantaLog.LogError("LeaderboardCache", error ?? "", false);
        });
    }

    /// <summary>A board that starts again by itself takes no fixed score.</summary>
    public void SetScore(int score, Action<BoardPlayer>? onResponse, Action<string?>? onError)
    {
        if (_boardPlayer is not { } player)
        {
            Refuse(NoPlayer, onError);
            return;
        }
        if (_nextUnixSeconds != 0)
        {
            Refuse("Can not set score to scheduled tournament!", onError);
            return;
        }
        // player is the kept row itself, so boards show the score before the server answers.
        player.score = score;
        UpdateScore("set", score, _ => onResponse?.Invoke(player.Clone()), onError);
    }

    public void AddScore(int scoreToAdd, Action<BoardPlayer>? onResponse, Action<string?>? onError)
    {
        if (_boardPlayer is not { } player)
        {
            Refuse(NoPlayer, onError);
            return;
        }
        // Adds locally and sends only the difference: 100 plus 5 shows 105 at once and posts 5. If
        // the answer then says 112, that total replaces the sum.
        player.score += scoreToAdd;
        UpdateScore("incr", scoreToAdd, row =>
        {
            onResponse?.Invoke(player.Clone());
            if (row is not null) player.score = row.score;
        }, onError);
    }

    public void GetLeaderboard(Action<LeaderboardContainer>? onResponse, Action<string?>? onError)
    {
        if (_cache is null)
        {
            Refuse("Leaderboard caching system is not initialized.", onError);
            return;
        }
        _cache.GetData(board =>
        {
            _nextUnixSeconds = board.global!.next;
            if (_boardPlayer is not { } player)
            {
                LogError("Board player is not initialized before sorting the leaderboard.");
                return;
            }
            RenewBoardPlayer();
            board.global.records = WithPlayer(board.global.GetRecords(), player);
            board.local!.records = WithPlayer(board.local.GetRecords(), player);
            onResponse?.Invoke(board);
        }, onError);
    }

    /// <summary>Highest score first. A player below the page's last row stays as the server has them.</summary>
    private static List<BoardPlayer> WithPlayer(List<BoardPlayer> page, BoardPlayer player)
    {
        if (page.Count == 0) return [player];
        // Relies on the server's order, with the lowest score last. For 90, 70 and the player's
        // old 50, a new 80 replaces the 50 and sorting gives 90, 80, 70; a score of 40 leaves the
        // page as it came. Equality counts, so a player in last place still gets the renewed row.
        if (player.score >= page[^1].score)
        {
            var own = page.FindIndex(row => row.socialId == player.socialId);
            if (own >= 0) page[own] = player;
        }
        // The sort is stable, so equal scores keep the page's order.
        return [.. page.OrderByDescending(static row => row.score)];
    }

    private void RenewBoardPlayer()
    {
        if (_isInitialized) _boardPlayer?.FillBaseData(Social.Instance.GetPlayer());
        else LogError(NotInitialized);
    }

    /// <summary>
    /// score is the new total for "set" and the amount to add for "incr".
    /// </summary>
    private void UpdateScore(string operation, int score, Action<BoardPlayer?> onResponse, Action<string?>? onError) =>
        Post<BoardPlayer>(Endpoints.PlayerScoreEp.Replace("{id}", leaderboardId.ToString(CultureInfo.InvariantCulture)),
            new LeaderboardPlayerRequest(leaderboardId, operation, score), response => HandleResponse(response, onResponse, onError), onError);

    private void RequestLeaderboardContainer(Action<LeaderboardContainer> onResponse, Action<string?> onError, Action onRefused) =>
        Post<LeaderboardContainer>(Endpoints.BoardEp, new LeaderboardRequest(leaderboardId), response => HandleResponse(response, board =>
        {
            if (board is null)
            {
                onError("The answer holds no leaderboard.");
                return;
            }
            // Callers use global and local without a null check, and WithPlayer reads the rows'
            // members. Missing pages become empty ones and null rows are dropped before the board
            // is passed on.
            board.global ??= new LeaderboardRecords();
            board.local ??= new LeaderboardRecords();
            foreach (var page in (ReadOnlySpan<LeaderboardRecords>)[board.global, board.local]) page.records?.RemoveAll(static row => row is null);
            onResponse(board);
        }, onError), onError, onFailed: _ => onRefused());

    private static void Refuse(string reason, Action<string?>? onError)
    {
        onError?.Invoke(reason);
        LogError(reason);
    }

    private static void LogError(string text) => OrvantaLog.LogError(LogFilter, text, false);
}
