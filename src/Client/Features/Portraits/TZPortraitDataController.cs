/*
 * Keeps the player's unlocked portraits per collection and merges them with the server's by union,
 * so neither side loses a portrait. Until a first answer is taken in, OnStart, scene loads and
 * syncs ask for the server's state; if that lacks something, the whole local state is put back.
 * Unlocking adds to ProgressData first and then puts it too. Locally, collections and portraits go
 * by name, but to the server they are positions in MyCollections and ProgressPortraits, so
 * reordering either would change what the server's numbers mean.
 */
using static Glyphora.Client.Features.Portraits.PortraitCollectionEcon;
using Parameters = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Portraits;

/// <summary>
/// Stores which portraits the player has. The device and the server both keep them, and add what only the other one
/// knows.
/// </summary>
public sealed class TZPortraitDataController : MonoSingleton<TZPortraitDataController>
{
    const string COLLECTION_KEY = "Portrait_Collection", ApiUrl = "/api/portrait_collections";
    const string Member = "portrait_collections";
    const int Timeout = 20;

    /// <summary>
    /// Stops a second GET while one is under way, as scene loads and syncs can come close together.
    /// PUTs don't use it.
    /// </summary>
    bool inRequest;

    /// <summary>
    /// Turns true with the first collections taken in, by whichever path, and then ends the
    /// repeated asking in OnServerSync.
    /// </summary>
    public bool HasGottenServerData { get; private set; }

    /// <summary>Called once, after the server's next answer.</summary>
    public Action? OnDataUpdatedFromServer { get; set; }

    static bool HasId => !string.IsNullOrWhiteSpace(App.Player.Id);

    /// <summary>
    /// Has a list for each collection in MyCollections, even if it is empty, so the translations
    /// below can index it without a check.
    /// </summary>
    Dictionary<string, List<string>> ProgressData => field ??= SavedRecords.Keep(
        COLLECTION_KEY, LoadProgressData(),
        progress => CPlayerPrefs.SetString(COLLECTION_KEY, Json.Write(progress)));

    /// <summary>
    /// Gives a new list, so callers can change it freely; an unknown collection gives an empty one.
    /// </summary>
    public static List<string> GetPortraitNamesByCollection(string collection) =>
        [.. Find(collection)?.ProgressPortraits ?? []];

    public static string GetLocalizedCollectionName(string collection) =>
        Find(collection) is { } known ? Texts.Say(known.CollectionLocKey, collection) : collection;

    public List<string> GetUnlockedPortraitsByCollection(string collection) =>
        [.. ProgressData.GetValueOrDefault(collection, [])];

    public List<string> GetAllUnlockedPortraits() => [.. ProgressData.Values.SelectMany(portraits => portraits)];

    public List<string> GetFullyUnlockedCollections() => [.. ProgressData.Keys.Where(IsCollectionFullyUnlocked)];

    /// <summary>
    /// The key is checked first because an unknown collection has no portraits to miss, so
    /// FirstMissing would return "" for it as for a complete one.
    /// </summary>
    public bool IsCollectionFullyUnlocked(string collection) =>
        ProgressData.ContainsKey(collection) && FirstMissing(collection) == "";

    /// <summary>The first portrait of a collection that the player doesn't have; empty if they have all.</summary>
    public string FirstMissing(string collection) =>
        GetPortraitNamesByCollection(collection).Except(GetUnlockedPortraitsByCollection(collection))
            .FirstOrDefault("");

    public void UnlockNextPortraitInCollection(string collection)
    {
        // An empty name means that the collection is complete or unknown; then nothing is added,
        // tracked or sent.
        if (FirstMissing(collection) is not { Length: > 0 } next)
            return;

        // Must come before the check for completeness, which reads this same list: the third of
        // three portraits tracks both rewards.
        ProgressData[collection].Add(next);
        App.Player.TrackNonCoinReward("Portrait Complete");
        if (IsCollectionFullyUnlocked(collection))
            App.Player.TrackNonCoinReward("Portrait Collection Complete");
        PutCollection();
    }

