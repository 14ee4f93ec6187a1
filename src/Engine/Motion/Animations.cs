namespace Glyphora.Engine;

/// <summary>
/// What an object can act out, by name. One plays at a time.
/// <code>
/// Chest.Add(new Animations
/// {
///     ["idle"] = chest => chest.Sequence().Wait(3).Append(chest.Punch(by: 0.1f, seconds: 0.4f)).Loop(),
///     ["open"] = chest => chest.Sequence().Append(chest.Shake(seconds: 0.3f)).Mark("lid").Wait(0.5f),
/// });
/// yield return Chest.Play("open").On("lid", Sparkle);
/// </code>
/// </summary>
public sealed class Animations : Component
{
    readonly Dictionary<string, Func<SceneObject, Sequence>> known = [];
    Sequence? playing;

    /// <summary>Plays whenever the object is switched on.</summary>
    public string? First { get; init; }

    /// <summary>The one that was played last.</summary>
    public string? Current { get; private set; }

    public Func<SceneObject, Sequence> this[string name]
    {
        set => known[name] = value;
    }

    /// <summary>Ends the one that plays, where it stands, and begins another.</summary>
    public Sequence Play(string name)
    {
        if (!known.TryGetValue(name, out var make))
            throw new ArgumentException($"{Object} has no animation \"{name}\".");

        Stop();
        Current = name;
        return playing = make(Object);
    }

    public void Stop()
    {
        playing?.Stop();
        playing = null;
    }

    protected internal override void OnEnable()
    {
        if (First != null)
            Play(First);
    }

    protected internal override void OnDisable() => Stop();
}

public static class AnimationsExtensions
{
    /// <summary>Begins one of the object's <see cref="Animations"/>.</summary>
    public static Sequence Play(this SceneObject thing, string animation) => thing.Get<Animations>() is { } animations
        ? animations.Play(animation)
        : throw new InvalidOperationException($"{thing} has no animations.");
}
