using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The picture of a <see cref="LinePickup"/>. It floats in an empty cell, and moves to the corner of a cell whose
/// letter is revealed.
/// </summary>
public sealed class GenericMovingObject : Component
{
    /// <summary>How much of it is left while the player picks a cell, so that they see what lies there.</summary>
    const float WhilePicking = 0.45f;

    const float FlyToPreDelay = 0.2f, FlyToDuration = 1, FlyToAfterDelay = 0.2f;
    const float HopSeconds = 0.38f, FallSeconds = 0.8f;

    /// <summary>The size at which the picture is painted. It is then scaled to its cell.</summary>
    const float Size = 120;

    // These are fractions of a cell. On the upper left corner, the picture overlaps only cells that are drawn earlier.
    const float InWell = 0.88f, OnCorner = 0.5f, Corner = 0.42f;

    readonly SceneObject itemGroup, item, glow;
    Cell? cell;
    float aside;

    GenericMovingObject(SceneObject place, Graphic picture)
    {
        itemGroup = new SceneObject("Hop", place);
        glow = new SceneObject("Glow", itemGroup) { Size = new(Size * 1.3f) };
        glow.Add(new Painting(PaintGlow, state: "pickup's glow"));
        item = new SceneObject("Item", itemGroup) { Size = new(Size), IsCalm = true };
        item.Add(picture);
    }

    /// <summary>The word on which the pickup lies. On a crossword, its cell may be the child of another word.</summary>
    public required LineWord Line { get; init; }

    static SceneObject? Sky => MonoUtils.Instance?.TextFlyTransform;

    public static GenericMovingObject On(LineWord line, Cell cell, Graphic picture)
    {
        var place = new SceneObject("Pickup", cell.Object, active: false) { Size = new(Size) };
        var figure = place.Add(new GenericMovingObject(place, picture) { Line = line });
        figure.Enter(cell);
        place.IsOn = true;
        return figure;
    }

    public void ShiftToCell(Cell next)
    {
        var from = itemGroup.ToWorld.Translation;
        Leave();
        Enter(next);
        itemGroup.StopTweens(finish: true);
        itemGroup.LocalPosition = Object.FromWorld(from);
        itemGroup.Sequence()
            .Append(itemGroup.Jump(default, height: Size * 0.6f, HopSeconds))
            .Call(() => TZAudioController.Play("PickupHop"))
            .Append(itemGroup.Punch(new Vector2(0.22f, -0.22f), 0.25f));
    }

    /// <param name="eventButton">Where the pickup flies; without a button, it vanishes in sparks where it is.</param>
    public void Collect(SceneObject? eventButton, Action arrived)
    {
        TakeOff();
        Run(FlyAndHide(eventButton, arrived));
    }

    /// <summary>Lets the pickup fall off the board.</summary>
    public void TumbleOff()
    {
        TakeOff();
        TZAudioController.Play("PickupLost");
        glow.Fade(0, 0.2f);
        item.Spin(-400, FallSeconds, Ease.Linear);
        Object.Slide(150, FallSeconds, Ease.Linear);
        Object.Sequence()
            .Append(Object.Rise(60, 0.2f))
            .Append(Object.Rise(-420, FallSeconds - 0.2f, Ease.InQuad))
            .Insert(FallSeconds - 0.25f, Object.Fade(0, 0.25f))
            .Then(Object.Destroy);
    }

    protected override void OnCreate()
    {
        itemGroup.Grow(1, 0.45f, Ease.OutBack, from: 0).After(0.3f);
        item.MoveY(5, 0.8f, Ease.InOutSine, from: -4).Yoyo();
        item.Turn(5, 1.3f, Ease.InOutSine, from: -5).Yoyo();
    }

    protected override void OnLateUpdate()
    {
        if (cell == null)
            return;

        aside = Math.Clamp(aside + (cell.IsShown ? 5 : -5) * (float)Stage.Clock.Delta, 0, 1);
        Settle(cell);
        itemGroup.GetOrAdd<Group>().Alpha = HintPickerController.IsPickingHint ? WhilePicking : 1;
    }

    void Enter(Cell next)
    {
        cell = next;
        aside = next.IsShown ? 1 : 0;
        next.HideStarred();
        Object.MoveTo(next.Object);
        Settle(next);
    }

    void Settle(Cell on)
    {
        var side = on.Object.Width;
        Object.Position = new Vector2(-1, 1) * side * Corner * aside;
        Object.Scale = new(float.Lerp(InWell, OnCorner, aside) * side / Size);
        on.KeepAboveLetter(Object);
    }

    void Leave()
    {
        if (cell is { IsStarred: true })
            cell.ShowStarred();
        cell = null;
    }

    void TakeOff()
    {
        Leave();
        itemGroup.StopTweens(finish: true);
        itemGroup.GetOrAdd<Group>().Alpha = 1;
        item.IsCalm = false;
        if (Sky != null)
            Object.MoveTo(Sky);
    }

    IEnumerator FlyAndHide(SceneObject? eventButton, Action arrived)
    {
        TZAudioController.Play("PickupTaken");
        Sparkle();
        yield return Object.Grow(1.3f, FlyToPreDelay, Ease.OutBack);

        if (eventButton != null)
        {
            item.Spin(360, FlyToDuration, Ease.InOutSine);
            Object.Grow(0.55f, FlyToDuration, Ease.InQuad);
            yield return Object.Fly(eventButton, FlyToDuration, Ease.InOutSine, Ease.InBack);

            TZAudioController.Play("Plop");
            eventButton.Alive()?.Punch(0.2f, 0.25f);
            Sparkle();
        }

        itemGroup.IsOn = false;
        yield return Wait.Seconds(FlyToAfterDelay);

        Object.Destroy();
        arrived();
    }

    void Sparkle() => WordRegion.Instance?.HintEffect?.Burst(Object.ToWorld.Translation, radius: 40, number: 14);

    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        var light = look.Skin.Price.Light;
        var radius = box.Width / 2;
        using var disc = Shapes.Circle(box.Centre, radius);
        canvas.Fill(disc, Gradient.Around(box.Centre, radius,
            (0, light.Opacity(0.85f)), (0.5f, light.Opacity(0.4f)), (1, light.Opacity(0))));
    }
}
