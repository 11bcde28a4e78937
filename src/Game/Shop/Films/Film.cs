/*
 * Stages the short films that advertise the game. Play picks one of four methods by number; each
 * builds its hall and figures on the FilmStage, books timed events with At and movement with
 * EveryFrame, and returns the title and line to show. The lambdas run after the method has
 * returned, so whatever they capture must still be right by then. Only Album adds anything to the
 * frame over the picture.
 */
namespace Korvane.Game.Shop;

/// <summary>The game's own advertisements: pictures that move for five seconds, each with a title and a line.</summary>
public static class Film
{
    /// <summary>
    /// The order here is the order of showing. Number 5 gives 5 % 4 = 1, the Hero film, in round 5
    /// / 4 = 1. Numbers must not be negative, since the remainder would then fall outside the
    /// array.
    /// </summary>
    private static readonly Func<FilmStage, UiNode, int, (string Title, string Line)>[] All = [Giant, Hero, Dungeon, Album];

    /// <summary>Sets the stage, and adds what lies over the picture. The films take turns, and so do the heroes in theirs.</summary>
    internal static (string Title, string Line) Play(int number, FilmStage stage, UiNode frame) => All[number % All.Length](stage, frame, number / All.Length);

    private static (string, string) Giant(FilmStage stage, UiNode frame, int round)
    {
        stage.BuildHall(0, Moods.Lurking);
        var fighter = FighterTemplate.BuildDisplay(stage.Root);
        fighter.Transform.LocalScale = new Vector3(Rigs.Fighter.Scale);
        fighter.Transform.LocalRotation = Geometry.Yaw(-22f);
        GiantTemplate.BuildDisplay(stage.Root, FilmStage.Middle);
        stage.At(2.7f, () => stage.Light(Moods.Fight, 0.5f));
        stage.At(3.2f, static () => AudioManager.Instance?.Play("giantRoar"));
        stage.Film(new(0f, 3.2f, -11f), new(0f, 6.2f, -21f), new(0f, 3f, 0f), new(0f, 5.6f, 2f), 46f);
        return ("HE IS AWAKE", "Fifty health bars and one bad temper.");
    }

    private static (string, string) Hero(FilmStage stage, UiNode frame, int round)
    {
        stage.BuildHall(2, Moods.Menu);
        var all = HeroTable.Create().heroes;
        // Each round brings the next hero: with three heroes, rounds 0 to 3 show the first,
        // second, third and first again. The table must not be empty, or the remainder divides by
        // zero.
        var hero = all[round % all.Count]!.basicInfo!;
        var model = HeroTemplates.Build(stage.Root, hero.heroID);
        model.Object.Transform.LocalPosition = new Vector3(0f, 0f, 2.4f);
        model.Object.Transform.LocalRotation = Geometry.Yaw(180f);
        model.Object.Transform.LocalScale = new Vector3(1.25f);
        stage.At(1.3f, () => model.Animator.SetTrigger(HeroMotions.Active));
        stage.At(3.4f, () => model.Animator.SetTrigger(HeroMotions.Cheer));
        // From inside the ropes
        stage.Film(new(-2.9f, 1.3f, -3.4f), new(1.9f, 2.2f, -3.8f), new(0f, 1.15f, 2.4f), 48f);
        return (hero.heroName.ToUpperInvariant(), hero.shortDescription);
    }

