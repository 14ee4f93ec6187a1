namespace Glyphora.Client.Spare;

/// <summary>Hides its object on all other devices, because only testers may see it.</summary>
public sealed class DisableOnNonCompanyDevice : Component
{
    protected override void OnCreate()
    {
        if (!CompanyDevices.Instance.CompanyDevice)
            Object.IsOn = false;
    }
}
