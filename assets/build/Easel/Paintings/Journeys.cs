/*
 * Lists square paintings of places and journeys as data, each with a lambda that adds travellers,
 * vehicles and buildings to its Place. The lambdas run inside Paint, beginning at distance 0, and
 * paint from back to front in the order of their calls. A figure's name must be that of a PNG in
 * the drawings' folder, as Figures throws when it finds none. A painting's name seeds its chance,
 * so a new name also scatters things anew.
 */
using static Glyphora.Client.Painters.Hour;
using static Glyphora.Client.Painters.Season;
using static Glyphora.Easel.Pose;
using static Glyphora.Easel.Scene;

namespace Glyphora.Easel;

/// <summary>Puzzle Time's squares: places, and ways to get there. The first is shipped with the game.</summary>
static class Journeys
{
    public static readonly Painting[] All =
    [
        new("academy", Places.Common, Summer, Noon, s =>
        {
            // Only this tree is given a drawing, the same apple that Figure uses elsewhere. The
            // school follows and covers whatever reaches behind it.
            s.Tree(110, 960, 520, Green, "red-apple");
            s.Tree(990, 950, 440, Green);
            s.Figure("school", 540, 965, 560);
            s.Fence(new(-10, 1040), new(380, 1030), 64, Chalk);
            s.Fence(new(720, 1030), new(1090, 1040), 64, Chalk);
            s.Figure("bicycle", 210, 1130, 240, Grazing);
            s.Figure("dog", 600, 1220, 190);
            s.Figure("soccer-ball", 450, 1230, 64);
            s.Figure("backpack", 880, 1140, 120, Grazing);
        }),
        new("canal", Places.Canal, Summer, Golden, s =>
        {
            s.Figure("sailboat", 400, 1220, 480, Afloat);
            s.Figure("swan", 800, 1120, 150, Afloat);
            s.Figure("duck", 930, 1230, 110, Paddling);
            s.Birds(330, 300, "#FFFFFF");
        }),
        new("castle", Places.Lake, Summer, Sunset, s =>
        {
            s.Figure("castle", 520, 1000, 540, Afloat);
            s.Tree(230, 945, 190, Green);
            s.Fir(810, 950, 220);
            // The rocks lie between 935 and 975, over the feet of the tree at 945 and the fir at
            // 950, and make an island of them and the castle.
            s.Rocks(70, new(190, 935, 850, 975), 44, Granite);
            s.Figure("swan", 780, 1160, 140, Afloat);
            s.LilyPads(new(0, 1160, 520, 1280), 12);
            s.Reeds(new(960, 1240, 1100, 1300), 44, 320);
            s.Birds(260, 320);
        }),
        new("pagoda", Places.Garden, Spring, Dawn, s =>
        {
            s.Figure("japanese-castle", 700, 1110, 580, Grazing);
            s.Lane(new(330, 1120), 480, 300);
            // The shrine stands at the head of the lane and has to be painted after it.
            s.Figure("shinto-shrine", 310, 1170, 230);
            s.Figure("cat", 620, 1240, 110, Grazing);
        }),
        new("pyramids", Places.Desert, Summer, Noon, s =>
        {
            s.Figure("camel", 520, 1220, 340);
            s.Figure("camel", 810, 1180, 230);
            s.Figure("amphora", 230, 1240, 110);
            s.Figure("eagle", 760, 480, 80, Loose);
        }),
        new("balloons", Places.Valley, Summer, Dawn, s =>
        {
            // Size and distance are set by hand and have to agree: from 30 at 0.35 to 230 at 0.
            // The last At(0) also serves the sheep.
            s.At(0.35f).Balloon(700, 760, 30, "#8A5CC0", "#FFD9E8");
            s.At(0.2f).Balloon(130, 400, 62, "#2FA890", "#FFF0CE");
            s.At(0.1f).Balloon(900, 380, 88, "#2F8FD8", "#FFE27A");
            s.At(0).Balloon(470, 520, 230, "#E8483C", "#FFF0CE");
            s.Figure("ewe", 420, 1220, -110, Grazing);
            s.Figure("ewe", 560, 1235, 80, Grazing);
        }),
        new("express", Places.Gorge, Autumn, Golden, s =>
        {
            s.Figure("canoe", 430, 1205, 150, Paddling);
            s.Grass(Band(1250), 500, 40);
            s.Figure("deer", 830, 1260, 170, Grazing);
        }),
        new("camp", Places.Lake, Summer, Moonlit, s =>
        {
            s.Figure("canoe", 760, 970, 230, Paddling);
            // The bank covers the lake from about 1030 down. The canoe, at 970, is painted before
            // it and stays on the water.
            s.Hill(1030, 16, s.Turf);
            s.Grass(Band(1040), 1700, 40);
            s.Fir(40, 1120, 640);
            s.Figure("tent", 380, 1170, 440, Grazing);
            // Glow, fire and stones go in this order: the light lies behind the flames, and the
            // ring of stones hides their foot at 1200.
            s.Shine(new(740, 1140), 380);
            s.Figure("fire", 740, 1200, 150, Loose);
            s.Rocks(9, new(670, 1200, 810, 1222), 24, Granite);
            s.Figure("raccoon", 950, 1230, 170, Grazing);
            s.Fireflies(26, Band(850, 1250));
        }),
        new("fair", Places.Common, Summer, Dusk, s =>
        {
            // Fireworks belong to the sky, so they come before the wheel and the tent that may
            // stand in front of them.
            s.Firework(780, 470, 130, "#FFC85A");
            s.Firework(960, 590, 76, "#7AE0F0");
            s.Figure("ferris-wheel", 330, 980, 600);
            s.Shine(new(790, 930), 340);
            s.Figure("circus-tent", 800, 1040, 400, Grazing);
            s.Figure("elephant", 520, 1220, -220);
            s.Figure("seal", 760, 1210, 130);
        }),
        new("island", Places.Island, Summer, Noon, s =>
        {
            s.Figure("ship", 790, 930, 330, Afloat);
            s.Figure("sailboat", 940, 1190, 200, Afloat);
            s.Birds(640, 420, "#FFFFFF");
        }),
        new("andes", Places.Alp, Autumn, Golden, s =>
        {
            s.Figure("llama", 470, 1210, 540, Grazing);
            s.Figure("llama", 830, 1210, 270, Grazing);
            s.Figure("eagle", 740, 450, 90, Loose);
        }),
        new("lavender", Places.Lavender, Summer, Sunset, s =>
        {
            s.Lane(new(600, 735), 540, 760);
            s.Figure("motor-scooter", 540, 1200, 440);
            // The bouquet is carried by the scooter: it is painted after it and well above the
            // wheels, which stand at 1200. Move them together.
            s.Figure("bouquet", 630, 980, 130, Loose);
            s.Figure("butterfly", 170, 1000, 80, Loose, tilt: -20);
        }),
    ];
}
