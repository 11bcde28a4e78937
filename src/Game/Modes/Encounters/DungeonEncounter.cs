namespace Korvane.Game.Modes;

/// <summary>What every encounter of a dungeon has: there is one in its scene, it begins by itself, and it grows with the level.</summary>
public abstract class DungeonEncounter<T> : Component where T : DungeonEncounter<T>
{
    private const float EmptyPatience = 6f;

    private static T? _instance;

    public bool spawnOnStart = true;

    /// <summary>For a scene that was not entered through a dungeon's card.</summary>
    public int startingStep;

    protected bool isActive;

    public static T? Instance => Scene.Cached(ref _instance);

    public int CurrentStep { get; private set; }

    /// <summary>What the first level counts as.</summary>
    protected virtual int FirstStep => 0;
    protected abstract bool HasFoes { get; }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this) Log.Warning($"Multiple {typeof(T).Name} instances detected. Replacing previous instance.");
        _instance = (T)this;
        SetStep(startingStep);
    }

    protected override void Start()
    {
        if (spawnOnStart) StartEncounter();
    }

    protected override void OnDestroy()
    {
        if (_instance == this) _instance = null;
    }

    public virtual void StartEncounter()
    {
        isActive = true;
        if (!HasFoes) Spawn(ResolveCurrentDungeonStep() - FirstStep);
        if (!HasFoes) Invoke(nameof(GiveUp), GiveUp, EmptyPatience);
    }

    /// <summary>A table without a foe for this level must not hold the player for ever.</summary>
    private void GiveUp()
    {
        if (!isActive || HasFoes) return;
        Log.Error($"{typeof(T).Name} has nobody to fight.");
        DungeonGameController.Instance?.HandleDungeonFail();
    }

    public void StopEncounter() => isActive = false;

    public void ResetEncounter()
    {
        StopEncounter();
        Despawn();
        SetStep(startingStep);
        StartEncounter();
    }

    public void SetStep(int step) => CurrentStep = Math.Max(0, step);

    public int ResolveCurrentDungeonStep() => DungeonHandler.HasActiveDungeon() ? DungeonHandler.GetActiveDungeonLevel() - 1 + FirstStep : CurrentStep;

    /// <param name="step">0 at the first level.</param>
    protected abstract void Spawn(int step);
    protected abstract void Despawn();
}

/// <summary>An encounter with many foes, which the last of them decides.</summary>
public abstract class DungeonCrowd<T, TFoe> : DungeonEncounter<T> where T : DungeonCrowd<T, TFoe> where TFoe : class, IEnemy
{
    protected readonly List<TFoe> foes = [];

    protected override bool HasFoes => foes.Count > 0;

    public override void StartEncounter()
    {
        Prune();
        base.StartEncounter();
    }

    private static bool IsThere(TFoe foe) => foe is not Component { IsDestroyed: true } && foe.IsAlive();

    private void Prune()
    {
        for (var i = foes.Count - 1; i >= 0; i--)
            if (!IsThere(foes[i])) foes.RemoveAt(i);
    }

    protected override void Despawn()
    {
        foreach (var foe in foes)
        {
            if (foe is Component { IsDestroyed: true }) continue;
            var o = foe.GetSceneObject();
            if (o.GetInChildren<PoolControl>(includeInactive: true) is { } pool) pool.Die();
            else o.Destroy();
        }
        foes.Clear();
    }

    /// <summary>Whether this death counts.</summary>
    protected bool HandleDeath(TFoe foe)
    {
        if (!isActive) return false;
        if (!foes.Remove(foe)) Prune();
        if (foes.Count > 0) return true;
        isActive = false;
        if (CurrentRun.Instance is not { IsOver: true }) Win();
        return true;
    }

    protected virtual void Win() => DungeonGameController.Instance?.HandleDungeonSuccess();
}
