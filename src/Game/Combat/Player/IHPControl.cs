namespace Korvane.Game.Combat;

/// <summary>What enemies, projectiles and explosions see of the fighter's hit points.</summary>
public interface IHPControl
{
    void SetHpValue(float damage, SceneObject? attacker);
    void SetTotalHp(float hp);
    Transform GetTarget();
}
