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

    /// <summary>The icon of the golden balance.</summary>
    public required SceneObject AppleIconDestination { get; init; }

    protected override void OnStart()
    {
        description = new SceneObject("Description", Object) { Anchor = new(0.5f, 0), Y = -24, Size = new(196, 40) };
        var text = Texts.Say("extra_words_upper", "EXTRA WORDS");
        description.Add(new Label(text, Theme.Skin.OnDark(28)) { Wraps = false });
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

    void Show(int count)
    {
        basket.Badge = count > 0 ? $"{count}" : "";
        description.Fade(count > 0 ? 0 : 1, 0.18f);
    }

    void FlyApple()
    {
        if (MonoUtils.Instance is not { } layers)
            return;

        var apple = new SceneObject("Apple", layers.TextFlyTransform) { Size = new(AppleSize), Scale = default };
        apple.Add(new Artwork { Name = "apple" });
        apple.Position = apple.PositionOn(Object);
        apple.Sequence()
            .Wait(0.3f) // until the word is in the basket
            .Call(() => TZAudioController.Play("GoldenApplesFly"))
            .Append(apple.Grow(1, 0.1f))
            .Append(apple.Fly(AppleIconDestination, 0.5f, Ease.OutQuad, Ease.InCubic))
            .Then(apple.Destroy);
    }
}
