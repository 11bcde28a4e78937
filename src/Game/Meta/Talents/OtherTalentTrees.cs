namespace Korvane.Game.Meta;

/// <summary>A rank: a group of slots that is shown and hidden as a whole.</summary>
public class OtherTalentTrees
{
    public string nameRank = "";
    public SceneObject? rankObject;

    /// <summary>Builds another rank of this shape below a parent, for the ranks behind the designed ones.</summary>
    public Func<Transform?, OtherTalentTrees>? rankTemplateAsset;

    /// <summary>Gets the rank's special talent.</summary>
    public TalentSlot? startNod;

    /// <summary>The rank is reached as soon as one of these is bought.</summary>
    public List<TalentSlot> rankSlotsStartNode = [];

    /// <summary>Shown while this is the next rank.</summary>
    public List<TalentSlot> rankSlotsVisibleFromtheStart = [];

    /// <summary>Shown while this is the rank before the reached one.</summary>
    public List<TalentSlot> rankSlotsEnd = [];
    public List<TalentSlot> rankSlotsAll = [];

    /// <summary>Knows "pop". The first label at or below it shows the name.</summary>
    public Animator? animRankText;
}
