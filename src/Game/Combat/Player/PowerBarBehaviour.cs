namespace Korvane.Game.Combat;

/// <summary>The run's experience bar. Each time it fills, the fight stops and three upgrades are offered.</summary>
public class PowerBarBehaviour : Component
{
    private static PowerBarBehaviour? _instance;
    public static PowerBarBehaviour Instance => Scene.Cached(ref _instance) ?? (_instance = new SceneObject("PowerBarBehaviour").Add(new PowerBarBehaviour()));

    public float startExpLevel = 6f, increaseExpPerLevel = 4f;
    public Label? textLevel, textExpValue;
    public Slider? sliderLevel;

    public int GetLevel => 0;

    public void AddExp(float valueExp) { }
    public void ResetForNewRun() { }
    public void DeadExpSlider() { }
}
