namespace Korvane.Game.Meta;

/// <summary>How a node looks: its shape and icon, the fog around it, breathing, selection and the moment of a purchase.</summary>
public partial class TalentSlot
{
    private const float MaterialRefreshAfterBreathStopDelay = 0.1f;
    private const float IconRest = 0.9f, IconLow = 0.91f, IconHigh = 1.2f;

    /// <summary>One for each visual class: stat, quest, skill.</summary>
    public sealed class SloteShapeType
    {
        public int id;
        public required SceneObject sloteObje;

        /// <summary>Locked or breathing; bought; ready but standing still.</summary>
        public required Model sloteRender, sloteRenderClone, sloteRenderPurchasable;

        /// <summary>Pops at a purchase.</summary>
        public Transform? sloteScale;

        /// <summary>Of a node that breathes; then of one that is bought, ready or locked.</summary>
        public Colour selectableColor, selected, selectable, notSelectable;

        public void CheckMaterials(bool purchased, bool ready, bool breathing)
        {
            var isWaiting = ready && !purchased;
            sloteRender.Enabled = isWaiting ? breathing : !purchased;
            sloteRenderClone.Enabled = purchased;
            sloteRenderPurchasable.Enabled = isWaiting && !breathing;
            sloteRender.Tint = ready ? selectableColor : notSelectable;
            (sloteRenderClone.Tint, sloteRenderPurchasable.Tint) = (selected, selectable);
        }
    }

    /// <summary>How far the fog opens around a node in one of its states.</summary>
    public sealed record FogRevealStateSettings(float radius = 1f, float softenDistance = 1f);

    public enum FogRevealState { Unavailable, Available, Purchased }

    public enum PurchaseProgressDestination { front, left, right }

    public sealed record PurchaseProgressDestinationSetter(PurchaseProgressDestination destination, Transform? targetDestination);

    /// <summary>Builds what the fields below name, when the node is shown for the first time: most of the tree never is.</summary>
    public Action<TalentSlot>? buildLook;

    /// <summary>Builds the shape of a visual class when the first talent needs it.</summary>
    public Func<TalentSlot, int, SloteShapeType>? shapeTemplate;

    public Action<TalentType>? showIcon;

    /// <summary>Builds the road to a node that this one opens.</summary>
    public Func<TalentSlot, TalentSlot, Model>? roadTemplate;

    public List<PurchaseProgressDestinationSetter> listdestinations = [];
    public FogRevealer? fogOfWarRevealer;
    public FogRevealStateSettings? unavailableFogSettings = new(0f, 0f), availableFogSettings = new(1f, 2f), purchasedFogSettings = new(1.5f, 3f);
    public FogRevealStateSettings glimpsedFogSettings = new(2.2f, 2.6f);
    public float fogTransitionSpeed = 6f;

    /// <summary>Part of the fog that goes over a step that comes next, and the colour of its prize in it.</summary>
    private const float ThinFog = 0.72f;
    private static readonly Colour Silhouette = 0xD8CCFF;
    private bool _isSilhouette;
    public Colour roadMatActiveColor = Colour.White, roadMatDeactiveColor = Colour.White;

    /// <summary>The roads that leave this node.</summary>
    public List<Model> connectionRenderers = [];
    public UiNode? purchaseProgressPanel;
    public Label? purchaseProgressText;
    public SceneObject? shineObje;
    public ParticleSystem? purhcasParticle;
    public Curve curvePop = Curve.EaseInOut, curvePopScale = Curve.EaseInOut;
    public Colour greenSelectedNod = Colour.White;
    public Transform? talentIconParent, talentHolder;

    /// <summary>The models of the icon. They are pale as long as the node cannot be had.</summary>
    public Model[] iconRenders = [];

    /// <summary>Knows the flag "isBreathing" and the trigger "come".</summary>
    public Animator? anim;

    public SloteShapeType? selectedShape;
    private readonly SloteShapeType?[] allRaritySlotes = new SloteShapeType?[3];

    // The eye forces a node out of the fog, whatever the rules say.
    private bool miniEyeWasOpened, _isFirstOpen, _isEyeForcedActive;

    /// <summary>Set for the rarer talents: their panel opens before they can be bought.</summary>
    public bool elitItemShowActive;

