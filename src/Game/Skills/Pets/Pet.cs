/*
 * Keeps the level and copies of one pet and works out from them, with the settings of the
 * collection that owns it, how strong the pet is and whether it can grow. PetCollection adds
 * copies as cards are collected and restores both numbers through Set, while LevelUp pays copies
 * for a level. Whether the pet is worn is not stored here but asked of the collection, so there is
 * one record of it.
 */
namespace Korvane.Game.Skills;

/// <summary>What the player has of one pet.</summary>
public sealed class Pet
{
    private readonly PetCollection _owner;

    internal Pet(Skill skill, PetCollection owner) => (Skill, _owner) = (skill, owner);

    public Skill Skill { get; }
    public int Level { get; private set; } = 1;

    /// <summary>Towards the next level.</summary>
    public int Copies { get; internal set; }

    /// <summary>Drawn at least once.</summary>
    public bool IsOwned => Copies > 0 || Level > 1;
    public bool IsWorn => _owner.PlaceOf(this) >= 0;
    public bool IsMaxLevel => Level >= _owner.Settings.GetSkillCardMaxLevel();
    public int CopiesNeeded => _owner.Settings.baseUpgradeCardCount + _owner.Settings.upgradeCardCountPerLevel * Level;
    public bool CanLevelUp => !IsMaxLevel && Copies >= CopiesNeeded;

    public float Power
    {
        get
        {
            var power = 0f;
            foreach (var modifier in Skill.stats) power += modifier.GetStatValue(Level, _owner.Settings) * (modifier.stat?.statPowerMultiplier ?? 0f);
            return power;
        }
    }

    public void Set(int level, int copies)
    {
        Level = Math.Clamp(level, 1, _owner.Settings.GetSkillCardMaxLevel());
        Copies = Math.Max(0, copies);
    }

    public bool LevelUp()
    {
        if (!CanLevelUp) return false;
        // Paid before the level rises, because CopiesNeeded depends on Level. With a base of 2 and
        // 3 per level, a pet at level 1 with 7 copies pays 5 and keeps 2.
        Copies -= CopiesNeeded;
        Level++;
        // Lets PetManager hand the new rate and damage to the pet beside the ring; a pet that is
        // not worn has no body to update.
        if (IsWorn) _owner.NotifyChanged();
        return true;
    }

    /// <summary>0 for a stat that it does not have.</summary>
    public float ValueAt(Stat stat, int level) => Array.Find(Skill.stats, s => s.stat == stat).GetStatValue(level, _owner.Settings);

    public float Value(string statName) =>
        Array.Find(Skill.stats, s => string.Equals(s.stat?.statName, statName, StringComparison.OrdinalIgnoreCase)).GetStatValue(Level, _owner.Settings);
}
