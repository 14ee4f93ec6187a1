using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Links;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>
/// The application of the word games. It adds their components, chooses their level source, and tells when popups may
/// be shown.
/// </summary>
public sealed class WordApp : App
{
    /// <summary>The sources of levels: the data files, and the generator.</summary>
    public const int DataFiles = 1, Generator = 2;

    const string StoredLevelGenVersion = "c_lgv";

    /// <summary>After this many frames, the scenes and their managers exist.</summary>
    const int FramesToDeferredStart = 40;

    sealed class State
    {
        public Action? GameUIReady;
        public Action? ServerDataReady;
        public bool DeferredEventHasFired;
        public int CurrentlyLoadedLevelGenVersion = -1;
    }

    /// <summary>
    /// Raised once, when popups may be shown. Code that subscribes later has to read
    /// <see cref="DeferredEventHasFired"/>.
    /// </summary>
    public static event Action DeferredGameUIReadyEvent
    {
        add => Our.GameUIReady += value;
        remove => Our.GameUIReady -= value;
    }

    public static bool DeferredEventHasFired => Our.DeferredEventHasFired;

    /// <summary>The level source that is loaded; -1 before the first one is.</summary>
    public static int CurrentlyLoadedLevelGenVersion
    {
        get => Our.CurrentlyLoadedLevelGenVersion;
        set => Our.CurrentlyLoadedLevelGenVersion = value;
    }

    /// <summary>The level source to use. The generator knows only English.</summary>
    public static int LevelGenVersionToUse => GetBehavior().MetaGameBehavior.GetCurrentLanguage() == "en"
        ? SanitizeLevelGenVersion(Stage.Settings.GetInt(StoredLevelGenVersion, Generator))
        : DataFiles;

    public static string GamePathName => Configuration.AppConfig.GamePathName;

    /// <summary>Runs half a second after each update from the server.</summary>
    public static Action? DeferredServerDataReady
    {
        get => Our.ServerDataReady;
        set => Our.ServerDataReady = value;
    }

    static State Our => Stage.One<State>();

    /// <summary>The product with exactly this name, or else Glyphora.</summary>
    public static GameNames GetGameEnum(string text) =>
        Enum.GetNames<GameNames>().Contains(text) ? Enum.Parse<GameNames>(text) : GameNames.Glyphora;

    public static int SanitizeLevelGenVersion(int version) => version is DataFiles or Generator ? version : Generator;

    public static void LanguageChanged() => CheckLevelGenMode();

    protected override IEnumerable<AppComponent> GameComponents() =>
    [
        new PurchasesComponent(),
        new AdsComponent(),
        new WordTrackingComponent(),
        new DeeplinkComponent(),
        new LocalNotificationsComponent(),
        new UpdatePromptComponent(),
    ];

    protected override void StartApp()
    {
        Localization.Instance.GameName = Configs.AppConfig.GameName;
        GetGameEcon().ReadFromKnobs();
        WordGeneralFeatureSettings.Initialize();
        GameFlow.Current.OnLevelCounted.Add(_ => StorageManager.GetKnobs().TellUnread());
        Run(SendDeferredAppStartNotification());
    }

    protected override void OnServerUpdatedData()
    {
        Bus.Post(null, Notifications.OnServerSync);
        GetGameEcon().ReadFromKnobs();
        CheckLevelGenMode();
        Run(TellThatServerDataIsReady());

        base.OnServerUpdatedData();
    }

    IEnumerator SendDeferredAppStartNotification()
    {
        for (var i = 0; i < FramesToDeferredStart; i++)
            yield return Wait.EndOfFrame;
        Bus.Post(null, Notifications.OnDeferredReady);

        yield return Wait.Seconds(0.75);
        Our.DeferredEventHasFired = true;
        foreach (var listener in Delegate.EnumerateInvocationList(Our.GameUIReady))
            Log.Try(listener, "A feature failed when popups could first show");
    }

    IEnumerator TellThatServerDataIsReady()
    {
        yield return Wait.Seconds(0.5);
        DeferredServerDataReady?.Invoke();
    }

    /// <summary>Changes the level source if the server or the language asks for another.</summary>
    static void CheckLevelGenMode()
    {
        var knobs = StorageManager.GetKnobs().GetWordGameplayKnobs();
        var version = knobs.Setting("lgv", Generator);
        if (GetBehavior().MetaGameBehavior.GetCurrentLanguage() != "en")
            version = DataFiles;
        Stage.Settings.SetInt(StoredLevelGenVersion, version); // the next condition reads this

        if (!GetBehavior().GameplayBehavior.UseNewLevelGen)
            Stage.Settings.SetInt(StoredLevelGenVersion, version = DataFiles);
        version = SanitizeLevelGenVersion(version);
        if (CurrentlyLoadedLevelGenVersion == -1 || CurrentlyLoadedLevelGenVersion == version)
            return;

        CurrentlyLoadedLevelGenVersion = version;
        if (version == DataFiles)
            KLVDataParser.Instance.Initialize();
        else
            WordLevelGen.Instance.Initialize();
    }
}
