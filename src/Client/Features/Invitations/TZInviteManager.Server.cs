using Glyphora.Client.Features.Clubs;
using Parameters = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Invitations;

/// <summary>What the server says to a code that the player has typed.</summary>
public enum CodeAnswer
{
    Accepted,

    /// <summary>The player has already entered a friend's code.</summary>
    Exists,

    Invalid,
    NoConnection,
}

// Asks the server who has accepted the player's invitations, and tells it who has invited the player.
public sealed partial class TZInviteManager
{
    const string InstallCodeKey = "wfi_amb_code", CheckedInstall = "wfi_checkedInstall";
    const string IsInvitedKey = "wfi_is_invited", CodeManuallyEnteredKey = "wfi_code_manually_entered";
    const string InviterKey = "wfi_inviter";
    const int ProfileSyncSec = 600, ProfileSyncSecOfTesters = 20;

    DateTime lastProfileSync;
    bool hasSynced, hasNamedInviter;

    /// <summary>Whether the server knows who has invited this player.</summary>
    public static bool IsInvited => Stage.Settings.GetInt(IsInvitedKey) > 0;

    public static bool CodeManuallyEntered => Stage.Settings.GetInt(CodeManuallyEnteredKey) > 0;

    /// <summary>For testers: the server's last answer about the friends.</summary>
    public string LastResponse { get; private set; } = "";

    /// <summary>The code of the member who has invited this player; "" once the server has taken it.</summary>
    public string InstallCode { get; private set; } = "";

    static bool IsTester => CompanyDevices.Instance.CompanyDevice;

    static bool HasId => App.Player.Id != Player.NoId;

    static Parameters Device => new()
    {
        ["platform"] = DeviceProperties.Platform,
        ["os"] = DeviceProperties.SimpleOSVersion,
        ["device_model"] = DeviceProperties.SimpleDeviceModel,
    };

    /// <summary>
    /// Takes the code from a link that has brought the player here. It is stored until the server has taken it.
    /// </summary>
    public static void SafeSaveAndSend(string code)
    {
        if (code == "")
            return;

        SaveInstallCode(code);
        if (Instance is { } manager)
        {
            manager.InstallCode = code;
            manager.SendRecruitRequest();
        }
    }

    /// <summary>Tells the server whose code the player has typed.</summary>
    public void SentInviteCode(string typed, Action<CodeAnswer> answer)
    {
        if (FriendCode.Read(typed) is not { } inviter)
            answer(CodeAnswer.Invalid);
        else if (!HasId || !ServerHandler.Instance.AllowServerConnection)
            answer(CodeAnswer.NoConnection);
        else
            Recruit(inviter, reply =>
            {
                if (reply.GetBool("success"))
                {
                    Stage.Settings.SetInt(CodeManuallyEnteredKey, 1);
                    BecomeInvited();
                    answer(CodeAnswer.Accepted);
                }
                else
                    answer(!reply.Contains("success") ? CodeAnswer.NoConnection
                        : reply.GetString("error_status").Contains("exist") ? CodeAnswer.Exists
                        : CodeAnswer.Invalid);
            });
    }

    static void SaveInstallCode(string code)
    {
        Log.Note($"SaveAndSend installCode. ASKING FOR RECRUITS! using {code}");
        Stage.Settings.SetString(InstallCodeKey, code);
        Stage.Settings.SetInt(CheckedInstall, 1);
    }

    static void Recruit(object inviter, Action<JsonDictionary> answer)
    {
        var body = Device;
        body["id"] = App.Player.Id;
        body["amb_code"] = inviter;
        App.NetworkManager.DoPost("/api/recruits", body, (_, response) =>
        {
            var reply = new JsonDictionary(response);
            if (reply.GetBool("success"))
                Stage.Settings.SetString(InviterKey, $"{inviter}");
            answer(reply);
        });
    }

    /// <summary>
    /// Names the inviter to a server that doesn't know them, since it is another or has lost its records. If they
    /// haven't come there yet, the next start tries again.
    /// </summary>
    void NameInviterAgain(JsonDictionary profile)
    {
        if (hasNamedInviter || profile.GetBool("is_invited") || Stage.Settings.GetString(InviterKey) == "")
            return;

        hasNamedInviter = true;
        Recruit(Stage.Settings.GetString(InviterKey), _ => { });
    }

    void OnServerSync()
    {
        if (!HasId || hasSynced)
            return;

        hasSynced = true;
        NotificationCenter.DefaultCenter.RemoveObserver(this, Notifications.OnServerSync);
        SceneDictator.Instance.OnSceneLoaded.Add(_ => SyncProfile());
        SyncProfile();
        ParseInstallCode();
    }

