using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>
/// What an operator may do to the tuning of some features. A change is made to all their lines at once, except those in
/// which the server refuses it, and names the line.
/// </summary>
/// <param name="below">The tunings of which the lines are.</param>
sealed class Retuning(JsonObject lines, IEnumerable<string> below)
{
    public const string Off = "off", Back = "off and on again", Over = "off and on and off";

    const string Misspelt = "misspelt", Less = "-1", Double = "doubled", Most = "a billion";

    static readonly string[] Layers = ["shipped", "everything"];

    static readonly JsonDocumentOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    static readonly Dictionary<string, Func<JsonNode, JsonNode?>> Changes = new()
    {
        ["a day later"] = node => Move(node, 1),
        ["a day earlier"] = node => Move(node, -1),
        [Double] = node => Count(node, number => number * 2),
        ["halved"] = node => Count(node, number => Math.Floor(number / 2)),
        ["shortened"] = node => node is JsonArray { Count: > 1 } list
            ? new JsonArray([.. list.Take(list.Count / 2).Select(item => item?.DeepClone())])
            : null,
        ["0"] = node => Count(node, _ => 0),
        [Less] = node => Count(node, _ => -1),
        [Most] = node => Count(node, _ => 1_000_000_000),
    };

    /// <summary>
    /// The files that a folder's scripts, or a single script, play with, unless there is a file of the folder's name.
    /// </summary>
    static readonly Dictionary<string, string[]> Files = new()
    {
        ["arcade"] = ["fair"],
        ["asking"] = ["rating"],
        ["asking/asking"] = ["email-collection", "more-games", "game-of-the-day"],
        ["core/clicked-lesson"] = ["first-steps", "story"],
        ["core/first-levels"] = ["first-steps", "story"],
        ["daily-bonus"] = ["calendar"],
        ["extras"] = ["mystery-gift"],
        ["golden-multiplier"] = ["tickets"],
        ["invites"] = ["invitations"],
        ["meanings"] = ["definitions"],
    };

    /// <summary>The files that are left. All other scripts play with them.</summary>
    static readonly string[] Common =
    [
        .. Layers.SelectMany(layer => Directory.GetFiles(Arguments.FindTuning(layer)))
            .Select(file => Path.GetFileNameWithoutExtension(file)).Distinct().Order(StringComparer.Ordinal)
            .Except(Files.Values.SelectMany(files => files)).Except(Scenarios.All.Select(FolderOf)),
    ];

    /// <summary>What the server has said before: it is asked about each line.</summary>
    static readonly ConcurrentDictionary<string, (string, string[])> Known = [];

    /// <summary>The changes that can be made to a file, such as "cup".</summary>
    public static IEnumerable<string> KindsOf(string file) =>
    [
        Off, Back, Over,
        .. Changes.Keys.Append(Misspelt).Where(kind => new Retuning(Read(Find(file)), []).PathsOf(kind).Length > 0),
    ];

    /// <summary>
    /// Whether a change may switch features off. Many levels say so by -1, and a raised one does the same to whoever
    /// hasn't begun.
    /// </summary>
    public static bool SwitchesOff(string kind) => kind is Off or Less or Double or Most;

    /// <summary>The files in which a script's features are tuned.</summary>
    /// <param name="script">Such as "cup/cup".</param>
    public static string[] FilesOf(string script)
    {
        var folder = FolderOf(script);
        return Files.GetValueOrDefault(script) ?? Files.GetValueOrDefault(folder) ??
            (File.Exists(Find(folder)) ? [folder] : Common);
    }

    /// <summary>What a file says to the players of a script, which may offer them other things.</summary>
    public static Retuning Of(string file, IReadOnlyList<string> offered)
    {
        var lines = Read(Find(file));
        foreach (var layer in offered.Select(layer => File.Exists(layer) ? layer : Path.Combine(layer, $"{file}.json")))
            Lay(Read(layer), lines);
        lines.Remove("links"); // each has to be as it stands in the world
        lines.Remove("awards"); // each is given once, as it is when the player comes
        return new(lines, offered);
    }

    /// <summary>
    /// The tuning after a change, and the misspelt names in it that the game has to name within two levels.
    /// </summary>
    public (string Lines, string[] Misspelt) Change(string kind) => Known.GetOrAdd($"{lines} {kind}", _ =>
    {
        if (kind == Off)
            return ($"{SwitchOff(lines)}", []);

        using var server = new Examiner(below);
        HashSet<string> changed = [];
        Try(PathsOf(kind));
        string[] named = kind == Misspelt
            ? [.. changed.Where(IsReadSoon).Select(path => Misspell(NameOf(path))).Distinct()]
            : [];
        if (changed.Count == 0)
            changed.UnionWith(PathsOf(kind)); // the server names a line, and the last good tuning stays in force
        return ($"{Rewrite(kind, changed)}", named);

        void Try(string[] paths)
        {
            changed.UnionWith(paths);
            if (paths is [] || server.Takes(Rewrite(kind, changed)))
                return;

            changed.ExceptWith(paths);
            if (paths.Length > 1)
            {
                Try(paths[..(paths.Length / 2)]);
                Try(paths[(paths.Length / 2)..]);
            }
        }
    });

