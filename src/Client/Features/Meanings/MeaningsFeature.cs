namespace Glyphora.Client.Features.Meanings;

/// <summary>
/// Shows what words mean. Found words are explained by a tap and in the dictionary, missing ones by a hint.
/// </summary>
public sealed class MeaningsFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZDictionaryManager>();
        LevelScreen.Add<RevealDefinitionUiController>();
        LevelScreen.Add(LevelEntry.DefinitionHint, RevealDefinitionUiController.BuildButton);
        LevelScreen.Add(LevelEntry.Dictionary, place => place.Add(
            new UnlockableUIDictionary { ButtonToLock = place.Add(new RoundButton { Picture = "open-book" }) }));

        GameFlow.Current.OnLevelComing.Add(board => board.OnValidWordSubmitted.Add(TZDefinitionManager.TellOfTapping));
        GameFlow.Current.OnReportingLevel.Add(Report);
        Facts.Tell("meaning", () => Stage.Current.Scenes.Find<MeaningView>()?.Status);
    }

    static void Report(Dictionary<string, object?> report)
    {
        if (RevealDefinitionUiController.IsActive)
            report["Definition Hint Used"] = RevealDefinitionUiController.HintsUsedInLevel;
    }
}
