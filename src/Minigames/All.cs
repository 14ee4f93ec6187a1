/*
 * Lists the features of the fair in a fixed order, the fair's own first, then a booth for each
 * game, which pairs the game's controlling type with a string name.
 */
namespace Glyphora.Minigames;

/// <summary>
/// Each read of the property builds a new set of objects, so a caller that needs the same instances
/// again must keep the result. The names can differ from the namespaces: SnackBlock goes with
/// "SnakeBlock", Bubbles with "WordBubbles".
/// </summary>
public static class All
{
    /// <summary>The feature of the fair itself, and one for each of its games.</summary>
    public static IEnumerable<Feature> Features =>
    [
        new FairFeature(),
        new Booth<WordQuiz.WordQuizManager>("WordQuiz"),
        new Booth<WordChain.WordChainManager>("WordChain"),
        new Booth<WordJumble.WordJumbleGameplayController>("WordJumble"),
        new Booth<WordLadder.WordLadderController>("WordLadder"),
        new Booth<ImageQuiz.ImageQuizMinigameManager>("ImageQuiz"),
        new Booth<Just2Emojis.Just2EmojisManager>("Just2Emojis"),
        new Booth<EmojiMatch.EmojiMatchController>("EmojiMatch"),
        new Booth<WordMemory.WordMemoryManager>("WordMemory"),
        new Booth<WordFill.WordFillManager>("WordFill"),
        new Booth<Bubbles.WordBubblesController>("WordBubbles"),
        new Booth<WordBalloon.WordBalloonManager>("WordBalloons"),
        new Booth<Whack.WhackGameManager>("Whack"),
        new Booth<TwistyArrow.TwistyGameManager>("TwistyArrow"),
        new Booth<SnackBlock.SnakeBlockManager>("SnakeBlock"),
        new Booth<Snake.SnakeGameManager>("Snake"),
        new Booth<WordDrop.WordDropManager>("WordDrop"),
    ];
}
