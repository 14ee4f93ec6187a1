using System.Collections;
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// What appears for a moment over a level, the weakest first. Where two of them meet, the weaker one is hidden until
/// the other has gone. One that is <see cref="Waiting"/> stays until the player answers it, and so it hangs in the
/// title's place: no button and no number makes way for it.
/// </summary>
public enum Moment { Waiting, Balloon, Compliment, Bubble, Message, Praise, Notice, Tip, Word }

/// <summary>
/// Marks something that appears for a moment over a level, and knows where it is. While it is seen, the buttons and
/// texts that it would cover make way for it, and so does whatever is weaker. <see cref="LevelScreen"/> sees to that,
/// so nobody has to know who else may appear.
/// </summary>
/// <param name="kind">Who makes way when two of them meet.</param>
/// <param name="faces">
/// The parts that are seen, each as large as it looks. What is to make way itself needs an object of its own around
/// them, which fades.
/// </param>
public sealed class Momentary(Moment kind, params SceneObject[] faces) : Component
{
    /// <summary>What overlaps by less than this only touches.</summary>
    const float Touching = 6;

    /// <summary>All things here have round corners, so two of those may overlap by this and still be apart.</summary>
    const float Corner = 24;

    readonly List<SKRect> areas = [];

    /// <summary>
    /// The largest scale of each face since it came. Praise swells as it comes and goes, and would make a button beside
    /// it blink.
    /// </summary>
    readonly float[] largest = new float[faces.Length];

    Courtesy? courtesy;
    bool isNew;

    sealed class All
    {
        public readonly List<Momentary> Things = [];
    }

    public Moment Kind { get; set; } = kind;

    /// <summary>What it takes of the canvas now; nothing while it isn't seen.</summary>
    public IReadOnlyList<SKRect> Areas => areas;

    /// <summary>Whether anything is seen that soon goes by itself, except a balloon.</summary>
    public static bool IsAnySeen => Things.Exists(thing => thing.Kind > Moment.Balloon && thing.areas.Count > 0);

    /// <summary>Whether this is hidden at the moment, since something stronger is in its place.</summary>
    public bool IsAside { get; private set; }

    static List<Momentary> Things => Engine.Stage.One<All>().Things;

    /// <summary>Finds out who is seen where, and who makes way for whom. Called once a frame.</summary>
    public static void Arrange()
    {
        var things = Things;
        foreach (var thing in things)
            thing.Look();
        foreach (var thing in things)
            thing.MakeWay();
    }

    /// <summary>Waits until this has been seen for so long.</summary>
    public IEnumerator Stay(float seconds)
    {
        for (var seen = 0.0; seen < seconds; seen += IsAside ? 0 : Stage.Clock.Delta)
            yield return null;
    }

    /// <summary>Whether something lies on a thing at the moment that isn't a part of it.</summary>
    /// <param name="isInWindow">Whether the thing is in a window: over that come notices only.</param>
    public static bool Covers(SceneObject other, bool isInWindow = false) => Above(other, isInWindow) != null;

    /// <summary>What lies there; null if nothing does. See <see cref="Covers"/>.</summary>
    public static Momentary? Above(SceneObject other, bool isInWindow = false)
    {
        foreach (var thing in Things)
        {
            if (isInWindow && thing.Kind != Moment.Notice)
                continue;
            if (!thing.IsAside && thing.areas.Count > 0 && thing.Meets(AreaOf(other)) &&
                thing.Object != other && !thing.Object.IsBelow(other))
                return thing;
        }

        return null;
    }

    protected override void OnEnable() => Things.Add(this);

    protected override void OnDisable()
    {
        Things.Remove(this);
        areas.Clear();
    }

    static SKRect AreaOf(SceneObject thing, float size = 1)
    {
        var box = thing.Box;
        var one = thing.AtWorld(new Vector2(box.Left, box.Top) * size);
        var other = thing.AtWorld(new Vector2(box.Right, box.Bottom) * size);
        return new SKRect(one.X, one.Y, other.X, other.Y).Standardized;
    }

    void Look()
    {
        isNew = areas.Count == 0;
        areas.Clear();
        for (var i = 0; i < faces.Length; i++)
        {
            var face = faces[i];
            var isSeen = face.IsActive && face.Scale.X > 0 && face.Get<Group>() is null or { Alpha: > 0 };
            largest[i] = isSeen ? Math.Max(largest[i], face.Scale.X) : 0;
            if (isSeen)
                areas.Add(AreaOf(face, Kind == Moment.Waiting ? 1 : largest[i] / face.Scale.X));
        }
    }

    void MakeWay()
    {
        if (faces.Contains(Object))
            return;

        IsAside = areas.Count > 0 && HasStronger();
        (courtesy ??= new(Object)).MakeWay(IsAside, atOnce: isNew || areas.Count == 0);
    }

    // What is asked in each frame, for each entry of the level's screen, allocates nothing: no lambdas here.
    bool HasStronger()
    {
        foreach (var other in Things)
        {
            if (other.Kind <= Kind)
                continue;

            foreach (var area in other.areas)
            {
                if (Meets(area))
                    return true;
            }
        }

        return false;
    }

    bool Meets(SKRect area)
    {
        foreach (var own in areas)
        {
            var shared = SKRect.Intersect(own, area).Size;
            if (Math.Min(shared.Width, shared.Height) > Touching && Math.Max(shared.Width, shared.Height) > Corner)
                return true;
        }

        return false;
    }
}
