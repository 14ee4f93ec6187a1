using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>A bar that shows how far the player is, and ends in a prize.</summary>
public sealed class GoalBar
{
    const float Height = 150, PrizeSize = 132, Margin = 43;

    readonly SceneObject place;
    readonly Label count, amount;

    /// <param name="picture">The picture of the prize.</param>
    public GoalBar(Flow flow, string picture = "coin")
    {
        place = flow.Put("Goal", 0, Height);
        var track = new SceneObject("Track", place).Fill(0, Margin, PrizeSize / 2, Margin);
        Bar = track.Add(new ProgressBar { Tone = Tone.Primary });
        count = new SceneObject("Count", track).Fill().Add(new Label("", TextStyles.Prize(42)) { Wraps = false });
        (Prize, amount) = AddPrize(picture);
    }

    public ProgressBar Bar { get; }

    public SceneObject Prize { get; }

    /// <summary>Shows the progress. The bar fills up while the popup opens.</summary>
    public void Show(int done, int goal, int prize) =>
        Show(goal > 0 ? (float)done / goal : 0, $"{done}/{goal}", $"{prize}");

    /// <inheritdoc cref="Show(int, int, int)"/>
    public void Show(float part, string words, string prize)
    {
        count.Text = words;
        amount.Text = prize;
        Bar.FillTo(part, 0.6f).After(0.3f);
    }

    /// <summary>Adds a second prize behind the first one, and shortens the bar.</summary>
    public void AddSecondPrize(string picture, int number)
    {
        Bar.Object.Fill(0, Margin, PrizeSize * 1.5f, Margin);
        Prize.X -= PrizeSize;
        AddPrize(picture).Amount.Text = $"{number}";
    }

    (SceneObject Prize, Label Amount) AddPrize(string picture)
    {
        SceneObject prize = new("Prize", place) { Anchor = new(1, 0.5f), X = -PrizeSize / 2, Size = new(PrizeSize) };
        prize.Add(new Artwork { Name = picture });
        return (prize, new SceneObject("Amount", prize) { Y = -58, Size = new(180, 60) }
            .Add(new Label("", TextStyles.Prize(54)) { Wraps = false }));
    }
}
