using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.EmojiMatch;

/// <summary>
/// Builds the cork board, with the lives above it and the time below, and the hand that shows how to tie a pair.
/// </summary>
public sealed class EmojiMatchUIController
{
    const float HandSize = 150, HandSeconds = 2;

    /// <summary>From the hand's middle to the tip of its finger.</summary>
    static readonly Vector2 Fingertip = new(-14, 66);

    readonly Client.ProgressBar timerSlider;
    readonly SceneObject board;
    SceneObject? lesson;

    public EmojiMatchUIController(SceneObject field)
    {
        var legs = new SceneObject("Legs", field) { Pivot = new(0.5f, 1) };
        legs.Add(new Painting(Easel.PaintLegs, margin: 40, state: "easel's legs"));
        board = new SceneObject("Board", field);
        board.Add(new Painting(CorkBoard.Paint, margin: 70, state: "cork board"));
        var cards = new SceneObject("Table", board).Fill(left: 34, top: 74, right: 34, bottom: 80);
        Table = cards.Add(new MatchTable(cards));

        var plaque = new SceneObject("Lives", board) { Anchor = new(0.5f, 1), Y = 4, Size = new(310, 100) };
        plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        Lives = new(new SceneObject("Hearts", plaque));

        var time = new SceneObject("Time", board) { Anchor = new(0.5f, 0), Y = -4, Size = new(760, 100) };
        time.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        timerSlider = new SceneObject("Bar", time).Fill(110, 26, 36, 26).Add<Client.ProgressBar>();
        new SceneObject("Watch", time) { Anchor = new(0, 0.5f), Position = new(44, 10), Size = new(124) }
            .Add(new Artwork { Name = "match-stopwatch" });

        Guide = new(field);
        field.Add(new Shaped(shape =>
        {
            board.Size = new(1050, shape.Pick(860, 1080, 1240));
            board.Y = shape.Pick(50, 80, 110);
            var top = board.Y + board.Height / 2 + shape.Pick(60, 130, 150);
            var foot = shape.Pick(76, 115, 150);
            legs.Y = top;
            legs.Size = new(900, top + (shape.Height - MinigamesCheckpointSlider.Height) / 2 - foot);
            Guide.Slip.Y = foot;
            Table.Arrange();
        }));
    }

    public MatchTable Table { get; }

    public MinigameLivesDisplay Lives { get; }

    public Guide Guide { get; }

    /// <param name="left">The part of the time that is left, from 1 to 0.</param>
    public void ShowTime(float left) => timerSlider.Fill = left;

    /// <summary>
    /// Lets a hand draw a thread from the first card to its word, again and again, until the player has tied them.
    /// </summary>
    public void StartFTUX()
    {
        var (card, phrase) = Table.FirstPair;
        var place = lesson = new SceneObject("Showing", Table.Object);
        var line = new SceneObject("Thread", place).Add(new Twine { Colour = Palette.Glow });
        var hand = new SceneObject("Hand", place) { Size = new(HandSize) };
        hand.Add(new Artwork { Name = "hand" });
        place.Sequence().Append(place.Animate(0, 1, HandSeconds, Draw, Ease.Linear))
            .Call(() => hand.IsOn = false).Wait(0.2f).Call(() => hand.IsOn = true).Loop();

        void Draw(float progress)
        {
            var tip = Vector2.Lerp(card.GetLinePosition(), phrase.GetLinePosition(), progress);
            line.Tie(card.GetLinePosition(), tip);
            hand.Position = tip - Fingertip;
            place.GetOrAdd<Group>().Alpha = card.Completed ? 0 : 1;
        }
    }

    public void EndFTUX()
    {
        lesson.Alive()?.Destroy();
        lesson = null;
    }
}
