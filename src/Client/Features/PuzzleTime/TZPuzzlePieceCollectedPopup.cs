/*
 * Presents a rolled puzzle piece and lets the player keep it, or pay to roll again if it is a
 * duplicate. Setup stores the handler and calls ShowRoll, which reads RolledPiece and sets the
 * texts and buttons; Present then animates the piece. A successful reroll runs Riffle, which ends
 * in ShowRoll and Present again. Keeping the piece runs TakePlace or TurnToCoin, while a second
 * coroutine closes the popup after a fixed time. Setup has to run before the buttons can do
 * anything useful, because they work on the handler it stores.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>
/// Shows the piece that was chosen. A new piece takes its place in the picture. A duplicate can be replaced for coins.
/// </summary>
public sealed class TZPuzzlePieceCollectedPopup : Popup
{
    /// <summary>
    /// Seconds is both the time from keeping a piece to closing and the length of a whole riffle,
    /// so a change affects both.
    /// </summary>
    const float HeartY = 90, PieceSize = 400, Seconds = 2;

    PuzzleCollectionHandler? puzzle;
    Ribbon title = null!;
    Label subTitle = null!, duplicateReward = null!;
    PushButton rerollButton = null!, addToPuzzleButton = null!;
    CurrencyStatView coins = null!;
    PuzzleBoard board = null!;
    LoosePiece piece = null!;
    SceneObject foot = null!, frame = null!;

    static TrackerPurchasePoints PurchasePoint => LevelContext.Current.PackInPlay == null
        ? TrackerPurchasePoints.Game_Hint_OOC
        : TrackerPurchasePoints.Game_Hint_Categories_OOC;

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: HeartY, content: reward => reward
            .Title(out title, "puzzle_piece_upper", "PUZZLE PIECE!")
            .Foot(lines =>
            {
                lines.OnDark(out subTitle, size: 52)
                    .OnDark(out duplicateReward)
                    .Row(row => row
                        .Push(out rerollButton, Tone.Price, "", "", OnClick_Reroll, 430, 138, picture: "coin")
                        .Push(out addToPuzzleButton, Tone.Primary, "", "", OnClick_AddToPuzzle, 430, 138, 56));
                foot = lines.Place;
            }));
        foot.Pivot = new(0.5f, 0);
        foot.Y = 110;
        foot.Width = 960;
        rerollButton.Object.Name = "Reroll";
        addToPuzzleButton.Object.Name = "Keep";

        var table = new SceneObject("Table", ui.Window) { Y = HeartY };
        table.Add(new Shaped(shape => table.Scale = new(shape.Pick(0.88f, 1.15f, 1.2f))));
        frame = new SceneObject("Board", table) { Size = new(PictureFrame.Size) };
        // The picture stays invisible until TakePlace fades it in. The loose piece hangs on the
        // table and not on this frame, so it can be seen meanwhile.
        frame.Add(new Group { Alpha = 0, FadesAsOne = true });
        board = PuzzleBoard.Add(frame);
        piece = new SceneObject("Piece", table) { Size = new(PieceSize) }.Add(new LoosePiece(board));
        // The loose piece is painted from board.Picture, so it has to be painted again when the
        // board has loaded.
        board.Loaded += piece.Repaint;
        coins = CurrencyStatView.AddOnTop(ui.Window, Currency.Coins);
    }

    public void Setup(PuzzleCollectionHandler handler)
    {
        puzzle = handler;
        // Pieces that the player lacks are covered. A newly rolled piece is still among them,
        // which gives TakePlace a cover to fly to and remove.
        board.Show(handler, handler.CurrentPuzzleName, index => !handler.Has(index));
        ShowRoll();
    }

    /// <summary>
    /// Closes the popup and opens the store. Free coins may be offered after that, and then the popup comes back.
    /// </summary>
    public void OpenStore()
    {
        Close();
        VisitStore();
    }

    protected override void OnStart() => Present();

    void ShowRoll()
    {
        if (puzzle?.RolledPiece is not { } rolled)
        {
            Close(); // the event has ended meanwhile
            return;
        }

        // Also hands the rolled index to the loose piece, so the picture on screen and the
        // duplicate test use the same number.
        var isDuplicate = puzzle.Has(piece.Index = rolled);
        subTitle.Text = isDuplicate
            ? Texts.Say("puzzle_piece_duplicate", "You have this piece already.")
            : Texts.Say("puzzle_piece_new", "A new piece for your picture!");
        duplicateReward.Text =
            string.Format(Texts.Say("puzzle_coins_desc", "+{0} coins to puzzle reward"), puzzle.CoinPerDuplicate);
        rerollButton.Text = string.Format(Texts.Say("puzzle_reroll_upper", "{0} REROLL"), puzzle.RerollCost);
        addToPuzzleButton.Text = isDuplicate
            ? Texts.Say("puzzle_keep_upper", "KEEP")
            : Texts.Say("puzzle_add_upper", "ADD TO PUZZLE");
        // A duplicate shows two buttons side by side, so both get the same width. For a new piece,
        // this button stands alone and is wider.
        addToPuzzleButton.Object.Width = isDuplicate ? rerollButton.Object.Width : 660;
        duplicateReward.Object.IsOn = rerollButton.Object.IsOn = coins.Object.IsOn = isDuplicate;
    }

    void Present()
    {
        TZAudioController.Play("JigsawCollectPiece");
        piece.Object.Grow(1, 0.5f, Ease.OutBack, from: 0.4f);
        piece.Object.Turn(4, 1.6f, Ease.InOutSine, from: -4).Yoyo();
        piece.Object.IsCalm = true;
    }

    /// <summary>
    /// When Reroll returns false, the order of the cases matters: an expired event keeps the
    /// current piece, and only a running event leads to the starter pack or, if that isn't
    /// relevant, to the store.
    /// </summary>
    void OnClick_Reroll()
    {
        if (puzzle?.RolledPiece == null)
            Close();
        else if (puzzle.Reroll())
            Run(Riffle());
        else if (puzzle.IsEventExpired)
            OnClick_AddToPuzzle();
        else if (TZStarterPackController.Instance is { } starterPack && TZStarterPackController.FeatureRelevant)
            Offer(starterPack);
        else
            OpenStore();
    }

    void Offer(TZStarterPackController starterPack)
    {
        Close();
        PurchaseProxy.CurrentPurchasePoint = PurchasePoint;
        starterPack.AccessPoint = TrackerPurchasePoints.StarterPackOOCFlow;
        App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZStarterPackPopup>()?.Then = (ComeBack, VisitStore);
    }

    void VisitStore() => TZStoreProxy.Open(PurchasePoint, outOfCredits: true, ComeBack)?.IsAwaited = true;

    /// <summary>Opens the popup again, since the end of the level waits until a piece is kept.</summary>
    void ComeBack() => puzzle?.ShowPiecePopup();

    void OnClick_AddToPuzzle()
    {
        // Asked before KeepRolledPiece, so that the answer describes the collection without this
        // piece. It decides which animation runs.
        var isDuplicate = puzzle?.Has(piece.Index) == true;
        puzzle?.KeepRolledPiece();
        ShowWords(false, Seconds);
        // The swaying from Present has to stop first, or it would compete with the turn and growth
        // that follow.
        piece.Object.StopTweens();
        piece.Object.IsCalm = false;
        Run(isDuplicate ? TurnToCoin() : TakePlace());
        // Runs beside the animation and doesn't wait for it, so whatever the animation shows has
        // to fit into Seconds. TakePlace needs about 1.05 seconds: 0.8 for the flight and 0.25 for
        // the fade.
        Run(Leave());

        IEnumerator Leave()
        {
            yield return new Spectator().Rest(Seconds);
            Close();
        }
    }

    /// <summary>Shows one piece after the other, slower and slower, and then the new one.</summary>
    IEnumerator Riffle()
    {
        // The roll has already been made when this starts. The pieces that flash by are only for
        // show, and ShowRoll sets the real one at the end.
        const int turns = 12;
        ShowWords(false, seconds: 1);
        yield return Wait.Seconds(0.2);
        for (var turn = 1; turn <= turns; turn++)
        {
            // Steps by 4 and wraps around, so the index stays below Pieces.
            piece.Index = (piece.Index + 4) % PuzzleCollectionHandler.Pieces;
            piece.Object.Grow(0.8f, 0.06f, from: 0.7f);
            TZAudioController.Play("PieceRiffle");
            // The waits grow evenly and add up to Seconds - 0.2. With 12 turns, the numbers 1 to
            // 12 sum to 78, so the total is 1.8 × 2 × 78 / 12 / 13 = 1.8 seconds. The first wait
            // is about 0.02 seconds and the last about 0.28.
            yield return Wait.Seconds((Seconds - 0.2) * 2 * turn / turns / (turns + 1));
        }

        // The texts and buttons change while they are faded out, and only then does ShowWords
        // bring them back.
        ShowRoll();
        ShowWords(true);
        Present();
    }

    IEnumerator TakePlace()
    {
        var cover = board.CoverOf(piece.Index);
        frame.Fade(1, 0.35f);
        piece.Object.Turn(0, 0.7f);
        // Shrinks the piece from its own size to that of a cell: a cell of 100 would give a scale
        // of 100 / 400 = 0.25.
        piece.Object.Grow(board.CellSize / PieceSize, 0.8f, Ease.InBack);
        yield return piece.Object.Fly(cover, 0.8f, Ease.InOutSine);

        TZAudioController.Play("PieceSnap");
        // The cover goes while the loose piece lies over it. The piece then fades to transparent,
        // which leaves the same part of the picture visible beneath.
        cover.IsOn = false;
        frame.Punch(0.03f, 0.25f);
        Sparks.Burst(piece.Object, reach: 3);
        piece.TintTo(SKColors.White.WithAlpha(0), 0.25f);
    }

    IEnumerator TurnToCoin()
    {
        // Narrows the piece to no width. The coin then widens from no width, so the two together
        // look like one card turning over.
        yield return piece.Object.Grow(new Vector2(0, 1), 0.3f, Ease.InQuad);

        // Placed on the table beside the frame, because the frame is still transparent when a
        // duplicate is kept.
        var prize = new SceneObject("Coin", frame.Parent) { Size = new(420, 500) };
        prize.Add(new Prize { Picture = "coin", Text = $"+{puzzle!.CoinPerDuplicate}", Glows = true });
        TZAudioController.Play("Plop");
        Sparks.Burst(prize, reach: 3);
        prize.Grow(Vector2.One, 0.4f, Ease.OutBack, from: new(0, 1));
    }

    void ShowWords(bool show, float seconds = 0.3f)
    {
        // Faded buttons would still take up their place, so touches are switched off with them.
        // This also prevents a second choice during an animation.
        foot.GetOrAdd<Group>().ReceivesTouches = show;
        foot.Fade(show ? 1 : 0, seconds);
        title.Object.Fade(show ? 1 : 0, seconds);
    }

    sealed class LoosePiece(PuzzleBoard board) : Painting
    {
        public int Index { get; set => Change(ref field, value); }

        /// <summary>
        /// Adds 168 on each side (400 × 0.42), since a piece can reach beyond its box.
        /// </summary>
        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, PieceSize * 0.42f, PieceSize * 0.42f);

        protected override void Paint(SKCanvas canvas, Painters.Look look, SKRect box) =>
            PuzzleArt.Piece(canvas, look, box, Index, board.Picture);
    }
}
