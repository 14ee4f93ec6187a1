/*
 * Builds the analytics reports about clubs and keeps the running totals behind them. Contributions
 * are added to named sums as they happen, and the day's sums go out in one report when
 * CheckDailyRollover finds the stored deadline passed. FlushDailyData then empties them and sets
 * the next deadline; joining a club does the same, so a new membership starts from zero. Sums,
 * settings and dates are found by their string names, so renaming one cuts it off from what was
 * stored. Nearly everything reads LeaguesManager.DAO, which has to exist before a report is made.
 */
using Report = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Reports to the analytics what happens in clubs.</summary>
public static class LeaguesTracker
{
    /// <summary>Names of sums that begin anew each day.</summary>
    const string DailyPoints = "my_lp_ctrb_wins", DailyEventCoins = "my_event_credit_ctrb",
        DailyCoins = "my_credit_ctrb";

    const string LifetimeCoins = "my_credit_ctrb_lifetime";
    const string CompletedEvents = "sll_complete_events", DailyRollover = "sll_daily_event_rollover";
    const string CoinsColor = "D3FB57", PointsColor = "24DDEA";
    const int LongestTrace = 50;

    /// <summary>
    /// A type of its own, so that Stage.One is asked for this queue and not for just any
    /// Queue&lt;string&gt;.
    /// </summary>
    sealed class Trace : Queue<string>;

    /// <summary>The last contributions. They are kept on testers' devices only.</summary>
    public static Queue<string> DebugLogicLogs => Stage.One<Trace>();

    public static DateTime LastNameChange { get => GetDate("lastNameChange"); set => SetDate("lastNameChange", value); }

    public static DateTime LastAvatarChange
    {
        get => GetDate("lastAvatarChange");
        set => SetDate("lastAvatarChange", value);
    }

    public static int NumCompletedEvents
    {
        get => Stage.Settings.GetInt(CompletedEvents);
        private set => Stage.Settings.SetInt(CompletedEvents, value);
    }

    public static DateTime ScheduledDailyRollover
    {
        get
        {
            // The first read stores a deadline, so a new player waits for the next midnight
            // instead of being overdue at once.
            if (!Stage.Settings.HasKey(DailyRollover))
                ScheduledDailyRollover = Tomorrow;
            return VLMDateTime.Parse(Stage.Settings.GetString(DailyRollover), Tomorrow);
        }
        private set => Stage.Settings.SetString(DailyRollover, VLMDateTime.SerializeInvariant(value));
    }

    /// <summary>
    /// Midnight by the server's date, not the device's. At 15:00 on the 11th it is 0:00 on the
    /// 12th.
    /// </summary>
    static DateTime Tomorrow => DateTimeCheat.ServerNow.Date.AddDays(1);

    /// <summary>
    /// Only InjectLeaguesPlayerGlobals checks for a missing DAO. The other callers need it to be
    /// there already.
    /// </summary>
    static LeaguesDataController Clubs => LeaguesManager.DAO!;

    static Profile Me => Clubs.MyProfile;

    /// <summary>
    /// The count can only rise between flushes: after 3, a late 2 leaves it at 3. Only
    /// FlushDailyData takes it back to 0.
    /// </summary>
    public static void SetNumCompletedEvents(int num) => NumCompletedEvents = Math.Max(NumCompletedEvents, num);

    public static void TrackGuildJoined(bool createdGuild)
    {
        // Drops what was gathered before joining, so that the new club's first daily report
        // doesn't include it.
        FlushDailyData();
        var report = Describe(Clubs.MyGuild);
        report["Existing Club"] = !createdGuild;
        report["Leader"] = Me.GuildMaster;
        // The entry is left out altogether, not sent as false, where events aren't supported.
        if (App.GetBehavior().MetaGameBehavior.SupportsEvents)
        {
            report["Join From Letter Bank"] =
                AmplitudePluginHelper.LastFeatureAccessPoint == FeatureAccessPoints.letter_bank_event_leagues_entry;
        }

        TrackerManager.Instance.Track(Events.LEAGUES_GUILD_JOIN, report);
    }

