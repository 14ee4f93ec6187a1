using System.Runtime.InteropServices;

namespace Glyphora.Client;

/// <summary>What the game knows about the machine it runs on.</summary>
public static class DeviceProperties
{
    public static string UserAgent => $"Opalwind/{DeviceIdPlugin.GetClientVersion()} ({Platform})";

    public static string Platform =>
        OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "mac" : "linux";

    public static string OSVersion => Environment.OSVersion.VersionString;
    public static string DeviceModel => $"{RuntimeInformation.OSArchitecture}";
    public static string LanguageCode => LocaleFromDevice.Split('-')[0];

    // Nothing that would tell one player's machine from another's.
    public static string MacAddress => "";
    public static string Idfa => "";

    /// <summary>The player's language as the system knows it, such as "en-US".</summary>
    public static string LocaleFromDevice => Stage.Current.Host.Locale ?? LocaleOfTerminal ?? "en-US";

    /// <summary>What programs without a window go by.</summary>
    static string? LocaleOfTerminal
    {
        get
        {
            var names = new[] { "LC_ALL", "LC_MESSAGES", "LANG" };
            var locale = names.Select(Environment.GetEnvironmentVariable)
                .FirstOrDefault(value => value is { Length: > 0 });
            return locale is null or "C" or "POSIX" ? null : locale.Split('.', '@')[0].Replace('_', '-');
        }
    }
}

public static class DeviceIdPlugin
{
    public static string GetClientVersion() => typeof(DeviceIdPlugin).Assembly.GetName().Version?.ToString(2) ?? "1.0";

    /// <summary>Two letters, or none if the system doesn't say.</summary>
    public static string GetCountry() =>
        DeviceProperties.LocaleFromDevice.Split('-').Skip(1).FirstOrDefault(part => part.Length == 2) ?? "";

    public static string GetGoogleAdId() => "";

    /// <summary>Whole hours from UTC.</summary>
    public static int GetTimeZone() =>
        (int)Math.Round(Stage.Current.Calendar.GetLocalNow().Offset.TotalHours, MidpointRounding.AwayFromZero);

    public static string GetDeviceId() => Stage.One<Secrets>().DeviceId;
}
