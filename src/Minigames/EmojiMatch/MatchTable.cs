using System.Numerics;
using SkiaSharp;

namespace Glyphora.Minigames.EmojiMatch;

/// <summary>
/// A row of pictures above a row of words. One of each can be selected, and the end of a drag ties the two together.
/// </summary>
public sealed class MatchTable : Component, IDrag
{
    const float Gap = 22;

    internal static readonly SKColor BrownPathColor = new(81, 59, 39);

    static readonly SKColor GreenPathColor = new(49, 168, 65), RedPathColor = new(190, 10, 32);

    readonly List<EmojiMatchDisplay> cards = [], phrases = [];
    readonly List<(Twine Line, EmojiMatchDisplay Card, EmojiMatchDisplay Phrase)> links = [];
    readonly SceneObject papers, threads;
    readonly Twine draggingLine;
    EmojiMatchDisplay? selectedCard, selectedPhrase;

    public MatchTable(SceneObject place)
    {
        (papers, threads) = (new("Papers", place), new("Links", place));
        draggingLine = new SceneObject("Line", place, active: false).Add(new Twine { Colour = BrownPathColor });
    }

    /// <summary>
    /// Raised with true when all pairs are tied, and with false when two papers are tied that are no pair.
    /// </summary>
    public event Action<bool>? Decided;

    /// <summary>Whether taps are ignored, because the board is decided or there is none.</summary>
    public bool BlockInput { get; private set; } = true;

    /// <summary>
    /// Whether a drag is under way that began on this board. One that began on the last board, before its time ran out,
    /// ties nothing.
    /// </summary>
    public bool IsDragging { get; private set; }

    public (EmojiMatchDisplay Card, EmojiMatchDisplay Phrase) FirstPair =>
        (cards[0], phrases.First(phrase => phrase.Index == cards[0].Index));

    public void Lay(IReadOnlyList<MatchPair> pairs)
    {
        ClearLevel();
        foreach (var (index, pair) in pairs.Index())
        {
            Deal(cards, new EmojiMatchCardDisplay(new($"Card_{index}", papers), this, pair.Emojis) { Index = index });
            Deal(phrases,
                new EmojiMatchPhraseDisplay(new($"Phrase_{index}", papers), this, pair.Phrase) { Index = index });
        }

        Arrange();
        BlockInput = false;

        void Deal(List<EmojiMatchDisplay> row, EmojiMatchDisplay item)
        {
            item.Place.Add(item);
            item.Place.Grow(1, 0.15f, Ease.OutBack, from: 0.8f);
            row.Insert(Stage.Dice.Next(item.Index + 2) == 0 ? row.Count : 0, item);
        }
    }

    /// <summary>Paints the pictures of a board ahead.</summary>
    public void Prepare(IReadOnlyList<MatchPair> pairs)
    {
        foreach (var keys in pairs.Select(pair => pair.Emojis))
        {
            foreach (var key in keys)
                EmojiDisplay.Prepare(key, EmojiMatchCardDisplay.CellSize(CardSize(pairs.Count), keys.Length));
        }
    }

    public void ClearLevel()
    {
        BlockInput = true;
        IsDragging = false;
        draggingLine.Object.IsOn = false;
        (selectedCard, selectedPhrase) = (null, null);
        papers.DestroyChildren();
        threads.DestroyChildren();
        cards.Clear();
        phrases.Clear();
        links.Clear();
    }

    public void Arrange()
    {
        if (cards.Count == 0)
            return;

        var size = CardSize(cards.Count);
        Row(cards, size, side: 1);
        Row(phrases, size with { Y = Object.Height * 0.26f }, side: -1);
        links.ForEach(link => link.Line.Tie(link.Card.GetLinePosition(), link.Phrase.GetLinePosition()));

        void Row(List<EmojiMatchDisplay> row, Vector2 each, int side)
        {
            foreach (var (i, item) in row.Index())
                item.Lie(new((i - (row.Count - 1) / 2f) * (each.X + Gap), side * (Object.Height - each.Y) / 2), each);
        }
    }

    /// <summary>Whether a paper in the same row is selected.</summary>
    public bool HasSelectionLike(EmojiMatchDisplay item) => SelectionOf(item) != null;

    public void Select(EmojiMatchDisplay item)
    {
        ref var selection = ref SelectionOf(item);
        if (BlockInput || selection == item)
            return;

        selection?.SetState(MatchDisplayState.Unselected);
        selection = item;
        item.SetState(MatchDisplayState.Selected);
        MinigameAudioController.PlayButtonSound();
    }

    /// <summary>
    /// Deselects a paper. The one where a drag began stays selected until there is something at the other end.
    /// </summary>
    public void MaybeDeselect(EmojiMatchDisplay item, bool dragging)
    {
        var other = item is EmojiMatchCardDisplay ? selectedPhrase : selectedCard;
        if (BlockInput || dragging && other == null)
            return;

        item.SetState(MatchDisplayState.Unselected);
        if (SelectionOf(item) == item)
            SelectionOf(item) = null;
    }

    public void OnDragBegin(Pointer pointer) => IsDragging = !BlockInput;

    public void OnDrag(Pointer pointer)
    {
        var from = selectedCard ?? selectedPhrase;
        draggingLine.Object.IsOn = IsDragging && from != null;
        if (from != null)
        {
            var to = from == selectedCard ? selectedPhrase?.GetLinePosition() : null;
            draggingLine.Tie(from.GetLinePosition(), to ?? Object.FromWorld(pointer.At));
        }
    }

    public void OnDragEnd(Pointer pointer)
    {
        if (!IsDragging)
            return;

        var (card, phrase) = (selectedCard, selectedPhrase);
        IsDragging = false;
        draggingLine.Object.IsOn = false;
        selectedCard = null;
        selectedPhrase = null;
        if (card != null && phrase != null && !pointer.IsCancelled)
            CheckMatch(card, phrase);
        else
        {
            card?.SetState(MatchDisplayState.Unselected);
            phrase?.SetState(MatchDisplayState.Unselected);
        }
    }

    /// <summary>Where the bot drags next: from one pin to another.</summary>
    public IEnumerable<Vector2> NextTouch(bool toWin) =>
        !BlockInput && cards.Find(card => !card.Completed) is { } from &&
        phrases.Find(phrase => !phrase.Completed && phrase.Index == from.Index == toWin) is { } to
            ? [Object.AtWorld(from.GetLinePosition()), Object.AtWorld(to.GetLinePosition())]
            : [];

    Vector2 CardSize(int pairs) => new((Object.Width + Gap) / pairs - Gap, Object.Height * (pairs > 2 ? 0.4f : 0.46f));

    ref EmojiMatchDisplay? SelectionOf(EmojiMatchDisplay item) =>
        ref item is EmojiMatchCardDisplay ? ref selectedCard : ref selectedPhrase;

    void CheckMatch(EmojiMatchDisplay card, EmojiMatchDisplay phrase)
    {
        var isMatch = card.Index == phrase.Index;
        var line = new SceneObject("Link", threads).Add(new Twine { Colour = isMatch ? GreenPathColor : RedPathColor });
        line.Tie(card.GetLinePosition(), phrase.GetLinePosition());
        line.Pluck();
        links.Add((line, card, phrase));
        phrase.CompleteMe(isMatch);
        card.CompleteMe(isMatch);

        var isWon = cards.TrueForAll(each => each.Completed);
        MinigameAudioController.PlayGameSpecificSound(isWon ? "Win" : isMatch ? "Correct" : "Wrong");
        BlockInput = isWon || !isMatch;
        if (BlockInput)
            Decided?.Invoke(isWon);
    }
}
