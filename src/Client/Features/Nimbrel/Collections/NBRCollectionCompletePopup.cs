/*
 * Works through the complete collections whose prize is unpaid, one at a time, on two alternating
 * pages. Load asks the manager for the next index and fills the reward page, or closes the popup
 * when none is left. Collect pays, then runs Celebrate, which plays the coins and unfolds the
 * postcard before it turns to the slip with two buttons. Both buttons lead back to Load, and the
 * loop moves on only because paying marks the collection as collected. All steps share
 * collectionIndex, which changes in Load alone.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Pays the prize for a complete collection, and unfolds its postcard to the whole screen. Then it shows the next
/// collection whose prize waits.
/// </summary>
public sealed class NBRCollectionCompletePopup : Popup
{
    const float UnfoldSeconds = 0.9f, LeaveSeconds = 0.2f;

    SceneObject windowComplete = null!, windowSetBackground = null!, view = null!;
    /// <summary>
    /// Stays behind the slip after Unfold has ended, until the next Unfold destroys it.
    /// </summary>
    SceneObject? landscape;
    StampView collectionIcon = null!;
    Postcard bgRwdImage = null!;
    Ribbon title = null!;
    Label completedText = null!, bgDescText = null!;
    Prize coinRewardText = null!;
    PushButton collectButton = null!;
    int collectionIndex = -1;

    static NBRCollectionsManager Manager => NBRCollectionsManager.Instance!;

    public override void Build(Ui ui)
    {
        ui.Reward(reward =>
        {
            reward.Face(out windowComplete, face => face
                .Own("Prizes", new(900, 560), place =>
                {
                    bgRwdImage = place.Pin("Postcard", new(-70, 0), new(430, 510)).Add(new Postcard());
                    collectionIcon = place.Pin("Stamp", new(236, 150), new(210)).Add(new StampView { Copies = 1 });
                    coinRewardText = place.Pin("Prize", new(236, -130), new(200, 240))
                        .Add(new Prize { Picture = "coin" });
                    bgRwdImage.Object.Rotation = 5;
                    collectionIcon.Object.Rotation = -9;
                })
                .OnDark(out completedText, size: 52));
            reward.Title(out title, "", "");
            reward.Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", Collect));
        });
        view = new SceneObject("View", ui.Window, active: false) { SiblingIndex = 1 } // over the dark ground
            .CoverScreen();

        windowSetBackground = new SceneObject("Slip", ui.Window, active: false)
        {
            Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Y = 60, Size = new(820, 0),
        };
        windowSetBackground.Add(new Painting(NBRAlbumArt.PaintSheet, 50, "album"));
        windowSetBackground.Add(new Fit { Width = false });
        new Flow(windowSetBackground, isColumn: true) { Layout = { Padding = 44 } }
            .Text(out bgDescText)
            .Primary(out _, "nbr_set_background_upper", "SET AS BACKGROUND", SetBackground)
            .Quiet(out _, "continue_upper", "CONTINUE", Load);
    }

    protected override void OnStart() => Load();

    /// <summary>Shows the next collection whose prize waits, or closes.</summary>
    void Load()
    {
        // With no prize waiting this is -1, for which GetCollection returns null, so one check
        // below covers the end of the loop.
        collectionIndex = Manager.GetCompletedCollectionIndex();
        if (Manager.GetCollection(collectionIndex) is not { } collection)
        {
            Close();
            return;
        }

        title.Text = collection.Name;
        bgRwdImage.CollectionIndex = collectionIndex;
        // The collection's first picture stands for all sixteen on the stamp.
        collectionIcon.Name = NBRDataController.GetSprite(collectionIndex, collection.ItemIndexes[0]);
        completedText.Text = string.Format(
            Texts.Say("collection_completed", "You completed the {0} collection!"), collection.Name);
        bgDescText.Text = string.Format(
            Texts.Say("unlocked_bg_collection", "You unlocked the {0} background!"), collection.Name);
        coinRewardText.Text = $"{collection.CoinReward}";
        // Collect switched the button off for the previous collection.
        collectButton.IsInteractable = true;
        ShowPage(isReward: true);
    }

    void Collect()
    {
        // Comes first, so that a second click can't start another celebration while this one runs.
        collectButton.IsInteractable = false;
        var reward = Manager.GetCollection(collectionIndex)!.CoinReward;
        // The manager pays before any animation, so the prize doesn't depend on the coroutine
        // reaching its end.
        Manager.CollectCollectionCompleted(collectionIndex);
        Run(Celebrate(reward));
    }

    IEnumerator Celebrate(int reward)
    {
        if (reward >= 1)
            yield return CoinGrid.Play(Object, reward, from: coinRewardText.Object);

        TZAudioController.Play("NimbrelUnfold");
        yield return Unfold();
        ShowPage(isReward: false);
    }

    /// <summary>Lets the postcard grow until its landscape fills the screen. A click ends this.</summary>
    IEnumerator Unfold()
    {
        const float sharpness = 2.5f; // the card is painted larger than it first appears
        var card = bgRwdImage.Object;
        var whole = Stage.Screen.View;
        // The painting below outlives this collection's turn, and Load changes the field
        // meanwhile, so the painting captures a local.
        var index = collectionIndex;
        landscape.Alive()?.Destroy(); // that of the last collection
        view.IsOn = true;
        // The copy is 2.5 times as large and starts at a scale of 1 / 2.5, so it first looks like
        // the card it replaces: 430 by 510 becomes 1075 by 1275, shown at 0.4.
        var copy = new SceneObject("Postcard", view) { Size = card.Size * sharpness, Rotation = card.Rotation };
        copy.Position = copy.PositionOn(card);
        copy.Add(new Postcard { CollectionIndex = index });
        bgRwdImage.Object.IsOn = false;
        windowComplete.Fade(0, LeaveSeconds);
        collectButton.Object.Fade(0, LeaveSeconds);

        // Takes the rim off both sides. Its breadth is a share of the width, and is the same at
        // top and bottom.
        var inside = copy.Size - new Vector2(2 * NBRLandscape.Rim * copy.Width);
        // The larger ratio makes the picture cover the screen both ways. An inside of 1000 by 1200
        // on a view of 1000 by 1920 gives 1 and 1.6, so it grows to 1.6 and runs over at the
        // sides.
        var fills = Math.Max(whole.X / inside.X, whole.Y / inside.Y);
        yield return new Spectator().Watch(copy.Sequence()
            .Append(copy.Grow(fills, UnfoldSeconds, Ease.InOutCubic, from: 1 / sharpness))
            .Join(copy.Turn(0, UnfoldSeconds, Ease.InOutCubic))
            .Join(copy.Move(default, UnfoldSeconds, Ease.InOutCubic)));

        // Fades in over the grown card, which goes only afterwards, so that no gap shows between
        // them.
        landscape = new SceneObject("Landscape", view).CoverScreen();
        landscape.Add(new Painting((canvas, _, box) => NBRLandscape.Paint(canvas, box, index), state: ("bare", index)));
        landscape.Add(new Group { Alpha = 0 });
        yield return landscape.Fade(1, 0.3f);
        copy.Destroy();
    }

    void SetBackground()
    {
        // The manager accepts this index because the collection is complete, and posts the event
        // that background components listen for.
        Manager.SetBackground(collectionIndex);
        Load();
    }

    void ShowPage(bool isReward)
    {
        foreach (var part in new[] { windowComplete, collectButton.Object })
        {
            // Unfold faded these two parts out. Without a stop and a full alpha, the next
            // collection's reward page would stay invisible.
            part.StopTweens();
            part.GetOrAdd<Group>().Alpha = 1;
            part.IsOn = isReward;
        }

        // Unfold also hid the postcard in favour of its copy, so the reward page has to bring it
        // back.
        bgRwdImage.Object.IsOn = isReward;
        GridCoinCollectAnimationInstantiator.On(Object).Object.IsOn = isReward;
        windowSetBackground.IsOn = !isReward;
        view.IsOn = !isReward;
        (isReward ? windowComplete : windowSetBackground).Grow(1, 0.35f, Ease.OutBack, from: 0.7f);
    }
}
