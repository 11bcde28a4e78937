/*
 * Grants one more arm from a card, either a moment after CompleteStat or at once through
 * CompleteStatFromRewarded; both end in Gain, which saves the new count before the fighter grows
 * the arm.
 */
namespace Korvane.Game.Skills;

/// <summary>One more arm. No draw offers it at present; the panel can show it all the same.</summary>
public class PunchSelection : OfferCard
{
    public override int ClaimOrder => 2;

    public void SetStat(int order)
    {
        Show((int)CardRarity.Legendary, "fight", "Extra Arm", "One more rubber arm");
        FlyIn(order);
    }

    public override void CompleteStat()
    {
        if (!Accept()) return;
        Invoke("ArmTaken", () =>
        {
            StatSelector.instance?.UnLoadPanel(isExtraPunch: true);
            Gain();
        }, 0.25f);
    }

    public override void CompleteStatFromRewarded()
    {
        Answer();
        Gain();
    }

    private void Gain()
    {
        FxManager.instance?.NewArmEarned();
        SaveLoadManager.SetPunchCount(SaveLoadManager.GetPunchCount() + 1);
        GameManager.Instance?.playerCostume?.SetCharacterItems();
        // After CompleteStat the arm comes 0.75 s later in all, 0.25 plus 0.5.
        Invoke("ArmGrows", static () => PlayerBehaviour.Instance?.AddArm(), 0.5f);
    }
}
