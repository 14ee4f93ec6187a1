/*
 * Paints the setting of a picture around a cast that the caller passes in as an action. Paint laid
 * later covers what lies there already, so a method works from the backdrop forwards, calls cast()
 * once, and in some settings adds leaves, flowers or snow over the figures. Moving a line
 * therefore changes what hides what. Heights grow downwards; those reckoned from s.Top follow the
 * picture's upper edge, while plain numbers stay put. The scene's season and hour change colours,
 * sizes or whole steps. The methods are independent and share only the tones below.
 */
using static Glyphora.Easel.Pose;
using static Glyphora.Easel.Scene;

namespace Glyphora.Easel;

/// <summary>Where the pictures play. Each leaves room for its cast around the lower middle.</summary>
static class Places
{
    /// <summary>
    /// A tone runs from dark to light. Straw serves only Savanna and Seabed only Reef, so changing
    /// either touches one setting.
    /// </summary>
    static readonly Tone Straw = new("#5A3016", "#C08A34", "#FFDC80"), Seabed = new("#4A7A94", "#D0C49A", "#FFF0C4");
    /// <summary>
    /// Rose colours both Garden and Island, so a change for one shows in the other.
    /// </summary>
    static readonly Tone Shore = new("#D8A868", "#F6DCA4", "#FFF6D8"), Rose = new("#8A1454", "#E8408E", "#FFB0D4");

    public static void Lake(Scene s, Action cast)
    {
        s.Heaven(700, 860, s.Top + 250);
        s.Clouds();
        s.At(0.4f).Peak(130, 390, 700, 380);
        s.Peak(1020, 480, 700, 320, 0.3f);
        s.At(0.12f).Peak(520, 280, 700, 470);
        s.Mist(670, 70, 0.55f);
        // Firs takes a function from x to the height of the ground. This shore is level and
        // ignores x; on rolling land the function that Hill returns goes in instead.
        s.At(0.45f).Firs(_ => 676, 70, 50, rise: 60);
        s.At(0.15f).Firs(_ => 690, 46, 30, rise: 190);
        if (s.Season == Season.Autumn)
            s.Trees(_ => 698, 11, 100);
        // The water starts at 708, just below the feet of the firs and autumn trees (676 to 698),
        // and is laid after them so that it closes off the shore.
        s.Water(708, "#2E6A9A");
        cast();
    }

    /// <summary>
    /// Builds the wood in four layers from far to near. Each lays its own ground, trunks and canopy
    /// before the next begins, so a nearer layer overlaps all of a farther one.
    /// </summary>
    public static void Wood(Scene s, Action cast)
    {
        var bark = s.Season is Season.Winter or Season.Spring ? Birch : Bark;
        s.Heaven(800, 700, s.Top + 380);
        s.Air = s.Air.Towards(s.Light.Mist, 0.6f);
        s.At(0.72f).Trees(_ => 770, 9, 230);
        // From depth 0 to 3 the distance given to At falls from 0.6 to about 0, while the ground
        // drops from 770 to 986 in steps of 72.
        for (var depth = 0; depth < 4; depth++)
        {
            var ground = s.At(0.6f - depth * 0.2f).Hill(770 + depth * 72, 22, s.Turf);
            // The far layers ask for 12, 9 and 6 trunks; the nearest has just two, set by hand at
            // the sides. The array is filled before the loop below, so a layer's random shifts are
            // all drawn before its first tree is painted.
            float[] places = depth == 3 ? [45, 1035] : [.. Steps(12 - depth * 3).Select(t => t * Width + s.Around(36))];
            // Keeps a clearing around x = 620 that widens towards the viewer: 70 to either side at
            // depth 0, 370 at depth 3. The two front trunks, 575 and 415 away, just stay outside
            // it; moving one inwards may make it vanish.
            foreach (var x in places.Where(x => Math.Abs(x - 620) > 70 + depth * 100))
            {
                // Girth grows with the square of the depth: 16, 26, 56, 106. The sign turns limbs
                // towards the middle, rightwards for trees left of 540 and leftwards for the
                // others.
                var (girth, inwards) = (16 + depth * depth * 10, x < 540 ? 1 : -1);
                var fork = new SKPoint(x, s.Top + s.Between(320, 500));
                // Limb returns a function giving a point along the limb. The twig starts from the
                // point at 0.4, and its leaves sit at its far end, twig(1).
                var limb = s.Limb(fork, new(x + inwards * (90 + depth * 40), s.Top + 30), girth * 0.45f, bark);
                var twig = s.Limb(limb(0.4f), limb(0.4f).Moved(inwards * (70 + depth * 30), -70), girth * 0.2f, bark);
                s.Foliage(twig(1), 34 + depth * 12, 7 + depth * 2.5f, s.Leaves, 0.6f);
                // The trunk comes after its limb and so covers the joint. Its foot lies 30 to 90
                // below the ground line, deeper in nearer layers, so that it does not seem to
                // float on the slope.
                s.Trunk(new(x, ground(x) + 30 + depth * 20), new(x + s.Around(24), -20), girth, bark);
                if (s.Season != Season.Winter)
                    s.Foliage(new(x + s.Around(50), ground(x) + 26 + depth * 24), 36 + depth * 22, 6 + depth * 3,
                        s.Leaves, 0.55f);
            }

            foreach (var x in Steps(8).Select(t => t * Width + s.Around(40)))
            {
                // The canopy arches over the clearing. At x = 600 its centres lie 50 to 120 below
                // s.Top at depth 0, but 30 to 100 above it at depth 3; at x = 0 they hang 156
                // lower.
                var y = s.Top + s.Between(0, 70) + (3 - depth) * 50 + Math.Abs(x - 600) * 0.26f - 100;
                s.Foliage(new(x, y), 125, 10 + depth * 3.5f, s.Leaves);
            }

            // The light falls after the third layer, so it lies over the three farther ones while
            // the front trees stand dark before it.
            if (depth == 2)
                s.Shafts(820, 0.36f);
        }

        // Autumn strews leaves and winter leaves the ground bare; only the other seasons grow
        // grass.
        if (s.Season == Season.Autumn)
            s.Litter(1300, Band(1000), 20);
        else if (s.Season != Season.Winter)
            s.Grass(Band(1000), 2200, 44);
        cast();
    }

