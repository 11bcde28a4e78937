/*
 * Creates the canvas, the window and the CheatBehaviour whose methods its buttons call. Build
 * first makes the shared fields, then the delete confirmation and the pages, and only then adds
 * the component to the canvas. Pages is a table of labels and actions that BuildPages lays out as
 * a grid under tabs, while the test page has its own layout of dropdowns. A tap area at the top of
 * the screen feeds the toggler that opens the window.
 */
namespace Korvane.Game.Cheats;

/// <summary>Builds the developer panel: an amount and a speed for all, and pages of buttons that each do one thing.</summary>
public static class DeveloperPanel
{
    // Over everything but toasts
    private const int Order = 900;
    private const float Width = 1320f, ButtonWidth = 400f, ButtonHeight = 112f;
    private const int Columns = 3;

    public static void Build()
    {
        var canvas = Kit.Canvas("Developer", Order);
        var fps = canvas.Block("pill", 760f, 90f, "Fps").At(Dock.Top, 0f, -50f);
        var window = canvas.Window("DeveloperPanel", "DEVELOPER", Width, 1300f);
        var body = window.Body;
        body.Text("Amount", TextSize.Body, Kit.Soft, most: 200f).At(Dock.Top, -520f, -190f);
        body.Text("Speed", TextSize.Body, Kit.Soft, most: 170f).At(Dock.Top, 40f, -190f);
        // The required nodes are created right inside the initializer, so the component never
        // exists without them.
        var cheats = new CheatBehaviour
        {
            panel = window, fpsPanel = fps, fpsText = fps.Text("", TextSize.Body, most: 720f),
            currencyAmountInput = body.Field("Amount", "0", 360f).At(Dock.Top, -230f, -190f),
            slider = body.DragBar("Speed", 280f).At(Dock.Top, 320f, -190f), sliderText = body.Text("", TextSize.Body, most: 120f, name: "SpeedText")
                .At(Dock.Top, 550f, -190f),
            deleteSaveConfirmationPopup = canvas.Group("DeleteSave").Filling(),
        };
        // The field takes digits only and starts at 1000, so the grants have a useful amount
        // before anything is typed. The slider has whole steps up to 20, which at half a speed
        // each reaches 10.
        cheats.currencyAmountInput.DigitsOnly = true;
        cheats.currencyAmountInput.SetWithoutNotify("1000");
        (cheats.slider.Max, cheats.slider.WholeNumbers) = (20f, true);
        BuildConfirmation(cheats);
        BuildPages(body, cheats);
        // Added after the confirmation and the pages are built, so everything the buttons refer to
        // is in place.
        canvas.Object.Add(cheats);

        var opener = canvas.Object.Add(new DeveloperPanelToggler { debugMenu = window });
        // The tap area reports to the toggler, which counts the taps. It is first stretched, then
        // tied to the top with a size of 260 by 90; the offset of -45 is half its height.
        var place = canvas.TapArea("DeveloperTaps", opener.pressCounter).Node;
        place.Stretch(0f);
        place.AnchorMax = place.Anchor = Dock.Top;
        (place.Size, place.Position) = (new Vector2(260f, 90f), new Vector2(0f, -45f));
    }

