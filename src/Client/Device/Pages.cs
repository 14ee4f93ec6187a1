namespace Glyphora.Client;

/// <summary>
/// The addresses of pages that open in the browser. They are on our server, in the player's language, unless the
/// product's configuration names others.
/// </summary>
public static class Pages
{
    public static string Privacy => Find("privacy", App.Configuration.GameConfig.PrivacyPolicyUrl);

    public static string Terms => Find("terms", App.Configuration.GameConfig.TermsOfServiceURL);

    /// <summary>The page that describes the game, as a store would.</summary>
    public static string Market => Find("market", App.Configuration.AppConfig.Key("marketUrl"));

    static string Find(string name, string? configured) => configured is { Length: > 0 }
        ? configured
        : $"/files/{name}/{App.GetBehavior().MetaGameBehavior.GetCurrentLanguage()}.html";
}
