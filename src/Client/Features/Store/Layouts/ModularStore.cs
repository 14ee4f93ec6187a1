using System.Collections;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// Keeps the layouts of the store by their names. One comes with the game. Once in each run, those of the server are
/// fetched one after the other, and replace the ones with the same names.
/// </summary>
public sealed class ModularStore : MonoSingleton<ModularStore>
{
    public const string Name_MainStore = "Main", Platform = "android";

    const float FirstWait = 5, LongestWait = 300;
    const int TimeOut = 20;

    sealed class Layouts : Dictionary<string, ModularStoreConfig>
    {
        public Layouts()
        {
            if (Json.ReadObject(StoreConfig.Current.MainStoreDefaultPresentationJson) is { } shipped)
                Ingest(new(shipped), isDefault: true);
        }

        public bool Ingest(JsonDictionary reply, bool isDefault)
        {
            var layout = reply.GetBool("success") ? new ModularStoreConfig(reply, isDefault) : null;
            if (layout is { CollapsedCategories.Count: > 0 } or { ExpandedCategories.Count: > 0 })
            {
                if (isDefault || layout.Packages.Any(id => PurchaseModel.Of(id) != null))
                    this[layout.Name] = layout;
                else
                {
                    Log.Warning($"The game knows no package of the store's layout \"{layout.Name}\", and so the one " +
                        $"before stays. It has: {string.Join(", ", layout.Packages)}");
                }

                return true;
            }

            var missing = layout == null ? "\"success\"" : "expanded and collapsed categories";
            Log.Warning($"IngestModularStoreConfig - response missing {missing}. Failed to ingest store config. " +
                $"isDefaultStoreConfig:{isDefault}\n{Json.Write(reply.Data, indented: true)}");
            return false;
        }
    }

    readonly Queue<string> storesIdsToRequest = [];
    float wait = FirstWait;
    bool hasAsked;

    public static ModularStoreConfig? GetStoreConfig(string name)
    {
        var layout = Stage.One<Layouts>().GetValueOrDefault(name);
        if (layout == null)
            Log.Error($"ModularStore.GetStoreConfig({name}): No store config found for name.");
        return layout;
    }

    /// <returns>False if the layout can't be used.</returns>
    public static bool IngestModularStoreConfig(JsonDictionary reply, bool isDefaultStoreConfig) =>
        Stage.One<Layouts>().Ingest(reply, isDefaultStoreConfig);

    public void RequestModularStores() => App.NetworkManager.DoGet("/api/modular_stores", (_, reply) =>
    {
        var listing = new JsonDictionary(reply);
        if (!listing.GetBool("success"))
            return;

        var stores = JsonDictionary.Each(listing.GetList("modular_stores")).ToList();
        if (stores.Count == 0)
            Log.Note("Failed to parse \"modular_stores\"");
        foreach (var store in stores.DistinctBy(store => store.GetSafeString("name")))
            storesIdsToRequest.Enqueue(store.GetSafeString("id"));
        RequestNext();
    }, Parameters(), TimeOut);

    /// <summary>
    /// Waits for the first reply of the server before it fetches layouts, because the game's own server takes a moment
    /// to start.
    /// </summary>
    protected override void InitMonoSingleton() =>
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);

    static Dictionary<string, object?> Parameters() =>
        new() { ["platform"] = Platform, ["bucket"] = App.Player.PlayerBucket };

    void OnServerResponded()
    {
        if (!hasAsked)
            RequestModularStores();
        hasAsked = true;
    }

    void RequestNext()
    {
        if (storesIdsToRequest.TryDequeue(out var id) && id != "")
            RequestStore(id);
    }

    /// <summary>
    /// Fetches a layout. One that can't be used ends the fetching; one that doesn't come is asked for after the others.
    /// </summary>
    void RequestStore(string id)
    {
        var parameters = Parameters();
        parameters["id"] = id;
        parameters["client_version"] =
            int.TryParse(DeviceIdPlugin.GetClientVersion().Replace(".", ""), out var version) ? version : 0;
        App.NetworkManager.DoGet($"/api/modular_stores/{Uri.EscapeDataString(id)}", (_, reply) =>
        {
            if (reply?.ContainsKey("success") != true)
                Stage.Routines.Run(Retry(id));
            else if (IngestModularStoreConfig(new(reply), isDefaultStoreConfig: false))
                RequestNext();
        }, parameters, TimeOut);
    }

    IEnumerator Retry(string id)
    {
        if (storesIdsToRequest.Count == 0)
            Log.Note($"Warning: Re-Requesting store id \"{id}\" which just failed.");
        storesIdsToRequest.Enqueue(id);
        yield return Wait.RealSeconds(wait);
        wait = Math.Min(wait * 2, LongestWait);
        RequestNext();
    }
}
