using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A host with neither window nor sound: whoever made it says when a frame passes and what the player does. Everything
/// is drawn as in a window, but nothing is painted until <see cref="Screen.Shot"/> asks for a picture.
/// </summary>
public sealed class HeadlessHost(int width = 1080, int height = 1920) : IHost, ISpeaker, IVoice, IDisposable
{
    SKNoDrawCanvas canvas = new(width, height);

    public SKSizeI Size
    {
        get;
        set
        {
            field = value;
            canvas.Dispose();
            canvas = new(value.Width, value.Height);
        }
    } = new(width, height);

    public bool IsVisible { get; set; } = true;

    public bool HasFocus { get; set; } = true;

    public ISpeaker Speaker => this;

    /// <summary>For measurements: when set, every frame is painted here, until the canvas is disposed.</summary>
    public SKCanvas? Canvas { get; set; }

    /// <summary>The names of all sounds so far, with the numbers of their takes.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>For measurements: when set, this speaker gets all sounds.</summary>
    public ISpeaker? Listener { get; set; }

    /// <summary>Where the player is typing, in pixels.</summary>
    public SKRect? Typing { get; private set; }

    /// <summary>Addresses that a browser would have opened.</summary>
    public List<Uri> Opened { get; } = [];

    /// <summary>Whether its desktop shows messages.</summary>
    public bool HasNotices { get; set; } = true;

    /// <summary>The messages that the desktop shows now, the oldest first.</summary>
    public List<DesktopNotice> Notices { get; } = [];

    public string? Locale { get; set; }

    public string Clipboard { get; set; } = "";

    public void Dispose() => canvas.Dispose();

    public void Gather(Input input)
    {
    }

    public void Show(Func<SKCanvas, bool> paint)
    {
        var onto = Canvas is { Handle: not 0 } surface ? surface : canvas;
        onto.RestoreToCount(1);
        onto.ResetMatrix();
        paint(onto);
    }

    public void Type(SKRect? place) => Typing = place;

    public bool Open(Uri address)
    {
        Opened.Add(address);
        return true;
    }

    public IDisposable? Notify(string title, string text, SKImage picture, Action clicked)
    {
        if (!HasNotices)
            return null;

        var notice = new DesktopNotice(Notices, title, text, clicked);
        Notices.Add(notice);
        return notice;
    }

    IVoice ISpeaker.Play(SoundFile sound, bool loops, float volume, float pitch)
    {
        Heard.Add(sound.Name);
        return Listener?.Play(sound, loops, volume, pitch) ?? this;
    }

    void IVoice.Tune(float volume, float pitch)
    {
    }

    void IVoice.Stop()
    {
    }
}

/// <summary>A message that a player could read beside the game.</summary>
public sealed class DesktopNotice(List<DesktopNotice> shown, string title, string text, Action clicked) : IDisposable
{
    public string Title => title;

    public string Text => text;

    public void Click()
    {
        Dispose();
        clicked();
    }

    public void Dispose() => shown.Remove(this);
}
