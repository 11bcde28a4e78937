using Korvane.Desktop.Meshes;
using Korvane.Game.Combat;
using Korvane.Game.Data;
using Raylib_cs;
using Model = Korvane.Engine.Model;

namespace Korvane.Desktop.Drawing;

/// <summary>
/// Draws every active model of the scene: first its shadow, then the lit picture in a texture of its own, then marks and sparks,
/// and at last the smoothed picture in the window.
/// </summary>
public sealed class WorldRenderer
{
    /// <summary>Depths along each side for the shadows of a fine picture, and of one on a weak card, for which they would be half of the work.</summary>
    private const int FineShadows = 3072, CoarseShadows = 2048;

    /// <summary>Triangles that all figures share; the hall has about a third as many.</summary>
    private const int FigureTriangles = 170_000;
    private static readonly LightMood DefaultMood = Moods.Fight;

    private readonly ShaderProgram _lit = new(Shaders.Vertex, Shaders.Lit);
    private readonly ShaderProgram _depth = new(Shaders.Vertex, Shaders.Depth);
    private readonly ShaderProgram _sheer = new(Shaders.Vertex, Shaders.Sheer);
    private readonly ShaderProgram _finish = new(null, Shaders.Finish);
    private readonly BoneTexture _bones = new();
    private readonly Dictionary<string, Lazy<MeshSource>> _sculpting;
    private readonly Dictionary<string, DrawnMesh?> _meshes = [];
    private readonly List<DrawnMesh> _solid = [], _seeThrough = [];
    private readonly Crowd _crowd = new();
    private readonly Sparks _sparks = new();
    private readonly Clouds _clouds = new();
    private bool _isCloudy;
    private Vector4 _middle;
    private readonly uint _shadowBuffer = Rlgl.LoadFramebuffer();
    private uint _shadowTexture;
    private int _shadowSize;
    private RenderTexture2D _target;
    private float _quality = 1.5f;
    private Lens _lens;
    private Matrix4x4 _lamp;
    private LightMood _mood;
    private Surroundings _hall;
    private int _share, _framesWithoutMesh;

    /// <param name="meshes">Begun before the window, so that most are ready when it is open.</param>
    public WorldRenderer(Dictionary<string, Lazy<MeshSource>> meshes) => _sculpting = meshes;

    /// <summary>Pixels of the 3D picture per window pixel and axis: more than 1 smooths it.</summary>
    public float Quality
    {
        get => _quality;
        set
        {
            if (_quality == value) return;
            _quality = value;
            Resize();
        }
    }

    public bool HasShadows { get; set; } = true;

    /// <summary>For some seconds no mesh came to the card: only those are left that wait to be asked for.</summary>
    public bool IsComplete => _framesWithoutMesh > 200;
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>Waits until every mesh is on the card; a loading screen or a benchmark may want that.</summary>
    public void LoadAll()
    {
        foreach (var name in _sculpting.Keys.ToArray()) Find(name);
    }

