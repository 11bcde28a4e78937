using System.Diagnostics;
using Korvane.Desktop.Drawing;
using Korvane.Desktop.Meshes;
using Korvane.Desktop.Sound;
using Korvane.Desktop.Ui;
using Korvane.Game;
using Korvane.Game.Core;
using Korvane.Game.Data;
using Korvane.Game.Profile;
using Korvane.Game.Run;
using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>The running game in its window: input, a step of the game, the picture. Whoever owns it sets the pace.</summary>
public sealed class GameWindow : IDisposable
{
    private static readonly (KeyboardKey From, Key To)[] KeyMap = MapKeys();

    /// <summary>What is seen before there is anything to see.</summary>
    private static readonly Color Curtain = new(42, 27, 107, 255);

    /// <summary>Pictures a second from which on the screen sets the pace.</summary>
    private const int Smooth = 60;

    /// <summary>Quality of a picture that nobody sees.</summary>
    private const float Tiny = 0.1f;

    private readonly WorldRenderer _world;
    private readonly UiRenderer _ui;
    private readonly Speakers? _speakers;

    /// <summary>None when the command line says the size.</summary>
    private readonly WindowPlace? _place;
    private readonly PicturePace _pace = new();
    private readonly LeftButton _button;
    private readonly Memory _memory;
    private readonly ClaimedFolder _folder;
    private CameraBrain? _brain;
    private (int Width, int Height, float Dots) _size;
    private int _frameRate;
    private float _tidied;
    private double _rateTaken;
    private bool _isPaused, _isClosed, _isMeasured;

    public GameWindow(LaunchOptions options, bool hasSound = true)
    {
        Memory.ShareHeaps();
        options.Apply();
        _folder = new ClaimedFolder();
        // The window takes a while to open; meanwhile others do what the game would wait for next.
        _ = Task.Run(static () => SaveFile.Read(SaveFile.Write(new SaveData())));
        _ = Task.Run(static () => Atlas.Typeface.Value);
        var meshes = MeshLibrary.Begin();
        OpenWindow(options);
        if (options.Width == 0) (_place = new WindowPlace()).Restore();
        DrawCurtain();
        _speakers = hasSound ? Speakers.TryStart(SoundTable.Create().Select(s => s.name)) : null;
        Sounds.Output = _speakers;
        _world = new WorldRenderer(meshes);
        _ui = new UiRenderer();
        _button = new LeftButton();
        _memory = new Memory(_world.ForgetUnseen);
        Graphics.WarmUpShaders = static _ =>
        {
            ShaderProgram.WarmUp();
            return true;
        };
        FollowSize();
        SaveManager.WritesBeside = true;
        GameBoot.Start();
        if (SaveManager.Instance is { HasLoaded: true }) return;
        Dispose();
        throw ClaimedFolder.HeldSave(SaveManager.DefaultFile); // somebody took it since
    }

    public bool IsOpen => !Raylib.WindowShouldClose() && !Loop.QuitRequested;
    public bool IsMinimised => Raylib.IsWindowMinimized();

    private static void OpenWindow(LaunchOptions options)
    {
        WindowFailure.Watch();
        // A minimised game runs on, else it would neither save nor close. Only a Mac counts its windows in points; elsewhere the library
        // would scale pointer and picture by the size that the window had when it was opened.
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(OperatingSystem.IsMacOS() ? flags | ConfigFlags.HighDpiWindow : flags);
        Raylib.InitWindow(options.Width > 0 ? options.Width : 1280, options.Height > 0 ? options.Height : 720, "Korvane");
        WindowFailure.StopWatching();
        if (Rlgl.GetVersion() < GlVersion.OpenGl33)
        {
            Raylib.CloseWindow();
            throw new LaunchException(WindowFailure.NoOpenGlReason);
        }
        WindowIcon.Set();
        Raylib.SetExitKey(KeyboardKey.Null);
    }

