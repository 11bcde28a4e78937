/*
 * Builds and changes the visible parts of a talent node. The look is made late:
 * ResetSelectionVisualImmediate calls EnsureLook on an active node, and until then most methods
 * here do little or nothing. ShowState brings icon, roads, progress, breathing and fog in line
 * with the saved state and the purse. Selection and purchase run as routines over the same holder,
 * icon and shape, so each start stops its forerunner and puts back the resting scale and place.
 * CheckMaterials leaves the shape alone while the node is selected.
 */
namespace Korvane.Game.Meta;

/// <summary>How a node looks: its shape and icon, breathing, selection and the moment of a purchase.</summary>
public partial class TalentSlot
{
    private const float MaterialRefreshAfterBreathStopDelay = 0.1f;
    /// <summary>
    /// Heights of the icon. A selection moves it between low and high; PutHolderBack sets it to
    /// rest.
    /// </summary>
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

        /// <summary>
        /// Leaves one of the three models enabled: bought shows the clone; ready shows sloteRender
        /// while breathing and sloteRenderPurchasable while still; locked shows sloteRender in its
        /// locked colour.
        /// </summary>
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
    public Colour roadMatActiveColor = Colour.White, roadMatDeactiveColor = Colour.White;

    /// <summary>The roads that leave this node.</summary>
    public List<Model> connectionRenderers = [];
    public UiNode? purchaseProgressPanel;
    public Label? purchaseProgressText;
    public SceneObject? shineObje;
    public ParticleSystem? purhcasParticle;
    public Curve curvePop = Curve.EaseInOut, curvePopScale = Curve.EaseInOut;
    public Colour greenSelectedNod = Colour.White;
    /// <summary>
    /// The fog switches the holder on and off, and a selection scales it; the icon parent is moved
    /// up and down.
    /// </summary>
    public Transform? talentIconParent, talentHolder;

    /// <summary>The models of the icon. They are pale as long as the node cannot be had.</summary>
    public Model[] iconRenders = [];

    /// <summary>Knows the flag "isBreathing" and the trigger "come".</summary>
    public Animator? anim;

    public SloteShapeType? selectedShape;
    /// <summary>
    /// Indexed by GetVisualRarityIndex, which therefore has to stay within 0 to 2. An entry is
    /// filled when it is first needed and then kept.
    /// </summary>
    private readonly SloteShapeType?[] allRaritySlotes = new SloteShapeType?[3];

    /// <summary>Set for the rarer talents: their panel opens before they can be bought.</summary>
    public bool elitItemShowActive;

    private bool _isActiveSelected, _isLookBuilt, _isStandingStill;
    /// <summary>
    /// Resting scales that the curves multiply. They are read from the built models, so they must
    /// be taken while nothing is animating.
    /// </summary>
    private Vector3 nodLocalScale = Vector3.One, purchaseSlotBaseScale = Vector3.One;
    private Transform? purchaseSlotScaleTransform;
    private Routine? _selection, _feedback, _materialRestore;

    /// <summary>Everything that depends on the state and on the purse.</summary>
    private void ShowState()
    {
        var talentId = SaveLoadManager.GetTalentAndID(_id);
        // Comes before the test for the look, so it is also set for nodes that were not shown yet.
        // Once true it stays true here.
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
            // Breathing has just been switched off; the still model follows after a short delay
            // and not at once.
            if (!canPay) QueueMaterialRestore();
            // The eye of a ready node is forced open once; later refreshes leave it as it is.
            if (!_isFirstOpen) SetEyeActive(_isFirstOpen = true);
        }
        else
        {
            StopMaterialRestore();
            SetBreathing(false);
            // Comes after CheckSmallEyeOpener, so for a bought or locked node this call has the
            // last word on the forced eye.
            SetEyeActive(isPurchased);
        }
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    private void EnsureLook()
    {
        if (_isLookBuilt || buildLook is null) return;
        // Set before the rest, because RefreshSelectedShape and SetIconObje skip their work
        // without it.
        _isLookBuilt = true;
        Scene.Build(() =>
        {
            buildLook(this);
            return 0;
        });
        // Read here, before a selection can scale the holder.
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
        // The base scale is read when the transform changes and not at each refresh, since a
        // refresh in the middle of a pop would take a swollen scale for the resting one.
        if (selectedShape.sloteScale is { } scaled && scaled != purchaseSlotScaleTransform)
            (purchaseSlotScaleTransform, purchaseSlotBaseScale) = (scaled, scaled.LocalScale);
    }

    private void RestorePurchaseSlotBaseScale()
    {
        purchaseSlotScaleTransform?.LocalScale = purchaseSlotBaseScale;
    }

    public void SetIconObje()
    {
        // The icon follows the effective type, while the shape goes by typeTalent.
        if (_isLookBuilt) showIcon?.Invoke(GetEffectiveTalentType());
        RefreshShineVisual();
    }

    /// <summary>Light over a skill that is still to be had.</summary>
    public void RefreshShineVisual() => shineObje?.SetActive(IsSkillTalent() && !isPurchased && !IsFarAhead);

