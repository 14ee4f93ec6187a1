/*
 * Paints firs, leafy trees, palms and other plants, most of them upwards from a foot at (x, y), so
 * heights are subtracted from y. Stems are a Bow widened by a Sleeve; crowns are clumps from
 * Foliage or tiers from Skirt. Later strokes cover earlier ones, so the order inside a method
 * makes the depth. Sizes, places and some colours draw on the scene's one dice, so an added or
 * moved draw changes what is painted after it.
 */
namespace Glyphora.Easel;

// Whatever has a trunk.
sealed partial class Scene
{
    public static readonly Tone Bark = new("#2A1812", "#6A4026", "#B8804A");
    /// <summary>
    /// Trunk compares its tone with this one by value to choose the marks on the bark, as Bough
    /// does with Pink to choose blossoms.
    /// </summary>
    public static readonly Tone Birch = new("#8A8C9C", "#EAE4DA", "#FFFFFF");
    public static readonly Tone Green = new("#0E4438", "#348A48", "#B4DE6C");
    public static readonly Tone Pink = new("#C2527E", "#F6A8C2", "#FFF2F2");
    public static readonly Tone Needles = new("#0E3440", "#23644E", "#74AE6A");

    /// <summary>The leaves of a tree in this season. In autumn no two are alike.</summary>
    public Tone Leaves => Season switch
    {
        Season.Spring => new("#2A7448", "#78C050", "#E6F49C"),
        Season.Summer => Green,
        Season.Autumn => new("#7A2412", Any("#DC6228", "#E8962A", "#C8402A"), "#FFDA6A"),
        _ => new("#7E9CCC", "#CCDEF4", "#FFFFFF"),
    };

    public void Fir(float x, float y, float height)
    {
        Shadow(new(x, y), height * 0.5f, 0.25f);
        Model(Shapes.Rectangle(Box(x - height * 0.02f, y - height * 0.2f, height * 0.04f, height * 0.2f)), Bark);
        var tiers = height > 200 ? 10 : 5;
        // Goes from the lowest tier up, so that each overlaps the one below. Steps includes both
        // ends, which makes 11 or 6 tiers.
        foreach (var t in Steps(tiers))
        {
            // For a height of 300 the lowest hem is 39 above the foot and the highest 261. The
            // highest tip is 39 above that, at exactly 300, where Baubles puts its star.
            var (hem, half) = (y - height * (0.13f + t * 0.74f), height * (0.25f - t * 0.205f) * Between(0.92f, 1.08f));
            var (tip, fringe) = (new SKPoint(x, hem - height * (0.24f - t * 0.11f)), height * (0.045f - t * 0.02f));
            var skirt = Skirt(tip, hem, half, fringe, tiers + 2);
            // Falls on the tier below, so it has to come before this tier's own fill.
            Canvas.DropShadow(skirt, Tint(Needles, 0).Darker(0.2f * (1 - distance)), height * 0.012f, 0);
            Model(skirt, Needles, steep: 0.3f);
            // The second skirt is shorter and narrower, so a rim of needles still shows around it.
            if (Season == Season.Winter)
                Model(Skirt(tip, hem - fringe * 0.9f, half * 0.86f, fringe * 0.7f, 5), Turf);
        }
    }

