namespace Glyphora.Server.Users;

/// <summary>
/// Remembers from which network each player came. Anybody can invent devices, and so be many players. But few people
/// have many networks, so what players can do to others is limited by network.
/// </summary>
sealed class Newcomers(Records records)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS newcomers (player INTEGER PRIMARY KEY, sender TEXT NOT NULL, came INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS newcomers_by_sender ON newcomers (sender);
        """;

    /// <summary>The largest number of players from one network who may ask to join one club.</summary>
    public const int MostInOnePlace = 5;

    /// <summary>
    /// How many players of one network meet in a group of a contest, and how many of their clubs in a race. So they
    /// leave the others most of the prizes. The rest of a large household plays in further groups.
    /// </summary>
    public const int MostInOneGroup = 2;

    const int MostADay = 50, MostOfADevice = 5;

    /// <summary>A part of a query: the ids of all players who came from the same network as the given one.</summary>
    /// <param name="player">The player's id as the query writes it, such as "$1".</param>
    public static string Companions(string player) =>
        $"(SELECT player FROM newcomers WHERE sender = (SELECT sender FROM newcomers WHERE player = {player}))";

    /// <summary>
    /// Notes a new player. Throws if the device or the network already has too many. For the device, this is a 404: the
    /// game then asks for a player that the device already has.
    /// </summary>
    public void Admit(Player player, string sender)
    {
        var now = player.Created.ToUnixTimeSeconds();
        if (Count("SELECT count(*) FROM players WHERE device = $1", player.Device) >= MostOfADevice)
            throw Wrong.Unknown("This device has other players");
        var today = Count("SELECT count(*) FROM newcomers WHERE sender = $1 AND came > $2", sender, now - 24 * 3600);
        if (today >= MostADay)
            throw new BadHttpRequestException("Too many new players", StatusCodes.Status429TooManyRequests);

        records.Execute("INSERT OR REPLACE INTO newcomers VALUES ($1, $2, $3)", player.Id, sender, now);
    }

    int Count(string query, params object?[] values) => records.Query(query, row => row.GetInt32(0), values).Single();
}
