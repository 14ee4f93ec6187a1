using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Praises each word of a streak and shows the golden apples that it has brought. The apples fly to their balance. They
/// were added to it before, but it shows them only now. The message bus tells when the found word makes room for the
/// praise.
/// </summary>
public sealed class GoldenApplesFeedbackWord : Component
{
    /// <summary>The words and times of one way of praising.</summary>
    sealed record Manner(
        (string Key, string Text)[] Words, float FadeInDelay, float FadeInTime, float FadeOutDelay, float FadeOutTime);

    /// <summary>The widest word of praise. It doesn't touch the streak's sign.</summary>
    const float WidestWord = 540;

    const float WordHeight = 84;

    /// <summary>In a long streak, this many of the last words take turns.</summary>
    const int Repeats = 3;

    const float RewardY = -82, AppleFlight = 0.85f;

    /// <summary>The gap in praise that stands in a single line.</summary>
    const float Gap = 14;

    /// <summary>The width of the apples and their number there.</summary>
    const float RewardWidth = 190;

    static readonly Manner Present = new(
        [
            ("", ""), ("streakv2_feedback1", "NICE"), ("streakv2_feedback2", "GREAT"),
            ("streakv2_feedback3", "AWESOME"), ("streakv2_feedback4", "FANTASTIC"), ("streakv2_feedback5", "AMAZING"),
            ("streakv2_feedback6", "SPECTACULAR"), ("streakv2_feedback7", "INCREDIBLE"),
        ],
        FadeInDelay: 0.15f, FadeInTime: 0.2f, FadeOutDelay: 0.5f, FadeOutTime: 0.7f);

    static readonly Manner Earlier = new(
        [
            ("streak_upper", "STREAK"), ("awesome_upper", "AWESOME"), ("fantastic_upper", "FANTASTIC"),
            ("amazing_upper", "AMAZING"), ("spectacular_upper", "SPECTACULAR"), ("incredible_upper", "INCREDIBLE"),
        ],
        FadeInDelay: 0.12f, FadeInTime: 0.25f, FadeOutDelay: 0.4f, FadeOutTime: 0.3f);

    readonly Queue<(string Word, int Apples, int Streak)> queue = [];
    readonly SceneObject stand, banner, wordGroup, rewardGroup, restingApple;
    readonly Label feedbackWord, plusApplesText;
    readonly CurrencyParticles appleParticle;
    readonly Particles sparkParticles;

    /// <summary>
    /// The two flying apples. They take turns, because one may still fly when the next word is praised.
    /// </summary>
    readonly SceneObject appleIcon, appleIcon2;

    Routine? waiting, coming, leaving;
    bool usingApple1, isOverWord;
    double since;
    int flights;

    GoldenApplesFeedbackWord(SceneObject place)
    {
        // Flying things are added first, so that they pass behind the texts.
        appleParticle = CurrencyParticles.Add(place, Currency.GoldenApples);
        sparkParticles = new SceneObject("Sparks", place).Add(new Particles
        {
            Speed = (160, 460), Life = (0.35f, 0.7f), Size = (10, 24), Sizes = [0.6f, 1, 0], Drag = 3,
            Tints = [Palette.Glow, Palette.White],
        });
        (appleIcon, appleIcon2) = (Apple(place), Apple(place));

        stand = new SceneObject("Stand", place);
        banner = new SceneObject("Banner", stand);
        banner.Add(new Group());
        wordGroup = new SceneObject("Word", banner) { Scale = default };
        feedbackWord = wordGroup.Add(new Label("", TextStyles.Prize(WordHeight)) { Wraps = false });
        rewardGroup = new SceneObject("Apples", banner) { Scale = default, Size = new(210, 80), Y = RewardY };
        plusApplesText = new SceneObject("Number", rewardGroup) { X = 70, Size = new(140, 80) }
            .Add(new Label("", TextStyles.Prize(64) with { Anchor = Side.Left }) { Wraps = false });
        restingApple = Apple(rewardGroup);
        restingApple.X = -46;
        stand.Add(new Momentary(Moment.Praise, wordGroup, rewardGroup));

        static SceneObject Apple(SceneObject parent)
        {
            var apple = new SceneObject("Apple", parent, active: false) { Size = new(84) };
            apple.Add(new Artwork { Name = "apple" });
            return apple;
        }
    }

    /// <summary>The icon of the golden balance. Without it, nothing flies.</summary>
    public SceneObject? Destination { get; set; }

    /// <summary>
    /// Whether letters of the found word are still in this place. The praise waits for them, so that none flies across
    /// it.
    /// </summary>
    public Func<bool> IsPlaceTaken { get; set; } = () => false;

    /// <summary>Whether the player spells another word there by now.</summary>
    public Func<bool> IsSpelling { get; set; } = () => false;

