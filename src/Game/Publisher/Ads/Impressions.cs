/*
 * Sends the placement events of interstitial and rewarded advertisements. One object serves one
 * advertisement: ShowCalled or ShowTapped comes first and stores the place that later events
 * repeat, then VideoAdReady or VideoShown stores the mediation text without sending anything. Both
 * classes end in Impression.Send, which adds the current level, the id and the result.
 */
namespace Korvane.Game.Publisher;

// The events that tell at which place of the game an advertisement was asked for, and what became of it. All of one advertisement share an id.

public sealed class VeltroInterstitialAd
{
    public enum InterstitialAdSource { InLevel, LevelComplete, LevelFail, Restart, InMeta, InSideLoop, Other }

    private string _mediationInfo = "";

    public string Source { get; private set; } = "";
    public string AdUuid { get; } = Ulid.New();

    public void ShowCalled(InterstitialAdSource source)
    {
        Source = Impression.TextOf(source);
        // The result -1 is neither Success nor ShowFailed, as the outcome is still open.
        Send("show_called", -1);
    }

    public void VideoAdReady(Ilrd ilrd) => _mediationInfo = ilrd.MediationInfo;
    public void VideoFailedToPlay() => Send("show_failed", Impression.ShowFailed);
    public void VideoClosed() => Send("closed", Impression.Success);

    private void Send(string step, int result) =>
        Impression.Send("ad_placement_interstitial_ad_" + step, Params.New().Set("ad_placement_source", Source), _mediationInfo, AdUuid, result);
}

public sealed class VeltroRewardedAd
{
    public enum RewardedAdCategory { Upgrade, Cosmetic, Booster, Income, Gatcha, Level, Other }
    public enum RewardedAdSource { NormalLevel, Shop, SpecialLevel, Meta, IapStore, LiveEvent, Other }

    private string _mediationInfo = "";

    public string Category { get; private set; } = "";
    public string Source { get; private set; } = "";
    public string Item { get; private set; } = "";
    public string AdUuid { get; } = Ulid.New();

    /// <summary>
    /// Gatcha is sent as "gotcha", where TextOf would give "gatcha"; the other categories follow
    /// TextOf.
    /// </summary>
    public void ShowTapped(RewardedAdCategory category, RewardedAdSource source, string item)
    {
        (Category, Source, Item) = (category == RewardedAdCategory.Gatcha ? "gotcha" : Impression.TextOf(category), Impression.TextOf(source), item);
        Send("tapped", -1);
    }

    public void VideoShown(Ilrd ilrd) => _mediationInfo = ilrd.MediationInfo;
    public void VideoFailedToPlay() => Send("show_failed", Impression.ShowFailed);
    public void VideoSkipped() => Send("skipped", Impression.Success);

    private void Send(string step, int result) => Impression.Send("ad_placement_rewarded_ad_" + step,
        Params.New().Set("ad_placement_category", Category).Set("ad_placement_source", Source).Set("ad_placement_item", Item), _mediationInfo, AdUuid, result);
}

internal static class Impression
{
    public const int Success = 0, ShowFailed = 2;

    public static void Send(string type, Params parameters, string mediationInfo, string adUuid, int result)
    {
        var level = MonitoringUtils.GetInstance().GetCurrentLevel();
        // The mediation text has three parts and the id becomes the fourth, as in
        // "creative|network|placement|id". Before an advertisement is known the text is empty and
        // only "|id" is sent.
        Orvanta.CustomEvent(type, level.level, level.original_level, 0L, parameters.Set("mediation_info", mediationInfo + "|" + adUuid).Set("result", result));
    }

    /// <summary>"InSideLoop" is sent as "in_side_loop".</summary>
    public static string TextOf<T>(T value) where T : struct, Enum =>
        string.Concat(value.ToString().Select(static (c, i) => char.IsUpper(c) ? (i > 0 ? "_" : "") + char.ToLowerInvariant(c) : c.ToString()));
}

/// <summary>Ids of 26 letters that sort by the time they were made.</summary>
internal static class Ulid
{
    /// <summary>
    /// 32 characters in ascending order, one for each value of five bits. The order makes ids sort
    /// by time when compared ordinally.
    /// </summary>
    private const string Letters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";

    public static string New()
    {
        Span<byte> random = stackalloc byte[16];
        System.Security.Cryptography.RandomNumberGenerator.Fill(random);
        Span<char> text = stackalloc char[26];
        var time = Utils.Timestamp();
        // Filled from the right, so the highest bits stand first. A time of 33 is 1 * 32 + 1 and
        // gives "0000000011".
        for (var i = 9; i >= 0; i--, time >>= 5) text[i] = Letters[(int)(time & 31)];
        // The low five bits of each byte pick a letter; 256 is a multiple of 32, so all letters
        // are equally likely.
        for (var i = 10; i < 26; i++) text[i] = Letters[random[i - 10] & 31];
        return new string(text);
    }
}
