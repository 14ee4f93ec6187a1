/*
 * Registers the spelling quiz with the app: its manager, its scene, its lobby entry and the facts
 * that can be asked about it. The callbacks look the manager up each time they run, and the null
 * checks cover the time when there is none.
 */
namespace Glyphora.Client.Features.SpellingBee;

/// <summary>Every few levels, a bee shows pictures and asks for the right spelling of their words.</summary>
public sealed class SpellingBeeFeature : Feature
{
    public override bool IsInProduct => Product.Current.IsLikeGlyphora;

    static CorrectSpellingManager? Bee => CorrectSpellingManager.Instance;

    protected override void Register()
    {
        AddManager<CorrectSpellingManager>();
        AddScene(TZCorrectSpellingScene.Name, TZCorrectSpellingScene.Build);
        Lobby.Add(LobbyEntry.SpellingBee, CorrectSpellingPlayButton.AddSign);
        GameFlow.Current.OnLevelCounted.Add(_ =>
        {
            if (Bee is { Available: true } bee)
                bee.FireTrack("Available");
        });

        Facts.Tell("bee level", () => Bee?.NextPlayGameLevel);
        Facts.Tell("bees", () => Bee?.CurrentMiniGameLevel);
        Facts.Tell("spelling", () => Bee?.CurrentLevelData.CurrentQuestion?.CorrectAnswer);
        // The comparison runs from left to right: whether the text is the right answer must equal
        // whether "right" was asked for. Any other word therefore gives the place of a wrong
        // answer.
        Facts.Show("spell", how => Stage.Current.Scenes.FindAll<CorrectSpellingAnswerItem>()
            .Where(item => item.Text == Bee?.CurrentLevelData.CurrentQuestion?.CorrectAnswer == (how == "right"))
            .Take(1).Select(item => item.Object.ToWorld.Translation));
    }
}
