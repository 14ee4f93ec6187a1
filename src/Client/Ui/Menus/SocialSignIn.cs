namespace Glyphora.Client;

/// <summary>The buttons of a settings popup for the player's social network. Its first sign-in earns coins.</summary>
public sealed class SocialButtons : Component
{
    bool isFbCherry;

    public required PushButton Connect { get; init; }

    public required PushButton Share { get; init; }

    /// <summary>Shows a message instead of the popup, and the popup again after it.</summary>
    public required Action TellNoInternet { get; init; }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected override void OnCreate()
    {
        Ask(Connect, () =>
        {
            TrackingComponent.LeaveFor(AppPauseIntent.Facebook);
            FacebookPlugin.PerformTask?.Invoke(FBTasks.TASK_LOGIN);
        });
        Ask(Share, TZScreenshotter.Instance.ShareDefault);
        Bus.Hear(Notifications.OnFacebookPluginUpdate, OnFacebookPluginUpdate);
    }

    protected override void OnEnable()
    {
        isFbCherry = App.Player.Properties.OnlineFbId == "";
        UpdateButtons();
    }

    void UpdateButtons()
    {
        Connect.Object.IsOn = Meta.SupportsFBConnect && FacebookPlugin.TaskAvailable(FBTasks.TASK_LOGIN);
        Share.Object.IsOn = Meta.SupportsFBShare && FacebookPlugin.IsLoggedIn;
        var bonus = App.GetGameEcon().FbConnectBonus.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);
        Connect.Text = isFbCherry
            ? $"{Localization.Localize("connect_upper", "CONNECT")} +{bonus}"
            : Localization.Localize("connect_upper", "CONNECT");
    }

    void OnFacebookPluginUpdate()
    {
        if (isFbCherry && FacebookPlugin.IsLoggedIn)
        {
            isFbCherry = false; // before the coins, which are paid only once
            CurrencyController.CreditBalance(App.GetGameEcon().FbConnectBonus, "FB Connect Bonus");
        }

        UpdateButtons();
    }

    void Ask(PushButton button, Action action) => button.AskForNetwork(connected =>
    {
        if (connected)
            action();
        else
            TellNoInternet();
    });
}

static class SocialSignIns
{
    public static T SocialNetwork<T>(this T flow, Action tellNoInternet) where T : Flow
    {
        flow.Push(out var connect, Tone.Info, "connect_upper", "CONNECT", click: null, width: 660)
            .Push(out var share, Tone.Info, "share_upper", "SHARE", click: null, width: 660);
        flow.Place.Add(new SocialButtons { Connect = connect, Share = share, TellNoInternet = tellNoInternet });
        return flow;
    }
}
