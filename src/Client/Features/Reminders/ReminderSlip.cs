using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.Reminders;

/// <summary>
/// A paper slip with a picture swings in on twine at the upper edge, rings once, and leaves after a while. A gift stays
/// until the player opens it or sends it away.
/// </summary>
sealed class ReminderSlip : Component
{
    const int Order = 90; // below lessons
    const float SecondsToRead = 6, SwingSeconds = 1.9f, DropSeconds = 0.45f, LeaveSeconds = 0.35f;
    const float Width = 940, Height = 216, Twine = 46;
    const float PictureSize = 176, Padding = 34, CrossSize = 96;
    const float Away = Twine + Height + 60; // above the window

    readonly ReminderFace face;
    SceneObject hanging = null!, photo = null!;

    ReminderSlip(ReminderFace face, bool isGift) => (this.face, IsGift) = (face, isGift);

    public event Action? Opened;

    /// <summary>The player doesn't want the gift.</summary>
    public event Action? Refused;

    public bool IsGift { get; }

    public bool IsLeaving { get; private set; }

    public static ReminderSlip Show(ReminderFace face, bool isGift)
    {
        var place = new SceneObject("Reminder", Stage.Current.Scenes.Lasting.Ground, active: false).Fill();
        place.Add(new Raised { Order = Order });
        var slip = place.Add(new ReminderSlip(face, isGift));
        slip.Build();
        place.IsOn = true;
        return slip;
    }

    public void Leave()
    {
        if (IsLeaving)
            return;

        IsLeaving = true;
        hanging.Get<Group>()!.ReceivesTouches = false;
        hanging.StopTweens();
        hanging.MoveY(Away, LeaveSeconds, Ease.InBack).Then(Object.Destroy);
    }

    protected override void OnStart() => Run(Present());

    /// <summary>All of it hangs from the middle of the upper edge, and swings around that.</summary>
    void Build()
    {
        var top = new Vector2(0.5f, 1);
        hanging = new("Slip", Object) { Anchor = top, Pivot = top, Y = Away, Size = new(Width, Twine + Height) };
        hanging.Add(new Group());
        hanging.Add(new Painting(PaintPaper, margin: 60, state: IsGift) { IsTouchable = true });
        hanging.Add(new Button()).Clicked += () => Answer(Opened);

        photo = Put("Photo", Padding + PictureSize / 2, Twine + Height / 2, new(PictureSize));
        photo.Rotation = 5;
        photo.Add(new Painting(PaintPhoto, margin: 30));

        var left = Padding * 2 + PictureSize;
        var room = Width - left - Padding - (IsGift ? CrossSize / 2 : 0);
        var skin = Theme.Skin;
        Write("Title", face.Title, skin.Heading with { Anchor = Side.Left, Size = 44 }, Twine + 62, 60);
        Write("Text", face.Text, skin.Note with { Anchor = Side.Left, Size = 38 }, Twine + 142, 100);
        if (IsGift)
        {
            Put("SendAway", Width - 18, Twine + 18, new(CrossSize)).Add(new CloseButton()).Clicked +=
                () => Answer(Refused);
        }

        void Write(string name, string text, TextStyle style, float y, float height) =>
            Put(name, left + room / 2, y, new(room, height)).Add(new Label(text, style));
    }

    /// <param name="x">From the left, as <paramref name="y"/> is from the top.</param>
    SceneObject Put(string name, float x, float y, Vector2 size) =>
        new(name, hanging) { Anchor = new(0, 1), Position = new(x, -y), Size = size };

    IEnumerator Present()
    {
        hanging.Turn(0, SwingSeconds, Ease.OutElastic, from: -9);
        yield return hanging.MoveY(0, DropSeconds, Ease.OutBack);
        TZAudioController.Play("ReminderRings");
        photo.PunchRotation(by: 7, seconds: 0.9f);
        if (IsGift)
            yield break;

        yield return Wait.Seconds(SecondsToRead);
        Leave();
    }

    void Answer(Action? answer)
    {
        if (IsLeaving)
            return;

        Leave();
        answer?.Invoke();
    }

    void PaintPaper(SKCanvas canvas, Look look, SKRect box)
    {
        var sheet = new SKRect(box.Left, box.Top + Twine, box.Right, box.Bottom);
        using var paper = Shapes.Rounded(sheet, 22);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 12, blur: 34);
        Surfaces.Paper(canvas, look, paper);
        if (IsGift)
        {
            using var hem = Shapes.Rounded(sheet.Shrunk(9), 15);
            canvas.Stroke(hem, look.Skin.Price.Deep.Opacity(0.7f), 4);
        }

        foreach (var side in new[] { 0.3f, 0.7f })
        {
            var hole = new SKPoint(sheet.Left + sheet.Width * side, sheet.Top + 20);
            using var eyelet = Shapes.Circle(hole, 10);
            Surfaces.Brass(canvas, look, eyelet);
            using var string1 = Shapes.Polygon(hole, new(box.MidX + (side - 0.5f) * 120, box.Top - 60));
            canvas.Stroke(string1, look.Skin.Wood.Line.Opacity(0.9f), 9);
            canvas.Stroke(string1, Hex("#D9A066"), 5);
        }
    }

    /// <summary>A photograph of an open sky, with the picture before it.</summary>
    void PaintPhoto(SKCanvas canvas, Look look, SKRect box)
    {
        using var print = Shapes.Rounded(box, 10);
        canvas.DropShadow(print, look.Skin.Shadow.Opacity(0.4f), drop: 6, blur: 14);
        canvas.Fill(print, White);
        var view = box.Shrunk(11);
        using var sky = Shapes.Rounded(view, 5);
        var light = look.Skin.Info;
        canvas.Fill(sky, Gradient.Around(view.Centre, view.Width * 0.75f, (0, light.Light.Towards(White, 0.6f)), (1, light.Light)));
        face.Paint(canvas, look, view.Shrunk(10));
    }
}
