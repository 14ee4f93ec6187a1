using System.Numerics;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// Plays scripts, and gives the window another shape for a moment whenever the player is about to touch something while
/// a popup, a lesson or a tip is open. That stands where it does in a window that has the shape from the start.
/// </summary>
static class ShapeFigures
{
    public const string Argument = "shapes";

    const double Settling = 0.7, Glance = 0.1; // in seconds
    const float Tolerance = 12; // in pixels

    static readonly SKSizeI Usual = new(1080, 1920), Other = new(1920, 1080);

    /// <param name="scripts">Such as "cup/cup"; none for all.</param>
    public static void Measure(Figures figures, string[] scripts)
    {
        var (looks, strays) = (0, 0);
        Console.SetError(TextWriter.Null); // where each game tells its warnings
        foreach (var script in scripts is [] ? Scenarios.All.Order(StringComparer.Ordinal) : scripts.AsEnumerable())
        {
            var (reshaped, expected) = (Play(script, Usual), Play(script, Other));
            foreach (var (moment, places) in reshaped)
            {
                // Some things come by chance, and make a card larger.
                if (!expected.TryGetValue(moment, out var there) || !there.Keys.ToHashSet().SetEquals(places.Keys))
                    continue;

                looks++;
                if (places.Keys.FirstOrDefault(thing => Vector2.Distance(places[thing], there[thing]) > Tolerance)
                    is not { } stray)
                    continue;

                strays++;
                Console.WriteLine($"{script}, {moment}: {stray} is at {places[stray]:0}, not {there[stray]:0}");
            }
        }

        figures.Add($"Of {looks} looks at a reshaped window, those with a stray", strays, 0);
    }

    /// <returns>For each moment what is there in the other shape, with its place in the window.</returns>
    static Dictionary<string, Dictionary<string, Vector2>> Play(string script, SKSizeI window)
    {
        using var played = new Performance(script);
        var session = played.Session;
        Dictionary<string, Dictionary<string, Vector2>> looks = [];
        session.Arrange(() => ((HeadlessHost)Stage.Current.Host).Size = window);
        session.Acting += Look;
        try
        {
            played.Play();
        }
        catch (Failure)
        {
            // It touches a certain pixel, which is elsewhere in the other window.
        }

        return looks;

        void Look()
        {
            if (session.Stage.IsMinimised || !Seen().Any())
                return;

            var size = session.Stage.Host.Size;
            session.Pass(Settling); // what slides in is there
            session.Resize(Other.Width, Other.Height);
            session.Pass(Settling);
            var before = Places();
            session.Pass(Glance);
            looks[$"look {looks.Count + 1}, {played.Line}"] = Places().ToDictionary(place => place.Key, place =>
                before.GetValueOrDefault(place.Key) == place.Value ? place.Value : new(float.NaN)); // it moves
            session.Resize(size.Width, size.Height);
            session.Pass(Settling);
        }

        Dictionary<string, Vector2> Places() => Seen().GroupBy(thing => $"{thing}")
            .ToDictionary(things => things.Key, things => session.Eyes.Middle(things.First()));

        // What scrolls is where the player has left it.
        IEnumerable<SceneObject> Seen() => session.Stage.Scenes.FindAll<Component>()
            .Where(part => part is Painted or PointingHand).Select(part => part.Object)
            .Where(thing => thing.FindAbove<ScrollView>() == null && IsOverGame(thing) &&
                session.Stage.Screen.PixelsOf(thing).Width > 0); // a coin that has landed is there, but has no size
    }

    static bool IsOverGame(SceneObject thing) => thing.FindAbove<VLMWindow>() != null ||
        thing.FindAbove<GameMaskOverlay>() != null || thing.FindAbove<DynamicToolTip>() != null;
}
