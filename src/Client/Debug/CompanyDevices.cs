namespace Glyphora.Client;

/// <summary>
/// Whether the game runs on one of the maker's test devices. Only there do debug menus, logs and tricks work.
/// </summary>
public sealed class CompanyDevices
{
    const string Shipped = "game/data/Company_Devices";

    /// <summary>A developer's own machines, in a file that git ignores.</summary>
    const string Local = Shipped + ".local";

    bool? isCompanyDevice;
    bool trackingAllowed;

    public static CompanyDevices Instance => Stage.One<CompanyDevices>();

    /// <summary>Whether a company device sends analytics. A tester has to switch this on.</summary>
    public static bool TrackingAllowed => Instance.trackingAllowed;

    public static bool WithholdsTracking => Instance.CompanyDevice && !TrackingAllowed;

    public static string AllowedId => Instance.CompanyDevice
        ? $"AllowedId: mac {DeviceProperties.MacAddress.ToUpperInvariant()}"
        : "AllowedId: None";

    /// <summary>A file that is missing or can't be read names no device.</summary>
    public IReadOnlyList<DeviceLists> Lists { get; set; } = [.. new[] { Shipped, Local }
        .Where(name => Assets.Find(name) != null)
        .Select(name => Json.Read<DeviceLists>(Stage.Resources.Text(name)) ?? new())];

    /// <summary>Whether this is a company device. The lists are searched only once in a run.</summary>
    public bool CompanyDevice
    {
        get => isCompanyDevice ??= Lists.Any(lists => lists.NamesThisDevice);
        set => isCompanyDevice = value;
    }

    public bool IsLowEndDevice =>
        Lists.Any(lists => lists.LowEndDevices?.Contains(DeviceProperties.DeviceModel) == true);

    public static void SwitchDevice() => Instance.trackingAllowed = !TrackingAllowed;
}

/// <param name="Description">Whose it is, for those who keep the list.</param>
public sealed record AllowedDevice(string Id, string Description = "");

/// <param name="AllowedAddresses">Network addresses, in upper case.</param>
public sealed record DeviceLists(
    AllowedDevice?[]? DeviceIds = null, AllowedDevice?[]? AllowedAddresses = null, string[]? LowEndDevices = null)
{
    internal bool NamesThisDevice =>
        Names(DeviceIds, DeviceIdPlugin.GetDeviceId) ||
        Names(AllowedAddresses, DeviceProperties.MacAddress.ToUpperInvariant);

    static bool Names(AllowedDevice?[]? devices, Func<string> id) =>
        devices?.Any(device => device?.Id is { Length: > 0 } listed && listed == id()) == true;
}
