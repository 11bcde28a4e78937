/*
 * Drives the talent board with a simulated pointer and checks taps, drags, the camera, the fog and
 * what the board leaves awake on another tab. The constructor prepares a save with every tab open
 * and starts the game until the talent menu can be shown. Tests then press on slots projected to
 * the canvas, or buy through the panel's handler when the finger is not the point. Time passes
 * only through the loop, so each wait must outlast the animation it covers.
 */
namespace Korvane.Tests;

/// <summary>The board of the talent tree under the player's finger.</summary>
public sealed class TalentBoardTests : IDisposable
{
    private readonly TestWorld _world = new();

    public TalentBoardTests()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(5); // every tab is open
        // Restart forgets what is held in memory, so the chapter must be written out first.
        SavePrefs.Save();
        Restart(); // the very first start leads straight into a fight
        Restart();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Ends the running game without saving, then opens the talent menu and adds 1000 gems. A test
    /// that wants to keep its progress calls SaveGame before it.
    /// </summary>
    private static void Restart()
    {
        TestWorld.Restart(1.5f);
        InGameUIMenuController.instance!.OpenTalentMenu();
        Loop.Run(0.1f);
        CurrenciesHandler.Instance!.UpdateCurrency(1000L, CurrencyTypes.Gem);
    }

    private static TalentTreeCreator Tree => TalentTreeCreator.Instance!;
    private static TalentSlot Slot(int id) => Tree.allSloteInScene[id];
    private static Vector3 Rig => Tree.camMove!.Transform.Position;
    /// <summary>
    /// Aims one unit above the slot's base. A slot without a point on the canvas throws here.
    /// </summary>
    private static Vector2 On(TalentSlot slot) => UiSystem.WorldToCanvas(slot.Transform.Position + Vector3.UnitY)!.Value;

    /// <summary>
    /// Moves the finger in equal steps of 0.02 seconds: a way of -600 in 10 steps is 60 pixels
    /// each. With no way and one step it is a tap.
    /// </summary>
    private static void Drag(Vector2 from, Vector2 way, int steps = 10)
    {
        Pointer.Press(from);
        Loop.Run(0.02f);
        for (var i = 1; i <= steps; i++)
        {
            Pointer.Position = from + way * i / steps;
            Loop.Run(0.02f);
        }
        Pointer.Release();
        Loop.Run(0.3f);
    }

    [Theory]
    [InlineData(17f, true)]
    [InlineData(18f, false)]
    public void A_press_that_slips_far_enough_is_a_drag(float pixels, bool opens)
    {
        // One step puts the whole slip into a single move; 17 pixels still open the panel, 18 do
        // not.
        Drag(On(Slot(0)), new Vector2(0f, pixels), steps: 1);
        Assert.Equal(opens, SloteHandler.Instance!.IsActive);
    }

    [Fact]
    public void The_camera_follows_the_finger_and_stops_at_the_rank_s_borders()
    {
        var start = Rig;
        var entrance = Tree.allRankTalentTrees[0].rankObject!.Transform.Position;
        Drag(new Vector2(300f, 400f), new Vector2(0f, -600f));
        // Pulling the finger down the canvas sends the camera forward along Z.
        Assert.InRange(Rig.Z, start.Z + 6f, start.Z + 16f);
        Assert.True(Tree.returnToLastPurchasedButton!.Visible);
        // Eight pulls make 7200 pixels. At the lowest rate accepted above, 6 units for 600 pixels,
        // that would be 72 units, so the border at 25 is what stops the camera.
        for (var i = 0; i < 8; i++) Drag(new Vector2(300f, 600f), new Vector2(0f, -900f));
        Assert.Equal(entrance.Z + 25f, Rig.Z, 0.05f);
        for (var i = 0; i < 8; i++) Drag(new Vector2(300f, -300f), new Vector2(0f, 900f));
        Assert.Equal(entrance.Z - 3f, Rig.Z, 0.05f);

        // The camera has to be away from the last purchase again before the button can bring it
        // back.
        Drag(new Vector2(300f, 600f), new Vector2(0f, -900f));
        Tree.returnToLastPurchasedButton.Click();
        Loop.Run(1.8f);
        Assert.Equal(start.Z, Rig.Z, 0.1f);
        Assert.False(Tree.returnToLastPurchasedButton.Visible);
    }

    [Fact]
    public void After_a_purchase_the_view_moves_on_and_comes_back_there_next_time()
    {
        Drag(On(Slot(0)), default, steps: 1);
        SloteHandler.Instance!.CompletePurchase();
        Loop.Run(3f);
        Tap(); // the prize
        Loop.Run(8f);
        // The camera comes to rest 4 units before the slot that is next to buy.
        Assert.Equal(Slot(1).Transform.Position.Z - 4f, Rig.Z, 0.1f);
        Assert.False(Tree.inputLocked);
        SaveManager.Instance!.SaveGame();
        Restart();
        Assert.Equal(Slot(1).Transform.Position.Z - 4f, Rig.Z, 0.1f);
    }

    /// <summary>
    /// The loop runs after the press and again after the release, so that each is seen as a
    /// separate event.
    /// </summary>
    private static void Tap()
    {
        Pointer.Press(new Vector2(0f, 100f));
        Loop.Run(0.02f);
        Pointer.Release();
        Loop.Run(0.02f);
    }

