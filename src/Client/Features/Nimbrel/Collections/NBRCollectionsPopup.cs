/*
 * Runs the album from one piece of state, CurrentCollectionIndex, where -1 means the list and any
 * other valid value a collection's page. Build creates both views once. LoadCollection takes the
 * index from a postcard, a turn button or an outside caller, and SetupUI then sets title, views,
 * landscape and turn buttons from it. OpenPopup hides the album beneath a single card until
 * ClosePopup brings it back. The list's cells are filled anew for whichever collection they show,
 * and the lobby's button opens the whole popup.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The album: all collections as postcards, and a page for each. Other cards can lie on top of it.</summary>
public sealed class NBRCollectionsPopup : Popup
{
    /// <summary>
    /// Shares the value -1 with the manager's default landscape, but means here that no page is
    /// open.
    /// </summary>
    const int List = NBRCollectionsManager.DEFAULT_BG_INDEX, Columns = 3;
    const float CardHeight = 432, CardGap = 10, Edge = 22, Margin = 14;

    /// <summary>
    /// The list's height with all cards in view, and the height that a low screen needs for other things.
    /// </summary>
    const float ListHeight = 4 * (CardHeight + CardGap) + 2 * (Edge + Margin), AroundList = 194;

    Label titleText = null!;
    SceneObject album = null!, listGroup = null!, collectionGroup = null!;
    NBRCollectionBackground bg = null!;
    NBRCollectionScreen collectionScreen = null!;
    PushButton prevCollection = null!, nextCollection = null!;
    RoundButton infoButton = null!;
    SceneObject? currentPopup;
    /// <summary>
    /// The first is set once, at the start, and tells OnBack whether the album was opened on its
    /// list. The second holds back SetupUI until then.
    /// </summary>
    bool backToList, hasStarted;

    /// <summary>The page that is open, or -1 for the list.</summary>
    public int CurrentCollectionIndex { get; private set; } = List;

    static IReadOnlyList<NBRCollection> Collections => NBRCollectionsManager.Instance!.Collections;

    public override void Build(Ui ui)
    {
        ui.FullScreen(screen =>
        {
            screen.Head(out titleText, "", "", OnBack);
            album = new SceneObject("Album", screen.Place).Fill(-44, 0, -44, -44);
            album.Add(new LayoutItem { IsIgnored = true });
        });
        listGroup = new SceneObject("List", album) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
        // All cards in view take 4 * (432 + 10) + 2 * (22 + 14) = 1840. Below a height of 1840 +
        // 194 = 2034 the list gets lower instead of running off the screen.
        listGroup.Add(new Shaped(shape => listGroup.Size = new(1020, Math.Min(ListHeight, shape.Height - AroundList))));
        listGroup.Add(new Painting(NBRAlbumArt.PaintSheet, 50, "album"));
        collectionGroup = new SceneObject("Page", album, active: false).Fill();
        // FullScreen must have run by now, and a child named Wall must exist, or the next line
        // throws.
        var wall = ui.Window.FindChild("Wall")!;
        wall.Add(new Opaque());
        // One place above the wall, so the landscape hides the wall but stays beneath the siblings
        // that follow.
        bg = NBRCollectionBackground.Add(new("Landscape", ui.Window) { SiblingIndex = wall.SiblingIndex + 1 });

        var info = new SceneObject("Info", album) { Anchor = Vector2.One, Position = new(-88, 75), Size = new(88) };
        infoButton = info.Add(new RoundButton { Icon = LineIcon.Question });
        infoButton.Clicked += () => OpenPopup(NBRAlbumCards.BuildInfo);

        collectionScreen = NBRCollectionScreen.Add(collectionGroup, () => OpenPopup(NBRChooseBackgroundPopup.Build));
        prevCollection = AddTurn("Previous", -1);
        nextCollection = AddTurn("Next", 1);
    }

    /// <param name="collectionIndex">-1 for the list.</param>
    public void LoadCollection(int collectionIndex)
    {
        // A caller may choose the page before the popup has started. The index is then only
        // remembered, and OnStart shows it.
        CurrentCollectionIndex = collectionIndex;
        if (hasStarted)
            SetupUI();
    }

    /// <summary>Lays a card over the album.</summary>
    public void OpenPopup(Action<NBRCollectionsPopup, Ui> build)
    {
        // Removes a card that is still open, so that there is one at most. This also shows the
        // album again, so hiding it has to come second.
        ClosePopup();
        ShowAlbum(false);
        currentPopup = new SceneObject("On top", Object).Fill();
        new SceneObject("Dusk", currentPopup).CoverScreen()
            .Add(new Sheet(Theme.Skin.Shadow.Opacity(0.62f)) { IsTouchable = true });
        // The card is built wholly inside currentPopup, so destroying that one object clears it
        // away.
        build(this, new(currentPopup));
        currentPopup.Add(new Group { Alpha = 0 });
        currentPopup.Fade(1, 1);
    }

    /// <summary>
    /// Works without an open card too, and then just makes sure that the album is shown.
    /// </summary>
    public void ClosePopup()
    {
        currentPopup?.Destroy();
        currentPopup = null;
        ShowAlbum(true);
    }

    protected override void OnStart()
    {
        hasStarted = true;
        backToList = CurrentCollectionIndex == List;
        SetupUI();
    }

    void ShowAlbum(bool isShown)
    {
        album.IsOn = isShown;
        titleText.Object.Parent!.IsOn = isShown; // together with the button that leads back
    }

    void SetupUI()
    {
        // An index past the last collection falls back to the list before anything looks it up:
        // with 12 collections, 12 becomes -1.
        if (CurrentCollectionIndex >= Collections.Count)
            CurrentCollectionIndex = List;

        var isList = CurrentCollectionIndex == List;
        listGroup.IsOn = isList;
        collectionGroup.IsOn = !isList;
        infoButton.Object.IsOn = isList;
        if (isList)
        {
            ShowList();
            return;
        }

        var collection = Collections[CurrentCollectionIndex];
        var name = string.Format(App.GetGameEcon().TitleFormat, collection.Name);
        titleText.Text = $"{name}  {collection.CollectedItems}/{NBRCollection.CollectionSize}";
        collectionScreen.LoadCollection(collection);
        // A complete page previews its own landscape, and an unfinished one shows the player's
        // choice. Neither changes what the manager has stored.
        bg.SetBackground(collection.IsCompleted
            ? collection.ImageSetIndex
            : NBRCollectionsManager.Instance!.CurrentBckgIndex);
        // The neighbours are passed on unchecked: the first page asks for -1 and the last for
        // Count, and ShowTurn hides the button for both.
        ShowTurn(prevCollection, CurrentCollectionIndex - 1, "< {0}");
        ShowTurn(nextCollection, CurrentCollectionIndex + 1, "{0} >");
    }

    void ShowList()
    {
        titleText.Text = Texts.Say("nbr_collections_upper", "COLLECTIONS");
        bg.SetBackground(NBRCollectionsManager.Instance!.CurrentBckgIndex);
        // The list is built on the first visit only. Later visits refresh it, so that its cells
        // show progress made since.
        if (listGroup.Find<LongList>() is { } known)
        {
            known.Refresh();
            return;
        }

        var view = new SceneObject("Postcards", listGroup).Fill(8, Edge, 8, Edge);
        view.Add(new Mask { Softness = new(0, 16) });
        // The first function creates a cell and the second fills it for an index, so a cell must
        // take everything that depends on its collection from Fill.
        var list = view.Add(new LongList(cell => NBRCollectionListItem.Add(cell, LoadCollection), Fill)
        {
            RowHeight = CardHeight, Spacing = CardGap, Padding = Margin, SideMargin = Margin, Columns = Columns,
        });
        list.Count = Collections.Count;

        static void Fill(SceneObject cell, int index) =>
            cell.Find<NBRCollectionListItem>(evenInactive: true)!.LoadCollection(Collections[index]);
    }

    PushButton AddTurn(string name, int way)
    {
        // The centres lie 262 to either side and each button is 476 wide, which leaves 2 * (262 -
        // 238) = 48 between them.
        var place = new SceneObject(name, collectionGroup)
        {
            Anchor = new(0.5f, 0), Position = new(way * 262, 74), Size = new(476, 96),
        };
        var button = place.Add(new PushButton { Tone = Tone.Quiet, TextSize = 36 });
        button.Clicked += () =>
        {
            Stage.Input.HearOnce(); // a double click turns one page
            // Reads the index at the time of the click, so one handler serves all pages.
            LoadCollection(CurrentCollectionIndex + way);
        };
        return button;
    }

    static void ShowTurn(PushButton button, int index, string format)
    {
        // The name is looked up only within the range, as any other index would throw.
        button.Object.IsOn = index >= 0 && index < Collections.Count;
        if (button.Object.IsOn)
            button.Text = string.Format(format, Collections[index].Name);
    }

    /// <summary>
    /// Goes back to the list from a page that was opened there, and out of the album from any other page.
    /// </summary>
    void OnBack()
    {
        if (CurrentCollectionIndex != List && backToList)
            LoadCollection(List);
        else
            Close();
    }
}

/// <summary>A collection in the list: the landscape that it wins, its name and its progress.</summary>
sealed class NBRCollectionListItem : Component
{
    readonly Postcard bgReward;
    readonly Label collectionName, progressionText;
    readonly SceneObject completedObj;
    /// <summary>
    /// Set by each LoadCollection; -1 only until the cell is first filled.
    /// </summary>
    int collectionIndex = -1;

    NBRCollectionListItem(SceneObject place, Action<int> onClickCollectionItem)
    {
        bgReward = place.Pin("View", new(0, 40), new(276, 320)).Add(new Postcard { IsTouchable = true });
        collectionName = place.Pin("Name", new(0, -152), new(310, 44)).Caption(Theme.Skin.Heading.Scaled(0.72f));
        collectionName.IsTouchable = true;
        progressionText = place.Pin("Progress", new(0, -190), new(200, 40)).Caption(Theme.Skin.Note);
        completedObj = place.Pin("Complete", new(118, -96), new(76));
        completedObj.Add(new Painting(NBRAlbumArt.PaintTick, 10, "tick"));
        // The handler reads the field when tapped, not when built, so a refilled cell opens the
        // collection it shows now.
        place.Pressable(() => onClickCollectionItem(collectionIndex));
    }

    public static SceneObject Add(SceneObject parent, Action<int> onClickCollectionItem)
    {
        var cell = new SceneObject("Collection", parent);
        cell.Add(new NBRCollectionListItem(cell, onClickCollectionItem));
        return cell;
    }

    public void LoadCollection(NBRCollection collection)
    {
        collectionIndex = collection.ImageSetIndex;
        Object.Name = $"Collection_{collectionIndex}";
        bgReward.CollectionIndex = collectionIndex;
        // The card is pale until the collection is complete. The tick and the count follow the
        // same condition, so just one of them is visible.
        bgReward.IsPale = !collection.IsCompleted;
        collectionName.Text = collection.Name;
        completedObj.IsOn = collection.IsCompleted;
        progressionText.Object.IsOn = !collection.IsCompleted;
        progressionText.Text = $"{collection.CollectedItems}/{NBRCollection.CollectionSize}";
    }
}

/// <summary>
/// The lobby's button for the album. It shows from the level on in which the first pictures are found.
/// </summary>
static class NBRUnlockableUICollections
{
    public static void Build(LobbySpot spot)
    {
        var button = spot.Button("nimbrel-picture", OnClickUnlocked, "nbr_collections", "Collections");
        spot.ShowWhile(() => NBRCollectionsManager.Unlocked, () =>
        {
            var collections = NBRCollectionsManager.Instance!.Collections;
            // Counts complete collections whether or not their prize was paid, unlike the
            // manager's CompletedCollections, which counts paid ones.
            button.Note = $"{collections.Count(collection => collection.IsCompleted)}/{collections.Count}";
        });
    }

    static void OnClickUnlocked() => App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<NBRCollectionsPopup>();
}
