/*
 * Draws the cards, books them at once and then plays them back in a window. Draw collects and
 * saves everything and leaves one hidden view per card. Show opens the window and starts Reveal,
 * which lets the views grow and counts the draw level up again from the values noted before the
 * draw. DrawCards does both in a row, while a rewarded film calls them separately. When the window
 * closes, a raised draw level leads on to the popup of the chances.
 */
namespace Korvane.Game.Skills;

/// <summary>Deals the drawn cards one by one. The cards are in the save before the first one shows: this only replays the draw.</summary>
public class SkillDrawPopup : Component
{
    /// <summary>
    /// A card takes 0.15625 seconds to grow, but the next follows after 0.015625 plus the 0.046875
    /// of the bar, 0.0625 together, so two or three grow at the same time.
    /// </summary>
    private const float CardRevealDuration = 0.15625f, CardRevealStaggerDelay = 0.015625f, CardRevealOvershoot = 5f, ProgressTweenDuration = 0.046875f;

    public required KitWindow window;
    public required ScrollView scrollRect;
    public required UiNode skillCardContainer;
    public required Func<UiNode, DrawSkillCard> drawSkillCardTemplate;
    public required Label levelTxt, cardCountTxt;
    public required Slider levelSlider;

    /// <summary>How high the window is for so many cards.</summary>
    public required Func<int, float> heightFor;

    private readonly List<DrawSkillCard> _drawnCards = [];
    private Routine? _reveal;
    private Tween? _filling;
    /// <summary>
    /// The level, count and need that the window shows. They lag behind the handler, which already
    /// has the final values while the cards are still being dealt.
    /// </summary>
    private int _displayLevel, _displayCount, _displayNeed;

    /// <summary>The better chances are shown when the player has seen his cards, not over them.</summary>
    private bool _hasBetterChances;

    public bool IsShowing => window.IsOpen;

    /// <summary>
    /// Tied to the window's own event, so it also runs when the window is closed without Hide.
    /// </summary>
    protected override void OnCreate() => window.Closed += ShowBetterChances;

    public void DrawCards(int count)
    {
        Draw(count);
        Show();
    }

    /// <summary>From now on the cards are the player's.</summary>
    public void Draw(int count)
    {
        if (SkillHandler.Instance is not { } handler) return;
        Clear();
        // The numbers on show are noted before the loop, since CollectCard raises the handler's
        // own. The level is shown one higher than the handler counts it: Level 2 is shown as 3,
        // with the need for index 2.
        window.Body.Size = window.Body.Size with { Y = heightFor(count) };
        (_displayLevel, _displayCount, _displayNeed) = (handler.Level + 1, handler.TotalCardCount, handler.NeedCardCountForLevel(handler.Level));
        var level = handler.ShownLevel;
        for (var i = 0; i < count; i++)
        {
            var card = handler.GetRandomSkillCard();
            var view = drawSkillCardTemplate(skillCardContainer);
            view.Initialize(card);
            if (count == 1) view.Get<UiNode>()!.Zoom = PetCards.LoneZoom;
            view.Transform.LocalScale = Vector3.Zero; // it keeps its place, or the others would move over when it comes
            _drawnCards.Add(view);
            handler.TrackDrawnSkillCard(card);
            card.CollectCard();
        }
        // Adds to what is already noted, so a raise from an earlier draw isn't lost if the window
        // hasn't closed since.
        _hasBetterChances |= handler.ShownLevel > level;
        handler.RefreshSkillCards();
        // Saved once, after all the cards are booked and before any is shown, so leaving during
        // the reveal costs the player nothing.
        SaveManager.Instance?.SaveGame();
    }

    /// <summary>The cards that were drawn last.</summary>
    public void Show()
    {
        // Without drawn cards the window stays shut.
        if (_drawnCards.Count == 0 || SkillHandler.Instance is not { } handler) return;
        window.Open();
        SyncUI();
        _reveal = StartRoutine(Reveal(handler));
    }

    public void Clear()
    {
        // The routine has to stop first: it walks through the same list that is emptied here and
        // scales the views that are destroyed.
        _reveal?.Stop();
        _filling?.Kill();
        foreach (var view in _drawnCards) view.Object.Destroy();
        _drawnCards.Clear();
    }

    public void SyncUI()
    {
        if (SkillHandler.Instance is not { } handler) return;
        levelTxt.Text = handler.LevelText(_displayLevel);
        handler.ShowDrawnCards(levelSlider, cardCountTxt, _displayLevel, _displayCount);
    }

    public void Hide() => window.Close();

    private void ShowBetterChances()
    {
        if (!_hasBetterChances) return;
        // Cleared before the popup opens, so one raise is announced once.
        _hasBetterChances = false;
        SkillHandler.Instance?.RarityChancePopup.LevelUp();
    }

    private IEnumerator<Wait> Reveal(SkillHandler handler)
    {
        foreach (var view in _drawnCards)
        {
            scrollRect.NormalizedY = 0f;
            AudioManager.Instance?.CardSound();
            Tween.Scale(view.Transform, 1f, CardRevealDuration).With(Ease.OutBack, CardRevealOvershoot);
            yield return Wait.Seconds(CardRevealStaggerDelay);

            // At the top level there is nothing left to fill, so the remaining cards only appear.
            if (handler.IsTopLevel(_displayLevel)) continue;
            _displayCount++;
            if (_displayCount >= _displayNeed)
            {
                // With 9 of 10 shown, the next card makes 10: the bar runs full, 10 is taken off,
                // the count starts again at 0 and the level goes up.
                yield return FillTo(1f);
                _displayCount -= _displayNeed;
                // Read before the level is raised, because the shown level is one ahead: the
                // number shown until now is the index of the level that begins.
                _displayNeed = handler.NeedCardCountForLevel(_displayLevel);
                _displayLevel++;
                levelTxt.Text = handler.LevelText(_displayLevel);
                Tween.PunchScale(levelTxt.Transform, 0.3f, 0.3f);
                handler.ShowDrawnCards(levelSlider, cardCountTxt, _displayLevel, 0f);
                yield return Wait.Seconds(0.15f);
                if (handler.IsTopLevel(_displayLevel)) continue;
            }
            // The cast keeps the fraction, which a division of whole numbers would cut to 0.
            yield return FillTo((float)_displayCount / _displayNeed);
        }
    }

    private Wait FillTo(float part)
    {
        _filling = Tween.Number(levelSlider.Value, part, ProgressTweenDuration, value =>
        {
            levelSlider.Value = value;
            // The text follows the moving bar and not the count: at half of a need of 20 it says
            // 10/20.
            cardCountTxt.Text = $"{MathF.Round(value * _displayNeed)}/{_displayNeed}";
        }, this);
        return _filling.AsWait();
    }
}
