using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning;

/// <summary>The clock before there were pills: a round button with the time below. It leads to the list.</summary>
public sealed class LightningCountdownButton : Component
{
    const int DefaultFontSize = 40;

    readonly Label countdown = new() { Wraps = false };

    /// <param name="size">0 for the usual one.</param>
    public void SetupCountdownText(string text, int size = 0) =>
        (countdown.Text, countdown.Style) = (text, TextStyles.Prize(size == 0 ? DefaultFontSize : size));

    protected override void OnCreate()
    {
        Object.Add(new RoundButton { Picture = Storm.Bolt }).Clicked += TZEventsListPopup.Show;
        new SceneObject("Countdown", Object) { Anchor = new(0.5f, 0), Size = new(Object.Width, 60) }.Add(countdown);
    }
}
