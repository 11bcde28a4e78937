namespace Korvane.Game.Modes;

/// <summary>The giant of the endless fight.</summary>
public class EndlessGaintBehaviour : Component
{
    /// <summary>Stands over the fighter it has just beaten.</summary>
    public void PlayLethalHitIdle() { }
}
