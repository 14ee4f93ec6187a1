using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Praise for each word of a streak, with the golden apples it brought, which fly to their balance. They have been
/// credited before; the balance follows when they arrive. The bus says when the found word makes room for it.
/// </summary>
public sealed class GoldenApplesFeedbackWord : Component
{
    /// <summary>How the praise of a kind is worded and timed.</summary>
    sealed record Manner(
        (string Key, string Text)[] Words, int Repeats, float FadeInDelay, float FadeInTime, float FadeOutDelay,
        float FadeOutTime);

    static readonly Manner Present = new(
        [
            ("", ""), ("streakv2_feedback1", "NICE"), ("streakv2_feedback2", "GREAT"),
            ("streakv2_feedback3", "AWESOME"), ("streakv2_feedback4", "FANTASTIC"), ("streakv2_feedback5", "AMAZING"),
            ("streakv2_feedback6", "SPECTACULAR"), ("streakv2_feedback7", "INCREDIBLE"),
        ],
        Repeats: 3, FadeInDelay: 0.15f, FadeInTime: 0.2f, FadeOutDelay: 0.5f, FadeOutTime: 0.7f);

    static readonly Manner Earlier = new(
        [
            ("streak_upper", "STREAK"), ("awesome_upper", "AWESOME"), ("fantastic_upper", "FANTASTIC"),
            ("amazing_upper", "AMAZING"), ("spectacular_upper", "SPECTACULAR"), ("incredible_upper", "INCREDIBLE"),
        ],
        Repeats: 3, FadeInDelay: 0.12f, FadeInTime: 0.25f, FadeOutDelay: 0.4f, FadeOutTime: 0.3f);

    readonly Queue<(string Word, int Apples, int Streak)> queue = [];
    readonly SceneObject wordGroup, rewardGroup, appleIcon;
    readonly Label feedbackWord, plusApplesText;
    readonly CurrencyParticles appleParticle;
    Routine? leaving;
    bool isSpelling;
    int flights;

    GoldenApplesFeedbackWord(SceneObject place)
    {
        wordGroup = new SceneObject("Word", place) { Scale = default, Size = new(900, 110), Y = 44 };
        feedbackWord = wordGroup.Add(new Label("", TextStyles.Prize(84)) { Wraps = false });
        rewardGroup = new SceneObject("Apples", place) { Scale = default, Size = new(300, 80), Y = -44 };
        plusApplesText = new SceneObject("Number", rewardGroup) { X = -40, Size = new(140, 80) }
            .Add(new Label("", TextStyles.Prize(64)) { Wraps = false });
        appleIcon = new SceneObject("Apple", rewardGroup) { X = 54, Size = new(84) };
        appleIcon.Add(new Artwork { Name = "apple" });
        appleParticle = CurrencyParticles.Add(place, Currency.GoldenApples);
    }

    /// <summary>The icon of the golden balance. Without one nothing flies.</summary>
    public SceneObject? Destination { get; set; }

    /// <summary>The room that the praise takes; 0 while none is seen.</summary>
    public float Width => wordGroup.Scale.X > 0 || rewardGroup.Scale.X > 0
        ? Math.Max(feedbackWord.PreferredWidth, rewardGroup.Width) * Object.Scale.X
        : 0;

    /// <summary>True while an apple is under way: the level waits with its end for it.</summary>
    public event Action<bool>? OnAppleFly;

    static Manner Its => GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled ? Present : Earlier;

    public static GoldenApplesFeedbackWord Add(SceneObject parent)
    {
        var place = new SceneObject("Praise", parent, active: false);
        var praise = place.Add(new GoldenApplesFeedbackWord(place));
        place.IsOn = true;
        return praise;
    }

    /// <summary>A word was found and its golden apples are credited.</summary>
    /// <param name="apples">All that was credited for it.</param>
    public void OnWordStreakUpdated(int streak, int apples, bool isExtra)
    {
        var isIntroduced = GoldenApplesManager.GoldenAppleFtuxShown ||
            App.Player.Level >= App.GetGameEcon().GoldenAppleFtuxLevel;
        if (isExtra || !isIntroduced)
            Run(appleParticle.UpdateStatView(delay: 0.6f, animate: false, playSound: false));
        else if (streak >= GoldenApplesFeedbackController.WordStreakStartCount)
            queue.Enqueue((Praise(streak), apples, streak));
    }

    /// <summary>Praise rises up to the last words, which take turns from there on.</summary>
    static string Praise(int streak)
    {
        var (words, repeats) = (Its.Words, Its.Repeats);
        var over = streak - words.Length;
        var place = over <= 0 ? streak : words.Length - repeats + 1 + (over - 1) % repeats;
        var (key, text) = words[place - 1];
        return key == "" ? "" : Texts.Say(key, text);
    }

    protected override void OnCreate()
    {
        var bus = NotificationCenter.DefaultCenter;
        bus.AddObserver(this, Notifications.OnDragBegin);
        bus.AddObserver(this, Notifications.OnFadeOutBegin);
        bus.AddObserver(this, Notifications.OnFadeOutComplete);
        bus.AddObserver(this, Notifications.OnStarsUpdated);
    }

    protected override void OnDisable() => Land();

    /// <summary>The player goes on, and the next word needs the room.</summary>
    void OnDragBegin()
    {
        isSpelling = true;
        foreach (var group in new[] { wordGroup, rewardGroup })
        {
            group.StopTweens();
            group.Scale = default;
        }
    }

    void OnFadeOutBegin()
    {
        isSpelling = false;
        if (queue.TryDequeue(out var next))
            Run(FadeIn(next.Word, next.Apples, next.Streak));
    }

    void OnFadeOutComplete()
    {
        leaving?.Stop();
        leaving = Run(FadeOut());
    }

    void OnStarsUpdated() => Land();

    IEnumerator FadeIn(string word, int apples, int streak)
    {
        // Held from the beginning, or the level could end in between.
        var destination = Destination.Alive();
        if (destination != null && flights++ == 0)
            OnAppleFly?.Invoke(true);

        yield return Wait.Seconds(Its.FadeInDelay);
        feedbackWord.Text = word;
        plusApplesText.Text = $"+{apples}";
        appleIcon.IsOn = true;
        TZAudioController.Play("GoldenApplesStreak", pitch: 1 + Math.Min(streak, 11) * 0.02f);

        yield return Wait.Seconds(0.1);
        Rise(wordGroup);
        yield return Wait.Seconds(0.1);
        yield return Rise(rewardGroup);

        if (destination.Alive() == null)
        {
            yield return appleParticle.UpdateStatView(delay: 0, animate: true, playSound: false);
            yield break;
        }

        TZAudioController.Play("GoldenApplesFly");
        appleIcon.IsOn = false;
        appleParticle.SetOrigin(appleIcon);
        appleParticle.PlayParticles(destination!, apples);
    }

    Tween Rise(SceneObject group) => group.Grow(isSpelling ? 0 : 1, Its.FadeInTime, Ease.OutBack, from: 0);

    IEnumerator FadeOut()
    {
        yield return Wait.Seconds(Its.FadeOutDelay + 0.2);
        wordGroup.Grow(0, Its.FadeOutTime, Ease.InBack);
        yield return Wait.Seconds(0.05);
        rewardGroup.Grow(0, Its.FadeOutTime, Ease.InBack);
    }

    void Land()
    {
        if (flights == 0)
            return;

        flights = 0;
        OnAppleFly?.Invoke(false);
    }
}
