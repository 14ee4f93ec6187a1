/*
 * Holds the state of one cup and merges the server's answers into it: for most values, a key that
 * is missing leaves the old value as it was. ParseData reads the description of the cup and then
 * hands the same data to ParseLeaderboard, which can also be called alone for an answer that has
 * just the standings. ToCache writes the same keys, so that ParseData can restore the cup. The
 * questions about joining and playing are answered from these values and the manager's clock.
 */
using System.Globalization;
using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Cup;

/// <summary>One cup, as the server has described it.</summary>
public class Tournament2Data
{
    public Tournament2Data()
    {
    }

    public Tournament2Data(JsonDictionary data, bool isLocalData) => ParseData(data, isLocalData);

    public string? EventType { get; set; }
    public string? EventUid { get; set; }

    /// <summary>
    /// The level from which a cup can be played, as the cup itself has it. It is only shown to testers: what counts is
    /// the settings' level.
    /// </summary>
    public int UnlockLevel { get; set; } = -1;

    public DateTime StartDateTime { get; set; }
    public DateTime StartDateTimeServer { get; set; }
    public DateTime EndDateTime { get; set; }
    public DateTime LastUpdate { get; set; }
    public Dictionary<string, Tournament2NotificationInfo>? Notifications { get; set; }
    /// <summary>
    /// Joining ends this many minutes before the cup does. With 30, a player can join when 31
    /// minutes are left, but not when exactly 30 are.
    /// </summary>
    public float EntryCooldownMins { get; set; } = -1;

    /// <summary>The prizes, by place. The first place has the index 0. They aren't stored.</summary>
    [JsonIgnore] public List<List<GiftReward>>? Rewards { get; set; }

    public int TournamentPlayerId { get; set; }
    public List<Tournament2LeaderboardEntry>? Leaderboard { get; set; }
    public int PlayerLevelGroup { get; set; }
    public bool IsRewardClaimed { get; set; }

    /// <summary>
    /// Whether the standings are the final ones. A server that has lost its records can't take them back.
    /// </summary>
    public bool IsFinal { get; set; }

    /// <summary>The player's place, from 1.</summary>
    public int PlayerRank { get; set; } = -1;

    /// <summary>
    /// A score of -1 means that the player hasn't joined. HasPlayerJoined tests for this, so 0 is
    /// already the score of a player who takes part.
    /// </summary>
    public int PlayerScore { get; set; } = -1;

    /// <summary>The player's place before the last reply, from 0.</summary>
    public int PreviousRank { get; set; } = -1;

    /// <summary>
    /// False both for a missing list and for an empty one.
    /// </summary>
    public bool HasRows => Leaderboard is [_, ..];

    /// <summary>The prize for the player's place; null if that place has none.</summary>
    public List<GiftReward>? Prize => Rewards?.ElementAtOrDefault(PlayerRank - 1);

    /// <summary>
    /// Negative once the cup is over.
    /// </summary>
    public TimeSpan TimeLeft => EndDateTime - Now;

    static DateTime Now => Tournaments2Manager.CurrentTime;

    Tournament2LeaderboardEntry? Me => Leaderboard?.Find(row => row.IsMe);

    /// <summary>
    /// A text with an offset is converted to UTC, so "10:00+02:00" becomes 08:00, while one without
    /// a zone keeps its hours. A text that can't be read gives the server's present time;
    /// ServerDateTimeParse gives the default time in that case.
    /// </summary>
    public static DateTime DateTimeParse(string text) =>
        DateTime.TryParse(
            WithoutZone(text), CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var time)
            ? time
            : DateTimeCheat.ServerNow;

