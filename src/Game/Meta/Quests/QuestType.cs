/*
 * Lists the quest kinds, by which QuestUISlot chooses the GO button and treats reachRank as either
 * reached or not.
 */
namespace Korvane.Game.Meta;

/// <summary>What a quest counts.</summary>
public enum QuestType
{
    none, punchEnemyBurnStatus, punchEnemyLightningStatus, punchEnemyFreezeStatus, collectCoin, gatherGem, unlockChest,
    reachComboMultiplier, defeatBoss, defeatEnemies, growArminFight, gainLevelinFight, increasePunchRange, regainHpInFight,
    inflictFreeze, inflictburn, inflictLightning, dealCriticalDamage, reachRank, buildPiecesHouse, mergeItems, levelUpItems,
}
