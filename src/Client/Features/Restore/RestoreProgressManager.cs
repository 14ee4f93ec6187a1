using System.Collections;
using Glyphora.Client.Features.Library;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Restore;

public enum LoginMethod { NONE, EMAIL, APPLE }

public enum ServerResponse
{
    WaitingVerification, LoginComplete, ImportSuccess, LogoutComplete, PreviousProgression, TooManyCodes,
}

/// <summary>Signs the player in and out at the server, and imports the progress that the server has found.</summary>
public sealed class RestoreProgressManager : MonoSingleton<RestoreProgressManager>
{
    const string PREVIOUS_PROGRESSION = "rpm_previous_progression";
    const string SIGNIN_REMINDER_SHOWN = "rpm_sign_in_reminder_shown";
    const string Restored = "rpm_restored";
    const int ReminderLevel = 85;

    /// <summary>
    /// How often an import is requested if no answer comes. The server may already have replaced the player, so the
    /// game has to know.
    /// </summary>
    const int MostImportTries = 4;

    readonly Newest answers = new();
    bool hasStayed;

    /// <summary>
    /// Raised when a request has failed: with true if the server had an error or didn't answer, with false if it has
    /// refused.
    /// </summary>
    public Happening<bool> OnServerError { get; } = new("sign-in failed");

    public Happening<ServerResponse> OnImportResponded { get; } = new("sign-in answered");

    public static bool HasPreviousProgression => Stage.Settings.HasKey(PREVIOUS_PROGRESSION);

    public static bool ReminderPopupShown
    {
        get => Stage.Settings.GetInt(SIGNIN_REMINDER_SHOWN) > 0;
        set => Stage.Settings.SetInt(SIGNIN_REMINDER_SHOWN, value ? 1 : 0);
    }

    /// <summary>Whether the game has started over with a restored progress, and the player hasn't been told.</summary>
    public static bool IsRestored
    {
        get => Stage.Settings.HasKey(Restored);
        set
        {
            if (value)
                Stage.Settings.SetInt(Restored, 1);
            else
                Stage.Settings.DeleteKey(Restored);
        }
    }

    /// <summary>The progress that the player can import; null if there is none.</summary>
    public Progression? PreviousProgression => Progression.Deserialize(Stage.Settings.GetString(PREVIOUS_PROGRESSION));

    public LoginMethod LoginMethod { get; private set; }

    public bool IsLoggedIn => LoginMethod != LoginMethod.NONE;

    /// <summary>The mail with the latest code; null if it isn't on this machine.</summary>
    public Mail? LastMail { get; private set; }

    static string Route => $"/api/imports/{App.Player.Id}";

    static JsonApiRequester Server => App.NetworkManager;

    public void OnEmailLogin(string address) =>
        Ask(hear => Server.DoPost($"{Route}/login", Body(("email", address)), hear));

    public void ConfirmVerificationCode(string code) =>
        Ask(hear => Server.DoPut($"{Route}/verification", Body(("code", code), ("email", App.Player.Email)), hear));

    /// <summary>Until the server has answered, the offer stands: only then is a kept progress safe there.</summary>
    public void ConfirmImport(bool imports) => Ask(hear =>
    {
        ServerHandler.Instance.IsPlayerLeaving = imports;
        Decide(imports, tries: imports ? MostImportTries : 1, hear);
    });

    public void LogoutRequest()
    {
        App.Player.Email = "";
        App.Player.Properties.VerifiedEmail = false;
        UpdateLoginStatus(); // even if the server can't be reached
        Ask(hear => Server.DoDelete($"{Route}/login", hear));
    }

    public void UpdateLoginStatus()
    {
        var wasLoggedIn = IsLoggedIn;
        LoginMethod = App.Player is { Properties.VerifiedEmail: true, Email: not "" }
            ? LoginMethod.EMAIL
            : LoginMethod.NONE;
        if (!wasLoggedIn || IsLoggedIn)
            return;

        ForgetOffer();
        Bus.Post(this, Notifications.OnServerImportResponded);
    }

    public bool ShouldShowReminder() => !IsLoggedIn && App.Player.Level >= ReminderLevel && !ReminderPopupShown;

