/*
 * Paints buildings and other set pieces on the scene's shared Canvas, coloured through its Light.
 * Many shapes are SVG paths in units of the size the caller gives, with the origin at the given
 * place and up as negative; Shapes.Drawn sets them in the picture, and Model, Courses or Canvas
 * fill them. Later paint covers earlier paint, so the order of the statements is the order of
 * depth and must be kept. Sweet is the small helper behind the sweets of the gingerbread house.
 */
namespace Glyphora.Easel;

// What a landscape is remembered by.
sealed partial class Scene
{
    static readonly Tone Iron = new("#C8D4CC", "#F4F8F0", "#FFFFFF");
    static readonly Tone Gingerbread = new("#6A3416", "#B8692E", "#E8A25A");
    static readonly Tone Icing = new("#C4D0F0", "#F6F6FC", "#FFFFFF");
    static readonly Tone Copper = new("#1E5A58", "#4E9C8C", "#A8DCB8");
    static readonly Tone Ochre = new("#A8623A", "#EBB46A", "#FFE2A4");

    /// <summary>A glasshouse with a vaulted hall and two wings. What grows inside shimmers through.</summary>
    public void Greenhouse(float x, float y, float size)
    {
        const string Hall = "M-0.42 0 V-0.62 Q-0.42 -0.98 0 -1.08 Q0.42 -0.98 0.42 -0.62 V0Z";
        const string Wing = "M-1.15 0 V-0.36 Q-1.13 -0.6 -0.42 -0.64 V0Z";
        var foot = new SKPoint(x, y);
        var (hall, left) = (Shapes.Drawn(Hall, foot, size), Shapes.Drawn(Wing, foot, size));
        var right = Shapes.Drawn("M1.15 0 V-0.36 Q1.13 -0.6 0.42 -0.64 V0Z", foot, size);
        Shadow(foot, size * 2.6f, 0.3f);
        foreach (var part in new[] { left, right, hall })
        {
            var box = part.Bounds;
            Canvas.Fill(part, Gradient.Down(box, Tint("#BCE4DC").Towards(Light.Sky[2].Color, 0.4f), Tint("#5E9A78")));
            Canvas.Within(part, () =>
            {
                // The area is pushed down by about a third, so the plants crowd low; the clip cuts
                // off what falls outside the glass.
                foreach (var (at, _) in Scatter(part == hall ? 17 : 22, box.Moved(0, box.Height * 0.35f)))
                    Foliage(at, size * Between(0.07f, 0.13f), size * 0.016f, Any(Green, Leaves, Green, Pink), 0.8f);
                // Stops in close pairs, 0.55 with 0.6 and 0.72 with 0.76, give the bright band its
                // crisp edges.
                var sheen = Gradient.Across(box.At(0, 1), box.At(1, 0), (0.1f, White.Opacity(0.1f)),
                    (0.55f, White.Opacity(0.24f)), (0.6f, Light.Glow.Opacity(0.75f)), (0.72f, Light.Glow.Opacity(0.6f)),
                    (0.76f, White.Opacity(0.2f)), (1, White.Opacity(0.45f)));
                Canvas.Fill(part, sheen);
                for (var bar = box.Left; bar < box.Right; bar += size * 0.12f)
                    Line(new(bar, box.Top), new(bar, y), Tint(Iron, 0.6f), size * 0.011f);
                // One list serves hall and wings: a wing is at most 0.64 high, so the clip drops
                // its bars at 0.8 and 0.94. Heavier bars mark 0.36 and 0.62, where the walls end
                // and the vaults begin.
                foreach (var up in new[] { 0.2f, 0.36f, 0.62f, 0.8f, 0.94f })
                    Canvas.Stroke(Shapes.Build(path =>
                    {
                        path.MoveTo(box.Left, y - up * size);
                        path.QuadTo(box.MidX, y - (up + (up > 0.5f ? 0.06f : 0)) * size, box.Right, y - up * size);
                    }), Tint(Iron, 0.6f), size * (up is 0.36f or 0.62f ? 0.022f : 0.01f));
            });
            Canvas.Stroke(part, Tint(Iron, 0.7f), size * 0.028f);
            var plinth = new SKRect(box.Left, y - size * 0.1f, box.Right, y);
            Model(Shapes.Rectangle(plinth), Stone);
            Courses(Shapes.Rectangle(plinth), size * 0.035f);
        }

        Model(Shapes.Drawn("M-0.11 0 V-0.38 A0.11 0.11 0 0 1 0.11 -0.38 V0Z", foot, size), Copper);
        // The door's outline again, but left open so that no frame crosses the sill. The middle
        // line ends at the top of the arch, 0.38 + 0.11 = 0.49.
        Canvas.Stroke(Shapes.Drawn("M-0.11 0 V-0.38 A0.11 0.11 0 0 1 0.11 -0.38 V0 M0 -0.49 V0", foot, size),
            Tint(Iron, 0.7f), size * 0.016f);
        Canvas.Stroke(Shapes.Drawn("M0 -1.08 V-1.26", foot, size), Tint(Iron, 0.6f), size * 0.02f);
        Model(Shapes.Circle(new(x, y - size * 1.17f), size * 0.035f), Copper);
    }

