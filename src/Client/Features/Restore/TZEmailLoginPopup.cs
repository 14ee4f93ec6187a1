/*
 * Runs the two pages of the email sign-in, one for the address and one for the code. Build must
 * come first, since it creates the controls that the other methods use; UpdateUI then picks a page
 * and resets it. The buttons hand their requests to RestoreProgressManager, and OnLoginAction
 * tells the owner that one is starting or that the player goes back. The outcome is shown through
 * UpdateUI and the public Show methods. IsAskingForCode links the request for a new code with the
 * page that follows it.
 */
using System.Text.RegularExpressions;
using Glyphora.Client.Painters;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Restore;

/// <summary>The panel that asks for the address, and then for the code that was mailed there.</summary>
public sealed partial class TZEmailLoginPopup
{
    const int LongestAddress = 254;
    /// <summary>
    /// Run is a stretch of the name between dots. Host is one part of the domain, in which a hyphen
    /// can't come first or last.
    /// </summary>
    const string Run = "[a-zA-Z0-9!#$%&'*+/=?^_`{|}~-]+", Host = "[a-zA-Z0-9]([a-zA-Z0-9-]*[a-zA-Z0-9])?";

    SceneObject emailGroup = null!, confirmGroup = null!, envelope = null!;
    TextField emailInput = null!, codeInput = null!;
    PushButton submitEmail = null!, submitCode = null!, resendCode = null!;
    Label emailValidError = null!, alertMessage = null!;
    Letter letter = null!;

    /// <summary>Raised with true when a request is sent, and with false when the player leaves the panel.</summary>
    public event Action<bool>? OnLoginAction;

    public SceneObject Object { get; private set; } = null!;

    /// <summary>Whether another code is under way. The one that the player has is no longer good then.</summary>
    public bool IsAskingForCode { get; private set; }

    [GeneratedRegex($@"^{Run}(\.{Run})*@({Host}\.)+{Host}\z")]
    private static partial Regex AddressForm { get; }

    static RestoreProgressManager? Manager => RestoreProgressManager.Instance;

    static TextStyle Alarm => Theme.Skin.Note with { Color = Theme.Skin.Alert.Lip };

    /// <summary>
    /// Trimmed, so that a space pasted along with the address doesn't make it invalid.
    /// </summary>
    string UserEmail => emailInput.Text.Trim();

    public static bool IsAddress(string text) => AddressForm.IsMatch(text);

    public static bool IsCode(string text) => text.Length == CodeBoxes.Count && text.All(char.IsAsciiDigit);

    public void Build(Flow panel)
    {
        Object = panel.Place;
        panel
            .Face(out emailGroup, face => face
                .Envelope()
                .Text(out _, "email_prompt", "We will send a five-digit code to your address.")
                .Field(out emailInput, "email_hint", "name@example.com", LongestAddress)
                .Write(out emailValidError, "", "", Alarm)
                .Answers(answers => answers
                    .Primary(out submitEmail, "email_send_upper", "SEND", OnSubmitEmail)
                    .Quiet(out _, "email_back_upper", "BACK", Close)))
            .Face(out confirmGroup, face => face
                .Face(out envelope, picture => picture.Envelope())
                .Own("Post", new(Letter.Width, Letter.Height), place => letter = new(place))
                .Text(out _, "code_prompt", "Enter the code from the mail.")
                .Own("Code", new(760, 170), place => codeInput = CodeBoxes.Add(place))
                .Note(out alertMessage)
                .Primary(out submitCode, "code_confirm_upper", "CONFIRM", OnSubmitCode)
                .Row(row => row
                    .Quiet(out _, "email_back_upper", "BACK", Close)
                    .Push(out resendCode, Tone.Quiet, "code_resend_upper", "NEW CODE", OnResendCode, width: 340)));

        // Typing hides an earlier complaint, and only finishing the entry can bring one up.
        emailInput.Edited += () => CheckAddress(complains: false);
        emailInput.Finished += () => CheckAddress(complains: true);
        emailInput.Sends(submitEmail);
        // While a new code is under way, five digits aren't enough to confirm, as the old code is
        // no longer good.
        codeInput.Edited += () => submitCode.IsInteractable = IsCode(codeInput.Text) && !IsAskingForCode;
        codeInput.Sends(submitCode);
    }

