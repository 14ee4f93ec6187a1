using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Where a game runs: in a window, or in memory. The host calls <see cref="Stage.Frame"/> for as long as the game
/// lives; the stage asks it for what the player did and for a canvas.
/// </summary>
public interface IHost
{
    /// <summary>The window's size in pixels.</summary>
    SKSizeI Size { get; }

    /// <summary>Whether anybody could see a picture now.</summary>
    bool IsVisible { get; }

    /// <summary>Whether the player uses this window now, as far as one can tell.</summary>
    bool HasFocus => true;

    /// <summary>What sounds come out of; null when there is nothing.</summary>
    ISpeaker? Speaker { get; }

    /// <summary>Adds what the player did since the last frame, in its order.</summary>
    void Gather(Input input);

    /// <summary>
    /// Lets the screen paint on a canvas, in pixels, and shows the result. If that isn't complete, as the painter says
    /// then, the last one stays.
    /// </summary>
    void Show(Func<SKCanvas, bool> paint);

    /// <summary>
    /// Switches typing on, with the place of the text on the screen in pixels, so that an input method can open its
    /// window beside it. Null switches it off.
    /// </summary>
    void Type(SKRect? place);

    /// <summary>Opens an address in the player's browser.</summary>
    /// <returns>False when that can't be done here.</returns>
    bool Open(Uri address);

    /// <summary>Shows a message of the desktop's own to a player who can't see the game.</summary>
    /// <param name="clicked">Called when the player has clicked the message, and the window has come back.</param>
    /// <returns>
    /// Takes the message away when it is disposed. Null if the desktop shows no messages; the window asks for attention
    /// then.
    /// </returns>
    IDisposable? Notify(string title, string text, SKImage picture, Action clicked) => null;

    /// <summary>The first language in the system's settings, such as "en-US"; null if it doesn't say.</summary>
    string? Locale => null;

    /// <summary>The scale at which the player lets the system draw everything; 1 is the usual one.</summary>
    float DisplayScale => 1;

    /// <summary>The graphics card that draws the game; empty texts if the processor draws it.</summary>
    (string Name, string Vendor) Graphics => ("", "");

    /// <summary>What the player copied last, in this program or another.</summary>
    string Clipboard
    {
        get => "";
        set
        {
        }
    }
}

/// <summary>The host of a game that nobody watches, for rules that need a running game but no picture.</summary>
sealed class NoHost : IHost
{
    public SKSizeI Size => new(1080, 1920);

    public bool IsVisible => false;

    public ISpeaker? Speaker => null;

    public string Clipboard { get; set; } = "";

    public void Gather(Input input)
    {
    }

    public void Show(Func<SKCanvas, bool> paint)
    {
    }

    public void Type(SKRect? place)
    {
    }

    public bool Open(Uri address) => false;
}
