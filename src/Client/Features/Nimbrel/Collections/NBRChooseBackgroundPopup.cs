/*
 * Fills the album's background picker, a long list in two columns, and the card that explains the
 * album. The list makes its cells with NBRBgRewardUI.Add and has Fill put a landscape into them by
 * index. Cell indexes run one ahead of collection indexes, because the first cell is the landscape
 * without a collection. A press goes from the cell to Choose, which sets the background, loads
 * that collection in the album and closes the popup.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The list of all landscapes. One that is won can be chosen; any other leads to its collection.</summary>
public static class NBRChooseBackgroundPopup
{
    /// <summary>
    /// This has to hold a cell's parts: the view reaches from 246 down to -190 and the title from
    /// -198 to -246, 492 in all, which leaves 12 above and below.
    /// </summary>
    const float CardHeight = 516;

    public static void Build(NBRCollectionsPopup collectionsPopup, Ui ui) => ui.List(card =>
    {
        card.Title(out _, "nbr_backgrounds_upper", "BACKGROUNDS").Close(out _, collectionsPopup.ClosePopup);
        var view = new SceneObject("Views", card.Room("Backgrounds")).Fill(-16, -12, -16, -24);
        view.Add(new Mask { Softness = new(0, 16) });
        var list = view.Add(new LongList(cell => NBRBgRewardUI.Add(cell, Choose), Fill)
        {
            RowHeight = CardHeight, Spacing = 14, Padding = 22, SideMargin = 10, Columns = 2,
        });
        // One more than there are collections, for the landscape that everybody has. With 8
        // collections, cells 0 to 8 stand for the indexes -1 to 7.
        list.Count = NBRCollectionsManager.Instance!.Collections.Count + 1;

        void Choose(int collectionIndex)
        {
            var manager = NBRCollectionsManager.Instance!;
            // Pressing the current landscape changes nothing and leaves the list open.
            if (collectionIndex == manager.CurrentBckgIndex)
                return;

            manager.SetBackground(collectionIndex);
            collectionsPopup.LoadCollection(collectionIndex);
            collectionsPopup.ClosePopup();
        }
    });

    /// <summary>
    /// Add returns the cell's object and not its component, so the component is looked up here,
    /// even if the cell is switched off at that moment.
    /// </summary>
    static void Fill(SceneObject cell, int index) =>
        cell.Find<NBRBgRewardUI>(evenInactive: true)!.ScrollCellIndex(index);
}

/// <summary>A landscape with its title: chosen, won, or still behind a padlock.</summary>
sealed class NBRBgRewardUI : Component
{
    readonly Postcard bgRwdImage;
    readonly Label title;
    readonly LockTag lockedObj;
    readonly SceneObject selectedObj;
    int collectionIndex;

    NBRBgRewardUI(SceneObject place, Action<int> select)
    {
        bgRwdImage = place.Pin("View", new(0, 28), new(372, 436)).Add(new Postcard { IsTouchable = true });
        title = place.Pin("Title", new(0, -222), new(400, 48)).Caption(Theme.Skin.Heading.Scaled(0.8f));
        title.IsTouchable = true;
        lockedObj = place.Pin("Locked", new(120, -150), new(60)).Add(new LockTag());
        selectedObj = place.Pin("Selected", new(140, -146), new(96));
        selectedObj.Add(new Painting(NBRAlbumArt.PaintTick, 10, "tick"));
        // The index is read when the cell is pressed, not when it is built. A cell that was filled
        // again therefore selects the landscape that it shows now.
        place.Pressable(() => select(collectionIndex));
    }

    public static SceneObject Add(SceneObject parent, Action<int> select)
    {
        var cell = new SceneObject("Background", parent);
        cell.Add(new NBRBgRewardUI(cell, select));
        return cell;
    }

    /// <summary>Shows a landscape in this cell. The first one is the landscape that everybody has.</summary>
    public void ScrollCellIndex(int index)
    {
        var manager = NBRCollectionsManager.Instance!;
        // Cell 0 becomes -1, the landscape without a collection, and cell 3 becomes collection 2.
        // Everything below, and the press, uses this shifted index.
        collectionIndex = index - 1;
        var isOpen = manager.IsOpen(collectionIndex);
        Object.Name = $"Background_{index}";
        title.Text = NBRLandscape.TitleOf(collectionIndex);
        bgRwdImage.CollectionIndex = collectionIndex;
        bgRwdImage.IsPale = !isOpen;
        selectedObj.IsOn = collectionIndex == manager.CurrentBckgIndex;
        lockedObj.Object.IsOn = !isOpen;
        // A collection with 5 pictures reads "5/16". The text is set even while the tag is off,
        // and the null check covers an index that has no collection.
        lockedObj.Text = $"{manager.GetCollection(collectionIndex)?.CollectedItems}/{NBRCollection.CollectionSize}";
    }

    sealed class LockTag : TextPainting
    {
        /// <summary>
        /// The badge is painted around the centre of a box of only 60, so the margin gives it room
        /// to reach beyond.
        /// </summary>
        public LockTag() => Margin = 160;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Badge.Locked(canvas, look, box.Centre, Text);
    }
}

/// <summary>The card that explains the album.</summary>
public static class NBRAlbumCards
{
    /// <summary>
    /// The 16 in the second text is written out, so the text and its translations have to follow if
    /// CollectionSize changes.
    /// </summary>
    public static void BuildInfo(NBRCollectionsPopup collectionsPopup, Ui ui) => ui.Card(card => card
        .Title(out _, "nbr_collections_upper", "COLLECTIONS")
        .Art(out _, "nimbrel-picture", height: 200)
        .Text(out _, "nbr_collections_info_1",
            "Some tiles carry a picture for your album. Match them before their ring runs out.")
        .Text(out _, "nbr_collections_info_2", "All 16 of a page win coins, and a new background to play in front of.")
        .Dismiss("ok_upper", "OK", collectionsPopup.ClosePopup));
}
