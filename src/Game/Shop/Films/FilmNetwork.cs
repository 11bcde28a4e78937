namespace Korvane.Game.Shop;

/// <summary>
/// The advertisement network of the desktop: it shows short films of the game itself. Nobody pays for them, so they have no revenue.
/// </summary>
public sealed class FilmNetwork : IMediation
{
    /// <summary>What becomes of a request; tests and developers want to see them all.</summary>
    public enum Fate { Plays, IsNotFound, FailsToStart, NeverStarts }

    private const string Name = "korvane";

    private readonly HashSet<string> _loaded = [];
    private IMediationListener? _listener;

    public Fate NextFate { get; set; }

    public void Initialize(IMediationListener listener, string sdkKey, bool isVerbose)
    {
        _listener = listener;
        GameThread.Post(listener.OnInitialized);
    }

    /// <summary>There are no banners.</summary>
    public void Load(AdKind kind, string adUnitId) => GameThread.Post(() =>
    {
        if (kind == AdKind.Banner || NextFate == Fate.IsNotFound)
        {
            _listener?.OnLoadFailed(kind, adUnitId, new AdError("NO_FILL", "There is no film."));
            return;
        }
        _loaded.Add(adUnitId);
        _listener?.OnLoaded(kind, adUnitId, InfoOf(adUnitId));
    });

    public bool IsReady(AdKind kind, string adUnitId) => _loaded.Contains(adUnitId) && !FilmScreen.IsOpen;

    public void Show(AdKind kind, string adUnitId)
    {
        if (NextFate == Fate.NeverStarts || _listener is not { } listener) return;
        var isThere = IsReady(kind, adUnitId);
        _loaded.Remove(adUnitId);
        if (!isThere || NextFate == Fate.FailsToStart)
        {
            Fail();
            return;
        }
        var info = InfoOf(adUnitId);
        FilmScreen.Play(kind == AdKind.Rewarded, new FilmScreen.Steps(
            Begun: () => listener.OnShown(kind, adUnitId, info),
            Seen: () =>
            {
                if (kind == AdKind.Rewarded) listener.OnRewarded(adUnitId, info);
            },
            Left: () => listener.OnHidden(kind, adUnitId, info),
            Failed: Fail));

        void Fail() => listener.OnShowFailed(kind, adUnitId, new AdError("DISPLAY_FAILED", "The film did not start."));
    }

    private static AdInfo InfoOf(string adUnitId) => new(adUnitId, Name);
}
