/*
 * Shows a window of stages around the present one. HeroStageProgress works out which stages fall
 * into it, makes missing nodes through nodeTemplate and gives each its number, state and special
 * mark; HeroStageNode turns these into colour and indicators. Nodes are kept between refreshes and
 * switched off when not needed, so they may change their stage each time.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

public enum HeroStageNodeState { Completed, Current, Locked }

/// <summary>The strip of the stages about the present one.</summary>
public class HeroStageProgress : Component
{
    public Func<UiNode, HeroStageNode>? nodeTemplate;
    public UiNode? nodeContainer;
    public int stagesBeforeCurrent = 3, stagesAfterCurrent = 3;
    public List<int> specialStages = [];
    public bool useRecurringSpecialStage;
    public int recurringSpecialStageInterval = 5;
    public ScrollView? scrollRect;
    public bool centerOnRefresh;

    private readonly List<HeroStageNode> nodes = [];

    public IReadOnlyList<HeroStageNode> Nodes => nodes;

    public void Refresh(int currentStage)
    {
        var current = Math.Max(currentStage, 1);
        // The window is cut off at stage 1 and not moved along: with 3 on either side, stage 10
        // shows 7 to 13, but stage 2 shows 1 to 5.
        var first = Math.Max(current - stagesBeforeCurrent, 1);
        // The inner Max keeps the count at 1 or more, even if stagesAfterCurrent is negative.
        var count = Math.Max(current + stagesAfterCurrent, first) - first + 1;
        while (nodes.Count < count && nodeTemplate is not null && nodeContainer is not null) nodes.Add(nodeTemplate(nodeContainer));
        for (var i = 0; i < nodes.Count; i++)
        {
            nodes[i].Object.SetActive(i < count);
            if (i >= count) continue;
            // Keeps the order in the container equal to the order of the stages.
            nodes[i].Transform.SiblingIndex = i;
            var stage = first + i;
            nodes[i].Refresh(stage, stage < current ? HeroStageNodeState.Completed : stage == current ? HeroStageNodeState.Current
                : HeroStageNodeState.Locked, IsSpecial(stage));
        }
        if (!centerOnRefresh || scrollRect is null) return;
        // The content must be laid out before scrolling, since nodes may just have been added or
        // switched. 0.5 is the middle of the strip; a direction that does not scroll keeps its
        // value.
        scrollRect.Content.LayoutNow();
        scrollRect.Normalized = new Vector2(scrollRect.Horizontal ? 0.5f : scrollRect.Normalized.X, scrollRect.Vertical ? 0.5f : scrollRect.Normalized.Y);
    }

    /// <summary>
    /// A stage is special if it is listed or a multiple of the interval: 5 gives 5, 10, 15. The
    /// check for more than 0 stands first because a remainder by 0 would throw.
    /// </summary>
    private bool IsSpecial(int stage) =>
        specialStages.Contains(stage) || useRecurringSpecialStage && recurringSpecialStageInterval > 0 && stage % recurringSpecialStageInterval == 0;
}

/// <summary>One stage of the strip.</summary>
public class HeroStageNode : Component
{
    public Label? stageNumberText;
    public Picture? backgroundImage;
    public UiNode? completedIndicator, currentIndicator, lockedIndicator, specialIndicator;
    public Colour completedColor = Colour.White, currentColor = Colour.White, lockedColor = Colour.White, specialColor = Colour.White;

    public int StageNumber { get; set; }
    public HeroStageNodeState State { get; set; }
    public bool IsSpecial { get; set; }

    public void Refresh(int stageNumber, HeroStageNodeState state, bool isSpecial)
    {
        (StageNumber, State, IsSpecial) = (Math.Max(stageNumber, 1), state, isSpecial);
        stageNumberText?.Text = StageNumber.ToString(CultureInfo.InvariantCulture);
        completedIndicator?.Visible = state == HeroStageNodeState.Completed;
        currentIndicator?.Visible = state == HeroStageNodeState.Current;
        lockedIndicator?.Visible = state == HeroStageNodeState.Locked;
        specialIndicator?.Visible = isSpecial;
        // The special colour wins over that of the state, so on such a stage only the indicators
        // tell whether it is won, current or locked.
        backgroundImage?.Colour = isSpecial ? specialColor : state switch
        {
            HeroStageNodeState.Completed => completedColor,
            HeroStageNodeState.Current => currentColor,
            _ => lockedColor,
        };
    }
}
