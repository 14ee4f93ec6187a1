/*
 * Lists the landscapes as data and wraps each in a Painting through Landscape. Here the lambda is
 * the Place itself and the cast is empty, so it has to paint everything, from the sky that Heaven
 * begins with down to the foreground. At changes the scene and holds until the next At, so each
 * lambda steps from far to near and comes back to 0 by itself. Distance sorts nothing: what is
 * called later covers what was called earlier. Hill, Trees and Firs are often nested, which lets
 * the trees stand on the hill just painted.
 */
using static Glyphora.Client.Painters.Hour;
using static Glyphora.Client.Painters.Season;
using static Glyphora.Easel.Pose;
using static Glyphora.Easel.Scene;

namespace Glyphora.Easel;

/// <summary>
/// The landscapes behind Nimbrel's board. The board hides the middle: a landmark's head rises above it, and
/// something to look at lies at its foot. A narrow window shows what lies between 250 and 830.
/// </summary>
static class Landscapes
{
    /// <summary>They fill a window.</summary>
    public const float Scale = 1.75f;

    /// <summary>The first belongs to no set of pictures, the others to the sets in their order.</summary>
    public static string PathOf(int index) => $"game/Nimbrel/Collections_bg/collection_bg_{index:00}.webp";

    /// <summary>
    /// Tones of three colours that more than one call shares, or that would be hard to read in
    /// place. Shingle is used twice for one beach and must match there.
    /// </summary>
    static readonly Tone Wheat = new("#8A5A1E", "#E0A83E", "#FFE08A"), Vine = new("#2A4A26", "#6A8A34", "#C8C85A");
    static readonly Tone Shingle = new("#B08A60", "#F0D8A4", "#FFF8E0");

