/*
 * Builds the window that shows one collectible and, for developers, a window that adds pieces.
 * BuildInfo lays out empty labels, stars and rows and gives them to a CollectibleInfoPanel, which
 * fills them when a collectible is shown. What depends on the rarity and on the number of special
 * effects is set by the decorate callback, so it must run for each collectible shown. StatRow,
 * Trait and Fitted are helpers that build single rows and labels.
 */
namespace Korvane.Game.Loot;

/// <summary>The window of one collectible.</summary>
public static class AlbumPopups
{
    /// <summary>
    /// The rows are built once, so an effect beyond the third has no row to appear in.
    /// </summary>
    private const int MostTraits = 3;
    /// <summary>
    /// The pitch is the row height and a gap of 14; a change to TraitHeight has to be carried into
    /// TraitPitch.
    /// </summary>
    private const float HeightWithoutTraits = 1290f, TraitHeight = 104f, TraitPitch = 118f;

    /// <param name="above">In front of the window, for the celebrations.</param>
    public static CollectibleInfoPanel BuildInfo(UiNode canvas, UiNode above)
    {
        var window = canvas.Window("CollectibleInfo", "", 1240f, HeightWithoutTraits);
        var body = window.Body;
        body.Sprite = "card-plain";
        var shade = body.Block("shade-bottom", 0f, 0f, "Shade").Filling();
        (shade.Colour, shade.Alpha) = (Kit.Outline, 0.45f);
        // The shade must be the first child, or it would darken whatever the body already holds.
        shade.Transform.SetAsFirstSibling();

        // Created before the picture at the same place, so the light lies behind it.
        var halo = body.Glow("Halo", 590f, 590f, strength: 0.7f).At(Dock.Top, -340f, -430f);
        var icon = body.Icon("", 420f, "Picture").At(Dock.Top, -340f, -430f);
        icon.Animated().SetBool("breath", true);
        var rarity = body.Text("", TextSize.Name, most: 600f, name: "Rarity").At(Dock.Top, 250f, -210f);
        var set = body.Block("pill", 600f, 92f, "Set").At(Dock.Top, 250f, -310f);
        set.Icon("album", 78f).At(Dock.Left, 40f);
        var text = body.Text("", TextSize.Body, wrapAt: 600f, name: "Description").At(Dock.Top, 250f, -450f).Sized(600f, 160f);
        text.FitsHeight = true;
        var pieces = body.Block("pill", 420f, 92f, "Pieces").At(Dock.Top, 250f, -590f);
        pieces.Icon("CollectiblePiece", 86f).At(Dock.Left, 36f);

        var stars = AlbumCards.Stars(body, 104f, 100f).At(Dock.Top, 0f, -720f);
        var level = body.Text("", TextSize.Small, Kit.Soft, name: "Level").At(Dock.Top, 0f, -798f);
        var stat = StatRow(body, out var now, out var next, out var nextHolder);
        var traits = body.Group("Traits", 1120f, 0f).At(Dock.Top, 0f, -1010f).Column(TraitPitch - TraitHeight, fits: true);
        // Pivoted at its top edge, so the column grows downwards from under the stat row as rows
        // are added.
        traits.Pivot = new Vector2(0.5f, 1f);
        CollectibleInfoPanel.SpecialEffectWriter[] rows = [.. Enumerable.Range(0, MostTraits).Select(_ => Trait(traits))];

        // Docked to the bottom, so it moves down with the edge when decorate makes the body
        // taller, while the parts docked to the top stay.
        var foot = body.Group("StarUp", 1120f, 190f).At(Dock.Bottom, 0f, 170f);
        foot.Balance(CurrencyTypes.CollectibleCurrency, 300f).At(Dock.Left, 170f);
        var button = foot.MainButton("Buy", "STAR UP", Look.Go, width: 720f, height: 190f).At(Dock.Right, -370f);
        // The caption moves to the top of the button to leave the middle for the price.
        button.Caption!.At(Dock.Top, 0f, -58f);
        var price = button.Face.Group("Price", 0f, 70f).At(Dock.Center, 0f, -30f).Row(10f, fits: true);
        price.Icon("CollectibleCurrency", 66f);
        var amount = Fitted(price);
        // Plus sign, icon and number sit in a group of their own, so the panel can hide the shard
        // price as a whole and the row closes up.
        var shards = price.Group("Pieces", 0f, 70f).Row(10f, fits: true);
        shards.Icon("plus", 40f);
        var shard = shards.Icon("", 70f);

        // The two particle effects are built under above instead of the window, so they play in
        // front of it.
        return window.Object.Add(new CollectibleInfoPanel
        {
            panelObject = window, icon = icon, nameText = window.Title, rarityText = rarity, descriptionText = text, levelText = level,
            setBadge = set, setText = set.Text("", TextSize.Small, most: 460f).At(Dock.Center, 32f), piecesHolder = pieces,
            pieceCounterText = pieces.Text("", TextSize.Body, most: 300f).At(Dock.Center, 30f),
            stars = stars.Earned, statWriter = stat, currentStatValueText = now,
            nextStatValueText = next, nextStatHolder = nextHolder, specialEffectWriters = rows,
            BtnStar = foot, starUpButton = button, starUpPriceText = amount, shardHolder = shards, shardIcon = shard, starUpShardText = Fitted(shards),
            starUpParticle = above.Flash(620f), confettieParticle = above.Confetti(),
            decorate = shown =>
            {
                var light = Kit.RarityColour((int)shown.rarity);
                // A quarter of the way to the outline colour, which keeps the ground darker than
                // the cards of the same rarity.
                body.Colour = Colour.Lerp(Kit.CardGround((int)shown.rarity), Kit.Outline, 0.25f);
                halo.Colour = rarity.Colour = light;
                // Only the height changes. Two effects give 1290 + 2 × 118 = 1526; five count as
                // three and give 1644.
                body.Size = body.Size with { Y = HeightWithoutTraits + Math.Min(MostTraits, shown.specialEffects.Count) * TraitPitch };
            },
        });
    }

