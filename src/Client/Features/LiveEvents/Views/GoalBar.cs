using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>A bar that says how far the player is, and ends in its prize.</summary>
public sealed class GoalBar
{
    const float Height = 150, PrizeSize = 132;

    readonly Label count, amount;

    /// <param name="picture">The prize.</param>
    public GoalBar(Flow flow, string picture = "coin")
    {
        var place = flow.Put("Goal", 0, Height);
        var track = new SceneObject("Track", place).Fill(0, 43, PrizeSize / 2, 43);
        Bar = track.Add(new ProgressBar { Tone = Tone.Primary });
        count = new SceneObject("Count", track).Fill().Add(new Label("", TextStyles.Prize(42)) { Wraps = false });
        Prize = new("Prize", place) { Anchor = new(1, 0.5f), Position = new(-PrizeSize / 2, 6), Size = new(PrizeSize) };
        Prize.Add(new Artwork { Name = picture });
        amount = new SceneObject("Amount", Prize) { Y = -58, Size = new(180, 60) }
            .Add(new Label("", TextStyles.Prize(54)) { Wraps = false });
    }

    public ProgressBar Bar { get; }

    public SceneObject Prize { get; }

    /// <summary>The bar fills up to there while the popup comes.</summary>
    public void Show(int done, int goal, int prize)
    {
        (count.Text, amount.Text) = ($"{done}/{goal}", $"{prize}");
        Bar.FillTo(goal > 0 ? (float)done / goal : 0, 0.6f).After(0.3f);
    }
}