    /// <summary>
    /// The order counts, as PathOf numbers the files by it: index 0 ends in 00 and index 12 in 12.
    /// A new entry in between would move all later pictures to other sets.
    /// </summary>
    public static readonly Painting[] All =
    [
        Landscape("blue-zen", Summer, Mist, s =>
        {
            s.Heaven(640, 690, 300);
            s.At(0.72f).Peak(210, 330, 640, 430, 0.2f);
            s.At(0.62f).Peak(860, 400, 640, 380, 0.2f);
            // Mist goes between the layers: this one veils the feet of the peaks, and the next one
            // those of the firs. Painted later, it would cover the island too.
            s.Mist(600, 90, 0.7f);
            // Firs asks for the height of the ground at each x. A constant stands for a level
            // shore, where no hill is needed.
            s.At(0.62f).Firs(_ => 628, 80, 54, rise: 60);
            s.Mist(620, 50, 0.8f);
            s.At(0.3f).Rock(430, 662, 150, Granite, tall: 0.3f);
            s.Fir(470, 650, 430);
            s.Fir(395, 655, 300);
            s.Fir(530, 655, 190);
            s.Rocks(9, new(320, 650, 560, 664), 30, Granite);
            // The water comes after the island, whose stones reach down to 664, so that its edge
            // at 660 cuts them off.
            s.Water(660, "#2E6A9A", 0.5f);
            s.Mist(690, 60, 0.45f);
            s.At(0.1f).Figure("canoe", 720, 930, 230, Afloat);
            s.At(0).LilyPads(new(60, 1010, 500, 1110), 7);
            s.Rocks(5, new(560, 1190, 900, 1250), 90, Granite);
            s.Cairn(700, 1200, 190);
            s.Reeds(new(-20, 1240, 300, 1310), 60, 300);
            s.Reeds(new(900, 1240, 1100, 1310), 40, 340);
        }),
        Landscape("sweets", Winter, Dawn, s =>
        {
            s.Heaven(700, 850, 300);
            s.Clouds(6);
            s.At(0.45f).Peak(180, 380, 740, 430, 0.6f);
            s.At(0.4f).Peak(930, 440, 740, 400, 0.6f);
            // At is evaluated first, then Hill as the argument, then Firs. So hill and firs share
            // the distance of 0.4, and the firs stand on the ridge that Hill returns.
            s.At(0.4f).Firs(s.Hill(730, 24, s.Turf), 60, 90);
            s.At(0.25f).GingerbreadHouse(820, 850, 70);
            s.GingerbreadHouse(170, 860, 84);
            s.At(0.12f).Hill(860, 22, s.Turf);
            s.At(0).Hill(960, 20, s.Turf, tilt: -0.03f);
            s.Fir(130, 1010, 460);
            s.Fir(965, 1000, 420);
            s.GingerbreadHouse(530, 1000, 390);
            // The lane begins at the door, at 1002 just below the house's foot of 1000, and is
            // painted after it.
            s.Lane(new(530, 1002), 600, 300, "#FFF2E0");
            // The canes stand in pairs along the lane, the right one turned by its negative size.
            // The second pair is nearer and so larger, 280 against 190.
            s.CandyCane(330, 1060, 190);
            s.CandyCane(760, 1056, -190);
            s.CandyCane(215, 1210, 280);
            s.CandyCane(900, 1190, -280);
            s.Figure("snowman", 400, 1225, 190);
            s.Figure("wrapped-gift", 760, 1225, 90);
            s.Snowfall();
        }),
        Landscape("harvest", Autumn, Golden, s =>
        {
            s.Heaven(680, 820, 380);
            s.Clouds(7);
            s.At(0.55f).Farmland(640, 26);
            s.At(0.35f).Trees(s.Hill(720, 20, s.Turf), 10, 120);
            s.At(0.12f).Hill(800, 18, Wheat, tilt: 0.05f);
            s.Cottage(790, 822, 76, "#FFF0D0");
            s.At(0.03f).Windmill(450, 836, 480);
            // Rows hands over each place in the field with a size for its nearness, and width and
            // height of the tuft both follow it. At size 0.5 it is 60 high and its box reaches 25
            // to either side.
            s.Rows(new(470, 788), 300, 15, (_, at, size) =>
                s.Grass(BoxAround(at, 50 * size, 8), 6, 120 * size, Wheat));
            // The near bank ends the wheat field, and the pumpkins and the basket stand on it.
            s.At(0).Hill(1120, 16, s.Turf);
            s.Grass(Band(1130), 1500, 36);
            s.Pumpkin(300, 1180, 62);
            s.Pumpkin(410, 1200, 44);
            s.Pumpkin(640, 1215, 74);
            s.Pumpkin(770, 1190, 46);
            s.Pumpkin(130, 1230, 70);
            s.Pumpkin(930, 1240, 80);
            s.Figure("basket", 520, 1235, 130, Grazing);
            s.Litter(120, Band(1130), 14);
            s.Birds(960, 470);
        }),
        Landscape("supper", Summer, Sunset, s =>
        {
            s.Heaven(660, 300, 520);
            s.Clouds(7);
            s.At(0.6f).Farmland(620, 26);
            s.At(0.45f).Farmland(700, 36);
            s.Mist(740, 60, 0.4f);
            s.At(0.12f).Hill(800, 26, s.Turf, tilt: -0.06f);
            // The villa comes before the vines and cypresses, so that they can stand in front of
            // its walls.
            s.Villa(610, 790, 240);
            // A row of bushes along the villa's foot, from x 350 where t is 0 to 890 where it is
            // 1. Around and Between keep it from looking like a string of beads.
            foreach (var x in Steps(11).Select(t => 350 + t * 540))
                s.Foliage(new(x, 806 + s.Around(6)), s.Between(22, 36), 6, Vine, 0.7f);
            s.Cypress(240, 820, 190);
            s.Cypress(330, 815, 230);
            s.Cypress(395, 812, 280);
            s.Cypress(880, 775, 330);
            s.Cypress(945, 772, 260);
            // Each vine is lifted by 30 times its size, about as much as it grows, so that it
            // stays on the ground near and far.
            s.Rows(new(590, 790), 260, 7, (_, at, size) =>
                s.Foliage(at.Moved(0, -30 * size), 46 * size, 3 + 7 * size, Vine, 0.8f));
            // The parapet is the table: the supper stands on it at 1200 to 1205, just below its
            // edge of 1190.
            s.At(0).Parapet(1190);
            s.Figure("wine-glass", 380, 1200, 210);
            s.Figure("grapes", 520, 1205, 130);
            s.Figure("cheese-wedge", 640, 1202, 110);
            s.Figure("bread", 780, 1204, 160);
        }),
        Landscape("animals", Summer, Noon, s =>
        {
            s.Heaven(560, 720, 170);
            // The air turns greener once the sky is painted and before the first peak, so the sky
            // keeps its own colour.
            s.Air = s.Air.Towards(Hex("#9AE0B8"), 0.6f);
            s.At(0.62f).Peak(200, 260, 640, 400, 0);
            s.At(0.45f).Hill(470, 20, Needles);
            foreach (var (at, near) in s.Scatter(60, Band(440, 860)))
            {
                // Near runs the distance from 0.55 down to 0.2. The rock is set 70 below the point
                // and its leaves 30 above, so each leaf cover sits on its own rock.
                s.At(0.55f - near * 0.35f).Rock(at.X, at.Y + 70, 130, Granite, tall: 1.1f);
                s.Foliage(at.Moved(s.Around(60), -30), 86, 10, Green, 0.6f);
            }

            s.At(0.3f).Rock(545, 900, 400, Granite, tall: 1.35f);
            s.At(0.22f).Rock(300, 900, 230, Granite, tall: 1.7f);
            s.Rock(790, 900, 240, Granite, tall: 1.85f);
            // The leaves soften the edges of the three big rocks, and have to come after these and
            // before the waterfall, which must stay open.
            foreach (var (x, y) in new[] { (330, 500), (250, 560), (760, 440), (850, 520), (420, 400), (660, 380) })
                s.Foliage(new(x, y), 78, 10, Green, 0.55f);
            s.Waterfall(new(450, 396, 630, 880));
            // These two bushes, at 452 and 640, hide the upper corners of the waterfall, which
            // begins at 396.
            s.Foliage(new(452, 392), 52, 9, Green, 0.5f);
            s.Foliage(new(640, 388), 58, 9, Green, 0.5f);
            s.At(0.25f).Palm(250, 880, 560, 40);
            s.Palm(860, 880, 620, -60);
            // The water covers all feet that end at 880: the rocks, the palms and the waterfall.
            // It has to follow them.
            s.Water(880, "#12A090", 0.6f);
            s.At(0).Hill(1120, 20, s.Turf);
            s.Figure("elephant", 640, 1080, 210, Paddling);
            s.Figure("flamingo", 330, 1090, 150);
            s.Grass(Band(1130), 1500, 50);
            s.BroadLeaves(1060, 1200, 330, -2);
            s.BroadLeaves(20, 1220, 330, -1.1f);
            s.Fern(300, 1300, 200);
            s.Fern(800, 1300, 220);
            s.Figure("hibiscus", 420, 1250, 90, Loose);
            s.Figure("hibiscus", 700, 1262, -76, Loose);
            // With the two plants below, these leaves frame all four corners, and they come last
            // because they are nearest.
            s.BroadLeaves(1080, -10, 330, 2.3f);
            s.BroadLeaves(0, -10, 300, 0.8f);
        }),
        Landscape("seaside", Summer, Noon, s =>
        {
            s.Heaven(640, 860, 104);
            s.Clouds(9);
            s.At(0.5f).Peak(80, 560, 645, 280, 0);
            s.Water(644, "#1098C4", 0.7f);
            s.Waves(Band(660, 1000), 120);
            s.At(0.04f).Rock(560, 800, 330, Granite, tall: 0.36f);
            s.Rocks(34, new(290, 730, 850, 815), 70, Granite);
            // Surf over the lower edge of the rocks, which lie between 730 and 815, so that they
            // seem to rise out of the sea.
            s.Waves(new(230, 815, 880, 850), 46);
            s.Cottage(660, 725, 76, "#FFF0D0");
            s.Lighthouse(500, 735, 560);
            s.At(0).Figure("sailboat", 880, 950, 150, Afloat);
            // Three layers make the water's edge: each covers the one before except for a strip,
            // about 30 and then 18 wide. They share one tilt, or the strips would run into each
            // other.
            s.Hill(1050, 26, new("#6AE0D8", "#A8F0E4", "#FFFFFF"), tilt: -0.06f);
            s.Hill(1080, 22, new("#A8F0E4", "#FFFFFF", "#FFFFFF"), tilt: -0.06f);
            s.Hill(1098, 22, Shingle, tilt: -0.06f);
            s.Ripples(Band(1130), s.Tint("#B8844A").Opacity(0.3f));
            s.Figure("umbrella-on-ground", 660, 1220, 270);
            // This second layer of the beach is painted over the umbrella's foot: it begins at
            // about 1158, the umbrella ends at 1220, and so it is stuck in the ground.
            s.Hill(1158, 9, Shingle);
            s.Ripples(Band(1170), s.Tint("#B8844A").Opacity(0.3f));
            s.Figure("spiral-shell", 430, 1245, 80);
            s.Figure("crab", 330, 1222, 90);
            s.Birds(760, 300, "#FFFFFF");
        }),
        Landscape("birds-and-bugs", Spring, Mist, s =>
        {
            s.Heaven(760, 760, 330);
            s.Air = s.Air.Towards(Hex("#D4F0C8"), 0.5f);
            s.At(0.7f).Trees(_ => 760, 10, 240);
            // The trees stand on the hill that is painted while their arguments are evaluated. The
            // row before, further off, makes do with a level line.
            s.At(0.5f).Trees(s.Hill(800, 20, s.Turf), 7, 260);
            s.At(0.2f).Hill(890, 20, s.Turf);
            s.Spires(Band(900, 1000), 260, 50, "#5A64E0", "#8478F0");
            s.Shafts(760, 0.4f);
            s.At(0).Hill(1020, 20, s.Turf);
            s.Tree(500, 1070, 1080, s.Leaves);
            // The birdhouses hang in the tree, so they come after it. Their x and y are chosen to
            // fit its crown and have to move with it.
            s.Birdhouse(300, 760, 66, "#E8584A");
            s.Birdhouse(660, 730, 54, "#3E9AC8");
            s.Birdhouse(780, 800, 74, "#FFD25A");
            s.Grass(Band(1030), 2200, 46);
            s.Spires(Band(1090, 1220), 120, 110, "#5A64E0", "#8478F0");
            s.Figure("bird", 300, 1080, -110, Grazing);
            s.Figure("butterfly", 700, 1050, 90, Loose, tilt: 20);
            s.Figure("snail", 420, 1250, 90);
            s.Flowers(Band(1230, 1310), 60, 11, "#FFFFFF", "#FFD83A");
        }),
        Landscape("garden", Summer, Golden, s =>
        {
            s.Heaven(660, 850, 400);
            s.Clouds(7);
            s.At(0.5f).Trees(s.Hill(680, 20, s.Turf), 12, 150);
            s.At(0.25f).Trees(s.Hill(760, 14, s.Turf), 8, 200);
            s.At(0.05f).Hill(850, 6, s.Turf);
            s.Greenhouse(540, 880, 400);
            // The lane starts where the greenhouse stands, at (540, 880), and the hedges below
            // follow it on both sides.
            s.At(0).Lane(new(540, 880), 540, 330, "#F4DCB0");
            foreach (var side in new[] { -1, 1 })
            {
                foreach (var (i, t) in Steps(5).Index())
                {
                    // Squaring t crowds the far bushes and spreads the near ones: t 0 gives 110
                    // from the middle at y 905, 0.5 gives 175 at 987.5, and 1 gives 370 at 1235.
                    var (x, y) = (540 + side * (110 + t * t * 260), 905 + t * t * 330);
                    // The bushes grow with t itself, from 40 to 100, so the gaps widen faster than
                    // they do.
                    s.Foliage(new(x, y - 10), 40 + t * 60, 6 + t * 7, Green, 0.8f);
                }
            }

            s.Flowers(new(-10, 930, 400, 1200), 90, 13, "#F0382E", "#FFD83A", "#F47EB4", "#FFFFFF");
            s.Flowers(new(680, 930, 1090, 1200), 90, 13, "#F0382E", "#FFD83A", "#F47EB4", "#FFFFFF");
        }),
        Landscape("toys", Summer, Dawn, s =>
        {
            s.Heaven(800, 860, 640);
            s.Clouds(9);
            s.At(0.6f).Peak(200, 620, 800, 420);
            s.Farmland(800, 24);
            s.At(0.4f).Farmland(890, 36);
            s.Mist(930, 60, 0.4f);
            s.At(0.2f).Farmland(1000, 52);
            s.Cottage(760, 1080, 50, "#FFF0D0");
            // The fields have come as near as 0.2, so the distance goes back for the balloons.
            // These come nearer in turn, with sizes from 34 up to 220.
            s.At(0.4f).Balloon(740, 640, 34, "#8A5CC0", "#FFD9E8");
            s.At(0.3f).Balloon(330, 720, 46, "#F5A93A", "#FFF6E0");
            s.At(0.15f).Balloon(790, 300, 84, "#2F8FD8", "#FFE27A");
            s.At(0).Balloon(450, 340, 220, "#E8483C", "#FFF0CE");
            s.Hill(1140, 24, s.Turf, tilt: 0.05f);
            s.Grass(Band(1160), 1300, 36);
            s.Figure("kite", 720, 930, 150, Loose);
            s.Figure("teddy-bear", 420, 1230, 170, Grazing);
            s.Flowers(Band(1220, 1310), 60, 11, "#F0382E", "#FFFFFF", "#FFD83A");
        }),
        Landscape("music-and-party", Summer, Moonlit, s =>
        {
            s.Heaven(760, 880, 150);
            s.At(0.5f).Trees(s.Hill(740, 16, s.Turf), 14, 90);
            s.At(0.1f).Figure("circus-tent", 830, 820, 260);
            // The wheel is near in its colours, but the tent and the trees called after it still
            // stand before it. That is why the distance jumps to 0 and back.
            s.At(0).FerrisWheel(470, 470, 290);
            s.At(0.1f).Figure("circus-tent", 190, 825, 200);
            s.Trees(_ => 812, 9, 90);
            s.Firework(800, 250, 130, "#FFC85A");
            s.Firework(180, 190, 100, "#7AE0F0");
            s.Water(830, "#142A6A", 0.5f);
            s.At(0).Figure("sailboat", 760, 1040, 170, Afloat);
            foreach (var (x, y) in new[] { (330, 960), (560, 1010), (240, 1110), (470, 1170), (900, 1190) })
            {
                // Lanterns lower in the picture are nearer and larger: y 960 gives 58 and y 1190
                // gives 115.5. Below y 728 the size would be negative.
                var size = y * 0.25f - 182;
                // The light is centred 0.4 of the size above the lantern's foot and comes before
                // it, so that it glows from behind.
                s.Shine(new(x, y - size * 0.4f), size * 1.5f);
                s.Figure("red-paper-lantern", x, y, size, Afloat);
            }

            s.Garland(120, 170);
        }),
        Landscape("travel", Autumn, Noon, s =>
        {
            s.Heaven(700, 880, 170);
            s.Clouds(8);
            s.At(0.4f).Peak(300, 250, 760, 520, 0.4f);
            s.At(0.45f).Peak(900, 360, 760, 420, 0.4f);
            s.At(0.35f).Firs(s.Hill(720, 40, s.Turf), 70, 90);
            s.At(0.2f).Trees(s.Hill(800, 30, s.Turf), 11, 120);
            s.At(0.12f).Hill(880, 24, s.Turf, tilt: 0.06f);
            s.Trees(_ => 940, 7, 130);
            s.At(0).Viaduct(600, 1010, 210);
            // The smoke is painted before the train, whose funnel then covers its beginning. It
            // trails to the right, as the locomotive leads to the left.
            s.Smoke(new(330, 400), new(900, 270), 60);
            // Cars and locomotive all stand at 600, the first number of the viaduct. If it is
            // raised or lowered, they have to follow.
            s.Figure("railway-car", 800, 600, 240, Loose);
            s.Figure("railway-car", 610, 600, 240, Loose);
            s.Figure("locomotive", 400, 600, 300, Loose);
            // The water begins at 1000, a little above the viaduct's foot at 1010, and comes after
            // it, so the piers stand in it.
            s.Water(1000, "#2E7AA0");
            s.Hill(1170, 20, s.Turf, tilt: 0.04f);
            s.Grass(Band(1180), 900, 34);
            s.Tree(90, 1230, 430, s.Leaves);
            s.Tree(1010, 1250, 380, s.Leaves);
            s.Figure("deer", 680, 1240, 150, Grazing);
            s.Litter(260, Band(1190), 14);
        }),
        Landscape("workshop", Autumn, Dusk, s =>
        {
            s.Heaven(860, 800, 560);
            s.Clouds(6);
            s.At(0.55f).Peak(160, 560, 860, 420, 0.2f);
            s.At(0.5f).Townhouses(880, 70, 170);
            s.At(0.06f).ClockTower(470, 960, 740);
            // The houses are further off than the tower but painted after it, so that their roofs
            // hide its foot at 960.
            s.At(0.3f).Townhouses(970, 100, 200);
            s.At(0.1f).Townhouses(1130, 150, 260);
            s.At(0).Rooftop(1150, 760);
            // The cat sits on the ridge of the roof: 1152 against 1150.
            s.Figure("black-cat", 480, 1152, 130, Loose);
            s.Birds(720, 240);
        }),
        Landscape("wardrobe", Spring, Dusk, s =>
        {
            s.Heaven(680, 790, 300);
            s.Clouds(6);
            s.At(0.5f).Peak(200, 420, 700, 440, 0.5f);
            s.At(0.4f).Trees(s.Hill(690, 20, s.Turf), 10, 130, Pink);
            s.At(0.15f).Hill(770, 8, s.Turf);
            s.Tree(180, 810, 380, Pink);
            s.Tree(920, 810, 420, Pink);
            s.At(0.03f).Figure("japanese-castle", 530, 810, 520);
            // Rocks between 800 and 816 cover the castle's foot at 810, and the water from 816 on
            // then borders them.
            s.Rocks(26, Band(800, 816), 34, Granite);
            s.Water(816, "#3A4A9A", 0.5f);
            s.At(0).Rocks(7, new(190, 1010, 330, 1030), 56, Granite);
            s.Rocks(7, new(760, 1010, 900, 1030), 56, Granite);
            // The bridge rests on the two heaps of rocks painted before it, around x 260 and 830.
            // The blossoms after it hide where it begins and ends.
            s.Footbridge(300, 790, 1000);
            s.Foliage(new(230, 985), 50, 8, Pink, 0.6f);
            s.Foliage(new(870, 985), 56, 8, Pink, 0.6f);
            s.LilyPads(new(0, 1060, 300, 1130), 5);
            s.Hill(1170, 16, s.Turf);
            s.Grass(Band(1180), 1300, 40);
            s.Flowers(Band(1215, 1310), 60, 11, "#FFFFFF", "#F6A8C2", "#C8A8F4");
            s.Bough(-30, 40, 480, 130, Pink);
            s.Bough(1110, 30, 700, 110, Pink);
            s.Litter(70, Band(200), 9, Pink);
        }),
    ];

    /// <summary>
    /// The second argument of the Place, the call for the cast, is ignored, so nothing sets the
    /// distance to 0 for the painter. The name still seeds the chance in Paint.
    /// </summary>
    static Painting Landscape(string name, Season season, Hour hour, Action<Scene> paint) =>
        new(name, (scene, _) => paint(scene), season, hour, _ => { });
}
