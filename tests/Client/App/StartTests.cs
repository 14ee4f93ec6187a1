/*
 * Boots the game on the fixture's stage and follows it from the Bootstrap scene to LaunchScene,
 * due about three seconds in.
 */
namespace Glyphora.Client.Tests;

public class StartTests : GameFixture
{
    [Fact]
    public void The_game_goes_from_the_splash_to_the_lobby()
    {
        Boot.Start(Stage);
        Until(() => Stage.Scenes.Find("Bootstrap") != null);
        Until(() => Stage.Scenes.Active.Name == "LaunchScene");

        Assert.InRange(Stage.Clock.Now, 2.9, 3.2);
        Assert.Null(Stage.Scenes.Find("Bootstrap"));
        Assert.Empty(Errors);
    }
}
