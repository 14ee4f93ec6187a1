using static Glyphora.Client.Features.Goals.ChallengeType;

namespace Glyphora.Client.Features.Goals;

/// <param name="TrackingId">The name under which the analytics count the goal's coins.</param>
/// <param name="CountCollect">Adds one to the number of times that the player has ever reached the goal.</param>
public sealed record PerChallengeInfo(
    string DisplayName, string Image, string TrackingId, Action<PlayerProperties> CountCollect);

/// <summary>The name and the picture of each goal.</summary>
public static class TZChallengeDefinition
{
    public static PerChallengeInfo GetInfoForType(ChallengeType type) => type switch
    {
        ExtraWords => new(Texts.Say("find_extra_words", "Find Extra Words"),
            "basket", "Extra Words", record => record.GoalExtraWords++),
        CollectSecondaryCurrency => new(Texts.Say("collect_golden_apples", "Collect Vududo Vireru"),
            "apple", "Golden Currency Goal", record => record.GoalGoldenCurrency++),
        UseAnyHint => new(Texts.Say("use_hints", "Use Hints"),
            "light-bulb", "Use Hints Goal", record => record.GoalUseHints++),
        ChallengeType.DailyChallenge => new(Texts.Say("complete_daily_challenges", "Complete Daily Challenges"),
            "spiral-calendar", "Daily Challenge Goal", record => record.GoalDailyChallenge++),
        FriendInvite => new(Texts.Say("invite_a_friend", "Invite a Friend"),
            "goals/invite", "Friend Inviter Goal", record => record.GoalFriendInvites++),
        _ => new(Texts.Say("post_to_twitter", "Post to Twitter"),
            "goals/post", "Twitter Post", record => record.GoalTwitterPosts++),
    };
}
