/*
 * Turns a level into tiles, tray lines and two pictures on the easel, and animates the verdict.
 * StartLevel lays out the round, Prepare paints the pictures of a later one, and MarkAnswer
 * followed by DisplayAnswer closes a failed round. The plus shrinks away after a right answer, so
 * StartLevel has to grow it again.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.Just2Emojis;

/// <summary>
/// Shows the two pictures on the easel, with a plus between them. A right answer brings them together.
/// </summary>
public sealed class Just2EmojisUIController
{
    const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>
    /// The distance from the paper's middle to either picture's place, as a part of the paper's width.
    /// </summary>
    const float Gap = 0.07f;

    readonly Easel easel;
    readonly CluePicture[] emojiDisplays;
    readonly SceneObject plus;

    public Just2EmojisUIController(Easel easel)
    {
        this.easel = easel;
        CluePicture.Spotlight(easel.Clue);
        plus = new SceneObject("Plus", easel.Clue) { Size = new(76) };
        plus.Add(new Painting(PaintPlus, margin: 12, state: "plus"));
        // With a gap of 0.07 the pictures span 0 to 0.43 and 0.57 to 1 of the paper's width,
        // leaving the middle to the plus.
        emojiDisplays = [Slot("Emoji_0", 0, 0.5f - Gap), Slot("Emoji_1", 0.5f + Gap, 1)];

        CluePicture Slot(string name, float left, float right)
        {
            var place = new SceneObject(name, easel.Clue).Fill(10, 10, 10, 16);
            (place.AnchorMin, place.AnchorMax) = (new(left, 0), new(right, 1));
            return place.Add<CluePicture>();
        }
    }

    public void StartLevel(J2ELevel level)
    {
        var letters = level.LettersSet;
        // Decoys fill the smallest layout that holds the answer: 9 letters on a layout of 12 get
        // 3. An answer longer than the last layout would give a negative number, so the count
        // stops at 0.
        var decoys = Math.Max(J2ELevel.GetNumberOfTilesForLetters(letters.Count) - letters.Count, 0);
        List<char> tiles = [.. letters, .. Stage.Current.Dice.GetItems(Alphabet.AsSpan(), decoys)];
        tiles.Shuffle();
        easel.Lay(tiles, level.Lines);

        plus.Grow(1, 0.2f, Ease.OutBack);
        // Zip ends with the shorter list, so pictures after the second are ignored.
        foreach (var (display, key) in emojiDisplays.Zip(level.Emojis))
            display.DisplayEmoji(key);
    }

    public void Prepare(J2ELevel level)
    {
        // Painting ahead uses the size of the slot in which the picture will appear.
        foreach (var (display, key) in emojiDisplays.Zip(level.Emojis))
            EmojiDisplay.Prepare(key, display.Object.Size);
    }

    public void MarkAnswer(bool isRight)
    {
        easel.ShowVerdict(isRight);
        MinigameAudioController.PlayGameSpecificSound(isRight ? "Win" : "Lose");
        if (!isRight)
            return;

        plus.Grow(0, 0.12f);
        // The left picture moves by 80 and the right one by -80, so they meet in the middle.
        foreach (var (display, way) in emojiDisplays.Zip([1, -1]))
            display.Object.Slide(way * 80, 0.22f, Ease.OutQuad).Yoyo(times: 2);
    }

    public void DisplayAnswer()
    {
        easel.Mark.Hide();
        easel.Tray.ShowAnswer();
    }

    static void PaintPlus(SKCanvas canvas, Look look, SKRect box)
    {
        using var across = Shapes.Rounded(Geometry.BoxAround(box.Centre, box.Width, 24), 10);
        using var upright = Shapes.Rounded(Geometry.BoxAround(box.Centre, 24, box.Height), 10);
        // Joining the bars into one shape keeps the shadow and the enamel from showing a seam
        // where they cross.
        using var cross = Shapes.Union([across, upright]);
        canvas.DropShadow(cross, look.Skin.Shadow.Opacity(0.35f), drop: 4, blur: 6);
        Surfaces.Enamel(canvas, look.Skin.Alert, cross);
    }
}
