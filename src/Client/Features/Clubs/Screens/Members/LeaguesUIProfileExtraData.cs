/*
 * Shows a player's place in their club and their points, or a note of inactivity in the same spot.
 * Add builds both on one plate, and Setup picks between them by IsMemberActive or hides the whole
 * plate.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A member's place in their club and their points, or a note that they haven't played for a while.</summary>
public sealed class LeaguesUIProfileExtraData : Component
{
    Label rankText = null!, pointsText = null!, inactiveText = null!;
    SceneObject activePlayerBox = null!;

    public static LeaguesUIProfileExtraData Add(Flow flow)
    {
        var data = new LeaguesUIProfileExtraData();
        var place = flow.Put("In the club", 0, 128).Plate(tone: null);
        data.activePlayerBox = new SceneObject("Active", place).Fill();
        new Flow(data.activePlayerBox, isColumn: false)
            .Figure(out data.rankText, "position_in_club", "IN CLUB")
            .Figure(out data.pointsText, "club_points_upper", "POINTS", "apple");
        data.inactiveText = new SceneObject("Inactive", place).Fill().Caption(Theme.Skin.Note);
        return place.Add(data);
    }

    public void Setup(Profile profile)
    {
        var club = DAO.GetGuild(profile.GuildServerId);
        var isClubless = profile.ServerId == DAO.MyProfile.ServerId && !LeaguesManager.IsAvailableAndInGuild();
        // The plate is hidden for the player themselves when clubless, and for an active player
        // whose club isn't known. An inactive one still gets the note, which needs no club.
        Object.IsOn = !isClubless && (club != null || !profile.IsMemberActive);
        activePlayerBox.IsOn = profile.IsMemberActive;
        inactiveText.Object.IsOn = !profile.IsMemberActive;

        var inactive = Texts.Say("inactive_upper", "INACTIVE");
        inactiveText.Text = profile.GuildMaster ? $"{Texts.Say("leader_upper", "LEADER")} - {inactive}" : inactive;

        // An unknown club gives 0, but that isn't seen: either the plate is hidden or the note
        // takes its place.
        var rank = club?.GetRankInGuildById(profile.ServerId) ?? 0;
        rankText.Text = $"{rank}{Suffix(rank)}";
        pointsText.Text = Plain(profile.LeaguePoints);
    }
}