    void SyncProfile()
    {
        var pause = IsTester ? ProfileSyncSecOfTesters : ProfileSyncSec;
        if (IsEnabled && (DateTimeCheat.ServerNow - lastProfileSync).TotalSeconds >= pause)
            GetPlayerProfile();
    }

    void GetPlayerProfile()
    {
        lastProfileSync = DateTimeCheat.ServerNow;
        App.NetworkManager.DoPost("/api/word/profiles", new Parameters
        {
            ["id"] = App.Player.Id,
            ["m_id"] = Progression.MemberId, // a server that has no code for the player takes this one
            ["friends"] = Progression.CoinedFriendIDs,
        }, OnPlayerProfileResponse);
    }

    void OnPlayerProfileResponse(string url, Parameters? response)
    {
        var reply = new JsonDictionary(response);
        if (IsTester)
            LastResponse = Json.Write(response, indented: true);
        if (response == null)
            lastProfileSync = default; // so that the next scene asks again
        if (reply.GetJsonDictionary("profile")?.GetInt("m_id") is not (> 0 and var memberId))
            return;

        if (Progression.MemberId != 0 && Progression.MemberId != memberId)
            Stage.Settings.DeleteKey(InviterKey); // the machine that keeps this member's code names the inviter
        NameInviterAgain(reply.Part("profile"));
        var invites = reply.GetList("invites");
        var friends = ParseInvitedFriendData(invites ?? []);
        var isAnother = Progression.Begin(memberId, friends.Select(friend => friend.Id));
        if (isAnother)
        {
            Log.Note($"TZInviteManager: Ignore invites: {friends.Count}");
            SendRecruitRequest(); // the request had to wait for the profile
        }

        // Without a list, the waiting friends stay as they are, unless they are another member's.
        if ((invites != null || isAnother) && !hackFakeInvitedAdded)
            pending = friends.FindAll(friend => !Progression.CoinedFriendIDs.Contains(friend.Id));
        if (pending.Count > 0)
            Progression.Promise(pending.Select(friend => friend.Id));
        if (RewardCoinsCount == 0)
            RewardInviteSuccessfull(); // friends who bring no coins count towards the chests at once
        TellNews();
    }

    /// <summary>The friends who have played far enough, each of them once.</summary>
    static List<InvitedFriend> ParseInvitedFriendData(List<object?> invites) =>
    [
        .. from friend in invites.OfType<Parameters>().Select(data => new JsonDictionary(data))
           where friend.GetInt("m_id") > 0 && friend.GetInt("level") > Econ.FInviterLevelComplete
           group friend by friend.GetInt("m_id") into same
           select new InvitedFriend(same.Key, ReadProfile(same.First())),
    ];

    static Profile ReadProfile(JsonDictionary friend) => new()
    {
        Name = friend.GetString("name", Profile.NoName),
        AvatarId = friend.GetInt("avatar_id", -1),
        Portrait_ID = friend.GetString("portrait_id"),
        IsComputer = friend.GetBool("cpu"),
    };

    /// <summary>Finds out who has invited this player. A stored code comes first.</summary>
    void ParseInstallCode()
    {
        var stored = Stage.Settings.GetString(InstallCodeKey);
        InstallCode = stored != "" ? stored : AdjustPlugin.Instance.ClickLabelInstall;
        if (InstallCode != stored)
            SaveInstallCode(InstallCode);

        if (InstallCode != "")
            SendRecruitRequest();
        else if (!Stage.Settings.HasKey(CheckedInstall))
            PingForInviteID();
    }

    /// <summary>
    /// Asks the server whether somebody has opened a friend's page on a machine like this one. This is done only once.
    /// </summary>
    void PingForInviteID() => App.NetworkManager.DoGet("/api/ambassador_queues", (_, response) =>
    {
        var reply = new JsonDictionary(response);
        if (reply.GetBool("success") && reply.GetString("amb_code") is not "" and var code)
        {
            SafeSaveAndSend(code);
            return;
        }

        Log.Note("TZInviteManager:: Not trying to become a recruit, as the server returned false.");
        Stage.Settings.SetInt(CheckedInstall, 1);
    }, Device);

    void SendRecruitRequest()
    {
        if (InstallCode == "" || Progression.MemberId == 0 || !HasId)
            return;

        Recruit(InstallCode, reply =>
        {
            if (reply.GetBool("success"))
                BecomeInvited();
            else
                Log.Note($"AmbMgr:  - The amb_code wasn't send to the server {InstallCode}");
        });
    }

    void BecomeInvited()
    {
        InstallCode = "";
        Stage.Settings.DeleteKey(InstallCodeKey);
        Stage.Settings.SetInt(IsInvitedKey, 1);
    }
}
