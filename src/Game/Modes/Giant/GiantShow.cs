/*
 * Turns what the giant does into shaking, light, sound and reactions of the fighter's body.
 * OnEnable subscribes to the animator's moments, the giant's blows and the fight's events, and
 * OnDisable undoes it. The handlers play their effects at once and leave the rest in fields, such
 * as depth and age of the shake or the name of the last blow. LateUpdate ages these, works out how
 * far the ring sinks, poses the fighter through React and pulls the camera back once the panel of
 * a lost fight shows.
 */
namespace Korvane.Game.Modes;

/// <summary>
/// What the giant does to the hall: the ring trembles under his hands, the fighter is flattened, thrown up or spun round by his
/// blows, and every broken bar throws his head back.
/// </summary>
public class GiantShow : Component
{
    /// <summary>He does not flinch more often; a strong fighter would never see him strike.</summary>
    private const float BetweenFlinches = 3.5f;

    public required EndlessGaintBehaviour giant;
    public required GiantFace face;
    public required GiantArms arms;

    /// <summary>What lies on the ring and moves with it.</summary>
    public Transform[] shaken = [];
    public ParticleRing? dust, slam, roar;

    private EndlessFightControl? _fight;
    private float _shake, _shakeAge, _rumble, _flinchIn;
    /// <summary>
    /// Beyond the 1.2 seconds of a reaction, so that React leaves the body alone until the first
    /// blow.
    /// </summary>
    private float _reactionAge = 10f;
    private string _reaction = "";
    private int _broken;
    private bool _isPulledBack;

    protected override void OnEnable()
    {
        _fight = Scene.Find<EndlessFightControl>();
        face.fight = _fight;
        giant.anim?.EventRaised += OnMoment;
        giant.BlowLanded += OnBlow;
        if (_fight is null) return;
        _fight.HealthBarBroken += OnBarBroken;
        _fight.GaintArrived += OnArrived;
    }

    protected override void OnDisable()
    {
        giant.anim?.EventRaised -= OnMoment;
        giant.BlowLanded -= OnBlow;
        if (_fight is null) return;
        _fight.HealthBarBroken -= OnBarBroken;
        _fight.GaintArrived -= OnArrived;
    }

    private void OnMoment(string name)
    {
        switch (name)
        {
            case GiantMotions.RumbleEvent:
                _rumble = 1.1f;
                CamFollower.Instance?.ShakeCam(1f, 0.7f);
                Light(Moods.Lurking, 0.5f);
                AudioManager.Instance?.Play("giantRumble");
                break;
            case GiantMotions.RightHandEvent or GiantMotions.LeftHandEvent:
                Thump(arms.Hand(name == GiantMotions.RightHandEvent ? 0 : 1), 0.55f, 2.4f);
                break;
            case GiantMotions.RoarEvent:
                face.Roar();
                Light(Moods.Fight, 0.2f);
                roar?.Play(giant.GetTDPos().Position);
                CamFollower.Instance?.ShakeCam(0.9f, 2.2f);
                AudioManager.Instance?.Play("giantRoar");
                _shake = 0.35f;
                _shakeAge = 0f;
                break;
            case GiantMotions.SitEvent:
                Thump(new Vector3(0f, ArenaPlan.RingFloor, ArenaPlan.RingHalf), 1.4f, 7f);
                AudioManager.Instance?.BigExplosion();
                foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                    FxManager.instance?.ConfettiPlay(new Vector3(side * ArenaPlan.RingHalf, 1.5f, ArenaPlan.RingHalf));
                break;
        }
    }

    private static void Light(in LightMood mood, float seconds) => Scene.Find<Lighting>()?.FadeTo(mood, seconds);

    private static void OnArrived()
    {
        AudioManager.Instance?.Play("bell");
        GameManager.Instance?.ringCameraController?.ZoomOut();
    }

    private void OnBlow(string blow)
    {
        var fighter = PlayerBehaviour.Instance;
        if (fighter is null || CurrentRun.Instance is { IsOver: true }) return;
        var at = blow == "stomp" ? new Vector3(0f, ArenaPlan.RingFloor, 2.6f) : fighter.Transform.Position;
        Thump(at, blow == "Punch1" ? 0.4f : 1f, blow == "Punch1" ? 3f : 5f);
        if (blow != "Punch1") slam?.Play(at + Vector3.UnitY * 0.1f);
        AudioManager.Instance?.PlayBossPunch();
        (_reaction, _reactionAge) = (blow, 0f);
    }

