using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The star chest on the lake's jetty, with a bar below it. The chest opens while stars fly in, and it is larger the
/// more stars it holds.
/// </summary>
sealed class StarChest : Component
{
    public static readonly Vector2 Size = new(760, 470);

    const float ChestWidth = 296, ChestY = -80, Empty = 0.82f, Full = 1.12f;
    const float BarWidth = 640, BarHeight = 62, BarY = -196;
    const int MostStars = 12;
    const float BetweenStars = 0.07f, LeapSeconds = 0.22f, FlySeconds = 0.45f, StarSize = 84;
    const float Fan = 130, LidSeconds = 0.3f;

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
        var caught = new SceneObject("Caught chest", Object) { Size = new(120) };
        caught.Position = caught.PositionOn(from);
        caught.Add(new Artwork { Name = "chest/closed" });
        yield return caught.Fly(rewardsTag, 0.7f, Ease.OutQuint);

        caught.Destroy();
        chestRewardsText.Text = $"{rewards}";
        TZAudioController.Play("Plop");
        yield return rewardsTag.Punch(by: 0.4f, seconds: 0.5f);
    }

    /// <summary>Lets stars fly into the chest, each a note higher, while the bar fills.</summary>
    /// <param name="to">How many stars are in the chest at the end.</param>
    public IEnumerator Pour(SceneObject from, int to)
    {
        var flying = Math.Clamp((int)(to - stars), 0, MostStars);
        var start = stars;
        var landed = 0;
        if (flying > 0)
            Swing(to: 1, Ease.OutBack);
        for (var i = 0; i < flying; i++)
        {
            Run(Send(aside: (i * 2 % 5 - 2) * Fan));
            yield return Wait.Seconds(BetweenStars);
        }

        yield return Wait.Until(() => landed == flying);
        if (flying > 0)
            Swing(to: 0, Ease.InQuad);
        yield return new Spectator().Rest(1);

        IEnumerator Send(float aside)
        {
            var star = new SceneObject("Star", Object) { Size = new(StarSize) };
            star.Position = star.PositionOn(from);
            star.Add(new Artwork { Name = "nimbrel-star" });
            star.Turn(aside / 8, LeapSeconds + FlySeconds);
            yield return star.Shift(new(aside, 40 - MathF.Abs(aside) / 4), LeapSeconds, Ease.OutCubic);
            star.Grow(0.7f, FlySeconds, Ease.InQuad, from: 1.1f);
            yield return star.Fly(chest, FlySeconds, Ease.InQuad, easeY: Ease.OutSine);

            star.Destroy();
            Fill(start + (to - start) * ++landed / flying);
            TZAudioController.Play("NimbrelStar");
            chest.PunchRotation(by: landed % 2 == 0 ? 4 : -4, seconds: 0.18f);
        }
    }

    /// <summary>Shows that the chest loses stars.</summary>
    public Tween Drain(int to) => Object.Animate(stars, to, 0.8f, Fill, Ease.InOutQuad);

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
