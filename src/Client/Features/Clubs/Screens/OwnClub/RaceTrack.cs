using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Where the clubs of a group stand on the track, from 0 for the last to 1 for the first.</summary>
/// <param name="clubs">The clubs by rank, as the server sends them.</param>
public sealed class RaceTrack(IReadOnlyList<Guild> clubs)
{
    /// <summary>The least distance between two racers. Any closer, they would look like one.</summary>
    const float Apart = 4.5f;

    public static bool RacersOverlapping(float xPosA, float xPosB) => Math.Abs(xPosA - xPosB) < Apart;

    public float CalculateRaceTrackBounds(decimal points)
    {
        if (clubs.Count == 0)
            return 0;

        var top = clubs[0].LeaguePointsFinal;
        var bottom = clubs[^1].LeaguePointsFinal;
        return top == 0 || top == bottom ? 0 : Math.Clamp((float)(points - bottom) / (float)(top - bottom), 0, 1);
    }

    /// <summary>The place from which on clubs rise to the next tier; null if none does.</summary>
    public float? GreenZone(int tier) => tier != TopTier && clubs.Count > LastPromoted ? PlaceOf(LastPromoted) : null;

    /// <summary>The place up to which clubs fall to a lower tier; null if none does.</summary>
    public float? RedZone(int tier) => tier != LowestTier && clubs.Count >= FirstDemoted ? PlaceOf(FirstDemoted) : null;

    /// <summary>Each racer's place on a track of this width, and whether there is room to show it.</summary>
    public IEnumerable<(Guild Club, float X, bool IsShown)> Racers(float width)
    {
        float? lastShown = null;
        foreach (var club in clubs.Take(MAX_CLUBS))
        {
            var x = width * CalculateRaceTrackBounds(club.LeaguePointsFinal);
            var isShown = lastShown is not { } last || !RacersOverlapping(x, last);
            lastShown = isShown ? x : lastShown;
            yield return (club, x, isShown);
        }
    }

    float? PlaceOf(int rank) => clubs.OrderBy(club => club.Rank).ElementAt(rank - 1).LeaguePointsFinal is var points
        && points != 0
            ? CalculateRaceTrackBounds(points)
            : null;
}
