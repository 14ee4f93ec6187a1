namespace Glyphora.Client;

/// <summary>
/// Prepares an empty error report. Nothing is added to it and nothing is sent: errors are written to the
/// <see cref="LogFile"/>.
/// </summary>
public sealed class ErrorReporter : MonoSingleton<ErrorReporter>
{
    const int TotalMaximumErrors = 7;
    const int MockFrame = 180, MockCycle = 201;

    int currentFrame;

    /// <summary>For testers: causes an error every few seconds.</summary>
    public bool EnableMockErrors { get; set; }

    /// <summary>The errors of the report, each with its "exception" and its "stack".</summary>
    public List<Dictionary<string, string>> ErrorLog { get; } = [];

    public Dictionary<string, object?> ErrorJsonObject { get; private set; } = [];

    public bool ReachedMaximumErrors => ErrorLog.Count == TotalMaximumErrors;

    /// <summary>Begins an empty report.</summary>
    public void FlushErrorDefinition()
    {
        ErrorLog.Clear();
        ErrorJsonObject = new()
        {
            ["errorLog"] = ErrorLog,
            ["deviceId"] = DeviceIdPlugin.GetDeviceId(),
            ["clientVersion"] = DeviceIdPlugin.GetClientVersion(),
            ["macAddress"] = DeviceIdPlugin.GetMacAddress(),
            ["platform"] = DeviceProperties.Platform,
            ["version"] = "free",
            ["language"] = App.GetBehavior().MetaGameBehavior.GetCurrentLanguage(),
            ["user_id"] = App.Player.Id,
        };
    }

    /// <summary>Whether the report already has this error from the same place.</summary>
    public bool OldError(string logString, string stackTrace) => ErrorLog.Exists(error =>
        error["exception"].Contains(logString) && error["stack"].Contains(stackTrace.Split('\n')[0]));

    protected override void OnStart() => FlushErrorDefinition();

    protected override void OnUpdate()
    {
        currentFrame = (currentFrame + 1) % MockCycle;
        if (EnableMockErrors && currentFrame == MockFrame)
            MockError(Stage.Dice.Next(4));
    }

    static void MockError(int which)
    {
        if (which == 0)
            throw new NullReferenceException();
        if (which == 1)
            throw new ArgumentException("An item with the same key has already been added.");
        if (which == 2)
            File.ReadAllText(Path.Combine(Stage.DataFolder, "blahblah.txt"));
        else
            Log.Note($"{which}");
    }
}
