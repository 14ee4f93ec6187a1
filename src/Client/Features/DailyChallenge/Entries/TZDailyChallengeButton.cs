using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>A small sun or moon on the level's screen. It shows while a challenge waits to be played.</summary>
public sealed class TZDailyChallengeButton : FrameSkipper
{
    const int FramesBetweenLooks = 120;

    SceneObject place = null!;
    RoundButton button = null!;
    bool inRequest;

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    static bool FeatureHidden => Manager is not { ShowButtonInGameScene: true, PlayingChallenge: false } ||
        !TZDailyChallengeManager.FeatureAvailable || !TZDailyChallengeManager.CurrentLanguageSupported ||
        LevelContext.Current.PackInPlay != null || !IsAnyChallengeAvailableAndIncompleted;

    /// <summary>Adds this component beside the button, so that it goes on running while the button is hidden.</summary>
    public static void Build(SceneObject place)
    {
        place.IsOn = false;
        if (!LevelContext.Current.IsPlayingDailyChallenge)
        {
            place.Parent!.Add(new TZDailyChallengeButton
            {
                place = place, button = place.Add(new RoundButton()), FramesToSkip = FramesBetweenLooks,
            });
        }
    }

    protected override void OnCreate()
    {
        place.Add(new UGUINetworkedButton { OnConnectionClick = _ => OnClick_DailyChallenge() });
        Bus.Hear(Notifications.OnDailyChallengeDataUpdate, OnDailyChallengeDataUpdate);
        UpdateButtonState();
    }

    protected override void OnDestroy() => Manager?.UnregisterRequestCallback(OnComplete);

    protected override void UpdateLogic() => UpdateButtonState();

    void OnDailyChallengeDataUpdate() => UpdateButtonState();

    void UpdateButtonState()
    {
        place.IsOn = !FeatureHidden;
        button.Picture = PictureOf(MorningChallengeAvailableNow);
    }

    void OnClick_DailyChallenge()
    {
        if (inRequest)
            return;

        button.Get<UGUINetworkedButton>()!.WaitingStatus(inRequest = true);
        Manager?.RequestServerUpdate(OnComplete);
    }

    /// <summary>
    /// Enters the challenge. If the server hasn't answered, the rules of an earlier answer are enough.
    /// </summary>
    void OnComplete(bool success)
    {
        button.Get<UGUINetworkedButton>()!.WaitingStatus(inRequest = false);
        if (!Sight.Reaches(button.Object))
            return;
        if (Manager?.Econ == null)
            ShowConnectionRequired();
        else if (WordRegion.Instance?.IsLevelCompletionFlowInProgress != true) // leaving now would lose the level's end
            Enter();
    }
}
