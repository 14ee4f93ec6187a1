using System.Diagnostics;

namespace Glyphora.Client.Tests;

/// <summary>The whole game without a window. Time passes only when a test lets it.</summary>
public class GameFixture : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly string folder = Directory.CreateTempSubdirectory("glyphora-test-").FullName;
    readonly List<string> errors = [];
    readonly List<string> expected = [];
    int errorsSeen;

    public GameFixture() => Restart();

    protected Stage Stage { get; private set; } = null!;

    protected Calendar Today { get; } = new();

    /// <summary>What the game runs on. Whoever looks at it or listens brings a host of their own.</summary>
    protected virtual IHost? Host => null;

    /// <summary>The server that a test has. It goes last: while it closes, it says 404 to whatever is asked.</summary>
    protected virtual FakeServer? Server => null;

    /// <summary>The features that take part, where a test doesn't start the whole application.</summary>
    protected virtual IEnumerable<Feature> Features => [];

    /// <summary>Everything that went wrong so far. What the test looks at here counts as expected.</summary>
    protected IReadOnlyList<string> Errors => errors[..(errorsSeen = errors.Count)];

    public virtual void Dispose()
    {
        using var server = Server;
        Stage.Frame(0); // what workers have logged comes with a frame
        Stage.Settings.FinishSaves();
        (Host as IDisposable)?.Dispose();
        Directory.Delete(folder, recursive: true);

        var unexpected = errors.Skip(errorsSeen).Where(error => !expected.Exists(error.Contains)).ToList();
        Assert.True(unexpected.Count == 0, $"Errors that nobody expected:\n{string.Join('\n', unexpected)}");
        foreach (var words in expected)
            Assert.Contains(errors, error => error.Contains(words));
    }

    /// <summary>The test has to log errors with these words. Any other fails it.</summary>
    protected void ExpectErrors(params string[] words) => expected.AddRange(words);

    /// <summary>The game is killed and started again on the same machine.</summary>
    protected void Restart()
    {
        if (Stage != null)
            Stage.Settings.FinishSaves();
        Stage = new(Host, calendar: Today, seed: 1);
        Stage.RememberIn(folder);
        Stage.One<LocalServer>().Program = ""; // it would outlive the test
        Log.Written += (level, text, exception) =>
        {
            if (level == LogLevel.Error)
                errors.Add($"{text} {exception}");
        };
        Feature.PlugIn(Features);
    }

    /// <summary>From now on the disk refuses to save settings, until what is returned is deleted.</summary>
    protected DirectoryInfo RefuseSaves()
    {
        ExpectErrors("can't be saved");
        Stage.Settings.FinishSaves(); // one that is still being written has a file in this place
        return Directory.CreateDirectory(Path.Combine(Stage.DataFolder, "settings.json.new"));
    }

    protected void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            Stage.Frame(Frame);
    }

    protected void Seconds(double seconds) => Frames((int)Math.Round(seconds / Frame));

    /// <summary>Lets time pass until something is true.</summary>
    protected void Until(Func<bool> condition)
    {
        for (var start = Stage.Clock.RealNow; !condition(); Frames(1))
            Assert.True(Stage.Clock.RealNow - start < 10, "It didn't happen within 10 seconds.");
    }

    /// <summary>For what others do meanwhile, such as a server: waits for them, not only for the game.</summary>
    protected void InRealTime(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Frames(1))
        {
            Assert.True(watch.Elapsed.TotalMinutes < 1, "It didn't happen within a minute.");
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Waits until all that was asked is answered, and the answers are heard. Whoever moves the clock before that makes
    /// them come too late.
    /// </summary>
    protected void Settle()
    {
        var quiet = 0; // for some frames: an answer that was quick is still to be heard, and may lead to a question
        InRealTime(() => (quiet = Stage.Routines.AwaitsWork ? 0 : quiet + 1) > 3);
    }

    /// <summary>The device's clock, which tests move.</summary>
    protected sealed class Calendar : TimeProvider
    {
        /// <summary>What the clock says. Who moves it on lets time pass, for the server too.</summary>
        public DateTimeOffset Now
        {
            get;
            set
            {
                Uptime += value > field ? value - field : TimeSpan.Zero;
                field = value;
            }
        } = new(2024, 3, 5, 12, 0, 0, default);

        /// <summary>How long the device has been on, whatever its clock says.</summary>
        public TimeSpan Uptime { get; set; }

        public TimeSpan AheadOfUtc { get; set; }

        /// <summary>The player sets the clock wrong, or right again. No time passes.</summary>
        public void Set(TimeSpan ahead) => (Now, Uptime) = (Now + ahead, Uptime);

        public override TimeZoneInfo LocalTimeZone =>
            TimeZoneInfo.CreateCustomTimeZone("Here", AheadOfUtc, "Here", "Here");

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => Now;

        public override long GetTimestamp() => Uptime.Ticks;
    }
}
