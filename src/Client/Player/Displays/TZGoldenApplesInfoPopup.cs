namespace Glyphora.Client;

/// <summary>Explains what golden apples are and where they come from.</summary>
public sealed class TZGoldenApplesInfoPopup : Popup
{
    /// <summary>Opens above the window after a level, too, since the balance is seen there.</summary>
    public static void Show()
    {
        IWindowManager? area = TZWindowManager.Instance;
        if (area?.HasQueuedWindows() == true)
            area = TZFlyoutManager.Instance;
        area?.ShowUGUIMonolith<TZGoldenApplesInfoPopup>()
            .WhenSeen(() => GoldenApplesManager.GoldenAppleFtuxShown = true);
    }

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "golden_apples_upper", "GOLDEN APPLES")
        .Streak()
        .Text(out _, "golden_apples_info",
            "Find words in a row to earn golden apples. The longer the streak, the more you get!")
        .Dismiss("ok_upper", "OK", Close));
}
