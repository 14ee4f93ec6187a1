using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// The event's button. At first it shows the event's name; from the first ball on, it shows the number of balls.
/// </summary>
public sealed class TZEventButtonV2_WordBingo : TZEventButtonV2
{
    SceneObject textBackground = null!;

    public override void Initialize(TZEventHandler handler)
    {
        base.Initialize(handler);
        textBackground = new SceneObject("Plate", Object) { SiblingIndex = 0, Size = new(130, Object.Height * 0.7f) };
        textBackground.Position = textBackground.PositionOn(Label.Object);
        textBackground.Add(new Painting(PaintPlate, margin: 4, state: "bingo plate"));
    }

    public override void Refresh(IDictionary? data)
    {
        base.Refresh(data);
        textBackground.IsOn = EventHandler?.LastProgressTimestamp() is not (0 or null);
    }

    static void PaintPlate(SKCanvas canvas, Look look, SKRect box)
    {
        using var plate = Shapes.Pill(box);
        Surfaces.Inset(canvas, look, plate);
    }
}

/// <summary>The event's row in the list of events, with the prize for a line.</summary>
public sealed class EventListItemContentBingo : EventListItemContent
{
    Label currentPrize = null!;

    public override void Build(Flow row) =>
        row.Note(out _, "bingo_prize", "Prize for a line").Art(out _, "coin", 56).Heading(out currentPrize).Spread();

    public override void Setup(TZEventHandler handler) => currentPrize.Text =
        ((BingoEventHandler)handler).Econ.BasePrize.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);
}