    public static void Reef(Scene s, Action cast)
    {
        // There is no Heaven here: the air is set to a water colour first, and the gradient below
        // is the whole backdrop, brightest near the surface.
        s.Air = Hex("#1880B0");
        s.Canvas.Fill(Shapes.Rectangle(Band(0)), Gradient.Around(new(700, s.Top - 80), 1400,
            (0, s.Light.Glow), (0.22f, Hex("#5CD6D4")), (0.5f, Hex("#1C9ABC")), (0.75f, Hex("#12629E")),
                (1, Hex("#0B3570"))));
        // The three bands share their upper edge but end 70, 130 and 190 below it. The top strip
        // thus gets ripples three times over, and they thin out downwards.
        for (var i = 0; i < 3; i++)
            s.Ripples(Band(s.Top, s.Top + 70 + i * 60), White.Opacity(0.25f));
        s.Shafts(760, 0.36f);
        s.At(0.72f).Figure("whale", 250, s.Top + 420, -360, Loose);
        foreach (var (i, t) in Steps(32).Index())
        {
            // The shoal bends along a sine: near t = 0.39 it rises by the full 80, and past t =
            // 0.79 it dips below the starting height. The remainder by 3 spreads the fish over
            // three rows 48 apart.
            var y = s.Top + 220 - MathF.Sin(t * 4) * 80 + i % 3 * 48 + s.Around(10);
            s.At(0.4f).Figure("fish", 560 + t * 500 + s.Around(6), y, s.Between(32, 46), Loose);
        }

        for (var depth = 0; depth < 3; depth++)
        {
            var bed = s.At(0.66f - depth * 0.33f).Hill(900 + depth * 125, 36, Seabed);
            // Kelp grows at the sides only, leaving the middle to the cast. Its root is sunk 30
            // below the bed, which hides the small error of reading the height at x before the
            // random shift.
            foreach (var x in new[] { 20, 110, 980, 1060 })
                s.Kelp(x + s.Around(40), bed(x) + 30, s.Between(380, 640));
            foreach (var x in Steps(13).Select(t => t * Width + s.Around(30)))
            {
                s.Rock(x + 30, bed(x) + 44, s.Between(36, 64), new("#24407A", "#5A70A8", "#B0C8DC"));
                s.Coral(new(x, bed(x) + s.Between(20, 70)), s.Between(100, 170));
            }
        }

        // The points fall in one strip 80 wide, and each is then moved to one of three places.
        // That makes three columns of bubbles, centred on 190, 470 and 860.
        foreach (var (at, _) in s.Scatter(50, new(-40, s.Top, 40, 900)))
        {
            // The shape is made once, so that fill and outline share the same random place and
            // radius.
            var bubble = Shapes.Circle(at.Moved(s.Any(190, 470, 860), 0), s.Between(3, 13));
            s.Canvas.Fill(bubble, White.Opacity(0.12f));
            s.Canvas.Stroke(bubble, White.Opacity(0.5f), 1.8f);
        }

        cast();
    }

