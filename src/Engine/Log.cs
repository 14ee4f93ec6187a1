namespace Glyphora.Engine;

public enum LogLevel
{
    Note,
    Warning,
    Error,
}

/// <summary>What happened, in plain words. A failure is told once, where something can be done about it.</summary>
public static class Log
{
    sealed class Listeners
    {
        public Action<LogLevel, string, Exception?>? Written;
    }

    /// <summary>
    /// Raised for everything that the running game writes. What its workers write comes with the next frame.
    /// </summary>
    public static event Action<LogLevel, string, Exception?> Written
    {
        add => Stage.One<Listeners>().Written += value;
        remove => Stage.One<Listeners>().Written -= value;
    }

    /// <summary>Gets what is written while no game listens.</summary>
    public static Action<LogLevel, string, Exception?> Unheard { get; set; } = static (level, text, exception) =>
    {
        if (level > LogLevel.Note)
            Console.Error.WriteLine(exception == null ? text : $"{text}: {exception}");
    };

    public static void Note(string text) => Write(LogLevel.Note, text, null);

    public static void Warning(string text) => Write(LogLevel.Warning, text, null);

    public static void Error(string text, Exception? exception = null) => Write(LogLevel.Error, text, exception);

    /// <summary>Runs an action and logs its failure, so that what comes after it still runs.</summary>
    /// <param name="failure">A sentence that names the feature and the item.</param>
    /// <returns>Whether it went well.</returns>
    public static bool Try(Action action, string failure)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception exception)
        {
            Error(failure, exception);
            return false;
        }
    }

    static void Write(LogLevel level, string text, Exception? exception)
    {
        if (Stage.Employer is { } stage)
            stage.HandBack(() => Write(level, text, exception));
        else if (Stage.IsRunning && Stage.One<Listeners>().Written is { } written)
            written(level, text, exception);
        else
            Unheard(level, text, exception);
    }
}
