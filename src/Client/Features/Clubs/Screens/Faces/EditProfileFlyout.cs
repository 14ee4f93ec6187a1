/*
 * Runs the editor for the player's name and picture. Build fills the fields from the profile or
 * from stored values and makes a cell for each picture; a tap on a cell leads to Wear, which
 * changes only the popup's own fields and redraws. End writes the choice into the profile, and
 * works only once. Close lets End take the name and send the changes, while ShowConnectionRequired
 * ends without sending and offers to open the editor again.
 */
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Lets players change their name and picture. The popup keeps their choice until it closes, since any reply sets the
/// profile back to what the server knows.
/// </summary>
public sealed class EditProfileFlyout : Popup
{
    readonly List<EditProfileAvatarSelectionItem> avatarSelectionItems = [];
    TextField nameChangeInputField = null!;
    Artwork face = null!;
    SceneObject gridTransform = null!;
    int avatarId;
    string portraitId = "";
    bool hasChosen, hasEnded;

    static bool IsOnline => NetworkConnectivityPinger.Connected;

    public override void Build(Ui ui) => ui.List(card =>
    {
        var me = DAO.MyProfile;
        // Without a connection, or with a server id of -1, the face and the name come from
        // SocialManager instead of the profile. The portrait comes from the profile in both cases.
        var isKnown = IsOnline && me.ServerId != -1;
        avatarId = isKnown ? me.AvatarId : SocialManager.StoredAvatarID;
        portraitId = me.Portrait_ID;

        card.Shine().Title(out _, "your_profile_upper", "YOUR PROFILE").Close(out _, Close)
            .Art(out face, "", height: 210)
            .Field(out nameChangeInputField, "", Markup.Escape(isKnown ? me.Name : SocialManager.ProfileName),
                Profile.LongestName, width: 660);
        nameChangeInputField.Object.Name = "Name";
        nameChangeInputField.Object.Pin("Pencil", new(330, 0), new(76))
            .Add(new Painting(EditProfileButton.PaintPencil, 24, "pencil"));
        LeaguesUIProfileExtraData.Add(card).Setup(me);
        card.Scroll(out _, list => list.Grid(out gridTransform, columns: 5, cell: new(150), gap: 18));

        foreach (var id in EditProfileAvatarSelectionItem.Offered)
            Add(EditProfileAvatarSelectionItem.Setup(gridTransform, id), OnAvatarClicked);
        foreach (var portrait in AvatarConfig.Members.UnlockedPortraits())
            AddPortrait(portrait);
    });

    /// <summary>Portraits stand before the faces, in the order in which they are added.</summary>
    public void AddPortrait(string id)
    {
        var cell = EditProfileAvatarSelectionItem.Setup(gridTransform, id);
        // Counted before the new cell joins the list, so the count is the index just behind the
        // portraits that are there. With 2 portraits and 10 faces, the third portrait gets index 2
        // and the faces move back.
        cell.Object.SiblingIndex = avatarSelectionItems.Count(item => item.AvatarId == -1);
        Add(cell, OnPortraitClicked);
    }

    public void RefreshAvatars()
    {
        face.Name = LeaguesUIManager.MemberAvatarHandler.GetAvatarSpriteByID(avatarId, portraitId);
        avatarSelectionItems.ForEach(item => item.Refresh(avatarId, portraitId));
    }

    public void OnAvatarClicked(EditProfileAvatarSelectionItem cell)
    {
        if (IsOnline)
            Wear(cell.AvatarId, "");
        else
            ShowConnectionRequired();
    }

    /// <summary>
    /// The face's number stays as it is beneath a portrait, whereas choosing a face clears the
    /// portrait.
    /// </summary>
    public void OnPortraitClicked(EditProfileAvatarSelectionItem cell) => Wear(avatarId, cell.AvatarIDString);

    public void ShowConnectionRequired()
    {
        // A picture chosen earlier still goes into the profile, but nothing is sent and a typed
        // name is dropped. The base's Close is called directly because this class's own would ask
        // End to send.
        End(sends: false);
        base.Close();
        NetworkConnectivityPinger.Instance?.Ping(); // so that the next try knows whether the connection is back
        Meta.ShowUGUIFlyOut<TZMessagePopup>(showNext: true)
            ?.SetupInternetRequired([Closing(() => Meta.ShowUGUIFlyOut<EditProfileFlyout>())]);
    }

    public override void Close()
    {
        End(sends: true);
        base.Close();
    }

    protected override void OnEnable() => RefreshAvatars();

    void Add(EditProfileAvatarSelectionItem cell, Action<EditProfileAvatarSelectionItem> click)
    {
        cell.OnAvatarSelection += click;
        avatarSelectionItems.Add(cell);
    }

    void Wear(int avatar, string portrait)
    {
        // Tapping the picture in use neither counts as a change nor causes a request at the end.
        if ((avatar, portrait) == (avatarId, portraitId))
            return;

        avatarId = avatar;
        portraitId = portrait;
        hasChosen = true;
        ProfileChanges.CountPicture();
        RefreshAvatars();
        face.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }

    void End(bool sends)
    {
        if (hasEnded)
            return;

        hasEnded = true;
        var me = DAO.MyProfile;
        if (hasChosen)
            (me.AvatarId, me.Portrait_ID) = (avatarId, portraitId);
        // The | binds tighter than &&, so the name is looked at only if sends is true. One request
        // then covers a new name, a new picture or both.
        if (sends && ConfirmNameChange() | hasChosen)
            DAO.UpdateMyProfileInfo(force: true);
    }

    /// <summary>
    /// The check gets the name in lower case, but Rename gets it as typed. A name that fails the
    /// check never reaches Rename, and the old one stays.
    /// </summary>
    bool ConfirmNameChange() => Objectionable.Valid(nameChangeInputField.Text.ToLowerInvariant())
        && ProfileChanges.Rename(nameChangeInputField.Text);
}