    /// <summary>A great wheel, with a bulb at every joint.</summary>
    public void FerrisWheel(float x, float y, float radius)
    {
        var hub = new SKPoint(x, y);
        // The given point is the hub and not the ground: the legs end 1.22 radii below it, which
        // leaves 0.22 under the rim.
        var foot = y + radius * 1.22f;
        Shine(hub, radius * 1.7f, "#C86AD8");
        foreach (var side in new[] { -1, 1 })
            Line(hub, new(x + side * radius * 0.5f, foot), Hex("#B49AE8"), radius * 0.05f);
        // The legs spread by 0.5 over 1.22, so at 0.66 they are 0.5 * 0.66 / 1.22 = 0.27 from the
        // middle, where this brace must end.
        Line(new(x - radius * 0.27f, y + radius * 0.66f), new(x + radius * 0.27f, y + radius * 0.66f),
            Hex("#A488DC"), radius * 0.03f);
        for (var i = 0; i < 16; i++)
        {
            var rim = OnCircle(hub, radius, i * MathF.Tau / 16);
            Line(hub, rim, Hex("#9C84D8"), radius * 0.012f);
            // Struts start half a step beside the spoke, at a point that neighbouring spokes
            // share, and so form a zigzag.
            Line(OnCircle(hub, radius * 0.86f, (i - 0.5f) * MathF.Tau / 16), rim, Hex("#8A70C8"), radius * 0.01f);
            Line(OnCircle(hub, radius * 0.86f, (i + 0.5f) * MathF.Tau / 16), rim, Hex("#8A70C8"), radius * 0.01f);
        }

        Canvas.Stroke(Shapes.Circle(hub, radius), Hex("#F6D8FF"), radius * 0.034f);
        Canvas.Stroke(Shapes.Circle(hub, radius * 0.86f), Hex("#C8A4F0"), radius * 0.02f);
        for (var i = 0; i < 48; i++)
        {
            // Three bulbs go with each of the 16 spokes: bulb 0 at its end, 1 on the inner ring, 2
            // on the rim. As 3 is odd, colours also alternate from spoke to spoke.
            var bulb = OnCircle(hub, radius * (i % 3 == 1 ? 0.86f : 1), i * MathF.Tau / 48);
            Shine(bulb, radius * 0.075f, i % 2 == 0 ? "#FFD86A" : "#FF9AD0");
            Canvas.Fill(Shapes.Circle(bulb, radius * 0.011f), Hex("#FFFBE0"));
        }

        for (var i = 0; i < 16; i++)
        {
            var color = Gay[i % Gay.Length];
            // The turn is 0 all round the wheel, so the cabins hang upright, each from the origin
            // of its own units.
            Stamp(OnCircle(hub, radius, i * MathF.Tau / 16), radius * 0.1f, 0, () =>
            {
                Canvas.Fill(Shapes.Drawn("M-0.7 0.35 H0.7 V0.9 H-0.7Z"), Hex("#FFE9A0"));
                Canvas.Fill(Shapes.Drawn("M-0.85 0.8 H0.85 Q0.8 1.5 0.3 1.5 H-0.3 Q-0.8 1.5 -0.85 0.8Z"), Hex(color));
                Canvas.Fill(Shapes.Drawn("M-0.9 0.4 Q0 -0.5 0.9 0.4Z"), Hex(color));
                Canvas.Stroke(Shapes.Drawn("M-0.7 0.4 V0.8 M0.7 0.4 V0.8 M0 0 V0.2"), Tint("#FFFFFF"), 0.1f);
            });
        }

        Canvas.Fill(Shapes.Circle(hub, radius * 0.1f), Gradient.Around(hub, radius * 0.1f,
            (0, Hex("#FFF8D0")), (1, Hex("#F4A83A"))));
    }

