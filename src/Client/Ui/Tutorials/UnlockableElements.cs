namespace Glyphora.Client.Ui;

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

    /// <summary>It comes with the next level once it is unlocked.</summary>
    protected override void OnStart()
    {
        ButtonToLock?.Clicked += OnClickOpen;
        if (FeatureLocked)
            Object.IsOn = false;
    }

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
            ButtonToLock!.Object, Localization.Localize("dictionary_locked_tooltip", "Find a word to access Dictionary!"),
            displayDuration: 1.5f, width: 700);
    }
}

/// <summary>The words that the player has formed, with their meanings.</summary>
public interface IDictionaryEntry
{
    bool IsFeatureUnlock { get; }

    int FormedWordsCount { get; }

    void Show(string source);
}

/// <summary>Live events are open to everybody.</summary>
public sealed class UnlockableUIEvents : TZUnlockableUIElement;

/// <summary>Inviting friends appears at a level that the server chooses; a negative one hides it from everybody.</summary>
public sealed class UnlockableUIFriendInviter : TZUnlockableUIElement
{
    protected override bool FeatureHidden =>
        App.GetGameEcon().FriendInvButtonDisplayLevel is var level && (level < 0 || App.Player.Level < level);
}

/// <summary>Shows something from a level on, or up to it.</summary>
public sealed class ToggleEnabledByPlayerLevel : Component
{
    /// <summary>Posted on the bus when the levels should be looked at again.</summary>
    public const string ON_REFRESH_NOTIFICATION = "OnRefreshNotification";

    Button[]? childButtons;

    /// <summary>What is shown; its own object when nothing is said.</summary>
    public SceneObject? Target { get; set; }

    public int UnlockLevel { get; set; } = 1;

    /// <summary>From the level on; else below it.</summary>
    public bool EnableAtLevel { get; init; } = true;

    public bool ToggleInDailyChallenge { get; init; } = true;

    /// <summary>Stays away from the lesson of the first level.</summary>
    public bool HideInFTUX { get; init; } = true;

    // When it looks
    public bool OnAwake { get; init; }
    public bool OnStartToo { get; init; } = true;
    public bool OnEachEnable { get; init; }

    static bool IsPlayingChallenge => Levels.LevelContext.Current.IsPlayingDailyChallenge;

    bool IsLevelRight => App.Player.Level >= UnlockLevel == EnableAtLevel;

    public void DoUnlockLogic() => Target!.IsOn = IsLevelRight &&
        !(HideInFTUX && (TZFTUXManager.Instance.IsShowing || TZFTUXManager.Instance.IsDue)) &&
        (ToggleInDailyChallenge || !IsPlayingChallenge);

    public void SetLevelRequirement(int level)
    {
        UnlockLevel = level;
        if (App.Player.Level >= level)
            Target!.IsOn = EnableAtLevel;
        if (!ToggleInDailyChallenge && IsPlayingChallenge)
            Object.IsOn = false;
    }

    public void MakeChildButtonsInteractable(bool interactable)
    {
        childButtons ??= [.. Target!.FindAll<Button>(evenInactive: true)];
        foreach (var button in childButtons)
            button.IsInteractable = interactable;
    }

    protected override void OnCreate()
    {
        Target ??= Object;
        NotificationCenter.DefaultCenter.AddObserver(this, ON_REFRESH_NOTIFICATION);
        if (OnAwake)
            DoUnlockLogic();
    }

    protected override void OnStart()
    {
        if (OnStartToo)
            DoUnlockLogic();
    }

    protected override void OnEnable()
    {
        if (OnEachEnable)
            DoUnlockLogic();
    }

    /// <summary>Called by the message bus.</summary>
    void OnRefreshNotification() => DoUnlockLogic();
}
