/*
 * Moves the camera over the talent tree. Dragging, the wheel and the glides write
 * desiredCameraPosition, and UpdateCameraMotion draws the rig after it frame by frame; only
 * snapping and clamping place the rig directly. Targets pass through GetClampedCameraPosition, so
 * RecalculateCameraBounds must have run before, and again when the slots or the reached rank
 * change. One routine at a time owns the glide: a new glide, a drag, the wheel or a press on a
 * slot stops the one before. lastFocusedSlot is the place that the return button leads to and
 * measures its distance from.
 */
namespace Korvane.Game.Meta;

// The player's hand on the tree: dragging pans the camera, a tap opens a slot, and after a purchase the view travels on.
public partial class TalentTreeCreator
{
    /// <summary>The rig that pans over the tree; the talent camera rides on it.</summary>
    public SceneObject? camMove;
    public int maskGround = Physics.Mask(Layers.Ground), maskSlote = Physics.Mask(Layers.Talent);
    public float cameraBottomPadding = 2f, cameraTopPadding = 2f, cameraHorizontalPadding = 3f;

    /// <summary>How far the camera may go behind and ahead of the reached rank.</summary>
    public float rankCameraBackwardLimit = 3f, rankCameraForwardLimit = 25f;
    /// <summary>
    /// Seconds. The second value is also the wait before each glide that FocusCameraOnSlot starts,
    /// not just after a preview.
    /// </summary>
    public float cameraFocusDuration = 0.25f, skillSlotPreviewReturnDelay = 1f;
    public float skillPrizePreviewStartDelay = 1.5f, skillPrizePreviewHoldDelay = 1.5f, postSkillSlotPreviewDelay;
    /// <summary>
    /// X shifts sideways, Y along the tree, where cameraFocusZOffset is added to it.
    /// </summary>
    public Vector2 cameraFocusOffset;
    public float cameraFocusZOffset = -4f;

    /// <summary>A slot counts as further up the tree from this distance on.</summary>
    public float slotLevelTolerance = 0.25f;
    public Curve? cameraFocusEaseCurve;
    public float cameraDragSmoothTime = 0.06f, cameraDragMaxSpeed = 90f;

    /// <summary>How far the camera moves for each unit of ground that the finger passes.</summary>
    public float cameraDragResponseMultiplier = 1.35f;

    /// <summary>On the canvas.</summary>
    public float cameraDragThresholdPixels = 18f;

    /// <summary>How far one step of the wheel goes along the tree.</summary>
    private const float WheelStep = 4f;
    public KitButton? returnToLastPurchasedButton;
    public float returnButtonShowDistance = 6f, returnButtonScaleDuration = 0.05f;
    public Curve? returnButtonScaleCurve;
    /// <summary>
    /// Change it through SetInputLocked, which also drops the slots of the last taps and closes the
    /// panel; set directly, it only makes the press forgotten.
    /// </summary>
    public bool inputLocked;

    // Where the camera wants to be; the rig follows it softly.
    private Vector3 desiredCameraPosition, cameraDragVelocity;

    // The present press
    private bool isMovingAround, _isSloteDataOpened, hasPointerDownGroundPosition;
    /// <summary>
    /// The first is the wanted place at the press and _rigAtPress the real one. They differ while
    /// the rig still lags behind, and HandleDrag needs both.
    /// </summary>
    private Vector3 cameraPointerDownPosition, pointerDownGroundPosition, _rigAtPress;
    private Vector2 pointerDownScreenPosition;
    /// <summary>
    /// The collider object that was hit last, not the slot; the slot is found among its parents.
    /// </summary>
    private SceneObject? slote;
    private TalentSlot? oldSlote;

    private Routine? cameraFocusRoutine, returnButtonScaleRoutine;
    private TalentSlot? lastFocusedSlot, lastAutoProgressionSlot, pendingSkillPreviewSlot, pendingSkillPreviewReturnSlot;
    /// <summary>
    /// The X limits already contain their padding, while the Z limits get theirs in
    /// GetClampedCameraPosition.
    /// </summary>
    private float minBackDistancePos, maxFrontDistancePos, minXPosDistance, maxXPosDistance;
    /// <summary>
    /// The state asked for last, even while the button is still scaling towards it.
    /// </summary>
    private bool isReturnButtonVisible;

