namespace Korvane.Game.Combat;

/// <summary>Clothes that move with the body of the figure that wears them.</summary>
public class WornModel : Model
{
    public required Figure wearer;
    public override ReadOnlySpan<Matrix4x4> Bones => wearer.Bones;
}

/// <summary>Shows the worn items on a figure of the player, and its grey look.</summary>
public class PlayerCostumeController : Component
{
    /// <summary>Something that shows an item: a mesh for each item by its id, and what it shows without one.</summary>
    public sealed record Part(Model Model, string[] Meshes, string? Bare = null);

    public sealed record ItemInfo(ItemSlot Slot, params Part[] Parts);

    public ItemInfo[] ItemInfos = [];
    public ParticleSystem? equipParticle;

    /// <param name="isStart">Dressing at the start makes no sparks.</param>
    public void OpenItem(ItemSlot slot, int id, bool isStart)
    {
        foreach (var info in ItemInfos)
        {
            if (info.Slot != slot) continue;
            // A save may name an item that no longer exists.
            foreach (var part in info.Parts)
                if (id >= 0 && id < part.Meshes.Length) Show(part.Model, part.Meshes[id]);
            if (!isStart) equipParticle?.Play();
        }
    }

    public void CloseItem(ItemSlot slot, int id)
    {
        foreach (var info in ItemInfos)
            if (info.Slot == slot)
                foreach (var part in info.Parts) Show(part.Model, part.Bare);
    }

    private static void Show(Model model, string? mesh)
    {
        model.Enabled = mesh is not null;
        if (mesh is not null) model.Mesh = mesh;
    }

    public void SetMaterialsGray() => SetGrey(1f);
    public void SetMaterialsRegular() => SetGrey(0f);

    private void SetGrey(float grey)
    {
        foreach (var info in ItemInfos)
            foreach (var part in info.Parts) part.Model.Grey = grey;
    }
}
