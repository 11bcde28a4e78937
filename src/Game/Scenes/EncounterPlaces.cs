/*
 * Swaps the hall for an outdoor place, a graveyard lane or a sand pit. Both builders call Leave
 * first, which switches the hall off and returns a root with ground, collider and PlaceLight; they
 * then scatter props under that root through Put. PlaceLight holds its mood and air back for one
 * yield before it applies them.
 */
namespace Korvane.Game.Scenes;

/// <summary>Places outside the hall.</summary>
public static class EncounterPlaces
{
    /// <summary>
    /// Fixed, so that a place gets the same layout at each build. The order of the draws is part of
    /// that layout: one more call to Next shifts all that is placed after it.
    /// </summary>
    private const int Seed = 11;

    /// <summary>A lane along z between the graves, by night.</summary>
    public static void BuildGraveyard()
    {
        var home = Leave(EncounterMeshNames.GraveLane, Night, Moonlit);
        var random = new Random(Seed);
        // Steps from -13 to 30.2, which makes 17 rows across the lane, with 6 props and 2 candles
        // in each.
        for (var z = -13f; z < 32f; z += 2.7f)
            for (var side = -1; side <= 1; side += 2)
            {
                for (var row = 0; row < 3; row++)
                {
                    // Of twelve draws five give a headstone, two a cross and two a pumpkin. A 9
                    // gives a tree in the two outer rows, but falls through to a tuft in the one
                    // beside the lane.
                    var what = random.Next(12) switch
                    {
                        < 5 => EncounterMeshNames.Headstone, < 7 => EncounterMeshNames.GraveCross, < 9 => EncounterMeshNames.Pumpkin,
                        9 when row > 0 => EncounterMeshNames.BareTree, _ => EncounterMeshNames.Tuft,
                    };
                    // The nearest row stands 3.95 to 4.55 from the middle, the farthest 8.55 to
                    // 9.15, so the lane stays open. Yaw is 158 degrees on the positive side and
                    // 202 on the other, which mirrors the two.
                    Put(home, what, new(side * (3.95f + row * 2.3f + Next(random, 0f, 0.6f)), 0f, z + Next(random, -0.6f, 0.6f)),
                        180f - side * 22f, Next(random, 0.9f, 1.25f), lean: Next(random, -9f, 9f));
                }
                // Stretched by 1.4, the candles stand 3.78 apart and run from -18.2 to 42.28, past
                // both ends of the graves.
                Put(home, EncounterMeshNames.Candle, new(side * 3.2f, 0f, z * 1.4f), 0f, 1f);
            }
    }

    /// <summary>Sand within a palisade, in a meadow.</summary>
    public static void BuildPit()
    {
        var home = Leave(EncounterMeshNames.BeastPit, Noon, Meadow);
        var random = new Random(Seed);
        for (var i = 0; i < 70; i++)
        {
            // A point on the z axis, turned by a random yaw, lands in a ring 7.2 to 16 from the
            // middle, which stays clear.
            var place = Vector3.Transform(new Vector3(0f, 0f, Next(random, 7.2f, 16f)), Geometry.Yaw(Next(random, 0f, 360f)));
            var what = random.Next(6) switch { < 3 => EncounterMeshNames.Bush, < 5 => EncounterMeshNames.Flower, _ => EncounterMeshNames.Rock };
            Put(home, what, place, Next(random, 0f, 360f), Next(random, 0.8f, 1.6f));
        }
        Put(home, EncounterMeshNames.GnawedBone, new(-3.7f, 0f, -2f), 35f, 1f);
        Put(home, EncounterMeshNames.GnawedBone, new(3.5f, 0f, -2.8f), 130f, 0.8f);
        Put(home, EncounterMeshNames.GnawedBone, new(4.4f, 0f, -0.6f), 70f, 1f);
    }

    private static float Next(Random random, float from, float to) => from + (to - from) * random.NextSingle();

    private static void Put(SceneObject home, string mesh, Vector3 place, float yaw, float size, float lean = 0f)
    {
        var o = new SceneObject(mesh, home.Transform);
        o.Transform.LocalPosition = place;
        o.Transform.LocalRotation = Geometry.Euler(0f, yaw, lean);
        o.Transform.LocalScale = new Vector3(size);
        o.Add(new Model { Mesh = mesh });
    }

    /// <summary>Closes the hall and lights another place.</summary>
    private static SceneObject Leave(string ground, in LightMood mood, in Surroundings air)
    {
        // These four steps skip what the scene doesn't have, so a missing object is no error.
        Scene.FindObject("Hall")?.SetActive(false);
        Scene.Find<RingLevelUpSystem>()?.Object.SetActive(false);
        Scene.Find<SceneLightController>()?.DestroyComponent();
        Scene.Find<SceneEnvironmentControl>()?.DestroyComponent();
        var home = new SceneObject("Place") { Layer = Layers.Ground };
        home.Add(new Model { Mesh = ground });
        // Centred half a unit down and one unit high, its top lies at 0, where the props stand.
        home.Add(new BoxCollider { Center = new Vector3(0f, -0.5f, 0f), Size = new Vector3(120f, 1f, 120f) });
        home.Add(new PlaceLight { mood = mood, air = air });
        return home;
    }

    private static readonly LightMood
        Night = new(new(0.72f, 0.86f, 1.1f), new(0.30f, 0.16f, 0.5f), new(0.32f, 0.36f, 0.66f), new(0.16f, 0.22f, 0.26f), 1f, new Vector3(0.6f, 1f, 0.3f)),
        Noon = new(new(1.12f, 1f, 0.8f), new(0.12f, 0.16f, 0.3f), new(0.36f, 0.4f, 0.5f), new(0.3f, 0.24f, 0.18f), 1f, new Vector3(-0.5f, 1f, -0.5f));

    private static readonly Surroundings
        Moonlit = new(0x1B1650, 0x3D5C9E, 30f, 52f, Colour.White, Colour.White, Colour.White, Colour.White),
        Meadow = new(0x2C7FD8, 0xA8E6C8, 34f, 60f, Colour.White, Colour.White, Colour.White, Colour.White);
}

/// <summary>Lights a place that is not the hall.</summary>
public class PlaceLight : Component
{
    public LightMood mood;
    public Surroundings air;

    protected override void Start() => StartRoutine(Shine());

    private IEnumerator<Wait> Shine()
    {
        yield return default; // after those who light the hall for the last time
        if (Scene.Find<Lighting>() is not { } lighting) yield break;
        lighting.Spread = 3f;
        lighting.FadeTo(mood, 0f);
        lighting.FadeTo(air, 0f);
    }
}
