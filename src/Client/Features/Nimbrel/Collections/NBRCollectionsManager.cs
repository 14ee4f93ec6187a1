using SkiaSharp;
using static Glyphora.Client.Features.Nimbrel.NBRCollection;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>What the player has collected, and the landscape behind lobby and level.</summary>
public sealed class NBRCollectionsManager : MonoSingleton<NBRCollectionsManager>
{
    public const string COLLECTIONS_KEY = "nbr_collections_key";
    public const string DEFAULT_BG_NAME = "BLUE ZEN";
    public const string BACKGROUND_CHANGED = "OnBackgroundChanged";
    public const int DEFAULT_BG_INDEX = -1;

    readonly Dictionary<int, SKImage?> backgrounds = [];

    /// <summary>The collections, one for each set of pictures.</summary>
    public IReadOnlyList<NBRCollection> Collections { get; private set; } = [];

    /// <summary>The collection whose landscape is shown, or <see cref="DEFAULT_BG_INDEX"/>.</summary>
    public int CurrentBckgIndex { get; private set; } = DEFAULT_BG_INDEX;

    /// <summary>Whether the player was told of collection tiles.</summary>
    public bool FtuxShown { get; private set; }

    /// <summary>How many collections have paid their prize.</summary>
    public int CompletedCollections => Collections.Count(collection => collection.Collected);

    /// <summary>Whether the prize of a complete collection waits.</summary>
    public static bool ShowCompletedCollection =>
        Unlocked && Instance is { } manager && manager.GetCompletedCollectionIndex() >= 0;

    public static bool Unlocked => PlayerLevel >= Econ.UnlockLevelCollections;

    /// <summary>
    /// Whether to explain collection tiles: this level has some, and the player wasn't told of them yet.
    /// </summary>
    public bool ShowFtux => Unlocked && !FtuxShown && ItemsPerLevel(PlayerLevel - 1) > 0;

    static NBREcon Econ => NBRDataController.Econ;

    static int PlayerLevel => App.GetBehavior().MetaGameBehavior.PlayerLevel;

    /// <param name="levelIndex">The player's level, counted from 0.</param>
    public static int ItemsPerLevel(int levelIndex) => Econ.CollectionItemsOn(levelIndex);

    public NBRCollection? GetCollection(int imageSetIndex) => Collections.ElementAtOrDefault(imageSetIndex);

    /// <summary>Draws pictures of a collection, none of them twice.</summary>
    public List<int> GetRandomItems(int count, int setIndex)
    {
        var items = Collections[setIndex].ItemIndexes.ToList();
        items.Shuffle();
        return items[..count];
    }

    public void CollectItem(int setIndex, int spriteIndex)
    {
        if (GetCollection(setIndex) is not { Collected: false } collection ||
            collection.PlaceOf(spriteIndex) is not (var place and >= 0))
            return;

        collection.ItemProgression[place]++;
    }

    /// <summary>Whether giving up the level costs the player pictures of this collection.</summary>
    public bool ShowLossProgress(int setIndex) =>
        GetCollection(setIndex)?.CollectedItems is > 0 and < CollectionSize;

    public void ResetProgress(int setIndex)
    {
        if (GetCollection(setIndex) is not { } collection)
            return;

        Array.Clear(collection.ItemProgression);
    }

    /// <summary>Draws a picture for the star chest, of any collection.</summary>
    public GiftCollection GetRandomItem()
    {
        var collection = Collections[Stage.Current.Dice.Next(Collections.Count)];
        return new(collection.ImageSetIndex, collection.GetRandomItemIndex(), collection.IsCompleted);
    }

    public void CompletedFtux() => FtuxShown = true;

    /// <summary>The first collection whose prize waits, or -1.</summary>
    public int GetCompletedCollectionIndex() =>
        Collections.FirstOrDefault(collection => collection is { IsCompleted: true, Collected: false })?.ImageSetIndex
            ?? -1;

