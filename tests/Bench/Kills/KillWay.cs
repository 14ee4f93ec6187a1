namespace Glyphora.Bench;

/// <summary>The game was killed, and starts again.</summary>
sealed class KillWay : Way
{
    public override string Name => "kill";

    public override bool IsSudden => true;

    public override void Go(Comer player) => player.Session.Start();
}
