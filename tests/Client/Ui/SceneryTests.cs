/*
 * Checks which season and hour each book gets, and that the painted clouds repeat without a
 * visible seam. The first test works on the sequence of places alone; the second paints into a
 * bitmap and compares samples of its alpha.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Tests;

public class SceneryTests
{
    [Fact]
    public void Every_place_comes_before_one_returns_and_neighbours_share_neither_season_nor_hour()
    {
        // Two full rounds are taken so that the pairs below include the step from the last place
        // back to the first.
        var books = Enumerable.Range(1, 2 * Scenery.Count).Select(Scenery.OfBook).ToList();

        Assert.Equal(new(Season.Summer, Hour.Golden), books[0]);
        Assert.Equal(Scenery.Count, books.Take(Scenery.Count).Distinct().Count());
        Assert.All(books.Zip(books.Skip(1)), pair =>
            Assert.True(pair.First.Season != pair.Second.Season && pair.First.Hour != pair.Second.Hour));
    }

    [Fact]
    public void A_wide_sky_shows_no_cloud_twice_and_begins_again_without_a_seam()
    {
        const int rounds = 2, height = 400;
        var round = (int)Sky.Round;
        // Room for four rounds of clouds, while the pattern repeats after two: the third part must
        // equal the first, and the second must differ from it.
        using var sky = new SKBitmap(2 * rounds * round, height);
        using (var canvas = new SKCanvas(sky))
            Sky.Clouds(canvas, new(new(0, 0, sky.Width, 2 * height), default), time: 0, rounds);

        var places = Enumerable.Range(0, 3).Select(part => Clouds(part * round)).ToList();
        Assert.All(places, clouds => Assert.Contains(clouds, alpha => alpha > 0));
        Assert.NotEqual(places[0], places[1]);
        Assert.All(places[0].Zip(places[2]), pair => Assert.Equal(pair.First, pair.Second, tolerance: 2f));

        // Reads the alpha every 20 pixels across one round; the tolerance of 2 of 255 leaves room
        // for rounding in the painting.
        float[] Clouds(int left) => [..
            from x in Enumerable.Range(0, round / 20) from y in Enumerable.Range(0, height / 20)
            select (float)sky.GetPixel(left + x * 20, y * 20).Alpha];
    }
}
