namespace Glyphora.Client.Features.Clubs;

// All the golden currency that the player wins becomes points, for their club if they have one.
public sealed partial class LeaguesManager
{
    const string PP_CachedPoints = "PP_iuon213-xzc", LastDayWithoutClub = "leagues_last_cont_day";

    /// <summary>Points that are won within this time after a post wait for the next post.</summary>
    static readonly TimeSpan MergeWindow = TimeSpan.FromSeconds(30);

    DateTime lastContributed = DateTime.MinValue;

    /// <summary>Called with all points that the server hasn't counted yet, just before they are posted.</summary>
    public Action<decimal>? OnContributeLeaguePointsFromWinningsCallback { get; set; }

    public CountedPoints Points => field ??= new(PP_CachedPoints, dataController.ContributePoints);

    public static void OnAppleAwarded(int amount) => ContributePointsFromWinnings(amount);

    public static void FlushGCContributions() => ContributePointsFromWinnings(0, bypassCaching: true);

    /// <param name="bypassCaching">Whether to post them even if the last post has only just left.</param>
    public static void ContributePointsFromWinnings(int goldenCurrencyWinnings, bool bypassCaching = false)
    {
        if (IsAvailable())
            Instance!.Contribute(goldenCurrencyWinnings, bypassCaching);
    }

    /// <summary>Removes the points of the last post, because the server has counted them.</summary>
    public static void RemoveCachedGC() => Instance?.Points.Acknowledge();

    /// <summary>
    /// Counts the golden currency that a pet has added. Nothing calls this, because <see cref="OnAppleAwarded"/>
    /// already counts all golden currency.
    /// </summary>
    public static void Notification_OnExtraGoldenCurrency(Notification news) =>
        OnAppleAwarded(news.Data?["extraAmount"] as int? ?? 0);

    void Contribute(int winnings, bool bypassCaching)
    {
        if (dataController.MyGuild == null)
            NoteDayWithoutClub();

        var earlier = Points.Cached;
        Points.Add(winnings);
        var total = Points.Cached;
        var sinceLast = (DateTimeCheat.UtcNow - lastContributed).Duration(); // the clock may have been set back
        if (total < 1 || !bypassCaching && sinceLast < MergeWindow)
            return;

        VLMDebug.Log(
            $"Leagues Contribution: Contributing winnings ({winnings}) + cachedPoints ({earlier}), total {total}",
            "#DD7BEE");
        OnContributeLeaguePointsFromWinningsCallback?.Invoke(total);
        if (Logger.Leagues && CompanyDevices.Instance.CompanyDevice)
            Log.Note($"ContributePointsFromWinnings() winnings: {winnings:#,##0}, league points: {total}");

        Points.Post();
        lastContributed = DateTimeCheat.UtcNow;
    }

    void NoteDayWithoutClub()
    {
        if (VLMDateTime.Parse(Stage.Settings.GetString(LastDayWithoutClub), DateTime.MinValue) == DateTimeCheat.Today)
            return;

        Stage.Settings.SetString(LastDayWithoutClub, VLMDateTime.SerializeInvariant(DateTimeCheat.Today));
        dataController.DailyRewardAmount = -1;
        notifyController.Notify(LeaguesNotifyType.OnMyProfileUpdate);
    }
}
