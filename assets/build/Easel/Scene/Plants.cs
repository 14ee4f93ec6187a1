/*
 * Paints plants, singly or strewn over an area, on the canvas that the scene shares. The sowing
 * methods take places from Scatter, many with a value near that makes the plant larger. For
 * flowers, Stalk paints the stem at once and returns its curve; the caller then sets the head at
 * the end of it, so that the head covers the stem. Leaf and Blade serve as common pieces. Angles
 * are in radians, clockwise, with -1.57 pointing up.
 */
namespace Glyphora.Easel;

// What grows near the ground, and in the water.
sealed partial class Scene
{
    readonly SKPath leaf = Shapes.Drawn("M-1 0 C-0.5 -0.62 0.4 -0.6 1 0 C0.4 0.6 -0.5 0.62 -1 0Z");
    /// <summary>
    /// The lower curve is the same as in leaf, so that the shade fits its edge. Change both
    /// together.
    /// </summary>
    readonly SKPath halfLeaf = Shapes.Drawn("M-1 0 H1 C0.4 0.6 -0.5 0.62 -1 0Z");

    /// <summary>
    /// The leaf is centred on the point and reaches one size to either side, so callers move the
    /// point along the turn to let it grow from a stem.
    /// </summary>
    public void Leaf(SKPoint at, float size, float turn, SKColor color, bool veined = false)
    {
        Stamp(at, size, turn, () => Canvas.Fill(leaf, color));
        if (veined)
            Stamp(at, size, turn, () => Canvas.Fill(halfLeaf, Shade.Opacity(0.16f)));
    }

    /// <summary>Leaves or petals that lie on the ground or are on their way there.</summary>
    public void Litter(int count, SKRect area, float size, Tone? tone = null)
    {
        foreach (var (at, near) in Scatter(count, area))
            Leaf(at, size * (0.5f + near * 0.7f), Around(0.8f), Tint(tone ?? Leaves, Between(0.15f, 1)), veined: true);
    }

    public void Grass(SKRect area, int count, float height, Tone? tone = null)
    {
        foreach (var (root, near) in Scatter(count, area))
            Blade(root, height * Between(0.5f, 1) * (0.45f + near * 0.75f),
                Tint(tone ?? Turf, Between(0.15f, 1) - near * 0.2f));
    }

    /// <summary>
    /// Draws pointed petals if there are more than five, and otherwise five round ones, even when
    /// fewer are asked for.
    /// </summary>
    public void Blossom(SKPoint at, float size, SKColor petal, int petals = 5, string heart = "#F9C441")
    {
        var turn = Between(0, 2);
        if (petals > 5)
        {
            // Steps yields both 0 and 1, which are the same angle on a circle. Skip keeps one
            // petal from being drawn twice.
            foreach (var angle in Steps(petals).Skip(1).Select(t => turn + t * MathF.Tau))
                Leaf(OnCircle(at, size * 1.1f, angle), size * 0.75f, angle, petal.Darker(Between(0, 0.1f)));
        }
        else
        {
            var round = Shapes.Circles(Steps(5).Select(t => (OnCircle(at, size, turn + t * MathF.Tau), size * 0.72f)));
            Canvas.Fill(round, Gradient.Around(at, size * 1.7f, (0, petal.Darker(0.25f)), (0.7f, petal)));
        }

        // More than 12 petals, as on a sunflower, get the wide heart. It hides the inner ends of
        // the petals and so comes last.
        Canvas.Fill(Shapes.Circle(at, size * (petals > 12 ? 0.85f : 0.45f)), Tint(heart));
    }

    /// <summary>Flowers of the meadow on their stalks. White ones are daisies and red ones poppies.</summary>
    public void Flowers(SKRect area, int count, float size, params string[] colors)
    {
        foreach (var (root, near) in Scatter(count, area))
        {
            var (radius, color) = (size * (0.4f + near * 0.7f) * Between(0.75f, 1.1f), Any(colors));
            var (head, hue) = (Stalk(root, radius * Between(4, 7))(1), Hex(color));
            // The kind is judged by the plain hue, since the tinted one need not equal White. A
            // red like #E03A2A has a green of 58, below 80, and gets the dark heart.
            Blossom(head, radius, Tint(color), hue == White ? 10 : 5, hue.Green < 80 ? "#3A1A22" : "#F9C441");
        }
    }

