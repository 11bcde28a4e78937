namespace Korvane.Game.Loot;

/// <summary>Dresses every figure of the player in what is worn.</summary>
public class PlayerItemHandler : Component
{
    private readonly List<PlayerCostumeController> _costumes = [];

    /// <summary>Opens the worn gloves again, so that copies for new arms appear.</summary>
    public void SetCharacterItems() { }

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
        _costumes.Clear();
        Scene.FindAll(_costumes, includeInactive: true);
        return _costumes;
    }
}
