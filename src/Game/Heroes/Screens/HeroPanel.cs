namespace Korvane.Game.Heroes;

/// <summary>A panel of the heroes. It reads its contents anew whenever it appears.</summary>
public abstract class HeroPanel : Component, ITabPanel
{
    public UiNode? panelObject;

    /// <summary>Everything on it was read anew.</summary>
    public event Action? Refreshed;

    private SceneObject Panel => panelObject?.Object ?? Object;

    protected override void OnEnable()
    {
        if (Panel.ActiveInHierarchy) Refresh();
    }

    public void Open()
    {
        Panel.SetActive(true);
        Refresh();
    }

    public void Show() => Open();
    public void Close() => Panel.SetActive(false);
    public void Hide() => Close();

    public virtual void Refresh() => Refreshed?.Invoke();
}