    /// <summary>
    /// Static cheats are named directly and the others through c, so the buttons work on this one
    /// component. Money and tickets get a button for each enum value or dungeon, so new ones appear
    /// by themselves. BuildHand runs while the table is made and leaves only its toggle as the
    /// action.
    /// </summary>
    private static (string Page, (string Text, Action Do)[] Cheats)[] Pages(CheatBehaviour c) =>
    [
        ("Run",
        [
            ("WIN THE RUN", c.CompleteRunAsBossKilled), ("COMPLETE WAVE", CheatBehaviour.CompleteWave), ("OFFER", CheatBehaviour.StatSelectorLoadingPanel),
            ("COMBAT BOOST", c.ToggleCombatCheat), ("2 MILLION HP", c.TogglePlayerHpCheat), ("FPS", c.OpenFPSCounter),
            ("ALL SKILLS", CheatBehaviour.UnlockAndActivateAllActiveSkills),
            ("OPEN SKILL SLOT", CheatBehaviour.TriggerSkillSlotUnlock), ("+1 SKILL SLOT", CheatBehaviour.IncreaseSkillSlot),
            ("COMPLETE QUESTS", CheatBehaviour.CompleteQuest), ("BUY TALENTS", c.PurchaseAllTalentSlotsThroughProspect10),
            ("TEST ARENA", CheatBehaviour.SkillSceneLoad), ("FILM HAND", BuildHand()), ("DELETE SAVE", c.OpenDeleteSaveConfirmation),
        ]),
        ("Money", [.. Enum.GetValues<CurrencyTypes>().Select(type => (type.ToString(), (Action)(() => c.ChangeCurrency(type)))), ("Energy", c.AddEnergy)]),
        ("Loot",
        [
            ("COMMON KEYS", c.AddCommonhestKeys), ("EPIC KEYS", c.AddEpicChestKeys), ("COLLECTOR KEYS", c.AddCollectibleChestKeys),
            ("RANDOM ITEM", CheatBehaviour.AddItem), ("ALL ITEMS", CheatBehaviour.AddAllItems), ("ALBUM PIECES", c.AddFivePiecesToAllCollectibles),
            ("DRAW PETS", c.AddPet), ("ALL PETS", CheatBehaviour.AllPetUnlock), ("GIANT ENTRIES", c.AddGiantEntry), ("FORGED PIECES", c.AddForgedPieces),
            .. DungeonTable.Create().Select(dungeon => ("TICKETS: " + dungeon.dungeonName, (Action)(() => c.ChangeDungeonTickets(dungeon)))),
        ]),
        ("Open",
        [
            ("PETS", CheatBehaviour.UnlockPets), ("SHOP", CheatBehaviour.UnlockShopPanel), ("DUNGEONS", CheatBehaviour.UnlockDungeon),
            ("CHESTS", CheatBehaviour.UnlockChestFeature), ("ITEMS", CheatBehaviour.UnlockInventoryFeature), ("TALENTS", CheatBehaviour.UnlockTalentFeature),
            ("QUESTS", CheatBehaviour.UnlockQuestFeature), ("SPEED UP", CheatBehaviour.UnlockSpeedUp), ("FORGE", CheatBehaviour.UnlockForge),
            ("COACH", CheatBehaviour.UnlockCoach), ("COMPLETE MISSION", static () => MissionsHandler.Instance?.CompleteCurrentMission()),
        ]),
    ];

    private static void BuildPages(UiNode body, CheatBehaviour cheats)
    {
        var pages = new List<(KitButton Tab, UiNode Page)>();
        foreach (var (name, buttons) in Pages(cheats))
        {
            var page = Add(name);
            // Fills rows of three from left to right. Button 4 has column 1 and row 1: its x is 0
            // and its y is -56 - 128 = -184.
            for (var i = 0; i < buttons.Length; i++)
                page.MainButton(buttons[i].Text, buttons[i].Text, Look.Neutral, buttons[i].Do, width: ButtonWidth, height: ButtonHeight)
                    .At(Dock.Top, (i % Columns - 1) * (ButtonWidth + 16f), -ButtonHeight * 0.5f - i / Columns * (ButtonHeight + 16f));
        }
        // Built after the table's pages, so its tab comes last at index 4.
        BuildTest(Add("Test"));
        // Needs all pages to exist: it shows the first and hides the others, which are not hidden
        // when created.
        Show(0);

        UiNode Add(string name)
        {
            // Taken before the page joins the list, so it equals the page's later position. Each
            // tab's action keeps its own copy.
            var index = pages.Count;
            // Index 2 sits in the middle, so five tabs stand at -500, -250, 0, 250 and 500. A
            // sixth would be off centre.
            var tab = body.MainButton(name + "Page", name.ToUpperInvariant(), Look.Quiet, () => Show(index), width: 236f, height: 120f)
                .At(Dock.Top, (index - 2) * 250f, -340f);
            var page = body.Group(name, Width, 840f).At(Dock.Top, 0f, -860f);
            pages.Add((tab, page));
            return page;
        }

        void Show(int chosen)
        {
            // Sets the tab and its page from the same test, so the marked tab always matches the
            // visible page.
            for (var i = 0; i < pages.Count; i++) pages[i].Tab.IsChosen = pages[i].Page.Visible = i == chosen;
        }
    }

