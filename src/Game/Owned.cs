namespace Korvane.Game;

/// <summary>
/// What the player owns: plain models that know no scene and no screen. A page shows them, a fight reads them. They are made when the
/// save is loaded and go with it; without a save they are those of a new player.
/// </summary>
public static class Owned
{
    public static RingProgress Ring { get; private set; } = new();
    public static PetCollection Pets { get; private set; } = new(new SaveData());
    public static HeroRoster Heroes { get; private set; } = new(new SaveData());

    /// <summary>Each model reads its part of the record.</summary>
    internal static void Load(SaveData data)
    {
        Ring = new RingProgress();
        Pets = new PetCollection(data);
        Heroes = new HeroRoster(data);
    }

    /// <summary>For models that do not work on the record itself.</summary>
    internal static void Save(SaveData data) => Pets.Save(data);
}