    /// <summary>Call it when the window's size changed.</summary>
    public void Resize()
    {
        if (_target.Id != 0) Raylib.UnloadRenderTexture(_target);
        _target = Raylib.LoadRenderTexture(Math.Max(1, (int)(Raylib.GetRenderWidth() * _quality)), Math.Max(1, (int)(Raylib.GetRenderHeight() * _quality)));
        Raylib.SetTextureFilter(_target.Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(_target.Texture, TextureWrap.Clamp);
        var shadows = _quality < 1f ? CoarseShadows : FineShadows;
        if (shadows == _shadowSize) return;
        if (_shadowTexture != 0) Rlgl.UnloadTexture(_shadowTexture);
        _shadowTexture = DepthTexture.Load(_shadowSize = shadows);
        Rlgl.FramebufferAttach(_shadowBuffer, _shadowTexture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    /// <summary>Call it between the beginning and the end of the window's frame, before the interface.</summary>
    public void Draw(View view)
    {
        if (_target.Id == 0) Resize();
        _lens = new Lens(view, (float)_target.Texture.Width / _target.Texture.Height);
        ReadLight(view.Reach);
        LoadOne();
        Collect();
        Redraw();
    }

    /// <summary>Draws the last picture again without looking at the scene; a benchmark's bare drawing.</summary>
    public void Redraw()
    {
        // What 2D drawing is still waiting would otherwise end up in our textures.
        Rlgl.DrawRenderBatchActive();
        DrawCalls = Triangles = 0;
        if (HasShadows) DrawShadows();
        DrawPicture();
        _finish.Use();
        _finish.Set("air", new Vector4((float)_target.Texture.Width / _target.Texture.Height, 0.3f, 0.5f, 0f));
        Raylib.BeginShaderMode(_finish.Shader);
        // Render textures are upside down, hence the negative height. The window counts in points, which may be several pixels.
        Raylib.DrawTexturePro(_target.Texture, new Rectangle(0f, 0f, _target.Texture.Width, -_target.Texture.Height),
            new Rectangle(0f, 0f, Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), default, 0f, Color.White);
        Raylib.EndShaderMode();
    }

    /// <summary>Waits until the card has drawn everything: to read a single point, it must.</summary>
    public unsafe void Finish()
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.MemFree(Rlgl.ReadScreenPixels(1, 1));
    }

    private void ReadLight(float reach)
    {
        var lighting = Scene.Find<Lighting>();
        (_mood, _hall) = lighting is null || lighting.Mood == default ? (DefaultMood, Moods.Chapter(0)) : (lighting.Mood, lighting.Surroundings);
        _hall = _hall with { FogStart = _hall.FogStart * reach, FogEnd = _hall.FogEnd * reach };
        _middle = new Vector4(lighting?.Middle ?? default, lighting?.Spread ?? 1f);
        _lamp = _lens.Lamp(Vector3.Normalize(_mood.TowardsKey), lighting?.Middle ?? default, ArenaPlan.GroundLevel, 15f * _middle.W);
    }

    private void Collect()
    {
        _bones.Clear();
        foreach (var mesh in _solid) Clear(mesh);
        foreach (var mesh in _seeThrough) Clear(mesh);
        _share = FigureTriangles / Math.Max(1, CountFigures());
        var models = Scene.ComponentsOf<Model>();
        for (var i = 0; i < models.Count; i++)
        {
            var model = (Model)models[i];
            if (!model.IsActiveAndEnabled || model.Mesh.Length == 0) continue;
            if (Find(model.Mesh) is not { } mesh) continue;
            if (model.Mesh == MeshNames.Crowd)
                _crowd.Add(mesh, Find(MeshLibrary.Cheering)!, _bones, _lens, _hall.Crowd.Rgb, model.Transform.World, model.Object.GetInParents<Spectators>());
            else Add(model, mesh);
        }
        _isCloudy = _clouds.Collect();
        _sparks.Collect(_lens);
        _sparks.Upload();
        _bones.Upload();
        foreach (var mesh in _solid) Upload(mesh);
        foreach (var mesh in _seeThrough) Upload(mesh);
    }

    private static int CountFigures()
    {
        var (figures, count) = (Scene.ComponentsOf<Figure>(), 0);
        for (var i = 0; i < figures.Count; i++)
            if (figures[i].IsActiveAndEnabled) count++;
        return count;
    }

    /// <summary>Null for a name that no mesh has.</summary>
    private DrawnMesh? Find(string name)
    {
        if (_meshes.TryGetValue(name, out var mesh)) return mesh;
        if (_sculpting.Remove(name, out var source))
        {
            mesh = new DrawnMesh(source.Value);
            (mesh.Kind == MeshKind.SeeThrough ? _seeThrough : _solid).Add(mesh);
        }
        else Log.Warning($"There is no mesh \"{name}\".");
        return _meshes[name] = mesh;
    }

    /// <summary>Moves a finished mesh to the card ahead of its first use, one a frame, so that no frame waits.</summary>
    private void LoadOne()
    {
        foreach (var (name, source) in _sculpting)
        {
            if (!source.IsValueCreated) continue;
            Find(name);
            _framesWithoutMesh = 0;
            return;
        }
        _framesWithoutMesh++;
    }

    /// <summary>Takes from the card what is seldom needed and was not seen since the last call.</summary>
    public void ForgetUnseen()
    {
        foreach (var (name, source) in MeshLibrary.Seldom())
        {
            if (!_meshes.TryGetValue(name, out var mesh) || mesh is null) continue;
            if (!mesh.WasSeen)
            {
                _solid.Remove(mesh);
                _meshes.Remove(name);
                _sculpting[name] = source;
                mesh.Dispose();
            }
            mesh.WasSeen = false;
        }
    }

    private void Add(Model model, DrawnMesh mesh)
    {
        mesh.WasSeen = true;
        var isChain = model is ChainModel;
        var place = model.Place;
        var scale = isChain ? 1f : MathF.Sqrt(SquaredScale(place));
        var (centre, radius) = isChain ? BallAround(model.Bones) : (mesh.CentreAt(place), mesh.Radius * scale);
        // Someone just outside may still throw a shadow into the picture.
        var throwsShadow = HasShadows && model.CastsShadow && mesh.Shadow is not null && _lens.Sees(centre, radius + 2.5f);
        var isSeen = _lens.Sees(centre, radius);
        if (!isSeen && !throwsShadow) return;
        var first = _bones.Add(model.Bones, isChain);
        if (first < 0) return;
        var tint = mesh.HallColour?.Invoke(_hall) ?? model.Tint;
        var instance = new Instance(first, model.Flash, model.Grey, 0f, new Vector4(tint.Rgb, tint.A));
        if (isSeen) mesh.LevelFor(_lens.SizeOf(centre, scale) * Raylib.GetRenderHeight(), _share).Add(instance);
        if (throwsShadow) mesh.Shadow!.Add(instance);
    }

    private static float SquaredScale(in Matrix4x4 m) => MathF.Max(m.M11 * m.M11 + m.M12 * m.M12 + m.M13 * m.M13,
        MathF.Max(m.M21 * m.M21 + m.M22 * m.M22 + m.M23 * m.M23, m.M31 * m.M31 + m.M32 * m.M32 + m.M33 * m.M33));

    private static (Vector3, float) BallAround(ReadOnlySpan<Matrix4x4> chain)
    {
        var centre = (chain[0].Translation + chain[^1].Translation) / 2f;
        var radius = 0f;
        foreach (ref readonly var m in chain) radius = MathF.Max(radius, Vector3.Distance(m.Translation, centre));
        return (centre, radius + 0.3f);
    }

    private static void Clear(DrawnMesh mesh)
    {
        foreach (var level in mesh.Levels) level.Clear();
        mesh.Shadow?.Clear();
    }

    private static void Upload(DrawnMesh mesh)
    {
        foreach (var level in mesh.Levels) level.Upload();
        mesh.Shadow?.Upload();
    }

    private void DrawShadows()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableFramebuffer(_shadowBuffer);
        Rlgl.Viewport(0, 0, _shadowSize, _shadowSize);
        Rlgl.ClearScreenBuffers();
        Begin(_depth, _lamp);
        foreach (var mesh in _solid)
            if (mesh.Shadow is { } shadow) Submit(shadow);
        Rlgl.DisableFramebuffer();
        End();
    }

    private void DrawPicture()
    {
        int width = _target.Texture.Width, height = _target.Texture.Height;
        Raylib.BeginTextureMode(_target);
        Raylib.ClearBackground(Color.Black);
        Raylib.DrawRectangleGradientV(0, 0, width, height, Solid(_hall.BackTop), Solid(_hall.BackBottom));
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Begin(_lit, _lens.Matrix);
        _lit.Set("shadowMatrix", _lamp);
        _lit.Set("eye", _lens.Eye);
        _lit.Set("middle", _middle);
        _lit.Set("keyDirection", Vector3.Normalize(_mood.TowardsKey));
        _lit.Set("keyColour", _mood.Key.Rgb);
        _lit.Set("fillColour", _mood.Fill.Rgb);
        _lit.Set("skyAmbient", _mood.Sky.Rgb);
        _lit.Set("groundAmbient", _mood.Ground.Rgb);
        _lit.Set("fogLow", _hall.BackBottom.Rgb);
        _lit.Set("fogHigh", _hall.BackTop.Rgb);
        _lit.Set("fogRange", new Vector4(_hall.FogStart, _hall.FogEnd, height, _mood.HouseLight));
        _lit.SetTexture("shadowMap", 2, _shadowTexture);
        _lit.SetTexture("surfaceTexture", 0, 0);
        // The ground comes last: what stands on it hides much of it, and what is hidden costs nothing.
        foreach (var mesh in _solid)
            if (mesh.Kind == MeshKind.Solid) Submit(mesh);
        foreach (var mesh in _solid)
            if (mesh.Kind != MeshKind.Solid) Submit(mesh);

        Rlgl.DisableDepthMask();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Begin(_sheer, _lens.Matrix);
        _sheer.Set("lift", 0.0001f);
        foreach (var mesh in _seeThrough) Submit(mesh);
        if (_isCloudy)
        {
            _clouds.Draw(_lens, _hall, _mood.TowardsKey, height);
            DrawCalls++;
        }
        if (_sparks.Count > 0)
        {
            _sparks.Draw(_lens);
            DrawCalls++;
            Triangles += _sparks.Count * 2;
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
        End();
        Raylib.EndTextureMode();
    }

    private void Begin(ShaderProgram program, in Matrix4x4 matrix)
    {
        program.Use();
        program.Set("viewProjection", matrix);
        program.SetTexture("bones", 1, _bones.Id);
    }

    /// <summary>Leaves nothing bound, or the interface that is drawn next would vanish.</summary>
    private static void End()
    {
        for (var slot = 2; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
    }

    private void Submit(DrawnMesh mesh)
    {
        foreach (var level in mesh.Levels)
        {
            if (level.Count == 0) continue;
            Rlgl.ActiveTextureSlot(0);
            Rlgl.EnableTexture(mesh.Texture);
            Submit(level);
        }
    }

    private void Submit(MeshBuffer buffer)
    {
        if (buffer.Count == 0) return;
        buffer.Draw();
        DrawCalls++;
        Triangles += buffer.Triangles * buffer.Count;
    }

    private static Color Solid(Colour c) => new((byte)(c.R * 255f), (byte)(c.G * 255f), (byte)(c.B * 255f), (byte)255);
}
