using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.GameOfTheDay;

/// <summary>
/// Picks one of our games to promote each day. After seven games that the player has ignored, there are none for three
/// weeks.
/// </summary>
public sealed class GameOfTheDay : MonoSingleton<GameOfTheDay>
{
    public const string CurrentPromoKey = "current_game_of_the_day";
    public const string INSTALLED = "INSTALLED", NON_INSTALLED = "NON_INSTALLED";

    const int MostIgnored = 7, RestDays = 21;

    JsonDictionary? currentPromoData;

    public static string CurrentStatus => InstalledAppsPlugin.Status;

    public static bool CanShow =>
        DateTimeCheat.IsOver(Counters.GOTDLastShownTime.AddHours(24), TimeSpan.FromHours(24));

    /// <summary>
    /// Whether to show a promotion now. Asking for this ends the last promotion and picks the next one.
    /// </summary>
    public bool IsAvailableAndMustShow =>
        CanShow && InstalledAppsPlugin.Fetched && CheckAvailableAndPrepare(InstalledAppsPlugin.NetworkPromos);

    public string PromoPackageName => PackageOf(currentPromoData);

    public string PromoName => currentPromoData?.GetSafeString("name") ?? "";

    /// <summary>The file name of the game's icon.</summary>
    public string PromoIconImageUrl => currentPromoData?.GetSafeString("asset") ?? "";

    static PlayerProperties Counters => App.Player.Properties;

    static IReadOnlyDictionary<string, string> Promoted
    {
        get => App.Player.PromotedGames;
        set => App.Player.PromotedGames = value;
    }

    public static void JustShown() => Counters.GOTDLastShownTime = DateTimeCheat.UtcNow;

    /// <returns>Whether there is a game to show.</returns>
    public bool CheckAvailableAndPrepare(IReadOnlyList<object?> networkPromos)
    {
        if (networkPromos.Count == 0 ||
            !GameEcon.IsEnabledAndLevelMet(App.Player.Level, AdsManager.Instance.PlayerLevelGotd))
            return false;

        CheckPromoAndFlag();
        if (!DateTimeCheat.IsOver(Counters.GOTDDontShowUntil, TimeSpan.FromDays(RestDays)))
            return false;

        Counters.GOTDDontShowUntil = DateTime.MinValue;
        if (TryPickAPromo(networkPromos) is not { } promo)
        {
            Log.Note("Cannot pick a game from networkPromos");
            return false;
        }

        Promoted = Promoted.With(PackageOf(promo), NON_INSTALLED);
        PersistCurrentPromo(promo);
        return true;
    }

    protected override void OnStart() => Bus.Hear(Notifications.OnServerSync, OnServerSync);

    static string PackageOf(JsonDictionary? promo) => promo?.GetSafeString("package_name").Trim() ?? "";

    static bool IsNews(JsonDictionary promo) => PackageOf(promo) is { Length: > 0 } package &&
        package != App.Configuration.AppConfig.Key("packageName") && !InstalledAppsPlugin.IsInstalled(package) &&
        Promoted.GetValueOrDefault(package) != INSTALLED;

    /// <summary>
    /// Picks a game that the player doesn't have: the first one if the server wants it, otherwise any of them.
    /// </summary>
    JsonDictionary? TryPickAPromo(IReadOnlyList<object?> networkPromos)
    {
        var promos = networkPromos.Select(promo => new JsonDictionary(promo as Dictionary<string, object?>)).ToList();
        if (promos[0].Data.GetValueOrDefault("manual") is true && IsNews(promos[0]))
            return promos[0];

        var candidates = promos.FindAll(IsNews);
        return candidates.Count == 0 ? null : candidates[Stage.Dice.Next(candidates.Count)];
    }

    /// <summary>
    /// Looks whether the player has installed the last game that was promoted. If not, it counts as ignored.
    /// </summary>
    void CheckPromoAndFlag()
    {
        if ((currentPromoData ?? LoadCurrentPromo()) is not { } promo)
            return;

        var package = PackageOf(promo);
        var isKnown = Promoted.TryGetValue(package, out var status);
        if (CompanyDevices.Instance.CompanyDevice)
        {
            Log.Note(isKnown
                ? $"Last promoted game {package} is {status}"
                : $"Cannot load installation status of package {package} from App.Player.PromotedGames.");
        }

        if (isKnown && InstalledAppsPlugin.IsInstalled(package))
            Promoted = Promoted.With(package, status = INSTALLED);
        if (status == INSTALLED)
            Counters.GOTDDaysSeenWoInstallation = 0;
        else if (++Counters.GOTDDaysSeenWoInstallation >= MostIgnored)
        {
            Counters.GOTDDontShowUntil = DateTimeCheat.UtcNow.AddDays(RestDays);
            Counters.GOTDDaysSeenWoInstallation = 0;
        }

        PersistCurrentPromo(null);
    }

    static JsonDictionary? LoadCurrentPromo() =>
        Json.ReadObject(Stage.Settings.GetString(CurrentPromoKey, "null")) is { } stored ? new(stored) : null;

    void PersistCurrentPromo(JsonDictionary? promo)
    {
        currentPromoData = promo;
        Stage.Settings.SetString(CurrentPromoKey, Json.Write(promo?.Data));
    }

    /// <summary>Asks for the promotions, which the server can name once it knows the player.</summary>
    void OnServerSync() => InstalledAppsPlugin.Init();
}