    static string FolderOf(string script) => script.Split('/')[0];

    static string Find(string file) =>
        Layers.Select(layer => Arguments.FindTuning($"{layer}/{file}.json")).OrderByDescending(File.Exists).First();

    static JsonObject Read(string file)
    {
        if (!File.Exists(file))
            return [];

        try
        {
            return JsonNode.Parse(File.ReadAllText(file), documentOptions: Lenient)!.AsObject();
        }
        catch (JsonException)
        {
            return []; // which the script means
        }
    }

    static void Lay(JsonObject layer, JsonObject target)
    {
        foreach (var (name, value) in layer)
        {
            if (value is JsonObject inner && target[name] is JsonObject known)
                Lay(inner, known);
            else if (value != null)
                target[name] = value.DeepClone();
            else
                target.Remove(name);
        }
    }

    static JsonNode? Move(JsonNode node, int days) =>
        node.GetValueKind() == JsonValueKind.String && DateOnly.TryParseExact(
            node.GetValue<string>(), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            ? $"{date.AddDays(days):yyyy-MM-dd}"
            : null;

    static JsonNode? Count(JsonNode node, Func<decimal, decimal> change) =>
        node.GetValueKind() == JsonValueKind.Number ? JsonValue.Create(change(node.GetValue<decimal>())) : null;

    static string Misspell(string name) => name + "z";

    static string NameOf(string path) => path.Split('.')[^1];

    /// <summary>An event's data are read when its next run begins, and a minigame's when it is played.</summary>
    static bool IsReadSoon(string path) => !path.StartsWith(".events.") && !path.StartsWith(".minigames.");

    /// <summary>Whether the sections in here belong to many features.</summary>
    static bool IsShared(string path) => path is "events" or "settings" or "knobs" || path.StartsWith("knobs.");

    static JsonObject SwitchOff(JsonObject members, string path = "") => new(members.Select(member =>
        KeyValuePair.Create(member.Key, IsShared(path + member.Key) && member.Value is JsonObject inner
            ? SwitchOff(inner, $"{path}{member.Key}.")
            : (JsonNode?)null)));

    /// <summary>
    /// All lines with their paths. The elements of a list have one path, as "events.hunt.data[].number".
    /// </summary>
    static IEnumerable<(string Path, JsonNode Value)> All(JsonNode? node, string path) =>
        (node switch
        {
            JsonObject members => members.SelectMany(member => All(member.Value, $"{path}.{member.Key}")),
            JsonArray list => list.SelectMany(item => All(item, $"{path}[]")),
            _ => [],
        }).Prepend((path, node!)).Where(line => line.Item2 != null);

    /// <summary>Where a change can be made.</summary>
    string[] PathsOf(string kind) =>
    [
        .. All(lines, "").Where(line => kind == Misspelt ? IsSetting(line) : Changes[kind](line.Value) != null)
            .Select(line => line.Path).Distinct()
            .Where(path => !path.EndsWith(".number")), // another one names another event
    ];

    /// <summary>Whether this is a name with a value, and no part of the tuning around others.</summary>
    static bool IsSetting((string Path, JsonNode Value) line) => !line.Path.EndsWith(']') &&
        (line.Value is JsonValue || line.Value is JsonArray list && list.All(item => item is JsonValue));

    JsonObject Rewrite(string kind, HashSet<string> changed)
    {
        return Copy(lines, "")!.AsObject();

        JsonNode? Copy(JsonNode? node, string path) => node switch
        {
            not null when kind != Misspelt && changed.Contains(path) => Changes[kind](node),
            JsonObject members => new JsonObject(members.SelectMany(member => CopyMember(member, path))),
            JsonArray list => new JsonArray([.. list.Select(item => Copy(item, $"{path}[]"))]),
            _ => node?.DeepClone(),
        };

        IEnumerable<KeyValuePair<string, JsonNode?>> CopyMember(KeyValuePair<string, JsonNode?> member, string parent)
        {
            var path = $"{parent}.{member.Key}";
            var isMisspelt = kind == Misspelt && changed.Contains(path);
            if (isMisspelt)
                yield return KeyValuePair.Create(Misspell(member.Key), member.Value?.DeepClone());
            yield return KeyValuePair.Create(member.Key, isMisspelt ? null : Copy(member.Value, path));
        }
    }
}