    /// <summary>Pays a collection's prize, once.</summary>
    public void CollectCollectionCompleted(int collectionIndex)
    {
        if (GetCollection(collectionIndex) is not { IsCompleted: true, Collected: false } collection)
            return;

        var reward = collection.CoinReward;
        collection.Collected = true;
        if (reward > 0)
        {
            CurrencyController.CreditBeforeShow(reward, "Collection Reward",
                extraParams: new Dictionary<string, object?> { ["Collection Completed"] = collection.Name });
        }
    }

    /// <summary>
    /// A collection's landscape, or the first one. The manager disposes of the picture, so its users mustn't.
    /// </summary>
    public SKImage? GetBackground(int collectionIndex)
    {
        if (!backgrounds.TryGetValue(collectionIndex, out var picture))
        {
            var path = $"game/{GameNames.Nimbrel}/Collections_bg/collection_bg_{collectionIndex + 1:00}";
            backgrounds[collectionIndex] = picture = SKImage.FromEncodedData(Stage.Resources.Data(path));
        }

        return picture;
    }

    /// <summary>Chooses the landscape of a collection, if that is complete.</summary>
    public void SetBackground(int collectionIndex)
    {
        if (!IsOpen(collectionIndex))
            return;

        CurrentBckgIndex = collectionIndex;
        Bus.Post(this, BACKGROUND_CHANGED);
    }

    public bool IsOpen(int collectionIndex) =>
        collectionIndex == DEFAULT_BG_INDEX || GetCollection(collectionIndex) is { IsCompleted: true };

    public void HACK_CompleteCollection(int setIndex)
    {
        if (GetCollection(setIndex)?.ItemProgression is not { } copies)
            return;

        for (var i = 0; i < copies.Length; i++)
            copies[i]++;
    }

    protected override void InitMonoSingleton()
    {
        var all = NBRDataController.ImageSets.Select(set => new NBRCollection(set)).ToList();
        Collections = all;
        LoadFromJson();
        SavedRecords.Keep(COLLECTIONS_KEY, () => (all, CurrentBckgIndex, FtuxShown), _ => SaveToJson());
    }

    protected override void OnDestroy()
    {
        foreach (var picture in backgrounds.Values)
            picture?.Dispose();
    }

    /// <summary>Reads the stored progress. A part that can't be read begins anew, without harm to the others.</summary>
    void LoadFromJson()
    {
        var text = Stage.Settings.GetString(COLLECTIONS_KEY);
        if (text == "")
            return;

        Log.Note($"NBRCollection LoadFromJson: \n{text}");
        var stored = new JsonDictionary(Json.ReadObject(text));
        FtuxShown = stored.GetBool("ftuxShown");
        foreach (var (collection, entry) in Collections.Zip(stored.GetList("collections") ?? []))
        {
            var progress = new JsonDictionary(entry as Dictionary<string, object?>);
            collection.Collected = progress.GetBool("collected");
            foreach (var (place, copies) in (progress.GetList("progress") ?? []).Take(CollectionSize).Index())
                collection.ItemProgression[place] = ReadCopies(copies);
        }

        var background = stored.GetInt("backgroundIndex", DEFAULT_BG_INDEX);
        CurrentBckgIndex = IsOpen(background) ? background : DEFAULT_BG_INDEX;
    }

    /// <summary>
    /// Reads how often a picture was collected. A damaged number is limited, or the prize would be too large to count.
    /// </summary>
    static int ReadCopies(object? stored)
    {
        const int most = 1000;
        return Math.Clamp(Json.As<int>(stored) ?? 0, 0, most);
    }

    void SaveToJson()
    {
        Stage.Settings.SetString(COLLECTIONS_KEY, Json.Write(new Dictionary<string, object?>
        {
            ["collections"] = Collections.Select(collection => new Dictionary<string, object?>
            {
                ["progress"] = collection.ItemProgression,
                ["collected"] = collection.Collected,
            }),
            ["backgroundIndex"] = CurrentBckgIndex,
            ["ftuxShown"] = FtuxShown,
        }));
    }
}