    /// <summary>Chains of lights and a star for the fir of this place and height.</summary>
    public void Baubles(float x, float y, float height)
    {
        // The levels and widths follow the proportions in Fir and must change with them. Call this
        // after Fir with the same place and height.
        foreach (var up in Steps(5))
        {
            var (level, half) = (y - height * (0.17f + up * 0.66f), height * (0.22f - up * 0.18f));
            var chain = Bow(new(x - half, level), new(x + half * 0.9f, level - 34), new(0, 26));
            Canvas.Fill(Sleeve(chain, _ => 5), Hex("#FFD870"));
            // A half width of 110 gives 110 / 24 + 1 = 5 steps and so 6 balls. The 1 keeps narrow
            // chains from asking for 0 steps, which would divide by zero and give NaN.
            foreach (var (i, at) in Steps((int)half / 24 + 1).Select(chain).Index())
            {
                // Odd balls hang 22 lower and are twice as large.
                var (color, ball) = (Any(Gay), at.Moved(0, i % 2 * 22));
                Shine(ball, 40, color);
                Canvas.Fill(Shapes.Circle(ball, 8 + i % 2 * 8),
                    Gradient.Around(ball.Moved(4, -5), 13, (0, White), (1, Hex(color))));
            }
        }

        Shine(new(x, y - height), 150);
        Canvas.Fill(Shapes.Star(new(x, y - height), 42),
            Gradient.Around(new(x, y - height), 44, (0, White), (1, Hex("#FFC62E"))));
    }

    /// <summary>A belt of firs on a crest, taller towards the picture's sides.</summary>
    public void Firs(Func<float, float> crest, int count, float height, float rise = 0)
    {
        // The scattered y is only an offset of 6 to 26 below the crest. As it grows from tree to
        // tree, the nearer firs cover the farther.
        foreach (var (at, _) in Scatter(count, Band(6, 26)))
            Fir(at.X, crest(at.X) + at.Y, (height + rise * Math.Abs(at.X - 540) / 540) * Between(0.65f, 1.1f));
    }

    /// <summary>A cloud of single leaves, the sunlit ones on top.</summary>
    public void Foliage(SKPoint centre, float radius, float leaf, Tone tone, float flat = 0.8f)
    {
        // A dark ground, narrower than the cloud, closes the gaps between the leaves while their
        // ragged edge stays free.
        Canvas.Fill(Shapes.Oval(BoxAround(centre, radius * 1.7f, radius * 1.7f * flat)), Tint(tone, 0.12f));
        // The count follows the area: radius 60, leaf 6 and flat 0.8 give 352 leaves. The square
        // root spreads them evenly instead of crowding the centre. Leaves to the right and above
        // get more light; y grows downwards, hence the minus.
        var leaves = Enumerable.Range(0, (int)(radius * radius / leaf / leaf * 4.4f * flat))
            .Select(_ => OnCircle(default, MathF.Sqrt(Between(0, 1)), Between(0, MathF.Tau)))
            .Select(at => (At: at, Lit: 0.5f + at.X * 0.22f - at.Y * 0.36f + Around(0.15f)));
        foreach (var (at, lit) in leaves.OrderBy(each => each.Lit).ToList())
            Leaf(centre.Moved(at.X * radius, at.Y * radius * flat), leaf, Between(0, 3), Tint(tone, lit));
    }

    public void Tree(float x, float y, float height, Tone tone, string? fruit = null)
    {
        var (foot, fork, heart) =
            (new SKPoint(x, y), new SKPoint(x, y - height * 0.3f), new SKPoint(x, y - height * 0.64f));
        // Turning by 2.4 radians with a square root for the reach spreads 15 clumps evenly over an
        // oval. Adding x turns the pattern, so that neighbours differ. Sorted by y, the lower
        // clumps come last and cover the upper.
        var clumps = Enumerable.Range(0, 15).Select(i => OnCircle(default, MathF.Sqrt((i + 0.5f) / 15), i * 2.4f + x))
            .Select(at => heart.Moved(at.X * height * 0.36f, at.Y * height * 0.25f)).OrderBy(at => at.Y).ToList();
        Shadow(foot, height * 0.8f, 0.3f);
        // Only the six lowest clumps get a limb. The trunk is painted afterwards and hides where
        // the limbs begin.
        foreach (var clump in clumps.TakeLast(6))
            Limb(fork.Moved(0, height * 0.05f), clump, height * 0.045f);
        Trunk(foot, heart, height * 0.075f, Bark);
        foreach (var clump in clumps)
        {
            Foliage(clump, height * Between(0.12f, 0.16f), 3 + height * 0.013f, tone);
            // Fruit follows its own clump at once, so that later clumps can partly hide it.
            for (var i = 0; fruit != null && i < 2; i++)
            {
                var at = clump.Moved(Around(height * 0.09f), Around(height * 0.07f));
                Figure(fruit, at.X, at.Y, height * 0.055f, Pose.Loose);
            }
        }
    }

