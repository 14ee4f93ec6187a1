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
        spot.Name("league_upper", "LEAGUE");
        spot.Object.Add(new UGUINetworkedButton
        {
            BehaveAsNormalButton = true, OnConnectionClick = connected => OnConnectionClick(connected, spot),
        });
        if (!spot.IsLevelComplete)
            spot.Object.Add(new UnlockableUILeagues { ButtonToLock = button, LockImage = button.Padlock });
        spot.ShowWhile(CheckActive, UpdateButtonUI);
    }

    /// <summary>The shield of the player's club.</summary>
    internal static string Picture => LeaguesManager.DAO?.MyGuild is { } club
        ? LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(club.AvatarId)
        : DefaultImage;

    internal static bool HasPrize => LeaguesManager.DAO?.SeasonRewardAmount > 0;

    internal static bool CanBeOpened =>
        LeaguesManager.IsAvailable() && LeaguesManager.Instance is { InitialResponseSuccess: true };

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

    /// <summary>Opens the clubs.</summary>
    /// <param name="spot">Where the button stands; null in a level.</param>
    internal static void OnConnectionClick(bool connected, LobbySpot? spot)
    {
        if (!connected)
        {
            var message = spot is { IsLevelComplete: true } || App.Game == GameNames.Ostrelle
                ? Meta.ShowUGUIFlyOut<TZMessagePopup>()
                : Meta.ShowUGUIMonolith<TZMessagePopup>();
            message?.SetupInternetRequired();
            return;
        }

        if (DAO is { MyGuild: null, SeasonRewardAmount: -1 })
            DAO.SeasonRewardAmount = 0;

        AimAtClub();
        if (DAO.MyGuild == null && App.Game is GameNames.Ostrelle or GameNames.Embergast)
            Open<TZLeaguesBenefitsWindow>();
        else
            Open<TZLeaguesLoadingPopup>();

        void Open<W>() where W : Popup, new()
        {
            if (spot != null)
                spot.Open<W>();
            else
                Meta.ShowUGUIMonolith<W>();
        }
    }

    /// <summary>Lets a member's next visit begin at their club, not at the ranking.</summary>
    static void AimAtClub() =>
        LeaguesUIManager.OpenDirectlyToContainer = LeaguesManager.DAO?.MyGuild == null ? -1 : 1;

    /// <summary>
    /// Whether the button can be seen. In the lobby it always can; after a level, only if the clubs can be opened.
    /// </summary>
    bool CheckActive() => !spot.IsLevelComplete || CanBeOpened;

    void UpdateButtonUI()
    {
        var club = LeaguesManager.DAO?.MyGuild;
        button.Picture = Picture;
        button.Text = club == null ? Texts.Say("league_upper", "LEAGUE") : Markup.Escape(Shorten(club.Name));
        button.Badge = HasPrize || !spot.IsLevelComplete && UnlockableUILeagues.IsNews ? "!" : "";
        AimAtClub();

        static string Shorten(string name) => string.Join(' ', name.Split(' ').Select(word =>
            new StringInfo(word) is var letters && letters.LengthInTextElements > LongestLine
                ? letters.SubstringByTextElements(0, LongestLine - 1) + "…"
                : word));
    }
}
