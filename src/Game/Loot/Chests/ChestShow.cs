namespace Korvane.Game.Loot;

/// <summary>
/// The opening as the player sees it: the tapped chest comes to the front, shakes, bursts open in the light of what it holds,
/// and throws the prize to its place on the panel. One tap hurries it to the end.
/// </summary>
public class ChestShow : Component
{
    private const float Arriving = 0.4f, Shaking = 0.65f, ShakingAgain = 0.28f, ShakingOfRare = 0.45f, Bursting = 0.2f, Rising = 0.45f, PaceAgain = 0.6f,
        Closing = 0.16f, Leaving = 0.2f;
    private const float FrontWidth = 980f, OpenWidth = 600f, DuskStrength = 0.8f;

    /// <summary>By rarity: the colours of the cards, but strong enough to light a hall.</summary>
    public static readonly Colour[] Lights = [0x7F9BFF, 0x3FE04A, 0x2F9BFF, 0xB03DFF, 0xFFA81A, 0xFF3A70];

    public required ChestModel chest;

    /// <summary>Turn behind the chest; rises out of it; darkens the hall behind all.</summary>
    public required Model rays, glow, dusk;
    public required ParticleSystem leak, burst, glitter, landing;

    /// <summary>Keeps taps from what lies behind.</summary>
    public required UiNode cover;

    /// <summary>Whatever offers chests, and makes room for the one that is opened.</summary>
    public required List<UiNode> pages;

    private UiNode? _home;
    private Routine? _motion, _reveal;
    private bool _isHurried, _hasOpened;
    private float _shine, _dark;
    private Colour _light = Colour.White;

    /// <summary>A prize is on its way.</summary>
    public bool IsRevealing => _reveal is { IsRunning: true };

    // Where the chest waits, and where it stands open below the prize
    private static Vector2 Front => new(0f, -90f);
    private static Vector2 Open => UiSystem.IsWide ? new Vector2((MenuPages.WidePrize.X - 0.5f) * UiSystem.CanvasSize.X, -480f)
        : new Vector2(0f, 600f - UiSystem.CanvasSize.Y * 0.5f);

    /// <summary>Takes the chest from its node to the front.</summary>
    public void Come(ChestTypes kind, UiNode? from)
    {
        StopAllRoutines(); // the last chest may still be on its way home
        chest.Wear(kind);
        chest.Object.SetActive(true);
        cover.Visible = true;
        FadeScreen(0f);
        ShowAtHome(true);
        _home = from;
        ShowAtHome(false);
        _isHurried = _hasOpened = false;
        _shine = 0f;
        chest.Lid = 0f;
        chest.Light = _light = Kit.Gold;
        _motion = StartRoutine(Arrive(from?.CanvasPosition ?? Front, from?.Size.X * from?.FullZoom ?? OpenWidth));
    }

    /// <summary>Opens the chest. The prize flies to where it lies on its panel, then the details unfold.</summary>
    public void Reveal(int rarity, UiNode? prize, UiNode? details, Action? whenDone = null)
    {
        _reveal?.Stop();
        if (!cover.Visible) // no chest is being opened: the panel shows what something else has paid
        {
            prize?.Motion = UiMotion.None;
            details?.Get<Animator>()?.SetTrigger(AnimatorHashHolder.ComeHash);
            whenDone?.Invoke();
            return;
        }
        prize?.Motion = UiMotions.Away;
        details?.Get<Animator>()?.Rebind(); // also when they are just unfolding for the last prize
        _reveal = StartRoutine(Unveil(rarity, prize, details, whenDone));
    }

    /// <summary>False when there is nothing left to hurry.</summary>
    public bool Hurry()
    {
        _isHurried = IsRevealing;
        return _isHurried;
    }

    /// <summary>The prize was taken: the lid falls, and the next chest may come.</summary>
    public void Go()
    {
        if (!chest.Object.ActiveSelf || !Object.ActiveInHierarchy) return;
        _motion?.Stop();
        _motion = StartRoutine(Shut());
    }

