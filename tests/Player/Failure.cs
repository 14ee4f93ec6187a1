namespace Glyphora.Player;

/// <summary>A command that couldn't be done. The message says what was there instead.</summary>
public sealed class Failure(string message) : Exception(message);
