/*
 * Draws the word ladder and animates its moves, while the rules stay with the level it is given.
 * StartLevel must run first, because it stores the level from which the rungs are later built.
 * LetterChosen then marks a tile and shows the keys on offer, and ValidWord rebuilds the rungs,
 * raises the word and sends the letter flying. Heights hang together through rungStep and the
 * number of live rungs, from which WordY and ArrowY are worked out anew at each use. Arrange sets
 * these measures from the window's shape.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.WordLadder;

/// <summary>
/// Shows a ladder at an apple tree, with the task in the tree's crown. The word climbs, and each earlier word becomes a
/// rung.
/// </summary>
public sealed class WordLadderUIController
{
    const float FlightSeconds = 0.18f, TitleHeight = 130;
    const int KeysInRow = 9;

    readonly SceneObject tree, rails, title, rungs, arrow, flying;
    readonly Label levelTitle;
    readonly AnswerTray word;
    readonly Keyboard keyboard;
    readonly Mark mark;
    readonly Guide advice;
    WordLadderLevel? level;
    float rungStep;

    public WordLadderUIController(SceneObject field, Action<int> letterChosen, Action<LetterKey> submitLetter)
    {
        tree = Standing("Tree");
        tree.Add(new Painting(Ladder.PaintTree, margin: 260, state: "ladder's tree"));
        rails = Standing("Ladder");
        rails.Add(new Painting(Ladder.PaintRails, margin: 50, state: "ladder"));
        rungs = Standing("Rungs");

        title = Standing("Task");
        title.Add(new Painting(
            (canvas, look, box) => Client.Painters.Card.Paint(canvas, look, box, frame: 12, corner: 40), 64, "task"));
        levelTitle = new SceneObject("Title", title).Fill(left: 40, right: 40)
            .Add(new Label("", Theme.Skin.Body with { Color = Theme.Skin.SoftInk }) { Wraps = false });

        word = AnswerTray.Add(field);
        word.Object.Anchor = new(0.5f, 0);
        word.Tapped += cell => letterChosen(cell.Index);
        arrow = new SceneObject("Arrow", field, active: false) { Anchor = new(0.5f, 0), Size = new(56, 38) };
        arrow.Add(new Painting(Ladder.PaintArrow, margin: 14, state: "ladder's arrow"));

        keyboard = Keyboard.Add(field);
        keyboard.Object.Anchor = keyboard.Object.Pivot = new(0.5f, 0);
        // The keys are laid from A to Z without gaps, and PlaceOf relies on that order.
        keyboard.Lay([.. Enumerable.Range('A', 26).Select(letter => (char)letter)], KeysInRow);
        keyboard.Tapped += submitLetter;
        mark = Mark.Add(field, size: 220);
        mark.Object.Anchor = new(0.5f, 0);
        advice = new(field);
        flying = new SceneObject("Flying", field, active: false);
        field.Add(new Shaped(Arrange));

        SceneObject Standing(string name) => new(name, field) { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0) };
    }

    /// <summary>Whether a letter is flying to the word, whose tiles don't show it yet.</summary>
    public bool IsFlying => flying.IsOn;

    /// <summary>The height at which the word stands on top of its rungs.</summary>
    float WordY => rungs.Y + rungs.Children.Count(rung => !rung.IsDestroyed) * rungStep + word.Object.Height / 2 + 20;

    /// <summary>
    /// WordY already contains half the word's height, so this comes to 14 above the top of the
    /// rungs, whatever the size of the tiles.
    /// </summary>
    float ArrowY => WordY - word.Object.Height / 2 - 6;

    public Vector2 PlaceOf(int tile) => word.Cells[tile].Object.ToWorld.Translation;

    /// <summary>
    /// The letter's distance from A is its index, so C is key 2. Hidden keys stay in the list and
    /// don't shift the others.
    /// </summary>
    public Vector2 PlaceOf(char key) => keyboard.Keys[key - 'A'].Object.ToWorld.Translation;

    public void StartLevel(WordLadderLevel next)
    {
        level = next;
        // Stops a flight still under way before the tray is laid anew, because its last step
        // writes into a cell of the word.
        flying.StopTweens();
        arrow.IsOn = false;
        flying.IsOn = false;
        mark.Hide();
        ShowKeys([]);
        // The old rungs must go before WordY is read below, so that the word comes down to the
        // foot of the ladder.
        rungs.DestroyChildren();
        levelTitle.Text = string.Format(Texts.Say("word_ladder_change_#_to_#", "Change {0} to {1}"),
            Loud(next.StartingWord, 56, Theme.Skin.Ink), Loud(next.RequiredWord, 76, Theme.Skin.Alert.Deep));
        title.Punch(by: 0.05f, seconds: 0.3f);
        advice.Say(Texts.Say(
            "word_ladder_advice", "Tap the letter to change. If it can't make a new word, you lose!"));

        word.Lay(next.ChosenWord);
        foreach (var cell in word.Cells)
            cell.Give(next.ChosenWord[cell.Index], isGolden: false);
        word.Object.MoveY(WordY, 0.35f, Ease.OutCubic);

        // The mask drops the alpha byte of the colour and X6 keeps leading zeros, so 0xFF00120A
        // becomes 00120A.
        static string Loud(string text, int size, SkiaSharp.SKColor colour) =>
            $"<b><size={size}><color=#{(uint)colour & 0xFFFFFF:X6}>{text}</color></size></b>";
    }

    public void LetterChosen(int index, IReadOnlyList<char> offered)
    {
        // The tone does more than colour the tile: Arrange looks for it to find where the arrow
        // belongs.
        foreach (var cell in word.Cells)
            cell.Tone = cell.Index == index ? Tone.Price : null;

        var x = word.Cells[index].Object.X;
        // An arrow already on view glides over from its old tile. A hidden one starts right at the
        // new tile, so that it doesn't sweep in from a stale place.
        arrow.Position = new(arrow.IsOn ? arrow.X : x, ArrowY);
        arrow.IsOn = true;
        arrow.MoveX(x, 0.2f, Ease.OutCubic);
        ShowKeys(offered);
    }

    /// <summary>Lets the letter fly from its key to the word, which climbs a rung.</summary>
    public void ValidWord(LetterKey key, int index)
    {
        var cell = word.Cells[index];
        arrow.IsOn = false;
        ShowKeys([]);
        // The level already holds the new word here, so the previous one becomes a rung. This has
        // to happen before WordY is read, which counts the rungs.
        UpdateFoundWords();
        word.Object.MoveY(WordY, 0.3f, Ease.OutBack);

        flying.DestroyChildren();
        new SceneObject("Letter", flying) { Size = cell.Object.Size }.Add(new Painting(
            (canvas, look, box) => FairTile.Paint(canvas, look, box, key.Letter, Tone.Alert), 24, key.Letter));
        // From here until the landing IsFlying is true, and the controller refuses taps. The tile
        // gets its letter only on landing, so the old one stays visible meanwhile.
        flying.IsOn = true;
        flying.Position = flying.PositionOn(key.Object);
        flying.Fly(cell.Object, FlightSeconds, Ease.OutCubic).Then(() =>
        {
            flying.IsOn = false;
            cell.Give(key.Letter, isGolden: false);
            if (level!.IsComplete)
                word.Wave();
        });
    }

    public void LevelComplete(bool victory)
    {
        ShowKeys([]);
        mark.Show(victory);
        if (victory)
            return;

        word.Object.PunchPosition(new(16, 0), seconds: 0.4f, vibrato: 12);
        advice.Say(Texts.Say("word_ladder_stuck", "No other letter makes a new word there."));
    }

    /// <summary>Shows the keys with these letters. Without any, the whole keyboard disappears.</summary>
    void ShowKeys(IReadOnlyList<char> offered)
    {
        // An empty offer switches off the whole keyboard. Otherwise the keys outside the offer are
        // switched off one by one and the rest keep their places.
        keyboard.Object.IsOn = offered.Count > 0;
        foreach (var key in keyboard.Keys)
        {
            key.Object.IsOn = offered.Contains(key.Letter);
            key.Object.Parent!.Grow(1, 0.15f, Ease.OutBack, from: 0.6f);
        }
    }

    void UpdateFoundWords()
    {
        // Rebuilds the rungs from the ladder, oldest word lowest. Once the ladder holds its five
        // words, the oldest drops out with each move and the others sink by one rung, so the word
        // climbs no further. Only the newest rung grows into view.
        rungs.DestroyChildren();
        foreach (var (index, found) in level!.Ladder.Index())
        {
            var rung = new SceneObject("Rung", rungs) { Anchor = new(0.5f, 0) };
            rung.Add(new Painting(Ladder.PaintWordRung, margin: 20, state: "rung"));
            new SceneObject("Word", rung).Fill(bottom: 2).Add(new Label(found, Theme.Skin.Heading));
            if (index == level.Ladder.Count - 1)
                rung.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
        }

        ArrangeRungs();
    }

    void ArrangeRungs()
    {
        // Destroyed rungs can still be among the children, and counting them would push the new
        // ones up, because the index sets the height. With a step of 60 the first rung is centred
        // at 30 and the second at 90, and each is 14 narrower than the one below.
        foreach (var (index, rung) in rungs.Children.Where(rung => !rung.IsDestroyed).Index())
        {
            rung.Y = (index + 0.5f) * rungStep;
            rung.Size = new(Ladder.Width + 50 - index * 14, rungStep * 0.8f);
            rung.Find<Label>()!.Style = Theme.Skin.Heading with { Size = rungStep * 0.56f, Spacing = 10 };
        }
    }

    void Arrange(Shape shape)
    {
        // The layout works from both ends: advice and keyboard are stacked from the bottom, the
        // title hangs from the top, and the rungs get what lies between. Each value builds on
        // earlier ones, so the order of these lines matters.
        var height = shape.Height - MinigamesCheckpointSlider.Height;
        advice.Slip.Y = shape.Pick(70, 90, 130);
        keyboard.Room = new(1040, shape.Pick(300, 370, 370));
        keyboard.Object.Y = advice.Slip.Y + Guide.Height / 2 + shape.Pick(18, 30, 50);
        mark.Object.Y = keyboard.Object.Y + keyboard.Object.Height / 2;
        title.Y = height - TitleHeight - shape.Pick(20, 90, 200);
        title.Size = new(860, TitleHeight);

        word.IdealSize = shape.Pick(104, 132, 140);
        word.Room = new(1040, 300);
        rungs.Y = keyboard.Object.Y + keyboard.Object.Height + 24;
        // Takes the word's tile, its tray margins and 40 of air off the space below the title, and
        // shares the rest among the most rungs there can be. If 300 is left, five rungs get 60
        // each, and the word still fits under the title on a full ladder.
        rungStep = (title.Y - rungs.Y - word.IdealSize - 2 * Tray.Margin - 40) / WordLadderLevel.MaxFoundWords;
        var ground = mark.Object.Y - 40;
        rails.Y = ground - 50;
        // Starting 50 below the ground, this height brings the rails' upper end to 40 above the
        // title's lower edge.
        rails.Size = new(Ladder.Width, title.Y - ground + 90);
        tree.Y = ground + 30;
        tree.Size = new(Screen.CanvasWidth, height - ground - shape.Pick(50, 90, 130));

        ArrangeRungs();
        // A climb still running would go on to a height from the old layout, so it is stopped
        // before the word is placed.
        word.Object.StopTweens();
        word.Object.Y = WordY;
        // Falls back to the middle when no tile is marked, as before the first word is laid.
        arrow.Position = new(word.Cells.FirstOrDefault(cell => cell.Tone != null)?.Object.X ?? 0, ArrowY);
    }
}
