using System.Globalization;

namespace Glyphora.Client;

/// <summary>
/// Enciphered settings: players can't read or change them in the file. A value that can't be deciphered, or has another
/// type, gives the default.
/// </summary>
public static class CPlayerPrefs
{
    public static void SetString(string key, string value)
    {
        if (Read(key) != value) // enciphering gives another text each time
            Stage.Settings.SetString(key, Stage.One<PrefsCipher>().Encipher(key, value));
    }

    public static string GetString(string key, string defaultValue = "") => Read(key) ?? defaultValue;

    public static void SetInt(string key, int value) => SetString(key, value.ToString());
    public static int GetInt(string key, int defaultValue = 0) => Read(key, defaultValue);

    public static void SetLong(string key, long value) => SetString(key, value.ToString());
    public static long GetLong(string key, long defaultValue = 0) => Read(key, defaultValue);

    public static void SetFloat(string key, float value) => SetString(key, value.ToString());
    public static float GetFloat(string key, float defaultValue = 0) => Read(key, defaultValue);

    public static void SetBool(string key, bool value) => SetInt(key, value ? 1 : 0);
    public static bool GetBool(string key, bool defaultValue = false) => GetInt(key, defaultValue ? 1 : 0) == 1;

    /// <summary>Stored as readable text, unlike the other values.</summary>
    public static void SetDouble(string key, double value) => Stage.Settings.SetString(key, value.ToString("R"));

    public static double GetDouble(string key, double defaultValue = 0)
    {
        if (!HasKey(key))
            return defaultValue;

        var text = Stage.Settings.GetString(key);
        return text == "" ? 0 : double.TryParse(text, out var value) ? value : defaultValue;
    }

    public static bool HasKey(string key) => Stage.Settings.HasKey(key);
    public static void DeleteKey(string key) => Stage.Settings.DeleteKey(key);

    /// <summary>Deletes all settings, including those that aren't enciphered.</summary>
    public static void DeleteAll() => Stage.Settings.DeleteAll();

    public static void Save() => PrefsSerializationManager.SavePlayerPrefs();

    static string? Read(string key) => Stage.One<PrefsCipher>().Decipher(key, Stage.Settings.GetString(key));

    static T Read<T>(string key, T defaultValue) where T : IParsable<T> =>
        T.TryParse(Read(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;
}