    private static void BuildTest(UiNode page)
    {
        // Each dropdown is given its row here; TestPanelControl fills in the options itself in
        // Start.
        var test = new TestPanelControl
        {
            dropdownActiveUpgrade = List("Upgrade", 0), dropdownForSkills = List("Skill", 1), dropdownForTalents = List("Talent", 2),
            dropdownForItemSpecial = List("Effect", 3), dropdownForItemSpecialValue = List("EffectAmount", 4),
        };
        Add("AddUpgrade", test.SelectedActiveUpgrade, 0);
        Add("AddSkill", test.SelectedActiateSkills, 1);
        Add("AddTalent", test.SelectedActiateTalent, 2);
        // An effect needs two dropdowns, rows 3 and 4, so its one button stands beside the amount
        // and row 3 has none.
        Add("AddEffect", test.SelectedActiateItemBonuses, 4);
        page.Object.Add(test);

        // Rows are 140 apart: row 0 lies at -60 and row 3 at -480. The ADD buttons use the same
        // formula to stay level with their dropdowns.
        Dropdown List(string name, int row) => page.Dropdown(name, 860f).At(Dock.Top, -190f, -60f - row * 140f);
        void Add(string name, Action tap, int row) => page.MainButton(name, "ADD", Look.Go, tap, width: 320f, height: ButtonHeight)
            .At(Dock.Top, 430f, -60f - row * 140f);
    }

    /// <summary>Its finger tip is the place of the pointer.</summary>
    private static Action BuildHand()
    {
        // Order 2000 lies above the panel's 900, so the hand is drawn over the panel too.
        var canvas = Kit.Canvas("FilmHand", 2000);
        // The hand follows the pointer, so it would catch every tap itself if its branch took
        // pointer input.
        canvas.BranchTakesPointer = false;
        var hand = canvas.Group("Hand", 0f, 0f);
        var glove = hand.Icon("pointing-hand", 0f, "Glove");
        (glove.Size, glove.Pivot) = (new Vector2(200f, 272f), new Vector2(0.39f, 1f));
        // Pressed draws the glove at 0.86 of its size, 172 instead of 200 wide. The animator below
        // picks between the two by the flag that HandController sets.
        UiClip free = new("free", 0f, static _ => UiMotion.None), pressed = new("pressed", 0f, static _ => UiMotion.Sized(0.86f));
        canvas.Object.Add(new HandController
        {
            hand = hand, _animator = glove.Object.Add(
                new Animator { Motions = new Motions(a => a.GetBool(HandController.IsHolding) ? pressed : free), UsesRealTime = true }),
        });
        // Starts hidden; each call of the returned action flips it.
        canvas.Visible = false;
        return () => canvas.Visible = !canvas.Visible;
    }

    private static void BuildConfirmation(CheatBehaviour cheats)
    {
        // The popup was created with the canvas parts in Build; here it gets its dimmed ground,
        // the question and the two choices.
        var popup = cheats.deleteSaveConfirmationPopup;
        popup.Dim();
        var body = popup.Block("panel", 1000f, 560f, "Body");
        body.Text("Delete all progress and quit?", TextSize.Name, wrapAt: 880f).At(Dock.Center, 0f, 90f);
        body.MainButton("CancelDelete", "KEEP", Look.Quiet, cheats.CancelDeleteSave, width: 400f, height: 150f).At(Dock.Center, -220f, -150f);
        // Deletion starts only from this button. The one on the Run page merely opens the popup.
        body.MainButton("ConfirmDelete", "DELETE", Look.Alarm, cheats.ConfirmDeleteSaveAndQuit, width: 400f, height: 150f).At(Dock.Center, 220f, -150f);
    }
}
