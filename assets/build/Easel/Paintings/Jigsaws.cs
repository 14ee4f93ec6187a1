/*
 * Lists the jigsaws as data: a theme, the pieces across, the point of the face and the painting to
 * be cut. The face is given in the painting's own units and Jigsaw.Core turns it into the four
 * pieces around it, so whoever moves or resizes the main figure has to move the face too. Each
 * lambda runs inside Paint, starting at distance 0, and what it calls later covers what came
 * before. At changes the scene itself, so a distance holds until the next At.
 */
using static Glyphora.Client.Painters.Hour;
using static Glyphora.Client.Painters.Season;
using static Glyphora.Easel.Pose;
using static Glyphora.Easel.Scene;

namespace Glyphora.Easel;

/// <summary>A year of jigsaws, from January on. Their words are in the texts of the jigsaw's feature.</summary>
static class Jigsaws
{
    public static readonly Jigsaw[] All =
    [
        new("winter", 5, new(500, 900), new("snowman", Places.Hamlet, Winter, Moonlit, s =>
        {
            // 5 pieces across make 6 lines and 30 pieces, where 6 across make 7 lines and 42
            // pieces.
            s.Figure("snowman-without-snow", 510, 1210, 470);
            s.Figure("rabbit", 790, 1230, 150);
            s.Figure("sled", 200, 1245, -200, Loose, tilt: -20);
            s.Figure("black-bird", 865, 1022, 56, Loose);
        })),
        new("ice", 5, new(470, 640), new("penguins", Places.Floes, Winter, Dawn, s =>
        {
            s.At(0.15f).Figure("spouting-whale", 860, 840, 150, Afloat);
            // The whale left the scene at 0.15. Without this At(0) the penguins would be painted
            // at its distance.
            s.At(0).Figure("penguin", 250, 1090, -260);
            s.Figure("penguin", 520, 1140, 580);
            s.Figure("penguin", 760, 1140, 220);
            s.Figure("penguin", 880, 1110, 170, tilt: 8);
            s.Figure("fish", 350, 1165, 90);
        })),
        new("winter", 6, new(300, 700), new("railway", Places.Gorge, Winter, Noon, s =>
        {
            // Neither animal is near the face at (300, 700), so that point depends on what
            // Places.Gorge paints there.
            s.Figure("deer", 790, 1250, 210);
            s.Figure("rabbit", 300, 1270, -90);
            s.Snowfall();
        })),
        new("ice", 5, new(440, 800), new("seal", Places.Floes, Winter, Golden, s =>
        {
            s.At(0.15f).Figure("ship", 800, 800, 170, Afloat);
            s.At(0).Figure("seal", 520, 1150, 500);
            s.Figure("seal", 850, 1130, 190);
            s.Figure("fish", 200, 1130, -110);
            s.Birds(420, 240, "#FFFFFF");
        })),
        new("winter", 5, new(500, 880), new("rabbit", Places.Wood, Winter, Dawn, s =>
        {
            s.At(0.4f).Figure("deer", 760, 900, 170);
            // From here on the scene is near again. The firs come before the rabbit, so it stands
            // in front of them.
            s.At(0).Fir(170, 1080, 380);
            s.Fir(930, 1070, 300);
            s.Figure("rabbit", 540, 1190, 490);
            s.Figure("mouse", 850, 1215, 110);
            s.Figure("black-bird", 250, 1190, -110);
            // Only the place of each scattered point is used, as the tulips take their size from
            // chance. They come after the animals and so stand in front of them.
            foreach (var (at, _) in s.Scatter(34, Band(1235, 1300)))
                s.Tulip(at, s.Between(40, 62), s.Any("#A878F0", "#FFD23E", "#8A54D8"));
            s.Snowfall();
        })),
        new("spring", 5, new(300, 790), new("ducks", Places.Pond, Spring, Mist, s =>
        {
            s.Figure("duck", 420, 1160, 460, Paddling);
            // The size follows from y, so a chick further up the water is smaller: 1120 gives 136,
            // 1070 gives 121 and 1000 gives 100.
            foreach (var (x, y) in new[] { (720, 1120), (850, 1070), (940, 1000) })
                s.Figure("baby-chick", x, y, y * 0.3f - 200, Paddling);
            s.Figure("butterfly", 720, 800, 70, Loose, tilt: 20);
        })),
        new("spring", 6, new(520, 960), new("lambs", Places.Orchard, Spring, Noon, s =>
        {
            // One drawing serves for all three, at 400 and at about half of that. Figures decodes
            // it once and keeps it.
            s.Figure("ewe", 620, 1190, 400, Grazing);
            s.Figure("ewe", 920, 1200, 190, Grazing);
            s.Figure("ewe", 290, 1220, -200, Grazing);
            s.Figure("butterfly", 800, 620, 80, Loose, tilt: 20);
            s.Litter(70, Band(200, 1100), 10, Pink);
        })),
        new("spring", 6, new(660, 410), new("windmill", Places.Tulips, Spring, Noon, s =>
        {
            // Balloons and insects all keep clear of the face at (660, 410), which lies on
            // something that Places.Tulips paints. A change there has to be followed here.
            s.Balloon(160, 170, 84, "#E8483C", "#FFF0CE");
            s.At(0.2f).Balloon(310, 400, 40, "#2F8FB8", "#FFE27A");
            s.At(0).Figure("butterfly", 250, 1000, 150, Loose, tilt: -20);
            s.Figure("honeybee", 880, 980, 84, Loose);
        })),
        new("forest", 6, new(380, 1020), new("badger", Places.Wood, Spring, Mist, s =>
        {
            // Three layers of spires give depth: 420 of size 50 far off, 200 of 100 nearer, and 18
            // of 170 in the corner, painted after the badger so that they stand before it.
            s.At(0.15f).Spires(Band(900, 1010), 420, 50, "#5A64E0", "#8478F0");
            s.At(0).Spires(Band(1010, 1150), 200, 100, "#5A64E0", "#8478F0");
            s.Figure("badger", 550, 1200, 600, Grazing);
            s.Figure("snail", 620, 1268, 90);
            s.Figure("butterfly", 300, 780, 80, Loose, tilt: -20);
            s.Spires(new(-10, 1230, 260, 1310), 18, 170, "#5A64E0", "#8478F0");
            s.Fern(1040, 1300, 220);
        })),
        new("garden", 6, new(560, 800), new("peacock", Places.Garden, Spring, Golden, s =>
        {
            s.Figure("peacock", 570, 1200, 640, Grazing);
            s.Figure("butterfly", 190, 1040, 76, Loose, tilt: -20);
            s.Figure("turtle", 880, 1160, 110, Grazing);
        })),
        new("mountains", 5, new(340, 860), new("cow", Places.Alp, Summer, Noon, s =>
        {
            s.Figure("eagle", 760, 330, 100, Loose);
            s.Figure("cow", 500, 1200, 580, Grazing);
            s.Figure("goat", 880, 1130, 190, Grazing);
            s.Figure("honeybee", 150, 1000, -54, Loose);
        })),
        new("wild", 6, new(380, 920), new("tiger", Places.Jungle, Summer, Mist, s =>
        {
            // The perch is painted before the parrot, which would otherwise be behind it.
            s.Perch(632, 340, 34);
            s.Figure("parrot", 240, 640, -170, Loose);
            s.Figure("tiger", 560, 1210, 620, Grazing);
            s.Figure("butterfly", 860, 700, 76, Loose, tilt: 20);
        })),
        new("summer", 5, new(560, 800), new("butterfly", Places.Lavender, Summer, Golden, s =>
        {
            // The spires come first, so the butterfly lies over them. Rooted at 1300 to 1360 and
            // 330 tall, they end at about its lower edge of 1030.
            s.Spires(Band(1300, 1360), 22, 330, "#8A5CDC", "#B484F4");
            s.Figure("butterfly", 580, 1030, 470, Loose, tilt: 14);
            s.Figure("honeybee", 180, 960, -110, Loose);
            s.Figure("honeybee", 930, 1060, 80, Loose);
        })),
        new("sea", 5, new(420, 520), new("dolphin", Places.Reef, Summer, Noon, s =>
        {
            s.Figure("dolphin", 550, 850, 480, Loose, tilt: 12);
            s.Figure("tropical-fish", 230, 880, -160, Loose);
            s.Figure("blowfish", 880, 890, 130, Loose);
            s.Figure("jellyfish", 900, 620, 140, Loose, tilt: -14);
            s.Figure("octopus", 260, 1265, 200);
            s.Figure("crab", 800, 1265, 140);
            s.Figure("spiral-shell", 540, 1265, 80);
        })),
        new("sea", 6, new(240, 260), new("lighthouse", Places.Coast, Summer, Golden, s =>
        {
            // The small boat is set back to 0.35 and the large one brought forward again. The face
            // at (240, 260) is on neither, but on what Places.Coast paints.
            s.At(0.35f).Figure("sailboat", 970, 770, 90, Afloat);
            s.At(0).Figure("sailboat", 720, 1130, 460, Afloat);
            s.Figure("otter", 430, 1250, 140, Afloat);
            s.Figure("crab", 110, 1160, 90);
        })),
        new("summer", 5, new(340, 1030), new("turtle", Places.Lagoon, Summer, Noon, s =>
        {
            s.At(0.1f).Figure("sailboat", 660, 780, 170, Afloat);
            s.At(0).Figure("turtle", 520, 1200, 480);
            s.Figure("turtle", 860, 1240, 140);
            s.Figure("crab", 170, 1130, 90);
            s.Figure("spiral-shell", 320, 1262, 70);
            s.Birds(480, 330, "#FFFFFF");
        })),
        new("farm", 6, new(470, 620), new("rooster", Places.Farm, Summer, Dawn, s =>
        {
            // Distance and size both follow near: 0 gives distance 0.15 and size 40, 1 gives
            // distance 0 and size 120. The factor of 0.7 to 1.2 then keeps neighbours from being
            // alike.
            foreach (var (at, near) in s.Scatter(300, Band(870, 1140)))
                s.At(0.15f - near * 0.15f).Sunflower(at, (40 + near * 80) * s.Between(0.7f, 1.2f));
            s.Hill(1130, 10, s.Turf);
            s.Fence(new(-100, 1230), new(1180, 1230), 210);
            // The rooster stands on the fence: its top is at 1230 - 210 = 1020, and the feet at
            // 1032 reach a little over it. Move both together.
            s.Figure("rooster", 560, 1032, 500, Loose);
            // Grass and the two big sunflowers follow the fence and the rooster, to cover the foot
            // of the one and frame the other.
            s.Grass(Band(1180), 1100, 56);
            s.Sunflower(new(70, 1330), 400);
            s.Sunflower(new(1010, 1340), 440);
            s.Figure("baby-chick", 340, 1255, -100, Grazing);
            s.Figure("baby-chick", 730, 1262, 90, Grazing);
        })),
        new("wild", 5, new(480, 480), new("giraffe", Places.Savanna, Autumn, Sunset, s =>
        {
            // The face at (480, 480) belongs to this giraffe, turned by its negative size, and not
            // to the small one beside it.
            s.Figure("giraffe", 300, 1200, -800);
            s.Figure("giraffe", 600, 1205, 370);
            s.Figure("zebra", 880, 1205, 260);
        })),
        new("farm", 6, new(470, 820), new("pony", Places.Orchard, Summer, Golden, s =>
        {
            s.Figure("horse", 660, 1200, 520, Grazing);
            // These two apples come before the basket, so that its rim covers their lower part and
            // they seem to lie in it. The third lies on the ground.
            s.Figure("red-apple", 195, 1112, 66, Loose);
            s.Figure("red-apple", 250, 1116, 66, Loose);
            s.Figure("basket", 220, 1225, 170, Grazing);
            s.Figure("red-apple", 370, 1235, 52, Grazing);
            s.Figure("mouse", 980, 1225, 84, Grazing);
        })),
        new("autumn", 5, new(440, 830), new("beaver", Places.Lake, Autumn, Mist, s =>
        {
            s.At(0.1f).Figure("canoe", 860, 845, 170, Paddling);
            // The near bank is painted over the lake once the canoe is on it. All that follows
            // stands on this bank or hangs before it.
            s.At(0).Hill(1120, 20, s.Turf);
            s.Grass(Band(1130), 1100, 40);
            s.Litter(200, Band(1150), 17);
            s.Figure("wood", 200, 1200, 190, Grazing);
            s.Figure("beaver", 570, 1215, 490, Grazing);
            s.Figure("mushroom", 880, 1250, 84, Grazing);
            // Reeds and boughs come last, as a frame in front of the beaver. The boughs begin
            // outside the picture, at -30 and 1110, so that no cut end shows.
            s.Reeds(new(960, 1240, 1100, 1300), 44, 360);
            s.Bough(-30, 40, 400, 130, s.Leaves);
            s.Bough(1110, 20, 760, 80, s.Leaves);
        })),
        new("autumn", 6, new(440, 720), new("deer", Places.Wood, Autumn, Golden, s =>
        {
            // These 30 leaves are in the air behind the deer, as they are painted before it.
            s.Litter(30, Band(300, 950), 20);
            s.Figure("deer", 560, 1160, 640);
            s.Figure("hedgehog", 860, 1225, 190);
            s.Figure("chipmunk", 260, 1200, -170);
            s.Figure("mushroom", 90, 1260, 130, tilt: -6);
            s.Figure("mushroom", 180, 1272, 76, tilt: 8);
        })),
        new("autumn", 5, new(440, 780), new("pumpkins", Places.Farm, Autumn, Dusk, s =>
        {
            s.Fence(new(-20, 900), new(1100, 920), 70);
            s.Grass(Band(900), 1800, 40);
            foreach (var (at, near) in s.Scatter(26, Band(930, 1130)))
            {
                // Green litter around each point, 150 to a side and 30 up and down, serves as the
                // pumpkin's leaves. The pumpkin has to follow, or it would be buried.
                s.Litter(9, BoxAround(at, 150, 30), 20, Green);
                // Pumpkins grow towards the viewer, from 22 where near is 0 to 62 where it is 1.
                s.Pumpkin(at.X, at.Y, 22 + near * 40);
            }

            s.Figure("black-cat", 520, 1190, 480, Grazing);
            s.Pumpkin(130, 1260, 110);
            // The glow has to come before the lantern, or it would wash over its face.
            s.Shine(new(860, 1150), 300);
            s.Figure("jack-o-lantern", 860, 1250, 250, Grazing);
            s.Figure("bat", 700, 300, 110, Loose, tilt: -12);
            s.Figure("bat", 560, 420, 66, Loose, tilt: 14);
            s.Bough(-30, 40, 420, 130, s.Leaves);
        })),
        new("forest", 5, new(480, 540), new("owl", Places.Wood, Summer, Moonlit, s =>
        {
            s.Fern(960, 1290, 240);
            // The owls' feet at 880 and 876 follow the perch, given as 862 and 860. A change to
            // one needs the other.
            s.Perch(862, 860, 70);
            s.Figure("owl", 480, 880, 480, Loose);
            s.Figure("owl", 740, 876, 180, Loose);
            s.Figure("raccoon", 780, 1220, 250);
            s.Figure("mouse", 330, 1230, -100);
            s.Figure("mushroom", 130, 1255, 130);
            s.Fireflies(44, Band(500, 1220));
        })),
        new("wild", 5, new(370, 690), new("camel", Places.Desert, Autumn, Sunset, s =>
        {
            s.Pool(330, 1010, 300);
            s.Figure("camel", 570, 1200, 600);
            s.Figure("amphora", 230, 1240, 150);
            s.Rock(930, 1170, 90, Sand, tall: 1);
            // The lizard comes after the rock and lies on it, so its place depends on the rock's
            // (930, 1170).
            s.Figure("lizard", 925, 1165, 70, Loose);
            s.Birds(820, 220);
        })),
        new("autumn", 6, new(520, 900), new("chipmunk", Places.Orchard, Autumn, Dawn, s =>
        {
            s.Litter(26, Band(300, 950), 18);
            // The 26 leaves above are spread through the air. These 420 cover the ground from 1060
            // on, before anything is set down on it.
            s.Litter(420, Band(1060), 18);
            s.Figure("chipmunk", 640, 1210, 470, Grazing);
            s.Figure("chestnut", 330, 1220, 84);
            s.Figure("chestnut", 250, 1235, 64, tilt: -20);
            s.Figure("brown-mushroom", 960, 1225, 120, Grazing);
            s.Figure("black-bird", 905, 942, 70, Loose);
        })),
        new("winter", 6, new(540, 620), new("fir", Places.Hamlet, Winter, Dusk, s =>
        {
            s.Shine(new(540, 900), 480);
            s.Fir(540, 1190, 820);
            // The baubles are hung by the same three numbers as the fir. If they differ, the
            // baubles hang beside the tree.
            s.Baubles(540, 1190, 820);
            s.Figure("wrapped-gift", 420, 1225, 110);
            s.Figure("wrapped-gift", 640, 1230, 84);
            s.Figure("deer", 860, 1240, 300);
            s.Figure("rabbit", 230, 1245, -130);
            // The garland is nearest to the viewer and so comes last.
            s.Garland(50, 90);
        })),
    ];
}
