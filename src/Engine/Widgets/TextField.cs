using System.Globalization;
using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A text that the player types, mostly of one line. A painter draws <see cref="Shown"/>, the selection and the caret,
/// and says how wide letters are, so that a click finds its place among them.
/// </summary>
public sealed class TextField : Widget, IDrag, ITyped
{
    const double Blink = 0.5;

    string text = "";
    int caret, anchor;
    double blinkStart;

    /// <summary>Raised when the player has changed the text.</summary>
    public event Action? Edited;

    /// <summary>Raised when the player is done: they have pressed Enter, or gone on to something else.</summary>
    public event Action? Finished;

    /// <summary>Raised when the player has pressed Enter, after <see cref="Finished"/>.</summary>
    public event Action? Entered;

    /// <summary>Raised when the field looks different, changed by the player or by the game.</summary>
    public event Action? Changed;

    /// <summary>The most characters it takes.</summary>
    public int Limit { get; init; } = int.MaxValue;

    /// <summary>Characters for which this is false are dropped.</summary>
    public Func<char, bool>? Allows { get; set; }

    /// <summary>Whether Enter begins a new line, and what is pasted keeps its lines.</summary>
    public bool HasLines { get; init; }

    /// <summary>How wide a text is in this field, in design units.</summary>
    public Func<string, float>? Measure { get; set; }

    /// <summary>Where the text starts, from the left edge.</summary>
    public float TextLeft { get; set; }

    /// <summary>
    /// For a painter that breaks the text into lines: which character stands at a point of the object. It takes the
    /// place of <see cref="Measure"/>.
    /// </summary>
    public Func<Vector2, int>? Find { get; set; }

    public string Text
    {
        get => text;
        set
        {
            text = value;
            Composition = "";
            Select(text.Length, text.Length);
        }
    }

    /// <summary>What an input method is still composing; it stands at the caret.</summary>
    public string Composition { get; private set; } = "";

    /// <summary>The text with what is being composed.</summary>
    public string Shown => Composition == "" ? text : text.Insert(caret, Composition);

    /// <summary>Where the next character goes.</summary>
    public int Caret => caret;

    /// <summary>The selected part, from the first character to behind the last.</summary>
    public (int Start, int End) Selection => (Math.Min(anchor, caret), Math.Max(anchor, caret));

    /// <summary>Whether the blinking line is there just now.</summary>
    public bool ShowsCaret { get; private set; }

    public bool IsFocused => IsWorking && Stage.Input.Focus == this;

    bool IsBlinkOn => (Stage.Clock.RealNow - blinkStart) % (2 * Blink) < Blink;

    /// <summary>Lets the player type here.</summary>
    public void Focus()
    {
        if (!IsUsable || IsFocused)
            return;

        Stage.Input.HearOnce(); // a double click doesn't leave the field again, whatever lies over it by then
        Stage.Input.Focus = this;
        Stage.Host.Type(Stage.Screen.PixelsOf(Object));
        IsSelected = true;
        Show();
    }

    public override void OnPress(Pointer pointer)
    {
        base.OnPress(pointer);
        Focus();
        var place = IndexAt(pointer);
        Select(place, place);
    }

    public void OnDrag(Pointer pointer) => Select(anchor, IndexAt(pointer));

    public bool OnTyped(in InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.Typed:
                Insert(happened.Text ?? "");
                return true;
            case InputKind.Composing:
                Compose(happened.Text ?? "");
                return true;
            default:
                // While a text is being composed, the keys belong to the input method.
                if (Composition == "")
                    Press(happened.Key, happened.Shift);
                return true;
        }
    }

    public void OnFocusLost()
    {
        Composition = "";
        IsSelected = ShowsCaret = false;
        anchor = caret;
        if (Stage.Input.Focus == null)
            Stage.Host.Type(null);
        Changed?.Invoke();
        Finished?.Invoke();
    }

    protected internal override void OnUpdate()
    {
        if (IsFocused && ShowsCaret != IsBlinkOn)
            Show(restart: false);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        if (Stage.Input.Focus == this)
            Stage.Input.Focus = null;
    }

    void Press(Key key, bool extends)
    {
        var (start, end) = Selection;
        switch (key)
        {
            case Key.Enter when HasLines:
                Insert("\n");
                break;
            case Key.Enter or Key.Back:
                Stage.Input.Focus = null;
                if (key == Key.Enter)
                    Entered?.Invoke();
                break;
            case Key.Backspace when start == end:
                Replace(Before(caret), caret, "");
                break;
            case Key.Delete when start == end:
                Replace(caret, After(caret), "");
                break;
            case Key.Backspace or Key.Delete:
                Replace(start, end, "");
                break;
            case Key.Left:
                Go(start == end || extends ? Before(caret) : start, extends);
                break;
            case Key.Right:
                Go(start == end || extends ? After(caret) : end, extends);
                break;
            case Key.Home:
                Go(0, extends);
                break;
            case Key.End:
                Go(text.Length, extends);
                break;
            case Key.SelectAll:
                Select(0, text.Length);
                break;
            case Key.Copy or Key.Cut when start < end:
                Stage.Host.Clipboard = text[start..end];
                if (key == Key.Cut)
                    Replace(start, end, "");
                break;
            case Key.Paste:
                Insert(Stage.Host.Clipboard);
                break;
        }
    }

    void Compose(string unfinished)
    {
        if (unfinished != "" && anchor != caret)
            Insert("");
        Composition = unfinished;
        Show();
    }

    void Insert(string typed)
    {
        Composition = "";
        var (start, end) = Selection;
        var room = Limit - (text.Length - (end - start));
        var allowed = string.Concat(typed.ReplaceLineEndings(HasLines ? "\n" : " ").Where(letter =>
            (letter == '\n' || !char.IsControl(letter)) && Allows?.Invoke(letter) != false));

        // A character as the player sees it may be several, and none is cut in half.
        var fitting = 0;
        while (fitting < allowed.Length && After(allowed, fitting) is var next && next <= room)
            fitting = next;
        Replace(start, end, allowed[..fitting]);
    }

    void Replace(int start, int end, string by)
    {
        if (start == end && by == "")
        {
            Show();
            return;
        }

        text = text[..start] + by + text[end..];
        Select(start + by.Length, start + by.Length);
        Edited?.Invoke();
    }

    void Go(int place, bool extends) => Select(extends ? anchor : place, place);

    void Select(int from, int to)
    {
        (anchor, caret) = (from, to);
        Show();
    }

    void Show(bool restart = true)
    {
        if (IsFocused)
        {
            if (restart)
                blinkStart = Stage.Clock.RealNow;
            ShowsCaret = IsBlinkOn;
        }

        Changed?.Invoke();
    }

    int IndexAt(Pointer pointer)
    {
        var point = Object.FromWorld(pointer.At);
        if (Find != null)
            return Find(point);
        if (Measure == null)
            return text.Length;

        var x = point.X - Object.Box.Left - TextLeft;
        var (place, left) = (0, 0f);
        while (place < text.Length)
        {
            var next = After(place);
            var right = Measure(text[..next]);
            if (x < (left + right) / 2)
                break;
            (place, left) = (next, right);
        }

        return place;
    }

    int After(int place) => After(text, place);

    int Before(int place)
    {
        var before = 0;
        for (var next = After(0); next < place; next = After(next))
            before = next;
        return before;
    }

    static int After(string text, int place) =>
        place < text.Length ? place + StringInfo.GetNextTextElementLength(text, place) : text.Length;
}
