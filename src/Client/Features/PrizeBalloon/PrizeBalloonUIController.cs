using System.Numerics;

namespace Glyphora.Client.Features.PrizeBalloon;

/// <summary>Lets the balloon fly from left to right. It stays above the wheel, so that no swipe begins on it.</summary>
public sealed class PrizeBalloonUIController : MonoSingleton<PrizeBalloonUIController>
{
    const float Size = 270, Sway = 16, SecondsAfterTap = 2;

    /// <summary>The width of the balloon for which the buttons on its way make room.</summary>
    const float Berth = 200;

    /// <summary>Its scale where there is hardly any room.</summary>
    const float Smallest = 0.4f;

    /// <summary>The balloon's opacity while it passes a word or its praise, so that they stay readable.</summary>
    const float Faint = 0.35f, FadeSeconds = 0.15f;

    /// <summary>How long it stays faint after that, so that it doesn't blink between a word and its praise.</summary>
    const double FaintAfter = 0.4;

    SceneObject balloon = null!, figure = null!;
    Button button = null!;
    Tween? flight;
    Action? onClose;
    int coinReward;
    double passed;
    bool isFaint;

    /// <summary>How far from the middle the balloon is out of sight.</summary>
    float Beyond => (Stage.Screen.View.X + Size) / 2;

    /// <summary>Starts a balloon, unless one is already flying.</summary>
    /// <param name="then">Called when it has gone.</param>
    public void Setup(int amount, Action then)
    {
        if (balloon.IsOn)
            return;

        coinReward = amount;
        onClose = then;
        button.IsInteractable = true;
        balloon.IsOn = true;
        figure.MoveY(2 * Sway, 1.4f, Ease.InOutSine, from: 0).Yoyo();
        figure.Turn(4, 1.9f, Ease.InOutSine, from: -4).Yoyo();
        balloon.X = -Beyond;
        isFaint = false;
        figure.Get<Group>()!.Alpha = 1;
        FitBelowBoard();
        Fly();
        TZAudioController.Play("BalloonComes");
    }

    protected override void InitMonoSingleton()
    {
        balloon = new SceneObject("Flight", Object, active: false) { Anchor = new(0.5f, 0), Size = new(Berth, Size) };
        balloon.Add(new Momentary(Moment.Balloon, balloon));
        balloon.Add(new Shaped(_ =>
        {
            if (flight is { IsOver: false })
                Fly(); // to the window's new edge
        }));
        figure = new SceneObject("Balloon", balloon) { Size = new(Size) };
        figure.Add(new Artwork { Name = Balloon.Picture, IsTouchable = true });
        figure.Add<Group>();
        button = figure.Add<Button>();
        button.Clicked += OnBalloonTapped;
    }

    protected override void OnLateUpdate()
    {
        if (!balloon.IsOn)
            return;

        FitBelowBoard();
        if (!button.IsInteractable)
            return;

        KeepWordsReadable();
        if (!Sight.HasInFront(Object))
            flight?.Stop();
        else if (flight is { IsOver: true })
            Fly();
    }

    void KeepWordsReadable()
    {
        if (Momentary.Covers(balloon))
            passed = Stage.Clock.Now;
        if (isFaint == Stage.Clock.Now - passed < FaintAfter)
            return;

        isFaint = !isFaint;
        figure.Fade(isFaint ? Faint : 1, FadeSeconds);
    }

    /// <summary>Below a high board, the balloon is so small that it hides no letter.</summary>
    void FitBelowBoard()
    {
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var lower = LevelPlace.PreviewY(shape) + shape.Pick(-64, -56, 20);
        var room = (LevelScreen.Instance?.UnderTray ?? shape.Height) - lower;
        balloon.Scale = new(Math.Clamp(room / Size, Smallest, shape.Pick(0.62f, 1, 1)));
        balloon.Y = lower + balloon.Scale.Y * Size / 2;
    }

    /// <summary>
    /// Lets the balloon fly the rest of its way. This is called again after another scene has covered the level, and
    /// when the window gets another shape.
    /// </summary>
    void Fly()
    {
        flight?.Stop();
        var way = Math.Max(0, Beyond - balloon.X) / (2 * Beyond);
        var seconds = (App.GetGameEcon().PrizeBalloonOnScreenInSec + 1) * way;
        flight = balloon.MoveX(Beyond, seconds, Ease.Linear).Then(HideBalloon);
    }

    void OnBalloonTapped()
    {
        button.IsInteractable = false;
        flight?.Stop();
        TZPrizeBalloonManager.CollectReward(coinReward);

        TZAudioController.Play("BalloonTapped");
        figure.Punch(new Vector2(0.16f, -0.12f), 0.4f, vibrato: 5);
        Sparks.Burst(figure, reach: 1.3f);
        if (MainController.Instance?.CoinStatView is { } balance)
        {
            var coins = new SceneObject("Coins", Object).Add(new UGUIGenericCoinsGainedAnim(balance));
            coins.OnClosedCallback = coins.Object.Destroy;
            var owned = CurrencyController.OpenBalance;
            coins.Play(Math.Floor(owned - coinReward), owned, startPoint: figure);
        }

        figure.Fade(0, 0.4f).After(SecondsAfterTap - 0.4f).Then(HideBalloon);
    }

    void HideBalloon()
    {
        figure.StopTweens();
        balloon.IsOn = false;
        onClose?.Invoke();
    }
}
