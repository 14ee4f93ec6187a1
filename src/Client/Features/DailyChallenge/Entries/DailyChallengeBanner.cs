/*
 * Keeps a sun button and a moon button in a menu in step with the challenge that can be played
 * now. UpdateChallengeUI redraws them when the menu is enabled, when the challenge's data changes
 * and when a click comes too late. A valid click marks the request as running and asks the server;
 * OnComplete then opens the popup and closes the menu, provided that the mark is still set.
 */
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// A menu's way to the daily challenge: a button with the sun in the morning, and one with the moon in the evening.
/// </summary>
public sealed class DailyChallengeBanner : Component
{
    /// <summary>
    /// True from the click until the answer. OnDisable clears it too, which makes OnComplete drop
    /// an answer that comes after the menu was turned off.
    /// </summary>
    bool inRequest;

    public required PushButton Sun { get; init; }

    public required PushButton Moon { get; init; }

    /// <summary>An action that closes the menu.</summary>
    public required Action Leave { get; init; }

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    static bool IsReady => Manager is { IsDataReady: true } && TZDailyChallengeManager.FeatureAvailable &&
        TZDailyChallengeManager.CurrentLanguageSupported && IsAnyChallengeAvailableAndIncompleted;

    public void UpdateChallengeUI()
    {
        Sun.Object.IsOn = IsReady && MorningChallengeAvailableNow;
        Moon.Object.IsOn = IsReady && EveningChallengeAvailableNow;
        var title = Localization.Localize("daily_challenge_upper", "DAILY CHALLENGE");
        Sun.Text = Moon.Text = $"{title} {DateTimeCheat.Today.Day}";
    }

    protected override void OnCreate()
    {
        // Both buttons share a handler, since the time of day, not the button, decides which
        // challenge is meant.
        foreach (var button in new[] { Sun, Moon })
            button.AskForNetwork(_ => OnClick_Challenge());
        Bus.Hear(Notifications.OnDailyChallengeDataUpdate, OnDailyChallengeDataUpdate);
    }

    protected override void OnEnable() => UpdateChallengeUI();

    protected override void OnDisable() => inRequest = false;

    void OnDailyChallengeDataUpdate() => UpdateChallengeUI();

    void OnClick_Challenge()
    {
        // The challenge may have ended since the buttons were last drawn, so the click redraws
        // them instead of opening something stale.
        if (inRequest || !IsReady)
        {
            UpdateChallengeUI();
            return;
        }

        // Must come before the request: OnComplete does nothing unless the mark is set, even if it
        // were called at once.
        ShowWaiting(true);
        Manager?.RequestServerUpdate(OnComplete);
    }

    /// <summary>
    /// Opens the challenge, even if the server hasn't answered. Nothing happens if the player has left the menu.
    /// </summary>
    void OnComplete(bool success)
    {
        if (IsDestroyed || !inRequest)
            return;

        ShowWaiting(false);
        if (!Sight.Reaches(Object))
            return;

        AmplitudePluginHelper.LastFeatureAccessPoint = MorningChallengeAvailableNow
            ? FeatureAccessPoints.dc_gameplaypause_morningdcready_banner
            : FeatureAccessPoints.dc_gameplaypause_eveningdcready_banner;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeV2Popup>();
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
    /// <param name="leave">An action that closes the menu.</param>
    public static T DailyChallenge<T>(this T flow, Action leave) where T : Flow
    {
        // Texts and clicks stay empty here, because the banner writes the texts in
        // UpdateChallengeUI and attaches its handler in OnCreate.
        flow.Push(out var sun, Tone.Price, "", "", click: null, width: 660, picture: "sun")
            .Push(out var moon, Tone.Info, "", "", click: null, width: 660, picture: "crescent-moon");
        flow.Place.Add(new DailyChallengeBanner { Sun = sun, Moon = moon, Leave = leave });
        return flow;
    }
}