    public void UpdateUI(bool asksForCode)
    {
        emailGroup.IsOn = !asksForCode;
        confirmGroup.IsOn = asksForCode;
        alertMessage.Object.IsOn = false;
        codeInput.Text = "";
        submitCode.IsInteractable = false;
        resendCode.IsInteractable = true;
        // Also clears a message that ShowTooManyCodes has left on the address page.
        CheckAddress(complains: false);
        (asksForCode ? codeInput : emailInput).Focus();
        if (!asksForCode)
            return;

        // The plain envelope stands in when there is no mail to show. The manager stores LastMail
        // before it raises its answer, so it is current by then.
        envelope.IsOn = Manager?.LastMail == null;
        letter.Show(Manager?.LastMail);
        // The flag must be read before it is cleared below. It is set only by OnResendCode, so the
        // first code opens the page without this message.
        if (IsAskingForCode)
            ShowAlertMessage(isError: false);
        IsAskingForCode = false;
    }

    public void ShowAlertMessage(bool isError)
    {
        alertMessage.Object.IsOn = true;
        alertMessage.Style = isError ? Alarm : Theme.Skin.Note;
        alertMessage.Text = isError
            ? Texts.Say("email_code_error",
                "We're Sorry, the code didn't match. Input the right code or try resending another one.")
            : Texts.Say("code_sent", "Code Sent! Check your Inbox!");
        if (isError)
            codeInput.Object.PunchRotation(3, 0.4f);
    }

    /// <summary>Says that there were too many codes, in place of the usual message of each page.</summary>
    public void ShowTooManyCodes()
    {
        // Both pages get the text, so it can be read whichever of them is on.
        alertMessage.Object.IsOn = true;
        alertMessage.Style = Alarm;
        emailValidError.Object.GetOrAdd<Engine.Group>().Alpha = 1;
        alertMessage.Text = emailValidError.Text = Texts.Say("too_many_codes", "Too many codes. Try again tomorrow.");
    }

    /// <summary>Says that no new code came, and lets the player go on with this page.</summary>
    public void ShowNoAnswer()
    {
        IsAskingForCode = false;
        resendCode.IsInteractable = true;
        // The digits are still in the boxes, so the player can confirm them without typing again.
        submitCode.IsInteractable = IsCode(codeInput.Text);
        alertMessage.Object.IsOn = true;
        alertMessage.Style = Alarm;
        alertMessage.Text = Texts.Say("code_not_sent", "No new code came. Please check your connection.");
    }

    /// <summary>
    /// Hides nothing itself: leaving the panel is up to whoever hears the event.
    /// </summary>
    public void Close()
    {
        IsAskingForCode = false;
        OnLoginAction?.Invoke(false);
    }

    /// <summary>Checks the address. While the player is still typing, no message says that it is wrong.</summary>
    void CheckAddress(bool complains)
    {
        submitEmail.IsInteractable = IsAddress(UserEmail);

        // The message always keeps its room. If it didn't, the buttons would move away under the click that ends the
        // typing.
        var isWrong = complains && UserEmail != "" && !submitEmail.IsInteractable;
        // Set on each check, because ShowTooManyCodes writes its own text into the same label.
        emailValidError.Text = Texts.Say("email_invalid", "That doesn't look like an email address.");
        emailValidError.Object.GetOrAdd<Engine.Group>().Alpha = isWrong ? 1 : 0;
    }

    void OnSubmitEmail()
    {
        // Stored before the request, because confirming the code and asking for another both read
        // the address from the player.
        App.Player.Email = UserEmail;
        // Raised before the request, since the manager reports an error at once if the server
        // can't be asked. The other way round, the owner would hear of the failure before the
        // start.
        OnLoginAction?.Invoke(true);
        Manager?.OnEmailLogin(UserEmail);
    }

    void OnSubmitCode()
    {
        OnLoginAction?.Invoke(true);
        Manager?.ConfirmVerificationCode(codeInput.Text);
    }

    /// <summary>
    /// Repeats the login request for the stored address, not for what the field holds. It doesn't
    /// raise OnLoginAction; the flag and the disabled buttons mark the wait until UpdateUI or
    /// ShowNoAnswer ends it.
    /// </summary>
    void OnResendCode()
    {
        IsAskingForCode = true;
        alertMessage.Object.IsOn = false;
        resendCode.IsInteractable = submitCode.IsInteractable = false;
        Manager?.OnEmailLogin(App.Player.Email);
    }
}
