namespace Korvane.Game.Meta;

/// <summary>The one place to report what quests count.</summary>
public class QuestCounterInGame : Component
{
    private static QuestCounterInGame? _instance;

    public static QuestCounterInGame? Instance => Scene.Cached(ref _instance);

    public void QuestUpdate(QuestType type, float value, bool isAdding) { }
}
