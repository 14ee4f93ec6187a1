using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.EmojiMatch;

public enum MatchDisplayState
{
    Unselected,
    Selected,
    Correct,
    Incorrect,
}

/// <summary>
/// A paper on the board, with a pin to which the twine is tied. The colours of its rim and its pin tell its state.
/// </summary>
public abstract class EmojiMatchDisplay : Component, IPress, IClick, IHover
{
    /// <summary>The part of the paper's height that the pin takes.</summary>
    protected const float PinRoom = 60;

    readonly MatchTable table;
    readonly Paper paper;
    readonly Mark mark;
    readonly int pinSide;

    /// <param name="pinSide">1 for a pin at the upper edge, -1 for one at the lower edge.</param>
    protected EmojiMatchDisplay(SceneObject place, MatchTable table, int pinSide)
    {
        Place = place;
        this.table = table;
        this.pinSide = pinSide;
        paper = place.Add(new Paper(pinSide) { Margin = 110 });
        Content = new SceneObject("Content", place) { Y = -pinSide * PinRoom / 3 };
        new SceneObject("Middle", place) { AnchorMin = new(0.3f), AnchorMax = new(0.7f), Size = default }
            .Add(new Middle(this));
        mark = Mark.Add(place, size: 84);
        mark.Object.Anchor = new(1, 0.5f + pinSide / 2f);
        mark.Object.Position = new(-36, -pinSide * 14);
    }

    public SceneObject Place { get; }

    /// <summary>The number of the pair. A card and a phrase with the same number belong together.</summary>
    public required int Index { get; init; }

    public bool Completed { get; private set; }

    protected SceneObject Content { get; }

    /// <summary>The position of the pin on the table.</summary>
    public Vector2 GetLinePosition() => Place.Position + new Vector2(0, pinSide * (Place.Height - PinRoom - 8) / 2);

    public virtual void Lie(Vector2 at, Vector2 size)
    {
        Place.Position = at;
        Place.Size = size;
        Content.Size = size - new Vector2(32, PinRoom + 10);
    }

    public void SetState(MatchDisplayState state) => paper.Shown = state;

    public void CompleteMe(bool matched)
    {
        Completed |= matched;
        SetState(matched ? MatchDisplayState.Correct : MatchDisplayState.Incorrect);
        mark.Show(matched);
        if (matched)
            Content.Punch(0.14f, 0.4f, vibrato: 3);
        else
            Place.PunchRotation(4, seconds: 0.4f, vibrato: 5);
    }

    public void OnPress(Pointer pointer) => SelectMe();

    public void OnClick(Pointer pointer) => SelectMe();

    /// <summary>
    /// Selects the paper when a drag comes in. A drag that only grazes it on the way to a word must not change what is
    /// tied, so this does nothing while another paper of the row is selected.
    /// </summary>
    public void OnEnter(Pointer pointer)
    {
        if (!table.HasSelectionLike(this))
            Cross();
    }

    /// <summary>
    /// Deselects the paper when a drag leaves it. A mouse that isn't pressed may leave: what it has clicked stays
    /// selected.
    /// </summary>
    public void OnExit(Pointer pointer)
    {
        if (pointer.IsDown && !Completed)
            table.MaybeDeselect(this, dragging: true);
    }

    void Cross()
    {
        if (table.IsDragging)
            SelectMe();
    }

    void SelectMe()
    {
        if (!Completed)
            table.Select(this);
    }

    /// <summary>
    /// The middle of the paper. A drag that comes so far means this paper, even if another one of the row was selected.
    /// </summary>
    sealed class Middle(EmojiMatchDisplay paper) : Component, IHover
    {
        public void OnEnter(Pointer pointer) => paper.Cross();
    }

    sealed class Paper(int pinSide) : Painting
    {
        /// <summary>The piece of twine that hangs from the pin of a picture until it is tied.</summary>
        const string LooseEnd = "M0 0 C-40 34 34 66 2 112";

        public MatchDisplayState Shown
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => (Shown, pinSide);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var tone = Shown switch
            {
                MatchDisplayState.Selected => look.Skin.Price,
                MatchDisplayState.Correct => look.Skin.Primary,
                MatchDisplayState.Incorrect => look.Skin.Alert,
                _ => null,
            };
            using var sheet = Shapes.Rounded(box, 20);
            canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.55f), drop: 8, blur: 16);
            if (tone != null)
                canvas.Stroke(sheet, tone.Light.Opacity(0.7f), 22, blur: 16);
            Surfaces.Paper(canvas, look, sheet);
            if (tone != null)
                canvas.Stroke(sheet, tone.Deep, 9);

            var centre = box.Centre.Moved(0, -pinSide * (box.Height - PinRoom - 8) / 2);
            if (pinSide < 0 && tone == null)
            {
                using var end = Shapes.Drawn(LooseEnd, centre);
                Twine.Paint(canvas, end, MatchTable.BrownPathColor);
            }

            using var head = Shapes.Circle(centre, 21);
            canvas.DropShadow(head, look.Skin.Shadow.Opacity(0.6f), drop: 6, blur: 6);
            if (tone == null)
                Surfaces.Brass(canvas, look, head);
            else
                Surfaces.Enamel(canvas, tone, head);
            using var glint = Shapes.Circle(centre.Moved(6, -8), 5);
            canvas.Fill(glint, Palette.White.Opacity(0.75f), blur: 2);
        }
    }
}

/// <summary>A paper with one picture, or several side by side.</summary>
public sealed class EmojiMatchCardDisplay : EmojiMatchDisplay
{
    public EmojiMatchCardDisplay(SceneObject place, MatchTable table, string[] emojis) : base(place, table, pinSide: -1)
    {
        foreach (var (position, key) in emojis.Index())
            new SceneObject($"Emoji_{position}", Content).Add<CluePicture>().DisplayEmoji(key);
    }

    /// <summary>The size of each picture on a card of this size.</summary>
    public static Vector2 CellSize(Vector2 card, int emojis) =>
        new(MathF.Floor(Math.Min((card.X - 20) / emojis, card.Y - PinRoom - 30)));

    public override void Lie(Vector2 at, Vector2 size)
    {
        base.Lie(at, size);
        var count = Content.Children.Count;
        var cell = CellSize(size, Content.Children.Count);
        foreach (var (i, emoji) in Content.Children.Index())
        {
            emoji.X = (i - (count - 1) / 2f) * cell.X;
            emoji.Size = cell;
        }
    }
}

public sealed class EmojiMatchPhraseDisplay : EmojiMatchDisplay
{
    public EmojiMatchPhraseDisplay(SceneObject place, MatchTable table, string phrase) : base(place, table, pinSide: 1)
    {
        var style = Theme.Skin.Heading with { Size = 62 };
        Content.Add(new Label(phrase, style) { Wraps = phrase.Contains(' '), SmallestFit = 0.45f });
    }
}