    /// <summary>
    /// Each rise is laid after the houses behind it, so the hill at 885 comes between the far
    /// cottages and the two near ones. Nothing here depends on s.Top.
    /// </summary>
    public static void Hamlet(Scene s, Action cast)
    {
        s.Heaven(720, 890, 190);
        s.Clouds(3);
        s.At(0.25f).Peak(220, 390, 760, 430, 0.5f);
        s.Peak(790, 450, 760, 470, 0.5f);
        s.At(0.3f).Firs(s.Hill(740, 26, s.Turf), 60, 100);
        s.At(0.2f).Figure("church", 640, 830, 190);
        s.Cottage(450, 840, 60, "#6FA8B8");
        s.Cottage(820, 850, 66, "#F0C060");
        s.At(0.05f).Hill(885, 18, s.Turf);
        s.Cottage(250, 960, 130, "#E0503C");
        s.Cottage(880, 950, 96, "#F0DCB8");
        s.At(0).Hill(1030, 26, s.Turf, tilt: 0.04f);
        s.Fence(new(640, 1070), new(1090, 1100), 70);
        s.Fir(20, 1150, 680);
        s.Fir(1070, 1120, 560);
        cast();
        // Snow comes last, so it falls in front of the figures too.
        s.Snowfall();
    }

    public static void Floes(Scene s, Action cast)
    {
        s.Heaven(720, 840, s.Top + 300);
        s.Clouds(s.Hour == Hour.Moonlit ? 0 : 8);
        s.At(0.4f).Peak(s.Between(200, 420), 400, 720, 520, 0.75f);
        s.Peak(960, 530, 720, 340, 0.75f);
        // The first pair is written with floats so that the whole array takes that type and size
        // can be used as one. The blocks stand at 735 and the water, laid next, begins at 730,
        // which sets their feet in it.
        foreach (var (x, size) in new[] { (60f, 170f), (210, 90), (1000, 130), (860, 60) })
            s.At(0.08f).Rock(x, 735, size, Ice, tall: s.Between(1.2f, 1.9f));
        s.Water(730, "#14609A", 0.6f);
        // The nearer a floe, the smaller its distance and the larger its size: 24 to 48 at near =
        // 0, and 64 to 128 at near = 1.
        foreach (var (at, near) in s.Scatter(26, Band(750, 1290)))
            s.At(0.2f - near * 0.2f).Floe(at.X, at.Y, s.Between(40, 80) * (0.6f + near));
        // The one large floe comes after the scattered ones, so none of them can lie across it,
        // and the cast follows directly on top.
        s.At(0).Floe(540, 1100, 480);
        cast();
    }

    public static void Gorge(Scene s, Action cast)
    {
        s.Heaven(720, 900, s.Top + 170);
        s.Clouds();
        s.At(0.4f).Peak(900, 380, 800, 460);
        s.At(0.2f).Peak(330, 270, 800, 560, 0.45f);
        s.At(0.4f).Firs(s.Hill(790, 40, s.Turf), 70, 90);
        s.At(0.25f).Firs(s.Hill(940, 30, s.Turf), 50, 130);
        s.At(0.1f).Trees(s.Hill(1060, 16, s.Turf), 9, 120);
        // The first number, 830, is also the height of the train below; change them together. The
        // piers reach 1130 and the water starts at 1120, so their feet stand in it.
        s.At(0).Viaduct(830, 1130, 250);
        s.Water(1120, "#2E7A9A");
        // Smoke goes before the train, so the engine covers its lower end. The cars stand 300
        // apart, matching their size, and the engine comes last to overlap the first of them.
        s.Smoke(new(215, 560), new(860, 400), 74);
        s.Figure("railway-car", 940, 830, 300, Loose);
        s.Figure("railway-car", 640, 830, 300, Loose);
        s.Figure("locomotive", 315, 830, 370, Loose);
        s.Hill(1215, 20, s.Turf, tilt: -0.08f);
        s.Fir(30, 1300, 470);
        s.Fir(1060, 1270, 400);
        cast();
    }

