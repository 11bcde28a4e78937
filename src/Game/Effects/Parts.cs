namespace Korvane.Game.Effects;

/// <summary>The bricks of figures and things in the world.</summary>
public static class Parts
{
    public static SceneObject Part(this SceneObject owner, string name, Vector3 place = default)
    {
        var part = new SceneObject(name, owner.Transform);
        part.Transform.LocalPosition = place;
        return part;
    }

    /// <summary>A soft round shadow under its feet.</summary>
    public static void AddShadow(this SceneObject owner, float size)
    {
        var shadow = owner.Part("Shadow", new Vector3(0f, 0.02f, 0f));
        shadow.Transform.LocalScale = new Vector3(size);
        shadow.Add(new Model { Mesh = MeshNames.Shadow, Tint = Colour.Hex(0x1E1440, 0.4f), CastsShadow = false });
    }
}
