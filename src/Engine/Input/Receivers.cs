using System.Numerics;

namespace Glyphora.Engine;

// A component implements one of these to be touched. The whole rectangle of its object can then be hit. What the thing
// under the pointer doesn't take goes to the nearest parent that does.

/// <summary>The common part of everything that the pointer can reach.</summary>
public interface ITouched;

public interface IPress : ITouched
{
    void OnPress(Pointer pointer);

    /// <summary>
    /// Called when the pointer has gone up, wherever it is now, or when its press became the drag of something else. It
    /// decides nothing if the pointer <see cref="Pointer.IsCancelled">was cancelled</see>.
    /// </summary>
    void OnRelease(Pointer pointer)
    {
    }
}

public interface IClick : ITouched
{
    /// <summary>Called when the pointer has gone down and up again on this object, without a drag.</summary>
    void OnClick(Pointer pointer);
}

/// <summary>
/// One of many that are clicked quickly after each other, such as a letter's key. Another one in its place is no
/// surprise, though all may have been made anew.
/// </summary>
public interface IKey : IClick;

/// <summary>Follows the pointer from where it went down, to outside the window too.</summary>
public interface IDrag : ITouched
{
    /// <summary>
    /// Asked when a drag is to begin. A refused drag is offered to the next parent, or stays a press.
    /// </summary>
    /// <param name="way">Where the pointer has gone since it went down.</param>
    bool Wants(Vector2 way) => true;

    void OnDragBegin(Pointer pointer)
    {
    }

    /// <summary>Called for every small step of the way, however fast the pointer moves.</summary>
    void OnDrag(Pointer pointer);

    /// <summary>Called when the drag ends, after <see cref="IPress.OnRelease"/>, which says what it decides.</summary>
    void OnDragEnd(Pointer pointer)
    {
    }
}

/// <summary>Learns when the pointer comes upon the object or one below it, pressed or not.</summary>
public interface IHover : ITouched
{
    void OnEnter(Pointer pointer);

    void OnExit(Pointer pointer)
    {
    }
}

public interface IWheel : ITouched
{
    /// <param name="amount">Positive when turned away from the player.</param>
    void OnWheel(Pointer pointer, float amount);
}

/// <summary>What can be typed into. It asks for the keyboard by setting <see cref="Input.Focus"/>.</summary>
public interface ITyped
{
    /// <summary>A key, finished text, or text that is still being composed.</summary>
    /// <returns>Whether it was used; the back key does its usual work when not.</returns>
    bool OnTyped(in InputEvent happened);

    void OnFocusLost();
}
