using System.Numerics;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// Plays scripts in windows of many shapes, and finds what the player can't see since something else lies on it, since
/// it has made way for something that stays, or since the window ends there. Its pictures are in build/covers.
/// </summary>
static class CoverFigures
{
    public const string Argument = "covers";

    const string Folder = "build/covers";

    /// <summary>The shape that the scripts were written for.</summary>
    const string Usual = "9:16";

    /// <summary>A few scripts know their way in the usual window only. They are watched until they lose it.</summary>
    const double Lost = 0.1;

    static readonly Dictionary<string, SKSizeI> Shapes = new()
    {
        [Usual] = new(540, 960),
        ["3:4"] = new(540, 720),
        ["1:1"] = new(720, 720),
        ["16:9"] = new(1280, 720),
        ["9:21"] = new(540, 1260),
    };

    /// <param name="words">A <see cref="Selection"/>, and shapes, such as "9:16", or else all.</param>
    public static void Measure(Figures figures, string[] words)
    {
        var selection = new Selection(words);
        var shapes = selection.Choose(Shapes.Keys, shape => shape);
        (string Script, string Shape)[] plays =
            [.. selection.Scripts.SelectMany(script => shapes, (script, shape) => (script, shape))];
        new Random(Selection.Seed).Shuffle(plays);
        plays = plays[..(int)Math.Ceiling(plays.Length * selection.Share)];

        figures.Add("Of 3 things that are hidden on purpose, those it misses", 3 - FindPlanted(), 0);
        selection.MakeRoom();
        Directory.CreateDirectory(Folder);
        HashSet<string> known = [];
        var (played, failures) = (0, 0);
        Parallel.ForEach(plays, new ParallelOptions { MaxDegreeOfParallelism = selection.Games }, play =>
        {
            if (selection.IsTimeOver)
                return;

            var findings = Watch(play.Script, play.Shape, out var failure);
            lock (known)
            {
                played++;
                failures += failure == "" ? 0 : 1;
                Console.WriteLine($"{selection.Minutes,5:0.0} min {play.Script} in {play.Shape} {failure}".TrimEnd());
                foreach (var finding in findings)
                {
                    Console.WriteLine($"  {finding}");
                    if (known.Add(finding.What))
                        File.WriteAllBytes($"{Folder}/{known.Count}.png", finding.Picture);
                }
            }
        });

        figures.AddPlayed(played);
        figures.Add($"Of {played} plays, those that lost their way", failures, Math.Ceiling(played * Lost));
        figures.Add("Things that were hidden for longer than a moment", known.Count, 0);
    }

    /// <summary>
    /// Hides a letter of the wheel, lets a text leave the window and the coins make way, and looks whether all three
    /// are found.
    /// </summary>
    static int FindPlanted()
    {
        using var game = new PlayedGame();
        game.Do("given level 2", "play 0");
        using var onlooker = new Onlooker(game.Session.Stage, () => "planted");
        game.Do("wait 2");
        var wheel = Pan.Instance!.Letters;
        Plant("Sheet", Pan.Instance.GetLetterPosition(0)).Add(new Sheet());
        Plant("Text", new(-Screen.CanvasWidth / 2, 0)).Add(new Label("HALF OF IT", new(60, SKColors.Black)));
        var coins = LevelScreen.Instance!.Find(LevelEntry.Coins)!.AtWorld(default);
        Plant("Notice", coins).Add(new Momentary(Client.Moment.Notice, Plant("Face", coins)));
        game.Do("wait 5");
        string[] planted =
        [
            "a letter on the wheel <= Letters/Sheet", "Letters/Text <= the window's edge",
            "Top/Place of Coins made way for Letters/Notice",
        ];
        return planted.Intersect(onlooker.Findings.Select(finding => finding.What)).Count();

        SceneObject Plant(string name, Vector2 place) =>
            new(name, wheel) { Size = new(300), Position = wheel.FromWorld(place) };
    }

    static List<Finding> Watch(string script, string shape, out string failure)
    {
        using var performance = new Performance(script);
        performance.Session.IsReshaped = shape != Usual;
        List<Onlooker> onlookers = []; // one for each start of the game
        performance.Session.Arrange(() =>
        {
            ((HeadlessHost)Stage.Current.Host).Size = Shapes[shape];
            onlookers.Add(new(Stage.Current, () => performance.Line));
        });
        performance.Session.Acting += () => onlookers[^1].NoteAct();
        try
        {
            performance.Play();
            failure = "";
        }
        catch (Failure wrong)
        {
            failure = wrong.Message;
        }

        onlookers.ForEach(onlooker => onlooker.Dispose());
        return [.. onlookers.SelectMany(onlooker => onlooker.Findings).DistinctBy(finding => finding.What)];
    }
}
