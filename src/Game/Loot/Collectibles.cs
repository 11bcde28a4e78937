namespace Korvane.Game.Loot;

public class CollectiblesSO
{
    public class CollectibleData
    {
        public string collectibleId = "";
        public int GetMaxLevel() => 10;
    }
}

public class CollectiblesController : Singleton<CollectiblesController>
{
    public static bool IsCollectibleUnlocked() => SaveLoadManager.GetChapter() + 1 > 4;
}
