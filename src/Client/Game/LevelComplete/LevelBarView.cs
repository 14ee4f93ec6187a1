using System.Numerics;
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
    const float TitleY = -50, BarY = -117, CountY = -176, TextHeight = 56;

    readonly ProgressBar fill;
    readonly SceneObject info;
    readonly Label title, count, time;
    LevelBar bar = LevelBar.None;
    ChestFigure? chest;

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
        time = Write("Time", TitleY, Theme.Skin.Note, Side.Right);
        count = Write("Count", CountY, Theme.Skin.Heading, Side.Left);
        time.Object.Add(new FrameSkipper { Logic = ShowTime });

        Prize = new SceneObject("Prize", place) { Anchor = new(1, 0) };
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

    /// <summary>What makes room for a gift that moves to the middle.</summary>
    IEnumerable<SceneObject> BesideGift => [fill.Object, title.Object, count.Object];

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
        (Prize.Position, Prize.Scale) = (new(PrizeX, 24), Vector2.One);
        foreach (var part in BesideGift)
            part.GetOrAdd<Group>().Alpha = 1;
        chest = bar.Chest == null ? null : ChestFigure.Add(Prize, bar.Chest.Chest.ChestId, PrizeWidth);
        if (bar.IsFull)
            chest?.Fill(bar.Content.Select(thing => thing.Reward));
        if (chest == null)
            new SceneObject("Gift", Prize) { Y = GiftY, Size = new(PrizeWidth) }
                .Add(new Artwork { Name = bar.Picture });
        info.IsOn = bar.Chest != null;
        ShowTime();
    }

    /// <summary>The step of the show in which the bar appears and the finished level is counted.</summary>
    /// <param name="countAt">When the new count is written, in seconds from the start. Then the step is over.</param>
    public Sequence Advance(float countAt) => Object.Sequence().Append(Object.Fade(1, 0.15f)).Call(Count, countAt);

    /// <summary>Fills the bar by the finished level.</summary>
    /// <param name="at">When it begins, in seconds from now.</param>
    public Sequence Fill(float at, float seconds) => Object.Sequence()
        .Insert(at, fill.FillTo((float)bar.After / bar.Target, seconds, Ease.Linear))
        .Call(() => TZAudioController.Play("ProgressBar1"), at + 0.1f);

    /// <summary>Lets a light shine behind the chest, wherever that is now.</summary>
    public Tween LightChest() => TZDailyChestRewardPopup.AddLight(chest!).Grow(1, 0.1f, Ease.OutBack, from: 0);

    public Tween OpenChest(float seconds) => Object.Animate(0, 1, seconds, lid => chest!.Open = lid, Ease.Linear);

    /// <summary>
    /// Adds a step to a show: the gift moves from the end of the bar to its middle, and shines there.
    /// </summary>
    public Sequence PresentGift(Sequence show, float growSeconds)
    {
        var rays = new SceneObject("Rays", Prize) { SiblingIndex = 0, Y = GiftY, Size = new(320), Scale = default };
        rays.Add(new Painting((canvas, look, box) => Rays.Paint(canvas, box.Centre, box.Width / 2, count: 12,
            look.Skin.Price.Deep, look.Skin.Price.Deep.Opacity(0.8f), time: 0), state: "gift's rays"));
        rays.Add(new CRotate { Speed = -72 });
        rays.IsCalm = true;

        show.Append(Prize.MoveX(-Object.Width / 2, 1, Ease.InOutQuad));
        foreach (var part in BesideGift)
            show.Join(part.Fade(0, 0.15f));
        return show.Append(rays.Grow(1, 0.1f, Ease.OutBack)).Join(Prize.Grow(1.2f, growSeconds, Ease.InOutBack));
    }

    void Count()
    {
        Write(bar.After);
        TZAudioController.Play("Progress Update");
        count.Object.Punch(by: 0.25f, seconds: 0.3f);
        Prize.Punch(by: 0.12f, seconds: 0.3f);
    }

    void Write(int levels) => count.Text = $"{levels}/{bar.Target} {Texts.Say("levels_upper", "LEVELS")}";

    /// <summary>Shows how much time is left until the chests start again from the first one.</summary>
    void ShowTime() =>
        time.Text = bar.Chest == null ? "" : TZDailyChestRewardManager.Instance.TimeRemaining.ToString(formatted: true);
}
