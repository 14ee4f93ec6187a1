using System.Collections;
using System.Numerics;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The events on the window after a level: their buttons and, beside the apple, what each event has gained.
/// </summary>
public sealed class AfterLevelEvents
{
    public const float Height = 92;

    static readonly Vector2 ButtonSize = new(370, 84), GainSize = new(190, 72);

    readonly SceneObject row;

    /// <param name="row">The row for the buttons. It is switched off while there are none.</param>
    /// <param name="gainsY">The height at which the gains stand, from the apple's middle.</param>
    public AfterLevelEvents(SceneObject row, SceneObject apple, float gainsY)
    {
        this.row = row;
        row.IsOn = false;
        var buttons = new Flow(new SceneObject("Buttons", row).Fill(), isColumn: false);
        EventButtonPanel = Panel(LayoutType.EventButton, _ => buttons.Put("Slot", ButtonSize.X, ButtonSize.Y));
        EventProgressPanel = Panel(LayoutType.EventProgress,
            slot => new("Gain", apple) { Position = new(slot == 0 ? -270 : 270, gainsY), Size = GainSize });

        EventButtonPanel Panel(LayoutType layout, Func<int, SceneObject> slot) =>
            new SceneObject($"{layout}", apple).Add(new EventButtonPanel(layout, DisplayContext.LevelComplete)
            {
                Slots = [slot(0), slot(1)], DontAnimateIntro = true,
            });
    }

    public EventButtonPanel EventButtonPanel { get; }

    public EventButtonPanel EventProgressPanel { get; }

    /// <summary>The shows after a level, one for each slot. They run one after the other.</summary>
    internal static IEnumerable<ILevelCompleteEvent> Shows => [new SlotShow(0), new SlotShow(1)];

    /// <summary>Gives the buttons their room. They stay invisible until the shows of their events.</summary>
    public void Setup()
    {
        EventButtonPanel.ForceDisplayUpdate();
        foreach (var button in EventButtonPanel.ButtonList.OfType<TZEventButtonV2>())
        {
            button.CanvasGroup.Alpha = 0;
            button.CanvasGroup.ReceivesTouches = false;
            row.IsOn = true;
        }
    }

    sealed class SlotShow(int slot) : ILevelCompleteEvent
    {
        public IEnumerator? DoLevelCompleteEventProgressAnimation(
            TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip)
        {
            var (handler, button, progress) = Find(popup);
            return handler?.DoLevelCompleteEventProgressAnimation(button, progress, popup, addOnPopupClose, skip);
        }

        public IEnumerator? DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip)
        {
            var (handler, button, progress) = Find(popup);
            button?.CanvasGroup.ReceivesTouches = true;
            return handler?.DoLevelCompleteEventWrapUpAnimation(button, progress, popup, skip);
        }

        (TZEventHandler?, TZEventButtonV2?, TZEventButtonV2?) Find(TZLevelClearPopup popup)
        {
            var events = popup.LiveEvents;
            var button = events.EventButtonPanel.GetEventButton(slot);
            var progress = events.EventProgressPanel.GetEventButton(slot);
            return ((button ?? progress)?.EventHandler, button, progress);
        }
    }
}
