using Glyphora.Client;

namespace Glyphora.Bench;

/// <summary>
/// The device's clock is far ahead, and then behind, for one start and for a minute of play. The server's is right.
/// </summary>
sealed class ClockWay : Way
{
    const int Minute = 60;

    static readonly TimeSpan[] Errors = [TimeSpan.FromDays(400), TimeSpan.FromDays(-14)];

    public override string Name => "clock";

    /// <summary>Each day on the device's clock has its gift.</summary>
    public override bool Suits(string script) => !script.StartsWith("daily-bonus/");

    public override void Go(Comer player)
    {
        player.Session.Start();
        if (CompanyDevices.Instance.CompanyDevice) // it goes by its own clock, which testers move
            return;

        player.Session.Kill();
        Play(player, Errors);
    }

    public override void GoAtEase(Comer player) => Play(player, new TimeSpan[Errors.Length]);

    static void Play(Comer player, TimeSpan[] errors)
    {
        var session = player.Session;
        foreach (var error in errors)
        {
            session.SetDeviceClock(error);
            session.Start();
            player.Enter();
            session.Pass(Minute);
            session.Kill();
            session.SetDeviceClock(-error);
        }

        session.Start();
    }
}