    private static (string, string) Dungeon(FilmStage stage, UiNode frame, int round)
    {
        const int rows = 4, inRow = 3;
        const float speed = 0.8f;
        stage.BuildHall(3, Moods.Lurking, hasRopes: false);
        string[] horde = [MeshNames.Zombie, EncounterMeshNames.Cook, EncounterMeshNames.Sleeper, EncounterMeshNames.Mummy];
        // The whole horde shares the zombie's skeleton and tint, so any mesh added to the list has
        // to fit that skeleton.
        var rig = Rigs.Of(MeshNames.Zombie);
        for (var i = 0; i < rows * inRow; i++)
        {
            var (row, column) = (i / inRow, i % inRow);
            // Odd rows stand 0.9 further along, so that they look through the gaps of the row in
            // front. For i = 4, row 1 and column 1 give x = 0 + 0.9 - 0.45 = 0.45 and z = 0.6 +
            // 1.7 = 2.3.
            var from = new Vector3((column - 1) * 1.8f + row % 2 * 0.9f - 0.45f, 0f, 0.6f + row * 1.7f);
            var place = new SceneObject("Zombie", stage.Root).Transform;
            place.LocalRotation = Geometry.Yaw(180f);
            var figure = place.Object.Add(new Figure { Mesh = horde[i % horde.Length], Skeleton = rig.Skeleton, Tint = rig.Tint });
            var animator = place.Object.Add(new Animator { Figure = figure, Motions = EncounterMotions.Zombie });
            animator.SetBool("isWalking", true);
            // The animator gets the same speed as the movement below, to keep the steps in time
            // with the ground covered.
            animator.SetFloat(EnemyMotions.Speed, speed);
            // The place is worked out from the start and the time, not added up by frame, so the
            // frame rate does not matter. After five seconds each has come 4 units nearer.
            stage.EveryFrame(time => place.LocalPosition = from - Vector3.UnitZ * (speed * time));
        }
        stage.At(3.2f, () => stage.Light(Moods.Boss, 0.4f));
        stage.Film(new(-0.6f, 1.5f, -5.5f), new(0.8f, 3.8f, -11f), new(0f, 0.7f, 1f), new(0f, 0.2f, -2.6f), 44f);
        return ("ZOMBIE NIGHT", "The dungeons have new prizes every day.");
    }

    private static (string, string) Album(FilmStage stage, UiNode frame, int round)
    {
        stage.BuildHall(1, Moods.Ring);
        stage.Film(new(10f, 7f, -15f), new(-10f, 8f, -15f), new(0f, 1f, 0f), 38f);
        frame.Dim(0.5f);
        string[] things = ["duck", "robot", "goldfish", "clock", "trophy"]; // one for each corner, and the best in the middle
        for (var i = 0; i < things.Length; i++)
        {
            // The lambda below needs its own copy of i: a for loop has a single variable, which
            // would read 5 for all of them by the time the frames run.
            var (turn, isMiddle) = (i, i == things.Length - 1);
            // Indices 0 to 3 give (-1, 1), (1, 1), (-1, -1) and (1, -1), one for each corner. This
            // holds only for four things and a last one in the middle.
            var side = isMiddle ? Vector2.Zero : new Vector2(i % 2 * 2 - 1, 1 - i / 2 * 2);
            var place = frame.Group(things[i], 0f, 0f).At(Dock.Center, side.X * 430f, 330f + side.Y * 520f)
                .Wide(Dock.Center, side.X * 980f, 250f + side.Y * 300f);
            if (isMiddle) place.Rays(1500f);
            var thing = place.Icon("album-" + things[i], isMiddle ? 620f : 400f);
            // Hidden by a scale of zero until its turn, at 0.3, 0.8, 1.3, 1.8 and 2.3 seconds, so
            // the middle one comes last.
            place.Transform.LocalScale = Vector3.Zero;
            stage.At(0.3f + i * 0.5f, () =>
            {
                Tween.Scale(place.Transform, 1f, 0.4f).With(Ease.OutBack).InRealTime();
                AudioManager.Instance?.Play("card1");
            });
            // The rocking turns the icon while the tween scales its parent, so the two do not
            // disturb each other. Adding turn puts each thing at a different point of the swing.
            stage.EveryFrame(time => thing.Transform.LocalRotation = Geometry.Euler(0f, 0f, MathF.Sin(time * 2.2f + turn) * 6f));
        }
        return ("EVEN THE DUCK", "Every keepsake makes the fighter stronger.");
    }
}
