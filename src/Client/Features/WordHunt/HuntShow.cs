using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>Shows the hunt in a level and after it. Everything is counted before it is shown.</summary>
static class HuntShow
{
    const float Stagger = 0.15f, FlightSeconds = 0.6f;

    static SceneObject? Sky => MonoUtils.Instance?.TextFlyTransform;

    /// <summary>
    /// Marks a wanted word that is still hidden. Its cells already have the colour that a hint will show.
    /// </summary>
    public static void DecorateSelectedTiles(LineWord line, SKColor tint)
    {
        ColorAllVisibleTiles(line, tint);
        foreach (var cell in line.Cells)
        {
            Stain(cell, tint);
            cell.ShowDynamicImage(WordHuntEvent.Picture);
        }
    }

    /// <summary>Draws the edge of an empty cell in the hunt's colour. The cell's tile will cover it.</summary>
    public static void Stain(Cell cell, SKColor tint) => new SceneObject("Stain", cell.Object) { SiblingIndex = 0 }
        .Fill().Add(new Painting((canvas, look, box) =>
        {
            using var seat = Shapes.Rounded(
                SKRect.Inflate(box, -box.Width * 0.06f, -box.Width * 0.11f), box.Width * look.Skin.Corners.Tile);
            canvas.Stroke(seat, tint.Opacity(0.55f), box.Width * 0.05f, blur: box.Width * 0.08f);
            canvas.Stroke(seat, tint, box.Width * 0.035f);
        }, state: ("hunted seat", tint)));

    public static void ColorAllVisibleTiles(LineWord line, SKColor tint)
    {
        foreach (var cell in line.Cells)
        {
            cell.HideDynamicImage();
            cell.SetNewBackgroundAndColor(tint);
        }
    }

    /// <summary>Tells that a wanted word is found, unless the pill is about to explain itself.</summary>
    public static void Announce(WordHuntEvent hunt)
    {
        if (PillOf(hunt)?.IsNew != true)
            Bus.Post(hunt, EventNotifications.ShowWordHuntTooltip);
    }

    public static void HighlightWordFound(WordHuntEvent hunt, LineWord line)
    {
        ColorAllVisibleTiles(line, hunt.Hunt.Tint);
        if (Sky is not { } sky)
            return;

        var size = line.Cells[0].Object.Height;
        DoProgressGameplayAnimation(hunt, [.. line.Cells.Select(cell =>
            CreateIconObject(cell.Object.AtWorld(new(size * 0.35f)), size * 0.55f, sky))]);
    }

    public static void HighlightEventExtraWordFound(WordHuntEvent hunt)
    {
        if (Sky is not { } sky || TextPreview.Instance is not { } preview)
            return;

        var icon = CreateIconObject(preview.Object.ToWorld.Translation, size: 120, sky);
        icon.Fade(1, 0.1f, from: 0);
        icon.Rise(120, 0.2f, Ease.Linear).Then(() => DoProgressGameplayAnimation(hunt, [icon]));
    }

    /// <summary>Shows the event's button after a level that had no wanted word.</summary>
    public static IEnumerator ShowButton(TZEventButtonV2? button)
    {
        button?.Object.Fade(1, 1);
        yield return Wait.Seconds(1.5);
    }

    /// <summary>
    /// Shows the catch of a level. For each word, a magnifying glass flies from the level's pill to the event's button.
    /// </summary>
    public static IEnumerator Collect(WordHuntEvent hunt, TZEventButtonV2 button, TZEventButtonV2 progress)
    {
        var shown = hunt.PointsCollected - hunt.LastCatch.Found;
        button.Label.Text = $"{shown}/{hunt.PointsRequired}";
        yield return Wait.Seconds(0.3);

        while (shown < hunt.PointsCollected)
        {
            var icon = CreateIconObject(progress.Icon.ToWorld.Translation, progress.Icon.Width, button.Object);
            yield return icon.Grow(1.15f, 0.15f, Ease.OutBack);
            yield return Wait.Seconds(0.05);
            icon.Grow(1, 0.3f);
            yield return icon.Fly(button.Icon, 0.3f, Ease.OutSine, Ease.InCirc).Then(icon.Destroy);

            TZAudioController.Play("Dig");
            Sparks.Burst(button.Icon);
            button.Label.Text = $"{++shown}/{hunt.PointsRequired}";
            yield return button.Object.Punch(0.25f, 0.35f);
        }

        button.Refresh(null);
        progress.CanvasGroup.ReceivesTouches = false;
        progress.Object.Fade(0, 0.3f);
    }

    static TZEventButtonProgressWordHunt? PillOf(WordHuntEvent hunt) =>
        EventButtonPanel.InLevel?.GetEventButton(hunt.EventType) as TZEventButtonProgressWordHunt;

    /// <summary>Lets all glasses fly to the first one, which then flies to the event's button.</summary>
    static void DoProgressGameplayAnimation(WordHuntEvent hunt, SceneObject[] icons)
    {
        var first = icons[0];
        foreach (var (i, icon) in icons.Index().Skip(1))
        {
            icon.Fly(first, FlightSeconds, Ease.Linear).After(i * Stagger).Then(() =>
            {
                TZAudioController.Play("Dig");
                first.Grow(1 + i * 0.12f, Stagger, Ease.OutBack);
                icon.Destroy();
            });
        }

        first.Sequence().Wait(icons.Length * Stagger + FlightSeconds).Call(() =>
        {
            var target = hunt.FlightTarget ?? first;
            first.Grow(target.Width / first.Width, FlightSeconds);
            first.Fly(target, FlightSeconds, Ease.OutSine, Ease.InCirc).Then(Arrive);
        });

        void Arrive()
        {
            first.Destroy();
            if (MainController.Instance?.IsGameComplete != false)
                return; // the window after the level has its own show

            TZAudioController.Play("Dig");
            TZAudioController.Play(GeneralClip.LevelComplete);
            hunt.CountCatch();
            if (PillOf(hunt) is { } pill)
            {
                pill.Cheer();
                pill.ShowToolTip();
            }
        }
    }

    /// <param name="at">A point of the canvas.</param>
    static SceneObject CreateIconObject(Vector2 at, float size, SceneObject parent)
    {
        var icon = new SceneObject("WordHuntIcon", parent) { Size = new(size), LocalPosition = parent.FromWorld(at) };
        icon.Add(new Artwork { Name = WordHuntEvent.Picture });
        return icon;
    }
}

/// <summary>The pill that shows how many wanted words of the level are found, and how many there are.</summary>
public sealed class TZEventButtonProgressWordHunt : TZEventButtonProgress
{
    /// <summary>Whether the pill still has to explain itself.</summary>
    public bool IsNew => SlotIndex >= 0 && EventHandler is WordHuntEvent { Progress.EvtBtnFtuxShown: false };

    public override void Refresh(IDictionary? data)
    {
        if (Context == EventButtonPanel.DisplayContext.LevelComplete && EventHandler is WordHuntEvent hunt)
            Label.Text = $"{hunt.LastCatch.Found}/{hunt.LastCatch.Total}";
        else
            base.Refresh(data);
    }

    /// <summary>Explains the pill, once in a run and unless something lies over it just now.</summary>
    public void ShowToolTip()
    {
        if (!IsNew || !Sight.Reaches(Object) || EventHandler is not WordHuntEvent hunt)
            return;

        hunt.Progress.EvtBtnFtuxShown = true;
        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(
            Object, "A Word Hunt word! Finish the level to keep it.", topToolTip: false, displayDuration: 2);
    }
}
