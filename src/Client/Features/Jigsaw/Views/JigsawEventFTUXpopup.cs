using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Shows a new player where the collected pieces are: first the events' button, and then the jigsaw's card. Who would
/// rather play on presses anything else, or the Escape key.
/// </summary>
public sealed class JigsawEventFTUXpopup : Popup
{
    SpeechBubble bubble = null!;
    bool hasOverlay;

    /// <summary>The number of the tip, 1 or 2.</summary>
    public int FtuxStep { get; set; }

    static GameMaskOverlay? Overlay => GameMaskOverlay.Instance;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        bubble = new SceneObject("Bubble", ui.Window) { Size = new(720, 0) }.Add(new SpeechBubble());
    }

    public override void Close()
    {
        Lower();
        base.Close();
    }

    protected override void OnEnable() => Stage.Input.Back.Add(Leave);

    protected override void OnStart()
    {
        GenericEventsManager.Instance?.EventsDialogTrack(FtuxStep == 1 ? "Events Icon FTUX" : "Events Slider FTUX");
        if (FtuxStep == 1 && GenericEventsManager.Instance?.EventButton is { Face.IsActive: true } button)
        {
            button.Interactable = true;
            var text = Texts.Say("jigsaw_tip_button", "You have found jigsaw pieces! Tap here to see where they go.");
            Run(Point(button.Face, button.Face, text));
        }
        else if (FtuxStep == 2 && Stage.Scenes.FindAll<JigsawEventCard>().FirstOrDefault() is { IsWorking: true } card)
            Run(Point(card.Object, card.ViewButton, Texts.Say("jigsaw_tip_card", "Open the jigsaw to put them in!")));
        else
            Close();
    }

    /// <summary>Removes the overlay, however the popup closes, so that everything can be tapped again.</summary>
    protected override void OnDisable()
    {
        Stage.Input.Back.Remove(Leave);
        Lower();
    }

    bool Leave()
    {
        if (!hasOverlay)
            return false;

        Close();
        return true;
    }

    IEnumerator Point(SceneObject lit, SceneObject target, string text)
    {
        const float below = 200, edge = 40;
        var place = bubble.Object;
        bubble.Text = text;
        place.Height = bubble.NeededHeight;
        place.KeepBeside(target, at =>
        {
            var reach = (Stage.Screen.View.X - place.Width) / 2 - edge;
            place.Position = new(Math.Clamp(at.X, -reach, reach), at.Y - below - (target.Height + place.Height) / 2);
            bubble.Target = new(Math.Clamp(at.X - place.X, -280, 280), place.Height / 2 + 30);
        });
        place.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
        if (Overlay is not { } overlay)
            yield break;

        hasOverlay = true;
        overlay.SetOptions(fadeInDuration: 0.15f, fadeOutDuration: 0);
        var wheel = FtuxStep == 1 ? Pan.Instance?.Object : null; // who would rather spell on can do so at once
        overlay.ShowOnly(this, lit, place, wheel);
        for (var frame = 0; frame < 3; frame++)
            yield return Wait.EndOfFrame;

        if (hasOverlay)
            PointingHand.Add(overlay.ObjectContainer, target, fromBelow: true);
        yield return Wait.RealSeconds(1); // the player may be in the middle of a word
        var pointer = Stage.Input.Pointer;
        var presses = pointer.Presses;
        yield return Wait.Until(() =>
            target.IsDestroyed || MainController.Instance?.IsGameComplete == true ||
            pointer.Presses > presses && pointer.Over != target && pointer.Over?.IsBelow(target) != true);
        Close();
    }

    void Lower()
    {
        if (!hasOverlay)
            return;

        hasOverlay = bubble.Object.IsOn = false;
        Overlay?.CloseOverlay(forceImmediate: true);
        Overlay?.ResetOptions();
    }
}
