using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// Goals that players reach by playing, such as finding extra words. A reached goal pays coins and gets a higher
/// target.
/// </summary>
public sealed class GoalsFeature : Feature
{
    public override IReadOnlyList<string> Tips => ["Earn extra rewards by completing Goals!"];

    public override bool IsInProduct => Meta.SupportsChallenges;

    static TZChallengeController Goals => TZChallengeController.Instance!;

    protected override void Register()
    {
        AddManager<TZChallengeController>();
        LevelScreen.Add(LevelEntry.Goals, place => place.Add(new TZChallengeButton(place)));
        AutoPopups.Add(PopupStep.ChallengeTasks, () => TZChallengeController.Instance?.CheckSceneLoading() == true);
        TZTaskController.Add(
            Announced.Goals, "unlock_goals", "Goals",
            () => Goals.FeatureEnabled ? Goals.UnlockLevel : null);
        GameFlow.Current.OnLevelComing.Add(_ => ListenToDailyChallenge());
        Facts.Tell("goal", name => Goals.GetChallenge(Enum.Parse<ChallengeType>(name)).ProgressText);
    }

    static void ListenToDailyChallenge()
    {
        if (TZChallengeController.Instance is { } goals)
            TZDailyChallengeManager.Instance?.OnChallengeRecorded.Add(goals.OnDailyChallengeComplete);
    }
}
