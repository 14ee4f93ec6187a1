using System.Globalization;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>The way to the clubs, on the lobby's shelf and after a level. It wears the player's shield.</summary>
public sealed class LeaguesEntryButton
{
    const string DefaultImage = "castle";

    /// <summary>So many letters of a name have room on the shelf.</summary>
    const int LongestLabel = 14;

    readonly LobbySpot spot;
    readonly LobbyButton button;

    LeaguesEntryButton(LobbySpot spot)
    {
        this.spot = spot;
        button = spot.Button(DefaultImage, () => spot.Object.Get<UGUINetworkedButton>()!.CheckConnectivity());
        spot.Name("clubs_upper", "CLUBS");
        spot.Object.Add(new UGUINetworkedButton { BehaveAsNormalButton = true, OnConnectionClick = OnConnectionClick });
        if (!spot.IsLevelComplete)
            spot.Object.Add(new UnlockableUILeagues { ButtonToLock = button, LockImage = button.Padlock });
        spot.ShowWhile(CheckActive, UpdateButtonUI);
    }

    static string Picture => LeaguesManager.DAO?.MyGuild is { } club
        ? LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(club.AvatarId)
        : DefaultImage;

    public static void Build(LobbySpot spot) => _ = new LeaguesEntryButton(spot);

    public static FeatureMenuItemConfig DescribeMenuItem(TZFeatureMenu menu)
    {
        var level = App.GetGameEcon().LeaguesUnlockLevel;
        return new(Picture, Texts.Say("the_league_upper", "The League"), Open)
        {
            Enabled = LeaguesManager.IsAvailable(),
            FeatureUnlockLevel = level,
            FeatureActionable = LeaguesManager.IsAvailableAndInGuild() && DAO.SeasonRewardAmount > 0,
        };

        void Open()
        {
            if (menu.HasNoInternet())
                return;

            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.leagues_featuremenu_leagues_button;
            LeaguesUIManager.OpenDirectlyToContainer = 1;
            menu.Open<TZLeaguesLoadingPopup>();
        }
    }

    /// <summary>In the lobby it stands locked or waiting; after a level, only when it leads somewhere.</summary>
    bool CheckActive() => !spot.IsLevelComplete
        || LeaguesManager.IsAvailable() && LeaguesManager.Instance is { InitialResponseSuccess: true };

    void UpdateButtonUI()
    {
        var club = LeaguesManager.DAO?.MyGuild;
        button.Picture = Picture;
        button.Text = club == null ? Texts.Say("league_upper", "LEAGUE") : Markup.Escape(Shorten(club.Name));
        button.Badge = LeaguesManager.DAO?.SeasonRewardAmount > 0 || UnlockableUILeagues.IsNews ? "!" : "";
        LeaguesUIManager.OpenDirectlyToContainer = club == null ? -1 : 1;

        static string Shorten(string name) => new StringInfo(name) is var letters
            && letters.LengthInTextElements > LongestLabel
                ? letters.SubstringByTextElements(0, LongestLabel - 1).TrimEnd() + "…"
                : name;
    }

    void OnConnectionClick(bool connected)
    {
        if (!connected)
        {
            var message = spot.IsLevelComplete || App.Game == GameNames.Ostrelle
                ? Meta.ShowUGUIFlyOut<TZMessagePopup>()
                : Meta.ShowUGUIMonolith<TZMessagePopup>();
            message?.SetupInternetRequired();
            return;
        }

        if (DAO is { MyGuild: null, SeasonRewardAmount: -1 })
            DAO.SeasonRewardAmount = 0;

        UpdateButtonUI();
        if (DAO.MyGuild == null && App.Game is GameNames.Ostrelle or GameNames.Embergast)
            spot.Open<TZLeaguesBenefitsWindow>();
        else
            spot.Open<TZLeaguesLoadingPopup>();
    }
}
