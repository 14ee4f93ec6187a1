using Glyphora.Server.Users;

namespace Glyphora.Server;

/// <summary>
/// Who sent a request. A player's id is no secret, but their device's id is. So every route that names a player asks
/// here whether the request comes from that player's device.
/// </summary>
sealed class Caller(string device, string sender, string language, Records records)
{
    const string DeviceHeader = "X-Device", LanguageHeader = "Accept-Language";

    /// <summary>The secret id of the device. It is never part of a reply.</summary>
    public string Device => device;

    /// <summary>
    /// Where the request comes from. Somebody who invents many devices is still one sender: see
    /// <see cref="Newcomers"/>.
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

    public static ValueTask<Caller> BindAsync(HttpContext context)
    {
        var headers = context.Request.Headers;
        if (headers[DeviceHeader] is not [{ Length: > 0 } device])
            throw Wrong.Forbidden($"The request needs the header {DeviceHeader}");

        var language = $"{headers[LanguageHeader]}" is [>= 'a' and <= 'z', >= 'a' and <= 'z', ..] asked
            ? asked[..2]
            : "en";
        var sender = Newcomers.SenderOf(context.Connection.RemoteIpAddress, device);
        return new(new Caller(device, sender, language, context.RequestServices.GetRequiredService<Records>()));
    }
}
