namespace Glyphora.Engine;

/// <summary>Something that can be destroyed while others still hold it.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Mortal
{
    /// <summary>
    /// The thing itself, or null once it is destroyed. Whoever keeps a scene object or a component across frames
    /// reads it through this: <c>popup.Alive()?.Close()</c>, <c>if (popup.Alive() == null)</c>.
    /// </summary>
    public static T? Alive<T>(this T? thing) where T : class, IMortal => thing is { IsDestroyed: false } ? thing : null;
}
