using System.Numerics;
using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>
/// One player's time with the game. The game may be killed and started again on the same profile; the calendar goes on.
/// </summary>
public sealed class Session(IGame game, Options options, string profile) : IDisposable
{
    public const double FrameLength = 1 / 60.0;
    public const double DoubleClickSeconds = 0.1; // from one half to the other
    public const int Finger = 1; // a mouse would stay where it was, and light up what lies there

    const double LongestAnswering = 60;
    const int FramesToAskAgain = 5, FramesToARehearsal = 30;

    static readonly TimeSpan LongestWork = TimeSpan.FromSeconds(60);

    readonly List<Action> arrangements = [];
    readonly World world = new(options.Start, options.FolderIn(profile));
    readonly Dictionary<string, Device> devices = [];
    string name = "";
    HeadlessHost? host;
    Stage? stage;
    double timeAway;
    KillPoint? killPoint;
    int frames;

    public Stage Stage => stage ?? throw new Failure("The game isn't running.");

    public Eyes Eyes => new(Stage) { Scroll = IsReshaped };

    /// <summary>
    /// Whether the player has a window of another shape than their script was written for. They look for things
    /// further down a list then, and a point is meant as a part of the window.
    /// </summary>
    public bool IsReshaped { get; set; }

    public Errors Errors { get; } = new();

    Balances Balances => field ??= new(this);

    public Replies Replies => field ??= new(world, options.Late);

    public bool IsRunning => stage != null;

    /// <summary>Whether the game was started and is over.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Whether the game is to be killed at a moment that hasn't come yet.</summary>
    public bool IsToBeKilled => killPoint != null;

    /// <summary>The player is about to do something.</summary>
    public event Action? Acting;

    /// <summary>
    /// The player has tapped on what was at this pixel of the window, if anything, and perhaps does it once more.
    /// </summary>
    public event Action<Vector2, SceneObject?>? Tapped;

    /// <summary>
    /// Hears of all that reaches the disk, on the thread that stores it: see <see cref="World.Stored"/>.
    /// </summary>
    public event Action<string, string> Stored
    {
        add => world.Stored += value;
        remove => world.Stored -= value;
    }

    /// <summary>Where the game stores what it remembers on the present player's machine.</summary>
    public string DeviceFolder => Device.Folder;

    /// <summary>The true time in the world that is played.</summary>
    public DateTimeOffset Time => world.GetUtcNow();

    /// <summary>The time in seconds, including that for which the window was minimised.</summary>
    double Now => Stage.Clock.RealNow + timeAway;

    Device Device => devices.GetValueOrDefault(name) ??
        (devices[name] = new(world, name == "" ? world.Folder : Path.Combine(world.Folder, "profiles", name), Zone));

    TimeZoneInfo Zone => options.Zone ?? TimeZoneInfo.Utc;

    public void Start()
    {
        if (killPoint != null)
            throw new Failure($"The game was to be killed first, {killPoint}.");
        if (IsRunning)
            throw new Failure("The game is running already.");

        Prepare();
        Open();
        Frame();
    }

