namespace Glyphora.Engine;

public sealed partial class Stage
{
    /// <summary>The pictures, fonts, sounds and texts that the game is made of.</summary>
    public static Resources Resources => One<Resources>();
}