    public static void TrackGuildLeft(int guildId, bool wasKicked)
    {
        // The club may be unknown here, so each of its values has a fallback. The casts to object
        // let a number and the text "n/a" share one expression.
        var guild = Clubs.GetGuild(guildId);
        TrackerManager.Instance.Track(Events.LEAGUES_GUILD_LEAVE, new Report
        {
            ["Club Name"] = guild?.Name ?? "n/a",
            ["Club ID"] = guildId,
            ["Club Level"] = guild?.GuildLevel ?? (object)"n/a",
            ["Num Members"] = guild?.MemberCount ?? (object)"n/a",
            ["League Tier"] = TierName(guild?.Tier) ?? "n/a",
            ["Was Kicked"] = wasKicked,
            ["Inactive Member"] = !Me.IsMemberActive,
        });
    }

    public static void AddLeaguePointsContributionFromSlots(int leaguePoints)
    {
        Sum(DailyPoints).Calculate(leaguePoints);
        AddDebugLogicLog(PointsColor, leaguePoints, "POINTS", "C7325F", "From Slots Winnings");
    }

    public static void AddDirectCreditContribution(decimal contribution, string source) =>
        AddContribution(contribution, source, "Total Coin Contribution of Club", "COINS");

    public static void AddDirectGemContribution(decimal contribution, string source) =>
        AddContribution(contribution, source, "Total Gem Contribution of Club", "GEMS");

    public static void AddToChatMessageCount() => Sum(Events.CLUB_WALL_POSTS_MADE_TOTAL).Calculate(1);

    /// <summary>Reports the day once it is over. If several days have passed, there is still one report.</summary>
    public static void CheckDailyRollover()
    {
        // The deadline itself doesn't count as passed. Without a club nothing is reported and the
        // deadline stays where it is.
        if (DateTimeCheat.ServerNow > ScheduledDailyRollover && Clubs.MyGuild is { } guild)
            TrackDailyRollover(guild);
    }

    public static void TrackDailyRollover(Guild guild)
    {
        var report = Describe(guild);
        // Tomorrow less two days: on the 11th, Tomorrow is the 12th and this is the 10th. Both
        // sides of the comparisons below are dates without a time.
        var yesterday = Tomorrow.AddDays(-2);
        report["My Point Contribution"] = Sum(DailyPoints).Aggregate;
        report["My Coin Contribution"] = Sum(DailyCoins).Aggregate;
        report["Total Coin Contribution of Club"] = guild.GetLeagueContributedCoins;
        report["Profile Avatar Changed"] = LastAvatarChange.Date == yesterday;
        report["Profile Name Changed"] = LastNameChange.Date == yesterday;
        // Listeners get this same dictionary before it is tracked, so entries they add while it is
        // raised are sent too.
        Reports.Current.OnReportingClubDay.Raise(report);
        TrackerManager.Instance.Track(Events.LEAGUES_DAILY_ROLLOVER, report);
        // Has to come last, because it empties the sums read above. It also moves the deadline,
        // without which the next check would report again.
        FlushDailyData();
    }

    public static void TrackSeasonRollover() => TrackerManager.Instance.Track(Events.LEAGUES_SEASON_ROLLOVER, new Report
    {
        ["Previous Tier"] = TierName(Clubs.LastSeasonTier) ?? "None",
        ["Current Tier"] = TierName(Clubs.MyGuild?.Tier) ?? "None",
        ["Multiplier Level"] = Clubs.LastSeasonMultiplier,
        ["Club Promoted"] = Clubs.SeasonPromotion,
        ["Club Demoted"] = Clubs.SeasonDemotion,
        ["Amount Earned"] = Clubs.SeasonRewardAmount,
        ["Rank"] = Clubs.LastSeasonRank,
        ["Member Rank"] = Me.LastSeasonRankInClub,
        ["Player League Points"] = Me.LastSeasonLeaguePoints,
    });

    public static void InjectLeaguesPlayerGlobals(Report globals)
    {
        // Globals can be asked for before the clubs exist. They are then left untouched.
        if (LeaguesManager.DAO == null)
            return;

        var guild = Clubs.MyGuild;
        var counters = App.Player.Properties;
        globals["League Member"] = guild != null;
        globals["Leagues Leader"] = guild != null && Me.GuildMaster;
        globals["Leagues Co-Leader"] = guild != null && Me.Officer;
        globals["Club Name"] = guild?.Name ?? "";
        globals["Club Level"] = guild?.GuildLevel ?? -1;
        globals["Club ID"] = guild?.ServerId ?? -1;
        globals["League Points"] = Me.LeaguePoints + Me.LifetimeLeaguePoints;
        globals["Golden Currency"] = Me.GoldenCurrency;
        globals["Golden Currency Extra Words"] = counters.LifetimeApplesEarnedFromExtraWords;
        globals["League Contributions"] = Sum(LifetimeCoins).Aggregate;
        globals["Club Chats Sent"] = Sum(Events.CLUB_WALL_POSTS_MADE_TOTAL).Aggregate;
        globals["League Inactive Member"] = !Me.IsMemberActive;
        globals["Lifetime Profile Avatar Changes"] = counters.LifetimeProfileAvatarChanges;
        globals["Lifetime Profile Name Changes"] = counters.LifetimeProfileNameChanges;
        globals["Leagues Tier Current"] = TierName(guild?.Tier) ?? "None";
        // Without a club the previous tier is withheld, even if Clubs still holds one from last
        // season.
        globals["Leagues Tier Previous"] = TierName(guild == null ? null : Clubs.LastSeasonTier) ?? "None";
    }

