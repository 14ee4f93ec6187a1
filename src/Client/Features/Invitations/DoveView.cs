/*
 * Shows an answer about a friend code as an orchard scene with a dove and a letter. Add builds the
 * view, whose constructor pins both pictures and adds a layer of mist; Show then stores the
 * answer, clears what the previous answer left behind and starts one of three animations. Paint
 * reads the same stored answer to choose season, hour and scenery. NoConnection has no case of its
 * own in either switch, so it gets the straying dove and the autumn scene, but not the mist layer.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Shows by a dove what has become of a typed friend code. It arrives if the code was accepted, rests if there was a
/// code before, and is lost in the mist if the code is wrong.
/// </summary>
sealed class DoveView : Painting
{
    public const float Height = 400;

    readonly SceneObject dove, letter, mist;
    /// <summary>
    /// Holds Accepted, the enum's zero value, until the first Show, so a scene painted before that
    /// is the spring dawn with the house.
    /// </summary>
    CodeAnswer answer;

    DoveView(SceneObject view)
    {
        Margin = 6;
        letter = Pin("Letter", "invitations/letter", 96);
        dove = Pin("Dove", "verse/dove", 210);
        mist = new SceneObject("Mist", view).Fill(6, 6, 6, 6);
        mist.Add(new LayoutItem { IsIgnored = true });
        mist.Add(new Painting(PaintMist, state: "dove's mist"));

        SceneObject Pin(string name, string picture, float size)
        {
            var thing = view.Pin(name, default, new(size));
            thing.Draw(picture);
            return thing;
        }
    }

    protected override object State => answer;

    public static DoveView Add(SceneObject view) => view.Add(new DoveView(view));

    public void Show(CodeAnswer reply)
    {
        Change(ref answer, reply);
        // Swaying begun for an earlier answer would otherwise go on and pull against the new
        // animation.
        dove.StopTweens();
        letter.StopTweens();
        mist.IsOn = reply == CodeAnswer.Invalid;
        // Stray shrinks the letter to nothing and Rest sets no scale, so without this the letter
        // would stay hidden when Exists follows a wrong code. The angles are reset because a
        // stopped turn can leave its object tilted.
        letter.Scale = Vector2.One;
        letter.Rotation = 0;
        dove.Rotation = 0;
        switch (reply)
        {
            case CodeAnswer.Accepted:
                Arrive();
                break;
            case CodeAnswer.Exists:
                Rest();
                break;
            default:
                Stray();
                break;
        }
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var (season, hour) = answer switch
        {
            CodeAnswer.Accepted => (Season.Spring, Hour.Dawn),
            CodeAnswer.Exists => (Season.Summer, Hour.Golden),
            _ => (Season.Autumn, Hour.Mist),
        };
        OrchardView.Paint(canvas, look, box, OrchardView.Of(season, hour, sunX: 900), 0.56f, 0.76f, things: () =>
        {
            // The scenery has to match the motion: Arrive needs the house, Rest needs the bough,
            // and Stray flies over the bare orchard.
            if (answer == CodeAnswer.Accepted)
                look.Pictures.Show(canvas, "house", box.At(0.2f, 0.6f), 250);
            else if (answer == CodeAnswer.Exists)
                PaintBough(canvas, look, box);
        });
    }

    /// <summary>Lets the dove fly down to a house and drop the letter at the door.</summary>
    void Arrive()
    {
        letter.Position = new(-118, -140);
        // Both letter tweens wait for 1, the length of the dove's flight, so the letter falls only
        // when the dove is there.
        letter.Move(letter.Position, 0.5f, Ease.OutQuad, from: new(20, 10)).After(1);
        letter.Grow(1, 0.2f, from: 0).After(1);
        dove.Move(new(60, 44), 1, Ease.OutQuad, from: new(430, 170));
        dove.Turn(0, 1, Ease.OutQuad, from: 16).Then(() => dove.Breathe(1.05f));
    }

    /// <summary>Lets the dove sit on a branch, where the letter hangs already.</summary>
    void Rest()
    {
        dove.Position = new(20, 36);
        letter.Position = new(176, -84);
        dove.IsCalm = letter.IsCalm = true;
        // The two swings last 1.4 and 1.1, so dove and letter don't sway in step.
        dove.Turn(4, 1.4f, Ease.InOutSine, from: -3).Yoyo();
        letter.Turn(7, 1.1f, Ease.InOutSine, from: -7).Yoyo();
    }

    /// <summary>Lets the dove fly to and fro between the clouds.</summary>
    void Stray()
    {
        dove.Y = 26;
        letter.Scale = default;
        dove.IsCalm = true;
        // One crossing takes 2.6 and one tilt 1.3, so the dove tilts over and back once on each
        // crossing.
        dove.MoveX(150, 2.6f, Ease.InOutSine, from: -150).Yoyo();
        dove.Turn(8, 1.3f, Ease.InOutSine, from: -8).Yoyo();
    }

    static void PaintBough(SKCanvas canvas, Look look, SKRect box)
    {
        using var bough = Shapes.Drawn(
            "M800 210 C700 238 610 236 500 244 C420 250 330 254 236 240 " +
            "C330 274 420 274 500 272 C620 268 720 276 800 262 Z",
            box.At(0, 0));
        canvas.DropShadow(bough, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 14);
        canvas.Fill(bough, Gradient.Down(bough.Bounds, Hex("#C88A50"), Hex("#54301E")));
        canvas.EdgeInside(bough, Hex("#FFE0A0", 0.7f), y: 4, blur: 4);
        // The twine ends where Rest hangs the letter, so move the two together: in a box 800 wide
        // and 400 high, the letter's offset (176, -84) from the middle is the point (576, 284),
        // and the twine ends at (571, 282).
        using var twine = Shapes.Drawn("M571 262 V282", box.At(0, 0));
        canvas.Stroke(twine, Hex("#FFF0D0"), 5);
        var tone = Seasons.Of(Season.Summer).Leaves;
        // Six leaves sit at the thin end, at x 240 to 300, and twenty at x 620 to 800, which
        // leaves the middle free for the dove. Places, angles and tints all come from i, so each
        // repaint gives the same bough.
        for (var i = 0; i < 26; i++)
        {
            using var leaf = Shapes.Drawn("M0 0 C-22 -18 -20 -50 0 -72 C20 -50 22 -18 0 0 Z");
            // The leaf is turned while its stem is still at the origin. Moved first, it would
            // swing around the corner of the box instead of its own stem.
            leaf.Transform(SKMatrix.CreateRotationDegrees(i * 67 % 200 - 100));
            var at = box.At(0, 0).Moved(i < 6 ? 240 + i * 12 : 620 + i % 10 * 20, i < 6 ? 244 : 226 + i % 4 * 12);
            leaf.Transform(SKMatrix.CreateTranslation(at.X, at.Y));
            canvas.Fill(leaf, Gradient.Down(
                leaf.Bounds, tone.Light.Towards(tone.Middle, i % 3 * 0.4f), tone.Middle.Towards(tone.Dark, 0.4f)));
        }
    }

    static void PaintMist(SKCanvas canvas, Look look, SKRect box)
    {
        using var window = Shapes.Rounded(box, look.Skin.Corners.Row - 4);
        canvas.Within(window, () =>
        {
            // Each entry holds a middle as fractions of the box, and a width that scales the four
            // circles: 420 gives a main radius of 84.
            foreach (var (x, y, width) in ((float, float, float)[])[
                (0.1f, 0.62f, 420), (0.86f, 0.5f, 460), (0.42f, 0.86f, 620), (0.7f, 0.16f, 300)])
            {
                var at = box.At(x, y);
                using var cloud = Shapes.Circles(
                [
                    (at, width * 0.2f), (at.Moved(-width * 0.2f, width * 0.06f), width * 0.14f),
                    (at.Moved(width * 0.2f, width * 0.05f), width * 0.16f),
                    (at.Moved(width * 0.36f, width * 0.09f), width * 0.09f),
                ]);
                canvas.Fill(cloud, Hex("#FFF9EE", 0.66f), blur: 30);
            }
        });
        // Written after the clipped part, so the mist doesn't veil it.
        look.Letters.Write(canvas, "?", box.At(0.84f, 0.42f), TextStyles.Prize(130));
    }
}
