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

    /// <summary>When the goal was last reached. The days in which a goal is open or closed count from then.</summary>
    public DateTime LastCompletedAt { get; set; }

    /// <summary>The coins that a reached goal waits to pay. Null while it isn't reached.</summary>
    public int? Reward { get; set; }

    public bool IsComplete => Progress >= Target;

    public float Percent => (float)Math.Clamp(Progress / Target, 0, 1);

    public string ProgressText => $"{Progress:0}/{Target:0}";

    /// <returns>Null if the element isn't a valid goal.</returns>
    public static ChallengeTask? Deserialize(object? element)
    {
        var stored = new JsonDictionary(element as Dictionary<string, object?>);
        var subject = (ChallengeType)stored.GetInt("id", -1);
        var progress = stored.GetDecimal("pr", -1);
        var target = stored.GetDecimal("t", -1);
        return !Enum.IsDefined(subject) || progress < 0 || target < 0 ? null : new(subject)
        {
            Progress = progress,
            Target = target,
            LastCompletedAt = VLMDateTime.Parse(stored.GetString("lc"), default(DateTime)),
            Reward = stored.GetInt("rew", -1) is >= 0 and var reward ? reward : null,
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
        if (Reward != null)
            stored["rew"] = Reward;
        return stored;
    }

    /// <summary>
    /// Raises the target, and keeps the progress that is left over. If that is enough for the next targets too, they
    /// are skipped without a reward.
    /// </summary>
    public void Complete(int increment, int max)
    {
        while (IsComplete)
        {
            Progress = Target == max ? Progress % Target : Progress - Target;
            Target = Math.Min(Target + increment, max);
        }

        Reward = null;
    }
}
