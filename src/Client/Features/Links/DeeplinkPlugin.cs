namespace Glyphora.Client.Features.Links;

/// <summary>
/// Receives links and reminders that the player has opened. They are stored until the game has acted on them, even if
/// it is killed before that.
/// </summary>
public static class DeeplinkPlugin
{
    /// <summary>The greatest length of a link in characters. Our own links have a few hundred.</summary>
    const int LongestLink = 8000;

    const string StoredArrivals = "links_waiting";

    /// <param name="Id">An id for each arrival, so that the same link can be opened twice.</param>
    /// <param name="Text">A link, or the data of a reminder.</param>
    public sealed record Arrival(string Id, DeeplinkSource Source, string Text);

    sealed class State
    {
        public readonly List<object?> Received = [];
    }

    /// <summary>The links and reminders that wait, in the order in which they came.</summary>
    public static IReadOnlyList<Arrival> Arrivals
    {
        get => Json.Read<List<Arrival>>(Stage.Settings.GetString(StoredArrivals)) ?? [];
        private set => Stage.Settings.SetString(StoredArrivals, Json.Write(value));
    }

    static State Our => Stage.One<State>();

    /// <summary>Called when the player has opened a link to the game.</summary>
    /// <param name="id">Needed if the same opening of a link may be reported twice.</param>
    public static void Open(string link, string? id = null)
    {
        if (link.Length <= LongestLink)
            Add(new(id ?? NewId(), DeeplinkSource.PlainDeeplink, link));
        else
            Log.Warning("A link is far too long, and isn't opened.");
    }

    /// <summary>Called when the player has opened a reminder. Its data is treated like that of a link.</summary>
    /// <param name="extraData">A JSON object.</param>
    public static void OpenNotification(string extraData) => Add(new(NewId(), DeeplinkSource.LPNs, extraData));

    /// <summary>Called when a reminder was shown. The next report of a session mentions it.</summary>
    public static void ReceiveNotification(string extraData, string content = "Text Only") =>
        Our.Received.Add(new Dictionary<string, object?> { ["content"] = content, ["gameData"] = extraData });

    /// <summary>The reminders that were shown since this was last asked.</summary>
    public static IReadOnlyList<object?> GetReceivedNotification()
    {
        object?[] received = [.. Our.Received];
        Our.Received.Clear();
        return received;
    }

    /// <summary>
    /// Forgets a link on which the game has acted. This is saved together with whatever the link has changed in the
    /// same frame.
    /// </summary>
    public static void NotifyActionConsumed(string identifier) =>
        Arrivals = [.. Arrivals.Where(arrival => arrival.Id != identifier)];

    /// <summary>What another of our games has told when it sent the player here; empty if none has.</summary>
    public static string GetMoreGamesReferal() => NativeCallbacks.Referral;

    public static string NewId() => $"{Guid.NewGuid():N}";

    static void Add(Arrival arrival)
    {
        if (Arrivals.All(other => other.Id != arrival.Id))
            Arrivals = [.. Arrivals, arrival];
        // Saved at once, since whoever has handed over the link forgets it now.
        PrefsSerializationManager.SaveNow();
        DeeplinkComponent.Instance?.CheckForNormalDeeplink();
    }
}