    /// <summary>A stalk with a spire of small flowers: lavender, lupins, bluebells.</summary>
    public void Spire(SKPoint root, float height, string color)
    {
        var stalk = Stalk(root, height);
        // A spire of 100 asks for 30 steps; from 180 on it stays at 54, which bounds the work.
        var florets = (int)Math.Clamp(height * 0.3f, 2, 54);
        foreach (var (i, t) in Steps(florets).Index())
        {
            var (size, side) = (height * (0.052f - t * 0.026f) + 1.6f, i % 3 - 1);
            // Florets point left, up and right in turn, 60 degrees apart. They grow lighter
            // towards the top and the right; below 0, lit darkens instead.
            var (turn, lit) = (-1.57f + side * 1.05f + Around(0.3f), t * 0.25f + side * 0.14f + Around(0.14f));
            var hue = lit < 0 ? Tint(color).Darker(-lit) : Tint(color).Towards(Tint("#FFFFFF"), lit);
            Leaf(OnCircle(stalk(0.42f + t * 0.58f), size, turn), size, turn, hue);
        }
    }

    public void Spires(SKRect area, int count, float height, params string[] colors)
    {
        foreach (var (root, near) in Scatter(count, area))
            Spire(root, height * (0.45f + near * 0.65f) * Between(0.7f, 1.1f), Any(colors));
    }

    public void Tulip(SKPoint root, float height, string color)
    {
        const string Cup = "M-0.8 -1 L-0.35 -0.6 L0 -1.15 L0.35 -0.6 L0.8 -1 C1.2 1.2 -1.2 1.2 -0.8 -1Z";
        var (head, radius, petal) = (Stalk(root, height)(1), height * 0.21f + 0.6f, Tint(color));
        Canvas.Fill(Shapes.Drawn(Cup, head, radius), Gradient.Across(head.Moved(-radius, radius),
            head.Moved(radius, -radius), (0, petal.Darker(0.3f * (1 - distance))),
                (1, petal.Towards(Light.Glow, 0.25f))));
        if (height > 40)
            Leaf(head.Moved(0, -radius * 0.1f), radius * 0.7f, 1.57f, petal.Towards(Light.Glow, 0.2f));
    }

    public void Sunflower(SKPoint root, float height)
    {
        var head = Stalk(root, height)(1);
        Blossom(head, height * 0.135f, Tint("#F09A1A"), 14);
        Blossom(head, height * 0.12f, Tint("#FFD22E"), 14, "#54301A");
        // The height stands in the loop's condition, so heads on stalks of 90 or less get no
        // seeds.
        for (var i = 0; height > 90 && i < 50; i++)
        {
            // 2.4 is close to the golden angle, and the root spaces the seeds evenly. The last
            // lies at 0.013 * 7 = 0.091, inside the heart of 0.85 * 0.12 = 0.102.
            var seed = OnCircle(head, height * 0.013f * MathF.Sqrt(i), i * 2.4f);
            Canvas.Fill(Shapes.Circle(seed, height * 0.006f), Tint("#B87A34"));
        }
    }

    /// <summary>Plants in rows that run towards a point. Each is told its row, place and size (1 at hand).</summary>
    public void Rows(SKPoint far, float gap, int density, Action<int, SKPoint, float> plant)
    {
        // From far to near, so that nearer plants cover farther ones, in 55 rounds that each grow
        // by 4.5 percent.
        for (var size = 0.1f; size < 1.12f; size *= 1.045f)
        {
            At(0.3f * MathF.Pow(Math.Max(0, 1 - size), 4));
            // Rows crowd together in the distance, so more are needed: with a Width of 1000 and a
            // gap of 100, about 101 to either side at size 0.1, but 11 at size 1.
            var rows = (int)(Width / gap / size) + 1;
            for (var i = -rows * density; i < rows * density; i++)
            {
                // Floor matters left of the middle: with a density of 3, i = -1 belongs to row -1,
                // while whole division would overfill row 0.
                var row = (int)MathF.Floor((float)i / density);
                // Both offsets from the far point shrink with size, which makes the rows meet
                // there. At size 1 a plant stands about at Bottom.
                var at = far.Moved((row + Between(0.2f, 0.8f)) * gap * size, (Bottom - far.Y + Around(14)) * size);
                // Adding 600 keeps the row's number from going negative while no more than 600
                // rows lie left of the middle.
                if (at.X is > -40 and < Width + 40)
                    plant(row + 600, at, size);
            }
        }
    }

    /// <summary>A palm's leaf or a fern's.</summary>
    public void Frond(SKPoint root, SKPoint tip, float lit, Tone? tone = null)
    {
        var length = SKPoint.Distance(root, tip);
        // The lift depends on the sideways reach: a flat frond arches, an upright one stays
        // straight.
        var way = Bow(root, tip, new(0, -Math.Abs(tip.X - root.X) * 0.22f));
        foreach (var (t, side) in Steps(22).Skip(2).SelectMany(t => new[] { (t, -1), (t, 1) }))
        {
            var end = OnCircle(way(t), length * 0.22f * MathF.Sin(0.5f + t * 2.4f), Heading(way, t) + side * 0.95f);
            var leaflet = Sleeve(Bow(way(t), end, default), along => length * 0.036f * MathF.Sin(0.5f + along * 2.64f));
            // Leaflets that end above the rib are lighter than those below.
            Canvas.Fill(leaflet, Tint(tone ?? Green, lit + t * 0.2f + (end.Y < way(t).Y ? 0.1f : -0.12f)));
        }

        Canvas.Fill(Sleeve(way, t => length * 0.014f * (1.1f - t)), Tint(tone ?? Green, lit + 0.3f));
    }

