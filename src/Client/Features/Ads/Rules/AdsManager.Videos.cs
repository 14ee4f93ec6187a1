namespace Glyphora.Client.Features.Ads;

// How many videos the player has watched, and may watch. The videos of all features count alike.
public sealed partial class AdsManager
{
    public const int NoCap = -1;

    /// <summary>
    /// The hours that are added to the server's time, so that the day in which videos are counted begins at 07:00.
    /// </summary>
    public const int PstTimeOffet = 17;

    const string StoredWindow = "PP_RewVidCap";
    const int CentsOfHighPurchase = 499;

    bool rewVidCapInitd;
    int videosWatchedToday;
    DateTime lastCheckedVideoCap;
    string rewardedVideoTriggerSource = "";

    /// <summary>The feature that asked for the present video. It is reported with the video's revenue.</summary>
    public static string RewardedVideoTriggerSource
    {
        get => Instance.rewardedVideoTriggerSource;
        set => Instance.rewardedVideoTriggerSource = value;
    }

    /// <summary>How many videos the player may watch, which depends on what the player has bought.</summary>
    public int RewardedVideoCap { get; private set; } = NoCap;

    /// <summary>How many videos for coins the player may watch.</summary>
    public int RewardedVideoPopupCap { get; private set; } = NoCap;

    public bool RewardVideoCapReached => RewardedVideoCap != NoCap && VideosWatchedToday >= RewardedVideoCap;

    public bool RewardVideoPopupCapReached =>
        RewardedVideoPopupCap != NoCap && VideosWatchedToday >= RewardedVideoPopupCap;

    /// <summary>
    /// How many videos the player has watched. The count starts again each day and, with "watch to earn", some time
    /// after the last video.
    /// </summary>
    public int VideosWatchedToday
    {
        get
        {
            if (WindowClock.Date != lastCheckedVideoCap.Date ||
                W2eVideoConfig.Enabled && RewardVideoTimeLeft <= TimeSpan.Zero)
                StartWindow(watched: 0);
            else if (lastCheckedVideoCap > WindowClock)
                StartWindow(videosWatchedToday); // the clock was set back: nobody waits longer for that
            return videosWatchedToday;
        }
        set => videosWatchedToday = value;
    }

    /// <summary>How long the player still has to wait after the last video; negative once that is over.</summary>
    public TimeSpan RewardVideoTimeLeft =>
        lastCheckedVideoCap - DateTimeCheat.Now + TimeSpan.FromMinutes(W2eVideoConfig.VideoCooldownMins);

    /// <summary>How long until the count starts again, by the day or by the wait after the last video.</summary>
    public TimeSpan TimeUntilCountRestarts =>
        TimeSpan.FromDays(1) - WindowClock.TimeOfDay is var restOfDay &&
        W2eVideoConfig.Enabled && RewardVideoTimeLeft < restOfDay
            ? RewardVideoTimeLeft
            : restOfDay;

    public DateTime OffsetServerTime => DateTimeCheat.ServerNow.AddHours(PstTimeOffet);

    DateTime WindowClock => W2eVideoConfig.Enabled ? DateTimeCheat.Now : OffsetServerTime;

    public void CalculateCurrentVideoCap() => RewardedVideoCap = App.Player.NumPurchase switch
    {
        0 => Econ.NonPurchaserCap,
        1 when Math.Round(App.Player.LastPurchasePrice * 100) < CentsOfHighPurchase => Econ.LowPurchaserCap,
        1 => Econ.HighPurchaserCap,
        _ => Econ.RepeatPurchaserCap,
    };

    public void CalculateVideoPopupCap() => RewardedVideoPopupCap = W2eVideoConfig.Cap ?? NoCap;

    public int HackAdsWatchedToday(int increment)
    {
        VideosWatchedToday += increment;
        SaveWatchedVideos();
        return VideosWatchedToday;
    }

    void InitVideoCap()
    {
        if (rewVidCapInitd)
            return;

        rewVidCapInitd = true;
        CalculateCurrentVideoCap();
        CalculateVideoPopupCap();

        // The stored date comes from the clock that was in use then. The first reading of the count compares it with
        // the present one.
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(StoredWindow, "{}")));
        videosWatchedToday = stored.GetInt("watched");
        lastCheckedVideoCap = stored.Contains("lastCheckedVideoCap")
            ? VLMDateTime.Parse(stored.GetString("lastCheckedVideoCap"), WindowClock)
            : WindowClock;
    }

    void OnVideoResponse(Notification notification)
    {
        if (notification.Data?["success"] is true)
            StartWindow(VideosWatchedToday + 1);
    }

    void StartWindow(int watched)
    {
        videosWatchedToday = watched;
        lastCheckedVideoCap = WindowClock;
        SaveWatchedVideos();
    }

    void SaveWatchedVideos()
    {
        Stage.Settings.SetString(StoredWindow, Json.Write(new Dictionary<string, object?>
        {
            ["date"] = VLMDateTime.SerializeInvariant(OffsetServerTime),
            ["watched"] = videosWatchedToday,
            ["lastCheckedVideoCap"] = VLMDateTime.SerializeInvariant(lastCheckedVideoCap),
        }));
    }
}
