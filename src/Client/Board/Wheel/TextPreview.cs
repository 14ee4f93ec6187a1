using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Shows the word above the wheel while the player spells it.</summary>
public sealed class TextPreview : MonoSingleton<TextPreview>
{
    /// <summary>The room kept free on both sides of the word.</summary>
    const float Beside = 18;

    readonly SceneObject content;
    readonly Pill pill;
    readonly Group group;
    Tween? fading;

    public TextPreview(SceneObject place)
    {
        content = new SceneObject("Word", place) { Size = new(10, WordPreview.Height) };
        pill = content.Add(new Pill());
        group = content.Add(new Group { Alpha = 0, ReceivesTouches = false });
        content.Add(new Momentary(Moment.Word, content));
    }

    public string Text => pill.Text;

    /// <summary>The width of the word; 0 while none is shown.</summary>
    public float Width => content.IsOn && group.Alpha > 0 ? pill.Width : 0;

    /// <summary>The height of a letter in the preview.</summary>
    public float LetterHeight => WordPreview.LetterSize;

    /// <summary>The found word, until its last letter has left for the board; null at all other times.</summary>
    public string? Held { get; private set; }

    public void Show(string text)
    {
        pill.Text = text;
        content.Width = pill.Width + 2 * Beside;
        pill.Gone = 0;
        pill.IsRefused = false;
        Held = null;
        fading?.Stop();
        group.Alpha = 1;
        Bus.Post(null, Notifications.OnFadeInBegin);
    }

    /// <summary>
    /// Keeps a found word on the screen until its last letter has left, or the player spells another word.
    /// </summary>
    public void Hold(string word) => Held = pill.Text == word ? word : null;

    /// <summary>Fades the word out, faster during a streak.</summary>
    public void FadeOut()
    {
        fading?.Stop();
        Bus.Post(null, Notifications.OnFadeOutBegin);
        if (group.Alpha == 0)
            Bus.Post(null, Notifications.OnFadeOutComplete);
        else if (Held == null)
            Fade();
    }

    /// <summary>Hides the word at once, because it flies away as a whole.</summary>
    public void Empty() => group.Alpha = 0;

    /// <summary>Shakes the word, because it is wrong.</summary>
    public void SetWrongAnimation()
    {
        pill.IsRefused = true;
        content.StopTweens();
        content.X = 0;
        content.Sequence()
            .Append(content.MoveX(10, 0.1f))
            .Append(content.MoveX(-8, 0.08f))
            .Append(content.MoveX(5, 0.05f))
            .Append(content.MoveX(-2, 0.05f))
            .Append(content.MoveX(0, 0.05f));
    }

    /// <summary>
    /// Removes a letter of a found word, because it flies to the board now. If the player already spells another word,
    /// nothing is removed.
    /// </summary>
    /// <returns>The position on the canvas from which the letter flies.</returns>
    public Vector2 Leave(string word, int letter)
    {
        if (Held == word && (pill.Gone = letter + 1) == word.Length)
        {
            Held = null;
            Fade();
        }

        return content.AtWorld(new((WidthTo(letter) + WidthTo(letter + 1) - WidthTo(word.Length)) / 2, 0));

        float WidthTo(int end) => WordPreview.TextWidth(Theme.Look, word[..end]);
    }

    protected override void InitMonoSingleton()
    {
        if (WordRegion.Instance is { } board)
            board.OnBeforeLevelComplete.Add(_ => content.IsOn = false);
    }

    void Fade()
    {
        var seconds = WordStreak.CurrentStreak > 1 || pill.Gone > 0 ? 0.1f : 0.4f;
        fading = content.Fade(0, seconds, Ease.OutQuad).After(0.1f).Then(() =>
        {
            Bus.Post(null, Notifications.OnFadeOutComplete);
            pill.Text = "";
            pill.Gone = 0;
        });
    }

    sealed class Pill : Painting, IText
    {
        public string Text
        {
            get;
            set
            {
                Width = value == "" ? 0 : WordPreview.Width(Theme.Look, value);
                Change(ref field, value);
            }
        } = "";

        public float Width { get; private set; }

        public int Gone
        {
            get;
            set => Change(ref field, value);
        }

        public bool IsRefused
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => (Text, Gone, IsRefused);

        protected override SKRect Extent(SKRect box) =>
            new(box.MidX - Width / 2 - 20, box.Top - 20, box.MidX + Width / 2 + 20, box.Bottom + 30);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            WordPreview.Paint(canvas, look, box.Centre, Text, Gone, IsRefused);
    }
}
