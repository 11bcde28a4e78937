/*
 * Moves the giant's features by code on top of his animation. Each LateUpdate picks the look that
 * fits the playing motion, eases the shown look towards it, and writes places, turns and sizes
 * into the head parts. A HeadPart turns these into a matrix on the head bone when its Bones are
 * read, so setting the fields is enough to move it. Roar and Wince change the choice from outside,
 * while the marks follow the broken bars of the fight.
 */
namespace Korvane.Game.Modes;

/// <summary>Something on the giant's head, at a place of the resting figure.</summary>
public class HeadPart : Model
{
    /// <summary>
    /// Used again at each read, so a span taken earlier shows the newest matrix.
    /// </summary>
    private readonly Matrix4x4[] _matrix = new Matrix4x4[1];

    public required Figure figure;
    public Vector3 place;
    public Vector3 size = Vector3.One;
    public Quaternion turn = Quaternion.Identity;

    public override ReadOnlySpan<Matrix4x4> Bones
    {
        get
        {
            // Scales and turns the part about its own middle. The place is written in afterwards,
            // so it is neither scaled nor turned, and the head bone comes last to carry the whole
            // along.
            var own = Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(turn);
            own.Translation = place;
            _matrix[0] = own * figure.BoneMatrix(Bone.Head);
            return _matrix;
        }
    }
}

/// <summary>What the giant thinks: eyes that follow the fighter, brows, a mouth, and the marks that fifty broken bars leave on him.</summary>
public class GiantFace : Component
{
    private const float Quickness = 14f;

    /// <summary>How a moment looks. Lids: -1 is wide open, 1 shut. Brows: their height, and how far they frown.</summary>
    private readonly record struct Look(float Lids, float Brows, float Frown, float Mouth, float Width = 1f, bool IsDizzy = false)
    {
        /// <summary>
        /// Being dizzy cannot be blended, so it is taken from the goal and switches at once while
        /// the rest still eases.
        /// </summary>
        public static Look Between(Look a, Look b, float t) => new(Geometry.Lerp(a.Lids, b.Lids, t), Geometry.Lerp(a.Brows, b.Brows, t),
            Geometry.Lerp(a.Frown, b.Frown, t), Geometry.Lerp(a.Mouth, b.Mouth, t), Geometry.Lerp(a.Width, b.Width, t), b.IsDizzy);
    }

    private static readonly Look
        Watching = new(-0.35f, 0f, 0.55f, 0.32f), Peeking = new(-0.8f, 0.06f, -0.4f, 0.12f, 0.5f), Roaring = new(-0.2f, 0.05f, 1f, 1.25f, 1.1f),
        Gleeful = new(-0.6f, 0.05f, 0.9f, 0.75f, 1.15f), Hurt = new(-1f, 0.12f, -0.9f, 0.95f, 0.55f), Laughing = new(0.35f, 0.09f, -0.5f, 1.05f, 1.2f),
        Beaten = new(-0.4f, 0.1f, -0.8f, 0.8f, 0.8f, IsDizzy: true);

    public required Animator animator;

    /// <summary>Right and left.</summary>
    public required HeadPart[] pupils, lids, brows;
    public required HeadPart mouth;

    /// <summary>One more for every ten broken bars.</summary>
    public required HeadPart[] marks;

    /// <summary>Stars that fly round a beaten head.</summary>
    public ParticleSystem? stars;
    public EndlessFightControl? fight;

    /// <summary>
    /// The look as shown, always on its way to Now; a change of motion therefore does not make the
    /// face jump.
    /// </summary>
    private Look _look = Watching;
    private Vector3 _gaze;
    /// <summary>
    /// Both count down in seconds and run below zero: _hurt matters only while positive, _blinkIn
    /// shuts the eyes while negative.
    /// </summary>
    private float _hurt, _blinkIn = 2f;
    private int _marks;
    /// <summary>
    /// Matters only while he arrives, where it turns the peeking look into the roaring one.
    /// </summary>
    private bool _isRoaring;

    public void Roar() => _isRoaring = true;

    /// <summary>Crosses his eyes for a moment.</summary>
    public void Wince(float seconds) => _hurt = seconds;

    /// <summary>
    /// Starts the marks from none; those already earned are shown and pop up again at the next
    /// ShowMarks.
    /// </summary>
    protected override void OnEnable()
    {
        foreach (var mark in marks) mark.Enabled = false;
        _marks = 0;
    }

    /// <summary>
    /// The order decides: a fall beats pain, and pain beats every other motion. Motions without a
    /// look of their own, and none at all, come out as Gleeful.
    /// </summary>
    private Look Now => animator.Playing switch
    {
        GiantMotions.Fall => Beaten,
        _ when _hurt > 0f => Hurt,
        GiantMotions.Arrive => _isRoaring ? Roaring : Peeking,
        GiantMotions.Ouch => Hurt,
        GiantMotions.Gloat or EndlessGaintBehaviour.HitEndHash => Laughing,
        GiantMotions.Lean => Watching,
        _ => Gleeful,
    };

