namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Sixteen pictures of a set, to be collected one by one.</summary>
public sealed class NBRCollection(NBRImageSet set)
{
    public const int CollectionSize = 16;

    /// <summary>The coins for every further copy of a picture.</summary>
    public const int COIN_REWARD_PER_ITEM = 1;

    public int ImageSetIndex => set.Index;

    public string Name { get; } = set.Name.ToUpperInvariant();

    /// <summary>
    /// The collection's pictures, as places in their set. The player's progress is stored in this order.
    /// </summary>
    public IReadOnlyList<int> ItemIndexes { get; } = Draw(set.Sprites.Count, set.Index);

    /// <summary>How often each picture was collected.</summary>
    public int[] ItemProgression { get; } = new int[CollectionSize];

    /// <summary>Whether the prize was taken. After that, no more pictures are counted.</summary>
    public bool Collected { get; set; }

    public int CollectedItems => ItemProgression.Count(copies => copies > 0);

    public bool IsCompleted => CollectedItems == CollectionSize;

    /// <summary>The prize for the complete collection, in coins.</summary>
    public int CoinReward => NBRDataController.Econ.CollectionDefaultPrize +
        ItemProgression.Sum(copies => Math.Max(0, copies - 1) * COIN_REWARD_PER_ITEM);

    /// <summary>How often a picture was collected; -1 for one that doesn't belong here.</summary>
    public int GetItems(int spriteIndex) =>
        PlaceOf(spriteIndex) is var place and >= 0 ? ItemProgression[place] : -1;

    public int GetRandomItemIndex() => ItemIndexes[Stage.Current.Dice.Next(CollectionSize)];

    public int PlaceOf(int spriteIndex) => Array.IndexOf((int[])ItemIndexes, spriteIndex);

    public override string ToString()
    {
        var items = ItemIndexes.Zip(ItemProgression).ToDictionary(item => $"{item.First}", item => item.Second);
        return $"imageSet: {ImageSetIndex} name: {Name} collected: {Collected} \nitems:{Json.Write(items)}";
    }

    /// <summary>
    /// Draws the collection's pictures, which are always the same. Stored progress knows them by their place alone, so
    /// this must never change. That is why it has a random generator of its own.
    /// </summary>
    static int[] Draw(int pictures, int seed)
    {
        var order = Enumerable.Range(0, pictures).ToArray();
        var state = (uint)seed;
        for (var left = pictures; left > 1; left--)
        {
            state = state * 1664525 + 1013904223;
            var drawn = (int)((ulong)state * (uint)left >> 32);
            (order[drawn], order[left - 1]) = (order[left - 1], order[drawn]);
        }

        return order[..CollectionSize];
    }
}

/// <summary>A picture from the star chest.</summary>
/// <param name="ItemIndex">The picture's place in the set.</param>
/// <param name="IsCompleted">Whether the collection was complete already. Then the player gets a coin instead.</param>
public sealed record GiftCollection(int ImageSet, int ItemIndex, bool IsCompleted);
