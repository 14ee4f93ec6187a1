using System.Net;
using System.Net.Sockets;
using Glyphora.Server.Users;

namespace Glyphora.Server;

/// <summary>
/// Who sent a request. A player's id is no secret, but their device's id is. So every route that names a player asks
/// here whether the request comes from that player's device.
/// </summary>
sealed class Caller(string device, string sender, string language, Records records)
{
    public const string DeviceHeader = "X-Device";

    const string LanguageHeader = "Accept-Language";
    const int LongestDevice = 100;

    /// <summary>The secret id of the device. It is never part of a reply.</summary>
    public string Device => device;

    /// <summary>
    /// The network that the request comes from or, on this machine, the device. Somebody who invents many devices is
    /// still one sender: see <see cref="Newcomers"/>.
    /// </summary>
    public string Sender => sender;

    /// <summary>Two small letters: the language that the game is played in.</summary>
    public string Language => language;

    /// <summary>The player whom a request names; 403 if that is another's, 404 if there is none.</summary>
    public Player Own(int id) => OwnOrNew(id) ?? throw Wrong.Unknown("No such player");

    /// <summary>As <see cref="Own"/>, but null for a player whom this server has not met yet.</summary>
    public Player? OwnOrNew(int id)
    {
        var player = records.Find(id);
        if (player != null)
            MustBe(player.Device);
        return player;
    }

    /// <summary>Answers a request for one of the caller's players, in one transaction.</summary>
    public T For<T>(int id, Func<Player, T> answer) => records.Transact(() => answer(Own(id)));

    public void MustBe(string owner)
    {
        if (owner != device)
            throw Wrong.Forbidden("This player belongs to another device");
    }

    /// <summary>
    /// The network that a request comes from; null for this machine. A household has one IPv4 address, or all those of
    /// IPv6 that begin with the same 56 bits.
    /// </summary>
    public static string? NetworkOf(HttpContext context) => context.Connection.RemoteIpAddress switch
    {
        null => null,
        var address when IPAddress.IsLoopback(address) => null,
        { IsIPv4MappedToIPv6: true } address => $"{address.MapToIPv4()}",
        { AddressFamily: AddressFamily.InterNetworkV6 } address => Convert.ToHexString(address.GetAddressBytes()[..7]),
        var address => $"{address}",
    };

    public static ValueTask<Caller> BindAsync(HttpContext context)
    {
        var headers = context.Request.Headers;
        if (headers[DeviceHeader] is not [{ Length: > 0 and <= LongestDevice } device])
            throw Wrong.Forbidden($"The request needs the header {DeviceHeader}, of up to {LongestDevice} characters");

        var language = $"{headers[LanguageHeader]}" is [>= 'a' and <= 'z', >= 'a' and <= 'z', ..] asked
            ? asked[..2]
            : "en";
        var sender = NetworkOf(context) ?? device;
        return new(new Caller(device, sender, language, context.RequestServices.GetRequiredService<Records>()));
    }
}