    /// <summary>A row of trees on a crest.</summary>
    public void Trees(Func<float, float> crest, int count, float height, Tone? tone = null)
    {
        // Makes count + 1 trees from edge to edge; count must be at least 1. With 6 they stand 180
        // apart and stray by up to 50, so they never change places. Leaves is asked anew for each
        // tree, which varies the autumn colours.
        foreach (var x in Steps(count).Select(t => t * Width + Around(300f / count)))
            Tree(x, crest(x) + height * 0.12f, height * Between(0.75f, 1.15f), tone ?? Leaves);
    }

    public void Trunk(SKPoint foot, SKPoint top, float width, Tone tone)
    {
        var way = Bow(foot, top, new(Around(width * 0.3f), 0));
        // The high power flares only the foot: 1.9 widths at the ground, about 0.97 a fifth of the
        // way up and 0.65 at the top.
        float Girth(float t) => width * (1 - t * 0.35f + MathF.Pow(1 - t, 14) * 0.9f);
        var trunk = Sleeve(way, Girth);
        Model(trunk, tone);
        Canvas.Within(trunk, () =>
        {
            foreach (var t in Steps((int)(width * 1.2f)))
            {
                var at = way(t).Moved(Around(width * 0.5f), 0);
                // Birch gets short level marks, other bark long upright furrows. Two in three are
                // dark on average.
                var scar = tone == Birch ? new SKPoint(Between(5, 18), 1) : new SKPoint(Around(3), Between(20, 70));
                Line(at, at + scar, Tint(Bark, Any(0, 0, 0.9f)).Opacity(tone == Birch ? 0.7f : 0.3f),
                    1 + width * 0.035f);
            }
        });
    }

    /// <summary>
    /// Returns the limb's middle line, so that callers can set twigs and leaves along it. It sags
    /// by 7 for a length of 100.
    /// </summary>
    public Func<float, SKPoint> Limb(SKPoint from, SKPoint to, float width, Tone? tone = null)
    {
        var way = Bow(from, to, new(0, SKPoint.Distance(from, to) * 0.07f));
        Canvas.Fill(Sleeve(way, t => width * (1 - t * 0.75f)), Tint(tone ?? Bark, 0.2f));
        // A lighter strip along the upper side, which moves back to the middle as the limb thins.
        Canvas.Fill(Sleeve(t => way(t).Moved(width * 0.06f, -width * 0.2f * (1 - t)), t =>
            width * 0.5f * (1 - t * 0.8f)),
            Tint(tone ?? Bark, 0.55f));
        return way;
    }

    /// <summary>A level branch from the left for birds to sit on. It ends in leaves.</summary>
    public void Perch(float y, float reach, float width)
    {
        var way = Bow(new(-20, y + width * 0.7f), new(reach, y + width * 0.1f), new(0, -width * 0.15f));
        var branch = Sleeve(way, t => width * (1 - t * 0.6f + MathF.Sin(t * 14) * 0.05f));
        Canvas.Fill(branch, Tint(Bark, 0.6f));
        Canvas.EdgeInside(branch, Tint(Bark, 0), y: -width * 0.3f, blur: width * 0.3f);
        Canvas.Within(branch, () => Ripples(branch.Bounds, Tint(Bark, 0).Opacity(0.5f)));
        // Angles are in radians and negative ones point up. Twigs start just inside the branch's
        // end so that no gap shows.
        foreach (var turn in new[] { -1, -0.3f, 0.5f })
        {
            var twig = Limb(way(0.98f), OnCircle(way(1), width * 1.7f, turn), width * 0.25f);
            foreach (var (i, t) in Steps(6).Index())
            {
                // Leaves stand 0.8 to either side of the twig in turn.
                var angle = turn + i % 2 * 1.6f - 0.8f;
                Leaf(OnCircle(twig(0.3f + t * 0.7f), 22, angle), 24, angle, Tint(Leaves, Between(0.5f, 1)),
                    veined: true);
            }
        }
    }

