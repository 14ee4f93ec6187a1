using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Shows a <see cref="LevelBar"/>, and beside it the chest or gift at its end.</summary>
public sealed class LevelBarView : Component
{
    public const float Height = 212;

    public const float PrizeWidth = 168;

    const float Margin = 36, BarWidth = 545, PrizeX = -106, GiftY = 82;
    const int MostSteps = 12;
    const float TitleY = -50, BarY = -117, NoteY = -176, TextHeight = 56;

    readonly ProgressBar fill;
    readonly SceneObject info;
    readonly Label title, count, note, time;
    LevelBar bar = LevelBar.None;

    /// <param name="explain">Called when the player taps the chest.</param>
    public LevelBarView(SceneObject place, Action explain)
    {
        place.Add(new Painting((canvas, look, box) =>
        {
            using var well = Shapes.Rounded(box, look.Skin.Corners.Row);
            Surfaces.Inset(canvas, look, well);
        }, state: "well"));

        fill = At("Bar", BarY, 52).Add(new ProgressBar { Steps = 5 });
        title = Write("Title", TitleY, Theme.Skin.Heading, Side.Left);
        count = Write("Count", TitleY, Theme.Skin.Heading, Side.Right);
        var small = Theme.Skin.Note with { Size = 30 }; // the note and the time share a line
        note = Write("Note", NoteY, small, Side.Left);
        time = Write("Time", NoteY, small, Side.Right);
        time.Object.Add(new FrameSkipper { Logic = ShowTime });

        Prize = new SceneObject("Prize", place) { Anchor = new(1, 0), Position = new(PrizeX, 24) };
        info = new SceneObject("Explain", place)
        {
            Anchor = new(1, 0.5f), X = PrizeX, Size = new(PrizeWidth + 20, Height - 20),
        };
        info.Add<Engine.Button>().Clicked += explain;

        SceneObject At(string name, float y, float height, float pivot = 0) => new(name, place)
        {
            Anchor = new(0, 1), Pivot = new(pivot, 0.5f), Position = new(Margin + pivot * BarWidth, y),
            Size = new(BarWidth, height),
        };

        Label Write(string name, float y, TextStyle style, Side side) =>
            At(name, y, TextHeight, pivot: side == Side.Right ? 1 : 0)
                .Add(new Label("", style with { Anchor = side }) { Wraps = false });
    }

    /// <summary>The place of the chest or gift at the end of the bar.</summary>
    public SceneObject Prize { get; }

    /// <summary>Shows a bar as it was before the level, in place of any earlier one.</summary>
    public void Show(LevelBar shown)
    {
        bar = shown;
        title.Text = bar.Title;
        Write(bar.Before);
        if (bar is { Chest: null, Target: <= MostSteps })
            fill.Steps = bar.Target;
        fill.Fill = (float)bar.Before / bar.Target;
        foreach (var earlier in Prize.Children.ToList())
            earlier.DestroyNow();
        if (bar.Chest is { Chest: var chest })
            ChestFigure.Add(Prize, chest.ChestId, PrizeWidth);
        else
            new SceneObject("Gift", Prize) { Y = GiftY, Size = new(PrizeWidth) }
                .Add(new Artwork { Name = bar.Picture });
        info.IsOn = bar.Chest != null;
        ShowTime();
    }

    /// <summary>Adds a step to a show: the bar fills by the finished level.</summary>
    /// <param name="rest">Seconds between the filling and the new count.</param>
    public Sequence Advance(Sequence show, Ease ease, float seconds = 0.5f, float rest = 0) => show
        .Call(() => TZAudioController.Play("ProgressBar1"))
        .Append(fill.FillTo((float)bar.After / bar.Target, seconds, ease))
        .Wait(rest)
        .Call(() =>
        {
            Write(bar.After);
            TZAudioController.Play("Progress Update");
            count.Object.Punch(by: 0.25f, seconds: 0.3f);
            Prize.Punch(by: 0.12f, seconds: 0.3f);
        });

    /// <summary>
    /// Adds a step to a show: the gift moves from the end of the bar to its middle, and shines there.
    /// </summary>
    public Sequence PresentGift(Sequence show)
    {
        var rays = new SceneObject("Rays", Prize) { SiblingIndex = 0, Y = GiftY, Size = new(320), Scale = default };
        rays.Add(new Painting((canvas, look, box) => Rays.Paint(canvas, box.Centre, box.Width / 2, count: 12,
            look.Skin.Price.Deep, look.Skin.Price.Deep.Opacity(0.8f), time: 0), state: "gift's rays"));
        rays.Add(new CRotate { Speed = -72 });
        rays.IsCalm = true;

        show.Append(Prize.MoveX(-Object.Width / 2, 1, Ease.InOutQuad));
        foreach (var part in new[] { fill.Object, title.Object, count.Object })
            show.Join(part.Fade(0, 0.15f));
        return show.Append(rays.Grow(1, 0.1f, Ease.OutBack)).Join(Prize.Grow(1.2f, 0.15f, Ease.OutBack));
    }

    void Write(int levels)
    {
        count.Text = $"{levels}/{bar.Target}";
        note.Text = (bar.Target - levels) switch
        {
            <= 0 => "",
            1 => Texts.Say("one_more_level", "1 more level"),
            var left => string.Format(Texts.Say("x_more_levels", "{0} more levels"), left),
        };
    }

    /// <summary>Shows how much time is left until the chests start again from the first one.</summary>
    void ShowTime() => time.Text = bar.Chest == null
        ? ""
        : string.Format(Texts.Say("resets_in_x", "resets in {0}"),
            Countdown.Say(TZDailyChestRewardManager.Instance.TimeRemaining));
}
