/*
 * Guards two properties of the data behind Owned. Reflection follows the field types from each of
 * its models to show that none leads to a component or scene object, and the ring's steps must
 * survive a kill and reload and still yield the right tier and bonuses.
 */
using System.Reflection;

namespace Korvane.Tests;

/// <summary>What the player owns, without any scene.</summary>
public sealed class OwnedTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Models_know_no_component_and_no_scene_object()
    {
        // Remembers the types already walked, so that types referring to each other do not recurse
        // without end.
        HashSet<Type> seen = [];
        foreach (var model in typeof(Owned).GetProperties()) Walk(model.PropertyType, model.Name);
        Assert.Contains(typeof(RingUpgradeSO.RingUpgradeStat), seen); // it looks inside lists, too

        void Walk(Type type, string path)
        {
            Assert.False(typeof(Component).IsAssignableFrom(type) || type == typeof(SceneObject), path);
            foreach (var part in type.GetGenericArguments()) Walk(part, path);
            if (type.HasElementType) Walk(type.GetElementType()!, path);
            // A table may name the function that builds a figure: it holds none.
            if (type.Namespace?.StartsWith("Korvane", StringComparison.Ordinal) != true || type.IsEnum || typeof(Delegate).IsAssignableFrom(type)
                || !seen.Add(type)) return;
            // Climbs through the base classes because reflection on a derived type does not return
            // the private fields of its bases.
            for (var level = type; level is not null; level = level.BaseType)
                foreach (var field in level.GetFields(
                    BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (!typeof(Delegate).IsAssignableFrom(field.FieldType)) Walk(field.FieldType, $"{path}.{field.Name}");
        }
    }

    [Fact]
    public void The_ring_is_worth_its_stars_and_tiers()
    {
        TestWorld.LoadSave();
        var told = 0;
        Owned.Ring.Changed += () => told++;
        // The expected results fit 20 steps a star: 819 = 40 × 20 + 19, so one more step earns the
        // next star.
        Owned.Ring.Steps = 819; // 40 stars and a bit
        SavePrefs.Save();
        TestWorld.KillAndLoadSave();
        Assert.Equal((1, 819, 4, 1), (told, Owned.Ring.Steps, Owned.Ring.Tier, Owned.Ring.StepsToNextStar));
        Assert.Equal((200f, 1f, 0f), (Owned.Ring.StatValue(PlayerStatType.damage), Owned.Ring.TraitValue(ItemSpecialEffect.extraArm),
            Owned.Ring.TraitValue(ItemSpecialEffect.critChanceIncrease)));
    }
}