    protected override void LateUpdate()
    {
        var seconds = Time.Delta;
        _hurt -= seconds;
        // The exponent keeps the pace the same at any frame rate; at 60 frames a second about 21
        // percent of the way is covered in each.
        _look = Look.Between(_look, Now, 1f - MathF.Exp(-Quickness * seconds));
        // The eyes stay shut for about 0.12 seconds below zero, then the next blink is drawn 1.2
        // to 3.5 seconds ahead.
        if ((_blinkIn -= seconds) < -0.12f) _blinkIn = Rand.Range(1.2f, 3.5f);
        // A blink goes past the easing, which would be too slow to shut the eyes in that time.
        // Dizzy eyes do not blink.
        var shut = _blinkIn < 0f && !_look.IsDizzy ? 1f : _look.Lids;
        // Only a wide open mouth trembles. As it is over 0.7 then, taking away 0.12 cannot turn
        // its height negative.
        var chatter = _look.Mouth > 0.7f ? 0.12f * MathF.Sin((float)Time.Now * 24f) : 0f;
        LookAtFighter(seconds);
        for (var side = 0; side < 2; side++)
        {
            var gaze = _gaze;
            // Pain goes before dizziness, and both replace the gaze at the fighter. The opposite
            // signs turn the two eyes against each other.
            if (_hurt > 0f) gaze = new Vector3(side == 0 ? -0.55f : 0.55f, -0.3f, 0f);
            else if (_look.IsDizzy) gaze = new Vector3(MathF.Sin((float)Time.Now * 9f + side * 2f), MathF.Cos((float)Time.Now * 9f + side * 2f), 0f) * 0.55f;
            pupils[side].turn = Geometry.Euler(-gaze.Y * 50f, gaze.X * 50f, 0f);
            // Shut (1) gives 80 degrees, wide open (-1) gives -44.
            lids[side].turn = Geometry.Euler(18f + shut * 62f, 0f, 0f);
            // Mirrors the brows, so that one frown value tilts both towards or away from the
            // middle.
            var inner = side == 0 ? 1f : -1f;
            // Counted from the resting place each time; adding to the present place would let the
            // brows drift away.
            brows[side].place = GiantPlan.Brow(side) + new Vector3(0f, _look.Brows, 0f);
            brows[side].turn = Geometry.Euler(0f, -inner * -14f, inner * _look.Frown * 26f);
        }
        mouth.size = new Vector3(GiantPlan.MouthWidth * _look.Width, GiantPlan.MouthWidth * 0.72f * (_look.Mouth + chatter), GiantPlan.MouthWidth);
        ShowMarks(seconds);
    }

    private void LookAtFighter(float seconds)
    {
        // Without a fighter, or with a head matrix that cannot be inverted, the eyes keep their
        // last gaze.
        if (PlayerBehaviour.Instance is not { } fighter || !Matrix4x4.Invert(pupils[0].figure.BoneMatrix(Bone.Head), out var back)) return;
        // Brought into the space of the head, so the gaze allows for how the head is turned, and
        // measured from midway between the eyes.
        var way = Vector3.Transform(fighter.Transform.Position + new Vector3(0f, 2.2f, 0f), back) - (GiantPlan.Eye(0) + GiantPlan.Eye(1)) * 0.5f;
        // Gives a direction of length 1; the lower bound keeps a point right between the eyes from
        // dividing by zero.
        way /= Math.Max(0.1f, way.Length());
        // The eyes wander off now and then: he is easily bored.
        var wander = MathF.Sin((float)Time.Now * 0.9f) > 0.86f && animator.Playing == GiantMotions.Lean ? 0.5f : 0f;
        // Limits the pupils to 30 degrees sideways and 27.5 up or down, at the 50 degrees per unit
        // used in LateUpdate. A wandering 0.3 + 0.5 is thus cut to 0.6.
        var goal = new Vector3(Math.Clamp(way.X + wander, -0.6f, 0.6f), Math.Clamp(way.Y, -0.55f, 0.55f), 0f);
        _gaze = Vector3.Lerp(_gaze, goal, 1f - MathF.Exp(-10f * seconds));
    }

    private void ShowMarks(float seconds)
    {
        // Whole division: 29 broken bars give two marks, 30 give three, and never more than there
        // are parts.
        var earned = Math.Min(marks.Length, (fight?.BrokenHealthBars ?? 0) / 10);
        // Only counts upwards. A new mark begins at 2.2 times its size and shrinks to normal in
        // the loop below.
        for (; _marks < earned; _marks++)
        {
            marks[_marks].Enabled = true;
            marks[_marks].size = new Vector3(2.2f);
        }
        for (var i = 0; i < _marks; i++) marks[i].size = Vector3.Lerp(marks[i].size, Vector3.One, 1f - MathF.Exp(-9f * seconds));
        if (stars is null) return;
        // A wince brings stars only while more than half a second of it is left, so short ones
        // show none.
        var isDizzy = _look.IsDizzy || _hurt > 0.5f;
        var head = pupils[0].figure.PointOn(Bone.Head, GiantPlan.Crown);
        var (sin, cos) = MathF.SinCos((float)Time.Now * 7f);
        stars.Transform.Position = head + new Vector3(sin * 2.4f, 0.2f * sin, cos * 2.4f);
        // Played only when it is still, so that the stars are not started afresh in each frame.
        if (isDizzy && !stars.IsPlaying) stars.Play();
        else if (!isDizzy) stars.Stop();
    }
}
