/*
 * Builds the web page behind an invitation link as one string of HTML. Write picks the texts from
 * the browser's language list, turns the inviter's text into a number, and fills both into the
 * page. The raw inviter text never gets into the markup: only what FriendCode.Write makes of the
 * parsed number does. No state changes between calls.
 */
using System.Globalization;

namespace Glyphora.Server.Invitations;

/// <summary>Where an invitation leads: it shows the code, and says what to do with it.</summary>
static class InvitePage
{
    /// <summary>
    /// The texts go into the HTML without escaping, so a "&lt;" or "&amp;" in them would be read as
    /// markup.
    /// </summary>
    sealed record Words(string Title, string Code, string Help);

    /// <summary>
    /// Each key serves as the prefix sought in the browser's list and as the page's lang attribute.
    /// "en" must stay, because the fallback looks it up.
    /// </summary>
    static readonly Dictionary<string, Words> Languages = new()
    {
        ["en"] = new(
            "A friend invites you to a word game!", "Your friend's code",
            "Start the game with this page's address. Or type the code there, once a love letter lies in the lobby."),
        ["es"] = new(
            "¡Un amigo te invita a un juego de palabras!", "El código de tu amigo",
            "Abre el juego con la dirección de esta página. O escribe el código cuando haya una carta en el inicio."),
        ["fr"] = new(
            "Un ami t'invite à un jeu de mots !", "Le code de ton ami",
            "Lance le jeu avec l'adresse de cette page. Ou saisis le code dès qu'une lettre t'attend à l'accueil."),
        ["de"] = new(
            "Jemand lädt dich zu einem Wortspiel ein!", "Der Freundescode",
            "Starte das Spiel mit der Adresse dieser Seite. Oder tippe den Code ein, wenn im Spiel ein Brief wartet."),
    };

    /// <param name="inviter">The code from the link. The page doesn't show what isn't a code.</param>
    /// <param name="accepted">What the browser says of its languages.</param>
    public static string Write(string inviter, string accepted)
    {
        // Only the start of the list counts: "de-AT,en" gives "de", while "pt,es" gives "en", as
        // does an empty text.
        var language = Languages.Keys.FirstOrDefault(accepted.StartsWith) ?? "en";
        var words = Languages[language];
        // NumberStyles.None takes digits alone, so "-5", " 12" and anything above int.MaxValue
        // fail. The page then has its title but neither code nor help.
        var tiles = int.TryParse(inviter, NumberStyles.None, CultureInfo.InvariantCulture, out var code)
            ? $"""
               <p>{words.Code}</p>
               <p class="code">{string.Concat(FriendCode.Write(code).Select(digit => $"<b>{digit}</b>"))}</p>
               <p>{words.Help}</p>
               """
            : "";
        // Two dollar signs make double braces the placeholders, so that the single braces of the
        // CSS stay as they are.
        return $$"""
            <!doctype html>
            <html lang="{{language}}">
            <meta charset="utf-8">
            <meta name="viewport" content="width=device-width">
            <title>{{words.Title}}</title>
            <style>
              body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #17635f;
                     font: 20px/1.5 system-ui, sans-serif; color: #3a2a1c; text-align: center }
              main { max-width: 26em; margin: 1em; padding: 1.5em 2em; background: #fff6e0; border: 10px solid #dda760;
                     border-radius: 32px }
              h1 { font-size: 1.5em; line-height: 1.2 }
              b { display: inline-block; width: 1.5em; margin: 0 .1em; background: #fdf3da; border-radius: .25em;
                  border-bottom: 5px solid #c99a5b; font-size: 2em }
            </style>
            <main>
            <h1>{{words.Title}}</h1>
            {{tiles}}
            </main>
            </html>
            """;
    }
}