    /// <summary>
    /// The middle fronds come first, so that the outer ones, at t = 0 and 1, lie in front.
    /// </summary>
    public void Fern(float x, float y, float size, Tone? tone = null)
    {
        foreach (var t in new[] { 0.4f, 0.62f, 0.2f, 0.8f, 0, 1 })
            Frond(new(x, y), OnCircle(new(x, y), size * Between(0.8f, 1.1f), -2.75f + t * 2.36f), Between(0.25f, 0.65f),
                tone);
    }

    /// <summary>The broad leaves of the jungle, in a fan that opens towards an angle.</summary>
    public void BroadLeaves(float x, float y, float size, float towards = -1.57f)
    {
        // Later leaves lie in front and are lighter, from 0.2 up to 0.6 for the middle one.
        foreach (var (i, aside) in new[] { -0.3f, 0.35f, -0.85f, 0.9f, 0 }.Index())
        {
            var (root, lit) = (new SKPoint(x, y), 0.2f + i * 0.1f);
            var way = Bow(root, OnCircle(root, size * Between(0.8f, 1.05f), towards + aside), new(0, -size * 0.1f));
            var blade = Sleeve(way, t => size * 0.36f * MathF.Sin(MathF.Pow(t, 0.9f) * 3.14f));
            Canvas.DropShadow(blade, Shade.Opacity(0.25f), 6, 8);
            Canvas.Fill(blade,
                Gradient.Across(root, way(1), (0, Tint(Green, lit - 0.2f)), (1, Tint(Green, lit + 0.3f))));
            Canvas.Within(blade, () =>
            {
                foreach (var (t, side) in Steps(11).SelectMany(t => new[] { (t, -1), (t, 1) }))
                    Line(way(t), OnCircle(way(t), size * 0.3f, Heading(way, t) + side * 0.8f), Shade.Opacity(0.17f),
                        2.5f);
            });
            Canvas.Fill(Sleeve(way, t => size * 0.02f * (1 - t)), Tint(Green, lit + 0.4f));
        }
    }

    public void Reeds(SKRect area, int count, float height)
    {
        foreach (var (i, (root, _)) in Scatter(count, area).Index())
        {
            Blade(root, height * Between(0.5f, 1), Tint(Turf, Between(0, 0.9f)));
            if (i % 6 != 0)
                continue;
            var stalk = Bow(root, root.Moved(Around(height * 0.15f), -height * Between(0.8f, 1.15f)), default);
            Line(root, stalk(1), Tint(Turf, 0.4f), height * 0.012f);
            Line(stalk(0.78f), stalk(0.93f), Tint("#6A3A20"), height * 0.05f);
        }
    }

    public void LilyPads(SKRect area, int count)
    {
        const string Pad = "M0 0 L0.5 0.27 A1 0.31 0 1 1 0.82 0.18Z";
        foreach (var (i, (at, near)) in Scatter(count, area).Index())
        {
            var pad = Shapes.Drawn(Pad, at, Between(44, 70) * (0.6f + near * 0.6f));
            Canvas.DropShadow(pad, Shade.Opacity(0.4f), 5, 2);
            Model(pad, new("#1F6250", "#4E9E58", "#A8D47A"), steep: 0.5f);
            // Pads 3, 8, 13 and so on bear a lotus, so fewer than four pads show none.
            if (i % 5 == 3)
                Figure("lotus", at.X, at.Y + 6, 60 + near * 50, Pose.Loose);
        }
    }

    public void Kelp(float x, float y, float height)
    {
        var shift = Between(0, 6);
        // The cast comes before the division, so 190 gives 9 steps. No stem is drawn; the swaying
        // leaves alone trace it.
        foreach (var (i, t) in Steps((int)height / 20).Index())
        {
            var (stem, turn) =
                (new SKPoint(x + MathF.Sin(t * 8 + shift) * 22, y - t * height), -1.57f + (i % 2 - 0.5f) * 1.3f);
            Leaf(OnCircle(stem, 24, turn), 34 - t * 14, turn, Tint(Green, 0.25f + t * 0.65f), veined: true);
        }
    }

