/*
 * Gives callers the quest panel through a cached scene lookup; Instance can be null, so they must
 * check it.
 */
namespace Korvane.Game.Meta;

/// <summary>The quests on the fight tab.</summary>
public class QuestPanelHandler : Component
{
    private static QuestPanelHandler? _instance;

    public static QuestPanelHandler? Instance => Scene.Cached(ref _instance);

    public void SetMenuPanelVisible(bool isVisible) { }
    public void ResetQuestUIs() { }
    public void SetQuestPanelActive() { }
}
