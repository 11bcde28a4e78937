/*
 * Decides how far a talent node shows through the fog and moves its revealer there.
 * GetFogRevealState reduces purchase, readiness, rank and the forced eye to one state, and
 * IsGlimpsed adds the thin fog over it. Nearly every change ends in UpdateFogRevealVisuals, which
 * switches the revealer, the silhouette and the holder, then sets the radius at once or starts
 * OpenFog. While a panel sequence is up, a node that became available is marked as pending, and
 * RefreshFogRevealAfterAdvanceSequence has to be called to open it.
 */
namespace Korvane.Game.Meta;

/// <summary>How far the fog lets a node be seen, and the eye that opens it.</summary>
public partial class TalentSlot
{
    /// <summary>Part of the fog that goes over a step that comes next, and the colour of its prize in it.</summary>
    private const float ThinFog = 0.85f;
    private static readonly Colour Silhouette = 0xD8CCFF;

    /// <summary>How far the fog opens around a node in one of its states.</summary>
    public sealed record FogRevealStateSettings(float radius = 1f, float softenDistance = 1f);

    /// <summary>
    /// A glimpsed node has no value of its own here: it counts as Unavailable, and IsGlimpsed tells
    /// it apart.
    /// </summary>
    public enum FogRevealState { Unavailable, Available, Purchased }

    public FogRevealer? fogOfWarRevealer;
    /// <summary>
    /// If one of these is null, UpdateFogRevealVisuals falls back to the same numbers.
    /// </summary>
    public FogRevealStateSettings? unavailableFogSettings = new(0f, 0f), availableFogSettings = new(1f, 2f), purchasedFogSettings = new(1.5f, 3f);
    public FogRevealStateSettings glimpsedFogSettings = new(4f, 4.5f);
    /// <summary>
    /// Share of the way per second: at 6 a change takes about a sixth of a second.
    /// </summary>
    public float fogTransitionSpeed = 6f;

    /// <summary>Became reachable while a panel was up; the fog opens afterwards.</summary>
    public bool fogRevealPendingAdvanceSequence;

    // The eye forces a node out of the fog, whatever the rules say.
    private bool miniEyeWasOpened, _isFirstOpen, _isEyeForcedActive;
    private bool _isSilhouette, _fogRevealActiveInitialized;
    /// <summary>
    /// The state last applied, as a number; -1 matches none, so the first update is not skipped as
    /// unchanged.
    /// </summary>
    private int _currentFogState = -1;
    /// <summary>
    /// Radii are clamped to 0 or more before they are compared, so this value means that no target
    /// is set.
    /// </summary>
    private float _targetFogRadius = -float.MaxValue, _targetFogSoftenDistance = -float.MaxValue;
    private Routine? _fogTransition, _eyeOpening;

    // The eye

