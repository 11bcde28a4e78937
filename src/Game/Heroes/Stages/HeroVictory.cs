namespace Korvane.Game.Heroes;

/// <summary>
/// The picture of a won battle: all who fought stand together once more at their end of the causeway, also the beaten, and whom they have
/// won over beside them.
/// </summary>
public class HeroVictory : Component
{
    private static readonly Vector3 Podium = new(0f, 0f, -3f);

    /// <summary>From the podium, for as many as there are. The last one stands farthest to the side.</summary>
    private static readonly Vector3[][] Places =
        [[default], [new(-0.85f, 0f, 0f), new(0.85f, 0f, 0f)], [new(0f, 0f, 0.5f), new(-1.45f, 0f, -0.5f), new(1.45f, 0f, -0.5f)]];

    private const int ConfettiOrder = -31; // behind the result

    /// <summary>Of the result's window and its margin, in a wide window.</summary>
    private const float PanelWidth = 1380f;

    /// <summary>The picture from so far away, at least so many degrees high: else their heads would leave it.</summary>
    private const float Distance = 10f, LeastLens = 28f, MostLens = 50f;

    /// <summary>Seconds after the last blow, with the result.</summary>
    public const float ComesAfter = 1.4f;

    public required HeroBattle battle;

    private float _width;

    protected override void OnEnable() => battle.Ended += OnEnded;
    protected override void OnDisable() => battle.Ended -= OnEnded;

    private void OnEnded(bool isWon)
    {
        if (isWon) Invoke(nameof(Gather), Gather, ComesAfter);
    }

    private void Gather()
    {
        List<HeroCombatController> winners = [.. battle.Heroes];
        if (battle.Newcomer is { } friend && winners.Count < Places.Length) winners.Add(battle.heroTemplate(friend, 0));
        var places = Places[winners.Count - 1];
        for (var i = 0; i < winners.Count; i++)
        {
            winners[i].Transform.Position = Podium + places[i];
            winners[i].Transform.Rotation = Quaternion.Identity;
            winners[i].Get<HeroUnitShow>()!.Cheer();
        }
        _width = 2f + 2f * places[^1].X;
        Film();
        HeroBattleShow.Film(Cams.Cam3_RingCam, 0f);
        Kit.Screen("Confetti", ConfettiOrder).Confetti().At(Dock.Top, 0f, -900f).Wide(Dock.Left, 600f).Play();
    }

    protected override void LateUpdate()
    {
        if (_width > 0f) Film(); // the window may change its shape
    }

    /// <summary>As near as they fit into what the window of the result leaves free.</summary>
    private void Film()
    {
        if (CamFollower.Instance is not { } cameras || cameras.Find(Cams.Cam3_RingCam) is not { } camera) return;
        var canvas = UiSystem.CanvasSize;
        var free = canvas.X - (UiSystem.IsWide ? PanelWidth : 0f);
        var lens = 2f * MathF.Atan(_width * canvas.Y / free * 0.5f / Distance) / Geometry.ToRadians;
        var chests = Podium + Vector3.UnitY;
        cameras.Film(Cams.Cam3_RingCam, chests + new Vector3(0f, 1.4f, Distance), chests, Math.Clamp(lens, LeastLens, MostLens));
        camera.Upright = new Framing(new Vector2(0f, canvas.Y * 0.22f), 1f);
    }
}
