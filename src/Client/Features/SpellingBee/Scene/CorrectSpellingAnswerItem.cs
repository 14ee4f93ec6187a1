/*
 * Shows one possible answer as a button and reveals the verdict when it is pressed. Add builds the
 * button with its honey and its mark; ResetAnswer then has to give it a spelling for each
 * question. A click hands the spelling to the callback, and ShowResult plays the outcome. Both
 * painters read isRight, so the code repaints after changing it.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>A button with one spelling of the word. It turns green or red when the player has pressed it.</summary>
public sealed class CorrectSpellingAnswerItem : PressedButton, IText
{
    readonly Painting plate;
    SceneObject honeyDecoration = null!, resultMark = null!;
    /// <summary>
    /// Null until the button is pressed, then the verdict.
    /// </summary>
    bool? isRight;

    /// <summary>
    /// Private, so that Add, which fills in the honey and the mark, is the only way to get an item.
    /// </summary>
    CorrectSpellingAnswerItem() => plate = new(Paint, margin: 34);

    public string Text { get; private set; } = "";

    protected override Painting Face => plate;

    /// <param name="onBtnClick">Takes the spelling, and says whether it is the right one.</param>
    public static CorrectSpellingAnswerItem Add(SceneObject parent, float y, Func<string, bool> onBtnClick)
    {
        // Two objects, because the outer one grows and shrinks while the inner one shakes.
        var place = new SceneObject("Answer", parent) { Y = y, Size = new(820, 136) };
        var button = new SceneObject("Spelling", place) { Size = place.Size };
        var item = button.Add(new CorrectSpellingAnswerItem { IsSilent = true });
        item.honeyDecoration = new("Honey", button) { Position = new(-314, 24), Size = new(124, 92) };
        item.honeyDecoration.Add(new Painting(Apiary.Drip, margin: 8, state: "drip"));
        item.resultMark = new("Mark", button) { Anchor = new(1, 0.5f), Position = new(-72, 4), Size = new(84) };
        item.resultMark.Add(new Painting(item.PaintMark));
        // Text is read at the click, so the callback gets the latest spelling.
        item.Clicked += () => item.ShowResult(onBtnClick(item.Text));
        return item;
    }

    public void ResetAnswer(string answer)
    {
        Text = answer;
        isRight = null;
        resultMark.IsOn = false;
        // ShowResult has shrunk the honey to nothing.
        honeyDecoration.Scale = new(1);
        plate.Repaint();
        Object.Parent!.Grow(1, 0.5f, Ease.OutBack, from: 0);
    }

    void ShowResult(bool right)
    {
        isRight = right;
        resultMark.IsOn = true;
        // The mark is on but invisible until 0.3 seconds, when the plate has grown back.
        resultMark.GetOrAdd<Group>().Alpha = 0;
        plate.Repaint();
        resultMark.Get<Painting>()!.Repaint();

        var place = Object.Parent!;
        // The player may press while the button is still growing after ResetAnswer, and both
        // tweens would set its scale.
        place.StopTweens();
        var show = place.Sequence()
            .Append(place.Grow(0.8f, 0.15f))
            .Append(place.Grow(1, 0.15f))
            .Insert(0, honeyDecoration.Grow(0, 0.2f))
            .Insert(0.3f, resultMark.Fade(1, 0.01f))
            .Insert(0.3f, resultMark.Grow(0.8f, 0.1f, from: 1.3f))
            .Insert(0.4f, resultMark.Grow(1, 0.1f));
        // The sound starts just before the mark appears at 0.3; the sparks wait for the end of the
        // sequence.
        if (right)
            show.Call(() => Sound.Play("SpellBeeCorrectSpelling"), at: 0.25f).Then(() => Sparks.Burst(resultMark));
        else
            show.Call(Shake, at: 0.3f);
    }

    /// <summary>
    /// Ends at 0, so the button is back in its place after 0.26 seconds.
    /// </summary>
    void Shake() => Object.Sequence()
        .Append(Object.MoveX(-9, 0.05f))
        .Append(Object.MoveX(20, 0.05f))
        .Append(Object.MoveX(-22, 0.08f))
        .Append(Object.MoveX(0, 0.08f));

    void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = isRight switch { null => look.Skin.Quiet, true => look.Skin.Primary, false => look.Skin.Alert };
        var paper = Painters.Button.Plate(canvas, look, box, tone, Depth);
        var room = paper.Width - 250; // between the honey and the mark
        // Escaped, so that the spelling is written as it is and not read as markup. A plate 820
        // wide leaves it a room of 570.
        look.Letters.Write(canvas, Markup.Escape(Text), paper.Centre.Moved(0, 3), tone.Label(72), room);
    }

    void PaintMark(SKCanvas canvas, Look look, SKRect box) =>
        (isRight == true ? LineIcon.Check : LineIcon.Close).Paint(canvas, box.Centre, box.Width, Palette.White);
}
