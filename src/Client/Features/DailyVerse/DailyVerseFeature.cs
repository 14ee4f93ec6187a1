namespace Glyphora.Client.Features.DailyVerse;

/// <summary>Shows a Bible verse on a postcard each day, and collects the verses in an album.</summary>
public sealed class DailyVerseFeature : Feature
{
    public override bool IsInProduct => Product.Current.IsLikeGlyphora;

    static DailyBibleVerseManager? Verses => DailyBibleVerseManager.Instance;

    protected override void Register()
    {
        AddManager<DailyBibleVerseManager>();
        AutoPopups.Add(PopupStep.DailyVerse, () => Verses?.TryShowDailyVerseAtLobby() == true);
        Lobby.Add(LobbyEntry.Verse, spot =>
        {
            spot.Button("verse/dove", () => { });
            spot.Name("verse_album_upper", "BIBLE VERSES");
            spot.Object.Add(new UGUINetworkedButton { OnConnectionClick = ShowPopup });
            spot.Object.Parent!.Add<OnboardingUiController>();
            spot.ShowWhile(() => DailyBibleVerseManager.IsOn);
        });

        Facts.Tell("verse", () => Verses?.FreeVerse?.DateKey);
        Facts.Tell("verses", () => Verses?.AllVerseDataList.Count);
        Facts.Tell("favorites", () => Verses?.FavoriteVerseDataList.Select(verse => verse.DateKey));
    }

    static void ShowPopup(bool connected)
    {
        if (connected)
            Verses?.ShowCollectionPopup();
        else
            TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired();
    }
}

/// <summary>
/// Marks the introduction to the verses as done when the player reaches the lobby, because there is no introduction.
/// </summary>
public sealed class OnboardingUiController : Component
{
    public const string PREF_ONBOARDING = "pref_onboarding_completed";

    protected override void OnCreate() => CPlayerPrefs.SetBool(PREF_ONBOARDING, true);
}
