using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.ChapterBookLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>One chapter on the bar of its book.</summary>
/// <param name="Progress">How much of the chapter is finished, from 0 to 1.</param>
public sealed record ChapterBookProgressElement(int Chapter, float Progress, bool IsLast, bool IsCurrent)
{
    /// <summary>
    /// Whether a coin stands at the end of the chapter. At the end of the last one stands the book instead.
    /// </summary>
    public bool HasCoin => !IsLast && (Progress < 1 || IsCurrent);

    /// <summary>Whether the coin glows, because the chapter was just finished.</summary>
    public bool CoinGlows => !IsLast && IsCurrent && Progress >= 1;
}

/// <summary>
/// A bar with the chapters of the book to which the last level belongs, and a coin at the end of each.
/// </summary>
public sealed class ChapterBookProgressBar : Painting
{
    public ChapterBookProgressBar() => Margin = 40;

    public IReadOnlyList<ChapterBookProgressElement> Elements { get; private set => Change(ref field, value); } = [];

    /// <param name="playerLevel">The level that comes next; -1 for the player's own.</param>
    /// <param name="showIncomplete">Whether to show the current chapter as if none of it were finished.</param>
    public void Setup(int playerLevel, bool showIncomplete)
    {
        var next = playerLevel == -1 ? App.Player.Level : playerLevel;
        var finished = Math.Max(next - 1, 1);
        var chapters = GetChaptersPerBook(finished);
        var current = GetCurrentChapter(finished);
        var part =
            showIncomplete ? 0 : (float)(next - GetFirstLevelOfChapter(finished)) / GetLevelsPerChapter(finished);
        Elements =
        [
            .. Enumerable.Range(1, chapters).Select(chapter => new ChapterBookProgressElement(
                chapter, chapter < current ? 1 : chapter == current ? part : 0,
                IsLast: chapter == chapters, IsCurrent: chapter == current)),
        ];
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Elements.Count == 0)
            return;

        var fill = Elements.Average(element => element.Progress);
        Painters.ProgressBar.Paint(canvas, look, box, fill, look.Skin.Price, Elements.Count);
        foreach (var element in Elements)
        {
            var middle = At(element.Chapter - 0.5f);
            var end = At(element.Chapter);
            if (element.Progress >= 1)
                LineIcon.Check.Paint(canvas, middle, 44, look.Skin.Primary.Lip);
            else
                look.Letters.Write(
                    canvas, TheLibraryBookProgressElement.Numeral(element.Chapter), middle, new(32, look.Skin.Ink));

            if (element.CoinGlows)
                Backdrop.Halo(canvas, look, end, 62);
            if (element.HasCoin)
                look.Pictures.Show(canvas, "coin", end, element.CoinGlows ? 68 : 54);
        }

        SKPoint At(float chapters) => box.At(chapters / Elements.Count, 0.5f);
    }
}
