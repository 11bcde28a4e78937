namespace Korvane.Game.Menu;

/// <summary>The glove that leads new players.</summary>
public static class TutorialHint
{
    /// <summary>Over every window of the menu, below the pause panel.</summary>
    private const int Order = 590;

    public static TutorialHand Build()
    {
        var canvas = Kit.Screen("TutorialCanvas", Order);
        canvas.BranchTakesPointer = false; // it shows and never stands in the way
        var hand = canvas.Group("TutorialHand", 0f, 0f);
        var cover = hand.Child("TutorialPoint", new Picture { Sprite = "ping", Size = new Vector2(250f), Colour = 0xFFE78A });
        var glove = hand.Icon("pointing-hand", 0f, "TutorialGlove");
        (glove.Size, glove.Pivot) = (new Vector2(200f, 272f) * 0.82f, new Vector2(0.39f, 1f));
        return canvas.Object.Add(new TutorialHand { hand = hand, glove = glove, cover = cover });
    }
}
