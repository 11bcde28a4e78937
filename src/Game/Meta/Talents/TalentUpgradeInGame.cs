namespace Korvane.Game.Meta;

/// <summary>The perks that the talent ladder has paid so far, as a run asks for them. They are read when the scene starts and after each prize.</summary>
public class TalentUpgradeInGame : Component
{
    private static TalentUpgradeInGame? _instance;

    private bool _isAdventurerActive;
    private float _selfTreatment, _wildSurvival, _prospector, _curiousNature, _comboHunter;
    private int _skillCount;

    public static TalentUpgradeInGame? Instance => Scene.Cached(ref _instance);

    protected override void OnCreate() => _instance = this;
    protected override void Start() => UpdateTalents();

    public void UpdateTalents()
    {
        _skillCount = (int)Earned(PrizeTalentType.skillSlot);
        _isAdventurerActive = Earned(PrizeTalentType.adventurer) > 0f;
        _selfTreatment = Earned(PrizeTalentType.selfTreatment);
        _wildSurvival = Earned(PrizeTalentType.wildSurvival);
        // No prize comes into the ring any more, so who once earned more coins from them has them from enemies.
        _prospector = Earned(PrizeTalentType.prospector) + Earned(PrizeTalentType.comboHunter);
        _curiousNature = Earned(PrizeTalentType.curiousNature);
        _comboHunter = Earned(PrizeTalentType.comboHunter);

        static float Earned(PrizeTalentType type) => GameManager.Instance?.pellyTalentDB.GetAllEarnedWType(type) ?? 0f;
    }

    /// <summary>The value is the perk's strength in the units of the ladder; most readers take it as per cent.</summary>
    public bool IsTypeEarned(PrizeTalentType type, out float value)
    {
        value = type switch
        {
            PrizeTalentType.skillSlot => _skillCount,
            PrizeTalentType.selfTreatment => _selfTreatment,
            PrizeTalentType.wildSurvival => _wildSurvival,
            PrizeTalentType.prospector => _prospector,
            PrizeTalentType.curiousNature => _curiousNature,
            PrizeTalentType.comboHunter => _comboHunter,
            _ => 0f,
        };
        return type == PrizeTalentType.adventurer ? _isAdventurerActive : value > 0f;
    }

    /// <summary>For developers: lasts until the perks are read again.</summary>
    public void AddTalentFromTest(PrizeTalentType type)
    {
        switch (type)
        {
            case PrizeTalentType.adventurer:
                _isAdventurerActive = true;
                Tell("Adventurer activated.");
                break;
            case PrizeTalentType.selfTreatment: Tell($"SelfTreatment +{++_selfTreatment} activated."); break;
            case PrizeTalentType.wildSurvival: Tell($"WildSurvival +{++_wildSurvival} activated."); break;
            case PrizeTalentType.prospector: Tell($"Prospector +{++_prospector} activated."); break;
            case PrizeTalentType.curiousNature: Tell($"CuriousNature +{++_curiousNature} activated."); break;
            case PrizeTalentType.comboHunter: Tell($"ComboHunter +{++_comboHunter} activated."); break;
        }

        static void Tell(string text) => ToastMessages.instance?.LoadToast(text, toastType.green);
    }
}
