namespace Korvane.Game.Skills;

/// <summary>Solid things that belong to an effect of particles: they pop up when it plays and go with its last spark.</summary>
public class EffectModel : Component
{
    public required ParticleSystem effect;

    /// <summary>Holds the models; its size at the start is the full one.</summary>
    public required Transform shown;

    /// <summary>Degrees a second about the up axis.</summary>
    public float spin;

    private Vector3 _fullSize;
    private float _size;

    protected override void OnCreate()
    {
        _fullSize = shown.LocalScale;
        shown.Object.SetActive(false);
    }

    protected override void Update()
    {
        var goal = effect.IsPlaying ? 1f : 0f;
        if (_size == goal && (spin == 0f || _size == 0f)) return;
        _size = Geometry.MoveTowards(_size, goal, Time.Delta * 5f);
        shown.Object.SetActive(_size > 0f);
        shown.LocalScale = _fullSize * (goal > 0f ? Eases.OutBack(_size) : _size);
        if (_size > 0f && spin != 0f) shown.LocalRotation = Geometry.Yaw(spin * (float)(Time.Now % 360.0));
    }
}
