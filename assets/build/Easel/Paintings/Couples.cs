/*
 * Lists paintings of animal couples as data: a name, a place, a season, an hour and a lambda that
 * puts the animals in. Building the list paints nothing. The lambdas run inside Paint, when the
 * Place calls for its cast and the scene has been set to distance 0. What a lambda calls later
 * covers what it called earlier, so the order of its lines is the order from back to front.
 */
using static Glyphora.Client.Painters.Hour;
using static Glyphora.Client.Painters.Season;
using static Glyphora.Easel.Pose;
using static Glyphora.Easel.Scene;

namespace Glyphora.Easel;

/// <summary>The squares of Love Stories: two animals who have found each other.</summary>
static class Couples
{
    public static readonly Painting[] All =
    [
        new("swans", Places.Lake, Spring, Dawn, s =>
        {
            Pair(s, "swan", 1110, 370, apart: 185, Afloat);
            s.LilyPads(Band(1160, 1280), 22);
            s.Bough(-30, 40, 360, 120, Pink);
            s.Bough(1110, 20, 780, 70, Pink);
        }),
        new("rabbits", Places.Tulips, Spring, Sunset, s =>
        {
            s.Hill(1150, 12, s.Turf);
            s.Grass(Band(1160), 1100, 44);
            Pair(s, "rabbit", 1220, 400, apart: 170, Grazing);
            s.Flowers(Band(1270, 1320), 30, 11, "#FFFFFF", "#FF9AC0");
        }),
        new("hedgehogs", Places.Wood, Autumn, Sunset, s =>
        {
            s.Litter(16, Band(400, 900), 20);
            Pair(s, "hedgehog", 1170, 400, apart: 205);
            s.Figure("red-apple", 540, 1225, 84);
            s.Figure("mushroom", 100, 1255, 130);
            s.Figure("snail", 930, 1255, 90);
        }),
        new("penguins", Places.Floes, Winter, Moonlit, s =>
        {
            Pair(s, "penguin", 1140, 470, apart: 160);
            s.Figure("seal", 900, 1110, 120);
            s.Snowfall();
        }),
        new("elephants", Places.Savanna, Autumn, Dawn, s => Pair(s, "elephant", 1205, 440, apart: 225)),
        new("parrots", Places.Jungle, Summer, Golden, s =>
        {
            // The perch has to come before the birds, whose feet at 995 lie over it.
            s.Perch(978, 960, 60);
            Pair(s, "parrot", 995, 420, apart: 205, Loose);
            s.Figure("monkey", 620, 1240, 170, Grazing);
        }),
        new("flamingos", Places.Lagoon, Summer, Sunset, s =>
        {
            Pair(s, "flamingo", 1170, 560, apart: 200);
            s.Figure("crab", 850, 1240, 90);
            s.Figure("spiral-shell", 330, 1245, 60);
        }),
        new("cats", Places.Roofs, Summer, Moonlit, s =>
        {
            // Pair takes one drawing for both sides, so two different cats are placed by hand. The
            // negative size turns the left one.
            s.Figure("cat", 390, 1095, -370);
            s.Figure("black-cat", 720, 1095, 370);
            s.Hearts(550, 700);
            s.Figure("mouse", 980, 1090, 76);
        }),
        new("otters", Places.Coast, Summer, Dusk, s =>
        {
            s.Figure("otter", 500, 1170, -330, Afloat);
            s.Figure("otter", 840, 1170, 330, Afloat);
            // The otters meet right of the middle, at (500 + 840) / 2 = 670, while Pair is bound
            // to 540.
            s.Hearts(670, 860);
        }),
        new("fish", Places.Reef, Summer, Golden, s =>
        {
            Pair(s, "tropical-fish", 930, 380, apart: 195, Loose);
            s.Figure("crab", 760, 1262, 130);
            s.Figure("spiral-shell", 330, 1262, 80);
        }),
    ];

    /// <summary>They face each other across the middle of the picture.</summary>
    static void Pair(Scene s, string animal, float y, float size, float apart, Pose pose = Standing)
    {
        // The minus turns the left one round. The swans stand at 355 and 725, sized 370 and 348,
        // with the hearts at 1110 - 370 - 10 = 730.
        s.Figure(animal, 540 - apart, y, -size, pose);
        s.Figure(animal, 540 + apart, y, size * 0.94f, pose);
        s.Hearts(540, y - size - 10);
    }
}
