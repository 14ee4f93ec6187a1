/*
 * Paints land, rock, sand, ice and water over whatever the canvas holds, often adding texture
 * inside a clip. Hill hands back the curve of its crest so that a caller can set things on it, as
 * Farmland does with its fields. Water copies the picture as it stands, so what is to be mirrored
 * must be painted before it; it also reads the sun from the vista and so needs Heaven first.
 * Random points that several shapes share are kept in a list or array, since a lazy query would
 * draw new ones each time it is walked.
 */
namespace Glyphora.Easel;

// Land and water.
sealed partial class Scene
{
    public static readonly Tone Granite = new("#34485A", "#84847E", "#F0DCB0");
    public static readonly Tone Ice = new("#4C8CC8", "#B4E0F4", "#FFFFFF");
    public static readonly Tone Sand = new("#A85A38", "#E8A85A", "#FFE6A8");

    /// <summary>Grass, or what the season has made of it.</summary>
    public Tone Turf => Season switch
    {
        Season.Spring => new("#26784A", "#6CB850", "#CCE87A"),
        Season.Summer => new("#185C3E", "#4E9E44", "#BCDA66"),
        Season.Autumn => new("#54401C", "#A88A34", "#EED070"),
        _ => new("#8CAEDC", "#DCEAF8", "#FFFFFF"),
    };

    /// <param name="snow">How much of it is white, from the top.</param>
    public void Peak(float x, float top, float foot, float half, float snow = 0.4f)
    {
        var (tip, high) = (new SKPoint(x, top), foot - top);
        // Two outlines and a spine run from one tip; the spine parts light from shade. Each has 17
        // points, as Jagged's default depth gives 16 pieces.
        var left = Jagged(tip, new(x - half, foot), high * 0.08f);
        var right = Jagged(tip, new(x + half, foot), high * 0.08f);
        var spine = Jagged(tip, new(x - half * 0.1f, foot), high * 0.15f);
        var body = Shapes.Polygon([.. left, new(x - half, foot + 60), new(x + half, foot + 60), .. right.Reverse()]);
        // The snow's lower edge, alternately high and low. With high 400 and snow 0.4 the line
        // lies 160 down: even points fall 104 to 152 below the top, odd ones 160 to 216. It must
        // be a list because the next statement walks it twice, and freshly drawn points wouldn't
        // join.
        var tongues = Steps(18).Index().Select(step => new SKPoint(x + (step.Item * 2 - 1) * half + Around(14),
            top + high * snow * (step.Index % 2 == 0 ? Between(0.65f, 0.95f) : Between(1, 1.35f)))).ToList();
        var hem = tongues.Zip(tongues.Skip(1), (from, to) => Jagged(from, to, 15, depth: 2)).SelectMany(part => part);
        var cap = Shapes.Polygon([.. hem, new(x + half, top - 60), new(x - half, top - 60)]);

        Canvas.Within(body, () =>
        {
            // The whole body is painted in shade first, then the part to the right of the spine in
            // light over it.
            Face(body, sunlit: false);
            SKPoint[] beyond = [new(x, foot + 60), new(x + half * 2, foot + 60), new(x + half, top - 50)];
            Face(Shapes.Polygon([.. spine, .. beyond]), sunlit: true);
            // Dark gullies go on the bright side and bright ones on the dark side. Index 12 needs
            // at least 13 points, so left and right can't be made with a smaller depth.
            foreach (var i in new[] { 3, 6, 9, 12 })
            {
                Face(Gully(right[i], -1), sunlit: false);
                Face(Gully(left[i], 0.5f), sunlit: true);
            }
        });

        SKPath Gully(SKPoint from, float lean)
        {
            var to = from.Moved(lean * high * Between(0.02f, 0.14f), high * Between(0.3f, 0.5f));
            return Shapes.Polygon([.. Jagged(from, to, high * 0.05f),
                .. Jagged(to, from.Moved(-high * 0.07f, high * 0.1f), 9)]);
        }

        // Paints the full body and cap with the face as a clip, so the haze and the snow's edge
        // run on unbroken from one face to the next.
        void Face(SKPath face, bool sunlit) => Canvas.Within(face, () =>
        {
            var rock = sunlit ? Tint("#B8A4A8").Towards(Light.Glow, 0.15f) : Tint("#4C5C94");
            Canvas.Fill(body, Gradient.Down(new(0, top, 0, foot), rock, rock.Towards(Air, 0.65f)));
            Canvas.Fill(cap, sunlit ? Tint("#FFFFFF").Towards(Light.Glow, 0.35f) : Tint("#A8BCE8"));
        });
    }

