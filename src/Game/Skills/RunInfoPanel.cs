namespace Korvane.Game.Skills;

/// <summary>A small panel beside what it explains. Closes when the fight stops.</summary>
public abstract class RunInfoPanel : Component
{
    public required Animator anim;
    public required UiNode panelObje;
    public required Label title, description;

    private GameManager? _gm;

    private bool _isOpen;

    /// <summary>One thing at a time, and nothing behind the cards of an offer.</summary>
    protected bool CanOpen => !_isOpen && GameManager.Instance is { IsGameStopped: false };

    protected override void OnEnable()
    {
        if ((_gm = GameManager.Instance) is { } gm) gm.stopAction += CloseWhenStopped;
    }

    protected override void OnDisable()
    {
        if (_gm.Live() is { } gm) gm.stopAction -= CloseWhenStopped;
    }

    private void CloseWhenStopped()
    {
        if (_gm is { IsGameStopped: true }) ClosePanel();
    }

    protected void Open(Vector2 position, string name, string text)
    {
        _isOpen = true;
        panelObje.PlaceBeside(position);
        title.Text = name;
        description.Text = text;
        anim.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    public void ClosePanel()
    {
        if (!_isOpen) return;
        _isOpen = false;
        anim.SetTrigger(AnimatorHashHolder.GoHash);
    }
}