    public static void Pond(Scene s, Action cast)
    {
        s.Heaven(640, 720, 330);
        s.Clouds(6);
        s.At(0.55f).Trees(s.Hill(560, 30, s.Turf), 12, 110);
        s.At(0.25f).Hill(630, 12, s.Turf);
        s.Cottage(560, 660, 90, "#FFF0D0");
        s.Tree(330, 670, 260, Pink);
        s.Tree(850, 675, 300, s.Leaves);
        // The reeds root between 680 and 696, across the water's edge at 690, so the water laid
        // next covers the lowest feet.
        s.Reeds(Band(680, 696), 420, 46);
        s.Water(690, "#2A8488", 0.5f);
        s.At(0).Willow(-20, 420, 720, s.Leaves);
        s.Willow(1100, 880, 420, s.Leaves);
        s.LilyPads(new(620, 760, 1060, 850), 9);
        cast();
        // These pads and reeds overlap the cast. The tall reeds keep to x below 130 and above 980,
        // so the middle stays clear.
        s.LilyPads(Band(1170, 1280), 20);
        s.Reeds(new(-20, 1240, 130, 1300), 50, 420);
        s.Reeds(new(980, 1240, 1100, 1300), 40, 380);
    }

    public static void Orchard(Scene s, Action cast)
    {
        // Only summer bears fruit; elsewhere null goes to Tree. Winter shares the last arm with
        // autumn. The summer pair also gives var its type, since a bare null and new(...) have
        // none.
        var (crown, fruit) = s.Season switch
        {
            Season.Spring => (Pink, null),
            Season.Summer => (Green, "red-apple"),
            _ => (new("#8A2A12", "#E8702A", "#FFD860"), (string?)null),
        };
        s.Heaven(640, 900, 380);
        s.Clouds();
        s.At(0.55f).Farmland(600, 26);
        s.At(0.35f).Farmland(680, 40);
        s.Cottage(900, 740, 62, "#FFF0D0");
        s.At(0.22f).Trees(s.Hill(800, 24, s.Turf), 9, 120, crown);
        s.At(0.1f).Trees(s.Hill(890, 20, s.Turf), 5, 180, crown);
        s.At(0).Hill(970, 20, s.Turf, tilt: 0.04f);
        s.Fence(new(420, 1000), new(1100, 1030), 86, Chalk);
        s.Tree(190, 1030, 1000, crown, fruit);
        s.Grass(Band(1010), 2400, 46);
        // One count serves the flowers behind and before the cast, so autumn clears both.
        var flowers = s.Season == Season.Autumn ? 0 : 50;
        s.Flowers(Band(1040, 1200), flowers, 8, "#FFFFFF", "#FFD83A");
        cast();
        s.Flowers(Band(1250, 1320), flowers, 12, "#FFFFFF", "#FFD83A", "#C8A8F4");
    }

    public static void Tulips(Scene s, Action cast)
    {
        string[] colors = ["#E8322E", "#FFCE2E", "#F472A8", "#FFF4E0", "#9A54D0", "#FF8A2A"];
        // The test is for exactly zero: any other upper edge gets the second layout, with a mill
        // of 240 at x = 900 instead of one of 400 at 660.
        var isNear = s.Top == 0;
        s.Heaven(700, isNear ? 930 : 640, isNear ? 130 : 560);
        s.Clouds(8);
        s.At(0.4f).Trees(s.Hill(690, 8, s.Turf), 15, 70);
        s.Windmill(140, 715, 110);
        s.At(0.1f).Hill(730, 2, new("#143C2C", "#2E6E3C", "#6AA85A"));
        s.Cottage(isNear ? 330 : 400, 750, 60, "#3E8A6A");
        s.Windmill(isNear ? 660 : 900, 770, isNear ? 400 : 240);
        // Each row has one colour, and row 6 starts again with the first. The 6 in the remainder
        // must match the length of colors: with fewer colours the index would run out of range,
        // with more the extra ones would not show.
        s.Rows(new(500, 690), 380, 6, (row, at, size) => s.Tulip(at, 96 * size, colors[row % 6]));
        cast();
    }

