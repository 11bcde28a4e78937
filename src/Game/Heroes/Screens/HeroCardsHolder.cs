/*
 * Shows the heroes of a database as a row of reused cards and passes a tap on to the hero's panel
 * and to listeners. Refresh does the work: it collects and sorts the heroes, makes the cards that
 * are missing, then gives card i to hero i and hides the rest. The sort and the cards read the
 * same saved records, so a changed level or star moves a card at the next Refresh, not before.
 */
namespace Korvane.Game.Heroes;

public enum HeroCardsSortMode { DatabaseOrder, UnlockedFirst, Rarity, Level, Star }

/// <summary>The roster of the heroes: a card for each, in a chosen order.</summary>
public class HeroCardsHolder : HeroPanel
{
    public HeroDatabaseSO? heroDatabase;
    public HeroCardsSortMode sortMode;
    public Func<UiNode, HeroCard>? heroCardTemplate;
    public UiNode? cardsContainer;
    public HeroInfoPanel? heroInfoPanel;

    /// <summary>Every card that was ever made. A refresh gives them to other heroes.</summary>
    private readonly List<HeroCard> cards = [];
    /// <summary>
    /// Filled anew by each Refresh; its index is also the index into the cards.
    /// </summary>
    private readonly List<HeroData> sortedHeroes = [];

    /// <summary>After a tap has opened the hero's panel.</summary>
    public event Action<HeroData?, HeroProgressData?>? HeroSelected;

    public HeroDatabaseSO? HeroDatabase => heroDatabase;
    public IReadOnlyList<HeroCard> Cards => cards;

    protected override void OnDestroy()
    {
        // One removal per card is enough, since Refresh subscribes a card just once, when it is
        // made.
        foreach (var card in cards) card.Clicked -= HandleCardClicked;
    }

    public override void Refresh()
    {
        sortedHeroes.Clear();
        // With one of the three missing the list stays empty. Then the loop below makes no card,
        // which is why it may use the template and the container unchecked, and the cards already
        // there are hidden.
        if (heroDatabase is not null && heroCardTemplate is not null && cardsContainer is not null) BuildSortedHeroes(heroDatabase);
        while (cards.Count < sortedHeroes.Count)
        {
            var card = heroCardTemplate!(cardsContainer!);
            card.Clicked += HandleCardClicked;
            cards.Add(card);
        }
        for (var i = 0; i < cards.Count; i++)
        {
            // With 5 cards and 3 heroes, cards 3 and 4 are switched off and keep their old hero
            // until they are needed again.
            cards[i].Object.SetActive(i < sortedHeroes.Count);
            if (i >= sortedHeroes.Count) continue;
            cards[i].Transform.SiblingIndex = i;
            cards[i].Setup(heroDatabase, sortedHeroes[i], GetProgressData(sortedHeroes[i]));
        }
        base.Refresh();
    }

    private void BuildSortedHeroes(HeroDatabaseSO database)
    {
        // OfType drops the empty entries of the database.
        sortedHeroes.AddRange(database.heroes.OfType<HeroData>());
        // List.Sort does not keep the order of equals, so the place in the database decides a tie.
        // Two heroes of level 5 thus don't swap places between refreshes.
        if (sortMode != HeroCardsSortMode.DatabaseOrder)
            sortedHeroes.Sort((a, b) => Compare(a, b) is var first and not 0 ? first : IndexOf(a).CompareTo(IndexOf(b)));

        int IndexOf(HeroData hero) => database.heroes.FindIndex(h => ReferenceEquals(h, hero)) is var at and >= 0 ? at : int.MaxValue;
    }

    /// <summary>
    /// The arguments are compared the other way round, b before a, so the unlocked and the highest
    /// come first.
    /// </summary>
    private int Compare(HeroData a, HeroData b) => sortMode switch
    {
        HeroCardsSortMode.UnlockedFirst => GetProgressData(b).isUnlocked.CompareTo(GetProgressData(a).isUnlocked),
        HeroCardsSortMode.Rarity => string.CompareOrdinal(NameOf(b), NameOf(a)),
        HeroCardsSortMode.Level => GetProgressData(b).currentLevel.CompareTo(GetProgressData(a).currentLevel),
        HeroCardsSortMode.Star => GetProgressData(b).currentStar.CompareTo(GetProgressData(a).currentStar),
        _ => 0,
    };

    /// <summary>
    /// Rarity is sorted by the letters of this name, descending: UR comes before SSR and SSR before
    /// SR, since U is above S and, at the second letter, S above R. A hero without a rarity gets
    /// the empty name and comes last.
    /// </summary>
    private static string NameOf(HeroData hero) => hero.basicInfo?.heroRarity?.rarityName ?? "";

    /// <summary>The saved record, made for a hero who is seen for the first time.</summary>
    private static HeroProgressData GetProgressData(HeroData hero)
    {
        var heroId = hero.basicInfo?.heroID ?? "";
        return SaveLoadManager.GetOrCreateHeroProgressData(heroId, saveImmediately: false) ?? new HeroProgressData(heroId);
    }

    private void HandleCardClicked(HeroCard card)
    {
        heroInfoPanel?.Show(card.HeroData, card.ProgressData);
        HeroSelected?.Invoke(card.HeroData, card.ProgressData);
    }
}
