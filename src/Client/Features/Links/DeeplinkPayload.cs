using System.Globalization;

namespace Glyphora.Client.Features.Links;

/// <summary>What a link asks for. Values that can't be used count as missing.</summary>
public sealed record DeeplinkPayload
{
    /// <summary>A link that asks for nothing.</summary>
    public static readonly DeeplinkPayload None = Read("{}")!;

    /// <summary>All values of the payload.</summary>
    public required Extras Data { get; init; }

    /// <inheritdoc cref="DeeplinkAction.IsOurs"/>
    public bool IsOurs { get; init; }

    /// <summary>Not empty if the link leads to the level. The text itself doesn't matter.</summary>
    public string Scene { get; private init; } = "";

    /// <summary>A page that opens in the player's browser.</summary>
    public Uri? OpenUrl { get; private init; }

    /// <summary>The code of the friend who has sent the invitation.</summary>
    public string InviteCode { get; private init; } = "";

    /// <summary>The whole payload if the link is a friend's challenge; otherwise empty.</summary>
    public string ChallengeFriendCode { get; private init; } = "";

    public string DailyChallenge { get; private init; } = "";

    public string DailyVerse { get; private init; } = "";

    /// <summary>The name of the reminder or the campaign. Some names lead to a certain screen.</summary>
    public string NotificationType { get; private init; } = "";

    public LinkGift? Gift { get; init; }

    /// <inheritdoc cref="LinkGift.Key"/>
    public string Key { get; private init; } = "";

    /// <summary>Whether the link has expired, by the device's clock.</summary>
    public bool HasExpired { get; private init; }

    // For the analytics.

    public string ContentType { get; private init; } = "";

    public int ConsecutiveDay { get; private init; }

    public int CalendarDay { get; private init; }

    // Campaigns send these too. The game has no use for them.

    public string Referal { get; private init; } = "";

    public string Monolith { get; private init; } = "";

    public string PromoCode { get; private init; } = "";

    public float PromoPrice { get; private init; }

    public int PromoDuration { get; private init; }

    public int Perk { get; private init; }

    public int PerkDuration { get; private init; }

    public int MiniGame { get; private init; }

    public bool HasHelpshift => NotificationType.Contains("helpshift");

    /// <summary>Whether the link leads to the lobby. Links to the daily gift do so, too.</summary>
    public bool HasLobby =>
        NotificationType.Contains("lobby") || NotificationType.StartsWith("dbc") ||
        NotificationType.StartsWith("daily_reward");

    /// <summary>
    /// The kind of link, for the analytics. If a link asks for several things, only the first in this list counts.
    /// </summary>
    public string Label => this switch
    {
        { Scene: not "" } => "Load_Scene",
        { ChallengeFriendCode: not "" } => "Friend_Challenge",
        { InviteCode: not "" } => "Invite_Code",
        { Gift.HasHint: true } => "Show_Hint",
        { DailyVerse: not "" } => "Daily_Verse",
        { DailyChallenge: not "" } => "Daily_Challenge",
        { Gift.HasAwards: true } => "Currency_Reward",
        { OpenUrl: not null } => "Open_URL",
        _ => "",
    };

    /// <returns>Null if the text isn't a JSON object.</returns>
    public static DeeplinkPayload? Read(string payload)
    {
        if (Json.ReadObject(payload) is not { } data)
            return null;

        return new()
        {
            Data = data,
            Referal = Text("ref"),
            PromoPrice = (float)(Number("promo_price") ?? 1.99m),
            PromoDuration = Whole("promo_duration", 60),
            Perk = Whole("perk", -1),
            DailyChallenge = Text("daily_challenge"),
            PerkDuration = Whole("perk_duration", 60),
            InviteCode = Text("a"),
            Scene = Text("scene"),
            NotificationType = Text("notification_type") is { Length: > 0 } local ? $"{local}_lpn" : Text("rpn"),
            PromoCode = Text("promo_code"),
            MiniGame = Whole("mini_game", 0),
            OpenUrl = Uri.TryCreate(Text("url"), UriKind.Absolute, out var page) && page.Scheme is "http" or "https"
                ? page
                : null,
            DailyVerse = Text("daily_verse"),
            Monolith = Text("monolith"),
            ChallengeFriendCode = Text("challenge_friend") != "" ? payload : "",
            ConsecutiveDay = Whole("consecutive_day", 0),
            CalendarDay = Whole("calendar_day", 0),
            ContentType = new[] { Text("content_type"), Text("content"), "Text Only" }.First(text => text != ""),
            Key = Text("onetimekey"),
            HasExpired = Number("expires") < ServerHandler.UnixServerTime,
            Gift = ReadGift(),
        };

        LinkGift? ReadGift()
        {
            var gift = new LinkGift(
                payload, Text("onetimekey"), Math.Max(0, Number("credits") ?? 0), Whole("hint", -1) != -1,
                Whole("no_ads", 0) > 0, Text("no_ads_end") == "" ? null : Math.Max(0, Whole("no_ads_end", 0)));
            return gift.Credits > 0 || gift.HasHint || gift.HasNoAds ? gift : null;
        }

        string Text(string key) =>
            Convert.ToString(data.GetValueOrDefault(key) as IConvertible, CultureInfo.InvariantCulture) ?? "";

        decimal? Number(string key) =>
            decimal.TryParse(Text(key), NumberStyles.Any, CultureInfo.InvariantCulture, out var number) ? number : null;

        int Whole(string key, int absent) =>
            Number(key) is { } number && number == decimal.Truncate(number) &&
            number is >= int.MinValue and <= int.MaxValue
                ? (int)number
                : absent;
    }
}

/// <summary>A gift that a link brings. Only links of our own may have one.</summary>
/// <param name="Payload">The whole payload, by which the server recognises the link.</param>
/// <param name="Key">Lets the link count only once; empty if it may be used again.</param>
/// <param name="NoAdsSeconds">
/// For how long there are no ads. 0 means for ever; null does too, but no message says so.
/// </param>
public sealed record LinkGift(
    string Payload, string Key, decimal Credits, bool HasHint, bool HasNoAds, int? NoAdsSeconds)
{
    /// <summary>Whether a popup shows something of the gift for the player to collect.</summary>
    public bool HasAwards => Credits > 0 || HasNoAds && NoAdsSeconds != null;
}
