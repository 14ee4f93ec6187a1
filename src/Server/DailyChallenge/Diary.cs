/*
 * Keeps one player's daily challenge progress in three SQL tables: stars per day and period,
 * tiles, and gifts. Writes lean on the primary keys: a conflicting insert keeps the better stars,
 * the first tile or the later gift time. Dates are stored as day numbers, so ranges and sorting
 * are integer comparisons. The two Forget methods are the only way down.
 */
using System.Globalization;

namespace Glyphora.Server.DailyChallenge;

sealed record Result(DateOnly Day, string Period, int Stars);

/// <summary>
/// What one player has reached in the daily challenge. Stars and dates only ever rise, so that a repeated request
/// changes nothing.
/// </summary>
sealed class Diary(Records records, Player player)
{
    /// <summary>
    /// The upserts below need these primary keys; without them a repeated request would add a
    /// second row. In challenge_gifts, said holds the text to give back and ticks the same moment
    /// as a comparable number.
    /// </summary>
    public const string Tables = """
        CREATE TABLE IF NOT EXISTS challenge_stars (
            player INTEGER, day INTEGER, period TEXT, stars INTEGER NOT NULL,
            PRIMARY KEY (player, day, period)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS challenge_tiles (
            player INTEGER, tile TEXT, month INTEGER NOT NULL, PRIMARY KEY (player, tile)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS challenge_gifts (
            player INTEGER, gift TEXT, said TEXT NOT NULL, ticks INTEGER NOT NULL,
            PRIMARY KEY (player, gift)) WITHOUT ROWID;
        """;

    public List<string> Tiles => records.Query(
        "SELECT tile FROM challenge_tiles WHERE player = $1 ORDER BY month, tile", row => row.GetString(0), player.Id);

    /// <summary>
    /// The range is half open: from day number 100, 7 days gives 100 to 106. Days without a result
    /// have no entry.
    /// </summary>
    public List<Result> Results(DateOnly first, int days) => records.Query(
        "SELECT day, period, stars FROM challenge_stars WHERE player = $1 AND day >= $2 AND day < $3 ORDER BY day",
        row => new Result(DateOnly.FromDayNumber(row.GetInt32(0)), row.GetString(1), row.GetInt32(2)),
        player.Id, first.DayNumber, first.DayNumber + days);

    /// <summary>When the gift was last collected, in the game's own words; null for never.</summary>
    public string? Collected(string gift) => records.Query(
        "SELECT said FROM challenge_gifts WHERE player = $1 AND gift = $2", row => row.GetString(0), player.Id, gift)
        .SingleOrDefault();

    /// <summary>
    /// With 2 stars stored, adding 1 leaves 2 and adding 3 makes it 3.
    /// </summary>
    public void Add(Result result) => records.Execute(
        "INSERT INTO challenge_stars VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET stars = max(stars, $4)",
        player.Id, result.Day.DayNumber, result.Period, result.Stars);

    /// <summary>
    /// A tile that is already there keeps its first month.
    /// </summary>
    public void AddTile(string tile, DateOnly month) => records.Execute(
        "INSERT OR IGNORE INTO challenge_tiles VALUES ($1, $2, $3)", player.Id, tile, month.DayNumber);

    /// <summary>
    /// Text that isn't a date throws before anything is written. An equal or earlier time leaves
    /// the row as it is.
    /// </summary>
    public void Collect(string gift, string said) => records.Execute(
        "INSERT INTO challenge_gifts VALUES ($1, $2, $3, $4) " +
        "ON CONFLICT DO UPDATE SET said = $3, ticks = $4 WHERE ticks < $4",
        player.Id, gift, said, DateTime.Parse(said, CultureInfo.InvariantCulture).Ticks);

    public void Fill(DateOnly first, int days)
    {
        for (var day = 0; day < days; day++)
        {
            Add(new(first.AddDays(day), "m", 3));
            Add(new(first.AddDays(day), "e", 3));
        }
    }

    /// <summary>
    /// Matches the exact day number, so it needs the same date that AddTile was given.
    /// </summary>
    public void ForgetTileOf(DateOnly month) =>
        records.Execute("DELETE FROM challenge_tiles WHERE player = $1 AND month = $2", player.Id, month.DayNumber);

    /// <summary>
    /// Tiles stay.
    /// </summary>
    public void ForgetProgress()
    {
        records.Execute("DELETE FROM challenge_stars WHERE player = $1", player.Id);
        records.Execute("DELETE FROM challenge_gifts WHERE player = $1", player.Id);
    }
}
