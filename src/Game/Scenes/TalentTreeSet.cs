namespace Korvane.Game.Scenes;

/// <summary>The talent tree with its slots at their places. Without a dress it works and shows nothing.</summary>
public static class TalentTreeSet
{
    /// <param name="parent">Moves and turns the whole tree.</param>
    /// <param name="dressSlot">Adds the looks of a slot; its links and marks are set.</param>
    /// <param name="dressRank">Adds what belongs to the rank as a whole, such as its title.</param>
    public static TalentTreeCreator Build(Transform? parent = null, Action<TalentSlot>? dressSlot = null, Action<OtherTalentTrees>? dressRank = null)
    {
        var root = new SceneObject("TalentTree", parent);
        var tree = new TalentTreeCreator { specialTalentPlacementOrder = [.. TalentTreeTable.SkillOrder] };
        foreach (var plan in TalentTreeTable.Ranks)
        {
            var rank = BuildRank(plan, root.Transform, dressSlot, dressRank);
            rank.rankObject!.Transform.LocalPosition = Vector3.UnitZ * (TalentTreeTable.RankLength * tree.allRankTalentTrees.Count);
            tree.allRankTalentTrees.Add(rank);
            tree.allSloteInScene.AddRange(rank.rankSlotsAll);
        }
        tree.questTarget = tree.allRankTalentTrees[0].rankSlotsEnd[0];
        // Beside the slots, so that they can be put away while the tree goes on counting.
        return new SceneObject("TalentTreeCreator").Add(tree);
    }

    private static OtherTalentTrees BuildRank(TalentTreeTable.Rank plan, Transform? parent, Action<TalentSlot>? dressSlot, Action<OtherTalentTrees>? dressRank)
    {
        var root = new SceneObject(plan.Name, parent);
        List<TalentSlot> slots = [.. plan.Nodes.Select((node, i) =>
        {
            var place = new SceneObject($"Slot {i}", root.Transform);
            place.Transform.LocalPosition = new Vector3(node.X, 0f, node.Z);
            return place.Add(new TalentSlot { startNode = i == 0, lastNode = node.Next.Length == 0 });
        })];
        for (var i = 0; i < slots.Count; i++) slots[i].nextTalentSlots.AddRange(plan.Nodes[i].Next.Select(next => slots[next]));
        var rank = new OtherTalentTrees
        {
            nameRank = plan.Name, rankObject = root, startNod = slots[0], rankSlotsAll = slots,
            rankSlotsStartNode = [slots[0]], rankSlotsVisibleFromtheStart = [slots[0]], rankSlotsEnd = slots.FindAll(static s => s.lastNode),
            rankTemplateAsset = above => BuildRank(plan, above, dressSlot, dressRank),
        };
        if (dressSlot is not null) slots.ForEach(dressSlot);
        dressRank?.Invoke(rank);
        return rank;
    }
}
