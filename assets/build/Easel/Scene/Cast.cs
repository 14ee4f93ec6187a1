namespace Glyphora.Easel;

/// <summary>What a figure has below it.</summary>
enum Pose
{
    /// <summary>Grass, which grows over its feet.</summary>
    Grazing,
    Standing,
    /// <summary>Water, in which it lies a little and is mirrored.</summary>
    Afloat,
    /// <summary>Water, which hides its legs.</summary>
    Paddling,
    /// <summary>Nothing: it flies, hangs or swims.</summary>
    Loose,
}

// The animals and things from the package, brought into the scene's light.
sealed partial class Scene
{
    /// <param name="y">Where it stands.</param>
    /// <param name="size">Its longer side. The figures look to the left; a negative size turns one round.</param>
    /// <param name="tilt">Degrees.</param>
    public void Figure(string name, float x, float y, float size, Pose pose = Pose.Standing, float tilt = 0)
    {
        var drawing = figures[name];
        var scale = Math.Abs(size) / Math.Max(drawing.Width, drawing.Height);
        var box = Box(x - drawing.Width * scale / 2, y - drawing.Height * scale, drawing.Width * scale,
            drawing.Height * scale);
        if (pose is Pose.Afloat or Pose.Paddling)
        {
            Float(box, pose == Pose.Afloat ? 0.88f : 0.74f, () => Portray(drawing, box, size < 0, tilt));
            return;
        }

        if (pose != Pose.Loose)
            Shadow(new(x, y - box.Height * 0.01f), box.Width * 0.95f, 0.45f);
        Portray(drawing, box, size < 0, tilt);
        if (pose == Pose.Grazing)
            Grass(new(box.Left, y - 4, box.Right, y + 14), (int)box.Width / 3, 14 + box.Height * 0.04f);
    }

    void Float(SKRect box, float dry, Action portray)
    {
        var waterline = box.At(0.5f, dry);
        foreach (var t in Steps(2))
        {
            var ring = Shapes.Oval(BoxAround(waterline, box.Width * (1 + t * 0.45f), box.Width * (0.1f + t * 0.13f)));
            Canvas.Stroke(ring, Light.Glow.Opacity(0.5f - t * 0.35f), 2.5f);
        }

        using var ripple = SKImageFilter.CreateBlur(6, 1.5f);
        using var faint = new SKPaint { Color = White.Opacity(0.36f), ImageFilter = ripple };
        var above = Shapes.Union([Shapes.Rectangle(Band(0, waterline.Y - 4)),
            Shapes.Oval(BoxAround(waterline.Moved(0, -4), box.Width, box.Width * 0.06f))]);
        Canvas.SaveLayer(box.Moved(0, box.Height * 0.7f).Shrunk(-60), faint);
        Canvas.Scale(1, -0.7f, waterline.X, waterline.Y);
        Canvas.Within(above, portray);
        Canvas.Restore();
        Canvas.Within(above, portray);
    }

    void Portray(SKImage drawing, SKRect box, bool turned, float tilt)
    {
        var size = Math.Max(box.Width, box.Height);
        Canvas.SaveLayer(box.Shrunk(-size * 0.5f * (tilt == 0 ? 0.1f : 1) - 6), null);
        Canvas.Save();
        Canvas.RotateDegrees(tilt, box.MidX, box.MidY);
        Canvas.Scale(turned ? -1 : 1, 1, box.MidX, 0);

        // A fine edge in its own darkened colour parts it from a ground of the same hue.
        using var darken = SKColorFilter.CreateColorMatrix(
            [0.6f, -0.06f, -0.06f, 0, 0, -0.06f, 0.5f, -0.06f, 0, 0, -0.06f, -0.06f, 0.54f, 0, 0, 0, 0, 0, 7, -0.9f]);
        Rub(darken, 0.9f + size * 0.0016f, SKBlendMode.SrcOver, 0);
        Canvas.DrawImage(drawing, box, Smooth);

        // Shade on the side away from the sun and a bright rim towards it give a flat drawing a body.
        using var shade = Outside(Shade, 0.42f);
        Rub(shade, size * 0.024f, SKBlendMode.SrcATop, size * 0.026f);
        using var rim = Outside(Light.Glow, 0.5f);
        Rub(rim, size * 0.005f, SKBlendMode.SrcATop, -size * 0.009f);
        Canvas.Restore();

        using var sun = Gradient.Across(box.At(0.2f, 1), box.At(0.8f, 0),
            (0, Shade.Opacity(0.03f + Light.Cast.Amount * 0.3f)), (0.6f, Shade.Opacity(0)),
                (1, Light.Glow.Opacity(0.1f)));
        using var light = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = sun };
        Canvas.DrawPaint(light);
        Canvas.DrawColor(Air.Opacity(distance), SKBlendMode.SrcATop);
        Canvas.Restore();

        void Rub(SKColorFilter color, float sigma, SKBlendMode blend, float towardsSun)
        {
            using var blur = SKImageFilter.CreateBlur(sigma, sigma);
            using var filter = SKImageFilter.CreateColorFilter(color, blur);
            using var paint = new SKPaint { BlendMode = blend, ImageFilter = filter };
            Canvas.DrawImage(drawing, box.Moved(turned ? -towardsSun : towardsSun, -towardsSun), Smooth, paint);
        }
    }

    /// <summary>Colours all that a drawing leaves empty.</summary>
    static SKColorFilter Outside(SKColor color, float strength) => SKColorFilter.CreateColorMatrix(
    [
        0, 0, 0, 0, color.Red / 255f, 0, 0, 0, 0, color.Green / 255f, 0, 0, 0, 0, color.Blue / 255f,
        0, 0, 0, -strength, strength,
    ]);
}