    /// <summary>Became reachable while a panel was up; the fog opens afterwards.</summary>
    public bool fogRevealPendingAdvanceSequence;

    private bool _isActiveSelected, _isLookBuilt, _isStandingStill, _fogRevealActiveInitialized;
    private Vector3 nodLocalScale = Vector3.One, purchaseSlotBaseScale = Vector3.One;
    private Transform? purchaseSlotScaleTransform;
    private int _currentFogState = -1;
    private float _targetFogRadius = -float.MaxValue, _targetFogSoftenDistance = -float.MaxValue;
    private Routine? _selection, _feedback, _fogTransition, _materialRestore, _eyeOpening;

    /// <summary>Everything that depends on the state and on the purse.</summary>
    private void ShowState()
    {
        var talentId = SaveLoadManager.GetTalentAndID(_id);
        elitItemShowActive |= talentId >= (int)TalentType.CritDamage;
        if (!_isLookBuilt) return;
        RefreshShineVisual();
        CheckSmallEyeOpener(talentId);
        RefreshPurchaseProgressDisplay();
        CheckMaterials();
        RefreshStaticConnectionVisuals();
        if (isReadyForPurchase && !isPurchased)
        {
            var canPay = SloteHandler.CanAffordCurrentPrice(SloteHandler.GetCurrentPurchasePrice());
            SetBreathing(canPay);
            if (!canPay) QueueMaterialRestore();
            if (!_isFirstOpen) SetEyeActive(_isFirstOpen = true);
        }
        else
        {
            StopMaterialRestore();
            SetBreathing(false);
            SetEyeActive(isPurchased);
        }
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    private void EnsureLook()
    {
        if (_isLookBuilt || buildLook is null) return;
        _isLookBuilt = true;
        Scene.Build(() =>
        {
            buildLook(this);
            return 0;
        });
        if (talentHolder is not null) nodLocalScale = talentHolder.LocalScale;
        RefreshSelectedShape(typeTalent);
        SetIconObje();
    }

    // Shape, icon and colours

    public void HideShapes()
    {
        foreach (var shape in allRaritySlotes) shape?.sloteObje.SetActive(false);
    }

    public void RefreshSelectedShape(TalentType type)
    {
        if (!_isLookBuilt || shapeTemplate is null) return;
        var index = GetVisualRarityIndex(type);
        selectedShape = allRaritySlotes[index] ??= Scene.Build(() => shapeTemplate(this, index));
        foreach (var shape in allRaritySlotes) shape?.sloteObje.SetActive(shape == selectedShape);
        if (selectedShape.sloteScale is { } scaled && scaled != purchaseSlotScaleTransform)
            (purchaseSlotScaleTransform, purchaseSlotBaseScale) = (scaled, scaled.LocalScale);
    }

    private void RestorePurchaseSlotBaseScale()
    {
        purchaseSlotScaleTransform?.LocalScale = purchaseSlotBaseScale;
    }

    public void SetIconObje()
    {
        if (_isLookBuilt) showIcon?.Invoke(GetEffectiveTalentType());
        RefreshShineVisual();
    }

    /// <summary>Light over a skill that is still to be had.</summary>
    public void RefreshShineVisual() => shineObje?.SetActive(IsSkillTalent() && !isPurchased && !IsFarAhead);

    public void CheckMaterials()
    {
        RefreshSelectedShape(typeTalent);
        if (!_isSilhouette)
            foreach (var render in iconRenders) render.Grey = isPurchased || isReadyForPurchase ? 0f : 0.55f;
        // A node that was found too dear stays as it is until it breathes again.
        if (!_isActiveSelected) selectedShape?.CheckMaterials(isPurchased, isReadyForPurchase, breathing: !_isStandingStill);
    }

    private void RestoreSlotVisualAfterSelection()
    {
        RefreshSelectedShape(typeTalent);
        var isBreathing = anim?.GetBool(BreathingFlag) == true;
        selectedShape?.CheckMaterials(isPurchased, isReadyForPurchase, isPurchased || !isReadyForPurchase || isBreathing);
    }

    public void RefreshStaticConnectionVisuals()
    {
        // The way to a generated rank comes with that rank.
        while (roadTemplate is not null && connectionRenderers.Count < dependentTalentSlots.Count)
            connectionRenderers.Add(roadTemplate(this, dependentTalentSlots[connectionRenderers.Count]));
        var colour = isPurchased ? roadMatActiveColor : roadMatDeactiveColor;
        foreach (var road in connectionRenderers) road.Tint = colour;
    }

    public void RefreshPermanentRangeConversionVisuals()
    {
        SetIconObje();
        RefreshPurchaseProgressDisplay();
        CheckMaterials();
    }

    // Breathing

    private const string BreathingFlag = "isBreathing";

    /// <summary>A node that can be paid breathes. One that stops takes its resting colours a moment later.</summary>
    private void SetBreathing(bool isBreathing)
    {
        if (isBreathing)
        {
            StopMaterialRestore();
            _isStandingStill = false;
        }
        if (anim is null || anim.GetBool(BreathingFlag) == isBreathing) return;
        anim.SetBool(BreathingFlag, isBreathing);
        if (isBreathing) CheckMaterials();
    }

    private void QueueMaterialRestore()
    {
        StopMaterialRestore();
        if (Object.ActiveInHierarchy && !_isStandingStill) _materialRestore = StartRoutine(RestoreMaterials());
    }

    private void StopMaterialRestore()
    {
        _materialRestore?.Stop();
        _materialRestore = null;
    }

    private IEnumerator<Wait> RestoreMaterials()
    {
        yield return Wait.Seconds(MaterialRefreshAfterBreathStopDelay);
        if (!isReadyForPurchase || isPurchased) yield break;
        _isStandingStill = true;
        CheckMaterials();
    }

    // The eye

    public void SetEyeActive(bool isActive)
    {
        if (_isLookBuilt && fogOfWarRevealer is null) return;
        _isEyeForcedActive = isActive;
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    public void RefreshEyeVisuals()
    {
        RefreshShineVisual();
        RefreshEyeRadius();
    }

    public void RefreshEyeRadius() => UpdateFogRevealVisuals(applyImmediately: false);

    public bool ShouldKeepEyeActive() => _isEyeForcedActive || HasAlwaysVisibleEye();
    public bool HasAlwaysVisibleEye() => IsStarterSlot() || IsSpecial;

    private bool IsSpecial => typeTalent is >= TalentType.Quest and <= TalentType.skill_16;

    /// <param name="talentId">The stored number of the talent.</param>
    public void CheckSmallEyeOpener(int talentId)
    {
        if (talentId > (int)TalentType.skill_5 && !miniEyeWasOpened)
        {
            miniEyeWasOpened = true;
            if (!isPurchased && Object.ActiveInHierarchy) showNormalEyeWithLerp();
            else SetEyeActive(true);
        }
        else SetEyeActive(talentId >= (int)TalentType.CritDamage);
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    public void showBigEyeWithLerp() => OpenEye(0f, 2f, staysOpen: false);
    public void showNormalEyeWithLerp() => OpenEye(0f, 3f, staysOpen: true);

    /// <summary>Replaced talents open one after the other.</summary>
    public void showEyeWithLerp(int purchaseOrder)
    {
        Log.Info($"Timer waiting = {purchaseOrder}");
        OpenEye(purchaseOrder * 3f, 5f, staysOpen: true);
    }

    private void OpenEye(float delay, float speed, bool staysOpen)
    {
        if (!Object.ActiveInHierarchy) return;
        _eyeOpening?.Stop();
        _eyeOpening = StartRoutine(OpeningEye(delay, speed, staysOpen));
    }

    private IEnumerator<Wait> OpeningEye(float delay, float speed, bool staysOpen)
    {
        if (delay > 0f) yield return Wait.Seconds(delay);
        SetEyeActive(true);
        yield return Wait.Seconds(0.25f + 1f / speed);
        if (!staysOpen) SetEyeActive(false);
    }

    // The fog

    /// <summary>In the rank after the next.</summary>
    public bool IsFarAhead
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            UpdateFogRevealVisuals(applyImmediately: false);
        }
    }

    public FogRevealState GetFogRevealState() =>
        IsFarAhead ? FogRevealState.Unavailable : isPurchased ? FogRevealState.Purchased : isReadyForPurchase || ShouldKeepEyeActive() ? FogRevealState.Available : FogRevealState.Unavailable;

    /// <summary>The step after one that can be taken now: thin fog shows the shape of its prize.</summary>
    public bool IsGlimpsed => IsFarAhead || GetFogRevealState() == FogRevealState.Unavailable && (previousTalentSlots.Exists(IsInReach) || prerequisiteTalentSlots.Exists(IsInReach));

    private static bool IsInReach(TalentSlot slot) => slot.isPurchased || slot.isReadyForPurchase;

    private void ShowShape(bool isSilhouette)
    {
        if (isSilhouette == _isSilhouette) return;
        _isSilhouette = isSilhouette;
        if (isSilhouette)
            foreach (var render in iconRenders) (render.Tint, render.Grey) = (Silhouette, 1f);
        else
        {
            SetIconObje();
            CheckMaterials();
        }
    }

    public void RevealForSkillPreview() => UpdateFogRevealVisuals(applyImmediately: true);

    public void RefreshFogRevealAfterAdvanceSequence()
    {
        if (!fogRevealPendingAdvanceSequence) return;
        fogRevealPendingAdvanceSequence = false;
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    public void UpdateFogRevealVisuals(bool applyImmediately)
    {
        if (fogOfWarRevealer is not { } revealer || !Object.ActiveInHierarchy) return;
        var state = GetFogRevealState();
        if (isPurchased) fogRevealPendingAdvanceSequence = false;
        else if (state == FogRevealState.Available && !applyImmediately && TalentEarnedPanelHandler.IsAdvanceSequenceActive)
        {
            fogRevealPendingAdvanceSequence = true;
            return;
        }
        var isGlimpsed = IsGlimpsed;
        var isSeen = isGlimpsed || state != FogRevealState.Unavailable;
        revealer.Object.SetActive(isSeen);
        revealer.Strength = isGlimpsed ? ThinFog : 1f;
        ShowShape(isGlimpsed);
        Surface(isSeen, applyImmediately);
        if (!isSeen && _fogRevealActiveInitialized)
        {
            _fogTransition?.Stop();
            _currentFogState = (int)state;
            _targetFogRadius = _targetFogSoftenDistance = -float.MaxValue;
            return;
        }
        _fogRevealActiveInitialized = true;
        var settings = state switch
        {
            FogRevealState.Purchased => purchasedFogSettings ?? new FogRevealStateSettings(1.5f, 3f),
            FogRevealState.Available => availableFogSettings ?? new FogRevealStateSettings(1f, 2f),
            _ when isGlimpsed => glimpsedFogSettings,
            _ => unavailableFogSettings ?? new FogRevealStateSettings(0f, 0f),
        };
        float radius = Math.Max(0f, settings.radius), soften = Math.Max(0f, settings.softenDistance);
        if (!applyImmediately && _currentFogState == (int)state
            && Geometry.Approximately(radius, _targetFogRadius) && Geometry.Approximately(soften, _targetFogSoftenDistance)) return;
        (_currentFogState, _targetFogRadius, _targetFogSoftenDistance) = ((int)state, radius, soften);
        _fogTransition?.Stop();
        if (applyImmediately) (revealer.ViewRadius, revealer.SoftenDistance) = (radius, soften);
        else _fogTransition = StartRoutine(OpenFog(revealer, radius, soften));
    }

    /// <summary>In the thick of the clouds there is nothing to see; a node that comes into reach rises out of them.</summary>
    private void Surface(bool isSeen, bool applyImmediately)
    {
        if (talentHolder is not { } holder || holder.Object.ActiveSelf == isSeen) return;
        holder.Object.SetActive(isSeen);
        if (isSeen && !applyImmediately) anim?.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    private IEnumerator<Wait> OpenFog(FogRevealer revealer, float radius, float soften)
    {
        float fromRadius = revealer.ViewRadius, fromSoften = revealer.SoftenDistance;
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.RealDelta * Math.Max(fogTransitionSpeed, 0.01f));
            revealer.ViewRadius = fromRadius + (radius - fromRadius) * t;
            revealer.SoftenDistance = fromSoften + (soften - fromSoften) * t;
            yield return default;
        }
    }

    // How often it was bought

    public Transform? GetPurchaseProgressDestination(PurchaseProgressDestination destination) =>
        listdestinations.Find(d => d.destination == destination && d.targetDestination is not null)?.targetDestination;

    public Transform? GetPurchaseProgressTargetDestination() => GetPurchaseProgressDestination(PurchaseProgressDestination.front);

    public void RefreshPurchaseProgressDisplay()
    {
        if (purchaseProgressPanel is null && purchaseProgressText is null) return;
        int count = GetCurrentTalentPurchaseCount(), most = GetMaxTalentPurchaseCount();
        var isShown = !IsSpecial && count < most && CanSlotePurchasable();
        if (purchaseProgressPanel is { } panel)
        {
            panel.Visible = isShown;
            if (isShown && GetPurchaseProgressTargetDestination() is { } place && panel.Get<WorldAnchor>() is { } anchor) anchor.Target = place;
        }
        purchaseProgressText?.Text = isShown ? $"{count}/{most}" : "";
    }

    // Selection

    public void SelectSlote(bool isSelected)
    {
        if (isSelected == _isActiveSelected)
        {
            if (!isSelected) ResetSelectionVisualImmediate();
            return;
        }
        if (isSelected) ResetSelectionVisualImmediate();
        _selection?.Stop();
        _isActiveSelected = isSelected;
        if (Object.ActiveInHierarchy) _selection = StartRoutine(isSelected ? Selecting() : Deselecting());
    }

    public void CloseSloteDatas()
    {
        if (_isActiveSelected) SelectSlote(false);
    }

    private IEnumerator<Wait> Selecting()
    {
        if (talentHolder is null || talentIconParent is null || selectedShape is not { } shape) yield break;
        foreach (var render in (ReadOnlySpan<Model>)[shape.sloteRender, shape.sloteRenderClone, shape.sloteRenderPurchasable]) render.Tint = greenSelectedNod;
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * 5f);
            talentHolder.LocalScale = nodLocalScale * curvePopScale.Evaluate(t);
            talentIconParent.LocalPosition = Vector3.UnitY * (IconLow + (IconHigh - IconLow) * t);
            yield return default;
        }
    }

    private IEnumerator<Wait> Deselecting()
    {
        if (talentHolder is null || talentIconParent is null) yield break;
        RestoreSlotVisualAfterSelection();
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * 5f);
            talentHolder.LocalScale = nodLocalScale * curvePopScale.Evaluate(1f - t);
            talentIconParent.LocalPosition = Vector3.UnitY * (IconHigh + (IconLow - IconHigh) * t);
            yield return default;
        }
        PutHolderBack();
    }

    private void PutHolderBack()
    {
        talentHolder?.LocalScale = nodLocalScale;
        talentIconParent?.LocalPosition = Vector3.UnitY * IconRest;
    }

    /// <summary>The first thing that a node does when it is shown, so it is here that it gets its look.</summary>
    public void ResetSelectionVisualImmediate()
    {
        if (Object.ActiveInHierarchy) EnsureLook();
        _selection?.Stop();
        _isActiveSelected = false;
        if (!_isLookBuilt) return;
        PutHolderBack();
        RestoreSlotVisualAfterSelection();
        RestorePurchaseSlotBaseScale();
    }

    // A purchase

    public void PlayPurchaseFeedback()
    {
        if (!Object.ActiveInHierarchy) return;
        _selection?.Stop();
        _isActiveSelected = false;
        PutHolderBack();
        _feedback?.Stop();
        RestorePurchaseSlotBaseScale();
        _feedback = StartRoutine(PurchaseFeedback());
    }

    private IEnumerator<Wait> PurchaseFeedback()
    {
        if (purhcasParticle is { } particle)
        {
            particle.Object.SetActive(true);
            particle.Stop(clear: true);
            particle.Play();
        }
        if (purchaseSlotScaleTransform is { } scaled)
            for (var t = 0f; t < 1f;)
            {
                t = Math.Min(1f, t + Time.Delta * 3f);
                scaled.LocalScale = t >= 1f ? purchaseSlotBaseScale : purchaseSlotBaseScale * curvePop.Evaluate(t);
                yield return default;
            }
        if (_isActiveSelected) SelectSlote(false);
    }
}