    /// <summary>The width of the praise; 0 while none is seen.</summary>
    public float Width => wordGroup.Scale.X > 0 || rewardGroup.Scale.X > 0
        ? Math.Max(wordGroup.Width, rewardGroup.Width)
        : 0;

    /// <summary>
    /// Raised with true when the first apple starts and with false when the last has arrived. The level doesn't end
    /// before that.
    /// </summary>
    public event Action<bool>? OnAppleFly;

    static bool IsPresent => GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled;

    static Manner Current => IsPresent ? Present : Earlier;

    static bool ExtraWordsAllowed => !IsPresent && App.GetBehavior().MetaGameBehavior.ExtraWordGameplayUpdate;

    public static GoldenApplesFeedbackWord Add(SceneObject parent)
    {
        var place = new SceneObject("Praise", parent, active: false);
        var praise = place.Add(new GoldenApplesFeedbackWord(place));
        place.IsOn = true;
        return praise;
    }

    /// <summary>Called when a word was found and its golden apples were added to the balance.</summary>
    /// <param name="apples">How many were added.</param>
    public void OnWordStreakUpdated(int streak, int apples, bool isExtra)
    {
        var isIntroduced = GoldenApplesManager.GoldenAppleFtuxShown ||
            App.Player.Level >= App.GetGameEcon().GoldenAppleFtuxLevel;
        if (!isIntroduced || isExtra && !ExtraWordsAllowed)
            Run(appleParticle.UpdateStatView(delay: 0.6f, animate: false, playSound: false));
        else if (apples == 0)
            return; // the earlier praise pays nothing for the first word
        else if (isExtra)
            queue.Enqueue((Texts.Say("extra_word_upper", "EXTRA WORD"), apples, streak));
        else if (streak >= App.GetBehavior().MetaGameBehavior.WordStreakStartCount)
            queue.Enqueue((Praise(streak), apples, streak));
    }

    protected override void OnCreate()
    {
        Bus.Hear(Notifications.OnFadeInBegin, OnFadeInBegin);
        Bus.Hear(Notifications.OnDragBegin, OnDragBegin);
        Bus.Hear(Notifications.OnFadeOutBegin, OnFadeOutBegin);
        Bus.Hear(Notifications.OnFadeOutComplete, OnFadeOutComplete);
        Bus.Hear(Notifications.OnStarsUpdated, OnStarsUpdated);
    }

    protected override void OnLateUpdate() => StayOverWord();

    protected override void OnDisable() => Land(flights);

    /// <summary>
    /// The praise for a streak. It gets stronger up to the last words, which take turns from there on.
    /// </summary>
    static string Praise(int streak)
    {
        var words = Current.Words;
        var over = streak - words.Length;
        var ahead = !IsPresent && App.Game == GameNames.Orrinsby ? 1 : 0;
        var (key, text) = words[over <= 0 ? streak - 1 : words.Length - Repeats + (over - 1 + ahead) % Repeats];
        return key == "" ? "" : Texts.Say(key, text);
    }

    /// <summary>Called with each letter of the next word, which needs the room.</summary>
    void OnFadeInBegin()
    {
        if (!isOverWord)
            OnDragBegin();
    }

    /// <summary>
    /// Hides the praise when the player spells on. One that has hardly stood moves above the word instead, and one that
    /// is still due comes all the same.
    /// </summary>
    void OnDragBegin()
    {
        if (Width == 0)
            return;

        if (Stage.Clock.Now - since < Current.FadeInTime + Current.FadeOutDelay)
        {
            LeaveRoomForWord();
            if (isOverWord)
                return;
        }

        coming?.Stop();
        leaving?.Stop();
        sparkParticles.Clear();
        Hide();
    }

    void OnFadeOutBegin()
    {
        if (!queue.TryDequeue(out var next))
            return;

        leaving?.Stop();
        Run(FadeIn(next.Word, next.Apples, next.Streak));
    }

    void OnFadeOutComplete() => Leave();

    void Leave()
    {
        leaving?.Stop();
        leaving = Run(IsPresent ? Shrink() : Fade());
    }

    void OnStarsUpdated(Notification news)
    {
        if (news.Sender is CurrencyParticles) // others have paid apples that don't fly
            Land(1);
    }

    IEnumerator FadeIn(string word, int apples, int streak)
    {
        // The level is held from the beginning, or it could end in between.
        if (Destination.Alive() != null && flights++ == 0)
            OnAppleFly?.Invoke(true);

        // If the next word is found before the praise has its place, only the apples come.
        var hasPlace = false;
        waiting?.Stop();
        yield return waiting = Run(AwaitPlace());
        if (hasPlace)
        {
            coming?.Stop();
            yield return coming = Run(Come(word, apples, streak));
        }

        if (Destination.Alive() is { } destination)
            Fly(apples, destination);
        else
            Run(appleParticle.UpdateStatView(delay: 0, animate: true, playSound: false));

        IEnumerator AwaitPlace()
        {
            if (IsPlaceTaken())
                yield return Wait.While(IsPlaceTaken);
            yield return Wait.Seconds(Current.FadeInDelay);
            if (!IsPresent) // it comes so soon that the found word still fades
                yield return Wait.While(() => TextPreview.Instance?.Width > 0 && !IsSpelling());
            hasPlace = true;
        }
    }