    /// <summary>Land from here down. Returns the height of its crest at any place.</summary>
    public Func<float, float> Hill(float y, float swell, Tone tone, float tilt = 0)
    {
        // Drawn once and captured by Crest, so the function handed back gives the very line that
        // was painted.
        var shift = Between(0, 6);
        // The two waves together reach at most 0.95 of swell. y grows downwards, so a positive
        // tilt lowers the right side: 0.06 puts x 1040 lower by 30 than x 540.
        float Crest(float x) => y + tilt * (x - 540) +
            swell * (MathF.Sin(x * 0.0045f + shift) * 0.7f + MathF.Sin(x * 0.011f + shift * 2) * 0.25f);

        var line = Steps(180).Select(t => t * 1140 - 30).Select(x => new SKPoint(x, Crest(x)));
        // Sides and bottom lie 30 outside the picture, so the bright outline stroked at the end
        // shows along the crest only.
        var hill = Shapes.Polygon([.. line, new(Width + 30, Bottom + 30), new(-30, Bottom + 30)]);
        Canvas.Fill(hill, Gradient.Down(new(0, y - swell, 0, y + 340),
            (0, Tint(tone, 0.9f)), (0.35f, Tint(tone, 0.55f)), (1, Tint(tone, 0.1f))));
        Canvas.Within(hill, () =>
        {
            foreach (var (at, _) in Scatter(40, Band(y, y + 260)))
            {
                var patch = Shapes.Oval(BoxAround(at, Between(90, 260), Between(6, 16)));
                Canvas.Fill(patch, Tint(tone, Any(0.1f, 1)).Opacity(0.2f));
            }

            Canvas.Stroke(hill, Light.Glow.Opacity(0.35f), 7);
        });
        return Crest;
    }

    /// <summary>A hill under fields, with hedges between them.</summary>
    public void Farmland(float y, float size)
    {
        var crest = Hill(y, size * 0.9f, Turf, Around(0.06f));
        var slant = Any(-1, 1) * Between(1.4f, 2.2f);
        List<SKPoint> hedges = [];
        // A field leans sideways by up to 2.2 for each unit down, 528 over its depth of 240, so
        // the row begins and ends well outside the picture.
        for (var x = -400f; x < Width + 400;)
        {
            var next = x + size * Between(4.5f, 8);
            var color = Tint(Any("#F8D858", "#8CC458", "#E0A850", "#4A9C48", "#C4DC74"));
            var upper = Steps(12).Select(t => float.Lerp(x, next, t)).Select(at => new SKPoint(at, crest(at))).ToList();
            var down = new SKPoint(slant * 240, 240);
            Canvas.Fill(Shapes.Polygon([.. upper, upper[^1] + down, upper[0] + down]), color.Opacity(0.7f));
            upper.ForEach(at => Line(at.Moved(slant * 4, 4), at + down, Tint(Turf.Dark).Opacity(0.13f), size * 0.06f));
            hedges.Add(upper[0]);
            x = next;
        }

        // Hedges wait until the last field is done, or the next field would cover part of the
        // hedge at its border.
        foreach (var hedge in hedges)
        {
            // The step is a share of size, so size has to be above zero, here as in the loop over
            // the fields.
            for (var below = 4f; below < 200; below += size * Between(0.06f, 0.2f))
                Shrub(hedge.Moved(slant * below, below), size * Any(0.14f, 0.17f, 0.2f, 0.2f, 0.38f));
        }
    }

