using Glyphora.Client.Features.Store;
using Glyphora.Minigames.WordQuiz;

namespace Glyphora.Minigames.WordChain;

/// <summary>
/// Three words such as SUN, FLOWER and POT. The answer is the one in the middle, which goes with both others.
/// </summary>
public sealed record WordChainLevel(string Word1, string Answer, string Word2) : IQuizLevel
{
    public int KeyboardLetterNum { get; set; }

    public static List<WordChainLevel> Parse(string wordData) =>
        [.. WordQuizLevel.Rows(wordData).Select(row =>
            new WordChainLevel(row[0].ToUpperInvariant(), row[1].ToUpperInvariant(), row[2].ToUpperInvariant()))];
}

/// <summary>A game that shows two words, and the player spells the one that links them.</summary>
public sealed class WordChainManager : SpellingQuiz<WordChainLevel>
{
    WordChainUIController wordChainUIController = null!;

    protected override TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.MG_WordChain_Hint_OOC;

    protected override string Lesson =>
        Texts.Say("word_chain_lesson", "Spell the missing link, as in SUN + FLOWER, FLOWER + POT.");

    protected override bool IsPlain => true;

    protected override IReadOnlyList<WordChainLevel> ReadLevels() =>
        WordChainLevel.Parse(MinigameFiles.Read("WordChain", "word_data"));

    protected override void Furnish(SceneObject paper) => wordChainUIController = new(paper);

    protected override void Show(WordChainLevel level) => wordChainUIController.Show(level, Host.CurrentPlayerLevel);

    protected override void OnVerdict(bool isRight)
    {
        if (isRight)
            wordChainUIController.Join(CurrentLevel.Answer);
    }

    protected override void Reveal()
    {
        base.Reveal();
        wordChainUIController.Join(CurrentLevel.Answer);
    }
}
