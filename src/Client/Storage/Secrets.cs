using System.Security.Cryptography;

namespace Glyphora.Client;

/// <summary>
/// What is drawn at the first start and never changes. It lies beside the settings, readable by this user alone, and
/// outlives them: the server still knows the player whose settings are lost.
/// </summary>
sealed class Secrets
{
    readonly SettingsStore store = Stage.OpenStore("secrets.json");
    bool areKept = true;

    public Secrets()
    {
        (Salt, DerivationSalt, DeviceId) = (Get("salt"), Get("derivation_salt"), Get("device_id"));
        try
        {
            Keep();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // the next save of the settings tries again, and tells
        }
    }

    public string Salt { get; }

    public string DerivationSalt { get; }

    public string DeviceId { get; }

    /// <summary>These only stand in for the true ones, whose file could not be opened.</summary>
    public bool AreMakeshift => store.IsUnopened && !areKept;

    /// <summary>
    /// Comes before every save of the settings, in case the disk was full at first: what is enciphered with lost
    /// secrets is lost, too.
    /// </summary>
    public void Keep()
    {
        if (areKept)
            return;

        store.Save();
        store.Save(); // leaves a copy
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
