/*
 * Builds one day's row of the ladder and plays the row's small animations. The constructor settles
 * the whole appearance from the day and its two flags, and nothing updates it later: when a day's
 * state changes, the popup throws the rows away and adds new ones. The methods that show something
 * only fade or move objects that were made in advance. The popup also borrows the chest object as
 * the starting point for the large chest's flight.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.DailyBonus.CalendarArt;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>One rung of the ladder: the day's number, and its chest or what was in it.</summary>
public sealed class TZDailyBonusCalendarDayButton : Component
{
    /// <summary>
    /// The popup spaces its rows and works out its scale by this height too.
    /// </summary>
    public const float Height = 220;

    /// <summary>
    /// Measured from the row's middle: 42 - 110 = -68. That is 42 above the row's bottom and 3
    /// below the rung's upper edge, so the chest does not seem to float.
    /// </summary>
    const float RungTop = 42 - Height / 2, TagX = 440;

    /// <summary>
    /// Indexed by CalendarArt.SizeOf, which gives 0 to 3: days 1 and 2 are 150 wide, 3 and 4 are
    /// 170, 5 and 6 are 190, and later days 210. A further size needs an entry here.
    /// </summary>
    static readonly float[] ChestWidths = [150, 170, 190, 210];

    readonly SceneObject light, rewardCollectedTick, todayTag, comeBackTag;

    TZDailyBonusCalendarDayButton(SceneObject row, int day, bool isCollected, bool isToday)
    {
        LoginDay = day;
        var isReached = isCollected || isToday;
        // Made before the other children so that it lies behind them. It shines only while today's
        // chest is still unopened.
        light = new("Light", row, active: isToday && !isCollected) { Y = 10, Size = new(520), IsCalm = true };
        light.Add(new Painting(Light, state: "today's light") { Sharpness = 0.5f });
        light.Add(new CRotate { Speed = 14 });
        new SceneObject("Rung", row).Fill()
            .Add(new Painting((canvas, look, box) => Rung(canvas, look, box, isReached), 20, ("rung", isReached)));

        var label = Texts.Say("day_upper", "DAY");
        // Today takes precedence over being reached, so its plate stays in the alert tone even
        // after the chest was collected. Earlier collected days get the info tone and the rest the
        // quiet one.
        var tone = isToday ? Tone.Alert : isReached ? Tone.Info : Tone.Quiet;
        new SceneObject("Day", row) { Position = new(-RailX, 26), Size = new(132, 136) }.Add(new Painting(
            (canvas, look, box) =>
                Plate(canvas, look, box, label, day, look.Skin.Enamel(tone)), 30, (label, day, tone)));

        var width = ChestWidths[SizeOf(day)];
        // The chest is made for collected days too, only switched off, so ChestIconClosed can be
        // used on any row. The pivot at its foot keeps it standing on the rung whatever its size.
        ChestIconClosed = new("Chest", row, !isCollected) { Pivot = new(0.5f, 0), Y = RungTop, Size = new(width) };
        ChestIconClosed.Add(new Painting(
            (canvas, look, box) => ChestOf(day).Paint(canvas, look, box.At(0.5f, 1), box.Width), 24, ChestOf(day)));
        if (isCollected)
            DisplayRevealedRewards(row);

        rewardCollectedTick = new("Tick", row, active: isCollected) { Position = new(RailX, 26), Size = new(84) };
        rewardCollectedTick.Add(new Painting(Tick, margin: 16, state: "tick"));
        todayTag = AddTag(row, Texts.Say("dbc_today_upper", "TODAY"), Tone.Alert, height: 84);
        comeBackTag = AddTag(row, Texts.Say("dbc_come_back_upper", "COME BACK\nTOMORROW!"), Tone.Quiet, height: 124);
    }

    public int LoginDay { get; }

    /// <summary>The day's chest, which stands on the rung.</summary>
    public SceneObject ChestIconClosed { get; }

    /// <summary>
    /// Sizes the row but does not place it; the caller sets its anchor and position.
    /// </summary>
    public static TZDailyBonusCalendarDayButton Add(SceneObject ladder, int day, bool isCollected, bool isToday)
    {
        var row = new SceneObject($"Day {day}", ladder) { Size = new(Screen.CanvasWidth, Height) };
        return row.Add(new TZDailyBonusCalendarDayButton(row, day, isCollected, isToday));
    }

    /// <summary>
    /// Called when the popup's large chest takes over, so that the day's chest is not seen twice.
    /// </summary>
    public void LetChestGo() => ChestIconClosed.IsOn = light.IsOn = false;

    public Tween ShowTodayLabel() => todayTag.Fade(1, 0.35f);

    /// <summary>
    /// The tag slides in from 540 to its place at 440, and is fully visible before it arrives.
    /// </summary>
    public Tween ShowTomorrowLabel() => Object.Sequence().Wait(0.5f)
        .Append(comeBackTag.MoveX(TagX, 0.45f, from: TagX + 100)).Join(comeBackTag.Fade(1, 0.2f));

    /// <summary>
    /// Needs a row that was built as collected, because only there is the tick switched on. The
    /// popup therefore rebuilds the ladder before it calls this.
    /// </summary>
    public Tween ShowTodayRewardGranted() => Object.Sequence().Wait(0.1f)
        .Append(rewardCollectedTick.Punch(by: 1, 0.45f, vibrato: 10)).Join(rewardCollectedTick.Fade(1, 0.1f, from: 0));

    /// <summary>
    /// Sibling index 2 puts the tag just above the light and the rung, and below the plate and the
    /// chest.
    /// </summary>
    static SceneObject AddTag(SceneObject row, string text, Tone tone, float height)
    {
        var tag = new SceneObject("Tag", row) { Position = new(TagX, 26), Size = new(226, height), SiblingIndex = 2 };
        // Hides plate and text together until one of the label methods fades the tag in.
        tag.Add(new Group { Alpha = 0 });
        tag.Add(new Painting((canvas, look, box) => PaintTag(canvas, look, box, look.Skin.Enamel(tone)), 40, tone));
        new SceneObject("Text", tag).Fill(14, 6, 12, 6)
            .Add(new Label(text, Theme.Skin.Enamel(tone).Label(tone == Tone.Alert ? 44 : 34)) { Wraps = false });
        return tag;
    }

    /// <summary>Paints a plate with a point on its left side, towards the ladder.</summary>
    static void PaintTag(SKCanvas canvas, Look look, SKRect box, EnamelTone tone)
    {
        using var plate = Shapes.Rounded(box, 22);
        // The point reaches 2 into the plate, so that the union has a single outline with no seam,
        // and 24 out of it.
        using var point = Shapes.Polygon(box.At(0, 0.5f).Moved(2, -20), box.At(0, 0.5f).Moved(-24, 0),
            box.At(0, 0.5f).Moved(2, 20));
        using var tag = Shapes.Union([plate, point]);
        canvas.DropShadow(tag, look.Skin.Shadow.Opacity(0.45f), drop: 6, blur: 12);
        canvas.Stroke(tag, tone.Lip, 6);
        Surfaces.Enamel(canvas, tone, tag);
    }

    /// <summary>
    /// Fills the place of the opened chest. LoginDay must be set already, and the manager must
    /// exist.
    /// </summary>
    void DisplayRevealedRewards(SceneObject row)
    {
        var rewards = TZDailyBonusManager.Instance!.GetColectedRewards(LoginDay);
        var strip = new SceneObject("Rewards", row) { Position = new(14, RungTop + 78), Size = new(370, 150) };
        strip.Add(new Painting((canvas, look, box) =>
            Painters.Card.Paint(canvas, look, box, 6, 28), 50, "day's strip"));
        // Cells are 130 apart until they would outgrow 340: three rewards get about 113 each and
        // stand at -113, 0 and 113. An empty list counts as one and leaves the strip bare.
        var pitch = Math.Min(130, 340f / Math.Max(rewards.Count, 1));
        foreach (var (index, reward) in rewards.Index())
        {
            TZDailyBonusCalendarReward.AddSmall(
                new($"{reward.RewardType}", strip)
                {
                    X = (index - (rewards.Count - 1) / 2f) * pitch,
                    Size = new(pitch, 130)
                },
                reward);
        }
    }
}
