namespace Korvane.Game.Heroes;

/// <summary>What goes on for a while after an ability's impact, and ends with the hero on whom it sits.</summary>
public abstract class HeroBoundRuntime : Component
{
    private bool initialized;

    protected ICombatUnit? Source { get; private set; }
    protected float ElapsedTime { get; private set; }

    protected void Begin(ICombatUnit source) => (Source, ElapsedTime, initialized) = (source, 0f, true);

    protected override void OnDisable() => End();

    protected override void Update()
    {
        if (!initialized) return;
        if (!HeroCombatRegistry.IsValidAlly(Source))
        {
            End();
            return;
        }
        ElapsedTime += Time.Delta;
        if (!GoOn()) End();
    }

    /// <summary>Does all that is due; false when that was the last of it.</summary>
    protected abstract bool GoOn();

    private void End()
    {
        if (!initialized) return;
        initialized = false;
        DestroyComponent();
    }
}
