using System.Numerics;
using System.Text.RegularExpressions;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>Something that the player couldn't see for longer than a moment.</summary>
/// <param name="What">The thing and what lay on it, in words that are the same each time.</param>
/// <param name="Where">The script's line.</param>
/// <param name="Picture">The window, with a red frame around the thing and a blue one around what lay on it.</param>
sealed record Finding(string What, string Where, byte[] Picture)
{
    public double Seconds { get; set; }

    public float Share { get; set; }

    public override string ToString() => $"{Seconds:0.0} s, {Share:0%}: {What}, {Where}";
}

/// <summary>
/// Watches a game while it is played, and notes what is hidden or cut off for longer than a moment, or has made way for
/// longer than one needs to read a notice. What lies over others on purpose is no finding: a window, a dim, the hand of
/// a lesson, what a button has brought, and what has appeared together with the thing below it, as a badge on a card,
/// and what flies by.
/// </summary>
sealed partial class Onlooker : IDisposable
{
    const int FramesToALook = 9;

    /// <summary>How long a text or a button may be hidden, and how long a letter, in seconds.</summary>
    const double Moment = 0.3, Blink = 0.25;

    /// <summary>How long something may rest on the word from which it is about to fly off, in seconds.</summary>
    const double Departure = 1.5;

    /// <summary>
    /// How long something may make way for what has come, in seconds: for 4, and while that comes and goes. A longer
    /// text may stay until it is read, at so many letters a second.
    /// </summary>
    const double Courtesy = 4.5, LettersRead = 7;

    /// <summary>What comes sooner after a tap or a key was asked for, in seconds.</summary>
    const double Answer = 1;

    /// <summary>What moves further from one look to the next flies, in design units.</summary>
    const float Flight = 25;

    /// <summary>A thing that itself moves further is on its way out from below, as what falls or leaves.</summary>
    const float Drift = 2;

    /// <summary>Less of a thing may be hidden.</summary>
    const float Touch = 0.08f;

    /// <summary>A window with more pixels gets half as many in each direction: the same is seen in less time.</summary>
    const int MostPixels = 300_000;

    readonly Stage stage;
    readonly Func<string> where;
    readonly Overlaps overlaps;
    readonly Absences absences;
    readonly Dictionary<(SceneObject, SceneObject?), Cover> covers = [];
    readonly Dictionary<string, Finding> findings = [];
    IReadOnlyList<Overlap> seen = [];
    int frame, drawn = -1, presses;
    bool hasActed;
    double lastTap = double.NegativeInfinity;

    public Onlooker(Stage stage, Func<string> where)
    {
        this.stage = stage;
        this.where = where;
        overlaps = new(stage);
        absences = new(stage);
        stage.FrameEnded += Look;
    }

    /// <param name="IsAsked">Whether the player's tap has brought it.</param>
    sealed record Cover(bool IsAsked)
    {
        /// <summary>When it came to rest there, by the stage's real clock.</summary>
        public double Since { get; set; }

        public double Last { get; set; }

        public Vector2 Place { get; set; }

        public Vector2 ThingsPlace { get; set; }
    }

    public IEnumerable<Finding> Findings => findings.Values;

    /// <summary>The player is about to do something. Without a press it is a key, which asks as a tap does.</summary>
    public void NoteAct() => hasActed = true;

    public void Dispose()
    {
        stage.FrameEnded -= Look;
        overlaps.Dispose();
    }

    static bool IsMeant(Overlap overlap)
    {
        var (thing, by, _, areTogether, _) = overlap;
        if (areTogether || !Sight.Reaches(thing))
            return true;

        return by != null && (by.IsBelow(thing) || IsBesideListOf(thing, by) || Solver.IsForTesters(by) ||
            by.Find<Artwork>() is { Name: "hand" or "hand-down" } ||
            by.FindAbove<VLMWindow>() is { } window && window == thing.FindAbove<VLMWindow>());
    }

    /// <summary>Whether a thing has been scrolled below what stands at the list's edge, such as an awning.</summary>
    static bool IsBesideListOf(SceneObject thing, SceneObject by) =>
        thing.FindAbove<ScrollView>() is { } list && by.Parent is { } screen && list.Object.IsBelow(screen);

