/*
 * Builds the panels that celebrate a prize and hands their parts to TalentEarnedPanelHandler.
 * Build makes one screen with a shield and a stage, and RankUp, Prize, RingUp and Power each put a
 * panel on the stage and return an object with its labels, animators and confetti. The first three
 * also give their parts to InTurn, which adds a PartsInTurn. That component watches the panel's
 * animation and brings the parts in one by one when it opens.
 */
namespace Korvane.Game.Meta;

/// <summary>The panels of a rank advance, of prizes and of the ring's next tier. They come over everything else of the menu.</summary>
public static class LeaguePanels
{
    /// <summary>
    /// Higher than the 12 and 13 of the canvases in LeagueScreen.
    /// </summary>
    private const int Order = 30;
    /// <summary>
    /// Heights in the three large panels count from here, so a change moves them together. The
    /// places for wide windows have their own numbers and don't follow.
    /// </summary>
    private const float Middle = MenuPages.PrizeMiddle;

    public static void Build()
    {
        var canvas = Kit.Screen("LeaguePrizes", Order);
        // Made before the stage, so it lies behind the panels and keeps the pointer from what is
        // below.
        var shield = canvas.Child("Shield", new UiNode { BlocksPointer = true, CoversWindow = true }).Filling();
        var stage = canvas.Group("Stage").Filling();
        // The panels are built in the order written here, which puts the power banner last on the
        // stage, over the others.
        canvas.Object.Add(new TalentEarnedPanelHandler
        {
            shield = shield, stage = stage, leaguePrize = RankUp(stage), otherPrize = Prize(stage), ringUp = RingUp(stage), powerEarned = Power(stage),
        });
    }

    private static TalenLeagueCompletePrize RankUp(UiNode canvas)
    {
        var (panel, animator) = MenuPages.Prize(canvas, "RankUp", Kit.Gold);
        var crown = panel.Icon("crown", 330f, "Crown").At(Dock.Center, 0f, Middle + 800f).Wide(MenuPages.WidePrize, 0f, 190f, 560f, 560f);
        var title = panel.Ribbon("RANK UP!", 1160f).At(Dock.Center, 0f, Middle + 560f).Wide(MenuPages.WidePrize, 0f, -240f);
        var names = panel.Block("panel", 1240f, 230f, "Names").At(Dock.Center, 0f, Middle + 290f).Wide(MenuPages.WideAbout, 0f, 310f);
        var from = names.Text("", TextSize.Name, Kit.Soft, most: 470f, name: "From").At(Dock.Left, 280f);
        names.Icon("right", 100f).At(Dock.Center);
        var to = names.Text("", TextSize.Heading, Kit.Gold, most: 500f, name: "To").At(Dock.Right, -290f);
        var prize = new TalenLeagueCompletePrize { animPanel = animator, leagueName1 = from, leagueName2 = to };
        // The row nodes are gathered for InTurn, while the labels go straight into the prize. The
        // last argument is the row's place, counted from the top.
        UiNode[] rows = new UiNode[3];
        (rows[0], prize.attackStatValue1, prize.attackStatValue2, prize.attackStatIncValue) = Row(panel, "damage", "Damage", 0);
        (rows[1], prize.hpStatValue1, prize.hpStatValue2, prize.hpStatIncValue) = Row(panel, "maxhp", "Health", 1);
        (rows[2], prize.defStatValue1, prize.defStatValue2, prize.defStatIncValue) = Row(panel, "shield", "Defence", 2);
        prize.confettie = panel.Confetti(90).At(Dock.Center, 0f, Middle + 100f);
        // The order of the arguments is the order in which the parts appear.
        InTurn(animator, crown, title, names, rows[0], rows[1], rows[2]);
        return prize;
    }

    private static (UiNode, Label, Label, Label) Row(UiNode panel, string icon, string name, int index)
    {
        // Rows are 168 high and 186 apart, which leaves a gap of 18; in a wide window they are 192
        // apart, with a gap of 24. Offsets from Middle are 70, -116 and -302.
        var row = panel.Block("panel", 1240f, 168f, name).At(Dock.Center, 0f, Middle + 70f - index * 186f).Wide(MenuPages.WideAbout, 0f, 84f - index * 192f);
        row.Icon(icon, 124f).At(Dock.Left, 110f);
        var from = row.Text("", TextSize.Name, Kit.Soft, most: 250f, name: "Before").At(Dock.Left, 350f);
        row.Icon("right", 64f).At(Dock.Left, 525f);
        var to = row.Text("", TextSize.Heading, most: 270f, name: "After").At(Dock.Left, 710f);
        var gain = row.Block("pill", 290f, 104f, "GainPill").At(Dock.Right, -180f).Text("", TextSize.Name, Kit.Green, most: 260f, name: "Gain");
        // RankUp takes these apart by position. Three of them are Labels, so the compiler would
        // not notice if two were swapped.
        return (row, from, to, gain);
    }

