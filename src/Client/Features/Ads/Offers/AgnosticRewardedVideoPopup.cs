using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Ads;

/// <summary>Offers a video for a reward that only the opener of this popup knows.</summary>
public sealed class AgnosticRewardedVideoPopup : VideoOfferPopup
{
    const float WindowCloseDelay = 0.5f;

    Television television = null!;
    Label description = null!;
    string title = "", caption = "";

    /// <summary>Gives the reward. Called once, as soon as it is earned.</summary>
    public Action? OnVideoSuccess { get; set; }

    protected override string Title => title;

    protected override string Caption => caption;

    protected override string IncompleteMessage =>
        Texts.Say("agnostic_video_incomplete_message", "Sorry, you must complete the video to receive a gift.");

    public override void Build(Ui ui)
    {
        BuildCard(ui, above: face => face.Television(out television, Hour.Moonlit).Text(out description));
        television.Prize = "gift";
    }

    public void InitForFeature(string titleText, string descriptionText, string buttonText)
    {
        title = string.Format(App.GetGameEcon().TitleFormat, titleText);
        description.Text = descriptionText;
        caption = buttonText;
    }

    /// <summary>Prepares the offer anew, because the popup is kept after a video and may show again.</summary>
    public override void SetUp()
    {
        base.SetUp();
        Get<VLMWindow>()?.DontDestroyOnDisable = false;
        WatchButton.Object.IsOn = true;
    }

    protected override void Pay()
    {
        var give = OnVideoSuccess;
        OnVideoSuccess = null;
        give?.Invoke();
    }

    protected override void ShowSuccess() => Run(Leave());

    IEnumerator Leave()
    {
        WatchButton.Object.IsOn = false;
        yield return television.Object.Punch(by: 0.12f, WindowCloseDelay);
        Get<VLMWindow>()?.DontDestroyOnDisable = true;
        Close();
    }
}
