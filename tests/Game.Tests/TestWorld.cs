using System.Globalization;

namespace Korvane.Tests;

/// <summary>An empty engine with its own data folder, seeded chance, a fixed date and a log to read. Everything is put back afterwards.</summary>
public sealed class TestWorld : IDisposable
{
    private readonly string _root = DataFolder.Root;
    private readonly Action<string> _sink = Engine.Log.Sink;
    private readonly CultureInfo _culture = CultureInfo.CurrentCulture;

    public List<string> Log { get; } = [];

    public TestWorld(int seed = 1)
    {
        Loop.Reset();
        DataFolder.Root = Directory.CreateTempSubdirectory("korvane-test-").FullName;
        Forget();
        Engine.Log.Sink = Log.Add;
        Rand.Seed(seed);
        Clock.Source = static () => new DateTimeOffset(2031, 5, 20, 12, 0, 0, TimeSpan.Zero);
    }

    /// <summary>The save manager as a scene builds it: first of all.</summary>
    public static SaveManager LoadSave() => new SceneObject("SaveManager").Add<SaveManager>();

    /// <summary>A process that ends without a word, and the next start.</summary>
    public static SaveManager KillAndLoadSave()
    {
        Loop.Reset();
        Forget();
        return LoadSave();
    }

    /// <summary>Ends the game without a word and starts it again, up to the menu or, for a new player, the fight.</summary>
    public static void Restart(float seconds = 0.1f)
    {
        Loop.Reset();
        Forget();
        Game.GameBoot.Start();
        Loop.Run(seconds);
    }

    /// <summary>Holds a key down for so long.</summary>
    public static void Press(Key key, float seconds = 0.05f)
    {
        Keys.Set(key, true);
        Loop.Run(seconds);
        Keys.Set(key, false);
    }

    /// <summary>What a process knows only as long as it lives.</summary>
    public static void Forget()
    {
        PlatformPrefs.Forget();
        ServicePrefs.Forget();
        ServiceSettings.Forget();
        Sole.ForgetAll();
        Game.Heroes.HeroBattle.TakeReturn();
    }

    /// <summary>
    /// Of several equal stretches the one that made the least garbage. The runtime, too, allocates now and then, as when it
    /// compiles a method anew; what the game allocates again and again is in every stretch.
    /// </summary>
    public static long LeastGarbage(float seconds) => LeastGarbage(() => Loop.Run(seconds));

    /// <inheritdoc cref="LeastGarbage(float)"/>
    public static long LeastGarbage(Action stretch)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 4 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            stretch();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public void Dispose()
    {
        Loop.Reset();
        var own = DataFolder.Root;
        DataFolder.Root = _root;
        Forget();
        Web.UseNetwork();
        Directory.Delete(own, recursive: true);
        Engine.Log.Sink = _sink;
        CultureInfo.CurrentCulture = _culture;
        Clock.UseSystemClock();
    }
}
