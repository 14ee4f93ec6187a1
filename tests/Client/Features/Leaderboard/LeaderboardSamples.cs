using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Leaderboard;

namespace Glyphora.Client.Tests;

sealed class LeaderboardSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZLeaderboardWindow>(popup => popup.Show(
            [.. Enumerable.Range(1, 20).Select(rank => Line(rank, isMe: false))], Line(1204, isMe: true))),
    ];

    static LeaderboardPlayerInfo Line(int rank, bool isMe) => new()
    {
        Rank = rank,
        Name = $"{SocialManager.Adjectives[rank % 50]} {SocialManager.Nouns[rank % 50 + 30]}",
        Apples = 400_000 / (rank + 12),
        Avatar = rank % 25,
        IsMe = isMe,
    };
}
