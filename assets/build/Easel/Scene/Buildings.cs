/*
 * Paints houses, towers, bridges and smaller built things, each from back to front, since later
 * paint covers earlier. Many outlines are written in units of the object's size with the origin at
 * its foot, and Part or Shapes.Drawn scales and places them. Window and Courses add the panes and
 * the joints to several of them. Shading and joints weaken as distance nears 1, while season and
 * hour change roofs, snow and lights. Widths and heights that serve as loop steps have to be above
 * zero.
 */
namespace Glyphora.Easel;

// What people have built.
sealed partial class Scene
{
    /// <summary>
    /// The dark, middle and light shade of one material. Tint with a number picks a place among
    /// them, from 0 for dark to 1 for light.
    /// </summary>
    public static readonly Tone Timber = new("#5A3820", "#A8743E", "#E8C080");
    public static readonly Tone Tiles = new("#7A2A22", "#C8563A", "#F09A62");
    public static readonly Tone Stone = new("#7A6660", "#C8AE8A", "#F6E4BC");
    public static readonly Tone Slate = new("#1E2E40", "#3E5468", "#7A94A4");
    public static readonly Tone Chalk = new("#9AA8C8", "#F4EEE4", "#FFFFFF");

    static readonly string[] Gay = ["#F0483E", "#FFD23E", "#3EB0E0", "#FFF4E0", "#58C060", "#F47EB4"];

