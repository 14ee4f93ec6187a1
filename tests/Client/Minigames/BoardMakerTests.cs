/*
 * Checks that the word boards generated for fill, bubbles and balloons can be solved, and pins the
 * geometry and limits behind them. MadeBoards supplies the makers for a broad sweep over languages
 * and levels, while the other tests build small boards by hand. They follow letters through
 * placing, turning and popping, because a wrong position could leave a word that can't be traced.
 */
using Glyphora.Minigames.Bubbles;
using Glyphora.Minigames.WordBalloon;
using Glyphora.Minigames.WordFill;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>The boards that fill, bubbles and balloons make while they are played.</summary>
public sealed class BoardMakerTests : GameFixture
{
    public static TheoryData<string> Languages => ["en", "es", "fr", "de"];

    [Theory]
    [MemberData(nameof(Languages))]
    public void Every_board_can_be_solved(string language)
    {
        // The language has to be set before the boards are made, as they take their words from it.
        Localization.Instance.CurrentLanguage = language;
        foreach (var (_, make) in MadeBoards.All())
        {
            // Every seventh level from 0 to 693 gives a hundred boards for each maker and
            // language. The first call makes the board, the second checks it.
            for (var level = 0; level < 700; level += 7)
                Assert.True(make(level)());
        }
    }

    /// <summary>
    /// Words are split by '|' and their fragments by '-'. In "PE-A|PEA-R" the whole PEA may go
    /// first, yet PE, A and R still make PEAR.
    /// </summary>
    [Theory]
    [InlineData("PEA|PE-AR", true)]
    [InlineData("PEA|PE-A-R", true)] // the three fragments make PEA, and PEA with the R makes PEAR
    [InlineData("PE-A|PEA-R", true)]
    [InlineData("TE-A|TE-AM|MA-N", true)]
    [InlineData("TEA|TE-AK|BO-A", false)] // TE and the A of BOA make TEA, and nothing is left for TEAK
    [InlineData("BAT-H|TU-B|BAT-HTU-B", false)] // the long word takes the fragments of the two short ones
    public void Bubbles_are_fair_only_if_no_word_strands_another(string words, bool isFair) =>
        Assert.Equal(isFair, new WordBubblesLevel("", words.Split('|').Select(word => word.Split('-'))).IsFair);

    [Fact]
    public void A_shape_is_laid_with_its_first_letter_on_the_first_empty_cell_and_turns_with_the_board()
    {
        var level = new WordFillLevel(6);
        // The second shape has its first letter in its right-hand column. That letter lands on
        // cell 2, the first one empty, and the others fill cells 4 and 5, giving AAB over ABB.
        foreach (var (text, word) in new[] { ("3a|12.3-", "AAA"), ("3b|-1.32", "BBB") })
            level.AddShape(new WFLShapeDef(text).GenerateShape(word), word);
        Assert.Equal("AABABB", string.Concat(level.Grid.Select(cell => cell!.Letter)));

        level.Transform('r');
        // The turned board happens to read the same in a row, AA over BA over BB, so only its size
        // and the path prove that it turned.
        Assert.Equal("AABABB", string.Concat(level.Grid.Select(cell => cell!.Letter)));
        Assert.Equal((2, 3), (level.Width, level.Height));
        Assert.Equal([2, 4, 5], level.PathOf("BBB").Order());
    }

    [Fact]
    public void Balloons_rise_into_a_gap_and_a_stroke_reads_forwards_either_way()
    {
        var grid = new WordBalloonGrid(WordBalloonDataManager.GetFTUXLevelData());
        // The stroke runs from D to R but is read from R. GREEN's G still sits inside RED, which
        // is why GREEN has to go first.
        Assert.Equal("RGED", WordBalloonGrid.Spell(grid.Between(new("RED", 2), new("RED", 0))!));
        Assert.Null(grid.Between(new("ORANGE", 0), new("GREEN", 2)));
        foreach (var word in new[] { "GREEN", "RED", "ORANGE" })
        {
            var line = grid.GetSolvableSlotSequence()!;
            Assert.Equal(word, WordBalloonGrid.Spell(line));
            Assert.True(grid.Pop(line));
            // A line already popped must be refused, or balloons that moved into its place could
            // be lost.
            Assert.False(grid.Pop(line));
        }

        Assert.Empty(grid.Columns);
    }

    /// <summary>
    /// The rows sit on both sides of the first and last steps tested: levels 5 and 6, then 425 and
    /// 426.
    /// </summary>
    [Theory]
    [InlineData(5, 3)]
    [InlineData(6, 4)]
    [InlineData(425, 11)]
    [InlineData(426, 12)]
    public void Higher_levels_have_more_balloons(int level, int words) =>
        Assert.Equal(words, WordBalloonDataManager.GetAmountOfWords(level));

    /// <summary>
    /// A word too long to place gives null, so callers must check the result.
    /// </summary>
    [Fact]
    public void A_word_without_a_place_gives_no_grid() =>
        Assert.Null(WordBalloonGridGenerator.Generate("", ["TWELVELETTER"]));
}
