/*
 * Shows one club by its shield, name and motto, filled from what DAO.GetGuild returns for an id.
 * Add builds the parts inside a given place and attaches the component last. After that, either a
 * caller passes ids to Refresh, or, with followsMyGuild set, the component looks up the player's
 * own club when it is enabled and at every OnMyGuildUpdate. Refresh remembers the id in
 * guildDisplaying, and a later tap hands that id to the club's window.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A club's shield with its name and motto beside it. A tap opens the club's window.</summary>
public sealed class LeaguesUIGuildDisplay : Component
{
    const float ShieldSize = 184;

    Label guildName = null!, motto = null!;
    Artwork guildAvatar = null!;
    bool followsMyGuild;
    /// <summary>
    /// Stays -1 until a Refresh has found its club.
    /// </summary>
    int guildDisplaying = -1;

    /// <summary>Called on a tap, instead of opening the club's window.</summary>
    public Action? OnGuildDisplayClicked { get; set; }

    public LeaguesUIGuildTierDisplay? GuildTierDisplay { get; set; }

    public static LeaguesUIGuildDisplay Add(SceneObject place, bool followsMyGuild = false)
    {
        const float left = ShieldSize + 14;
        var display = new LeaguesUIGuildDisplay { followsMyGuild = followsMyGuild };
        display.guildAvatar = new SceneObject("Shield", place)
        {
            Anchor = new(0, 0.5f),
            X = ShieldSize / 2,
            Size = new(ShieldSize),
        }.Draw();
        display.guildName = place.Band("Name", 0, 76, left).Quote(Theme.Skin.Heading.Scaled(54 / 42f).Left());
        display.motto = place.Band("Motto", -40, 96, left).Add(new Label("", Theme.Skin.Note.Left())
        {
            HasTags = false, BreaksWords = true, SmallestFit = 0.5f, AlignY = 0.2f,
        });
        place.Add<Engine.Button>().Clicked += display.OnThisButtonClicked;
        return place.Add(display);
    }

    public void Refresh(int guildId)
    {
        // An unknown id changes nothing: the earlier club stays in view and a tap still leads to
        // it.
        if (DAO.GetGuild(guildId) is not { } guild)
            return;

        guildDisplaying = guildId;
        guildName.Text = guild.Name;
        motto.Text = guild.Motto;
        // Without a motto the name sits in the middle. With one it moves up by 44, clear of the
        // motto's band at -40.
        guildName.Object.Y = motto.Text == "" ? 0 : 44;
        guildAvatar.Name = LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(guild.AvatarId);
        GuildTierDisplay?.Refresh(guildId);
    }

    public void SetButtonInteractable(bool isInteractable) => Get<Engine.Button>()!.IsInteractable = isInteractable;

    public void OnThisButtonClicked()
    {
        if (OnGuildDisplayClicked != null)
            OnGuildDisplayClicked();
        else
            LeaguesUIManager.Instance?.ShowGuildInfoPopup(guildDisplaying);
    }

    protected override void OnCreate()
    {
        // Add sets followsMyGuild before it attaches the component, so the flag can be read here.
        if (followsMyGuild)
            Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
    }

    protected override void OnEnable() => OnMyGuildUpdate();

    void OnMyGuildUpdate()
    {
        if (followsMyGuild)
            Refresh(DAO.MyProfile.GuildServerId);
    }
}
