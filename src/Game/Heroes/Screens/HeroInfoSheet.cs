/*
 * Builds the sheet of a HeroInfoPanel: the tab bar, a page for each tab and the view on each page.
 * Build makes the panel object first, since buttons and views need its methods, then the tabs,
 * then the views on the tabs' pages, and adds the panel to the scene at the end. LevelUp, Ascend
 * and Skill each fill one page from shared pieces: Across for a line of full width, Stats and Step
 * for now and next, StarRow for what a star unlocks. Lines are placed by their distance from the
 * top of the page, so a changed height means moving what follows.
 */
namespace Korvane.Game.Heroes;

/// <summary>The sheet with a hero's five tabs: over the roster in an upright window, beside it in a wide one.</summary>
public static class HeroInfoSheet
{
    /// <summary>
    /// Row is the height of a line on the skill pages, and the other distances are made from it;
    /// StatPitch is the step between the stats of the level page, which has more room.
    /// </summary>
    private const float Row = 92f, StatPitch = 122f;

    public static HeroInfoPanel Build(UiNode place, HeroDatabaseSO database)
    {
        var sheet = place.Block("panel", 0f, 0f, "HeroInfo").Filling();
        sheet.BlocksPointer = true;
        // The panel's Show and Hide switch this drawer through panelRoot, and it starts switched
        // off.
        var drawer = sheet.Drawer();
        drawer.SetActive(false);
        // Needs a hero with basicInfo. The skills follow the stars and the damage of the record
        // that is passed, so they differ from the designed ones as the hero grows.
        var panel = new HeroInfoPanel { heroDatabase = database, panelRoot = drawer,
            skillsNow = (hero, progress) => HeroTable.SkillsOf(hero.basicInfo!.heroID, progress?.currentStar ?? 0,
                HeroProgressionMath.GetStatValue(database, hero, HeroStatIds.Damage, progress)) };
        var unfolding = sheet.Animated();
        sheet.Shaped(n =>
        {
            // Without an animator the panel's Play does nothing, so Show and Hide move nothing in
            // a wide window. The function sets it for either shape, so a window that changes gets
            // its animation back.
            panel.animPanel = n.IsWide ? null : unfolding; // always open there
            unfolding.Rebind(); // it may just be closing
        });
        // Five tabs of 170 with four gaps of 14 take 906 of the 940.
        var bar = sheet.Group("Tabs", 940f, 160f).At(Dock.Top, 0f, -104f).Row(14f);
        (HeroInfoTab Tab, string Icon, string Name)[] tabs = [(HeroInfoTab.LevelUp, "upgrade", "Level"), (HeroInfoTab.Ascend, "star", "Stars"),
            (HeroInfoTab.AutoAttack, "skill-blade", "Attack"), (HeroInfoTab.ActiveSkill, "skill-chain", "Skill"),
            (HeroInfoTab.PassiveSkill, "skill-guard", "Help")];
        // The order of this list is also the order of panel.tabs, which the lines after the loop
        // read by index.
        foreach (var (tab, icon, name) in tabs)
        {
            var button = bar.Group(name, 170f, 150f);
            button.Block("button-purple", 0f, 0f, "Face").Filling();
            // Lies over the purple face and under the icon and the name, so showing or hiding it
            // is enough to recolour the button.
            var chosen = button.Block("button-gold", 0f, 0f, "Chosen").Filling();
            button.Icon(icon, 92f).At(Dock.Center, 0f, 18f);
            button.Text(name, TextSize.Small, most: 160f).At(Dock.Bottom, 0f, 28f);
            panel.tabs.Add(new()
            {
                tab = tab, button = button.Object.Add<Button>(), animator = chosen.Animated(), chosenObject = chosen,
                contentRoot = Page(sheet, name),
            });
        }
        // The numbers 0 to 4 must match the order of the tabs above, or a view would land on
        // another tab's page.
        panel.levelUpView = LevelUp(panel.tabs[0].contentRoot!, panel);
        panel.ascendView = Ascend(panel.tabs[1].contentRoot!, panel);
        panel.autoAttackView = Skill(panel.tabs[2].contentRoot!, deals: true);
        panel.activeSkillView = Skill(panel.tabs[3].contentRoot!, deals: true);
        panel.passiveSkillView = Skill(panel.tabs[4].contentRoot!, deals: false);
        sheet.IconButton("Close", "close", look: Look.Alarm, tap: panel.Hide, size: 110f).At(Dock.TopRight, -50f, -40f).OnlyWide(false);
        // Comes last because OnCreate subscribes to the tabs it finds in the list.
        return sheet.Object.Add(panel);
    }

