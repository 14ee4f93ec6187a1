namespace Glyphora.Client.Features.Links;

/// <summary>The keys of links that count only once. Each is stored with a comma before it.</summary>
sealed class OneTimeKeys(string setting)
{
    /// <summary>The keys of all links that were read. Anybody can write such a link, with any key.</summary>
    public static readonly OneTimeKeys Read = new("onetimekeys");

    /// <summary>
    /// The keys of gifts that were paid after the server has confirmed them. A link from outside can't add a key here.
    /// </summary>
    public static readonly OneTimeKeys Paid = new("link_gifts_paid");

    public bool Contains(string key) => Stage.Settings.GetString(setting).Split(',').Skip(1).Contains(Escape(key));

    /// <returns>False if the key was already there.</returns>
    public bool Add(string key)
    {
        if (Contains(key))
            return false;

        Stage.Settings.SetString(setting, $"{Stage.Settings.GetString(setting)},{Escape(key)}");
        return true;
    }

    static string Escape(string key) => Uri.EscapeDataString(key);
}
