using System.Net;

namespace Glyphora.Server.Tests;

public class VerseTests
{
    [Theory]
    [InlineData("stranger", "2027-06-01", "2027-05-03")]
    [InlineData("phone", "2027-06-01", "2026-11-26")]
    [InlineData("phone", "2026-01-30", "2026-01-01")]
    [InlineData("phone", "2050-01-01", "2040-01-02")]
    [InlineData("phone", "0001-01-02", "0001-01-01")]
    [InlineData("stranger", "2027-06-01?since=2026-02-25", "2026-02-25")] // they were at home on another server
    [InlineData("stranger", "2027-06-01?since=2027-05-30", "2027-05-03")]
    [InlineData("stranger", "2027-06-01?since=long_ago", "2027-05-03")]
    public async Task The_reply_reaches_back_to_all_that_the_caller_was_sent(string device, string date, string first)
    {
        await using var server = await TestServer.Start();
        await server.NewPlayer();

        var reply = await server.Get($"/api/qotds/{date}", device);
        var days = reply["quotes"]!.AsObject().Select(day => day.Key).ToList();
        Assert.Equal((first, date[..10]), (days[0], days[^1]));
        Assert.Equal(days.Order(StringComparer.Ordinal), days);
    }

    [Fact]
    public async Task A_leap_year_has_no_verse_twice_and_all_its_pictures_are_there()
    {
        await using var server = await TestServer.Start();
        await server.NewPlayer();

        var year = (await server.Get("/api/qotds/2028-12-31"))["quotes"]!.AsObject().TakeLast(366)
            .Select(day => Assert.Single(day.Value!.AsArray())!).ToList();
        Assert.Equal(366, year.Select(verse => $"{verse["q"]}").Distinct().Count());
        Assert.Contains(year, verse => $"{verse["t"]}" == "Proverbs 25:11");
        var pictures = year.Select(verse => $"{verse["i"]}").Distinct().ToList();
        Assert.Equal(24, pictures.Count);
        Assert.All(pictures, name => // the server answers each name with the WebP picture
            Assert.True(File.Exists(Path.Combine(
                new Arguments().Files, "qotd/Glyphora/original", Path.ChangeExtension(name, ".webp")))));
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("GET", "/api/qotds/2027-02-29")).Status);
    }
}
