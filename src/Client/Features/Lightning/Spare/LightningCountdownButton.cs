using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning.Spare;

/// <summary>
/// An older form of the event's clock: a round button with the remaining time below it. A click opens the list of
/// events.
/// </summary>
public sealed class LightningCountdownButton : Component
{
    const int DefaultFontSize = 40;

    readonly Label countdown = new() { Wraps = false };

    /// <param name="size">The size of the letters; 0 for the usual one.</param>
    public void SetupCountdownText(string text, int size = 0)
    {
        countdown.Text = text;
        countdown.Style = TextStyles.Prize(size == 0 ? DefaultFontSize : size);
    }

    protected override void OnCreate()
    {
        Object.Add(new RoundButton { Picture = Storm.Bolt }).Clicked += TZEventsListPopup.Show;
        new SceneObject("Countdown", Object) { Anchor = new(0.5f, 0), Size = new(Object.Width, 60) }.Add(countdown);
    }
}
