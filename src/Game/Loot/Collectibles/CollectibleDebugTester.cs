/*
 * Lets a developer pick a collectible from a dropdown and add pieces of it to the save.
 * SetCollectiblesSO fills the list and the dropdown together, and the buttons end in AddPieces,
 * which writes to the save and then redraws the info line.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>For developers: pieces of any collectible.</summary>
public class CollectibleDebugTester : Component
{
    public required Dropdown collectibleDropdown;
    public required TextField amountInput;
    public required Label infoText;
    public required Button addPiecesButton;
    public int defaultAmount = 1;

    private readonly List<CollectiblesSO.CollectibleData> _selectableCollectibles = [];

    public CollectiblesSO? collectiblesSO { get; private set; }

    /// <summary>
    /// The dropdown was filled from this list in the same order, so its index fits; an index
    /// outside the list gives null.
    /// </summary>
    private CollectiblesSO.CollectibleData? Selected => _selectableCollectibles.ElementAtOrDefault(collectibleDropdown.Value);

    protected override void OnCreate()
    {
        addPiecesButton.Clicked += AddPiecesFromInput;
        collectibleDropdown.Changed += _ => RefreshInfo();
    }

    protected override void OnEnable() => SetCollectiblesSO(collectiblesSO);

    public void SetCollectiblesSO(CollectiblesSO? value)
    {
        collectiblesSO = value;
        _selectableCollectibles.Clear();
        // Progress is stored under the id, so entries without one are left out.
        _selectableCollectibles.AddRange((value?.collectibles ?? []).Where(c => c.collectibleId.Length > 0));
        collectibleDropdown.SetOptions(_selectableCollectibles.Select(c => c.collectibleName.Length > 0 ? c.collectibleName : c.collectibleId));
        RefreshInfo();
    }

    public void RefreshInfo() => infoText.Text = Selected is not { } c ? "No collectible selected"
        : $"{c.collectibleName} | Star: {Owned.Album.Star(c)}/{c.GetMaxLevel()} | Pieces: " +
        $"{Owned.Album.Pieces(c)}/{c.GetRequiredPiecesForNextLevel(Owned.Album.Star(c))}";

    /// <summary>
    /// An empty field means defaultAmount; text that is no whole number becomes 0, which AddPieces
    /// ignores.
    /// </summary>
    public void AddPiecesFromInput() =>
        AddPieces(amountInput.Text.Length == 0 ? defaultAmount : int.TryParse(amountInput.Text, CultureInfo.InvariantCulture, out var amount) ? amount : 0);

    public void AddOnePiece() => AddPieces(1);
    public void AddTenPieces() => AddPieces(10);

    /// <summary>
    /// Adds what is missing: with 25 of 40 pieces it adds 15. At the top star or with enough pieces
    /// the difference is not positive and nothing happens.
    /// </summary>
    public void AddRequiredPiecesForNextLevel()
    {
        if (Selected is { } c) AddPieces(c.GetRequiredPiecesForNextLevel(Owned.Album.Star(c)) - Owned.Album.Pieces(c));
    }

    public void AddPieces(int amount)
    {
        if (amount <= 0 || Selected is not { } collectible) return;
        SaveManager.Instance?.AddCollectiblePieces(collectible, amount, saveImmediately: true);
        RefreshInfo();
    }
}