    /// <summary>
    /// x is the near corner where the long side meets the gable, not the middle: the walls reach
    /// one size to the left and 0.84 to the right.
    /// </summary>
    public void Cottage(float x, float y, float size, string wall)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), size);
        // In winter Turf is nearly white, so it serves as snow on the roof.
        var roof = Season == Season.Winter ? Turf : Tiles;
        Shadow(new(x, y + size * 0.06f), size * 2.5f, 0.3f);
        Canvas.Fill(Part("M-1 0 V-0.62 H0 V0.05Z"), Tint(wall).Towards(Shade, 0.3f * (1 - distance)));
        Canvas.Fill(Part("M0 0.05 V-0.62 L0.42 -1.1 L0.84 -0.62 V0Z"), Tint(wall));
        Canvas.Stroke(Part("M-1 -0.12 L0 -0.08 L0.84 -0.12 M-1 -0.48 H0.84 M0 -0.6 H0.84"), Shade.Opacity(0.14f),
            size * 0.02f);
        // Smoke, chimney and roof keep this order: the chimney then stands before the smoke, and
        // the slope hides the chimney's lower end.
        Smoke(new(x - size * 0.38f, y - size * 1.36f), new(x - size * 0.9f, y - size * 1.9f), size * 0.15f);
        Model(Part("M-0.46 -1.34 h0.17 v0.4 h-0.17Z"), Tiles);

        var slope = Part("M-1.08 -0.58 L-0.62 -1.12 L0.42 -1.14 L-0.02 -0.56Z").Thickened(size * 0.04f);
        Canvas.DropShadow(slope, Shade.Opacity(0.3f), size * 0.05f, 0);
        Model(slope, roof, steep: 0.4f);
        if (Season != Season.Winter)
            Courses(slope, size * 0.1f);
        Canvas.Stroke(Part("M0.42 -1.14 L0.92 -0.58"), Tint(roof, 0.7f), size * 0.09f);
        Model(Part("M0.14 0.04 V-0.3 A0.1 0.1 0 0 1 0.36 -0.3 V0.03Z"), Bark);
        // The first two lie in the long side, the third beside the door and the last up in the
        // gable.
        foreach (var (aside, up) in new[] { (-0.75f, 0.3f), (-0.3f, 0.28f), (0.6f, 0.3f), (0.42f, 0.72f) })
            Window(BoxAround(new(x + aside * size, y - up * size), size * 0.17f, size * 0.21f));
    }

    /// <summary>A street of narrow houses with their gables to the front.</summary>
    public void Townhouses(float y, float width, float height)
    {
        // Each gable is one unit wide and stands on 0, so scaling it by the house's width makes it
        // fit. They are pointed, curved and stepped.
        string[] gables =
        [
            "M-0.5 0 L0 -0.62 L0.5 0Z",
            "M-0.5 0 Q-0.24 -0.05 -0.24 -0.36 A0.24 0.24 0 0 1 0.24 -0.36 Q0.24 -0.05 0.5 0Z",
            "M-0.5 0 v-0.15 h0.13 v-0.15 h0.13 v-0.15 h0.13 v-0.15 h0.22 v0.15 h0.13 v0.15 h0.13 v0.15 h0.13 V0Z",
        ];
        string[] walls = ["#D8583E", "#F2C45A", "#4E94A8", "#F0DCC0", "#B8446A", "#78A870", "#E88A4A"];
        // Starts up to half a house outside the picture, so the first one is cut by the edge.
        // Three gables and seven walls go round separately, so a pair returns only after 21
        // houses.
        for (var (x, i) = (-Between(0, width / 2), dice.Next(7)); x < Width; x += width, i++)
        {
            var (front, wall) = (new SKRect(x, y - height * Between(0.72f, 1), x + width, y), Tint(walls[i % 7]));
            // The gable's foot lies a little below the wall's top, so the two overlap and leave no
            // gap.
            var gable = Shapes.Drawn(gables[i % 3], front.At(0.5f, 0.004f), width);
            Canvas.Stroke(gable, Tint("#FFF6E4"), width * 0.06f);
            Canvas.Fill(gable, wall);
            Canvas.Fill(Shapes.Rectangle(front),
                Gradient.Down(front, wall, wall.Towards(Shade, 0.22f * (1 - distance))));
            Courses(Shapes.Rectangle(front), width * 0.07f);
            Line(front.At(0, 0), front.At(0, 1), Shade.Opacity(0.3f), 3);
            Window(BoxAround(front.At(0.5f, 0).Moved(0, -width * 0.18f), width * 0.13f, width * 0.18f));
            // Stops 0.7 widths above the street to leave room for the door and the wide window.
            // With width 100 and a front of 250 the rows start 12, 56, 100 and 144 below the top;
            // 188 would be past the limit of 180.
            for (var top = front.Top + width * 0.12f; top < y - width * 0.7f; top += width * 0.44f)
            {
                // Steps(2) gives 0 and 1, so the panes start at 0.13 and 0.71 of the width, which
                // leaves equal margins.
                foreach (var t in Steps(2))
                    Window(Box(x + width * (0.13f + t * 0.58f), top, width * 0.16f, width * 0.26f),
                        flowers: i % 2 == 0);
            }

            Model(Shapes.Rounded(Box(x + width * 0.16f, y - width * 0.36f, width * 0.2f, width * 0.36f), 5), Slate);
            Window(Box(x + width * 0.5f, y - width * 0.33f, width * 0.34f, width * 0.22f));
        }
    }

    /// <summary>A white house of the islands, with a blue dome or a terrace.</summary>
    public void Cube(SKPoint foot, float size, bool domed)
    {
        // The walls go 0.4 of size below foot, so whatever stands in front has to be painted later
        // to cover their lower part.
        SKPath Part(string svg) => Shapes.Drawn(svg, foot, size);
        if (domed)
        {
            // Painted before the dome, which hides the lower end of the cross.
            Canvas.Stroke(Part("M0 -1.1 V-1.42 M-0.07 -1.34 H0.07"), Tint("#FFFFFF"), size * 0.03f);
            Model(Part("M-0.42 -0.8 A0.42 0.42 0 0 1 0.42 -0.8Z"), new("#123C94", "#2A74DC", "#8CC8FF"), steep: 0.4f);
        }

        Canvas.Fill(Part("M-0.75 0.4 V-0.74 L-0.5 -0.8 V0.4Z"), Tint(Chalk, 0));
        var wall = Tint(Any("#FFFFFF", "#FFFFFF", "#FFF0D0", "#FFDCCC"));
        Canvas.Fill(Part("M-0.5 0.4 V-0.8 H0.55 V0.4Z"),
            Gradient.Down(Box(0, foot.Y - size, 1, size * 1.6f), wall, Tint(Chalk, 0.3f)));
        Canvas.Stroke(Part("M-0.75 -0.74 L-0.5 -0.8 H0.55"), Tint("#FFFFFF"), size * 0.06f);
        Canvas.Fill(Part("M-0.32 -0.05 V-0.45 A0.11 0.11 0 0 1 -0.1 -0.45 V-0.05Z"), Tint("#2468C8"));
        Window(BoxAround(foot.Moved(size * 0.25f, -size * 0.45f), size * 0.18f, size * 0.22f), flowers: true);
    }

    public void Windmill(float x, float y, float height)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), height);
        var tower = Part("M-0.3 0 L-0.15 -0.9 H0.15 L0.3 0Z");
        Model(tower, Tiles);
        Courses(tower, height * 0.035f);
        Model(Part("M-0.19 -0.88 C-0.19 -1.14 0.19 -1.14 0.19 -0.88Z"), Slate);
        Model(Part("M-0.06 0 V-0.16 A0.06 0.06 0 0 1 0.06 -0.16 V0Z"), Needles);
        Window(BoxAround(new(x, y - height * 0.55f), height * 0.07f, height * 0.1f));
        Canvas.Stroke(Part("M-0.33 -0.32 H0.33 M-0.33 -0.39 H0.33"), Tint("#FFF4DC"), height * 0.016f);
        // Ten posts from -0.33 to 0.33 of the height. Moved works in the scene's units, not the
        // path's, hence the factor height.
        foreach (var t in Steps(10))
            Canvas.Stroke(Part("M-0.33 -0.32 v-0.07").Moved(t * 0.66f * height, 0), Tint("#FFF4DC"), height * 0.009f);
        for (var i = 0; i < 4; i++)
        {
            // Inside the stamp the x axis runs along the arm from the hub, so one drawing serves
            // four sails a quarter turn apart.
            Stamp(new(x, y - height * 0.92f), height, 0.55f + i * MathF.PI / 2, () =>
            {
                Canvas.Fill(Shapes.Rectangle(Box(0.16f, 0, 0.6f, 0.15f)), Tint("#FFF6E0"));
                // A lattice of eight steps along the arm and two cells across: whole-number
                // division gives the step, the remainder the side. Bar 5 is step 2, side 1, at
                // (0.31, 0.075).
                for (var bar = 0; bar < 16; bar++)
                    Canvas.Stroke(Shapes.Rectangle(Box(0.16f + bar / 2 * 0.075f, bar % 2 * 0.075f, 0.075f, 0.075f)),
                        Tint("#7A5232"), 0.006f);
                Line(default, new(0.79f, 0), Tint("#4A2E1E"), 0.024f);
            });
        }

        // Last, to cover the point where the four arms meet.
        Model(Shapes.Circle(new(x, y - height * 0.92f), height * 0.035f), Tiles);
    }

    public void Lighthouse(float x, float y, float height)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), height);
        var (lamp, tower) = (new SKPoint(x, y - height * 0.88f), Part("M-0.14 0 L-0.085 -0.8 H0.085 L0.14 0Z"));
        // The beam fades out at 850, short of its end at 900, and comes first so that the tower
        // stands before it.
        Canvas.Fill(Shapes.Polygon(lamp, lamp.Moved(900, -150), lamp.Moved(900, 90)), blur: 14,
            gradient: Gradient.Around(lamp, 850, (0, Hex("#FFF0B8", 0.8f)), (1, Hex("#FFF0B8", 0))));
        Canvas.Within(tower, () =>
        {
            // Each band is taller than its share of 0.17 and the next one covers the surplus, so
            // they must go from the foot up. The clip trims them to the tower's sides.
            for (var i = 0; i < 5; i++)
                Model(Part("M-0.15 0.02 Q0 0.07 0.15 0.02 V-0.3 H-0.15Z").Moved(0, -i * 0.17f * height),
                    i % 2 == 0 ? new("#8A1E24", "#E0402E", "#FF8A62") : Chalk);
        });
        foreach (var up in new[] { 0.22f, 0.56f })
            Window(BoxAround(new(x + height * 0.01f, y - height * up), height * 0.04f, height * 0.065f));
        Canvas.Fill(Part("M-0.06 -0.8 v-0.14 h0.12 v0.14Z"), Hex("#FFF6C8"));
        Shine(lamp, height * 0.3f, "#FFE27A");
        Canvas.Stroke(Part("M-0.06 -0.8 v-0.14 M-0.02 -0.8 v-0.14 M0.02 -0.8 v-0.14 M0.06 -0.8 v-0.14 " +
            "M-0.115 -0.8 v-0.05 H0.115 v0.05"), Tint(Slate.Dark), height * 0.007f);
        Model(Part("M-0.125 -0.81 h0.25 l-0.035 0.04 h-0.18Z"), Slate);
        Model(Part("M-0.09 -0.935 Q-0.03 -0.97 0 -1.04 Q0.03 -0.97 0.09 -0.935Z"), Tiles);
    }

    /// <summary>Arches of stone under a level way.</summary>
    public void Viaduct(float y, float foot, float span)
    {
        var wall = Shapes.Rectangle(Band(y, foot));
        // Counting from 540 puts an arch there whatever the span. At span 120 the first centre is
        // at -60.
        for (var x = 540 - span * 5; x < Width + span; x += span)
        {
            // The arch goes a whole span below the foot, so its rounded lower end falls outside
            // the wall.
            var arch = Shapes.Rounded(new(x - span * 0.36f, y + span * 0.24f, x + span * 0.36f, foot + span), span);
            // Taking away a copy moved to the right leaves a narrow sickle at the arch's left: the
            // inner side of the pier, in shade.
            Canvas.Within(Shapes.Rectangle(Band(y, foot)), () => Canvas.Fill(
                arch.Op(arch.Moved(span * 0.09f, 0), SKPathOp.Difference), Tint(Stone, 0).Darker(0.2f)));
            // Cutting the arch out of the wall keeps the sickle and the scenery behind in view
            // when the wall is filled after the loop.
            wall = wall.Op(arch, SKPathOp.Difference);
        }

        Canvas.Fill(wall, Gradient.Down(wall.Bounds, Tint(Stone, 0.7f), Tint(Stone, 0.15f)));
        Courses(wall, span * 0.075f);
        // The clip drops the outer half of the stroke, so the light edge stays on the stone.
        Canvas.Within(wall, () => Canvas.Stroke(wall, Tint(Stone, 0.95f).Opacity(0.6f), span * 0.09f));
        Canvas.DropShadow(Shapes.Rectangle(Band(y, y + 14)), Shade.Opacity(0.3f), 7, 3);
        Canvas.Fill(Shapes.Rectangle(Band(y - 2, y + 14)), Tint(Season == Season.Winter ? Turf : Stone, 0.9f));
    }

    /// <summary>A red bridge in one bow.</summary>
    public void Footbridge(float left, float right, float y)
    {
        var (deck, rail) =
            (Bow(new(left, y), new(right, y), new(0, -70)), Bow(new(left, y - 52), new(right, y - 52), new(0, -70)));
        foreach (var t in Steps(12))
            Line(deck(t), rail(t).Moved(0, -10), Tint("#B82C24"), 9);
        Canvas.Fill(Sleeve(rail, _ => 10), Tint("#F0523A"));
        // The same curve 12 lower. The deck, painted next, leaves a dark strip of it in view as
        // the underside.
        Canvas.Fill(Sleeve(t => deck(t).Moved(0, 12), _ => 18), Tint("#6A1C1C"));
        Canvas.Fill(Sleeve(deck, _ => 18), Tint("#DC4030"));
    }

    public void Pyramid(float x, float y, float height)
    {
        // Both faces share the edge from the tip to (-0.25, 0.08), so a change to it has to be
        // made in both.
        const string Shaded = "M0 -1 L-1.05 0 L-0.25 0.08Z", Sunlit = "M0 -1 L-0.25 0.08 L1.05 0Z";
        foreach (var (side, lit) in new[] { (Shaded, 0.1f), (Sunlit, 0.8f) })
        {
            var face = Shapes.Drawn(side, new(x, y), height);
            Canvas.Fill(face, Gradient.Down(face.Bounds, Tint(Sand, lit + 0.1f), Tint(Sand, lit - 0.15f)));
            Courses(face, height * 0.045f);
        }
    }

    public void Fence(SKPoint from, SKPoint to, float height, Tone? paint = null)
    {
        var (tone, way) = (paint ?? Timber, Bow(from, to, default));
        foreach (var up in new[] { 0.35f, 0.72f })
            Model(Sleeve(t => way(t).Moved(0, -height * up), _ => height * 0.11f), tone, steep: 1);
        // About one post for each height of length, both ends included: 300 long and 50 high gives
        // 6 posts, 60 apart.
        foreach (var foot in Steps((int)(SKPoint.Distance(from, to) / height)).Select(way))
        {
            Model(Shapes.Drawn("M-0.07 0 V-0.92 L0 -1 L0.07 -0.92 V0Z", foot, height), tone);
            if (Season == Season.Winter)
                Model(Shapes.Oval(BoxAround(foot.Moved(0, -height * 0.96f), height * 0.22f, height * 0.14f)), Turf);
        }
    }

    /// <summary>A string across the picture: pennants by day, lanterns by night.</summary>
    public void Garland(float leftY, float rightY, float sag = 70)
    {
        // The string ends 10 outside the picture on either side, so its ends don't show. leftY and
        // rightY count from Top.
        var way = Bow(new(-10, Top + leftY), new(Width + 10, Top + rightY), new(0, sag));
        Canvas.Fill(Sleeve(way, _ => 3), Tint("#3A2A24"));
        foreach (var (i, t) in Steps(15).Index())
        {
            var color = Gay[i % Gay.Length];
            if (Hour is Hour.Dusk or Hour.Moonlit)
            {
                var at = way(t).Moved(0, 20);
                Shine(at, 64, color);
                Canvas.Fill(Shapes.Circle(at, 17), Gradient.Around(at, 18, (0.2f, Hex("#FFFCE0")), (1, Hex(color))));
                Line(way(t), way(t).Moved(0, 3), Tint("#3A2A24"), 10);
            }
            else
            {
                Stamp(way(t), 27, Heading(way, t) + Around(0.1f),
                    () => Canvas.Fill(Shapes.Drawn("M-1 0 H1 L0 2.3Z"), Tint(color)));
            }
        }
    }

    /// <summary>The ridge of a roof, seen from close by, with a chimney on it.</summary>
    public void Rooftop(float y, float chimneyX)
    {
        // The chimney goes 10 below y, where the ridge tiles painted later cover its foot.
        var chimney = Shapes.Rectangle(Box(chimneyX, y - 250, 130, 260));
        Smoke(new(chimneyX + 65, y - 275), new(chimneyX - 10, y - 440), 36);
        Model(chimney, Tiles);
        Courses(chimney, 22);
        Model(Shapes.Rounded(Box(chimneyX - 12, y - 272, 154, 28), 5), Stone);
        // From the lowest row up, so that each row overlaps the one below it. Row 3 ends at y +
        // 192 and row 4 at y + 238, which leaves 46 of row 4 in view. Row 0 is the ridge, with
        // shorter, squarer tiles.
        for (var row = 5; row >= 0; row--)
        {
            // Odd rows start 40 further left, half a tile, so that the joints don't line up.
            for (var x = row % 2 * -40f; x < Width; x += 80)
            {
                var tile = Shapes.Rounded(Box(x, y + row * 46 - (row > 0 ? 30 : 0), 80, row > 0 ? 84 : 44),
                    row > 0 ? 34 : 12);
                Canvas.DropShadow(tile, Shade.Opacity(0.5f), 5, 4);
                Model(tile, Tiles, steep: 0.6f);
            }
        }
    }

    void Window(SKRect pane, bool flowers = false)
    {
        // A pane is lit only when the light calls for lamps, and even then some stay dark, as the
        // draw must fall below 0.85.
        var (glass, isLit) = (Shapes.Rectangle(pane), Light.HasLamps && Between(0, 1) < 0.85f);
        if (isLit)
            Shine(pane.Centre, pane.Height * 1.3f);
        Canvas.Fill(glass, isLit
            ? Gradient.Down(pane, Hex("#FFF0A8"), Hex("#FFB84A"))
            : Gradient.Down(pane, Tint("#24465E"), Tint("#78B0C8")));
        var frame = isLit ? Tint("#7A4A2A") : Tint("#FFF8EA");
        Canvas.Stroke(glass, frame, pane.Height * 0.09f);
        Line(pane.At(0.5f, 0), pane.At(0.5f, 1), frame, pane.Height * 0.05f);
        Line(pane.At(0, 0.45f), pane.At(1, 0.45f), frame, pane.Height * 0.05f);
        // The first seven dots are leaves and the last five blossoms, which therefore lie on top.
        // Without flowers the loop doesn't start.
        for (var i = 0; flowers && i < 12; i++)
        {
            var dot = Shapes.Circle(pane.At(Between(-0.1f, 1.1f), Between(0.95f, 1.15f)), pane.Height * 0.1f);
            Canvas.Fill(dot, Tint(i < 7 ? "#3E8A44" : Any("#F0384A", "#FF9AC0")));
        }
    }

    /// <summary>The joints of bricks or tiles, with a lighter or darker one here and there.</summary>
    void Courses(SKPath wall, float height) => Canvas.Within(wall, () =>
    {
        var (box, joint) = (wall.Bounds, Shade.Opacity(0.13f * (1 - distance)));
        for (var (y, row) = (box.Top, 0); y < box.Bottom; y += height, row++)
        {
            Line(new(box.Left, y), new(box.Right, y), joint, height * 0.1f);
            // Odd rows start one height further left, which is half a brick; the clip cuts off
            // what sticks out.
            for (var x = box.Left - row % 2 * height; x < box.Right; x += height * 2)
            {
                var tone = Any(Shade, Light.Glow).Opacity(Between(0, 0.1f) * (1 - distance));
                // Covers 1.9 of the 2 heights a brick takes, so a thin gap is left as the upright
                // joint.
                Canvas.Fill(Shapes.Rectangle(Box(x, y, height * 1.9f, height)), tone);
            }
        }
    });
}
