using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Praises the player for each new star, with a word above the found one, or in its place if the board leaves no room
/// there. It stays a little longer.
/// </summary>
public sealed class DailyChallengeFeedbackWord : MonoSingleton<DailyChallengeFeedbackWord>
{
    const float Height = 84, FadeInTime = 0.25f, FadeOutDelay = 0.7f, FadeOutTime = 0.3f;

    Label word = null!;
    Momentary moment = null!;
    Routine? praising;

    /// <summary>Whether the board leaves no room above the found word, so that the praise has to follow it.</summary>
    bool TakesWordsPlace => TextPreview.Instance is { } preview &&
        Math.Abs(preview.Object.AtWorld(default).Y - Object.AtWorld(default).Y) < Height;

    static bool IsWordSeen => TextPreview.Instance?.Width > 0;

    public static void Build(SceneObject overlay)
    {
        if (!GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled ||
            !LevelContext.Current.IsPlayingDailyChallenge)
            return;

        var stand = new SceneObject("Star's praise", overlay) { Anchor = new(0.5f, 1) };
        var place = new SceneObject("Word", stand);
        place.Add(new Group { Alpha = 0, ReceivesTouches = false });
        place.Add(new DailyChallengeFeedbackWord
        {
            word = place.Add(new Label("", TextStyles.Prize(Height)) { Wraps = false }),
            moment = stand.Add(new Momentary(Moment.Praise, place)),
        });
    }

    public void OnStarEarned(int stars)
    {
        Hide();
        word.Text = stars is >= 1 and <= 3 ? Texts.Say($"streakv2_feedback{stars + 4}", "") : "";
        Object.Size = new(word.PreferredWidth, Height);
        praising = Run(Praise());
    }

    protected override void InitMonoSingleton() => Bus.Hear(Notifications.OnDragBegin, OnDragBegin);

    protected override void OnLateUpdate() => Object.Parent!.Y = LevelScreen.Instance?.PraiseOfStar ?? 0;

    /// <summary>Makes room for the player's next word.</summary>
    void OnDragBegin() => Hide();

    void Hide()
    {
        praising?.Stop();
        Object.StopTweens();
        Object.Fade(0, 0);
    }

    IEnumerator Praise()
    {
        TZAudioController.Play("DailyChallengeStreak");
        if (TakesWordsPlace)
            yield return Wait.While(() => IsWordSeen);
        Object.Grow(1, FadeInTime, Ease.OutQuad, from: 0.8f);
        yield return Object.Fade(1, FadeInTime, Ease.OutQuad);
        yield return Wait.While(() => IsWordSeen);
        yield return moment.Stay(FadeOutDelay);
        Object.Fade(0, FadeOutTime, Ease.OutQuad);
    }
}
