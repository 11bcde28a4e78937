/*
 * Builds the purchase card from nodes and hands its parts to a new SloteHandler, which is returned
 * to the caller. The medal with icon and count stands on the left, the texts on the right, and the
 * button, the owned mark and the hint about missing slots share the bottom. Name, description,
 * effect, count and price start empty here.
 */
namespace Korvane.Game.Meta;

/// <summary>The card beside a tapped slot of the talent tree.</summary>
public static class TalentPurchaseWindow
{
    /// <summary>
    /// TextLeft is the middle of the text column: 690 with a width of 620 spans 380 to 1000, inside
    /// the card's 1040. Measured from its left edge the column would end at 1310.
    /// </summary>
    private const float Width = 1040f, Height = 640f, TextLeft = 690f, TextWidth = 620f;

    /// <summary>The light behind the icon: a stat, the quests, a skill.</summary>
    private static readonly uint[] ClassColours = [Kit.Blue, Kit.Gold, Kit.Violet];

    /// <param name="canvas">Covers the tree and lies below the balances and the tabs.</param>
    public static SloteHandler Build(UiNode canvas)
    {
        var frame = canvas.Block("panel", Width, Height, "TalentPurchase");
        frame.BlocksPointer = true;
        var medal = frame.Group("Medal", 300f, 300f).At(Dock.TopLeft, 190f, -220f);
        // Same order as ClassColours, so index 1 of iconBGs is the gold light of the quests. All
        // lie in one place behind the icon.
        UiNode[] classes = [.. ClassColours.Select(colour => medal.Glow("Class", 460f, 460f, colour, 0.9f))];
        var icon = medal.Medal("unknown", 280f).Inside<Picture>();
        var count = medal.Text("", TextSize.Name, Kit.Gold, most: 200f, name: "Count").At(Dock.Bottom, 0f, -8f);

        var name = Line("", TextSize.Heading, Kit.White, "Name", -82f);
        var description = frame.Text("", TextSize.Body, Kit.Soft, wrapAt: TextWidth, name: "Description")
            .At(Dock.TopLeft, TextLeft, -205f).Sized(TextWidth, 170f);
        description.Alignment = Label.Align.Left;
        description.FitsHeight = true;
        var effect = Line("", TextSize.Heading, Kit.Green, "Effect", -340f);

        var button = frame.MainButton("BuyTalent", "BUY", Look.Go, width: 620f, height: 170f).At(Dock.Bottom, 0f, 130f);
        button.Caption!.At(Dock.Left, 190f, 8f).Sized(250f, 90f);
        var price = button.Face.Group("Price", 0f, 100f).At(Dock.Right, -175f, 8f).Row(10f, fits: true);
        price.Icon(nameof(CurrencyTypes.Gem), 92f);
        var priceText = price.Text("", TextSize.Heading, name: "PriceText");
        priceText.FitsNode = true;

        // Stands in the same place as the button and the hint about missing slots; two of them
        // visible at once would overlap.
        var owned = frame.Group("Owned", 0f, 120f).At(Dock.Bottom, 0f, 130f).Row(18f, fits: true);
        owned.Icon("check", 100f);
        owned.Text("OWNED", TextSize.Heading, Kit.Green).FitsNode = true;

        // Beside the page, not on it: the prices are asked for on every tab.
        return new SceneObject("TalentPurchases").Add(new SloteHandler
        {
            frame = frame, anim = frame.Animated(startsHidden: true), purchaseButton = button, purchasedText = owned, icon = icon, iconBGs = classes,
            shineObje = ShineOf(medal), buttonPrice = priceText, nameText = name, descriptionText = description, effectText = effect, levelText = count,
            missingText = frame.Text("First fill the slots that lead here", TextSize.Body, Kit.Soft, most: Width - 100f, name: "Missing")
                .At(Dock.Bottom, 0f, 130f),
        });

        Label Line(string text, float size, uint colour, string label, float y)
        {
            var line = frame.Text(text, size, colour, most: TextWidth, name: label).At(Dock.TopLeft, TextLeft, y);
            line.Alignment = Label.Align.Left;
            return line;
        }
    }

    private static Picture ShineOf(UiNode medal)
    {
        var rays = medal.Rays(620f);
        // The rays are added after the glows, the icon and the count, so they must move to the
        // front of the child order to be drawn behind them.
        rays.Transform.SetAsFirstSibling();
        return rays;
    }
}
