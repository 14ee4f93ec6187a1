/*
 * Builds a closed line that shows the current choice and an inactive list of buttons below it in
 * the object tree. Each button passes its index to the `DropDown` component, which holds the list;
 * the closed line repaints on its `Changed` event and looks up the text by `Choice`. The list is
 * placed again through `Shaped`, so that it stays within the canvas.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Adds a list of choices that opens when it is tapped, for places with room for only one line.</summary>
public static class DropDowns
{
    const float Height = 104, ChoiceHeight = 84, Padding = 22, ScreenEdge = 30;

    public static T DropDown<T>(this T flow, out DropDown dropDown, string name, string[] choices)
        where T : Flow
    {
        var place = flow.Put(name, 0, Height);
        var list = new SceneObject("Choices", place, active: false)
        {
            AnchorMin = new(0, 0.5f),
            AnchorMax = new(1, 0.5f),
            SizeDelta = new(0, choices.Length * ChoiceHeight + 2 * Padding),
        };
        list.Add(new Painting(
            (canvas, look, box) => Painters.Card.Paint(canvas, look, box, frame: 8, corner: 34), 64, "choices"));
        list.Add(new Shaped(_ => KeepOnScreen(list)));

        // A lambda can't capture an out parameter, so the buttons below use this local.
        var made = dropDown = place.Add(new DropDown { List = list });
        place.Add(new Closed(made, choices));
        place.Add<TZButtonSound>();

        var lines = new Flow(list, isColumn: true, gap: 0) { Layout = { Padding = Padding } };
        foreach (var (index, choice) in choices.Index())
        {
            var line = lines.Put("Choice", 0, ChoiceHeight);
            line.Add(new Label(choice, Theme.Skin.Body) { Wraps = false });
            line.Add<Engine.Button>().Clicked += () => made.Choose(index);
            line.Add<TZButtonSound>();
        }

        return flow;
    }

    /// <summary>
    /// Starts centred on the closed line and moves only as far as needed. With five choices the
    /// list is 464 high; on a canvas of 1080, `room` is 278, so a line at -400 gets a list at -278,
    /// which is a `Y` of 122. A list too high for the canvas is centred on it.
    /// </summary>
    static void KeepOnScreen(SceneObject list)
    {
        var at = list.Parent!.AtWorld(default).Y;
        var room = (list.Stage.Screen.Canvas.Y - list.Height) / 2 - ScreenEdge;
        list.Y = (room > 0 ? Math.Clamp(at, -room, room) : 0) - at;
    }

    sealed class Closed(DropDown dropDown, string[] choices) : Painting, IText
    {
        /// <summary>
        /// An index outside the choices gives an empty line.
        /// </summary>
        public string Text => choices.ElementAtOrDefault(dropDown.Choice) ?? "";

        protected override object State => Text;

        protected override void OnCreate() => dropDown.Changed += Repaint;

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 34);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var face = Painters.Button.Plate(canvas, look, box, look.Skin.Quiet, corner: look.Skin.Corners.Row);
            var style = look.Skin.Body.Scaled(0.9f) with { Anchor = Side.Left };
            // The text ends 76 before the right edge, which leaves room for the arrow centred at
            // 44.
            look.Letters.Write(canvas, Text, new(face.Left + 28, face.MidY + 1), style, room: face.Width - 104);
            LineIcon.Down.Paint(canvas, new(face.Right - 44, face.MidY), 48, look.Skin.SoftInk);
        }
    }
}
