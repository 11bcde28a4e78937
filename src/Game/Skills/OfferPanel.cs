/*
 * Builds the whole screen of the upgrade offer in code: title, extra buttons, four kinds of cards
 * and the side sheets. Build makes the nodes first, hands them to a StatSelector and adds that to
 * the canvas; the selector runs the offer from there. Make builds the cards of one kind from
 * shared parts, and Stat, Skill, Arm and Element turn those parts, passed as a Face, into the card
 * component. Later siblings lie over earlier ones, so the order of creation matters.
 */
namespace Korvane.Game.Skills;

/// <summary>The upgrade offer over the stopped fight.</summary>
public static class OfferPanel
{
    /// <summary>Under the pause panel and over the run.</summary>
    private const int Order = -20;

    /// <summary>An offer can hold three of one kind, while as many of the last one still leave.</summary>
    private const int CardsOfAKind = 6;

    /// <summary>The two extras stand so far from the middle of a wide window.</summary>
    internal const float WideExtraX = 415f;

    public static void Build()
    {
        var canvas = Kit.Screen("Offer", Order);
        var panel = canvas.Group("OfferPanel").Filling();
        panel.Dim();
        var rays = panel.Icon("rays", 3000f, "Rays");
        rays.IsGlow = true;
        panel.Ribbon("LEVEL UP!", 1010f).At(Dock.Center, 0f, 750f).Wide(Dock.Top, 0f, -116f, zoom: 0.82f);
        panel.Text("Choose an upgrade", TextSize.Name, Kit.Soft).At(Dock.Center, 0f, 570f).Wide(Dock.Top, 0f, -270f);

        // The variable holds the inner group ClaimAll, while the docking belongs to the outer
        // ClaimAllPlace; what is done to reward leaves the outer place as it is.
        var reward = panel.Group("ClaimAllPlace", 1100f, 220f).At(Dock.Center, 0f, -880f).Wide(Dock.Bottom, WideExtraX, 155f).Group("ClaimAll", 1100f, 220f);
        var reroll = panel.Group("Rerolls", 700f, 200f).At(Dock.Center, 0f, -640f).Wide(Dock.Bottom, -WideExtraX, 155f);
        // Over the buttons, which they pass on their way up
        var cards = panel.Group("Cards", 1440f, 880f).Wide(Dock.Center, zoom: 1.32f);
        // Made after the buttons and cards, it lies over them and keeps taps from reaching them
        // while it is shown.
        var cover = panel.Group("Cover").Filling();
        cover.BlocksPointer = true;

        // The buttons must exist before the selector, which requires them, yet their taps call it.
        // The lambdas capture the variable and read it only when tapped, so it must be assigned
        // before the first tap.
        StatSelector selector = null!;
        KitButton Extra(UiNode parent, string name, string text, Look look, string icon, Action tap, float width) =>
            parent.MainButton(name, text, look, tap, icon, width);
        var claim = Extra(reward, "ClaimAllRewarded", "CLAIM ALL", Look.Reward, "ad", () => selector.PlayRewarded(), 700f);
        var weeklyClaim = Extra(reward, "ClaimAllWeekly", "CLAIM ALL", Look.Reward, "star", () => selector.WeeklyFreeReward(), 700f);
        var again = Extra(reroll, "Reroll", "REROLL", Look.Go, "ad", () => selector.PlayRerollRewarded(), 560f);
        var weeklyAgain = Extra(reroll, "RerollWeekly", "REROLL", Look.Go, "refresh", () => selector.PlayRerollWeekly(), 560f);
        // The claim counter hangs on the group that both claim buttons share, whereas each reroll
        // button carries a counter of its own and takes it along when hidden.
        selector = new StatSelector
        {
            animPanel = panel.Animated(startsHidden: true), coverObje = cover, rays = rays,
            statSelections = Make(cards, Stat), skillSelections = Make(cards, Skill),
            punchSelections = Make(cards, Arm), activeUpgradeSelections = Make(cards, Element),
            rewardObje = reward, rerollPlace = reroll, RewardedBtn = claim, WeeklyRewardedBtn = weeklyClaim,
            rewardedCounter = Left(reward, 390f), rewardedRerollButton = again, weeklyRerollButton = weeklyAgain,
            rerollLimitCounter = Left(again.Node, 300f), weeklyRerollLimitCounter = Left(weeklyAgain.Node, 300f),
        };
        OfferSheets.Build(panel, selector, places: 4);
        canvas.Object.Add(selector);
    }

