namespace Glyphora.Client;

// How far the player has come, and which languages the product has.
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

    /// <summary>A streak shines and pays when it is longer than this.</summary>
    public virtual int WordStreakStartCount =>
        GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled ? 1 : 2;

    /// <summary>The last level on which the first-level tutorial may show.</summary>
    public virtual int FTUXLevel => 2;

    public virtual int HintTutorialLevel => App.GetGameEcon().HintTutorialLevel;
    public virtual int PickerHintTutorialLevel => App.GetGameEcon().HintPickerTutorialLevel;
    public virtual int PickerHintUnlockLevel => App.GetGameEcon().HintPickerUnlockLevel;
    public virtual int RewardedVideoPromptUnlockLevel => App.GetGameEcon().RewardedVideoPromptUnlockLevel;

    /// <summary>The index of the style in which a level is drawn, in products with several styles.</summary>
    public virtual int GetHotSwapperIndex => 0;

    public virtual IReadOnlyList<string> GetSupportedLanguageNames() => ["en"];

    public string GetCurrentLanguage() =>
        SupportsLocalization && Localization.Instance.CurrentLanguage is { Length: > 0 } language ? language : "en";

    /// <summary>Stores chapters of levels that the server has sent.</summary>
    public virtual void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? language) =>
        Log.Warning("Trying to save levels from chapter for current game but not behavior has been specified for " +
            "this game");

    public virtual void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        Log.Error($"No behavior set for SaveAllLevelsForCurrentGame in {App.Game}");
}
