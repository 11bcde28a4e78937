/*
 * Shows what the other half of the class computes, and never changes hit points itself. Hits go
 * through ShowHit, which only sets timers and targets; UpdateDisplay then plays them out each
 * frame. Healing, death and reset set the bars directly through SetBars. The hit point label is
 * shared by the real and the grey numbers, so each side remembers what it last wrote.
 */
using System.Globalization;

namespace Korvane.Game.Combat;

/// <summary>Bars, texts and the fighter's colours. Every part of the scene may be missing.</summary>
public partial class HpBehaviour
{
    /// <summary>More would turn the colours to chalk, and so would a flash for every blow of a crowd.</summary>
    private const float HitFlash = 0.3f, FlashTime = 0.15f, FlashPause = 0.35f;

    /// <summary>Holds the bars; it appears with the first hit of a run.</summary>
    public UiNode? barPanel;
    public Label? textMeshHP, textShieldHP;

    /// <summary>The late bar follows the first after a hit.</summary>
    public Slider? hpSlinder, lateHpSlider, shieldSlider;
    public Animator? shieldAnimator;

    /// <summary>Where the numbers of hits rise.</summary>
    public Transform? textPoint, shieldTextPoint;
    public Slider? grayDecatingHPSlider;
    public Animator? grayDecatingAnimator;

    /// <summary>The fighter's body and arms.</summary>
    public Model[] models = [];

    private float _flashLeft, _lateWait, _lateT = 1f, _lateFrom, _lateTo, _barT = 1f;
    private double _nextFlash;
    /// <summary>
    /// Both are once-a-run marks, cleared by ResetDisplay.
    /// </summary>
    private bool _isScaledBar, _decatingAnimSetted;
    private int _savedDecating = -1;
    /// <summary>
    /// What the label shows. Hit points are not below zero, so -1 matches nothing and forces the
    /// next TextHP to write.
    /// </summary>
    private (float, float) _shownHp = (-1f, -1f);

    private void ShowHit()
    {
        // The pause exceeds the flash by 0.2 seconds, so the colours recover between two flashes;
        // particles are held back with it.
        if (Time.Now >= _nextFlash)
        {
            _nextFlash = Time.Now + FlashPause;
            _flashLeft = FlashTime;
            FxManager.instance?.PlayerHitParticle();
        }
        _lateTo = GetHPRatio;
        hpSlinder?.Value = _lateTo;
        // Every hit renews the wait, so during a quick series the late bar stands still until 0.25
        // seconds after the last one.
        _lateWait = 0.25f;
        _lateT = 0f;
        if (_isScaledBar) return;
        _isScaledBar = true;
        _barT = 0f;
    }

    private void UpdateDisplay()
    {
        var seconds = Time.Delta;
        if (_flashLeft > 0f)
        {
            _flashLeft -= seconds;
            // Fades in a straight line: with 0.075 seconds left the flash is 0.15. The step that
            // passes zero still writes 0, which ends it.
            foreach (var model in models) model.Flash = HitFlash * Math.Max(0f, _flashLeft / FlashTime);
        }
        if (_lateT < 1f && (_lateWait -= seconds) <= 0f && lateHpSlider is not null)
        {
            // Read when the slide begins, not at the hit, so a slide cut short goes on from where
            // the bar stands. It then takes 1/8 second.
            if (_lateT == 0f) _lateFrom = lateHpSlider.Value;
            _lateT = Math.Min(1f, _lateT + seconds * 8f);
            lateHpSlider.Value = Geometry.Lerp(_lateFrom, _lateTo, _lateT);
        }
        // The cameras of the end look past the head.
        barPanel?.Visible = CurrentRun.Instance is not { Outcome: not RunOutcome.Open };
        if (_barT >= 1f) return;
        // The step starts from the present scale, not a stored one, and lands exactly on full size
        // when _barT reaches 1.
        _barT = Math.Min(1f, _barT + seconds * 5f);
        barPanel?.Transform.LocalScale = Vector3.Lerp(barPanel.Transform.LocalScale, Vector3.One, _barT);
    }

    /// <summary>Grey is the look of the dead.</summary>
    private void SetLook(float grey)
    {
        // Otherwise the next UpdateDisplay would write the rest of a running flash over the zero
        // set here.
        _flashLeft = 0f;
        foreach (var model in models) (model.Flash, model.Grey) = (0f, grey);
    }

    private void TextHP()
    {
        if (textMeshHP is null || _shownHp == (_hp, _maxHp)) return;
        _shownHp = (_hp, _maxHp);
        textMeshHP.Text = GetFormattedHpText(_hp, _maxHp);
    }

    private static string GetFormattedHpText(float current, float max) => FormatPlayerHpValue(current) + "/" + FormatPlayerHpValue(max);

    /// <summary>
    /// Below 1000 at most one decimal in the player's culture: 87 stays 87, 87.46 becomes 87.5.
    /// </summary>
    private static string FormatPlayerHpValue(float value) => value < 1000f ? value.ToString("0.#", CultureInfo.CurrentCulture) : value.ToUnitString();

    private void SetSliderAndText()
    {
        TextHP();
        SetBars(GetHPRatio);
        SyncDungeonPlayerHp();
    }

    private void SetBars(float ratio)
    {
        // Ends a running slide, which would pull the late bar back to the ratio of an older hit.
        _lateT = 1f;
        hpSlinder?.Value = ratio;
        lateHpSlider?.Value = ratio;
    }

    private void SetShieldSliderAndText()
    {
        textShieldHP?.Text = FormatPlayerHpValue(_shield);
        shieldSlider?.Value = GetSafeRatio(_shield, _maxShield);
    }

    private void SetDeathSliderValues()
    {
        SetBars(0f);
        shieldSlider?.Value = 0f;
    }

    private void ShowDecay()
    {
        // Below a third of the grey points, for example under 100 of 300.
        if (!_decatingAnimSetted && _decatingCurrentHP < _decatingMaxHP / 3f)
        {
            _decatingAnimSetted = true;
            grayDecatingAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
        }
        grayDecatingHPSlider?.Value = GetSafeRatio(_decatingCurrentHP, _decatingMaxHP);
        if (_savedDecating == (int)_decatingCurrentHP) return;
        _savedDecating = (int)_decatingCurrentHP;
        // The label now holds grey numbers, so TextHP must not take it for up to date.
        _shownHp = (-1f, -1f);
        textMeshHP?.Text = GetFormattedHpText(_decatingCurrentHP, _decatingMaxHP);
    }

    private void ShowFull()
    {
        SetBars(1f);
        TextHP();
    }

    private void ResetDisplay()
    {
        // The hit points and the shield must already have their new values, since the texts below
        // are made from them.
        _isScaledBar = _decatingAnimSetted = false;
        _savedDecating = -1;
        _barT = 1f;
        SetLook(grey: 0f);
        barPanel?.Transform.LocalScale = Vector3.One;
        ShowFull();
        SetShieldSliderAndText();
        grayDecatingHPSlider?.Value = 0f;
    }
}
