/*
 * Starts the capture of errors, adds a manager and registers facts by name. Each fact is a
 * function that reads the panel, the HUD, the notice or an option when it is called.
 */
namespace Glyphora.Debug;

/// <summary>The tester's panel. Only games on the maker's own devices make it.</summary>
public sealed class DebugFeature : Feature
{
    public override bool IsInProduct => CompanyDevices.Instance.CompanyDevice;

    protected override void Register()
    {
        ClientErrors.Capture();
        AddManager<SRDebugger_Instantiator>();
        Facts.Tell("page", () => DebugPanel.Instance?.Page?.PageName);
        Facts.Tell("hud", () => VLMHUDWindow.Instance?.Text);
        Facts.Tell("notice", () => DebugMessageDisplay.InstanceExists ? DebugMessageDisplay.Instance.Text : null);
        // The name needs exactly one colon: "KLVPets:Food" looks for Food on the page KLVPets,
        // while "Food" alone throws.
        Facts.Tell("option", ReadOption);
    }

    /// <param name="name">Such as "KLVPets:Food".</param>
    static string ReadOption(string name) =>
        name.Split(':') is [var page, var member] && OptionPages.FindOption(page, member) is { } option
            ? option.Text
            : throw new ArgumentException($"There is no option {name}.");
}
