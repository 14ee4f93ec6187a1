/*
 * Builds the card above the pack list that counts finished packs towards a gift. The constructor
 * places the parts once; Show then sets them for a given count and target, and Advance animates a
 * later count. Call Show first, because Advance leaves the task text and the meter's steps as they
 * are.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Shows how many finished packs the next gift takes, and how many of them the player has.</summary>
sealed class GoalBoard
{
    static readonly Vector2 GiftPlace = new(362, -34);

    readonly ProgressBar meter;
    readonly Label count, task;

    public GoalBoard(SceneObject list)
    {
        Object = new("Goal", list) { Anchor = new(0.5f, 1), Y = -226, Size = new(992, 340) };
        Object.Add(new Painting(
            (canvas, look, box) => Painters.Card.Paint(canvas, look, box), margin: 64, state: "card"));

        var levels = string.Format(
            Texts.Say("category_list_pack", "{0} Levels in each Pack"), App.GetGameEcon().CategoryShowLevelsDisplay);
        Place("Levels", new(0, 168), new(640, 96)).Add(new Ribbon { Text = levels, Tone = Tone.Info });
        task = Place("Task", new(-96, 40), new(680, 60)).Add(new Label("", Theme.Skin.Heading) { Wraps = false });
        meter = Place("Meter", new(-76, -56), new(720, 68)).Add(new ProgressBar());
        // Shares the meter's place and is added after it, so that the figures lie over the bar.
        count = Place("Count", new(-76, -56), new(200, 68)).Add(new Label("", TextStyles.Prize(50)));
        Gift = Place("Gift", GiftPlace, new(200));
        Gift.Add(new Artwork { Name = "gift" });

        SceneObject Place(string name, Vector2 position, Vector2 size) =>
            new(name, Object) { Position = position, Size = size };
    }

    public SceneObject Object { get; }

    public SceneObject Gift { get; }

    public void Show(int done, int target)
    {
        task.Text = string.Format(Texts.Say("pack_goal", "Finish {0} packs to win a gift!"), target);
        count.Text = $"{done}/{target}";
        meter.Steps = target;
        meter.Fill = Part(done, target);
        // Gift is open to callers, who may have moved, scaled or faded it, so each Show puts it
        // back.
        Gift.Position = GiftPlace;
        Gift.Scale = Vector2.One;
        Gift.GetOrAdd<Group>().Alpha = 1;
    }

    /// <summary>
    /// The figures change at once, while the returned tween fills the meter in half a second, so a
    /// caller can wait for it.
    /// </summary>
    public Tween Advance(int done, int target)
    {
        count.Text = $"{done}/{target}";
        count.Object.Punch(by: 0.8f, seconds: 0.35f);
        return meter.FillTo(Part(done, target), 0.5f);
    }

    /// <summary>
    /// The cast avoids whole-number division: 2 of 5 gives 0.4. A target of zero gives an empty
    /// meter.
    /// </summary>
    static float Part(int done, int target) => target > 0 ? (float)done / target : 0;
}
