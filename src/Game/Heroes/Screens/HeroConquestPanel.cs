/*
 * Shows the hero stage from the save and turns taps on three buttons into events for whoever owns
 * the page. OnEnable ties the buttons to private handlers and OnDisable unties them; Refresh reads
 * the stage and passes it to the text and the progress view. The panel starts no battle and opens
 * no chest itself, it just reports the tap, whereas the roster it does open.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>The way into the heroes' own game: the stage they have reached, and the doors to the battle, the chest and the roster.</summary>
public class HeroConquestPanel : HeroPanel
{
    public HeroStageProgress? heroStageProgress;
    public Label? currentStageText;
    public HeroCardsHolder? heroCardsHolder;
    public Button? fightButton, chestButton, heroCollectionButton;

    /// <summary>
    /// Stays 1 until the first Refresh has read the save.
    /// </summary>
    private int currentHeroStage = 1;
    private bool listenersRegistered;

    public event Action? fightButtonClicked, chestButtonClicked, heroCollectionButtonClicked;

    /// <summary>As of the last refresh.</summary>
    public int CurrentHeroStage => currentHeroStage;

    protected override void OnEnable()
    {
        // Keeps the handlers from being added twice, which would raise each event twice per tap.
        // OnDisable clears the flag together with the handlers.
        if (!listenersRegistered)
        {
            fightButton?.Clicked += Fight;
            chestButton?.Clicked += OpenChest;
            heroCollectionButton?.Clicked += OpenCollection;
            listenersRegistered = true;
        }
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        fightButton.Live()?.Clicked -= Fight;
        chestButton.Live()?.Clicked -= OpenChest;
        heroCollectionButton.Live()?.Clicked -= OpenCollection;
        listenersRegistered = false;
    }

    public override void Refresh()
    {
        currentHeroStage = SaveLoadManager.GetHeroStage();
        currentStageText?.Text = string.Format(CultureInfo.CurrentCulture, "Stage {0}", currentHeroStage);
        heroStageProgress?.Refresh(currentHeroStage);
        // Each refresh unlocks the buttons again, so a button that was disabled elsewhere stays so
        // only until the next one.
        foreach (var button in (ReadOnlySpan<Button?>)[fightButton, chestButton, heroCollectionButton]) button?.Interactable = true;
        base.Refresh();
    }

    private void Fight() => fightButtonClicked?.Invoke();
    private void OpenChest() => chestButtonClicked?.Invoke();

    /// <summary>
    /// The roster is opened before the event, so listeners find it open.
    /// </summary>
    private void OpenCollection()
    {
        heroCardsHolder?.Open();
        heroCollectionButtonClicked?.Invoke();
    }
}
