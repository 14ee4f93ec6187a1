using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LetterBank;

// What the server tells of the run.
public sealed partial class LetterBankEventHandler
{
    readonly LetterBankTierRewardInfo?[] economy = new LetterBankTierRewardInfo?[Tiers];
    readonly int[] requiredPoints = [1000, 2000, 3000];
    readonly List<string> log = ["Requirements Response Log:\n"];
    Dictionary<string, object?>? lastRead;
    int lastKnownGuildId = -1, myRank = -1;

    public bool EligibleForEvent { get; private set; }

    /// <summary>The club has enough members, and enough of them take part.</summary>
    public bool EligibleForRewards { get; private set; }

    public int MembersRequirement { get; private set; } = 5;
    public int ParticipantsRequirement { get; private set; } = 3;

    /// <summary>The bank that each tier needs.</summary>
    public IReadOnlyList<int> RequiredPoints => requiredPoints;

    public int TotalRequiredPoints { get; private set; } = 3000;

    /// <summary>The club's bank as the server has it. This one wins gifts.</summary>
    public int TotalClubBank { get; private set; }

    /// <summary>The same, with the player's letters since.</summary>
    public int CurrentBankValue { get; private set; }

    /// <summary>The largest deposit first.</summary>
    public IReadOnlyList<LetterBankEventPlayer>? EventPlayers { get; private set; }

    /// <summary>From 0, in the server's order.</summary>
    public int MyRank => EligibleForEvent ? myRank : 0;

    static int MyGuildId => LeaguesManager.IsAvailable() ? LeaguesManager.DAO!.MyGuildServerId : -1;

    public string GetLog() => string.Concat(log);

    /// <summary>The registry hands the same data round often. Read again, they would undo what came since.</summary>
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
            ReadRanking([.. JsonDictionary.Each(rows).Select(LetterBankEventPlayer.Read)]);

        var flags = data.Part("progress");
        var gifts = record.Economy.Part("rew");
        ParticipantsRequirement = record.Economy.Setting("ptcps_req", ParticipantsRequirement);
        for (var tier = 1; tier <= Tiers; tier++)
        {
            if (flags.GetBool($"rewarded_{tier}"))
                progress.Rewarded.Add(tier);
            if (gifts.GetDictionary($"t_{tier}") is { } chances)
                economy[tier - 1] = new(new(chances));
        }

        progress.SaveToJSON();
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

    /// <summary>The deposit is the larger of the server's and the device's; the rest is still unsent.</summary>
    void ReadRanking(List<LetterBankEventPlayer> rows)
    {
        if (rows.FindIndex(row => row.IsMe) is >= 0 and var mine)
            (myRank, CachedScore, progress.ServerScore) = (mine, MyScore - rows[mine].Score, rows[mine].Score);
        EventPlayers = [.. rows.OrderByDescending(row => row.Score)];
    }
}
