namespace Glyphora.Client;

/// <summary>What may follow a store that closes without a purchase, in the order in which it is asked.</summary>
public enum StoreCloseStep
{
    // One offer at most. The sale is only for who ran out of coins.
    LimitedPack, AppreciationPack, UpstreamSale,

    // Then one way to free coins: the first that takes the matter on, whether or not it shows anything.
    LoveStories, PuzzlePiece, RewardedVideo, VideoPrompt,
}

/// <param name="Ooc">The store was opened because the player ran out of coins.</param>
/// <param name="ShowNext">A popup may come before all that wait: no sale has been queued.</param>
public readonly record struct StoreClosed(bool Ooc, bool ShowNext);

/// <summary>
/// A feature says once, when the game starts, what it does after the store:
/// <c>StoreClosing.Add(StoreCloseStep.VideoPrompt, Offer);</c>
/// </summary>
public static class StoreClosing
{
    sealed class Steps : Dictionary<StoreCloseStep, Func<StoreClosed, bool>>;

    /// <param name="act">Answers whether it has taken the matter on.</param>
    public static void Add(StoreCloseStep step, Func<StoreClosed, bool> act)
    {
        if (!Stage.One<Steps>().TryAdd(step, act))
            Log.Error($"{step} was added to what follows the store twice.");
    }

    /// <summary>Takes a step over, whether a feature has it or not.</summary>
    public static void Replace(StoreCloseStep step, Func<StoreClosed, bool> act) => Stage.One<Steps>()[step] = act;

    internal static void Walk(bool ooc)
    {
        var closed = new StoreClosed(ooc, ShowNext: true);
        if (!Acts(StoreCloseStep.LimitedPack) && !Acts(StoreCloseStep.AppreciationPack) &&
            ooc && Acts(StoreCloseStep.UpstreamSale))
            closed = closed with { ShowNext = false };

        foreach (var step in Enum.GetValues<StoreCloseStep>().Where(step => step >= StoreCloseStep.LoveStories))
        {
            if (Acts(step))
                return;
        }

        bool Acts(StoreCloseStep step)
        {
            var hasActed = false;
            if (Stage.One<Steps>().TryGetValue(step, out var act))
                Log.Try(() => hasActed = act(closed), $"{step} failed after the store closed");
            return hasActed;
        }
    }
}