    /// <summary>The tower of an old town hall. Its clock shines by night.</summary>
    public void ClockTower(float x, float y, float height)
    {
        // The height is a unit and not the full extent: the rod on the spire ends at 1.19 times
        // it.
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), height);
        var shaft = Part("M-0.13 0.1 V-0.6 H0.13 V0.1Z");
        Model(shaft, Stone);
        Courses(shaft, height * 0.022f);
        foreach (var up in new[] { 0.16f, 0.3f })
            Window(BoxAround(new(x, y - height * up), height * 0.045f, height * 0.08f));
        Model(Part("M-0.15 -0.4 H0.15 V-0.375 H-0.15Z"), Chalk);
        var belfry = Part("M-0.115 -0.6 V-0.74 H0.115 V-0.6Z");
        Model(belfry, Stone);
        foreach (var aside in new[] { -0.065f, 0, 0.065f })
            Canvas.Fill(Part("M-0.02 -0.61 V-0.69 A0.02 0.02 0 0 1 0.02 -0.69 V-0.61Z").Moved(aside * height, 0),
                Light.HasLamps ? Hex("#FFC45A") : Tint("#3A2C38"));
        // The ledges hide seams, so they follow the walls: shaft and belfry meet at 0.6, inside
        // this one, and the belfry ends at 0.74, inside the next.
        Model(Part("M-0.155 -0.61 H0.155 V-0.585 H-0.155Z"), Chalk);
        Model(Part("M-0.14 -0.75 H0.14 V-0.73 H-0.14Z"), Chalk);
        Model(Part("M-0.135 -0.75 Q-0.1 -0.86 -0.035 -0.89 L0 -1.12 L0.035 -0.89 Q0.1 -0.86 0.135 -0.75Z"), Copper);
        Canvas.Stroke(Part("M0 -1.1 V-1.19"), Tint("#FFD86A"), height * 0.008f);
        Model(Shapes.Circle(new(x, y - height * 1.14f), height * 0.012f), new("#B0701A", "#FFC83E", "#FFF2B0"));

        var (face, radius) = (new SKPoint(x, y - height * 0.49f), height * 0.085f);
        Shine(face, radius * 2.6f, "#FFD88A");
        Model(Shapes.Circle(face, radius * 1.14f), new("#8A5A1A", "#E8AE3E", "#FFE9A0"));
        Canvas.Fill(Shapes.Circle(face, radius),
            Gradient.Around(face, radius, (0, Hex("#FFFDF0")), (1, Hex("#FFE6AC"))));
        // Angles start at the right and grow clockwise, as y points down. Every third mark
        // therefore falls on 3, 6, 9 or 12 and is drawn thick.
        for (var i = 0; i < 12; i++)
            Line(OnCircle(face, radius * 0.76f, i * MathF.Tau / 12), OnCircle(face, radius * 0.9f, i * MathF.Tau / 12),
                Hex("#4A3226"), radius * (i % 3 == 0 ? 0.09f : 0.045f));
        // The clock stands at about five past ten. Straight up is -1.57, so the short hand at -2.6
        // is 59 degrees before it and the long one at -1.05 is 30 degrees after.
        Line(face, OnCircle(face, radius * 0.46f, -2.6f), Hex("#3A2620"), radius * 0.1f);
        Line(face, OnCircle(face, radius * 0.72f, -1.05f), Hex("#3A2620"), radius * 0.07f);
    }

    /// <summary>A farmhouse of the south, with a tower for its doves.</summary>
    public void Villa(float x, float y, float size)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), size);
        Shadow(new(x, y + size * 0.04f), size * 3, 0.35f);
        Wall("M-1.1 0.04 V-0.62 H-0.1 V0.04Z", "M-1.2 -0.6 L-0.95 -0.82 H-0.2 L0 -0.6Z");
        Wall("M0.25 0.04 V-0.46 H1.15 V0.04Z", "M0.1 -0.44 L0.2 -0.64 H1.05 L1.25 -0.44Z");
        // The tower is last because it overlaps both wings: it spans -0.22 to 0.4, while they end
        // at -0.1 and begin at 0.25.
        Wall("M-0.22 0.04 V-1.3 H0.4 V0.04Z", "M-0.32 -1.28 L0.09 -1.56 L0.5 -1.28Z");
        foreach (var (aside, up) in new[]
        {
            (-0.88f, 0.42f), (-0.6f, 0.42f), (-0.36f, 0.42f), (0.56f, 0.28f), (0.92f, 0.28f), (0.09f, 0.62f),
        })
            Window(BoxAround(new(x + aside * size, y - up * size), size * 0.11f, size * 0.17f));
        foreach (var aside in new[] { -0.1f, 0.09f, 0.28f })
            Canvas.Fill(Part("M-0.06 -1 V-1.12 A0.06 0.06 0 0 1 0.06 -1.12 V-1Z").Moved(aside * size, 0),
                Light.HasLamps ? Hex("#FFC870") : Tint("#5A3426"));
        Model(Part("M-0.7 0.04 V-0.18 A0.08 0.08 0 0 1 -0.54 -0.18 V0.04Z"), Bark);

        // The roof follows the wall, so that its shadow falls on the wall. Windows and door must
        // come after this.
        void Wall(string wall, string roof)
        {
            Model(Part(wall), Ochre);
            Courses(Part(wall), size * 0.06f);
            var tiles = Part(roof).Thickened(size * 0.02f);
            Canvas.DropShadow(tiles, Shade.Opacity(0.35f), size * 0.05f, size * 0.02f);
            Model(tiles, Tiles);
            Courses(tiles, size * 0.05f);
        }
    }

    /// <summary>The wall of a terrace, from which one looks far. Things may stand on it.</summary>
    public void Parapet(float y)
    {
        // Things placed at y stand on the slab, 16 below its upper edge. The slab reaches 14 past
        // the top of the wall and covers the seam.
        var (wall, slab) = (Shapes.Rectangle(Band(y + 20)), Shapes.Rectangle(Band(y - 16, y + 34)));
        Canvas.Fill(wall, Gradient.Down(wall.Bounds, Tint(Stone, 0.5f), Tint(Stone, 0.1f)));
        Courses(wall, 34);
        Canvas.DropShadow(slab, Shade.Opacity(0.45f), 10, 12);
        // The slab is 50 high, so the jump in tone at 0.6 lies at y + 14. It parts the top from
        // the front, and the joints below begin there too.
        Canvas.Fill(slab, Gradient.Down(slab.Bounds, (0, Tint(Stone, 1)), (0.6f, Tint(Stone, 0.75f)),
            (0.62f, Tint(Stone, 0.45f)), (1, Tint(Stone, 0.35f))));
        foreach (var t in Steps(5))
            Line(new(t * Width + 70, y + 14), new(t * Width + 70, y + 33), Shade.Opacity(0.3f), 3);
    }

    /// <summary>A cottage that was baked: icing for snow, sweets for slates.</summary>
    public void GingerbreadHouse(float x, float y, float size)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), size);
        // Heights count upwards here, while the paths given to Part count them as negative: At(0,
        // 1.36f) is the tip of the gable.
        SKPoint At(float aside, float up) => new(x + aside * size, y - up * size);
        Shadow(At(0, -0.03f), size * 2, 0.3f);
        Model(Part("M0.28 -0.95 V-1.5 H0.48 V-0.7Z"), Gingerbread);
        Model(Part("M0.24 -1.44 Q0.24 -1.58 0.38 -1.58 Q0.52 -1.58 0.52 -1.44 Q0.5 -1.36 0.46 -1.43 Q0.42 -1.32 0.37 " +
            "-1.43 Q0.32 -1.36 0.29 -1.43 Q0.25 -1.38 0.24 -1.44Z"), Icing);
        var front = Part("M-0.66 0 V-0.7 L0 -1.36 L0.66 -0.7 V0Z");
        Model(front, Gingerbread);
        Canvas.Within(front, () => Ripples(front.Bounds, Tint(Gingerbread, 0.1f).Opacity(0.16f)));

        var eaves = new[] { At(-0.86f, 0.56f), At(0, 1.42f), At(0.86f, 0.56f) };
        // Left open, as a closed path would be stroked from eave to eave across the front.
        var roof = Shapes.Build(path => path.AddPoly(eaves, close: false));
        Canvas.Stroke(roof, Tint(Gingerbread, 0), size * 0.2f);
        Canvas.Stroke(roof, Tint(Icing, 0.3f), size * 0.18f);
        foreach (var side in new[] { 0, 2 })
        {
            foreach (var (i, t) in Steps(11).Index())
            {
                var at = Bow(eaves[1], eaves[side], default)(t);
                Line(at, at.Moved(0, size * (0.1f + i % 3 * 0.045f)), Tint(Icing, 0.4f), size * 0.075f);
            }
        }

        // A second coat, after the icicles, because it hides their upper ends.
        Canvas.Stroke(roof.Moved(0, -size * 0.035f), Tint(Icing, 0.9f), size * 0.09f);
        foreach (var (i, t) in Steps(12).Index())
        {
            // One run of t is folded over both slopes: 0 gives 1, the left eave; 0.5 gives 0, the
            // ridge; 1 gives 1 again, the right eave. The ridge so gets one sweet, not two.
            var at = Bow(eaves[1], eaves[t < 0.5f ? 0 : 2], default)(Math.Abs(t * 2 - 1));
            // Needs at least six colours in Gay.
            Sweet(at.Moved(0, -size * 0.05f), size * 0.062f, Gay[i % 6]);
        }

        // The lambda's x is the pane's shift and hides the x of the house, which At still adds.
        foreach (var pane in new[] { -0.37f, 0.37f }.Select(x => BoxAround(At(x, 0.38f), size * 0.22f, size * 0.25f)))
        {
            Shine(pane.Centre, size * 0.24f);
            Canvas.Fill(Shapes.Rounded(pane, size * 0.04f), Gradient.Down(pane, Hex("#FFF0A8"), Hex("#FFB84A")));
            Canvas.Stroke(Shapes.Rounded(pane, size * 0.04f), Tint(Icing, 0.8f), size * 0.035f);
            Line(pane.At(0.5f, 0), pane.At(0.5f, 1), Tint(Icing, 0.8f), size * 0.02f);
            Line(pane.At(0, 0.5f), pane.At(1, 0.5f), Tint(Icing, 0.8f), size * 0.02f);
        }

        Canvas.Fill(Shapes.Circle(At(0, 0.92f), size * 0.13f), Hex("#FFD070"));
        Canvas.Stroke(Shapes.Circle(At(0, 0.92f), size * 0.13f), Tint(Icing, 0.8f), size * 0.035f);
        Canvas.Stroke(Part("M0 -1.05 V-0.79 M-0.13 -0.92 H0.13"), Tint(Icing, 0.8f), size * 0.022f);
        var door = Part("M-0.15 0 V-0.36 A0.15 0.15 0 0 1 0.15 -0.36 V0Z");
        Model(door, new("#8A1E3A", "#E8486A", "#FF9AAE"));
        Canvas.Stroke(door, Tint(Icing, 0.8f), size * 0.035f);
        Sweet(At(0.09f, 0.24f), size * 0.022f, "#FFD23E");
        foreach (var (i, t) in Steps(9).Index())
            Sweet(At(-0.6f + t * 1.2f, 0.68f + (i is 0 or 9 ? 0 : 0.02f)), size * 0.03f, Gay[i % 6]);
    }

    /// <summary>Sugar canes for lamp posts. A negative height leans to the other side.</summary>
    public void CandyCane(float x, float y, float height)
    {
        // The sign of height sets only the side to which the cane leans; lengths need the absolute
        // value.
        var (tall, thick) = (Math.Abs(height), Math.Abs(height) * 0.085f);
        // Up to t = 0.68 the way climbs straight to 0.8 of the height, then it follows a half
        // circle over the top. The centre lies 0.15 to the chosen side, so the arc must start at
        // angle pi for a lean to the right and at 0 for the left, or the pieces would not join.
        SKPoint Way(float t) => t < 0.68f
            ? new(x, y - t / 0.68f * tall * 0.8f)
            : OnCircle(new(x + height * 0.15f, y - tall * 0.8f), tall * 0.15f,
                height > 0 ? MathF.PI * (1 + (t - 0.68f) / 0.32f) : -MathF.PI * (t - 0.68f) / 0.32f);
        Shadow(new(x, y), tall * 0.3f);
        Canvas.Fill(Sleeve(Way, _ => thick * 1.25f), Tint("#C02A4A"));
        // The step t = 1 is dropped, since a stripe from there would leave the way. Stripes are 1
        // / 17.5 long, not 1 / 17, so the darker sleeve shows as a thin line between them.
        foreach (var (i, t) in Steps(17).SkipLast(1).Index())
        {
            var part = Sleeve(along => Way(t + along / 17.5f), _ => thick);
            Canvas.Fill(part, Tint(i % 2 == 0 ? "#FFFFFF" : "#F0486A"));
        }

        Canvas.Fill(Sleeve(t => Way(t).Moved(thick * 0.2f, 0), _ => thick * 0.18f), White.Opacity(0.5f));
    }

    /// <summary>Stones that someone has balanced on each other.</summary>
    public void Cairn(float x, float y, float size)
    {
        Shadow(new(x, y), size * 1.5f, 0.5f);
        var up = 0f;
        foreach (var (wide, tall, aside) in new[]
        {
            (1.15f, 0.34f, 0f), (0.84f, 0.28f, 0.05f), (0.62f, 0.25f, -0.04f), (0.42f, 0.2f, 0.03f), (0.24f, 0.17f, 0),
        })
        {
            var box = BoxAround(new(x + aside * size, y - (up + tall / 2) * size), wide * size, tall * size);
            var stone = Shapes.Rounded(box, tall * size * 0.5f);
            Canvas.DropShadow(stone, Shade.Opacity(0.4f), size * 0.02f, size * 0.03f);
            Model(stone, Granite, steep: 0.7f);
            // Only 0.95 of the height is added, so the next stone sinks a little into this one:
            // the second begins at 0.323, not at 0.34.
            up += tall * 0.95f;
        }
    }

    /// <summary>A house for small birds, hung from a bough.</summary>
    public void Birdhouse(float x, float y, float size, string paint)
    {
        SKPath Part(string svg) => Shapes.Drawn(svg, new(x, y), size);
        // The given point lies in the front wall: the floor is 0.6 below it, the bough 2.9 above.
        Line(new(x, y - size * 2.9f), new(x, y - size * 0.8f), Tint(Bark, 0.2f), size * 0.05f);
        var front = Part("M-0.45 0.6 V-0.3 L0 -0.8 L0.45 -0.3 V0.6Z");
        Canvas.DropShadow(front, Shade.Opacity(0.3f), size * 0.08f, size * 0.1f);
        Canvas.Fill(front, Gradient.Across(front.Bounds.At(0, 1), front.Bounds.At(1, 0),
            (0, Tint(paint).Towards(Shade, 0.35f)), (1, Tint(paint).Towards(Light.Glow, 0.3f))));
        Canvas.Fill(Shapes.Circle(new(x, y - size * 0.08f), size * 0.17f), Tint("#3A2620"));
        Line(new(x, y + size * 0.24f), new(x, y + size * 0.25f), Tint(Bark, 0.6f), size * 0.1f);
        Canvas.Stroke(Part("M-0.62 -0.16 L0 -0.86 L0.62 -0.16"), Tint(Tiles, 0.1f), size * 0.2f);
        Canvas.Stroke(Part("M-0.62 -0.19 L0 -0.89 L0.62 -0.19"), Tint(Tiles, 0.7f), size * 0.13f);
    }

    /// <summary>
    /// Paints a round sweet, lit from the upper right. The highlight is 0.53 radii off centre, so
    /// the far edge is 1.53 away and gets the darkest end of the gradient.
    /// </summary>
    void Sweet(SKPoint at, float radius, string color)
    {
        Canvas.Fill(Shapes.Circle(at.Moved(0, radius * 0.2f), radius), Shade.Opacity(0.25f));
        Canvas.Fill(Shapes.Circle(at, radius), Gradient.Around(at.Moved(radius * 0.35f, -radius * 0.4f), radius * 1.5f,
            (0, Tint(color).Towards(White, 0.65f)), (0.45f, Tint(color)), (1, Tint(color).Darker(0.25f))));
    }
}
