namespace Korvane.Game.Combat;

/// <summary>Marks an enemy as powerful: tougher, larger, and safe from the instant kill.</summary>
public class EnemyItemController : Component
{
    public bool IsPowerfullEnemy;
}
