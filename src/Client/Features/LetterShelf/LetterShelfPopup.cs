using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.LetterShelf;

/// <summary>
/// Sells letters on a shelf that covers the wheel. The board stays in sight, since a bought letter flies to every cell
/// that hides it.
/// </summary>
public abstract class LetterShelfPopup : EventPopup
{
    const int Slots = 5;
    const byte Darkness = 190;
    const float Pitch = 186, ShelfY = -62, AutoCloseSeconds = 2;

    readonly List<ShelfTile> tiles = [];
    SceneObject shelf = null!;
    Label caption = null!;
    string lettersAvailable = "";
    bool isLit;

    protected abstract string Title { get; }

    /// <summary>The line above the tiles.</summary>
    protected abstract string Caption { get; }

    protected abstract TrackerPurchasePoints OutOfCoins { get; }

    /// <summary>The letters on the wheel. A letter that is there twice is listed twice.</summary>
    protected static string LevelLetters =>
        WordRegion.Instance?.GameLevel?.Word.Replace("|", "").ToUpperInvariant() ?? "";

    public static bool IsVowel(char letter) => "AEIOU".Contains(letter);

    /// <summary>The cells in which the board still hides a letter.</summary>
    public static List<(LineWord Line, Cell Cell)> CellsHiding(char letter) =>
    [
        .. (WordRegion.Instance?.Lines ?? []).SelectMany(line => line.HiddenCells.Select(cell => (line, cell)))
            .Where(place => place.cell.Letter == $"{letter}").DistinctBy(place => place.cell),
    ];

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        CloseButton close = null!;
        new SceneObject("Beside", ui.Window).CoverScreen().Add(new TapBeside(() => close));

        shelf = new SceneObject("Shelf", ui.Window) { Anchor = new(0.5f, 0), Size = new(1010, 500) };
        shelf.Add(new Painting(PaintShelf, margin: 60, state: "letter shelf") { IsTouchable = true });
        shelf.Add(new Shaped(shape => shelf.Y = LevelPlace.WheelY(shape) + shape.Pick(0, 40, 40)));
        new SceneObject("Title", shelf) { Anchor = new(0.5f, 1), Y = 14, Size = new(600, 104) }
            .Add(new Ribbon { Text = Title, Tone = Tone.Info });
        caption = new SceneObject("Caption", shelf) { Y = 142, Size = new(900, 56) }
            .Add(new Label("", Theme.Skin.OnDark(38)) { Wraps = false });
        close = new SceneObject("Close", shelf) { Anchor = Vector2.One, Position = new(-34, -14), Size = new(96) }
            .Add(new CloseButton { IsSilent = true });
        close.Clicked += Close;

        CurrencyStatView.AddOnTop(ui.Window, Currency.Coins, () => GoToStore(OutOfCoins));
    }

    public override void Close()
    {
        PutOutLight();
        base.Close();
    }

    /// <summary>The letters for sale, in the order of the shelf. Only the first five have room.</summary>
    protected abstract string ChooseLetters();

    /// <summary>The price of a letter that the board still hides. Below 0 it is free; at 0 it isn't for sale.</summary>
    protected abstract decimal PriceOf(char letter);

    /// <summary>The name under which the analytics count the coins that are spent.</summary>
    protected abstract string SourceOf(char letter);

    protected abstract void OnBought();

    /// <summary>Opens the shelf again when the player has left the store.</summary>
    protected abstract void ComeBack();

    protected override void OnStart()
    {
        if (WordRegion.Instance is not { IsLevelCompletionFlowInProgress: false } board ||
            board.GetFirstIncompleteWord() == null)
        {
            Close();
            return;
        }

        lettersAvailable = string.Concat(ChooseLetters().Take(Slots));
        foreach (var (i, letter) in lettersAvailable.Index())
        {
            var at = new Vector2((i - (lettersAvailable.Length - 1) / 2f) * Pitch, ShelfY + ShelfTile.Size / 2);
            var place = new SceneObject($"Letter{i + 1}", shelf) { Position = at };
            var tile = place.Add(new ShelfTile(place, letter));
            tile.Clicked += () => OnLetterClicked(letter, tile);
            tiles.Add(tile);
        }

        shelf.MoveY(shelf.Y, 0.3f, Ease.OutBack, from: shelf.Y - 160);
        Light(board);
        SetupButtons();

        // For scripts: a number stands for a letter that is still for sale.
        Facts.Tell("for sale", () => tiles.Count(tile => tile.IsInteractable));
        Facts.Show("buy", number => tiles.Where(tile => tile.IsInteractable).Skip(int.Parse(number) - 1).Take(1)
            .Select(tile => tile.Object.ToWorld.Translation));
    }

    protected override void OnDisable()
    {
        PutOutLight();
        base.OnDisable();
    }

    decimal GetCostForLetter(char letter) => CellsHiding(letter).Count > 0 ? PriceOf(letter) : 0;

    void Light(WordRegion board)
    {
        if (GameMaskOverlay.Instance is not { } overlay)
            return;

        isLit = true;
        overlay.SetOptions(Theme.Skin.Shadow.WithAlpha(Darkness), fadeInDuration: 0.25f, fadeOutDuration: 0.15f);
        overlay.ShowOnly(this, board.Object, Object, MonoUtils.Instance?.TextFlyTransform);
    }

    void PutOutLight()
    {
        if (isLit)
            GameMaskOverlay.Instance?.CloseOverlay();
        isLit = false;
    }

    void SetupButtons()
    {
        caption.Text = Caption;
        foreach (var (tile, letter) in tiles.Zip(lettersAvailable))
            tile.Setup(GetCostForLetter(letter));
        if (lettersAvailable.All(letter => CellsHiding(letter).Count == 0))
            Run(AutoClose());
    }

    /// <summary>Closes the shelf when nothing is left to sell. If the level is solved, this happens sooner.</summary>
    IEnumerator AutoClose()
    {
        yield return Wait.Seconds(WordRegion.Instance?.GetFirstIncompleteWord() == null ? 0.6 : AutoCloseSeconds);
        Close();
    }

    void OnLetterClicked(char letter, ShelfTile tile)
    {
        var cost = tile.Cost;
        if (cost > 0 && !CurrencyController.DebitBalance(cost, SourceOf(letter)))
        {
            GoToStore(OutOfCoins);
            return;
        }

        Handler?.OnMyPopupWasClosed_action = null; // after a purchase, no list of events opens again
        OnBought();
        Reveal(letter, tile.Object);
        SetupButtons();
    }

    /// <summary>Lets the letter fly to all cells that hide it, at once.</summary>
    void Reveal(char letter, SceneObject tile)
    {
        var board = WordRegion.Instance!;
        board.IsMovingObjectCollected = false;
        foreach (var (line, cell) in CellsHiding(letter))
            board.DoFreeHint(line, cell, tile);
    }

    void GoToStore(TrackerPurchasePoints point)
    {
        Handler?.OnMyPopupWasClosed_action = null;
        Close();
        TZStoreProxy.Open(point, outOfCredits: true, ComeBack);
    }

    static void PaintShelf(SKCanvas canvas, Look look, SKRect box)
    {
        Tray.Paint(canvas, look, box);
        using var plank = Shapes.Rounded(Geometry.Box(box.Left + 24, box.MidY - ShelfY, box.Width - 48, 34), 10);
        canvas.DropShadow(plank, look.Skin.Felt.Shade.Opacity(0.7f), drop: 22, blur: 22);
        canvas.DropShadow(plank, look.Skin.Wood.Lip, drop: 9, blur: 0);
        Surfaces.WoodBoard(canvas, look, plank);
    }
}
