using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>Before the battle: who goes, who stays, and the call to start.</summary>
public class HeroLineup : Component
{
    public required HeroBattle battle;
    public required UiNode panel;

    /// <summary>One card for each unlocked hero, in the order of the party's list.</summary>
    public required List<HeroLineupCard> cards;

    protected override void OnEnable()
    {
        battle.PartyChanged += Refresh;
        battle.Started += Close;
    }

    protected override void OnDisable()
    {
        battle.PartyChanged -= Refresh;
        battle.Started -= Close;
    }

    private void Refresh()
    {
        foreach (var card in cards) card.Show(battle.Party.Chosen.Contains(card.hero));
    }

    private void Close() => panel.Visible = false;
}

public class HeroLineupCard : Component
{
    public required HeroData hero;
    public required Picture face, check;

    public void Show(bool isChosen)
    {
        check.Visible = isChosen;
        face.Colour = isChosen ? Colour.White : new Colour(0.62f, 0.6f, 0.75f);
    }

    public static string LevelOf(HeroData hero) => string.Create(CultureInfo.InvariantCulture, $"Lv.{HeroParty.ProgressOf(hero)?.currentLevel ?? 1}");
}
