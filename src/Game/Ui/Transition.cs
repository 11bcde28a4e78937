namespace Korvane.Game.Ui;

/// <summary>Closes over the picture before another scene is loaded.</summary>
public class Transition : Component
{
    private static Transition? _instance;

    public static Transition? Instance => Scene.Cached(ref _instance);

    public void PlayOn(Action action) => action();
}
