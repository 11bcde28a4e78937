/*
 * Turns the list of leagues and prizes into a row of points on the screen, and pays a point when
 * it is filled. BuildLadder makes the points and LoadTalentUISlot gives each its league, prize,
 * order and step, which the later calls rely on. Whether a point is reached is not stored here but
 * worked out from the saved total of upgrades. TalentUpgradeSystem calls CompletedPrize when a
 * purchase brings the total to the point's mark.
 */
namespace Korvane.Game.Meta;

/// <summary>A point of the league's ladder: a prize, or a step up in the league. It is reached after ten times its order upgrades.</summary>
public class TalentUiPreviewPoint : Component
{
    public Animator? animatorPanel;
    public UiNode? mileStoneBubble, mileStoneIconRegular, mileStoneIconElite, prizeBubble, shiner;
    public Label? textMileStone, textPrize, textLineOrder;
    public Picture? prizeIcon;
    public (PrizeTalentType Type, string Icon)[] prizeIcons = [];
    public Colour colorYellow = Kit.Gold;
    public Slider? slider;
    public UiNode[] checkDone = [];
    public UiConfetti[] completePArticle = [];

    private int _totalOrder, _mileStoneId;
    private bool _isMileStoneActive;
    private PellowickTalentDB.PellyTalent? _pellyTalent;
    private PellowickTalentDB.PrizeTalent? _prizeTalent;

    public UiNode Node => Get<UiNode>()!;
    /// <summary>
    /// Orders count from 1, so the first point needs 10 upgrades and the third 30.
    /// </summary>
    private int NeededUpgrades => _totalOrder * TalentUpgradeSystem.UpgradesPerPoint;
    private static bool IsReached(int upgrades) => SaveLoadManager.GetTotalTalentUpgrade() >= upgrades;

    /// <summary>
    /// One point for each prize of all leagues. A league's steps are counted from 0; only the very first league starts at 1, as its first
    /// step is given.
    /// </summary>
    public static void BuildLadder(PellowickTalentDB ladder, UiNode holder, Func<UiNode, TalentUiPreviewPoint> template, List<TalentUiPreviewPoint> points)
    {
        foreach (var league in ladder.allTalentReview)
        {
            // The count starts anew with each league, while the order of the points runs on
            // through all of them.
            var milestone = league == ladder.allTalentReview[0] ? 1 : 0;
            foreach (var prize in league.prizeTalents)
            {
                var point = template(holder);
                // Added before it is loaded, so that points.Count is already its order: 1 for the
                // first point.
                points.Add(point);
                point.LoadTalentUISlot(league, prize, points.Count, milestone);
                // Raised only after the point has taken its number. The first step of the first
                // league therefore shows 1 and the next one 2, while a later league begins with 0.
                if (prize.type == PrizeTalentType.PellyTalentMileStonesType) milestone++;
            }
        }
    }

    public void LoadTalentUISlot(PellowickTalentDB.PellyTalent talent, PellowickTalentDB.PrizeTalent prize, int order, int mileStoneId)
    {
        (_pellyTalent, _prizeTalent, _totalOrder, _mileStoneId) = (talent, prize, order, mileStoneId);
        _isMileStoneActive = prize.type == PrizeTalentType.PellyTalentMileStonesType;
        // Needs the order set above, since the fill is measured from NeededUpgrades.
        SetSlider();
        prizeBubble?.Visible = !_isMileStoneActive;
        mileStoneBubble?.Visible = _isMileStoneActive;
        if (_isMileStoneActive)
        {
            // Step 0, the entry into a later league, has the elite icon, and the other steps have
            // the regular one.
            mileStoneIconRegular?.Visible = mileStoneId != 0;
            mileStoneIconElite?.Visible = mileStoneId == 0;
            textMileStone?.Text = MileStoneText;
        }
        else
        {
            // Without a match Find returns an empty pair whose Icon is null, hence the fallback to
            // an empty name.
            prizeIcon?.Sprite = Array.Find(prizeIcons, i => i.Type == prize.type).Icon ?? "";
            textPrize?.Text = GetPrizeValueHelper(prize);
        }
        textLineOrder?.Text = NeededUpgrades.ToString(System.Globalization.CultureInfo.InvariantCulture);
        // Also true at the exact mark, where SetSlider does not yet call ShowDone: with 10
        // upgrades the first point is done although its slider is still empty.
        if (IsReached(NeededUpgrades)) ShowDone();
        else shiner?.Visible = IsTypeSkill();
    }

