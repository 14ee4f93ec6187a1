namespace Glyphora.Client;

/// <summary>What the social network can ask a player to do.</summary>
public enum FBTasks
{
    TASK_NONE,
    TASK_LOGIN,
    TASK_INVITE,
    TASK_LIKE,
    PUBLISH,
}

public enum FBRequest
{
    LOGIN,
    USER_INFO,
    GET_FRIENDS,
    LIKES,
    PUBLISH,
}

/// <summary>
/// The player's account with a social network. There is none on a desktop, so nobody can sign in here. An account from
/// another device is still known.
/// </summary>
public static class FacebookPlugin
{
    sealed class State
    {
        public Action<FBTasks>? PerformTask;
        public bool IsLoggedIn;
        public bool IsTokenNew;
        public HashSet<FBTasks> Available = [], Completed = [];
    }

    // Both are set by the code that adds a network.
    public static Action<FBTasks>? PerformTask
    {
        get => Our.PerformTask;
        set => Our.PerformTask = value;
    }

    public static bool IsLoggedIn
    {
        get => Our.IsLoggedIn;
        set => Our.IsLoggedIn = value;
    }

    /// <summary>The key that the network has given for the account.</summary>
    public static string UserAccessToken
    {
        get => App.Player.Properties.FbAccessToken;
        set
        {
            if (value == UserAccessToken)
                return;

            App.Player.Properties.FbAccessToken = value;
            Our.IsTokenNew = true;
        }
    }

    static State Our => Stage.One<State>();

    /// <summary>Sends a new key to the game server, once.</summary>
    public static void SendAccessToken()
    {
        if (!Our.IsTokenNew)
            return;

        Our.IsTokenNew = false;
        App.NetworkManager.DoPost("/facebook/credentials", new Dictionary<string, object?>
        {
            ["user_id"] = App.Player.Id,
            ["access_token"] = UserAccessToken,
        }, onComplete: null);
    }

    public static void MakeTaskAvailable(FBTasks task)
    {
        Our.Completed.Remove(task);
        Our.Available.Add(task);
    }

    public static void MakeTaskComplete(FBTasks task)
    {
        Our.Available.Remove(task);
        Our.Completed.Add(task);
    }

    public static bool TaskAvailable(FBTasks task) => Our.Available.Contains(task);

    public static bool TaskComplete(FBTasks task) => Our.Completed.Contains(task);

    /// <summary>Tells the game that the network has answered.</summary>
    public static void NotifyRequestCompleted(FBRequest request, bool success) =>
        Bus.Post(null, Notifications.OnFacebookPluginUpdate,
            new Dictionary<string, object?> { ["success"] = success, ["request"] = (int)request });
}
