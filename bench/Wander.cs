using System.Globalization;
using System.Numerics;
using Korvane.Engine;
using Korvane.Game;

namespace Korvane.Bench;

/// <summary>
/// Taps whatever is on the screen, at any moment, types, resizes and minimises the window, waits past midnight, leaves and kills the
/// program. Prints each error and warning once with how often it came, and whatever a career was worth before a restart and not after it.
/// <c>wander [taps 5000] [seed 1] [careers 1] [rich] [developer]</c>
/// </summary>
internal static class Wander
{
    private const float Frame = 1f / 30f;
    private const int MostLetters = 1500;
    private const string Typed = "Ann 7-x\u00e9";

    private static readonly Key[] PlayersKeys = [Key.Escape, Key.Enter, Key.Space, Key.Backspace], EndsOfFights = [Key.W, Key.L, Key.F];

    /// <summary>They fill what only long play fills: energy, tickets, pets, cards, talents, chests, the pass, items, heroes.</summary>
    private static readonly Key[] Gifts = [Key.U, Key.K, Key.P, Key.A, Key.G, Key.C, Key.V, Key.I, Key.H];

    private static readonly (float Width, float Height)[] Windows = [(720f, 1560f), (540f, 1170f), (1440f, 2560f), (1600f, 900f), (2560f, 1080f),
        (640f, 480f), (900f, 900f), (320f, 320f), (320f, 900f), (900f, 320f)];

    /// <summary>What a first start, and a purchase that the player gave up, have to say.</summary>
    private static readonly string[] Expected = ["No parseable game.save", "Reason: UserCancelled", "Reason: StoreUnavailable",
        "did not map to a guaranteed skill", "talent tree or currency systems are unavailable"];

    /// <summary>
    /// A finished room is admired for a while, and a start brings the next one, too. A bar fills up to what the player has. Energy grows,
    /// whether he waits or leaves.
    /// </summary>
    private static readonly string[] Unhurried = ["roomLevel", "roomItemLevel", "eventPassLastShownCurrencyValue", "energy", "lastRegenDate"];

    private static readonly Dictionary<string, int> Errors = [];
    private static readonly Queue<string> Steps = [];
    private static DateTimeOffset _now = new(2031, 5, 20, 12, 0, 0, TimeSpan.Zero);
    private static bool _isNewDay;
    private static Vector2 _window = new(720f, 1560f);

    public static void Run(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var numbers = args.TakeWhile(static a => char.IsAsciiDigit(a[0])).Select(static a => int.Parse(a, CultureInfo.InvariantCulture)).ToArray();
        var (most, seed, careers) = (Number(0, 5000), Number(1, 1), Number(2, 1));
        Log.Sink = Listen;
        Clock.Source = static () => _now;
        var taps = new Dictionary<string, int>();
        for (var career = 0; career < careers; career++)
        {
            DataFolder.Root = Directory.CreateTempSubdirectory("wander-").FullName;
            Developer.IsOn = args.Contains("developer");
            Rand.Seed(seed + career);
            GameBoot.Start();
            Pass(1f);
            if (args.Contains("rich")) MakeRich();
            if (args.Contains("rich") && Developer.IsOn)
                foreach (var key in Gifts) PressKey(key);
            Play(new Random(seed + career), taps, most / careers);
            Console.WriteLine($"career {career + 1}: chapter {SaveLoadManager.GetChapter() + 1}, "
                + string.Join(", ", Enum.GetValues<CurrencyTypes>().Select(static t => $"{t} {CurrenciesHandler.Instance!.GetAmount(t):0}")));
            Loop.Reset();
            Forget();
            Directory.Delete(DataFolder.Root, recursive: true);
        }
        Console.WriteLine($"{taps.Values.Sum()} taps on {taps.Count} buttons");
        Console.WriteLine("rarest: " + string.Join(", ", taps.OrderBy(t => t.Value).Take(40).Select(t => $"{t.Key} {t.Value}")));
        foreach (var (error, count) in Errors.OrderByDescending(e => e.Value)) Console.WriteLine($"{count,5} x {error}");

        int Number(int place, int otherwise) => numbers.Length > place ? numbers[place] : otherwise;
    }

    private static void Play(Random chance, Dictionary<string, int> taps, int most)
    {
        var buttons = new List<Button>();
        for (var done = 0; done < most;)
        {
            Disturb(chance);
            foreach (var currency in CurrenciesHandler.Instance!.currencies)
                if (!(currency.amount >= 0f)) Report("debt in " + currency.type, $"{currency.type} {currency.amount}");
            buttons.Clear();
            Scene.FindAll(buttons);
            var at = new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * UiSystem.FullSize;
            var name = "anywhere";
            if (buttons.Count > 0 && chance.Next(12) > 0)
            {
                // Rather one that he has not seen so often: without curiosity nobody leaves the first pages.
                var (button, other) = (buttons[chance.Next(buttons.Count)], buttons[chance.Next(buttons.Count)]);
                if (taps.GetValueOrDefault(other.Object.Name) < taps.GetValueOrDefault(button.Object.Name)) button = other;
                // A tap that something else would take is mostly wasted.
                if (button.Get<UiNode>() is { } node && UiSystem.PointOn(node) is { } found && (!found.IsCovered || chance.Next(6) == 0))
                    (at, name) = (found.Point, button.Object.Name);
                else if (chance.Next(buttons.Count) > 0) continue;
            }
            taps[name] = taps.GetValueOrDefault(name) + 1;
            done++;
            Remember("tap " + name);
            Pointer.Press(at);
            Pass(Frame * chance.Next(1, 4));
            if (chance.Next(10) == 0)
            {
                Pointer.Position += new Vector2(chance.Next(-400, 400), chance.Next(-600, 600));
                Pass(Frame * 2f);
            }
            Pointer.Release();
            if (chance.Next(12) == 0) // twice, before anything can answer
            {
                Pass(Frame);
                Pointer.Press(at);
                Pass(Frame);
                Pointer.Release();
            }
            Pass(Frame * (chance.Next(5) == 0 ? chance.Next(10, 60) : chance.Next(1, 10)));
        }
    }

