/*
 * Builds both layouts of an album page once, and lets LoadCollection switch between them: a large
 * sheet of stamps with the prizes for an unfinished collection, and a low strip at the foot for a
 * complete one. AddSheet creates each sheet switched off and fits it to the screen, and AddStamps
 * lays a grid on it in the order of a collection's places. The album calls LoadCollection for each
 * page it opens, so the same objects serve all collections.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// A page of the album: sixteen stamps, and below them the prizes. When a page is complete, its landscape fills the
/// screen, and the stamps get smaller.
/// </summary>
public sealed class NBRCollectionScreen : Component
{
    const int Across = 4;
    const float StampSize = 196, Gap = 14, Foot = 150;

    static readonly Vector2 Sheet = new(940, 1200), Strip = new(940, 470);

    readonly SceneObject progressObj, completedObj;
    readonly List<StampView> items, smallItems;
    readonly Postcard backgroundReward;
    readonly Prize coinRewardText;
    readonly PushButton chooseBckgdButton;
    readonly SceneObject selectedButton;

    NBRCollectionScreen(SceneObject place, Action onBackgroundClick)
    {
        progressObj = AddSheet(place, "Progress", Sheet, atFoot: false);
        items = AddStamps(progressObj, Across, StampSize, Gap, y: 146);
        backgroundReward = progressObj.Pin("View", new(-310, -436), new(214, 246)).Add(new Postcard { IsPale = false });
        backgroundReward.Object.Rotation = 5;
        var goal = progressObj.Pin("Goal", new(52, -436), new(420, 190));
        goal.Add(new Label(
            Texts.Say("nbr_collection_goal", "Collect all 16 and win this background!"), Theme.Skin.Body.Left()));
        coinRewardText = progressObj.Pin("Prize", new(356, -436), new(170, 190)).Add(new Prize { Picture = "coin" });

        completedObj = AddSheet(place, "Completed", Strip, atFoot: true);
        // Eight across make two rows, each 8 * 98 + 7 * 10 = 854 wide, which fits the strip's 940.
        smallItems = AddStamps(completedObj, 2 * Across, 98, 10, y: 84);
        chooseBckgdButton = completedObj.Pin("Choose background", new(0, -132), new(600, 116)).Add(new PushButton
        {
            Text = Texts.Say("nbr_choose_background_upper", "CHOOSE BACKGROUND"), TextSize = 42,
        });
        chooseBckgdButton.Clicked += onBackgroundClick;
        // Lies exactly where the choose button is. LoadCollection shows one of the two, and both
        // call the same action, so the player can change the background from either.
        selectedButton = completedObj.Pin("Selected", new(0, -132), new(600, 116));
        var selected = selectedButton.Add(new PushButton
        {
            Text = Texts.Say("nbr_background_selected_upper", "YOUR BACKGROUND"), Tone = Tone.Quiet, TextSize = 42,
        });
        selected.Clicked += onBackgroundClick;
    }

    /// <param name="onBackgroundClick">Called when the player wants to choose a background.</param>
    public static NBRCollectionScreen Add(SceneObject place, Action onBackgroundClick) =>
        place.Add(new NBRCollectionScreen(place, onBackgroundClick));

    public void LoadCollection(NBRCollection collection)
    {
        var completed = collection.IsCompleted;
        progressObj.IsOn = !completed;
        completedObj.IsOn = completed;
        // The position in the stamp list is also the place in ItemIndexes and ItemProgression, so
        // all three must keep the same order and length. Only the layout on show is filled; the
        // other keeps its old contents until a collection needs it.
        foreach (var (place, stamp) in (completed ? smallItems : items).Index())
        {
            stamp.Name = NBRDataController.GetSprite(collection.ImageSetIndex, collection.ItemIndexes[place]);
            stamp.Copies = collection.ItemProgression[place];
        }

        backgroundReward.CollectionIndex = collection.ImageSetIndex;
        coinRewardText.Text = $"{collection.CoinReward}";
        // Both buttons belong to the strip, so this choice is visible for complete collections
        // only.
        selectedButton.IsOn = NBRCollectionsManager.Instance?.CurrentBckgIndex == collection.ImageSetIndex;
        chooseBckgdButton.Object.IsOn = !selectedButton.IsOn;
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"{collection}");
    }

    /// <summary>
    /// Adds a sheet of album paper. It is as large as fits on the screen above the two buttons that turn the page.
    /// </summary>
    static SceneObject AddSheet(SceneObject place, string name, Vector2 size, bool atFoot)
    {
        var sheet = new SceneObject(name, place, active: false) { Anchor = new(0.5f, atFoot ? 0 : 0.5f), Size = size };
        sheet.Add(new Painting(NBRAlbumArt.PaintSheet, 50, "album"));
        sheet.Add(new Shaped(shape =>
        {
            // Shrinks the sheet when the height is short, but never enlarges it. The large sheet
            // needs 1200 + 320 = 1520 for full size; at a height of 1320 it gets 1000 / 1200,
            // about 0.83.
            sheet.Scale = new(Math.Min(1, (shape.Height - 150 - Foot - 20) / size.Y));
            // At the foot, the anchor is the lower edge, so the strip's centre goes to 150 + 235 =
            // 385. Otherwise the sheet moves up by half of Foot, to the middle of the room above
            // the buttons.
            sheet.Y = atFoot ? Foot + size.Y / 2 : Foot / 2;
        }));
        return sheet;
    }

    /// <summary>
    /// Lays the stamps out row by row from the top left, centred on x = 0 and the given y. The
    /// number across must divide CollectionSize, or the rows aren't centred. With 4 across, size
    /// 196, gap 14 and y 146, stamp index 5 has column -0.5 and row -0.5, and so lies at (-105,
    /// 251).
    /// </summary>
    static List<StampView> AddStamps(SceneObject sheet, int across, float size, float gap, float y) =>
    [
        .. Enumerable.Range(0, NBRCollection.CollectionSize).Select(i =>
        {
            var down = NBRCollection.CollectionSize / across;
            var (column, row) = (i % across - (across - 1) / 2f, i / across - (down - 1) / 2f);
            var place = sheet.Pin($"Stamp {i + 1}", new(column * (size + gap), y - row * (size + gap)), new(size));
            // The row number is added, so the sequence shifts by one in each row: index 4, the
            // first of the second row of four, gets 5.
            return place.Add(new StampView { Ground = i + i / across });
        }),
    ];
}