    /// <summary>A branch that reaches into the picture, in leaf or in bloom.</summary>
    public void Bough(float fromX, float fromY, float toX, float toY, Tone tone)
    {
        var bough = Limb(new(fromX, Top + fromY), new(toX, Top + toY), 24);
        // The list is needed: Limb paints as it is called, so going through a lazy sequence again
        // in each layer below would paint new twigs every time.
        var twigs = Steps(9).Index().Select(step => Limb(bough(0.1f + step.Item * 0.88f), OnCircle(
            bough(0.1f + step.Item * 0.88f), Between(80, 150) * (1 - step.Item * 0.4f),
            Heading(bough, step.Item) + (step.Index % 2 * 2 - 1) * Between(0.5f, 1)), 8)).ToList();
        // Five layers from shade to light, each with three leaves or blossoms on each of the ten
        // twigs. Places up to 1.05 reach a little past a twig's tip.
        foreach (var lit in Steps(4))
        {
            foreach (var (twig, t) in twigs.SelectMany(twig => Steps(2).Select(_ => (twig, Between(0.15f, 1.05f)))))
            {
                var (turn, color) = (Heading(twig, t) + Around(1.3f), Tint(tone, 0.2f + lit * 0.65f + Around(0.1f)));
                if (tone == Pink)
                    Blossom(OnCircle(twig(t), 14, turn), Between(7, 12), color);
                else
                    Leaf(OnCircle(twig(t), 21, turn), Between(17, 25), turn, color, veined: true);
            }
        }
    }

    /// <summary>A willow's twigs, which hang from above.</summary>
    public void Willow(float left, float right, float length, Tone tone)
    {
        // Nearness serves as light here, so the brighter twigs hang in front. There is one twig
        // for every 9 of width.
        foreach (var (at, lit) in Scatter((int)Math.Abs(right - left) / 9, new(left, 0, right, 1)))
        {
            // Twigs are longest at left and shrink to 35 per cent at right. Left may be the
            // greater number, which turns the slope round.
            var reach = length * Between(0.5f, 1) * (1 - 0.65f * (at.X - left) / (right - left));
            var way = Bow(new(at.X, Top - 20), new(at.X + Around(20), Top + reach), new(Around(14), 0));
            Canvas.Fill(Sleeve(way, _ => 2), Tint(tone, lit * 0.6f));
            foreach (var (i, t) in Steps((int)reach / 13 + 1).Index())
            {
                var turn = 1.57f + (i % 2 - 0.5f) * Between(0.6f, 1.3f);
                Leaf(OnCircle(way(t), 13, turn), 14, turn, Tint(tone, 0.1f + lit * 0.8f + Around(0.1f)));
            }
        }
    }

    public void Acacia(float x, float y, float height)
    {
        var fork = new SKPoint(x - height * 0.03f, y - height * 0.42f);
        foreach (var aside in new[] { -0.22f, 0.02f, 0.2f })
        {
            var knee = new SKPoint(x + aside * height, y - height * Between(0.62f, 0.72f));
            Limb(fork.Moved(0, height * 0.03f), knee, height * 0.05f);
            foreach (var spread in new[] { -0.1f, 0.09f })
                Limb(knee, new(x + (aside * 1.4f + spread) * height, y - height * 0.9f), height * 0.016f);
        }

        Trunk(new(x, y), fork, height * 0.06f, Bark);
        foreach (var (at, _) in Scatter(26, Box(x - height * 0.52f, y - height, height * 0.95f, height * 0.12f)))
        {
            // Sinks by a tenth of its distance from the middle, which rounds the flat crown into
            // an umbrella.
            var clump = at.Moved(0, Math.Abs(at.X - x) * 0.1f);
            Foliage(clump, height * 0.13f, 2 + height * 0.008f, new("#22301A", "#5E7428", "#D8C858"), flat: 0.36f);
        }
    }

