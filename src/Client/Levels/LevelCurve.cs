using System.Buffers.Text;
using System.Collections;
using System.Globalization;
using System.Text.Json;

namespace Glyphora.Client;

/// <summary>
/// A list of prepared levels in playing order. It keeps the JSON text, and reads a level each time it is asked for.
/// </summary>
public sealed class LevelCurve : IReadOnlyList<GameLevel>
{
    readonly byte[] json;
    readonly string language;

    // Each entry has the level's number in its upper half and its position in the text in its lower half, so that
    // sorting the entries gives the playing order.
    readonly long[] places;

    public LevelCurve(byte[] json, string language)
    {
        this.json = json;
        this.language = language;
        places = FindLevels(json, out var areInOrder);
        if (!areInOrder)
            Array.Sort(places);
    }

    public int Count => places.Length;

    public GameLevel this[int index]
    {
        get
        {
            var reader = new Utf8JsonReader(json.AsSpan((int)places[index]));
            using var level = JsonDocument.ParseValue(ref reader);
            return Read(level.RootElement);
        }
    }

    public IEnumerator<GameLevel> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return this[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Finds the levels by looking only for braces and the number between them: a level contains no other object, and
    /// its words no braces. A general JSON reader would slow down the start of the game.
    /// </summary>
    static long[] FindLevels(ReadOnlySpan<byte> json, out bool areInOrder)
    {
        areInOrder = true;
        var found = new List<long>();
        var position = json.IndexOf((byte)'{') + 1; // the first brace opens the file
        while (json[position..].IndexOf((byte)'{') is >= 0 and var gap)
        {
            position += gap;
            var length = json[position..].IndexOf((byte)'}') + 1;
            if (length == 0)
                break; // the end of the file is missing

            var place = ((long)NumberOf(json.Slice(position, length)) << 32) + position;
            areInOrder &= found.Count == 0 || found[^1] < place;
            found.Add(place);
            position += length;
        }

        return [.. found];
    }

    static int NumberOf(ReadOnlySpan<byte> level)
    {
        var key = "\"n\":"u8;
        var start = level.IndexOf(key);
        if (start < 0)
            return 0;

        var text = level[(start + key.Length)..].TrimStart(" \""u8);
        return Utf8Parser.TryParse(text, out int number, out _) ? number : 0;
    }

    GameLevel Read(JsonElement json)
    {
        var word = GameLevel.Text(json.GetProperty("l"));
        var name = GameLevel.Text(json.GetProperty("n"));
        var extraWords = Optional("e") ?? "";
        if (Optional("d") is { Length: > 0 } moreWords)
            extraWords += WordText.Separator + moreWords;

        var level = new GameLevel
        {
            Word = word,
            Answers = GameLevel.Text(json.GetProperty("r")),
            ExtraWords = extraWords,
            AvailExtraReq = extraWords,
            LevelName = name.Length > 0 ? name : WordText.Plain(word),
            Language = language,
            AvgCompletionTime =
                float.TryParse(Optional("c_t"), CultureInfo.InvariantCulture, out var seconds) ? seconds : -1,
        };
        level.ActualWordCount = WordText.Count(level.Answers);
        if (Optional("m") is { Length: > 0 } coords)
        {
            level.Coords = coords;
            level.GridSize = GameLevel.Text(json.GetProperty("g"));
        }

        return level;

        string? Optional(string key) =>
            json.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null
                ? GameLevel.Text(value)
                : null;
    }
}
