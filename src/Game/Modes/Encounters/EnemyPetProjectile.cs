namespace Korvane.Game.Modes;

/// <summary>What an enemy pet throws: straight on at one height, up to the fighter.</summary>
public class EnemyPetProjectile : Component
{
    private const float SparksTime = 1.5f;

    public float moveSpeed = 15f, maxLifetime = 5f, hitRadius = 0.25f;
    public ParticleSystem? projectileEffect, hitEffect, flashEffect;

    private readonly Collider[] hitBuffer = new Collider[8];
    private readonly RayHit[] castHitBuffer = new RayHit[8];
    private float damage, spawnHeight, lifeTimer;
    private Vector3 moveDirection;
    private bool isFlying;
    private int playerMask;
    private SceneObject? owner;

    public void Launch(Vector3 spawnPosition, Vector3 direction, float projectileDamage, int mask, SceneObject? projectileOwner)
    {
        (owner, damage, spawnHeight, playerMask) = (projectileOwner, projectileDamage, spawnPosition.Y, mask);
        moveDirection = direction.LengthSquared() > 0.0001f ? Vector3.Normalize(direction) : Transform.Forward;
        lifeTimer = 0f;
        isFlying = true;
        Transform.Position = spawnPosition;
        Transform.Rotation = Geometry.LookRotation(moveDirection);
        FindEffects();
        Object.SetActive(true);
        projectileEffect?.Play();
        flashEffect?.Play();
    }

    private void FindEffects()
    {
        projectileEffect ??= Object.GetInChildren<ParticleSystem>(includeInactive: true);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i).Object is not { } part || part.Get<ParticleSystem>() is not { } effect) continue;
            if (part.Name.Contains("flash", StringComparison.OrdinalIgnoreCase)) flashEffect ??= effect;
            else if (part.Name.Contains("hit", StringComparison.OrdinalIgnoreCase) || part.Name.Contains("impact", StringComparison.OrdinalIgnoreCase)
                || part.Name.Contains("explosion", StringComparison.OrdinalIgnoreCase)) hitEffect ??= effect;
        }
    }

    protected override void OnDisable()
    {
        isFlying = false;
        lifeTimer = 0f;
    }

    protected override void Update()
    {
        if (!isFlying) return;
        lifeTimer += Time.Delta;
        if (lifeTimer >= maxLifetime)
        {
            isFlying = false;
            Object.Destroy();
            return;
        }
        var from = Transform.Position;
        var to = (from + moveDirection * (moveSpeed * Time.Delta)) with { Y = spawnHeight };
        Transform.Position = to;
        if (!HitsAround(from) && !HitsOnTheWay(from, to - from)) HitsAround(to);
    }

    private bool HitsAround(Vector3 middle)
    {
        var count = Physics.OverlapSphere(middle, hitRadius, hitBuffer, playerMask);
        for (var i = 0; i < count; i++)
            if (TryHit(hitBuffer[i], hitBuffer[i].ClosestPoint(middle))) return true;
        return false;
    }

    private bool HitsOnTheWay(Vector3 from, Vector3 way)
    {
        var length = way.Length();
        if (length <= 0.0001f) return false;
        var count = Physics.SphereCastAll(from, hitRadius, way, length, castHitBuffer, playerMask);
        for (var i = 0; i < count; i++)
            if (TryHit(castHitBuffer[i].Collider, castHitBuffer[i].Point)) return true;
        return false;
    }

    private bool TryHit(Collider collider, Vector3 point)
    {
        if ((collider.Object.GetInParents<IHPControl>() ?? collider.Object.GetInChildren<IHPControl>(includeInactive: true)) is not { } health) return false;
        isFlying = false;
        if (hitEffect is not null)
        {
            hitEffect.Transform.Position = point;
            hitEffect.Play();
        }
        AudioManager.Instance?.PetHit();
        health.SetHpValue(damage, owner.Live());
        projectileEffect?.Stop(clear: true);
        // Only the sparks of the hit stay.
        if (Object.GetInChildren<Model>(includeInactive: true) is { } model) model.Enabled = false;
        if (hitEffect is null) Object.Destroy();
        else Invoke(nameof(Vanish), Vanish, SparksTime);
        return true;
    }

    private void Vanish() => Object.Destroy();
}
