using System.Globalization;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// The button that opens the clubs, in the lobby and after a level. It shows the shield of the player's club.
/// </summary>
public sealed class LeaguesEntryButton
{
    const string DefaultImage = "castle";

    /// <summary>How many letters fit into one of the button's two lines.</summary>
    const int LongestLine = 14;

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

    /// <summary>
    /// Whether the button can be seen. In the lobby it always can; after a level, only if the clubs can be opened.
    /// </summary>
    bool CheckActive() => !spot.IsLevelComplete
        || LeaguesManager.IsAvailable() && LeaguesManager.Instance is { InitialResponseSuccess: true };

    void UpdateButtonUI()
    {
        var club = LeaguesManager.DAO?.MyGuild;
        button.Picture = Picture;
        button.Text = club == null ? Texts.Say("league_upper", "LEAGUE") : Markup.Escape(Shorten(club.Name));
        button.Badge = LeaguesManager.DAO?.SeasonRewardAmount > 0 || UnlockableUILeagues.IsNews ? "!" : "";
        LeaguesUIManager.OpenDirectlyToContainer = club == null ? -1 : 1;

        static string Shorten(string name) => string.Join(' ', name.Split(' ').Select(word =>
            new StringInfo(word) is var letters && letters.LengthInTextElements > LongestLine
                ? letters.SubstringByTextElements(0, LongestLine - 1) + "…"
                : word));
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
