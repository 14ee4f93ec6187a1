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

/// <summary>The dictionary opens with the first word that the player has formed.</summary>
public sealed class UnlockableUIDictionary : TZUnlockableUIElement
{
    static IDictionaryEntry? Dictionary => MenuNeighbours.Current.Dictionary;

    protected override int UnlockLevel => App.GetGameEcon().DictionaryUnlockLevel;

    protected override bool FeatureLocked => Dictionary != null && (base.FeatureLocked || !Dictionary.IsFeatureUnlock);

    public void OnClickOpen()
    {
        if (FeatureLocked)
            return;

        if (Dictionary is { FormedWordsCount: > 0 } dictionary)
        {
            dictionary.Show(source: "Gameplay Screen Button");
            return;
        }

        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(
            ButtonToLock!.Object,
            Localization.Localize("dictionary_locked_tooltip", "Find a word to access Dictionary!"),
            displayDuration: 1.5f, width: 700);
    }

    /// <summary>It comes with the next level once it is unlocked.</summary>
    protected override void OnStart()
    {
        ButtonToLock?.Clicked += OnClickOpen;
        if (FeatureLocked)
            Object.IsOn = false;
    }
}

/// <summary>Live events are open to everybody.</summary>
public sealed class UnlockableUIEvents : TZUnlockableUIElement;

/// <summary>
/// Inviting friends appears at a level that the server chooses; a negative one hides it from everybody.
/// </summary>
public sealed class UnlockableUIFriendInviter : TZUnlockableUIElement
{
    protected override bool FeatureHidden =>
        App.GetGameEcon().FriendInvButtonDisplayLevel is var level && (level < 0 || App.Player.Level < level);
}
