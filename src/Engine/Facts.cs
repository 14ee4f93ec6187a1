using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// What the game tells about itself by name, to whoever plays it from a script:
/// <c>Facts.Tell("coins", () => player.Coins)</c>.
/// </summary>
public static class Facts
{
    sealed class Known
    {
        public readonly SortedDictionary<string, Func<string, object?>> Values = [];
        public readonly SortedDictionary<string, Func<string, IEnumerable<Vector2>>> Ways = [];
    }

    /// <summary>All names that can be asked for.</summary>
    public static IEnumerable<string> Names => Stage.One<Known>().Values.Keys;

    public static void Tell(string name, Func<object?> value) => Stage.One<Known>().Values[name] = _ => value();

    /// <summary>
    /// Tells a family of values. The family "stored" answers when "stored:KEY" is asked for, and its function gets KEY.
    /// </summary>
    public static void Tell(string family, Func<string, object?> value) =>
        Stage.One<Known>().Values[family + ":"] = value;

    /// <summary>
    /// Tells how the pointer has to move to do something with a word. The verb "sweep" answers when "sweep CAT" is
    /// asked for. The points are those of the canvas, in design units.
    /// </summary>
    public static void Show(string verb, Func<string, IEnumerable<Vector2>> way) => Stage.One<Known>().Ways[verb] = way;

    /// <returns>Whether anything has that name.</returns>
    public static bool Ask(string name, out object? value)
    {
        var values = Stage.One<Known>().Values;
        var familyEnd = name.IndexOf(':') + 1;
        var isKnown = values.TryGetValue(name, out var tell) || values.TryGetValue(name[..familyEnd], out tell);
        value = isKnown ? tell!(name[familyEnd..]) : null;
        return isKnown;
    }

    /// <returns>The way, or null when nothing in the game knows it now.</returns>
    public static IEnumerable<Vector2>? Way(string verb, string word) =>
        Stage.One<Known>().Ways.TryGetValue(verb, out var way) ? way(word) : null;
}