    static double PatienceWith(Overlap overlap) => overlap switch
    {
        { HasMadeWay: true, By: var text } => Math.Max(Courtesy, LettersOf(text!) / LettersRead),
        { By.Parent: { } layer } when layer == MonoUtils.Instance?.TextFlyTransform => Departure,
        { Thing: var thing } when Overlaps.IsLetter(thing) => Blink,
        _ => Moment,
    };

    static int LettersOf(SceneObject thing) => thing.FindAll<IText>().Sum(text => text.Text.Length);

    static string NameOf(SceneObject? thing)
    {
        if (thing == null)
            return "the window's edge";
        if (Overlaps.IsLetter(thing))
            return thing.Get<Cell>() == null ? "a letter on the wheel" : "a letter on the board";

        return Number().Replace($"{thing.Parent?.Name}/{thing.Name}", "#");
    }

    static string TextOf(SceneObject? thing)
    {
        const int most = 60;
        var texts = string.Join(' ', (thing?.FindAll<IText>() ?? []).Select(text => text.Text));
        texts = texts.ReplaceLineEndings(" ").Trim();
        return texts == "" ? "" : $" \"{texts[..Math.Min(most, texts.Length)]}\"";
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();

    void Look()
    {
        if (++frame % FramesToALook != 0 || !stage.Host.IsVisible || stage.IsQuitting)
            return;

        if (stage.Host is HeadlessHost { Size: var size } host && size.Width * size.Height > MostPixels)
        {
            host.Size = new(size.Width / 2, size.Height / 2);
            return;
        }

        var pointer = stage.Input.Pointer;
        if (pointer.Presses == presses ? hasActed : pointer.At == pointer.PressedAt)
            lastTap = stage.Clock.RealNow;
        (presses, hasActed) = (pointer.Presses, false);
        if (stage.Screen.Drawn != drawn)
            seen = overlaps.Find();
        drawn = stage.Screen.Drawn;
        var now = stage.Clock.RealNow;
        var hidden = seen.Where(overlap => overlap.Share >= Touch).Concat(absences.Find());
        foreach (var overlap in hidden.Where(overlap => !IsMeant(overlap)))
            Note(overlap, now);
        foreach (var (pair, _) in covers.Where(cover => cover.Value.Last < now))
            covers.Remove(pair);
    }

    void Note(Overlap overlap, double now)
    {
        var pair = (overlap.Thing, overlap.By);
        var (place, thingsPlace) = (overlap.By?.ToWorld.Translation ?? default, overlap.Thing.ToWorld.Translation);
        if (!covers.TryGetValue(pair, out var cover))
            covers[pair] = cover = new(IsAsked: now - lastTap < Answer) { Since = now };
        if (Vector2.Distance(cover.Place, place) > Flight || Vector2.Distance(cover.ThingsPlace, thingsPlace) > Drift)
            cover.Since = now;
        (cover.Last, cover.Place, cover.ThingsPlace) = (now, place, thingsPlace);
        var seconds = now - cover.Since;
        if (cover.IsAsked || seconds < PatienceWith(overlap))
            return;

        var what = $"{NameOf(overlap.Thing)} {(overlap.HasMadeWay ? "made way for" : "<=")} {NameOf(overlap.By)}";
        if (!findings.TryGetValue(what, out var finding))
        {
            var texts = $"{TextOf(overlap.Thing)} <={TextOf(overlap.By)}";
            findings[what] = finding = new(what, $"{where()}: {texts}", Shoot(overlap));
        }

        finding.Seconds = Math.Max(finding.Seconds, seconds);
        finding.Share = Math.Max(finding.Share, overlap.Share);
    }

    byte[] Shoot(Overlap overlap)
    {
        using var picture = SKBitmap.FromImage(stage.Screen.Shot(stage.Host.Size));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 2, Color = SKColors.Red };
        canvas.DrawRect(stage.Screen.PixelsOf(overlap.Thing), paint);
        paint.Color = SKColors.Blue;
        if (overlap.By is { } by)
            canvas.DrawRect(stage.Screen.PixelsOf(by), paint);
        using var file = picture.Encode(SKEncodedImageFormat.Png, 90);
        return file.ToArray();
    }
}
