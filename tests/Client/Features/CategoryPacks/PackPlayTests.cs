using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

[Trait("Long", "yes")]
public sealed class PackPlayTests
{
    [Fact]
    public void A_reload_after_the_last_level_leads_to_the_lobby_and_the_list()
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        foreach (var line in new[] { "server down", "given level 151", "given pack:4 99", "until Play" })
            script.Do(line);
        CategoryPacksManager.Instance!.OpenAndPlayPack(4);
        script.Do("solve");
        script.Do("until continue_upper");

        App.GetBehavior().MetaGameBehavior.ReloadScene(fadeOut: true);
        script.Run(["until Goal", "wait 4", "expect scene LaunchScene", "expect \"pack goal\" 1/2"], "script");
    }
}
