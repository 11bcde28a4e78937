/*
 * Shows a small text panel beside a point of the canvas and takes it away at the next press.
 * LoadPanel fills in the texts and sets _isOpen; while that is set, Update waits for a press and
 * calls ClosePanle, which plays the leaving animation and hides the node a moment later. Names
 * come from the switch in GetTalentName, descriptions from the talent database.
 */
namespace Korvane.Game.Meta;

/// <summary>Says in a few words what a prize of the ladder does.</summary>
public class TalentInfoPanel : Component
{
    private static TalentInfoPanel? _instance;

    public Animator? anim;
    public Label? title, description;
    public required UiNode panelObje;

    /// <summary>
    /// Turns false as soon as closing begins, while the node itself stays visible for another 0.2
    /// seconds.
    /// </summary>
    private bool _isOpen;

    public static TalentInfoPanel? Instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        // The newest panel wins. The comparison is needed because Instance may already have found
        // this very panel, which would then destroy itself.
        if (_instance.Live() is { } older && older != this) older.Object.Destroy();
        _instance = this;
    }

    /// <param name="position">On the canvas.</param>
    public void LoadPanel(PellowickTalentDB.PrizeTalent prize, Vector2 position)
    {
        _isOpen = panelObje.Visible = true;
        panelObje.PlaceBeside(position);
        title?.Text = GetTalentName(prize.type);
        // Without an entry for the type the text is emptied, so that the words of the last prize
        // do not stay.
        if (description is not null)
            description.Text = GameManager.Instance?.pellyTalentDB.prizeTalentDescript.Find(d => d.type == prize.type)?.description ?? "";
        anim?.SetTrigger(AnimatorHashHolder.ComeHash);
        Log.Info("Talent info showed");
    }

    public void ClosePanle()
    {
        _isOpen = false;
        anim?.SetTrigger(AnimatorHashHolder.GoHash);
        // The flag is read when the wait ends: if LoadPanel has opened the panel again within the
        // 0.2 seconds, it stays visible.
        Tween.Wait(0.2f).InRealTime().WhenDone(() => panelObje.Visible = _isOpen);
    }

    protected override void Update()
    {
        if (_isOpen && Pointer.WasPressed) ClosePanle();
    }

    /// <summary>
    /// A type without a row gives an empty title and no error.
    /// </summary>
    public static string GetTalentName(PrizeTalentType type) => type switch
    {
        PrizeTalentType.adventurer => "Adventurer",
        PrizeTalentType.selfTreatment => "Self Treatment",
        PrizeTalentType.wildSurvival => "Wild Survival",
        PrizeTalentType.prospector => "Prospector",
        PrizeTalentType.curiousNature => "Curious Nature",
        PrizeTalentType.comboHunter => "Combo Hunter",
        PrizeTalentType.SkillType_skill1_PunchMeteor => "Punch Meteor",
        PrizeTalentType.SkillType_skill5_DeathbombPunch => "Deathbomb",
        PrizeTalentType.SkillType_skill6_VoidPunch => "Void Punch",
        PrizeTalentType.SkillType_skill15_IceZone => "Ice Zone",
        PrizeTalentType.SkillType_skill4_GranadePunch => "Grenade Punch",
        PrizeTalentType.SkillType_skill10_LightningPunch => "Lightning Punch",
        PrizeTalentType.SkillType_skill3_MissilePunches => "Missile Punch",
        PrizeTalentType.SkillType_skill2_RocketPunch => "Rocket Punch",
        PrizeTalentType.SkillType_skill9_IcePunch => "Ice Punch",
        PrizeTalentType.SkillType_skill12_GunPunch => "Gun Punch",
        PrizeTalentType.SkillType_skill14_FireZone => "Fire Zone",
        PrizeTalentType.SkillType_skill16_LightningZone => "Lightning Zone",
        PrizeTalentType.SkillType_skill7_KnifeVolley => "Knife Volley",
        PrizeTalentType.SkillType_skill11_Bouncing => "Bouncing Punch",
        PrizeTalentType.questUnlock => "Quest",
        _ => "",
    };
}
