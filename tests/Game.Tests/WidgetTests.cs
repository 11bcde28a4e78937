/*
 * Tries three small parts of the interface by themselves: a flying bubble, the level info panel
 * and the back key with two windows open. Each test builds what it needs on a bare canvas or
 * panel, lets the loop run for a moment and reads positions, texts or open states. The pauses
 * matter, because flights and windows take time and an assert made too early would see them
 * halfway.
 */
namespace Korvane.Tests;

/// <summary>Small pieces of the interface that screens are given.</summary>
public sealed class WidgetTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(-300f, -500f, 300f, 500f)]
    [InlineData(300f, 500f, -300f, -500f)]
    public void A_bubble_flies_on_a_bow_and_bursts_where_it_should(float fromX, float fromY, float toX, float toY)
    {
        var canvas = Kit.Canvas("Bubbles");
        BubbleControl? bubble = null;
        var mover = canvas.Object.Add(new BubbleMover
        {
            bubbleParent = canvas,
            bubbleTemplate = parent =>
            {
                var node = parent.Group("Bubble");
                // The template also stores the bubble in the test's variable, the one way the test
                // gets hold of what the mover creates.
                return bubble = node.Object.Add(new BubbleControl { icon = node.Icon("star", 50f), explosionParticle = node.Object.Add<UiBurst>() });
            },
        });
        // The two cases mirror each other, and multiplying by the sign of the goal below lets the
        // same ranges serve both.
        var (from, to) = (canvas.Group("From").At(Dock.Center, fromX, fromY), canvas.Group("To").At(Dock.Center, toX, toY));
        Loop.Run(0.1f);
        mover.StartRoutine(mover.MoveBubble(from.Transform, to.Transform));
        Loop.Run(1f / 3f);
        var node = bubble!.Get<UiNode>()!;
        // Half of its 200 units aside, give or take half of the chance
        Assert.InRange(node.Position.X * Math.Sign(toX), 40f, 170f);
        Assert.InRange(node.Position.Y * Math.Sign(toY), 40f, 190f);
        Assert.True(bubble.icon.Visible);
        Loop.Run(0.4f);
        // After about 0.73 seconds the bubble is at its goal with the icon hidden, but the object
        // lives on for the burst and is gone 5 seconds later.
        Assert.Equal((to.Position, false), (node.Position, bubble.icon.Visible));
        Loop.Run(5f);
        Assert.True(bubble.IsDestroyed);
    }

    [Fact]
    public void The_level_info_tells_old_and_new_level_and_leaves_with_a_tap()
    {
        var info = InfoPanel.Build(new InfoPanel.Info("FORGE", "Rarer pieces."), new InfoPanel.Info("CARDS", "Rarer cards."));
        Assert.Same(info, InfoPanel.GetInstance());
        // The index counts from zero, so 1 picks the second entry, CARDS, going from level 4 to 5.
        info.ShowPanel(1, 4, 5);
        Loop.Run(0.4f);
        foreach (var text in (string[])["CARDS", "Rarer cards.", "Level 4", "Level 5"]) Assert.NotNull(UiSystem.Find(text));
        PlayedGame.Tap("CloseLevelInfo");
        Loop.Run(0.1f);
        Assert.Null(UiSystem.Find("CARDS"));
    }

    [Fact]
    public void Escape_leaves_no_page_behind_an_open_window()
    {
        var canvas = Kit.Canvas("Menu");
        var (page, choice) = (canvas.Window("Page", "PETS"), canvas.Window("Choice", "A PET IS YOURS"));
        choice.CloseButton.Visible = false; // it wants an answer
        page.Open();
        choice.Open();
        Loop.Run(0.5f);
        // The key finds a window on top that offers no close button. It must then do nothing at
        // all, rather than close the page below.
        Assert.False(BackKey.Press());
        Assert.True(page.IsOpen);
        choice.Close();
        Loop.Run(0.5f);
        Assert.True(BackKey.Press());
        Assert.False(page.IsOpen);
    }
}
