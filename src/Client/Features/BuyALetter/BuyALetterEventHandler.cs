/*
 * Decides when the letter sale is offered, at what price, and which popup opens. OnGameSceneInit
 * queues the info popup until it has been seen for this event, and OnValidWordSubmitted makes the
 * offer once per level. The buttons lead to the offer or the info. What must outlast a session is
 * kept in CPlayerPrefs, and IsOpen guards every way to the offer.
 */
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.BuyALetter;

/// <summary>
/// The live event that sells consonants. It offers them once in each level, after the first word. The first letter that
/// a player buys is free.
/// </summary>
public sealed class BuyALetterEventHandler : TZEventHandler
{
    public const string BAL_EVENT_ID = "BuyALetter", Picture = "letter-sale";

    /// <summary>
    /// The first key holds the level of the last purchase as text, and its mere existence ends the
    /// free letter. The second holds a level number.
    /// </summary>
    const string PREF_LEVEL_USED = "bal_used_level", PREF_LEVEL_SHOWN = "bal_shown_level";
    const string PREF_INFO_SHOWN_EVENT_ID = "bal_info_eid";

    /// <summary>
    /// Applies until Init reads the event's setting, and serves there as the default.
    /// </summary>
    decimal letterPrice = 240;

    public static BuyALetterEventHandler? Instance => TavroEventsController.Running<BuyALetterEventHandler>();

    public static string Name => Texts.Say("buy_letter_upper", "BUY A Letter");

    /// <summary>The price of a letter. -1 means that it is free.</summary>
    public decimal GetLetterPrice => CPlayerPrefs.HasKey(PREF_LEVEL_USED) ? letterPrice : -1;

    /// <summary>Whether letters can be bought now: the player is in an ordinary level that isn't solved yet.</summary>
    public bool IsOpen => IsEventValid() && !InDailyChallenge && GetTimeLeft() > TimeSpan.Zero &&
        WordRegion.Instance is { } board && (board.NumWords == 0 || board.GetFirstIncompleteWord() != null);

    /// <summary>
    /// Call this only for a real purchase: GetLetterPrice asks just whether the key exists, so any
    /// value ends the free letter. The text has to match the level in the report of
    /// AppendLevelCompleteData.
    /// </summary>
    public static void TrackBuyLetterOnLevel(string level) => CPlayerPrefs.SetString(PREF_LEVEL_USED, level);

    public void ShowBALEventPopup()
    {
        if (IsOpen)
            Queue<TZBuyALetterEventPopup>();
    }

    public void ShowBALInfoPopup()
    {
        if (TZWindowManager.Instance?.CurrentWindow?.Get<LevelCompletePopup>() is { } afterLevel)
            Own(afterLevel.OpenStackingMonolith<TZBuyALetterInfoPopup>());
        else
            Open<TZBuyALetterInfoPopup>();
    }

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        // The lower limit of 0 keeps a negative setting from being taken for the -1 that means
        // free.
        letterPrice = Math.Max(record.Economy.Setting("cp", letterPrice), 0);
    }

    public override bool IsEventValid() => Meta.GetCurrentLanguage() == "en" && !InCategoryPack;

    public override void OnGameSceneInit()
    {
        // Compares ids, so each new event shows its info again. The id is stored only when the
        // popup has been seen; one that never came up is queued again with the next scene.
        if (!InDailyChallenge && CPlayerPrefs.GetInt(PREF_INFO_SHOWN_EVENT_ID, -1) != MyEvent.Id)
        {
            Queue<TZBuyALetterInfoPopup>()?
                .WhenSeen(() => CPlayerPrefs.SetInt(PREF_INFO_SHOWN_EVENT_ID, MyEvent.Id));
        }
    }

    public override void OnValidWordSubmitted(string word)
    {
        // The offer waits for a valid word while the sale is open. The default of -1 stands for a
        // player who has had no offer yet.
        if (!IsOpen || CPlayerPrefs.GetInt(PREF_LEVEL_SHOWN, -1) == Meta.PlayerLevel)
            return;

        // Marked before the check below, so a level in which no other word is left doesn't get a
        // later offer either.
        CPlayerPrefs.SetInt(PREF_LEVEL_SHOWN, Meta.PlayerLevel);
        // Some other word must still be hidden. The submitted one is left out by its answer, as
        // its line may not be marked as shown yet. IsOpen has made sure that there is a board.
        if (WordRegion.Instance!.Lines.Any(line => !line.IsShown && line.Answer != word))
            ShowBALEventPopup();
    }

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        // Compares as text, because the report holds the level as an object: 12 becomes "12".
        // Without a level in the report, no entry is added.
        if (report.TryGetValue("Current Lvl", out var level))
            report["Buy a Letter Used"] = CPlayerPrefs.GetString(PREF_LEVEL_USED) == $"{level}";
    }

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => Name;
    public override string GetMainMenuButtonText() => Texts.Say("buy_letter_button", "BUY A\nLETTER");
    public override string GetGameButtonText() => Name;
    public override bool ShouldShowInDailyChallenge(bool isPlaying) => false;
    public override bool ShowEventUI(LayoutType layout, DisplayContext context) => layout == LayoutType.EventButton;

    public override void OnMainMenuButtonPressed(bool connected)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.bal_lobby_event_button;
        ShowBALInfoPopup();
    }

    public override void OnGameButtonPressed(bool connected)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.bal_gameplay_event_button;
        // The button stays useful when the sale is closed, for instance once all words are found:
        // it then explains the event.
        if (IsOpen)
            ShowBALEventPopup();
        else
            ShowBALInfoPopup();
    }

    public override void OnLevelCompleteButtonPressed(bool connected) => ShowBALInfoPopup();
}
