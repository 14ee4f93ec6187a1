using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.SkipAhead;

/// <summary>Offers to skip the easiest levels. A rocket flies to the level that the player would reach.</summary>
public sealed class TZAdvancedPlayerPopup : Popup
{
    readonly int goal = SkipAheadFeature.AdvancedPlayerLevelSkip;
    SceneObject rocket = null!;
    Label question = null!;
    PushButton skipBtn = null!;

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "skip_ahead_title_upper", "TOO EASY?")
            .Close(out _, Close, byTapBeside: false)
            .Own("Flight", new(760, 360), flight =>
            {
                flight.Add(new Painting(PaintWay, margin: 50));
                rocket = new SceneObject("Rocket", flight) { Position = new(-70, 40), Size = new(250), IsCalm = true };
                rocket.Add(new Artwork { Name = "rocket" });
            })
            .Text(out question, "skip_ahead_text", "You know your words! Would you like to jump ahead to level {0}?")
            .Primary(out skipBtn, "skip_ahead_upper", "SKIP AHEAD", SkipLevels)
            .Push(out _, Tone.Quiet, "skip_ahead_decline_upper", "KEEP MY PACE", Close, width: 660));
        question.Text = string.Format(question.Text, goal);
    }

    protected override void OnStart() => rocket.Shift(new(14, 14), 0.9f, Ease.InOutSine).Yoyo();

    void SkipLevels()
    {
        skipBtn.IsInteractable = false;
        App.Player.Properties.AdvancedSkipLevel = goal;
        MainController.Instance?.SkipToLevel(goal);
        App.Player.SaveState();
        Close();
    }

    /// <summary>Paints a dotted arc from the player's level up to the golden one.</summary>
    void PaintWay(SKCanvas canvas, Look look, SKRect box)
    {
        var (from, to) = (box.At(0.09f, 0.82f), box.At(0.84f, 0.34f));
        for (var part = 0f; part < 1; part += 0.055f)
        {
            var rise = 1 - MathF.Pow(1 - part, 2.2f);
            using var dot = Shapes.Circle(new(float.Lerp(from.X, to.X, part), float.Lerp(from.Y, to.Y, rise)), 8);
            canvas.Fill(dot, look.Skin.Wood.Deep.Opacity(0.6f));
        }

        Number(from, 110, App.Player.Level, gold: 0);
        Number(to, 180, goal, gold: 1);

        void Number(SKPoint at, float size, int level, float gold)
        {
            Tile.Letter(canvas, look, BoxAround(at, size, size), "", gold);
            look.Letters.Write(canvas, $"{level}", at, new(size * 0.66f, look.Skin.Ink), room: size * 0.9f);
        }
    }
}
