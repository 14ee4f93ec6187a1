using Glyphora.Player;

namespace Glyphora.Client.Tests;

[Trait("Long", "yes")]
public sealed class ReminderPlayTests : IDisposable
{
    readonly Profile profile = new(null);
    readonly Session session;
    readonly Script script;

    public ReminderPlayTests()
    {
        session = new(new RealGame(), new("", null), profile.Folder);
        script = new(session, TextWriter.Null);
        Do("given level 30", "play 1", "wait 1");
    }

    int Rings => ((HeadlessHost)session.Stage.Host).Heard.Count(sound => sound.StartsWith("ReminderRings"));

    public void Dispose()
    {
        session.Dispose();
        profile.Dispose();
    }

    [Fact]
    public void Where_the_desktop_shows_nothing_the_slip_waits_for_the_player()
    {
        ((HeadlessHost)session.Stage.Host).HasNotices = false;
        Do("minimise", "clock +61m", "wait 1", "expect notification none", "restore", "until Slip",
            "expect notification FREE_HINT_1");
    }

    [Fact]
    public void A_gift_waits_for_a_popup_and_later_makes_way_for_one_without_ringing_again()
    {
        Do("tap Pause", "until \"PAUSED\"", "clock +61m", "wait 3", "expect notification none");
        Assert.Equal(0, Rings);

        Do("tap \"KEEP PLAYING\"", "until Slip", "wait 1", "expect notification FREE_HINT_1");
        Do("tap Pause", "until \"PAUSED\"", "wait 2", "expect notification none");
        Do("tap \"KEEP PLAYING\"", "until Slip", "wait 1", "expect notification FREE_HINT_1");
        Assert.Equal(1, Rings);
    }

    void Do(params string[] lines) => Array.ForEach(lines, script.Do);
}
