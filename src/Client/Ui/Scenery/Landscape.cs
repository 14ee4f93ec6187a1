using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Shows the orchard behind every screen. Only clouds and motes move, and they take their time.</summary>
public sealed class Landscape : Component
{
    const float Drift = 6; // units a second
    const float BetweenPaintings = 0.2f;
    const float TurnSeconds = 1.2f;

    SceneObject? clouds;
    Landscape? otherLight;
    Routine? turning;

    /// <summary>
    /// The number of rounds of clouds. There are enough for the window, so that no cloud is seen twice at a time.
    /// </summary>
    int CloudRounds => Math.Min((int)MathF.Ceiling(Stage.Screen.View.X / Sky.Round), Sky.Rounds);

    float CloudWay => CloudRounds * Sky.Round;

    /// <summary>The season and light of the landscape.</summary>
    public Scenery Scenery { get; init; }

    public float SunX { get; init; } = 770;

    /// <summary>What stands in the landscape, such as the great tree.</summary>
    public Action<SKCanvas, Vista>? Front { get; init; }

    /// <summary>The views that will probably follow. They are painted while the player looks at this one.</summary>
    public IReadOnlyList<Landscape> Next { get; init; } = [];

    /// <summary>
    /// The scenery of a level: the theme's own, or else that of its book in the light of its chapter.
    /// </summary>
    public static Scenery SceneryOf(int level) => Theme.Skin.Scenery ??
        Scenery.OfBook(ChapterBookLogic.GetCurrentBook(level)).Later(ChapterBookLogic.GetCurrentChapter(level) - 1);

    /// <summary>Slowly changes the light of the landscape; with null, back to its own.</summary>
    public void TurnTo(Hour? hour)
    {
        if (hour == otherLight?.Scenery.Hour)
            return;

        turning?.Stop();
        ShowOwnLight(true);
        if (otherLight?.Object is { } last)
            last.Fade(0, TurnSeconds).Then(last.Destroy);
        otherLight = hour is { } next ? new() { Scenery = Scenery with { Hour = next } } : null;
        if (otherLight != null)
            turning = Run(Dissolve(otherLight));
    }

    protected override void OnCreate()
    {
        Furnish();
        Stage.Screen.Resized += Fit;
    }

    protected override void OnStart()
    {
        if (Object.Parent?.Get<Landscape>() == null)
            Facts.Tell("scenery", () => $"{Scenery.Season} {(otherLight ?? this).Scenery.Hour}");
        Run(PaintNext());
    }

    protected override void OnUpdate() =>
        clouds!.X = (float)Stage.Clock.RealNow * Drift % CloudWay - CloudWay / 2;

    protected override void OnDestroy() => Stage.Screen.Resized -= Fit;

    void Furnish()
    {
        // The next scene may have the same view: then nothing is painted again.
        Add("Sky", new Painting(
            (canvas, _, box) => Sky.Paint(canvas, Place(canvas, box)), state: ("Sky", Scenery, SunX, Front != null)));
        clouds = Add("Clouds", new Painting(
            (canvas, _, box) => Sky.Clouds(
                canvas, Place(canvas, box with { Bottom = box.Top + Object.Height }), time: 0, CloudRounds),
            state: ("Clouds", Scenery))
        {
            Drifts = true,
        });
        Add("Land", new Painting((canvas, _, box) =>
        {
            var vista = Place(canvas, box);
            Land.Paint(canvas, vista);
            Front?.Invoke(canvas, vista);
        }, state: ("Land", Scenery, SunX, Front)));
        clouds.IsCalm = Add("Motes", new Air(this)).IsCalm = true;
        Fit();
    }

    IEnumerator PaintNext()
    {
        yield return Wait.Seconds(1); // the current screen is painted first
        foreach (var next in Next)
        {
            var unseen = new SceneObject("Next view", active: false);
            unseen.Add(next).Furnish();
            foreach (var painting in unseen.FindAll<Painted>(evenInactive: true).ToList())
            {
                yield return Wait.While(() => Stage.Input.Pointer.IsDown); // a swipe must stay smooth
                painting.Bake();
                yield return Wait.Seconds(BetweenPaintings);
            }

            unseen.Destroy();
        }
    }

    IEnumerator Dissolve(Landscape into)
    {
        var view = new SceneObject("Other light", Object);
        view.Add(new Group { Alpha = 0 });
        view.Add(into);
        foreach (var painting in view.FindAll<Painted>())
            painting.Bake();
        yield return Wait.Seconds(2 * BetweenPaintings);
        yield return view.Fade(1, TurnSeconds, Ease.InOutSine);
        ShowOwnLight(false);
    }

    void ShowOwnLight(bool show)
    {
        foreach (var layer in Object.Children.Where(layer => layer.Get<Graphic>() != null))
            layer.IsOn = show;
    }

    SceneObject Add(string name, Graphic graphic)
    {
        var layer = new SceneObject(name, Object);
        layer.Add(graphic);
        return layer;
    }

    void Fit()
    {
        var view = Stage.Screen.View;
        Object.Size = view;
        foreach (var layer in Object.Children)
            layer.Size = view;
        clouds!.Size = new(view.X + CloudWay, view.Y * Vista.SkyShare); // none is lower
        clouds.Y = (view.Y - clouds.Height) / 2;
    }

    /// <summary>Moves the canvas so that what the player looks at lies between 0 and 1080.</summary>
    Vista Place(SKCanvas canvas, SKRect box)
    {
        var beside = (box.Width - Screen.CanvasWidth) / 2;
        canvas.Translate(beside, 0);
        return View(new(-beside, 0, box.Width - beside, box.Height));
    }

    Vista View(SKRect view) => new(view, Scenery, SunX) { HasTree = Front != null };

    sealed class Air(Landscape landscape) : Graphic
    {
        Motes? motes;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            var view = box with { Top = 0, Bottom = box.Height };
            canvas.Translate(-Screen.CanvasWidth / 2, box.Top);
            view.Offset(Screen.CanvasWidth / 2, 0);
            var vista = landscape.View(view);
            motes ??= new(vista.Scenery);
            motes.Paint(canvas, vista, (float)Stage.Clock.RealNow);
        }

        protected override void OnUpdate() => Redraw();
    }
}
