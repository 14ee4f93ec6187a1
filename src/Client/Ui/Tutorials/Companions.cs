using System.Numerics;

namespace Glyphora.Client;

/// <summary>Keeps cards, bubbles and frames beside what they are about.</summary>
public static class Companions
{
    /// <summary>
    /// Places a thing by where another one is, now and in each frame, since that moves when the window gets another
    /// shape: <c>card.KeepBeside(button, at => card.Y = at.Y + 300);</c> What the call places, no tween can move: what
    /// also moves by itself is a child, as the picture of a <see cref="PointingHand"/>. A second call replaces the
    /// first.
    /// </summary>
    /// <param name="place">Gets the position at which the thing would lie on the other one.</param>
    public static void KeepBeside(this SceneObject thing, SceneObject other, Action<Vector2> place)
    {
        thing.Get<Companion>()?.Remove();
        thing.Add(new Companion(other, place));
    }

    sealed class Companion(SceneObject other, Action<Vector2> place) : Component
    {
        protected override void OnEnable() => Place();

        protected override void OnLateUpdate() => Place();

        void Place()
        {
            if (!other.IsDestroyed)
                place(Object.PositionOn(other));
        }
    }
}
