using System.Globalization;
using Missions.Reflection;

namespace Missions;

/// <summary>The next thing worth doing. This one counts; <see cref="Mission"/> looks at the state of the game.</summary>
public abstract class MissionBase
{
    public string missionName = "", missionDescription = "";

    /// <summary>Its place in the world, if it has one, and what glows there.</summary>
    public Transform? missionPosition;
    public Model? missionRenderer;

    /// <summary>The button of the menu that leads there.</summary>
    public Button? way;
    public bool showPanel = true, showProgress = true;
    public float rewardAmount;
    public CurrencyTypes rewardType;
    public int targetCompleteCount, completeCount;

    public virtual float MissionRatio => Ratio(completeCount, targetCompleteCount);
    public virtual string MissionRatioStr => string.Create(CultureInfo.InvariantCulture, $"{completeCount} / {targetCompleteCount}");

    /// <summary>Also renews the progress.</summary>
    public abstract bool IsCompleted();

    public virtual string SaveData => completeCount.ToString(CultureInfo.InvariantCulture);

    /// <summary>A text that cannot be read changes nothing.</summary>
    public virtual void LoadData(string text)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count)) completeCount = count;
    }

    /// <summary>Before the first question.</summary>
    public virtual void Init() { }

    protected float Ratio(float progress, float target) => target != 0f ? progress / target : IsCompleted() ? 1f : 0f;
}

/// <summary>Done when all its conditions hold at the same time.</summary>
public sealed class Mission : MissionBase
{
    public Condition[] conditions = [];
    private float _progress, _target;

    public override float MissionRatio => Ratio(_progress, _target);
    public override string MissionRatioStr => string.Create(CultureInfo.InvariantCulture, $"{Math.Min(_progress, _target)}/{_target}");

    public override void Init()
    {
        foreach (var condition in conditions) condition.Catch();
    }

    /// <summary>What comes after a condition that fails is not asked, and counts as it last did.</summary>
    public override bool IsCompleted()
    {
        var isCompleted = Array.TrueForAll(conditions, static c => c.Check());
        if (conditions.Length == 0) return isCompleted;
        (_progress, _target) = (0f, 0f);
        foreach (var condition in conditions)
        {
            _progress += (float)condition.Progress;
            _target += (float)condition.Target;
        }
        return isCompleted;
    }

    public enum CompareType { Equal, NotEqual, Greater, Less, GreaterOrEqual, LessOrEqual }

    /// <summary>A yes-or-no question, or with a comparison a number against another.</summary>
    /// <param name="varMethod">The other number, in place of the constant.</param>
    public sealed class Condition(MethodCatcher method, CompareType? compareType = null, double constantValue = 0.0, MethodCatcher? varMethod = null)
    {
        public double Progress { get; private set; }
        public double Target { get; private set; } = compareType is null ? 1.0 : constantValue;

        public void Catch()
        {
            method.Catch();
            varMethod?.Catch();
        }

        public bool Check()
        {
            var answer = method.Invoke();
            Progress = compareType is null && answer != 0.0 ? 1.0 : answer;
            if (compareType is null) return answer != 0.0;
            Target = varMethod?.Invoke() ?? constantValue;
            return compareType switch
            {
                CompareType.Equal => Progress == Target,
                CompareType.NotEqual => Progress != Target,
                CompareType.Greater => Progress > Target,
                CompareType.Less => Progress < Target,
                CompareType.GreaterOrEqual => Progress >= Target,
                CompareType.LessOrEqual => Progress <= Target,
                _ => throw new ArgumentOutOfRangeException(nameof(compareType)),
            };
        }
    }
}
