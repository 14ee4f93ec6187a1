/*
 * Switches one card between faces for signing in by email, judging a found progression, logging
 * out and waiting. Build creates the faces, OnStart subscribes to the manager and picks the first
 * face, and from then on UpdateState shows the face for a state. Requests made through Ask show
 * the loading face first; the answer comes back through OnImportResponded or OnServerError.
 * Waiting doesn't change CurrentState, so it still tells which step an answer belongs to.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Restore;

/// <summary>Leads the player through signing in: the address, the code, and the progress that was found.</summary>
public sealed class TZRestoreProgressionPopup : Popup
{
    readonly TZEmailLoginPopup emailLoginPopup = new();
    readonly TZPreviousProgressionPopup progressionPopup = new();
    readonly List<SceneObject> loginGroups = [];
    SceneObject initLoginGroup = null!, loggedGroup = null!, confirmLogoutGroup = null!, reminderGroup = null!;
    SceneObject loadingGroup = null!;
    Ribbon title = null!;
    Label textLoading = null!, loggedText = null!, address = null!, versionText = null!;

    public enum State { InitLogin, EmailLogin, ConfirmEmail, PreviousProgression, Login, ConfirmLogout, Reminder }

    public State CurrentState { get; private set; }

    /// <summary>Whether to begin with the reason for signing in. This has to be set before the popup opens.</summary>
    public bool ShowReminder { get; set; }

    /// <summary>Whether the popup shows that it waits for an answer.</summary>
    bool IsWaiting => loadingGroup.IsOn;

    static RestoreProgressManager? Manager => RestoreProgressManager.Instance;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out title, "", "")
            .Close(out _, Close, byTapBeside: false)
            .Face(out initLoginGroup, face => face
                .Envelope()
                .Text(out _, "restore_invitation",
                    "Sign in to keep your progress safe, or to bring back the progress of an earlier game.")
                .Primary(out _, "email_sign_in_upper", "SIGN IN WITH EMAIL", OnClickEmail))
            .Face(out reminderGroup, face => face
                .Envelope()
                .Text(out _, "restore_reminder", "You have come a long way! Sign in, so that none of it can be lost.")
                .Primary(out _, "sign_in_upper", "SIGN IN", () => UpdateState(State.InitLogin)))
            .Face(out _, emailLoginPopup.Build)
            .Face(out _, progressionPopup.Build)
            .Face(out loggedGroup, face => face
                .Envelope(isSealed: true)
                .Literal(out address, style: Theme.Skin.Heading)
                .Text(out loggedText)
                .Answers(answers => answers
                    .Primary(out _, "continue_upper", "CONTINUE", Close)
                    .Quiet(out _, "logout_upper", "LOGOUT", () => UpdateState(State.ConfirmLogout))))
            .Face(out confirmLogoutGroup, face => face
                .Envelope()
                .Text(out _, "logout_question",
                    "Your progress stays on this computer, but can't be restored until you sign in again.")
                .Answers(answers => answers
                    .Primary(out _, "stay_signed_in_upper", "STAY", () => UpdateState(State.Login))
                    .Quiet(out _, "logout_upper", "LOGOUT", () => Ask(manager => manager.LogoutRequest()))))
            .Face(out loadingGroup, face => face.Envelope().Text(out textLoading))
            .Note(out versionText));

        // A face that Show is to turn to belongs in this list, so a new one has to be added here
        // as well as to the card. This comes after the card, because progressionPopup has no
        // Object until its Build has run.
        loginGroups.AddRange(
            initLoginGroup, reminderGroup, emailLoginPopup.Object, progressionPopup.Object, loggedGroup,
            confirmLogoutGroup, loadingGroup);
        // During the wait the state stays at the step that sent the request, and ShowLoadingView
        // chooses its words by it.
        emailLoginPopup.OnLoginAction += isSent =>
        {
            if (isSent)
                ShowLoadingView();
            else
                UpdateState(State.InitLogin);
        };
        // Cancelling logs out instead of answering the import. OkButton gives ConfirmImport true
        // and NoButton gives it false.
        progressionPopup.OnClickButton += result => Ask(manager =>
        {
            if (result == TZPreviousProgressionPopup.Result.CancelButton)
                manager.LogoutRequest();
            else
                manager.ConfirmImport(result == TZPreviousProgressionPopup.Result.OkButton);
        });
    }

    /// <summary>
    /// Turns to the face of the state first and then fills in what it shows. Passing the current
    /// state again is valid: that is how the popup leaves the loading face without changing the
    /// step. EmailLogin and ConfirmEmail share a face and differ only in asksForCode.
    /// </summary>
    public void UpdateState(State state)
    {
        CurrentState = state;
        // Puts back the usual title, which ShowLoadingView may have replaced.
        title.Text = Texts.Say("restore_upper", "YOUR PROGRESS");
        // The reminder is for the opening only. OnStart has already read the flag when it gets
        // here, because its argument is evaluated before the call.
        ShowReminder = false;
        Show(state switch
        {
            State.InitLogin => initLoginGroup,
            State.EmailLogin or State.ConfirmEmail => emailLoginPopup.Object,
            State.PreviousProgression => progressionPopup.Object,
            State.Login => loggedGroup,
            State.ConfirmLogout => confirmLogoutGroup,
            _ => reminderGroup,
        });

        if (state is State.EmailLogin or State.ConfirmEmail)
            emailLoginPopup.UpdateUI(asksForCode: state == State.ConfirmEmail);
        else if (state == State.PreviousProgression)
            progressionPopup.LoadProgression(Manager?.PreviousProgression ?? new());
        else if (state == State.Login)
        {
            address.Text = App.Player.Email;
            loggedText.Text = string.Format(
                Texts.Say("logged_text",
                    "Thank you for Signing in with your {0} Account! Your progress will be saved automatically!"),
                Manager?.LoginMethod == LoginMethod.APPLE ? "Apple" : "Email");
        }
    }

    /// <summary>
    /// Covers the current step without leaving it. For example, a code sent from ConfirmEmail gets
    /// the words about updating, while an address sent from EmailLogin falls through to those about
    /// checking.
    /// </summary>
    public void ShowLoadingView()
    {
        Show(loadingGroup);
        (title.Text, textLoading.Text) = CurrentState switch
        {
            State.ConfirmEmail or State.PreviousProgression => (
                Texts.Say("updating_progress_upper", "UPDATING PROGRESS"),
                Texts.Say("updating_loading_text", "Please wait while we update your progress. It may take a while.")),
            State.ConfirmLogout => (
                Texts.Say("logout_upper", "LOGOUT"),
                Texts.Say("logout_loading_text",
                    "Please wait while we update your saved progress. It may take a while.")),
            _ => (
                Texts.Say("checking_progress_upper", "CHECKING PROGRESS"),
                Texts.Say("loading_text", "Please wait while we check your saved progress. It may take a while.")),
        };
    }

    /// <param name="isServerFault">False if the server has refused. For a code, this means that it was wrong.</param>
    public void ShowInternetError(bool isServerFault)
    {
        // A refusal of a code or an import keeps the popup open and returns from the loading face
        // to the same step. The alert comes after UpdateState, which has refreshed the face it
        // appears on. A refusal in another state, such as EmailLogin, goes on to the message
        // below.
        if (!isServerFault && CurrentState is State.ConfirmEmail or State.PreviousProgression)
        {
            UpdateState(CurrentState);
            if (CurrentState == State.ConfirmEmail)
                emailLoginPopup.ShowAlertMessage(isError: true);
            return;
        }

        // After the message, this popup opens again. What was to follow it, such as the menu, follows then.
        var window = Get<VLMWindow>()!;
        // The action is taken off the window before Close, so that it doesn't follow this closing.
        // ComeBack hands it to the window that opens next.
        var afterwards = window.ActionOnClose;
        window.ActionOnClose = null;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired([ComeBack]);
        Close();

        // The step isn't handed over, so OnStart chooses the first face anew.
        bool ComeBack()
        {
            var again = TZWindowManager.Instance?.ShowUGUIMonolith<TZRestoreProgressionPopup>(showNext: true);
            again?.Get<VLMWindow>()!.ActionOnClose = afterwards;
            return true;
        }
    }

    protected override void OnStart()
    {
        Manager?.OnServerError.Add(OnServerError);
        Manager?.OnImportResponded.Add(OnImportResponded);
        ServerHandler.Instance.RequestDataFlush();
        versionText.Text = string.Format(
            Texts.Say("restore_footer", "Version {0} · Support ID {1}"),
            DeviceIdPlugin.GetClientVersion(), Markup.Escape(App.Player.Support));
        // The first match wins: if a progression was found and ShowReminder is set too, the player
        // sees the postcard and not the reminder.
        UpdateState(RestoreProgressManager.HasPreviousProgression ? State.PreviousProgression
            : ShowReminder ? State.Reminder
            : Manager?.IsLoggedIn == true ? State.Login
            : State.InitLogin);
    }

    void Show(SceneObject group)
    {
        loginGroups.TurnTo(group);
        versionText.Object.IsOn = group == initLoginGroup || group == loggedGroup;
    }

    /// <summary>
    /// Being offline counts as a server fault here, since false would mean that the server had
    /// refused.
    /// </summary>
    void OnClickEmail(bool connected)
    {
        if (connected)
            UpdateState(State.EmailLogin);
        else
            ShowInternetError(isServerFault: true);
    }

    /// <summary>
    /// The loading face comes before the request, so that IsWaiting already holds if the manager
    /// answers during the call.
    /// </summary>
    void Ask(Action<RestoreProgressManager> request)
    {
        ShowLoadingView();
        if (Manager is { } manager)
            request(manager);
    }

    void OnServerError(bool isServerFault)
    {
        // Outside a wait, an error matters only while a code is being asked for; otherwise it is
        // dropped and the face stays.
        if (IsWaiting)
            ShowInternetError(isServerFault);
        else if (emailLoginPopup.IsAskingForCode)
            emailLoginPopup.ShowNoAnswer();
    }

    void OnImportResponded(ServerResponse response)
    {
        // These answers count only while the player waits or is entering a code. Others, such as a
        // found progression, change the face at any time.
        var isPassing = response is ServerResponse.LogoutComplete or ServerResponse.WaitingVerification or
            ServerResponse.TooManyCodes;
        if (isPassing && !IsWaiting && !emailLoginPopup.IsAskingForCode)
            return; // the player has gone back, perhaps to correct the address

        // TooManyCodes repeats the current step, which also ends the wait. A response that isn't
        // named here leads to Login.
        UpdateState(response switch
        {
            ServerResponse.TooManyCodes => CurrentState,
            ServerResponse.WaitingVerification => State.ConfirmEmail,
            ServerResponse.LogoutComplete => State.InitLogin,
            ServerResponse.PreviousProgression => State.PreviousProgression,
            _ => State.Login,
        });
        if (response == ServerResponse.TooManyCodes)
            emailLoginPopup.ShowTooManyCodes();
    }
}
