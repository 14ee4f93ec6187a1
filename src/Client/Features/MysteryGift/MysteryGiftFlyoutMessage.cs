using System.Collections;

namespace Glyphora.Client.Features.MysteryGift;

/// <summary>A notice during a level that says when the gift will come.</summary>
public sealed class MysteryGiftFlyoutMessage : Popup
{
    /// <summary>How far above its place the notice is while it can't be seen.</summary>
    const float Hidden = 470;

    SceneObject messageGroup = null!;
    Label messageText = null!;

    /// <returns>False if such a notice is already shown.</returns>
    public static bool ShowMessage(string message)
    {
        if (TZFlyoutManager.Instance is not { } flyouts || flyouts.IsWindowInQueue<MysteryGiftFlyoutMessage>() != null)
            return false;

        flyouts.ShowUGUIMonolith<MysteryGiftFlyoutMessage>().Say(message);
        return true;
    }

    public override void Build(Ui ui)
    {
        ui.Flyout(out messageGroup, notice => notice.Row(row => row
            .Art(out _, MysteryGiftFeature.Picture, height: 140)
            .Column(width: 600, content: words => words.Text(out messageText))));
        messageGroup.Y += Hidden;
    }

    public void Say(string message) => messageText.Text = message;

    protected override void OnStart() => Run(Display());

    IEnumerator Display()
    {
        yield return Wait.Seconds(0.5);
        yield return messageGroup.Rise(-Hidden, 0.25f, Ease.OutQuad);
        yield return Wait.Seconds(2.5);
        yield return messageGroup.Rise(Hidden, 0.25f, Ease.OutQuad);
        Close();
    }
}
