/*
 * Keeps one car as the foe of an encounter that takes its isActive flag and its steps from
 * DungeonEncounter. Spawn gets the template and the health from the card DB, builds the car and
 * starts it. A death comes in through TryHandleCarDie, which ends the activity and raises
 * OnCurrentCarDestroyed; DungeonCarTimer turns that event into a win and asks HasActiveCar when
 * its time runs out.
 */
namespace Korvane.Game.Modes;

/// <summary>Puts the car of the present level into the ring, and knows when it is wrecked.</summary>
public class DungeonCarCreator : DungeonEncounter<DungeonCarCreator>
{
    /// <summary>Where the car stands; the creator's own place without one.</summary>
    public Transform? carTarget;
    public DungeonCardDB? dungeonCardDb;

    public event Action? OnCurrentCarDestroyed;

    public DungeonCarBehaviour? CurrentCar { get; private set; }
    public bool WasCurrentCarDestroyed { get; private set; }
    public bool HasActiveCar => isActive && HasFoes;

    protected override int FirstStep => 1;
    protected override bool HasFoes => CurrentCar.Live() is not null;

    public override void StartEncounter()
    {
        WasCurrentCarDestroyed = false;
        base.StartEncounter();
    }

    protected override void Despawn()
    {
        // Comes before the reference is cleared, since DespawnCurrentCar finds the car through
        // CurrentCar.
        DespawnCurrentCar();
        CurrentCar = null;
    }

    protected override void Spawn(int step)
    {
        if (dungeonCardDb is not { } cars) return;
        if (cars.GetCarForStep(step)?.carTemplate is not { } template)
        {
            Log.Warning("There is no car template for the current step.");
            return;
        }
        var place = carTarget ?? Transform;
        var made = EncounterSpawn.Build(template, place.Position, place.Rotation);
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

    /// <summary>
    /// The null test matters: without a current car, null would otherwise equal null and count as
    /// tracked.
    /// </summary>
    public bool TracksCar(DungeonCarBehaviour? car) => isActive && car is not null && car == CurrentCar;

    public void CarDestroyed(DungeonCarBehaviour car)
    {
        if (!TracksCar(car)) return;
        // State is settled before the event, so listeners already see no active car, and a second
        // report of the same car fails TracksCar.
        CurrentCar = null;
        isActive = false;
        WasCurrentCarDestroyed = true;
        OnCurrentCarDestroyed?.Invoke();
    }

    public void DespawnCurrentCar() => CurrentCar.Live()?.Despawn();
}
