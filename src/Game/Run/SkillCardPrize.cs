namespace Korvane.Game.Run;

/// <summary>A skill card lying in the arena. Collected, it offers an upgrade of its skill.</summary>
public class SkillCardPrize : Component
{
    /// <summary>One for each rarity, of which one is shown.</summary>
    public SceneObject[] panelWRarity = [];
    public ParticleSystem[] particleWRarity = [];
    public Picture? icon;

    private StatDB.Skill? _skill;
    private int _rarity;

    public void SetCard(int rarity)
    {
        _rarity = rarity;
        _skill = GameManager.Instance?.statDB.GetRandomSkillFromCard((CardRarity)rarity);
        if (icon is not null && _skill is not null) icon.Sprite = _skill.iconSkill;
        for (var i = 0; i < panelWRarity.Length; i++) panelWRarity[i].SetActive(i == rarity);
        for (var i = 0; i < particleWRarity.Length; i++) particleWRarity[i].Object.SetActive(i == rarity);
    }

    /// <summary>Without an unlocked skill there is nothing to offer, and the card goes quietly.</summary>
    public void CollectCard()
    {
        var skills = GameManager.Instance?.statDB;
        // the last place was taken meanwhile
        if (_skill is not null && skills?.CanTake(_skill) == false) _skill = skills.GetRandomSkillFromCard((CardRarity)_rarity);
        if (_skill is not null) StatSelector.instance?.LoadRaritySkillUpgrade(_skill, (CardRarity)_rarity);
        Transform.LocalScale = Vector3.Zero;
        Invoke(nameof(Object.Destroy), Object.Destroy, 0.5f);
    }
}
