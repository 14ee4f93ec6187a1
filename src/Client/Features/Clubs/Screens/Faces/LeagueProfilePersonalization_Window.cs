/*
 * Runs a popup with two sides, one for the name and one for the picture, of which Show turns up
 * one. ShowNameWindow and ShowAvatarWindow choose the side and set the title, which is empty until
 * then; a tap on the face leads from the first to the second. ConfirmNameChange and Wear write
 * straight into the profile, send it if something has changed, and close the popup in either case.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Lets players type or roll a new name. A tap on their face leads to the choice of another. Every change is sent at
/// once.
/// </summary>
public sealed class LeagueProfilePersonalization_Window : Popup
{
    Ribbon title = null!;
    SceneObject changeNameWindow = null!, changeImageWindow = null!, gridTransform = null!;
    Engine.TextField nameChangeInputField = null!;
    PushButton confirmNameButton = null!;
    /// <summary>
    /// True only while the field holds a rolled name that hasn't been edited since.
    /// ConfirmNameChange reads it to decide whether the name has to be filtered.
    /// </summary>
    bool randomName;

    public Action? OnCloseAction { get; set; }

    static Profile Me => DAO.MyProfile;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out title, "", "")
        .Close(out _, Close, byTapBeside: false)
        .Face(out changeNameWindow, name => name
            .Own("ChangeFace", new(250), AddFace)
            .Literal(out _, Me.Name, Theme.Skin.Heading)
            .Row(gap: 20, content: row => row
                .Field(out nameChangeInputField, "profile_name_hint", "A new name", Profile.LongestName, width: 630)
                .Tool(out _, "Roll", "clubs/dice", RollRandomName))
            .Primary(out confirmNameButton, "confirm_upper", "CONFIRM", ConfirmNameChange))
        .Face(out changeImageWindow, faces => faces.Grid(out gridTransform, columns: 5, cell: new(144), gap: 16)));

    public void ShowNameWindow()
    {
        Show(changeNameWindow);
        title.Text = Texts.Say("your_name_upper", "YOUR NAME");
        nameChangeInputField.Text = "";
        // Brings the button and the flag in line with the emptied field: nothing can be confirmed
        // until there is text.
        OnInputUpdated();
    }

    public void ShowAvatarWindow()
    {
        Show(changeImageWindow);
        title.Text = Texts.Say("your_face_upper", "YOUR PICTURE");
        // The cells are made on the first visit only; a second filling would show each face twice.
        if (gridTransform.Children.Count > 0)
            return;

        // Players who use a portrait may also go back to their last face.
        var worn = Me.Portrait_ID == "" ? App.Player.Properties.ProfileAvatarId : -1;
        // The face in use is left out. With a portrait in use, worn is -1, which matches none of
        // the offered numbers, as they start at 0.
        foreach (var id in EditProfileAvatarSelectionItem.Offered.Where(id => id != worn))
            EditProfileAvatarSelectionItem.Setup(gridTransform, id).OnAvatarSelection += _ => OnAvatarClicked(id);
    }

    public void RollRandomName()
    {
        nameChangeInputField.Text = SocialManager.GetRandomProfileName();
        OnInputUpdated();
        // Has to come after OnInputUpdated, which sets the flag to false.
        randomName = true;
    }

    public void ConfirmNameChange()
    {
        var name = nameChangeInputField.Text;
        // A rolled name is taken as it is, while a typed one first goes through
        // Objectionable.Removed. If nothing usable is left, or the name is the same as before,
        // Rename returns false and nothing is sent.
        if (ProfileChanges.Rename(randomName ? name : Objectionable.Removed(name)))
            SaveChanges();
        Close();
    }

    public void OnAvatarClicked(int avatarId) => Wear(avatarId, "");

    public void OnAvatarClicked(string portraitId) => Wear(Me.AvatarId, portraitId);

    public override void Close()
    {
        // Runs on every way out through Close, including after a confirmed name or a chosen
        // picture, and before the popup itself closes.
        OnCloseAction?.Invoke();
        base.Close();
    }

    protected override void OnCreate()
    {
        // Needs the field and the button that Build makes. From here on, each edit updates the
        // button and marks the name as typed.
        nameChangeInputField.Edited += OnInputUpdated;
        nameChangeInputField.Sends(confirmNameButton);
    }

    static void SaveChanges() => DAO.UpdateMyProfileInfo(force: true);

    void Show(SceneObject face) => new[] { changeNameWindow, changeImageWindow }.TurnTo(face);

    void AddFace(SceneObject place)
    {
        ClubKit.AddFace(place).Setup(Me);
        place.Pin("Pencil", new(92, -88), new(80)).Add(new Painting(EditProfileButton.PaintPencil, 24, "pencil"));
        place.Pressable(ShowAvatarWindow);
    }

    void OnInputUpdated()
    {
        confirmNameButton.IsInteractable = nameChangeInputField.Text != "";
        randomName = false;
    }

    void Wear(int avatarId, string portraitId)
    {
        // Both parts are compared, so going from a portrait back to the same face number still
        // counts as a change.
        if ((avatarId, portraitId) != (Me.AvatarId, Me.Portrait_ID))
        {
            (Me.AvatarId, Me.Portrait_ID) = (avatarId, portraitId);
            SaveChanges();
            ProfileChanges.CountPicture();
        }

        Close();
    }
}
