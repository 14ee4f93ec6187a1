namespace Glyphora.Client.Features.Nimbrel;

/// <summary>What scripts can ask: "collected:harvest" is how many pictures of that collection the player has.</summary>
static class NBRCollectionFacts
{
    static NBRCollectionsManager? Manager => NBRCollectionsManager.Instance;

    public static void Register()
    {
        Facts.Tell("background", () => NBRLandscape.TitleOf(Manager?.CurrentBckgIndex ?? -1));
        Facts.Tell("collections", () => Manager?.CompletedCollections);
        Facts.Tell("collected", name => Of(name)?.CollectedItems);
        Facts.Tell("collection prize", name => Of(name)?.CoinReward);
    }

    static NBRCollection? Of(string name) =>
        Manager?.Collections.FirstOrDefault(each => each.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