    /// <summary>Back to its place on the screen.</summary>
    public void Leave()
    {
        if (!cover.Visible || !Object.ActiveInHierarchy) return;
        StopAllRoutines();
        _isHurried = false;
        cover.Visible = false;
        FadeScreen(1f);
        _motion = StartRoutine(GoHome());
    }

    /// <summary>The screen is closed: nobody waits for the chest on its way home.</summary>
    public void HurryHome() => _isHurried |= !cover.Visible;

    /// <summary>The chest that stands on the page is the same one.</summary>
    private void ShowAtHome(bool isShown) => _home.Live()?.Object.Get<ChestStand>()?.Enabled = isShown;

    private void FadeScreen(float alpha)
    {
        foreach (var node in (UiNode?[])[.. pages, InGameUI.instance?.bottomMenues, InGameUI.instance?.menuPanel])
        {
            if (node is null) continue;
            Tween.KillAll(node);
            Tween.Fade(node, alpha, 0.2f);
        }
    }

    private IEnumerator<Wait> Over(float seconds, Action<float> pose)
    {
        for (var t = 0f; t < 1f && !_isHurried;)
        {
            t = Math.Min(1f, t + Time.Delta / seconds);
            pose(t);
            yield return Wait.NextFrame;
        }
        pose(1f);
    }

    private IEnumerator<Wait> Arrive(Vector2 from, float width)
    {
        yield return Wait.For(Over(Arriving, t =>
        {
            var way = Eases.At(Ease.InOutSine, t);
            chest.Place = Vector2.Lerp(from, Front, way) + new Vector2(0f, 420f * MathF.Sin(t * MathF.PI));
            chest.Width = Geometry.Lerp(width, FrontWidth, way);
            chest.Yaw = -360f * way;
            chest.Roll = 0f;
            chest.Squash = 1f;
        }));
        landing.Transform.LocalPosition = chest.Transform.LocalPosition;
        landing.Play();
        AudioManager.Instance?.Play("chestLand");
        CamFollower.Instance?.ShakeCam(0.16f, 0.5f);
        yield return Wait.For(Over(0.18f, t => chest.Squash = 1f + 0.2f * MathF.Sin(t * MathF.PI)));
    }

    private IEnumerator<Wait> Unveil(int rarity, UiNode? prize, UiNode? details, Action? whenDone)
    {
        while (_motion is { IsRunning: true }) yield return Wait.NextFrame;
        _light = Lights[Math.Clamp(rarity, 0, Lights.Length - 1)];
        chest.Light = _light;
        leak.Tint = burst.Tint = Colour.Lerp(_light, Colour.White, 0.35f);

        // It wants out: faster, wider, with light through the gap
        var isRare = rarity >= (int)CollectiblesRarity.Epic;
        Play(leak);
        AudioManager.Instance?.Play("chestShake");
        yield return Wait.For(Over((_hasOpened ? ShakingAgain : Shaking) + (isRare ? ShakingOfRare : 0f), t =>
        {
            var force = t * t;
            var beat = MathF.Sin(t * t * 58f);
            chest.Roll = 9f * force * beat;
            chest.Place = Front + new Vector2(0f, 46f * force * MathF.Abs(beat));
            chest.Lid = 0.12f * force * MathF.Abs(MathF.Sin(t * 31f));
            chest.Squash = 1f + 0.05f * force * beat;
            _shine = 0.35f * force;
        }));
        leak.Stop();
        var pace = _hasOpened ? PaceAgain : 1f;
        _hasOpened = true; // the next ones of a row come faster

        Play(burst);
        if (isRare) Play(glitter);
        AudioManager.Instance?.PlayWithRandomPitch("chestOpen", 0.94f + 0.05f * rarity, 0.94f + 0.05f * rarity);
        if (isRare) AudioManager.Instance?.PlayLevelUp();
        FxManager.instance?.PlaySoftHaptic();
        CamFollower.Instance?.ShakeCam(isRare ? 0.4f : 0.22f, isRare ? 1.4f : 0.8f);
        yield return Wait.For(Over(Bursting * pace, t =>
        {
            chest.Roll = 0f;
            chest.Place = Front;
            chest.Lid = Eases.OutBack(t, 2.4f);
            chest.Squash = 1f - 0.16f * MathF.Sin(t * MathF.PI);
            _shine = 1f;
        }));

        var rest = prize?.CanvasPosition ?? default;
        yield return Wait.For(Over(Rising * pace, t =>
        {
            var way = Eases.At(Ease.InOutSine, t);
            chest.Place = Vector2.Lerp(Front, Open, way);
            chest.Width = Geometry.Lerp(FrontWidth, OpenWidth, way);
            _shine = 1f - 0.35f * t;
            if (prize is null) return;
            var from = Front - rest;
            var up = Eases.OutBack(t, 1.1f);
            prize.Motion = t >= 1f ? UiMotion.None : new UiMotion(from * (1f - up), new Vector2(0.15f + 0.85f * up), 0f, Math.Min(1f, t * 6f));
        }));
        _isHurried = false;
        if (details is not null) details.Get<Animator>()?.SetTrigger(AnimatorHashHolder.ComeHash);
        whenDone?.Invoke();
    }

