namespace Korvane.Game.Modes;

/// <summary>Puts the car of the present level into the ring, and knows when it is wrecked.</summary>
public class DungeonCarCreator : Component
{
    private static DungeonCarCreator? _instance;

    /// <summary>Where the car stands; the creator's own place without one.</summary>
    public Transform? carTarget;
    public DungeonCardDB? dungeonCardDb;
    public bool spawnOnStart = true;

    /// <summary>For a scene that was not entered through a dungeon's card.</summary>
    public int startingStep;

    private bool isActive;

    public event Action? OnCurrentCarDestroyed;

    public static DungeonCarCreator? Instance => _instance.Live();

    public int CurrentStep { get; private set; }
    public DungeonCarBehaviour? CurrentCar { get; private set; }
    public bool WasCurrentCarDestroyed { get; private set; }
    public bool HasActiveCar => isActive && CurrentCar.Live() is not null;

    protected override void OnCreate()
    {
        if (Instance is { } other && other != this) Log.Warning("Multiple DungeonCarCreator instances detected. Replacing previous instance.");
        _instance = this;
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

    public void StartEncounter()
    {
        isActive = true;
        WasCurrentCarDestroyed = false;
        if (CurrentCar.Live() is null) SpawnCar();
    }

    public void StopEncounter() => isActive = false;

    public void ResetEncounter()
    {
        StopEncounter();
        DespawnCurrentCar();
        CurrentCar = null;
        SetStep(startingStep);
        StartEncounter();
    }

    public void SetStep(int step) => CurrentStep = Math.Max(step, 0);

    /// <summary>Counts from 1 in a dungeon.</summary>
    public int ResolveCurrentDungeonStep() => DungeonHandler.HasActiveDungeon() ? DungeonHandler.GetActiveDungeonLevel() : CurrentStep;

    private void SpawnCar()
    {
        if (dungeonCardDb is not { } cars) return;
        var step = ResolveCurrentDungeonStep() - 1;
        if (cars.GetCarForStep(step)?.carTemplate is not { } template)
        {
            Log.Warning("There is no car template for the current step.");
            return;
        }
        var made = Scene.Build(template);
        var place = carTarget ?? Transform;
        (made.Transform.Position, made.Transform.Rotation) = (place.Position, place.Rotation);
        if (made.GetInChildren<DungeonCarBehaviour>(includeInactive: true) is not { } car)
        {
            Log.Warning($"The template \"{made.Name}\" has no {nameof(DungeonCarBehaviour)}.");
            return;
        }
        (CurrentCar, WasCurrentCarDestroyed) = (car, false);
        car.StartEnemy(cars.GetHpForStep(step), 0f);
    }

    /// <summary>True when it was the car of this encounter.</summary>
    public static bool TryHandleCarDie(DungeonCarBehaviour car)
    {
        if (Instance is not { } creator || !creator.TracksCar(car)) return false;
        creator.CarDestroyed(car);
        return true;
    }

    public bool TracksCar(DungeonCarBehaviour? car) => isActive && car is not null && car == CurrentCar;

    public void CarDestroyed(DungeonCarBehaviour car)
    {
        if (!TracksCar(car)) return;
        CurrentCar = null;
        isActive = false;
        WasCurrentCarDestroyed = true;
        OnCurrentCarDestroyed?.Invoke();
    }

    public void DespawnCurrentCar() => CurrentCar.Live()?.Despawn();
}
