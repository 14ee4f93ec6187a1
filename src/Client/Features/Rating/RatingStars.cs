using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.Rating;

/// <summary>
/// Five large stars. When the player touches one, the stars up to it light up one after the other, with rising notes.
/// </summary>
sealed class RatingStars
{
    const float Size = 150, Gap = 4, BetweenNotes = 0.07f;

    readonly List<RatingStar> faces = [];

    /// <param name="size">The size of each star.</param>
    /// <param name="isQuestion">Whether the player can choose. If not, the stars only show a choice.</param>
    public RatingStars(Flow flow, float size = Size, bool isQuestion = true) => flow.Row(gap: Gap, content: row =>
    {
        for (var number = 1; number <= TZReviewManager.Best; number++)
        {
            var star = row.Put($"Star{number}", size, size);
            var stars = number;
            faces.Add(star.Add(new RatingStar()));
            if (isQuestion)
                star.Add(new Button()).Clicked += () => Pick(stars);
        }
    });

    /// <summary>Raised when the player has chosen.</summary>
    public event Action? Picked;

    /// <summary>How many stars are lit.</summary>
    public int Count { get; private set; }

    /// <summary>Lights a number of stars without any animation.</summary>
    public void Set(int count)
    {
        Count = count;
        foreach (var (index, face) in faces.Index())
            face.Put(index < count);
    }

    void Pick(int count)
    {
        var before = Count;
        Set(Math.Min(before, count));
        Count = count;

        // The new stars light up. If there are none, the star that the player has touched lights up again.
        foreach (var (index, face) in faces.Index().Take(count).Skip(before < count ? before : count - 1))
            face.Light(after: (index - Math.Min(before, count - 1)) * BetweenNotes, note: index + 1);
        Picked?.Invoke();
    }
}

/// <summary>One of the stars: golden if it is lit, otherwise a hollow in the paper.</summary>
public sealed class RatingStar : Painting
{
    Tween? lighting;

    public RatingStar() => Margin = 30;

    public bool IsLit
    {
        get;
        private set => Change(ref field, value);
    }

    protected override object State => IsLit;

    /// <summary>Switches the star at once, even if it was about to light up.</summary>
    internal void Put(bool isLit)
    {
        lighting?.Stop();
        IsLit = isLit;
    }

    internal void Light(float after, int note) => lighting = Object.Sequence().Wait(after).Call(() =>
    {
        IsLit = true;
        Sound.Play("RatingStar", take: note);
        Object.Punch(by: 0.3f, seconds: 0.4f);
        Object.Turn(0, 0.4f, Ease.OutBack, from: -24);
    });

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var star = Shapes.Star(box.Centre.Moved(0, 4), box.Width * 0.42f);
        if (!IsLit)
        {
            Surfaces.Inset(canvas, look, star);
            canvas.Stroke(star, look.Skin.Paper.Edge, 5);
            return;
        }

        var gold = look.Skin.Price;
        canvas.Fill(star, gold.Light.Opacity(0.9f), blur: 30);
        canvas.DropShadow(star, gold.Lip, drop: 8, blur: 0);
        canvas.Stroke(star, gold.Lip, 8);
        Surfaces.Enamel(canvas, gold, star);
    }
}
