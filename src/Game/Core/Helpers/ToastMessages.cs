/*
 * Gives access to the toast component of the scene and translates upgrade types into English
 * texts. Callers reach the component through instance and pick a colour with toastType. The Load
 * methods have empty bodies, so calling them changes nothing. GetUpgradeBonusName is static and
 * works without a component.
 */
namespace Korvane.Game.Core;

public enum toastType { none, gray, green, red, yellow, orange }

/// <summary>Short coloured texts over the screen, for refusals and confirmations.</summary>
public class ToastMessages : Component
{
    private static ToastMessages? _instance;

    /// <summary>
    /// May be null, so callers have to test it. The field goes by reference, which lets Cached
    /// store what it finds.
    /// </summary>
    public static ToastMessages? instance => Scene.Cached(ref _instance);

    public void LoadToast(string textValue, toastType type) { }
    public void LoadToastItemBonus(ItemSpecialEffect effect, toastType type) { }
    public void LoadToastActiveUpgrade(ActiveUpgradesType effect, toastType type) { }

    /// <summary>
    /// A type without an arm gives an empty text and no exception, so a new upgrade that lacks its
    /// line here goes unnoticed until the text is shown.
    /// </summary>
    public static string GetUpgradeBonusName(ActiveUpgradesType type) => type switch
    {
        ActiveUpgradesType.burnDuration => "Burn duration increased",
        ActiveUpgradesType.lightningDuration => "Lightning duration increased",
        ActiveUpgradesType.freezeDuration => "Freeze duration increased",
        ActiveUpgradesType.burnExpoPunch => "Burned enemies explode",
        ActiveUpgradesType.iceShard => "Ice Shard active",
        ActiveUpgradesType.electrocutedJump => "Electrocuted jump",
        ActiveUpgradesType.lightningAllDamage => "Lightning damage increased",
        ActiveUpgradesType.burnAllDamage => "Burn damage increased",
        ActiveUpgradesType.freezeAllDamage => "Freeze damage increased",
        ActiveUpgradesType.lightningCanBurn => "Lightning can burn",
        ActiveUpgradesType.freezeCanBurn => "Freeze can burn",
        ActiveUpgradesType.lightning5EnemyIncCritChance => "Lightning 5 enemies increased crit chance",
        ActiveUpgradesType.burn10EnemyIncHpRecovery => "Burn 10 enemies hp recovery",
        ActiveUpgradesType.freeze10EnemyIncRate => "Freezing 10 enemies increased rate",
        ActiveUpgradesType.burnCanstack => "Burn can stack increased",
        _ => "",
    };
}
