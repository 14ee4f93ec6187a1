using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <param name="At">The score that wins it.</param>
/// <param name="Picture">The name of the picture, see <see cref="Artwork"/>.</param>
public sealed record BarPrize(int At, string Picture, string Amount = "");

/// <summary>
/// A progress bar with prizes along it. They are equally far apart whatever their scores are, so that none hides
/// another.
/// </summary>
public sealed class PrizeBar : Component
{
    public const float Height = 204;

    const float BarY = 36, BarHeight = 52, PrizeY = 146, PrizeSize = 112, AmountY = 98;
    const float End = 64; // from the last prize's middle to the edge

    readonly SceneObject stops;
    readonly ProgressBar bar;
    readonly List<(SceneObject Prize, Mark Mark)> shown = [];
    Tween? filling;
    float score;

    internal PrizeBar(SceneObject place)
    {
        var track = new SceneObject("Track", place)
        {
            AnchorMin = new(0, 0), AnchorMax = new(1, 0), SizeDelta = new(-End, BarHeight), X = -End / 2, Y = BarY,
        };
        bar = track.Add(new ProgressBar());
        stops = new SceneObject("Stops", place).Fill(0, 0, End, 0);
    }

    /// <summary>
    /// Raised when the bar has reached the prize with this index in <see cref="FillTo"/>: time for its show.
    /// </summary>
    public event Action<int>? Reached;

    /// <summary>The prizes, sorted by their scores.</summary>
    public IReadOnlyList<BarPrize> Prizes
    {
        get;
        set
        {
            field = value;
            foreach (var stop in stops.Children.ToList())
                stop.Destroy();
            shown.Clear();
            foreach (var (index, prize) in value.Index())
                AddStop(prize, (index + 1f) / value.Count);
            Score = score;
        }
    } = [];

    /// <summary>The score. Setting it changes the bar at once, without an animation.</summary>
    public float Score
    {
        get => score;
        set
        {
            filling?.Stop();
            Show(value, cheers: false);
        }
    }

    /// <summary>The part of the bar that a score fills.</summary>
    public static float Part(IReadOnlyList<BarPrize> prizes, float score)
    {
        var from = 0;
        for (var i = 0; i < prizes.Count; from = prizes[i++].At)
        {
            if (score < prizes[i].At)
                return (i + Math.Max(score - from, 0) / Math.Max(prizes[i].At - from, 1)) / prizes.Count;
        }

        return prizes.Count > 0 ? 1 : 0;
    }

    /// <summary>Fills the bar slowly. Each prize jumps when the bar reaches it.</summary>
    public Tween FillTo(float to, float seconds = 0.8f)
    {
        filling?.Stop();
        return filling = Object.Animate(score, to, seconds, now => Show(now, cheers: true), Ease.InOutQuad);
    }

    void Show(float now, bool cheers)
    {
        score = now;
        bar.Fill = Part(Prizes, score);
        for (var i = 0; i < shown.Count; i++)
        {
            var (prize, mark) = shown[i];
            var wasReached = mark.IsReached;
            mark.IsReached = score >= Prizes[i].At;
            if (!cheers || wasReached || !mark.IsReached)
                continue;

            prize.Punch(0.3f, 0.4f);
            mark.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.5f);
            TZAudioController.Play("Plop");
            Reached?.Invoke(i);
        }
    }

    void AddStop(BarPrize prize, float part)
    {
        var stop = new SceneObject("Stop", stops) { Anchor = new(part, 0), Size = default };
        var picture = new SceneObject("Prize", stop) { Y = PrizeY, Size = new(PrizeSize) };
        picture.Add(new Artwork { Name = prize.Picture });
        new SceneObject("Amount", picture) { Y = AmountY - PrizeY, Size = new(2 * End, 48) }
            .Add(new Label(prize.Amount, TextStyles.Prize(38)) { Wraps = false });

        var mark = new SceneObject("Mark", stop) { Y = BarY, Size = new(2 * End, 68) };
        shown.Add((picture, mark.Add(new Mark($"{prize.At}"))));
    }

    sealed class Mark(string score) : Painting, IText
    {
        public string Text => score;

        public bool IsReached
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => (score, IsReached);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 12, 16);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Painters.ProgressBar.Stop(canvas, look, box, score, IsReached);
    }
}
