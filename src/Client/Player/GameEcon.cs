namespace Glyphora.Client;

/// <summary>The numbers that the game is tuned with.</summary>
public sealed class GameEcon
{
    int levelCurveSwitch = -1;

    public decimal HintCost { get; set; } = 100;

    public decimal HintMEGACost { get; set; } = 300;

    public int InitialPlayerGems { get; set; } = 14;
    public int CategoryCompletionGoal { get; set; } = 2;
    public int CategoryCompletionGoalMax { get; set; } = 10;

    public int LevelCurveSwitch
    {
        get => Math.Max(1, levelCurveSwitch);
        set => levelCurveSwitch = value;
    }

    /// <summary>How many answers a level keeps, and how many percent of them it loses at least.</summary>
    public int RemLevelWordMax { get; set; } = 24;
    public int RemWordRemovalPercentage { get; set; } = 20;

    public int CategoryMaxRequiredWords { get; set; } = 15;

    public bool LevelSkipEnabled { get; set; }

    public int DifficultySettingPromptLevel { get; set; } = 105;

    // Levels that ask for words beyond the board
    public int ExtraReqBeginningChapter { get; set; } = 10;
    public int ExtraReqQuantityPerLevel { get; set; } = 1;
    public int ExtraReqPostPurchaseMin { get; set; } = 2;
    public int ExtraReqPostPurchaseMax { get; set; } = 6;

    public void ReadFromKnobs()
    {
    }
}
