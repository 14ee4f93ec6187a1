namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Remembers for which friends the player was paid, and how far they are on the way past three chests. After the last
/// chest, the way begins again.
/// </summary>
public sealed class InviteProgression
{
    public const string Key = "wfi_reward_progression";

    static readonly string[] Sources = ["FriendInviter_Bronze", "FriendInviter_Silver", "FriendInviter_Gold"];

    /// <summary>The member id of the player; 0 until the server has sent it.</summary>
    public int MemberId { get; private set; }

    public string InviteCode => FriendCode.Write(MemberId);

    /// <summary>How many friends the last opened chest took; 0 at the start of the way.</summary>
    public int LastInviteTierCollected { get; private set; }

    /// <summary>
    /// How many friends don't count any more, since they belong to an earlier way or to the first list from the server.
    /// </summary>
    public int LastIndexTierRewardCollected { get; private set; }

    public List<int> CoinedFriendIDs { get; } = [];

    public int InvitesCollected => CoinedFriendIDs.Count - LastIndexTierRewardCollected;

    /// <summary>The number of the next chest, from 0.</summary>
    public int NextTier { get; private set; }

    public int NextTargetTierInvites => TierInvites[NextTier];

    public int NextTargetTierReward => TierRewards[NextTier];

    public string FreeCoinsTracking => Sources[NextTier];

    public bool TierRewardAvailable => NextTargetTierInvites > 0 && InvitesCollected >= NextTargetTierInvites;

    /// <summary>
    /// How many friends each chest takes, counted from the start of the way. It is never more than was promised, so
    /// that a chest that is due stays due.
    /// </summary>
    public int[] TierInvites =>
    [
        .. TunedInvites.Select((tuned, tier) =>
            Promised.ElementAtOrDefault(tier) is > 0 and var kept && (tuned <= 0 || kept < tuned) ? kept : tuned),
    ];

    static int[] TunedInvites => [Econ.FInviterBRI, Econ.FInviterSII, Econ.FInviterGOI];

    static int[] TierRewards => [Econ.FInviterBRR, Econ.FInviterSIR, Econ.FInviterGOR];

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>How many friends the chests took when the last friend came; empty at the start of a way.</summary>
    int[] Promised { get; set; } = [];

    /// <summary>How many coins each friend brings who has come and isn't paid for yet, by their member id.</summary>
    Dictionary<int, int> Due { get; } = [];

    public static InviteProgression Load()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key)));
        var progression = new InviteProgression
        {
            MemberId = stored.GetInt("member_id"),
            LastInviteTierCollected = stored.GetInt("last_invites_rwd"),
            LastIndexTierRewardCollected = stored.GetInt("index_invites_rwd"),
            Promised = [.. (stored.GetList("promised") ?? []).OfType<int>()],
        };
        progression.NextTier = Math.Clamp(
            stored.GetInt("next_tier", TunedInvites.Take(2).Count(tier => progression.LastInviteTierCollected >= tier)),
            0, 2);
        progression.CoinedFriendIDs.AddRange((stored.GetList("coined_friend") ?? []).OfType<int>());
        foreach (var (friend, coins) in stored.GetDictionary("due") ?? [])
        {
            if (int.TryParse(friend, out var id) && Json.As<int>(coins) is >= 0 and var due)
                progression.Due[id] = due;
        }

        return progression;
    }

    /// <summary>
    /// Begins the progress of a member. Friends who had played far enough before that are neither paid nor counted.
    /// </summary>
    /// <returns>False if the progress belongs to this member already.</returns>
    public bool Begin(int memberId, IEnumerable<int> friends)
    {
        if (MemberId == memberId)
            return false;

        CoinedFriendIDs.Clear();
        CoinedFriendIDs.AddRange(friends);
        MemberId = memberId;
        Due.Clear();
        BeginWay(CoinedFriendIDs.Count);
        return true;
    }

    public int CoinsFor(int friend) => Due.GetValueOrDefault(friend, Econ.FInviterCoinsReward);

    public void Pay(List<int> friends)
    {
        CoinedFriendIDs.AddRange(friends);
        friends.ForEach(friend => Due.Remove(friend));
    }

    /// <summary>
    /// Called when friends have come. They bring what is said today, and from now on no chest of this way takes more
    /// friends than today.
    /// </summary>
    public void Promise(IEnumerable<int> friends)
    {
        Promised = TierInvites;
        foreach (var friend in friends)
            Due.TryAdd(friend, Econ.FInviterCoinsReward);
    }

    /// <summary>Goes on to the next chest, since the last one is open.</summary>
    public void Pass()
    {
        if (NextTier < 2)
        {
            LastInviteTierCollected = NextTargetTierInvites;
            NextTier++;
        }
        else
            BeginWay(LastIndexTierRewardCollected + NextTargetTierInvites);
    }

    void BeginWay(int earlierFriends)
    {
        LastIndexTierRewardCollected = earlierFriends;
        LastInviteTierCollected = NextTier = 0;
        Promised = [];
    }

    public void Save()
    {
        Stage.Settings.SetString(Key, Json.Write(new Dictionary<string, object?>
        {
            ["invite_code"] = InviteCode,
            ["member_id"] = MemberId,
            ["last_invites_rwd"] = LastInviteTierCollected,
            ["index_invites_rwd"] = LastIndexTierRewardCollected,
            ["coined_friend"] = CoinedFriendIDs,
            ["next_tier"] = NextTier,
            ["promised"] = Promised,
            ["due"] = Due,
        }));
    }
}
