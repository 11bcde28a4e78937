/*
 * Shows the reward an enemy carries by setting one shared model's mesh and tint, then keeps it
 * turning; Show can be called again whenever the reward changes.
 */
namespace Korvane.Game.Combat;

/// <summary>The key or gem that turns over the head of an enemy that carries one.</summary>
public class CarriedReward : Component
{
    public required Model model;

    public void Show(EnemyBehaviour.CarriedRewardType reward, ChestTypes chest)
    {
        // For None the object is switched off, and the fallback coin picked below stays unseen.
        Object.SetActive(reward != EnemyBehaviour.CarriedRewardType.None);
        (model.Mesh, Colour tint) = reward switch
        {
            EnemyBehaviour.CarriedRewardType.ChestKey => (MeshNames.Key, chest == ChestTypes.skull ? 0xF39BFFu : 0xFFC928u),
            EnemyBehaviour.CarriedRewardType.CollectibleChestKey => (MeshNames.Key, 0x4FE3FFu),
            EnemyBehaviour.CarriedRewardType.TalentGem => (MeshNames.Gem, 0x4FE3FFu),
            EnemyBehaviour.CarriedRewardType.InventoryGem => (MeshNames.Gem, 0xFF4D5Eu),
            EnemyBehaviour.CarriedRewardType.PetGem => (MeshNames.Gem, 0x5BE04Bu),
            EnemyBehaviour.CarriedRewardType.ShopGem => (MeshNames.Gem, 0xD36BFFu),
            EnemyBehaviour.CarriedRewardType.RingGem => (MeshNames.Gem, 0xFFC928u),
            _ => (MeshNames.Coin, 0xFF8A1Fu),
        };
        model.Tint = tint;
    }

    /// <summary>
    /// At 120 degrees a second a turn takes three seconds. Wrapping at 360 before the cast keeps
    /// the angle exact however long the clock has run.
    /// </summary>
    protected override void Update() => Transform.LocalRotation = Geometry.Yaw((float)(Time.Now * 120 % 360));
}