    /// <summary>Reads the portraits of a server that sends them within the player's record.</summary>
    public void OnServerResponded(Notification news)
    {
        var user = new JsonDictionary(news.Data?["response"] as Parameters).GetJsonDictionary("user");
        // The result isn't used, so this path sends nothing back; portraits that the server lacks
        // go with the next PUT.
        if (HasId && user?.GetDictionary(Member) is { } collections)
            TranslateFromServer(collections);
    }

    protected override void OnStart()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        SceneDictator.Instance.OnSceneLoaded.Add(_ => OnServerSync());
        GetCollection();
    }

    /// <summary>Reads the stored portraits, without those that the game no longer has.</summary>
    static Dictionary<string, List<string>> LoadProgressData()
    {
        var stored = new JsonDictionary(Json.ReadObject(CPlayerPrefs.GetString(COLLECTION_KEY, "{}")));
        // Intersect also drops duplicates: stored a, x, a with known a, b gives just a.
        return MyCollections.ToDictionary(one => one.CollectionName, one =>
            (stored.GetList(one.CollectionName) ?? []).Select(id => $"{id}").Intersect(one.ProgressPortraits).ToList());
    }

    /// <summary>Asks for the collections again, since a new player has no id before the first sync.</summary>
    void OnServerSync()
    {
        if (!HasGottenServerData)
            GetCollection();
    }

    void GetCollection()
    {
        if (inRequest || !HasId)
            return;

        inRequest = true;
        App.NetworkManager.DoGet($"{ApiUrl}?id={App.Player.Id}", (_, reply) =>
        {
            // Cleared before the reply is read, so a failed one leaves the way open for the next
            // sync or scene load.
            inRequest = false;
            if (TakeReply(new(reply)))
                PutCollection();
        }, timeout: Timeout);
    }

    void PutCollection()
    {
        if (!HasId)
            return;

        var body = new Parameters { [Member] = TranslateToServer() };
        // The reply is merged like that of a GET, but its result starts no further PUT, so the two
        // sides can't keep answering each other.
        App.NetworkManager.DoPut($"{ApiUrl}/{App.Player.Id}", body, (_, reply) => TakeReply(new(reply)), Timeout);
    }

    /// <summary>
    /// Makes, for example, "0": [0, 2] when the first collection has its first and third portrait.
    /// </summary>
    Dictionary<string, List<int>> TranslateToServer() => MyCollections.Index().ToDictionary(
        one => $"{one.Index}",
        one => ProgressData[one.Item.CollectionName]
            .Select(id => Array.IndexOf(one.Item.ProgressPortraits, id)).Order().ToList());

    /// <returns>Whether the server lacks portraits that this device knows.</returns>
    bool TakeReply(JsonDictionary reply) =>
        reply.GetBool("success") && reply.GetDictionary(Member) is { } collections && TranslateFromServer(collections);

    bool TranslateFromServer(Parameters collections)
    {
        var isBehind = false;
        foreach (var (index, collection) in MyCollections.Index())
        {
            // A number that is unreadable or out of range gives null, which OfType drops; a
            // missing list counts as empty.
            var theirs = (collections.GetValueOrDefault($"{index}") as List<object?> ?? [])
                .Select(at => collection.ProgressPortraits.ElementAtOrDefault(Json.As<int>(at) ?? -1))
                .OfType<string>().ToList();
            var ours = ProgressData[collection.CollectionName];
            // With a, b here and b, c there, the server lacks a, so this turns true, and ours
            // becomes a, b, c.
            isBehind |= ours.Except(theirs).Any();
            ours.AddRange([.. theirs.Except(ours)]);
        }

        // Cleared before the call, so that a callback may set a new one without losing it. The
        // flag is set by then as well.
        var then = OnDataUpdatedFromServer;
        HasGottenServerData = true;
        OnDataUpdatedFromServer = null;
        then?.Invoke();
        return isBehind;
    }
}
