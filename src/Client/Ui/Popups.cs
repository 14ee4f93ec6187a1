using Glyphora.Client.Levels;

namespace Glyphora.Client.Ui;

/// <summary>
/// Every popup of the game, named once. Its folder is that of the area that shows it; what several areas show belongs
/// to <see cref="Windows"/>, where all of them look.
/// </summary>
public static class Popups
{
    public const string Windows = "Windows", Flyouts = "Flyouts";

    public static void Register(Templates templates)
    {
        templates.Add(Windows,
            Popup.Template<TZDifficultySettingPopup>(),
            Popup.Template<TZChallengeLevelFlyout>(),
            Popup.Template<TZGoldenApplesInfoPopup>());
    }
}