    /// <summary>Reads a time as it is written, without converting its zone.</summary>
    public static DateTime ServerDateTimeParse(string text) =>
        DateTimeOffset.TryParse(
            WithoutZone(text), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time.DateTime
            : default;

    /// <summary>
    /// Takes a list that is already parsed, or else the text of a JSON array. An element that
    /// yields no number becomes 0 instead of being left out, since the index is the place and those
    /// after it would otherwise move up.
    /// </summary>
    public static List<int> ParseJsonArrayToIntList(object? value) =>
        (value as List<object?> ?? Json.ReadList($"{value}") ?? []).ConvertAll(each => Json.As<int>(each) ?? 0);

    /// <summary>
    /// The constructor calls this, so an override runs before the body of the derived class's own
    /// constructor.
    /// </summary>
    public virtual void ParseData(JsonDictionary data, bool isLocalData)
    {
        // These two have no fallback to the old value, unlike those below, so an answer must
        // always bring them.
        EventType = data.FindText("event_type");
        EventUid = data.FindText("id");
        UnlockLevel = data.Setting("unlock_level", UnlockLevel);
        // The start is kept twice, converted to UTC and as it was written. Both stay as they are
        // if the key is missing.
        if (data.FindText("start_at") is { } start)
        {
            StartDateTime = DateTimeParse(start);
            StartDateTimeServer = ServerDateTimeParse(start);
        }

        if (data.FindText("end_at") is { } end)
            EndDateTime = DateTimeParse(end);
        EntryCooldownMins = data.Setting("entry_cooldown", EntryCooldownMins);
        Notifications = data.GetDictionary("notifications")?.ToDictionary(
            slot => slot.Key,
            slot => new Tournament2NotificationInfo(slot.Key, new(slot.Value as Dictionary<string, object?>)))
            ?? Notifications;
        PlayerLevelGroup = data.Find<int>("level_group") ?? PlayerLevelGroup;
        IsRewardClaimed = data.Setting("rewarded", IsRewardClaimed);
        PlayerRank = data.Setting("player_rank", PlayerRank);
        PlayerScore = data.Find<int>("player_score") ?? PlayerScore;
        PreviousRank = data.Setting("previous_rank", PreviousRank);
        // This has to come last: the player's own row in the standings overrules the rank and
        // score read above.
        ParseLeaderboard(data, isLocalData: false);
    }

    public void ParseLeaderboard(JsonDictionary data, bool isLocalData)
    {
        TournamentPlayerId = data.Find<int>("tournament_user_id") ?? TournamentPlayerId;
        PlayerLevelGroup = data.Find<int>("leaderboard_group") ?? PlayerLevelGroup;
        // A time of claiming can set the flag but its absence can't clear it.
        IsRewardClaimed |= !string.IsNullOrWhiteSpace(data.FindText("rewarded_at"));
        // The old rows are searched before they are replaced below. The result is -1 if the player
        // had no row in them, and without old rows the value stays as it was.
        if (!isLocalData && HasRows)
            PreviousRank = Leaderboard!.FindIndex(row => row.IsMe);
        if (data.GetList("leaderboard") is { } rows && !(IsFinal && rows is []))
        {
            // An empty list is never final, even if the answer says so. If the key is missing, the
            // cup keeps its former state.
            IsFinal = data.Setting("final", IsFinal) && rows is not [];
            Leaderboard = [.. JsonDictionary.Each(rows).Select(row => new Tournament2LeaderboardEntry(row))];
            // The rank comes from the order of the rows and not from a row's own Rank: the third
            // row gives rank 3. Without a row for the player, the former rank and score stay.
            if (Me is { } me)
            {
                PlayerRank = Leaderboard.IndexOf(me) + 1;
                PlayerScore = me.Score;
            }
        }

        ParseRewards(data.GetDictionary("rewards"));
        LastUpdate = Now;
    }

    /// <summary>
    /// Reads the prizes. The pet of a card is only drawn when the card is paid. Otherwise the number of answers would
    /// influence the random numbers.
    /// </summary>
    public void ParseRewards(Dictionary<string, object?>? columns)
    {
        // Answers without prizes leave the known ones in place.
        if (columns == null)
            return;

        var coins = Column("coins");
        var food = Column("food");
        var cards = Column("cards");
        var offers = Column("mh_d");
        // The longest column sets the number of places, and shorter ones count as 0 beyond their
        // end. Coins of [500, 300] and cards of [1] give 500 coins and a card for the first place
        // and 300 coins for the second.
        var places = new[] { coins, food, cards, offers }.Max(column => column.Count);
        Rewards = [.. Enumerable.Range(0, places).Select(place => RewardsOf(
            coins.ElementAtOrDefault(place), food.ElementAtOrDefault(place), cards.ElementAtOrDefault(place),
            offers.ElementAtOrDefault(place)))];

        List<int> Column(string name) =>
            columns.GetValueOrDefault(name) is { } list ? ParseJsonArrayToIntList(list) : [];
    }

    public bool IsUnlocked() => GameEcon.IsEnabledAndLevelMet(
        App.Player.Level, Tournaments2Manager.UnlockLevel, hasBegun: HasPlayerJoined());

    /// <summary>
    /// The start belongs to the cup, the end doesn't.
    /// </summary>
    public virtual bool IsActive() => StartDateTime <= Now && Now < EndDateTime;

    public virtual bool CanPlayerJoin() =>
        IsUnlocked() && StartDateTime <= Now && TimeLeft.TotalMinutes > EntryCooldownMins;

    public virtual bool HasPlayerJoined() => PlayerScore >= 0;

    /// <summary>Whether a level counts for the player: they have joined, or can still do so.</summary>
    public bool CountsLevels() => IsActive() && (HasPlayerJoined() || CanPlayerJoin());

    public List<int>? GetLeaderboardIdsAsPlainList() => Leaderboard?.ConvertAll(row => row.Id);

    /// <summary>
    /// Ids 4 and 9 give "4,9". The result is null as long as there is no leaderboard.
    /// </summary>
    public string? GetLeaderboardIdsAsCommaDelimitedString() =>
        GetLeaderboardIdsAsPlainList() is { } ids ? string.Join(',', ids) : null;

    public string? GetNickname() => Me?.Name;

    /// <summary>
    /// Changes just the row held here, and does nothing if the player has none. The next standings
    /// replace the row, and the name with it.
    /// </summary>
    public void SetNickname(string nickname) => Me?.Name = nickname;

    public string GetDebugInfo() => $"""
        {EventType} (Id: {EventUid})
        Unlock: {UnlockLevel}
        Start: {StartDateTime} | End: {EndDateTime}
        Rewarded: {IsRewardClaimed}
        Player Id: {TournamentPlayerId}
        Lvl Group: {PlayerLevelGroup}
        Rank: {PlayerRank}/{Leaderboard?.Count.ToString() ?? "-"}
        """;

    /// <summary>Writes the cup in the form that <see cref="ParseData"/> reads.</summary>
    public Dictionary<string, object?> ToCache() => new()
    {
        ["event_type"] = EventType,
        ["id"] = EventUid,
        ["unlock_level"] = UnlockLevel,
        ["start_at"] = $"{StartDateTime:s}",
        ["end_at"] = $"{EndDateTime:s}",
        ["notifications"] = Notifications?.ToDictionary(slot => slot.Key, slot => slot.Value.ToCache()),
        ["entry_cooldown"] = EntryCooldownMins,
        ["last_update"] = $"{LastUpdate:s}",
        ["tournament_user_id"] = TournamentPlayerId,
        ["leaderboard"] = Leaderboard?.ConvertAll(row => row.ToCache()),
        ["level_group"] = PlayerLevelGroup,
        ["rewarded"] = IsRewardClaimed,
        ["final"] = IsFinal,
        ["player_rank"] = PlayerRank,
        ["player_score"] = PlayerScore,
        ["previous_rank"] = PreviousRank,
    };

    /// <summary>
    /// Kinds with nothing in them are left out, so 500 coins and one card give a list of two. The
    /// offer has a duration and no amount, which is why the filter looks at both.
    /// </summary>
    internal static List<GiftReward> RewardsOf(int coins, int food = 0, int cards = 0, int offerMinutes = 0) =>
    [
        .. new GiftReward[]
        {
            new(GiftRewardType.COINS, coins), new(GiftRewardType.PET_FOOD, food),
            new(GiftRewardType.COLLECTABLE_CARD, cards),
            new(GiftRewardType.LIMITTED_TIME_HINT_OFFER,
                HintType: TokenHintType.Hint_B, Discount: 50, OfferDuration: offerMinutes),
        }.Where(reward => reward.Amount > 0 || reward.OfferDuration > 0),
    ];

    /// <summary>
    /// Cuts the text at its last "UTC", so "10:00 UTC" becomes "10:00". The search is
    /// case-sensitive, and a text without the word is returned unchanged.
    /// </summary>
    static string WithoutZone(string text) =>
        text.LastIndexOf("UTC", StringComparison.Ordinal) is >= 0 and var zone ? text[..zone].Trim() : text;
}
