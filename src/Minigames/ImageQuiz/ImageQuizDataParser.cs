using System.Text.RegularExpressions;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>
/// Reads the words of the picture quiz. They come from a copy that later versions of the game don't replace, because
/// the words that were played are stored by the numbers of their rows.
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

    /// <summary>The words of a table: the first field of each row with three fields, below the header.</summary>
    public static List<string> WordsIn(string table) =>
    [
        .. table.Split('\n').Skip(1).Select(line => CommaOutsideQuotes().Split(line))
            .Where(fields => fields.Length == LEVELDATA_COLUMNS)
            .Select(fields => fields[0].TrimStart(' ', '"').TrimEnd('"')),
    ];

    [GeneratedRegex(""",(?=(?:[^"]*"[^"]*")*(?![^"]*"))""")]
    private static partial Regex CommaOutsideQuotes();
}