    /// <summary>What comes between two taps, seldom.</summary>
    private static void Disturb(Random chance)
    {
        switch (chance.Next(1000))
        {
            case < 4: Restart(isKilled: false); break;
            case < 8: Restart(isKilled: true); break;
            case < 14:
                var (width, height) = Windows[chance.Next(Windows.Length)];
                Remember($"window {width} x {height}");
                _window = new Vector2(width, height);
                UiSystem.Resize(width, height);
                break;
            case < 18:
                Remember("minimised");
                Loop.Pause(true);
                Loop.Pause(false);
                break;
            case < 22 when InGameUI.instance is { levelStarted: false, isLoading: false } && !InGameUI.IsModeScene && !FilmScreen.IsOpen && !_isNewDay
                    && ChestPanelHandler.Instance is not { IsOpening: true }: // who leaves then finds his key again
                Idle();
                break;
            case < 24:
                Remember("another hour");
                _isNewDay = true;
                _now += TimeSpan.FromHours(chance.Next(-6, 30));
                break;
            case < 40:
                PressKey(PlayersKeys[chance.Next(PlayersKeys.Length)]);
                break;
            case < 44 when Developer.IsOn:
                PressKey(EndsOfFights[chance.Next(EndsOfFights.Length)]);
                break;
            case < 50 when TextField.Focused is not null:
                Remember("typed");
                Keys.Typed = Typed;
                break;
        }
    }

    /// <summary>What comes to a player who only waits in the menu was his already: had he left instead, it would be lost.</summary>
    private static void Idle()
    {
        var before = Worth.Saved();
        Pass(10f);
        var late = before.ChangesTo(Worth.Saved()).Where(static c => !Unhurried.Contains(c.Name)).ToList();
        if (late.Count > 0) Report("came late: " + late[0].Name, "came late: " + string.Join(", ", late));
        Remember("waited");
    }

    private static void PressKey(Key key)
    {
        Remember("key " + key);
        Keys.Set(key, true);
        Pass(Frame);
        Keys.Set(key, false);
    }

    private static void Pass(float seconds)
    {
        for (var left = seconds; left > Frame * 0.01f; left -= Frame)
        {
            _now += TimeSpan.FromSeconds(Frame);
            SaveManager.Instance!.sketchInterval = 0.0; // a kill between any two frames then loses nothing
            Loop.Run(Frame, Frame);
            if (!Loop.QuitRequested) continue;
            Restart(isKilled: false);
            return;
        }
    }

    private static void Remember(string step)
    {
        Steps.Enqueue(step);
        if (Steps.Count > 12) Steps.Dequeue();
    }

    private static void Listen(string line)
    {
        if (!line.StartsWith("error", StringComparison.Ordinal) && !line.StartsWith("warning", StringComparison.Ordinal)) return;
        if (Expected.Any(line.Contains)) return;
        Report(line.Split('\n')[0], line);
    }

    private static void Report(string kind, string line)
    {
        if (!Errors.TryAdd(kind, 1)) Errors[kind]++;
        if (Errors[kind] <= 2) Console.WriteLine($"after {string.Join(" > ", Steps)}:\n  {(line.Length > MostLetters ? line[..MostLetters] + "..." : line)}");
    }

    internal static void Restart(bool isKilled, bool isJudged = true)
    {
        Remember(isKilled ? "killed" : "restart");
        var before = Worth.AtTheEnd();
        if (!isKilled) Loop.Shutdown();
        Loop.Reset();
        Forget();
        GameBoot.Start();
        UiSystem.Resize(_window.X, _window.Y);
        if (!isJudged) return;
        Compare(before, "stored");
        before = Worth.Now();
        Pass(1f);
        if (!_isNewDay) Compare(before, "started");
        _isNewDay = false;

        void Compare(Worth old, string when)
        {
            foreach (var (name, change) in old.ChangesTo(Worth.Now()))
                if (when == "stored" || !Unhurried.Contains(name)) Report($"{(isKilled ? "killed" : "quit")}, {when}: {name}", $"{when}: {name} {change}");
        }
    }

    /// <summary>What a process knows only as long as it lives.</summary>
    private static void Forget()
    {
        PlatformPrefs.Forget();
        ServicePrefs.Forget();
        ServiceSettings.Forget();
        Sole.ForgetAll();
    }

    internal static void MakeRich()
    {
        SaveLoadManager.SetChapter(7);
        SaveLoadManager.SetTutorial("Firslogin", 1);
        foreach (var currency in Enum.GetValues<CurrencyTypes>()) CurrenciesHandler.GetInstance()!.UpdateCurrency(5000f, currency);
        foreach (var kind in Enum.GetValues<ChestTypes>()) SaveLoadManager.SetChestValue(kind, 20);
        Loop.Run(1f, Frame);
        Restart(isKilled: false, isJudged: false);
        Loop.Run(1f, Frame);
    }
}
