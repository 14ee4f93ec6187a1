using System.Numerics;

namespace Glyphora.Client;

// The product's own words, for the features that all products share.
public partial class MetaGameBehavior
{
    const string NotificationImages = "/files/GlyphoraRpnImg";

    public virtual string NotifImgUrlDailyBonus => $"{NotificationImages}/DailyReward.png";
    public virtual string NotifImgUrlPostAd => $"{NotificationImages}/PostAdClick.png";

    /// <summary>The folder of the product's pictures on the server.</summary>
    public virtual string RemoteAssetsURL => "/files/";

    /// <summary>What is special on the product's boards. This may be read while the game starts.</summary>
    public virtual string FirstTip => "Hint Hint!! Words on every level are placed in alphabetical order.";

    public virtual string BannerPlacement => "BOTTOM";

    /// <summary>The anchor of the button that opens the tester's panel: the middle of the upper edge.</summary>
    public virtual Vector2 DebugTriggerAlignment => new(0.5f, 1);

    public virtual string LeaguesBenefitsDescription => Localization.Localize(
        "league_benefit_info1", $"Free Coins each day when earning first {GetGoldenAppleNameForGame()}");

    /// <summary>
    /// The hints that the clubs show while they load. Each is the key of a text with its English words.
    /// </summary>
    public virtual List<(string Key, string Text)> LeagueHints =>
    [
        ("league_loading_hint_1", "Earn Vududo Vireru by making word streaks"),
        ("league_loading_hint_2", "The top 2 clubs in a group move up in the League!"),
        ("league_loading_hint_3", "The bottom 4 clubs in a group move down in the League"),
        ("league_loading_hint_4", "Increase club level to increase maximum members"),
        ("league_loading_hint_5", "Join a club to earn rewards each week!"),
        ("league_loading_hint_6", "Each season lasts for one week"),
    ];

    /// <summary>Puts a title between two bullets, if the theme has wood and studs.</summary>
    protected static string StuddedTitle =>
        App.ThemesHandler?.CurrentTheme.ThemeType == Themes.Skeuomorphic ? "•{0}•" : "{0}";

    public virtual string GetGoldenAppleNameForGame() => "League Points";

    public virtual string GetGoldenAppleNameForGameUpper() => "LEAGUE POINTS";

    public virtual string GetSpecialCurrencyLocalizationKey() => "golden_apples_meta";

    /// <summary>The format of a title, with {0} in place of its words.</summary>
    public virtual string GetTitleFormat() => "{0}";

    /// <summary>The text beside a shared screenshot, with {0} in place of the game's hashtag.</summary>
    public virtual string GetShareTextScreenShot() =>
        Localization.Localize("share_screenshot", "I found a new word game! {0}");

    /// <summary>The beginning of a shared link, with {0} in place of the host.</summary>
    public virtual string GetUrlSharePrefix()
    {
        Log.Error("URL share prefix has not been set, check other games behavior classes for explamples");
        return "Game Url Not Set";
    }

    public virtual string GetCoinStoreBannerText() => Localization.Localize("coin_deals_upper", "COIN DEALS");

    // The keys of the texts with which the daily bonus calls the player.
    public virtual string GetDailyBonusNotificationTitle() => "reminder_bonus_upper";
    public virtual string GetDailyBonusNotificationMessage() => "reminder_bonus";

    protected static string ShareLink(string path) => $"{Uri.UriSchemeHttps}://{{0}}{path}";
}
