namespace Korvane.Game.Profile;

/// <summary>Shows a balance on a screen. While it is visible, flying icons of its currency aim at it.</summary>
public class CurrencyCounter : Component
{
    public CurrencyTypes type;
    public Label? amountText;

    /// <summary>Gets "pop" when the balance changes with a flourish, and "increase" whenever an icon arrives.</summary>
    public Animator? anim;

    /// <summary>Where icons land; the counter's own node without one.</summary>
    public UiNode? iconTarget;

    /// <summary>Only the button of the page that has the balance: icons land there while no balance is seen.</summary>
    public bool IsWay { get; init; }

    protected override void OnEnable()
    {
        if (CurrenciesHandler.GetInstance() is { } handler) amountText?.SetText(Shorten(handler.GetAmount(type).ToUnitStringWzeros()));
    }

    /// <summary>Every visible counter of the currency, the one made last at the end: it lies in front.</summary>
    private static IEnumerable<CurrencyCounter> Visible(CurrencyTypes type) =>
        Scene.ComponentsOf<CurrencyCounter>().Cast<CurrencyCounter>().Where(c => c.type == type && c.IsActiveAndEnabled);

    internal static void Write(CurrencyTypes type, string text)
    {
        text = Shorten(text);
        foreach (var counter in Visible(type)) counter.amountText?.SetText(text);
    }

    /// <summary>Three digits are enough beside a unit, and stay large: 999.97K is written 999K. It never shows more than the player has.</summary>
    internal static string Shorten(string text)
    {
        var point = text.IndexOf('.');
        if (point < 0 || text.Length <= 5 || !char.IsLetter(text[^1])) return text;
        return text[..point].Length >= 3 ? text[..point] + text[^1] : text[..4] + text[^1];
    }

    internal static void Pop(CurrencyTypes type, string trigger = AnimatorHashHolder.PopHash)
    {
        foreach (var counter in Visible(type)) counter.anim?.SetTrigger(trigger);
    }

    internal static UiNode? TargetOf(CurrencyTypes type) => (Visible(type).LastOrDefault(static c => !c.IsWay) ?? Visible(type).LastOrDefault()) is { } counter
        ? counter.iconTarget ?? counter.Get<UiNode>() : null;
}

public static class CurrencyCounters
{
    /// <summary>A counter of what the player owns, at which flying icons aim.</summary>
    public static KitCounter Balance(this UiNode parent, CurrencyTypes type, float width)
    {
        var counter = parent.Counter(type + "Counter", type.ToString(), width: width);
        counter.Object.Add(new CurrencyCounter { type = type, amountText = counter.Label, anim = counter.Animator, iconTarget = counter.Icon });
        return counter;
    }

    /// <summary>Behind this button lies what the currency buys.</summary>
    public static void LeadsTo(this UiNode button, CurrencyTypes type) =>
        button.Object.Add(new CurrencyCounter { type = type, iconTarget = button, IsWay = true });
}
