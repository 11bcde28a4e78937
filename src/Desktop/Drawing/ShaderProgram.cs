/*
 * Compiles a shader and sets its uniforms by name, keeping each location in _places from its first
 * use. Uniforms go to the program in use, so Use must come before Set and SetTexture. Each
 * instance joins the static list All, which WarmUp runs through, so WarmUp reaches only programs
 * built before it is called.
 */
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>A shader whose places for values are looked up once.</summary>
public sealed unsafe class ShaderProgram
{
    private static readonly List<ShaderProgram> All = [];
    private readonly Dictionary<string, int> _places = [];

    public ShaderProgram(string? vertex, string fragment)
    {
        // A null vertex stage selects raylib's default one.
        Shader = Raylib.LoadShaderFromMemory(vertex!, fragment);
        All.Add(this);
    }

    public Shader Shader { get; }

    /// <summary>Drivers finish a shader when something is first drawn with it, so each draws a triangle without a size.</summary>
    public static void WarmUp()
    {
        var nothing = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(nothing);
        foreach (var program in All)
        {
            program.Use();
            Rlgl.DrawVertexArray(0, 3);
        }
        Rlgl.DisableShader();
        Rlgl.DisableVertexArray();
        Rlgl.UnloadVertexArray(nothing);
    }

    public void Use() => Rlgl.EnableShader(Shader.Id);

    public void Set(string name, float value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string name, Vector3 value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string name, Vector4 value) => Rlgl.SetUniform(Place(name), &value, (int)ShaderUniformDataType.Vec4, 1);
    /// <summary>
    /// System.Numerics keeps the translation in the fourth row, raylib in the fourth column.
    /// </summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(Place(name), Matrix4x4.Transpose(value));

    public void SetTexture(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        // A sampler takes the number of the slot, not the texture's id.
        Rlgl.SetUniform(Place(name), &slot, (int)ShaderUniformDataType.Int, 1);
    }

    private int Place(string name)
    {
        if (!_places.TryGetValue(name, out var place)) _places[name] = place = Raylib.GetShaderLocation(Shader, name);
        return place;
    }
}
