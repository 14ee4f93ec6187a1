using Glyphora.Client.Features.Milestones;
using static Glyphora.Client.Features.Milestones.NewUserMilestonesUiState;

namespace Glyphora.Client.Tests;

sealed class MilestoneSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        With(Intro, stars: 0), With(Goal_Start, 0), With(Goal_Completed, 2), With(Collect_5, 1),
        With(Goal_Completed, 3), With(Congratulations, 5), With(Portrait_Intro, 5), With(Goals_Intro, 5),
    ];

    static Sample With(NewUserMilestonesUiState state, int stars) => Sample.Of<NewUserMilestonesPopup>(popup =>
    {
        var milestones = NewUserMilestonesManager.Instance!;
        (milestones.CompletedGoals, milestones.CurrentGoalIndex) = (stars, Math.Min(stars, 4));
        milestones.CurrentProgress = milestones.CurrentGoal.Target * 2 / 5;
        popup.Setup(state);
    }) with
    { Seconds = 2 };
}
