using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A stack of coins that fans out into a row, hops in a wave, and flies to a balance.</summary>
public sealed class GridCoinCollectAnimation : Component
{
    const float CoinSize = 98, Across = 59, Down = 57;

    /// <summary>The distance from the screen's edge, so that a row of coins lies within a card.</summary>
    const float Edge = 150;

    /// <summary>How far the ends of a full row hang down, and by how many degrees they lean outwards.</summary>
    const float Bow = 8, Lean = 12;

    const float JumpHeight = 20, FlyInterval = 0.06f;

    /// <summary>The shortest time between two sounds, in seconds.</summary>
    const double SoundIntervalLimit = 0.05;

    readonly SceneObject stack;
    readonly Particles glints;
    Sequence? show;
    double soundTimer = -1;

    internal GridCoinCollectAnimation(SceneObject place)
    {
        stack = new("Stack", place);
        glints = new SceneObject("Glints", place).Add(Glints.Make(speed: (60, 200), life: (0.25f, 0.5f)));
    }

    /// <summary>Raised with the number of a coin when the coin is high in the air.</summary>
    public event Action<int>? Sparkled;

    /// <summary>Raised with the number of a coin when the coin has arrived.</summary>
    public event Action<int>? Deposited;

    public required SceneObject CollectTarget { get; set; }

    public int MaxCoins { get; set; } = 10;

    public int CoinsPerRow { get; set; } = 10;

    public float JumpInterval { get; set; } = 0.1f;

    public float JumpDuration { get; set; } = 0.33f;

    public float FlyToBalanceDuration { get; set; } = 0.25f;

    /// <summary>Whether the coins fan out. Otherwise they stay on their stack until they fly.</summary>
    public bool CoinExpansionEnabled { get; set; } = true;

    /// <summary>Whether the coins can be seen and heard.</summary>
    public bool ShowCoinAnimation { get; set; } = true;

    public int NumberOfCoinsToShow { get; private set; }

    public bool IsAnimating => show is { IsOver: false };

    /// <param name="coinsCount">The number of coins. Below 0 means as many as possible.</param>
    public void Play(int coinsCount)
    {
        Reset();
        NumberOfCoinsToShow = coinsCount < 0 ? MaxCoins : Math.Min(coinsCount, MaxCoins);
        if (NumberOfCoinsToShow == 0)
        {
            Log.Error("GridCoinCollectAnimation: Wants to animate zero coins. Something went wrong.");
            Deposited?.Invoke(0);
            return;
        }

        for (var i = 0; i < NumberOfCoinsToShow; i++)
            new SceneObject("Coin", stack) { Size = new(CoinSize) }.Add(new Artwork { Name = "coin" });
        stack.GetOrAdd<Group>().Alpha = 0;

        show = Object.Sequence().Append(stack.Fade(ShowCoinAnimation ? 1 : 0, 0.2f));
        FanOut(show, at: show.Seconds);
        if (JumpDuration > 0 && JumpInterval > 0)
            Hop(show, at: show.Seconds);
        FlyHome(show, at: show.Seconds);
    }

    /// <summary>Lets all coins land at once.</summary>
    public void Finish() => show?.Finish();

    public void Reset()
    {
        show?.Stop();
        foreach (var coin in stack.Children.ToArray())
            coin.DestroyNow();
    }

    protected override void OnDisable()
    {
        show?.Stop();
        foreach (var coin in stack.Children)
            coin.Destroy();
    }

    void FanOut(Sequence steps, float at)
    {
        var seconds = CoinExpansionEnabled ? 0.28f : 0.1f;
        foreach (var (i, coin) in stack.Children.Index())
        {
            steps.Insert(at, coin.Move(PlaceOf(i), seconds, Ease.OutQuad));
            steps.Insert(at, coin.Turn(-Lean * OutwardsOf(i), seconds, Ease.OutQuad));
        }
    }

    void Hop(Sequence steps, float at)
    {
        foreach (var (i, coin) in stack.Children.Index())
        {
            var start = at + i * JumpInterval;
            steps.Insert(start, coin.Jump(PlaceOf(i), JumpHeight, JumpDuration, ease: Ease.InQuad));
            steps.Insert(start, coin.Grow(1.25f, JumpDuration / 2, Ease.InOutSine).Yoyo(2));
            steps.Call(() => Ring(coin, GeneralClip.CoinCollect, Sparkled, i), start + 0.36f * JumpDuration);
        }
    }

    /// <summary>
    /// Lets the coins fly to the balance: each row from left to right, and all rows at the same time.
    /// </summary>
    void FlyHome(Sequence steps, float at)
    {
        foreach (var (i, coin) in stack.Children.Index())
        {
            var start = at + i % CoinsPerRow * FlyInterval;
            steps.Insert(start, coin.Fly(CollectTarget, FlyToBalanceDuration, Ease.InQuad));
            steps.Insert(start, coin.Grow(CollectTarget.Width / CoinSize, FlyToBalanceDuration, Ease.InQuad));
            steps.Call(() => Land(coin, i), start + FlyToBalanceDuration);
        }
    }

    void Land(SceneObject coin, int index)
    {
        coin.Scale = default;
        Ring(CollectTarget, GeneralClip.CoinDeposit, Deposited, index);
    }

    void Ring(SceneObject where, GeneralClip sound, Action<int>? tell, int index)
    {
        tell?.Invoke(index);
        if (!ShowCoinAnimation)
            return;

        glints.Emit(4, at: Object.FromWorld(where.ToWorld.Translation));
        if (Stage.Clock.RealNow <= soundTimer)
            return;

        soundTimer = Stage.Clock.RealNow + SoundIntervalLimit;
        TZAudioController.Play(sound);
    }

    /// <summary>
    /// The position of a coin in its row, from -1 at the left end of a full row to 1 at the right end.
    /// </summary>
    float OutwardsOf(int index)
    {
        var inRow = Math.Min(CoinsPerRow, NumberOfCoinsToShow - index / CoinsPerRow * CoinsPerRow);
        return CoinExpansionEnabled ? (2 * (index % CoinsPerRow) - inRow + 1f) / Math.Max(CoinsPerRow - 1, 1) : 0;
    }

    /// <summary>The place of a coin. Rows near the screen's edge are moved away from it.</summary>
    Vector2 PlaceOf(int index)
    {
        if (!CoinExpansionEnabled)
            return default;

        var rows = (NumberOfCoinsToShow + CoinsPerRow - 1) / CoinsPerRow;
        var width = (Math.Min(CoinsPerRow, NumberOfCoinsToShow) - 1) * Across + CoinSize;
        var play = Math.Max(0, (Screen.CanvasWidth - width) / 2 - Edge);
        var outwards = OutwardsOf(index);
        return new(
            Math.Clamp(Object.X, -play, play) - Object.X + outwards * (CoinsPerRow - 1) * Across / 2,
            ((rows - 1) / 2f - index / CoinsPerRow) * Down - Bow * outwards * outwards);
    }
}

/// <summary>Makes four-pointed sparks for precious things.</summary>
public static class Glints
{
    public static Particles Make(Between speed, Between life, int most = 500) =>
        new((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width * 0.42f))
        {
            Most = most, Speed = speed, Life = life, Size = (30, 64), Sizes = [0.3f, 1, 0], Spin = (-90, 90), Drag = 2,
        };
}
