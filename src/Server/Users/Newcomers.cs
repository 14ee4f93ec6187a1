using System.Net;
using System.Net.Sockets;

namespace Glyphora.Server.Users;

/// <summary>
/// Where each player came from. Anybody can invent devices, and be many players that way, but not come from many
/// networks: that limits what they can do to others.
/// </summary>
sealed class Newcomers(Records records)
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS newcomers (player INTEGER PRIMARY KEY, sender TEXT NOT NULL, came INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS newcomers_by_sender ON newcomers (sender);
        """;

    /// <summary>So many players who came from one place may ask one club, or play in one group of a contest.</summary>
    public const int MostInOnePlace = 5;

    const int MostADay = 50, MostOfADevice = 5;

    /// <summary>For a query: the players who came from where this one did.</summary>
    /// <param name="player">How the query calls their id, as "$1".</param>
    public static string Companions(string player) =>
        $"(SELECT player FROM newcomers WHERE sender = (SELECT sender FROM newcomers WHERE player = {player}))";

    /// <summary>Where a request comes from: the sender's network or, on this machine, their device.</summary>
    public static string SenderOf(IPAddress? address, string device) => address switch
    {
        null => device,
        _ when IPAddress.IsLoopback(address) => device,
        { IsIPv4MappedToIPv6: true } => $"{address.MapToIPv4()}",
        { AddressFamily: AddressFamily.InterNetworkV6 } => Convert.ToHexString(address.GetAddressBytes()[..8]),
        _ => $"{address}",
    };

    /// <summary>
    /// Notes a new player, and throws if there are too many. A game that is told 404 asks for the player that its
    /// device has.
    /// </summary>
    public void Admit(Player player, string sender)
    {
        var now = player.Created.ToUnixTimeSeconds();
        if (Count("SELECT count(*) FROM players WHERE device = $1", player.Device) >= MostOfADevice)
            throw Wrong.Unknown("This device has other players");
        if (Count("SELECT count(*) FROM newcomers WHERE sender = $1 AND came > $2", sender, now - 24 * 3600) >= MostADay)
            throw new BadHttpRequestException("Too many new players", StatusCodes.Status429TooManyRequests);

        records.Execute("INSERT OR REPLACE INTO newcomers VALUES ($1, $2, $3)", player.Id, sender, now);
    }

    int Count(string query, params object?[] values) => records.Query(query, row => row.GetInt32(0), values).Single();
}