    /// <summary>A ridge of sand with its shaded side, and the wind's ripples.</summary>
    public void Dune(float x, float top, float half)
    {
        var (tip, foot) = (new SKPoint(x, top), top + half * 0.3f);
        var left = Steps(20).Select(Bow(new(x - half * 1.6f, foot), tip, new(0, half * 0.06f))).ToList();
        var right = Steps(20).Select(Bow(tip, new(x + half * 1.6f, foot), new(0, -half * 0.04f)));
        var dune = Shapes.Polygon([.. left, .. right, new(x + half * 3, Bottom), new(x - half * 3, Bottom)]);
        Canvas.Fill(dune, Gradient.Down(new(0, top, 0, foot + 160), Tint(Sand, 0.9f), Tint(Sand, 0.4f)));
        // Winds from the tip down to the left and ends about 0.82 of half aside and 0.42 below.
        // The shaded side lies between it and the left slope.
        var ridge = Steps(20)
            .Select(t => tip.Moved(MathF.Sin(t * 5) * half * 0.13f - t * t * half * 0.7f, t * half * 0.42f));
        Canvas.Fill(Shapes.Polygon([.. left, .. ridge]),
            Gradient.Down(new(0, top, 0, foot + half * 0.12f), Tint(Sand, 0.1f), Tint(Sand, 0.3f).Opacity(0.2f)));
        Canvas.Within(dune, () => Ripples(Band(top + 20, foot + 200), Tint(Sand.Dark).Opacity(0.25f)));
    }

    public void Ripples(SKRect area, SKColor color)
    {
        foreach (var (at, near) in Scatter(90, area))
        {
            // A ripple starts at its point and runs at least 30 to the right, so it can leave the
            // area; a caller that needs a clean edge has to clip.
            var way = Bow(at, at.Moved(Between(60, 170) * (0.5f + near), Around(8)), new(0, Around(7)));
            Canvas.Fill(Sleeve(way, t => MathF.Sin(t * MathF.PI) * (1.5f + near * 3.5f)), color);
        }
    }

    /// <summary>A way that winds from far off to the picture's lower edge.</summary>
    public void Lane(SKPoint from, float toX, float width, string color = "#EAD09A")
    {
        // Squaring t makes the way advance slowly far off and fast close by: at t 0.5 it is a
        // quarter of the way down. The bends grow with t, so the far end stays on from.
        SKPoint Middle(float t) => new(
            float.Lerp(from.X, toX, t) + MathF.Sin(t * 6) * width * 0.3f * t, float.Lerp(from.Y, Bottom + 20, t * t));
        IEnumerable<SKPoint> Side(float side) =>
            Steps(40).Select(t => Middle(t).Moved(side * width * (0.08f + t * t), 0));
        // One side down and the other back up; without Reverse the outline would cross itself.
        var lane = Shapes.Polygon([.. Side(0.5f), .. Side(-0.5f).Reverse()]);
        Canvas.Fill(lane, Gradient.Down(lane.Bounds, Tint(color), Tint(color).Towards(Shade, 0.22f)));
        Canvas.Within(lane, () =>
        {
            foreach (var (at, near) in Scatter(420, lane.Bounds))
            {
                var pebble = Shapes.Oval(BoxAround(at, Between(8, 22) * (0.4f + near), 2 + near * 7));
                Canvas.Fill(pebble, Any(Shade.Opacity(0.13f), Light.Glow.Opacity(0.3f)));
            }

            Canvas.Stroke(lane, Shade.Opacity(0.2f), 9);
        });
    }

    public void Rock(float x, float y, float radius, Tone tone, float tall = 0.7f)
    {
        // Angles from 2.95 to 6.45 lead from the left over the top to the right. The array keeps
        // the random corners the same for the three shapes below.
        var corners = Steps(6).Select(t => OnCircle(default, radius * Between(0.8f, 1.05f), 2.95f + t * 3.5f))
            .Select(corner => new SKPoint(x + corner.X, y + corner.Y * tall)).ToArray();
        var knot = new SKPoint(x + Around(radius * 0.25f), y - radius * tall * Between(0.35f, 0.6f));
        var rock = Shapes.Polygon([.. corners, new(x, y + radius * 0.22f * Math.Min(tall, 0.7f))])
            .Thickened(radius * 0.05f);
        Model(rock, tone, steep: 0.8f);
        // The right-hand corners catch the light and the left-hand ones lie in shade. Both faces
        // use corner 2 and the knot, so they meet without a gap.
        Canvas.Fill(Shapes.Polygon([.. corners[2..6], knot]), Tint(tone, 0.95f).Opacity(0.5f));
        Canvas.Fill(Shapes.Polygon([.. corners[..3], knot, new(x - radius * 0.2f, y + radius * 0.1f)]),
            Tint(tone, 0).Opacity(0.45f));
    }

