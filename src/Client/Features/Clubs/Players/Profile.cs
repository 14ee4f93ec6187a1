namespace Glyphora.Client.Features.Clubs;

/// <summary>What players can see of each other. The player's own data is a profile, too.</summary>
public sealed class Profile : EncodableModel
{
    /// <summary>The name of players who haven't chosen one.</summary>
    public const string NoName = "Player";

    /// <summary>The greatest length of a name in characters. The server cuts longer names.</summary>
    public const int LongestName = 20;

    [EncodeToSource("id")] public int ServerId;
    [EncodeToSource("name")] public string Name = NoName;
    [EncodeToSource("level")] public int Level = 1;
    [EncodeToSource("llp")] public int LifetimeLeaguePoints;
    [EncodeToSource("last_season_lp")] public int LastSeasonLeaguePoints;
    [EncodeToSource("best_season_lp")] public decimal BestSeasonLeaguePoints;
    [EncodeToSource("last_season_rank")] public int LastSeasonRankInClub = -1;
    [EncodeToSource("avatar")] public int AvatarId;
    [EncodeToSource("portrait_id")] public string Portrait_ID = "";
    [EncodeToSource("fbid")] public string FacebookId = "";
    [EncodeToSource("use_fb")] public bool UseFacebook;
    [EncodeToSource("vlm_cs")] public bool IsAdmin;
    [EncodeToSource("guild_id")] public int GuildServerId = -1;
    [EncodeToSource("u_id")] public int UserId;
    [EncodeToSource("first_club_joined_at")] public int FirstJoinedClubAt;
    [EncodeToSource("points")] public decimal LeaguePoints;
    [EncodeToSource("leader")] public bool GuildMaster;
    [EncodeToSource("co_leader")] public bool Officer;
    [EncodeToSource("contributed_at")] public int ContributedAt;
    [EncodeToSource("coins")] public string? LeagueCoins;

    /// <summary>The id of the club that the player has asked to join, or 0.</summary>
    [EncodeToSource("pending")] public int PendingGuildRequestId;

    [EncodeToSource("mvp")] public bool Mvp;
    [EncodeToSource("mvp_rew")] public decimal MvpReward;
    [EncodeToSource("golden_currency")] public int GoldenCurrency;
    [EncodeToSource("gt_subscription")] public bool HasSubscriptionActive;
    [EncodeToSource("active")] public bool IsMemberActive;
    [EncodeToSource("word_player_iq")] public string WordIQText = "";

    /// <summary>Whether the server plays this player itself. Such players are marked wherever they are shown.</summary>
    [EncodeToSource("cpu")] public bool IsComputer;

    public int GuildMemberId
    {
        get => ServerId;
        set => ServerId = value;
    }

    public bool HasJoinedClub => FirstJoinedClubAt != 0;

    public DateTime GetContributedAt => DateTime.UnixEpoch.AddSeconds(ContributedAt);

    public decimal GetLeagueCoins => Amounts.Read(LeagueCoins);

    public float WordIQ
    {
        get
        {
            if (WordIQText == "")
                WordIQ = App.GetGameEcon().WIQBaseIQ;
            return float.TryParse(WordIQText, out var score) ? score : 0;
        }
        set => WordIQText = $"{value}";
    }

    public override string ToString() => $"[Profile: {Json.Write(Encode(), indented: true)}]";
}
