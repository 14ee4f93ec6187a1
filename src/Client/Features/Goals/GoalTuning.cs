using static Glyphora.Client.Features.Goals.ChallengeType;

namespace Glyphora.Client.Features.Goals;

/// <param name="Window">For how many days the goal is open, and then closed. Null if it is always open.</param>
public sealed record GoalKnobs(int Init, int Inc, int Max, (int Open, int Closed)? Window = null);

/// <summary>The numbers of the goals: the game's own, and those that the server has sent instead.</summary>
public sealed class GoalTuning
{
    /// <summary>The game's own numbers. Targets always grow by these, whatever the server says.</summary>
    public static readonly IReadOnlyDictionary<ChallengeType, GoalKnobs> GoalKnobDataBackup =
        new Dictionary<ChallengeType, GoalKnobs>
        {
            [ExtraWords] = new(10, 2, 100),
            [CollectSecondaryCurrency] = new(100, 50, 2500),
            [UseAnyHint] = new(3, 1, 15),
            [ChallengeType.DailyChallenge] = new(1, 1, 5),
            [FriendInvite] = new(1, 1, 5),
            [TwitterPost] = new(1, 1, 5),
        };

    /// <summary>The largest number of anything here, which is low enough to calculate with.</summary>
    const int Most = 1_000_000_000;

    static readonly (string Key, ChallengeType Type)[] Members =
    [
        ("hnts", UseAnyHint), ("apls", CollectSecondaryCurrency), ("dc", ChallengeType.DailyChallenge),
        ("fi", FriendInvite), ("tw", TwitterPost),
    ];

    public GoalTuning(GameEcon econ)
    {
        if ((Source = econ.GoalsHashes) is not { } knobs)
            return;

        if (!knobs.TryGetValue("goals", out var goals))
            Log.Warning("no goal data found in challenge knobs");
        else if (goals is Dictionary<string, object?> entries)
            ReadGoals(entries);
        else
            Log.Warning("Error Parsing all goal knobs, defaulting to econ values");
        GoalKnobData[ExtraWords] = new(econ.InitialExtraWordsReq, econ.ExtraWordsIncrement, econ.ExtraWordsMaxReq);

        ChallengeReward = Read("rew", ChallengeReward, "unable to parse goal reward value", least: 0);
        UnlockLevel = Read("lvl", UnlockLevel, "unable to parse goal unlock level");
        FlyoutFrequency = Read("fly_frq", FlyoutFrequency, "unable to parse goal flyout frequency");

        int Read(string key, int usual, string complaint, int least = -1)
        {
            if (Number(knobs, key, least) is { } number)
                return number;

            Log.Error(complaint);
            return knobs.ContainsKey(key) ? 0 : usual;
        }
    }

    /// <summary>The data from the server. If the economy has other data, this object is out of date.</summary>
    public Dictionary<string, object?>? Source { get; }

    /// <summary>The level from which players have goals. Below 0, nobody has.</summary>
    public int UnlockLevel { get; } = 25;

    public int ChallengeReward { get; } = 25;

    /// <summary>The number of levels between two reminders of the goals.</summary>
    public int FlyoutFrequency { get; } = 7;

    public Dictionary<ChallengeType, GoalKnobs> GoalKnobData { get; } = new(GoalKnobDataBackup);

    static int? Number(Dictionary<string, object?> from, string key, int least = 0) =>
        Json.As<int>(from.GetValueOrDefault(key)) is <= Most and var number && number >= least ? number : null;

    static (int, int)? WindowOf(Dictionary<string, object?> entry)
    {
        if ((Number(entry, "m_d"), Number(entry, "d")) is ({ } open, { } closed))
            return (Math.Min(open, Knob.MostDays), Math.Min(closed, Knob.MostDays));
        if (entry.ContainsKey("m_d") && entry.ContainsKey("d"))
            Log.Error("not finding proper friend invite goal knob data, failing gracefully");
        return null;
    }

    void ReadGoals(Dictionary<string, object?> entries)
    {
        foreach (var (key, type) in Members.Where(member => entries.ContainsKey(member.Key)))
        {
            if (entries[key] is Dictionary<string, object?> entry &&
                (Number(entry, "init"), Number(entry, "inc"), Number(entry, "max")) is ({ } init, { } inc, { } max))
                GoalKnobData[type] = new(init, inc, max, WindowOf(entry));
            else
                Log.Error($"Challenge Knobs not set properly for challenge {type}");
        }
    }
}
