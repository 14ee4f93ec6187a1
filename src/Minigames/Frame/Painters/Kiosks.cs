/*
 * Builds a booth for a window out of layers: a painting of the room at the back, the ware on the
 * counter, and a painting of the front. Kiosk puts them into the flow and hands the ware back to
 * the caller. PaintRoom and PaintFront both branch on the same KioskState, which decides flags,
 * shutters, curtains, blind, pennants, awning colour and lamps. What hangs in the opening is
 * placed by the rectangle from Inside, so a change there moves wall, posts, curtains, blind and
 * shutters together.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>The state of the booth that a window shows.</summary>
enum KioskState
{
    /// <summary>The player has won something. Flags fly beside the booth.</summary>
    Festive,

    /// <summary>The player has lost. The curtains close unless the player goes on.</summary>
    Closing,

    /// <summary>The game pauses. The blind is half down.</summary>
    Resting,

    /// <summary>The game is over. The shutters are closed, and the lamps are out.</summary>
    Closed,
}

/// <summary>
/// Shows a booth of the fair in the windows of a game. On its counter stands a picture of what the window is about.
/// </summary>
static class Kiosks
{
    /// <summary>
    /// The margin gives the flags room outside the box: a pole stands 40 beside it, and the cloth
    /// begins 6 further out and is 84 long, which makes 130.
    /// </summary>
    const float Width = 540, Height = 370, WareSize = 200, Margin = 130;

    /// <summary>
    /// Both are in the awning's own units, not the box's. On the canvas the roof is Roof *
    /// box.Width / Stripes deep.
    /// </summary>
    const float Stripes = 7 * Stall.StripeWidth, Roof = 136;

    static readonly SKColor Shade = Hex("#4A1C14"), Night = Hex("#241E50");

    /// <param name="ware">The place on the counter, 200 by 200, for a picture that moves.</param>
    public static T Kiosk<T>(this T flow, out SceneObject ware, KioskState state, string picture = "") where T : Flow
    {
        // The flow comes back with its own type, so that calls can be chained. Both paintings
        // carry the state in their keys, next to a name that tells the two layers apart.
        var place = flow.Put("Kiosk", Width, Height);
        place.Add(new Painting((canvas, look, box) => PaintRoom(canvas, look, box, state), Margin, ("kiosk", state)));
        ware = place.Pin("Ware", new(0, -2), new(WareSize));
        if (picture != "")
            ware.Draw(picture);
        // The front is a separate object, added after the ware, so that the counter, awning,
        // curtains and blind aren't part of the painting behind the ware.
        new SceneObject("Front", place).Fill()
            .Add(new Painting((canvas, look, box) => PaintFront(canvas, look, box, state), Margin, ("front", state)));
        return flow;
    }

    /// <summary>
    /// In a box of 540 by 370 this is 416 by 280. The lower 40 lie behind the counter, whose upper
    /// edge is 80 above the box's bottom.
    /// </summary>
    static SKRect Inside(SKRect box) => new(box.Left + 62, box.Top + 50, box.Right - 62, box.Bottom - 40);

    static void PaintRoom(SKCanvas canvas, Look look, SKRect box, KioskState state)
    {
        if (state == KioskState.Festive)
        {
            PaintFlag(canvas, look, new(box.Left - 40, box.Bottom - 8), side: -1);
            PaintFlag(canvas, look, new(box.Right + 40, box.Bottom - 8), side: 1);
        }

        var room = Inside(box);
        using var wall = Shapes.Rounded(room, 10);
        canvas.DropShadow(wall, look.Skin.Shadow.Opacity(0.4f), drop: 10, blur: 20);
        if (state == KioskState.Closed)
            PaintShutters(canvas, look, room);
        else
        {
            // The radius of 260 is a little more than the 251 or so from the middle of the room to
            // a corner, so the darkest colour is only just missed there.
            canvas.Fill(wall, Gradient.Around(
                room.Centre, 260, (0, Hex("#FFF4C4")), (0.5f, Hex("#F7B455")), (1, Hex("#A8452E"))));
        }

        // Each post is 28 wide and covers 12 of the room and 16 outside it, which hides the wall's
        // side edges. It ends behind the counter.
        foreach (var x in (float[])[room.Left - 16, room.Right - 12])
        {
            using var post = Shapes.Rounded(Box(x, room.Top, 28, room.Height + 20), 8);
            Surfaces.Timber(canvas, look, post, upright: true);
        }
    }

    static void PaintFront(SKCanvas canvas, Look look, SKRect box, KioskState state)
    {
        // Curtains and blind come before the counter and the awning, which then cover their ends.
        if (state == KioskState.Closing)
            PaintCurtains(canvas, look, Inside(box));
        else if (state == KioskState.Resting)
            PaintBlind(canvas, look, Inside(box));

        using var counter = Shapes.Rounded(new(box.Left + 24, box.Bottom - 80, box.Right - 24, box.Bottom - 8), 14);
        canvas.DropShadow(counter, look.Skin.Shadow.Opacity(0.45f), drop: 8, blur: 14);
        Surfaces.WoodBoard(canvas, look, counter);
        if (state != KioskState.Closed)
        {
            // The string is 460 long and pennants take 36 each, so 12 fit. With the sag they reach
            // about 41 below the string's ends and stay on the board.
            Fairground.Bunting(canvas,
                new(box.Left + 40, box.Bottom - 64), new(box.Right - 40, box.Bottom - 64), sag: 8, size: 30);
        }

        // The scale holds for the awning alone. Without the restore, the lamps below would be
        // placed and sized in stripe units.
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Stripes);
        Stall.Awning(canvas, look, Box(0, 0, Stripes, Roof), look.Skin.Enamel(state switch
        {
            KioskState.Festive => Tone.Price,
            KioskState.Closing => Tone.Alert,
            KioskState.Resting => Tone.Info,
            _ => Tone.Own,
        }));
        canvas.Restore();

        for (var lamp = 0; lamp < 6; lamp++)
        {
            // While the booth closes, every other lamp is out already.
            var isLit = state != KioskState.Closed && (state != KioskState.Closing || lamp % 2 == 0);
            // The lamps divide the width into seven equal parts and hang 26 above the awning's
            // lower edge. That edge is worked out with the scale used above, so they follow it if
            // the box's width changes.
            var at = new SKPoint(box.Left + box.Width * (lamp + 1) / 7, box.Top + Roof * box.Width / Stripes - 26);
            using var bulb = Shapes.Circle(at, 9);
            // Only a lit bulb gets the blurred glow. The sharp disc is painted over it in both
            // cases.
            if (isLit)
                canvas.Fill(bulb, Glow, blur: 26);
            canvas.Fill(bulb, isLit ? Hex("#FFFBE0") : Hex("#8A86A8"));
        }
    }

    static void PaintFlag(SKCanvas canvas, Look look, SKPoint foot, int side)
    {
        using var pole = Shapes.Rounded(Box(foot.X - 6, foot.Y - 350, 12, 350), 6);
        Surfaces.Timber(canvas, look, pole, upright: true);
        using var knob = Shapes.Circle(foot.Moved(0, -354), 11);
        Surfaces.Brass(canvas, look, knob);
        canvas.Save();
        // Shifts the origin to the outer edge of the pole, which is 12 wide, and mirrors it for
        // the left flag, so that one cloth drawn to the right blows away from the booth on both
        // sides.
        canvas.Translate(foot.Moved(side * 6, -340));
        canvas.Scale(side, 1);
        using var cloth = Shapes.Drawn("M0 0 C26 -14 48 16 84 -2 L66 34 L84 72 C48 90 26 60 0 76 Z");
        canvas.DropShadow(cloth, look.Skin.Shadow.Opacity(0.35f), drop: 5, blur: 8);
        canvas.Fill(cloth, Gradient.Across(new(0, 0), new(84, 0),
            (0, look.Skin.Alert.Deep), (0.3f, look.Skin.Alert.Light), (0.6f, look.Skin.Alert.Deep),
            (1, look.Skin.Alert.Light)));
        using var star = Shapes.Star(new(34, 37), 19);
        canvas.Fill(star, Glow);
        canvas.Restore();
    }

    /// <summary>Paints curtains that are gathered at the sides, so that there is still a way in.</summary>
    static void PaintCurtains(SKCanvas canvas, Look look, SKRect room)
    {
        var cloth = look.Skin.Alert;
        foreach (var side in (int[])[-1, 1])
        {
            canvas.Save();
            // The origin is the room's upper corner on this side, and the scale turns the drawing
            // inwards: side -1 draws to the right from the left wall, side 1 to the left from the
            // right wall.
            canvas.Translate(side < 0 ? room.Left : room.Right, room.Top);
            canvas.Scale(-side, 1);
            // The curtain is 158 wide at the top and 58 at the tie, so in a room 416 wide the way
            // in grows from 100 to 300. Its hem at 250 ends 10 below the counter's upper edge, out
            // of sight.
            using var curtain = Shapes.Drawn("M0 0 H158 C150 70 118 138 58 168 C70 196 76 220 78 250 H0 Z");
            canvas.DropShadow(curtain, Shade.Opacity(0.6f), drop: 8, blur: 16);
            canvas.Fill(curtain, Gradient.Across(new(0, 0), new(150, 30),
                (0, cloth.Lip), (0.18f, cloth.Deep), (0.32f, cloth.Lip.Towards(cloth.Deep, 0.4f)), (0.5f, cloth.Light),
                (0.64f, cloth.Deep.Towards(cloth.Lip, 0.5f)), (0.84f, cloth.Light), (1, cloth.Deep)));
            using var tie = Shapes.Rounded(Box(-4, 158, 70, 20), 10);
            Surfaces.Brass(canvas, look, tie);
            canvas.Restore();
        }
    }

    /// <summary>Paints a half-closed blind: paper slats above a rod, and the cord that pulls them up again.</summary>
    static void PaintBlind(SKCanvas canvas, Look look, SKRect room)
    {
        const float slat = 24;
        var paper = look.Skin.Paper;
        using var back = Shapes.Rectangle(Box(room.Left + 14, room.Top + 20, room.Width - 28, 82));
        canvas.Fill(back, paper.Edge.Darker(0.2f));
        // Starts at 30, 54 and 78 below the room's top, so there are three slats. Each is 2
        // shorter than its step, and the darker back shows through the gaps. The last one ends at
        // 100, just above the rod at 102.
        for (var y = room.Top + 30; y < room.Top + 100; y += slat)
        {
            using var strip = Shapes.Rounded(Box(room.Left + 12, y, room.Width - 24, slat - 2), 5);
            canvas.DropShadow(strip, Shade.Opacity(0.45f), drop: 4, blur: 5);
            canvas.Fill(strip, Gradient.Down(strip.Bounds, paper.Top, paper.Edge));
        }

        using var rod = Shapes.Pill(Box(room.Left + 4, room.Top + 102, room.Width - 8, 14));
        canvas.DropShadow(rod, Shade.Opacity(0.5f), drop: 6, blur: 8);
        Surfaces.Timber(canvas, look, rod);
        using var cord = Shapes.Polygon(new(room.Right - 56, room.Top + 114), new(room.Right - 56, room.Top + 166));
        canvas.Stroke(cord, paper.Top, 4);
        // The ring's middle is one radius below the end of the cord, so that the two touch.
        using var ring = Shapes.Circle(new(room.Right - 56, room.Top + 176), 10);
        canvas.Stroke(ring, Hex("#F4B53A"), 6);
    }

    static void PaintShutters(SKCanvas canvas, Look look, SKRect room)
    {
        using var all = Shapes.Rectangle(room);
        canvas.Fill(all, Night);
        const int boards = 8;
        for (var board = 0; board < boards; board++)
        {
            // A room 416 wide gives boards of 52, drawn 48 wide. The night colour filled in before
            // them stays visible as a dark gap of 4 between neighbours.
            var width = room.Width / boards;
            using var plank = Shapes.Rounded(Box(room.Left + board * width + 2, room.Top, width - 4, room.Height), 5);
            Surfaces.Timber(canvas, look, plank, shade: 0.3f, upright: true);
        }

        // Goes over the planks to dim them, more at the top than at the bottom. The pale gleam
        // must follow it, or it would be dimmed as well.
        canvas.Fill(all, Gradient.Down(room, Night.Opacity(0.72f), Night.Opacity(0.42f)));
        using var gleam = Shapes.Circle(room.Centre, 120);
        canvas.Fill(gleam, Hex("#BFD0FF", 0.3f), blur: 70);
    }
}
