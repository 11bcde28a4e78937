/*
 * Builds ranks behind the designed ones by copying the shape of a designed rank and drawing the
 * stat of each slot from a seeded generator. Start calls InitializeEndlessRanks after the designed
 * slots are numbered and configuredRankCount is set, and this builds the saved ranks again. From
 * then on SlotePurchased calls EnsureEndlessRankAvailable. Both pass endlessGeneratedRankCount as
 * the index of the next rank and raise it only after GenerateEndlessRank succeeds, so indexes run
 * without gaps.
 */
namespace Korvane.Game.Meta;

// Ranks behind the designed ones. Only their number and the seed are saved: the same ranks come again from them.
public partial class TalentTreeCreator
{
    /// <summary>
    /// Saved ranks are drawn again at each start, so another SeedStep would change the talents of
    /// ranks a player already has.
    /// </summary>
    private const int EndlessTalentGenerationVersion = 1, DefaultEndlessTalentSeed = 18731, SeedStep = 7919;
    private const float TalentTreeGroupStartDistance = 23f;

    /// <summary>Out of any player's reach; more, as a damaged save may ask for, would never finish.</summary>
    private const int MostRestoredRanks = 500;

    public List<string> endlessRankNames =
        ["Contender", "Challenger", "Elite", "Master", "Grandmaster", "Ascendant", "Overlord", "Mythic", "Transcendent", "Apex"];

    /// <summary>Ranks that share a name.</summary>
    public int endlessRankNameSpan = 20;

    private int endlessTalentGenerationSeed = DefaultEndlessTalentSeed, endlessGeneratedRankCount;
    private bool endlessGenerationInProgress;

    public void OnLoad(SaveData data)
    {
        endlessTalentGenerationSeed = data.endlessTalentGenerationSeed != 0 ? data.endlessTalentGenerationSeed : DefaultEndlessTalentSeed;
        endlessGeneratedRankCount = Math.Clamp(data.endlessTalentGeneratedRankCount, 0, MostRestoredRanks);
    }

    public void OnSave(SaveData data)
    {
        data.endlessTalentGenerationVersion = EndlessTalentGenerationVersion;
        data.endlessTalentGenerationSeed = endlessTalentGenerationSeed;
        data.endlessTalentGeneratedRankCount = endlessGeneratedRankCount;
    }

    public string GetEndlessRankName(int endlessRankIndex)
    {
        if (endlessRankNames.Count == 0) return $"Endless-{endlessRankIndex + 1}";
        var span = endlessRankNameSpan < 2 ? 1 : endlessRankNameSpan;
        // With a span of 20, index 45 gives 45 / 20 = 2, "Elite", and 45 % 20 + 1 = 6, so
        // "Elite-6". Past the list the last name stays.
        var name = endlessRankNames[Math.Min(endlessRankIndex / span, endlessRankNames.Count - 1)].Trim();
        return $"{(name.Length > 0 ? name : "Endless")}-{endlessRankIndex % span + 1}";
    }

    private void InitializeEndlessRanks()
    {
        if (configuredRankCount == 0) return;
        var saved = endlessGeneratedRankCount;
        // Counts up again from zero and stops at the first rank that fails, so the count ends at
        // what was really built and not at what the save claimed.
        for (endlessGeneratedRankCount = 0; endlessGeneratedRankCount < saved && GenerateEndlessRank(endlessGeneratedRankCount);
            endlessGeneratedRankCount++) { }
        UpdateRankTreeState(playRankAnimation: false);
        EnsureEndlessRankAvailable();
    }

    /// <summary>Keeps one rank behind the reached one.</summary>
    private void EnsureEndlessRankAvailable()
    {
        var before = endlessGeneratedRankCount;
        // More than one after a save that was repaired.
        while (configuredRankCount > 0 && GetReachedRankIndex() >= allRankTalentTrees.Count - 1 && endlessGeneratedRankCount < MostRestoredRanks
            && GenerateEndlessRank(endlessGeneratedRankCount))
        {
            endlessGeneratedRankCount++;
            UpdateRankTreeState(playRankAnimation: false);
        }
        // Saves only when a rank was added, as this also runs after purchases that add none.
        if (endlessGeneratedRankCount > before) SaveManager.Instance?.SaveGame();
    }

