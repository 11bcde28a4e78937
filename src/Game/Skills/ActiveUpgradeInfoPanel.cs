using System.Text.RegularExpressions;

namespace Korvane.Game.Skills;

/// <summary>Explains one elemental upgrade of the run. Closes when the fight stops.</summary>
public partial class ActiveUpgradeInfoPanel : Component
{
    private static ActiveUpgradeInfoPanel? _instance;

    public required Animator anim;
    public required UiNode panelObje;
    public required Label title, description;

    private GameManager? _gm;
    private bool _isActive;

    public static ActiveUpgradeInfoPanel? Instance => Scene.Cached(ref _instance);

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

    public void LoadActiveUpgradeCard(ActiveUpgradesType type, Vector2 position)
    {
        if (_isActive || _gm is not { IsGameStopped: false } gm) return;
        if (gm.statDB.ownedActiveUpgrades.Find(u => u.typeUpgrade == type) is not { } upgrade) return;
        _isActive = true;
        panelObje.PlaceBeside(position);
        title.Text = upgrade.name;
        description.Text = ReplaceValueBetweenDollarSigns(upgrade.description, upgrade.GetAllEarnedValues().ToUnitString() + Suffix(type));
        anim.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    public void ClosePanel()
    {
        if (!_isActive) return;
        _isActive = false;
        anim.SetTrigger(AnimatorHashHolder.GoHash);
    }

    /// <summary>The unit of an upgrade's value.</summary>
    public static string Suffix(ActiveUpgradesType type) => type switch
    {
        ActiveUpgradesType.burnExpoPunch or ActiveUpgradesType.iceShard or ActiveUpgradesType.electrocutedJump or ActiveUpgradesType.burnCanstack => "",
        _ => "%",
    };

    public static string ReplaceValueBetweenDollarSigns(string text, string value) =>
        BetweenDollarSigns().Replace(text, _ => $"<color=green>+{value}</color>");

    [GeneratedRegex(@"\$(.*?)\$")]
    internal static partial Regex BetweenDollarSigns();
}
