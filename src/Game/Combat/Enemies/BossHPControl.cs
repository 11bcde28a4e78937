namespace Korvane.Game.Combat;

/// <summary>The bar of the boss over the arena. It follows the boss's hit points, whatever takes them.</summary>
public class BossHPControl : Component, IRunReset
{
    private const float LateDelay = 0.25f, LateRate = 8f;

    private static BossHPControl? _instance;

    public Label? textMeshHP, textName;
    public Slider? hpSlinder;

    /// <summary>Stays behind for a moment, so that one sees what a hit took.</summary>
    public Slider? lateHpSlider;

    /// <summary>What is shown and hidden; the object of <see cref="animBoss"/> unless given.</summary>
    public SceneObject? bossBarRoot;
    public Animator? animBoss;

    /// <summary>Rays around the falling boss, by real time: the fight all but stands still then.</summary>
    public UiNode? finish;
    public Animator? animFinish;

    private float _maxHpValue = 1f, _totalHp;
    private float _lateIn;

    public static BossHPControl? instance => Scene.Cached(ref _instance, includeInactive: true);

    private SceneObject Root => bossBarRoot ?? animBoss?.Object ?? Object;
    public bool IsShown => Root.ActiveInHierarchy;
    private float Part => _maxHpValue > 0f ? _totalHp / _maxHpValue : 0f;

    /// <summary>What is left, from 0 to the maximum.</summary>
    public float TotalHp
    {
        get => _totalHp;
        set
        {
            _totalHp = Math.Clamp(value, 0f, _maxHpValue);
            _lateIn = LateDelay;
            SetSliderAndText();
        }
    }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        CloseBossBar();
    }

    public void SetTotalHp(float hp)
    {
        _maxHpValue = Math.Max(0f, hp);
        TotalHp = hp;
        lateHpSlider?.SetWithoutNotify(1f);
    }

    public void BossArrived()
    {
        GameManager.Instance?.ringCameraController?.SwitchToBossCamera(-1f);
        Root.SetActive(true);
        animBoss?.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    public void BossDead(Vector3? place = null)
    {
        TotalHp = 0f;
        lateHpSlider?.SetWithoutNotify(0f);
        if (finish is null || place is not { } point || UiSystem.WorldToCanvas(point) is not { } at) return;
        finish.Position = at;
        animFinish?.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public void CloseBossBar() => Root.SetActive(false);

    public void ResetForNewRun()
    {
        SetTotalHp(0f);
        lateHpSlider?.SetWithoutNotify(0f);
        CloseBossBar();
    }

    private void SetSliderAndText()
    {
        hpSlinder?.SetWithoutNotify(Part);
        if (textMeshHP is not null) textMeshHP.Text = $"{_totalHp.ToUnitString()}/{_maxHpValue.ToUnitString()}";
    }

    protected override void Update()
    {
        if (lateHpSlider is null || lateHpSlider.Value == Part) return;
        _lateIn -= Time.Delta;
        if (_lateIn > 0f) return;
        var t = -_lateIn * LateRate;
        lateHpSlider.SetWithoutNotify(t >= 1f ? Part : Geometry.Lerp(lateHpSlider.Value, Part, t));
    }
}
