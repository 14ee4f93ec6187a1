/*
 * Registers the daily challenge with the lobby, the feature menu, the level's screen, the user
 * reports and the facts, and handles the menu's entry itself. Describe builds that entry and asks
 * for the server's data early if it is missing. A click goes to OnClickDailyChallenge, which opens
 * the popup when the data is there and otherwise hands over to WaitForData, which comes back to it
 * after the answer. The manager is looked up anew at each use and may be null, so the callbacks
 * here allow for that.
 */
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Offers a special board twice a day. The stars that are won there fill a calendar and a zoo.</summary>
public sealed class DailyChallengeFeature : Feature
{
    public override IReadOnlyList<string> Tips =>
    [
        "Play the Daily Challenge for some extra difficulty.",
        "Play the Daily Challenge to collect stars & unlock interesting animal facts!",
        "Spell the words with the Sun first to collect all 3 stars in Morning Challenge puzzles",
        "Spell the words with the Moon first to collect all 3 stars in Evening Challenge puzzles",
    ];

    public override bool IsInProduct => Meta.DailyChallengeSupported;

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    protected override void Register()
    {
        AddManager<TZDailyChallengeManager>();
        Lobby.Add(LobbyEntry.DailyChallenge, UnlockableUIDailyChallenge.Build);
        FeatureMenu.Add(MenuEntry.DailyChallenge, Describe);
        LevelScreen.Add(LevelEntry.DailyChallenge, TZDailyChallengeButton.Build);
        LevelScreen.Add(LevelEntry.StarBar, TZDailyChallengeMainController.BuildBar);
        LevelScreen.AddOverlay(nameof(DailyChallengeFeedbackWord), DailyChallengeFeedbackWord.Build);
        // The lambda looks the manager up when it runs, not at registration, and reports 0 if
        // there is none.
        Reports.Current.OnReportingUser.Add(user => user["Lifetime Daily Challenge Monthly Tiles Earned"] =
            Manager?.Zoo.GetLifetimeMonthlyZootiles().Count ?? 0);
        PaintedAnimals.Add();
        TellFacts();
    }

    static FeatureMenuItemConfig? Describe(TZFeatureMenu menu)
    {
        // Without a manager or a supported language there is no item at all, whereas a feature
        // that is merely unavailable still gets one, disabled.
        if (Manager == null || !TZDailyChallengeManager.CurrentLanguageSupported)
            return null;

        var isAvailable = TZDailyChallengeManager.FeatureAvailable;
        // Asked for while the item is being described, with no callback, so that the data may have
        // arrived before the player clicks.
        if (isAvailable && !Manager.IsDataReady)
            Manager.RequestServerUpdate(null);
        var name = Texts.Say("daily_challenge_upper", "Daily Challenge");
        return new(PictureOf(MorningChallengeAvailableNow), name, () => OnClickDailyChallenge(menu))
        {
            Enabled = isAvailable,
            FeatureUnlockLevel = TZDailyChallengeManager.DAILY_CHALLENGE_UNLOCK_LEVEL,
            FeatureActionable = isAvailable && IsAnyChallengeAvailableAndIncompleted,
        };
    }

    static void OnClickDailyChallenge(TZFeatureMenu menu)
    {
        if (menu.HasNoInternet() || Manager is not { } manager)
            return;

        if (!manager.IsDataReady)
        {
            WaitForData(manager, menu);
            return;
        }

        // The access point is recorded just before the popup opens, so a click that ends in
        // waiting or in a missing connection leaves the earlier value. It depends on two things: a
        // click in a level during the morning, (true, true), gives the morning banner's point.
        var isInLevel = SceneDictator.IsInGameScene;
        AmplitudePluginHelper.LastFeatureAccessPoint = (isInLevel, MorningChallengeAvailableNow) switch
        {
            (false, true) => FeatureAccessPoints.dc_lobbymenu_morning_button,
            (false, false) => FeatureAccessPoints.dc_lobbymenu_evening_button,
            (true, true) => FeatureAccessPoints.dc_gameplaypause_morningdcready_banner,
            (true, false) => FeatureAccessPoints.dc_gameplaypause_eveningdcready_banner,
        };
        menu.Open<TZDailyChallengeV2Popup>();
    }

    /// <summary>Opens the challenge as soon as the server has sent its data, or says that there is none.</summary>
    static void WaitForData(TZDailyChallengeManager manager, TZFeatureMenu menu)
    {
        // The entry must be in the menu at this moment, since neither lookup allows for null. The
        // row is locked until the answer, which keeps a second click from sending another request.
        var row = menu.Find(MenuEntry.DailyChallenge)!.Get<FeatureMenuItem>()!;
        row.IsInteractable = false;
        manager.RequestServerUpdate(_ =>
        {
            // Unlocked before the check below, so that the row works again even if the player has
            // moved on to something else.
            row.IsInteractable = true;
            if (!Sight.Reaches(row.Object))
                return;

            // The callback's argument is ignored: what counts is whether data is there now. The
            // repeated click then passes the data check, so it can't come back here in a circle,
            // though it does test the connection again.
            if (manager.IsDataReady)
                OnClickDailyChallenge(menu);
            else
                menu.ComeBackAfter(ShowConnectionRequired());
        });
    }

    static void TellFacts()
    {
        // Gives null unless a challenge is being played. The O format writes the date as
        // year-month-day, such as 2001-02-03, whatever the player's culture.
        Facts.Tell("challenge", () => Manager is { PlayingChallenge: true, Status: var status }
            ? $"{DateOnly.FromDateTime(status.PlayingDate):O} {Code(status.PlayingDayMorning)}"
            : null);
        Facts.Tell("challenge points", () => Manager?.CurrentLevel.Points);
        Facts.Tell("challenge stars", () => Manager?.CurrentLevel.Stars);
        Facts.Tell("month stars", () => Manager?.MonthHistory.Stars);
        Facts.Tell("lifetime stars", () => App.Player.DcStars);
        Facts.Tell("unsent", () => Manager?.UnsentUpdates);
        Facts.Tell("month tile", () => Manager?.MonthHistory.Tile);
        Facts.Tell("zoo", () => Manager?.Zoo.ZooTileCollection.Select(tile => tile.Name));
    }
}