    public void Rocks(int count, SKRect area, float radius, Tone tone)
    {
        foreach (var (at, near) in Scatter(count, area))
            Rock(at.X, at.Y, radius * Between(0.6f, 1.1f) * (0.7f + near * 0.5f), tone);
    }

    /// <summary>A flat sheet of ice.</summary>
    public void Floe(float x, float y, float radius)
    {
        // Thirteen steps of 0.483 come to nearly a full turn, so the closing edge is like the
        // others. The factor 0.24 lays the ring flat.
        SKPoint[] rim =
            [.. Enumerable.Range(0, 13).Select(i => OnCircle(default, radius * Between(0.82f, 1), i * 0.483f))
            .Select(corner => new SKPoint(x + corner.X, y + corner.Y * 0.24f))];
        var thick = 4 + radius * 0.08f;
        Canvas.DropShadow(Shapes.Polygon(rim).Thickened(thick * 0.4f), Tint("#7AE8F0").Opacity(0.4f), thick * 1.5f, 3);
        // The first seven edges, from angle 0 to about 3.38, form the lower half, where the
        // thickness of the ice is in view.
        foreach (var (a, b) in rim.Zip(rim.Skip(1)).Take(7))
            Canvas.Fill(Shapes.Polygon(a, b, b.Moved(0, thick), a.Moved(0, thick)), Tint(Ice, Between(0.1f, 0.5f)));
        var top = Shapes.Polygon(rim);
        Canvas.Fill(top, Gradient.Down(top.Bounds, Tint(Ice, 1).Towards(Light.Glow, 0.3f), Tint(Ice, 0.72f)));
        Canvas.Within(top, () => Ripples(top.Bounds, Tint(Ice.Dark).Opacity(0.14f)));
    }

    /// <summary>All that was painted so far, upside down and rippled.</summary>
    public void Water(float y, string color, float depth = 0.55f)
    {
        using var above = surface.Snapshot();
        var height = 2 / scale;
        for (var below = 0f; y + below < Bottom; below += height)
        {
            // The waves get longer and wider further down: their reach is 1 at the water's edge
            // and 3.2 at 100 below it.
            var sway = MathF.Sin(MathF.Pow(below, 0.72f) * 0.9f) * (1 + below * 0.022f);
            // Looks up by 0.95 of the way down: with y 1000, the strip 100 below shows what stands
            // at 903. Past Top there is nothing to copy, so the topmost line is repeated.
            var from = Math.Max(Top, y - 2 - below * 0.95f);
            // Reaches 24 beyond the picture on either side, so a sway of up to 24 leaves no bare
            // edge.
            var row = Box(sway - 24, y + below, Width + 48, height);
            Canvas.DrawImage(above, Box(0, from * scale, Width * scale, 2), row, Smooth);
        }

        var tint = Light.On(Hex(color));
        // At the default depth the tint's opacity goes from 0.275 to 0.77. Beyond a depth of about
        // 0.71 the lower value would pass 1.
        Canvas.Fill(Shapes.Rectangle(Band(y)),
            Gradient.Down(Band(y), tint.Opacity(depth * 0.5f), tint.Darker(0.2f).Opacity(depth * 1.4f)));
        // Divides by the same 0.95 as the mirroring, so the glow falls on the sun's reflection;
        // change both together.
        Shine(new(vista.Sun.X, y + (y - vista.Sun.Y) / 0.95f), 150, "#FFD8B0");
        Ripples(Band(y), Light.Glow.Opacity(0.25f));
        // Squaring crowds the glints towards the far edge, and their path widens as it comes
        // nearer.
        foreach (var near in Steps(110).Select(t => t * t))
        {
            var at = new SKPoint(vista.Sun.X + Around(1) * Between(0, 70 + 220 * near), y + 3 + near * (Bottom - y));
            var glint = Shapes.Oval(BoxAround(at, Between(16, 60) * (0.6f + near), 1.5f + near * 3));
            Canvas.Fill(glint, Light.Glow.Opacity(Between(0.25f, 0.75f)));
        }
    }

