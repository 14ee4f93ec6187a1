/*
 * Runs the screen that lists the packs and celebrates one just finished. OnStart fixes the order
 * with SortPacks, fills the goal and sets the list's count; the list then asks ScrollCellIndex for
 * the content of its cells. After that, ResolveQueuedActions settles a newly finished pack with
 * the manager, credits any gift and plays DoPackCompleteAnimation. The goal board normally lives
 * inside the list's content and is lifted out of it only for that animation.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>
/// Lists the packs as crates in two columns, below the goal. A pack that was just finished gets its seal here.
/// </summary>
public sealed class CategoryPacksScreenMain : Popup
{
    /// <summary>The cells of the list's first row stay empty, since the goal stands there.</summary>
    const int HeaderCells = 2;

    LongList packsScrollRect = null!;
    GoalBoard goal = null!;
    CurrencyStatView coins = null!;
    IReadOnlyList<CategoryPackInfo> sortedPackData = [];

    static CategoryPacksManager Packs => CategoryPacksManager.Instance!;

    /// <summary>
    /// The packs in the order of the list: first those that the player owns, then new ones, and then the rest. Finished
    /// packs aren't listed.
    /// </summary>
    public static List<CategoryPackInfo> SortPacks()
    {
        // The pack just finished stays in the list, since its crate is needed for the seal. A
        // lookup gives an empty group for a missing key, so owning no packs or all of them needs
        // no special case.
        var listed = Packs.PackData.PackList
            .Where(pack => !Packs.IsPackCompleted(pack.PackId) || pack.PackId == Packs.PackNewlyCompleted)
            .ToLookup(pack => Packs.IsPackOwned(pack.PackId));
        return
        [
            .. listed[true]
                .OrderByDescending(pack => Packs.GetPackProgress(pack.PackId))
                .ThenBy(pack => pack.FullTitle, StringComparer.InvariantCulture),
            .. listed[false].Where(pack => pack.IsAvailable)
                .OrderByDescending(pack => Packs.IsPackNewlyDiscovered(pack.PackId))
                .ThenByDescending(pack => pack.IsTimeLimited)
                .ThenBy(pack => pack, new LockedCategoryPacksComparer()),
        ];
    }

    public override void Build(Ui ui)
    {
        ui.FullScreen(screen =>
        {
            screen.Head(out var title, "categories_upper", "CATEGORIES",
                () => CategoryPacksMenuUI.Instance?.BackButtonPressed());
            title.Object.X = -90; // the coins stand beside it
            var view = new SceneObject("Packs", screen.Room("List")).Fill(-44, 0, -44, -44);
            view.Add(new Mask { Softness = new(0, 14) });
            packsScrollRect = view.Add(new LongList(CategoryPackButton.Add, ScrollCellIndex)
            {
                RowHeight = Crate.Size.Y, Spacing = 20, Padding = 18, SideMargin = 34, Columns = 2,
            });
        });
        ui.Window.FindChild("Wall")?.Add(new Opaque());
        // The board is put into the list's content, over the row that HeaderCells leaves empty.
        goal = new(packsScrollRect.Content);
        coins = CurrencyStatView.Add(ui.Window, Currency.Coins, PopupActions.Current.Store);
        coins.Object.Anchor = Vector2.One;
        coins.Object.Position = Currency.Coins.Position;
    }

    /// <summary>
    /// The list reuses its crates, so this finds a pack only while some crate shows it, and gives
    /// null otherwise.
    /// </summary>
    public CategoryPackButton? GetPackButtonFromId(int packIdToFind) =>
        packsScrollRect.Object.FindAll<CategoryPackButton>().FirstOrDefault(cell => cell.PackId == packIdToFind);

    protected override void OnStart()
    {
        // Sorting has to come before the cells are filled: filling marks packs as discovered,
        // which the order depends on, and ScrollCellIndex reads the sorted packs.
        sortedPackData = SortPacks();
        goal.Show(Packs.RewardCurrentPacks, Packs.RewardTargetPacks);
        packsScrollRect.Count = sortedPackData.Count + HeaderCells;
        Run(ResolveQueuedActions());
    }

    /// <summary>
    /// Cells 0 and 1 are empty, and cell 2 shows the pack at index 0. Seven packs therefore need a
    /// count of nine.
    /// </summary>
    void ScrollCellIndex(SceneObject cell, int index) =>
        cell.Find<CategoryPackButton>(evenInactive: true)!
            .Initialize(index < HeaderCells ? null : sortedPackData[index - HeaderCells]);

    IEnumerator ResolveQueuedActions()
    {
        // The lookup below can find only crates that already exist, so it waits for a frame and
        // that frame's end.
        yield return null;
        yield return Wait.EndOfFrame;
        // If no crate shows the pack, this stops before resolving it, and no goal reward is
        // credited here.
        if (!Packs.IsPackNewlyCompleted || GetPackButtonFromId(Packs.PackNewlyCompleted) is not { } crate)
            yield break;

        // Read before resolving, because the manager's target may afterwards belong to the next
        // goal.
        var target = Packs.RewardTargetPacks;
        var reward = Packs.ResolveNewlyCompletedPack();
        // Has to be set before the credit below, or the coins would jump up before the gift is
        // opened.
        coins.AutoUpdate = reward == null; // a gift's coins are shown when it opens
        if (reward != null)
            Packs.CreditGoalReward(reward);

        // With a gift, the goal is shown as fully reached, for example 5 of 5, whatever the
        // manager counts by now.
        yield return DoPackCompleteAnimation(crate, reward == null ? Packs.RewardCurrentPacks : target, target, reward);
    }

    IEnumerator DoPackCompleteAnimation(
        CategoryPackButton crate, int reached, int target, CategoryCompletionReward? reward)
    {
        var dusk = new SceneObject("Dusk", Object).CoverScreen();
        // The sheet covers the screen and is touchable from the start, though it stays transparent
        // until the seal is stamped.
        dusk.Add(new Sheet(SKColors.Black.Opacity(0.65f)) { IsTouchable = true });
        dusk.Add(new Group { Alpha = 0 });
        // RefreshUI has already switched the seal on for a finished pack, so it is taken off to be
        // stamped in view.
        crate.Seal.IsOn = false;
        yield return Wait.Seconds(0.3);

        // The seal stamps the crate; a copy of it goes on to the goal.
        crate.Seal.IsOn = true;
        yield return WaxSeal.Stamp(crate.Seal);
        crate.Object.Punch(by: new Vector2(0.04f, -0.06f), seconds: 0.3f);
        // The copy starts exactly over the stamped seal, so it seems to lift off while the real
        // one stays on the crate.
        var seal = WaxSeal.Add(crate.Seal.Parent!, crate.Seal.Width);
        seal.Anchor = crate.Seal.Anchor;
        seal.Position = crate.Seal.Position;
        // The goal and then the seal move under this screen's object after the dusk was added,
        // which keeps them above it.
        goal.Object.MoveTo(Object);
        seal.MoveTo(Object);
        dusk.Fade(1, 0.25f);
        yield return Wait.Seconds(1);

        seal.Grow(0.2f, 0.5f, Ease.Linear);
        // The fade starts after 0.3 seconds and lasts 0.2, so it ends with the flight of 0.5.
        seal.Fade(0, 0.2f).After(0.3f);
        yield return seal.Fly(goal.Gift, 0.5f);
        seal.Destroy();
        Sound.Play("Progress Update");
        goal.Gift.Punch(by: 0.25f, seconds: 0.35f);
        Sparks.Burst(goal.Gift);
        yield return goal.Advance(reached, target);

        if (reward != null)
        {
            yield return BurstGift();
            // The target is passed as the number of packs cleared, which the popup puts in its
            // text.
            CategoryPacksMenuUI.ShowPopupReward(reward, target);
            yield return Wait.Seconds(0.4); // until the popup covers the screen
        }
        else
            yield return dusk.Fade(0, 0.25f).After(0.4f);

        dusk.Destroy();
        // Puts the board back into the list's content. Its counts are read again, as after a gift
        // they may be those of the next goal.
        goal.Object.MoveTo(packsScrollRect.Content);
        goal.Show(Packs.RewardCurrentPacks, Packs.RewardTargetPacks);
        // Coins stay frozen until no window is queued, so the gift popup can play its own
        // animation first. Without a window manager the comparison is false and the wait ends.
        yield return Wait.While(() => CategoriesWindowManager.Instance?.HasQueuedWindows() == true);
        coins.AutoUpdate = true;
        coins.UpdateBalance(instantly: true);
    }

    /// <summary>
    /// The gift grows while it flies to the middle of the list, pauses, shakes with the sound, then
    /// swells and vanishes. Join runs alongside the step before it, while Append waits for what
    /// came earlier.
    /// </summary>
    Sequence BurstGift() => Object.Sequence()
        .Append(goal.Gift.Fly(packsScrollRect.Object, 0.85f, Ease.Linear))
        .Join(goal.Gift.Grow(3.5f, 0.85f, Ease.Linear))
        .Wait(0.1f)
        .Call(() => Sound.Play("UnwrapGift"))
        .Append(goal.Gift.ShakeRotation(1, strength: 10, vibrato: 40))
        .Append(goal.Gift.Grow(4.5f, 0.1f, Ease.OutQuint))
        .Append(goal.Gift.Fade(0, 0.1f));
}
