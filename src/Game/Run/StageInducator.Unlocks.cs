namespace Korvane.Game.Run;

// Features open in steps: reached on the bar (pending), saved when the run ends, then presented. Asking whether a feature
// is open may also open it: a save can have passed its chapter before the feature existed.
public partial class StageInducator
{
    private static readonly FeatureUnlock[] Defaults = FeatureUnlock.CreateAll();

    public FeatureUnlock[] features = FeatureUnlock.CreateAll();

    /// <summary>The one text that all presentations use.</summary>
    public Label? talentUnlockedText;

    /// <summary>On the panel of a won run.</summary>
    public Label? completeUnlockedText;

    /// <summary>Holds a picture for each feature, in their order; those of the finished chapter are shown.</summary>
    public UiNode? completeUnlockedIcons;
    public float unlockPresentationStartOffset = 0.1f;

    private const float MarkerPitch = 84f;

    private Routine? _unlockSequence;
    private bool _areMarkersForBoss;

    /// <summary>Number of the chapter in which it opens.</summary>
    public static int StageOf(Feature feature) => (instance?.features ?? Defaults)[(int)feature].Stage;

    // Chapter numbers; they answer also in a scene without a bar, where the giant never opens.
    public static int GetConfiguredItemUnlockStage() => StageOf(Feature.Inventory);
    public static int GetConfiguredPetUnlockStage() => StageOf(Feature.Pet);
    public static int GetConfiguredSpeedUpUnlockStage() => StageOf(Feature.SpeedUp);
    public static int GetConfiguredTalentUnlockStage() => StageOf(Feature.Talents);
    public static int GetConfiguredDungeonUnlockStage() => StageOf(Feature.Dungeon);
    public static int GetConfiguredGiantUnlockStage() => instance is null ? int.MaxValue : StageOf(Feature.Giant);
    public static int GetConfiguredEventPassUnlockStage() => StageOf(Feature.EventPass);
    public static int GetConfiguredPiggyUnlockStage() => StageOf(Feature.PiggyBank);
    public static int GetConfiguredPetEquipmentSlotUnlockStage(int slotIndex) => StageOf(PetSlot(slotIndex));
    public static string GetPetEquipmentSlotUnlockKeyStatic(int slotIndex) => Defaults[(int)PetSlot(slotIndex)].SaveKey!;

    private static Feature PetSlot(int slotIndex) => slotIndex == 2 ? Feature.PetSlot2 : Feature.PetSlot3;

    public static bool EnsureSpeedUpUnlockedByChapter() => EnsureUnlockedByChapter(Feature.SpeedUp);
    public static bool EnsureTalentUnlockedByChapter() => EnsureUnlockedByChapter(Feature.Talents);
    public static bool EnsureDungeonUnlockedByChapter() => EnsureUnlockedByChapter(Feature.Dungeon);
    public static bool EnsureGiantUnlockedByChapter() =>
        instance is null ? Defaults[(int)Feature.Giant].IsSaved : EnsureUnlockedByChapter(Feature.Giant);

    /// <summary>A feature of the first chapter opens only through a run.</summary>
    private static bool EnsureUnlockedByChapter(Feature feature) => EnsureUnlocked(feature, byChapter: StageOf(feature) >= 2);

    public static bool IsPetEquipmentSlotUnlocked(int slotIndex) => EnsureUnlocked(PetSlot(slotIndex), byChapter: true);

    private static bool EnsureUnlocked(Feature feature, bool byChapter)
    {
        var unlock = Defaults[(int)feature];
        if (unlock.IsSaved) return true;
        if (!byChapter || SaveLoadManager.GetChapter() < StageOf(feature)) return false;
        unlock.Save();
        return true;
    }

    private void RefreshMarkers(bool isBoss)
    {
        _areMarkersForBoss = isBoss;
        var chapter = ChapterNumber;
        foreach (var unlock in features) RefreshMarker(unlock, chapter, isBoss);
        for (var i = 0; i < features.Length; i++) ArrangeNeighbours(i);
    }

    /// <summary>Several features may open at one point of the bar: the first marker lies on it, the others in a row below.</summary>
    private void ArrangeNeighbours(int index)
    {
        if (features[index] is not { Marker: { Visible: true } marker } unlock) return;
        int place = 0, below = -1;
        for (var i = 0; i < features.Length; i++)
        {
            if (features[i].Marker is not { Visible: true } || features[i].Ratio != unlock.Ratio) continue;
            if (i < index) place++;
            below++;
        }
        marker.Position = place == 0 ? Vector2.Zero : new Vector2((place - 1 - (below - 1) * 0.5f) * MarkerPitch, -MarkerPitch);
    }

    private static void RefreshMarker(FeatureUnlock unlock, int chapter, bool isBoss)
    {
        if (unlock.Marker is not { } marker) return;
        var isItsChapter = unlock.InAnyChapter || unlock.Stage == chapter;
        marker.Visible = isItsChapter && (!isBoss || unlock.StaysForBoss) && (unlock.IsPending || !unlock.IsOpen);
        marker.Anchor = marker.Anchor with { X = Math.Clamp(unlock.Ratio, 0f, 1f) };
    }

    private void QueueReached(float progress)
    {
        var chapter = ChapterNumber;
        foreach (var unlock in features)
            if (!unlock.IsMarkerOnly && progress >= unlock.Ratio && (unlock.InAnyChapter || unlock.Stage == chapter)) Queue(unlock);
    }

