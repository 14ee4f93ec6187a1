using System.Text.RegularExpressions;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>
/// The quiz's words. They are read from a copy that no later version replaces: what was played is stored by row.
/// </summary>
public static partial class ImageQuizDataParser
{
    const string LEVELDATA_FILENAME = "image_quiz_data", LEVELDATA_PP_SAVED = "PP_w4yt_saved";
    const int LEVELDATA_COLUMNS = 3;

    public static List<string> LoadData()
    {
        var copy = Path.Combine(Stage.DataFolder, MinigameFiles.Key(LEVELDATA_FILENAME));
        var saved = MinigameFiles.Key(LEVELDATA_PP_SAVED);
        if (Stage.Settings.HasKey(saved) && File.Exists(copy) && WordsIn(File.ReadAllText(copy)) is [_, ..] words)
            return words;

        var shipped = MinigameFiles.Read("ImageQuiz", LEVELDATA_FILENAME);
        Log.Try(() => File.WriteAllText(copy, shipped), "The picture quiz's words could not be copied");
        Stage.Settings.SetInt(saved, 1);
        return WordsIn(shipped);
    }

    /// <summary>The first field of each row that has three, below the header.</summary>
    public static List<string> WordsIn(string table) =>
    [
        .. table.Split('\n').Skip(1).Select(line => CommaOutsideQuotes().Split(line))
            .Where(fields => fields.Length == LEVELDATA_COLUMNS)
            .Select(fields => fields[0].TrimStart(' ', '"').TrimEnd('"')),
    ];

    [GeneratedRegex(""",(?=(?:[^"]*"[^"]*")*(?![^"]*"))""")]
    private static partial Regex CommaOutsideQuotes();
}
