using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Praises the player for each new star, with a word above the preview. It stays a little longer than the found word.
/// </summary>
public sealed class DailyChallengeFeedbackWord : MonoSingleton<DailyChallengeFeedbackWord>
{
    const float AbovePreview = 100, FadeInTime = 0.25f, FadeOutDelay = 0.7f, FadeOutTime = 0.3f;

    Label word = null!;
    Group canvasGroup = null!;
    Routine? praising;

    /// <summary>The width of the word on the screen; 0 while there is none.</summary>
    public float Width => canvasGroup.Alpha > 0 ? Math.Min(word.PreferredWidth, Object.Width) : 0;

    public static void Build(SceneObject overlay)
    {
        if (!GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled ||
            !LevelContext.Current.IsPlayingDailyChallenge)
            return;

        var place = new SceneObject("Star's praise", overlay) { Anchor = new(0.5f, 0), Size = new(620, 110) };
        place.Add(new Shaped(shape => place.Y = LevelPlace.PreviewY(shape) + AbovePreview));
        place.Add(new DailyChallengeFeedbackWord
        {
            word = place.Add(new Label("", TextStyles.Prize(84)) { Wraps = false }),
            canvasGroup = place.Add(new Group { Alpha = 0, ReceivesTouches = false }),
        });
    }

    public void OnStarEarned(int stars)
    {
        Hide();
        word.Text = stars is >= 1 and <= 3 ? Texts.Say($"streakv2_feedback{stars + 4}", "") : "";
        praising = Run(Praise());
    }

    protected override void InitMonoSingleton() => Bus.Hear(Notifications.OnDragBegin, OnDragBegin);

    /// <summary>Makes room for the player's next word.</summary>
    void OnDragBegin() => Hide();

    void Hide()
    {
        praising?.Stop();
        Object.StopTweens();
        canvasGroup.Alpha = 0;
    }

    IEnumerator Praise()
    {
        TZAudioController.Play("DailyChallengeStreak");
        Object.Grow(1, FadeInTime, Ease.OutQuad, from: 0.8f);
        yield return Object.Fade(1, FadeInTime, Ease.OutQuad);
        yield return Wait.While(() => TextPreview.Instance?.Width > 0);
        yield return Wait.Seconds(FadeOutDelay);
        Object.Fade(0, FadeOutTime, Ease.OutQuad);
    }
}
