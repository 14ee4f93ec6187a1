namespace Glyphora.Client.Features.Meanings;

/// <summary>The dictionary's button. The dictionary opens only when the player has formed a word.</summary>
public sealed class UnlockableUIDictionary : TZUnlockableUIElement
{
    protected override int UnlockLevel => App.GetGameEcon().DictionaryUnlockLevel;

    protected override bool FeatureLocked => base.FeatureLocked || !TZDictionaryManager.IsFeatureUnlock;

    public void OnClickOpen()
    {
        if (FeatureLocked)
            return;

        if (TZDictionaryManager.Instance is { FormedWordsCount: > 0 })
        {
            App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZDictionaryPopup>()
                ?.Setup("", "Gameplay Screen Button");
            return;
        }

        UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>()?.ShowToolTip(
            ButtonToLock!.Object,
            Localization.Localize("dictionary_locked_tooltip", "Find a word to access Dictionary!"),
            displayDuration: 1.5f, width: 700);
    }

    /// <summary>
    /// Hides the button if the dictionary is locked. After it is unlocked, the button appears in the next level.
    /// </summary>
    protected override void OnStart()
    {
        ButtonToLock?.Clicked += OnClickOpen;
        if (FeatureLocked)
            Object.IsOn = false;
    }
}
