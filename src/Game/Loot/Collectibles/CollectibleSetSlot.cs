/*
 * Draws one set: its texts, a card for each member and a row for each bonus. Refresh finds the set
 * by setId, reads the members' stars and activations into two maps and fills everything from the
 * set and these maps. It runs on SetData, on enabling if refreshOnEnable is set, and after a star
 * was bought in the info panel while this component is enabled. Without a set everything is
 * cleared.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>A set with its four members and what it gives.</summary>
public class CollectibleSetSlot : Component
{
    public CollectiblesSO? collectiblesSO;
    public string setId = "";
    public bool refreshOnEnable = true;
    public required Label setNameText, descriptionText, starProgressText;
    public required CollectibleSlot[] collectibleSlots;
    public required BasicEffectSlot[] basicEffects;

    /// <summary>
    /// Both maps are handed to Owned.Album.Read at each refresh and then answer the set's tests, so
    /// they must be read before any bonus is judged.
    /// </summary>
    private readonly Dictionary<string, int> _collectibleStarLevels = [];
    private readonly Dictionary<string, bool> _collectibleActivationStates = [];

    /// <summary>One bonus of the set, open or locked.</summary>
    public sealed class BasicEffectSlot
    {
        public required UiNode root, lockedObject, unlockedObject;

        /// <summary>How many stars it takes.</summary>
        public required Label requirementText;
        public required Label effectText;
        public Colour lockedColor = new(120f / 255f, 120f / 255f, 120f / 255f), unlockedColor = new(88f / 255f, 1f, 126f / 255f);

        /// <summary>
        /// Shows the root again, since Clear may have hidden this row for an earlier set.
        /// </summary>
        public void SetData(CollectiblesSO.CollectibleSetBonus bonus, bool unlocked)
        {
            root.Visible = true;
            lockedObject.Visible = !unlocked;
            unlockedObject.Visible = unlocked;
            requirementText.Text = GetRequirementText(bonus.requirement);
            effectText.Text = FormatEffect(bonus);
            requirementText.Colour = effectText.Colour = unlocked ? unlockedColor : lockedColor;
        }

        public void Clear()
        {
            root.Visible = false;
            requirementText.Text = effectText.Text = "";
        }
    }

    protected override void OnEnable()
    {
        // Paired with OnDisable, because the static event would otherwise keep this slot and call
        // it twice after enabling again.
        CollectibleInfoPanel.StarUpPurchased += HandleStarUpPurchased;
        if (refreshOnEnable) Refresh();
    }

    protected override void OnDisable() => CollectibleInfoPanel.StarUpPurchased -= HandleStarUpPurchased;

    /// <summary>
    /// The id is not compared with the members; the set is redrawn whichever collectible was
    /// bought.
    /// </summary>
    private void HandleStarUpPurchased(string collectibleId) => Refresh();

    public void SetData(CollectiblesSO? collectiblesSO, string setId)
    {
        (this.collectiblesSO, this.setId) = (collectiblesSO, setId);
        Refresh();
    }

    public CollectiblesSO.CollectibleSetData? GetSetData() => collectiblesSO?.GetSet(setId);

    public void Refresh()
    {
        if (GetSetData() is not { } set)
        {
            Clear();
            return;
        }
        // An unknown id leaves a null in its place, so that the members keep the positions of
        // their cards.
        var members = set.collectibleIds.ConvertAll(collectiblesSO!.GetCollectible);
        // Nulls are left out and get no entry from here; the set's tests then fail for the missing
        // member.
        Owned.Album.Read(members.OfType<CollectiblesSO.CollectibleData>(), _collectibleStarLevels, _collectibleActivationStates);
        setNameText.Text = set.setName;
        descriptionText.Text = set.description;
        const int most = CollectiblesSO.MaxCollectibleLevel;
        // The -1 for an incomplete set is shown as 0.
        starProgressText.Brief = $"{Math.Clamp(set.GetHighestStarLevel(_collectibleStarLevels), 0, most)}/{most}";
        starProgressText.Text = starProgressText.Brief + " Star";
        for (var i = 0; i < collectibleSlots.Length; i++)
        {
            // inCollectibleSet keeps the cover on a card until it is activated, even if some
            // pieces were found.
            if (i < members.Count && members[i] is { } member)
                collectibleSlots[i].SetData(member, Owned.Album.Star(member), Owned.Album.Pieces(member), inCollectibleSet: true);
            else collectibleSlots[i].Clear();
        }
        for (var i = 0; i < basicEffects.Length; i++)
        {
            // Rows left over are hidden. This overload takes the activations too, so the
            // SetComplete row opens without any star.
            if (i >= set.basicEffects.Count) basicEffects[i].Clear();
            else basicEffects[i].SetData(set.basicEffects[i],
                set.IsBonusUnlocked(set.basicEffects[i].requirement, _collectibleStarLevels, _collectibleActivationStates));
        }
    }

    /// <summary>
    /// Empties the display alone; the catalogue and setId stay, so a later Refresh can fill it
    /// again.
    /// </summary>
    public void Clear()
    {
        setNameText.Text = descriptionText.Text = starProgressText.Text = "";
        foreach (var slot in collectibleSlots) slot.Clear();
        foreach (var effect in basicEffects) effect.Clear();
    }

    public static string GetRequirementText(CollectiblesSO.CollectibleSetBonusRequirement requirement) => requirement switch
    {
        CollectiblesSO.CollectibleSetBonusRequirement.ThreeStar => "3 Star",
        CollectiblesSO.CollectibleSetBonusRequirement.SixStar => "6 Star",
        CollectiblesSO.CollectibleSetBonusRequirement.TenStar => "10 Star",
        _ => "Set",
    };

    /// <summary>
    /// A description wins. Otherwise a maxhp bonus of 3 in percent gives "maxhp +3%"; a negative
    /// value brings its own minus sign.
    /// </summary>
    public static string FormatEffect(CollectiblesSO.CollectibleSetBonus bonus) => bonus.description.Length > 0
        ? bonus.description
        : string.Create(CultureInfo.InvariantCulture, $"{bonus.statType} {(bonus.value > 0f ? "+" : "")}{bonus.value:0.##}{(bonus.isPercentage ? "%" : "")}");
}
