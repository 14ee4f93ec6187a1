using System.Numerics;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>
/// One player's time with the game. The game may be killed and started again on the same profile; the calendar goes on.
/// </summary>
public sealed class Session(IGame game, Options options, string profile) : IDisposable
{
    const double FrameLength = 1 / 60.0;
    const int Finger = 1; // a mouse would stay where it was, and light up what lies there

    readonly Calendar calendar = new(options.Now ?? DateTime.Now);
    HeadlessHost? host;
    Stage? stage;

    public Stage Stage => stage ?? throw new Failure("The game isn't running.");

    public Eyes Eyes => new(Stage);

    public bool IsRunning => stage != null;

    /// <summary>Whether the game was started and is over.</summary>
    public bool HasEnded { get; private set; }

    public void Start()
    {
        if (IsRunning)
            throw new Failure("The game is running already.");

        Prepare();
        HasEnded = false;
        game.Open(Stage, options);
        Frame();
    }

    /// <summary>Stores a value for the game's next start.</summary>
    public void Give(string key, object value)
    {
        if (IsRunning)
            throw new Failure("The game has started already.");

        Prepare();
        game.Give(key, value);
        Stage.Settings.Save();
        stage = null;
    }

    /// <summary>Gives the window another size, in pixels.</summary>
    public void Resize(int width, int height)
    {
        host!.Size = new(width, height);
        Frame();
    }

    public void Minimise(bool isMinimised)
    {
        host!.IsVisible = !isMinimised;
        Stage.Pause(isMinimised);
        Frame();
    }

    public void Serve(bool isUp) => game.Serve(isUp);

    /// <summary>Ends the game without a word.</summary>
    public void Kill()
    {
        if (!IsRunning)
            return;

        game.End();
        stage = null;
        HasEnded = true;
        host?.Dispose();
    }

    /// <summary>Leaves as a player does who closes the window.</summary>
    public void Dispose()
    {
        if (!IsRunning)
            return;

        Stage.Quit();
        Frame();
    }

    /// <summary>Lets time pass, as fast as the machine can.</summary>
    public void Pass(double seconds)
    {
        var end = Stage.Clock.RealNow + seconds - FrameLength / 2;
        while (Stage.Clock.RealNow < end)
            Frame();
    }

    /// <returns>Whether it came true in time.</returns>
    public bool PassUntil(Func<bool> condition, double limit)
    {
        var end = Stage.Clock.RealNow + limit;
        while (!condition())
        {
            if (Stage.Clock.RealNow >= end)
                return false;
            Frame();
        }

        return true;
    }

    /// <summary>Leads a finger over the glass.</summary>
    /// <param name="way">In pixels of the window.</param>
    /// <param name="seconds">From each point to the next.</param>
    public void Touch(IReadOnlyList<Vector2> way, double seconds)
    {
        Stage.Input.Add(new(InputKind.Down, way[0], Finger));
        Frame();
        for (var i = 1; i < way.Count; i++)
        {
            var frames = Math.Max(1, (int)Math.Round(seconds / FrameLength));
            for (var frame = 1; frame <= frames; frame++)
            {
                Stage.Input.Add(new(InputKind.Move, Vector2.Lerp(way[i - 1], way[i], (float)frame / frames), Finger));
                Frame();
            }
        }

        Frame();
        Stage.Input.Add(new(InputKind.Up, way[^1], Finger));
        Frame();
    }

    public void Send(InputEvent happened)
    {
        Stage.Input.Add(happened);
        Frame();
    }

    void Prepare()
    {
        host = new HeadlessHost();
        stage = new Stage(host, calendar, options.Seed);
        stage.RememberIn(profile);
        Facts.Tell("scene", () => stage.Scenes.Active.Name);
        Facts.Tell("heard", () => host.Heard);
        Log.Written += (level, text, exception) =>
        {
            if (level > LogLevel.Note)
                Console.Error.WriteLine($"  {level}: {text}{(exception == null ? "" : $": {exception}")}");
        };
    }

    void Frame()
    {
        Stage.Frame(FrameLength);
        calendar.Pass(FrameLength);
        if (Stage.IsQuitting)
        {
            Kill();
            return;
        }

        // Workers and transfers take their time: the game must not live through minutes meanwhile.
        for (var waited = 0; waited < 1000 * FrameLength && stage!.Routines.AwaitsWork; waited++)
            Thread.Sleep(1);
    }

    /// <summary>The date and the time of day in the game.</summary>
    sealed class Calendar(DateTime start) : TimeProvider
    {
        DateTimeOffset now = new(start);

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => now.ToUniversalTime();

        public override long GetTimestamp() => now.UtcTicks;

        public void Pass(double seconds) => now += TimeSpan.FromSeconds(seconds);
    }
}
