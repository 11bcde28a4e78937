namespace Korvane.Game.Meta;

/// <summary>The talent tree with its slots at their places. It works without any looks.</summary>
public static class TalentTreeSet
{
    public static TalentTreeCreator Build()
    {
        var root = new SceneObject("TalentTree");
        var tree = new TalentTreeCreator { specialTalentPlacementOrder = [.. TalentTreeTable.SkillOrder] };
        var at = 0f;
        foreach (var plan in TalentTreeTable.Ranks)
        {
            var rank = BuildRank(plan, root.Transform);
            rank.rankObject!.Transform.LocalPosition = new Vector3(plan.X, 0f, at);
            at += plan.Length;
            tree.allRankTalentTrees.Add(rank);
            tree.allSloteInScene.AddRange(rank.rankSlotsAll);
        }
        tree.questTarget = tree.allRankTalentTrees[0].rankSlotsEnd[0];
        // Not on the tree, which may be hidden: ranks, prices and dots are asked for on every tab.
        return new SceneObject("TalentTreeCreator").Add(tree);
    }

    private static OtherTalentTrees BuildRank(TalentTreeTable.Rank plan, Transform? parent)
    {
        var root = new SceneObject(plan.Name, parent);
        List<TalentSlot> slots = [.. plan.Nodes.Select((node, i) =>
        {
            var place = new SceneObject($"Slot {i}", root.Transform);
            place.Transform.LocalPosition = new Vector3(node.X, 0f, node.Z);
            return place.Add(new TalentSlot { startNode = i == 0, lastNode = node.Next.Length == 0 });
        })];
        for (var i = 0; i < slots.Count; i++) slots[i].nextTalentSlots.AddRange(plan.Nodes[i].Next.Select(next => slots[next]));
        return new OtherTalentTrees
        {
            nameRank = plan.Name, rankObject = root, startNod = slots[0], rankSlotsAll = slots,
            rankSlotsStartNode = [slots[0]], rankSlotsVisibleFromtheStart = [slots[0]], rankSlotsEnd = slots.FindAll(static s => s.lastNode),
            // A rank of one slot would leave the generated ones bare.
            rankTemplateAsset = slots.Count > 1 ? above => BuildRank(plan, above) : null,
        };
    }
}
