namespace Glyphora.Minigames.Just2Emojis;

/// <summary>The lesson, which leads through the first answer letter by letter. It is given once in a visit.</summary>
public sealed class Just2EmojisFTUXManager(Easel easel)
{
    const float IdleSeconds = 3;

    bool checkedFTUX;
    Tween? opening;

    public bool IsRunning { get; private set; }

    char? NextLetter => easel.Tray.FirstEmpty is { } cell ? easel.Tray.Answer[cell.Index] : null;

    public void StartLevel(int playerLevel)
    {
        opening?.Stop();
        IsRunning = !checkedFTUX && playerLevel == 0;
        easel.Hint.Object.IsOn = !IsRunning;
        if (IsRunning)
            opening = easel.Clue.Sequence().Wait(0.5f).Call(() => Highlight(handAfter: 1)).Wait(1).Call(Instruct);
    }

    /// <summary>Whether a tile may be tapped. During the lesson, that is any tile with the next letter.</summary>
    public bool Accepts(LetterKey tile) => !IsRunning || tile.Letter == NextLetter;

    /// <summary>Called when a letter was placed.</summary>
    public void Advance()
    {
        if (!IsRunning)
            return;

        opening?.Stop();
        Instruct();
        Highlight(handAfter: IdleSeconds);
        if (NextLetter == null)
        {
            IsRunning = false;
            checkedFTUX = true;
        }
    }

    void Instruct() => easel.Guide.Say(Localization.Localize(
        "two_pictures_lesson", "Two pictures, one answer. Tap its letters. A wrong answer ends the game!"));

    void Highlight(float handAfter)
    {
        var next = NextLetter is { } letter ? easel.Keyboard.Free(letter) : null;
        foreach (var tile in easel.Keyboard.Keys)
            tile.IsLit = tile == next;
        if (next != null)
            easel.Guide.Point(next.Object, handAfter);
    }
}
