namespace Glyphora.Client;

/// <summary>A button that opens at a fixed level.</summary>
public sealed class TZUnlockableUIElementByLevel : TZUnlockableUIElement
{
    /// <summary>The level from which the button is visible.</summary>
    public int UnhideLevel { get; init; }

    public int LevelToUnlock { get; init; }

    protected override bool FeatureHidden => App.GetBehavior().MetaGameBehavior.PlayerLevel < UnhideLevel;

    protected override int UnlockLevel => LevelToUnlock;
}
