/*
 * Puts coins on the challenge word's cells and celebrates when the word is complete. The board's
 * events drive it: the manager picks the word as a level loads, PlaceTiles adds the coins when
 * loading is complete, and each found word is checked for completion. The manager pays first; the
 * coroutine then ripples the coins, flies them to the balance and only at the end updates the
 * figure shown there. ChallengeWordsTile is the coin of one cell, which follows the cell until it
 * ripples.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.ChallengeWords;

/// <summary>
/// Shows a coin in each cell of the challenge word. When the word is found, the last one flies to the balance, and some
/// more behind it.
/// </summary>
public sealed class TZChallengeWordsUI : Component
{
    const float RippleStep = 0.075f, TrailStep = 0.15f, FlightSeconds = 0.4f;

    readonly List<ChallengeWordsTile> coinPieces = [];
    LineWord? word;

    static TZChallengeWordsManager? Words => TZChallengeWordsManager.Instance;

    public void PlaceTiles(GameLevel level)
    {
        // The field is set before the test, so a level without a challenge word also clears the
        // line of the previous one.
        if ((word = Words?.Word) == null)
            return;

        coinPieces.AddRange(word.Cells.Select(ChallengeWordsTile.On));
        if (!TZChallengeWordsManager.HasShowChallengeFTUX)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWordsFTUXPopup>();
    }

    protected override void OnCreate()
    {
        if (WordRegion.Instance is not { } board)
            return;

        // The manager must choose the word in this event, because PlaceTiles reads it in the next
        // one.
        board.OnLevelLoaded.Add(level => Words?.OnLevelLoaded(board, level));
        board.OnLevelLoadComplete.Add(PlaceTiles);
        board.OnWordFound.Add(OnWordFound);
    }

    /// <summary>Pays the challenge word when it is complete. On a crossword, other words can complete it.</summary>
    void OnWordFound(string found)
    {
        // CompleteChallenge runs before the coroutine starts, so the coins are credited even if
        // the show is cut short. It also ends IsPlaying, so later words in the level don't pay
        // again.
        if (word is { IsShown: true } && Words is { IsPlaying: true } words)
            Run(Celebrate(word, words.CompleteChallenge()));
    }

    IEnumerator Celebrate(LineWord line, int reward)
    {
        // Longer words wait longer: five letters give 0.8 seconds.
        yield return Wait.Seconds((line.NumLetters + 3) * 0.1);

        var sky = MonoUtils.Instance!.TextFlyTransform;
        var balance = MainController.Instance!.CoinStatView!;
        foreach (var (i, tile) in coinPieces.Index())
            tile.Ripple(sky, after: i * RippleStep);
        ShowReward(line.Cells[^1].Object, sky, reward);
        // Five coins give 0.655 seconds. The last ripple starts at 0.3 and ends at 0.58, so all
        // have finished before any coin is destroyed.
        yield return Wait.Seconds(coinPieces.Count * RippleStep + ChallengeWordsTile.RippleSeconds);

        var coin = coinPieces[^1].Object;
        foreach (var tile in coinPieces.SkipLast(1))
            tile.Object.Destroy();
        // The copies are made while the last coin is still there to copy, and set off 0.15 seconds
        // apart. Their flights aren't awaited.
        foreach (var i in Enumerable.Range(1, Stage.Dice.Next(4, 7)))
            FlyTo(balance, Behind(coin), after: i * TrailStep);
        yield return FlyTo(balance, coin, after: 0);
        // Only the first coin's landing is awaited, so the figure starts to change while others
        // are still on their way.
        balance.UpdateBalance(instantly: false);
    }

    static SceneObject Behind(SceneObject coin)
    {
        // Taking over the coin's sibling index puts the copy in its place in the order, and so
        // behind it.
        var next = new SceneObject("Coin", coin.Parent)
        {
            Size = coin.Size, Position = coin.Position, SiblingIndex = coin.SiblingIndex,
        };
        next.Add(new Artwork { Name = "coin" });
        return next;
    }

    static Tween FlyTo(CurrencyStatView balance, SceneObject coin, float after) =>
        coin.Fly(balance.CurrencyIcon, FlightSeconds, Ease.OutSine, Ease.InQuad).After(after).Then(() =>
        {
            TZAudioController.Play(GeneralClip.CoinDeposit);
            balance.Nudge();
            coin.Destroy();
        });

    /// <summary>Shows the reward above the end of the word, but not beyond the edge of the screen.</summary>
    static void ShowReward(SceneObject lastCell, SceneObject sky, int reward)
    {
        const float width = 200;
        var label = new SceneObject("Reward", sky) { Size = new(width, 100), Scale = default };
        label.Add(new Label($"+{reward}", TextStyles.Prize(84)) { Wraps = false });
        // The offset is half a cell to the right and 0.9 of a cell up from the last cell.
        label.Position = label.PositionOn(lastCell) + lastCell.Size * new Vector2(0.5f, 0.9f);
        // X counts from the middle of the canvas. A width of 1080 limits it to 440, where the
        // label's right edge meets the screen's at 540.
        label.X = Math.Min(label.X, (Screen.CanvasWidth - width) / 2);
        label.Sequence()
            .Append(label.Grow(1, 0.15f, Ease.OutBack))
            .Wait(1)
            .Append(label.Grow(0, 0.15f, Ease.InBack))
            .Join(label.Fade(0, 0.15f))
            .Then(label.Destroy);
    }
}

/// <summary>The coin in one cell. It is hidden as soon as the cell shows its letter.</summary>
sealed class ChallengeWordsTile(Cell cell) : Component
{
    public const float RippleSeconds = 0.28f;

    const float Size = 0.62f;

    public static ChallengeWordsTile On(Cell cell)
    {
        var coin = new SceneObject("Challenge coin", cell.Object) { Size = cell.Object.Size * Size };
        coin.Add(new Artwork { Name = "coin" });
        // Ripple and OnLateUpdate both set the alpha through this group and expect it to exist.
        coin.Add<Group>();
        return coin.Add(new ChallengeWordsTile(cell));
    }

    /// <summary>Lets the coin jump out from behind the letter.</summary>
    public void Ripple(SceneObject sky, float after)
    {
        // OnLateUpdate must stop first: the cell has its letter by now, so the next frame would
        // hide the coin again.
        Enabled = false;
        Object.MoveTo(sky);
        Object.Scale = default;
        Get<Group>()!.Alpha = 1;
        // Grows from nothing to 1.88 in 0.14 seconds, then settles at 1 in another 0.14.
        Object.Sequence().Wait(after)
            .Append(Object.Grow(1.88f, RippleSeconds / 2, Ease.OutBack))
            .Append(Object.Grow(1, RippleSeconds / 2, Ease.OutBack));
    }

    protected override void OnLateUpdate()
    {
        // Repeated each frame, so that the coin keeps to 0.62 of the cell when the cell changes
        // size: 62 for a cell of 100.
        Object.Size = cell.Object.Size * Size;
        Get<Group>()!.Alpha = cell.HasLetter ? 0 : 1;
    }
}
