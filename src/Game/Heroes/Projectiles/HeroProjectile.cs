namespace Korvane.Game.Heroes;

/// <summary>
/// One shot on its way. It moves by itself as its kind of flight says and meets enemies along the whole way of a frame, so that a slow
/// machine or a fast game never lets it jump over one. Hits, explosions and the special flights are in the other files of this class.
/// </summary>
public partial class HeroProjectile : Component
{
    public HeroProjectileTemplate? template;

    /// <summary>What is seen; the projectile itself keeps to the straight way.</summary>
    public Transform? model;

    private HeroProjectileSpawnRequest request;
    private Vector3 direction, targetPosition;
    private ICombatUnit? target;
    private float traveledDistance, elapsedLifetime;
    private bool isInitialized, hasHit;

    /// <summary>Whoever launched it takes it back.</summary>
    public event Action<HeroProjectile>? DespawnRequested;

    private HeroProjectileConfig Config => request.Config!; // nothing flies without one

    public void Initialize(in HeroProjectileSpawnRequest request, Vector3 spawnPosition)
    {
        ResetRuntimeState();
        this.request = request;
        target = request.Target;
        targetPosition = request.TargetPosition;
        Transform.Position = spawnPosition;
        if (request.Config is null)
        {
            RequestDespawn();
            return;
        }
        isInitialized = true;
        direction = ResolveInitialDirection(request.Direction);
        ApplyRotation();
        StartSpecialFlight(spawnPosition);
        ShowHeight(0f, spawnPosition.Y);
    }

    public void RequestDespawn()
    {
        isInitialized = false;
        if (DespawnRequested is not null) DespawnRequested(this);
        else Despawn();
    }

    public void Despawn()
    {
        ResetRuntimeState();
        Object.SetActive(false);
    }

    private void ResetRuntimeState()
    {
        request = default;
        (direction, targetPosition, target) = (default, default, null);
        traveledDistance = elapsedLifetime = 0f;
        isInitialized = hasHit = false;
        ResetSpecialFlight();
    }

    protected override void Update()
    {
        if (!isInitialized) return;
        elapsedLifetime += Time.Delta;
        Spin();
        var mode = request.MovementMode;
        var isTied = mode is HeroProjectileMovementMode.Boomerang or HeroProjectileMovementMode.Chain;
        if (elapsedLifetime >= Config.Lifetime || isTied && !HeroCombatRegistry.IsValid(request.Source))
        {
            RequestDespawn();
            return;
        }
        if (mode == HeroProjectileMovementMode.Chain)
        {
            UpdateChain();
            return;
        }
        if (target is not null && !HeroCombatRegistry.IsValid(target) || Config.Homing && target is null)
        {
            RequestDespawn();
            return;
        }
        if (Config.Homing)
        {
            targetPosition = target!.Transform.Position;
            direction = ResolveDirectionTo(targetPosition);
        }
        if (mode == HeroProjectileMovementMode.BouncingExplosive) UpdateHop();
        else if (mode == HeroProjectileMovementMode.Boomerang) UpdateBoomerang();
        else UpdateStraightFlight();
    }

    private void UpdateStraightFlight()
    {
        var start = Transform.Position;
        MoveProjectile(1f);
        var end = Transform.Position;
        traveledDistance += CombatDistanceUtility.GetPlanarDistance(start, end);
        if (target is null && request.HasTargetPosition)
            ShowHeight(traveledDistance / (traveledDistance + CombatDistanceUtility.GetPlanarDistance(end, targetPosition) + 0.01f), end.Y);

        if (request.MovementMode == HeroProjectileMovementMode.PiercingTrajectory) HitAllOnWay(start, end);
        else if (HitsFirstOnWay) HitFirstOnWay(start, end);
        else HitTarget(start, end);

        if (isInitialized) ArriveAtPoint(start, end);
        if (isInitialized && request.MaxTravelDistance > 0f && traveledDistance >= request.MaxTravelDistance) RequestDespawn();
    }

    /// <summary>What flies to a place or hops goes up and comes down; the hits know nothing of it.</summary>
    /// <param name="from">Height above the ground at which this part of the flight begins.</param>
    private void ShowHeight(float done, float from)
    {
        if (model is null || template is not { HopHeight: > 0f }) return;
        model.LocalPosition = new Vector3(0f, from * (1f - done) + template.HopHeight * 4f * done * (1f - done) - Transform.Position.Y, 0f);
    }

    private void Spin()
    {
        if (model is null || template is not { Spin: not 0f }) return;
        var angle = elapsedLifetime * template.Spin % 360f;
        model.LocalRotation = template.HopHeight > 0f ? Geometry.Euler(angle, 0f, 0f) : Geometry.Yaw(angle);
    }

    private bool HitsFirstOnWay => !Config.Homing && target is null
        && (request.HitFirstEnemyOnTrajectory || request.MovementMode == HeroProjectileMovementMode.StraightTrajectory);

    private Vector3 ResolveInitialDirection(Vector3 requested)
    {
        if (Config.Homing && HeroCombatRegistry.IsValid(target)) return ResolveDirectionTo(target!.Transform.Position);
        if (requested.LengthSquared() > 0.0001f) return requested.Flat().NormalizedOrZero(); // straight up or down goes nowhere
        if (request.HasTargetPosition) return ResolveDirectionTo(targetPosition);
        var ahead = Transform.Forward.Flat();
        return ahead.LengthSquared() > 0.0001f ? Vector3.Normalize(ahead) : Vector3.UnitZ;
    }

    private Vector3 ResolveDirectionTo(Vector3 point)
    {
        var way = (point - Transform.Position).Flat();
        return way.LengthSquared() > 0.0001f ? Vector3.Normalize(way) : direction;
    }

    private void ApplyRotation()
    {
        if (!Config.RotateTowardsDirection || direction.LengthSquared() <= 0.0001f) return;
        var turn = Config.RotationOffset;
        Transform.Rotation = Geometry.LookRotation(direction) * Geometry.Euler(turn.X, turn.Y, turn.Z);
    }

    private void MoveProjectile(float speedMultiplier)
    {
        Transform.Position += direction * (Math.Max(0f, speedMultiplier) * Config.Speed * Time.Delta);
        ApplyRotation();
    }
}
