namespace Glyphora.Client.Features.Clubs;

/// <summary>A player in the ranking of a contest, as the server describes them.</summary>
public abstract class RankedPlayer
{
    protected RankedPlayer()
    {
    }

    /// <param name="score">The member of the row that has the score.</param>
    protected RankedPlayer(JsonDictionary row, string score)
    {
        Name = row.GetSafeString("name", Name);
        Score = row.GetInt(score);
        AvatarId = row.GetInt("avatar_id", AvatarId);
        Portrait_ID = row.GetSafeString("portrait_id");
        FacebookId = row.GetSafeString("fb_id");
        UseFacebook = row.GetBool("use_fb_pic");
        IsMe = row.GetBool("is_me");
        IsComputer = row.GetBool("cpu");
    }

    public string Name { get; init; } = "Default Dodo";
    public int Score { get; init; }
    public int AvatarId { get; init; } = -1;
    public string Portrait_ID { get; init; } = "";
    public string FacebookId { get; init; } = "";
    public bool UseFacebook { get; init; }
    public bool IsMe { get; init; }
    public bool IsComputer { get; init; }

    /// <summary>What others see of them. The player's own profile is newer than the ranking.</summary>
    public Profile ToProfile() => IsMe && LeaguesManager.DAO is { } clubs ? clubs.MyProfile : new()
    {
        Name = Name,
        AvatarId = AvatarId,
        Portrait_ID = Portrait_ID,
        FacebookId = FacebookId,
        UseFacebook = UseFacebook,
        IsComputer = IsComputer,
    };
}
