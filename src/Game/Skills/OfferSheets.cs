/*
 * Shows the fighter's stats and owned skills on two sheets beside the upgrade offer, and fades
 * parts of the fight's interface while an offer hides the fight. Build lays out empty rows once
 * and keeps their labels in two lists. Fill then writes the current values into them each time the
 * selector raises Opened. OfferCurtain works apart from the sheets and asks the selector every
 * frame.
 */
namespace Korvane.Game.Skills;

/// <summary>What the fighter is and has, at both sides of an upgrade offer where the window has room for it.</summary>
public sealed class OfferSheets(StatSelector offer) : Component
{
    /// <summary>
    /// The pitches are fitted to a sheet 1015 high. The fourth skill row stands at -836, but a
    /// fifth would stand at -1056, below the edge; a seventh stat at -1042 would be too low as
    /// well.
    /// </summary>
    private const float Width = 553f, StatPitch = 150f, SkillPitch = 220f;

    private static readonly (PlayerStatType Type, string Name, string Before, string After)[] Stats =
    [
        (PlayerStatType.damage, "Damage", "", ""), (PlayerStatType.maxhp, "Health", "", ""), (PlayerStatType.rate, "Speed", "", " s"),
        (PlayerStatType.range, "Range", "", " ft"), (PlayerStatType.critchance, "Critical", "", "%"), (PlayerStatType.critDamage, "Crit. hit", "x", ""),
    ];

    /// <summary>
    /// Entry i belongs to Stats[i]: Build adds the labels in that order and Fill finds them by
    /// index.
    /// </summary>
    private readonly List<Label> _values = [];
    private readonly List<(Picture Slot, Picture Icon, Label Name, Label Level)> _skills = [];

    /// <param name="places">Of the skill bar.</param>
    public static void Build(UiNode panel, StatSelector offer, int places)
    {
        var sheets = new OfferSheets(offer);
        var fighter = Sheet(panel, "YOUR FIGHTER", Dock.Left, 342f);
        for (var i = 0; i < Stats.Length; i++)
        {
            var row = fighter.Group(Stats[i].Name, Width - 60f, 110f).At(Dock.Top, 0f, -142f - i * StatPitch);
            row.Icon(Stats[i].Type.ToString(), 76f).At(Dock.Left, 46f);
            row.Text(Stats[i].Name, 44f, Kit.Soft, most: 220f).At(Dock.Left, 212f).Alignment = Label.Align.Left;
            var value = row.Text("", 54f, most: 190f, name: "Value").At(Dock.Right, -95f);
            value.Alignment = Label.Align.Right;
            sheets._values.Add(value);
        }
        var skills = Sheet(panel, "YOUR SKILLS", Dock.Right, -342f);
        for (var i = 0; i < places; i++)
        {
            var row = skills.Group("Skill", Width - 60f, 170f).At(Dock.Top, 0f, -176f - i * SkillPitch);
            var slot = row.Icon("slot", 158f).At(Dock.Left, 82f);
            var (name, level) = (row.Text("", 44f, most: 300f, name: "Name").At(Dock.Left, 330f, 26f), row.Text("", 40f, Kit.Gold, most: 300f, name: "Level")
                .At(Dock.Left, 330f, -36f));
            name.Alignment = level.Alignment = Label.Align.Left;
            sheets._skills.Add((slot, slot.Icon("", 88f), name, level));
        }
        panel.Object.Add(sheets);
    }

    /// <summary>
    /// The outer group holds the side and the demand for room; the returned picture fills it, so
    /// rows are placed against the sheet itself.
    /// </summary>
    private static Picture Sheet(UiNode panel, string title, Vector2 side, float x)
    {
        var sheet = panel.Group(title, Width, 1015f).At(side, x, -15f).OnlyIfRoom(3300f).Block("inset", 0f, 0f, "Sheet").Filling();
        sheet.Block("pill", 420f, 74f, "Title").At(Dock.Top, 0f, 4f).Text(title, 42f, Kit.Gold, most: 390f);
        return sheet;
    }

    /// <summary>
    /// Opened is the sole trigger for Fill, so a stat that changes while the offer stands open is
    /// not shown until the next one.
    /// </summary>
    protected override void OnCreate() => offer.Opened += Fill;

    private void Fill()
    {
        // Before and After wrap the formatted number: a critDamage formatted as 2 reads x2.
        // Without a stat controller the number is 0.
        for (var i = 0; i < Stats.Length; i++)
            _values[i].Text = Stats[i].Before + PlayerStatSkillUIControl.StatSlotBehaviour.Format(Stats[i].Type,
                PlayerStatController.instance?.GetCurrentStatValue(Stats[i].Type) ?? 0f) + Stats[i].After;
        var owned = GameManager.Instance?.statDB.ownedSkills ?? [];
        // Runs over the rows, not the skills: rows past the owned ones read as free, and skills
        // past the last row are not shown.
        for (var i = 0; i < _skills.Count; i++)
        {
            var (slot, icon, name, level) = _skills[i];
            var skill = i < owned.Count ? owned[i] : null;
            slot.Sprite = skill is null ? "slot" : "slot-" + skill.typeEffect;
            icon.Sprite = skill?.iconMiniSkill ?? "";
            name.Text = skill?.nameSkill ?? "Free place";
            // A free place has no level line, so its name moves to the middle of the row; it must
            // be set back to 26 when the row gets a skill.
            name.Position = name.Position with { Y = skill is null ? 0f : 26f };
            name.Colour = skill is null ? Kit.Locked : Kit.White;
            level.Text = skill is null ? "" : FormattableString.Invariant($"LVL-{skill.level}");
        }
    }
}

/// <summary>Clears a part of the fight's interface away while an upgrade is offered.</summary>
public sealed class OfferCurtain : Component
{
    private const float Fading = 0.2f;

    protected override void Update()
    {
        // Alpha moves by the frame's share of 0.2 s: a frame of 0.05 s takes a quarter of the way.
        // With no selector the pattern fails and the node fades back in.
        if (Get<UiNode>() is { } node)
            node.Alpha = Geometry.MoveTowards(node.Alpha, StatSelector.instance is { HidesFight: true } ? 0f : 1f, Time.RealDelta / Fading);
    }
}
