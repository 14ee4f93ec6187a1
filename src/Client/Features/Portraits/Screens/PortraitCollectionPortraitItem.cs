/*
 * Makes the tiles that show a single portrait or face in the gallery, on covers and in the popup
 * of the period. The static Add and AddCover methods create a tile through Make and then tell it
 * what to show. OnAvatarChanged works out its whole look from the profile and the managers, and
 * runs on setup, on enabling and whenever the bus reports a new picture. The USE button calls
 * Gallery.Wear, whose message in turn updates the tiles.
 */
using System.Numerics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Portraits;

/// <summary>
/// A portrait or a face. Below it is a button to wear it, or the progress if it isn't uncovered yet. The item changes
/// when the player wears another picture.
/// </summary>
public sealed class PortraitCollectionPortraitItem : Component
{
    public static readonly Vector2 Size = new(186, 250);

    readonly Artwork image;
    readonly ProgressBar fillBar;
    readonly Label progressText;
    readonly PushButton useButton;
    readonly SceneObject inUseGroup;
    /// <summary>
    /// An empty portrait marks the tile as a face, and only then does avatar count.
    /// </summary>
    string collection = "", portrait = "";
    int avatar;

    PortraitCollectionPortraitItem(SceneObject cell)
    {
        // The bar, the button and the words share this place. OnAvatarChanged switches them on and
        // off.
        var foot = new Vector2(0, -92);
        image = cell.Pin("Picture", new(0, 34), new(180)).Draw();
        fillBar = cell.Pin("Bar", foot, new(164, 48)).Add(new ProgressBar());
        progressText = fillBar.Object.Pin("Percent", default, new(150, 44)).Caption(ClubKit.Edged(32));
        useButton = cell.Pin("Use", foot, new(164, 64))
            .Add(new PushButton { Text = Texts.Say("portraits_use_upper", "USE"), TextSize = 34 });
        // A face is worn with its own number and an empty portrait, which takes off any portrait.
        // A portrait leaves the face number as it is.
        useButton.Clicked += () => Gallery.Wear(portrait == "" ? avatar : Gallery.Me.AvatarId, portrait);
        inUseGroup = cell.Pin("In use", foot, new(Size.X, 50));
        inUseGroup.Caption(Theme.Skin.Heading.Scaled(0.8f), Texts.Say("portraits_in_use_upper", "IN USE"));
    }

    public static void Add(SceneObject grid, string collection, string portrait) =>
        Make(new($"{portrait}_display", grid) { Size = Size }).Init(collection, portrait);

    public static void Add(SceneObject grid, int avatar)
    {
        var item = Make(new($"Avatar_{avatar}", grid) { Size = Size });
        // The number is set only after the component has been added, so the tile must be updated
        // again. An update on enabling could still have used number 0.
        item.avatar = avatar;
        item.OnAvatarChanged();
    }

    /// <summary>
    /// Adds the cover of a collection. It shows the next portrait that the player can get. If there is none, or if the
    /// player wears the last portrait, it shows the last one.
    /// </summary>
    public static void AddCover(SceneObject place, string collection)
    {
        // Must hold at least one name, because the last one is the fallback below. If the first
        // three of twelve are unlocked, the cover shows the fourth; if all are, it shows the
        // twelfth.
        var all = TZPortraitDataController.GetPortraitNamesByCollection(collection);
        Make(place).Init(collection, Gallery.Me.Portrait_ID == all[^1]
            ? all[^1]
            : all.Except(Gallery.Unlocked(collection)).FirstOrDefault(all[^1]));
    }

    protected override void OnEnable()
    {
        Bus.Hear(Gallery.OnAvatarChanged, OnAvatarChanged);
        OnAvatarChanged();
    }

    static PortraitCollectionPortraitItem Make(SceneObject cell) => cell.Add(new PortraitCollectionPortraitItem(cell));

    void Init(string itsCollection, string id)
    {
        collection = itsCollection;
        portrait = id;
        OnAvatarChanged();
    }

    void OnAvatarChanged()
    {
        var me = Gallery.Me;
        var isFace = portrait == "";
        var isUnlocked = isFace || Gallery.Unlocked(collection).Contains(portrait);
        // A face counts as worn only if no portrait is. With face 3 and a portrait in the profile,
        // the portrait's tile says so and face 3 offers USE.
        var isWorn = isUnlocked && me.Portrait_ID == portrait && (!isFace || me.AvatarId == avatar);
        // Only the first missing portrait of a collection has progress. The others get 0, which
        // gives a locked one a silhouette and no bar.
        var part = !isFace && TZPortraitDataController.Instance?.FirstMissing(collection) == portrait
            ? EMGPortraitCollectionController.Instance?.PartOf(collection) ?? 0
            : 0;
        image.Name = isFace ? AvatarConfig.Members.GetAvatarSpriteByID(avatar)
            : isUnlocked ? portrait
            : part > 0 ? PortraitArt.Grey(portrait) : PortraitArt.Silhouette(portrait);
        inUseGroup.IsOn = isWorn;
        useButton.Object.IsOn = isUnlocked && !isWorn;
        fillBar.Object.IsOn = part > 0;
        fillBar.Fill = part;
        // Cut to whole percent, so 0.456 reads 45%, and a part just above 0 shows the bar with 0%.
        progressText.Text = $"{(int)(part * 100)}%";
    }
}
