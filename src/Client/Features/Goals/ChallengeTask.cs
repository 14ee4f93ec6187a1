using System.Globalization;

namespace Glyphora.Client.Features.Goals;

public enum ChallengeType
{
    ExtraWords, CollectSecondaryCurrency, UseAnyHint, DailyChallenge, FriendInvite, TwitterPost,
}

/// <summary>One goal, and how far the player has come with it.</summary>
public sealed class ChallengeTask(ChallengeType subject)
{
    public ChallengeType Subject => subject;

    public decimal Progress { get; set; }

    public decimal Target { get; set => field = Math.Max(value, 1); } = 1;

    /// <summary>Where the window of a goal that comes and goes begins.</summary>
    public DateTime LastCompletedAt { get; set; }

    public bool IsComplete => Progress >= Target;

    public float Percent => (float)Math.Clamp(Progress / Target, 0, 1);

    public string ProgressText => $"{Progress:0}/{Target:0}";

    /// <returns>Null for what is no goal.</returns>
    public static ChallengeTask? Deserialize(object? element)
    {
        var stored = new JsonDictionary(element as Dictionary<string, object?>);
        var subject = (ChallengeType)stored.GetInt("id", -1);
        var (progress, target) = (stored.GetDecimal("pr", -1), stored.GetDecimal("t", -1));
        return !Enum.IsDefined(subject) || progress < 0 || target < 0 ? null : new(subject)
        {
            Progress = progress,
            Target = target,
            LastCompletedAt = VLMDateTime.Parse(stored.GetString("lc"), default(DateTime)),
        };
    }

    public Dictionary<string, object?> Serialize()
    {
        var stored = new Dictionary<string, object?>
        {
            ["id"] = (int)Subject,
            ["pr"] = Progress.ToString(CultureInfo.InvariantCulture),
            ["t"] = Target.ToString(CultureInfo.InvariantCulture),
        };
        if (LastCompletedAt != default)
            stored["lc"] = VLMDateTime.SerializeInvariant(LastCompletedAt);
        return stored;
    }

    /// <summary>What is left over counts for the next target. Those that it covers are used up unpaid.</summary>
    public void Complete(int increment, int max)
    {
        while (IsComplete)
        {
            Progress = Target == max ? Progress % Target : Progress - Target;
            Target = Math.Min(Target + increment, max);
        }
    }
}
