namespace Glyphora.Engine;

/// <summary>
/// All sounds of the game by name. "Name.3.opus" is a sound's third take; takes are asked for by number, or drawn by
/// lot. "Name+3.opus" is the third take of a sound that climbs while it is repeated.
/// </summary>
public sealed class SoundBoard
{
    readonly HashSet<string> missed = [];
    readonly Random lots = new(); // apart from those of the rules, which mustn't depend on what is heard
    Dictionary<string, Takes>? sounds;
    double now;

    internal SoundBoard()
    {
        Effects = new(this);
        Music = new(this);
        Cover = new(this);
    }

    public SoundChannel Effects { get; }

    public SoundChannel Music { get; }

    /// <summary>The sounds of what covers the game. They are heard while the game itself is muted.</summary>
    public SoundChannel Cover { get; }

    Dictionary<string, Takes> Sounds => sounds ??= List();

    /// <returns>How many takes a sound has; 0 when there is no such sound.</returns>
    public int CountTakes(string name) => Sounds.GetValueOrDefault(name)?.Files.Count ?? 0;

    /// <returns>Whether the sound gets higher while it is repeated.</returns>
    public bool Climbs(string name) => Sounds.GetValueOrDefault(name)?.Climbs == true;

    /// <param name="delay">The seconds after which the take should start, because another one has just started.</param>
    internal SoundFile? Find(string name, int? take, out double delay)
    {
        delay = 0;
        if (!Sounds.TryGetValue(name, out var takes))
        {
            if (missed.Add(name))
                Log.Error($"There is no sound \"{name}\".");
            return null;
        }

        var number = take ?? (takes.Climbs ? takes.Climb(now) : lots.Next(takes.Files.Count) + 1);
        if (number < 1 || number > takes.Files.Count)
            return null;

        if (takes.KeepApart(number, now) is not { } wait)
            return null;

        delay = wait;
        return takes.Open(number);
    }

    internal void Advance(Clock clock)
    {
        now = clock.RealNow;
        Effects.Advance(clock.RealDelta);
        Music.Advance(clock.RealDelta);
        Cover.Advance(clock.RealDelta);
    }

    static Dictionary<string, Takes> List()
    {
        var found = new Dictionary<string, Takes>(StringComparer.OrdinalIgnoreCase);
        foreach (var path in Assets.In("sounds"))
        {
            var name = path["sounds/".Length..];
            var mark = name.LastIndexOfAny(['.', '+']);
            var take = 1;
            var climbs = mark > 0 && name[mark] == '+';
            if (mark > 0 && int.TryParse(name[(mark + 1)..], out var number))
                (name, take) = (name[..mark], number);

            if (!found.TryGetValue(name, out var takes))
                found[name] = takes = new(climbs);
            takes.Files[take] = Assets.Find(path)!;
        }

        return found;
    }

    sealed class Takes(bool climbs)
    {
        /// <summary>After a pause of this many seconds, a climbing sound begins with its first take again.</summary>
        const double Pause = 0.6;

        /// <summary>
        /// The shortest time between the starts of two takes, in seconds. Closer together, two sound like a chord, and
        /// many like a noise.
        /// </summary>
        const double Gap = 0.05;

        /// <summary>
        /// The longest time in seconds that a take waits for the others. A take that would have to wait longer is left
        /// out.
        /// </summary>
        const double LongestDelay = 0.4;

        readonly Dictionary<int, SoundFile?> open = [];
        double last = double.NegativeInfinity, start = double.NegativeInfinity;
        int step, latest;

        public bool Climbs => climbs;

        public SortedList<int, string> Files { get; } = [];

        public SoundFile? Open(int take)
        {
            if (!open.TryGetValue(take, out var file))
            {
                Log.Try(() => file = new(Files[take]), $"The sound {Files[take]} can't be read");
                open[take] = file; // null too, so that the failure is logged only once
            }

            return file;
        }

        /// <returns>The seconds to wait; null when too many are waiting.</returns>
        public double? KeepApart(int take, double now)
        {
            if (Files.Count == 1 || take == latest && start >= now)
                return Math.Max(0, start - now);

            var next = Math.Max(start + Gap, now);
            if (next > now + LongestDelay)
                return null;

            start = next;
            latest = take;
            return start - now;
        }

        /// <summary>
        /// The next take of a climbing sound. Played soon after the last one, it is a step higher; at the top, the last
        /// two takes alternate.
        /// </summary>
        public int Climb(double now)
        {
            step = now - last >= Pause ? 1 : step < Files.Count ? step + 1 : Math.Max(1, step - 1);
            last = now;
            return step;
        }
    }
}
