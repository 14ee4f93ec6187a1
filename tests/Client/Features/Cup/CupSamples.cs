using Glyphora.Client.Features.Cup;

namespace Glyphora.Client.Tests;

sealed class CupSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<Tournament2StartPopup>(popup => popup.CountDownTo(Cup(place: 9))) with { Seconds = 2.5 },
        Sample.Of<Tournament2ResultPopup>(popup => popup.Init(Cup(place: 2))) with { Seconds = 2.5 },
        Sample.Of<Tournament2ResultPopup>(popup => popup.Init(Cup(place: 14))) with { Seconds = 2.5 },
        Sample.Of<Tournament2FTUXPopup>(popup => popup.ShowFTUX(Tournament2FTUXStep.Leaderboard)) with { Seconds = 1 },
    ];

    static Tournament2Data Cup(int place) => new()
    {
        EndDateTime = Tournaments2Manager.CurrentTime.AddHours(150),
        PlayerRank = place,
        Leaderboard = [.. Enumerable.Repeat(new Tournament2LeaderboardEntry(), 30)],
        Rewards = [.. Enumerable.Range(1, 5).Select(rank => Tournaments2Manager.GetDefaultRewards(rank)!)],
    };
}
