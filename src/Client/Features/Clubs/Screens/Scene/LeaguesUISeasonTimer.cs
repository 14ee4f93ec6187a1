/*
 * Paints a pill with a clock and keeps the time left in the season written beside it. OnCreate
 * makes the label, then OnEnable fills it at once through UpdateLogic, and later calls of
 * UpdateLogic refresh it, with the text that Say makes.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Counts down to the season's end, in a pill of glass.</summary>
public sealed class LeaguesUISeasonTimer : FrameSkipper
{
    const string timeFormat_dhms = "{0:00}:{1:00}:{2:00}:{3:00}", timeFormat_dhm = "{0:00}:{1:00}:{2:00}";

    Label timerText = null!;

    public bool ShowSeconds { get; init; } = true;

    /// <summary>
    /// A span of 1 day, 2 hours, 3 minutes and 4 seconds gives 01:02:03:04, or 01:02:03 without
    /// seconds. At zero or below, the text about rewards takes the place of the digits.
    /// </summary>
    public static string Say(TimeSpan left, bool showSeconds) => left > TimeSpan.Zero
        ? string.Format(
            showSeconds ? timeFormat_dhms : timeFormat_dhm, left.Days, left.Hours, left.Minutes, left.Seconds)
        : Texts.Say("league_calculating_rewards", "CALCULATING REWARDS");

    protected override void OnCreate()
    {
        FramesToSkip = 6;
        Object.Add(new Painting((canvas, look, box) =>
        {
            using var pill = Shapes.Pill(box);
            Surfaces.Glass(canvas, look, pill);
            LineIcon.Clock.Paint(canvas, new(box.Left + 32, box.MidY), 40, look.Skin.Price.Light);
        }, margin: 4, state: "season"));
        timerText = new SceneObject("Time", Object).Fill(left: 58, right: 16)
            .Add(new Label("", Theme.Skin.OnDark(34) with { Weight = Weight.Body }) { SmallestFit = 0.5f });
    }

    protected override void OnEnable() => UpdateLogic();

    protected override void UpdateLogic() => timerText.Text = Say(LeaguesManager.GetSeasonTimeRemaining(), ShowSeconds);
}
