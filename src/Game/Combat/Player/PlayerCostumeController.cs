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
    /// <summary>One kind of item: where it is seen, its colour by item id, and what shows without one.</summary>
    public sealed record ItemInfo(ItemSlot Slot, Model[] Models, Colour[] Colours, Colour? Bare = null);

    public ItemInfo[] ItemInfos = [];
    public ParticleSystem? equipParticle;

    /// <param name="isStart">Dressing at the start makes no sparks.</param>
    public void OpenItem(ItemSlot slot, int id, bool isStart)
    {
        foreach (var info in ItemInfos)
        {
            // A save may name an item that no longer exists.
            if (info.Slot != slot || id < 0 || id >= info.Colours.Length) continue;
            Show(info, info.Colours[id]);
            if (!isStart) equipParticle?.Play();
        }
    }

    public void CloseItem(ItemSlot slot, int id)
    {
        foreach (var info in ItemInfos)
            if (info.Slot == slot) Show(info, info.Bare);
    }

    private static void Show(ItemInfo info, Colour? colour)
    {
        foreach (var model in info.Models)
        {
            model.Enabled = colour is not null;
            if (colour is { } tint) model.Tint = tint;
        }
    }

    public void SetMaterialsGray() => SetGrey(1f);
    public void SetMaterialsRegular() => SetGrey(0f);

    private void SetGrey(float grey)
    {
        foreach (var info in ItemInfos)
            foreach (var model in info.Models) model.Grey = grey;
    }
}