    public void Cypress(float x, float y, float height)
    {
        Shadow(new(x, y), height * 0.3f);
        // From the top down, so that lower clumps cover upper ones. The sine makes the tree widest
        // at about two fifths of its height and narrow at the tip; the lowest clump reaches the
        // ground, so no trunk is needed.
        foreach (var t in Steps(16).Reverse())
        {
            var radius = height * (0.02f + 0.085f * MathF.Sin(0.5f + t * 2.6f));
            Foliage(new(x, y - height * (0.07f + t * 0.9f)), radius, 2.5f + height * 0.01f, Needles, flat: 1.3f);
        }
    }

    public void Palm(float x, float y, float height, float lean)
    {
        var top = new SKPoint(x + lean, y - height);
        // Bends against the lean: with a lean of 100 the middle is only 30 aside, so the trunk
        // rises steeply first and leans later.
        var way = Bow(new(x, y), top, new(-lean * 0.2f, 0));
        Shadow(new(x, y), height * 0.25f);
        foreach (var t in Steps(26))
        {
            var ring = Shapes.Drawn("M-0.42 0.5 Q0 0.7 0.42 0.5 L0.52 -0.5 Q0 -0.3 -0.52 -0.5Z");
            // An upright trunk has a heading of -1.57, so adding 1.57 leaves the ring level there.
            Stamp(way(t), height * (0.066f - t * 0.018f), Heading(way, t) + 1.57f, () => Model(ring, Timber));
        }

        // Even fronds first, then the odd ones, which are lighter and lie between them on top. The
        // angles run from the lower left over the top to the lower right.
        foreach (var (i, t) in Steps(11).Index().OrderBy(step => step.Index % 2))
        {
            var tip = OnCircle(top, height * Between(0.36f, 0.46f), 2.75f + t * 3.9f).Moved(0, height * 0.07f);
            Frond(top, tip, 0.35f + i % 2 * 0.3f);
        }

        for (var i = -1; i <= 1; i++)
            Model(Shapes.Circle(top.Moved(i * height * 0.028f, height * (0.04f - i * i * 0.015f)), height * 0.022f),
                Bark);
    }

    public void Shrub(SKPoint at, float radius)
    {
        // All three lobes end at the same depth, one radius below the centre, which gives a level
        // base. As one path they are shaded as one body.
        var lobes = Shapes.Circles([(at, radius), (at.Moved(radius * 0.7f, radius * 0.3f), radius * 0.7f),
            (at.Moved(-radius * 0.7f, radius * 0.35f), radius * 0.65f)]);
        Model(lobes, Leaves, steep: 0.8f);
    }

    SKPath Skirt(SKPoint tip, float hem, float half, float fringe, int points) => Shapes.Build(path =>
    {
        var step = half * 2 / points;
        path.MoveTo(tip);
        path.QuadTo(tip.X + half * 0.3f, hem - fringe * 1.5f, tip.X + half, hem);
        for (var i = 1; i <= points; i++)
        {
            // Runs from right to left. The droop is 0 at both ends and greatest in the middle, so
            // the hem looks round and still meets the sides.
            var (x, droop) = (tip.X + half - i * step, MathF.Sin(MathF.PI * i / points) * fringe * 0.6f);
            path.QuadTo(x + step / 2, hem + droop + fringe * Between(0.4f, 1.2f), x, hem + droop - fringe * 0.2f);
        }

        path.QuadTo(tip.X - half * 0.3f, hem - fringe * 1.5f, tip.X, tip.Y);
    });
}
