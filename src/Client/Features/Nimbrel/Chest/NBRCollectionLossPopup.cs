/*
 * Asks for confirmation before the current level's collection is reset. Build lays out the card
 * once with empty fields, and OnEnable fills them from the collection on each showing. Both
 * buttons close the popup: one leads back to the level fail popup, the other resets the progress
 * and gives up.
 */
namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Players who give up a level lose their pictures of its collection. This popup asks whether they mean it.
/// </summary>
public sealed class NBRCollectionLossPopup : Popup
{
    Label collectionName = null!, currentProgress = null!;
    Postcard landscape = null!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Read afresh from the running level at each use, so it needs a gameplay controller with a
    /// current level.
    /// </summary>
    static int CollectionIndex => NBRGameplayController.Instance!.CurrentLevel.ImageSetIndex;

    public override void Build(Ui ui)
    {
        PushButton back = null!;
        ui.Card(card => card
            .Title(out _, "nbr_collection_loss_upper", "GIVE UP THESE TOO?")
            .Own("Postcard", new(300, 350), place => landscape = place.Add(new Postcard()))
            .Heading(out collectionName)
            .Number(out currentProgress)
            .Text(out _, "nbr_collection_loss", "Your pictures of this collection would be lost.")
            .Primary(out back, "go_back_upper", "GO BACK", GoBack)
            .Quiet(out _, "give_up_upper", "GIVE UP", Confirm));
        // The Escape key goes with the harmless button, not with the one that loses pictures.
        back.Object.Add<EscapeKey>();
    }

    protected override void OnEnable()
    {
        var collection = NBRCollectionsManager.Instance!.GetCollection(CollectionIndex)!;
        landscape.CollectionIndex = CollectionIndex;
        collectionName.Text = collection.Name;
        currentProgress.Text = $"{collection.CollectedItems}/{NBRCollection.CollectionSize}";
    }

    void GoBack()
    {
        Meta.ShowUGUIMonolith<NBRLevelFailPopup>();
        Close();
    }

    void Confirm()
    {
        // The index comes from the current level, so the reset is done before GiveUp is called.
        NBRCollectionsManager.Instance!.ResetProgress(CollectionIndex);
        NBRLevelCompleteFailPopup.GiveUp();
        Close();
    }
}
