using Korvane.Desktop.Drawing;
using Korvane.Desktop.Meshes;
using Korvane.Desktop.Ui;
using Korvane.Desktop.Window;
using Korvane.Engine;
using Korvane.Game;
using Raylib_cs;

namespace Korvane.Bench;

/// <summary>The game in a window, with everything drawn and a player who can afford all, on a data folder of its own. The clock is the caller's.</summary>
internal sealed class DrawnGame : IDisposable
{
    public UiRenderer Interface { get; }
    public WorldRenderer World { get; }

    public DrawnGame(int width, int height)
    {
        Output.ShowOnlyErrors();
        Memory.ShareHeaps();
        DataFolder.Root = Directory.CreateTempSubdirectory("drawn-").FullName;
        Rand.Seed(3);
        Developer.IsOn = true;
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitWindow(width, height, "bench");
        UiSystem.Resize(width, height);
        Interface = new UiRenderer();
        World = new WorldRenderer(MeshLibrary.Begin()) { HasShadows = false, Quality = 0.1f };
        World.LoadAll();
        Thread.Sleep(3000); // the icons are rehearsed after the meshes
        SaveManager.WritesBeside = true;
        GameBoot.Start();
        Loop.Run(1f);
        Wander.MakeRich();
    }

    public void Dispose()
    {
        Loop.Shutdown(); // a save may still be on its way into the folder
        Raylib.CloseWindow();
        Directory.Delete(DataFolder.Root, recursive: true);
    }
}
