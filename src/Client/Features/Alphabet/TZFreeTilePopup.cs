/*
 * Plays a rewarded video and shows one of two faces for its result. OnStart calls OnFreeHintClick,
 * which passes the reward and OnVideoResponse to RewardedVideo. After a success, COLLECT sends the
 * tile to the flyout; after a failure, the player can try again through the same method or leave.
 */
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>Gives a letter tile for a video, after a level. The video starts as soon as the popup is open.</summary>
public sealed class TZFreeTilePopup : Popup
{
    const HeyZapAdTag CurrTag = HeyZapAdTag.rewarded_level_complete;

    SceneObject groupSuccess = null!, groupSorry = null!;
    Artwork tile = null!;
    PushButton collectButton = null!;

    /// <summary>
    /// Raised when the player has got the tile, and the button that opened this popup is no longer needed.
    /// </summary>
    public event Action? Earned;

    static Alphabet2Manager Letters => Alphabet2Manager.Instance!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui)
    {
        // The picture is chosen while the card is built, so it belongs to the letter that is
        // current before the video gives its reward.
        ui.Offer(card => card
            .Title(out _, "alphabet_free_tile_upper", "FREE TILE", Tone.Alert)
            .Face(out groupSuccess, face => face
                .Art(out tile, AlphabetTile.PictureOf(Letters.GetRarity(Letters.GetCurrentVideoRewardLetter())))
                .Text(out _, "alphabet_free_tile", "One more letter for your box!")
                .Primary(out collectButton, "collect_upper", "COLLECT", OnCollectClicked))
            .Face(out groupSorry, face => face
                .Art(out _, "sleeping-face")
                .Text(out _, "alphabet_free_tile_sorry", "Sorry, you must complete the video to receive a tile.")
                .Primary(out _, "watch_another_upper", "WATCH ANOTHER", OnFreeHintClick)
                .Quiet(out _, "no_thanks", "No Thanks", Close)));
        // The success face is on from the start, so its button stays locked until the video has
        // been watched.
        collectButton.IsInteractable = false;
        groupSorry.IsOn = false;
    }

    /// <summary>Starts the video.</summary>
    public void OnFreeHintClick(bool connected)
    {
        // True from Show means that OnVideoResponse takes over. In all other cases the player gets
        // a message and the popup closes, also after WATCH ANOTHER.
        if (connected && RewardedVideo.Show(this, CurrTag, Letters.CollectCurrentVideoRewardTile, OnVideoResponse))
            return;

        if (connected)
            PostLevelOffer.ShowVideoUnavailable();
        else
            TZMessagePopup.TellOffline();
        Close();
    }

    protected override void OnStart() => OnFreeHintClick(connected: true);

    /// <summary>
    /// Can run again after a failure, so it sets both faces each time.
    /// </summary>
    void OnVideoResponse(bool success)
    {
        groupSuccess.IsOn = success;
        collectButton.IsInteractable = success;
        groupSorry.IsOn = !success;
        if (success)
            Earned?.Invoke();
    }

    void OnCollectClicked()
    {
        collectButton.IsInteractable = false;
        Meta.ShowUGUIFlyOut<TZAlphabetCollectionFlyout>()?.Fetch(tile.Object);
        // The flight in Fetch takes 0.4 + 0.5 = 0.9 seconds, and the tile comes from this card, so
        // the popup must stay open longer than that.
        Object.Sequence().Wait(1).Call(Close);
    }
}
