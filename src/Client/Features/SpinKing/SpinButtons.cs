using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>The event's button in the window after a level. It shows the spins in the bank.</summary>
public sealed class TZEventButtonV2_RiroRuzo : TZEventButtonV2
{
    const float Beat = 0.3f;

    RiroRuzoEventButtonTag tag = null!;

    RiroRuzoEventHandler Spins => (RiroRuzoEventHandler)EventHandler!;

    public override void Initialize(TZEventHandler handler)
    {
        base.Initialize(handler);
        tag = new(Object);
    }

    public override void Refresh(IDictionary? data)
    {
        base.Refresh(data);
        tag.ShowMaxTag(Spins.IsBankedSpinsMax);
        tag.ShowNoNewSpinsRing(Spins.IsSpinsMax);
    }

    /// <summary>Lets the spin of the level fly from its pill to the bank, which already counts it.</summary>
    public IEnumerator PlayPointCollectionSequence(TZEventButtonV2 progress, SceneObject window)
    {
        Label.Text = $"{Spins.BankedSpins - 1}";
        NotifBadgeIcon.IsOn = false;
        tag.ShowMaxTag(false);
        yield return Wait.Seconds(Beat);

        progress.Label.Text = "0";
        var piece = new SceneObject("Spin", window) { Size = progress.Icon.Size };
        piece.Add(new Artwork { Name = RiroRuzoEventHandler.Picture });
        piece.Position = piece.PositionOn(progress.Icon);
        piece.Grow(Icon.Width / piece.Width, Beat);
        yield return piece.Fly(Icon, Beat, Ease.OutSine, Ease.OutCubic).Then(piece.Destroy);

        TZAudioController.Play("Plop");
        Cheer();
        tag.ShowObtainedRing();
        Refresh(null);
        progress.CanvasGroup.ReceivesTouches = false;
        yield return progress.Object.Fade(0, Beat);
    }
}

/// <summary>The pill that shows what the current level has brought: one spin, or none.</summary>
public sealed class TZEventButtonProgressRiroRuzo : TZEventButtonProgress
{
    int PointsCollectedForCurrentLevel =>
        EventHandler is RiroRuzoEventHandler spins && (spins.ProgressData.ObtainedSpinPiece || spins.HasJustBanked)
            ? 1
            : 0;

    public override void Refresh(IDictionary? data) => Label.Text = $"{PointsCollectedForCurrentLevel}";

    public override void ShowIntroAnimation()
    {
        if (PointsCollectedForCurrentLevel > 0)
            base.ShowIntroAnimation();
    }
}

/// <summary>The rings around the bank's button, and the tag that says that it is full.</summary>
public sealed class RiroRuzoEventButtonTag(SceneObject pill)
{
    readonly SceneObject noNewSpinsRing = Ring(pill, Tone.Quiet), obtainedRing = Ring(pill, Tone.Price);
    readonly TagSign maxTag = pill.Tag(Texts.Say("max_upper", "MAX"), x: 40);

    public void ShowObtainedRing() => obtainedRing.Sequence()
        .Append(obtainedRing.Fade(1, 0.3f, from: 0))
        .Wait(2)
        .Append(obtainedRing.Fade(0, 0.3f));

    public void ShowNoNewSpinsRing(bool show) => noNewSpinsRing.Get<Group>()!.Alpha = show ? 1 : 0;

    public void ShowMaxTag(bool show)
    {
        maxTag.Object.IsOn = show;
        maxTag.Object.Y = 14; // high enough to leave the count free
    }

    static SceneObject Ring(SceneObject pill, Tone tone)
    {
        var ring = new SceneObject("Ring", pill) { SiblingIndex = 0 }.Fill();
        ring.Add(new Painting(Paint, margin: 24, state: ("spins' ring", tone)));
        ring.Add(new Group { Alpha = 0 });
        return ring;

        void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var outline = Shapes.Pill(box);
            canvas.Stroke(outline, look.Skin.Enamel(tone).Light, 10, blur: 12);
            canvas.Stroke(outline, look.Skin.Enamel(tone).Deep, 5);
        }
    }
}

public sealed class EventListItemContentRiroRuzo : EventListItemContentProgressbar
{
    Label collectedSpinAmount = null!;
    TagSign maxTag = null!;

    public override void Build(Flow row)
    {
        row.Heading(out collectedSpinAmount);
        base.Build(row);
        maxTag = row.Place.Children[^1].Tag(Texts.Say("max_upper", "MAX"), x: 190);
    }

    public void SetupCollectedSpins(string amount, bool isMax)
    {
        collectedSpinAmount.Text = amount;
        maxTag.Object.IsOn = isMax;
    }
}