    private string MileStoneText => PellowickTalentDB.FormatLeagueLabel(_pellyTalent!.typeMileStone, _mileStoneId);

    private void ShowDone()
    {
        textLineOrder?.Colour = colorYellow;
        foreach (var mark in checkDone) mark.Visible = true;
        shiner?.Visible = false;
    }

    /// <summary>Fills with the ten upgrades that follow the point.</summary>
    public void SetSlider()
    {
        if (slider is null) return;
        var after = SaveLoadManager.GetTotalTalentUpgrade() - NeededUpgrades;
        // For the point at 20 upgrades, a total of 23 gives 0.3, 35 is cut to 1 and 12 to 0. The
        // cast to float keeps the division from dropping the fraction.
        slider.Value = Math.Clamp(after / (float)TalentUpgradeSystem.UpgradesPerPoint, 0f, 1f);
        if (after > 0) ShowDone();
    }

    /// <summary>
    /// The skill case is a range over the enum's numbers, so it depends on the order in which
    /// PrizeTalentType is declared.
    /// </summary>
    public string GetPrizeValueHelper(PellowickTalentDB.PrizeTalent prize) => prize.type switch
    {
        >= PrizeTalentType.SkillType_skill1_PunchMeteor and <= PrizeTalentType.SkillType_skill16_LightningZone => "New Skill",
        PrizeTalentType.questUnlock => "Quest",
        PrizeTalentType.adventurer => "New Perk",
        PrizeTalentType.prospector or PrizeTalentType.curiousNature or PrizeTalentType.selfTreatment or PrizeTalentType.comboHunter =>
            $"+{prize.value.ToUnitString()}%",
        _ => TalentEarnedPanelHandler.GetPrizeDisplayValueSafe(_pellyTalent, prize).ToUnitString(),
    };

    /// <summary>
    /// False as well before a prize has been loaded, because a null type matches no range.
    /// </summary>
    public bool IsTypeSkill() => _prizeTalent?.type is >= PrizeTalentType.SkillType_skill1_PunchMeteor and <= PrizeTalentType.SkillType_skill11_Bouncing;

    /// <summary>A tap on the point.</summary>
    public void ShowDetails()
    {
        if (_prizeTalent is { } prize && (_isMileStoneActive ? mileStoneBubble : prizeBubble) is { } bubble)
            TalentInfoPanel.Instance?.LoadPanel(prize, bubble.CanvasPosition);
    }

    /// <summary>Grants what the point holds.</summary>
    public void CompletedPrize()
    {
        // A point that was never loaded has nothing to pay.
        if (_pellyTalent is not { } talent || _prizeTalent is not { } prize) return;
        ShowDone();
        foreach (var particle in completePArticle) particle.Play();
        animatorPanel?.SetTrigger(AnimatorHashHolder.PopHash);
        if (_isMileStoneActive)
        {
            // A step up is only announced here; CollectTalent is called just for the other prizes.
            TalentUpgradeSystem.Instance?.SetTitle(MileStoneText);
            TalentEarnedPanelHandler.Instance?.LoadLeagueJump(talent, prize, _mileStoneId);
        }
        else
        {
            // Must come before UpdateTalents, which reads the earned sums again and would
            // otherwise miss this prize.
            GameManager.Instance?.pellyTalentDB.CollectTalent(talent, prize);
            TalentUpgradeInGame.Instance?.UpdateTalents(); // the next fight is in the same scene
            TalentEarnedPanelHandler.GetInstanceForPrize(prize.type)?.LoadOtherPrize(talent, prize);
        }
        RoomPanelControl.Instance?.PurchaseCompleted();
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.buildPiecesHouse, 1f, isAdding: true);
    }
}
