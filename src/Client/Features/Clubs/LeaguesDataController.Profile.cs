namespace Glyphora.Client.Features.Clubs;

// Keeps the player's profile on the server in step with the player.
public sealed partial class LeaguesDataController
{
    readonly Newest profiles = new();
    bool wasRestored, isPaymentUnheard, isProfileUnheard;

    public bool ProfileNeedsUpdate => MyProfile is var me && (
        me.Name == Profile.NoName || me.FacebookId != Properties.OfflineFbId || me.UseFacebook != IsSignedIn ||
        me.AvatarId == -1 || me.Level != Meta.PlayerLevel || me.GoldenCurrency != App.Player.Stars ||
        isPaymentUnheard || isProfileUnheard);

    static PlayerProperties Properties => App.Player.Properties;

    static bool IsSignedIn => FacebookPlugin.IsLoggedIn;

    public void UpdateMyProfileInfo(bool force = false)
    {
        if (!force && !ProfileNeedsUpdate)
            return;

        UpdateMyProfileBeforeSync();
        SendMyProfile();
    }

    public void UpdateMyProfileBeforeSync()
    {
        var me = MyProfile;
        if (me.Name == Profile.NoName)
        {
            me.Name = SocialManager.ProfileName; // first, since only a named profile gets the stored face
            (me.AvatarId, me.Portrait_ID) = (SocialManager.AvatarID, SocialManager.PortraitID);
        }

        CopyPlayer();
        Bus.Post(this, Notifications.OnStarsUpdated);
        SyncGoldenCurrency();
    }

    /// <summary>
    /// Copies the player's balance to the profile. The server's balance is older and would bring back what was spent,
    /// so it counts only after a restored progress.
    /// </summary>
    public void SyncGoldenCurrency()
    {
        if (wasRestored && MyId != None)
        {
            wasRestored = false;
            App.Player.Stars = Math.Max(App.Player.Stars, MyProfile.GoldenCurrency);
        }

        CopyBalance(App.Player.Stars);
        Log.Note($"League sync golden currency to {MyProfile.GoldenCurrency}");
        GoldenApplesManager.LeagueInfoAlreadyUpdated = true;
    }

    /// <summary>Sends the profile with the player's present numbers. Its name and face stay as they are.</summary>
    public void UpdateLocalProfile()
    {
        CopyPlayer();
        CopyBalance(App.Player.Stars);
        SendMyProfile();
    }

    public void SynchedProfileCallback(JsonDictionary reply)
    {
        var player = App.Player;
        isProfileUnheard = false;
        if (reply.GetDictionary("myself") is { } known)
            ReadMyself(known); // the server may have cleaned the name
        Properties.ProfileName = MyProfile.Name;
        Properties.ProfileAvatarId = MyProfile.AvatarId;
        isPaymentUnheard &= reply.Contains("season_rewards");
        if (player.SynchedGoldenCurrency)
            return;

        if (reply.GetJsonDictionary("myself") is { } myself &&
            App.Game is GameNames.Thistlewane or GameNames.Fallowmere)
        {
            // The server's balance doesn't include what was earned since the request.
            player.Stars = Math.Max(player.Stars, myself.GetInt("golden_currency"));
            player.SynchedGoldenCurrency = true;
        }
    }

    void OnFacebookPluginUpdate(Notification news)
    {
        if (!IsSignedIn || news.Data?["success"] is not true || news.Data["request"] is not 1 || MyProfile.UseFacebook)
            return;

        MyProfile.Name = Properties.ProfileName;
        UpdateMyProfileInfo(force: true);
    }

    void CopyPlayer()
    {
        var me = MyProfile;
        me.FacebookId = Properties.OfflineFbId;
        me.UseFacebook = IsSignedIn;
        me.Level = Meta.PlayerLevel;
        me.WordIQ = Properties.PlayerIQ;
    }

    void CopyBalance(int balance) => MyProfile.GoldenCurrency = balance;

    void SendMyProfile()
    {
        isProfileUnheard = true;
        if (App.Player.Id == Player.NoId)
            return;

        profiles.Change(); // answers to earlier profiles no longer count: they may have another name
        var turn = profiles.Ask();
        Api.UpdateUserInfo(MyProfile, reply =>
        {
            if (profiles.Takes(turn))
                SynchedProfileCallback(reply);
        }, HasCollectedFirstGuildReward, SeasonPaid);
    }
}
