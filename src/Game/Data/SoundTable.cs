/*
 * Lists the sounds by name and volume. Family writes out the numbered variants of one sound,
 * single sounds are added by hand, and the music tracks come last.
 */
namespace Korvane.Game.Data;

/// <summary>Every sound the game plays by name, with its own loudness. How each one sounds is the synthesiser's business.</summary>
public static class SoundTable
{
    /// <summary>
    /// Names are exact, including their case: bodyFall3 and bodyfall3 are two entries with
    /// different uses. The music counts from 0, unlike the families, so its names end in 0 to 7;
    /// tracks 0 to 3 play at 0.95, 4 to 7 at 0.5, and these are the entries set to loop.
    /// </summary>
    public static Sound[] Create() =>
    [
        .. Family("punch", 15, 0.75f), .. Family("simplePunch", 3, 0.8f), .. Family("bosspunch", 15, 0.8f),
        .. Family("grunt", 6, 0.55f), .. Family("bodyFall", 4, 0.6f), .. Family("break", 4, 0.7f),
        .. Family("explosion", 5, 0.8f), .. Family("smallexplosion", 5, 0.65f), .. Family("bigexplosion", 3, 0.65f),
        .. Family("lightning", 3, 0.6f), .. Family("knife", 4, 0.5f), .. Family("petAttack", 2, 0.45f), .. Family("petHit", 2, 0.45f),
        .. Family("bossAhh", 3, 0.35f), new("bossRoar", 0.9f), new("bossAhhDie", 1f), new("giantRumble", 1f), new("giantRoar", 0.8f),
        new("firePunch", 0.7f), new("icePunch", 0.45f), new("electricPunch", 0.7f), new("freezeEffect", 0.3f),
        new("fireZone", 0.6f), new("iceZone", 0.6f), new("lightningZone", 0.6f), new("lightningBlast06", 0.7f),
        new("rocket", 0.6f), new("powerup1", 0.7f), new("powerup2", 0.7f), new("powerup3", 0.7f),
        new("levelup", 0.85f), new("revive", 0.9f), new("victory", 1f), new("bell", 0.7f), new("knockout", 0.8f),

        .. Family("coin", 5, 0.9f), .. Family("plop", 10, 0.9f), .. Family("card", 7, 0.7f),
        .. Family("click", 3, 0.6f), new("buttonClick", 0.6f), .. Family("agree", 3, 0.7f),
        .. Family("talentPuchase", 3, 0.8f), .. Family("itemFall", 3, 0.7f), .. Family("build", 2, 0.7f),
        new("itemequipt", 0.7f), new("itemunequipt", 0.7f), new("itemupgrade", 0.8f),
        new("chestUnlock", 0.55f), new("chestLand", 0.7f), new("chestShake", 0.7f), new("chestOpen", 0.5f),
        // Taking a costume on and off: apart from the falling bodies, whose names differ by one letter.
        new("bodyfall3", 0.6f), new("bodyfall4", 0.6f),

        .. Enumerable.Range(0, 8).Select(i => new Sound(AudioNames.backgroundMusic + i, i < 4 ? 0.95f : 0.5f) { loop = true }),
    ];

    /// <summary>
    /// Numbers start at 1 and are not padded: "knife" with 4 gives knife1 to knife4. A count of 0
    /// gives nothing, a negative one throws.
    /// </summary>
    private static IEnumerable<Sound> Family(string prefix, int count, float volume) =>
        Enumerable.Range(1, count).Select(i => new Sound(prefix + i, volume));
}
