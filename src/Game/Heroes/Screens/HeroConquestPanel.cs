using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>The way into the heroes' own game: the stage they have reached, and the doors to the battle, the chest and the roster.</summary>
public class HeroConquestPanel : Component, ITabPanel
{
    public UiNode? panelObject;
    public HeroStageProgress? heroStageProgress;
    public Label? currentStageText;
    public HeroCardsHolder? heroCardsHolder;
    public Button? fightButton, chestButton, heroCollectionButton;

    private int currentHeroStage = 1;
    private bool listenersRegistered;

    public event Action? fightButtonClicked, chestButtonClicked, heroCollectionButtonClicked;

    /// <summary>The stage was read anew.</summary>
    public event Action? Refreshed;

    /// <summary>As of the last refresh.</summary>
    public int CurrentHeroStage => currentHeroStage;
    private SceneObject Panel => panelObject?.Object ?? Object;

    protected override void OnEnable()
    {
        if (!listenersRegistered)
        {
            fightButton?.Clicked += Fight;
            chestButton?.Clicked += OpenChest;
            heroCollectionButton?.Clicked += OpenCollection;
            listenersRegistered = true;
        }
        if (Panel.ActiveInHierarchy) Refresh();
    }

    protected override void OnDisable()
    {
        fightButton.Live()?.Clicked -= Fight;
        chestButton.Live()?.Clicked -= OpenChest;
        heroCollectionButton.Live()?.Clicked -= OpenCollection;
        listenersRegistered = false;
    }

    public void Open()
    {
        Panel.SetActive(true);
        Refresh();
    }

    public void Show() => Open();
    public void Close() => Panel.SetActive(false);
    public void Hide() => Close();

    public void Refresh()
    {
        currentHeroStage = SaveLoadManager.GetHeroStage();
        currentStageText?.Text = string.Format(CultureInfo.CurrentCulture, "Stage {0}", currentHeroStage);
        heroStageProgress?.Refresh(currentHeroStage);
        foreach (var button in (ReadOnlySpan<Button?>)[fightButton, chestButton, heroCollectionButton]) button?.Interactable = true;
        Refreshed?.Invoke();
    }

    private void Fight() => fightButtonClicked?.Invoke();
    private void OpenChest() => chestButtonClicked?.Invoke();

    private void OpenCollection()
    {
        heroCardsHolder?.Open();
        heroCollectionButtonClicked?.Invoke();
    }
}