    /// <summary>
    /// Repaints icon and shape from the state. A silhouette keeps its grey and a selected node its
    /// selection colour; ShowShape and RestoreSlotVisualAfterSelection repaint them when that ends.
    /// </summary>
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
        // Breathing matters for a node that is ready and not bought; for others it is passed as
        // true. It is read from the animator, so a node that does not breathe gets its still model
        // without the delay.
        selectedShape?.CheckMaterials(isPurchased, isReadyForPurchase, isPurchased || !isReadyForPurchase || isBreathing);
    }

    public void RefreshStaticConnectionVisuals()
    {
        // The way to a generated rank comes with that rank.
        while (roadTemplate is not null && connectionRenderers.Count < dependentTalentSlots.Count)
            connectionRenderers.Add(roadTemplate(this, dependentTalentSlots[connectionRenderers.Count]));
        // Road i belongs to dependent slot i, so that list may grow at its end but must not be
        // reordered. All roads take their colour from this node and not from the one they lead to.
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
        // The flag in the animator is the record of the last state, so asking for the same again
        // changes nothing.
        if (anim is null || anim.GetBool(BreathingFlag) == isBreathing) return;
        anim.SetBool(BreathingFlag, isBreathing);
        // Starting repaints at once; after a stop RestoreMaterials does it.
        if (isBreathing) CheckMaterials();
    }

    private void QueueMaterialRestore()
    {
        StopMaterialRestore();
        // A node that already stands still has its resting colours and needs no routine.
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
        // The node may have been bought or locked during the delay.
        if (!isReadyForPurchase || isPurchased) yield break;
        _isStandingStill = true;
        CheckMaterials();
    }

    // How often it was bought

    private bool IsSpecial => typeTalent is >= TalentType.Quest and <= TalentType.skill_16;

    /// <summary>
    /// Takes the first entry for that side that has a target; null if there is none.
    /// </summary>
    public Transform? GetPurchaseProgressDestination(PurchaseProgressDestination destination) =>
        listdestinations.Find(d => d.destination == destination && d.targetDestination is not null)?.targetDestination;

    public Transform? GetPurchaseProgressTargetDestination() => GetPurchaseProgressDestination(PurchaseProgressDestination.front);

    public void RefreshPurchaseProgressDisplay()
    {
        if (purchaseProgressPanel is null && purchaseProgressText is null) return;
        int count = GetCurrentTalentPurchaseCount(), most = GetMaxTalentPurchaseCount();
        // Special talents, finished slots and slots that cannot be bought now show no counter.
        // With 2 bought and a limit of 3 the text is "2/3".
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
        // Selecting twice is ignored, so the animation does not start again. Deselecting twice
        // still resets the node, which clears away a half-finished movement.
        if (isSelected == _isActiveSelected)
        {
            if (!isSelected) ResetSelectionVisualImmediate();
            return;
        }
        if (isSelected) ResetSelectionVisualImmediate();
        _selection?.Stop();
        // Must follow the reset above, which sets the flag to false. On a hidden node the flag
        // changes without an animation.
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
        // All three are tinted, since any of them may be the one on show.
        foreach (var render in (ReadOnlySpan<Model>)[shape.sloteRender, shape.sloteRenderClone, shape.sloteRenderPurchasable]) render.Tint = greenSelectedNod;
        for (var t = 0f; t < 1f;)
        {
            // Takes 0.2 s of game time; halfway the icon is at 0.91 + 0.29 * 0.5 = 1.055.
            t = Math.Min(1f, t + Time.Delta * 5f);
            talentHolder.LocalScale = nodLocalScale * curvePopScale.Evaluate(t);
            talentIconParent.LocalPosition = Vector3.UnitY * (IconLow + (IconHigh - IconLow) * t);
            yield return default;
        }
    }

    private IEnumerator<Wait> Deselecting()
    {
        if (talentHolder is null || talentIconParent is null) yield break;
        // The colours come back first, then the node sinks.
        RestoreSlotVisualAfterSelection();
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * 5f);
            talentHolder.LocalScale = nodLocalScale * curvePopScale.Evaluate(1f - t);
            talentIconParent.LocalPosition = Vector3.UnitY * (IconHigh + (IconLow - IconHigh) * t);
            yield return default;
        }
        // The curve need not end at the exact resting scale, and the icon stops at 0.91, so both
        // are set here.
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
        // A hidden node is not built; it gets its look from a later call, when it is active.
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
        // A pop that was stopped leaves the shape at some scale in between; the new one has to
        // start from the base.
        RestorePurchaseSlotBaseScale();
        _feedback = StartRoutine(PurchaseFeedback());
    }

    private IEnumerator<Wait> PurchaseFeedback()
    {
        if (purhcasParticle is { } particle)
        {
            particle.Object.SetActive(true);
            // Cleared first, so a quick second purchase plays the burst from its beginning.
            particle.Stop(clear: true);
            particle.Play();
        }
        if (purchaseSlotScaleTransform is { } scaled)
            for (var t = 0f; t < 1f;)
            {
                t = Math.Min(1f, t + Time.Delta * 3f);
                // Lasts a third of a second; the last step sets the base itself, whatever the
                // curve gives at its end.
                scaled.LocalScale = t >= 1f ? purchaseSlotBaseScale : purchaseSlotBaseScale * curvePop.Evaluate(t);
                yield return default;
            }
        // The flag was cleared when the feedback began, so a selection found here was made during
        // the pop, and it is taken back.
        if (_isActiveSelected) SelectSlote(false);
    }
}
