/*
 * Plays the pig's visit after a level and then hands over to LevelCompletePopup. Init takes the
 * meal and works out which coins bounce off; OnEnable darkens the screen and starts Show, which
 * runs the slide in, the drops, the counter's pop and the way out. A press on the skip button
 * stops all that and goes straight to GoOn, where both ways end. Nothing here changes the bank,
 * which has been fed before, so stopping midway loses no coins.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// The pig comes by before the window after a level, and swallows the level's coins. Coins that don't fit in bounce off
/// its back.
/// </summary>
public sealed class TZLevelCompletePiggyBankV4Popup : Popup
{
    /// <summary>
    /// The number of coins drawn, whatever the level has earned. Init expresses the overflow as a
    /// share of it.
    /// </summary>
    public const int MaxCoinsCount = 8;

    const float PigWidth = 700, PigY = -60, CoinSize = 136, TopY = 440, TopAway = 180;
    /// <summary>
    /// Fall is shorter than BetweenCoins, so a coin has landed before the next one starts. The
    /// eight start from 0 to 1.05 seconds, and the last lands at 1.17.
    /// </summary>
    const float BetweenCoins = 0.15f, Fall = 0.12f, Darkness = 0.8f;

    /// <summary>Where a coin that bounces off first lands, as seen from the slot, and how high it jumps.</summary>
    static readonly (Vector2 Offset, float Height)[] BounceAway =
        [(new(-250, 30), 130), (new(330, 70), 190), (new(-310, 80), 170), (new(380, 10), 150)];

    SceneObject window = null!, pigGroup = null!, topCoinGroup = null!, flyFrom = null!, coins = null!;
    SceneObject dusk = null!;
    PigFigure pig = null!;
    Label earnCoins = null!;
    TagSign piggyTier = null!;
    CoinCounter potCoins = null!;
    Particles glints = null!;
    Engine.Button buttonSkip = null!;

    Routine? show;
    /// <summary>
    /// The bank's fill before and after the meal, from 0 to 1. Land moves the pig from one to the
    /// other.
    /// </summary>
    float filledBefore, filledAfter;

    /// <summary>The first coin that bounces off. If all coins fit in, this is larger than any coin's number.</summary>
    public int OverflowCoinIdx { get; private set; } = MaxCoinsCount;

    static float ScreenWidth => Stage.Current.Screen.View.X;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible,
            BackButtonCanClose = false, // only a level without a board lies behind this popup
        });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None, Fade = false });
        window = new("Window", ui.Window);

        pigGroup = new("Pig group", window) { Y = PigY };
        new SceneObject("Halo", pigGroup) { Size = new(1060) }.Add(new Painting(
            (canvas, look, box) => Backdrop.Halo(canvas, look, box.Centre, box.Width / 2), state: "pig's halo")
        {
            Sharpness = 0.25f, Tint = Palette.White.Opacity(0.55f),
        });
        pig = PigFigure.Add(pigGroup, PigWidth);
        potCoins = CoinCounter.Add(pigGroup, y: -340, height: 116);
        piggyTier = new SceneObject("Tier", pigGroup) { Y = -456, Size = new(10, 44), Scale = new(1.3f) }
            .Add(new TagSign { Tone = Tone.Info });

        // The slot's y is turned round and scaled by the pig's unit, then moved into the window's
        // coordinates. This has to happen while the pig group is at its resting place: the coins
        // belong to the window and don't follow when SlideIn moves the pig.
        var slot = new Vector2(Pig.Slot.X, -Pig.Slot.Y) * pig.Unit + pigGroup.Position;
        coins = new("Coins", window) { Position = slot };
        glints = new SceneObject("Glints", window) { Position = slot }.Add(
            new Particles((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width / 2))
            {
                Direction = (20, 160), Speed = (300, 620), Drag = 5, Life = (0.25f, 0.45f), Size = (30, 60),
                Sizes = [1, 1, 0],
            });

        topCoinGroup = new("Earned", window) { Position = new(slot.X, TopY) };
        flyFrom = AddCoin(topCoinGroup);
        earnCoins = new SceneObject("Amount", topCoinGroup) { Pivot = new(0, 0.5f), X = 86, Size = new(460, 140) }
            .Add(new Label("", TextStyles.Prize(104) with { Anchor = Side.Left }) { Wraps = false });
        buttonSkip = SkipButton.Cover(ui.Window, OnClickSkip);
    }

    /// <param name="meal">The coins that the pig will swallow. They are in the bank already.</param>
    public void Init(PigMeal meal)
    {
        var bank = TZPiggyBankV4Manager.Instance!;
        var coinsEarn = meal.Coins;
        // Counts all coins earned, so a negative room is the number of coins that didn't fit in.
        var room = bank.MaxCoins - meal.Before - coinsEarn;
        // Say the bank holds 1000 and had 900. Earning 300 leaves a room of -200, more than half
        // the meal, so two coins go in and six bounce. Earning 150 leaves -50, so four go in. An
        // exact fit lets just the last coin bounce, and a bank that was full before lets none in.
        OverflowCoinIdx = meal.Before >= bank.MaxCoins ? 0
            : room > 0 ? MaxCoinsCount
            : room == 0 ? MaxCoinsCount - 1
            : -room > coinsEarn / 2 ? MaxCoinsCount / 4
            : MaxCoinsCount / 2;
        pig.Show(bank);
        // Set after Show, so that the pig starts with the fill from before the meal although the
        // bank holds the coins already.
        pig.Filled = filledBefore = bank.PartOf(meal.Before);
        filledAfter = bank.Filled;
        earnCoins.Text = $"{coinsEarn}";
        piggyTier.Text = TierLook.NameOf(bank.Tier);
        pig.Sparkles = TierLook.SparklesOf(bank.Tier);
        potCoins.Text = bank.IsFull ? TierLook.Full : $"{bank.Coins}";
        potCoins.Fold();
    }

    /// <summary>
    /// Darkens the screen. The dark sheet lies beside the window and stays a little longer, so that the screen doesn't
    /// light up before the next window.
    /// </summary>
    protected override void OnEnable()
    {
        dusk = new SceneObject("Dusk", Object.Parent) { SiblingIndex = Object.SiblingIndex }.CoverScreen();
        dusk.Add(new Sheet(Theme.Skin.Shadow.Opacity(Darkness)));
        dusk.Fade(1, 0.25f, from: 0);
        show = Run(Show());
    }

    /// <summary>
    /// The sheet waits 0.35 seconds and fades for 0.25 before it is destroyed. Destroy is bound to
    /// this very sheet, so enabling the popup again meanwhile doesn't destroy the new one.
    /// </summary>
    protected override void OnDisable() => dusk.Alive()?.Fade(0, 0.25f).After(0.35f).Then(dusk.Destroy);

    static SceneObject AddCoin(SceneObject parent)
    {
        var coin = new SceneObject("Coin", parent) { Size = new(CoinSize) };
        coin.Add(new Artwork { Name = "coin" });
        return coin;
    }

    IEnumerator Show()
    {
        yield return SlideIn();
        SkipButton.Show(buttonSkip);

        // Drop compares with OverflowCoinIdx while this sequence is built, so Init must have run
        // before the pig has arrived.
        var filling = Object.Sequence();
        for (var i = 0; i < MaxCoinsCount; i++)
            filling.Insert(i * BetweenCoins, Drop(i));
        yield return filling;

        yield return potCoins.Pop().Call(() => TZAudioController.Play("ProgressBar1"), at: 0.25f).Wait(0.15f);

        // The button goes before the window leaves, so that the way out can't be interrupted.
        buttonSkip.Object.IsOn = false;
        yield return Object.Sequence()
            .Append(window.MoveX(ScreenWidth, 0.5f, Ease.InBack))
            .Insert(0.4f, window.Fade(0, 0.1f));
        GoOn(skip: false);
    }

    /// <summary>Lets the pig trot in, leaning back, while the coins come down from above.</summary>
    Sequence SlideIn()
    {
        // The earned amount sets off after 0.2 seconds and moves for 0.3, so it arrives together
        // with the pig at 0.5.
        pigGroup.X = -ScreenWidth;
        topCoinGroup.Y = TopY + TopAway;
        topCoinGroup.GetOrAdd<Group>().Alpha = 0;
        return Object.Sequence()
            .Append(pigGroup.MoveX(0, 0.5f, Ease.OutCubic))
            .Join(pig.Body.Jump(pig.Body.Position, height: 46, 0.5f, jumps: 2))
            .Join(pig.Body.Turn(0, 0.5f, Ease.InBack, from: 7))
            .Insert(0.2f, topCoinGroup.MoveY(TopY, 0.3f, Ease.OutBack))
            .Join(topCoinGroup.Fade(1, 0.15f));
    }

    Sequence Drop(int index)
    {
        var coin = AddCoin(coins);
        // The parent lies at the slot, so this puts the coin level with the earned amount, and a y
        // of 0 is the slot itself.
        coin.Y = TopY - coins.Y;
        // All eight coins are created at once, so each stays hidden until its turn.
        coin.IsOn = false;
        var drop = Object.Sequence()
            .Call(() => coin.IsOn = true)
            .Call(() => TZAudioController.Play("CoinBanked1"))
            .Append(coin.MoveY(CoinSize * 0.36f, Fall, Ease.InQuad))
            .Call(() => Land(index));
        // The last coin takes the place of the one beside the amount, which vanishes as the last
        // one starts to fall. The amount fades when it lands.
        if (index == MaxCoinsCount - 1)
            drop.Call(() => flyFrom.IsOn = false, at: 0).Insert(Fall, earnCoins.Object.Fade(0, 0.1f));

        return index >= OverflowCoinIdx
            ? drop.Insert(Fall + 0.04f, BounceOff(coin, index))
            : drop.Insert(Fall, coin.MoveY(0, 0.05f)).Join(coin.Grow(new Vector2(0.8f, 0), 0.05f, Ease.Linear));
    }

    void Land(int index)
    {
        // If the coin with index 4 is the first to bounce, coins 0 to 3 bring the share to 1/4,
        // 2/4, 3/4 and 1, where it stays. If the very first bounces, the share stays 0, and Max
        // prevents a division by zero.
        var swallowed = Math.Min(index + 1f, OverflowCoinIdx) / Math.Max(OverflowCoinIdx, 1);
        pig.Filled = float.Lerp(filledBefore, filledAfter, swallowed);
        pig.IsFull = index >= OverflowCoinIdx;
        pig.Bounce();
        glints.Emit(4);
    }

    /// <summary>Lets a coin hop once and then fly out at the side.</summary>
    Sequence BounceOff(SceneObject coin, int index)
    {
        var (offset, height) = BounceAway[index % BounceAway.Length];
        // Half the screen and one coin's size away from the middle, on the side of the bounce,
        // then made relative to the slot. The last leg falls as far as it goes sideways, thus at
        // 45 degrees.
        var outside = MathF.CopySign(ScreenWidth / 2 + CoinSize, offset.X) - coins.X;
        return Object.Sequence()
            .Append(coin.Jump(offset, height, 0.2f))
            .Append(coin.Move(new(outside, offset.Y - Math.Abs(outside - offset.X)), 0.2f, Ease.Linear))
            .Call(() => coin.IsOn = false)
            .Insert(0, coin.Spin(-offset.X, 0.4f, Ease.Linear));
    }

    void OnClickSkip()
    {
        // The routine is stopped first, so that it can't go on and call GoOn as well.
        show?.Stop();
        Object.StopTweens();
        potCoins.Object.StopTweens();
        // The pop may have been stopped halfway, so size and angle are put back by hand.
        potCoins.Object.Scale = Vector2.One;
        potCoins.Object.Rotation = 0;
        coins.IsOn = topCoinGroup.IsOn = buttonSkip.Object.IsOn = false;
        // The drops may have left the fill somewhere in between; this shows the bank as it is now.
        pig.Show(TZPiggyBankV4Manager.Instance!);
        GoOn(skip: true);
    }

    void GoOn(bool skip)
    {
        // Without a window manager there is no next window, and the popup just closes.
        TZWindowManager.Instance?.ShowUGUIMonolith<LevelCompletePopup>(showNext: true).ShowWithEffects(skip);
        Close();
    }
}
