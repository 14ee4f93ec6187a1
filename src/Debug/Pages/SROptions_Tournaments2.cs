/*
 * Lets a tester read and change the state of the cup. The members look up the manager and its
 * active tournament anew on each use, so nothing is kept here between presses. Without a manager
 * or an active cup the actions do nothing and the values fall back to a default. The two data
 * views hand View a describing method instead of a finished text.
 */
using Glyphora.Client.Features.Cup;

namespace Glyphora.Debug;

/// <summary>The cup.</summary>
[Page("Tournaments v2 Hacks")]
public sealed class SROptions_Tournaments2 : VelmoraSROptionsParent<SROptions_Tournaments2>
{
    static Tournaments2Manager? Cups => Tournaments2Manager.Instance;

    static Tournament2Data? Active => Cups?.ActivePrimaryTournamentData;

    [Option("", "Show Tournaments Data")]
    public void ShowTournamentsData() => View("Tournaments Data", DescribeCups);

    [Option("", "Show LB Data")]
    public void ShowLeaderboardIds() => View("Show LB Data", DescribeLeaderboard);

    [Option("", "Allow Time Hacking")]
    public bool AllowTimeHack
    {
        get => Cups?.EnableTimeHack == true;
        set => Cups?.EnableTimeHack = value;
    }

    [Option("", "Reset FTUX Progress (New User)")]
    public void ResetFTUXProgress_All() => Cups?.Lessons.Hack_FTUXProgress(resetAll: true);

    [Option("", "Reset FTUX Progress (Comeback User)")]
    public void ResetFTUXProgress_Comeback() => Cups?.Lessons.Hack_FTUXProgress(resetAll: false);

    [Option("", "LB Rank: Last Seen")]
    public int SetLastSeenLBRank
    {
        // Reads -1 both when no cup is active and when the active one has no last-seen data. The !
        // holds because Active is itself read through Cups.
        get => Active is { } cup ? Cups!.GetTournamentLBLastSeenUIData(cup.EventUid)?.LastSeenRank ?? -1 : -1;
        set
        {
            if (Active is { } cup)
                Cups!.SetTournamentLBLastSeenRank(cup.EventUid, value);
        }
    }

    [Option("", "Set username to empty")]
    public void RemoveUsername()
    {
        // The empty name goes to the profile and also to the player's own row, if a leaderboard is
        // loaded, so that both agree.
        Cups?.SetTournamentPlayerProfile("");
        Active?.Leaderboard?.Find(row => row.IsMe)?.Name = "";
    }

    /// <summary>
    /// With the rows gone, DescribeLeaderboard answers "Leaderboard not loaded/ready".
    /// </summary>
    [Option("", "Force 'Not Fetched' State: Delete LB data")]
    public void ForceNotFetchState() => Active?.Leaderboard = null;

    static string DescribeCups()
    {
        var all = (Cups?.GetAllTournaments() ?? []).Select(cup => $"{Markup.Escape(cup.GetDebugInfo())}\n\n");
        return $"<b><color=#ffef00>Active Tournament:</color></b>\n{Markup.Escape(Active?.GetDebugInfo() ?? "None")}" +
            $"\n\n\n<b>All Tournaments:</b>\n{string.Concat(all)}";
    }

    /// <summary>
    /// The number in brackets is the place in the list, counted from 0. A loaded list without rows
    /// gives an empty text, not the "not loaded" one.
    /// </summary>
    static string DescribeLeaderboard() => Active?.Leaderboard is { } rows
        ? string.Concat(rows.Select((row, index) =>
            $"[{index}] Id: {row.Id} | Name: {Markup.Escape(row.Name)} | Score: {row.Score}\n\n"))
        : "Leaderboard not loaded/ready";
}
