using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The star chest on the lake's jetty, with a bar below it. The chest opens for the stars of a level, and it is larger
/// the more stars it holds.
/// </summary>
sealed class StarChest : Component
{
    public static readonly Vector2 Size = new(760, 470);

    const float ChestWidth = 296, ChestY = -80, Empty = 0.82f, Full = 1.12f;
    const float BarWidth = 640, BarHeight = 62, BarY = -196;
    const int MostStars = 12;
    const float FlySeconds = 0.7f, SwallowSeconds = 0.3f, CountSeconds = 0.8f, RestSeconds = 1;
    const float StarSize = 130, LidSeconds = 0.3f;

    readonly SceneObject chest, rewardsTag;
    readonly ChestFigure figure;
    readonly ProgressBar progressBar;
    readonly Label starProgressText;
    readonly Prize chestRewardsText;
    float stars;

    StarChest(SceneObject place, bool isWon)
    {
        place.Add(new Painting(isWon ? LakeView.Morning : LakeView.Evening, margin: 6, state: ("lake", isWon)));
        chest = new SceneObject("Swelling", place) { Y = ChestY };
        figure = ChestFigure.Add(chest, Chest.Wooden, ChestWidth);
        figure.Show([.. Enumerable.Repeat("nimbrel-star", MostStars)]);

        rewardsTag = new SceneObject("Rewards", place) { Position = new(272, 40), Size = new(176, 210) };
        chestRewardsText = rewardsTag.Add(new Prize { Picture = "gift" });

        var bar = new SceneObject("Bar", place) { Y = BarY, Size = new(BarWidth, BarHeight) };
        progressBar = bar.Add(new ProgressBar());
        starProgressText = new SceneObject("Stars", bar).Fill().Add(
            new Label("", TextStyles.Prize(44)) { Wraps = false });
        new SceneObject("Star", bar) { X = -BarWidth / 2, Size = new(92) }.Add(new Artwork { Name = "nimbrel-star" });
    }

    static float Needed => NBRDataController.Econ.ChestStarReq;

    /// <param name="isWon">
    /// Whether the level was won. The sun then rises over the lake; after a lost level it sets.
    /// </param>
    public static StarChest Add(SceneObject place, bool isWon) => place.Add(new StarChest(place, isWon));

    /// <param name="now">How many stars are in the chest.</param>
    /// <param name="rewards">How many prizes the full chest will hold.</param>
    public void Show(int now, int rewards)
    {
        Fill(now);
        chestRewardsText.Text = $"{rewards}";
    }

    /// <summary>Lets a chest that was caught in the level fly in. It adds a prize.</summary>
    public IEnumerator AddRewards(SceneObject from, int rewards)
    {
        var spectator = new Spectator();
        var caught = Lift("chest/closed", 120, from);
        yield return spectator.Watch(caught.Fly(rewardsTag, FlySeconds, Ease.OutQuint));

        caught.Destroy();
        chestRewardsText.Text = $"{rewards}";
        TZAudioController.Play("Plop");
        yield return spectator.Watch(rewardsTag.Punch(by: 0.4f, seconds: 0.5f));
    }

    /// <summary>Lets the stars of a level fly into the chest, and then counts them.</summary>
    /// <param name="to">How many stars are in the chest at the end.</param>
    public IEnumerator Pour(SceneObject from, int to)
    {
        var spectator = new Spectator();
        var star = Lift("nimbrel-star", StarSize, from);
        Swing(to: 1, Ease.OutBack);
        yield return spectator.Watch(star.Fly(chest, FlySeconds, Ease.OutQuint));

        star.Destroy();
        TZAudioController.Play("NimbrelStar");
        Swing(to: 0, Ease.InQuad);
        chest.PunchRotation(by: 5, seconds: 0.5f);
        yield return spectator.Rest(SwallowSeconds);
        yield return Count(to, spectator);
    }

    /// <summary>Shows that the chest loses stars.</summary>
    public IEnumerator Drain(int to)
    {
        var spectator = new Spectator();
        yield return spectator.Rest(0.5f);
        yield return Count(to, spectator);
    }

    IEnumerator Count(int to, Spectator spectator)
    {
        yield return spectator.Watch(Object.Animate(stars, to, CountSeconds, Fill));
        yield return spectator.Rest(RestSeconds);
    }

    SceneObject Lift(string picture, float size, SceneObject from)
    {
        var thing = new SceneObject("Flying", Object) { Size = new(size) };
        thing.Position = thing.PositionOn(from);
        thing.Add(new Artwork { Name = picture });
        return thing;
    }

    void Swing(float to, Ease ease) =>
        chest.Animate(figure.Open, to, LidSeconds, open => figure.Open = open, ease);

    void Fill(float now)
    {
        stars = now;
        progressBar.Fill = now / Needed;
        starProgressText.Text = $"{MathF.Round(now)}/{Needed}";
        chest.Scale = new(Empty + (Full - Empty) * Math.Min(1, now / Needed));
    }
}
