using System.Collections;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// A collection is complete: its prize is paid, and its postcard unfolds to the whole screen. Then comes the next one
/// whose prize waits.
/// </summary>
public sealed class NBRCollectionCompletePopup : Popup
{
    const float UnfoldSeconds = 0.9f;

    SceneObject windowComplete = null!, windowSetBackground = null!, view = null!;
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
                    bgRwdImage = new SceneObject("Postcard", place) { X = -70, Size = new(430, 510), Rotation = 5 }
                        .Add(new Postcard());
                    collectionIcon = new SceneObject("Stamp", place) { X = 236, Y = 150, Size = new(210), Rotation = -9 }
                        .Add(new StampView { Copies = 1 });
                    coinRewardText = new SceneObject("Prize", place) { X = 236, Y = -130, Size = new(200, 240) }
                        .Add(new Prize { Picture = "coin" });
                })
                .OnDark(out completedText, size: 52));
            reward.Title(out title, "", "");
            reward.Foot(foot => foot
                .Primary(out collectButton, "collect_upper", "COLLECT", Collect)
                .Face(out windowSetBackground, face => face
                    .OnDark(out bgDescText, size: 48)
                    .Primary(out _, "nbr_set_background_upper", "SET AS BACKGROUND", SetBackground)
                    .Quiet(out _, "continue_upper", "CONTINUE", Load)));
        });
        view = new SceneObject("View", ui.Window, active: false) { SiblingIndex = 1 }.CoverScreen(); // over the dusk
    }

    protected override void OnStart() => Load();

    /// <summary>Shows the next collection whose prize waits, or closes.</summary>
    void Load()
    {
        collectionIndex = Manager.GetCompletedCollectionIndex();
        if (Manager.GetCollection(collectionIndex) is not { } collection)
        {
            Close();
            return;
        }

        (title.Text, bgRwdImage.CollectionIndex) = (collection.Name, collectionIndex);
        collectionIcon.Name = NBRDataController.GetSprite(collectionIndex, collection.ItemIndexes[0]);
        completedText.Text = string.Format(
            Texts.Say("collection_completed", "You completed the {0} collection!"), collection.Name);
        bgDescText.Text = string.Format(
            Texts.Say("unlocked_bg_collection", "You unlocked the {0} background!"), collection.Name);
        coinRewardText.Text = $"{collection.CoinReward}";
        collectButton.IsInteractable = true;
        ShowPage(isReward: true);
    }

    void Collect()
    {
        collectButton.IsInteractable = false;
        var reward = Manager.GetCollection(collectionIndex)!.CoinReward;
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

    /// <summary>The postcard grows until the player stands in it.</summary>
    IEnumerator Unfold()
    {
        var (card, whole, index) = (bgRwdImage.Object, Stage.Screen.View, collectionIndex);
        landscape.Alive()?.Destroy();
        landscape = new SceneObject("Landscape", view) { Size = whole, Rotation = card.Rotation };
        landscape.Position = landscape.PositionOn(card);
        landscape.Add(new Painting(
            (canvas, _, box) =>
            {
                NBRLandscape.Paint(canvas, box, index);
                NBRLandscape.PaintShade(canvas, box);
            }, state: ("landscape", index)));
        (view.IsOn, windowComplete.IsOn) = (true, false);
        landscape.Turn(0, UnfoldSeconds, Ease.InOutCubic);
        landscape.Move(default, UnfoldSeconds, Ease.InOutCubic);
        yield return landscape.Grow(1, UnfoldSeconds, Ease.InOutCubic, from: card.Width / whole.X);
    }

    void SetBackground()
    {
        Manager.SetBackground(collectionIndex);
        Load();
    }

    void ShowPage(bool isReward)
    {
        (windowComplete.IsOn, windowSetBackground.IsOn, collectButton.Object.IsOn) = (isReward, !isReward, isReward);
        view.IsOn = !isReward;
    }
}
