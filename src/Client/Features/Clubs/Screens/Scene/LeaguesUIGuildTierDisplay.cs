using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A tier's name in the colour of its metal, and its crest where there is one.</summary>
public sealed class LeaguesUIGuildTierDisplay(Label tierNameText, Artwork? crest = null) : Component
{
    /// <summary>The colour of each <see cref="Metal"/>.</summary>
    public static readonly IReadOnlyList<string> TierTextHexColors =
        ["FFDA58", "BCEBF7", "B8B5D1", "F5DA45", "C4C1C1", "F67C3A"];

    /// <summary>Whether this shows the tier of the player's own club, and follows its changes.</summary>
    public bool FollowsMyGuild { get; init; }

    public static Metal GuildTierToSimpleType(int tier) => (GuildTier)tier switch
    {
        GuildTier.Master_I => Metal.Master,
        GuildTier.Diamond_I => Metal.Diamond,
        GuildTier.Platinum_I => Metal.Platinum,
        >= GuildTier.Gold_I and <= GuildTier.Gold_III => Metal.Gold,
        >= GuildTier.Silver_I and <= GuildTier.Silver_III => Metal.Silver,
        _ => Metal.Bronze,
    };

    /// <summary>Adds a tier's name without a crest.</summary>
    public static LeaguesUIGuildTierDisplay On(SceneObject place, float size, Side anchor = Side.Centre) =>
        place.Add(new LeaguesUIGuildTierDisplay(place.Caption(Edged(size, anchor))));

    public void Refresh(int guildId)
    {
        if (DAO.GetGuild(guildId) is { } guild)
            UpdateTierUI(guild.Tier);
    }

    public void UpdateTierUI(int tier)
    {
        if (tier == 0)
        {
            Log.Error("Tier is 0");
            return;
        }

        var metal = GuildTierToSimpleType(tier);
        var name = GuildTierLoc.GetLocalizedTier(tier);
        var color = TierTextHexColors[(int)metal];
        crest?.Name = ClubArt.Crest(metal);

        // Only the top tier's letters shade from white to the metal's colour. The others have one colour.
        tierNameText.Style = tierNameText.Style with { Foot = tier == TopTier ? MetricSystem.HexToColor(color) : null };
        tierNameText.Text = tier == TopTier ? name : $"<color=#{color}>{name}</color>";
    }

    protected override void OnCreate()
    {
        if (FollowsMyGuild)
            Bus.Hear(LeaguesNotifyType.OnMyGuildUpdate, OnMyGuildUpdate);
    }

    protected override void OnEnable() => OnMyGuildUpdate();

    void OnMyGuildUpdate()
    {
        if (FollowsMyGuild)
            Refresh(DAO.MyProfile.GuildServerId);
    }
}