    public static void Garden(Scene s, Action cast)
    {
        s.Heaven(700, 800, s.Top + 290);
        s.Clouds(6);
        s.At(0.35f).Peak(330, 350, 720, 560, 0.33f);
        s.At(0.4f).Trees(s.Hill(690, 20, s.Turf), 10, 130);
        s.At(0.15f).Hill(770, 8, s.Turf);
        s.Tree(110, 800, 330, Pink);
        s.Tree(990, 800, 360, Pink);
        s.Rocks(22, Band(795, 812), 34, Granite);
        s.Footbridge(130, 560, 800);
        s.Water(812, "#2A8488", 0.5f);
        s.At(0).LilyPads(new(0, 900, 160, 990), 5);
        s.LilyPads(new(920, 880, 1080, 990), 5);
        s.Hill(1030, 18, s.Turf);
        s.Grass(Band(1040), 1800, 36);
        s.Bough(-30, 50, 430, 130, Pink);
        s.Bough(1110, 30, 720, 90, Pink);
        cast();
        // The bushes rise towards the edges: 1228.8 at x = 30 and 1050, about 1242 at 940. The
        // colour hangs on the number itself: 150 and 1050 leave 50 and turn rose, 30 and 940 turn
        // green. Moving a bush can recolour it.
        foreach (var x in new[] { 30, 1050, 150, 940 })
            s.Foliage(new(x, 1290 - Math.Abs(x - 540) * 0.12f), 110, 13, x % 100 == 50 ? Rose : Green);
        s.Litter(60, Band(s.Top + 150), 9, Pink);
    }

    public static void Alp(Scene s, Action cast)
    {
        s.Heaven(700, 930, s.Top + 140);
        s.Clouds(8);
        s.At(0.4f).Peak(880, 360, 760, 420, 0.45f);
        // Half of s.Top makes the summit follow the upper edge at half pace: an edge at -330 lifts
        // it from 170 to 5, so a taller picture shares the gain between mountain and sky.
        s.At(0.12f).Peak(380, s.Top * 0.5f + 170, 780, 560, 0.45f);
        s.At(0.35f).Firs(s.Hill(740, 30, s.Turf, tilt: -0.08f), 60, 70);
        s.At(0.18f).Hill(840, 30, s.Turf, tilt: 0.1f);
        s.Lane(new(880, 900), 700, 200);
        s.Cottage(880, 905, 80, "#C88A4E");
        s.Fir(1020, 940, 250);
        s.Fir(70, 860, 300);
        s.Fir(170, 850, 190);
        s.At(0).Hill(985, 22, s.Turf, tilt: -0.04f);
        s.Rocks(5, Band(1010, 1060), 56, Granite);
        s.Grass(Band(1010), 2400, 44);
        s.Flowers(Band(1030, 1220), 110, 8, "#FFFFFF", "#FFD83A", "#5A84F0");
        cast();
        // The spires frame the cast from the lower corners, leaving x from 170 to 930 open.
        s.Spires(new(-10, 1240, 170, 1310), 10, 230, "#8A5CE0", "#F078B0");
        s.Spires(new(930, 1240, 1090, 1310), 10, 210, "#8A5CE0", "#5A84F0");
        s.Flowers(Band(1270, 1320), 30, 12, "#FFFFFF", "#FFD83A");
    }

