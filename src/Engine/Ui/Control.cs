using System.Numerics;

namespace Korvane.Engine;

/// <summary>Something on a node that answers the pointer. A press belongs to the nearest control at or above the node that it meets.</summary>
public abstract class Control : Component
{
    public bool Interactable { get; set; } = true;
    public bool IsHovered { get; internal set; }

    /// <summary>Pressed and not yet released, also when the pointer has left it.</summary>
    public bool IsHeld { get; internal set; }
    public bool IsUsable => Interactable && IsActiveAndEnabled;

    public UiNode Node => Object.Node ?? throw new InvalidOperationException($"{Object} has a control but no node.");

    /// <summary>Switches the whole object.</summary>
    public bool Visible
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }

    /// <summary>Whether presses stop here.</summary>
    protected internal virtual bool TakesPress => true;

    /// <summary>Takes a press over from a control inside it once the pointer moves away.</summary>
    protected internal virtual bool TakesDrag => false;

    /// <summary>The pointer comes over it or leaves it.</summary>
    protected internal virtual void OnHover(bool isOver) { }
    protected internal virtual void OnPress(Vector2 at) { }

    /// <summary>Comes after every press, wherever the pointer is then, also when the control was switched off meanwhile.</summary>
    protected internal virtual void OnRelease(bool isInside) { }
    protected internal virtual void OnDrag(Vector2 at, Vector2 moved) { }

    /// <summary>Every frame from the press to the release.</summary>
    protected internal virtual void OnHold() { }

    /// <summary>True when the wheel was of use here.</summary>
    protected internal virtual bool OnWheel(float steps) => false;

    /// <summary>The usual answer to the pointer of a control that is a picture.</summary>
    protected void LightUp(bool isOver) => (Node as Picture)?.Shine = isOver && IsUsable ? 0.1f : 0f;
}
