using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Downloads asset bundles, one at a time, and keeps them on the disk for the next start. While a newer version is
/// being downloaded, the old one stays in use.
/// </summary>
public sealed class DLCManager : MonoSingleton<DLCManager>
{
    public const string GameBundles = "tavro_games";

    const string Saved = "PP_SavedDLC";

    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(5);

    readonly string bundles = Path.Combine(Stage.DataFolder, "bundles"); // workers can't ask the game
    readonly Dictionary<string, AssetBundle> loadedAssets = [];
    readonly Queue<Request> requestsQueue = [];

    sealed record Request(string Path, string Name, int Version, Action<AssetBundle>? Callback, Action? Failed);

    /// <summary>Whether a bundle is being downloaded or waits for its turn.</summary>
    public bool IsBusy { get; private set; }

    static DLCConfig Config => App.Configuration.DlcConfig;

    /// <summary>
    /// The address of a bundle's folder, with {0} for its path and {1} for its version. Empty until there is a server.
    /// </summary>
    static string BaseURL => Config.BaseURL is { Length: > 0 } configured ? configured
        : App.NetworkManager.ServerURL != "" ? "/files/{0}/v{1}/"
        : "";

    public bool IsAssetAvailable(string bundleName) => loadedAssets.ContainsKey(bundleName);

    public AssetBundle? GetBundle(string bundleName) => loadedAssets.GetValueOrDefault(bundleName);

    /// <param name="onDownloaded">Called with the bundle.</param>
    /// <param name="onFailed">Called instead if the bundle can't be had.</param>
    public void DownloadResource(
        string bundlePath, string bundleName, int bundleVersion, Action<AssetBundle>? onDownloaded = null,
        Action? onFailed = null)
    {
        if (onFailed == null &&
            requestsQueue.Any(request => request.Name == bundleName && request.Version == bundleVersion))
            return; // only callers who want to hear of a failure get a turn of their own

        requestsQueue.Enqueue(new(bundlePath, bundleName, bundleVersion, onDownloaded, onFailed));
        if (!IsBusy)
            Run(Execute());
    }

    /// <summary>Makes a bundle available, now and after each later start.</summary>
    public void Keep(string name, AssetBundle bundle)
    {
        loadedAssets[name] = bundle;
        var saved = ReadSaved();
        saved[name] = bundle.Version;
        Stage.Settings.SetString(Saved, Json.Write(saved));
    }

    protected override void InitMonoSingleton()
    {
        foreach (var (name, version) in ReadSaved())
            DownloadResource(GameBundles, name, version);
        Run(FetchConfigured());
    }

    static Dictionary<string, int> ReadSaved() =>
        Json.Read<Dictionary<string, int>>(Stage.Settings.GetString(Saved)) ?? [];

    IEnumerator FetchConfigured()
    {
        if (BaseURL == "")
            yield return Wait.Until(() => BaseURL != ""); // the game's own server is still starting
        foreach (var name in Config.PackingTags)
            DownloadResource(GameBundles, name, Config.Version);
    }

    IEnumerator Execute()
    {
        IsBusy = true;
        while (requestsQueue.TryDequeue(out var request))
        {
            if (!IsKept(request))
                yield return Download(request);
            if (IsKept(request))
                Log.Try(() => request.Callback?.Invoke(loadedAssets[request.Name]), $"{request.Name} couldn't be used");
            else
                Log.Try(() => request.Failed?.Invoke(), $"Nobody could be told that {request.Name} is missing");
        }

        IsBusy = false;
    }

    bool IsKept(Request request) => GetBundle(request.Name)?.Version == request.Version;

    IEnumerator Download(Request request)
    {
        var url = string.Format(BaseURL, request.Path, request.Version) + request.Name;
        var source = App.NetworkManager.Locate(url);
        var download = Task.Run(() => Fetch(request, source));
        yield return download;
        if (download.IsCompletedSuccessfully)
            Keep(request.Name, download.Result);
        else
            Transfers.Explain($"The download of {url}", download);
    }

    /// <summary>
    /// Takes a bundle from the disk if this version was downloaded before and is still whole. Otherwise downloads it.
    /// </summary>
    async Task<AssetBundle> Fetch(Request request, Destination source)
    {
        var file = Downloads.PathIn(bundles, $"{request.Path}/v{request.Version}/{request.Name}");
        if (File.Exists(file))
        {
            try
            {
                return AssetBundle.Open(await File.ReadAllBytesAsync(file), request.Version);
            }
            catch (InvalidDataException)
            {
                File.Delete(file);
            }
        }

        var content = await Downloads.Fetch(source, Timeout);
        var bundle = AssetBundle.Open(content, request.Version);
        Downloads.Store(file, content);
        return bundle;
    }
}
