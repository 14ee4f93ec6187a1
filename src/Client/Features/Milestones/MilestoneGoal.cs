using static Glyphora.Client.Features.Milestones.MilestoneGoalType;

namespace Glyphora.Client.Features.Milestones;

public enum MilestoneGoalType { None, CompleteLevel, CollectGolden, ReachLevel }

/// <param name="StartText">What the guide says first. {0} stands for the description.</param>
/// <param name="CompleteText">
/// What the guide says when the milestone is reached. Null if the next milestone's first text is enough.
/// </param>
public sealed record MilestoneGoal(MilestoneGoalType Type, int Target, string StartText, string? CompleteText = null)
{
    /// <summary>All milestones in their order, in the player's language.</summary>
    public static MilestoneGoal[] Chain =>
    [
        new(CompleteLevel, 5, Texts.Say("milestones_goal1_start", "Let's get started. {0} to earn a star!"),
            Texts.Say("milestones_goal1_complete", "Great! You've earned a star!")),
        new(CollectGolden, 500, Texts.Say("milestones_goal2_start", "Now {0} to earn another star!"), Texts.Say(
            "milestones_goal2_complete", "You're doing great! You've earned another star! 3 more stars to go!")),
        new(CompleteLevel, 10, Texts.Say("milestones_goal3", "{0} to earn your third star, then you're almost there!")),
        new(CollectGolden, 1500, Texts.Say("milestones_goal4", "Yay, another star! {0} to earn your fourth star.")),
        new(ReachLevel, 75, Texts.Say("milestones_goal5", "Wow! One more to go! {0} and the special gift is yours!")),
    ];

    public string Description => string.Format(Type switch
    {
        CompleteLevel => Texts.Say("milestones_complete_levels", "Complete {0} levels"),
        CollectGolden => Texts.Say("milestones_collect_golden", "Collect {0} #currency"),
        _ => Texts.Say("milestones_reach_level", "Reach level {0}"),
    }, Target);

    /// <summary>
    /// The progress towards the target. For golden currency, this is all that the player has, not what they have gained
    /// since.
    /// </summary>
    /// <param name="levels">The levels that were completed for this milestone.</param>
    public int ProgressWith(int levels) => Type switch
    {
        CollectGolden => App.Player.Stars,
        ReachLevel => App.Player.Level,
        _ => levels,
    };
}
