namespace Glyphora.Client.Features.Links;

/// <summary>
/// The way into the game for links and for reminders that the player has opened. Each is kept, through a kill too,
/// until the game has acted on it.
/// </summary>
public static class DeeplinkPlugin
{
    /// <summary>In characters. Ours have a few hundred.</summary>
    const int LongestLink = 8000;

    const string StoredArrivals = "links_waiting";

    /// <param name="Id">The plugin's own, so that no two links are taken for one.</param>
    /// <param name="Text">A link, or the data of a reminder.</param>
    public sealed record Arrival(string Id, DeeplinkSource Source, string Text);

    sealed class State
    {
        public readonly List<object?> Received = [];
    }

    /// <summary>In the order in which they came.</summary>
    public static IReadOnlyList<Arrival> Arrivals
    {
        get => Json.Read<List<Arrival>>(Stage.Settings.GetString(StoredArrivals)) ?? [];
        private set => Stage.Settings.SetString(StoredArrivals, Json.Write(value));
    }

    static State Our => Stage.One<State>();

    /// <summary>The player has opened a link to the game.</summary>
    /// <param name="id">For one that may be handed over twice.</param>
    public static void Open(string link, string? id = null)
    {
        if (link.Length <= LongestLink)
            Add(new(id ?? NewId(), DeeplinkSource.PlainDeeplink, link));
        else
            Log.Warning("A link is far too long, and isn't opened.");
    }

    /// <summary>The player has opened a reminder: what its data names happens.</summary>
    /// <param name="extraData">A JSON object.</param>
    public static void OpenNotification(string extraData) => Add(new(NewId(), DeeplinkSource.LPNs, extraData));

    /// <summary>A reminder was shown. The next report of a session tells it.</summary>
    public static void ReceiveNotification(string extraData, string content = "Text Only") =>
        Our.Received.Add(new Dictionary<string, object?> { ["content"] = content, ["gameData"] = extraData });

    /// <summary>The reminders that were shown since this was last asked.</summary>
    public static IReadOnlyList<object?> GetReceivedNotification()
    {
        object?[] received = [.. Our.Received];
        Our.Received.Clear();
        return received;
    }

    /// <summary>In one save with what comes of it in this frame.</summary>
    public static void NotifyActionConsumed(string identifier) =>
        Arrivals = [.. Arrivals.Where(arrival => arrival.Id != identifier)];

    /// <summary>What another of our games said when it sent the player here; empty when none did.</summary>
    public static string GetMoreGamesReferal() => NativeCallbacks.Referral;

    public static string NewId() => $"{Guid.NewGuid():N}";

    static void Add(Arrival arrival)
    {
        if (Arrivals.All(other => other.Id != arrival.Id))
            Arrivals = [.. Arrivals, arrival];
        PrefsSerializationManager.SaveNow(); // the copy of the game that has handed it over forgets it now
        DeeplinkComponent.Instance?.CheckForNormalDeeplink();
    }
}
