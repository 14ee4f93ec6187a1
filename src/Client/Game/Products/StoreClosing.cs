namespace Glyphora.Client;

/// <summary>What may follow a store that closes without a purchase, in the order in which it is asked.</summary>
public enum StoreCloseStep
{
    // At most one of these offers is made. The sale is only for players who ran out of coins.
    LimitedPack, AppreciationPack, UpstreamSale,

    // Then at most one way to free coins is offered. The first step that accepts ends the search, even if it shows
    // nothing.
    LoveStories, PuzzlePiece, RewardedVideo, VideoPrompt,
}

/// <param name="Ooc">Whether the store was opened because the player ran out of coins.</param>
/// <param name="ShowNext">Whether a popup may come before all that wait. False after a sale was queued.</param>
public readonly record struct StoreClosed(bool Ooc, bool ShowNext);

/// <summary>
/// Decides what follows a store that closes without a purchase. Each feature adds its step when the game starts:
/// <c>StoreClosing.Add(StoreCloseStep.VideoPrompt, Offer);</c>
/// </summary>
public static class StoreClosing
{
    sealed class Steps : Dictionary<StoreCloseStep, Func<StoreClosed, bool>>;

    /// <param name="act">Returns whether this step accepts, so that no other is asked.</param>
    public static void Add(StoreCloseStep step, Func<StoreClosed, bool> act)
    {
        if (!Stage.One<Steps>().TryAdd(step, act))
            Log.Error($"{step} was added to what follows the store twice.");
    }

    /// <summary>Sets a step, whether or not a feature has added it.</summary>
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
