using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.ImageQuiz;

/// <summary>
/// Lets the player type an answer, take it back and get a hint. A full answer is submitted as soon as its tiles lie
/// still.
/// </summary>
public sealed class ImageQuizDisplayWord(Easel easel, Action<string> submit) : Component
{
    const float BACK_TRACK_DELAY = 0.033f;

    SceneObject? caret;

    /// <summary>Raised when a letter was typed.</summary>
    public event Action? OnInputProcessed;

    /// <summary>Whether letters can be typed. They can't while others go back, nor when the answer is full.</summary>
    public bool AllowInput { get; set; }

    public bool AllowErase { get; set; }

    AnswerTray Tray => easel.Tray;

    /// <summary>Starts anew after the tray was laid for another answer.</summary>
    public void Initialize()
    {
        StopRoutines();
        AllowInput = true;
        AllowErase = true;
        RefreshUI();
    }

    public void AddInput(LetterKey key)
    {
        if (!AllowInput || Tray.FirstEmpty is not { } cell)
            return;

        cell.Put(key);
        MinigameAudioController.PlayGameSpecificSound("PlaceLetter");
        OnInputProcessed?.Invoke();
        RefreshUI();
    }

    /// <summary>Takes back a letter and all that were typed after it.</summary>
    public void EraseLetter(AnswerCell cell)
    {
        if (AllowInput && AllowErase && cell.Key != null)
            Erase(cell.Index);
    }

    /// <summary>Takes back everything that was typed, and gives one letter for good.</summary>
    public void GiveLetterHint()
    {
        var chosen = Tray.Cells.Where(cell => !cell.IsGiven).ToList().Draw();
        var letter = Tray.Answer[chosen.Index];
        Erase(from: 0);
        chosen.Give(letter);
        easel.Keyboard.Free(letter)?.Hide();
        MinigameAudioController.PlayGameSpecificSound("PlaceLetter");
        MoveIndicator();
    }

    static void PaintCaret(SKCanvas canvas, Look look, SKRect box)
    {
        using var rim = Shapes.Rounded(box.Shrunk(3), box.Width * look.Skin.Corners.Tile);
        canvas.Stroke(rim, Palette.Glow.Opacity(0.6f), 12, blur: 10);
        canvas.Stroke(rim, look.Skin.Price.Light, 6);
    }

    void Erase(int from)
    {
        AllowInput = false;
        Tray.TakeBack(from, step: BACK_TRACK_DELAY / Math.Max(1, Tray.Cells.Count(cell => cell.Letter != null)));
        Run(Settle(then: () =>
        {
            AllowInput = true;
            RefreshUI();
        }));
    }

    void RefreshUI()
    {
        MoveIndicator();
        if (!Tray.IsFull)
            return;

        AllowInput = false;
        Run(Settle(then: () => submit(Tray.Text)));
    }

    IEnumerator Settle(Action then)
    {
        yield return null;
        yield return Wait.While(() => Tray.IsAnimating);
        then();
    }

    void MoveIndicator()
    {
        caret.Alive()?.Destroy();
        caret = Tray.FirstEmpty is { } cell ? new SceneObject("Caret", cell.Object) { IsCalm = true }.Fill() : null;
        caret?.Add(new Painting(PaintCaret, margin: 24, state: "caret"));
        caret?.Fade(0.4f, 0.8f, Ease.InOutSine, from: 1).Yoyo();
    }
}