    /// <summary>A coral of any kind: antlers, tubes or a cushion.</summary>
    public void Coral(SKPoint foot, float size)
    {
        var tone = Any<Tone>(new("#B0304A", "#FF7A6A", "#FFD0B0"), new("#8A2A7A", "#F060A8", "#FFC8E4"),
            new("#B85A1A", "#FFB040", "#FFF0A8"), new("#4A3AA0", "#A47CE8", "#E8D8FF"));
        // Two of the four entries are antlers. Any only picks one; the last brackets run it.
        Any(() => Antler(foot, -1.57f, size * 0.36f, 4), () => Antler(foot, -1.57f, size * 0.3f, 4), Tubes, Cushion)();

        // Calls itself twice until forks is 0, so 4 gives 1 + 2 + 4 + 8 + 16 = 31 branches,
        // thinner at each fork.
        void Antler(SKPoint from, float angle, float length, int forks)
        {
            var to = OnCircle(from, length, angle);
            Line(from, to, Tint(tone, 0.85f - forks * 0.17f), size * (0.04f + forks * 0.022f));
            for (var side = -1; forks > 0 && side <= 1; side += 2)
                Antler(to, angle + side * Between(0.25f, 0.6f), length * Between(0.62f, 0.82f), forks - 1);
        }

        void Tubes()
        {
            foreach (var aside in new[] { -0.1f, 0.14f, -0.3f, 0.32f, 0.02f })
            {
                var mouth = foot.Moved(aside * size, -size * Between(0.3f, 0.8f));
                Model(Sleeve(Bow(foot.Moved(aside * size * 0.4f, 0), mouth, default), t => size * (0.1f + t * 0.07f)),
                    tone);
                Canvas.Fill(Shapes.Oval(BoxAround(mouth, size * 0.19f, size * 0.1f)), Tint(tone, 0.9f));
                Canvas.Fill(Shapes.Oval(BoxAround(mouth, size * 0.12f, size * 0.05f)), Tint(tone, 0));
            }
        }

        void Cushion()
        {
            foreach (var angle in Enumerable.Range(0, 46).Select(_ => Between(-3, -0.14f)))
            {
                var tip = OnCircle(foot, size * Between(0.25f, 0.5f), angle);
                Line(foot, tip, Tint(tone, Between(0.1f, 0.6f)), size * 0.05f);
                Canvas.Fill(Shapes.Circle(tip, size * 0.034f), Tint(tone, 0.9f));
            }
        }
    }

    public void Pumpkin(float x, float y, float radius)
    {
        Shadow(new(x, y), radius * 2.4f);
        Line(new(x, y - radius * 1.3f), new(x + radius * 0.14f, y - radius * 1.68f), Tint("#4A5A22"), radius * 0.2f);
        // The outer ribs go first and the middle one last, in front. The outermost reach 0.58 +
        // 0.425, about one radius, so the pumpkin is two radii wide.
        foreach (var aside in new[] { -0.58f, 0.58f, -0.32f, 0.32f, 0 })
        {
            var rib =
                Shapes.Oval(BoxAround(new(x + aside * radius, y - radius * 0.7f), radius * 0.85f, radius * 1.45f));
            Model(rib, new("#B04010", "#F58A1E", "#FFC45A"), steep: 0.3f);
        }
    }

    /// <summary>
    /// The base widens with the height, but from about 83 on each half stays at 6.2. The lean is a
    /// share of the height.
    /// </summary>
    void Blade(SKPoint root, float height, SKColor color)
    {
        var (half, lean) = (1.2f + Math.Min(height * 0.06f, 5), Around(0.35f) * height);
        // Disposed at once, as a meadow makes one path for each blade. The fill closes the open
        // foot.
        using var blade = Shapes.Build(path =>
        {
            path.MoveTo(root.Moved(-half, 0));
            path.QuadTo(root.Moved(-half, -height * 0.6f), root.Moved(lean, -height));
            path.QuadTo(root.Moved(half, -height * 0.5f), root.Moved(half, 0));
        });
        Canvas.Fill(blade, color);
    }

    /// <summary>A stalk with two leaves. Returns its way, up to where the flower sits.</summary>
    Func<float, SKPoint> Stalk(SKPoint root, float height)
    {
        var way = Bow(root, root.Moved(Around(height * 0.16f), -height), default);
        Line(root, way(1), Tint(Green, 0.5f), 0.8f + height * 0.025f);
        foreach (var turn in new[] { -2.3f, -0.85f })
        {
            var at = OnCircle(way(Between(0, 0.35f)), height * 0.18f, turn);
            Leaf(at, height * 0.2f, turn, Tint(Green, Between(0.3f, 0.8f)), veined: height > 100);
        }

        return way;
    }
}
