/*
 * Tells the player that a level is played against the clock, with a window to dismiss before play
 * or a short notice that closes by itself. LightningLevelsUIController opens both. For the window,
 * Build makes the card, ShowFTUX hands over the clock's object, and OnStart then dims the screen
 * around what Lit returns. The derived window moves the card over the wheel and adds a tip that
 * points at the clock.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Lightning;

/// <summary>Announces a lightning level, over a dimmed screen. The clock waits until it is closed.</summary>
public abstract class LightningAnnouncement : Popup
{
    Action? onClose;

    protected SceneObject Window { get; private set; } = null!;

    /// <summary>The object that shows the clock.</summary>
    protected SceneObject? Target { get; private set; }

    protected abstract float Darkness { get; }

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        ui.Card(card =>
        {
            Window = card.Place;
            card.Title(out _, "lightning_level_upper", "LIGHTNING LEVEL!")
                .Row(row => row
                    .Tool(out _, "Lightning", Storm.Bolt, OnClick_LightningButton)
                    .Column(words => words.Text(out _, "lightning_ftux", "Find every word before the time runs out!"),
                        width: 540))
                .Dismiss("lightning_go_upper", "LET'S GO!", Close);
        }, width: 860);
    }

    /// <summary>
    /// Must run before OnStart, which reads Target. With a null button the window still opens, but
    /// no clock is lit and the tip stays hidden.
    /// </summary>
    public void ShowFTUX(SceneObject? eventButton, Action? onClose)
    {
        Target = eventButton;
        this.onClose = onClose;
    }

    protected override void OnStart()
    {
        LightningLevelsUIController.PlayLightningSFX();
        Window.FindAll<RoundButton>().First().Object.Add(
            new LightningWordEffects(bolt => bolt.ShakeRotation(0.7f, strength: 16)));
        if (GameMaskOverlay.Instance is not { } overlay)
            return;

        overlay.SetOptions(SKColors.Black.Opacity(Darkness), fadeInDuration: 0.25f);
        // The window itself is in the list too, or it would be dimmed with the rest.
        overlay.ShowOnly(this, [.. Lit(), Object]);
    }

    protected virtual IEnumerable<SceneObject?> Lit() => [Target];

    protected override void OnDisable() => onClose?.Invoke();

    void OnClick_LightningButton()
    {
        Close();
        // With forceOpen false, nothing opens once the reward is ready to collect.
        LightningLevelsEventHandler.Instance?.ShowLightningPopup(firstTime: false, forceOpen: false);
    }
}

/// <summary>
/// The announcement that is in use. It lights up the board and the clock, and covers the wheel, so that nobody can
/// study the letters before the clock runs.
/// </summary>
public sealed class TZLightningLevelsFTUXFlyoutV2 : LightningAnnouncement
{
    FtuxTooltip tooltip = null!;

    protected override float Darkness => 0.425f;

    public override void Build(Ui ui)
    {
        // Must come first, because it sets Window, which the next line moves.
        base.Build(ui);
        Window.Add(new Shaped(shape => Window.Y = LevelPlace.WheelY(shape) + shape.Pick(0, 30, 30) - shape.Height / 2));
        tooltip = new SceneObject("Tooltip", ui.Window, active: false) { Width = 376 }
            .Add(new FtuxTooltip { PaddingForSpeechBubble = 16 });
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (Target is not { } clock)
            return;

        tooltip.Object.IsOn = true;
        tooltip.SetText(Texts.Say("lightning_beat_clock", "Beat the clock!"));
        // A clock 100 wide counts as on the right only when at.X is above 50. The tip then goes to
        // its left, towards the middle.
        tooltip.Object.KeepBeside(clock, at => PointAt(clock, isOnTheRight: at.X > clock.Width / 2));
    }

    protected override IEnumerable<SceneObject?> Lit() => [WordRegion.Instance?.Object, Target];

    /// <summary>Places the tip below the clock or, where it would cover the board, beside it.</summary>
    void PointAt(SceneObject clock, bool isOnTheRight)
    {
        const float tail = 40;
        var tip = tooltip.Object;
        // Distance between the two centres: half of both sizes plus the tail. A clock 100 wide and
        // the tip of 376 give 476 / 2 + 40 = 278 across.
        var distance = (clock.Size + tip.Size) / 2 + new Vector2(tail);
        // Without a LevelScreen the comparison with null is false, so the tip goes below.
        tooltip.Reposition(clock.WorldPosition, LevelScreen.Instance?.RoomAboveBoard < tip.Height
            ? new(isOnTheRight ? -distance.X : distance.X, 0)
            : new(0, -distance.Y));
    }
}

/// <summary>A notice that appears for a moment when lightning strikes a level.</summary>
public sealed class TZLightningProgressPopup : Popup
{
    const float DEFAULT_POPUP_DURATION_IN_SECONDS = 2.5f, Fall = 300;

    SceneObject windowGroup = null!;
    Artwork lightningIcon = null!;

    public override void Build(Ui ui) => ui.Flyout(out windowGroup, notice => notice.Row(row => row
        .Art(out lightningIcon, Storm.Bolt, 110)
        .Heading(out _, "lightning_strike_upper", "LIGHTNING STRIKES!")));

    public void Setup(LightningEvents kind) =>
        lightningIcon.Name = kind == LightningEvents.LightningWords ? Storm.Words : Storm.Bolt;

    /// <summary>
    /// Lets the controller end the notice early, when the effects stop or another notice replaces
    /// it.
    /// </summary>
    public void ClosePopup() => Close();

    protected override void OnStart() => Run(Show());

    IEnumerator Show()
    {
        // Drops in from 300 above its place. The move isn't awaited, so its 0.125 seconds are part
        // of the 2.5.
        windowGroup.MoveY(windowGroup.Y, 0.125f, Ease.Linear, from: windowGroup.Y + Fall);
        yield return Wait.Seconds(DEFAULT_POPUP_DURATION_IN_SECONDS);
        ClosePopup();
    }
}
