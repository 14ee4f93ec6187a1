/*
 * Shows a verse on a postcard and stores the player's heart when it closes. Build lays out the
 * parts, then UpdateUI fills them; it has to run before OnStart, which reads isTodays. Until
 * Close, the choice lives only in favoriteImage.IsRed: ToggleFavoriteButton flips it, Share reads
 * it, and Close hands it to UpdateVerseSave. The verse of the day and one from the album take the
 * same path, but differ in the banner and in whether OnStart moves the time of the next verse.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyVerse;

/// <summary>Shows one verse as a postcard. The text lies on the picture, so that players share both together.</summary>
public sealed class DailyBibleVersePopup : Popup
{
    const float NoteHeight = 340;

    readonly VersePhoto verseImage = new(border: 18);
    readonly Heart favoriteImage = new();
    Ribbon bannerText = null!;
    Label verseQuoteText = null!, verseNameText = null!;
    VerseData? verseData;
    Action? onClose;
    /// <summary>
    /// False for a verse opened from the album, even if it happens to be today's.
    /// </summary>
    bool isTodays;

    /// <summary>The picture with the text on it.</summary>
    public SceneObject Postcard => verseImage.Object;

    static DailyBibleVerseManager? Verses => DailyBibleVerseManager.Instance;

    public override void Build(Ui ui)
    {
        ui.Card(width: 960, content: card => card
            .Title(out bannerText, "", "")
            .Close(out _, Close)
            .Own("Postcard", new(830, 984), BuildPostcard)
            .Answers(answers => answers
                .Primary(out _, "continue_upper", "CONTINUE", Close)
                .Quiet(out _, "share_upper", "SHARE", Share)));
    }

    /// <param name="notDailyVerse">Whether the player chose the verse in the album.</param>
    public void UpdateUI(VerseData data, Action? closeAction, bool notDailyVerse)
    {
        verseData = data;
        onClose = closeAction;
        isTodays = !notDailyVerse;
        bannerText.Text = notDailyVerse
            ? Texts.Say("verse_upper", "BIBLE VERSE")
            : Texts.Say("verse_daily_upper", "DAILY BIBLE VERSE");
        verseImage.Show(data);
        verseQuoteText.Text = data.Quote;
        verseNameText.Text = data.VerseName;
        // Long quotes get smaller letters to fit the note: 90 characters still have size 50, 91
        // have size 40.
        verseQuoteText.Style = verseQuoteText.Style with { Size = data.Quote.Length > 90 ? 40 : 50 };
        // Starts from the stored state, since Close writes the heart back even if the player never
        // touched it. Without a manager the heart isn't red.
        favoriteImage.IsRed = Verses?.GetFavoriteStateFromSave(data.DateKey) == true;
    }

    public override void Close()
    {
        // A second call while the window is closing would store the verse and run the callback
        // again.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        // Stored before onClose, because the album's callback reads the favourites again. The
        // seenToday value counts only for a verse with no entry yet; an existing entry keeps its
        // own. If UpdateUI never ran, there is nothing to store.
        if (verseData != null)
            Verses?.UpdateVerseSave(verseData.DateKey, favoriteImage.IsRed, seenToday: false, updateFavorite: true);
        onClose?.Invoke();
        base.Close();
    }

    /// <summary>
    /// Marks the verse as seen when the popup opens. While the popup waits behind another one, the player can still
    /// leave the lobby without seeing it.
    /// </summary>
    protected override void OnStart()
    {
        DailyBibleVerseManager.SeenTodaysVerse = true;
        // Opened on 24 December at 9:00, the verse of the day makes the next one due on 25
        // December at 2:00. A verse from the album leaves the time alone, so the lobby can still
        // show today's if it is due.
        if (isTodays)
            DailyBibleVerseManager.NextVerseTime = DailyBibleVerseManager.TodaysRefreshTime.AddDays(1);
    }

    static void PaintNote(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, 8);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 14);
        canvas.Fill(paper, Gradient.Down(box, look.Skin.Paper.Top, look.Skin.Paper.Bottom));
        using var rule = Shapes.Rounded(box.Shrunk(12), 4);
        canvas.Stroke(rule, look.Skin.Price.Deep.Opacity(0.6f), 2.5f);
    }

    /// <summary>
    /// Paints white paper with a scalloped edge, a coloured field 7 inside it, and a dove.
    /// </summary>
    static void PaintStamp(SKCanvas canvas, Look look, SKRect box)
    {
        // Eight steps from 0 to 1 on each of the four sides give 32 circles centred on the edge,
        // so that half of each sticks out as a tooth. The corners are covered twice, which doesn't
        // show in plain white.
        using var teeth = Shapes.Circles(
            from along in Enumerable.Range(0, 8).Select(step => step / 7f)
            from point in new[] { box.At(along, 0), box.At(along, 1), box.At(0, along), box.At(1, along) }
            select (point, 7f));
        using var paper = Shapes.Rectangle(box);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 10);
        canvas.Fill(teeth, Palette.White);
        canvas.Fill(paper, Palette.White);
        using var field = Shapes.Rectangle(box.Shrunk(7));
        canvas.Fill(field, Gradient.Down(box, look.Skin.Info.Light, look.Skin.Info.Deep));
        look.Pictures.Show(canvas, "verse/dove", box.Centre, box.Width * 0.74f);
    }

    /// <summary>
    /// The picture is added first, so that the stamp and the note lie on top of it.
    /// </summary>
    void BuildPostcard(SceneObject place)
    {
        place.Add(verseImage);
        new SceneObject("Stamp", place) { Position = new(-303, 372), Size = new(112, 128), Rotation = 6 }
            .Add(new Painting(PaintStamp, margin: 20, state: "dove stamp"));

        var note = new SceneObject("Note", place) { Y = -278, Size = new(744, NoteHeight) };
        note.Add(new Painting(PaintNote, margin: 24, state: "verse's note"));
        // The lower margin of 80 leaves room for the reference, which reaches up to 54 + 50 / 2 =
        // 79.
        verseQuoteText = new SceneObject("Quote", note).Fill(36, 26, 36, 80)
            .Add(new Label("", Theme.Skin.Body) { HasTags = false });
        verseNameText = new SceneObject("Reference", note) { Anchor = new(0.5f, 0), Y = 54, Size = new(600, 50) }
            .Add(new Label("", new(38, Theme.Skin.Alert.Deep)) { HasTags = false, Wraps = false });

        // Sits across the note's upper edge: its centre is 214 above the note's, while the edge is
        // at 340 / 2 = 170. As part of the postcard it would appear in a shared picture, so Share
        // has to hide it when it isn't red.
        var heart = new SceneObject("Heart", note) { Position = new(306, 214), Size = new(140), Rotation = -10 };
        heart.Add(favoriteImage);
        heart.Add<Engine.Button>().Clicked += ToggleFavoriteButton;
    }

    void ToggleFavoriteButton()
    {
        Stage.Input.HearOnce(); // a double click doesn't take it back
        var heart = favoriteImage.Object;
        favoriteImage.IsRed = !favoriteImage.IsRed;
        // Ends the growth of an earlier tap, which would otherwise go on changing the scale along
        // with the new one.
        heart.StopTweens();
        // A chosen heart shrinks from 1.6 to its normal size, and one taken back grows from 0.7.
        heart.Grow(1, 0.4f, Ease.OutBack, from: favoriteImage.IsRed ? 1.6f : 0.7f);
        Sound.Play("Plop");
        if (favoriteImage.IsRed)
            Sparks.Burst(heart);
    }

    /// <summary>Shares the postcard, without the heart if the verse is no favourite.</summary>
    void Share()
    {
        var heart = favoriteImage.Object;
        // Goes by the heart as it looks now, which may not be stored yet. It is switched on again
        // afterwards because it is also the button for choosing the verse.
        heart.IsOn = favoriteImage.IsRed;
        TZScreenshotter.Instance.DoTakeScreenshot(Postcard);
        heart.IsOn = true;
    }
}
