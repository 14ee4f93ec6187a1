namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>
/// Sells a multiplier for golden currency, step by step. It raises what word streaks earn in all later levels.
/// </summary>
public sealed class GoldenMultiplierFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsGoldenMultiplierManager;

    protected override void Register()
    {
        LevelScreen.Add(LevelEntry.Multiplier, GoldenApplesMultiplierStatView.Build);
        GameFlow.Current.OnLevelComing.Add(board =>
            board.OnLevelLoaded.Add(_ => GoldenMultiplierManager.Available?.OnLevelLoaded()));
        GameFlow.Current.OnLevelCounted.Add(level => Stage.One<GoldenMultiplierManager>().OnLevelComplete(level));
        Facts.Tell("multiplier", () => GoldenMultiplierManager.Available?.GetCurrentGoldenMultiplier ?? 0);
    }
}