    public static void Jungle(Scene s, Action cast)
    {
        s.Heaven(700, 700, s.Top + 200);
        s.Air = s.Air.Towards(Hex("#9AD8B0"), 0.6f);
        s.At(0.5f).Hill(s.Top * 0.5f + 370, 20, Needles);
        // Builds a cliff out of bushy rocks. Each rock sits 70 below its point and the leaves 30
        // above, so green hides its top; distance falls from 0.6 to 0.3 as near goes from 0 to 1.
        foreach (var (at, near) in s.Scatter(44, Band(s.Top * 0.5f + 330, 800)))
        {
            s.At(0.6f - near * 0.3f).Rock(at.X, at.Y + 70, 120, Granite, tall: 1.1f);
            s.Foliage(at.Moved(s.Around(60), -30), 80, 10, Green, 0.6f);
        }

        // The fall must follow the cliff, or the rocks would cover it. It ends at 835, a little
        // above the pool at 850.
        s.Waterfall(new(610, s.Top * 0.5f + 290, 760, 835));
        s.At(0.3f).Palm(330, 830, 520, 50);
        s.Palm(930, 830, 460, -30);
        s.Water(850, "#1A9A90");
        s.Shafts(820, 0.3f);
        s.At(0).Hill(1010, 20, s.Turf);
        s.Grass(Band(1020), 1500, 50);
        s.Trunk(new(30, 1080), new(70, -20), 100, Bark);
        s.Willow(80, 330, 480, Green);
        s.Fern(110, 1070, 260);
        s.BroadLeaves(1040, 1080, 360, -2);
        s.BroadLeaves(0, s.Top - 10, 330, 0.8f);
        s.BroadLeaves(1080, s.Top - 10, 380, 2.3f);
        s.Frond(new(700, s.Top - 30), new(400, s.Top + 110), 0.4f);
        cast();
        s.BroadLeaves(0, 1320, 300, -1);
        s.Fern(980, 1320, 250);
        s.Figure("hibiscus", 130, 1240, 130, Loose);
        s.Figure("hibiscus", 990, 960, -100, Loose);
    }

    public static void Lavender(Scene s, Action cast)
    {
        s.Heaven(640, 800, 470);
        s.Clouds(8);
        s.At(0.55f).Peak(240, 470, 640, 480, 0);
        s.At(0.35f).Farmland(620, 30);
        s.At(0.1f).Hill(715, 4, new("#3A3058", "#6A6A58", "#A8A070"));
        s.Cottage(250, 730, 90, "#F6DCA8");
        foreach (var (x, height) in new[] { (90, 270), (380, 220), (440, 160), (930, 190), (1000, 250) })
            s.Cypress(x, 735, height);
        // Unlike the tulips, the colour is drawn anew for every plant, so the rows shimmer instead
        // of forming stripes.
        s.Rows(new(600, 670), 330, 13, (_, at, size) =>
            s.Spire(at, 130 * size, s.Any("#8A5CDC", "#A878F0", "#6E4CC4")));
        cast();
    }

    public static void Coast(Scene s, Action cast)
    {
        s.Heaven(700, 800, 590);
        s.Clouds(8);
        s.At(0.55f).Peak(1060, 610, 705, 240, 0);
        s.Water(700, "#0F7A94", 0.64f);
        s.Waves(Band(720), 130);
        s.At(0.05f).Rock(130, 830, 270, Granite, tall: 0.42f);
        s.Rocks(20, new(-20, 760, 370, 800), 80, Granite);
        s.Lighthouse(240, 760, 580 - s.Top * 0.6f);
        s.Cottage(90, 765, 90, "#FFF0D0");
        // Lays the rocky bank down the left side. At is called once, before the loop, so near
        // serves here only to shift the rocks.
        foreach (var (i, (at, near)) in s.At(0).Scatter(64, new(-20, 790, 380, 1320)).Index())
        {
            // Pulls near rocks to the left, so the bank tapers towards the viewer and frees the
            // lower middle: x = 380 stays 380 at near = 0 but becomes 133 at near = 1.
            var x = at.X * (1 - near * 0.65f);
            // A blurred pale oval goes under each rock as foam, so it must precede the rock.
            s.Canvas.Fill(Shapes.Oval(BoxAround(new(x + 14, at.Y + 6), 170, 30)), s.Tint("#FFFFFF").Opacity(0.4f),
                blur: 8);
            s.Rock(x, at.Y, s.Between(50, 88), Granite);
            // Every sixth rock, from index 2 on, gets a bush and flowers: 2, 8, 14 and so forth.
            if (i % 6 != 2)
                continue;
            s.Foliage(new(x - 20, at.Y - 34), 44, 8, Green, 0.5f);
            s.Flowers(Box(x - 60, at.Y - 36, 80, 14), 9, 7, "#FF9AC0");
        }

        s.Birds(820, s.Top + 200, "#FFFFFF");
        cast();
    }

