/*
 * Shows the state of a WordHuntEvent and changes with it. Build creates the parts once. Setup then
 * fills them and can be called again, as happens when the timer runs out while the popup is open.
 * It has to be called before OnStart, which closes a popup without a handler. The texts, the
 * buttons and the word list follow from two questions: whether all words are found, and whether
 * the hunt ended before that. The collect button pays through the handler and closes the popup
 * after the coin show.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>
/// Shows which words of the hunt are found. At the end, it pays the reward, or shows which words were missing.
/// </summary>
public sealed class WordHuntPopup : EventPopup
{
    const float CellSizeLarge = 70, CellGap = 0.08f, RowGap = 12, ColumnGap = 30;
    const float FeltWidth = 820, Rim = 34, BelowRibbon = 62;

    SceneObject glass = null!, displayWordParent = null!;
    Artwork themePicture = null!;
    Ribbon themeText = null!;
    Label eventEndedText = null!, rewardText = null!;
    Countdown timer = null!;
    CloseButton closeButton = null!;
    PushButton playButton = null!, coinCollectButton = null!;
    WordHuntEvent hunt = null!;
    /// <summary>
    /// Set only when the time runs out with words still missing. A finished hunt keeps it false, so
    /// its reward can still be collected.
    /// </summary>
    bool eventExpired;

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        // The height of 1 for the words is provisional. LayOutWords sets the real one when it
        // knows the number of rows.
        card.Title(out _, "", "WORD HUNT")
            .Close(out closeButton, Close)
            .Own("Glass", new(330, 270), BuildGlass)
            .Own("Words", new(FeltWidth, 1), BuildFelt)
            .Heading(out eventEndedText, "", "EVENT ENDED")
            .Text(out rewardText);
        AddTimer(card, out timer);
        AddPlay(card, out playButton);
        card.Push(out coinCollectButton, Tone.Primary, "", "", CollectButtonClick, 660, 138, 64, picture: "coin");
        timer.Ended += EventExpiredIncompleteUI;
    });

    public void Setup(WordHuntEvent handler)
    {
        Handler = hunt = handler;
        var isReady = hunt.EventComplete;
        var isPaid = hunt.Hunt.Reward == GameEventRewardType.Coins;
        themeText.Text = hunt.Hunt.Theme.ToUpperInvariant();
        themePicture.Name = PictureOf(hunt.Hunt);
        // A finished hunt comes first, then an ended one, and the promise of coins is only for a
        // hunt that still runs.
        rewardText.Text = isReady ? "All words found!"
            : eventExpired
                ? $"The Word Hunt has ended!\nYou've found {hunt.PointsCollected} out of {hunt.PointsRequired} Words!"
            : isPaid ? $"Find every word while playing to earn {hunt.Hunt.RewardCoins} Coins"
            : "";
        coinCollectButton.Text = $"{Texts.Say("collect_upper", "COLLECT")} {hunt.Hunt.RewardCoins}";
        coinCollectButton.Object.IsOn = isReady && isPaid;
        // Exactly one of the two buttons is on, so a finished hunt without coins still has a way
        // on although its close button is hidden.
        playButton.Object.IsOn = !coinCollectButton.Object.IsOn;
        closeButton.Object.IsOn = timer.Object.IsOn = !isReady && !eventExpired;
        eventEndedText.Object.IsOn = eventExpired;
        LayOutWords();
    }

    protected override void OnStart()
    {
        if (Handler == null)
        {
            Close();
            return;
        }

        // Also covers a popup that is opened after the end, so that the next level doesn't open it
        // again by itself.
        hunt.ShownExpiredUI |= hunt.IsEventExpired;
        glass.Turn(0, 0.9f, Ease.OutBack, from: 25);
        glass.Move(glass.Position, 0.7f, Ease.OutBack, from: glass.Position with { X = -170 });
        if (hunt.EventComplete)
            Run(Celebrate());
    }

    protected override void GoToLevel()
    {
        // On an ended hunt, the same button says CONTINUE and must not start a level.
        if (!eventExpired)
            base.GoToLevel();
    }

    /// <summary>
    /// The name comes from the event's data and becomes part of a path, so only the letters a to z
    /// are accepted. A name like "ox_2", or one without a picture, gives "question".
    /// </summary>
    static string PictureOf(Hunt hunt) =>
        hunt.Picture.All(char.IsAsciiLetterLower) && Assets.Find($"pictures/hunt/{hunt.Picture}") != null
            ? $"hunt/{hunt.Picture}"
            : "question";

    void BuildGlass(SceneObject place)
    {
        glass = new("Lens", place) { Position = new(0, 34), Size = new(230) };
        glass.Add(new Painting(PaintGlass, margin: 150, state: "hunt's glass"));
        themePicture = new SceneObject("Theme", glass) { Size = new(160) }.Add(new Artwork());
    }

    void BuildFelt(SceneObject place)
    {
        place.Add(new Painting(Tray.Paint, margin: 60, state: "hunt's tray"));
        displayWordParent = new SceneObject("Lines", place).Fill();
        themeText = new SceneObject("Theme", place) { Anchor = new(0.5f, 1), Y = 4, Size = new(520, 88) }
            .Add(new Ribbon { Tone = Tone.Alert });
    }

    /// <summary>Lists the words in two columns, the short ones on the left.</summary>
    void LayOutWords()
    {
        // Setup can run again, so the old lines go first. The array is a copy, because the loop
        // removes the children that it walks through.
        foreach (var old in displayWordParent.Children.ToArray())
            old.DestroyNow();

        // Rounds up, so 5 words make columns of 3 and 2. At least 1, because Chunk doesn't accept
        // 0.
        var rows = Math.Max((hunt.PointsRequired + 1) / 2, 1);
        var columns = hunt.Hunt.InOrder.Chunk(rows).ToArray();
        // The words are sorted by length, so the last of a column is its widest. Widths are in
        // cells: the 12 built-in words end their columns with 5 and 7 letters, which gives 5.32 +
        // 7.48 = 12.8. The size is then (820 - 68 - 30) / 12.8, about 56, which is below the limit
        // of 70.
        var cells = columns.Sum(column => column[^1].Length * (1 + CellGap) - CellGap);
        var gaps = (columns.Length - 1) * ColumnGap;
        var size = Math.Min(CellSizeLarge, (FeltWidth - 2 * Rim - gaps) / cells);
        // The 16 here and the 18 below belong together: 80 above the first row and 34, the rim,
        // below the last one make 62 + 68 - 16 = 114.
        var height = displayWordParent.Parent!.Height = rows * (size + RowGap) - RowGap + BelowRibbon + 2 * Rim - 16;

        var x = -(cells * size + gaps) / 2;
        foreach (var column in columns)
        {
            // The pivot is the lower left corner, so the first row already lies one cell height
            // down.
            foreach (var (row, word) in column.Index())
                AddLine(word, size).Position = new(x, height / 2 - BelowRibbon - 18 - size - row * (size + RowGap));
            x += (column[^1].Length * (1 + CellGap) - CellGap) * size + ColumnGap;
        }
    }

    SceneObject AddLine(string word, float size)
    {
        var line = new SceneObject("Word", displayWordParent) { Pivot = default }.Add(new LineWord());
        line.Build(word.ToUpperInvariant());
        line.Resize(size, CellGap);
        HuntShow.ColorAllVisibleTiles(line, hunt.Hunt.Tint);
        var isCollected = hunt.Progress.Collected.Contains(word);
        // Comes before the loop over the hidden cells, so that only words that are still to be
        // found get the coloured edge. After the end, missed words are revealed, too, but at half
        // strength.
        if (isCollected || eventExpired)
            line.SetAnswer();
        foreach (var cell in line.HiddenCells)
            HuntShow.Stain(cell, hunt.Hunt.Tint);
        if (!isCollected && eventExpired)
            line.Object.Add(new Group { Alpha = 0.5f, FadesAsOne = true });
        return line.Object;
    }

    /// <summary>
    /// Shows that the hunt has ended. If the player has found all words in time, the reward stays until the event is
    /// gone.
    /// </summary>
    void EventExpiredIncompleteUI()
    {
        // The timer is connected in Build, so it can end before Setup has given the popup a
        // handler.
        if (Handler == null || hunt.EventComplete)
            return;

        eventExpired = hunt.ShownExpiredUI = true;
        playButton.Text = Texts.Say("continue_upper", "CONTINUE");
        Setup(hunt);
    }

    /// <summary>Lets a wave run through the words.</summary>
    IEnumerator Celebrate()
    {
        yield return Wait.Seconds(0.6);
        TZAudioController.Play("EventWon");
        Sparks.Burst(glass, reach: 3);
        foreach (var cell in displayWordParent.FindAll<Cell>().Select(cell => cell.Object))
        {
            // Turns the place across the felt into a delay: 0 at the left edge (-410), 0.35 in the
            // middle and 0.7 seconds at the right edge.
            var delay = (displayWordParent.FromWorld(cell.ToWorld.Translation).X / FeltWidth + 0.5f) * 0.7f;
            cell.Punch(0.3f, 0.4f).After(delay);
        }
    }

    void CollectButtonClick()
    {
        // Switched off first, so that a second tap can't start another coin show. The coins are
        // credited before the show, which only closes the popup at its end.
        coinCollectButton.IsInteractable = false;
        CoinGrid.Play(Object, hunt.CollectReward(), from: displayWordParent, then: Close);
    }

    /// <summary>
    /// Paints the magnifying glass. The box is the lens, and the handle reaches out of it to the right.
    /// </summary>
    static void PaintGlass(SKCanvas canvas, Look look, SKRect box)
    {
        // Painted from back to front. The neck starts about 104 from the centre, under the lens
        // with its radius of 111, and the handle covers its other end. The handle's path has fixed
        // coordinates, so it fits only the lens size of 230 that BuildGlass sets.
        var skin = look.Skin;
        var radius = box.Width / 2;
        using var handle = Shapes.Drawn("M152 29 L250 58 A28 28 0 0 1 229 109 L137 68 Q132 44 152 29 Z", box.Centre);
        using var neck = Shapes.Drawn("M100 30 L146 49", box.Centre);
        canvas.DropShadow(handle, skin.Shadow.Opacity(0.3f), drop: 10, blur: 14);
        canvas.Stroke(neck, skin.Price.Lip, 32);
        canvas.Stroke(neck, skin.Price.Deep, 24);
        canvas.Stroke(handle, skin.Info.Lip, 6);
        Surfaces.Enamel(canvas, skin.Info, handle);

        using var rim = Shapes.Circle(box.Centre, radius + 14);
        canvas.DropShadow(rim, skin.Shadow.Opacity(0.3f), drop: 10, blur: 16);
        canvas.Stroke(rim, skin.Price.Lip, 6);
        Surfaces.Enamel(canvas, skin.Price, rim);

        using var lens = Shapes.Circle(box.Centre, radius - 4);
        canvas.Stroke(lens, skin.Price.Lip, 5);
        canvas.Fill(lens, Gradient.Around(box.At(0.65f, 0.3f), box.Width * 0.8f,
            (0, SKColors.White), (1, skin.Aura.Towards(SKColors.White, 0.45f))));
        canvas.EdgeInside(lens, skin.Info.Deep.Opacity(0.45f), y: 6, blur: 12);
    }
}
