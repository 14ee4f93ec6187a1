/*
 * Builds the moving and typed parts of the mail pages: a flying envelope, a letter that shows a
 * mail, and the boxes for the code. Letter keeps the last mail it showed, so that refreshing the
 * page doesn't replay its entrance. CodeBoxes keeps no text of its own: it paints what a text
 * field holds, and repaints when that field changes.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Restore;

static class Stationery
{
    /// <summary>Adds the picture of a letter that flies over hills.</summary>
    /// <param name="isSealed">Whether to add a seal, for players who are signed in.</param>
    public static T Envelope<T>(this T flow, bool isSealed = false) where T : Flow
    {
        flow.View(out var view, "post", Post.Hills, height: 320);
        var envelope = view.Pin("Envelope", new(-20, 4), new(270));
        envelope.Rotation = 6;
        envelope.IsCalm = true;
        envelope.Draw("restore/envelope");
        envelope.Shift(new(24, 20), 1.4f, Ease.InOutSine).Yoyo();
        // The seal is pinned to the envelope, not to the view, so it tilts and drifts along with
        // it.
        if (isSealed)
            envelope.Pin("Seal", new(110, -70), new(112)).Add(new Painting(Post.Seal, margin: 20, state: "seal"));
        return flow;
    }
}

/// <summary>Shows a mail of the game's own server. A new one slides in.</summary>
sealed class Letter
{
    public const float Width = 760, Height = 270;

    readonly SceneObject place, paper;
    readonly Label to, body;
    Mail? shown;

    public Letter(SceneObject place)
    {
        this.place = place;
        paper = new("Letter", place) { Size = new(Width - 20, Height - 20), Rotation = 1.5f };
        paper.Add(new Painting(Post.Letter, margin: 40, state: "letter"));
        to = Write("To", y: 58, height: 44, Theme.Skin.Note with { Size = 30 });
        body = Write("Body", y: -22, height: 120, Theme.Skin.Body with { Size = 38 });
        to.HasTags = false;
        to.Wraps = false;
    }

    public void Show(Mail? mail)
    {
        place.IsOn = mail != null;
        // Records compare by value, so a mail with the same address and body counts as the one
        // already shown: it appears again without sound or movement. Hiding the letter doesn't
        // forget it.
        if (mail == null || mail == shown)
            return;

        shown = mail;
        to.Text = mail.To;
        // Escaping comes first, so that the colour tag added here is not escaped as well.
        body.Text = Markup.Escape(mail.Body).Replace(mail.Code, $"<color=#C8321E>{mail.Code}</color>");
        Sound.Play("LetterArrives");
        // A slide that is still running is finished first, so that two don't move the paper at
        // once.
        paper.StopTweens(finish: true);
        paper.MoveX(0, 0.5f, Ease.OutBack, from: -Width / 2);
        paper.Fade(1, 0.2f, from: 0);
    }

    Label Write(string name, float y, float height, TextStyle style) =>
        new SceneObject(name, paper) { Position = new(80, y), Size = new(490, height) }
            .Add(new Label("", style with { Anchor = Side.Left }));
}

/// <summary>Shows the digits of the code in boxes. The next box has a bright edge.</summary>
sealed class CodeBoxes(TextField input) : Painting, IText
{
    public const int Count = 5;

    const float Gap = 22;

    public string Text => input.Text;

    /// <summary>
    /// The field takes the typing and the painting shows it, so both must be added to the same
    /// place.
    /// </summary>
    public static TextField Add(SceneObject place)
    {
        var field = new TextField { Limit = Count, Allows = char.IsAsciiDigit };
        field.Changed += place.Add(new CodeBoxes(field) { Margin = 6, IsTouchable = true }).Repaint;
        return place.Add(field);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        // Gaps lie only between boxes, so one more is added before dividing. A width of 760 gives
        // 782 / 5 - 22 = 134.4 for each box.
        var width = (box.Width + Gap) / Count - Gap;
        for (var i = 0; i < Count; i++)
        {
            var place = Geometry.Box(box.Left + i * (width + Gap), box.Top, width, box.Height);
            // After the fifth digit the caret is at 5, so it is capped to keep the last box
            // bright.
            var isNext = input.IsFocused && i == Math.Min(input.Caret, Count - 1);
            Painters.TextField.Paint(canvas, look, place, "", "", isNext);
            if (i < Text.Length)
                look.Letters.Write(canvas, $"{Text[i]}", place.Centre, look.Skin.Heading with { Size = 104 });
        }
    }
}