    private static TalentEarnedReward Prize(UiNode canvas)
    {
        var (panel, animator) = MenuPages.Prize(canvas, "LeaguePrize", Kit.Violet);
        // The ribbon is the node that comes in turn; the text is written to the label inside it.
        var title = panel.Ribbon("", 1160f).At(Dock.Center, 0f, Middle + 600f).Wide(MenuPages.WideAbout, 0f, 250f);
        // All pictures share this holder, so InTurn needs only one part, whichever prize is shown.
        var place = panel.Group("Medal", 620f, 620f).At(Dock.Center, 0f, Middle + 130f).Wide(MenuPages.WidePrize, zoom: 1.3f);
        var text = panel.Block("panel", 1180f, 330f, "About").At(Dock.Center, 0f, Middle - 430f).Wide(MenuPages.WideAbout, 0f, -90f);
        var reward = new TalentEarnedReward
        {
            animPanel = animator, title = title.Inside<Label>(),
            description = text.Text("", TextSize.Name, wrapAt: 1060f, name: "PrizeText").Sized(1060f, 270f),
        };
        reward.description.FitsHeight = true;
        // Each type in PrizeIcons gets a picture of its own, stacked in one place and hidden until
        // its prize comes. A type missing from that table has no slot here.
        foreach (var (type, icon) in LeagueScreen.PrizeIcons)
        {
            var picture = place.Medal(icon, 600f);
            picture.Visible = false;
            // A skill is one; only what can be counted shows a number.
            var amount = type is PrizeTalentType.gold ? picture.Block("pill", 380f, 120f, "Amount").At(Dock.Bottom, 0f, 20f)
                .Text("", TextSize.Heading, Kit.Gold, most: 330f) : null;
            reward.allTalentPrizes!.Add(new TalentPrizeSlot { type = type, talentPrizeObje = picture, talentText = amount });
        }
        reward.confettie = panel.Confetti(90).At(Dock.Center, 0f, Middle + 100f);
        InTurn(animator, place, title, text);
        return reward;
    }

    private static TraitRing RingUp(UiNode canvas)
    {
        var (panel, animator) = MenuPages.Prize(canvas, "RingUp", Kit.Blue);
        var title = panel.Ribbon("NEW RING!", 1160f).At(Dock.Center, 0f, Middle + 600f).Wide(MenuPages.WideAbout, 0f, 220f);
        // above the sign of the new power
        var ring = panel.Medal("ring", 640f).At(Dock.Center, 0f, Middle + 130f).Wide(MenuPages.WidePrize, 0f, 110f, zoom: 1.25f);
        ring.Visible = false;
        var text = panel.Block("panel", 1180f, 230f, "About").At(Dock.Center, 0f, Middle - 400f).Wide(MenuPages.WideAbout, 0f, -70f);
        // RingPrize sits on the ring's own object, the one that TraitRing hands out as
        // ringPrizeObje, and is reached from there.
        ring.Object.Add(new RingPrize
        {
            icon = ring.Inside<Picture>(), title = title.Inside<Label>(),
            nameText = text.Text("", TextSize.Heading, Kit.Gold, most: 1060f, name: "RingName").At(Dock.Top, 0f, -74f),
            traitText = text.Text("", TextSize.Body, most: 1060f, name: "Trait").At(Dock.Bottom, 0f, 72f),
        });
        InTurn(animator, ring, title, text);
        return new TraitRing { animPanel = animator, confettie = panel.Confetti(90).At(Dock.Center, 0f, Middle + 100f), ringPrizeObje = ring.Object };
    }

    private static TotalPower Power(UiNode canvas)
    {
        var banner = canvas.Block("panel", 760f, 220f, "PowerEarned").At(Dock.Center, 0f, 500f);
        banner.Text("POWER", TextSize.Body, Kit.Soft).At(Dock.Top, 0f, -50f);
        var text = banner.Text("0", TextSize.Title, Kit.Gold, most: 680f, name: "PowerText").At(Dock.Center, 0f, -24f);
        // There are two animators: one for the banner as a whole, which starts hidden, and one for
        // the number alone.
        return new TotalPower { animPanel = banner.Animated(startsHidden: true), animPower = text.Animated(), textPower = text };
    }

    /// <summary>The parts follow the panel one by one, and hide again with it.</summary>
    private static void InTurn(Animator panel, params UiNode[] parts) => panel.Object.Add(new PartsInTurn { panel = panel, parts = parts });
}

/// <summary>Brings the parts of a panel one after another each time it opens.</summary>
internal sealed class PartsInTurn : Component
{
    public required Animator panel;
    public required UiNode[] parts;

    /// <summary>
    /// The answer of the last frame. It makes the opening count once, not in every frame that the
    /// panel stays open.
    /// </summary>
    private bool _isOpen;

    protected override void Update()
    {
        // Opening starts with the pop animation and lasts through any other one until the done
        // animation. Pop, another, done, another gives true, true, false, false: the last stays
        // false because only a pop can open the panel again.
        var isOpen = panel.Playing == AnimatorHashHolder.PopHash || _isOpen && panel.Playing != AnimatorHashHolder.DoneHash;
        if (isOpen == _isOpen) return;
        _isOpen = isOpen;
        if (isOpen) Kit.ComeInTurn(parts);
    }
}
