using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The pill of an event in its slot, with the event's picture over the left end. A tap opens the event.
/// </summary>
public class TZEventButtonV2 : Component
{
    protected const float Away = -500;

    public TZEventHandler? EventHandler { get; private set; }

    public string? EventType => EventHandler?.EventType;

    public int SlotIndex { get; private set; } = -1;

    public LayoutType Layout { get; private set; } = LayoutType.None;

    public DisplayContext Context { get; private set; }

    public Group CanvasGroup { get; } = new();

    public SceneObject Icon { get; private set; } = null!;

    public Label Label { get; private set; } = null!;

    /// <summary>The badge, which is on while a reward waits.</summary>
    public SceneObject NotifBadgeIcon { get; private set; } = null!;

    /// <summary>Called when the pill is built. A subclass can add parts that only its event's pill has.</summary>
    public virtual void Initialize(TZEventHandler handler)
    {
        EventHandler = handler;
        Icon.Get<Artwork>()!.Name = handler.GetEventIcon() ?? "";
    }

    public virtual void Refresh(IDictionary? data)
    {
        if (EventHandler == null)
            return;

        Label.Text = EventHandler.GetMainMenuButtonText();
        NotifBadgeIcon.IsOn = EventHandler.IsRewardReadyToCollect();
    }

    public virtual void OnButtonClick(bool connected)
    {
        if (EventHandler == null || EventHandler.EventCompleted() || EventHandler.IsEventHidden())
        {
            OnEventEnded();
            return;
        }

        AmplitudePluginHelper.LastFeatureAccessPoint =
            SlotIndex == 0 ? FeatureAccessPoints.events_one_lc_button : FeatureAccessPoints.events_two_lc_button;
        if (Context == DisplayContext.LevelComplete)
            EventHandler.OnLevelCompleteButtonPressed(connected);
        else if (Context == DisplayContext.Game)
            EventHandler.OnGameButtonPressed(connected);
        else
            EventHandler.OnMainMenuButtonPressed(connected);
    }

    public virtual void OnEventEnded() => SlideAway().Then(Object.Destroy);

    public virtual void ShowIntroAnimation()
    {
        Object.MoveX(0, 1, Ease.OutBack, from: Away);
        Object.Fade(1, 1, from: 0);
    }

    /// <summary>
    /// Makes a pill visible. After a level, pills stay invisible until their event's show, or until all shows are over.
    /// </summary>
    public void Appear(bool skip, float delay = 0)
    {
        if (skip)
            CanvasGroup.Alpha = 1;
        else if (CanvasGroup.Alpha < 1)
            Object.Fade(1, 0.3f).After(delay);
    }

    /// <summary>Celebrates that the event has made progress: its picture hops in a spray of sparks.</summary>
    public void Cheer()
    {
        Icon.StopTweens(finish: true);
        Icon.Jump(Icon.Position, height: 50, seconds: 0.3f, jumps: 2);
        Sparks.Burst(Icon);
    }

    internal void Furnish(int slot, LayoutType layout, DisplayContext context)
    {
        SlotIndex = slot;
        Layout = layout;
        Context = context;
        var height = Object.Height;
        var isGlass = context == DisplayContext.Game;
        Object.Add(CanvasGroup);
        Object.Add(new Painting(isGlass ? PaintGlass : Balance.Gain, margin: 24, state: ("event pill", isGlass))
        {
            IsTouchable = true,
        });
        Object.Add(new Button());
        Object.Add<TZButtonSound>();
        Object.Add(new UGUINetworkedButton { OnConnectionClick = OnButtonClick });

        var style = isGlass ? Theme.Skin.OnDark(38) with { Weight = Weight.Body } : Theme.Skin.Heading;
        Label = new SceneObject("Label", Object).Fill(height * 1.08f, 0, 20, 0)
            .Add(new Label("", style) { Wraps = false, SmallestFit = 0.45f });
        Icon = new("Icon", Object) { Anchor = new(0, 0.5f), X = height * 0.44f, Y = 2, Size = new(height * 1.15f) };
        Icon.Add(new Artwork());
        NotifBadgeIcon = new("Badge", Object, active: false) { Anchor = new(1), Position = new(-12), Size = new(48) };
        NotifBadgeIcon.Add(new Painting((canvas, look, box) => Badge.Count(canvas, look, box.Centre, "!"), 16, "!"));
    }

    protected Tween SlideAway()
    {
        CanvasGroup.ReceivesTouches = false;
        Object.Fade(0, 0.4f).After(0.4f); // invisible before it reaches its neighbours
        return Object.MoveX(Away, 1, Ease.InBack);
    }

    static void PaintGlass(SKCanvas canvas, Look look, SKRect box) => Balance.Pill(canvas, look, box, canAdd: false);
}

/// <summary>A pill that shows how far an event is. After a level it shows what the level has brought.</summary>
public class TZEventButtonProgress : TZEventButtonV2
{
    public override void Refresh(IDictionary? data)
    {
        if (EventHandler == null)
            return;

        Label.Text = EventHandler.GetGameButtonText();
        NotifBadgeIcon.IsOn = Context == DisplayContext.Game && EventHandler.IsRewardReadyToCollect();
    }

    public override void ShowIntroAnimation() => Object.Fade(1, 1, from: 0);
}
