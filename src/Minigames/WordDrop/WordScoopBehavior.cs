using System.Numerics;

namespace Glyphora.Minigames.WordDrop;

/// <summary>A falling scoop.</summary>
/// <param name="across">Where the scoop falls, from -0.5 at the left post to 0.5 at the right one.</param>
/// <param name="mySpeed">How many seconds the whole fall takes.</param>
public sealed class WordScoopBehavior(
    SceneObject dropHolder, float across, float mySpeed, string word, bool isCorrect, int flavour)
{
    const float Top = 5, Bottom = -5.05f, KillHeight = -5;

    readonly SceneObject holder = dropHolder;
    float delta;

    public SceneObject Object { get; } = IceCream.AddScoop(dropHolder, word, flavour, new(0, 2 * Top));

    public string Word => word;

    /// <summary>Whether the word belongs to the others, and has to be caught.</summary>
    public bool IsCorrect => isCorrect;

    public int Flavour => flavour;

    /// <summary>Where the scoop is, in units of the world.</summary>
    public Vector2 At => new(across * Strip, float.Lerp(Top, Bottom, Math.Min(delta / mySpeed, 1)));

    public bool IsDown => At.Y <= KillHeight;

    float Strip => (holder.Width - IceCream.ScoopSize.X - 2 * IceCream.PostWidth) / IceCream.Unit;

    public void Fall(float seconds)
    {
        delta += seconds;
        Object.Position = At * IceCream.Unit;
    }
}
