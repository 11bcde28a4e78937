/*
 * Shows as many gems on each arm as the saved merge level, then lets them swell and shrink back
 * for a moment. Show starts the countdown that Update plays out.
 */
namespace Korvane.Game.Combat;

/// <summary>Gems on the gloves: one for each time the extra arms were merged into the fighter.</summary>
public class PlayerMergeArmItem : Component
{
    private const float PopTime = 0.3f;

    private static PlayerMergeArmItem? _instance;

    /// <summary>By arm slot, then by merge level.</summary>
    public required SceneObject[][] regularArms;

    private float _popLeft;
    private Vector3 _size;

    public static PlayerMergeArmItem? Instance => Scene.Cached(ref _instance);

    protected override void Start()
    {
        _size = regularArms[0][0].Transform.LocalScale;
        // Dungeon scenes and giant runs show no gems, whatever level is saved.
        if (GameManager.Instance is { isDungeonScene: true } || CurrentRun.Instance is { Kind: RunKind.Giant }) Show(0);
        else MergeCompleted();
    }

    public void MergeCompleted() => Show(SaveLoadManager.GetExtraArmPowerLevel());

    private void Show(int level)
    {
        foreach (var arm in regularArms)
            for (var i = 0; i < arm.Length; i++) arm[i].SetActive(i < level);
        _popLeft = level > 0 ? PopTime : 0f;
    }

    protected override void Update()
    {
        if (_popLeft <= 0f) return;
        _popLeft = Math.Max(0f, _popLeft - Time.Delta);
        // The sine is 0 at both ends and 1 halfway, so the gems grow to 1.8 times their size at
        // 0.15 seconds and end exactly at _size.
        var size = _size * (1f + 0.8f * MathF.Sin(_popLeft / PopTime * MathF.PI));
        foreach (var arm in regularArms)
            foreach (var gem in arm) gem.Transform.LocalScale = size;
    }
}
