namespace Glyphora.Server;

/// <summary>The server's log: warnings and errors, each as one text.</summary>
sealed class Complaints(Action<string> complain) : ILogger, ILoggerProvider
{
    public void Log<T>(LogLevel level, EventId id, T state, Exception? failure, Func<T, Exception?, string> format) =>
        complain(format(state, failure) + (failure == null ? "" : $": {failure}"));

    public bool IsEnabled(LogLevel level) => level >= LogLevel.Warning;

    public IDisposable? BeginScope<T>(T state) where T : notnull => null;

    public ILogger CreateLogger(string category) => this;

    public void Dispose()
    {
    }
}