    // Where the camera may go

    private void RecalculateCameraBounds()
    {
        // Starts from the far ends so that the first slot sets both. Without slots these values
        // would remain, which is why an empty list falls back to the anchor or to zero.
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var slot in allSloteInScene)
        {
            min = Vector3.Min(min, slot.Transform.Position);
            max = Vector3.Max(max, slot.Transform.Position);
        }
        var anchor = FindRankAnchor();
        if (allSloteInScene.Count == 0) min = max = anchor ?? Vector3.Zero;
        minXPosDistance = min.X - cameraHorizontalPadding;
        maxXPosDistance = max.X + cameraHorizontalPadding;
        // With an anchor the paddings cancel out again when clamping. An anchor at Z 10 stores 9
        // and 33, and the camera may go from 7 to 35, which is 3 behind and 25 ahead. Without one
        // the slots set the limits and the paddings do widen them.
        minBackDistancePos = anchor is { } back ? back.Z - Math.Max(0f, rankCameraBackwardLimit) + cameraBottomPadding : min.Z;
        maxFrontDistancePos = anchor is { } front ? front.Z + Math.Max(0f, rankCameraForwardLimit) - cameraTopPadding : max.Z;
    }

    /// <summary>
    /// An index outside the list counts as the first or last rank; without ranks there is none.
    /// </summary>
    private OtherTalentTrees? ReachedRank =>
        allRankTalentTrees.Count > 0 ? allRankTalentTrees[Math.Clamp(currentReachedRankIndex, 0, allRankTalentTrees.Count - 1)] : null;

    /// <summary>
    /// The rank's own object comes first, then its first slot. Null when there is neither, and the
    /// bounds then follow the slots.
    /// </summary>
    private Vector3? FindRankAnchor() => (ReachedRank?.rankObject?.Transform ?? FirstSlotOf(ReachedRank)?.Transform)?.Position;

    private static TalentSlot? FirstSlotOf(OtherTalentTrees? rank) => rank is null ? null
        : rank.rankSlotsVisibleFromtheStart.Concat(rank.rankSlotsEnd).Concat(rank.rankSlotsAll).Concat(rank.rankSlotsStartNode).FirstOrDefault();

    /// <summary>
    /// Height is always 0. The lower limit is applied last, so it wins should the limits ever
    /// cross: with 7 and 5 the result is 7, where Math.Clamp would throw.
    /// </summary>
    private Vector3 GetClampedCameraPosition(Vector3 place)
    {
        float back = minBackDistancePos - cameraBottomPadding, front = maxFrontDistancePos + cameraTopPadding;
        return new Vector3(Math.Max(minXPosDistance, Math.Min(place.X, maxXPosDistance)), 0f, Math.Max(back, Math.Min(place.Z, front)));
    }

    /// <summary>
    /// With the default offsets a slot at X 2, Z 20 puts the rig at X 2, Z 16 before clamping.
    /// </summary>
    private Vector3 GetClampedCameraPositionForSlot(TalentSlot slot)
    {
        var at = slot.Transform.Position;
        return GetClampedCameraPosition(new Vector3(at.X + cameraFocusOffset.X, 0f, at.Z + cameraFocusOffset.Y + cameraFocusZOffset));
    }

    /// <summary>
    /// Clamps the rig too, so that it doesn't drift back from outside after the bounds have shrunk.
    /// </summary>
    private void ClampCameraToCurrentBounds()
    {
        desiredCameraPosition = GetClampedCameraPosition(desiredCameraPosition);
        if (camMove.Live() is { } rig) rig.Transform.Position = GetClampedCameraPosition(rig.Transform.Position);
    }

    /// <summary>
    /// The velocity is carried from frame to frame in cameraDragVelocity, so whoever moves the rig
    /// in one jump must reset it. The lower limits keep a setting of zero from stopping or
    /// upsetting the damping.
    /// </summary>
    private void UpdateCameraMotion()
    {
        if (camMove.Live() is { } rig)
            rig.Transform.Position = Geometry.SmoothDamp(rig.Transform.Position, desiredCameraPosition, ref cameraDragVelocity,
                Math.Max(0.01f, cameraDragSmoothTime), Math.Max(0.01f, cameraDragMaxSpeed), Time.Delta);
    }

    // The pointer

    private void PurchaseSystemInput()
    {
        if (inputLocked)
        {
            ForgetPress();
            return;
        }
        if (Pointer.Wheel != 0f && !Pointer.IsOverUi)
        {
            StopCameraFocus();
            // Adds to the wanted place and not to the rig's, so quick turns of the wheel add up
            // although the rig lags.
            desiredCameraPosition = GetClampedCameraPosition(desiredCameraPosition + new Vector3(0f, 0f, Pointer.Wheel * WheelStep));
        }
        // The release goes first, so that a release and a new press in the same frame end the old
        // press before the new one overwrites its state.
        if (Pointer.WasReleased && !HandleRelease()) return;
        if (Pointer.WasPressed && !HandlePress()) return;
        if (Pointer.IsDown) HandleDrag();
    }

    /// <summary>
    /// Clears the flags alone; slote and oldSlote stay, since the next tap needs them to close the
    /// open slot.
    /// </summary>
    private void ForgetPress() => isMovingAround = _isSloteDataOpened = hasPointerDownGroundPosition = false;

    /// <summary>False when nothing more is to be done in this frame; the press tells the same way.</summary>
    private bool HandleRelease()
    {
        // A release over the interface is no tap on the tree: it neither opens a slot nor closes
        // the panel.
        if (Pointer.IsOverUi)
        {
            _isSloteDataOpened = isMovingAround = false;
            return false;
        }
        if (!isMovingAround)
        {
            // The slot before is closed ahead of opening the new one, as both can be the same slot
            // when it is tapped twice.
            oldSlote.Live()?.CloseSloteDatas();
            if (_isSloteDataOpened)
            {
                _isSloteDataOpened = false;
                // The slot may have been destroyed between press and release.
                if (slote.Live() is not { } hit) return false;
                if (hit.GetInParents<TalentSlot>() is { } slot)
                {
                    slot.OpenSloteDatas();
                    // Runs even when OpenSloteDatas has turned the tap down, so a slot that isn't
                    // ready is still brought into view.
                    FocusCameraOnSlot(slot, isAutoFocus: false);
                }
            }
            else
            {
                SloteHandler.Instance?.ClosePanel();
                Log.Info("clickedEmptyArea12");
            }
        }
        isMovingAround = hasPointerDownGroundPosition = false;
        return true;
    }

    private bool HandlePress()
    {
        if (Pointer.IsOverUi || camMove.Live() is not { } rig) return false;
        // Takes the wanted place, so a drag that begins while the rig still glides goes on from
        // where it was heading.
        cameraPointerDownPosition = desiredCameraPosition;
        _rigAtPress = rig.Transform.Position;
        pointerDownScreenPosition = Pointer.Position;
        // If the ray misses the ground the flag stays false and this press can't become a drag.
        hasPointerDownGroundPosition = TryGetGroundPoint(out pointerDownGroundPosition);
        isMovingAround = _isSloteDataOpened = false;
        var (from, direction) = UiSystem.CanvasToRay(Pointer.Position);
        // A slot far ahead counts as empty ground: the press may still turn into a drag, and a
        // plain release closes the panel.
        if (!Physics.Raycast(from, direction, float.MaxValue, out var hit, maskSlote) || hit.Collider.Object.GetInParents<TalentSlot>() is { IsFarAhead: true })
            return true;
        // Only a press on a slot stops the glide here; on empty ground it runs on until the finger
        // really drags.
        StopCameraFocus();
        if (slote.Live() is { } before) oldSlote = before.GetInParents<TalentSlot>();
        slote = hit.Collider.Object;
        _isSloteDataOpened = true;
        return true;
    }

    private void HandleDrag()
    {
        if (!isMovingAround)
        {
            // Compared as squares, 18 × 18 = 324. A slip of 10 by 15 pixels gives 325 and starts
            // the drag, 10 by 14 gives 296 and remains a tap.
            var slipped = Vector2.DistanceSquared(Pointer.Position, pointerDownScreenPosition);
            if (Pointer.IsOverUi || !hasPointerDownGroundPosition || slipped < cameraDragThresholdPixels * cameraDragThresholdPixels) return;
            StopCameraFocus();
            // From here on the release is no longer a tap.
            _isSloteDataOpened = false;
            isMovingAround = true;
        }
        if (camMove.Live() is not { } rig || !TryGetGroundPoint(out var ground)) return;
        // As seen from where the camera stood at the press: what it has moved since is not the finger's way.
        var dragged = pointerDownGroundPosition - ground + rig.Transform.Position - _rigAtPress;
        // Reckoned from the press anew in each frame, so no error builds up. Two units of ground
        // under the finger move the camera 2.7.
        desiredCameraPosition = GetClampedCameraPosition(cameraPointerDownPosition + dragged * Math.Max(0.1f, cameraDragResponseMultiplier));
    }

    /// <summary>
    /// After a miss the point means nothing, so callers must look at the result first.
    /// </summary>
    private bool TryGetGroundPoint(out Vector3 point)
    {
        var (from, direction) = UiSystem.CanvasToRay(Pointer.Position);
        var isHit = Physics.Raycast(from, direction, float.MaxValue, out var hit, maskGround);
        point = hit.Point.Flat();
        return isHit;
    }

    /// <summary>A locked tree forgets the press and closes its panel.</summary>
    public void SetInputLocked(bool isLocked)
    {
        // Locking twice must not close the panel a second time.
        if (inputLocked == isLocked) return;
        inputLocked = isLocked;
        if (!isLocked) return;
        ForgetPress();
        (oldSlote, slote) = (null, null);
        SloteHandler.Instance?.ClosePanel();
    }

    // Glides

    private void StopCameraFocus()
    {
        // The wanted place stays where the glide had brought it, and the rig settles there.
        cameraFocusRoutine?.Stop();
        cameraFocusRoutine = null;
    }

    public void FocusCameraOnSlot(TalentSlot? slot, bool isAutoFocus)
    {
        if (slot.Live() is not { } target || camMove.Live() is null) return;
        StopCameraFocus();
        lastFocusedSlot = target;
        // The target is fixed now, with the present bounds, although the glide starts only after a
        // wait.
        cameraFocusRoutine = StartRoutine(Focus(GetClampedCameraPositionForSlot(target)));
    }

    private IEnumerator<Wait> Focus(Vector3 target)
    {
        yield return Wait.Seconds(Math.Max(0f, skillSlotPreviewReturnDelay));
        yield return Wait.For(MoveCameraToPositionRoutine(target));
    }

    private IEnumerator<Wait> MoveCameraToPositionRoutine(Vector3 target)
    {
        // Starts from the wanted place, not the rig's, so the rig's lag causes no step back.
        var start = desiredCameraPosition;
        var duration = Math.Max(0.01f, cameraFocusDuration);
        for (var t = 0f; t < 1f;)
        {
            // Can pass 1 in the last step: at 0.25 seconds and frames of 0.1 it reads 0.4, 0.8 and
            // 1.2, and the curve is asked for 1 at most.
            t += Time.Delta / duration;
            desiredCameraPosition = Vector3.Lerp(start, target, (cameraFocusEaseCurve ?? Curve.EaseInOut).Evaluate(Math.Clamp(t, 0f, 1f)));
            yield return default;
        }
        // Lands exactly on the target even if the curve doesn't end at 1.
        desiredCameraPosition = target;
    }

    public void PreviewCameraOnSlotThenReturn(TalentSlot? previewSlot, TalentSlot? returnSlot)
    {
        if (previewSlot.Live() is not { } preview || returnSlot.Live() is not { } back || camMove.Live() is null) return;
        StopCameraFocus();
        // The return button should lead to the slot where the trip ends, not to the one that is
        // merely shown.
        lastFocusedSlot = back;
        cameraFocusRoutine = StartRoutine(Preview(preview, back));
    }

    private IEnumerator<Wait> Preview(TalentSlot preview, TalentSlot back)
    {
        yield return Wait.For(MoveCameraToPositionRoutine(GetClampedCameraPositionForSlot(preview)));
        yield return Wait.Seconds(Math.Max(0f, skillPrizePreviewHoldDelay));
        // Worked out only after the hold, so it follows bounds that changed in the meantime.
        yield return Wait.For(MoveCameraToPositionRoutine(GetClampedCameraPositionForSlot(back)));
    }

    /// <summary>
    /// Holds one pair; a later call replaces a pair that hasn't been played.
    /// </summary>
    public void QueueSkillPreviewAfterPrize(TalentSlot? previewSlot, TalentSlot? returnSlot) =>
        (pendingSkillPreviewSlot, pendingSkillPreviewReturnSlot) = (previewSlot, returnSlot);

    public void PlayQueuedSkillPreviewAfterPrize() => StartRoutine(PlayQueuedSkillPreviewAfterPrizeRoutine());

    /// <summary>Shows where the next skill waits, then comes back.</summary>
    public IEnumerator<Wait> PlayQueuedSkillPreviewAfterPrizeRoutine()
    {
        if (pendingSkillPreviewSlot.Live() is not { } preview || pendingSkillPreviewReturnSlot.Live() is not { } back) yield break;
        // Emptied before the first wait, so a second call during it finds nothing and doesn't play
        // the preview twice.
        pendingSkillPreviewSlot = pendingSkillPreviewReturnSlot = null;
        yield return Wait.Seconds(Math.Max(0f, skillPrizePreviewStartDelay));
        preview.RevealForSkillPreview();
        PreviewCameraOnSlotThenReturn(preview, back);
        // A drag that stops the glide ends this wait as well, so whoever waits for the routine
        // isn't left hanging.
        yield return Wait.Until(() => cameraFocusRoutine is not { IsRunning: true });
        yield return Wait.Seconds(Math.Max(0f, postSkillSlotPreviewDelay));
    }

    // After a purchase

    private void RegisterPurchasedSlotFocus(TalentSlot purchased)
    {
        // Must be settled before lastAutoProgressionSlot is overwritten below. A stat moves the
        // view on; a skill or quest does so only if no slot is remembered or it is the remembered
        // one. Otherwise the camera stays on the purchase and no preview is queued.
        var isProgression = TalentSlot.TryGetPlayerStatType(purchased.GetEffectiveTalentType(), out _)
            || lastAutoProgressionSlot.Live() is null || lastAutoProgressionSlot == purchased;
        var target = isProgression ? GetPostPurchaseFocusSlot(purchased) : purchased;
        lastFocusedSlot = lastAutoProgressionSlot = target;
        // Both numbers are saved, because GetSavedFocusedSlot falls back to the purchase when no
        // focus is stored.
        SavePrefs.SetInt(LastPurchasedTalentSlotIdKey, purchased.GetID());
        SavePrefs.SetInt(LastFocusedTalentSlotIdKey, target.GetID());
        if (isProgression && purchased.IsSkillTalent() && FindNextSkillSlot(purchased) is { } skill) QueueSkillPreviewAfterPrize(skill, target);
        FocusCameraOnSlot(target, isAutoFocus: true);
        SetReturnButtonVisible(false, instant: true);
    }

    /// <summary>
    /// Linked slots come first, then any that can be bought further up, and at last the purchased
    /// slot itself, so there is always a target.
    /// </summary>
    private TalentSlot GetPostPurchaseFocusSlot(TalentSlot purchased) =>
        FindNearestPurchasableConnectedSlot(purchased) ?? FindNearestPurchasableSlotAboveLevel(purchased) ?? purchased;

    private static TalentSlot? FindNearestPurchasableConnectedSlot(TalentSlot from) => FindNearest(from, from.nextTalentSlots, IsPurchasable);

    private TalentSlot? FindNearestPurchasableSlotAboveLevel(TalentSlot from) => FindNearest(from, allSloteInScene, s => IsAbove(from, s) && IsPurchasable(s));

    /// <summary>
    /// The skill found need not be open for purchase; it only has to be active and further up.
    /// </summary>
    private TalentSlot? FindNextSkillSlot(TalentSlot from) =>
        FindNearest(from, allSloteInScene, s => s != from && s.Object.ActiveInHierarchy && s.IsSkillTalent() && IsAbove(from, s));

    private static bool IsPurchasable(TalentSlot slot) => slot.Object.ActiveInHierarchy && slot.CanSlotePurchasable();

    /// <summary>
    /// From Z 10 and a tolerance of 0.25, slots count from Z 10.25 on. The sign of the tolerance
    /// doesn't matter.
    /// </summary>
    private bool IsAbove(TalentSlot from, TalentSlot slot) => slot.Transform.Position.Z >= from.Transform.Position.Z + MathF.Abs(slotLevelTolerance);

    /// <summary>The lowest on the tree; of those side by side the one with the shorter way across.</summary>
    private static TalentSlot? FindNearest(TalentSlot from, List<TalentSlot> slots, Predicate<TalentSlot> isWanted)
    {
        const float sameLevel = 0.001f;
        TalentSlot? best = null;
        foreach (var slot in slots)
            if (isWanted(slot) && (best is null || IsNearer(slot, best))) best = slot;
        return best;

        bool IsNearer(TalentSlot a, TalentSlot b)
        {
            var higher = a.Transform.Position.Z - b.Transform.Position.Z;
            // Slots at Z 12 and 12.0005 count as side by side, and the way across decides. On a
            // full tie the earlier one in the list stays.
            return MathF.Abs(higher) > sameLevel ? higher < 0f : Aside(a) < Aside(b);
        }

        float Aside(TalentSlot slot) => MathF.Abs(slot.Transform.Position.X - from.Transform.Position.X);
    }

    // The remembered place

    private TalentSlot? GetSavedFocusedSlot()
    {
        var id = SavePrefs.GetInt(LastFocusedTalentSlotIdKey, SavePrefs.GetInt(LastPurchasedTalentSlotIdKey, -1));
        // A saved slot that is now inactive or gone gives null, and the callers choose their own
        // substitute.
        return id < 0 ? null : allSloteInScene.Find(s => s.Object.ActiveInHierarchy && s.GetID() == id);
    }

    private void RestoreInitialFocusedSlot()
    {
        // The last two choices may be inactive slots: they only serve to give the camera some
        // place to start.
        var slot = GetSavedFocusedSlot() ?? allSloteInScene.Find(static s => s.Object.ActiveInHierarchy) ?? FirstSlotOf(ReachedRank)
            ?? allSloteInScene.FirstOrDefault();
        if (slot is not null) SnapCameraTo(slot);
        SetReturnButtonVisible(false, instant: true);
    }

    private void SnapCameraToSavedFocusedSlot()
    {
        // Without a saved or an active last slot the view stays as it is, unlike in
        // RestoreInitialFocusedSlot.
        var slot = GetSavedFocusedSlot() ?? (lastFocusedSlot.Live() is { Object.ActiveInHierarchy: true } last ? last : null);
        if (slot is null || camMove.Live() is null) return;
        StopCameraFocus();
        SnapCameraTo(slot);
        SetReturnButtonVisible(false, instant: true);
    }

    private void SnapCameraTo(TalentSlot slot)
    {
        // Sets the remembered progression slot too, so the next purchase is compared with this
        // one.
        lastFocusedSlot = lastAutoProgressionSlot = slot;
        desiredCameraPosition = GetClampedCameraPositionForSlot(slot);
        // Left over speed would carry the rig away from the place it has just been set to.
        cameraDragVelocity = default;
        if (camMove.Live() is { } rig) rig.Transform.Position = desiredCameraPosition;
    }

    private void HandleTalentMenuBecameInactive()
    {
        StopCameraFocus();
        ForgetPress();
        cameraDragVelocity = default;
        // Gives up what was left of the way, so the rig doesn't travel on when the menu returns.
        if (camMove.Live() is { } rig) desiredCameraPosition = rig.Transform.Position;
        SetReturnButtonVisible(false, instant: true);
    }

    // The button that leads back

    private void EnsureCameraCurves()
    {
        // A curve without keys counts as missing.
        if (cameraFocusEaseCurve is not { Keys.Count: > 0 }) cameraFocusEaseCurve = Curve.EaseInOut;
        if (returnButtonScaleCurve is not { Keys.Count: > 0 }) returnButtonScaleCurve = Curve.EaseInOut;
    }

    private void InitializeReturnButton()
    {
        if (returnToLastPurchasedButton is not { } button) return;
        // Taken off before it is added, so repeated calls leave one handler and a click starts one
        // glide.
        button.Clicked -= ReturnToLastPurchasedSlot;
        button.Clicked += ReturnToLastPurchasedSlot;
        SetReturnButtonVisible(false, instant: true);
    }

    public void ReturnToLastPurchasedSlot()
    {
        if (lastFocusedSlot.Live() is not { Object.ActiveInHierarchy: true } slot) return;
        FocusCameraOnSlot(slot, isAutoFocus: false);
        SetReturnButtonVisible(false, instant: true);
    }

    /// <summary>
    /// While a glide runs the button is left alone, or it would flash up on the way. A lost rig or
    /// an inactive slot hides it in any case.
    /// </summary>
    private void RefreshReturnButtonVisibility()
    {
        if (camMove.Live() is not { } rig || lastFocusedSlot.Live() is not { Object.ActiveInHierarchy: true } slot)
            SetReturnButtonVisible(false, instant: false);
        else if (cameraFocusRoutine is not { IsRunning: true })
            SetReturnButtonVisible(Vector3.Distance(rig.Transform.Position, GetClampedCameraPositionForSlot(slot)) >= Math.Max(0.01f, returnButtonShowDistance),
                instant: false);
    }

    private void SetReturnButtonVisible(bool visible, bool instant)
    {
        // An instant call goes through even if the state is unchanged, since the button may still
        // be halfway through its scaling.
        if (returnToLastPurchasedButton.Live() is not { } button || !instant && visible == isReturnButtonVisible) return;
        isReturnButtonVisible = visible;
        returnButtonScaleRoutine?.Stop();
        if (instant) ShowReturnButton(button, visible);
        else returnButtonScaleRoutine = StartRoutine(ScaleReturnButton(button, visible));
    }

    private static void ShowReturnButton(KitButton button, bool visible)
    {
        button.Transform.LocalScale = new Vector3(visible ? 1f : 0f);
        button.Visible = visible;
    }

    private IEnumerator<Wait> ScaleReturnButton(KitButton button, bool visible)
    {
        if (visible) button.Visible = true;
        // Begins at the present size, so a change of mind midway turns round without a jump.
        var start = button.Transform.LocalScale.X;
        var end = visible ? 1f : 0f;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta / Math.Max(0.01f, returnButtonScaleDuration);
            button.Transform.LocalScale = new Vector3(start + (end - start) * (returnButtonScaleCurve ?? Curve.EaseInOut).Evaluate(Math.Clamp(t, 0f, 1f)));
            yield return default;
        }
        // Sets the exact end size and, after shrinking, hides the button, which had to stay
        // visible until now.
        ShowReturnButton(button, visible);
    }
}