    /// <summary>Appends a rank in the shape of a designed one, the shapes taking turns.</summary>
    public bool GenerateEndlessRank(int endlessRankIndex)
    {
        // Refuses a call made while another rank is being built, since both would number slots
        // from the same list. Callers raise the count themselves.
        if (endlessGenerationInProgress || configuredRankCount == 0) return false;
        // The first rank is the way in, and shaped for that.
        var sources = allRankTalentTrees.Take(configuredRankCount).Skip(1)
            .Where(static r => r is { rankObject: not null, rankTemplateAsset: not null }).ToList();
        if (sources.Count == 0)
        {
            Log.Warning("TalentTreeCreator: no endless source rank trees available. Rookie-2 or a later rank must be configured.");
            return false;
        }
        // Marks where the new slots begin, so that a failure can cut the list back to this length.
        var slotCount = allSloteInScene.Count;
        OtherTalentTrees? rank = null;
        endlessGenerationInProgress = true;
        try
        {
            // With four designed ranks there are three sources, so indexes 0, 1, 2 take them in
            // turn and index 3 starts over.
            var source = sources[endlessRankIndex % sources.Count];
            rank = Scene.Build(() => BuildEndlessRank(source, GetEndlessRankName(endlessRankIndex)));
            // Each rank has its own generator, so its draws do not depend on other ranks: index 2
            // with the default seed uses 18731 + 2 * 7919 = 34569. A sum too large wraps around
            // instead of throwing.
            Random random = new(unchecked(endlessTalentGenerationSeed + endlessRankIndex * SeedStep));
            foreach (var slot in rank.rankSlotsAll)
            {
                // The id is the slot's coming place in the list, so each slot must be added before
                // the next gets its number. Connections wait until the whole rank is in.
                slot.InitializeGeneratedSlot(allSloteInScene.Count, random.Next(0, 2) == 0 ? TalentType.Damage : TalentType.CritDamage,
                    refreshConnections: false);
                allSloteInScene.Add(slot);
            }
            // The rank has to be in the list first, because the three calls below walk that list
            // to place the plane and link the ranks.
            allRankTalentTrees.Add(rank);
            UpdateTalentTreePlanePosition();
            ConfigureRankBoundaryPrerequisites();
            RebuildStaticTalentConnections();
            return true;
        }
        catch (Exception error)
        {
            if (rank is not null) allRankTalentTrees.Remove(rank);
            allSloteInScene.RemoveRange(slotCount, allSloteInScene.Count - slotCount);
            rank?.rankObject?.Destroy();
            Log.Error($"TalentTreeCreator: failed to generate endless rank {endlessRankIndex}.", error);
            return false;
        }
        finally
        {
            endlessGenerationInProgress = false;
        }
    }

    /// <summary>Hidden until it becomes the next rank.</summary>
    private OtherTalentTrees BuildEndlessRank(OtherTalentTrees source, string name)
    {
        var rank = source.rankTemplateAsset!(source.rankObject!.Transform.Parent);
        rank.nameRank = name;
        if (rank.animRankText?.Object.GetInChildren<Label>(includeInactive: true) is { } title) title.Text = name;
        if (rank.rankObject is not { } root) return rank;
        root.Name = name + "_Generated";
        root.SetActive(false);
        // The new rank is not in the list yet, so the last entry is the one before it. Local
        // positions compare only under the same parent.
        if (allRankTalentTrees[^1].rankObject?.Transform is { } before && before.Parent == root.Transform.Parent)
            root.Transform.LocalPosition = root.Transform.LocalPosition with { Z = before.LocalPosition.Z + TalentTreeGroupStartDistance };
        return rank;
    }
}
