/*
 * Chooses one light mood from four flags and fades the shared Lighting to it. Setters store their
 * flag and leave the choice to Fade, which weighs them in order: boss, talent menu, ring while the
 * fight's lights are off, then fight or menu.
 */
namespace Korvane.Game.Run;

/// <summary>Fades the lights between the menu, the fight, the talent view and the boss. The boss wins over the rest.</summary>
public class SceneLightController : Component
{
    private const float FadeTime = 0.5f, TalentFadeTime = 0.1f;

    /// <summary>
    /// The menu's mood with its key light mirrored to the other side.
    /// </summary>
    private static readonly LightMood TalentMenu =
        Moods.Menu with { TowardsKey = Moods.Menu.TowardsKey with { X = -Moods.Menu.TowardsKey.X }, HouseLight = 0.45f };

    private Lighting? _lighting;
    private bool _isTalentMenu, _isBoss, _isRing;

    /// <summary>On during a fight.</summary>
    public bool AreLightsOn { get; private set; }

    protected override void Start() => Fade(0f);

    public void LightsOn() => SetLights(true);
    public void LightsOff() => SetLights(false);

    private void SetLights(bool on)
    {
        AreLightsOn = on;
        Fade(FadeTime);
        // Dress reads AreLightsOn, so the flag has to be set before this.
        Scene.Find<SceneEnvironmentControl>()?.Dress(FadeTime);
    }

    public void SetTalentMenuLight(bool isActive)
    {
        if (_isTalentMenu == isActive) return;
        _isTalentMenu = isActive;
        // Under the boss's light the flag is only stored; it counts once SetBossLight(false) fades
        // again.
        if (!_isBoss) Fade(TalentFadeTime);
    }

    public void SetRingLight(bool isActive)
    {
        if (_isRing == isActive) return;
        _isRing = isActive;
        if (!_isBoss) Fade(FadeTime);
    }

    public void SetBossLight(bool isActive)
    {
        if (_isBoss == isActive) return;
        _isBoss = isActive;
        Fade(FadeTime);
    }

    private void Fade(float seconds) =>
        Scene.Cached(ref _lighting)?.FadeTo(_isBoss ? Moods.Boss : _isTalentMenu ? TalentMenu : _isRing && !AreLightsOn ? Moods.Ring : AreLightsOn
        ? Moods.FightIn(Scene.Find<SceneEnvironmentControl>()?.Chapter ?? 0) : Moods.Menu, seconds);
}