    /// <summary>Stores a value for the game's next start.</summary>
    public void Give(string key, object value)
    {
        if (IsRunning)
            throw new Failure("The game has started already.");

        Prepare();
        game.Give(key, value);
        if (key == "level")
            Replies.IsPlayerKnown = true;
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

    /// <summary>Clicks the reminder that the player can see. One on the desktop brings the window back.</summary>
    public void OpenReminder()
    {
        if (!Stage.IsMinimised)
            Touch([Eyes.Middle(Eyes.Find("Slip", isText: false, out var obstacle) ?? throw new Failure(obstacle))], 0);
        else if (host!.Notices is [.., var latest])
        {
            latest.Click();
            Minimise(false);
        }
        else
            throw new Failure("The desktop shows no message.");
    }

    /// <summary>Sets something up in the game that runs, and again in each one that follows.</summary>
    public void Arrange(Action arrange)
    {
        arrangements.Add(arrange);
        if (IsRunning)
            arrange();
    }

    public void Serve(bool isUp) => game.Serve(isUp);

    /// <summary>Replaces the server by one that has never heard of the players.</summary>
    public void ServeAnew()
    {
        game.Serve(false);
        if (Path.Combine(world.Folder, "server") is var records && Directory.Exists(records))
            Directory.Delete(records, recursive: true);
        game.Serve(true);
    }

    public void Offer(string tuning)
    {
        game.Offer(tuning);
        if (IsRunning)
            Frame();
    }

    /// <summary>
    /// Lets time pass for game and server at once, without a frame. Replies that are late come before.
    /// </summary>
    public void Leap(TimeSpan time)
    {
        if (time < TimeSpan.Zero)
            throw new Failure("Time doesn't go back. The device's clock can.");

        if (IsRunning && Replies.AreComing)
            PassUntilAnswered();
        world.Pass(time);
        if (IsRunning)
            AwaitWork();
    }

    /// <summary>
    /// Lets days pass, to the same time of a later day. A day on which summer time begins has only 23 hours.
    /// </summary>
    public void LeapDays(int days)
    {
        var then = TimeZoneInfo.ConvertTime(Time, Zone).DateTime.AddDays(days);
        if (Zone.IsInvalidTime(then))
            then = then.AddHours(1);
        Leap(TimeZoneInfo.ConvertTimeToUtc(then, Zone) - Time.UtcDateTime);
    }

    public void SetDeviceClock(TimeSpan by) => Device.Ahead += by;

    /// <summary>The player leaves the game, and starts the machine anew.</summary>
    public void Reboot()
    {
        Leave();
        Device.StartedAt = world.GetTimestamp();
    }

    /// <summary>Leaves the game, and goes on at another player's device, where it has not been started.</summary>
    public void Become(string player)
    {
        if (player == "" || !player.All(char.IsLetterOrDigit))
            throw new Failure("A name has letters and digits only.");

        Leave();
        name = player;
        HasEnded = false;
        Replies.IsPlayerKnown = false;
    }

    /// <summary>Ends the game at once, without telling it.</summary>
    public void Kill()
    {
        if (!IsRunning)
            return;

        Close();
        HasEnded = true;
        host?.Dispose();
    }

    /// <summary>
    /// A copy of this session in another folder: the same player at this moment, before they start the game again.
    /// </summary>
    public Session Twin(IGame game, string profile)
    {
        var now = TimeZoneInfo.ConvertTime(Time, Zone).DateTime;
        var twin = new Session(game, options with { Now = now }, profile);
        twin.arrangements.AddRange(arrangements);
        foreach (var (player, device) in devices)
        {
            twin.name = player;
            (twin.Device.Ahead, twin.Device.StartedAt) = (device.Ahead, device.StartedAt);
        }

        twin.name = name;
        return twin;
    }

    /// <summary>
    /// Lets the game end at the moment at which something reaches the disk: see <see cref="KillPoint"/>.
    /// </summary>
    /// <param name="what">"write" or "commit".</param>
    /// <param name="count">Which one of them, counted from now on.</param>
    /// <param name="route">How the path of a commit's request begins.</param>
    public void KillAt(string what, int count, string route = "")
    {
        killPoint?.Dispose();
        killPoint = new(world, what, count, route);
    }

    public void Dispose()
    {
        Leave();
        killPoint?.Dispose();
    }

    /// <summary>Ends the game as a player does who closes the window.</summary>
    void Leave()
    {
        if (!IsRunning)
            return;

        Stage.Quit();
        Frame();
    }

    /// <summary>Lets time pass, as fast as the machine can.</summary>
    public void Pass(double seconds)
    {
        var end = Now + seconds - FrameLength / 2;
        while (Now < end)
            Frame();
    }

    /// <returns>Whether it came true in time.</returns>
    public bool PassUntil(Func<bool> condition, double limit)
    {
        var end = Now + limit;
        while (!condition())
        {
            if (Now >= end)
                return false;
            Frame();
        }

        return true;
    }

    /// <summary>
    /// Lets time pass until the game has all replies that come by themselves, and asks no more because of them.
    /// </summary>
    public void PassUntilAnswered()
    {
        var quiet = 0;
        if (!PassUntil(() => (quiet = Replies.AreComing ? 0 : quiet + 1) > FramesToAskAgain, LongestAnswering))
            throw new Failure($"The game goes on asking, such as {Replies.Unanswered.FirstOrDefault()}.");
    }

    /// <summary>Leads a finger over the glass.</summary>
    /// <param name="way">In pixels of the window.</param>
    /// <param name="seconds">From each point to the next.</param>
    public void Touch(IReadOnlyList<Vector2> way, double seconds)
    {
        Acting?.Invoke();
        var tapped = way.Count == 1 && Tapped != null ? Stage.Input.Find(Stage.Screen.FromPixels(way[0])) : null;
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
        if (way.Count == 1 && IsRunning)
            Tapped?.Invoke(way[0], tapped);
    }

    /// <param name="at">In pixels of the window.</param>
    public void DoubleClick(Vector2 at)
    {
        Acting?.Invoke();
        Click(at);
        Pass(DoubleClickSeconds);
        Click(at);
    }

    void Click(Vector2 at)
    {
        Stage.Input.Add(new(InputKind.Down, at, Finger));
        Frame();
        Stage.Input.Add(new(InputKind.Up, at, Finger));
        Frame();
    }

    public void Send(InputEvent happened)
    {
        Acting?.Invoke();
        Stage.Input.Add(happened);
        Frame();
    }

    void Open()
    {
        HasEnded = false;
        arrangements.ForEach(arrange => arrange());
        game.Open(Stage, options, world);
    }

    void Close()
    {
        game.End();
        Stage.Settings.FinishSaves();
        Replies.Forget();
        stage = null;
    }

    /// <summary>
    /// The game begins again in the same window, as it does when another player's progress was restored.
    /// </summary>
    void StartOver()
    {
        timeAway += Stage.Clock.RealNow; // its clock begins again, too
        Close();
        Prepare(host);
        Open();
    }

    void Prepare(HeadlessHost? window = null)
    {
        host = window ?? new HeadlessHost { Locale = options.Language ?? "en" };
        stage = new Stage(host, Device, options.Seed);
        stage.Written += () => world.TellStored("write");
        stage.RememberIn(Device.Folder);
        if (options.Product != null)
            App.Game = WordApp.GetGameEnum(options.Product);
        Facts.Tell("scene", () => stage.Scenes.Active.Name);
        Stage.One<Delivery>().Bring = Replies.Bring;
        Facts.Tell("unanswered", () => Replies.Unanswered);
        Facts.Tell("sight", () => Sight.IsQuiet ? "quiet" : Sight.IsClear ? "clear" : "covered");
        Facts.Tell("heard", () => host.Heard);
        Facts.Tell("opened", () => host.Opened // our own server has another port each time
            .Select(address => address.IsLoopback ? address.PathAndQuery : address.AbsoluteUri));
        Errors.Listen();
        Log.Written += (level, text, exception) =>
        {
            if (level > LogLevel.Note)
                Console.Error.WriteLine($"  {level}: {text}{(exception == null ? "" : $": {exception.Message}")}");
        };
    }

    void Frame()
    {
        var away = Stage.IsMinimised ? FrameLength : 0; // as in the real window, the game's clocks stand then
        timeAway += away;
        Stage.Frame(FrameLength - away);
        while (Stage.Screen.IsLate && !Stage.IsQuitting)
        {
            Thread.Sleep(1);
            Stage.Frame(0); // as in the real window, the frame is shown when workers have painted what is new in it
        }

        world.Pass(TimeSpan.FromSeconds(FrameLength));
        if (++frames % FramesToARehearsal == 0 && !Stage.IsMinimised && !Stage.IsQuitting)
        {
            Rehearse();
            Balances.Look();
        }

        if (Stage.StartsOver)
            StartOver();
        else if (Stage.IsQuitting)
            Kill();
        else
        {
            Replies.Deliver();
            AwaitWork();
        }

        if (killPoint is { IsReached: true } point)
        {
            killPoint = null;
            Kill();
            point.TurnBack();
            throw new Killed();
        }
    }

    /// <summary>
    /// Nobody sees the frames, so they aren't painted. This lets all that can be seen now be painted onto nothing, so
    /// that a picture that is missing is an error in every script.
    /// </summary>
    void Rehearse() => Stage.Screen.Tell((graphic, canvas, box, opacity) =>
    {
        if (graphic is Painted painted)
            painted.Rehearse();
        else if (graphic is not Haze)
            graphic.Draw(canvas, box, opacity);
    });

    /// <summary>
    /// Waits for workers and transfers between two frames, so that the game is the same on a busy machine. It doesn't
    /// wait for the replies that are kept back.
    /// </summary>
    void AwaitWork()
    {
        if (!SpinWait.SpinUntil(() => Stage.Routines.WorkAwaited <= Replies.Waiting, LongestWork))
            throw new Failure($"A worker or a transfer didn't end within {LongestWork.TotalSeconds} real seconds.");
        Replies.Date();
    }
}
