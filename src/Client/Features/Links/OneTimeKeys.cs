namespace Glyphora.Client.Features.Links;

/// <summary>The keys of links that count once, each stored with a comma before it.</summary>
sealed class OneTimeKeys(string setting)
{
    /// <summary>Of links that were read. Anybody can write one, with any key.</summary>
    public static readonly OneTimeKeys Read = new("onetimekeys");

    /// <summary>Of gifts that were paid because the server agreed. No link from outside can fill this.</summary>
    public static readonly OneTimeKeys Paid = new("link_gifts_paid");

    public bool Contains(string key) => Stage.Settings.GetString(setting).Split(',').Skip(1).Contains(Escape(key));

    /// <returns>False when it was there already.</returns>
    public bool Add(string key)
    {
        if (Contains(key))
            return false;

        Stage.Settings.SetString(setting, $"{Stage.Settings.GetString(setting)},{Escape(key)}");
        PrefsSerializationManager.SavePlayerPrefs();
        return true;
    }

    static string Escape(string key) => Uri.EscapeDataString(key);
}
