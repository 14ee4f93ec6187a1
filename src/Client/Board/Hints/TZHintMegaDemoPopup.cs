/*
 * Runs the wand's lesson on top of the base popup's darkening and bookkeeping. Explain builds the
 * card before OnStart lights it, and three ways lead out: the quiet button, the free try, and a
 * click on the wand itself.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client;

/// <summary>
/// Teaches the wand. A button in the lesson gives a free try; the wand itself costs what it always does.
/// </summary>
public sealed class TZHintMegaDemoPopup : TZHintButtonDemoPopup
{
    PushButton useHintButton = null!;

    public static new bool IsShowing => IsShowingByType(typeof(TZHintMegaDemoPopup));

    protected override LevelEntry Target => LevelEntry.Wand;

    /// <summary>
    /// Keeps the base from closing the lesson through OnHintUsed; the buttons and the wand close it
    /// instead.
    /// </summary>
    protected override bool EndsWithHint => false;

    public override void OnKeyBoardPress()
    {
        if (!IsShowing)
            return;

        // Closing first takes the lesson off the shown list, so a second press stops at the check
        // above.
        Close();
        Product.OnClick_UseMegaHint();
    }

    protected override void Explain(Card card)
    {
        PushButton gotIt = null!;
        card
            .Shine()
            .Title(out _, "mega_hint_upper", "MEGA HINT")
            .Own("Wand", new(700, 190), place => place.Add(new Painting(PaintWand, margin: 70)))
            .Text(out _, "mega_hint_demo", "The wand reveals five letters at once!")
            .Row(row => row
                .Push(out gotIt, Tone.Quiet, "gotit_upper", "GOT IT", Close, width: 290)
                .Push(out useHintButton, Tone.Primary, "try_it_free_upper", "TRY IT FREE", OnKeyBoardPress, 380));
        gotIt.Object.Add<EscapeKey>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (TargetButtonObject?.Get<RoundButton>() is { } wand)
        {
            // The wand isn't part of this popup, so the handler must come off again when the
            // window closes.
            wand.Clicked += Close;
            Get<VLMWindow>()!.ActionOnClose += () => wand.Clicked -= Close;
        }
    }

    /// <summary>
    /// The base calls this while lighting the screen, so Explain must have set the button by then.
    /// </summary>
    protected override void PointAtFreeTry(SceneObject above) =>
        PointingHand.Add(above, useHintButton.Object, fromBelow: true);

    /// <summary>Paints a wand from which five golden letters leap.</summary>
    static void PaintWand(SKCanvas canvas, Look look, SKRect box)
    {
        look.Pictures.Show(canvas, "magic-wand", box.At(0.12f, 0.56f), 190);
        foreach (var (i, letter) in Texts.Say("mega_hint_demo_word", "MAGIC").Index())
        {
            // The letters follow an arc: height 0.48 for the first, 0.32 for the third and 0.55
            // for the fifth, at 0.91 across.
            var at = box.At(0.33f + 0.145f * i, 0.62f - 0.3f * MathF.Sin(0.5f + i * 0.6f));
            canvas.Save();
            canvas.RotateDegrees(-12 + 7 * i, at.X, at.Y);
            Tile.Letter(canvas, look, BoxAround(at, 80, 80), $"{letter}", hint: 1);
            canvas.Restore();
            Sparkle.Paint(canvas, at.Moved(44, i % 2 == 0 ? -50 : 52), 20);
        }
    }
}