    /// <summary>
    /// Returns the text inside the pill, not the pill, since the number is what the selector has to
    /// change.
    /// </summary>
    private static Label Left(UiNode parent, float x)
    {
        var pill = parent.Block("pill", 110f, 80f, "Left").At(Dock.Center, x);
        return pill.Text("", TextSize.Body, Kit.Gold);
    }

    private static T[] Make<T>(UiNode parent, Func<Face, T> make) where T : OfferCard
    {
        // Four kinds of six make 24 cards, built once here and used again for later offers.
        var cards = new T[CardsOfAKind];
        for (var i = 0; i < cards.Length; i++)
        {
            // Declared inside the loop so that each tap lambda captures its own card; one variable
            // outside would send every tap to the last card made. It stays null until make has run
            // below.
            T card = null!;
            var look = parent.Card("OfferCard", () => card.CompleteStat());
            // The plate is created after the description and would cover it, hence the move to the
            // last sibling below.
            var plate = look.Face.Block("plate", 391f, 276f, "Plate").At(Dock.Bottom, 0f, 168f);
            // The plate is light, so its text is dark and needs no outline.
            look.Description.Transform.SetAsLastSibling();
            Dark(look.Description);
            // Only a starting place: OfferCard.Show sets the height anew, 62 with a description
            // and 138 without.
            var values = Dark(plate.Text("", TextSize.Body, wrapAt: 370f, name: "Values")).At(Dock.Bottom, 0f, 62f).Sized(370f, 110f);
            values.FitsHeight = true;
            look.NameText.At(Dock.Top, 0f, -517f);
            var level = look.Face.Text("", TextSize.Small, Kit.Gold, name: "Level").At(Dock.Top, 0f, -463f);
            card = make(new Face(look, look.Node.Animated(), plate, level, values));
            look.Object.Add(card);
            cards[i] = card;
        }
        return cards;
    }

    /// <summary>
    /// Changes the label it is given and returns the same one, so that calls can be chained.
    /// </summary>
    private static Label Dark(Label text)
    {
        text.Colour = 0x2A1E4A;
        text.Outline = Colour.Clear;
        return text;
    }

    /// <summary>
    /// Carries what Make has built to the method that creates the component, because the card types
    /// have required members that must be set in an initializer.
    /// </summary>
    private sealed record Face(KitCard Card, Animator Animator, UiNode Plate, Label Level, Label Values);

    private static StatsSelection Stat(Face f) => new() { card = f.Card, anim = f.Animator, textLevel = f.Level, textValues = f.Values };
    private static PunchSelection Arm(Face f) => new() { card = f.Card, anim = f.Animator, textLevel = f.Level, textValues = f.Values };
    private static ActiveUpgradeSelection Element(Face f) => new() { card = f.Card, anim = f.Animator, textLevel = f.Level, textValues = f.Values };

    /// <summary>Damage, cooldown and count.</summary>
    private static readonly string[] NumberIcons = ["damage", "timer", "punch"];

    private static SkillsSelection Skill(Face f)
    {
        // Up to five lines above the plate
        f.Card.RarityText.At(Dock.Top, 0f, -75f);
        f.Card.Medal.At(Dock.Top, 0f, -276f).Zoom = 0.81f;
        f.Card.NameText.TextSize = 50f;
        var numbers = f.Card.Face.Group("Numbers", 370f, 110f).At(Dock.Bottom, 0f, 97f);
        // ToArray makes the nodes now and once; a lazy Select would build them again at each
        // enumeration. The centres fall at -122, 0 and 122, so three places 120 wide fit into the
        // group's 370.
        var texts = NumberIcons.Select((icon, i) =>
        {
            var place = numbers.Group(icon, 120f, 110f).At(Dock.Center, (i - 1) * 122f);
            place.Icon(icon, 62f).At(Dock.Top, 0f, -31f);
            return Dark(place.Text("", TextSize.Body, most: 118f)).At(Dock.Bottom, 0f, 24f);
        }).ToArray();
        return new SkillsSelection
        {
            card = f.Card, anim = f.Animator, textLevel = f.Level, textValues = f.Values, plate = f.Plate,
            numbers = numbers, numberTexts = texts,
            effectName = f.Card.Face.Text("", TextSize.Small, name: "Effect").At(Dock.Top, 0f, -126f),
        };
    }
}
