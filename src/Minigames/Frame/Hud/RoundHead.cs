using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>The head of a game against the clock: the theme on a ribbon, and below it the time and the lives.</summary>
public sealed class RoundHead
{
    public const float Height = 252;

    /// <summary>In how many steps the bar fills, so that it isn't painted anew in every frame.</summary>
    const float FillSteps = 300;

    const float LittleTime = 0.25f;

    readonly ThemeRibbon theme;
    readonly RankGroove time;

    public RoundHead(SceneObject field)
    {
        Plaque = new SceneObject("Time", field) { Anchor = new(0.5f, 1), Y = -200, Size = new(860, 96) };
        Plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        new SceneObject("Clock", Plaque) { X = -372, Size = new(52) }.Add(new Painting(
            (canvas, look, box) => LineIcon.Clock.Paint(canvas, box.Centre, box.Width, look.Skin.Chalk), 4, "clock"));
        time = new SceneObject("Bar", Plaque) { X = -92, Size = new(480, 36) }.Add(new RankGroove());
        Lives = new(new SceneObject("Lives", Plaque) { X = 282, Scale = new(0.9f) });
        theme = new(field, y: -62, Tone.Alert);
    }

    public SceneObject Title => theme.Object;

    public SceneObject Plaque { get; }

    public MinigameLivesDisplay Lives { get; }

    public void ShowTheme(string title)
    {
        theme.Show(title);
        theme.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }

    /// <param name="left">The part of the time that is left, from 0 to 1.</param>
    /// <param name="fillsUp">Whether the bar shows the time that has passed, not what is left.</param>
    public void ShowTime(float left, bool fillsUp = false, SKColor? color = null)
    {
        time.Fill = MathF.Round((fillsUp ? 1 - left : left) * FillSteps) / FillSteps;
        time.Color = color ?? (left < LittleTime ? Theme.Skin.Alert.Deep : Theme.Skin.Primary.Deep);
    }
}
