/*
 * Keeps a health bar over each living unit of the battle and reuses bars instead of destroying
 * them. The battle's events bind units to bars through Show, which takes a free bar from the list
 * of that side or builds one. LateUpdate then lets Follow release the bars of the dead and refresh
 * the rest.
 */
namespace Korvane.Game.Heroes;

/// <summary>Health over the heads: green for heroes, and red for enemies once they are hurt. Sits on a node that fills a canvas.</summary>
public class HeroUnitBars : Component
{
    /// <summary>A hero with less of his health is about to fall.</summary>
    public const float Danger = 0.3f;

    private const float HeroWidth = 190f, FoeWidth = 116f, BossWidth = 260f, Late = 2.2f, FaceSize = 96f;

    private sealed class Bar(Picture track, Picture fill, Picture late, WorldAnchor anchor)
    {
        public readonly Picture Track = track, Fill = fill, Late = late;
        public readonly WorldAnchor Anchor = anchor;
        /// <summary>
        /// Null marks the bar as free, and Show may hand it to another unit.
        /// </summary>
        public ICombatUnit? Unit;

        /// <summary>Finds a hero in a crowd.</summary>
        public Picture? Face;
    }

    public required HeroBattle battle;

    private readonly List<Bar> _heroes = [], _foes = [];

    protected override void OnEnable()
    {
        battle.PartyChanged += ShowHeroes;
        battle.FoeCame += ShowFoe;
    }

    protected override void OnDisable()
    {
        battle.PartyChanged -= ShowHeroes;
        battle.FoeCame -= ShowFoe;
    }

    /// <summary>
    /// Frees all hero bars before binding again, so a changed party reuses them and nobody keeps
    /// two.
    /// </summary>
    private void ShowHeroes()
    {
        foreach (var bar in _heroes) bar.Unit = null;
        foreach (var hero in battle.Heroes)
        {
            var bar = Show(_heroes, "fill-green", hero, HeroWidth, 34f, 2.25f);
            bar.Face ??= bar.Track.Icon("", FaceSize, "Face").At(Dock.Left, -22f, 6f);
            bar.Face.Sprite = hero.HeroData?.basicInfo?.heroIcon ?? "";
        }
    }

    /// <summary>
    /// Above 2.4 the foe gets the boss bar: a capsule of 2.7 does, with its bar at 2.7 * 1.08 +
    /// 0.15 = 3.07, while one of 1.8 gets the narrow bar at 2.09.
    /// </summary>
    private void ShowFoe(EnemyHealthController foe)
    {
        var height = foe.Get<CharacterCapsule>()!.Height;
        Show(_foes, "fill-red", foe, height > 2.4f ? BossWidth : FoeWidth, height > 2.4f ? 38f : 24f, height * 1.08f + 0.15f);
    }

    private Bar Show(List<Bar> bars, string colour, ICombatUnit unit, float width, float thick, float height)
    {
        if (bars.Find(static b => b.Unit is null) is not { } bar) bars.Add(bar = Build(colour));
        bar.Unit = unit;
        bar.Track.Sized(width, thick);
        bar.Anchor.Target = unit.Transform;
        bar.Anchor.Offset = new Vector3(0f, height, 0f);
        // A reused bar still holds the last unit's values, so both fills start full.
        bar.Late.Fill = bar.Fill.Fill = 1f;
        return bar;
    }

    private Bar Build(string colour)
    {
        var track = Get<UiNode>()!.Block("track", 100f, 24f, "Health");
        var late = track.Block("fill-gold", 0f, 0f, "Late").Filling(4f);
        return new Bar(track, track.Block(colour, 0f, 0f, "Fill").Filling(4f), late, track.Object.Add(new WorldAnchor()));
    }

    /// <summary>After everybody has come and been hit, so that no bar is ever seen as it was built.</summary>
    protected override void LateUpdate()
    {
        Follow(_heroes, isAlwaysShown: true);
        Follow(_foes, isAlwaysShown: false);
    }

    private void Follow(List<Bar> bars, bool isAlwaysShown)
    {
        foreach (var bar in bars)
        {
            if (bar.Unit is { IsAlive: false }) bar.Unit = null;
            var ratio = bar.Unit?.HealthRatio ?? 0f;
            bar.Track.Visible = bar.Unit is not null && battle.State == HeroBattle.Phase.Fight && (isAlwaysShown || ratio < 1f);
            if (!bar.Track.Visible) continue;
            bar.Fill.Fill = ratio;
            if (isAlwaysShown) bar.Fill.Sprite = ratio < Danger ? "fill-red" : "fill-green";
            // The gold part trails the loss: from 1 towards 0.5 it starts at (0.5 + 0.05) * 2.2 =
            // 1.21 a second and slows down. The 0.05 lets it arrive instead of creeping closer
            // forever, and Max stops it at the ratio and lifts it at once on healing.
            bar.Late.Fill = Math.Max(ratio, bar.Late.Fill - (bar.Late.Fill - ratio + 0.05f) * Late * Time.Delta);
        }
    }
}
