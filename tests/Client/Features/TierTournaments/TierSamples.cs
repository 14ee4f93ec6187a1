using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.TierTournaments;

namespace Glyphora.Client.Tests;

sealed class TierSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TournamentsPopup>(popup => popup.Show(new()
        {
            TierIndex = 5,
            EndTime = DateTimeCheat.UtcNow.AddHours(31),
            TournamentPlayers = [.. Enumerable.Range(0, 50).Select(rank => new TournamentPlayer
            {
                Rank = rank, Name = SocialManager.Nouns[rank + 30], Score = 30_000 / (rank + 9), AvatarId = rank % 25,
                IsMe = rank == 33,
            })],
        })),
        Result(place: 2, tier: 5),
        Result(place: 41, tier: 3),
    ];

    static Sample Result(int place, int tier) => Sample.Of<TournamentsResultsPopup>(
        popup => popup.ShowResults(TournamentsEconomy.PrizeOf(tier, place), [], place, tier));
}
