/*
 * Offers a jump to a higher level, with a picture of a dotted way between two numbered tiles.
 * Build lays out the card and pins a rocket over the picture, OnStart sets the rocket swaying, and
 * SkipLevels carries out the jump. The picture, the question and the jump share one goal.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.SkipAhead;

/// <summary>Offers to skip the easiest levels. A rocket flies to the level that the player would reach.</summary>
public sealed class TZAdvancedPlayerPopup : Popup
{
    /// <summary>
    /// Read once when the popup is created, so that the level offered is also the level reached,
    /// even if the setting or the player's level changes meanwhile.
    /// </summary>
    readonly int goal = SkipAheadFeature.AdvancedPlayerLevelSkip;
    SceneObject sky = null!, rocket = null!;
    Label question = null!;
    PushButton skipBtn = null!;

    static Vista Evening => OrchardView.Of(Season.Spring, Hour.Dusk, sunX: 240);

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "skip_ahead_title_upper", "TOO EASY?")
            .Close(out _, Close, byTapBeside: false)
            .View(out sky, $"flight from {App.Player.Level} to {goal}", PaintWay, height: 420)
            .Text(out question, "skip_ahead_text", "You know your words! Would you like to jump ahead to level {0}?")
            .Primary(out skipBtn, "skip_ahead_upper", "SKIP AHEAD", SkipLevels)
            .Push(out _, Tone.Quiet, "skip_ahead_decline_upper", "KEEP MY PACE", Close, width: 660));
        // The label first holds the text with its placeholder, so the level can only be put in
        // after the card is built.
        question.Text = string.Format(question.Text, goal);
        rocket = sky.Pin("Rocket", new(-60, 40), new(230));
        rocket.Draw("rocket");
        rocket.IsCalm = true;
    }

    protected override void OnStart() => rocket.Shift(new(14, 14), 0.9f, Ease.InOutSine).Yoyo();

    void SkipLevels()
    {
        // Blocks a second press before anything else happens. The goal is recorded before
        // SkipToLevel, so code that runs within that call can already read it.
        skipBtn.IsInteractable = false;
        App.Player.Properties.AdvancedSkipLevel = goal;
        MainController.Instance?.SkipToLevel(goal);
        Close();
    }

    /// <summary>Paints the way over the hills, from the player's level up to the golden one.</summary>
    void PaintWay(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.8f, things: () =>
        {
            // The ends are fractions of the box, so the way keeps its shape at other sizes.
            var (from, to) = (box.At(0.12f, 0.8f), box.At(0.82f, 0.33f));
            for (var part = 0f; part < 1; part += 0.055f)
            {
                // The way climbs steeply and then levels out. At part 0.495, rise is 1 -
                // 0.505^2.2, about 0.78, so nearly halfway across the dots have done over three
                // quarters of the climb.
                var rise = 1 - MathF.Pow(1 - part, 2.2f);
                using var dot = Shapes.Circle(new(float.Lerp(from.X, to.X, part), float.Lerp(from.Y, to.Y, rise)), 8);
                canvas.Fill(dot, Palette.White.Opacity(0.85f));
            }

            // The tiles come after the dots, so that they cover the ends of the way.
            Number(canvas, look, from, 110, App.Player.Level, gold: 0);
            Number(canvas, look, to, 180, goal, gold: 1);
        });

    static void Number(SKCanvas canvas, Look look, SKPoint at, float size, int level, float gold)
    {
        Tile.Letter(canvas, look, BoxAround(at, size, size), "", gold);
        look.Letters.Write(canvas, $"{level}", at, new(size * 0.66f, look.Skin.Ink), room: size * 0.9f);
    }
}
