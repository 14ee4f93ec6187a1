using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Glyphora.Client.Levels;

/// <summary>
/// Prepared levels in the order in which they are played. They stay in the text they came in, and each is read when it
/// is asked for, as a level of its own.
/// </summary>
public sealed class LevelCurve : IReadOnlyList<GameLevel>
{
    readonly string language;
    readonly ReadOnlyMemory<byte>[] levels;

    public LevelCurve(byte[] json, string language)
    {
        this.language = language;
        levels = [.. FindLevels(json).OrderBy(level => level.Index).Select(level => level.Json)];
    }

    public int Count => levels.Length;

    public GameLevel this[int index]
    {
        get
        {
            using var json = JsonDocument.Parse(levels[index]);
            return Read(json.RootElement);
        }
    }

    public IEnumerator<GameLevel> GetEnumerator() => Enumerable.Range(0, Count).Select(i => this[i]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // Runs once, before the game has warmed up, over half a megabyte.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static List<(int Index, ReadOnlyMemory<byte> Json)> FindLevels(byte[] json)
    {
        var found = new List<(int, ReadOnlyMemory<byte>)>();
        var reader = new Utf8JsonReader(json);
        while (reader.Read())
        {
            if (reader.CurrentDepth == 1 && reader.TokenType == JsonTokenType.PropertyName
                && !reader.ValueTextEquals("levels"u8))
                reader.Skip();
            if (reader.CurrentDepth != 2 || reader.TokenType != JsonTokenType.StartObject)
                continue;

            var start = (int)reader.TokenStartIndex;
            var index = 0;
            while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
            {
                var isNumber = reader.ValueTextEquals("n"u8);
                reader.Read();
                if (isNumber)
                    int.TryParse(reader.ValueSpan, CultureInfo.InvariantCulture, out index);
                reader.Skip();
            }

            found.Add((index, json.AsMemory(start, (int)reader.BytesConsumed - start)));
        }

        return found;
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
