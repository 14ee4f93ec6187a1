namespace Glyphora.Client;

/// <summary>Errors of the client, tagged with a category and a developer.</summary>
public static class D
{
    public static void LogClientError(string developer, string filter = "default", params object?[] strings) =>
        Log.Error($"{filter} : {developer} : {string.Concat(strings)}");
}

/// <summary>Switches for areas of the game that write details to the log when their switch is on.</summary>
public sealed class Logger
{
    bool leagues;
    bool gameEvents;
    bool encodableModel;

    public static bool Leagues { get => One.leagues; set => One.leagues = value; }
    public static bool GameEvents { get => One.gameEvents; set => One.gameEvents = value; }
    public static bool EncodableModel { get => One.encodableModel; set => One.encodableModel = value; }

    static Logger One => Stage.One<Logger>();
}