    public void SetEyeActive(bool isActive)
    {
        // Before the look is built there is no revealer yet, but the wish is still recorded and
        // counts at the next update.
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

    /// <param name="talentId">The stored number of the talent.</param>
    public void CheckSmallEyeOpener(int talentId)
    {
        // The first time a number above skill_5 comes in, an unbought node on show opens by
        // routine and others at once. Later calls go by the lower limit of CritDamage.
        if (talentId > (int)TalentType.skill_5 && !miniEyeWasOpened)
        {
            miniEyeWasOpened = true;
            if (!isPurchased && Object.ActiveInHierarchy) showNormalEyeWithLerp();
            else SetEyeActive(true);
        }
        else SetEyeActive(talentId >= (int)TalentType.CritDamage);
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    /// <summary>
    /// Opens the eye and takes the force away again after 0.25 + 1/2 = 0.75 s; the node then falls
    /// back to what the rules say.
    /// </summary>
    public void showBigEyeWithLerp() => OpenEye(0f, 2f, staysOpen: false);
    public void showNormalEyeWithLerp() => OpenEye(0f, 3f, staysOpen: true);

    /// <summary>Replaced talents open one after the other.</summary>
    public void showEyeWithLerp(int purchaseOrder)
    {
        Log.Info($"Timer waiting = {purchaseOrder}");
        // The order sets the wait: 0 opens without delay, 2 after 6 seconds.
        OpenEye(purchaseOrder * 3f, 5f, staysOpen: true);
    }

    private void OpenEye(float delay, float speed, bool staysOpen)
    {
        if (!Object.ActiveInHierarchy) return;
        // One opening at a time: a new call replaces the one that is waiting, together with its
        // closing step.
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

    /// <summary>
    /// The first match wins: a node far ahead counts as Unavailable even if it is bought or its eye
    /// is forced.
    /// </summary>
    public FogRevealState GetFogRevealState() =>
        IsFarAhead ? FogRevealState.Unavailable : isPurchased ? FogRevealState.Purchased : isReadyForPurchase
        || ShouldKeepEyeActive() ? FogRevealState.Available : FogRevealState.Unavailable;

    /// <summary>The step after one that can be taken now: thin fog shows the shape of its prize.</summary>
    public bool IsGlimpsed => IsFarAhead || GetFogRevealState() == FogRevealState.Unavailable
        && (previousTalentSlots.Exists(IsInReach) || prerequisiteTalentSlots.Exists(IsInReach));

    private static bool IsInReach(TalentSlot slot) => slot.isPurchased || slot.isReadyForPurchase;

    private void ShowShape(bool isSilhouette)
    {
        if (isSilhouette == _isSilhouette) return;
        // Must change before CheckMaterials runs below, which leaves the grey of the icon alone
        // while this flag is set.
        _isSilhouette = isSilhouette;
        if (isSilhouette)
            foreach (var render in iconRenders) (render.Tint, render.Grey) = (Silhouette, 1f);
        else
        {
            SetIconObje();
            CheckMaterials();
        }
    }

    /// <summary>
    /// Going at once also skips the postponement during a panel sequence.
    /// </summary>
    public void RevealForSkillPreview() => UpdateFogRevealVisuals(applyImmediately: true);

    public void RefreshFogRevealAfterAdvanceSequence()
    {
        if (!fogRevealPendingAdvanceSequence) return;
        fogRevealPendingAdvanceSequence = false;
        UpdateFogRevealVisuals(applyImmediately: false);
    }

    public void UpdateFogRevealVisuals(bool applyImmediately)
    {
        // A hidden node is left as it is and needs another call once it is shown.
        if (fogOfWarRevealer is not { } revealer || !Object.ActiveInHierarchy) return;
        var state = GetFogRevealState();
        if (isPurchased) fogRevealPendingAdvanceSequence = false;
        else if (state == FogRevealState.Available && !applyImmediately && TalentEarnedPanelHandler.IsAdvanceSequenceActive)
        {
            // Nothing has been touched yet, so the node keeps its old fog until the sequence is
            // over.
            fogRevealPendingAdvanceSequence = true;
            return;
        }
        var isGlimpsed = IsGlimpsed;
        var isSeen = isGlimpsed || state != FogRevealState.Unavailable;
        revealer.Object.SetActive(isSeen);
        revealer.Strength = isGlimpsed ? ThinFog : 1f;
        ShowShape(isGlimpsed);
        Surface(isSeen, applyImmediately);
        // An unseen node needs no radius. Forgetting the targets makes the next sighting count as
        // a change. The very first pass goes on instead, so that the revealer gets its starting
        // values.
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
        // Already there or on the way: without this, each refresh would start the transition
        // again. The radii are compared too, because glimpsed and unseen nodes share one state.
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
        // Acts on a change alone, so repeated updates do not play the rise again.
        if (talentHolder is not { } holder || holder.Object.ActiveSelf == isSeen) return;
        holder.Object.SetActive(isSeen);
        if (isSeen && !applyImmediately) anim?.SetTrigger(AnimatorHashHolder.ComeHash);
    }

    private IEnumerator<Wait> OpenFog(FogRevealer revealer, float radius, float soften)
    {
        // Starts from the present values, so a transition that was cut short goes on without a
        // jump.
        float fromRadius = revealer.ViewRadius, fromSoften = revealer.SoftenDistance;
        for (var t = 0f; t < 1f;)
        {
            // At speed 6 and frames of 0.05 s, t runs 0.3, 0.6, 0.9, 1; a radius going from 1 to
            // 1.5 passes 1.15, 1.3 and 1.45. The lower bound lets the loop end even at a speed of
            // 0.
            t = Math.Min(1f, t + Time.RealDelta * Math.Max(fogTransitionSpeed, 0.01f));
            revealer.ViewRadius = fromRadius + (radius - fromRadius) * t;
            revealer.SoftenDistance = fromSoften + (soften - fromSoften) * t;
            yield return default;
        }
    }
}
