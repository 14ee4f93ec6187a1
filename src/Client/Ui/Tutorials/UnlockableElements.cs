namespace Glyphora.Client;

/// <summary>Opens at a level that is said where it stands.</summary>
public sealed class TZUnlockableUIElementByLevel : TZUnlockableUIElement
{
    /// <summary>The level from which it can be seen at all.</summary>
    public int UnhideLevel { get; init; }

    public int LevelToUnlock { get; init; }

    protected override bool FeatureHidden => App.GetBehavior().MetaGameBehavior.PlayerLevel < UnhideLevel;

    protected override int UnlockLevel => LevelToUnlock;
}

/// <summary>Live events are open to everybody.</summary>
public sealed class UnlockableUIEvents : TZUnlockableUIElement;
