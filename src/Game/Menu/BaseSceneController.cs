using System.Globalization;

namespace Korvane.Game.Menu;

/// <summary>Names the chapter in the menu, and lets a camera circle the ring while the fight tab is open.</summary>
public class BaseSceneController : Component
{
    private const int OrbitPriority = 20;

    public FreeLookCamera? freeLook;
    public float degreesPerSecond = 30f;
    public Label? textChapter;

    private InGameUIMenuController? _menuController;

    protected override void OnEnable()
    {
        if (Scene.Cached(ref _menuController, includeInactive: true) is not { } menu) return;
        menu.menuChangedAction += CheckMenuChanged;
        CheckMenuChanged();
    }

    protected override void OnDisable()
    {
        if (_menuController.Live() is { } menu) menu.menuChangedAction -= CheckMenuChanged;
    }

    protected override void Start() => WriteChapter();

    private void WriteChapter()
    {
        textChapter?.Text = "Chapter " + (SaveLoadManager.GetChapter() + 1).ToString(CultureInfo.InvariantCulture);
    }

    protected override void Update()
    {
        if (freeLook.Live() is { } camera) camera.Horizontal = (camera.Horizontal + degreesPerSecond * Time.Delta) % 360f;
    }

    public void CheckMenuChanged()
    {
        WriteChapter(); // the menu also changes after a won chapter
        if (_menuController.Live() is { } menu && freeLook.Live() is { } camera)
            camera.Priority = menu.lastMenuID == InGameUIMenuController.FightMenuIndex ? OrbitPriority : 0;
    }
}
