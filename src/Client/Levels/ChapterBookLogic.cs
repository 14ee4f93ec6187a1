namespace Glyphora.Client;

/// <summary>
/// Tells in which chapter and book a level is. Levels form chapters, and chapters form books, whose sizes depend on how
/// the product makes its levels. A level below 1 means the player's current one.
/// </summary>
public static class ChapterBookLogic
{
    // The number of levels in each chapter, book by book. Later books are like the last one.
    static readonly int[][] GrowingBooks = [[4, 4, 4, 8], [12, 16, 16, 16], [16, 16, 16, 16]];
    static readonly int[][] EarlyBooks =
        [[5, 5, 5], [5, 5, 10], [5, 5, 10, 10], [5, 5, 10, 10, 10], [10, 10, 10, 10, 10]];

    /// <summary>The size of the chapters after the early books, which the server may change.</summary>
    public static int LevelsPerChapter
    {
        get => Later.Chapters[0];
        set => Later.Shape(ChaptersPerBook, value);
    }

    public static int ChaptersPerBook
    {
        get => Later.Chapters.Length;
        set => Later.Shape(value, LevelsPerChapter);
    }

    sealed class LaterBooks
    {
        public int[] Chapters = [10, 10, 10, 10, 10];

        public void Shape(int chapters, int levels) =>
            Chapters = [.. Enumerable.Repeat(Math.Max(1, levels), Math.Max(1, chapters))];
    }

    readonly record struct Place(int Book, int Chapter, int CumulativeChapter, int LevelWithinChapter);

    static LaterBooks Later => Stage.One<LaterBooks>();

    /// <summary>The first of the books that all have the same size.</summary>
    static int FirstOfTheAlike => LevelContext.Current.UseNewLevelGen ? GrowingBooks.Length : EarlyBooks.Length + 1;

    public static int GetCurrentBook(int level = 0) => Find(level).Book;

    /// <summary>The chapter within its book.</summary>
    public static int GetCurrentChapter(int level = 0) => Find(level).Chapter;

    /// <summary>The chapter counted from the start of the game.</summary>
    public static int GetCurrentCumulativeChapter(int level = 0) => Find(level).CumulativeChapter;

    /// <summary>The level's position within its chapter, from 1.</summary>
    public static int GetLevelWithinChapter(int level = 0) => Find(level).LevelWithinChapter;

    public static int GetFirstLevelOfBook(int level = 0) =>
        GetCumulativeLevelFromBookAndChapter(GetCurrentBook(level), chapter: 1, indexWithinChapter: 0);

    public static int GetFirstLevelOfSecondBook() =>
        GetCumulativeLevelFromBookAndChapter(book: 2, chapter: 1, indexWithinChapter: 0);

    public static int GetFirstLevelOfChapter(int level = 0) => OrPlayers(level) - GetLevelWithinChapter(level) + 1;

    public static int GetLastLevelOfChapter(int level = 0) =>
        GetFirstLevelOfChapter(level) + GetLevelsPerChapter(level) - 1;

    public static int GetLevelsPerChapter(int level = 0)
    {
        var place = Find(level);
        return GetLevelsPerChapter(place.Book, place.Chapter);
    }

    /// <summary>How many levels a chapter of a book has; 0 when the book has no such chapter.</summary>
    public static int GetLevelsPerChapter(int book, int chapter) => Chapters(book).ElementAtOrDefault(chapter - 1);

    public static int GetChaptersPerBook(int level = 0) => GetChaptersFromBook(GetCurrentBook(level));
    public static int GetChaptersFromBook(int book) => Chapters(book).Length;

    public static int GetCumulativeLevelFromBookAndChapter(int book, int chapter, int indexWithinChapter)
    {
        var unlike = Math.Min(book, FirstOfTheAlike) - 1;
        var earlierBooks = Enumerable.Range(1, unlike).Sum(earlier => Chapters(earlier).Sum()) +
            (book - 1 - unlike) * Chapters(book).Sum();
        return earlierBooks + Chapters(book).Take(chapter - 1).Sum() + 1 + indexWithinChapter;
    }

    // These methods are called after a level has ended, with the player's new level. If that is the first one of a
    // chapter, the chapter before it is complete.
    public static bool ShowChapterComplete(int level = 0) => GetLevelWithinChapter(level) == 1;
    public static bool ShowBookComplete(int level = 0) => OrPlayers(level) == GetFirstLevelOfBook(level);
    public static bool ShowBookIntro(int level = 0) => OrPlayers(level) == GetFirstLevelOfBook(level) + 1;

    static int OrPlayers(int level) => level < 1 ? LevelContext.Current.PlayerLevel : level;

    static Place Find(int level)
    {
        var left = OrPlayers(level);
        var passed = 0;
        for (var book = 1; ; book++)
        {
            var chapters = Chapters(book);
            if (book == FirstOfTheAlike)
            {
                var whole = (left - 1) / chapters.Sum();
                book += whole;
                passed += whole * chapters.Length;
                left -= whole * chapters.Sum();
            }

            for (var chapter = 0; chapter < chapters.Length; chapter++, passed++)
            {
                if (left <= chapters[chapter])
                    return new Place(book, chapter + 1, passed + 1, left);
                left -= chapters[chapter];
            }
        }
    }

    static int[] Chapters(int book)
    {
        if (book < 1)
            return [];
        if (LevelContext.Current.UseNewLevelGen)
            return GrowingBooks[Math.Min(book, GrowingBooks.Length) - 1];
        return book <= EarlyBooks.Length ? EarlyBooks[book - 1] : Later.Chapters;
    }
}
