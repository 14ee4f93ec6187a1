/*
 * Shows the popups of the current portrait period: its announcement, its twelve portraits and the
 * unveiling of a new one. The first two look up the running period in OnStart and close at once if
 * they find nothing to show. When there is an unlocked portrait to present, the overview of the
 * period opens the unveiling popup and hands it the portrait's name. That popup may then show a
 * second face for a completed collection before it really closes.
 */
using Periods = Glyphora.Client.Features.Portraits.EMGPortraitCollectionController;

namespace Glyphora.Client.Features.Portraits;

/// <summary>Shows the twelve portraits of the current period.</summary>
public sealed class PortraitCollectionEventPopup : Popup
{
    Ribbon title = null!;
    RoundButton avatarButton = null!;
    SceneObject portraitParent = null!;
    /// <summary>
    /// The collection the popup was filled with. CloseIfOver compares it with the running one to
    /// notice that the period has changed.
    /// </summary>
    string? displayingCollection;

    public override void Build(Ui ui) => ui.Card(width: 960, content: card => card
        .Title(out title, "", "")
        .Close(out _, Close)
        .Note(out _, "portraits_collection_popup_body", "Play levels to earn stars and unlock all the portraits!")
        .Grid(out portraitParent, columns: 4, PortraitCollectionPortraitItem.Size, gap: 12)
        .Timer()
        .Row(row => row
            .Tool(out avatarButton, "Gallery", Gallery.Worn,
                () => Gallery.Visit<PortraitCollectionPopup, PortraitCollectionEventPopup>(this))
            .Push(out _, Tone.Primary, "play_upper", "PLAY", () => Gallery.Play(this), width: 520)));

    protected override void OnStart()
    {
        Bus.Hear(Gallery.OnAvatarChanged, OnAvatarChanged);
        // Checks repeatedly while the popup is open, since a period can end under the player's
        // eyes.
        Object.Add(new FrameSkipper { Logic = CloseIfOver });
        if (Periods.Running is not { ChosenCollection: var collection } period)
        {
            Close();
            return;
        }

        displayingCollection = collection;
        title.Text = Gallery.TitleOf(collection);
        if (PortraitCollectionEcon.Find(collection) is { } shown)
            PortraitArt.AddWall(portraitParent, shown);
        foreach (var portrait in TZPortraitDataController.GetPortraitNamesByCollection(collection))
            PortraitCollectionPortraitItem.Add(portraitParent, collection, portrait);
        // The list pattern takes the last unlocked portrait as the newest, and doesn't match an
        // empty list. The collection is passed on only if it is complete, which makes the other
        // popup add its banner.
        if (period.ShowUnlockedPortrait && Gallery.Unlocked(collection) is [.., var newest])
        {
            // A flyout can't lie above another. If this popup is one, it closes to let the new portrait be seen.
            Gallery.Open<PortraitCollectionPorgressPopup>(asFlyout: true)
                ?.InitPortraitUnlocked(newest, period.CollectionCompleted ? collection : null);
            if (Get<TZFlyoutWindow>() != null)
                Close();
        }
    }

    void CloseIfOver()
    {
        // Closes if another collection is running, if none is, or in the last second of the
        // period. The test of IsClosing keeps a window that is already on its way out from being
        // closed again.
        if (Get<VLMWindow>() is { IsClosing: false } && (Periods.Running?.ChosenCollection != displayingCollection ||
            Periods.Instance?.GetTimeRemaining().TotalSeconds <= 1))
            Close();
    }

    void OnAvatarChanged() => avatarButton.Picture = Gallery.Worn;
}

