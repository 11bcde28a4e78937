namespace Korvane.Game.Meta;

/// <summary>The whole ladder of the league to look at.</summary>
public class TalentPreviewControl : Component
{
    public required KitWindow window;
    public required UiNode holderUiobje;
    public required ScrollView scroll;
    public required Func<UiNode, TalentUiPreviewPoint> pointTemplate;

    /// <summary>The way to the first point, in each form of the window.</summary>
    public Slider[] sliders = [];
    public Colour selectedColor = Kit.Gold;

    /// <summary>One for each league.</summary>
    public Label[] namesStage = [];
    public List<TalentUiPreviewPoint> allTalentsUI = [];

    /// <summary>Points up to the end of each league.</summary>
    private readonly List<int> sizeTalentStageLevels = [];
    private int _totalCheckPoint;

    private static int Total => SaveLoadManager.GetTotalTalentUpgrade();

    /// <summary>Built with the first opening: hundreds of points need not be there before.</summary>
    private void BuildOnce()
    {
        if (_totalCheckPoint > 0 || GameManager.Instance?.pellyTalentDB is not { } ladder) return;
        TalentUiPreviewPoint.BuildLadder(ladder, holderUiobje, pointTemplate, allTalentsUI);
        var sum = 0;
        foreach (var league in ladder.allTalentReview) sizeTalentStageLevels.Add(sum += league.levelLength);
        _totalCheckPoint = allTalentsUI.Count;
    }

    public void LoadPanel()
    {
        BuildOnce();
        window.Open();
        SetSlider();
        CheckNameColors();
        SetCurrentPos();
    }

    public void ClosePanel() => window.Close();

    public void SetSlider()
    {
        foreach (var point in allTalentsUI) point.SetSlider();
        foreach (var slider in sliders) slider.Value = Math.Min(1f, Total / (float)TalentUpgradeSystem.UpgradesPerPoint);
    }

    public void CheckNameColors()
    {
        for (var i = 0; i < Math.Min(namesStage.Length, sizeTalentStageLevels.Count); i++)
            if (Total >= sizeTalentStageLevels[i] * TalentUpgradeSystem.UpgradesPerPoint) namesStage[i].Colour = selectedColor;
    }

    /// <summary>Scrolls to the player's place.</summary>
    public void SetCurrentPos()
    {
        if (_totalCheckPoint == 0) return;
        window.LayoutNow();
        scroll.Show(allTalentsUI[Math.Clamp(Total / TalentUpgradeSystem.UpgradesPerPoint, 0, _totalCheckPoint - 1)].Node);
    }
}
