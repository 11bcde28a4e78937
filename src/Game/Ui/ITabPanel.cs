namespace Korvane.Game.Ui;

/// <summary>A page that others open and close.</summary>
public interface ITabPanel
{
    void Show();
    void Hide();
}
