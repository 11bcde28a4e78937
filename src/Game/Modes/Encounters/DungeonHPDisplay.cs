using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>The bars over a dungeon's fight: the player's, and on the other side whatever he fights. The displays say what that is.</summary>
public abstract class DungeonHPDisplay : Component
{
    /// <summary>Hidden as soon as the dungeon is decided.</summary>
    public UiNode? panelObje;
    public Slider? playerHP, playerHPLate;
    public Label? playerHPText;

    /// <summary>Seconds until a late bar follows a hit, and how fast it then does.</summary>
    public float lateBarDelay = 0.15f, lateBarLerpSpeed = 8f;

    private LateBar _player, _enemy;

    protected override void Start() => RefreshPlayerHpFromScene();

    protected override void OnEnable()
    {
        DungeonHandler.OnDungeonSuccess += HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail += HandleDungeonFail;
    }

    protected override void OnDisable()
    {
        DungeonHandler.OnDungeonSuccess -= HandleDungeonSuccess;
        DungeonHandler.OnDungeonFail -= HandleDungeonFail;
        _player.Stop();
        _enemy.Stop();
    }

    protected override void Update()
    {
        _player.Step(lateBarLerpSpeed);
        _enemy.Step(lateBarLerpSpeed);
    }

    public void RefreshPlayerHpFromScene()
    {
        if (HpBehaviour.Instance is { } hp) SetPlayerHp(hp.TotalHp, hp.GetMaxHpValue);
    }

    public void SetPlayerHp(float currentHp, float maxHp)
    {
        maxHp = Math.Max(1f, maxHp);
        _player.Show(playerHP, playerHPLate, currentHp / maxHp, lateBarDelay);
        playerHPText?.Text = FormatPlayer(currentHp) + "/" + FormatPlayer(maxHp);
    }

    protected void ShowEnemy(Slider? bar, Slider? late, float ratio, bool isInstant = false) => _enemy.Show(bar, late, ratio, isInstant ? -1f : lateBarDelay);

    protected virtual string FormatPlayer(float value) => FormatHpValue(value);

    protected static string FormatHpValue(float value) => value < 1000f ? FormatPlain(value) : value.ToUnitString();
    protected static string FormatPlain(float value) => value.ToString("0.#", CultureInfo.CurrentCulture);

    public void HandleDungeonSuccess(DungeonInfo info, int completedLevel) => ClosePanel();
    public void HandleDungeonFail() => ClosePanel();

    public virtual void ClosePanel()
    {
        _player.Stop();
        _enemy.Stop();
        panelObje?.Visible = false;
    }
}
