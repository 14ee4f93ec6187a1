namespace Glyphora.Client.Features.GoldenMultiplier;

/// <summary>Golden currency buys a multiplier, step by step, for what the streaks of every later level bring.</summary>
public sealed class GoldenMultiplierFeature : Feature
{
    public override string Tip => "Raise your Golden Multiplier, and every streak brings more!";

    public override bool IsInProduct => Meta.SupportsGoldenMultiplierManager;

    protected override void Register()
    {
        LevelScreen.Add(LevelEntry.Multiplier, GoldenApplesMultiplierStatView.Build);
        GameFlow.Current.OnLevelComing.Add(board =>
            board.OnLevelLoaded.Add(_ => GoldenMultiplierManager.Available?.OnLevelLoaded()));
        GameFlow.Current.OnLevelComplete.Add(level => GoldenMultiplierManager.Available?.OnLevelComplete(level));
        Facts.Tell("multiplier", () => GoldenMultiplierManager.Available?.GetCurrentGoldenMultiplier ?? 0);
    }
}
