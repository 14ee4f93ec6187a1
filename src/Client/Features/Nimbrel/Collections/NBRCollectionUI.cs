using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The progress of a collection: its landscape and name, how many pictures it has, and its prize. A new picture flies
/// into it. A further copy flies to the prize, which grows by a coin.
/// </summary>
public sealed class NBRCollectionUI : Component
{
    public static readonly Vector2 Size = new(236, 66);

    const int DEFAULT_ITEM_SIZE = 130; // the size of a picture from the star chest
    const float Delay = 0.25f;

    /// <summary>Seconds for the way across the canvas; shorter ways take less.</summary>
    const float FlySeconds = 1;

    readonly Label collectionName, progressionText;
    readonly PrizeTag coinPrizeText;
    readonly Postcard card;
    int flying;

    NBRCollectionUI(SceneObject place)
    {
        place.Add(new Painting((canvas, look, box) => Balance.Pill(canvas, look, box, false), 10, "collection")
        {
            IsTouchable = true,
        });
        card = place.Pin("View", new(-Size.X / 2 + 38, 2), new(74, 88)).Add(new Postcard());
        progressionText = place.Pin("Progress", new(38, 6), new(140, 50))
            .Caption(Theme.Skin.OnDark(36) with { Weight = Weight.Body });
        coinPrizeText = place.Pin("Prize", new(38, -Size.Y / 2 - 9), new(130, 46)).Add(new PrizeTag());
        collectionName = place.Pin("Name", new(46, Size.Y / 2 + 17), new(166, 36)).Caption(Theme.Skin.OnDark(28));
        place.Pressable(OpenAlbum);
    }

    /// <summary>Whether a tap opens the album. It doesn't until the screen is ready.</summary>
    public bool ShowPopupOnClick { get; set; }

    public int CollectionIndex { get; private set; }

    NBRCollection? Current => NBRCollectionsManager.Instance?.GetCollection(CollectionIndex);

    public static NBRCollectionUI Add(SceneObject parent)
    {
        var place = new SceneObject("Collection", parent, active: false) { Size = Size };
        var view = place.Add(new NBRCollectionUI(place));
        place.IsOn = true;
        return view;
    }

    /// <summary>Shows the collection that the level's pictures belong to.</summary>
    public void UpdateCurrentCollection()
    {
        if (NBRCollectionsManager.Unlocked && NBRGameplayController.Instance?.CurrentLevel is { } level)
            LoadCollection(level.ImageSetIndex);
    }

    public void LoadCollection(int collectionIndex)
    {
        CollectionIndex = collectionIndex;
        if (Current is not { } collection)
            return;

        card.CollectionIndex = collectionIndex;
        collectionName.Text = collection.Name;
        Show(collection.CollectedItems, collection.CoinReward);
    }

    /// <summary>Shows that the player has won the picture on a tile.</summary>
    public void ShowCollectionItem(NBRGridTile tile)
    {
        if (!Object.IsActive)
            return; // the collection is complete, and has left the screen

        LoadCollection(tile.TileData.ImageSetIndex);
        ShowCollectionItem(tile.TileData.SpriteIndex, tile.Object, tile.Object.Width);
    }

    /// <summary>Shows that the player has won a picture from the star chest.</summary>
    public void ShowCollectionItem(GiftCollection item, SceneObject from)
    {
        LoadCollection(item.ImageSet);
        ShowCollectionItem(item.ItemIndex, from, DEFAULT_ITEM_SIZE);
    }

    /// <summary>Lets a picture fly into the collection. The manager has counted the picture already.</summary>
    void ShowCollectionItem(int spriteIndex, SceneObject from, float size)
    {
        if (Current is not { } collection)
            return;

        var copies = collection.GetItems(spriteIndex);
        if (copies < 0)
        {
            Log.Error($"Missing tile in collection \nspriteIndex: {spriteIndex}, collection: {collection}");
            return;
        }

        flying++;
        var isNew = copies <= 1;
        Show(collection.CollectedItems - (isNew ? 1 : 0), collection.CoinReward - (isNew ? 0 : 1));
        Run(Fly(NBRDataController.GetSprite(CollectionIndex, spriteIndex),
            Object.FromWorld(from.ToWorld.Translation), size, isNew ? progressionText.Object : coinPrizeText.Object));
    }

    IEnumerator Fly(string picture, Vector2 from, float size, SceneObject target)
    {
        var stamp = new SceneObject("Stamp", Object) { Position = from, Size = new(size) };
        stamp.Add(new StampView { Name = picture, Copies = 1 });
        yield return stamp.Grow(1.15f, Delay, Ease.OutBack, from: 0.8f);

        var seconds = FlySeconds * Vector2.Distance(from, target.Position) / Screen.CanvasWidth;
        stamp.Grow(0.3f, seconds, Ease.InQuad);
        stamp.Turn(-14, seconds);
        yield return stamp.Fly(target, seconds, Ease.OutQuart);
        stamp.Destroy();
        OnCoinDeposited(target);
    }

    void OnCoinDeposited(SceneObject target)
    {
        TZAudioController.Play("NimbrelStamp");
        TZSFXController.PlaySFX(SFXType.SmallExplosion, target);
        target.Punch(by: 0.3f, seconds: 0.3f);
        if (--flying == 0)
            LoadCollection(CollectionIndex);
    }

    void Show(int collected, int reward)
    {
        progressionText.Text = $"{collected}/{NBRCollection.CollectionSize}";
        coinPrizeText.Text = $"{reward}";
        coinPrizeText.Object.IsOn = reward > 0;
    }

    void OpenAlbum()
    {
        if (ShowPopupOnClick)
            App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<NBRCollectionsPopup>()?.LoadCollection(CollectionIndex);
    }

    sealed class PrizeTag : TextPainting
    {
        public PrizeTag() => Margin = 10;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Badge.Price(canvas, look, box.Centre, Text);
    }
}
