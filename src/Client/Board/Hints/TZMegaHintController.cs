using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Does what the wand does: it reveals five letters at once, in several words if possible.</summary>
public sealed class TZMegaHintController : MonoSingleton<TZMegaHintController>
{
    const int NumMegaHints = 5;
    const float TimePerAnim = 0.1f, TimePerSecondary = 0.1f, Rest = 0.88f, TutorialPause = 0.6f;

    /// <summary>The distance from which a letter flies in.</summary>
    const float Reach = 500;

    /// <summary>The drawing order during the lesson: all of these lie above the darkened screen.</summary>
    const int RayOrder = 51, CellOrder = 52, LetterOrder = 53;

    Action? endTutorial;

    /// <summary>Whether the wand can be used. It can't while its letters fly.</summary>
    public bool CanHint { get; private set; } = true;

    /// <summary>A discount on the wand.</summary>
    public LimitedTimeHintOffer Offer { get; } = new(TokenHintType.Hint_B, () => App.GetGameEcon().HintMEGACost);

    static MainController? Level => MainController.Instance;

    /// <summary>
    /// Pays, reveals the letters and saves before anything moves, so that a player who leaves meanwhile loses nothing.
    /// </summary>
    /// <param name="freeHint">
    /// Whether this is the lesson's free try, which is shown on a dark screen and with rays.
    /// </param>
    public void OnMegaHintPressed(bool freeHint)
    {
        if (!CanHint || WordRegion.Instance is not { } board || TZFTUXManager.Instance.IsShowing)
            return;

        var chosen = HintChoice.Mega(
            [.. board.Lines.Select(line => line.Progress)], NumMegaHints, App.GetGameEcon().MegaHintLogicVer,
            Stage.Dice, board.LineInTurn);
        if (chosen.Count == 0 || !freeHint && !Pay())
            return;

        CanHint = false;
        TZFastFinishOfferManager.UiController?.MegaHintUsed(pause: !freeHint);
        board.AddLevelCompleteBlocker(LevelCompleteBlockerType.MEGA_HINT, this);
        Count(freeHint);
        var cells = chosen.Select(letter => Reveal(board, board.Lines[letter.Line], letter.Cell))
            .OfType<Cell>().ToList();
        Run(CoolMegaHint(board, cells, tutorial: freeHint));
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnMegaHintInventoryChanged, OnMegaHintInventoryChanged);
        Bus.Hear(Notifications.OnHintUsed, OnHintUsed);
    }

    protected override void OnDisable() => EndTutorial();

    // The button can't hear these notifications itself, because a hidden button hears nothing.
    void OnMegaHintInventoryChanged() => HintFeatureManager.Instance?.MegaHintButton?.UpdateDisplay();
    void OnHintUsed() => OnMegaHintInventoryChanged(); // the first use unlocks the button for good

    static Cell? Reveal(WordRegion board, LineWord line, int index)
    {
        var cell = line.Cells[index];
        if (cell.IsShown)
        {
            // This cell was chosen twice, for two crossing words. The player has paid for another letter.
            if (board.Lines.FirstOrDefault(other => !other.IsShown) is not { } open)
                return null;
            (line, cell) = (open, open.HiddenCells.First());
        }

        cell.Reveal();
        line.CheckShown();
        board.MegalHint(line, cell);
        return cell;
    }

    static void PaintRays(SKCanvas canvas, Look look, SKRect box) =>
        Rays.Paint(canvas, box.Centre, box.Width / 2, count: 12, Palette.Glow, Palette.Glow.Opacity(0.8f), time: 0);

    bool Pay()
    {
        if (App.Player.MegaHints > 0)
        {
            App.Player.CreditMegaHints(-1, spends: true);
            Level?.MegaTokensUsed += 1;
            TrackerManager.Instance.Track(
                Events.HINT_TOKEN_SPENT, new Dictionary<string, object?> { ["type"] = Events.TZ_MEGA_HINT });
            return true;
        }

        var why = new Dictionary<string, object?> { ["Mega Hint Discount"] = Offer.IsAvailable };
        if (CurrencyController.DebitBalance(HintPrice.Mega, Events.TZ_MEGA_HINT, why, animated: false))
            return true;

        TZStoreProxy.Open(TrackerPurchasePoints.Game_HMG_OOC, outOfCredits: true);
        return false;
    }

    void Count(bool isFree)
    {
        Prefs.AddToNumHint();
        App.Player.Properties.LifetimeMegaHints++;
        Level?.HintsUsedMega += 1;
        if (isFree)
        {
            Level?.FreeHintsUsed = true;
            return;
        }

        Bus.Post(this, Notifications.OnHintUsed);
        TrackerManager.Instance.Track(Events.TZ_MEGA_HINT);
        WordRegion.CountForChapter();
    }

    IEnumerator CoolMegaHint(WordRegion board, List<Cell> cells, bool tutorial)
    {
        TZAudioController.Play(GeneralClip.UseHint);
        if (tutorial)
        {
            BeginTutorial(cells);
            yield return Wait.Seconds(TutorialPause);
        }

        foreach (var (note, cell) in cells.Index())
            yield return CellAnimation(cell, note);

        yield return Wait.Seconds(Rest + (tutorial ? TutorialPause : 0));
        EndTutorial();
        board.RemoveLevelCompleteBlocker(LevelCompleteBlockerType.MEGA_HINT);
        CanHint = true;
        TZFastFinishOfferManager.UiController?.MegaHintUsed(pause: false);
    }

    /// <summary>Lets a letter fly in like a shooting star. Each letter lands with a higher note.</summary>
    IEnumerator CellAnimation(Cell cell, int note)
    {
        if (cell.IsDestroyed || cell.HasLetter) // the player has found its word meanwhile
            yield break;

        var (sin, cos) = MathF.SinCos(Stage.Dice.NextSingle() * MathF.Tau);
        var goal = cell.Object.ToWorld.Translation;
        cell.ShowHint(goal + new Vector2(cos, sin) * Reach, TimePerAnim, impact: 2);
        yield return Wait.Seconds(TimePerAnim);

        TZAudioController.Play($"WandLetter{note + 1}");
        yield return cell.Object.Shake(TimePerSecondary, strength: 5);
    }

    /// <summary>Darkens the screen except for the cells that are about to be filled.</summary>
    void BeginTutorial(List<Cell> cells)
    {
        ScreenOverlay.Instance?.ToggleDarkener(true, animated: false, 0.4f);
        endTutorial = () => ScreenOverlay.Instance?.ToggleDarkener(false, animated: true, 0.4f);
        Raise(MonoUtils.Instance?.TextFlyTransform, LetterOrder);
        foreach (var cell in cells)
        {
            var rays = new SceneObject("Rays", cell.Object.Parent) { Size = cell.Object.Size * 2.5f };
            rays.Position = rays.PositionOn(cell.Object);
            rays.Add(new Painting(PaintRays, state: "wand"));
            rays.Add(new Raised { Order = RayOrder });
            rays.Add(new CRotate { Speed = 30 });
            rays.Grow(1, 0.4f, Ease.OutBack, from: 0);
            endTutorial += rays.Destroy;
            Raise(cell.Object, CellOrder);
        }

        void Raise(SceneObject? thing, int order)
        {
            if (thing?.Add(new Raised { Order = order }) is { } raised)
                endTutorial += raised.Remove;
        }
    }

    void EndTutorial()
    {
        endTutorial?.Invoke();
        endTutorial = null;
    }
}
