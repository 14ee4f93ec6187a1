namespace Glyphora.Client.Spare;

/// <summary>
/// Handles levels from the server, which are grouped in worlds and chapters. Our games have a single world and make its
/// levels themselves.
/// </summary>
public static class Utils
{
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static int GetNumLevels(int world, int chapter) => 0;

    public static int GetNumChapters(int world, bool forceResources = false) => 0;

    public static int GetNumWorlds(bool forceResources = false) => 1;

    public static void SaveAllLevelsForCurrentGame(IReadOnlyList<object?> levels) =>
        Meta.SaveLevelsFromChaptersCurrentGame(levels, "");

    public static void SaveLevelsFromChaptersCurrentGame(IReadOnlyList<object?> chapters, string? serverLanguage) =>
        Meta.SaveLevelsFromChaptersCurrentGame(chapters, ConvertLangugaeServerToClient(serverLanguage));

    public static string? ConvertLangugaeServerToClient(string? language) => language switch
    {
        "es_la" => "es",
        "en_us" => "en",
        _ => language,
    };
}
