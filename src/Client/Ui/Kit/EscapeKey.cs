namespace Glyphora.Client;

/// <summary>While its object is on, Escape does this, unless something newer has taken the key.</summary>
public sealed class EscapeKey(Action action) : Component
{
    protected override void OnEnable() => Stage.Input.Back.Add(Press);

    protected override void OnDisable() => Stage.Input.Back.Remove(Press);

    void Press()
    {
        Stage.Input.Back.Add(Press); // the key forgets what it has done
        action();
    }
}
