namespace Glyphora.Client;

// This part reads the prepared level curves, each when it is first needed. A curve is a list of levels in playing
// order.
public sealed partial class KLVDataParser
{
    /// <summary>The products whose English players are split into buckets, each with its own level curves.</summary>
    static readonly GameNames[] ProductsWithBuckets =
    [
        GameNames.Glyphora, GameNames.Pellicot, GameNames.Quaverly, GameNames.Zephrin, GameNames.Dobbleton,
        GameNames.Thistlewane, GameNames.Orrinsby, GameNames.Ushermoor,
    ];

    readonly Dictionary<string, LevelCurve?> curves = [];

    /// <summary>The player's level curve; null when there is none for the language.</summary>
    public LevelCurve? CurrentLevelCurveGameLevels => GetLevels(Context.Language, Context.PlayerBucket);

    /// <summary>The level curve of a language and bucket. Other languages than English fall back on bucket A.</summary>
    public LevelCurve? GetLevels(string language, string bucket) =>
        GetLevelCurve(language, bucket) ?? (language != "en" && bucket != "A" ? GetLevelCurve(language, "A") : null);

    /// <summary>The curve that serves a feature, such as level skipping; empty when there is none.</summary>
    public IReadOnlyList<GameLevel> GetFeatureLevelCurve(string bucket) =>
        GetLevelCurve(Context.Language, bucket) as IReadOnlyList<GameLevel> ?? [];

    public LevelCurve? GetLevelCurve(string language, string bucket)
    {
        var name = $"Levels/{GetLevelCurveSubPath(language, bucket)}/" +
            LevelCurveHelper.GetPredefinedLevelTextAssetFileName();
        if (!curves.TryGetValue(name, out var curve))
        {
            var file = Context.Files.Read(name);
            if (file is null)
                Log.Warning($"Levels: there is no level curve \"{name}\"");
            curves[name] = curve = file is null ? null : new LevelCurve(file, language);
        }

        return curve;
    }

    static string GetLevelCurveSubPath(string language, string bucket) =>
        !ProductsWithBuckets.Contains(Context.Product) ? language
        : language != "en" ? $"android/{language}"
        : bucket == "A" ? "android/en"
        : $"android/en_{bucket}";
}
