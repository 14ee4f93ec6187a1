using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LetterBank;

// What the server says about this run of the event.
public sealed partial class LetterBankEventHandler
{
    readonly LetterBankTierRewardInfo?[] economy = new LetterBankTierRewardInfo?[Tiers];
    readonly int[] requiredPoints = [1000, 2000, 3000];
    readonly List<string> log = ["Requirements Response Log:\n"];
    Dictionary<string, object?>? lastRead;
    int lastKnownGuildId = -1, myRank = -1;

    public bool EligibleForEvent { get; private set; }

    /// <summary>
    /// Whether the club can win gifts. For this, it needs enough members, and enough of them must take part.
    /// </summary>
    public bool EligibleForRewards { get; private set; }

    public int MembersRequirement { get; private set; } = 5;
    public int ParticipantsRequirement { get; private set; } = 3;

    /// <summary>How many letters the club's bank needs for each tier.</summary>
    public IReadOnlyList<int> RequiredPoints => requiredPoints;

    public int TotalRequiredPoints { get; private set; } = 3000;

    /// <summary>
    /// The letters in the club's bank, as the server has counted them. The gifts depend on this number.
    /// </summary>
    public int TotalClubBank { get; private set; }

    /// <summary>
    /// The letters in the club's bank, including those that the player has added since the server's last count.
    /// </summary>
    public int CurrentBankValue { get; private set; }

    /// <summary>The members of the club with their deposits, the largest first.</summary>
    public IReadOnlyList<LetterBankEventPlayer>? EventPlayers { get; private set; }

    /// <summary>The player's place in the server's ranking, counted from 0.</summary>
    public int MyRank => EligibleForEvent ? myRank : 0;

    static int MyGuildId => LeaguesManager.IsAvailable() ? LeaguesManager.DAO!.MyGuildServerId : -1;

    public string GetLog() => string.Concat(log);

    /// <summary>
    /// Reads new data from the server. The same data often comes again, and is skipped then, because it would undo
    /// later changes.
    /// </summary>
    void UpdateData(GameEventV2 record)
    {
        if (record.EventData == null || record.EventData == lastRead)
            return;

        var data = new JsonDictionary(lastRead = record.EventData);
        lastKnownGuildId = MyGuildId;
        EligibleForEvent = data.GetBool("eligible", EligibleForEvent);
        if (!EligibleForEvent)
            return;

        if (data.GetDictionary("reward_req") is { } needs)
            ReadRequirements(new(needs));
        if (data.Contains("club_total"))
            CurrentBankValue = TotalClubBank = data.GetInt("club_total");
        if (data.GetList("rankings") is { } rows)
            ReadRanking([.. JsonDictionary.Each(rows).Select(row => new LetterBankEventPlayer(row))]);

        var flags = data.Part("progress");
        var gifts = record.Economy.Part("rew");
        ParticipantsRequirement = record.Economy.Setting("ptcps_req", ParticipantsRequirement, 0, 1000);
        for (var tier = 1; tier <= Tiers; tier++)
        {
            if (flags.GetBool($"rewarded_{tier}"))
                progress.Rewarded.Add(tier);
            if (gifts.GetDictionary($"t_{tier}") is { } chances)
                economy[tier - 1] = new(new(chances));
        }
    }

    void ReadRequirements(JsonDictionary needs)
    {
        log.Add($"[{DateTimeCheat.UtcNow}]\n\tPlayer id: {App.Player.Id}\n" +
            $"\tClub Level: {LeaguesManager.DAO?.MyGuild?.GuildLevel}\n" +
            $"\treward_req: {Json.Write(needs.Data, indented: true)}\n");

        MembersRequirement = needs.Setting("members", MembersRequirement);
        TotalRequiredPoints = needs.Setting("total", TotalRequiredPoints);
        for (var tier = 1; tier <= Tiers; tier++)
            requiredPoints[tier - 1] = needs.Setting($"tier_{tier}", requiredPoints[tier - 1]);
        EligibleForRewards = needs.GetBool("eligible", EligibleForRewards);
    }

    /// <summary>
    /// Reads the ranking of the members. Letters of the player that the server hasn't counted yet stay in <see
    /// cref="CachedScore"/>.
    /// </summary>
    void ReadRanking(List<LetterBankEventPlayer> rows)
    {
        if (rows.FindIndex(row => row.IsMe) is >= 0 and var mine)
        {
            myRank = mine;
            CachedScore = MyScore - rows[mine].Score;
            progress.ServerScore = rows[mine].Score;
        }

        EventPlayers = [.. rows.OrderByDescending(row => row.Score)];
    }
}
