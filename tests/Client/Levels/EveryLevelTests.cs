/*
 * Asks for one level after another from the shipped word files and checks each board against what
 * a player relies on: enough answers, all of them spellable, and no level word back too soon. A
 * WordFixture sets up the game for one language and bucket. The tests walk through the levels by
 * setting its PlayerLevel before each request, because KLVChapterManager serves the level for that
 * number. A second test looks at board sizes only, over three stretches of 200 English levels.
 */
namespace Glyphora.Client.Tests;

/// <summary>
/// Plays on and on with the game's real words. By itself each player gets the first few hundred levels; set
/// GLYPHORA_LEVELS to 12000 to go the whole way.
/// </summary>
public sealed class EveryLevelTests
{
    /// <summary>
    /// A variable that is unset or not a number gives 300, since TryParse returns false for null
    /// too.
    /// </summary>
    static readonly int LastLevel =
        int.TryParse(Environment.GetEnvironmentVariable("GLYPHORA_LEVELS"), out var level) ? level : 300;

    [Theory]
    [InlineData("en")]
    [InlineData("es")]
    [InlineData("fr")]
    [InlineData("de")]
    public void Every_level_can_be_made_and_played(string language)
    {
        foreach (var bucket in new[] { "A", "B", "C", "D" })
            PlayOn(language, bucket);
    }

    [Fact]
    public void English_boards_grow_to_the_end_of_the_curve_and_leave_room_for_breath()
    {
        using var game = new WordFixture(LevelFiles.Shipped);
        int[] Sizes(int first) =>
        [
            .. Enumerable.Range(first, 200).Select(number =>
            {
                game.PlayerLevel = number;
                var level = KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: true);
                return WordText.Count(level.Answers);
            }),
        ];

        int[][] stretches = [Sizes(300), Sizes(1200), Sizes(4801)];
        Assert.All(stretches, sizes =>
        {
            // 160 to 180 of 200 is 80 to 90 percent with nine answers or more. The rest are the
            // smaller boards, which may not follow one another and still need five answers.
            Assert.InRange(sizes.Count(size => size >= 9), 160, 180);
            Assert.DoesNotContain(sizes.Zip(sizes[1..]), pair => pair is ( < 9, < 9));
            Assert.True(sizes.Min() >= 5);
        });
        Assert.True(stretches[0].Sum() < stretches[1].Sum() && stretches[1].Sum() < stretches[2].Sum());
    }

    static void PlayOn(string language, string bucket)
    {
        using var game = new WordFixture(LevelFiles.Shipped) { Language = language, Bucket = bucket };
        if (bucket != "A")
            game.AskForExtraWords(); // they must find room on the fullest boards
        var levelWords = new HashSet<string>();
        // Up to this level number a level word may not return. The usual 300 levels lie wholly
        // below it, so repeats are allowed in longer runs only.
        var mustDiffer = language == "en" ? 5000 : 1000;
        for (var number = 1; number <= LastLevel; number++)
        {
            game.PlayerLevel = number;
            var level = KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: true);

            // The star is a mark on an answer and not a letter, so it has to go before the
            // spelling check.
            var answers = WordText.Split(level.Answers.Replace("*", ""));
            var name = $"Level {number} in {language}, {level.Word},";
            Assert.True(answers.Length is >= 2 and <= 24, $"{name} has {answers.Length} answers.");
            Assert.True(answers.All(answer => LetterBag.CanSpell(WordText.Plain(level.Word), answer)),
                $"{name} can't spell all of {level.Answers}.");
            Stage.Current.Dice.Shuffle(Stage.One<LevelMemory>().ChapterWordLengths); // as after each level played
            Assert.True(levelWords.Add(level.Word) || number > mustDiffer, $"{name} was there before.");
        }
    }
}
