/*
 * Draws the scenes through one view, each thing's own graphics first and its children above them.
 * The private Draw decides whether and how faintly a thing appears, and DrawAll paints it and
 * walks on to its children. Raised things are put off until all scenes are done. While a cover is
 * set, the walk goes on but paints nothing until it reaches that thing. With a Sighting the same
 * walk reports the graphics instead of painting them. The fields hold the state of a single pass,
 * so a pass must end before the same instance starts another.
 */
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Walks the tree and lets every visible graphic draw itself at its place.</summary>
sealed class Drawing
{
    readonly RaisedThings raised = new();
    SKCanvas canvas = null!;
    Matrix3x2 view;
    uint layers;
    SceneObject? cover; // hides all that the walk meets before it; null once nothing is hidden
    Sighting? tell; // gets each graphic in place of the canvas

    public void Draw(
        SKCanvas onto, IReadOnlyList<Scene> scenes, List<Opaque> opaque, Matrix3x2 through, uint ofLayers,
        Sighting? toTell = null)
    {
        canvas = onto;
        tell = toTell;
        view = through;
        layers = ofLayers;
        // If several candidates fill the window, the last in the list becomes the cover.
        foreach (var candidate in opaque)
        {
            if (Shows(candidate.Object) && candidate.Hides(canvas.DeviceClipBounds, view))
                cover = candidate.Object;
        }

        for (var i = 0; i < scenes.Count; i++)
            Draw(scenes[i].Ground, opacity: 1);

        // DrawAll is called directly, as Draw would find the Raised component and put the thing
        // off again. By now the clips of its parents are undone, so they don't cut it off.
        while (raised.TakeLowest(out var thing, out var opacity))
        {
            DrawAll(thing, opacity);
            Mark(thing);
        }

        // A cover left over from this pass could hide everything in the next one.
        canvas = null!;
        cover = null;
    }

    bool Shows(SceneObject thing) => (layers >> thing.Layer & 1) != 0;

    void Draw(SceneObject thing, float opacity)
    {
        if (!thing.IsActive || thing.IsDestroyed)
            return;

        // Under a parent at 0.5, a group with Alpha 0.5 gives 0.25, or 0.5 if it ignores its
        // parents.
        var group = thing.Get<Group>() is { IsWorking: true } found ? found : null;
        if (group != null)
            opacity = group.IgnoresParents ? group.Alpha : opacity * group.Alpha;

        // At 0 the children aren't visited either, so even a group below that ignores its parents
        // stays hidden.
        if (opacity > 0)
        {
            if (thing.Get<Raised>() is { IsWorking: true } above)
                raised.Add(above, opacity);
            else if (opacity < 1 && group?.FadesAsOne == true && tell == null)
                DrawAsOne(thing, opacity);
            else
                DrawAll(thing, opacity);
        }

        Mark(thing);
    }

    /// <summary>
    /// Notes that a thing is in sight. Call this after its children are drawn, as one of them may be the cover.
    /// </summary>
    void Mark(SceneObject thing)
    {
        if (cover == null)
            thing.LastSeen = thing.Stage.Screen.Drawn + 1;
    }

    void DrawAsOne(SceneObject thing, float opacity)
    {
        // The parts are drawn at full strength into a layer, which is then faded as a whole. Faded
        // one by one at 0.5, two parts that overlap would cover 0.75 of what lies behind them.
        using var veil = new SKPaint { Color = Graphic.Veil(opacity) };
        canvas.SaveLayer(veil);
        DrawAll(thing, opacity: 1);
        canvas.Restore();
    }

    void DrawAll(SceneObject thing, float opacity)
    {
        // The count from before any clip, to which both a failed graphic and the end of the clip
        // return.
        var depth = canvas.SaveCount;
        // This has to come before DrawGraphics, which skips everything while a cover is set.
        if (thing == cover)
            cover = null;

        var clip = DrawGraphics(thing, opacity, depth, out var box);
        if (clip != null)
        {
            canvas.Save();
            Place(thing);
            clip.Begin(canvas, box);
        }

        for (var i = 0; i < thing.Children.Count; i++)
            Draw(thing.Children[i], opacity);

        if (clip != null)
        {
            // The children have set matrices of their own, so the thing's is set again for End.
            // RestoreToCount then also closes layers that Begin left open, as Mask does.
            Place(thing);
            clip.End(canvas, box);
            canvas.RestoreToCount(depth);
        }
    }

    /// <returns>What clips the thing's children, if anything does.</returns>
    Clip? DrawGraphics(SceneObject thing, float opacity, int depth, out SKRect box)
    {
        Clip? clip = null;
        var isMeasured = false;
        box = default;
        // Graphics are drawn in the order of the components, and the last working clip wins. It
        // cuts off only the children, even if the thing's own layer isn't shown. Clips skipped
        // under a cover do no harm, as Hides refuses a cover that has a working clip on itself or
        // above.
        for (var i = 0; cover == null && i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (component is not (Graphic or Clip) || !component.IsWorking)
                continue;

            if (!isMeasured)
            {
                isMeasured = true;
                box = thing.PaintBox;
            }

            if (component is Clip found)
                clip = found;
            else if (Shows(thing))
            {
                Place(thing);
                Draw((Graphic)component, box, opacity, depth);
            }
        }

        return clip;
    }

    void Draw(Graphic graphic, SKRect box, float opacity, int depth)
    {
        try
        {
            if (tell == null)
                graphic.Draw(canvas, box, opacity);
            else
                tell(graphic, canvas, box, opacity);
        }
        catch (Exception exception)
        {
            // Left switched on, the graphic would fail again in every frame.
            Log.Error($"{graphic.GetType().Name} on {graphic.Object} could not be drawn and is hidden", exception);
            graphic.Enabled = false;
            // Undoes what the graphic saved on the canvas before it failed, so that the next
            // things are drawn normally.
            canvas.RestoreToCount(depth);
        }
    }

    /// <summary>
    /// Replaces the canvas's matrix rather than adding to it, so no call depends on what was drawn
    /// before. The leftmost factor applies first: y is flipped, then the thing is placed in the
    /// world, then comes the view.
    /// </summary>
    void Place(SceneObject thing)
    {
        // Painters let y point down.
        var matrix = Matrix3x2.CreateScale(1, -1) * thing.ToWorld * view;
        canvas.SetMatrix(matrix.ToSkia());
    }
}

static class Matrices
{
    /// <summary>
    /// Numerics multiplies row vectors and Skia column vectors, so the matrix is transposed: M21,
    /// the share of y in the new x, becomes SkewX.
    /// </summary>
    public static SKMatrix ToSkia(this Matrix3x2 matrix) => new(
        matrix.M11, matrix.M21, matrix.M31,
        matrix.M12, matrix.M22, matrix.M32,
        0, 0, 1);

    /// <summary>
    /// The perspective row is dropped, so only matrices without perspective survive the way there
    /// and back.
    /// </summary>
    public static Matrix3x2 ToMatrix(this SKMatrix matrix) => new(
        matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
}
