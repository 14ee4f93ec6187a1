/*
 * Runs the shared level code for the sibling products, each with its own shipped files, chosen by
 * giving the fixture a product. The tests check the start of each curve, the crossword grids and
 * the promise that challenging mode serves challenging levels only. For the grids, CrosswordLayout
 * places the words, and Runs reads the finished grid back like a player would, so that the two can
 * be compared.
 */
using Glyphora.Client.Features.WordHunt;

namespace Glyphora.Client.Tests;

/// <summary>The siblings' levels, made of the game's real words.</summary>
public sealed class SiblingLevelTests
{
    [Theory]
    [InlineData(GameNames.Pellicot, "MY|GYM")]
    [InlineData(GameNames.Ushermoor, "BE|BED")]
    [InlineData(GameNames.Orrinsby, "BE|BED")]
    [InlineData(GameNames.Thistlewane, "ACT|CAT")]
    [InlineData(GameNames.Embergast, "AT|CAT")]
    public void Each_begins_with_its_own_word_which_never_comes_again(GameNames product, string answers)
    {
        using var game = new WordFixture(LevelFiles.Shipped.Of(product)) { Product = product, Bucket = "C" };
        var curve = KLVDataParser.Instance.CurrentLevelCurveGameLevels!;
        Assert.Equal(answers, curve[0].Answers);
        // Sorted letters are compared, so an anagram of the first word would count as a second
        // match. The one allowed match is the first level itself.
        Assert.Single(curve, level => level.Word.Order().SequenceEqual(curve[0].Word.Order()));
        Assert.True(KLVDataParser.Instance.LevelWords.Contains("OCEAN"));
    }

    [Theory]
    [InlineData(GameNames.Pellicot)]
    [InlineData(GameNames.Ushermoor)]
    public void Every_crossword_has_a_place_for_each_letter_and_no_false_neighbours(GameNames product)
    {
        using var game = new WordFixture(LevelFiles.Shipped.Of(product)) { Product = product };
        // The fixture's own PlayerLevel is the counter, so each round moves the game on as well.
        for (game.PlayerLevel = 1; game.PlayerLevel <= 2000; game.PlayerLevel++)
        {
            var level = KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: false);
            var layout = CrosswordLayout.Read(level);
            Assert.True(layout != null, $"Level {game.PlayerLevel} has no layout: {level}");
            // Both sides are sorted lists, so a word that can't be read, and a run that is not one
            // of the words, both make them differ.
            Assert.Equal(layout.Words.Select(word => word.Word).Order(), Runs(layout).Order());
            // Here the level is served just as the curve has it; GetGameLevel counts from 0, hence
            // the minus one.
            if (product == GameNames.Ushermoor)
                Assert.Equal(KLVChapterManager.Instance.GetGameLevel(game.PlayerLevel - 1)!.Answers, level.Answers);
        }
    }

    [Theory]
    [InlineData(GameNames.Glyphora)]
    [InlineData(GameNames.Pellicot)]
    [InlineData(GameNames.Ushermoor)]
    public void Who_plays_challenging_levels_gets_no_ordinary_one_even_on_a_hunt(GameNames product)
    {
        using var game = new WordFixture(LevelFiles.Shipped.Of(product)) { Product = product, PlayerLevel = 105 };
        DifficultySettingManager.Instance.UpdateSetting(DifficultyMode.Challenging);
        for (game.PlayerLevel = 106; game.PlayerLevel <= 165; game.PlayerLevel++)
        {
            var level = KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: false);
            Assert.True(level.IsChallengingLevel, $"Level {game.PlayerLevel} is ordinary: {level}");
            // A hunt may fail to find a board and give null, but a board that it does build must
            // be challenging too.
            if (game.PlayerLevel % 10 == 0)
                Assert.True(Hunt.BuildLevel(["OCEAN", "SUN"], level) is null or { IsChallengingLevel: true });
        }
    }

    /// <summary>All that can be read on the grid, across and down.</summary>
    static IEnumerable<string> Runs(CrosswordLayout layout)
    {
        var letters = new Dictionary<(int, int), char>();
        foreach (var word in layout.Words)
        {
            foreach (var (i, letter) in word.Word.Index())
                letters[word.PlaceOf(i)] = letter;
        }

        // The longer side serves for both directions; places outside the grid simply read as
        // blanks.
        var side = Enumerable.Range(0, Math.Max(layout.Width, layout.Height)).ToList();
        // Blanks part the runs. A line such as "CAT  O" gives CAT and O, and the O is dropped,
        // being a letter of a word that runs the other way.
        return side.SelectMany(line => new[] { Read(at => (at, line)), Read(at => (line, at)) })
            .SelectMany(line => line.Split(' ')).Where(run => run.Length > 1);

        string Read(Func<int, (int, int)> place) =>
            string.Concat(side.Select(at => letters.GetValueOrDefault(place(at), ' ')));
    }
}
