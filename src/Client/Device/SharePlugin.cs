namespace Glyphora.Client;

/// <summary>
/// Shares texts and pictures. A desktop has no common way to share: what no other program can take is copied to the
/// clipboard, and the player is told.
/// </summary>
public static class SharePlugin
{
    const int LongestTweet = 280;
    const float SecondsForPath = 8;

    /// <param name="emailBody">If there is no text, the subject and this are shared instead.</param>
    /// <param name="imgPath">The clipboard takes no picture, so the player is told where the file is.</param>
    public static void Share(
        string text, string url = "", string subject = "", string emailBody = "", string imgPath = "")
    {
        var shared = Join(text != "" ? text : Join(subject, emailBody), url);
        CopyToClipBoard(shared != "" ? shared : imgPath);
        AboveAll.Show<TZMessageFlyout>(notice => // above any popups
        {
            notice.RiseFromBelow();
            if (imgPath == "")
                notice.SetupMessage(Texts.Say("copied_to_clipboard", "Copied! Paste it wherever you like."));
            else
            {
                notice.SetupMessage(string.Format(
                    Texts.Say("copied_beside_picture", "Copied! The picture for it is here:\n{0}"),
                    Markup.Escape($"{Path.GetDirectoryName(imgPath)}\n{Path.GetFileName(imgPath)}")), SecondsForPath);
            }
        }, darkens: false);
    }

    public static void SendEmail(string subject, string emailBody, string url = "", string imgPath = "")
    {
        if (!OpenURL($"mailto:?subject={Escape(subject)}&body={Escape(Join(emailBody, url))}"))
            Share("", url, subject, emailBody, imgPath);
    }

    public static void SendSMS(string text, string url = "") => Share(text, url);

    /// <summary>Copies a text without telling the player, for buttons that show it themselves.</summary>
    public static void CopyToClipBoard(string text) => Stage.Current.Host.Clipboard = text;

    public static void ShareTwitter(string message, string url)
    {
        if (message.Length > LongestTweet)
            Log.Warning("The length of your passed Tweet text should not exceed 280 ");
        if (!OpenService("twitterUrl", $"/intent/tweet?text={Escape(message)}&url={Escape(url)}"))
            Share(message, url);
    }

    public static void SendWhatsApp(string text)
    {
        if (!OpenService("messengerUrl", $"?text={Escape(text)}"))
            Share(text);
    }

    /// <param name="url">A web or mail address, or a path on the game server.</param>
    /// <returns>False when no program opens the address.</returns>
    public static bool OpenURL(string url)
    {
        Stage.Current.Input.HearOnce(); // a double click opens one page
        var whole = url.StartsWith('/') ? App.NetworkManager.ServerURL + url : url;
        return Uri.TryCreate(whole, UriKind.Absolute, out var address) &&
            address.Scheme is "http" or "https" or "mailto" && Stage.Current.Host.Open(address);
    }

    /// <summary>
    /// Opens a page of a service. If the product's configuration has no address for it, the game doesn't use it.
    /// </summary>
    static bool OpenService(string key, string rest) =>
        App.Configuration.AppConfig.Key(key) is { } address && OpenURL(address + rest);

    static string Escape(string text) => Uri.EscapeDataString(text);

    static string Join(string text, string more) => $"{text}\n{more}".Trim('\n');
}
