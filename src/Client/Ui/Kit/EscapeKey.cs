namespace Glyphora.Client;

/// <summary>While its object is on, Escape does this, unless something newer has taken the key.</summary>
public sealed class EscapeKey(Action action) : Component
{
    protected override void OnEnable() => Add();

    protected override void OnDisable() => Stage.Input.Back.Remove(Press);

    void Press()
    {
        Add(); // the key forgets what it has done
        action();
    }

    /// <summary>What opens below an <see cref="AboveAll"/> is newer, but can't be seen.</summary>
    void Add() => Stage.Input.Back.Add(Press, order: Object.FindAbove<AboveAll>() == null ? 0 : 1);
}
