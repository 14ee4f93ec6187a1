using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Invitations;

/// <param name="Id">The friend's member id.</param>
public sealed record InvitedFriend(int Id, Profile Who);

/// <summary>Pays the player for friends who have played far enough, and gives a chest for every few of them.</summary>
public sealed partial class TZInviteManager : MonoSingleton<TZInviteManager>
{
    /// <summary>Posted on the bus when there is news about the friends or their prizes.</summary>
    public const string OnInvitesReady = nameof(OnInvitesReady);

    public const string FirstWindowShown = "wfi_ftux";

    List<InvitedFriend> pending = [];
    bool hackFakeInvitedAdded;

    public static bool IsEnabled => Econ.FInviterEnabled;

    /// <summary>
    /// Whether the game shows invitations to this player. A negative level hides them from everybody.
    /// </summary>
    public static bool IsOpen =>
        IsEnabled && Econ.FriendInvButtonDisplayLevel is >= 0 and var level && App.Player.Level >= level;

    /// <summary>Whether the product has friend codes and chests. The others only have a link.</summary>
    public static bool IsV2 => App.Game is GameNames.Glyphora or GameNames.Pellicot or GameNames.Ushermoor;

    public static bool RewardAvailable => Instance?.RewardCoinsCount > 0;

    public static int TotalValidInvites => Instance?.Progression.CoinedFriendIDs.Count ?? 0;

    public static bool CanShowFTUX => IsEnabled && App.GetBehavior().MetaGameBehavior.SupportsFriendInviter &&
        App.Player.Level >= Econ.FInviterFTUX && Stage.Settings.GetInt(FirstWindowShown) == 0;

    public InviteProgression Progression { get; private set; } = new();

    /// <summary>Friends who have played far enough, and for whom the player hasn't been paid yet.</summary>
    public IReadOnlyList<InvitedFriend> NewFriends => pending;

    public int InvitesCollected => Progression.InvitesCollected;

    public int PendingInvites => pending.Count;

    public int RewardCoinsCount => pending.Sum(friend => Progression.CoinsFor(friend.Id));

    static GameEcon Econ => App.GetGameEcon();

    public static void ShowFTUX() => ShowInvitePopup(TZInviteStatus.INVITE)?
        .WhenSeen(() => Stage.Settings.SetInt(FirstWindowShown, 1));

    /// <returns>The window; null in products without invitations.</returns>
    public static TZInvite? ShowInvitePopup(TZInviteStatus status)
    {
        if (Instance == null)
            return null;

        var window = IsV2
            ? TZWindowManager.Instance?.ShowUGUIMonolith<TZInviteV2>()
            : TZWindowManager.Instance?.ShowUGUIMonolith<TZInvite>();
        window?.SetStatus(status);
        return window;
    }

    /// <summary>Pays the player for all new friends.</summary>
    public void RewardInviteSuccessfull()
    {
        hackFakeInvitedAdded = false;
        if (pending.Count == 0)
            return;

        var amount = RewardCoinsCount;
        var friends = pending.ConvertAll(friend => friend.Id);
        pending = [];
        Progression.Pay(friends);
        CurrencyController.CreditBeforeShow(amount, Events.TZ_FRIEND_INVITER);
        TellNews();
    }

    /// <summary>Pays the coins of the next chest, if enough friends have come.</summary>
    /// <returns>How many coins were paid.</returns>
    public int CollectNextTierReward()
    {
        if (!Progression.TierRewardAvailable)
            return 0;

        var amount = Progression.NextTargetTierReward;
        var source = Progression.FreeCoinsTracking;
        Progression.Pass();
        CurrencyController.CreditBeforeShow(amount, source);
        TellNews();
        return amount;
    }

    /// <summary>For testers: adds invented friends, who stay until the player is paid for them.</summary>
    public void HACKAddFakeInvites(int count)
    {
        while (count > 0)
        {
            var id = Stage.Dice.Next(1, 99_999);
            if (Progression.CoinedFriendIDs.Contains(id) || pending.Exists(friend => friend.Id == id))
                continue;

            pending.Add(new(id, new()));
            count--;
        }

        hackFakeInvitedAdded = true;
    }

    protected override void InitMonoSingleton()
    {
        Progression = SavedRecords.Keep(
            InviteProgression.Key, InviteProgression.Load(), progression => progression.Save());
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
    }

    protected override void OnPause(bool paused)
    {
        if (paused || !hasSynced)
            return;

        ParseInstallCode();
        if (TrackingComponent.LastIntent == AppPauseIntent.None && !Store.InAppPurchasesManager.InPurchaseIntent)
            SyncProfile();
    }

    void TellNews() => Bus.Post(this, OnInvitesReady);
}
