using Glyphora.Client.Features.ChallengeWords;

namespace Glyphora.Client.Tests;

sealed class ChallengeWordSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples => [Sample.Of<TZChallengeWordsFTUXPopup>() with { Before = LayCoins }];

    static void LayCoins()
    {
        var (words, board) = (TZChallengeWordsManager.Instance!, WordRegion.Instance!);
        words.OnSettings(new(new() { ["ul"] = App.Player.Level }));
        board.GameLevel!.ChallengeWord = "ITEM";
        board.OnLevelLoaded.Raise(board.GameLevel);
        Stage.Current.Scenes.Find<TZChallengeWordsUI>()!.PlaceTiles(board.GameLevel);
    }
}