    private void OnBarBroken()
    {
        AudioManager.Instance?.BreakSound();
        // Counts after use: the sounds go powerup1, powerup2, powerup3, and the fourth bar (3 % 3
        // = 0) starts again at powerup1.
        AudioManager.Instance?.Play("powerup" + (1 + _broken++ % 3));
        CamFollower.Instance?.ShakeCam(0.18f, 1.6f);
        face.Wince(0.7f);
        // Sound, shake and wince come with every bar, the flinch only if the pause is over and he
        // is alive and leaning. A bar broken during another motion neither cuts it short nor
        // starts the pause.
        if (_flinchIn > 0f || giant.anim is not { Playing: GiantMotions.Lean } animator || !giant.IsAlive()) return;
        _flinchIn = BetweenFlinches;
        animator.SetTrigger(GiantMotions.Ouch);
    }

    private void Thump(Vector3 at, float depth, float power)
    {
        (_shake, _shakeAge) = (depth, 0f);
        dust?.Play(at);
        CamFollower.Instance?.ShakeCam(0.28f, power);
        AudioManager.Instance?.PlayBossPunch();
    }

    protected override void LateUpdate()
    {
        var seconds = Time.Delta;
        _flinchIn -= seconds;
        _shakeAge += seconds;
        _rumble -= seconds;
        // A swing that dies away: for a depth of 1.4 the ring is at -0.63 at once, passes zero
        // after 0.08 seconds and stands at about +0.21 after 0.16. A new thump replaces depth and
        // age, so shakes do not add up.
        var sink = -_shake * 0.45f * MathF.Exp(-7f * _shakeAge) * MathF.Cos(20f * _shakeAge);
        if (_rumble > 0f) sink += 0.035f * MathF.Sin((float)Time.Now * 70f);
        // Y is overwritten, not added to: a thing in shaken must have its place of rest at local
        // height 0.
        foreach (var thing in shaken) thing.LocalPosition = thing.LocalPosition with { Y = sink };
        React(seconds);
        if (_isPulledBack || InGameUI.instance?.levelFailPanel is not { Visible: true }) return;
        _isPulledBack = true;
        RingCameraController.SwitchToRingCamera(Cams.FightCam, 0.8f);
    }

    /// <summary>The fighter's body plays along; where he stands does not change.</summary>
    private void React(float seconds)
    {
        if (_reactionAge > 1.2f || PlayerBehaviour.Instance is not { IsDead: false, playerModel: { } body }) return;
        _reactionAge += seconds;
        var t = _reactionAge;
        // The pose of rest. The frame in which the age passes 1.2, say 1.19 + 0.016, skips the
        // switch and writes just this, so the body ends upright before the guard above starts to
        // return early.
        var (size, height, turn) = (Vector3.One, 0f, 0f);
        if (t < 1.2f)
        {
            switch (_reaction)
            {
                case "Punch" or "Punch2":
                    // Flat as a coin under the fist, then up again like a spring
                    var flat = t < 0.24f ? 0.78f : 0.78f * MathF.Exp(-6f * (t - 0.24f)) * MathF.Cos(19f * (t - 0.24f));
                    // With flat at 0.78 he is 0.22 high and 1.35 wide; 0.165 seconds after the
                    // fist lets go flat is about -0.29, which stretches him to 1.29 high and 0.87
                    // wide.
                    size = new Vector3(1f + flat * 0.45f, 1f - flat, 1f + flat * 0.45f);
                    break;
                case "Punch1":
                    // Three whole turns, so that the end matches the turn of 0 that follows. The
                    // hop peaks at 0.9 after 0.275 seconds and is over at 0.55, while he spins on
                    // until 1.2.
                    turn = 1080f * Eases.At(Ease.OutCubic, t / 1.2f);
                    height = 0.9f * MathF.Max(0f, MathF.Sin(MathF.PI * Math.Min(1f, t / 0.55f)));
                    break;
                case "stomp":
                    // Up to 2.6 at 0.375 seconds and down again at 0.75, just when the single turn
                    // is complete.
                    height = 2.6f * MathF.Max(0f, MathF.Sin(MathF.PI * Math.Min(1f, t / 0.75f)));
                    turn = t < 0.75f ? 360f * t / 0.75f : 0f;
                    break;
            }
        }
        body.LocalScale = size;
        body.LocalPosition = new Vector3(0f, height, 0f);
        body.LocalRotation = Geometry.Yaw(turn);
    }
}