    public void ShowSignInReminder()
    {
        var popup = TZWindowManager.Instance?.ShowUGUIMonolith<TZRestoreProgressionPopup>();
        popup?.ShowReminder = true;
        popup?.WhenSeen(() => ReminderPopupShown = true);
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        if (HasPreviousProgression && PreviousProgression == null)
            ForgetOffer(); // the stored offer can't be read
    }

    protected override void OnStart()
    {
        UpdateLoginStatus();
        if (ServerHandler.Instance.IsPlayerLeaving)
            Run(AskAgain());

        IEnumerator AskAgain() // the game was killed before it heard the answer
        {
            yield return Wait.Until(() => App.NetworkManager.ServerURL != "");
            ConfirmImport(true);
        }
    }

    static Dictionary<string, object?> Body(params (string Name, object? Value)[] members) => members.ToDictionary();

    static void ForgetOffer() => Stage.Settings.DeleteKey(PREVIOUS_PROGRESSION);

    /// <summary>
    /// Sends a request. If the server can't be asked at the moment, this counts as an error. Replies to earlier
    /// requests are ignored from now on, since the player has signed out or entered another address since.
    /// </summary>
    void Ask(Action<ReplyHandler> send)
    {
        if (!ServerHandler.Instance.AllowServerConnection)
        {
            OnServerError.Raise(true);
            return;
        }

        answers.Change();
        var turn = answers.Ask();
        send((url, response) =>
        {
            if (answers.Takes(turn))
                OnResponse(url, response);
        });
    }

    void OnServerResponded()
    {
        UpdateLoginStatus();
        if (hasStayed && !Stage.StartsOver)
            InAppPurchasesManager.Instance.QueryHistory(); // for what was paid while the player was about to leave
        hasStayed = false;
    }

    void Decide(bool imports, int tries, ReplyHandler hear) => Server.DoPut(
        $"{Route}/login", Body(("import", imports ? 1 : 0)), (url, response) =>
        {
            if (response == null && tries > 1)
            {
                Run(AskAgain());
                return;
            }

            ServerHandler.Instance.IsPlayerLeaving = false;
            hasStayed = true;
            hear(url, response);

            IEnumerator AskAgain()
            {
                yield return Wait.RealSeconds(Math.Pow(2, MostImportTries - tries));
                Decide(imports, tries - 1, hear);
            }
        });

    void OnResponse(string url, Dictionary<string, object?>? response)
    {
        var reply = new JsonDictionary(response);
        if (!reply.GetBool("success"))
        {
            Log.Note($"RestoreProgressManager: Login Error :{reply}");
            if (reply.GetString("status") == "too_many_codes")
                OnImportResponded.Raise(ServerResponse.TooManyCodes);
            else
                OnServerError.Raise(!reply.Contains("success") || reply.Contains("error_status"));
            return;
        }

        if (reply.GetBool("verified"))
            App.Player.Properties.VerifiedEmail = true;

        var outcome = Take(reply);
        UpdateLoginStatus();
        if (outcome is { } known)
            OnImportResponded.Raise(known);
        else
            OnServerError.Raise(true);
    }

    /// <returns>Null if the reply can't be used.</returns>
    ServerResponse? Take(JsonDictionary reply)
    {
        switch (reply.GetString("status"))
        {
            case "imported" when reply.GetDictionary("user") != null:
                return Import(reply) ? ServerResponse.ImportSuccess : null;
            case "progression" when Progression.Parse(reply.Part("progression")) is { } found:
                Stage.Settings.SetString(PREVIOUS_PROGRESSION, found.Serialize(indented: false));
                return ServerResponse.PreviousProgression;
            case "email_confirmation":
                LastMail = Mail.Read(reply.GetString("mail"));
                return ServerResponse.WaitingVerification;
            case "logout":
                return ServerResponse.LogoutComplete;
            case "new_user":
                ForgetOffer();
                return ServerResponse.LoginComplete;
            default:
                return null;
        }
    }

    /// <summary>Lets the game start over with the restored progress.</summary>
    /// <returns>False if it can't be stored. The game then goes on as it was.</returns>
    bool Import(JsonDictionary reply)
    {
        ForgetOffer();
        IsRestored = true;
        ServerHandler.Instance.UpdatedFromServer(reply.Data, forceUpdate: true);
        if (!reply.Part("user").Contains(PlayersSettings.Member))
            TheLibraryLogic.BecomeRestoredPlayer(); // an older version of the game has stored only the record
        return IsRestored = Stage.StartsOver;
    }
}
