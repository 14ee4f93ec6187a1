/*
 * Steers a PlayedGame with script commands and inspects each board before its level is played.
 * Carried finds the guests on one line; Measure adds up the lines with more than one and keeps the
 * highest sum of any board. Afterwards it opens the daily challenge, where neither guests nor
 * offers may be found.
 */
using Glyphora.Client;

namespace Glyphora.Bench;

/// <summary>A bot plays levels 25 to 300 on crowded boards, then a daily challenge. A stuck window stops it.</summary>
static class GuestFigures
{
    static readonly string[] Guests = ["Pickup", "Gift", "Challenge coin"];

    /// <summary>
    /// Each Pickup counts by itself, as its key is the object, while the others count once per
    /// name: two Pickups and two Gifts on a line make 3.
    /// </summary>
    static IEnumerable<string> Carried(LineWord line) =>
        line.Cells.SelectMany(cell => cell.Object.Children).Where(thing => Guests.Contains(thing.Name))
            .DistinctBy(thing => thing.Name == "Pickup" ? (object)thing : thing.Name).Select(thing => thing.Name);

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Session.Offer(Scenarios.File("alphabet/crowded.json"));
        game.Do("given level 25", "play 0");

        var shared = 0;
        var most = 0;
        while (App.Player.Level <= 300)
        {
            var carried = WordRegion.Instance!.Lines.Select(line => Carried(line).Count()).ToList();
            shared += carried.Count(things => things > 1);
            most = Math.Max(most, carried.Sum());
            game.Do("play 1");
        }

        figures.Add("Lines that two things shared", shared, most: 0);
        // A best board with 3 guests gives 1, which is over the limit; with 4 or more the value is
        // 0 or negative and passes.
        figures.Add("Of four kinds of guest, missing on the fullest board", 4 - most, most: 0);

        game.Do("wait 2", "play 0", "tap DailyChallenge", "until \"MORNING CHALLENGE\"", "play 0", "wait 20");
        LevelEntry[] offers = [LevelEntry.VowelSale, LevelEntry.LetterSale, LevelEntry.Milestones];
        figures.Add("Guests and offers on a daily challenge", WordRegion.Instance!.Lines.SelectMany(Carried).Count() +
            offers.Count(entry => LevelScreen.Instance!.Find(entry) != null), most: 0);
        game.Do("expect challenge \"2026-03-03 m\"");
        game.Session.Errors.Judge();
    }
}
