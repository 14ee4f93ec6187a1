namespace Glyphora.Client;

/// <summary>
/// Names what the tuning sets and nobody reads, because it is probably misspelt. For that, nobody has to keep a list of
/// all names: a section that is watched notices by itself what the game looks for in it. The game's own tuning has the
/// names that only some of our games know, or look for only at times.
/// </summary>
public static class Unread
{
    const int MostSlips = 2;

    /// <summary>The longest name that is compared with others.</summary>
    const int Longest = 50;

    /// <summary>Compares keys as usual, and remembers each that somebody looks for.</summary>
    sealed class Attention : IEqualityComparer<string>
    {
        public HashSet<string> Asked { get; } = [];

        public bool IsOn { get; set; }

        public bool Equals(string? one, string? other) => one == other;

        public int GetHashCode(string key)
        {
            if (IsOn)
                Asked.Add(key);
            return key.GetHashCode();
        }
    }

    sealed class Watched
    {
        /// <summary>By path. What was looked for in one reply need not be looked for in the next.</summary>
        public readonly Dictionary<string, Attention> Attention = [];
    }

    sealed class Known
    {
        /// <summary>The paths of all members in the game's own tuning, and of those that were named already.</summary>
        public readonly HashSet<string> Paths = [];

        public Known()
        {
            foreach (var file in Assets.In("game/server"))
                Add("", Json.Read(Stage.One<Resources>().Text(file), Json.WithComments));
        }

        void Add(string path, object? value)
        {
            foreach (var element in value as List<object?> ?? [])
                Add(path, element);
            foreach (var (name, member) in value as Dictionary<string, object?> ?? [])
            {
                Paths.Add($"{path}{name}");
                Add($"{path}{name}.", member);
            }
        }
    }

    /// <summary>A copy of a section, which is to be read instead of it.</summary>
    /// <param name="path">Where the section stands in the tuning.</param>
    public static Dictionary<string, object?> Watch(string path, Dictionary<string, object?> section)
    {
        var attentions = Stage.One<Watched>().Attention;
        var attention = attentions[path] = attentions.GetValueOrDefault(path) ?? new();
        attention.IsOn = false;
        var watched = section.ToDictionary(
            member => member.Key, member => Copy($"{path}.{member.Key}", member.Value), attention);
        attention.IsOn = true;
        return watched;

        static object? Copy(string path, object? value) => value switch
        {
            Dictionary<string, object?> inner => Watch(path, inner),
            List<object?> list => list.ConvertAll(element => Copy(path, element)),
            _ => value,
        };
    }

    /// <summary>
    /// Names the members of a watched section that nobody has looked for by now. One that was read as a whole has none,
    /// but the sections in it may.
    /// </summary>
    public static void Tell(string path, object? section)
    {
        if (section is List<object?> list)
            list.ForEach(element => Tell(path, element));
        if (section is not Dictionary<string, object?> { Comparer: Attention { Asked: var asked } } members)
            return;

        foreach (var (name, value) in members)
        {
            if (asked.Count == 0 || asked.Contains(name))
                Tell($"{path}.{name}", value);
            else
                Tell(path, name, asked);
        }
    }

    /// <summary>Names a member that nobody reads, once in each run.</summary>
    /// <param name="known">The names that could be meant.</param>
    public static void Tell(string path, string name, IEnumerable<string> known)
    {
        if (name.Length > Longest || !Stage.One<Known>().Paths.Add($"{path}.{name}"))
            return;

        var meant = known.Select(other => (Name: other, Slips: Slips(name, other))).MinBy(other => other.Slips);
        var question = meant.Slips <= Math.Min(MostSlips, name.Length / 2) ? $" Is \"{meant.Name}\" meant?" : "";
        Log.Warning($"Nobody reads \"{name}\" in the tuning's {path}.{question}");
    }

    /// <summary>How many letters have to be added, left out or changed to make one name of the other.</summary>
    static int Slips(string one, string other)
    {
        var row = Enumerable.Range(0, other.Length + 1).ToArray();
        foreach (var letter in one)
        {
            var before = row[0]++;
            for (var i = 1; i < row.Length; i++)
            {
                var changed = letter == other[i - 1] ? before : before + 1;
                (before, row[i]) = (row[i], Math.Min(changed, Math.Min(row[i], row[i - 1]) + 1));
            }
        }

        return row[^1];
    }
}
