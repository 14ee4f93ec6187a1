using System.Globalization;
using System.Text.Json;
using Glyphora.Engine;

namespace Glyphora.Client.Levels;

/// <summary>Prepared levels of one language and bucket, in the order in which they are played.</summary>
public sealed record LevelCurve(string Language, string Bucket, IReadOnlyList<GameLevel> Levels);

/// <summary>The prepared level curves.</summary>
public sealed partial class KLVDataParser
{
    readonly Dictionary<string, LevelCurve?> curves = [];

    /// <summary>The curve that the player is on; none when the game has none for the language.</summary>
    public IReadOnlyList<GameLevel>? CurrentLevelCurveGameLevels =>
        GetLevels(Context.Language, Context.PlayerBucket);

    /// <summary>The levels of a curve. A language without curves for every bucket falls back on its bucket A.</summary>
    public IReadOnlyList<GameLevel>? GetLevels(string language, string bucket)
    {
        var curve = GetLevelCurve(language, bucket);
        if (curve is null && language != "en" && bucket != "A")
            curve = GetLevelCurve(language, "A");
        return curve?.Levels;
    }

    /// <summary>The curve that serves a feature, such as level skipping; empty when there is none.</summary>
    public IReadOnlyList<GameLevel> GetFeatureLevelCurve(string bucket) =>
        GetLevelCurve(Context.Language, bucket)?.Levels ?? [];

    public LevelCurve? GetLevelCurve(string language, string bucket)
    {
        var name = $"Levels/{GetLevelCurveSubPath(language, bucket)}/"
            + LevelCurveHelper.GetPredefinedLevelTextAssetFileName();
        if (!curves.TryGetValue(name, out var curve))
        {
            var file = Context.Files.Read(name);
            if (file is null)
                Log.Warning($"Levels: there is no level curve \"{name}\".");
            else
                curve = new LevelCurve(language, bucket, ParseFlatLevels(file, language));
            curves[name] = curve;
        }

        return curve;
    }

    /// <summary>Reads a curve file and orders its levels by their number.</summary>
    public static IReadOnlyList<GameLevel> ParseFlatLevels(byte[] json, string language)
    {
        using var document = JsonDocument.Parse(json);
        return [.. document.RootElement.GetProperty("levels").EnumerateArray()
            .Select(level => ParseLevel(level, language))
            .OrderBy(level => level.LevelIndex)];
    }

    static GameLevel ParseLevel(JsonElement json, string language)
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

    static string GetLevelCurveSubPath(string language, string bucket) => Context.Product switch
    {
        1 or 4 or 7 or 9 or 10 or 18 or 23 or 24 when language != "en" => $"android/{language}",
        1 or 4 or 7 or 9 or 10 or 18 or 23 or 24 => bucket == "A" ? "android/en" : $"android/en_{bucket}",
        _ => language,
    };
}
