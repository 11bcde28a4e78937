/*
 * Passes each opened or closed item, and each change of the materials, on to the costume
 * controllers in the scene. They are searched for anew at every call, inactive ones included, so a
 * figure added later is reached by the next call without registering. Start opens what is worn in
 * each slot.
 */
namespace Korvane.Game.Loot;

/// <summary>Dresses every figure of the player in what is worn.</summary>
public class PlayerItemHandler : Component
{
    private static PlayerItemHandler? _instance;
    private readonly List<PlayerCostumeController> _costumes = [];

    public static PlayerItemHandler? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;

    protected override void Start()
    {
        foreach (var slot in Enum.GetValues<ItemSlot>())
            if (Owned.Items.Worn(slot) is { } item) OpenItem(slot, item.id, isStart: true);
    }

    public void OpenItem(ItemSlot slot, int id, bool isStart)
    {
        foreach (var costume in FindCostumes()) costume.OpenItem(slot, id, isStart);
    }

    public void CloseItem(ItemSlot slot, int id)
    {
        foreach (var costume in FindCostumes()) costume.CloseItem(slot, id);
    }

    /// <summary>Shows the worn gloves again, also on arms that are new.</summary>
    public void SetCharacterItems()
    {
        if (Owned.Items.Worn(ItemSlot.Gloves) is { } gloves) OpenItem(ItemSlot.Gloves, gloves.id, isStart: true);
    }

    public void SetMaterialsGray()
    {
        foreach (var costume in FindCostumes()) costume.SetMaterialsGray();
    }

    public void SetMaterialsRegular()
    {
        foreach (var costume in FindCostumes()) costume.SetMaterialsRegular();
    }

    private List<PlayerCostumeController> FindCostumes()
    {
        // One list is reused for every search, so a caller must finish its loop before anything
        // searches again.
        _costumes.Clear();
        Scene.FindAll(_costumes, includeInactive: true);
        return _costumes;
    }
}
