/*
 * Trades an email address for coins in two steps on one card: first a form, then a prize to
 * collect. Build makes both faces and OnEnable turns on the form. Submitting stores the address,
 * credits the coins and swaps the faces while a letter flies into the postbox; collecting just
 * plays the coins and closes. When the popup is disabled, TZEmailCollectManager stores the time,
 * which holds back the next request.
 */
using Glyphora.Client.Features.Restore;
using Glyphora.Client.Features.Store;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.EmailCollection;

/// <summary>
/// Asks for the player's email address. Nobody checks whose address it is, so it can't bring back a player's progress.
/// </summary>
public sealed class TZEmailCollectPopup : Popup
{
    const int LongestAddress = 254;

    SceneObject garden = null!, postbox = null!, letter = null!, submitGroup = null!, collectGroup = null!;
    TextField input = null!;
    PushButton submitButton = null!, collectButton = null!;

    static decimal Reward => App.GetGameEcon().EmailCollectReward;

    public override void Build(Ui ui)
    {
        // A tap beside the card doesn't close it. That matters because leaving counts as having
        // been asked, and the player then isn't asked again for EmailCollectTimeoutDays.
        ui.Offer(card => card
            .Title(out _, "email_collect_upper", "ANY MAIL?")
            .Close(out _, Close, byTapBeside: false)
            .View(out garden, "letterbox", Letterbox.PaintView, height: 400)
            .Face(out submitGroup, face => face
                .Text(out _, "", string.Format(
                    Texts.Say("tzemailcollectpopup_default", "Leave your address!\nGet {0} coins instantly!"),
                    Goods.Write(Reward)))
                .Field(out input, "email_hint", "name@example.com", LongestAddress)
                .Primary(out submitButton, "email_submit_upper", "MAIL IT", OnClick_SubmitButton))
            .Face(out collectGroup, face => face
                .Prize(out _, "coin", Goods.Write(Reward), size: 170)
                .Primary(out collectButton, "collect_upper", "COLLECT", OnClick_CollectButton)));
        input.Edited += Check;
        input.Sends(submitButton);
        letter = garden.Pin("Letter", default, new(150));
        letter.Draw("email/letter");
        postbox = garden.Pin("Postbox", new(0, 26), new(Letterbox.Width, Letterbox.Height));
        postbox.Add(new Painting(Letterbox.Paint, margin: 60, state: "postbox"));
    }

    /// <summary>
    /// Needs the objects made in Build. Check is called here so that the button matches the field
    /// from the start, and not just after the first edit.
    /// </summary>
    protected override void OnEnable()
    {
        submitGroup.IsOn = true;
        collectGroup.IsOn = false;
        letter.IsOn = false;
        Check();
    }

    /// <summary>
    /// Runs whether or not an address was given, so a player who declines is left alone for a while
    /// too. After an address is stored, CanCollect is false anyway, because it wants a blank one.
    /// </summary>
    protected override void OnDisable() => TZEmailCollectManager.HandleResponded();

    void Check() => submitButton.IsInteractable = TZEmailLoginPopup.IsAddress(input.Text.Trim());

    /// <summary>
    /// Pays the coins as soon as the address is entered, so that they aren't lost if the player closes the popup now.
    /// </summary>
    void OnClick_SubmitButton()
    {
        App.Player.Email = input.Text.Trim();
        App.Player.Properties.VerifiedEmail = false;
        CurrencyController.CreditBeforeShow(Reward, "Email Collection");
        // The flush is requested last, when the address, its unverified state and the coins have
        // all been set, so that one request can cover them together.
        ServerHandler.Instance.RequestDataFlush();

        (submitGroup.IsOn, collectGroup.IsOn) = (false, true);
        PostLetter();
    }

    void OnClick_CollectButton()
    {
        // The coins were credited on submitting, so this is only their animation. Turning the
        // button off first keeps a second tap from starting another one.
        collectButton.IsInteractable = false;
        CoinGrid.Play(Object, Reward, from: collectButton.Object, then: Close);
    }

    /// <summary>Lets the letter fly into the postbox.</summary>
    void PostLetter()
    {
        letter.IsOn = true;
        letter.Position = new(-330, -40);
        letter.Fade(1, 0.15f, from: 0);
        letter.Turn(0, 0.5f, Ease.OutQuad, from: 30);
        // Fade, turn and jump start together. Turn and jump both last 0.5 seconds, so the letter
        // is level just as it lands; only then is it hidden and the postbox shaken.
        letter.Jump(new(0, 40), height: 60, 0.5f, ease: Ease.InQuad).Then(() =>
        {
            letter.IsOn = false;
            Sound.Play("LetterArrives");
            postbox.Punch(by: 0.14f, seconds: 0.5f);
        });
    }
}
