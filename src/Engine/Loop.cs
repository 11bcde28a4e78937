namespace Korvane.Engine;

/// <summary>One frame after another, with or without a window. Draw between <see cref="Step"/> and <see cref="Finish"/>.</summary>
public static class Loop
{
    /// <summary>Runs once at the end of a frame; the save hangs here.</summary>
    public static event Action? FrameEnded;

    public static bool QuitRequested { get; private set; }

    public static void Quit() => QuitRequested = true;

    public static void Step(float realSeconds)
    {
        using var thread = GameThread.Enter();
        Time.Advance(realSeconds);
        GameThread.Pump();
        UiSystem.Update();
        Lifecycle.StartNew();
        Lifecycle.Update();
        Scheduler.Tick();
        Tween.Step();
        Bodies.Step();
        Lifecycle.Animate();
        Lifecycle.LateUpdate();
        Lifecycle.DestroyDoomed(); // before the picture: they are not seen again, and take no place
        UiSystem.Layout();
    }

    public static void Finish()
    {
        using var thread = GameThread.Enter();
        Scheduler.TickEndOfFrame();
        foreach (var handler in Delegate.EnumerateInvocationList(FrameEnded))
        {
            try
            {
                handler();
            }
            catch (Exception error)
            {
                Log.Error("the end of the frame", error);
            }
        }
        Lifecycle.DestroyDoomed();
        Scene.LoadRequested();
        Pointer.EndFrame();
        Keys.EndFrame();
    }

    /// <summary>Frames without a window: a test or a simulation.</summary>
    public static void Run(float seconds, float frame = 1f / 60f)
    {
        for (var left = seconds; left > frame * 0.01f; left -= frame)
        {
            Step(Math.Min(left, frame));
            Finish();
        }
    }

    public static void Pause(bool paused) => Tell(c => c.OnApplicationPause(paused));

    /// <summary>Tells every component that the program ends, then destroys the scene.</summary>
    public static void Shutdown()
    {
        Tell(static c => c.OnApplicationQuit());
        PlatformPrefs.Save(); // no frame comes that would try again
        Reset();
    }

    private static void Tell(Action<Component> callback)
    {
        using var thread = GameThread.Enter();
        foreach (var o in Scene.Objects.ToArray())
            foreach (var component in o.Components.ToArray())
            {
                if (!component.IsCreated) continue;
                try
                {
                    callback(component);
                }
                catch (Exception error)
                {
                    Log.Error(o.Name, error);
                }
            }
    }

    /// <summary>Back to an empty engine, so that a second game in the same process starts like the first.</summary>
    public static void Reset()
    {
        Scene.Reset();
        Lifecycle.Reset();
        Scheduler.Reset();
        Bodies.Reset();
        UiSystem.Reset();
        Time.Reset();
        GameThread.Reset();
        FrameEnded = null;
        QuitRequested = false;
    }
}
