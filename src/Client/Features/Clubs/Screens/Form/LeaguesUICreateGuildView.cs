/*
 * Builds and runs one form for two jobs, told apart by editClubMode. For a new club, nothing is
 * sent until the button is pressed, and Found then buys it. In edit mode each finished change goes
 * through SubmitClubEdit, which compares the form with the club and, if they differ, takes the
 * same path as the button to Save. Both jobs read the form through Entered, whose Settings record
 * also serves to compare, copy and restore a club's values.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// The form with a club's settings. It founds a new club for coins, or saves each change that a leader makes at once.
/// </summary>
public sealed class LeaguesUICreateGuildView : Component
{
    const float ShieldSize = 236;

    /// <summary>
    /// Has to be set before Build, which picks the bottom button by it.
    /// </summary>
    bool editClubMode;
    Artwork clubImage = null!;
    Engine.TextField nameInputField = null!, mottoInputField = null!;
    DropDown vipReqDropdown = null!, inviteOnlyDropDown = null!;
    PushButton createClubButton = null!;
    /// <summary>
    /// Null in edit mode, where no price is shown.
    /// </summary>
    Label? createClubCostText;

    /// <summary>
    /// The requirement for new members. A club may have one that isn't among the choices, which stays until one is
    /// chosen.
    /// </summary>
    int clubReqAmount;

    public Action<string>? ShowMessageFlyout { get; set; }

    static AvatarConfig Emblems => LeaguesUIManager.GuildAvatarHandler;

    /// <summary>
    /// Reads the controls anew at each use. The emblem's number is found from the name of the
    /// picture on show, and the requirement comes from clubReqAmount instead of the drop-down,
    /// which can only name one of the listed options.
    /// </summary>
    Settings Entered => new(
        Emblems.GetIDByAvatarSprite(clubImage.Name, randomIfNotFound: false), nameInputField.Text, mottoInputField.Text,
        inviteOnlyDropDown.Choice != 0, clubReqAmount);

    public static LeaguesUICreateGuildView Add(Flow sheet, bool editClubMode)
    {
        var form = new LeaguesUICreateGuildView { editClubMode = editClubMode };
        // Build comes before the form is added, because OnCreate and OnEnable use the controls
        // that it makes.
        form.Build(sheet);
        return sheet.Place.Add(form);
    }

    public void PopulateCurrentClubData()
    {
        // Without a club, the form keeps what it shows.
        if (DAO.MyGuild is not { } club)
            return;

        clubImage.Name = Emblems.GetAvatarSpriteByID(club.AvatarId);
        nameInputField.Text = club.Name;
        mottoInputField.Text = club.Motto;
        clubReqAmount = club.RequiredVIPLevel;
        vipReqDropdown.Choice = LeaguesEconomy.GetIndexOfRequirementOption(clubReqAmount);
        inviteOnlyDropDown.Choice = club.InviteRequired ? 1 : 0;
    }

    public void OnClubImageChanged(string picture)
    {
        // The name has to be set before SubmitClubEdit, because Entered works out the emblem from
        // it.
        clubImage.Name = picture;
        clubImage.Object.Punch(0.15f, 0.35f);
        SubmitClubEdit();
    }

    public void SubmitClubEdit()
    {
        // Leaving a field without changing it sends nothing, since records compare by value. If
        // only the motto differs, the two records are unequal and the whole form is saved.
        if (editClubMode && DAO.MyGuild is { } club && Entered != Settings.Of(club))
            CreateClubButtonPressed();
    }

    public void CreateClubButtonPressed()
    {
        // The name is checked first in both modes. Only a new club needs coins: at a cost of 500,
        // a player with 499 is led to the store, and one with 500 goes on to Found.
        if (!Objectionable.Valid(nameInputField.Text.ToLowerInvariant()))
            Refuse(Texts.Say("invalid_club_name", "Invalid club name."));
        else if (editClubMode)
            Save();
        else if (App.Player.Credits < LeaguesEconomy.CostToCreate)
            TZStoreProxy.Open(TrackerPurchasePoints.Club_Create_OOC, outOfCredits: true);
        else
            Found();
    }

    protected override void OnCreate()
    {
        // A new club starts with a random shield. In edit mode, PopulateCurrentClubData puts the
        // club's own in its place.
        clubImage.Name = Emblems.GetAvatarSpriteByID(Stage.Dice.Next(Emblems.AvatarSpritesCount));
        nameInputField.Finished += SubmitClubEdit;
        mottoInputField.Finished += SubmitClubEdit;
        inviteOnlyDropDown.Chosen += _ => SubmitClubEdit();
        vipReqDropdown.Chosen += choice =>
        {
            // The choice is an index into RequirementOptions, and the amount has to be stored
            // before SubmitClubEdit reads the form.
            clubReqAmount = (int)LeaguesEconomy.RequirementOptions[choice];
            SubmitClubEdit();
        };
    }

    protected override void OnEnable()
    {
        // Fills the form from the club each time it is enabled, so entries that were not saved
        // give way to the club's values.
        if (editClubMode)
            PopulateCurrentClubData();
        createClubCostText?.Text = Whole(LeaguesEconomy.CostToCreate);
        createClubButton.IsInteractable = true;
    }

    static void Caption(Flow flow, string key, string text) =>
        flow.Put(key, 0, 40)
            .Caption(Theme.Skin.Note.Scaled(30 / 34f).Left(), Texts.Say(key, text) + Texts.Colon.TrimEnd());

    static void Column(Flow row, Action<Flow> content) => row.Column(gap: 6, width: 1, content: column =>
    {
        column.Place.Add(new LayoutItem { Flexible = 1 });
        content(column);
    });

    void Build(Flow sheet)
    {
        // The first option reads NONE instead of its number, and the rest keep their order, so an
        // index means the same here and in RequirementOptions. Options of 0, 20 and 50 would read
        // NONE, 20 and 50.
        string[] requirements =
            [Texts.Say("none_upper", "NONE"), .. LeaguesEconomy.RequirementOptions.Skip(1).Select(Plain)];
        // The order matters: index 0 is an open club, and Entered takes any other choice as invite
        // only.
        string[] ways = [Texts.Say("anyone_can_join", "ANYONE CAN JOIN"), Texts.Say("invite_only", "INVITE ONLY")];
        sheet
            .Row(height: 286, content: row =>
            {
                row.Column(AddShield, gap: 6, width: ShieldSize);
                Column(row, column =>
                {
                    Caption(column, "club_name", "CLUB NAME");
                    column.Field(out nameInputField, "club_name_hint", "Name your club", Guild.LongestName).Space(12)
                        .Field(out mottoInputField, "club_motto_hint", "A motto, if you like", Guild.LongestMotto);
                });
            })
            .Row(height: 156, content: row =>
            {
                Column(row, column =>
                {
                    Caption(column, "requirement_upper", "REQUIREMENT");
                    column.DropDown(out vipReqDropdown, "Requirement", requirements);
                });
                Column(row, column =>
                {
                    Caption(column, "invite_only", "INVITE ONLY");
                    column.DropDown(out inviteOnlyDropDown, "Privacy", ways);
                });
            })
            .Note(out _, "club_requirement_help", "The requirement is how many #currency_l a player needs to join.");

        // Both buttons call CreateClubButtonPressed, which tells the modes apart. Pressing SAVE
        // skips the comparison in SubmitClubEdit, so it sends the form even if nothing has
        // changed.
        if (editClubMode)
            sheet.Primary(out createClubButton, "club_save_upper", "SAVE", CreateClubButtonPressed);
        else
        {
            sheet.Row(gap: 10, content: row => row
                .Art(out _, "coin", 76).Number(out createClubCostText, size: 64).Space(20)
                .Push(out createClubButton, Tone.Primary, "create_club_upper", "CREATE CLUB", CreateClubButtonPressed,
                    width: 580, height: 130, textSize: 58));
        }
    }

    void AddShield(Flow column)
    {
        Caption(column, "club_image", "CLUB IMAGE");
        var shield = column.Put("Emblem", ShieldSize, ShieldSize);
        clubImage = shield.Draw();
        shield.Pin("Pencil", new(78, -78), new(80)).Add(new Painting(EditProfileButton.PaintPencil, 24, "pencil"));
        // The popup gets a reference to this form and hands the chosen picture back through
        // OnClubImageChanged. If no popup comes back from the call, nothing is assigned.
        shield.Add<Engine.Button>().Clicked +=
            () => Meta.ShowUGUIFlyOut<LeaguesUIGuildAvatarSelect>()?.EditGuildView = this;
    }

    void Save()
    {
        if (DAO.MyGuild is not { } club)
            return;

        // A name of nothing but spaces counts as missing. The club is left untouched, and the
        // message goes to whoever has set ShowMessageFlyout.
        if (string.IsNullOrWhiteSpace(nameInputField.Text))
        {
            ShowMessageFlyout?.Invoke(Texts.Say("club_name_required", "Club requires a name."));
            return;
        }

        // The club takes the new values before the server has answered, so the old ones must be
        // copied first; a failed save puts them back.
        var before = Settings.Of(club);
        Entered.CopyTo(club);
        DAO.UpdateMyGuildInfo(isSaved =>
        {
            if (!isSaved)
                before.CopyTo(club); // the form keeps what was entered
            // The reply may come after the form has gone. The club is put right all the same, and
            // only the message is left out.
            if (!IsDestroyed)
                ShowMessageFlyout?.Invoke(isSaved ? Texts.Say("changes_saved", "CHANGES SAVED") : NotDone);
        });
    }

    void Found()
    {
        var (emblem, name, motto, isPrivate, requirement) = Entered;
        // Off until the reply comes, so that a second tap can't order a second club.
        createClubButton.IsInteractable = false;
        DAO.PurchaseGuild(emblem, name, motto, isPrivate, requirement, isFounded =>
        {
            if (IsDestroyed)
                return;

            createClubButton.IsInteractable = true;
            // A founded club empties the name, so the same name isn't left in the form for another
            // purchase.
            if (isFounded)
                nameInputField.Text = "";
            else if (LeaguesWindowManager.Instance?.HasQueuedWindows() != true) // else a window tells the reason
                Refuse(NotDone);
        });
    }

    /// <summary>
    /// Holds the five values that a club and the form have in common. A setting added to the form
    /// has to be added here, in Of and in CopyTo, or changes to it will be neither noticed nor
    /// saved.
    /// </summary>
    sealed record Settings(int AvatarId, string Name, string Motto, bool InviteRequired, int Requirement)
    {
        public static Settings Of(Guild club) =>
            new(club.AvatarId, club.Name, club.Motto, club.InviteRequired, club.RequiredVIPLevel);

        public void CopyTo(Guild club)
        {
            club.AvatarId = AvatarId;
            club.Name = Name;
            club.Motto = Motto;
            club.InviteRequired = InviteRequired;
            club.RequiredVIPLevel = Requirement;
        }
    }
}