    /// <summary>What lies below the tabs, as wide as the sheet.</summary>
    private static UiNode Page(UiNode sheet, string name)
    {
        var page = sheet.Group(name + "Page").Filling();
        // On a node that fills its parent this is a difference: 70 narrower and 230 lower than the
        // sheet. Moved down by 95, the page begins 115 + 95 = 210 below the top, clear of the
        // tabs, and ends 115 - 95 = 20 above the bottom.
        page.Size = new Vector2(-70f, -230f);
        page.Position = new Vector2(0f, -95f);
        return page;
    }

    /// <summary>As wide as the page. The high sheet of a wide window gives everything more air.</summary>
    private static T Across<T>(T node, float fromTop, float height) where T : UiNode => node.Shaped(n =>
    {
        // Distance and height grow by the same factor, so lines that don't overlap in an upright
        // window don't in a wide one. A line at 260 with height 110 comes to 338 and 143.
        var air = n.IsWide ? 1.3f : 1f;
        (n.AnchorMin, n.AnchorMax, n.Position, n.Size) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0f, -fromTop * air), new Vector2(0f, height * air));
    });

    private static HeroStatRows Stats(UiNode page, float from, float pitch)
    {
        HeroStatComparisonRow Stat(int row, string icon, string name)
        {
            // Leaves 12 between the lines. From 260 with a pitch of 122 the three stand at 260,
            // 382 and 504, each 110 high.
            var line = Across(page.Block("inset", 0f, 0f, name), from + pitch * row, pitch - 12f);
            line.Icon(icon, 76f).At(Dock.Left, 64f);
            Left(line.Text(name, TextSize.Body, Kit.Soft, most: 260f).At(Dock.Left, 250f));
            var now = line.Text("", TextSize.Body, most: 190f, name: "Now").At(Dock.Right, -410f);
            line.Icon("right", 52f).At(Dock.Right, -280f);
            return new(now, line.Text("", TextSize.Body, Kit.Green, most: 200f, name: "Next").At(Dock.Right, -130f));
        }
        // The rows are passed by position: health, damage, defence.
        return new(Stat(0, "maxhp", "Health"), Stat(1, "damage", "Damage"), Stat(2, "Defence", "Defence"));
    }

    private static Label Left(Label label)
    {
        label.Alignment = Label.Align.Left;
        return label;
    }

    private static (Label Now, Label Next) Step(UiNode page, float from, float size)
    {
        var line = Across(page.Group("Step"), from, 120f);
        line.Icon("right", 84f).At(Dock.Center);
        return (line.Text("", size, most: 400f, name: "Now").At(Dock.Center, -250f),
            line.Text("", size, Kit.Gold, most: 400f, name: "Next").At(Dock.Center, 250f));
    }

    private static HeroLevelUpView LevelUp(UiNode page, HeroInfoPanel panel)
    {
        var (now, next) = Step(page, 90f, TextSize.Title * 0.8f);
        var rows = Stats(page, 260f, StatPitch);
        var button = page.HoldButton("LevelUp", "LEVEL UP", Look.Go, panel.LevelUp, 760f, 200f).At(Dock.Bottom, 0f, 130f);
        button.Caption!.At(Dock.Center, 0f, 42f);
        var price = button.Face.Group("Price", 0f, 70f).At(Dock.Center, 0f, -34f).Row(10f, fits: true);
        price.Icon(nameof(CurrencyTypes.HeroExpToken), 70f);
        var cost = price.Text("", TextSize.Body, name: "Cost");
        cost.FitsNode = true;
        // Covers exactly the place of the button. Its tap calls the same LevelUp, so a refused
        // player still gets the toast with the reason from the panel's Raise.
        var refusal = page.Group("WhyNot", 760f, 200f).At(Dock.Bottom, 0f, 130f);
        refusal.Object.Add<Button>().Clicked += panel.LevelUp;
        return page.Object.Add(new HeroLevelUpView
        {
            currentLevelText = now, nextLevelText = next, rows = rows, levelUpButton = button,
            levelUpCostText = cost, refusal = refusal,
        });
    }

    private static HeroAscendView Ascend(UiNode page, HeroInfoPanel panel)
    {
        const float trait = 62f;
        // Same stars as on the card, at twice the size: the step is 92 * 1.04 = 95.68.
        var stars = HeroCards.Stars(Across(page.Group("Stars"), 50f, 90f), 92f);
        var (now, next) = Step(page, 130f, TextSize.Name);
        // The icon beside the present tier isn't kept, while the one beside the next tier goes to
        // the view, which can then change it.
        Star(now);
        var rows = Stats(page, 225f, Row + 8f);
        // Five lines at 505, 567, 629, 691 and 753, each 56 high. They begin below the last stat,
        // which stands at 425 and is 88 high.
        HeroGlobalTraitRow[] traits = [.. Enumerable.Range(0, 5).Select(i => StarRow(page, 505f + i * trait, trait - 6f, new HeroGlobalTraitRow()))];
        var button = page.MainButton("Ascend", "ASCEND", Look.Reward, panel.Ascend, width: 760f, height: 180f).At(Dock.Bottom, 0f, 106f);
        button.Caption!.At(Dock.Center, 0f, 36f);
        var price = button.Face.Group("Price", 0f, 70f).At(Dock.Center, 0f, -34f).Row(10f, fits: true);
        price.Icon("hero-shard", 66f);
        var cost = price.Text("", TextSize.Body, name: "Cost");
        cost.FitsNode = true;
        return page.Object.Add(new HeroAscendView
        {
            currentStarTierText = now, nextStarTierText = next, nextStarIcon = Star(next), stars = stars, rows = rows,
            globalTraitRowSlots = traits, ascendButton = button, requiredHeroShardsText = cost,
        });

        // In the gap that the text leaves for it
        static UiNode Star(Label text) => text.Icon("star", 52f).At(Dock.Center, -40f);
    }

    /// <summary>
    /// Fills the row it is given and returns it, so the caller chooses the type: global traits and
    /// skill stars share this layout.
    /// </summary>
    private static T StarRow<T>(UiNode page, float from, float height, T row) where T : HeroStarRow
    {
        var line = Across(page.Block("inset", 0f, 0f, "StarRow"), from, height);
        // The letters shrink with a low line: at height 56 they are at most 39.2, at height 84 at
        // most 58.8.
        row.requiredStarText = line.Text("", Math.Min(TextSize.Body, height * 0.7f), most: 50f, name: "Star").At(Dock.Left, 44f);
        line.Icon("star", height * 0.76f).At(Dock.Left, 92f);
        row.descriptionText = Left(line.Text("", Math.Min(TextSize.Body, height * 0.66f), most: 700f, name: "Description").At(Dock.Left, 500f));
        (row.lockColor, row.unlockColor) = (Kit.Locked, Kit.White);
        // The check and the lock share one place at the right, so just one of them should be
        // visible at a time.
        row.unlockedObject = line.Icon("check", height * 0.74f, "Open").At(Dock.Right, -60f);
        row.lockedObject = line.Icon("lock", height * 0.66f, "Locked").At(Dock.Right, -60f);
        return line.Object.Add(row);
    }

    private static HeroSkillView Skill(UiNode page, bool deals)
    {
        // The page without damage has two facts fewer and gives 140 of that room to the
        // description.
        var more = deals ? 0f : 140f; // says what it does, too
        // Moves down by half of what it grows, so its upper edge stays: 120 - 230 / 2 and 190 -
        // 370 / 2 are both 5.
        var head = Across(page.Group("Head"), 120f + more * 0.5f, 230f + more);
        var icon = head.Medal("", 220f).At(Dock.Left, 130f);
        var view = new HeroSkillView
        {
            skillIconImage = icon.Inside<Picture>(),
            skillNameText = Left(head.Text("", TextSize.Heading, Kit.Gold, most: 640f, name: "Name").At(Dock.Left, 590f, 66f + more * 0.5f)),
            descriptionText = Left(head.Text("", TextSize.Body, wrapAt: 660f, name: "Description").At(Dock.Left, 600f, -44f)),
        };
        view.descriptionText.Size = new Vector2(660f, 130f + more);
        view.descriptionText.FitsHeight = true; // its name stands above
        Label Fact(int row, string sign, string name)
        {
            // Steps of 102: with damage the facts stand at 300, 402 and 504, without it the single
            // one at 440.
            var line = Across(page.Block("inset", 0f, 0f, name), 300f + more + row * (Row + 10f), Row);
            line.Icon(sign, 70f).At(Dock.Left, 64f);
            Left(line.Text(name, TextSize.Body, Kit.Soft, most: 360f).At(Dock.Left, 300f));
            var text = line.Text("", TextSize.Body, most: 440f, name: "Value").At(Dock.Right, -250f);
            text.Alignment = Label.Align.Right;
            return text;
        }
        view.cooldownText = Fact(0, "timer", "Every");
        // The help page leaves these two texts unset, so the view has to manage without them.
        if (deals) (view.valueText, view.heroDamageMultiplierText) = (Fact(1, "damage", "Damage"), Fact(2, "heroes", "Strength"));
        // Three lines in steps of 98: from 640 below three facts, from 440 + 140 = 580 below one.
        view.starRows = [.. Enumerable.Range(0, 3).Select(i => StarRow(page, (deals ? 640f : 440f + more) + i * (Row + 6f), Row - 8f, new HeroSkillStarRow()))];
        return page.Object.Add(view);
    }
}
