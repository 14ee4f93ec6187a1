/*
 * Registers four painters as pictures, so that they can be shown by name like the others. Each
 * painter works from back to front on coordinates between 0 and 500, and later shapes hide the
 * ends of earlier ones, so the order of calls matters. Part and Blob draw filled shapes and pass
 * them to Model, which gives them light and shade, while Line draws plain strokes.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Paints the four animals that the picture package lacks, in its style: round, softly lit, and looking left.
/// </summary>
static class PaintedAnimals
{
    /// <summary>
    /// The names must equal ZooTile.Picture, which is "zoo/" and the animal's name in lower case
    /// with underscores for spaces. The animal "Chinchilla" thus finds "zoo/chinchilla".
    /// </summary>
    public static void Add()
    {
        Pictures.Add("zoo/chinchilla", Chinchilla);
        Pictures.Add("zoo/ostrich", Ostrich);
        Pictures.Add("zoo/hummingbird", Hummingbird);
        Pictures.Add("zoo/woodpecker", Woodpecker);
    }

    static void Chinchilla(SKCanvas canvas)
    {
        const string fur = "#A9A2B4", dark = "#857D94", pink = "#F5A3B4";
        canvas.Part("M350 460 C450 470 495 380 480 290 C470 225 415 205 390 240 C372 270 405 300 395 345 " +
            "C390 375 360 390 335 392 Z", dark);
        // The far ear comes before the head, which covers its lower end. The near ear is painted
        // after the head and lies on top of it.
        canvas.Blob(128, 118, 50, 70, dark);
        canvas.Part("M120 330 C130 230 230 200 300 230 C385 265 410 370 375 440 C360 470 330 474 250 474 " +
            "C150 474 112 420 120 330 Z", fur);
        canvas.Blob(185, 385, 62, 80, "#F1E9EE");
        canvas.Blob(305, 405, 68, 62, "#9A92A8");
        canvas.Blob(272, 466, 52, 17, pink);
        canvas.Blob(160, 466, 40, 16, pink);
        canvas.Part("M42 250 C50 190 105 138 175 140 C245 142 282 195 275 245 C266 305 205 328 145 322 " +
            "C85 316 36 292 42 250 Z", "#B9B2C2");
        canvas.Blob(252, 112, 62, 78, fur);
        canvas.Blob(250, 118, 39, 53, pink);
        canvas.Blob(138, 352, 26, 17, pink);
        canvas.Blob(48, 248, 17, 14, "#EE7F98");
        canvas.Line("M92 268 L178 262 M92 278 L170 296", "#F7F2F5", 5);
        canvas.Eye(135, 215, 19);
    }

    static void Ostrich(SKCanvas canvas)
    {
        const string skin = "#F5B5A6";
        // Both legs start inside the body, which is painted later and hides their upper ends. The
        // farther leg is darker.
        canvas.Line("M318 320 L345 400 L335 474 L300 478", "#DB9084", 19);
        canvas.Line("M268 320 L282 400 L245 472 L205 476", skin, 21);
        canvas.Part("M370 235 C385 170 440 145 470 165 C488 180 478 198 466 205 C495 212 492 245 468 252 " +
            "C482 275 455 300 390 290 Z", "#F6F0EE");
        canvas.Part("M125 75 L170 75 C160 130 158 190 205 225 L170 285 C110 240 118 150 125 75 Z", skin);
        canvas.Part("M145 255 C160 215 200 215 225 195 C290 150 400 175 412 255 C420 320 360 358 290 358 " +
            "C210 358 150 320 145 255 Z", "#5B4C66");
        // This collar covers the joint between neck and body, so it must follow both.
        canvas.Part("M128 222 C150 222 172 212 184 198 C200 205 205 222 200 232 C185 255 150 268 135 258 Z", "#F6F0EE");
        canvas.Part("M235 275 C280 290 350 262 388 262 C392 300 355 332 305 328 C270 325 240 305 235 275 Z", "#F6F0EE");
        canvas.Part("M225 250 C250 205 345 205 380 255 C350 300 255 315 225 250 Z", "#71607E");
        canvas.Part("M110 60 C80 62 52 72 48 84 C60 98 95 100 120 96 Z", "#FF9F43");
        canvas.Blob(138, 68, 44, 38, skin);
        canvas.Eye(132, 62, 13);
    }

    static void Hummingbird(SKCanvas canvas)
    {
        // The far wing comes first and the near wing almost last, which places the body between
        // them.
        canvas.Part("M245 240 C215 160 245 70 305 30 C335 95 325 180 290 255 Z", "#2B93A8");
        canvas.Part("M320 365 C380 380 440 410 465 445 C435 452 410 442 392 432 C402 455 400 472 392 486 " +
            "C345 460 310 415 295 380 Z", "#7B61D6");
        canvas.Part("M125 192 L22 222 C17 226 20 231 26 231 L130 224 Z", "#5B4C66");
        canvas.Part("M112 205 C112 150 165 125 210 145 C240 160 245 195 270 215 C330 260 355 335 345 402 " +
            "C260 405 175 360 155 280 C148 250 112 245 112 205 Z", "#2FC48D");
        canvas.Part("M158 285 C180 275 205 275 222 285 C235 330 275 375 325 401 C250 398 178 355 158 285 Z", "#F6F0EE");
        // The throat lies over the upper edge of the belly, so it comes after it.
        canvas.Part("M122 232 C155 240 195 232 218 218 C235 245 232 275 220 294 C195 300 172 298 159 292 " +
            "C152 262 135 252 122 232 Z", "#F8418C");
        canvas.Part("M255 265 C275 170 380 95 485 85 C482 120 462 142 440 155 C445 180 420 205 395 212 " +
            "C392 240 365 255 345 257 C325 290 270 300 255 265 Z", "#45C6DC");
        canvas.Eye(168, 192, 14);
    }

    static void Woodpecker(SKCanvas canvas)
    {
        const string black = "#54475F", white = "#F6F0EE", red = "#F8404A";
        canvas.Part("M50 40 C50 22 135 22 135 40 L148 470 C148 490 38 490 38 470 Z", "#B07A56");
        canvas.Line("M76 240 L72 330 M110 370 L112 440 M74 62 L74 96", "#8A5A3E", 9);
        canvas.Blob(108, 160, 19, 30, "#5A3626");
        // The feet reach over the edge of the trunk, and the body hides their other ends.
        canvas.Line("M225 345 L150 325 M146 302 L148 348", "#F2A93B", 15);
        canvas.Part("M270 370 L345 360 C345 410 320 460 275 490 C258 455 258 410 270 370 Z", black);
        canvas.Part("M240 185 C185 240 180 330 240 385 C280 415 345 400 365 340 C385 270 355 205 330 175 Z", white);
        canvas.Part("M330 180 C400 230 420 340 365 440 C300 400 255 320 275 250 C285 215 305 195 330 180 Z", black);
        // The spots belong on the black wing and would vanish under it if they were painted
        // earlier.
        foreach (var (x, y) in new[] { (315, 275), (352, 268), (328, 322), (366, 315), (352, 368) })
            canvas.Blob(x, y, 11, 9, white);
        canvas.Part("M228 125 L138 152 C133 156 135 160 140 161 L230 175 Z", "#FFB92E");
        // The head covers the base of the beak; the stripe and the crest then cover parts of the
        // head.
        canvas.Blob(285, 148, 74, 68, white);
        canvas.Part("M220 172 C260 190 310 180 356 150 C362 185 345 215 320 225 C290 200 245 205 220 172 Z", black);
        canvas.Part("M216 120 C225 60 300 35 395 42 C388 60 378 70 368 76 L412 88 C398 112 378 128 356 138 " +
            "C320 100 265 98 216 120 Z", red);
        canvas.Eye(266, 142, 14);
    }

    extension(SKCanvas canvas)
    {
        // The outline is written in SVG path commands: M moves, L draws a line, C draws a curve
        // and Z closes the shape.
        void Part(string outline, string colour)
        {
            using var shape = Shapes.Drawn(outline);
            canvas.Model(shape, Hex(colour));
        }

        // The sizes are measured from the centre, so 50 and 70 give an oval 100 wide and 140 high.
        void Blob(float x, float y, float across, float up, string colour)
        {
            using var shape = Shapes.Oval(Geometry.BoxAround(new(x, y), 2 * across, 2 * up));
            canvas.Model(shape, Hex(colour));
        }

        void Line(string way, string colour, float width)
        {
            using var line = Shapes.Drawn(way);
            canvas.Stroke(line, Hex(colour), width);
        }

        void Eye(float x, float y, float radius)
        {
            // For a radius of 19 the oval is 34.2 wide and 38 high. Y grows downwards, so the
            // glint sits 6.65 above the centre and 5.7 to the right.
            canvas.Blob(x, y, radius * 0.9f, radius, "#33263A");
            using var glint = Shapes.Circle(new(x + radius * 0.3f, y - radius * 0.35f), radius * 0.28f);
            canvas.Fill(glint, White);
        }

        /// <summary>
        /// Fills a shape, and makes it look round by light on the upper right and shade on the lower left.
        /// </summary>
        void Model(SKPath shape, SKColor colour)
        {
            var box = shape.Bounds;
            // The soft edges grow with the shorter side: an oval of 88 by 76 gets a depth of 6.84.
            // Skia's Bounds includes the control points of curves, so a curved part can count as
            // larger than it looks.
            var depth = Math.Min(box.Width, box.Height) * 0.09f;
            var shade = colour.Towards(Hex("#4A2450"), 0.45f);
            canvas.Fill(shape, Gradient.Down(box, colour.Towards(White, 0.12f), colour));
            // The two edges are moved in opposite directions. Moving the shade up and to the right
            // leaves it visible at the lower left, so both signs must change together if the light
            // is to move.
            canvas.EdgeInside(shape, shade.Opacity(0.6f), y: -depth, blur: depth * 2.2f, x: depth / 2);
            canvas.EdgeInside(shape, White.Opacity(0.4f), y: depth / 2, blur: depth * 1.4f, x: -depth / 2);
        }
    }
}
