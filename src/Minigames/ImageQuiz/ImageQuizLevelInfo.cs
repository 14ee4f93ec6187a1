using SkiaSharp;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>A level whose picture has arrived.</summary>
/// <param name="Word">The answer, in capitals.</param>
public sealed record ImageQuizLevelInfo(string Word, int NumberOfLetterButtons, SKImage ImageTexture)
{
    static readonly int[] Weights =
    [
        220, 40, 75, 114, 343, 60, 54, 164, 188, 4, 20, 108, 65,
        182, 202, 52, 2, 161, 171, 244, 74, 26, 63, 4, 53, 2,
    ];

    /// <summary>The letters from A to Z, each repeated as often as it is common.</summary>
    static readonly string LetterFrequency =
        string.Concat(Weights.Select((weight, i) => new string((char)('A' + i), weight)));

    /// <summary>The word's letters, then others until every button has one.</summary>
    public string LetterPool => field ??= Word + string.Concat(
        Stage.Current.Dice.GetItems(LetterFrequency.AsSpan(), Math.Max(NumberOfLetterButtons - Word.Length, 0)));

    public override string ToString() =>
        $"word:{Word}, numOfLetterButtons: {NumberOfLetterButtons}, | letterPool:{LetterPool}";
}
