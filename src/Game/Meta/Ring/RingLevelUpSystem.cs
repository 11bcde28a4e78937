namespace Korvane.Game.Meta;

/// <summary>
/// The ring itself. Each tier has its own; the next one arrives in pieces, its ground first and its ropes and posts some stars later.
/// </summary>
public class RingLevelUpSystem : Component
{
    /// <summary>Stars of a tier at which the pieces of the next ring come.</summary>
    public int nextGroundStarLevel = 4, nextPillarsStarLevel = 8;
    public required RingModel[] ringModels;

    public sealed class RingModel
    {
        public required SceneObject modelRoot, chain, ground, pillars;
        public float popScale = 1.2f, popUpDuration = 0.12f, popDownDuration = 0.14f;
    }

    /// <summary>Every scene has the ring that the player owns, whether it sells upgrades or not.</summary>
    protected override void OnCreate()
    {
        var ring = Owned.Ring;
        Show(ring.Tier, ring.Rules.GetStarLevelInCurrentSpecialLevel(ring.Steps), pops: false);
    }

    public void Refresh(int specialLevel, int currentSpecialStarLevel)
    {
        if (Show(specialLevel, currentSpecialStarLevel, pops: true)) FxManager.instance?.ConfettiPlay(Transform.Position);
    }

    /// <summary>True when a piece came.</summary>
    private bool Show(int tier, int stars, bool pops)
    {
        var last = ringModels.Length - 1;
        var (present, next) = (Math.Clamp(tier, 0, last), Math.Clamp(tier + 1, 0, last));
        var (ground, rest) = (stars < nextGroundStarLevel ? present : next, stars < nextPillarsStarLevel ? present : next);
        var isAnyNew = false;
        for (var i = 0; i <= last; i++)
        {
            var model = ringModels[i];
            model.modelRoot.SetActive(i == ground || i == rest);
            isAnyNew |= Switch(model, model.ground, i == ground, pops)
                | Switch(model, model.chain, i == rest, pops) | Switch(model, model.pillars, i == rest, pops);
        }
        return isAnyNew;
    }

    private static bool Switch(RingModel model, SceneObject part, bool isShown, bool pops)
    {
        if (part.ActiveSelf == isShown) return false;
        part.SetActive(isShown);
        if (!isShown || !pops) return false;
        part.Transform.LocalScale = Vector3.One;
        Tween.KillAll(part.Transform);
        Tween.Sequence(
            () => Tween.Scale(part.Transform, model.popScale, model.popUpDuration).With(Ease.OutBack),
            () => Tween.Scale(part.Transform, 1f, model.popDownDuration).With(Ease.OutSine));
        return true;
    }
}
