
/*
 * Checks the rules of the pet collection straight through Owned.Pets: which rarity is drawn, how
 * cards and copies raise levels, and what wearing a pet does. The constructor loads a save first
 * and sets the chapter after it, because the chapter decides how many places are open. xUnit
 * builds the class anew for each test, so each one starts from its own TestWorld and load, and
 * Dispose ends that world.
 */
namespace Korvane.Tests;

/// <summary>The rules of the pets, without a menu.</summary>
public sealed class PetCollectionTests : IDisposable
{
    private readonly TestWorld _world = new();

    public PetCollectionTests()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(5); // all three places are open
    }

    public void Dispose() => _world.Dispose();

    private static PetCollection Pets => Owned.Pets;
    /// <summary>
    /// Single throws when no pet or more than one has this name, so a test cannot go on with the
    /// wrong pet.
    /// </summary>
    private static Pet Named(string name) => Pets.Pets.Single(p => p.Skill.skillName == name);
    /// <summary>
    /// An open place holds null and is written as "", so the index in the array remains the number
    /// of the place.
    /// </summary>
    private static string[] Worn => [.. Pets.Worn.Select(p => p?.Skill.skillName ?? "")];

    [Fact]
    public void Rarities_without_a_pet_leave_their_chance_to_the_others()
    {
        var rarities = Pets.Settings.raritySettings.rarities;
        var ghost = new Rarity { rarityName = "Ghost" };
        rarities.Insert(0, ghost);
        // Ghost has nine tenths of the weight but no pet. Only the 0.1 of the third entry can be
        // drawn, so twenty draws in a row must all give it.
        Pets.Settings.rarityWeightsPerLevel = [new(1, [new(ghost, 0.9f), new(rarities[2], 0.1f)])];
        for (var i = 0; i < 20; i++) Assert.Equal(rarities[2], Pets.GetRandomRarity());
        Rand.Source = new Zero();
        Assert.Equal(rarities[1], Pets.GetRandomRarity()); // no weight of its own, yet the first that has pets
        // Without any weights the rarity of the first pet is the fallback.
        Pets.Settings.rarityWeightsPerLevel.Clear();
        Assert.Equal(Pets.Pets[0].Skill.rarity, Pets.GetRandomRarity());
    }

    private sealed class Zero : Random
    {
        public override double NextDouble() => 0.0;
    }

    [Fact]
    public void One_card_can_raise_the_draw_level_several_times()
    {
        Pets.Load(new SaveData { skillTotalCardCount = 100 });
        // The 100 saved cards and this one make 101. The levels up to 6 use up 90 of them, and 11
        // are left.
        Assert.Equal(6, Pets.Collect(Named("Rusty")));
        Assert.Equal((6, 11), (Pets.DrawLevel, Pets.DrawnCards));
        for (var i = 0; i < 200; i++) Pets.Collect(Named("Rusty"));
        Assert.Equal((10, 0, 10), (Pets.DrawLevel, Pets.DrawnCards, Pets.ChanceLevel)); // counts no further at the last level
    }

    [Fact]
    public void Copies_raise_a_pet()
    {
        var pet = Named("Rusty");
        pet.Set(1, 4);
        Assert.False(pet.LevelUp());
        pet.Set(1, 14); // 5 and 8 of them
        Assert.True(pet.LevelUp() && pet.LevelUp());
        Assert.Equal((3, 1, false), (pet.Level, pet.Copies, pet.CanLevelUp));
        // The level is cut to the last one, 50, where even 200 copies raise nothing.
        pet.Set(70, 200);
        Assert.Equal((50, false), (pet.Level, pet.CanLevelUp));
    }

    [Fact]
    public void Worn_pets_add_to_the_fighter_by_their_rarity()
    {
        var told = 0;
        Pets.Changed += () => told++;
        foreach (var (name, place) in new[] { ("Rusty", 0), ("Aurum", 1), ("Frost", 2) }) Pets.PutOn(Named(name), place);
        Assert.Equal((17f, 25f), (Pets.Sum(PlayerBonusStatTypes.Damage), Pets.Sum(PlayerBonusStatTypes.HP))); // damage 4 % and 13 %
        Pets.PutOn(Named("Frost"), 1); // moves, and Aurum makes room
        Assert.Equal(["Rusty", "Frost", ""], Worn);
        // Three pets put on and one moved make four reports: the move is told once, although it
        // changes two places. Without Aurum's 13 only Rusty's 4 remain.
        Assert.Equal((4f, 4), (Pets.Sum(PlayerBonusStatTypes.Damage), told));
    }

    [Theory]
    [InlineData(2, new[] { "Hoot", "", "" })]
    [InlineData(5, new[] { "Hoot", "Rusty", "Clover" })]
    public void Worn_pets_are_back_after_a_restart_as_far_as_there_is_room(int chapter, string[] worn)
    {
        SaveLoadManager.SetChapter(chapter);
        // The unknown name, the second Hoot and the null entry must be skipped without using up a
        // place. Chapter 2 has room for one pet, chapter 5 for three.
        Pets.Load(new SaveData
        {
            skillSaveDatas = [.. new[] { "Hoot", "Gone", "Rusty", "Hoot",
                "Clover" }.Select(name => new SkillCardSaveData { skillName = name, level = 2, isEquipped = true }), null!],
        });
        Assert.Equal(worn, Worn);
        SavePrefs.Save();
        TestWorld.KillAndLoadSave();
        Assert.Equal(worn, Worn);
        // Clover keeps its saved level even where it found no place, and Frost, which the save
        // does not mention, is at level 1.
        Assert.Equal((2, 1), (Named("Clover").Level, Named("Frost").Level));
    }
}
