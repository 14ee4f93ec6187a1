namespace Glyphora.Client;

// How far the player is, and what the product speaks.
public partial class MetaGameBehavior
{
    public virtual int PlayerLevel
    {
        get => App.Player.Level;
        set => App.Player.Level = value;
    }

    public virtual int PlayerLevelHighest => App.Player.Level;

    public virtual int PlayerStructureLevel => App.Player.Level;
    public virtual int HighestAvailableUniqueStructureLevel => 999999;

    /// <summary>Streaks shine and pay when they are longer than this.</summary>
    public virtual int WordStreakStartCount =>
        GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled ? 1 : 2;

    /// <summary>The last level on which the first-level tutorial may show.</summary>
    public virtual int FTUXLevel => 2;

    public virtual int HintTutorialLevel => App.GetGameEcon().HintTutorialLevel;
    public virtual int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevel;
    public virtual int PickerHintUnlockLevel => App.GetGameEcon().HintPickerUnlockLevel;
    public virtual int RewardedVideoPromptUnlockLevel => App.GetGameEcon().RewardedVideoPromptUnlockLevel;

    /// <summary>The style that a level wears, where there are styles.</summary>
    public virtual int GetHotSwapperIndex => 0;

    public virtual IReadOnlyList<string> GetSupportedLanguageNames() => ["en"];

    public string GetCurrentLanguage() =>
        SupportsLocalization && Localization.Instance.CurrentLanguage is { Length: > 0 } language ? language : "en";

    /// <summary>Chapters of levels that the server has sent.</summary>
    public virtual void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) =>
        Log.Warning("Trying to save levels from chapter for current game but not behavior has been specified for " +
            "this game");

    public virtual void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        Log.Error($"No behavior set for SaveAllLevelsForCurrentGame in {App.Game}");
}
