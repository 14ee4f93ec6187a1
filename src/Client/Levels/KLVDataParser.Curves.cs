using Glyphora.Engine;

namespace Glyphora.Client.Levels;

/// <summary>The prepared level curves. Each is read when it is first asked for.</summary>
public sealed partial class KLVDataParser
{
    readonly Dictionary<string, LevelCurve?> curves = [];

    /// <summary>The curve that the player is on; none when the game has none for the language.</summary>
    public LevelCurve? CurrentLevelCurveGameLevels => GetLevels(Context.Language, Context.PlayerBucket);

    /// <summary>A curve. A language without curves for every bucket falls back on its bucket A.</summary>
    public LevelCurve? GetLevels(string language, string bucket) =>
        GetLevelCurve(language, bucket) ?? (language != "en" && bucket != "A" ? GetLevelCurve(language, "A") : null);

    /// <summary>The curve that serves a feature, such as level skipping; empty when there is none.</summary>
    public IReadOnlyList<GameLevel> GetFeatureLevelCurve(string bucket) =>
        GetLevelCurve(Context.Language, bucket) as IReadOnlyList<GameLevel> ?? [];

    public LevelCurve? GetLevelCurve(string language, string bucket)
    {
        var name = $"Levels/{GetLevelCurveSubPath(language, bucket)}/"
            + LevelCurveHelper.GetPredefinedLevelTextAssetFileName();
        if (!curves.TryGetValue(name, out var curve))
        {
            var file = Context.Files.Read(name);
            if (file is null)
                Log.Warning($"Levels: there is no level curve \"{name}\"");
            curves[name] = curve = file is null ? null : new LevelCurve(file, language);
        }

        return curve;
    }

    static string GetLevelCurveSubPath(string language, string bucket) => Context.Product switch
    {
        1 or 4 or 7 or 9 or 10 or 18 or 23 or 24 when language != "en" => $"android/{language}",
        1 or 4 or 7 or 9 or 10 or 18 or 23 or 24 => bucket == "A" ? "android/en" : $"android/en_{bucket}",
        _ => language,
    };
}
