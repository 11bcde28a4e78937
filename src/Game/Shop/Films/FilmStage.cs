namespace Korvane.Game.Shop;

/// <summary>
/// A second hall far behind the real one, with a camera of its own, where films are played while the game stands where it was.
/// It borrows the scene's lamps and gives them back.
/// </summary>
public sealed class FilmStage
{
    /// <summary>The middle of its ring. Straight behind the real one: some figures know left and right by the world.</summary>
    public static readonly Vector3 Middle = new(0f, 0f, 400f);

    private const int OverAllCameras = 1000;

    private readonly SceneObject _root = new("Film stage") { IsKept = true };
    private readonly VirtualCamera _camera;
    private readonly Lighting? _lighting = Scene.Find<Lighting>();
    private readonly (Vector3 Middle, float Spread, LightMood Mood, Surroundings Hall) _lampsBefore;
    private readonly List<(float At, Action Call)> _cues = [];
    private Action<float>? _everyFrame;

    public FilmStage()
    {
        _root.Transform.Position = Middle;
        _camera = new SceneObject("Camera", _root.Transform)
            .Add(new VirtualCamera { Priority = OverAllCameras, IgnoresPage = true, Wide = new Framing(new Vector2(0f, 140f), 1f) });
        if (_lighting is null) return;
        _lampsBefore = (_lighting.Middle, _lighting.Spread, _lighting.Mood, _lighting.Surroundings);
        _lighting.Middle = Middle;
    }

    public Transform Root => _root.Transform;

    /// <summary>The hall with a ring, in the colours of a chapter.</summary>
    public void BuildHall(int chapter, LightMood mood, bool hasRopes = true)
    {
        string[] meshes = [MeshNames.Canvas, MeshNames.Floor, MeshNames.Stands, MeshNames.Crowd, RingMeshNames.Ground(1), RingMeshNames.Emblem(1)];
        if (hasRopes) meshes = [.. meshes, RingMeshNames.Posts(1), RingMeshNames.Ropes(1)];
        foreach (var mesh in meshes) new SceneObject(mesh, Root).Add(new Model { Mesh = mesh });
        Light(mood);
        _lighting?.FadeTo(Moods.Near(Moods.Chapter(chapter)), 0f);
    }

    public void Light(LightMood mood, float seconds = 0f) => _lighting?.FadeTo(mood, seconds);

    /// <summary>Flies from one place to the other during the whole film, always looking at its subject. All places are those of the ring.</summary>
    public void Film(Vector3 from, Vector3 to, Vector3 subject, float fieldOfView) => Film(from, to, subject, subject, fieldOfView);

    public void Film(Vector3 from, Vector3 to, Vector3 firstSubject, Vector3 lastSubject, float fieldOfView)
    {
        EveryFrame(time =>
        {
            var t = Eases.At(Ease.InOutQuad, Math.Clamp(time / FilmScreen.Length, 0f, 1f));
            _camera.FieldOfView = fieldOfView * (UiSystem.IsWide ? 0.85f : 1f);
            _camera.Transform.Position = Middle + Vector3.Lerp(from, to, t);
            _camera.Transform.LookAt(Middle + Vector3.Lerp(firstSubject, lastSubject, t));
        });
    }

    public void EveryFrame(Action<float> step)
    {
        _everyFrame += step;
        step(0f);
    }

    public void At(float second, Action call) => _cues.Add((second, call));

    internal void Step(float time)
    {
        Time.Scale = 1f; // whatever the fight behind it runs at
        _everyFrame?.Invoke(time);
        for (var i = _cues.Count - 1; i >= 0; i--)
        {
            if (_cues[i].At > time) continue;
            var call = _cues[i].Call;
            _cues.RemoveAt(i);
            call();
        }
    }

    internal void Clear()
    {
        _root.SetActive(false); // its camera must not film the rest of the frame, in the scene's own light
        _root.Destroy();
        GameSpeedController.Instance?.ApplyTimeScale(); // of now: a pause or another scene may have come meanwhile
        if (_lighting.Live() is not { } lighting) return;
        (lighting.Middle, lighting.Spread) = (_lampsBefore.Middle, _lampsBefore.Spread);
        lighting.FadeTo(_lampsBefore.Mood, 0f);
        lighting.FadeTo(_lampsBefore.Hall, 0f);
    }
}