    IEnumerator Come(string word, int apples, int streak)
    {
        Hide();
        feedbackWord.Text = word;
        wordGroup.Size = new(Math.Min(feedbackWord.PreferredWidth, WidestWord), WordHeight);
        plusApplesText.Text = $"+{apples}";
        restingApple.IsOn = true;
        since = Stage.Clock.Now;
        LeaveRoomForWord();
        yield return IsPresent ? Pop(streak) : Appear();
    }

    /// <summary>Stands above the word that the player spells by now, if there is one.</summary>
    void LeaveRoomForWord()
    {
        if (isOverWord || !IsSpelling())
            return;

        isOverWord = true;
        StandInLine();
        StayOverWord();
        Leave();
    }

    void StayOverWord()
    {
        if (!isOverWord || LevelScreen.Instance is not { } level)
            return;

        level.PlaceOverWord(stand, wordGroup.Width + Gap + RewardWidth);
        stand.Y -= Object.Y;
    }

    /// <summary>Brings the word and its apples into a single line, to take less room.</summary>
    void StandInLine()
    {
        const float apple = 88; // from the left end to the group's own middle
        wordGroup.X = -(Gap + RewardWidth) / 2;
        rewardGroup.Position = new((wordGroup.Width + Gap - RewardWidth) / 2 + apple, 0);
    }

    /// <summary>Shows the present praise: first the word, then the apples that it brought.</summary>
    IEnumerator Pop(int streak)
    {
        TZAudioController.Play("GoldenApplesStreak", step: streak - 1);
        yield return Wait.Seconds(0.1);
        LeaveRoomForWord();
        Rise(wordGroup);
        if (streak >= 2)
        {
            sparkParticles.Object.Position = sparkParticles.Object.PositionOn(wordGroup);
            sparkParticles.Area = new(wordGroup.Width, 40);
            sparkParticles.Emit(12 + 2 * Math.Min(streak, 11));
        }

        yield return Wait.Seconds(0.1);
        Rise(rewardGroup);
        yield return Wait.Seconds(Current.FadeInTime);

        void Rise(SceneObject group) => group.Grow(1, Current.FadeInTime, Ease.OutBack, from: 0);
    }

    /// <summary>Shows the earlier praise, all at once.</summary>
    IEnumerator Appear()
    {
        wordGroup.Scale = rewardGroup.Scale = Vector2.One;
        banner.Grow(1, Current.FadeInTime, from: 0.8f);
        banner.Fade(1, Current.FadeInTime, Ease.OutQuad, from: 0);
        yield return Wait.Seconds(Current.FadeInTime);
    }

    /// <summary>Lets the apples fly. In the present praise, the apple beside the number leads the others.</summary>
    void Fly(int apples, SceneObject destination)
    {
        appleParticle.Object.Position = appleParticle.Object.PositionOn(restingApple);
        appleParticle.PlayParticles(destination, IsPresent ? apples - 1 : apples);
        if (!IsPresent)
            return;

        TZAudioController.Play("GoldenApplesFly");
        usingApple1 = !usingApple1;
        var apple = usingApple1 ? appleIcon : appleIcon2;
        apple.StopTweens();
        apple.Position = apple.PositionOn(restingApple);
        apple.IsOn = true;
        restingApple.IsOn = false;
        apple.Fly(destination, AppleFlight, Ease.OutQuad, Ease.InCubic).Then(() => apple.IsOn = false);
    }

    IEnumerator Shrink()
    {
        yield return Wait.Seconds(Current.FadeOutDelay + 0.2);
        wordGroup.Grow(0, Current.FadeOutTime, Ease.InBack);
        yield return Wait.Seconds(0.05);
        rewardGroup.Grow(0, Current.FadeOutTime, Ease.InBack);
    }

    IEnumerator Fade()
    {
        yield return Wait.Seconds(Current.FadeOutDelay);
        yield return banner.Fade(0, Current.FadeOutTime, Ease.OutQuad);
        Hide();
    }

    void Hide()
    {
        foreach (var group in new[] { banner, wordGroup, rewardGroup })
            group.StopTweens();
        wordGroup.Scale = rewardGroup.Scale = default;
        feedbackWord.Text = plusApplesText.Text = "";
        banner.Scale = Vector2.One;
        banner.Get<Group>()!.Alpha = 1;
        stand.Position = default;
        stand.Scale = Vector2.One;
        wordGroup.X = 0;
        isOverWord = false;
        rewardGroup.Position = new(0, RewardY);
    }

    void Land(int number)
    {
        if (flights > 0 && (flights -= number) == 0)
            OnAppleFly?.Invoke(false);
    }
}
