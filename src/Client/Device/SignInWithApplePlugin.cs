namespace Glyphora.Client;

/// <summary>The sign-in of another platform. A progress from there may still carry its account.</summary>
public static class SignInWithApplePlugin
{
    const string NoName = "Player";

    /// <summary>Not on this platform, whatever the server would allow.</summary>
    public static bool IsSupported => false;

    public static bool IsLoggedIn => App.Player.Properties.AppleUserId != "";

    /// <summary>Forgets the account, and what came with it.</summary>
    public static void Logout()
    {
        App.Player.Email = "";
        (App.Player.Properties.ProfileName, App.Player.Properties.AppleUserId) = (NoName, "");
    }
}
