namespace Korvane.Game.Skills;

/// <summary>While their page is open beside a stage, the worn pets stand around their owner in the order of their cards.</summary>
public sealed class PetStage : Component
{
    private static readonly Vector3[] AroundOwner = [new(-1.95f, 0f, -0.9f), new(0f, 0f, -2.7f), new(1.95f, 0f, -0.9f)];

    private Vector3[]? _usual;

    protected override void OnEnable() => Gather(Kit.HasStage);
    protected override void OnDisable() => Gather(false);

    protected override void Update()
    {
        if (Kit.HasStage != _usual is not null) Gather(Kit.HasStage); // the window has taken another shape
    }

    private void Gather(bool isStaged)
    {
        if (PetManager.Instance is not { } pets || isStaged == _usual is not null) return;
        var places = _usual ?? AroundOwner;
        _usual = isStaged ? Array.ConvertAll(pets.petTargetSlotes, static p => p.Position) : null;
        for (var i = 0; i < places.Length; i++) pets.petTargetSlotes[i].Position = places[i];
        pets.RefreshPets();
    }
}
