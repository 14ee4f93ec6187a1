namespace Glyphora.Server.Restore;

/// <summary>
/// Writes each mail to a file in a folder, for whoever runs the server to send on. It names no game, since one server
/// has players of them all.
/// </summary>
sealed class Outbox(string dataFolder)
{
    static readonly Dictionary<string, (string Subject, string Body)> Letters = new()
    {
        ["en"] = ("Your code for the game", "Your code is {0}. It is good for ten minutes."),
        ["es"] = ("Tu código para el juego", "Tu código es {0}. Vale durante diez minutos."),
        ["fr"] = ("Ton code pour le jeu", "Ton code est {0}. Il est valable dix minutes."),
        ["de"] = ("Dein Code für das Spiel", "Dein Code lautet {0}. Er gilt zehn Minuten."),
    };

    /// <returns>The file's name. Nothing of the address is in it: an address may hold "/".</returns>
    public string SendCode(string address, string code, string language)
    {
        var (subject, body) = Letters.GetValueOrDefault(language, Letters["en"]);
        var folder = Path.Combine(dataFolder, "outbox");
        var name = $"{Guid.NewGuid():N}.eml";
        Private.MakeFolder(folder);
        Private.MakeFile(Path.Combine(folder, name));
        File.WriteAllText(
            Path.Combine(folder, name), $"To: {address}\nSubject: {subject}\n\n{string.Format(body, code)}\n");
        return name;
    }
}
