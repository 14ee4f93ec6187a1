using System.Numerics;

namespace Glyphora.Engine;

public enum InputKind
{
    Down,
    Move,
    Up,

    /// <summary>
    /// The pointer was taken away, as when the window lost the focus: a drag ends, nothing is clicked.
    /// </summary>
    Cancel,
    Wheel,
    Key,

    /// <summary>Finished text.</summary>
    Typed,

    /// <summary>Text that an input method is still composing.</summary>
    Composing,
}

public enum Key
{
    None,
    Back,
    Enter,
    Tab,
    Space,
    T,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut,
    Paste,
    F1,
    F12,
}

/// <param name="At">In pixels, from the window's upper left corner.</param>
/// <param name="Pointer">0 is the mouse, fingers count from 1.</param>
/// <param name="Amount">How far the wheel turned; away from the player is positive.</param>
/// <param name="Shift">Whether the key is to extend the selection.</param>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 At = default, int Pointer = 0, float Amount = 0, Key Key = Key.None, string? Text = null,
    bool Shift = false);
