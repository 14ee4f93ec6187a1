/*
 * Lists the verses the manager has received, three to a row, either all of them or the favourites.
 * DisplayVerseContent picks the list, Refresh takes it from DailyBibleVerseManager, and the
 * LongList has Fill put verses into cells made by DailyBibleVerseUI.Add. A tap opens the verse in
 * DailyBibleVersePopup, whose close callback leads back to Refresh, so a changed heart shows in
 * the album. New verses come without a callback; OnUpdate notices them.
 */
using System.Globalization;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyVerse;

/// <summary>The album with a postcard for each day's verse. It can be limited to the favourites.</summary>
public sealed class DailyBibleVerseCollectionPopup : Popup
{
    LongList scrollRect = null!;
    Label nothingYet = null!;
    IReadOnlyList<VerseData> verses = [];
    /// <summary>
    /// The manager's full list as of the last Refresh, kept for the comparison in OnUpdate. It
    /// stays the full list even while the favourites are shown.
    /// </summary>
    IReadOnlyList<VerseData>? known;

    public bool IsShowingFavorites { get; private set; }

    static DailyBibleVerseManager? Verses => DailyBibleVerseManager.Instance;

    public override void Build(Ui ui)
    {
        ui.List(card =>
        {
            card.Title(out _, "verse_album_upper", "BIBLE VERSES")
                .Close(out _, Close)
                .Tabs(out _, [Texts.Say("verse_all", "All"), Texts.Say("verse_favorites", "Favorites")],
                    tab => DisplayVerseContent(favoriteOnly: tab == 1));
            var room = card.Room("Album");
            // The masked view reaches 16 beyond the room on either side, and the list takes the
            // same 16 back as SideMargin. Change both together, or the cells no longer line up
            // with the room.
            var view = new SceneObject("Pages", room).Fill(-16, -12, -16, -24);
            view.Add(new Mask { Softness = new(0, 16) });
            scrollRect = view.Add(new LongList(DailyBibleVerseUI.Add, Fill)
            {
                RowHeight = DailyBibleVerseUI.Height, Spacing = 22, Padding = 18, SideMargin = 16, Columns = 3,
            });
            nothingYet = new SceneObject("Empty", room).Fill(80, 0, 80, 0).Add(new Label("", Theme.Skin.Body));
        });
    }

    public void DisplayVerseContent(bool favoriteOnly)
    {
        IsShowingFavorites = favoriteOnly;
        Refresh();
        // Reset here and not in Refresh, which also runs when a verse is closed or new ones
        // arrive.
        scrollRect.Offset = 0;
    }

    /// <summary>Refreshes the album when the server sends new verses.</summary>
    protected override void OnUpdate()
    {
        // Each reply with quotes puts a new list in place, so comparing references is enough. A
        // changed heart leaves the reference as it is, which is why Fill hands Refresh to the
        // cells.
        if (!ReferenceEquals(known, Verses?.AllVerseDataList))
            Refresh();
    }

    void Refresh()
    {
        known = Verses?.AllVerseDataList;
        // The favourites are built anew on each read, so one result is kept for both Count and
        // Fill. It must be set before Count, because Fill uses the index on it. Without a manager
        // the album is empty.
        verses = (IsShowingFavorites ? Verses?.FavoriteVerseDataList : known) ?? [];
        scrollRect.Count = verses.Count;
        scrollRect.Refresh();
        nothingYet.Text = verses.Count > 0 ? ""
            : IsShowingFavorites ? Texts.Say("verse_no_favorites", "Tap the heart on a verse to keep it here.")
            : Texts.Say("list_empty", "Nothing here yet.");
    }

    void Fill(SceneObject cell, int index) => cell.Get<DailyBibleVerseUI>()!.UpdateUI(verses[index], Refresh);
}

/// <summary>
/// A postcard in the album, with its date on a tag. While the player scrolls, it is used again for other verses.
/// </summary>
public sealed class DailyBibleVerseUI : PressedButton
{
    public const float Height = 310;

    readonly VersePhoto verseImage = new(border: 10);
    readonly Heart favoriteImage = new() { IsRed = true };
    Label dateText = null!, hackVerseNameText = null!;

    protected override Painting Face => verseImage;

    /// <summary>
    /// Builds the parts of a cell without a verse. UpdateUI fills them, and does so again whenever
    /// the cell is reused, so it has to set everything that depends on the verse.
    /// </summary>
    public static SceneObject Add(SceneObject parent)
    {
        var place = new SceneObject("Day", parent, active: false) { Height = Height };
        var cell = place.Add(new DailyBibleVerseUI());
        place.Add(new UGUINetworkedButton());

        var tag = new SceneObject("Tag", place) { Anchor = new(0.5f, 0), Y = 30, Size = new(226, 52) };
        tag.Add(new Painting((canvas, look, box) =>
        {
            using var paper = Shapes.Rounded(box, 12);
            canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.45f), drop: 3, blur: 6);
            Surfaces.Enamel(canvas, look.Skin.Price, paper);
        }, margin: 12, state: "date tag"));
        cell.dateText = new SceneObject("Date", tag).Fill(8, 0, 8, 0)
            .Add(new Label("", new(32, Theme.Skin.Ink)) { HasTags = false, Wraps = false });
        // The lower margin of 70 keeps the name clear of the date tag, which ends at 30 + 52 / 2 =
        // 56.
        cell.hackVerseNameText =
            new SceneObject("Name", place).Fill(16, 16, 16, 70).Add(new Label("", Theme.Skin.Note) { HasTags = false });
        new SceneObject("Favorite", place) { Anchor = new(0.84f, 0.86f), Size = new(72), Rotation = -10 }
            .Add(cell.favoriteImage);
        return place;
    }

    /// <param name="changed">
    /// Called after the player has looked at the verse. It may have become a favourite, or no longer be one.
    /// </param>
    public void UpdateUI(VerseData data, Action changed)
    {
        var verses = DailyBibleVerseManager.Instance!;
        // Assigned, not added, so that a reused cell doesn't also open its earlier verse.
        Get<UGUINetworkedButton>()!.OnConnectionClick = connected => OpenVerse(data, connected, changed);
        verseImage.Show(verses.LoadThumbnail ? data : null);
        hackVerseNameText.Text = verses.LoadThumbnail ? "" : $"{data.DateKey}\n{data.VerseName}";
        favoriteImage.Object.IsOn = verses.GetFavoriteStateFromSave(data.DateKey);

        // In 2026, 2026-12-24 becomes "Dec 24"; in 2027 it becomes "Dec 24, 2026". A key that
        // yields the default date is shown as it stands.
        var day = VLMDateTime.Parse(data.DateKey, DailyBibleVerseManager.DateFormat, default);
        var format = day.Year == DateTimeCheat.Today.Year ? "MMM d" : "MMM d, yyyy";
        dateText.Text = day == default ? data.DateKey : day.ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Offline, the player gets a message and changed isn't called. Otherwise the popup calls it on
    /// closing, after the heart is stored.
    /// </summary>
    static void OpenVerse(VerseData verse, bool connected, Action changed)
    {
        if (!connected)
            TZFlyoutManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired();
        else
            DailyBibleVerseManager.ShowVersePopup(verse, isFlyout: true, changed);
    }
}
