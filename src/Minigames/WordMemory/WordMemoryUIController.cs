/*
 * Lays out the memory table and passes on what happens to its cards. LoadLevel replaces the cards,
 * picks the rows that suit their number and deals them in one after another. Arrange computes the
 * size of cards and table from rows and the window's shape, and it serves both a new deal and a
 * change of the window. The manager reads Cards to judge the game and calls TurnAll and ShowLives
 * to show its course.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames.WordMemory;

/// <summary>Shows the felt table with its cards, the theme's name above it, and the lives at its foot.</summary>
public sealed class WordMemoryUIController
{
    const float Gap = 18, Rim = 48, AroundTable = 290, DealStep = 0.04f;

    /// <summary>How many cards lie in each row, for three pairs, for four, and so on.</summary>
    static readonly int[][] Layout =
    [
        [3, 3], [2, 3, 3], [2, 3, 3, 2], [3, 3, 3, 3], [3, 4, 4, 3], [4, 4, 4, 4], [3, 4, 4, 4, 3], [4, 4, 4, 4, 4],
    ];

    readonly List<CardItem> cards = [];
    readonly Action<CardItem> pressed;
    readonly SceneObject table, cardParent, heart;
    readonly ThemeRibbon theme;
    readonly Label livesText;
    /// <summary>
    /// Starts with a valid layout, because Arrange may be called before any cards are dealt.
    /// </summary>
    int[] rows = Layout[0];

    public WordMemoryUIController(SceneObject field, Action<CardItem> pressed)
    {
        this.pressed = pressed;
        table = new SceneObject("Table", field);
        table.Add(new Painting(Tray.Paint, margin: 70, state: "table"));
        cardParent = new SceneObject("Cards", table) { Y = -10 };
        theme = new(table, y: 14);

        var plaque = new SceneObject("Lives", table) { Anchor = new(0.5f, 0), Y = -14, Size = new(300, 92) };
        plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        heart = new SceneObject("Heart", plaque) { X = -92, Size = new(MinigameLivesDisplay.HeartSize) };
        heart.Add(new Artwork { Name = MinigameLivesDisplay.Heart });
        livesText = new SceneObject("Count", plaque) { X = 36, Size = new(170, 70) }
            .Add(new Label("", Theme.Skin.OnDark(46)) { Wraps = false });
        field.Add(new Shaped(Arrange));
    }

    public IReadOnlyList<CardItem> Cards => cards;

    public void LoadLevel(string category, IReadOnlyList<string> words)
    {
        cardParent.DestroyChildren();
        cards.Clear();
        theme.Show(category);
        // The table of layouts begins at three pairs, so 12 words make 6 pairs and entry 3, four
        // rows of three. Fewer than 3 or more than 10 pairs have no entry.
        rows = Layout[words.Count / 2 - 3];
        foreach (var word in words)
        {
            var place = new SceneObject("Card", cardParent, active: false) { Scale = default };
            cards.Add(place.Add(new CardItem(place, word, pressed)));
        }

        // Cards get their size and place while still hidden, and only then are they switched on
        // and grown from nothing. Each starts 0.02 seconds after the one before, so the last of 20
        // starts after 0.38.
        Arrange(new(table.Stage.Screen.Canvas.Y));
        foreach (var (index, card) in cards.Index())
        {
            card.Object.IsOn = true;
            card.Object.Sequence().Wait(index * DealStep / 2).Append(card.Object.Grow(1, 0.3f, Ease.OutBack));
        }
    }

    public void ShowLives(int lives, int most)
    {
        livesText.Text = $"{lives} / {most}";
        // At the start of a level both numbers are equal and the heart keeps still.
        if (lives < most)
            heart.Punch(by: -0.4f, seconds: 0.4f);
    }

    /// <returns>A motion that ends when the last card lies still.</returns>
    public Tween TurnAll(bool faceUp)
    {
        MinigameAudioController.PlayGameSpecificSound("CardTurn");
        // ToList makes every card turn now, since Select alone would run lazily. Taking the last
        // element requires at least one card.
        return cards.Select(card => card.Turn(faceUp)).ToList()[^1];
    }

    /// <summary>Places the cards, as large as the window allows.</summary>
    void Arrange(Shape shape)
    {
        // A row of n cards has only n - 1 gaps, so one gap is added before dividing and taken off
        // each share. With a canvas 1080 wide and four columns, 962 / 4 - 18 gives 222.5.
        var width = (Screen.CanvasWidth - 40 - 2 * Rim + Gap) / rows.Max() - Gap;
        var room = shape.Height - MinigamesCheckpointSlider.Height - AroundTable - 2 * Rim;
        // Cards are at most a tenth taller than wide, and flatter when the rows would not fit the
        // window's height otherwise.
        var size = new Vector2(width, Math.Min(width * 1.1f, room / rows.Length - Gap));
        var step = size + new Vector2(Gap);
        table.Size = new(rows.Max() * step.X - Gap + 2 * Rim, rows.Length * step.Y - Gap + 2 * Rim + 50);

        // Centres each row on its own: three cards stand at -1, 0 and 1 steps, four at -1.5 to
        // 1.5. The first row gets the greatest height and so lies on top.
        var places = rows.SelectMany((count, row) => Enumerable.Range(0, count)
            .Select(column => new Vector2(column - (count - 1) / 2f, (rows.Length - 1) / 2f - row) * step));
        // Zip ends with the shorter list, so nothing is placed while there are no cards.
        foreach (var (card, place) in cards.Zip(places))
        {
            card.Object.Position = place;
            card.Object.Size = size;
        }
    }
}
