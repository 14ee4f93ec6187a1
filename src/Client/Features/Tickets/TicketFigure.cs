/*
 * Draws the ticket at the top of the popup from separate objects for body, stub and glint, so that
 * the stub can move by itself. Show puts everything back in place and repaints if the kind has
 * changed, and Tear plays the animation that Show undoes the next time. The glint runs on its own
 * clock while it is enabled.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Tickets;

/// <summary>Shows a tilted ticket with a stub that can be torn off. A glint crosses it now and then.</summary>
sealed class TicketFigure
{
    const float Margin = 44;

    readonly SceneObject body, glint;
    /// <summary>
    /// The ticket painted last. Show compares with it to avoid needless painting.
    /// </summary>
    Ticket? foil;

    public TicketFigure(SceneObject place)
    {
        var size = new Vector2(Ticket.Width, Ticket.Height);
        Object = new("Ticket", place) { Size = size, Rotation = Ticket.Tilt };

        // The stub turns around the lower end of its seam, like paper that is torn from above.
        Stub = new("Stub", Object) { Size = size, Pivot = new(0.5f + Ticket.Seam / Ticket.Width, 0) };
        // Halfway between seam and right edge, measured from the ticket's middle: with a width of
        // 600 and a seam at 150, that is 225.
        Spring = new("Spring", Stub) { X = (Ticket.Seam + Ticket.Width / 2) / 2 };
        body = new("Body", Object) { Size = size };
        glint = new("Glint", Object) { Size = size };
        glint.Add(new Glint());
    }

    public SceneObject Object { get; }

    /// <summary>The middle of the stub, where the reward comes from.</summary>
    public SceneObject Spring { get; }

    SceneObject Stub { get; }

    public void Show(Ticket ticket, bool hasStub)
    {
        // Tweens stop first, or a tear still running would move the stub away again after the
        // reset.
        Stub.StopTweens();
        Stub.IsOn = hasStub;
        Stub.Rotation = 0;
        Stub.Position = new(Ticket.Seam, -Ticket.Height / 2);
        // Without its stub, the ticket moves right by half the stub's width, so that the rest
        // looks centred: 75 for a width of 600 and a seam at 150.
        Object.X = hasStub ? 0 : (Ticket.Width / 2 - Ticket.Seam) / 2;
        if (foil == ticket)
            return;

        // Set before painting, because Paint puts it into the painting's state.
        foil = ticket;
        Paint(body, "body", ticket.PaintBody);
        Paint(Stub, "stub", ticket.PaintStub);
    }

    /// <summary>
    /// Returns the turn, which takes 0.28 seconds. The shift lasts from 0.24 to 0.54 seconds, so a
    /// caller who waits for the result goes on before the stub has come to rest.
    /// </summary>
    public Sequence Tear()
    {
        Sound.Play("TicketTear");
        Object.Punch(by: 0.04f, seconds: 0.3f);
        Stub.Sequence().Wait(0.24f).Append(Stub.Shift(new(46, 10), 0.3f, Ease.OutBack));
        return Stub.Sequence().Append(Stub.Turn(-20, 0.28f, Ease.InQuad));
    }

    void Paint(SceneObject part, string name, Action<SKCanvas> painter)
    {
        part.Get<Painting>()?.Remove();
        part.Add(new Painting((canvas, _, box) => Around(canvas, box, painter), Margin, state: (name, foil)));
    }

    /// <summary>
    /// Painters draw around the ticket's middle, so the origin moves there and is restored for
    /// whatever is drawn next.
    /// </summary>
    static void Around(SKCanvas canvas, SKRect box, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.Translate(box.MidX, box.MidY);
        paint(canvas);
        canvas.Restore();
    }

    /// <summary>The glint that crosses the ticket. Between two crossings nothing is drawn.</summary>
    sealed class Glint : Graphic
    {
        const double Every = 3.6, Crossing = 0.8;

        double start;
        /// <summary>
        /// Progress of the crossing from 0 to 1, where 1 means that the glint rests.
        /// </summary>
        float way = 1;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            if (way >= 1)
                return;

            var x = (way - 0.5f) * (Ticket.Width + 200) - 70;
            var light = SKColors.White.Opacity(0.75f * opacity);
            var none = SKColors.White.Opacity(0);
            using var sheet = Ticket.Outline(isStub: false);
            Around(canvas, box, _ => canvas.Fill(
                sheet, Gradient.Across(new(x - 50, -20), new(x + 50, 20), (0, none), (0.5f, light), (1, none))));
        }

        /// <summary>
        /// Dates the start back by 3.1 seconds, so that the first crossing comes half a second
        /// after enabling.
        /// </summary>
        protected override void OnEnable() => start = Stage.Clock.RealNow - (Every - 0.5);

        protected override void OnUpdate()
        {
            var before = way;
            // Time within the current round, as a share of the crossing: 0.4 seconds give 0.5, and
            // 2 seconds give 2.5, cut to 1. The change to 1 causes one last redraw, which clears
            // the glint. After that, none is asked for until the next round.
            way = (float)Math.Min((Stage.Clock.RealNow - start) % Every / Crossing, 1);
            if (way != before)
                Redraw();
        }
    }
}
