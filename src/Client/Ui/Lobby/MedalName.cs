/*
 * Waits a moment after the pointer enters, then builds a tag as a child of the hovered object and
 * fades it in. Leaving or being disabled stops the wait and destroys the tag. While Momentary
 * reports something seen, late updates only switch the tag off, so it returns afterwards.
 */
using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Shows a medal's name, towards the middle of the screen, for as long as the mouse rests on the medal. It goes while a
/// tip is there.
/// </summary>
sealed class MedalName(string name) : Component, IHover
{
    const float Patience = 0.3f, Beside = 12, WidestTag = 460;

    Routine? waiting;
    SceneObject? tag;

    /// <summary>See <see cref="LobbyPlace.NameRise"/>.</summary>
    public float Rise { get; init; }

    public void OnEnter(Pointer pointer) => waiting = Run(Show());

    public void OnExit(Pointer pointer) => Hide();

    protected override void OnLateUpdate() => tag.Alive()?.IsOn = !Momentary.IsAnySeen;

    protected override void OnDisable() => Hide();

    IEnumerator Show()
    {
        yield return Wait.Seconds(Patience);
        // At a world X of 300 the side is -1: with no Rise the tag starts 12 beyond the left edge.
        // With a Rise it starts at the right edge instead; -72 on a height of 88 puts it at -44 -
        // 72 = -116.
        var side = Object.AtWorld(default).X > 0 ? -1 : 1;
        tag = new SceneObject("Name", Object)
        {
            Position = Rise == 0
                ? new(side * (Object.Width / 2 + Beside), 0)
                : new(-side * Object.Width / 2, MathF.Sign(Rise) * Object.Height / 2 + Rise),
        };
        tag.Add(new Raised { Order = 1 });
        tag.Add(new NameTag { Text = name, Side = side });
        tag.Fade(1, 0.1f, from: 0);
    }

    void Hide()
    {
        waiting?.Stop();
        tag.Alive()?.Destroy();
        tag = null;
    }

    sealed class NameTag : Painting, IText
    {
        public NameTag() => Margin = WidestTag;

        public required string Text { get; init; }

        public required int Side { get; init; }

        protected override object State => (Text, Side);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Badge.Name(canvas, look, box.Centre, Text, Side);
    }
}
