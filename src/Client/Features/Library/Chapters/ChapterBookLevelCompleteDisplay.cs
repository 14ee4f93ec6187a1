/*
 * Shows progress through a book of chapters beside the library book it earns, and runs the
 * ceremony when that book is finished. Display comes first: it fills the text, the bar and the
 * book in the slot, sets HasAward and notes the time. PlayBookCompleteAnimation relies on all of
 * this. It enlarges the earned book out of the slot, waits for the player to go on, offers the
 * next books and flies the chosen one back into the slot.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Client.ChapterBookLogic;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// Shows after a level how far the player is in the present book of chapters, and which library book is its prize. When
/// the book of chapters is finished, the prize is presented, and the player chooses the next one. Only products that
/// give prize books have this.
/// </summary>
public sealed class ChapterBookLevelCompleteDisplay : Component
{
    public const float Height = 170;

    const float SlotWidth = 112, LargeWidth = 460, OptionWidth = 290, SecondsBeforeAward = 3.5f;
    const int LevelsBetweenShakes = 5;

    readonly Label levelsUntilReward;
    readonly LibraryBookDisplay rewardedBookDisplay;
    /// <summary>
    /// The real time of the last call to Display, from which the wait before the award is measured.
    /// </summary>
    double shownAt;

    public ChapterBookLevelCompleteDisplay(SceneObject place)
    {
        place.Add(new RowPlate());
        place.Add<Engine.Button>().Clicked += () => TheLibraryUI.ShowTheLibrary();
        levelsUntilReward = new SceneObject("Text", place).Fill(28, 100, 170, 14)
            .Add(new Label("", Theme.Skin.Note with { Anchor = Side.Left }) { Wraps = false });
        Bar = new SceneObject("Chapters", place).Fill(28, 59, 160, 59).Add(new ChapterBookProgressBar());
        Bar.Object.Y = 20;
        levelsUntilReward.Object.Y = -46;
        rewardedBookDisplay = LibraryBookDisplay.Add(place, SlotWidth, new(-82, 0));
        rewardedBookDisplay.Object.Anchor = new(1, 0.5f);
    }

    public ChapterBookProgressBar Bar { get; }

    /// <summary>Whether the level has finished a book of chapters whose prize hasn't been shown yet.</summary>
    public bool HasAward { get; private set; }

    /// <param name="currentPlayerLevel">The level to show; below 1, the player's own.</param>
    public void Display(int currentPlayerLevel, float secondsBeforeDisplay)
    {
        var level = currentPlayerLevel < 1 ? App.Player.Level : currentPlayerLevel;
        // The present level still has to be played, hence the 1: with 12 levels in a chapter, a
        // player at the fifth has 8 left.
        var left = GetLevelsPerChapter() + 1 - GetLevelWithinChapter();
        levelsUntilReward.Text = string.Format(
            left > 1
                ? Texts.Say("x_levels_until_next_reward", "{0} levels until next reward!")
                : Texts.Say("x_level_until_next_reward", "{0} level until next reward!"),
            left);
        levelsUntilReward.Object.IsOn = !ShowChapterComplete(level);
        Bar.Setup(level, showIncomplete: false);

        HasAward = ShowBookComplete(level) && LastGrantedBook != null;
        // While an award is due, the slot must hold the earned book, because ShowAward takes its
        // book from there. Otherwise it shows the book that the player is working towards.
        rewardedBookDisplay.Setup(HasAward ? LastGrantedBook : BookList.BookInfos[CurrentBookUnlockTarget]);
        var book = rewardedBookDisplay.Object;
        // If a book starts at level 21, the prize shakes at levels 22, 27, 32 and so on. At level
        // 21 itself the remainder is -1, so it stays still.
        if ((level - GetFirstLevelOfBook(level) - 1) % LevelsBetweenShakes == 0)
            book.Sequence().Wait(5).Append(book.ShakeRotation(0.75f, strength: 25, vibrato: 10)).Loop();
        Object.Fade(1, 0.5f, from: 0).After(secondsBeforeDisplay);
        // The time is taken now and not after the fade, so the delay before the display counts
        // towards the wait for the award.
        shownAt = Stage.Clock.RealNow;
    }

    /// <summary>
    /// Presents the prize, and lets the player choose the next one. The window's card is hidden meanwhile.
    /// </summary>
    public IEnumerator PlayBookCompleteAnimation(SceneObject window, SceneObject card)
    {
        // Cleared before the first wait, so that a caller who asks again during the animation
        // doesn't find the same award.
        HasAward = false;
        // Only the rest of the 3.5 seconds is waited for; if they have passed, the award starts
        // without a pause.
        yield return Wait.Until(() => Stage.Clock.RealNow >= shownAt + SecondsBeforeAward);

        card.GetOrAdd<Group>().ReceivesTouches = false;
        card.Fade(0, 0.5f);
        yield return ShowAward(window);

        LibraryBookDisplay? chosen = null;
        // The first press wins. Once a book is chosen, the right side of ??= isn't run, so a
        // second press neither changes nor posts the target.
        var choice = ShowBookOptions(window, option => chosen ??= Choose(option));
        yield return Wait.Until(() => chosen != null);

        // The chosen book leaves the page of options before that page fades, or it would fade and
        // be destroyed with it.
        chosen!.Object.MoveTo(window);
        FadeOut(choice, 0.25f);
        // The card is still invisible here, so the player doesn't see the bar jump to the next
        // level.
        Bar.Setup(App.Player.Level + 1, showIncomplete: true);
        card.Fade(1, 0.5f);
        // The book shrinks to the size that the slot has on screen: for a slot 112 wide on an
        // unscaled card, that is 112 / 290 or about 0.39.
        chosen.Object.Grow(rewardedBookDisplay.Object.Width * card.Scale.X / OptionWidth, 1, Ease.InOutQuad);
        yield return chosen.Object.Fly(rewardedBookDisplay.Object, 1, Ease.InOutQuad);

        TZAudioController.Play("BookShelved");
        // The slot takes over the chosen book and is switched on again before the flying copy is
        // destroyed, so there is no gap between the two.
        rewardedBookDisplay.Setup(chosen.GetBookInfo);
        rewardedBookDisplay.Object.IsOn = card.Get<Group>()!.ReceivesTouches = true;
        chosen.Object.Destroy();
    }

    IEnumerator ShowAward(SceneObject window)
    {
        // This can't be null after a Display that set HasAward, which requires a granted book.
        var book = rewardedBookDisplay.GetBookInfo!;
        var goesOn = false;
        var award = Page(window, "Award", Texts.Say("book_earned_exc", "BOOK EARNED!"));
        var large = LibraryBookDisplay.Add(window, LargeWidth);
        large.Setup(book);
        var info = new SceneObject("Info", award) { Y = -440, Size = new(1000, 300) };
        new Flow(info, isColumn: true)
            .OnDark(out _, "", LibraryBookDisplay.CollectionText(book, showCompletedState: true), size: 52)
            .Answers(row => row
                .Quiet(out _, "library_upper", "LIBRARY", () => TheLibraryUI.ShowTheLibrary())
                .Primary(out _, "continue_upper", "CONTINUE", () => goesOn = true));
        // The buttons ignore touches until their fade begins after 1.25 seconds. By then the book
        // has finished its flight of 1 second, and nobody can press a button that isn't visible
        // yet.
        info.Add(new Group { ReceivesTouches = false });
        info.Fade(1, 0.5f, from: 0).After(1.25f).AtStart(() => info.Get<Group>()!.ReceivesTouches = true);

        // The slot's position is the start of the flight. The slot is then hidden, so that the
        // book isn't seen twice.
        var slot = large.Object.PositionOn(rewardedBookDisplay.Object);
        rewardedBookDisplay.Object.IsOn = false;
        TZAudioController.Play("BookAward");
        // Starting at 112 / 460, about 0.24, makes the large book match the slot in size.
        large.Object.Grow(1, 1, Ease.InOutQuad, from: SlotWidth / LargeWidth);
        yield return large.Object.Move(new(0, 90), 1, Ease.InOutQuad, from: slot);
        Sparks.Burst(large.Object, reach: 4);
        yield return Wait.Until(() => goesOn);

        FadeOut(award, 0.5f);
        yield return FadeOut(large.Object, 0.5f);
    }

    static SceneObject ShowBookOptions(SceneObject window, Action<LibraryBookDisplay> choose)
    {
        var page = Page(window, "Choice", Texts.Say("choose_next_book_upper", "CHOOSE YOUR NEXT BOOK"));
        var books = GetBookChoices();
        // Up to three books keep their full size. Four are scaled to 0.75, which makes them as
        // wide together as three.
        var row = new SceneObject("Options", page) { Y = 60, Scale = new(Math.Min(1, 3f / books.Count)) };
        foreach (var (i, book) in books.Index())
        {
            // Centres the row: three books stand at -340, 0 and 340, two at -170 and 170.
            var place = new Vector2((i - (books.Count - 1) / 2f) * 340, 0);
            var option = LibraryBookDisplay.Add(row, OptionWidth, place);
            option.Object.Name = $"Option{i + 1}";
            option.IsTouchable = true;
            option.Setup(book);
            option.Object.Add<Engine.Button>().Clicked += () => choose(option);
            option.Object.Grow(1, 0.4f, Ease.OutBack, from: 0).After(i * 0.12f);
            new SceneObject("Collection", row) { Position = place with { Y = -280 }, Size = new(310, 110) }
                .Add(new Label(LibraryBookDisplay.CollectionText(book, false), Theme.Skin.OnDark(38)) { AlignY = 0 });
        }

        return page;
    }

    static LibraryBookDisplay Choose(LibraryBookDisplay option)
    {
        // The choice is stored before it is posted, since the post reads the stored value.
        CurrentBookUnlockTarget = option.GetBookInfo!.SKU;
        PostCurrentUnlockTarget(CurrentBookUnlockTarget);
        TZAudioController.Play("SelectGift");
        return option;
    }

    static SceneObject Page(SceneObject window, string name, string title)
    {
        var page = new SceneObject(name, window).Fill();
        new SceneObject("Title", page) { Y = 530, Size = new(820, 130) }
            .Add(new Ribbon { Text = title, Tone = Tone.Alert });
        page.Fade(1, 0.25f, from: 0);
        return page;
    }

    static Tween FadeOut(SceneObject group, float seconds)
    {
        // Touches stop at once, but the object lives until the fade ends and is then destroyed, so
        // callers mustn't use it after that.
        group.GetOrAdd<Group>().ReceivesTouches = false;
        return group.Fade(0, seconds).Then(group.Destroy);
    }
}
