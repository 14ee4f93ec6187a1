/*
 * Builds the gallery, in which the player looks through the collections and picks a picture to
 * wear. The popup puts the running collection at the top with a banner, then adds one shelf for
 * each collection and a last one for the faces. A shelf begins with only a cover and creates its
 * items when it is first opened. The items change the worn picture themselves, and the popup hears
 * of it through the bus and redraws the picture in its head row.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Portraits;

/// <summary>
/// The gallery. It has a shelf for each collection, beginning with that of the current period, and one for the ordinary
/// faces.
/// </summary>
public sealed class PortraitCollectionPopup : Popup
{
    Artwork currentAvatarImage = null!;

    public override void Build(Ui ui) => ui.List(card => card
        .Title(out _, "portraits_upper", "PORTRAITS")
        .Close(out _, Close)
        .Row(height: 130, content: row => row
            .Own("Worn", new(130), place => currentAvatarImage = place.Draw(Gallery.Worn))
            .Literal(out _, Gallery.Me.Name, Theme.Skin.Heading.Left())
            .Tool(out _, "Edit", "clubs/pencil", OnEdit))
        .Scroll(out _, AddShelves));

    protected override void OnEnable() => Bus.Hear(Gallery.OnAvatarChanged, OnAvatarChanged);

    void AddShelves(Flow wall)
    {
        // Null if no period is running, in which case the banner and its button are left out.
        var running = PortraitCollectionEcon.Find(EMGPortraitCollectionController.Running?.ChosenCollection);
        if (running != null)
        {
            wall.Heading(out _, "", string.Format(
                    Texts.Say("portraits_now_upper", "NOW: {0}"), Gallery.TitleOf(running.CollectionName)))
                .Own("Banner", new(820, 220), place => PortraitArt.AddBanner(place, running))
                .Push(out _, Tone.Primary, "play_upper", "PLAY", () => Gallery.Play(this), width: 460);
        }

        // False sorts before true, and OrderBy keeps the order of equals, so only the running
        // collection moves. If birds is running, the shelves are birds, folk, woodland, garden,
        // sea and night. If none is, the order stays as declared. MyCollections itself isn't
        // changed.
        foreach (var collection in PortraitCollectionEcon.MyCollections.OrderBy(one => one != running))
            _ = new PortraitCollectionCollectionItem(wall, collection.CollectionName);
        _ = new PortraitCollectionCollectionItem(wall, PortraitCollectionCollectionItem.DEFAULT_COLLECTION);
    }

    void OnEdit()
    {
        // Without club data there is no profile to edit, so the button does nothing.
        if (LeaguesManager.DAO != null)
            Gallery.Visit<EditProfileFlyout, PortraitCollectionPopup>(this);
    }

    void OnAvatarChanged()
    {
        currentAvatarImage.Name = Gallery.Worn;
        currentAvatarImage.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }
}

/// <summary>
/// A shelf of the gallery. It shows a cover until the player opens it. Its portraits are made only then.
/// </summary>
sealed class PortraitCollectionCollectionItem
{
    /// <summary>
    /// Marks the shelf of faces. It isn't the name of a collection in PortraitCollectionEcon, so
    /// the shelf takes its title from its own text.
    /// </summary>
    public const string DEFAULT_COLLECTION = "DEFAULT";

    readonly string collection;
    readonly SceneObject cover, grid, arrow;

    public PortraitCollectionCollectionItem(Flow wall, string collection)
    {
        // Must be set first, since IsStarterSet reads this field while the shelf is being built.
        this.collection = collection;
        var shelf = new Flow(wall.Put($"Shelf {collection}", 0, 0), isColumn: true, gap: 8);
        var head = shelf.Put("Head", 0, 92);
        head.Pin("Name", new(-60, 0), new(680, 70)).Caption(Theme.Skin.Heading.Left(), IsStarterSet
            ? Texts.Say("portrait_collection_starter", "STARTER SET").ToUpperInvariant()
            : Gallery.TitleOf(collection));
        arrow = head.Pin($"Open_{collection}", new(360, 0), new(80));
        arrow.Add(new RoundButton { Icon = LineIcon.Down }).Clicked += Toggle;

        cover = shelf.Put("Cover", 0, PortraitCollectionPortraitItem.Size.Y);
        // The assignment is meant: it hides the cover of the starter set and, with the same value,
        // skips filling it. That shelf shows only its head until it is opened.
        if (cover.IsOn = !IsStarterSet)
        {
            PortraitCollectionPortraitItem.AddCover(
                cover.Pin("Next", new(-300, 0), PortraitCollectionPortraitItem.Size), collection);
            // Without a data controller, the comparison with true fails and the text for an
            // unfinished collection is used.
            var words = TZPortraitDataController.Instance?.IsCollectionFullyUnlocked(collection) == true
                ? Texts.Say("portraits_complete", "The collection is complete!")
                : Texts.Say(
                    "portrait_collection_expanded_body", "Play levels and earn stars to unlock additional portraits!");
            cover.Pin("Words", new(110, 34), new(560, 180)).Add(new Label(words, Theme.Skin.Note.Left()));
        }

        shelf.Grid(out grid, columns: 4, PortraitCollectionPortraitItem.Size, gap: 16);
        // Starts closed and empty. Toggle fills it.
        grid.IsOn = false;
        shelf.Put("Board", 0, 26).Add(new Painting((canvas, look, box) =>
        {
            using var board = Shapes.Rounded(box.Shrunk(2), 8);
            canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.35f), drop: 8, blur: 8);
            Surfaces.Timber(canvas, look, board);
        }, margin: 24, state: "gallery shelf"));
    }

    bool IsStarterSet => collection == DEFAULT_COLLECTION;

    void Toggle()
    {
        // An empty grid means that the shelf hasn't been opened before. Later openings reuse the
        // items, which keep themselves up to date.
        if (grid.Children.Count == 0)
            Populate();
        Stage.Current.Input.HearOnce(); // a double click opens it, and doesn't close it again
        // Read before the grid is switched, since the lines below need the new state. The cover
        // comes back on closing, except for the starter set, which has none.
        var opens = !grid.IsOn;
        grid.IsOn = opens;
        cover.IsOn = !opens && !IsStarterSet;
        (opens ? grid : cover).Fade(1, 0.3f, from: 0);
        arrow.Turn(opens ? 180 : 0, 0.3f);
    }

    void Populate()
    {
        // Faces go only on the starter shelf; for the others, this loop runs over an empty list.
        foreach (var face in IsStarterSet ? EditProfileAvatarSelectionItem.Offered : [])
            PortraitCollectionPortraitItem.Add(grid, face);
        foreach (var portrait in TZPortraitDataController.GetPortraitNamesByCollection(collection))
            PortraitCollectionPortraitItem.Add(grid, collection, portrait);
    }
}
