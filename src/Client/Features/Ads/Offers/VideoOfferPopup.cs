namespace Glyphora.Client.Features.Ads;

/// <summary>Why a video brought no reward.</summary>
public enum VideoFailure
{
    Unavailable,
    NoConnection,
    Incomplete,
}

/// <summary>
/// The base of all offers of a video: a watch button that counts down when the player has seen too many, and a face
/// that says why there is no video.
/// </summary>
public abstract class VideoOfferPopup : Popup
{
    protected const string Uninitialized = "un-initialized";

    const int FramesBetweenLooks = 60;

    Ribbon title = null!;
    SceneObject offer = null!, sorry = null!;
    Artwork sorryPicture = null!;
    Label sorryMessage = null!;
    PushButton watchButton = null!, watchAnother = null!;
    VideoFailure failure;

    /// <summary>Called once, when the popup closes.</summary>
    public Action? OnClose { get; set; }

    protected HeyZapAdTag InitTag { get; private set; }

    protected string InitFreeCoinEvent { get; private set; } = Uninitialized;

    protected HeyZapAdTag CurrTag { get; set; }

    protected string CurrFreeCoinEvent { get; set; } = Uninitialized;

    protected PushButton WatchButton => watchButton;

    protected abstract string Title { get; }

    /// <summary>The text of the watch button while it can be pressed.</summary>
    protected abstract string Caption { get; }

    protected abstract string IncompleteMessage { get; }

    protected virtual string CountdownCaption => Texts.Say("next_ad_available_in", "Next Ad Available in");

    /// <param name="eventName">The source of the reward, for the analytics.</param>
    public void InitWithTag(HeyZapAdTag tag, string eventName) => (InitTag, InitFreeCoinEvent) = (tag, eventName);

    /// <summary>Shows the offer, as its opener has described it.</summary>
    public virtual void SetUp()
    {
        Log.Note($"Setup Rewarded Video Window with: {InitTag} & {InitFreeCoinEvent}");
        CurrTag = InitTag;
        CurrFreeCoinEvent = InitFreeCoinEvent;
        CloseSorry();
        UpdateLogic();
    }

    public void ShowSorry(VideoFailure why)
    {
        failure = why;
        offer.IsOn = false;
        sorry.IsOn = true;
        (sorryPicture.Name, title.Text, sorryMessage.Text, watchAnother.Text) = why switch
        {
            VideoFailure.Unavailable => ("sleeping-face", Texts.Say("no_video_upper", "NO VIDEO AVAILABLE"),
                Texts.Say("video_unavailable_explanation", "No Rewarded Video Available."),
                Texts.Say("try_again_upper", "TRY AGAIN")),
            VideoFailure.NoConnection => ("electric-plug", Store.PurchaseMessage.InternetRequired.Title,
                Store.PurchaseMessage.InternetRequired.Text, Texts.Say("ok_upper", "OKAY")),
            _ => ("sleeping-face", Texts.Say("incomplete_upper", "INCOMPLETE"), IncompleteMessage,
                Texts.Say("watch_another_upper", "WATCH ANOTHER")),
        };
    }

    public override void Close()
    {
        if (Get<MinigamesWindow>() == null)
            AdsUIController.SawFreeHint();
        var then = OnClose;
        OnClose = null;
        then?.Invoke();
        base.Close();
    }

    /// <param name="above">What the offer shows above its watch button.</param>
    /// <param name="below">What it shows below that button, or in its place.</param>
    protected void BuildCard(Ui ui, Action<Flow> above, Action<Flow>? below = null) => ui.Offer(card => card
        .Title(out title, "", "", Tone.Alert)
        .Close(out _, OnCross, byTapBeside: false)
        .Face(out offer, face =>
        {
            above(face);
            face.Primary(out watchButton, "", "", Watch);
            below?.Invoke(face);
        })
        .Face(out sorry, face => face
            .Art(out sorryPicture, "sleeping-face", height: 300)
            .Text(out sorryMessage)
            .Primary(out watchAnother, "", "", WatchAnother)));

    /// <summary>Credits the reward, and shows nothing yet. Called as soon as it is earned.</summary>
    protected abstract void Pay();

    /// <summary>Shows the reward, which the player has already. Called when the video has gone.</summary>
    protected abstract void ShowSuccess();

    protected virtual void OnNoVideoLoaded() => ShowSorry(VideoFailure.Unavailable);

    protected override void OnCreate() =>
        Object.Add(new FrameSkipper { FramesToSkip = FramesBetweenLooks, Logic = UpdateLogic });

    protected override void OnEnable() => SetUp();

    void UpdateLogic()
    {
        var rules = AdsManager.Instance;
        watchButton.IsInteractable = !rules.RewardVideoCapReached;
        watchButton.Text = rules.RewardVideoCapReached
            ? $@"{CountdownCaption} {rules.TimeUntilCountRestarts:hh\:mm\:ss}"
            : Caption;
    }

    void Watch(bool isOnline)
    {
        if (!isOnline)
            ShowSorry(VideoFailure.NoConnection);
        else if (!RewardedVideo.IsReady || !RewardedVideo.Show(this, CurrTag, Pay, OnVideoOver))
            OnNoVideoLoaded();
    }

    void WatchAnother(bool isOnline)
    {
        if (failure == VideoFailure.NoConnection)
        {
            Close();
            return;
        }

        CloseSorry();
        Watch(isOnline);
    }

    void OnVideoOver(bool isEarned)
    {
        if (isEarned)
            ShowSuccess();
        else
            ShowSorry(VideoFailure.Incomplete);
    }

    /// <summary>
    /// Leads from the face that says why there is no video back to the offer. Without a network, closes the popup.
    /// </summary>
    void OnCross()
    {
        if (sorry.IsOn && failure != VideoFailure.NoConnection)
            CloseSorry();
        else
            Close();
    }

    void CloseSorry()
    {
        offer.IsOn = true;
        sorry.IsOn = false;
        title.Text = Title;
    }
}
