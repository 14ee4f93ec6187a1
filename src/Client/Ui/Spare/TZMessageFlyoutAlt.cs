namespace Glyphora.Client.Spare;

/// <summary>A second class of the same kind, so that two messages can wait at a time.</summary>
public sealed class TZMessageFlyoutAlt : TZMessageFlyout;
