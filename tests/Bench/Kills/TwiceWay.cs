using System.Collections;
using System.Numerics;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Minigames;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// Each tap of a script is a double click, by quick hands or by slow ones. Whoever double-clicks ends where somebody
/// does who clicks once.
/// </summary>
sealed class TwiceWay : Way
{
    /// <summary>The seconds from one half to the other.</summary>
    static readonly Dictionary<string, double> Rhythms = new()
    {
        ["quickly"] = Session.DoubleClickSeconds,
        ["slowly"] = 0.5,
    };

    public override string Name => "twice";

    public override bool Replays => true;

    public override IReadOnlyList<string> FormsOf(string script) => [.. Rhythms.Keys];

    /// <summary>
    /// A double click opens the tester's panel, and its switches count each. What testers win in a contest differs from
    /// one play to the next, even with single taps. Who restores a progress there clicks on in a rhythm of their own,
    /// and the hamper's show is over sooner for who clicks again.
    /// </summary>
    public override bool Suits(string script) =>
        script is not ("debug/panel" or "debug/contests" or "restore/double-click" or "offers/bundles");

    public override void Go(Comer player) => throw new NotSupportedException("A whole script is played.");

    /// <param name="form">The rhythm of the double clicks; empty for single taps.</param>
    /// <param name="hasSteadyDice">Whether the dice are other ones than the script's own.</param>
    public Estate Play(string script, string form, bool hasSteadyDice)
    {
        using var played = new Performance(script);
        var session = played.Session;
        if (hasSteadyDice)
            session.Arrange(() => Stage.Current.Dice = new FrameDice(Stage.Current));
        var acts = 0;
        session.Acting += () => acts++;
        session.Tapped += (at, thing) =>
        {
            if (form != "" && !CountsEach(at))
                Stage.Current.Routines.Run(TapAgain(at, thing, acts));
        };

        Dictionary<string, Estate> diary = [];
        var end = "";
        played.StepEnded += () =>
        {
            if (session.IsRunning)
                diary[$"{played.LineNumber}: {played.Line}"] = Look();
        };
        try
        {
            played.Play();
        }
        catch (Failure wrong)
        {
            end = wrong.Message.Split(" Visible: ")[0]; // what else is there may differ
        }

        // The script goes on meanwhile, so that both plays take the same time.
        IEnumerator TapAgain(Vector2 at, SceneObject? thing, int last)
        {
            var input = Stage.Current.Input;
            yield return Wait.RealSeconds(Rhythms[form]);
            if (acts != last)
                yield break; // the script is quicker
            if (form == "slowly" && ButtonOf(thing) == ButtonOf(Find(at)))
                yield break; // who sees it still there may want two of them

            input.Add(new(InputKind.Down, at, Session.Finger));
            input.Add(new(InputKind.Up, at, Session.Finger)); // at once, since the script may go on now
        }

        diary = diary.ToDictionary(line => line.Key, line => line.Value.Without(DrawnIn(script)));
        var last = diary.Values.LastOrDefault() ?? new Estate([], "", 0, 0);
        return last with { Things = new(last.Things) { ["end"] = end }, Diary = diary };
    }

    public override string Judge(string form, Estate back, Estate before, Estate after)
    {
        if (after["end"] is not "" and var wrong)
            return $"it can't be played with single taps, either: {wrong}";
        if (base.Judge(form, back, before, after) is not (not "" and var fault))
            return "";

        var first = after.Diary.FirstOrDefault(line =>
            !back.Diary.TryGetValue(line.Key, out var twice) || twice.Compare(line.Value, line.Value, []) != "");
        return $"since: {first.Key}\n    {fault}";
    }

    /// <summary>What is drawn by lot in a script, so that it differs from one play to the next.</summary>
    static string[] DrawnIn(string script) => script switch
    {
        "restore/midst" => ["WordHuntEvent", "LightningLevelsEventHandler"], // which word a level hides, and where
        "alphabet/alphabet" => ["cards", "pet:HUSKY"], // what a chest holds
        _ when script.StartsWith("category-packs/") => ["apples", "cup score"], // boards, and long words pay more
        _ => [],
    };

    /// <summary>Whether a thing is there to be clicked quickly: an arrow that turns pages, or a letter's key.</summary>
    static bool CountsEach(Vector2 at) =>
        ButtonOf(Find(at)) is LetterKey or RoundButton { IsSilent: true, Icon: not null };

    static SceneObject? Find(Vector2 at) => Stage.Current.Input.Find(Stage.Current.Screen.FromPixels(at));

    static Engine.Button? ButtonOf(SceneObject? thing) => thing?.FindAbove<Engine.Button>();

    static Estate Look()
    {
        var scenes = Stage.Current.Scenes;
        var windows = scenes.FindAll<VLMWindow>()
            .Where(window => window.IsWorking).Select(window => window.Object.Name);
        var now = Estate.Now;
        now.Things["scenes"] = string.Join(' ', scenes.All.Select(scene => scene.Name));
        now.Things["windows"] = string.Join(' ', windows);
        return now;
    }
}