    private static void Queue(FeatureUnlock unlock)
    {
        if (unlock.IsPending || unlock.IsOpen) return;
        unlock.IsPending = true;
        RefreshMarker(unlock, ChapterNumber, isBoss: false);
    }

    /// <summary>Saves what was reached. It stays pending until it is presented.</summary>
    public void CommitDeferredUnlocks()
    {
        foreach (var unlock in features)
            if (unlock.IsPending) Commit(unlock);
    }

    private static void Commit(FeatureUnlock unlock)
    {
        if (unlock.IsSaved) return;
        unlock.Save();
        unlock.IsPending = true;
        var menu = InGameUIMenuController.instance;
        switch (unlock.Feature)
        {
            case Feature.Talents: InGameUI.instance?.RefreshTalentMenuUnlockState(); break;
            case Feature.PiggyBank:
                PiggyBankController.Instance?.DelayUnlockedPanelUntilBaseReturn();
                menu?.RefreshPiggyBankCounterState();
                break;
            case Feature.EventPass: EventPassController.Instance?.RefreshEventPassButtonState(); break;
            case Feature.ChainOffer: Scene.Find<ChainOfferController>(includeInactive: true)?.RefreshChainOfferButtonState(); break;
            case Feature.Giant: menu?.RefreshGiantButtonState(); break;
        }
    }

    /// <summary>Takes the number of a chapter that is finished.</summary>
    public void OpenFeaturesOf(int completedStage)
    {
        foreach (var unlock in features)
            if (!unlock.IsMarkerOnly && unlock.Stage == completedStage) Queue(unlock);
        CommitDeferredUnlocks();
    }

    /// <summary>Lists on the panel what the finished chapter has opened.</summary>
    public void RefreshCompleteUnlockedText(int completedStage)
    {
        var unlocked = features.Where(f => f.IsPending || f.IsMarkerOnly && f.Stage == completedStage).ToList();
        if (completeUnlockedText is not null)
        {
            completeUnlockedText.Visible = unlocked.Count > 0;
            completeUnlockedText.Text = string.Join('\n', unlocked.Select(f => f.Message));
        }
        if (completeUnlockedIcons is { } icons)
        {
            icons.Visible = unlocked.Count > 0;
            for (var i = 0; i < icons.Transform.ChildCount; i++) icons.Transform.Child(i).Object.SetActive(unlocked.Contains(features[i]));
        }
        foreach (var unlock in features) unlock.IsPending = false;
    }

    /// <summary>For developers: opens the talents as if the run had reached them.</summary>
    public void UnlockTalentMenuFromThreshold()
    {
        var talents = features[(int)Feature.Talents];
        stageSlider?.Value = Math.Max(stageSlider.Value, stageSlider.Max * Math.Clamp(talents.Ratio, 0f, 1f));
        Commit(talents);
        RefreshMarkers(isBoss: false);
    }

    private void StartUnlockPresentationSequence()
    {
        StopUnlockPresentationRoutines();
        HideUnlockMessage();
        _unlockSequence = StartRoutine(PresentUnlocks());
    }

    private IEnumerator<Wait> PresentUnlocks()
    {
        var pending = features.Where(f => f.IsPending).OrderBy(f => f.Ratio).ToList();
        if (pending.Count == 0) yield break;
        yield return Wait.RealSeconds(1.75f);
        foreach (var unlock in pending)
        {
            if (unlock != pending[0]) yield return Wait.RealSeconds(Math.Max(0f, unlockPresentationStartOffset));
            yield return Wait.For(Present(unlock));
        }
    }

    private IEnumerator<Wait> Present(FeatureUnlock unlock)
    {
        var marker = unlock.Marker;
        var picture = marker is { Transform.ChildCount: > 0 } ? marker.Transform.Child(0).Object : null;
        if (marker is not null)
        {
            marker.Visible = true;
            marker.Transform.SetAsLastSibling();
        }
        unlock.MarkerAnimator?.SetTrigger(AnimatorHashHolder.PopHash);
        try
        {
            yield return Wait.RealSeconds(0.75f);
            picture?.SetActive(false);
            unlock.Burst?.SetTrigger(AnimatorHashHolder.PopHash);
            AudioManager.Instance?.PlayChestUnlock();
            yield return Wait.For(ShowMessage(unlock.Message, unlock.Feature == Feature.Talents ? 0.5f : 0f));
        }
        finally
        {
            picture?.SetActive(true); // the marker is used again in the next run
        }
        unlock.IsPending = false;
        RefreshMarker(unlock, ChapterNumber, isBoss: false);
    }

    private IEnumerator<Wait> ShowMessage(string message, float delay)
    {
        if (talentUnlockedText is not { } text) yield break;
        text.Text = message;
        text.Transform.LocalScale = Vector3.Zero;
        text.Visible = true;
        if (delay > 0f) yield return Wait.RealSeconds(delay);
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 2f;
            text.Transform.LocalScale = new Vector3(Math.Min(1f, t));
            yield return default;
        }
    }

    private void HideUnlockMessage()
    {
        if (talentUnlockedText is null) return;
        talentUnlockedText.Transform.LocalScale = Vector3.Zero;
        talentUnlockedText.Visible = false;
    }

    /// <summary>An unlock that was cut off stays pending and is presented after the next run.</summary>
    private void StopUnlockPresentationRoutines() => _unlockSequence?.Stop();
}
