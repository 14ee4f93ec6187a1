namespace Glyphora.Client.Features.ChallengeWords;

/// <summary>In every few levels, the hardest word pays coins. This feature replaces the starred lines.</summary>
public sealed class ChallengeWordsFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZChallengeWordsManager>();
        LevelScreen.Add<TZChallengeWordsUI>();
        GameFlow.Current.OnReportingLevel.Add(report => TZChallengeWordsManager.Instance?.AppendLevelData(report));
        Facts.Tell("challenge word", () =>
            TZChallengeWordsManager.Instance?.Word is { } line ? [line.Answer] : Array.Empty<string>());
    }
}
