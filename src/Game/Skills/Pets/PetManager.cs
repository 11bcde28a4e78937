/*
 * Matches the pets in the scene to the worn cards of the player's collection. Listen joins the
 * collection's Changed event, and RefreshPets then removes pets whose card was taken off, builds
 * missing ones and gives all that remain their place, shot, rate and damage. The owner's death
 * kills the pets and holds refreshes back until ResetForNewRun revives them and catches up.
 */
namespace Korvane.Game.Skills;

/// <summary>Keeps a pet beside the ring for every worn card that has one.</summary>
public class PetManager : Component, IRunReset
{
    private static PetManager? _instance;

    /// <summary>Where the pets stand, by the place of their card.</summary>
    public Transform[] petTargetSlotes = [];
    public Transform? petParent;

    /// <summary>Builds a pet without a body; the card brings that.</summary>
    public Func<Transform, PetBehaviour>? petBehaviour;

    /// <summary>
    /// Keyed by the card's pet and not by its place, so a pet that moves to another place keeps its
    /// body and is only set down elsewhere.
    /// </summary>
    private readonly Dictionary<Pet, PetBehaviour> _activePets = [];
    private readonly List<Pet> _removalBuffer = [];
    private PetCollection? _pets;
    private bool _isOwnerDead;

    public static PetManager? Instance => Scene.Cached(ref _instance);

    private static bool IsRunFinished => CurrentRun.Instance is { IsOver: true };

    protected override void OnCreate()
    {
        _instance = this;
        petParent ??= Transform;
    }

    protected override void OnEnable() => Listen();
    protected override void Start() => Listen();

    protected override void OnDisable()
    {
        _pets?.Changed -= RefreshPets;
        _pets = null;
    }

    /// <summary>
    /// OnEnable and Start both come here, and the guard keeps the second from joining the event
    /// twice. OnDisable clears the field, so enabling again joins anew and picks up what changed
    /// meanwhile.
    /// </summary>
    private void Listen()
    {
        if (_pets is not null) return;
        (_pets = Owned.Pets).Changed += RefreshPets;
        RefreshPets();
    }

    /// <summary>Also gives the pets what their cards have gained. Nothing changes between the owner's fall and the next run.</summary>
    public void RefreshPets()
    {
        if (_isOwnerDead || IsRunFinished) return;
        // Collected first and removed afterwards, so the dictionary is not changed while its keys
        // are being walked.
        _removalBuffer.Clear();
        foreach (var owned in _activePets.Keys)
            if (!owned.IsWorn) _removalBuffer.Add(owned);
        foreach (var owned in _removalBuffer)
            if (_activePets.Remove(owned, out var pet)) pet.Object.Destroy();

        var worn = Owned.Pets.Worn;
        for (var i = 0; i < worn.Count; i++)
        {
            if (worn[i] is not { Skill.visualTemplate: { } visual } owned) continue;
            if (!_activePets.TryGetValue(owned, out var pet))
            {
                if (petBehaviour is null)
                {
                    Log.Warning("The pet manager has no template for a pet.");
                    return;
                }
                pet = _activePets[owned] = petBehaviour(petParent!);
                pet.SetPetVisual(visual);
            }
            // A place without a slot of its own falls back to the parent: with 2 slots, the pet at
            // index 2 stands there.
            pet.Transform.Position = i < petTargetSlotes.Length ? petTargetSlotes[i].Position : petParent!.Position;
            pet.SetProjectileTemplate(owned.Skill.projectileTemplate);
            pet.StartPet(GetRate(owned), GetDamage(owned));
        }
    }

    /// <summary>
    /// A pet without this stat gives 0, which StartPet replaces with the default rate; the same
    /// goes for the damage below.
    /// </summary>
    public static float GetRate(Pet pet) => pet.Value(Stat.Rate);
    public static float GetDamage(Pet pet) => pet.Value(Stat.Damage);

    public void HandleOwnerDeath()
    {
        _isOwnerDead = true;
        KillActivePets();
    }

    public void KillActivePets()
    {
        foreach (var pet in _activePets.Values) pet.Die();
    }

    public void ResetForNewRun()
    {
        // Cleared first, or RefreshPets below would return at once; for the same reason CurrentRun
        // must no longer be over. The pets are revived before the refresh, which then removes
        // those whose card was taken off while changes were held back.
        _isOwnerDead = false;
        foreach (var pet in _activePets.Values) pet.ResetForNewRun();
        RefreshPets();
    }
}
