/*
 * Switches one panel between three faces: the offer, the success and the apology. Watch starts the
 * video and leads to success or back to the offer, or to the apology if the player is offline or
 * no video can be shown. Collect plays the coins and returns to the offer through SetUp, so the
 * panel can be used again and again.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Ads.Spare;

/// <summary>Coins for a video, as a part of another popup.</summary>
public sealed class TZRewardedVideoUI : Component
{
    SceneObject start = null!, success = null!, sorry = null!;
    PushButton watchButton = null!, collectButton = null!, sorryButton = null!;
    Label sorryTitle = null!, sorryMessage = null!;
    OfferAmount amount = null!;
    decimal reward;
    HeyZapAdTag initTag;
    string freeCoinEventName = "Default:TZRewardedVideoUI";

    /// <summary>Called after each reward that was collected.</summary>
    public Action? CompleteCallback { get; set; }

    public static TZRewardedVideoUI Add(Flow popup)
    {
        var panel = new TZRewardedVideoUI();
        popup.Face(out var place, panel.Build);
        return place.Add(panel);
    }

    /// <summary>
    /// Call this before the player can tap the watch button, because Watch and Pay read both values
    /// only when they run.
    /// </summary>
    public void InitWithTag(HeyZapAdTag tag, string eventName) => (initTag, freeCoinEventName) = (tag, eventName);

    protected override void OnEnable() => SetUp();

    void Build(Flow panel) => panel
        .Face(out start, face => face.Primary(out watchButton, "", "", Watch, picture: "television"))
        .Face(out success, face => face
            .Amount(out amount)
            .Primary(out collectButton, "collect_upper", "COLLECT", Collect))
        .Face(out sorry, face => face
            .Heading(out sorryTitle)
            .Text(out sorryMessage)
            .Primary(out sorryButton, "", "", SetUp));

    void SetUp()
    {
        // Kept in a field so that the amount on the button, the credit and the flying coins agree
        // for the whole round.
        reward = VideoReward.Regular.Base;
        amount.Show(reward);
        watchButton.Text = string.Format(Texts.Say("tzrewardvideo_button", "+{0}"), amount.Text);
        Turn(start);
    }

    void Watch(bool isOnline)
    {
        if (!isOnline)
            ShowSorry(PurchaseMessage.InternetRequired, Texts.Say("ok_upper", "OK"));
        else if (!RewardedVideo.Show(this, initTag, Pay, then: isEarned => Turn(isEarned ? success : start)))
        {
            ShowSorry(
                new(Texts.Say("unavailable_upper", "UNAVAILABLE"),
                    Texts.Say("no_videos_explanation", "Sorry, no videos available at this time.")),
                Texts.Say("try_again_later_upper", "TRY AGAIN LATER"));
        }
    }

    /// <summary>
    /// Handed to RewardedVideo.Show as the payment. Collect credits nothing, so a player who leaves
    /// without tapping it still has the coins.
    /// </summary>
    void Pay() => CurrencyController.CreditBalance(reward, freeCoinEventName, animated: false);

    void Collect()
    {
        // Blocks a second tap while the coins fly; Turn enables the button again when SetUp
        // returns to the offer. The panel must sit inside a Popup, which is looked up for the
        // animation.
        collectButton.IsInteractable = false;
        OfferParts.ShowCoins(Object.FindAbove<Popup>()!.Object, reward, from: amount.Object, then: () =>
        {
            SetUp();
            CompleteCallback?.Invoke();
        });
    }

    void ShowSorry(PurchaseMessage message, string answer)
    {
        sorryTitle.Text = message.Title;
        sorryMessage.Text = message.Text;
        sorryButton.Text = answer;
        Turn(sorry);
    }

    /// <summary>
    /// Compares each face with the wanted one, so exactly one is on afterwards.
    /// </summary>
    void Turn(SceneObject face)
    {
        start.IsOn = face == start;
        success.IsOn = face == success;
        sorry.IsOn = face == sorry;
        collectButton.IsInteractable = true;
    }
}
