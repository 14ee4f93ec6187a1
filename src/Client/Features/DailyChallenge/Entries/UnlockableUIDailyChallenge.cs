/*
 * Runs the lobby's card for the daily challenge. Build assembles the card, its three stars and the
 * network button, and adds the component last. UpdateButton then draws one of three states: locked
 * or without a challenge, waiting to be played, or done with its stars and a countdown. A click on
 * the unlocked card goes through the connection check to OnConnectionClicked, which asks the
 * server if data is missing, and ends in OnComplete, which enters the challenge or reports the
 * missing connection.
 */
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>The card in the lobby. It says that a challenge waits, or shows the stars that were won in it.</summary>
public sealed class UnlockableUIDailyChallenge : TZUnlockableUIElement
{
    /// <summary>The stars stand to the right of the note, in this distance from the card's edge.</summary>
    const float StarsX = 104;

    const float StarPitch = 46, StarSize = 36, BesideStars = 18;

    readonly List<ChallengeStar> starFills = [];
    LobbyButton card = null!;
    SceneObject starsParent = null!;
    UGUINetworkedButton netWorkedButton = null!;

    protected override int UnlockLevel => TZDailyChallengeManager.DAILY_CHALLENGE_UNLOCK_LEVEL;

    /// <summary>
    /// A negative display level hides the card altogether. Otherwise a locked card appears once the
    /// player reaches that level: with a display level of 10 and an unlock level of 20, it shows
    /// its padlock from 10 to 19. In the game scene it also hides during a challenge or when none
    /// is left to play. The var pattern always matches and just names the value.
    /// </summary>
    protected override bool FeatureHidden =>
        App.GetGameEcon().DcButtonDisplayLevel is var shownFrom && shownFrom < 0 ||
        Manager == null || !TZDailyChallengeManager.CurrentLanguageSupported ||
        SceneDictator.IsInGameScene && (Manager.PlayingChallenge || !IsAnyChallengeAvailableAndIncompleted) ||
        FeatureLocked && App.Player.Level < shownFrom;

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    public static void Build(LobbySpot spot)
    {
        var card = spot.Button("sun", () => { }, "daily_challenge_upper", "DAILY CHALLENGE");
        var entry = new UnlockableUIDailyChallenge
        {
            ButtonToLock = card, LockImage = card.Padlock, card = card, TopToolTip = false, // clear of the play sign
        };
        entry.starsParent = new SceneObject("Stars", spot.Object)
        {
            Anchor = new(1, 0.5f), Position = new(-StarsX, -28),
        };
        // Added from left to right, at X -46, 0 and 46, so that DisplayStars lights them from the
        // left.
        for (var i = -1; i <= 1; i++)
        {
            entry.starFills.Add(new SceneObject("Star", entry.starsParent) { X = i * StarPitch, Size = new(StarSize) }
                .Add(new ChallengeStar()));
        }

        entry.netWorkedButton = spot.Object.Add(
            new UGUINetworkedButton { BehaveAsNormalButton = true, OnConnectionClick = entry.OnConnectionClicked });
        // Added last, so that the fields which UpdateButton and the clicks rely on are already
        // filled.
        spot.Object.Add(entry);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        Bus.Hear(Notifications.OnDailyChallengeDataUpdate, OnDailyChallengeDataUpdate);
    }

    /// <summary>
    /// Withdraws the callback, so that a late answer doesn't reach a destroyed card.
    /// </summary>
    protected override void OnDestroy() => Manager?.UnregisterRequestCallback(OnComplete);

    protected override void UpdateButton()
    {
        card.Picture = PictureOf(MorningChallengeAvailableNow);
        var challenge = FeatureLocked ? null : Manager?.ChallengeOfNow();
        starsParent.IsOn = challenge is { Done: true };
        // Leaves room for the stars when they show: 104 to their centre, 46 to the outer star, 18
        // for half of it and 18 of space make 186.
        card.NoteMargin = challenge is { Done: true }
            ? StarsX + StarPitch + StarSize / 2 + BesideStars
            : LobbyButton.Edge;
        card.Badge = challenge is { Done: false } ? "!" : "";
        card.Note = challenge switch
        {
            null => "",
            { Done: true } => string.Format(
                Texts.Say("challenge_next_in", "Next in {0}"), Countdown.Say(GetTimeSpanToNextChallenge())),
            { IsMorning: true } => Texts.Say("challenge_sun_waits", "The sun is up!"),
            _ => Texts.Say("challenge_moon_waits", "The moon is out!"),
        };
        DisplayStars(challenge?.Stars ?? 0);
    }

    protected override void OnClickUnlocked() => netWorkedButton.CheckConnectivity();

    void OnLocalize() => CheckHiddenOrLocked();

    void OnDailyChallengeDataUpdate() => CheckHiddenOrLocked();

    void DisplayStars(int stars)
    {
        foreach (var (index, star) in starFills.Index())
            star.IsLit = index < stars;
    }

    void OnConnectionClicked(bool connected)
    {
        // Neither case needs the server: offline, OnComplete receives false and reports the
        // connection; with data at hand it receives true and enters.
        if (!connected || Manager is { IsDataReady: true })
        {
            OnComplete(connected);
            return;
        }

        netWorkedButton.WaitingStatus(true);
        Manager?.RequestServerUpdate(OnComplete);
    }

    void OnComplete(bool success)
    {
        // Ends the waiting state before the check of sight, so that the button recovers even if
        // the card is covered.
        netWorkedButton.WaitingStatus(false);
        if (!Sight.Reaches(Object))
            return;
        if (success)
            Enter();
        else
            ShowConnectionRequired();
    }
}
