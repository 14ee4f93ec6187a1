/*
 * Carries a message's text; if left out, the time is the default DateTime and the sender is null.
 */
namespace Glyphora.Client.Features.Clubs.Spare;

public sealed record GuildMessage(string Message, DateTime SentAt = default, Profile? Sender = null);
