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
    public static string SimpleOSVersion => $"{Environment.OSVersion.Version}";
    public static string SimpleDeviceModel => DeviceModel.Split(' ')[^1];
    public static string ProcessorType => $"{RuntimeInformation.ProcessArchitecture}";

    /// <summary>The memory in megabytes.</summary>
    public static string MaxMemory { get; } = $"{GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}";

    /// <summary>The language of the game; empty before one was chosen.</summary>
    public static string LanguageCode => Stage.Settings.GetString("Language");

    public static string MacAddress => DeviceIdPlugin.GetMacAddress();
    public static string Idfa => DeviceIdPlugin.GetIdfa();

    /// <summary>The player's language as the system knows it, such as "en-US".</summary>
    public static string LocaleFromDevice => Stage.Current.Host.Locale ?? LocaleOfTerminal ?? "en-US";

    /// <summary>The language that is set for programs without a window, or null.</summary>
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

    /// <summary>The player's country as two letters, or an empty text if it isn't known.</summary>
    public static string GetCountry() =>
        DeviceProperties.LocaleFromDevice.Split('-').Skip(1).FirstOrDefault(part => part.Length == 2) ?? "";

    // These are empty on purpose: they would tell one player's machine from another's.
    public static string GetGoogleAdId() => "NA";
    public static string GetMacAddress() => "";
    public static string GetIdfa() => "";

    public static bool IsEmulator() => false;

    /// <summary>The difference from UTC in whole hours. Half an hour is rounded to the even number.</summary>
    public static int GetTimeZone() => (int)Math.Round(Stage.Current.Calendar.GetLocalNow().Offset.TotalHours);

    /// <summary>The id of this installation. The player logs in with it, so it must never be logged or shown.</summary>
    public static string GetDeviceId() => Stage.One<Secrets>().DeviceId;
}
