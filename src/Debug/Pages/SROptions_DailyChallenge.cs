/*
 * Puts daily challenge cheats on a debug page: editing the star balance, filling or resetting
 * progress, and moving the last played date. The star buttons work on the player through Stars,
 * which keeps the balance from going below zero. The progress buttons go through AskServer, which
 * hands the manager to the given action and then hides the panel. With no manager those actions
 * are skipped, while the last played date is reached through static members of the manager's class
 * and needs no instance.
 */
using System.Globalization;
using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Debug;

[Page("Daily Challenge")]
public sealed class SROptions_DailyChallenge : VelmoraSROptionsParent<SROptions_DailyChallenge>
{
    const string Challenge = "Daily Challenge", Progress = "Progress Hacks", Tutorial = "Tutorial";

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    /// <summary>
    /// Each write is raised to at least zero, so the buttons can subtract without checking: with 60
    /// stars, -100 computes -40 and stores 0.
    /// </summary>
    static int Stars
    {
        get => App.Player.DcStars;
        set => App.Player.DcStars = Math.Max(value, 0);
    }

    [Option(Challenge, "Stars", 0)]
    public string SetStars
    {
        get => $"{Stars}";
        set
        {
            // Text that isn't a whole number, such as "1,000" or an empty entry, leaves the
            // balance as it was. "-5" does parse, and Stars then stores 0.
            if (!int.TryParse(value, CultureInfo.InvariantCulture, out var stars))
                return;

            Stars = stars;
        }
    }

    [Option(Challenge, "+100", 1)]
    public void Add100Stars() => Stars += 100;

    [Option(Challenge, "+10", 2)]
    public void Add10Stars() => Stars += 10;

    [Option(Challenge, "Reset to 0", 3)]
    public void ResetStars() => Stars = 0;

    [Option(Challenge, "-10", 4)]
    public void Minus10Stars() => Stars -= 10;

    [Option(Challenge, "-100", 5)]
    public void Minute100Stars() => Stars -= 100;

    /// <summary>
    /// The cast gives null when the current region is of another type or missing, and the button
    /// then does nothing.
    /// </summary>
    [Option(Challenge, "Grant Sun/Moon Word", 6)]
    public void GrantSunMoonWord() => (WordRegion.Instance as TZDailyChallengeWordRegion)?.Hack_GrantSunMoonWord();

    [Option(Challenge, "Check Level Info", 7)]
    public void CheckLevelInfoHUD() =>
        View("Daily Challenge Info HUD", SRDebugger_Instantiator.GetDailyChallengeLevelInfo);

    [Option(Challenge, "Tiles Info", 8)]
    public void CheckTilesInfoHUD() =>
        View("Daily Challenge Tiles Info", SRDebugger_Instantiator.GetDailyChallengeTileInfo);

    [Option(Progress, order: 9)]
    public int Days { get; set; } = 7;

    [Option(Progress, "Complete Days w/ Full Stars", 9)]
    public void CompleteWithFullStars() => AskServer(challenge => challenge.Hack_FillStars(Days));

    [Option(Progress, "Reset Month Tile", 10)]
    public void ResetMonthTile() => AskServer(challenge => challenge.Hack_ResetMonthTileOnServer());

    [Option(Progress, "Hack Month Tile Collection", 11)]
    public void HackMonthTileCollection() => AskServer(challenge => challenge.Hack_MonthTileCollection());

    [Option(Challenge, "Grant all stars for this month", 12)]
    public void HackThisMonthStars() => AskServer(challenge => challenge.Hack_CompleteMonthStars());

    [Option(Challenge, "Grant all stars for this week", 13)]
    public void HackThisWeekStars() => AskServer(challenge => challenge.Hack_CompleteWeekStars());

    [Option(Challenge, "Reset Daily Challenge", 13)]
    public void ResetDailyChallenge() => AskServer(challenge => challenge.Hack_ResetDailyChallenge());

    /// <summary>Whether the server goes by the game's clock in the daily challenge.</summary>
    [Option(Challenge, "Override server time", 14)]
    public bool OverrideServerTime
    {
        get => Manager?.HackDateTime == true;
        set => Manager?.HackDateTime = value;
    }

    [Option(Tutorial, order: -1)]
    public DateTime LastPlayedDate => TZDailyChallengeManager.LastPlayedDailyChallenge;

    [Option(Tutorial, order: 9)]
    public int DaysSincePlayed { get; set; } = -30;

    /// <summary>
    /// The offset is added, so a negative number lies in the past: the default -30 sets a date
    /// thirty days before DateTimeCheat.Now.
    /// </summary>
    [Option(Tutorial, "Set Last Played Time [Now + DaysSincePlayed]", 13)]
    public void SetLastPlayedTime() =>
        TZDailyChallengeManager.LastPlayedDailyChallenge = DateTimeCheat.Now.AddDays(DaysSincePlayed);

    [Option(Tutorial, "Reset Last Played Time", 14)]
    public void ResetLastPlayTime() => TZDailyChallengeManager.Hack_ResetLastPlayedTime();

    /// <summary>
    /// The panel is hidden even when there is no manager, so a closing panel doesn't prove that the
    /// action ran.
    /// </summary>
    static void AskServer(Action<TZDailyChallengeManager> ask)
    {
        if (Manager is { } manager)
            ask(manager);
        HidePanel();
    }
}