    /// <summary>A waterhole, with green all around it.</summary>
    public void Pool(float x, float y, float radius)
    {
        var box = BoxAround(new(x, y), radius * 2, radius * 0.42f);
        var pool = Shapes.Oval(box);
        Canvas.Fill(pool.Thickened(16), Tint(Green, 0.6f), blur: 10);
        // Pi to two pi is the far rim. The ferns come before the water, which then covers their
        // feet.
        foreach (var angle in Steps(22).Select(t => MathF.PI * (1 + t)))
            Fern(x + MathF.Cos(angle) * radius, y + MathF.Sin(angle) * box.Height / 2, Between(40, 76));
        Canvas.Fill(pool, Gradient.Down(box, Light.Sky[^2].Color, Tint("#2A9CC0")));
        // Moved to the left because ripples run to the right from their points; the left end would
        // otherwise stay nearly empty.
        Canvas.Within(pool, () => Ripples(box.Moved(-80, 0), Light.Glow.Opacity(0.4f)));
    }

    /// <summary>Little crests with foam on them.</summary>
    public void Waves(SKRect area, int count)
    {
        const string Crest = "M-1 0 Q-0.4 -0.04 -0.05 -0.26 Q0.2 -0.04 1 0 Q0.2 0.05 -0.08 -0.13 Q-0.4 0.04 -1 0Z";
        foreach (var (at, near) in Scatter(count, area))
        {
            var crest = Shapes.Drawn(Crest, at, Between(20, 36) * (0.5f + near * 1.7f));
            Canvas.DropShadow(crest, Shade.Opacity(0.16f), 3 + near * 5, 3);
            Canvas.Fill(crest, Tint("#FFFFFF").Opacity(Between(0.35f, 0.8f)));
        }
    }

    public void Waterfall(SKRect fall)
    {
        var sheet = Shapes.Rounded(fall, 26);
        Model(sheet, Ice);
        Canvas.Within(sheet, () =>
        {
            // The points lie 50 higher than the fall, so that lines also cross its upper edge. The
            // light tone is listed twice to come up more often.
            foreach (var (at, _) in Scatter(150, fall.Moved(0, -50)))
                Line(at, at.Moved(0, Between(40, 150)), Tint(Ice, Any(0.1f, 1, 1)).Opacity(0.45f), Between(2, 6));
        });
        // Painted after the sheet, so that leaves hide its straight sides.
        foreach (var t in Steps(9))
        {
            Foliage(fall.At(0, t * 0.85f).Moved(-20 + Around(16), 10), Between(34, 56), 9, Green);
            Foliage(fall.At(1, t * 0.85f).Moved(30, 10), Between(40, 60), 9, Green);
        }

        foreach (var (at, _) in Scatter(40, BoxAround(fall.At(0.5f, 1), fall.Width * 1.5f, 30)))
            Puff(at, Between(12, 30), 0.8f);
    }

    /// <summary>
    /// Shifts the middle at random, then treats both halves alike with 0.55 of the roughness. The
    /// line gets 17 points at depth 4 and 5 at depth 2, and its ends stay exact. depth mustn't be
    /// negative, as the recursion stops only at 0.
    /// </summary>
    SKPoint[] Jagged(SKPoint from, SKPoint to, float rough, int depth = 4)
    {
        if (depth == 0)
            return [from, to];
        var middle = new SKPoint((from.X + to.X) / 2 + Around(rough), (from.Y + to.Y) / 2 + Around(rough));
        // The second half drops its first point, which the first half already ends with.
        return [.. Jagged(from, middle, rough * 0.55f, depth - 1),
            .. Jagged(middle, to, rough * 0.55f, depth - 1)[1..]];
    }
}