    private IEnumerator<Wait> Shut()
    {
        var (place, width, lid) = (chest.Place, chest.Width, chest.Lid);
        yield return Wait.For(Over(Closing, t =>
        {
            chest.Place = Vector2.Lerp(place, Front, t);
            chest.Width = Geometry.Lerp(width, FrontWidth, t);
            chest.Lid = lid * (1f - t * t);
            chest.Squash = 1f + 0.12f * MathF.Sin(t * MathF.PI);
            _shine = (1f - t) * 0.6f;
        }));
    }

    private IEnumerator<Wait> GoHome()
    {
        var (place, width, lid, shine) = (chest.Place, chest.Width, chest.Lid, _shine);
        var (home, homeWidth) = (_home.Live()?.CanvasPosition ?? place, _home.Live() is { } node ? node.Size.X * node.FullZoom : 1f);
        yield return Wait.For(Over(Leaving, t =>
        {
            chest.Place = Vector2.Lerp(place, home, t);
            chest.Width = Geometry.Lerp(width, homeWidth, t);
            chest.Lid = lid * (1f - t);
            chest.Yaw = 0f;
            _shine = shine * (1f - t);
        }));
        chest.Object.SetActive(false);
        ShowAtHome(true);
    }

    /// <summary>From the mouth of the chest, wherever it is.</summary>
    private void Play(ParticleSystem effect)
    {
        effect.Transform.LocalPosition = chest.Mouth;
        effect.Play();
    }

    protected override void LateUpdate()
    {
        var isSeen = chest.Object.ActiveSelf;
        rays.Object.SetActive(isSeen && _shine > 0.01f);
        glow.Object.SetActive(isSeen && _shine > 0.01f);
        _dark = Geometry.MoveTowards(_dark, cover.Visible ? 1f : 0f, Time.Delta / Leaving);
        dusk.Object.SetActive(_dark > 0f);
        dusk.Tint = dusk.Tint with { A = DuskStrength * _dark };
        if (!isSeen) return;
        // The window may take another shape while the open chest waits.
        if (cover.Visible && chest.Lid > 0.5f && !IsRevealing && _motion is not { IsRunning: true }) chest.Place = Open;
        const float behind = ChestModel.Depth + 1.6f;
        var unit = ChestModel.UnitAt(chest.camera, behind);
        rays.Transform.LocalPosition = new Vector3(chest.Place * unit, behind);
        rays.Transform.LocalScale = new Vector3(1500f * unit * (0.6f + 0.4f * _shine) * (1f + 0.03f * MathF.Sin((float)(Time.RealNow % 3600.0) * 3f)));
        rays.Transform.LocalRotation = Geometry.Euler(0f, 0f, (float)(Time.RealNow * 14.0 % 360.0)) * Geometry.Euler(-90f, 0f, 0f);
        glow.Tint = _light with { A = Math.Clamp(_shine * (0.85f + 0.08f * MathF.Sin((float)(Time.RealNow % 3600.0) * 7f)), 0f, 1f) };
        glow.Transform.LocalScale = new Vector3(1f, 0.15f + 0.85f * Math.Clamp(chest.Lid, 0f, 1f), 1f);
        rays.Tint = _light with { A = Math.Clamp(_shine, 0f, 1f) };
    }
}
