using System.Numerics;

namespace Glyphora.Minigames.WordDrop;

/// <summary>A scoop on its way down.</summary>
/// <param name="mySpeed">Seconds for the whole fall.</param>
public sealed class WordScoopBehavior(
    SceneObject dropHolder, float x, float mySpeed, string word, bool isCorrect, int flavour)
{
    const float Top = 5, Bottom = -5.05f, KillHeight = -5;

    float delta;

    public SceneObject Object { get; } = IceCream.AddScoop(dropHolder, word, flavour, new(x, Top));

    public string Word => word;

    /// <summary>Its word belongs.</summary>
    public bool IsCorrect => isCorrect;

    public int Flavour => flavour;

    /// <summary>In the world's units.</summary>
    public Vector2 At => new(x, float.Lerp(Top, Bottom, Math.Min(delta / mySpeed, 1)));

    public bool IsDown => At.Y <= KillHeight;

    public void Fall(float seconds)
    {
        delta += seconds;
        Object.Position = At * IceCream.Unit;
    }
}
