namespace Korvane.Game.Effects;

public enum toastType { none, gray, green, red, yellow, orange }

/// <summary>Short coloured texts over the screen, for refusals and confirmations. The newest owner in a scene wins.</summary>
public class ToastMessages : Component
{
    private static ToastMessages? _instance;

    public static ToastMessages? instance => Scene.Cached(ref _instance);

    public List<ToastSet> alltoast = [];

    /// <summary>The toasts of one colour. A hidden one is used again before another is built, and one that still says the same starts anew.</summary>
    public class ToastSet
    {
        public toastType typeToast;
        public required Func<Transform, ToastWriter> toastTemplate;
        private readonly List<ToastWriter> poolToast = [];

        public ToastWriter GetReadyToast(Transform owner, string text)
        {
            if ((poolToast.Find(t => t.Object.ActiveSelf && t.textToast.Text == text) ?? poolToast.Find(static t => !t.Object.ActiveSelf)) is { } toast)
                return toast;
            var made = toastTemplate(owner);
            poolToast.Add(made);
            made.Transform.SetAsFirstSibling();
            return made;
        }
    }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } older && older != this) older.DestroyComponent();
        _instance = this;
    }

    /// <summary>A colour without a set shows nothing.</summary>
    /// <param name="isLow">At the foot of the screen, where what it speaks of stands at its head.</param>
    public void LoadToast(string textValue, toastType type, bool isLow = false)
    {
        Get<UiNode>()?.Anchor = ToastCanvas.PlaceOf(isLow);
        foreach (var set in alltoast)
        {
            if (set.typeToast != type) continue;
            set.GetReadyToast(Transform, textValue).StartToast(textValue);
            return;
        }
    }

    /// <summary>Item traits and elemental upgrades report here; neither has a text to show.</summary>
    public void LoadToastItemBonus(ItemSpecialEffect effect, toastType type) { }
    public void LoadToastActiveUpgrade(ActiveUpgradesType effect, toastType type) { }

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

/// <summary>One toast.</summary>
public class ToastWriter : Component
{
    /// <summary>Game seconds from the pop to the end.</summary>
    public const float Life = 2.5f;

    public required Animator animToast;
    public required Label textToast;

    public void StartToast(string text)
    {
        Object.SetActive(true);
        textToast.Text = text;
        animToast.SetTrigger("pop");
        CancelInvoke(nameof(Hide));
        // A delayed call, so that it ends also while its screen is hidden.
        Invoke(nameof(Hide), Hide, Life);
    }

    private void Hide() => Object.SetActive(false);
}