    /// <summary>
    /// Coins and gems both come through here. They differ in the currency shown in the trace and in
    /// the name under which the club's total is reported.
    /// </summary>
    static void AddContribution(decimal amount, string source, string total, string currency)
    {
        // The same amount goes into two sums because the daily one is emptied at each flush, while
        // the lifetime one goes on growing.
        Sum(DailyCoins).Calculate(amount);
        Sum(LifetimeCoins).Calculate(amount);

        var guild = Clubs.MyGuild;
        TrackerManager.Instance.Track(Events.LEAGUES_CONTRIBUTION, new Report
        {
            ["Source"] = source,
            ["Amount Contributed"] = amount,
            ["Club Name"] = guild?.Name,
            ["Club ID"] = guild?.ServerId,
            ["League Tier"] = TierName(guild?.Tier),
            ["Club Level"] = guild?.GuildLevel,
            ["Num Members"] = guild?.MemberCount,
            [total] = guild?.GetLeagueContributedCoins,
        });
        AddDebugLogicLog(CoinsColor, amount, currency, "5F7AB9", Events.LEAGUES_CONTRIBUTION);
    }

    /// <summary>
    /// The id comes from the player's own profile, so it can be reported even while the club's
    /// record is missing and the other values are placeholders.
    /// </summary>
    static Report Describe(Guild? guild) => new()
    {
        ["Club Name"] = guild?.Name ?? "Guild Not Yet Known",
        ["Club ID"] = Me.GuildServerId,
        ["Club Level"] = guild?.GuildLevel ?? -1,
        ["Club Requirement"] = guild?.RequiredVIPLevel ?? -1,
        ["League Tier"] = TierName(guild?.Tier) ?? "Guild Not Yet Known",
        ["Num Members"] = guild?.MemberCount ?? -1,
    };

    /// <summary>
    /// Both null and -1 mean no tier, and each caller picks its own text for that. A number that
    /// GuildTier doesn't define comes out as digits.
    /// </summary>
    static string? TierName(int? tier) => tier is null or -1 ? null : $"{(GuildTier)tier}";

    static void FlushDailyData()
    {
        // The lifetime coins and the chat count are left out on purpose: they are reported as
        // totals across days.
        foreach (var name in new[] { DailyEventCoins, DailyPoints, DailyCoins })
            Sum(name).Flush();
        NumCompletedEvents = 0;
        ScheduledDailyRollover = Tomorrow;
    }

    static void AddDebugLogicLog(string colour, decimal amount, string currency, string sourceColour, string source)
    {
        if (!CompanyDevices.Instance.CompanyDevice)
            return;

        DebugLogicLogs.Enqueue(
            $"<color=#{colour}>+{amount:#,##0} {currency}</color> : <color=#{sourceColour}>{source}</color>");
        // Each call adds one line, so dropping one is enough: the 51st pushes out the oldest and
        // 50 remain.
        if (DebugLogicLogs.Count > LongestTrace)
            DebugLogicLogs.Dequeue();
    }

    /// <summary>
    /// Makes a new calculator at each call, so the name is all that links adding, reading and
    /// flushing.
    /// </summary>
    static AggregateEventCalculator Sum(string name) => new(name);

    /// <summary>
    /// The fallback, MinValue, can't equal yesterday, so the daily report doesn't take it for a
    /// change.
    /// </summary>
    static DateTime GetDate(string key) => VLMDateTime.Parse(CPlayerPrefs.GetString(key), DateTime.MinValue);

    static void SetDate(string key, DateTime date) => CPlayerPrefs.SetString(key, VLMDateTime.SerializeInvariant(date));
}