    [Fact]
    public void Clouds_hide_what_is_out_of_reach_and_open_after_the_rank_up()
    {
        var entrance = Tree.allSloteInScene.First(s => s.GetNextTalentSlots().Any(n => n.GetFogRevealState() == TalentSlot.FogRevealState.Unavailable));
        var behind = entrance.GetNextTalentSlots()[0];
        // Buys everything listed before the hidden slot, repeatable talents until they are full.
        // The array is fixed beforehand, so purchases cannot disturb the loop.
        foreach (var slot in Tree.allSloteInScene.TakeWhile(s => s != behind).ToArray())
            while (!slot.IsUnlocked()) Assert.True(SloteHandler.Instance!.TryPurchaseTalentSlot(slot, playFeedback: false));
        Loop.Run(0.2f);
        Assert.True(TalentEarnedPanelHandler.IsAdvanceSequenceActive);
        // The fog must stay closed while the rank-up is still being celebrated.
        Assert.False(behind.fogOfWarRevealer!.ViewRadius > 0f);
        // At most 40 rounds of about two seconds, so a sequence that never ends fails below and
        // does not hang.
        for (var i = 0; i < 40 && TalentEarnedPanelHandler.IsAdvanceSequenceActive; i++)
        {
            Loop.Run(2f);
            Tap();
        }
        Assert.False(TalentEarnedPanelHandler.IsAdvanceSequenceActive);
        Loop.Run(0.5f);
        Assert.Equal(behind.availableFogSettings!.radius, behind.fogOfWarRevealer.ViewRadius);
        Assert.Equal(1f, behind.fogOfWarRevealer.ClearAt(behind.Transform.Position));
    }

    [Fact]
    public void No_button_lies_over_a_talent_that_can_be_bought()
    {
        CurrenciesHandler.Instance!.UpdateCurrency(1000000L, CurrencyTypes.Gem);
        List<string> covered = [];
        for (var rank = 0; rank < 16; rank++)
        {
            while (Tree.GetCurrentReachedRankIndex() <= rank) Assert.True(SloteHandler.Instance!.TryPurchaseNext());
            SaveManager.Instance!.SaveGame();
            // A fresh start puts the camera where a returning player finds it, without panels left
            // from the purchases.
            Restart();
            Loop.Run(1.5f);
            foreach (var slot in Tree.allSloteInScene.Where(static s => s.Object.ActiveInHierarchy && s.CanSlotePurchasable()))
            {
                Drag(On(slot), default, steps: 1);
                // If the panel stays shut, something else took the tap. The slot is noted and the
                // search goes on, so a failure lists all of them.
                if (!SloteHandler.Instance!.IsActive) covered.Add($"{Tree.GetRankName(rank + 1)}: {Tree.allSloteInScene.IndexOf(slot)}");
                else SloteHandler.Instance.ClosePanel();
                Loop.Run(0.5f);
            }
        }
        Assert.Empty(covered);
    }

    [Fact]
    public void Thin_fog_shows_the_shape_of_the_prize_after_the_next()
    {
        CurrenciesHandler.Instance!.UpdateCurrency(100000L, CurrencyTypes.Gem);
        TalentSlot? shape = null;
        // Stops at the first glimpsed slot, or after 60 purchases, when the null check below
        // fails.
        for (var i = 0; i < 60 && (shape = Tree.allSloteInScene.Find(static s => s.Object.ActiveInHierarchy && s.IsGlimpsed)) is null; i++)
        {
            SloteHandler.Instance!.TryPurchaseTalentSlot(Tree.GetFirstPurchasableSlot(), playFeedback: false);
            Loop.Run(0.1f);
        }
        Loop.Run(3f);
        Assert.NotNull(shape);
        // A strength between 0.3 and 0.9 is neither closed nor clear fog.
        Assert.True(shape.fogOfWarRevealer is { IsActiveAndEnabled: true, Strength: > 0.3f and < 0.9f } && shape.talentHolder!.Object.ActiveSelf);
    }

    [Fact]
    public void A_save_that_lost_its_generated_ranks_has_a_next_one_again()
    {
        CurrenciesHandler.Instance!.UpdateCurrency(1000000L, CurrencyTypes.Gem);
        for (var i = 0; i < Tree.allSloteInScene.Count && Tree.allRankTalentTrees.Count < 22; i++)
            while (!Slot(i).IsUnlocked()) Assert.True(SloteHandler.Instance!.TryPurchaseTalentSlot(Slot(i), playFeedback: false));
        SaveManager.Instance!.SaveGame();
        // Taken off the save manager, the tree can no longer write its own count over the zero in
        // the next save.
        SaveManager.Instance.Unregister(Tree);
        SaveManager.Instance.Data.endlessTalentGeneratedRankCount = 0;
        SaveManager.Instance.SaveGame();
        Restart();
        // The count in the save was zero, so the ranks had to be generated again from what else it
        // holds.
        Assert.Equal(22, Tree.allRankTalentTrees.Count);
    }

    [Fact]
    public void Nothing_of_the_board_is_awake_on_another_tab()
    {
        // Without this the checks below could pass on a board that was never awake.
        Assert.True(Slot(0).Object.ActiveInHierarchy);
        InGameUIMenuController.instance!.SelectMenu(InGameUIMenuController.FightMenuIndex);
        Loop.Run(0.1f);
        Assert.DoesNotContain(Scene.ComponentsOf<TalentSlot>(), c => c.IsActiveAndEnabled);
        Assert.DoesNotContain(Scene.ComponentsOf<FogBank>(), c => c.IsActiveAndEnabled);
        Assert.Equal(Vector3.Zero, Scene.Find<Lighting>()!.Middle);
    }
}
