namespace Korvane.Game.Run;

/// <summary>A component that carries state of a run. The run screen resets each before the next run, in its own order.</summary>
public interface IRunReset
{
    void ResetForNewRun();
}
