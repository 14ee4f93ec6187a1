namespace Glyphora.Client.Features.DailyBonus;

/// <summary>
/// The calendar's medal in the lobby. When a chest is due, the medal flashes and then opens the calendar.
/// </summary>
public sealed class UnlockableUIDailyBonusCalendar(LobbyButton button, SceneObject highlightIcon)
    : TZUnlockableUIElement
{
    Sequence? seq;

    /// <summary>The medal in the lobby that is open now.</summary>
    public static UnlockableUIDailyBonusCalendar? DBCButton =>
        Stage.Current.Scenes.Find<UnlockableUIDailyBonusCalendar>();

    /// <summary>
    /// Always the same as <see cref="FeatureLocked"/>, because a locked calendar has no medal at all.
    /// </summary>
    protected override bool FeatureHidden => FeatureLocked;

    protected override bool FeatureLocked => !TZDailyBonusManager.IsDBCAvailable || !TZDailyBonusManager.MetDBCAge;

    public static void Build(LobbySpot spot)
    {
        var glow = new SceneObject("Glow", spot.Object.Parent, active: false) { Size = new(300), SiblingIndex = 0 };
        glow.Add(new Painting(CalendarArt.Light, state: "medal's light"));
        var button = spot.Button(CalendarArt.Medal, () => { });
        spot.Name("daily_bonus_upper", "DAILY BONUS");
        spot.Object.Add(new UnlockableUIDailyBonusCalendar(button, glow) { ButtonToLock = button });
    }

    /// <summary>Flashes once the lobby has appeared, and then opens the calendar.</summary>
    /// <returns>Always true, since the calendar is going to open.</returns>
    public bool HighlightUI()
    {
        if (seq is not { IsOver: false } &&
            TZWindowManager.Instance?.IsWindowInQueue<TZDailyBonusCalendarPopup>() == null)
        {
            seq = Object.Sequence()
                .Wait(1)
                .Append(Object.Grow(1.15f, 0.3f).Yoyo(2))
                .Call(() => highlightIcon.IsOn = true, at: 1).Call(() => highlightIcon.IsOn = false, at: 1.2f)
                .Call(() => highlightIcon.IsOn = true, at: 1.4f).Call(OnClickUnlocked, at: 1.6f);
        }

        return true;
    }

    public void StopShowDBC()
    {
        seq?.Stop();
        highlightIcon.IsOn = false;
        Object.Scale = new(1);
    }

    protected override void OnClickUnlocked()
    {
        StopShowDBC();
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyBonusCalendarPopup>();
    }

    protected override void UpdateButton() =>
        button.Badge = TZDailyBonusManager.Instance?.IsChestDue == true ? "!" : "";
}