    /// <summary>
    /// The node takes the size of its text, which the fitting rows need to place the neighbours
    /// when a number gets longer.
    /// </summary>
    private static Label Fitted(UiNode row)
    {
        var text = row.Text("", TextSize.Body);
        text.FitsNode = true;
        return text;
    }

    /// <summary>
    /// Arrow, star and value of the next step all hang from next, so they can be hidden together
    /// when there is no next step.
    /// </summary>
    private static CollectibleInfoPanel.StatWriter StatRow(UiNode body, out Label star, out Label nextStar, out UiNode next)
    {
        var row = body.Block("inset", 1120f, 140f, "Stat").At(Dock.Top, 0f, -906f);
        var name = row.Text("", TextSize.Body, Kit.Soft, most: 320f, name: "Name").At(Dock.Left, 306f);
        name.Alignment = Label.Align.Left;
        star = Star(row, 546f);
        var now = row.Text("", TextSize.Name, most: 170f, name: "Now").At(Dock.Left, 672f);
        next = row.Group("Next", 340f, 140f).At(Dock.Right, -170f);
        next.Icon("right", 54f).At(Dock.Left, 14f);
        nextStar = Star(next, 90f);
        var then = next.Text("", TextSize.Name, Kit.Green, most: 170f, name: "Then").At(Dock.Left, 215f);
        return new CollectibleInfoPanel.StatWriter(row.Icon("", 100f).At(Dock.Left, 76f), name, now, then);

        // Returns the label on the star, not the star itself: the caller writes the number.
        static Label Star(UiNode parent, float x) => parent.Icon("star", 108f, "Star").At(Dock.Left, x, 2f).Text("", TextSize.Body).At(Dock.Center, 0f, -3f);
    }

    /// <summary>
    /// The lock and the check share one place, as in the set's bonus rows, and the writer gets both
    /// along with the row's animator.
    /// </summary>
    private static CollectibleInfoPanel.SpecialEffectWriter Trait(UiNode parent)
    {
        var row = parent.Block("inset", 1120f, TraitHeight, "Trait");
        var text = row.Text("", TextSize.Body, most: 800f).At(Dock.Center, 70f);
        text.Alignment = Label.Align.Left;
        var star = row.Icon("star", 100f, "Star").At(Dock.Left, 150f, 2f).Text("", TextSize.Body).At(Dock.Center, 0f, -3f);
        return new CollectibleInfoPanel.SpecialEffectWriter(row, row.Icon("lock", 60f, "Lock").At(Dock.Left, 60f),
            row.Icon("check", 60f, "Open").At(Dock.Left, 60f), star, text, row.Animated());
    }

    /// <summary>For developers.</summary>
    public static KitWindow BuildTester(UiNode canvas, CollectiblesSO catalogue)
    {
        var window = canvas.Window("CollectibleTester", "PIECES", 1200f, 1000f);
        var info = window.Body.Text("", TextSize.Small, most: 1100f, name: "Info").At(Dock.Top, 0f, -340f);
        // The add button is handed over without an action of its own, while the three buttons
        // below call the tester directly.
        var tester = new CollectibleDebugTester
        {
            collectibleDropdown = window.Body.Dropdown("Collectible", 900f).At(Dock.Top, 0f, -220f), infoText = info,
            amountInput = window.Body.Field("Amount", "Amount", 420f).At(Dock.Top, -240f, -470f),
            addPiecesButton = window.Body.MainButton("Add", "ADD", Look.Go, width: 420f, height: 140f).At(Dock.Top, 240f, -470f),
        };
        window.Body.MainButton("One", "+1", Look.Neutral, tester.AddOnePiece, width: 300f, height: 140f).At(Dock.Top, -330f, -700f);
        window.Body.MainButton("Ten", "+10", Look.Neutral, tester.AddTenPieces, width: 300f, height: 140f).At(Dock.Top, 0f, -700f);
        window.Body.MainButton("Next", "NEXT STAR", Look.Neutral, tester.AddRequiredPiecesForNextLevel, width: 320f, height: 140f).At(Dock.Top, 335f, -700f);
        // The catalogue is given only once the tester is attached and its dropdown and label
        // exist. The window is returned unopened; the caller decides what opens it.
        window.Object.Add(tester).SetCollectiblesSO(catalogue);
        return window;
    }
}
