namespace Glyphora.Client;

/// <summary>Whether the game runs on one of the maker's test devices.</summary>
public sealed class CompanyDevices
{
    public static CompanyDevices Instance => Stage.One<CompanyDevices>();

    public bool CompanyDevice { get; set; }
}