    public static void Lagoon(Scene s, Action cast)
    {
        s.Heaven(660, 620, s.Hour == Hour.Noon ? 170 : 540);
        s.Clouds(8);
        s.At(0.4f).Foliage(new(230, 665), 170, 7, Green, 0.35f);
        s.Palm(190, 650, 150, -20);
        s.Palm(260, 650, 120, 24);
        s.Water(664, s.Hour == Hour.Noon ? "#12B4C0" : "#C860A0", s.Hour == Hour.Noon ? 0.7f : 0.4f);
        s.Waves(Band(680, 900), 70);
        // Three overlapping slopes make the water's edge. Each covers the one before from its own
        // line down, leaving strips about 45 and 22 high above the sand.
        s.At(0).Hill(945, 26, new("#6AE0D8", "#A8F0E4", "#FFFFFF"));
        s.Hill(990, 22, new("#A8F0E4", "#FFFFFF", "#FFFFFF"));
        s.Hill(1012, 24, Shore);
        s.Ripples(Band(1060), s.Tint("#B8844A").Opacity(0.3f));
        // The palms grow with the room above: an edge at -330 makes this one 1124 tall instead of
        // 860.
        s.Palm(1030, 1110, 860 - s.Top * 0.8f, -130);
        s.Palm(20, 1080, 680 - s.Top * 0.5f, 90);
        s.Rocks(4, new(940, 1120, 1080, 1160), 54, Granite);
        cast();
        s.BroadLeaves(-10, 1310, 240, -0.9f);
    }

    public static void Farm(Scene s, Action cast)
    {
        s.Heaven(660, 860, s.Hour == Hour.Dusk ? 330 : 480);
        s.Clouds(8);
        s.At(0.55f).Farmland(610, 26);
        s.At(0.35f).Farmland(690, 40);
        s.At(0.12f).Hill(790, 14, s.Turf);
        s.Tree(70, 820, 400, s.Leaves);
        s.Cottage(270, 830, 130, "#D0402E");
        s.Figure("tractor", 930, 830, 120);
        cast();
    }

    public static void Savanna(Scene s, Action cast)
    {
        s.Heaven(760, 620, 590);
        s.Clouds();
        s.At(0.5f).Peak(190, 540, 790, 520, 0.22f);
        s.Hill(770, 8, Straw);
        s.Acacia(430, 790, 80);
        s.Acacia(60, 800, 110);
        foreach (var (x, size) in new[] { (600, 62), (665, 40), (730, 70) })
            s.Figure("elephant", x, 806, size);
        s.At(0.25f).Hill(860, 14, Straw);
        // Grass grows both behind and before the cast, so the figures stand in it. The band up to
        // 1190 and the later one from 1185 overlap by 5, which leaves no bare seam.
        s.Grass(Band(860, 1000), 1300, 34, Straw);
        s.At(0).Acacia(960, 1040, 760 - s.Top * 0.5f);
        s.Hill(1030, 18, Straw);
        s.Grass(Band(1030, 1190), 1200, 60, Straw);
        s.Birds(280, s.Top + 170);
        cast();
        s.Grass(Band(1185, 1310), 1300, 70, Straw);
    }

    public static void Desert(Scene s, Action cast)
    {
        s.Heaven(740, 800, s.Hour == Hour.Noon ? 330 : 470);
        s.Clouds(8);
        s.At(0.45f).Hill(735, 10, Sand);
        if (s.Hour == Hour.Noon)
        {
            s.At(0.25f).Pyramid(860, 770, 220);
            s.At(0.05f).Pyramid(450, 810, 440);
        }

        s.At(0.3f).Dune(900, 790, 400);
        // Without the pyramids, which only noon shows, this dune rises by 150 to fill their place;
        // at noon it stays low enough not to bury them.
        s.At(0.2f).Dune(180, s.Hour == Hour.Noon ? 840 : 690, 460);
        // The camels step 70 to the right and 5 down each time: 840, 910, 980 across and 850, 855,
        // 860 down.
        foreach (var i in new[] { 0, 1, 2 })
            s.Figure("camel", 840 + i * 70, 850 + i * 5, 62);
        s.At(0).Dune(760, 960, 700);
        s.Palm(50, 1130, 800 - s.Top, 80);
        s.Palm(130, 1110, 480, 110);
        s.Fern(70, 1160, 150);
        cast();
        s.Rocks(5, new(880, 1240, 1080, 1290), 50, Sand);
    }

