/*
 * Presents the extra chapter event with a book, the reward factor, the progress in the current
 * chapter and the time left. Build lays out the card, Init then chooses the text by whether the
 * player has joined, and OnStart fills the bar and starts the animation. Init has to come before
 * OnStart, which reads the flag it sets. Factor, chapter and time come from
 * ExtraChapterEventHandler.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.ExtraChapterRewards.ExtraChapterEventHandler;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>Invites the player to finish a chapter, or says that chapters pay more now.</summary>
public sealed class TZExtraChapterRewardsPopup : EventPopup
{
    const float GiftX = 265;

    readonly List<SceneObject> gifts = [];
    SceneObject times = null!;
    Label descriptionText = null!;
    GoalBar goal = null!;
    PushButton playButton = null!;
    bool isParticipating;

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        card.Title(out _, "extra_chapter_reward_upper", "EXTRA CHAPTER REWARDS")
            .Close(out _, Close)
            .Own("Book", new(0, 400), AddBook)
            .Text(out descriptionText);
        goal = new(card, "gift");
        AddTimer(card, out var timer);
        // Instance is looked up on each call, because the handler may be gone while the popup is
        // still open; the time left is then zero.
        timer.Left = () => Instance?.TimeRemaining ?? TimeSpan.Zero;
        timer.Wording = _ => Instance is { IsRunning: true } running ? running.TimeRemainingFormatted : "00:00";
        // If the event ends while the popup is open, the offer no longer holds: the text is
        // replaced and the play button disappears.
        timer.Ended += () => (descriptionText.Text, playButton.Object.IsOn) = (Over, false);
        AddPlay(card, out playButton);
    });

    public void Init(bool participating)
    {
        isParticipating = participating;
        descriptionText.Text = string.Format(participating
            ? Texts.Say("chapter_rewards_unlocked", "{0}X Chapter Rewards unlocked for a limited time!")
            : Texts.Say("complete_chapter", "Complete a Chapter to unlock {0}X Chapter Rewards!"), Multiplier);
    }

    protected override void OnStart()
    {
        // In a chapter of levels 21 to 30, a player at level 24 has done 3 of 10, so the bar shows
        // 0.3 and "3/10". Without the cast, the integer division would give 0 until the chapter is
        // full.
        var (done, all) = Chapter;
        goal.Show((float)done / all, $"{done}/{all}", isParticipating ? $"{Multiplier}X" : "");
        Run(ShowGifts());
    }

    void AddBook(SceneObject place)
    {
        // The gifts are made before the pages, which are larger and hide them until they jump. The
        // sign of the tilt also records the side for ShowGifts.
        foreach (var side in (int[])[-1, 1])
        {
            gifts.Add(new("Gift", place) { Size = new(230), Y = -40, Rotation = -12 * side });
            gifts[^1].Add(new Artwork { Name = "gift" });
        }

        new SceneObject("Pages", place) { Size = new(420), Y = 10 }.Add(new Artwork { Name = "open-book" });
        new SceneObject("Bookmark", place) { Size = new(190), Position = new(130, 130) }
            .Add(new Artwork { Name = Bookmark });
        // Starts at scale zero, so the factor can't be seen until ShowGifts lets it grow.
        times = new("Times", place) { Size = new(360, 170), Y = -110, Scale = default };
        times.Add(new Label($"{Multiplier}X", TextStyles.Prize(160)) { Wraps = false });
    }

    /// <summary>Lets two gifts jump out of the book, one after the other.</summary>
    IEnumerator ShowGifts()
    {
        yield return Wait.Seconds(0.25);
        foreach (var gift in gifts)
        {
            TZAudioController.Play("Plop");
            // The gift made with side -1 is tilted by 12, so it lands at x -265; the other, tilted
            // by -12, lands at 265.
            gift.Jump(new(-GiftX * Math.Sign(gift.Rotation), gift.Y), height: 130, seconds: 0.4f);
            // Shorter than the jump of 0.4 seconds, so the second gift leaves while the first is
            // still in the air.
            yield return Wait.Seconds(0.18);
        }

        yield return times.Grow(1, 0.35f, Ease.OutBack);
        // The fanfare and the sparks are kept for players who have joined; for others, the factor
        // is still only a promise.
        if (!isParticipating)
            yield break;

        TZAudioController.Play("EventWon");
        Sparks.Burst(times, reach: 3);
    }
}
