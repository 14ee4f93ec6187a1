namespace Glyphora.Client;

/// <summary>Shows an object from a certain level on, or only before it.</summary>
public sealed class ToggleEnabledByPlayerLevel : Component
{
    Button[]? childButtons;

    /// <summary>The object to show. By default, it is this component's own.</summary>
    public SceneObject? Target { get; set; }

    public int UnlockLevel { get; set; } = 1;

    /// <summary>Whether the object is shown from the level on. Otherwise it is shown only before the level.</summary>
    public bool EnableAtLevel { get; init; } = true;

    public bool ToggleInDailyChallenge { get; init; } = true;

    /// <summary>Whether to hide the object during the lesson of the first level.</summary>
    public bool HideInFTUX { get; init; } = true;

    // When the level is checked
    public bool OnAwake { get; init; }
    public bool OnStartToo { get; init; } = true;
    public bool OnEachEnable { get; init; }

    static bool IsPlayingChallenge => LevelContext.Current.IsPlayingDailyChallenge;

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
        Bus.Hear(Notifications.OnRefreshNotification, OnRefreshNotification);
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

    void OnRefreshNotification() => DoUnlockLogic();
}