    public static void Canal(Scene s, Action cast)
    {
        s.Heaven(760, 860, 340);
        s.Clouds(6);
        s.At(0.04f).Hill(780, 0, Stone);
        s.Townhouses(800, 156, 340);
        s.Tree(70, 815, 250, s.Leaves);
        s.Tree(1000, 815, 230, s.Leaves);
        s.Figure("bicycle", 760, 812, 90, Loose);
        // The dark ground starts at 812, level with the top of the viaduct laid over it, and trims
        // the feet of the trees at 815. The water at 896 then covers the viaduct's base at 900.
        // These heights belong together.
        s.Canvas.Fill(Shapes.Rectangle(Band(812)), s.Tint("#24343C"));
        s.Viaduct(812, 900, 130);
        s.Water(896, "#1E6E84");
        cast();
    }

    public static void Roofs(Scene s, Action cast)
    {
        s.Heaven(900, 560, 480);
        s.Clouds(5);
        s.At(0.5f).Figure("church", 900, 860, 330, Loose);
        // The far row is smaller and higher than the near one, which is laid over it; the rooftop
        // comes last, right under the cast.
        s.Townhouses(960, 84, 190);
        s.At(0.2f).Townhouses(1130, 130, 260);
        s.At(0).Garland(60, 130);
        s.Rooftop(1080, 50);
        cast();
    }

    public static void Valley(Scene s, Action cast)
    {
        s.Heaven(760, 860, 620);
        s.Clouds();
        s.At(0.6f).Peak(200, 600, 780, 420);
        s.Farmland(760, 24);
        s.At(0.42f).Farmland(850, 36);
        // Mist goes between the second and third fields, so it veils the far valley but not the
        // near slopes.
        s.Mist(900, 60, 0.4f);
        s.At(0.22f).Farmland(960, 52);
        s.Figure("church", 850, 1040, 130);
        s.Cottage(740, 1050, 44, "#FFF0D0");
        s.Cottage(960, 1060, 50, "#F6C878");
        s.At(0.05f).Hill(1120, 30, s.Turf, tilt: 0.08f);
        s.Grass(Band(1160), 1200, 36);
        s.Tree(80, 1170, 330, s.Leaves);
        cast();
        s.Flowers(Band(1220, 1310), 70, 10, "#F0382E", "#FFFFFF", "#5A84F0");
    }

    public static void Common(Scene s, Action cast)
    {
        s.Heaven(720, 900, s.Hour == Hour.Noon ? 340 : 640);
        s.Clouds(6);
        s.At(0.5f).Farmland(680, 28);
        s.At(0.25f).Trees(s.Hill(800, 16, s.Turf), 8, 170);
        s.At(0).Hill(900, 10, s.Turf);
        s.Grass(Band(930), 2400, 34);
        s.Lane(new(540, 940), 560, 520);
        cast();
        s.Flowers(new(-10, 1220, 240, 1310), 26, 11, "#F0382E", "#FFFFFF", "#FFD83A");
        s.Flowers(new(860, 1220, 1090, 1310), 26, 11, "#F0382E", "#FFFFFF", "#5A84F0");
        // Hung after the cast, so the garland passes in front of the figures, unlike the one in
        // Roofs.
        s.Garland(30, 80);
    }

    public static void Island(Scene s, Action cast)
    {
        s.Heaven(680, 900, 340);
        s.Clouds(6);
        s.At(0.55f).Peak(900, 600, 685, 280, 0);
        s.Water(680, "#0E68C0", 0.7f);
        s.Waves(Band(700), 110);
        cast();
        // The village comes after the cast and covers whatever reaches into it. Row by row it
        // descends from 620 to 1245, its houses grow from 92 to 177, and its right limit moves
        // from 230 to 605, so the cast needs to keep to the right, most of all low down.
        for (var row = 0; row < 6; row++)
        {
            var (y, size) = (620f + row * 125, 92f + row * 17);
            // The step is 1.1 to 1.3 times the house size, which leaves a gap between neighbours.
            // The limit applies to where a house starts, so the last one may reach beyond it.
            for (var x = s.Between(-10, 40); x < 230 + row * 75; x += size * s.Between(1.1f, 1.3f))
            {
                s.At(0.15f - row * 0.03f).Rock(x + 20, y + size * 0.9f, size, Stone, tall: 1);
                s.Cube(new(x, y + s.Around(22)), size, domed: s.Between(0, 1) < 0.35f);
                // Rose is listed twice to make it likelier than green.
                s.Foliage(new(x + size * 0.55f, y + 10), size * 0.3f, 6 + row, s.Any(Rose, Green, Rose));
            }
        }

        s.Bough(-30, 20, 330, 70, Rose);
    }
}
