using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Leaderboard;

public enum LeaderboardGeoType { Global, Country }

public enum LeaderboardInterval { Monthly, Lifetime }

/// <summary>One line of the leaderboard.</summary>
public class LeaderboardPlayerInfo
{
    /// <summary>The place, counted from 1.</summary>
    public virtual int Rank { get; set; }

    public virtual string Name { get; set; } = "";
    public virtual int Apples { get; set; }
    public virtual int Avatar { get; set; }
    public virtual string Portrait { get; set; } = "";
    public virtual string Fbid { get; set; } = "";
    public bool IsMe { get; init; }
    public bool IsComputer { get; init; }

    public Profile ToProfile() => new()
    {
        Name = Name,
        AvatarId = Avatar,
        Portrait_ID = Portrait,
        FacebookId = Fbid,
        UseFacebook = Fbid != "",
        IsComputer = IsComputer,
    };
}

public sealed class LeaderboardPlayerInfo_Self : LeaderboardPlayerInfo
{
    /// <summary>All golden currency that the player has ever won, as the server last reported it.</summary>
    public int LifetimeBalance { get; init; }
}
