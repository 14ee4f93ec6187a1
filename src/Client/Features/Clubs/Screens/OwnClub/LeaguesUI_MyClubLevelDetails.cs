/*
 * Shows the club's level, its member count and a bar for its fund, with a button to contribute.
 * Add lays out the row and keeps the labels and the bar, and Refresh fills them from DAO.MyGuild.
 * Opening the page and updates of the members, the profile or the club all lead to Refresh, which
 * writes everything anew and so can run at any time.
 */
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The club's level, how many members it may have, and how much its fund lacks for the next level.</summary>
public sealed class LeaguesUI_MyClubLevelDetails : Component
{
    Label clubLevelText = null!, clubMemberCountText = null!;
    ProgressBar clubLevelSlider = null!;

    public static LeaguesUI_MyClubLevelDetails Add(Flow page)
    {
        var details = new LeaguesUI_MyClubLevelDetails();
        page.Row(height: 156, gap: 20, content: row =>
        {
            row.Place.Name = "Fund";
            row.Place.Plate().Add(details);
            row.Layout.Padding = new(22, 0, 22, 6);
            details.clubLevelText = row.Put("Club level", 112, 112).LevelStar();

            var middle = row.Rest("Progress", 112);
            new Flow(middle.Band("Members", 28, 52), isColumn: false, gap: 14)
                .Note(out _, "members_upper", "MEMBERS").Heading(out details.clubMemberCountText);
            details.clubLevelSlider = middle.Band("Bar", -28, 44).Add(new ProgressBar());

            row.Push(out _, Tone.Primary, "contribute_upper", "CONTRIBUTE", LeaguesUIManager.OnShowContributePopup,
                width: 320, height: 112, textSize: 40);
        });
        return details;
    }

    public void Refresh()
    {
        // Updates that come while the component isn't working are skipped, because OnEnable
        // refreshes it anyway. Without a club the old figures stay.
        if (!IsWorking || DAO.MyGuild is not { } club)
            return;

        clubMemberCountText.Text = $"{club.MemberCount}/{club.MaximumMembers}";
        clubLevelText.Text = $"{club.GuildLevel}";
        // The fill is the progress divided by what is needed. If Fund gives null, the pattern
        // doesn't match and the bar is shown full.
        clubLevelSlider.Fill = club.Fund() is var (progress, needed) ? (float)(progress / needed) : 1;
    }

    protected override void OnCreate()
    {
        Bus.Hear(LeaguesNotifyType.OnGuildMembersUpdate, OnGuildMembersUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
    }

    protected override void OnEnable() => Refresh();

    void OnGuildMembersUpdate() => Refresh();

    void OnMyProfileUpdate() => Refresh();

    void OnMyGuildUpdate() => Refresh();
}
