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

    public void Draw(SKCanvas onto, IReadOnlyList<Scene> scenes, Matrix3x2 through, uint ofLayers)
    {
        (canvas, view, layers) = (onto, through, ofLayers);
        for (var i = 0; i < scenes.Count; i++)
            Draw(scenes[i].Ground, opacity: 1);

        while (raised.TakeLowest(out var thing, out var opacity))
            DrawAll(thing, opacity);

        canvas = null!;
    }

    void Draw(SceneObject thing, float opacity)
    {
        if (!thing.IsActive || thing.IsDestroyed)
            return;

        var group = thing.Get<Group>() is { IsWorking: true } found ? found : null;
        if (group != null)
            opacity = group.IgnoresParents ? group.Alpha : opacity * group.Alpha;
        if (opacity <= 0)
            return;

        if (thing.Get<Raised>() is { IsWorking: true } above)
            raised.Add(above, opacity);
        else if (opacity < 1 && group?.FadesAsOne == true)
            DrawAsOne(thing, opacity);
        else
            DrawAll(thing, opacity);
    }

    void DrawAsOne(SceneObject thing, float opacity)
    {
        using var veil = new SKPaint { Color = Graphic.Veil(opacity) };
        canvas.SaveLayer(veil);
        DrawAll(thing, opacity: 1);
        canvas.Restore();
    }

    void DrawAll(SceneObject thing, float opacity)
    {
        Clip? clip = null;
        var isPlaced = false;
        var box = default(SKRect);
        var depth = canvas.SaveCount;

        for (var i = 0; i < thing.Components.Count; i++)
        {
            var component = thing.Components[i];
            if (component is not (Graphic or Clip) || !component.IsWorking)
                continue;

            if (!isPlaced)
            {
                isPlaced = true;
                box = thing.PaintBox;
            }

            if (component is Clip found)
                clip = found;
            else if ((layers >> thing.Layer & 1) != 0)
            {
                Place(thing);
                Draw((Graphic)component, box, opacity, depth);
            }
        }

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
            Place(thing);
            clip.End(canvas, box);
            canvas.RestoreToCount(depth);
        }
    }

    void Draw(Graphic graphic, SKRect box, float opacity, int depth)
    {
        try
        {
            graphic.Draw(canvas, box, opacity);
        }
        catch (Exception exception)
        {
            // It would fail again in every frame.
            Log.Error($"{graphic.GetType().Name} on {graphic.Object} could not be drawn and is hidden", exception);
            graphic.Enabled = false;
            canvas.RestoreToCount(depth);
        }
    }

    void Place(SceneObject thing)
    {
        // Painters let y point down.
        var matrix = Matrix3x2.CreateScale(1, -1) * thing.ToWorld * view;
        canvas.SetMatrix(matrix.ToSkia());
    }
}

static class Matrices
{
    public static SKMatrix ToSkia(this Matrix3x2 matrix) => new(
        matrix.M11, matrix.M21, matrix.M31,
        matrix.M12, matrix.M22, matrix.M32,
        0, 0, 1);

    public static Matrix3x2 ToMatrix(this SKMatrix matrix) => new(
        matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
}
