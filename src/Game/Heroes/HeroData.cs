namespace Korvane.Game.Heroes;

/// <summary>Every hero that can be collected.</summary>
public class HeroDatabaseSO
{
    public List<HeroData?> heroes = [];
}

public class HeroData
{
    public HeroBasicInfoData? basicInfo;
    public HeroUnlockConfigurationData? unlockConfiguration;
}

public class HeroBasicInfoData
{
    public string heroID = "", heroIcon = "";
    public Rarity? heroRarity;
}

public class HeroUnlockConfigurationData
{
    public int unlockShardRequirement;
}

/// <summary>The roster of the heroes.</summary>
public class HeroCardsHolder : Component
{
    public HeroDatabaseSO? heroDatabase;
}
