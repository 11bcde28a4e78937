namespace Korvane.Game.Effects;

/// <summary>Chests and skill cards that a fight brings. They count when they have reached the fighter.</summary>
public partial class FxManager
{
    private const float ChestScatter = 0.35f, CardFallTime = 1.75f;

    // The last two bend the card's flight upwards and shrink it into the fighter.
    public Curve curveLerpY = AsyncEffector.XSquared;
    public Curve curveScaleLocal = new(new(0f, 1f), new(0.6f, 1.15f), new(1f, 0.35f, -2f));

    private int _pendingChestCollections;

    /// <summary>Chests are still on their way; the end of a run waits for them.</summary>
    public bool HasPendingChestCollections => _pendingChestCollections > 0;
    public void RegisterPendingChestCollection() => _pendingChestCollections++;
    public void CompletePendingChestCollection() => _pendingChestCollections = Math.Max(0, _pendingChestCollections - 1);

    public void ChestDrop(ChestTypes chestType, int amount) => ChestDropAtPosition(new Vector3(0f, 2f, 0f), chestType, amount);
    public void ChestDropGoPlayer(Vector3 point, ChestTypes chestType, int amount) => ChestDropAtPosition(point, chestType, amount);

    /// <summary>One chest that holds them all, or one for each. Nothing drops before its kind is unlocked, unless that is bypassed.</summary>
    public void ChestDropAtPosition(Vector3 point, ChestTypes chestType, int amount, float initialDelay = 0f, bool bypassChestUnlock = false,
        bool spawnIndividualDrops = false)
    {
        if (!bypassChestUnlock && !IsUnlocked(chestType)) return;
        var isScattered = spawnIndividualDrops && amount > 1;
        for (var i = 0; i < (isScattered ? amount : 1); i++)
        {
            var aside = isScattered ? Rand.InCircle() * ChestScatter : Vector2.Zero;
            var at = point + new Vector3(aside.X, isScattered ? Rand.Range(0.05f, 0.2f) : 0f, aside.Y);
            StartRoutine(DropChest(at, chestType, spawnIndividualDrops ? 1 : Math.Max(1, amount), initialDelay));
        }
    }

    private static bool IsUnlocked(ChestTypes chestType) => SaveLoadManager.IsChestUnlocked()
        && (chestType != ChestTypes.collectible || GameManager.Instance is not null && CollectiblesController.IsCollectibleUnlocked());

    private IEnumerator<Wait> DropChest(Vector3 at, ChestTypes chestType, int amount, float delay)
    {
        var mesh = chestType switch
        {
            ChestTypes.collectible => MeshNames.ChestGem,
            ChestTypes.skull => MeshNames.ChestGold,
            _ => MeshNames.ChestWood,
        };
        var chest = DroppedPickup.Create(null, mesh, Colour.White, size: 1.1f);
        chest.Show(at);
        var owed = OweChest(chestType, amount);
        RegisterPendingChestCollection();
        try
        {
            if (delay > 0f) yield return Wait.Seconds(delay);
            if (CurrenciesHandler.GetInstance() is { } handler) yield return Wait.For(handler.AnimateWorldDropVisualToPlayer(chest.Transform));
            var catcher = PlayerBehaviour.Instance?.Transform ?? chest.Transform;
            WriteChestKeyPickup(chestType, amount, catcher.Position);
            _chestEarned.Play(catcher.Position + Vector3.UnitY);
        }
        finally
        {
            // Also when the scene goes: the chest was won.
            owed.PayRest();
            chest.Object.Destroy();
            CompletePendingChestCollection();
        }
    }

    /// <summary>It is won, whatever becomes of its flight.</summary>
    public static OwedReward OweChest(ChestTypes chestType, int amount) => OwedRewards.Add(amount, part => Earn(chestType, (int)part),
        part => SaveLoadManager.SetChestValue(chestType, SaveLoadManager.GetChestValue(chestType) + (int)part));

    private static void Earn(ChestTypes chestType, int amount)
    {
        if (GameManager.Instance is { } game) game.EarnChest(chestType, amount);
        else SaveLoadManager.SetChestValue(chestType, SaveLoadManager.GetChestValue(chestType) + amount);
        InGameUI.instance?.CollectedChestSave(chestType, amount);
    }

    /// <summary>Throws a card of random rarity up. When it has tumbled down it flies to the fighter and offers its skill.</summary>
    public void CreateSkillUpgradeCard(Vector3 point)
    {
        var roll = Rand.Value;
        var rarity = roll < 0.40f ? 0 : roll < 0.70f ? 1 : roll < 0.86f ? 2 : roll < 0.95f ? 3 : 4;
        var card = SkillCardTemplate.Create(point + Vector3.UnitY * 0.5f);
        var body = card.Get<Body>()!;
        body.AddExplosionForce(750f, point - Vector3.UnitY * 0.25f, 20f);
        body.AddTorque(new Vector3(350f));
        card.SetCard(rarity);
        StartRoutine(FlyCard(card, body));
    }

    private IEnumerator<Wait> FlyCard(SkillCardPrize card, Body body)
    {
        yield return Wait.Seconds(CardFallTime);
        body.IsKinematic = true;
        var (start, size) = (card.Transform.Position, card.Transform.LocalScale);
        for (var t = 0f; t < 1f;)
        {
            t += 2f * Time.Delta;
            var target = (PlayerBehaviour.Instance?.Transform.Position ?? Vector3.Zero) + Vector3.UnitY;
            card.Transform.Position = Vector3.Lerp(start, target, Math.Clamp(t, 0f, 1f)) + Vector3.UnitY * (curveLerpY.Evaluate(t) * 2.5f);
            card.Transform.LocalScale = size * curveScaleLocal.Evaluate(t);
            if (t < 1f) yield return Wait.NextFrame;
        }
        yield return Wait.Until(static () => GameManager.Instance is not { IsGameStopped: true }); // an offer that has begun comes first
        if (CurrentRun.Instance is { IsStarted: false } or { IsOver: true })
        {
            card.Object.Destroy(); // the run it fell in is over
            yield break;
        }
        CardPrize();
        card.CollectCard();
    }
}
