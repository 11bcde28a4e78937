/*
 * Keeps the index of the chosen text and the node of the open list. A release inside opens that
 * list through BuildList or closes it. A row calls Choose, which stores the index and closes the
 * list before Changed is raised.
 */
namespace Korvane.Engine;

/// <summary>One of several texts. A tap opens the list, which the look builds.</summary>
public class Dropdown : Control
{
    private UiNode? _list;

    public List<string> Options { get; } = [];
    public int Value { get; private set; }
    public string Chosen => Value >= 0 && Value < Options.Count ? Options[Value] : "";
    public Label? Caption { get; set; }

    /// <summary>Builds the open list; its rows call <see cref="Choose"/>.</summary>
    public Func<Dropdown, UiNode>? BuildList { get; set; }
    public event Action<int>? Changed;
    public bool IsOpen => _list.Live() is not null;

    public void SetOptions(IEnumerable<string> options)
    {
        Options.Clear();
        Options.AddRange(options);
        // Keeps the index, not the text, and cuts it to the new count without raising Changed.
        SetWithoutNotify(Value);
    }

    public void SetWithoutNotify(int value)
    {
        // With three options 7 becomes 2; with none the bound is 0 and Chosen gives an empty text.
        Value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
        if (Caption is not null) Caption.Text = Chosen;
    }

    public void Choose(int value)
    {
        var before = Value;
        SetWithoutNotify(value);
        Close();
        if (Value != before) Changed?.Invoke(Value);
    }

    public void Close()
    {
        _list.Live()?.Object.Destroy();
        _list = null;
    }

    protected internal override void OnHover(bool isOver) => LightUp(isOver);

    protected internal override void OnRelease(bool isInside)
    {
        if (!isInside) return;
        if (IsOpen) Close();
        else _list = BuildList?.Invoke(this);
    }

    protected internal override void OnDisable() => Close();
}
