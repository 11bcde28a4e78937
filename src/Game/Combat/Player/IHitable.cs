namespace Korvane.Game.Combat;

/// <summary>A prize target that a punch finds when no enemy is at the fist.</summary>
public interface IHitable
{
    void TakeDamage(float damage);
}
