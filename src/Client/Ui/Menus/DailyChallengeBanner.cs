/*
 * Switches between two buttons according to the current daily challenge, and opens the challenge
 * on a tap. The tap first requests a server update; OnComplete then records the access point,
 * shows the challenge and leaves the menu. The flag inRequest spans that wait: it keeps a second
 * tap from sending another request, and because OnDisable clears it, an answer that arrives after
 * the menu was disabled does nothing.
 */
namespace Glyphora.Client;

/// <summary>
/// Leads from a menu to the daily challenge: with the sun in the morning, with the moon in the evening.
/// </summary>
public sealed class DailyChallengeBanner : Component
{
    bool inRequest;

    public required PushButton Sun { get; init; }

    public required PushButton Moon { get; init; }

    /// <summary>Closes the menu.</summary>
    public required Action Leave { get; init; }

    static IDailyChallengeEntry? Challenge => MenuNeighbours.Current.DailyChallenge;

    public void UpdateChallengeUI()
    {
        // True only if a challenge exists, which is why the lines below may read it without a null
        // check. If it is false, both buttons are off; otherwise IsMorning picks exactly one.
        var ready = App.GetBehavior().MetaGameBehavior.DailyChallengeSupported && Challenge is { IsReady: true };
        Sun.Object.IsOn = ready && Challenge!.IsMorning;
        Moon.Object.IsOn = ready && !Challenge!.IsMorning;
        var title = Localization.Localize("daily_challenge_upper", "DAILY CHALLENGE");
        Sun.Text = Moon.Text = $"{title} {Challenge?.Number}";
    }

    protected override void OnCreate()
    {
        foreach (var button in new[] { Sun, Moon })
            button.AskForNetwork(_ => OnClick_Challenge());
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnDailyChallengeDataUpdate);
    }

    protected override void OnEnable() => UpdateChallengeUI();

    protected override void OnDisable() => inRequest = false;

    /// <summary>Called by the message bus.</summary>
    void OnDailyChallengeDataUpdate() => UpdateChallengeUI();

    void OnClick_Challenge()
    {
        // The challenge is captured here, so the answer is handled for the one that was tapped
        // even if the current one changes meanwhile.
        if (inRequest || Challenge is not { IsReady: true } challenge)
        {
            UpdateChallengeUI();
            return;
        }

        ShowWaiting(true);
        challenge.RequestServerUpdate(_ => OnComplete(challenge));
    }

    /// <summary>
    /// The challenge can be played without the server's answer, too. Who has left the menu isn't called back.
    /// </summary>
    void OnComplete(IDailyChallengeEntry challenge)
    {
        if (IsDestroyed || !inRequest)
            return;

        ShowWaiting(false);
        AmplitudePluginHelper.LastFeatureAccessPoint = challenge.IsMorning
            ? FeatureAccessPoints.dc_gameplaypause_morningdcready_banner
            : FeatureAccessPoints.dc_gameplaypause_eveningdcready_banner;
        challenge.Show();
        Leave();
    }

    void ShowWaiting(bool waiting)
    {
        inRequest = waiting;
        Sun.Get<UGUINetworkedButton>()!.WaitingStatus(waiting);
        Moon.Get<UGUINetworkedButton>()!.WaitingStatus(waiting);
    }
}

static class DailyChallengeBanners
{
    /// <param name="leave">Closes the menu.</param>
    public static T DailyChallenge<T>(this T flow, Action leave) where T : Flow
    {
        // Both buttons start without text or click action: the banner writes their text in
        // UpdateChallengeUI and attaches the tap in OnCreate.
        flow.Push(out var sun, Tone.Price, "", "", click: null, width: 660, picture: "sun")
            .Push(out var moon, Tone.Info, "", "", click: null, width: 660, picture: "crescent-moon");
        flow.Place.Add(new DailyChallengeBanner { Sun = sun, Moon = moon, Leave = leave });
        return flow;
    }
}