/// <summary>Announces a new period.</summary>
public sealed class PortraitCollectionEventStartPopup : Popup
{
    Ribbon collectionTitle = null!;
    SceneObject collectionBanner = null!;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out collectionTitle, "", "")
        .Close(out _, Close)
        .Own("Banner", new(790, 300), place => collectionBanner = place)
        .Text(out _, "portraits_collection_popup_body", "Play levels to earn stars and unlock all the portraits!")
        .Timer()
        .Primary(out _, "play_upper", "PLAY", () => Gallery.Play(this)));

    protected override void OnStart()
    {
        // With no running period, the name is null, which matches no collection.
        if (PortraitCollectionEcon.Find(Periods.Running?.ChosenCollection) is not { } collection)
        {
            Close();
            return;
        }

        // Comes after the check above, so a popup that closes for lack of a collection doesn't
        // report the start as seen.
        Periods.Instance!.OnEventStartSeen();
        collectionTitle.Text = Gallery.TitleOf(collection.CollectionName);
        PortraitArt.AddBanner(collectionBanner, collection);
    }
}

/// <summary>
/// Shows a new portrait, which turns from grey to colour. If it completes its collection, the collection's banner
/// follows.
/// </summary>
public sealed class PortraitCollectionPorgressPopup : Popup
{
    Ribbon title = null!;
    Artwork grey = null!, avatarImage = null!;
    SceneObject portraitGroup = null!, collectionGroup = null!, collectionImage = null!;
    string unlockedPortrait = "";
    /// <summary>
    /// The collection whose banner is still to be shown. Close clears it, so it also tells which of
    /// the two faces is next.
    /// </summary>
    CollectionEcon? completed;

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out title, "portraits_new_upper", "NEW PORTRAIT!", Tone.Alert)
            .Close(out _, Close)
            .Face(out portraitGroup, face => face
                .Art(out grey, "", height: 480)
                .Primary(out _, "portraits_use_upper", "USE", Use))
            .Face(out collectionGroup, face => face
                .Own("Banner", new(790, 300), place => collectionImage = place)
                .Heading(out _, "portraits_complete", "The collection is complete!")
                .Primary(out _, "continue_upper", "CONTINUE", Close)));
        // The coloured picture is a child of the grey one and fills it, so fading it in seems to
        // colour the portrait in place.
        avatarImage = new SceneObject("Colour", grey.Object).Fill().Draw();
        collectionGroup.IsOn = false;
    }

    /// <param name="completedCollection">
    /// The collection that this portrait has completed; null if it hasn't completed any.
    /// </param>
    public void InitPortraitUnlocked(string portrait, string? completedCollection)
    {
        unlockedPortrait = portrait;
        // A null name finds nothing, so completed stays null and the first Close really closes.
        completed = PortraitCollectionEcon.Find(completedCollection);
        grey.Name = PortraitArt.Grey(portrait);
        avatarImage.Name = portrait;
    }

    /// <summary>
    /// Closes in two steps if a collection has been completed. The first call, from USE or the
    /// close button, turns to the banner and returns; the next one, such as from CONTINUE, finds
    /// completed null and closes the popup.
    /// </summary>
    public override void Close()
    {
        if (completed is not { } collection)
        {
            base.Close();
            return;
        }

        // Cleared before the turn. Otherwise, each further Close would turn to the banner again
        // and the popup would never go away.
        completed = null;
        new[] { portraitGroup, collectionGroup }.TurnTo(collectionGroup);
        title.Text = Gallery.TitleOf(collection.CollectionName);
        PortraitArt.AddBanner(collectionImage, collection);
        Cheer(collectionImage);
    }

    protected override void OnStart()
    {
        Periods.Instance?.OnProgressSeen();
        // The colour starts invisible. After 0.6 seconds the cheer plays, then the colour takes
        // another 0.6 seconds to appear, so the portrait is complete after about 1.2 seconds.
        avatarImage.Object.GetOrAdd<Group>().Alpha = 0;
        Object.Sequence().Wait(0.6f).Call(() => Cheer(grey.Object)).Append(avatarImage.Object.Fade(1, 0.6f));
    }

    static void Cheer(SceneObject picture)
    {
        TZAudioController.Play("TournamentFirstTimeEnter");
        TZSFXController.PlaySFX(SFXType.LargeExplosion, picture);
        picture.Punch(by: 0.1f, seconds: 0.6f);
    }

    void Use()
    {
        // Keeps the player's face number and changes only the portrait. The Close below may still
        // lead to the banner.
        Gallery.Wear(Gallery.Me.AvatarId, unlockedPortrait);
        Close();
    }
}
