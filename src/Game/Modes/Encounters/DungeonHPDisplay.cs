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

    protected override void OnDisable()
    {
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
        if (playerHPText is not null) playerHPText.Text = FormatPlayer(currentHp) + "/" + FormatPlayer(maxHp);
    }

    protected void ShowEnemy(Slider? bar, Slider? late, float ratio, bool isInstant = false) => _enemy.Show(bar, late, ratio, isInstant ? -1f : lateBarDelay);

    protected virtual string FormatPlayer(float value) => FormatHpValue(value);

    protected static string FormatHpValue(float value) => value < 1000f ? FormatPlain(value) : value.ToUnitString();
    protected static string FormatPlain(float value) => value.ToString("0.#", CultureInfo.CurrentCulture);

    public void ClosePanel()
    {
        _player.Stop();
        _enemy.Stop();
        if (panelObje is not null) panelObje.Visible = false;
    }

    /// <summary>Rises with its bar and falls behind it.</summary>
    private struct LateBar
    {
        private const float Near = 0.0001f;

        private Slider? _late;
        private float _goal, _wait;

        /// <param name="delay">Below 0 the late bar goes along at once.</param>
        public void Show(Slider? bar, Slider? late, float ratio, float delay)
        {
            ratio = Math.Clamp(ratio, 0f, 1f);
            if (bar is not null) bar.Value = ratio;
            Stop();
            if (late is null) return;
            if (delay < 0f || ratio >= late.Value) late.Value = ratio;
            else (_late, _goal, _wait) = (late, ratio, delay);
        }

        public void Step(float speed)
        {
            if (_late is null || (_wait -= Time.Delta) > 0f) return;
            _late.Value += (_goal - _late.Value) * Math.Clamp(Time.Delta * speed, 0f, 1f);
            if (_late.Value - _goal > Near) return;
            _late.Value = _goal;
            _late = null;
        }

        public void Stop() => _late = null;
    }
}
