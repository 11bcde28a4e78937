/*
 * Builds the large card and keeps its word, face and colours in step with one rarity index. Card
 * lays out the parts, hands them to a KitCard on the outer node and sets a first rarity; callers
 * then fill it through Show. KitButton still runs presses, lock and price, but asks FaceSprite for
 * the picture, so the rarity alone decides it.
 */
namespace Korvane.Game.Ui;

/// <summary>A large card of an offer or a collection. The whole of it is the button.</summary>
public class KitCard : KitButton
{
    private static readonly string[] Words = ["COMMON", "UNCOMMON", "RARE", "EPIC", "LEGENDARY", "MYTHICAL"];
    /// <summary>
    /// Made from Words, which must stay above it because static fields are set in textual order;
    /// "RARE" gives "card-rare".
    /// </summary>
    private static readonly string[] Sprites = [.. Words.Select(w => "card-" + w.ToLowerInvariant())];
    /// <summary>
    /// Starts at -1 so that the first 0 gets past the equality check in Rarity and paints the card.
    /// </summary>
    private int _rarity = -1;
    private Picture? _new;

    public required Picture Glow { get; init; }
    public required Picture Halo { get; init; }
    public required Picture Medal { get; init; }
    public required Label RarityText { get; init; }
    public required KitStars Stars { get; init; }
    public required Label NameText { get; init; }

    /// <summary>Up to three lines; mark the number with a colour tag.</summary>
    public required Label Description { get; init; }

    /// <summary>From common (0) to mythical (5): the colours and the word.</summary>
    public int Rarity
    {
        get => _rarity;
        set
        {
            if (_rarity == value) return;
            // Keeps the lookups below in range: 9 is stored as 5 and reads MYTHICAL.
            _rarity = Math.Clamp(value, 0, Words.Length - 1);
            Face.Sprite = Sprites[_rarity];
            RarityText.Text = Words[_rarity];
            RarityText.Colour = Glow.Colour = Halo.Colour = Kit.RarityColour(_rarity);
        }
    }

    public bool IsNew
    {
        get => _new?.Visible ?? false;
        set
        {
            // Built at the first true; a card that was never new carries no badge.
            if (value && _new is null)
            {
                _new = Face.Block("button-red", 170f, 88f, "New").At(Dock.TopRight, -58f, -6f);
                _new.Text("NEW", TextSize.Body).At(Dock.Center, 0f, 6f);
            }
            _new?.Visible = value;
        }
    }

    public void Show(int rarity, string icon, string name, string description, int stars = -1)
    {
        Rarity = rarity;
        Icon!.Sprite = icon;
        NameText.Text = name;
        Description.Text = description;
        // -1 hides the row, while 0 shows it with no star earned.
        Stars.Visible = stars >= 0;
        if (stars >= 0) Stars.Show(stars);
    }

    /// <summary>
    /// Ignores presses and the disabled state. A repaint before the first rarity would otherwise
    /// index with -1.
    /// </summary>
    protected override string FaceSprite(bool isDown) => Sprites[Math.Max(0, _rarity)];
}

public static partial class Kit
{
    /// <summary>435 x 880; three of them stand 467 apart.</summary>
    public static KitCard Card(this UiNode parent, string name, Action? tap = null)
    {
        var node = parent.Group(name, 435f, 880f);
        var glow = node.Child("Glow", new Picture { Sprite = "glow", Size = new Vector2(827f, 1333f), IsGlow = true, Alpha = 0.35f });
        var face = node.Block("card-common", 0f, 0f, "Face").Filling();
        var halo = face.Child("Halo", new Picture { Sprite = "glow", Size = new Vector2(440f), IsGlow = true, Alpha = 0.75f }).At(Dock.Top, 0f, -287f);
        var medal = face.Medal("unknown").At(Dock.Top, 0f, -287f);
        var card = node.Object.Add(new KitCard
        {
            Face = face, Glow = glow, Halo = halo, Medal = medal, Icon = medal.Inside<Picture>(),
            RarityText = face.Text("", 45f, most: 390f, name: "Rarity").At(Dock.Top, 0f, -82f),
            Stars = face.Stars(0).At(Dock.Top, 0f, -509f),
            NameText = face.Text("", TextSize.Name, most: 350f, name: "Name").At(Dock.Top, 0f, -621f),
            Description = face.Text("", TextSize.Body, wrapAt: 390f, name: "Description").At(Dock.Top, 0f, -748f),
        });
        card.Description.Size = new Vector2(390f, 180f);
        card.Description.FitsHeight = true;
        // Has to follow the initializer, since the setter writes to the label, the glow and the
        // halo.
        card.Rarity = 0;
        if (tap is not null) card.Clicked += tap;
        return card;
    }
}
