/*
 * Builds and animates the page that closes a chapter, with a title, a tree and, if there is
 * something to collect, a gift and a button. Build creates the objects and has to run before
 * Setup, which fills in the title and switches between the collect button and a tap on the whole
 * screen. Setup also shrinks the parts to nothing, and PlayStartAnims grows them back, so the two
 * belong together in that order. Both ways out end in Close, which hands control to the host
 * window; collecting first goes through the reward popup.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.ChapterGift;

/// <summary>
/// The last page of the window after a level, if that level has ended a chapter. It shows a tree full of fruit, and the
/// gift.
/// </summary>
public sealed class TZChapterClearPopup(LevelCompletePopup host) : Component
{
    const float TreeHeight = 600, GiftSize = 300;

    Ribbon title = null!;
    PushButton collectButton = null!;
    SceneObject tree = null!, gift = null!, anywhere = null!;
    bool rewardsAvailable;

    public void Build()
    {
        new SceneObject("Sky", Object).Fill().Add(new Celebration());
        var orchard = new SceneObject("Orchard", Object) { Y = -290 };
        orchard.Add(new Shaped(shape => orchard.Scale = new(shape.Pick(0.85f, 1.1f, 1.2f))));
        tree = new SceneObject("Tree", orchard) { Pivot = new(0.5f, 0), Size = new(TreeHeight * 1.3f) };
        tree.Add(new Painting((canvas, look, box) => GreatTree.Paint(
            canvas, look, default, new(box.MidX, box.Bottom), TreeHeight), margin: 60, state: "chapter's tree"));
        gift = new SceneObject("Gift", orchard) { Y = 40, Size = new(GiftSize) };
        gift.Add(new Artwork { Name = "gift" });

        var band = new SceneObject("Title", Object) { Anchor = new(0.5f, 1), Y = -250, Size = new(900, 130) };
        title = band.Add(new Ribbon { Tone = Tone.Alert });
        var foot = new SceneObject("Collect", Object) { Anchor = new(0.5f, 0), Size = new(600, 150) };
        foot.Add(new Shaped(shape => foot.Y = shape.Pick(190, 300, 380)));
        collectButton = foot.Add(new PushButton { Text = Texts.Say("collect_upper", "COLLECT"), TextSize = 64 });
        collectButton.Clicked += OnCollectClicked;

        // Covers the whole screen, so it must be off while there is a gift: a tap would otherwise
        // close the page without the reward popup.
        anywhere = new SceneObject("Anywhere", Object).CoverScreen();
        anywhere.Add<Engine.Button>().Clicked += Close;
    }

    /// <param name="showRewards">
    /// Whether there is a gift to collect. Without one, a tap anywhere closes the page.
    /// </param>
    public void Setup(bool shouldBeShowing, bool showRewards)
    {
        rewardsAvailable = shouldBeShowing && showRewards;
        // The level is taken minus one because the title names the chapter that has just ended,
        // not the one that the player's current level may already belong to.
        title.Text = string.Format(Texts.Say("chapter_#_complete_exc", "CHAPTER {0} COMPLETE!"),
            ChapterBookLogic.GetCurrentCumulativeChapter(App.Player.Level - 1));
        collectButton.Object.IsOn = rewardsAvailable;
        gift.IsOn = rewardsAvailable;
        anywhere.IsOn = !rewardsAvailable;
        // The default scale is zero, so nothing shows until PlayStartAnims grows it. Without that
        // call the page would be on, yet look empty.
        title.Object.Scale = tree.Scale = gift.Scale = collectButton.Object.Scale = default;
        Object.IsOn = shouldBeShowing;
    }

    public void PlayStartAnims()
    {
        TZAudioController.Play(GeneralClip.ChapterComplete);
        // The page fades in for 0.2 s, then title and tree start together and end at 0.6 s and 0.8
        // s.
        var show = Object.Sequence()
            .Append(Object.Fade(1, 0.2f, from: 0))
            .Append(title.Object.Grow(1, 0.4f, Ease.OutBack))
            .Join(tree.Grow(1, 0.6f, Ease.OutBack));
        if (rewardsAvailable)
        {
            // These times count from the start of the sequence: the gift grows from 0.7 s to 1.1
            // s, overlapping the end of the tree, and the button from 1 s to 1.5 s.
            show.Insert(0.7f, gift.Grow(1, 0.4f, Ease.OutBack))
                .Insert(1, collectButton.Object.Grow(1, 0.5f, Ease.OutBack))
                .Call(() => collectButton.Object.Breathe());
        }
    }

    public void Close() => host.LevelClearPopup.ResetLevelClearAfterGiftReward();

    void OnCollectClicked()
    {
        // Stops a second tap from opening the gift and its popup again while the first is under
        // way.
        collectButton.IsInteractable = false;
        CurrencyController.OpenGift();
        // If no popup comes up, nothing would ever raise OnPopupClosed, so the page closes at once
        // instead of leaving the player stuck on it.
        if (App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZGiftRewardPopup>() is not { } popup)
        {
            Close();
            return;
        }

        // The popup only shows the gift, which ChapterGiftFeature has paid when the level was
        // counted.
        popup.Setup([.. ChapterGiftFeature.LastGift.Select(thing => thing.Reward)], GiftRewardSource.ChapterReward);
        popup.OnPopupClosed += Close;
        foreach (var part in new[] { title.Object, tree, gift, collectButton.Object })
            part.Fade(0, 0.2f);
    }
}
