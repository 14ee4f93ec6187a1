namespace Glyphora.Engine;

/// <summary>A component that shows words, which whoever plays from a script can read.</summary>
public interface IText
{
    /// <summary>The text as the player reads it, without signs for colour and size.</summary>
    string Text { get; }
}
