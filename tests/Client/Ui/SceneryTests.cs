using Glyphora.Client.Painters;

namespace Glyphora.Client.Tests;

public class SceneryTests
{
    [Fact]
    public void Every_place_comes_before_one_returns_and_neighbours_share_neither_season_nor_hour()
    {
        var books = Enumerable.Range(1, 2 * Scenery.Count).Select(Scenery.OfBook).ToList();

        Assert.Equal(new(Season.Summer, Hour.Golden), books[0]);
        Assert.Equal(Scenery.Count, books.Take(Scenery.Count).Distinct().Count());
        Assert.All(books.Zip(books.Skip(1)), pair =>
            Assert.True(pair.First.Season != pair.Second.Season && pair.First.Hour != pair.Second.Hour));
    }
}