    private static void DrawCurtain()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Curtain);
        Raylib.EndDrawing();
    }

    /// <summary>One frame as long as the last one took. While the window is minimised time stands still.</summary>
    public void Frame()
    {
        if (IsMinimised != _isPaused)
        {
            Loop.Pause(_isPaused = IsMinimised);
            if (_speakers is not null) _speakers.IsResting = _isPaused;
        }
        if (_isPaused)
        {
            Thread.Sleep(100);
            Step(0f, draws: false);
            return;
        }
        FollowFrameRate();
        _place?.Follow(Raylib.GetFrameTime());
        // Else a cover would open with a jolt. What follows a picture only counts in the length of the next one.
        var tidied = _tidied;
        _tidied = _memory.Took;
        Step(Math.Max(0f, Raylib.GetFrameTime() - tidied), draws: true);
        if (_frameRate >= Smooth) _pace.Count(Raylib.GetFrameTime()); // else it is slow on purpose
    }

    private void FollowFrameRate()
    {
        // The window may come to another monitor. Asking for its rate takes a while, so not in every frame.
        if (_frameRate == Graphics.TargetFrameRate && Raylib.GetTime() - _rateTaken < 1.0) return;
        _rateTaken = Raylib.GetTime();
        _frameRate = Graphics.TargetFrameRate;
        // Also with a screen that sets the pace: some drivers do not wait for it, least of all behind other windows. A little above its rate:
        // Windows calls 143.9 Hz 143, and a game slower than its screen stutters each time that it has fallen a picture behind. Far above it,
        // pictures would be left out where nothing waits.
        Raylib.SetTargetFPS(_frameRate < Smooth ? _frameRate
            : Math.Max(Smooth, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor())) * 103 / 100 + 1);
        // Waiting for it would turn 45 into 30.
        if (_frameRate < Smooth) Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        else Raylib.SetWindowState(ConfigFlags.VSyncHint);
    }

    /// <summary>A frame of any length. Nobody looks at it, unless a file is to hold what a player would see.</summary>
    public void Skip(float seconds, string? picture = null) => Step(seconds, draws: false, picture);

    private void Step(float seconds, bool draws, string? picture = null)
    {
        FollowSize();
        ReadInput();
        Loop.Step(seconds);
        if (draws) Draw();
        else if (picture is not null) SavePicture(picture, waits: false);
        else Raylib.PollInputEvents();
        Loop.Finish();
        _memory.TidyUp(LoadingPanelHandler.Instance is { IsCovering: true } && _world.IsComplete); // now, since a loaded scene takes the cover away
    }

    private void Draw()
    {
        Raylib.BeginDrawing();
        if (!_isMeasured && Scene.Cached(ref _brain) is { } brain && ChoosePace(brain.View)) _ui.Draw();
        else DrawScene();
        Raylib.EndDrawing();
    }

    /// <returns>Whether the last try is the picture of this moment.</returns>
    private bool ChoosePace(View view)
    {
        _isMeasured = true;
        _world.Quality = Tiny;
        _world.Draw(view); // with this one the driver finishes its programs
        _pace.Begin(Measure);
        return _world.Quality == _pace.Quality * Graphics.RenderScale;
    }

    /// <summary>Seconds for one picture: waits for the card, which otherwise works on unseen.</summary>
    private float Measure(float quality)
    {
        _world.Quality = quality;
        _world.Finish();
        var began = Stopwatch.GetTimestamp();
        _world.Redraw();
        _world.Finish();
        return (float)Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    private void DrawScene(bool waits = false)
    {
        Raylib.ClearBackground(Curtain);
        _world.Quality = _pace.Quality * Graphics.RenderScale;
        if (Scene.Cached(ref _brain) is { } brain) _world.Draw(brain.View); // the first scene loads at the end of the first frame
        _ui.Draw(waits || UiSystem.MustKeepUp);
        UiSystem.MustKeepUp = false;
    }

    /// <summary>Draws the present moment and writes it as a PNG.</summary>
    /// <param name="waits">Until all that is new in the interface is painted, for which a frame has no time.</param>
    public unsafe void SavePicture(string file, bool waits = true)
    {
        Raylib.BeginDrawing();
        DrawScene(waits);
        Rlgl.DrawRenderBatchActive(); // else the interface is missing in the picture
        // Not LoadImageFromScreen: on a scaled desktop it reads beyond the window.
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var image = new Image
        {
            Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        Raylib.ExportImage(image, file);
        Raylib.UnloadImage(image);
        Raylib.EndDrawing();
    }

    private void FollowSize()
    {
        // A desktop of 150 % has no more pixels than another, but wants larger letters.
        var size = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), Raylib.GetWindowScaleDPI().X);
        if (size == _size || size.Item1 < 1 || size.Item2 < 1 || IsMinimised) return;
        if (size.Item3 != _size.Dots) LimitSize();
        _size = size;
        UiSystem.Resize(size.Item1, size.Item2, size.Item3);
        _world.Resize();
        _ui.Resize();
    }

    /// <summary>Nothing could be read in a smaller window.</summary>
    private static void LimitSize()
    {
        var monitor = Raylib.GetCurrentMonitor();
        int Least(int points, int room) => Math.Max(points, Math.Min(points * WindowPlace.Percent / 100, room * 3 / 4));
        Raylib.SetWindowMinSize(Least(400, Raylib.GetMonitorWidth(monitor)), Least(480, Raylib.GetMonitorHeight(monitor)));
    }

    /// <summary>Pixels for one unit of the pointer, along each axis.</summary>
    private static float PointerScale => Raylib.GetRenderWidth() / (float)Math.Max(1, Raylib.GetScreenWidth());

    private void ReadInput()
    {
        Pointer.Position = UiSystem.ToCanvas(Raylib.GetMousePosition() * PointerScale);
        _button.Read();
        Pointer.Wheel = Raylib.GetMouseWheelMove();
        if (Pointer.IsHidden != Raylib.IsCursorHidden())
        {
            if (Pointer.IsHidden) Raylib.HideCursor();
            else Raylib.ShowCursor();
        }
        foreach (var (from, to) in KeyMap) Keys.Set(to, Raylib.IsKeyDown(from));
        for (var typed = Raylib.GetCharPressed(); typed != 0; typed = Raylib.GetCharPressed())
            Keys.Typed += char.ConvertFromUtf32(typed);
    }

    private static (KeyboardKey, Key)[] MapKeys()
    {
        var map = new List<(KeyboardKey, Key)>();
        foreach (var key in Enum.GetValues<Key>())
        {
            var name = key.ToString();
            if (key is >= Key.D0 and <= Key.D9) map.Add((KeyboardKey.Zero + (key - Key.D0), key));
            else if (key != Key.None) map.Add((Enum.Parse<KeyboardKey>(name), key));
        }
        return [.. map];
    }

    public void Dispose()
    {
        if (_isClosed) return; // the window library would free everything twice
        _isClosed = true;
        _place?.Keep();
        Loop.Shutdown();
        Sounds.Output = null;
        _speakers?.Dispose();
        Raylib.CloseWindow();
        _folder.Dispose();
    }
}
