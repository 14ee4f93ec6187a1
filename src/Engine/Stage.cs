using System.Collections.Concurrent;

namespace Glyphora.Engine;

/// <summary>
/// One running game. Everything that lives as long as the game belongs to it. So several games can run one after the
/// other, or side by side on threads of their own, and none finds what another has left behind.
/// </summary>
public sealed partial class Stage
{
    [ThreadStatic]
    static Stage? current;

    /// <summary>
    /// The game that this code works for. Unlike <see cref="current"/>, it is known on the threads of workers too.
    /// </summary>
    static readonly AsyncLocal<Stage?> Origin = new();

    readonly ConcurrentQueue<Action> handedBack = [];
    readonly List<SceneObject> doomed = [];
    readonly Dictionary<Type, object> ones = [];

    /// <param name="calendar">The date and time of day, and the time zone.</param>
    /// <param name="seed">With the same seed, the game draws the same random numbers.</param>
    public Stage(IHost? host = null, TimeProvider? calendar = null, int? seed = null)
    {
        Enter();
        Host = host ?? new NoHost();
        Calendar = calendar ?? new MachineTime();
        Dice = seed is { } number ? new Random(number) : new Random();
        Screen = new Screen(this);
        Input = new Input(this);
        Scenes = new Scenes(this);
    }

    /// <summary>The game that runs on this thread.</summary>
    public static Stage Current =>
        current ?? throw new InvalidOperationException("No game is running on this thread.");

    /// <summary>Whether this thread has a game; workers have none.</summary>
    public static bool IsRunning => current != null;

    /// <summary>The pictures, fonts, sounds and texts that the game is made of.</summary>
    public static Resources Resources => One<Resources>();

    public IHost Host { get; }

    public TimeProvider Calendar { get; }

    public Random Dice { get; set; }

    public Clock Clock { get; } = new();

    public Screen Screen { get; }

    public Input Input { get; }

    public Scenes Scenes { get; }

    public Routines Routines { get; } = new();

    public Tweens Tweens { get; } = new();

    public Layouts Layouts { get; } = new();

    public SoundBoard Sounds { get; } = new();

    internal Callbacks Callbacks { get; } = new();

    /// <summary>On a worker, the game that it works for.</summary>
    internal static Stage? Employer => Origin.Value == current ? null : Origin.Value;

    /// <summary>Whether the game is minimised, or something covers it.</summary>
    public bool IsPaused { get; private set; }

    public bool IsMinimised { get; private set; }

    /// <summary>
    /// For all that lies below this object the game's time stands still: no updates and fixed steps, and its routines
    /// and tweens wait where they are.
    /// </summary>
    public SceneObject? Frozen { get; set; }

    /// <summary>
    /// What lies over the whole game and pauses it; null when nothing does. Frames and real time go on meanwhile, the
    /// game's own time doesn't, and all keys go to the cover.
    /// </summary>
    public SceneObject? Cover
    {
        get;
        set
        {
            field = value;
            TellPause();
        }
    }

    /// <summary>Whether the game ends after this frame.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Whether the game ends only to begin again, in the same window: see <see cref="StartOver"/>.</summary>
    public bool StartsOver { get; private set; }

    public event Action<bool>? Paused;

    public event Action? Quitting;

    /// <summary>Raised when a frame is over. What it has changed can be stored now.</summary>
    public event Action? FrameEnded;

    /// <summary>
    /// The one object of its kind in the running game, made on first use. State that would otherwise be static
    /// lives in such an object.
    /// </summary>
    public static T One<T>() where T : class, new()
    {
        var ones = Current.ones;
        if (!ones.TryGetValue(typeof(T), out var one))
            ones[typeof(T)] = one = new T();
        return (T)one;
    }

    /// <summary>
    /// Does everything that happens in one frame, in its order. A frame that is <see cref="Screen.IsLate"/> doesn't end
    /// yet: the next calls only try to show it.
    /// </summary>
    /// <param name="seconds">What has passed since the last frame.</param>
    public void Frame(double seconds)
    {
        Enter();
        Screen.Begin();
        if (!Screen.IsLate)
            Advance(seconds);
        Screen.Show();
        if (Screen.IsLate && !IsQuitting)
            return;

        Routines.Advance(Moment.EndOfFrame);
        Sweep();
        FrameEnded?.Invoke();
    }

    /// <summary>Called from a worker thread: runs the action at the start of the next frame.</summary>
    public void HandBack(Action result) => handedBack.Enqueue(result);

    /// <summary>Called by the host when the game is minimised and restored. Losing the focus is no pause.</summary>
    public void Pause(bool paused)
    {
        IsMinimised = paused;
        TellPause();
    }

    /// <summary>Ends the game after this frame. Asking again changes nothing.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;

        IsQuitting = true;
        foreach (var listener in Delegate.EnumerateInvocationList(Quitting))
            Log.Try(listener, "A listener to the game's end failed");
    }

    /// <summary>
    /// Ends the game after this frame, and lets it begin again at once. Nothing that it has in memory lives on.
    /// </summary>
    public void StartOver()
    {
        StartsOver |= !IsQuitting;
        Quit();
    }

    internal void Doom(SceneObject thing) => doomed.Add(thing);

    void Enter() => Origin.Value = current = this;

    void Advance(double seconds)
    {
        Host.Gather(Input);
        Screen.Follow();
        Input.Deliver();
        TakeBack();

        Clock.Advance(seconds, isHeld: Cover != null);
        Scenes.Advance();
        Callbacks.RunStarts();
        while (Clock.TakeFixedStep())
            Callbacks.RunFixedSteps();
        Callbacks.RunUpdates();
        Tweens.Advance(Clock);
        Routines.Advance(Moment.Update); // after the tweens, so that a storyboard goes on without a pause
        Tweens.Settle(Clock);
        Sounds.Advance(Clock);
        Layouts.Arrange(); // so that late updates find everything in its place
        Callbacks.RunLateUpdates();
        Layouts.Arrange();
    }

    /// <summary>
    /// Takes the pointer away, and tells everybody when the game is paused and when it goes on. A game that is
    /// minimised and covered is paused once.
    /// </summary>
    void TellPause()
    {
        Enter();
        Input.Interrupt();
        var paused = IsMinimised || Cover != null;
        if (IsPaused == paused)
            return;

        IsPaused = paused;
        Callbacks.RunPause(paused);
        foreach (var listener in Delegate.EnumerateInvocationList(Paused))
            Log.Try(() => listener(paused), "A listener to pauses failed");
    }

    void TakeBack()
    {
        for (var waiting = handedBack.Count; waiting > 0 && handedBack.TryDequeue(out var result); waiting--)
            Log.Try(result, "What a worker handed back failed");
    }

    void Sweep()
    {
        // Destroying one object can doom others, which are swept with it.
        for (var i = 0; i < doomed.Count; i++)
            doomed[i].DestroyNow();
        doomed.Clear();
    }
}
