/*
 * Drives an AdManager through simulated time and checks when films may be shown and what their
 * callers are told. Start puts a manager into the scene, Pass lets time go by, and FilmTaps stands
 * for the player's hand and decides the fate of the next film. The answers come through callbacks,
 * so the tests count or collect them, and they read reasons, analytics and breadcrumbs from texts,
 * the log and SavePrefs.
 */
using static Korvane.Game.Shop.FilmNetwork;
using static Korvane.Game.Publisher.VeltroRewardedAd;

namespace Korvane.Tests;

public sealed class AdvertisementTests : IDisposable
{
    private readonly TestWorld _world = new();

    public AdvertisementTests()
    {
        // The field initialiser has already made the TestWorld when this body runs, so the save is
        // loaded into that world.
        RemoteConfig.Reset();
        TestWorld.LoadSave();
    }

    public void Dispose() => _world.Dispose();

    private static AdManager Start()
    {
        var ads = new SceneObject("Ads").Add(new AdManager());
        Pass(3f);
        return ads;
    }

    private static void Pass(float seconds) => Loop.Run(seconds, 0.25f);

    [Fact]
    public void The_first_interstitial_comes_late_and_the_next_much_later()
    {
        var ads = Start();
        Assert.False(ads.CanShowInterstitial(out var reason));
        Assert.Equal("Energy not unlocked yet", reason);
        SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
        ads.EnergyUnlocked();
        ads.CanShowInterstitial(out reason);
        // The delay counts from the unlocking, not from the start: the three seconds that Start
        // let pass are not taken off the 900.
        Assert.Equal("First delay not passed (900.0s remaining)", reason);
        Pass(901f);
        ads.CanShowInterstitial(out reason);
        Assert.StartsWith("Cooldown not passed (", reason, StringComparison.Ordinal);
        // Now 1402 seconds after the unlocking, which is enough for the cooldown that still held
        // at 901.
        Pass(501f);

        // Whoever waits for its end goes on all the same when it fails or never begins, and no time is lost for the next one.
        var ends = 0;
        ads.OnInterstitialDismissed += () => ends++;
        FilmTaps.Network.NextFate = Fate.FailsToStart;
        Assert.True(ads.TryShowInterstitial(InterstitialSource.LevelFail));
        // A film that fails to start reports its end within the call, with no time passing.
        Assert.Equal(1, ends);
        Pass(1f);
        FilmTaps.Network.NextFate = Fate.NeverStarts;
        Assert.True(ads.TryShowInterstitial(InterstitialSource.LevelFail));
        Assert.Equal(1, ends);
        // A film that never starts reports nothing at first and is given up within six seconds.
        // The next request succeeds at once, so neither failure has started a cooldown.
        Pass(6f);
        Assert.Equal(2, ends);
        FilmTaps.Network.NextFate = Fate.Plays;
        Assert.True(ads.TryShowInterstitial(InterstitialSource.LevelFail));
        FilmTaps.SeeToTheEnd();
        Assert.Equal(3, ends);
        // The film that played does start one: refused straight after it, allowed again 2401
        // seconds later.
        Assert.False(ads.TryShowInterstitial(InterstitialSource.LevelFail));
        Pass(2401f);
        Assert.True(ads.TryShowInterstitial(InterstitialSource.LevelFail));
    }

    [Fact]
    public void A_film_that_was_asked_for_puts_off_the_next_that_was_not()
    {
        var ads = Start();
        SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey);
        ads.EnergyUnlocked();
        Pass(2500f);
        Assert.True(ads.CanShowInterstitial(out _));
        ads.ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "test", null);
        FilmTaps.SeeToTheEnd();
        ads.CanShowInterstitial(out var reason);
        // Only the first digit of the seconds left is compared, so the time that the film itself
        // takes need not be known.
        Assert.StartsWith("Cooldown not passed (2", reason, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(true, "rewarded_ad_completed")]
    [InlineData(false, "rewarded_ad_failed")]
    public void A_film_pays_once_and_only_at_its_end(bool isSeen, string lastEvent)
    {
        var ads = Start();
        var (paid, answers) = (0, new List<bool>());
        ads.ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "test", 7, answers.Add, () => paid++);
        ads.ShowRewardedVideo(RewardedAdCategory.Booster, RewardedAdSource.Shop, "second", answers.Add);
        // The second request is turned down at once, while the first is still open. Its false
        // therefore comes first in the list, and the answer to the first film is answers[1] below.
        Assert.Equal([false], answers); // one at a time
        Assert.True(SavePrefs.HasKey("rewarded_ad_breadcrumb_v1"));
        if (isSeen) FilmTaps.SeeToTheEnd();
        else FilmTaps.LeaveEarly();
        Assert.Equal((isSeen ? 1 : 0, isSeen), (paid, answers[1]));
        Assert.StartsWith($"[Analytics] {lastEvent} — Source: test", _world.Log.FindLast(static l => l.StartsWith("[Analytics]", StringComparison.Ordinal)),
            StringComparison.Ordinal);
        // The key is there only while a film is open; found at a start, it would mean that the
        // program died during one.
        Assert.False(SavePrefs.HasKey("rewarded_ad_breadcrumb_v1"));
        Assert.True(ads.IsRewardedVideoReady); // the next one
    }

    [Fact]
    public void Escape_leaves_a_film_at_its_end_and_asks_before()
    {
        var ads = Start();
        bool? answer = null;
        ads.ShowRewardedForStatSelectorReroll(isPaid => answer = isPaid);
        TestWorld.Press(Key.Escape);
        Assert.True(FilmScreen.IsOpen);
        // After its full length the same key closes the film and counts as seen. Before that,
        // Escape left it open.
        Pass(FilmScreen.Length);
        TestWorld.Press(Key.Escape);
        Assert.True(answer);
    }

    [Fact]
    public void A_film_that_never_begins_is_given_up()
    {
        var ads = Start();
        FilmTaps.Network.NextFate = Fate.NeverStarts;
        bool? answer = null;
        ads.ShowRewardedForStatSelectorReroll(isPaid => answer = isPaid);
        // The limit lies between 19 and 21 seconds: no answer yet at the first, and false at the
        // second.
        Pass(19f);
        Assert.Null(answer);
        Pass(2f);
        Assert.False(answer);
        Assert.False(ads.IsRewardedInProgress);
    }

    [Fact]
    public void A_game_that_died_during_a_film_reports_it_at_the_next_start()
    {
        var ads = Start();
        var saves = Saves();
        ads.ShowRewardedForStatSelectorReroll(static _ => { });
        Pass(1.5f);
        Assert.Equal(saves, Saves()); // a note for a killed program only
        // The film is cut off before it can answer, so its breadcrumb stays behind. The manager
        // made by the next Start reports it with the stage it had reached, then removes it.
        TestWorld.KillAndLoadSave();
        Start();
        Assert.Contains(_world.Log, static l => l.Contains("[RewardedBreadcrumb:interrupted]", StringComparison.Ordinal)
            && l.Contains("stage=shown", StringComparison.Ordinal));
        Assert.False(SavePrefs.HasKey("rewarded_ad_breadcrumb_v1"));

        int Saves() => _world.Log.Count(static l => l.Contains("Game Saved:", StringComparison.Ordinal));
    }
}
