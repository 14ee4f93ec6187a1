namespace Glyphora.Client.Spare;

/// <summary>
/// The account of a player who signed in on another platform. A progress that is restored from there may contain it.
/// </summary>
public static class SignInWithApplePlugin
{
    const string NoName = "Player";

    /// <summary>Always false: this platform doesn't have it, even if the server allows it.</summary>
    public static bool IsSupported => false;

    public static bool IsLoggedIn => App.Player.Properties.AppleUserId != "";

    /// <summary>Forgets the account, with its name and e-mail address.</summary>
    public static void Logout()
    {
        App.Player.Email = "";
        App.Player.Properties.ProfileName = NoName;
        App.Player.Properties.AppleUserId = "";
    }
}
