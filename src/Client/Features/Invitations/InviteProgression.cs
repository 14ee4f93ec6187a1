namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Which friends were paid for, and how far they have brought the player on the way past three chests. After the last
/// chest it begins anew.
/// </summary>
public sealed class InviteProgression
{
    const string Key = "wfi_reward_progression";

    static readonly string[] Sources = ["FriendInviter_Bronze", "FriendInviter_Silver", "FriendInviter_Gold"];

    /// <summary>Whose friends these are; 0 until the server has said it.</summary>
    public int MemberId { get; private set; }

    public string InviteCode => FriendCode.Write(MemberId);

    /// <summary>How many friends the last chest took; 0 at the start of the way.</summary>
    public int LastInviteTierCollected { get; private set; }

    /// <summary>Friends who count no more: those of earlier ways, and those of the first list.</summary>
    public int LastIndexTierRewardCollected { get; private set; }

    public List<int> CoinedFriendIDs { get; } = [];

    public int InvitesCollected => CoinedFriendIDs.Count - LastIndexTierRewardCollected;

    /// <summary>The chest that is next, from 0.</summary>
    public int NextTier =>
        LastInviteTierCollected < Econ.FInviterBRI ? 0 : LastInviteTierCollected < Econ.FInviterSII ? 1 : 2;

    public int NextTargetTierInvites => TierInvites[NextTier];

    public int NextTargetTierReward => TierRewards[NextTier];

    public string FreeCoinsTracking => Sources[NextTier];

    public bool TierRewardAvailable => NextTargetTierInvites > 0 && InvitesCollected >= NextTargetTierInvites;

    /// <summary>Friends that each chest takes, counted from the start of the way.</summary>
    public static int[] TierInvites => [Econ.FInviterBRI, Econ.FInviterSII, Econ.FInviterGOI];

    static int[] TierRewards => [Econ.FInviterBRR, Econ.FInviterSIR, Econ.FInviterGOR];

    static GameEcon Econ => App.GetGameEcon();

    public static InviteProgression Load()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key)));
        var progression = new InviteProgression
        {
            MemberId = stored.GetInt("member_id"),
            LastInviteTierCollected = stored.GetInt("last_invites_rwd"),
            LastIndexTierRewardCollected = stored.GetInt("index_invites_rwd"),
        };
        progression.CoinedFriendIDs.AddRange((stored.GetList("coined_friend") ?? []).OfType<int>());
        return progression;
    }

    /// <summary>
    /// Makes it that of a member. Friends who have come far enough before there was one are neither paid nor counted.
    /// </summary>
    /// <returns>False when it is theirs already.</returns>
    public bool Begin(int memberId, IEnumerable<int> friends)
    {
        if (MemberId == memberId)
            return false;

        CoinedFriendIDs.Clear();
        CoinedFriendIDs.AddRange(friends);
        (MemberId, LastInviteTierCollected, LastIndexTierRewardCollected) = (memberId, 0, CoinedFriendIDs.Count);
        Save();
        return true;
    }

    public void Pay(IEnumerable<int> friends)
    {
        CoinedFriendIDs.AddRange(friends);
        Save();
    }

    /// <summary>The chest that was due is open.</summary>
    public void Pass()
    {
        if (NextTier < 2)
            LastInviteTierCollected = NextTargetTierInvites;
        else
            (LastInviteTierCollected, LastIndexTierRewardCollected) =
                (0, LastIndexTierRewardCollected + NextTargetTierInvites);
        Save();
    }

    void Save()
    {
        Stage.Settings.SetString(Key, Json.Write(new Dictionary<string, object?>
        {
            ["invite_code"] = InviteCode,
            ["member_id"] = MemberId,
            ["last_invites_rwd"] = LastInviteTierCollected,
            ["index_invites_rwd"] = LastIndexTierRewardCollected,
            ["coined_friend"] = CoinedFriendIDs,
        }));
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
