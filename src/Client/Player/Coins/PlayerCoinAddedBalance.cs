using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Shows the sum of what arrives at a balance, such as "+250". It slides out below the balance, and fades some seconds
/// after the last change.
/// </summary>
public sealed class PlayerCoinAddedBalance : Component
{
    const float SlideSeconds = 0.25f, FadeSeconds = 0.5f, Slide = 30;

    /// <summary>How near the sum may come to the middle of a window's cross.</summary>
    static readonly Vector2 Clear = new(150, 66);

    /// <summary>Where it stands instead, to the left of the balance.</summary>
    static readonly Vector2 Beside = new(-275, 90);

    readonly SceneObject sum;
    readonly Label text;
    Tween? punch, fading;
    float remainingTime;
    bool bumped;

    PlayerCoinAddedBalance(SceneObject place)
    {
        sum = new SceneObject("Sum", place) { Size = place.Size };
        sum.Add(new Group { Alpha = 0 });
        text = new SceneObject("Text", sum).Fill().Add(new Label("", TextStyles.Prize(56)) { Wraps = false });
        place.Add(new Momentary(Moment.Bubble, sum));
    }

    public float ShowDuration { get; set; } = 3;

    /// <summary>Objects that are hidden while the sum is shown, because they are in the same place.</summary>
    public List<SceneObject> OpposingPartners { get; } = [];

    public bool IsShowing { get; private set; }

    public int ShowingValue { get; private set; }

    public static PlayerCoinAddedBalance Below(SceneObject balance)
    {
        var place = new SceneObject("Added", balance) { Y = -66, Size = new(220, 72) };
        return place.Add(new PlayerCoinAddedBalance(place));
    }

    public void Add(int amount)
    {
        ShowingValue += amount;
        text.Text = $"+{ShowingValue.ToString("N0", Localization.Numbers)}";
        sum.Width = text.PreferredWidth;
        Punch(by: 0.08f, seconds: 0.08f);
        remainingTime = ShowDuration;
        if (!IsShowing)
            Show();
    }

    public void Add(int amount, float delay) => Object.Sequence().Wait(delay).Call(() => Add(amount));

    /// <summary>Begins anew. A sum that was hidden with its window doesn't come back.</summary>
    protected override void OnEnable()
    {
        (IsShowing, ShowingValue) = (false, 0);
        Object.StopTweens();
        sum.StopTweens();
        sum.Get<Group>()!.Alpha = 0;
        Object.X = 0;
    }

    protected override void OnUpdate()
    {
        if (!IsShowing)
            return;

        if (IsOnCross()) // a window may still slide in
            sum.Position = Beside;
        remainingTime -= Stage.Clock.Delta;
        if (remainingTime <= 0)
            Hide();
        else if (!bumped && remainingTime < 0.8f * ShowDuration)
        {
            bumped = true; // the sum is complete
            Punch(by: 0.2f, seconds: 0.15f);
        }
    }

    void Show()
    {
        (IsShowing, bumped) = (true, false);
        sum.Position = default;
        fading?.Stop();
        fading = sum.Fade(1, FadeSeconds);
        Object.MoveX(Slide, SlideSeconds);
        OpposingPartners.ForEach(partner => partner.IsOn = false);
    }

    /// <summary>Whether the window's cross lies below the balance, as on a high card in a low window.</summary>
    bool IsOnCross()
    {
        if (Object.FindAbove<VLMWindow>()?.Object.Find<CloseButton>() is not { } cross)
            return false;

        var apart = Vector2.Abs(cross.Object.AtWorld(default) - Object.AtWorld(default));
        return apart.X < Clear.X && apart.Y < Clear.Y;
    }

    void Hide()
    {
        IsShowing = false;
        ShowingValue = 0;
        fading?.Stop();
        fading = sum.Fade(0, FadeSeconds).Then(() => OpposingPartners.ForEach(partner => partner.IsOn = true));
        Object.MoveX(0, SlideSeconds);
    }

    void Punch(float by, float seconds)
    {
        punch?.Stop();
        text.Object.Scale = new(1);
        punch = text.Object.Punch(by, seconds, vibrato: 5);
    }
}
