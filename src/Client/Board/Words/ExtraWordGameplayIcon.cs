using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The basket beside the wheel. It shows the number of extra words, or what it is for, and an apple flies from it for
/// each.
/// </summary>
public sealed class ExtraWordGameplayIcon(RoundButton basket) : Component
{
    const float AppleSize = 84;

    SceneObject description = null!;
    CountBadge number = null!;

    /// <summary>The icon of the golden balance.</summary>
    public required SceneObject AppleIconDestination { get; init; }

    protected override void OnStart()
    {
        description = new SceneObject("Description", Object) { Anchor = new(0.5f, 0), Y = -24, Size = new(196, 40) };
        var text = Texts.Say("extra_words_upper", "EXTRA WORDS");
        var style = Theme.Skin.OnDark(28) with { EdgeWidth = 4 }; // in winter it lies on snow
        description.Add(new Label(text, style) { Wraps = false });
        number = CountBadge.On(Object);
        number.Object.Scale = new(0.1f);
        number.Object.Fade(0, 0);
        WordRegion.Instance?.OnLevelLoadComplete.Add(_ => Show(ExtraWord.Instance!.ExtraWordsFound.Count));
        ExtraWord.Instance?.OnExtraWordAdded += count =>
        {
            Show(count);
            if (GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled &&
                !LevelContext.Current.IsPlayingDailyChallenge)
                FlyApple();
        };
        basket.Clicked += TZExtraWordsPopup.ShowTheProducts;
    }

    /// <summary>With the first word, the number takes the place of the description.</summary>
    void Show(int count)
    {
        if (count == 0)
            return;

        var isFirst = number.Text == "";
        number.Text = $"{count}";
        if (!isFirst)
            return;

        description.Fade(0, 0.18f);
        number.Object.Fade(1, 0.27f).After(0.27f);
        number.Object.Grow(1, 0.18f, Ease.Linear).After(0.36f);
    }

    void FlyApple()
    {
        if (MonoUtils.Instance is not { } layers)
            return;

        var apple = new SceneObject("Apple", layers.TextFlyTransform) { Size = new(AppleSize), Scale = default };
        apple.Add(new Artwork { Name = "apple" });
        apple.Position = apple.PositionOn(Object);
        TZAudioController.Play("GoldenApplesFly");
        apple.Sequence()
            .Append(apple.Grow(1, 0.1f))
            .Append(apple.Fly(AppleIconDestination, 0.5f, Ease.OutQuad, Ease.InCubic))
            .Then(apple.Destroy);
    }
}
