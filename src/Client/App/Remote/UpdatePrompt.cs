using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Glyphora.Client;

/// <summary>Asks the player to update when the remote configuration names a newer version.</summary>
sealed class UpdatePromptComponent : AppComponent
{
    public override void OnInitialServerUpdate() => UpdatePrompt.Init(
        App.StorageManager.GetKnobs().GetUpdatePromptConfiguration());

    public override void OnServerUpdate() => OnInitialServerUpdate();
}

public static partial class UpdatePrompt
{
    const string HandledVersion = "device_version_code";

    /// <summary>
    /// Compares the version that the server names with this one. A new text prompts once; one with "force" in it
    /// prompts every time until the player has updated, and one with "skip" never. Whoever has to update is free again
    /// as soon as the server no longer says so.
    /// </summary>
    public static void Init(JsonDictionary configuration)
    {
        var wanted = configuration.GetString("android_version_code");
        var installed = DeviceIdPlugin.GetClientVersion();
        var isForced = wanted.Contains("force");
        var isWanted = !wanted.Contains("skip") && !wanted.Contains(installed) &&
            GetNumericVersion(wanted) >= GetNumericVersion(installed);

        if (TZWindowManager.Instance?.IsWindowInQueue<TZUpdatePromptPopup>() is { } open &&
            (!isWanted || open.MustUpdate && !isForced))
            open.Object.Get<VLMWindow>()?.Withdraw();

        var player = App.Player;
        var isFirst = !player.PlayerStats.TryGetValue(HandledVersion, out var handled);
        if (!isFirst && (handled == Hash(wanted) || TZWindowManager.Instance == null))
            return; // nothing can be shown during the splash; the server sends it again later

        Log.Note($"UPDATE PROMPT: versionCode = {wanted}, clientVersion = {installed}");
        if (isFirst || !isForced)
            player.PlayerStats = player.PlayerStats.With(HandledVersion, Hash(wanted));

        if (isFirst || !isWanted)
            return;

        // The address goes to the system's browser, which would open files and other programs as well.
        if (Uri.TryCreate(configuration.GetString("android_url"), UriKind.Absolute, out var store) &&
            (store.Scheme == Uri.UriSchemeHttps || store.Scheme == Uri.UriSchemeHttp))
            TZWindowManager.Instance?.ShowUGUIMonolith<TZUpdatePromptPopup>()?.Setup(store, isForced);
        else
            Log.Warning($"There is a version {wanted}, but no page to get it from.");
    }

    /// <summary>
    /// The first number in the text. Only two parts count: 2.5.3 is read as 2.5, and 1.10 is below 1.9.
    /// </summary>
    public static float GetNumericVersion(string versionCode) =>
        NumericVersion().Match(versionCode) is { Success: true } number ? float.Parse(number.Value) : 0;

    [GeneratedRegex(@"\d*[0-9]\.?\d*[0-9]?")]
    private static partial Regex NumericVersion();

    /// <summary>
    /// A hash that is the same on every machine and in every run, unlike that of <see cref="string.GetHashCode()"/>.
    /// </summary>
    static decimal Hash(string text) => BitConverter.ToInt32(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
