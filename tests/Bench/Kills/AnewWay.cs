namespace Glyphora.Bench;

/// <summary>The server has lost its records, or it is another one.</summary>
sealed class AnewWay : Way
{
    public override string Name => "anew";

    public override void Go(Comer player)
    {
        player.Session.ServeAnew();
        player.Session.Start();
    }
}
