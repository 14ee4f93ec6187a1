using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>Finds what was in sight, and has made way for something that lies in its place now.</summary>
sealed class Absences(Stage stage)
{
    readonly HashSet<SceneObject> inSight = [];

    public IEnumerable<Overlap> Find()
    {
        foreach (var group in stage.Scenes.FindAll<Group>())
        {
            var thing = group.Object;
            if (group.Alpha > 0)
                inSight.Add(thing);
            else if (!group.ReceivesTouches && inSight.Contains(thing) && IsMissed(thing) &&
                Momentary.Above(thing, isInWindow: thing.FindAbove<VLMWindow>() != null) is { } by &&
                by.Kind != Client.Moment.Word) // which stays for as long as the player spells it
                yield return new(thing, by.Object, Share: 1, HasMadeWay: true);
        }
    }

    /// <summary>
    /// Whether it would say something, or be of use. The title isn't missed: its place is for what stays longer. Nor is
    /// what comes for a moment itself, and waits for its turn.
    /// </summary>
    static bool IsMissed(SceneObject thing) =>
        thing.Get<Momentary>() == null &&
        LevelScreen.Instance?.Find(LevelEntry.Title)?.IsBelow(thing) != true &&
        (thing.FindAll<IText>().Any(text => text.Text != "") || thing.Find<Button>() != null);
}
