/*
 * Builds a hero's card as a tree of nodes and hands the nodes that change later to a HeroCard
 * component, while the fixed ones stay in the tree. Build makes the parts from back to front, and
 * twice moves a part to the front afterwards, so the order of its statements decides what covers
 * what. It holds no state and fills in no hero; the card comes back with empty texts. Stars makes
 * the row of stars for the card and also serves the ascension page of HeroInfoSheet.
 */
namespace Korvane.Game.Heroes;

/// <summary>How a hero looks as a card.</summary>
public static class HeroCards
{
    public static Vector2 Size => new(330f, 440f);

    public static HeroCard Build(UiNode parent)
    {
        var place = parent.Block("", Size.X, Size.Y, "HeroCard");
        var button = place.Object.Add(new CardButton { Face = place });
        UiNode[] Face(string sprite) => [place.Block(sprite, 0f, 0f, sprite).Filling()];
        // All three faces lie on the card at once. Each goes into the decoration below together
        // with the tag of its rarity, so that face and tag change as one.
        var (sr, ssr, ur) = (Face("card-rare"), Face("card-epic"), Face("card-legendary"));
        var tags = HeroScreen.RarityTags(place.Group("Rarity").At(Dock.TopLeft, 56f, -30f), 96f);
        var portrait = place.Icon("", 292f, "Portrait").At(Dock.Center, 0f, 50f);
        // Children count from 0 in the order they were made: the three faces are 0 to 2 and the
        // group Rarity is 3. A child made before that group would shift the number, and another
        // node would be brought forward.
        place.Transform.Child(3).SetAsLastSibling(); // the tag lies on the portrait
        // Were LeastText 6 above TextSize.Small, the name would stand at 150 instead of 144. With
        // a smaller or equal LeastText it stays at 144.
        var name = place.Text("", TextSize.Small, most: 290f, name: "Name").At(Dock.Bottom)
            // Large letters would reach below the button.
            .Shaped(static n => n.Position = new Vector2(0f, 144f + MathF.Max(0f, UiSystem.LeastText - TextSize.Small)));

        var starHolder = place.Group("Stars", 300f, 50f).At(Dock.Bottom, 0f, 42f);
        var stars = Stars(starHolder, 46f);
        var level = place.Text("", TextSize.Small, Kit.Gold, most: 200f, name: "Level").At(Dock.Bottom, 0f, 82f);

        // Whoever has not joined yet lies in the dark.
        var asleep = place.Group("Asleep").Filling();
        asleep.Block("inset", 0f, 0f, "Dark").Filling(18f).Alpha = 0.5f;
        asleep.Icon("lock", 76f).At(Dock.TopRight, -44f, -50f);
        // Takes the room of the stars and the level, 58 from the bottom against their 42 and 82,
        // so these parts cover each other when shown together.
        var shards = place.Group("Shards", 290f, 110f).At(Dock.Bottom, 0f, 58f);
        var bar = shards.Bar("Progress", "purple", 280f, 50f).At(Dock.Bottom, 0f, 28f);
        bar.Node.Icon("hero-shard", 62f).At(Dock.Left, 12f);
        var locked = asleep.Text("", TextSize.Small, Kit.Soft, most: 260f, name: "LockedText").At(Dock.Bottom, 0f, 88f);
        // The name was made before the dark cover and would lie under it. The wake button needs no
        // such step, as it is made later.
        name.Transform.SetAsLastSibling();
        var wake = place.Block("button-green", 270f, 72f, "Wake").At(Dock.Bottom, 0f, 90f);
        wake.Text("JOIN!", TextSize.Name * 0.85f, most: 240f).At(Dock.Center, 0f, 5f);
        wake.Animated().SetBool("breath", true);
        return place.Object.Add(new HeroCard
        {
            clickButton = button, heroIconImage = portrait, heroNameText = name, levelText = level,
            starHolder = starHolder, stars = stars, shardSliderHolder = shards, shardProgressSlider = bar,
            shardProgressText = bar.Label, lockedStateText = locked, lockedObject = asleep, activateObject = wake, activationAnimator = place.Animated(),
            levelUpDot = place.Icon("upgrade", 70f, "CanLevelUp").At(Dock.TopRight, -26f, -30f),
            tierUpDot = place.Icon("star", 70f, "CanAscend").At(Dock.TopRight, -26f, -98f),
            decoration = new([.. sr, .. tags.srRarityObjects], [.. ssr, .. tags.ssrRarityObjects], [.. ur, .. tags.urRarityObjects]),
        });
    }

    /// <summary>Six stars of six pieces each.</summary>
    public static HeroCardStar[] Stars(UiNode parent, float size)
    {
        const int count = 6, pieces = 6;
        return [.. Enumerable.Range(0, count).Select(i =>
        {
            // Centres the row on its parent. With size 46 the step is 46 * 1.04 = 47.84, so star 0
            // lies at -2.5 * 47.84 = -119.6 and star 5 at +119.6.
            var back = parent.Icon("star-off", size, "Star").At(Dock.Center, (i - (count - 1) * 0.5f) * size * 1.04f);
            // The order of the pieces counts, as HeroCardStar shows them from the first on: tier 2
            // lights pieces 0 and 1.
            return back.Object.Add(new HeroCardStar { tierPieces = [.. Enumerable.Range(0, pieces).Select(p => back.Icon($"star-piece-{p}", size, "Piece"))] });
        })];
    }
}
