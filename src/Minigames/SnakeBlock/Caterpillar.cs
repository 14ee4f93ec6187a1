/*
 * Keeps, moves and paints a chain of segments behind a head. Follow is meant to be called for each
 * step of movement: it places and turns the head, then pulls the segments after it in list order.
 * AddTail and RemoveTail change the chain at its far end and raise LengthChanged once myTails is
 * up to date, so that listeners can read Length. Positions come in as rows and are scaled by
 * GardenPath.Unit.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>The body of the snake: a head, and segments that it pulls along like beads on a string.</summary>
public sealed class Caterpillar
{
    const float HeadSize = 2 * SnakeBlockController.SnakeRadius * GardenPath.Unit, TailSize = 0.75f * HeadSize;
    /// <summary>
    /// The distance between neighbours is 0.8 of a segment's size, so the balls overlap by a fifth.
    /// </summary>
    const float Link = 0.8f * TailSize, TurnRate = 7;

    static readonly SKColor Line = Hex("#1C4A26"), Ink = Hex("#22301A");
    static readonly SKColor[] Greens = [Hex("#8CCB3E"), Hex("#4FAE4A")];

    /// <summary>
    /// Ordered from the head to the end of the tail. Follow depends on this order.
    /// </summary>
    readonly List<SceneObject> myTails = [];
    readonly SceneObject tailparent, head;

    public Caterpillar(SceneObject place)
    {
        tailparent = new SceneObject("Tail", place);
        head = new SceneObject("Head", place) { Size = new(HeadSize) };
        head.Add(new Painting(PaintHead, margin: 50, state: "caterpillar"));
    }

    public event Action<int>? LengthChanged;

    public int Length => myTails.Count;

    /// <summary>
    /// LengthChanged isn't raised here, so whoever shows the length must update it after a reset.
    /// </summary>
    public void Reset()
    {
        myTails.Clear();
        tailparent.DestroyChildren();
        head.Position = default;
        head.Rotation = 0;
    }

    public void AddTail()
    {
        // Length is read before the segment joins the list, so the first gets index 0 and the
        // greens alternate.
        var green = Greens[Length % Greens.Length];
        var segment = new SceneObject("Segment", tailparent) { Size = new(TailSize), SiblingIndex = 0 };
        // Hangs the segment one link below the last one, or below the head if there is none yet.
        segment.Position = (myTails.LastOrDefault() ?? head).Position - new Vector2(0, Link);
        segment.Add(new Painting((canvas, _, box) => PaintSegment(canvas, box, green), 26, ("segment", green)));
        myTails.Add(segment);
        head.Punch(by: 0.2f, seconds: 0.25f);
        LengthChanged?.Invoke(Length);
    }

    /// <summary>
    /// Needs at least one segment; an empty list throws at the first index.
    /// </summary>
    public void RemoveTail()
    {
        var crumbs = new SceneObject("Crumbs", tailparent) { Position = myTails[^1].Position };
        crumbs.Add(new Particles(PaintCrumb)
        {
            Life = 0.5f, Speed = (200, 480), Drag = 3, Size = (18, 34), Sizes = [1, 0], Tints = Greens,
        }).Emit(14);
        // The crumbs are an object of their own, so they outlast the segment. They live for 0.5
        // seconds and are removed after 0.6.
        crumbs.Sequence().Wait(0.6f).Call(crumbs.Destroy);
        head.Punch(new Vector2(0.25f, -0.25f), seconds: 0.25f);

        myTails[^1].Destroy();
        myTails.RemoveAt(Length - 1);
        LengthChanged?.Invoke(Length);
    }

    /// <param name="move">How far the head has moved in this step, in rows.</param>
    public void Follow(Vector2 place, Vector2 move, float seconds)
    {
        // The upward vector makes the head face up at rest and softens its turns: a move to the
        // right gives (4, 1), an angle of about -76 degrees. A zero move is caught first, because
        // normalizing it would give NaN.
        var gaze = (move == default ? default : 4 * Vector2.Normalize(move)) + Vector2.UnitY;
        var angle = float.RadiansToDegrees(MathF.Atan2(-gaze.X, gaze.Y));
        // Turns part of the way in each step: 0.02 seconds cover 14 percent of the remaining
        // angle.
        head.Rotation = float.Lerp(head.Rotation, angle, seconds * TurnRate);
        var leader = head.Position = place * GardenPath.Unit;
        foreach (var segment in myTails)
        {
            // Each segment sinks a little, so that the string straightens when the head rests.
            var way = segment.Position - leader - new Vector2(0, 3 * Link * seconds);
            // Puts the segment exactly one link from its leader, in the direction where it already
            // lay, and makes it the leader of the next. If both are at the same point there is no
            // direction, so it goes straight below.
            leader = segment.Position = leader + Link * (way == default ? -Vector2.UnitY : Vector2.Normalize(way));
        }
    }

    /// <summary>Lets the segments blink one after the other. The routine ends when the last one has begun.</summary>
    public IEnumerator Blink()
    {
        // Works on a copy, because segments may be added or removed during the waits, which would
        // break a loop over the list itself.
        foreach (var segment in myTails.ToArray())
        {
            // The fade runs from 1 to 0, so the alpha is set back to 1 at the end, or the segment
            // would stay invisible.
            segment.Fade(0, 0.9f, from: 1).Loop(times: 3).Then(() => segment.Get<Group>()!.Alpha = 1);
            yield return Wait.Seconds(0.1);
        }
    }

    static void PaintCrumb(SKCanvas canvas, SKRect box)
    {
        using var crumb = Shapes.Oval(box);
        canvas.Fill(crumb, White);
    }

    static void PaintBall(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var ball = Shapes.Oval(box);
        canvas.DropShadow(ball, Foliage.Shade.Opacity(0.35f), drop: 8, blur: 10);
        // The fill comes after the stroke and covers its inner half, so 3 of the 6 units remain as
        // an outline.
        canvas.Stroke(ball, colour.Darker(0.6f), 6);
        canvas.Fill(ball, Gradient.Around(box.At(0.62f, 0.3f), box.Width * 0.75f,
            (0, colour.Towards(White, 0.45f)), (0.5f, colour), (1, colour.Darker(0.3f))));
    }

    static void PaintSegment(SKCanvas canvas, SKRect box, SKColor green)
    {
        // The feet are centred just outside the box at both sides and painted before the ball,
        // which hides their inner parts.
        using var feet = Shapes.Circles([(box.At(-0.04f, 0.6f), 9), (box.At(1.04f, 0.6f), 9)]);
        canvas.Stroke(feet, Line, 5);
        canvas.Fill(feet, Hex("#F6A52E"));
        PaintBall(canvas, box, green);
        using var spots =
            Shapes.Circles([(box.At(0.5f, 0.62f), 8), (box.At(0.25f, 0.55f), 5), (box.At(0.75f, 0.55f), 5)]);
        canvas.Fill(spots, Glow);
    }

    static void PaintHead(SKCanvas canvas, Look look, SKRect box)
    {
        // Offsets from here on are fixed units, not parts of the box, so the face doesn't scale if
        // HeadSize changes.
        var at = box.Centre;
        using var feelers = Shapes.Drawn("M-16 -44 Q-20 -70 -36 -78 M16 -44 Q20 -70 36 -78", at);
        using var tips = Shapes.Circles([(at.Moved(-38, -80), 10), (at.Moved(38, -80), 10)]);
        canvas.Stroke(feelers, Line, 7);
        canvas.Stroke(tips, Line, 5);
        canvas.Fill(tips, look.Skin.Alert.Light);
        PaintBall(canvas, box, Hex("#A6DA4A"));

        using var cheeks = Shapes.Circles([(at.Moved(-33, 14), 9), (at.Moved(33, 14), 9)]);
        using var eyes = Shapes.Circles([(at.Moved(-19, -12), 17), (at.Moved(19, -12), 17)]);
        using var pupils = Shapes.Circles([(at.Moved(-18, -17), 9), (at.Moved(18, -17), 9)]);
        // Both glints sit 3 to the right of their pupils, as if lit from one side. Each layer of
        // the eyes must be filled after the one beneath it.
        using var glints = Shapes.Circles([(at.Moved(-15, -20), 3), (at.Moved(21, -20), 3)]);
        using var smile = Shapes.Drawn("M-15 19 Q0 35 15 19", at);
        canvas.Fill(cheeks, Hex("#F2566A", 0.6f), blur: 4);
        canvas.Stroke(eyes, Ink, 4);
        canvas.Fill(eyes, White);
        canvas.Fill(pupils, Ink);
        canvas.Fill(glints, White);
        canvas.Stroke(smile, Ink, 5);
    }
}
