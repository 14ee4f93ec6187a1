using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

public sealed class SignInTests : GameFixture
{
    [Fact]
    public void The_server_hears_of_each_new_token_once()
    {
        using var server = new FakeServer();
        (App.NetworkManager.ServerURL, App.Player.Id) = (server.Address, "7");
        FacebookPlugin.SendAccessToken();
        for (var i = 0; i < 2; i++)
        {
            FacebookPlugin.UserAccessToken = "secret";
            FacebookPlugin.SendAccessToken();
        }

        Settle();
        Assert.Equal(("7", "secret"), (
            Assert.Single(server.Requests).Body!["user_id"],
            server.Last("/facebook/credentials").Body!["access_token"]));
    }

    [Fact]
    public void A_task_is_on_offer_or_done()
    {
        FacebookPlugin.MakeTaskComplete(FBTasks.TASK_LIKE);
        2.Times(() => FacebookPlugin.MakeTaskAvailable(FBTasks.TASK_LIKE));
        Assert.True(FacebookPlugin.TaskAvailable(FBTasks.TASK_LIKE) && !FacebookPlugin.TaskComplete(FBTasks.TASK_LIKE));
        FacebookPlugin.MakeTaskComplete(FBTasks.TASK_LIKE);
        Assert.False(FacebookPlugin.TaskAvailable(FBTasks.TASK_LIKE));
    }

    [Fact]
    public void An_account_of_another_platform_is_forgotten_with_what_it_brought()
    {
        var properties = App.Player.Properties;
        (App.Player.Email, properties.ProfileName, properties.AppleUserId) = ("a@b.c", "Ann", "1");
        Assert.True(SignInWithApplePlugin.IsLoggedIn);
        SignInWithApplePlugin.Logout();
        Assert.Equal(
            ("", "Player", false),
            (App.Player.Email, App.Player.Properties.ProfileName, SignInWithApplePlugin.IsLoggedIn));
    }
}
