namespace Glyphora.Client.Spare;

/// <summary>The button for live events, which is never locked.</summary>
public sealed class UnlockableUIEvents : TZUnlockableUIElement;
