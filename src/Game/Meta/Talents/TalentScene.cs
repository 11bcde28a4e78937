namespace Korvane.Game.Meta;

/// <summary>The place of the talent tree: a board among clouds, far behind the hall. It is there only while its tab is open.</summary>
public static class TalentScene
{
    /// <summary>Beyond what any camera of the hall can see.</summary>
    private const float Distance = 300f;

    // From the rig to the camera and to where it looks
    private static readonly Vector3 Eye = new(0f, 36f, -21f), LooksAt = new(0f, 0f, 6.5f);

    /// <param name="page">The tab's page. The board comes and goes with it.</param>
    /// <param name="signs">For names and counts that stand at places of the board; behind the page.</param>
    public static TalentTreeCreator Build(UiNode page, UiNode signs)
    {
        var place = new SceneObject("Talents");
        place.Transform.Position = Vector3.UnitZ * Distance;
        var board = new SceneObject("Board", place.Transform);
        var plane = new SceneObject("Plane", board.Transform);
        var ground = new SceneObject("Ground", plane.Transform) { Layer = Layers.Ground };
        ground.Add(new Model { Mesh = MeshNames.TalentGround, CastsShadow = false });
        ground.Add(new BoxCollider { Center = new Vector3(0f, -0.5f, 0f), Size = new Vector3(600f, 1f, 600f) });
        new SceneObject("Clouds", plane.Transform)
            .Add(new FogBank { Size = new Vector2(152f, 104f), Height = (0.9f, 2.6f), Light = 0xCFC0FF, Shade = 0x4A36B2 });

        var rig = new SceneObject("TalentRig", place.Transform);
        if (CamFollower.Instance?.Find(Cams.TalentCam) is { } camera)
        {
            camera.Transform.SetParent(rig.Transform, keepWorldPlace: false);
            camera.Transform.LocalPosition = Eye;
            camera.Transform.LocalRotation = Geometry.LookRotation(LooksAt - Eye);
            camera.FieldOfView = 34f;
            camera.Upright = new Framing(new Vector2(0f, -260f), 0.85f);
        }

        var tree = TalentTreeCreator.Instance ?? TalentTreeSet.Build();
        tree.allRankTalentTrees[0].rankObject!.Transform.Parent!.SetParent(board.Transform, keepWorldPlace: false);
        foreach (var rank in tree.allRankTalentTrees) Dress(rank, signs);
        tree.treePlane = plane.Transform;
        tree.treePlaneStep = TalentTreeTable.RankLength / 3f; // two tiles
        tree.camMove = rig;
        tree.tabPanelObject = page;
        board.SetActive(false);
        page.Object.Add(new TalentView { tree = tree, board = board, rig = rig.Transform, signs = signs });
        return tree;
    }

    private static OtherTalentTrees Dress(OtherTalentTrees rank, UiNode signs)
    {
        foreach (var slot in rank.rankSlotsAll) TalentToys.Dress(slot, signs);
        Sign(rank, signs);
        if (rank.rankTemplateAsset is { } bare) rank.rankTemplateAsset = parent => Dress(bare(parent), signs);
        return rank;
    }

    /// <summary>The rank's name at its entrance, between two flags.</summary>
    private static void Sign(OtherTalentTrees rank, UiNode signs)
    {
        var sign = signs.Block("pill", 420f, 96f, "Rank");
        sign.Text(TalentTreeTable.ShownName(rank.nameRank), TextSize.Name, Kit.Gold, most: 370f, name: "RankName");
        sign.Object.Add(new WorldAnchor { Target = rank.rankObject!.Transform, Offset = new Vector3(0f, 0f, -4f) });
        rank.animRankText = sign.Animated();
        sign.Visible = false;
        rank.rankObject!.Add(new Companion { node = sign });
        for (var side = -1; side <= 1; side += 2)
        {
            var flag = new SceneObject("Flag", rank.rankObject!.Transform);
            flag.Transform.LocalPosition = new Vector3(side * 3.4f, 0f, -3.6f);
            flag.Transform.LocalRotation = Geometry.Yaw(side < 0 ? 180f : 0f);
            flag.Transform.LocalScale = new Vector3(1.35f);
            flag.Add(new Model { Mesh = MeshNames.Pennant });
        }
    }
}

/// <summary>Brings the board with the page and lights it.</summary>
internal sealed class TalentView : Component
{
    /// <summary>The pool of light moves in steps, so that the edges of the shadows stand still between them.</summary>
    private const float LightStep = 4f;

    public required TalentTreeCreator tree;
    public required SceneObject board;
    public required Transform rig;
    public required UiNode signs;

    private Lighting? _lighting;

    protected override void OnEnable()
    {
        board.SetActive(true);
        signs.Visible = true;
        foreach (var slot in tree.allSloteInScene)
            if (slot.Object.ActiveInHierarchy) slot.RefreshSavedPresentationImmediately();
        if (Scene.Cached(ref _lighting) is not { } lighting) return;
        lighting.Spread = 2.4f;
        lighting.FadeTo(Moods.Chapter(0) with { FogStart = 52f, FogEnd = 92f }, 0f);
    }

    protected override void LateUpdate()
    {
        if (_lighting.Live() is { } lighting)
            lighting.Middle = new Vector3(rig.Position.X, 0f, MathF.Round(rig.Position.Z / LightStep) * LightStep + LightStep);
    }

    protected override void OnDisable()
    {
        board.Live()?.SetActive(false);
        if (signs.Live() is { } shown) shown.Visible = false;
        if (_lighting.Live() is not { } lighting) return;
        (lighting.Middle, lighting.Spread) = (default, 1f);
        Scene.Find<SceneEnvironmentControl>()?.Dress(0f);
    }
}
