namespace Glyphora.Client.Tests;

/// <summary>The player's settings are lost, but the server knows the device.</summary>
public sealed class ReinstallTests : PlayFixture
{
    [Theory]
    [InlineData("solve", "until \"NEXT\"", "wait 0.5", "tap \"NEXT\"")]
    [InlineData("tap Pause", "until Home", "wait 0.5", "tap Home")]
    public void However_a_level_ends_the_server_brings_the_player_back(params string[] ending)
    {
        Do("given level 31", "given coins 900", "given secret:own 5", "lobby", "wait 5", "kill");
        foreach (var file in Directory.GetFiles(Folder, "settings.json*"))
            File.Delete(file);

        Do("hold /api/users", "start", "until Play", "wait 1", "tap Play", "play 1", "wait 2");
        Do("free /api/users", "wait 1", "expect level 2");
        Do(ending);
        Do("until level is 31", "until \"Welcome Back!\"", "expect coins 900", "expect stored:secret:own 5");
    }
}
