using System.Security.Cryptography;

namespace Glyphora.Client;

/// <summary>
/// Random texts that are made at the first start and never change: two for enciphering, and the device's id. They are
/// stored beside the settings in a file that only this user can read. If the settings are lost, the server still knows
/// the player by the id.
/// </summary>
sealed class Secrets
{
    readonly SettingsStore store = Stage.OpenStore("secrets.json");
    bool areKept = true;

    public Secrets()
    {
        Salt = Get("salt");
        DerivationSalt = Get("derivation_salt");
        DeviceId = Get("device_id");
        try
        {
            Keep();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The next save of the settings tries again, and reports a failure.
        }
    }

    public string Salt { get; }

    public string DerivationSalt { get; }

    public string DeviceId { get; }

    /// <summary>Whether these secrets are temporary, because the file with the true ones couldn't be opened.</summary>
    public bool AreMakeshift => store.IsUnopened && !areKept;

    /// <summary>
    /// Saves the secrets if that hasn't succeeded yet. It is called before every save of the settings: what is
    /// enciphered with lost secrets is lost, too.
    /// </summary>
    public void Keep()
    {
        if (areKept)
            return;

        store.Save();
        store.Save(); // the second save makes a backup copy
        areKept = true;
    }

    string Get(string name)
    {
        if (!store.HasKey(name))
        {
            store.SetString(name, RandomNumberGenerator.GetHexString(32, lowercase: true));
            areKept = false;
        }

        return store.GetString(name);
    }
}
