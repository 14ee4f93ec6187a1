namespace Glyphora.Client.Features.Meanings;

/// <summary>The meaning of a word, as the server has sent it.</summary>
public sealed class Definition(Dictionary<string, object?> record)
{
    readonly JsonDictionary read = new(record);

    /// <summary>The word in upper case; empty if the server hasn't named one.</summary>
    public string Word => read.GetSafeString("lookup").ToUpperInvariant();

    public string Category => read.GetSafeString("lexical_category").ToLowerInvariant();

    public string Text => read.GetSafeString("definition");

    public static Definition In(Dictionary<string, object?> reply) =>
        new(new JsonDictionary(reply).GetDictionary("definition") ?? []);

    public bool Explains(string word) => Text != "" && Word.Equals(word, StringComparison.OrdinalIgnoreCase);

    public string ToJson() => Json.Write(new Dictionary<string, object?>(record) { ["lookup"] = Word });
}

/// <summary>
/// Keeps the definitions that the server has sent in a file of the data folder. Its first line is empty; every other
/// line is WORD:{…}.
/// </summary>
public sealed class DefinitionCache(string fileName)
{
    const char Splitter = ':';

    Dictionary<string, Definition> Known => field ??= Load();

    string FilePath => Path.Combine(Stage.DataFolder, fileName);

    public Definition? Find(string word) => Known.GetValueOrDefault(word.ToUpperInvariant());

    public void Store(Definition definition)
    {
        var word = definition.Word;
        if (word == "" || !word.All(char.IsLetter) || !definition.Explains(word) || !Known.TryAdd(word, definition))
            return;

        Log.Try(() =>
        {
            Directory.CreateDirectory(Stage.DataFolder);
            File.AppendAllText(FilePath, $"{Environment.NewLine}{word}{Splitter}{definition.ToJson()}");
        }, $"The meaning of {word} could not be kept");
    }

    /// <summary>
    /// Reads the file. If a crash has cut off a line, that line is skipped, and its word is fetched again.
    /// </summary>
    Dictionary<string, Definition> Load()
    {
        var known = new Dictionary<string, Definition>();
        Log.Try(() =>
        {
            foreach (var line in File.Exists(FilePath) ? File.ReadLines(FilePath).Skip(1) : [])
            {
                if (line.Split(Splitter, 2) is [var word, var json] && Json.ReadObject(json) is { } record &&
                    new Definition(record) is var definition && definition.Explains(word))
                    known.TryAdd(word, definition);
                else
                    Log.Note($"A line of {fileName} is no definition.");
            }
        }, $"{fileName} could not be read");
        return known;
    }
}
