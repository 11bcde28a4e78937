/*
 * Passes grants of currency, energy, tickets, keys, pets, items and pieces to the handlers that
 * own them. Most methods read the amount field through GetInputAmount at the moment of the tap,
 * then limit it in their own way. Most handlers are reached by null-conditional calls, so such a
 * grant does nothing where its handler does not exist.
 */
namespace Korvane.Game.Cheats;

// What the panel gives, mostly as much of it as the amount field says.
public partial class CheatBehaviour
{
    private const int CopiesOfEachPet = 100;

    /// <summary>Whose pieces are given; the album's own when none is set.</summary>
    public CollectiblesSO? collectiblesSO;
    public int collectibleCheatPieceAmount = 5;

    /// <summary>A negative amount takes away.</summary>
    public void ChangeCurrency(CurrencyTypes currency) => CurrenciesHandler.GetInstance()?.UpdateCurrency((long)GetInputAmount(), currency);

    /// <summary>
    /// Only one of the two handlers is asked, so the energy is never given twice.
    /// </summary>
    public void AddEnergy()
    {
        if (CurrenciesHandler.GetInstance() is { } currencies) currencies.Spawn2DEnergy(GetInputAmount(), Vector3.One);
        else EnergyHandler.GetInstance()?.AddEnergy(GetInputAmount());
    }

    /// <summary>
    /// An index outside the list yields null, which AddTickets passes over.
    /// </summary>
    public void ChangeDungeonTickets(int dungeon) => AddTickets(DungeonHandler.instance?.Dungeons.ElementAtOrDefault(dungeon));
    public void ChangeDungeonTickets(DungeonInfo info) => AddTickets(DungeonHandler.instance?.Dungeons.FirstOrDefault(d => d.dungeonInfo == info));

    private void AddTickets(Dungeon? dungeon)
    {
        if (GetInputAmount() is > 0 and var amount) dungeon?.AddTickets(amount);
    }

    /// <summary>So many that there is one in each place.</summary>
    public void AddForgedPieces()
    {
        // An amount of 0 still forges one piece, and 500 forges 60.
        for (var i = Math.Clamp(GetInputAmount(), 1, 60); i > 0; i--) Owned.Forge.TestForge();
    }

    public void AddGiantEntry() => AddGiantEntry(GetInputAmount());
    public static void AddGiantEntry(int amount) => InGameUIMenuController.instance?.AddGiantEntries(amount);

    public static void AllPetUnlock() => SkillHandler.Instance?.CollectAllSkillCards(CopiesOfEachPet);

    public void AddPet() => AddPet(GetInputAmount());

    public void AddPet(int amount)
    {
        // The feature is unlocked before the draw, and at least one card is drawn even for 0 or
        // less.
        UnlockPets();
        SkillHandler.Instance?.SkillDrawPopup.DrawCards(Math.Max(1, amount));
    }

    public void AddChestKey(ChestTypes chest)
    {
        // A negative amount takes keys away, but not below zero: 3 keys and -5 leave 0.
        SaveLoadManager.SetChestValue(chest, Math.Max(0, SaveLoadManager.GetChestValue(chest) + GetInputAmount()));
        ChestPanelHandler.Instance?.RefreshChests();
    }

    public void AddCommonhestKeys() => AddChestKey(ChestTypes.wood);
    public void AddEpicChestKeys() => AddChestKey(ChestTypes.skull);
    public void AddCollectibleChestKeys() => AddChestKey(ChestTypes.collectible);

    public static void AddItem() => DBManager.Instance.AddRandomItemTest();
    public static void AddAllItems() => DBManager.Instance.AddAllItems();

    public CollectiblesSO? GetCheatCollectiblesSO() => collectiblesSO ?? CollectiblesController.Instance?.collectiblesSO
        ?? CollectiblesInGameEffects.Instance.collectiblesSO;

    public void AddFivePiecesToAllCollectibles()
    {
        if (SaveManager.Instance is not { } save || GetCheatCollectiblesSO() is not { } catalogue) return;
        // Entries with an empty id are skipped. Saving is put off for each piece, so the ForceSave
        // after the loop is what writes them all, and the bonuses and views are refreshed from the
        // new counts after it.
        foreach (var collectible in catalogue.collectibles)
            if (collectible.collectibleId.Length > 0) save.AddCollectiblePieces(collectible, Math.Max(1, collectibleCheatPieceAmount), saveImmediately: false);
        save.ForceSave();
        ItemsBonusInGame.Instance?.GetAllBonuses();
        CollectiblesController.Instance?.RefreshCurrentView();
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
    }
}
