using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Lets a star fly from every cell of a matched line to the counter, which counts when the first one lands. The stars
/// of several lines may fly at the same time.
/// </summary>
/// <param name="counter">The counter for the stars. From now on it counts only when stars land.</param>
public sealed class NBRPointsCollectAnimation(CurrencyStatView counter, NBRBoardController board)
    : MonoSingleton<NBRPointsCollectAnimation>
{
    const int INITIAL_POINTS_GO = 6;
    const float StarSize = 64, Delay = 0.25f, CountSeconds = 0.3f;

    /// <summary>Seconds for the way across the canvas; shorter ways take less.</summary>
    const float FlySeconds = 1;

    readonly Stack<SceneObject> resting = [];

    /// <summary>Sets the counter when the level has loaded. A resumed level has stars already.</summary>
    public void Init()
    {
        counter.AutoUpdate = false;
        counter.Text.Set(board.CurrentLevel.Points);
        while (resting.Count < INITIAL_POINTS_GO)
            resting.Push(MakeStar());
    }

    /// <param name="pointsPath">The middles of the line's cells, on the canvas.</param>
    public void Play(IReadOnlyList<Vector2> pointsPath)
    {
        foreach (var point in pointsPath)
            Run(Fly(Object.FromWorld(point)));
    }

    /// <summary>Shows a chest that was won, for a moment, where its tile lay.</summary>
    public void ShowRewardCollected(NBRGridTile tile)
    {
        var place = Object.FromWorld(board.GetWordPosition(tile));
        var chest = new SceneObject("Caught chest", Object) { Position = place, Size = new(130) };
        chest.Add(new Artwork { Name = "chest/open" });
        chest.Add(new Group());
        TZSFXController.PlaySFX(SFXType.LargeExplosion, chest);
        chest.Sequence()
            .Append(chest.Grow(1, 0.35f, Ease.OutBack, from: 0.3f))
            .Append(chest.Rise(by: 70, 1.15f, Ease.OutCubic))
            .Append(chest.Fade(0, 0.5f))
            .Then(chest.Destroy);
    }

    protected override void InitMonoSingleton()
    {
        board.LineDrawn += Play;
        board.RewardCollected += ShowRewardCollected;
    }

    IEnumerator Fly(Vector2 from)
    {
        var star = resting.TryPop(out var rested) ? rested : MakeStar();
        star.Position = from;
        star.IsOn = true;
        yield return star.Grow(1, Delay, Ease.OutBack, from: 0.2f);

        var way = Vector2.Distance(star.ToWorld.Translation, counter.CurrencyIcon.ToWorld.Translation);
        yield return star.Fly(counter.CurrencyIcon, FlySeconds * way / Screen.CanvasWidth, Ease.InQuad);

        star.IsOn = false;
        resting.Push(star);
        OnCoinDeposited();
    }

    void OnCoinDeposited()
    {
        counter.Text.CountUp(board.CurrentLevel.Points, CountSeconds);
        counter.Nudge();
        TZAudioController.Play("NimbrelStar");
    }

    SceneObject MakeStar()
    {
        var star = new SceneObject("Star", Object, active: false) { Size = new(StarSize) };
        star.Add(new Artwork { Name = "nimbrel-star" });
        return star;
    }
}
