using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The card of a morning's or an evening's challenge. It shows the stars once there is a result, and as long as one is
/// missing a button with PLAY or with the price of another try.
/// </summary>
public sealed class TZDailyChallengePhaseBtn : FrameSkipper
{
    const float Left = 178;

    readonly ChallengeStar[] starsGroup = new ChallengeStar[TZDailyChallengeManager.REQUIRED_STARS];
    SceneObject starRow = null!;
    PushButton button = null!;
    DateTime day;

    public required bool IsMorning { get; init; }

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    public static TZDailyChallengePhaseBtn Add(SceneObject row, bool isMorning)
    {
        var left = isMorning ? 0 : 0.51f;
        var card = new SceneObject(isMorning ? "Morning card" : "Evening card", row)
        {
            AnchorMin = new(left, 0), AnchorMax = new(left + 0.49f, 1), SizeDelta = default,
        };
        card.Add(new Painting((canvas, look, box) => Paint(canvas, look, box, isMorning), 40, ("phase", isMorning)));

        var phase = new TZDailyChallengePhaseBtn { IsMorning = isMorning };
        var side = new SceneObject("Side", card).Fill(Left, 14, 24, 18);
        phase.starRow = new("Stars", side);
        for (var i = 0; i < phase.starsGroup.Length; i++)
        {
            var star = new SceneObject("Star", phase.starRow) { Anchor = new(0.23f + i * 0.27f, 0.5f), Size = new(52) };
            phase.starsGroup[i] = star.Add(new ChallengeStar());
        }

        phase.button = new SceneObject(isMorning ? "Morning" : "Evening", side).Add(new PushButton { TextSize = 44 });
        return card.Add(phase);
    }

    public void Show(DateTime chosen)
    {
        day = chosen;
        UpdateLogic();
    }

    protected override void UpdateLogic()
    {
        var isKnown = TZDailyChallengeManager.IsSameMonth(day, Manager.Status.Today);
        var result = isKnown ? Manager.MonthHistory[day.Day].Of(IsMorning) : null;
        foreach (var (index, star) in starsGroup.Index())
            star.IsLit = index < result;

        var isNow = IsMorning == MorningChallengeAvailableNow;
        var isToCome = day == DateTimeCheat.Today && !IsMorning && !isNow;
        var isPerfect = result >= TZDailyChallengeManager.REQUIRED_STARS;
        // The calendar stays on an old month while one of its challenges is played.
        var isOver = !TZDailyChallengeManager.IsSameMonth(day, DateTimeCheat.Today);
        starRow.IsOn = result != null || day != DateTimeCheat.Today || IsMorning && !isNow;
        button.Object.IsOn = !isOver && !isToCome && !isPerfect;
        Place(starRow, button.Object.IsOn ? 0.52f : 0.26f);
        Place(button.Object, starRow.IsOn ? 0.03f : 0.26f);

        var (shown, price) = (day, PriceOf(day));
        button.AskForNetwork(online => Play(shown, price, online));
        (button.Text, button.Picture, button.Tone) = price is { } coins
            ? ($"{coins}", "coin", Tone.Price)
            : (Texts.Say("play_upper", "PLAY"), null, Tone.Primary);
    }

    static void Place(SceneObject line, float bottom)
    {
        line.AnchorMin = new(0, bottom);
        line.AnchorMax = new(1, bottom + 0.48f);
        line.SizeDelta = default;
    }

    /// <summary>The price of another try; null while playing is free.</summary>
    decimal? PriceOf(DateTime day) =>
        Manager.IsFree(day, IsMorning) ? null : Manager.GetRetryCost(day, IsMorning);

    /// <summary>Paints the sky of the morning or the evening.</summary>
    static void Paint(SKCanvas canvas, Look look, SKRect box, bool isMorning)
    {
        const float frame = 10, corner = 38;
        Painters.Card.Paint(canvas, look, box, frame, corner);
        var view = box.Shrunk(frame);
        var light = Hours.Of(isMorning ? Hour.Noon : Hour.Moonlit);
        var heart = new SKPoint(view.Left + Left / 2 - 2, view.MidY);
        using var pane = Shapes.Rounded(view, corner - frame);
        canvas.Fill(pane, Gradient.Down(view, light.Sky));
        canvas.Within(pane, () =>
        {
            if (isMorning)
                Rays.Paint(canvas, heart, 330, count: 12, Palette.Glow.Opacity(0.7f), Palette.White.Opacity(0.25f), 0);
            for (var i = 0; i < (isMorning ? 0 : 14); i++)
                Sparkle.Paint(canvas, view.At(i * 0.381f % 1, (0.1f + i * 0.637f) % 1), 4 + i % 3 * 2, 0.8f);
            SunMoonMarker.PaintGlow(canvas, look, Geometry.BoxAround(heart, 230, 230));
        });
        canvas.EdgeInside(pane, look.Skin.Shadow.Opacity(0.5f), y: 5, blur: 10);
        look.Pictures.Show(canvas, PictureOf(isMorning), heart, isMorning ? 146 : 124);
    }

    /// <summary>Plays the day that was tapped, though the player may be looking at another one by now.</summary>
    /// <param name="price">The price that the button said.</param>
    void Play(DateTime day, decimal? price, bool online)
    {
        var popup = Object.FindAbove<TZDailyChallengeV2Popup>()!;
        if (!online)
        {
            popup.ComeBackAfter(ShowConnectionRequired());
            return;
        }

        // A new day or afternoon may have begun since the card was drawn. Nobody pays a price that they haven't seen.
        if (Manager.CheckAndHandleRollover() || !TZDailyChallengeManager.IsSameMonth(day, DateTimeCheat.Today))
        {
            popup.RefreshDailyChallengeCalendar();
            return;
        }

        if (PriceOf(day) != price)
        {
            UpdateLogic();
            return;
        }

        if (price is not { } coins)
            Manager.Play(day, IsMorning);
        else if (!Manager.Retry(day, IsMorning, coins))
        {
            var pack = TZStarterPackController.OfferOrOpenStore(TrackerPurchasePoints.Menu_DailyChallengeRetry_OOC);
            if (pack != null)
                popup.ComeBackAfter(pack);
            return;
        }

        popup.LeaveForChallenge();
    }
}
