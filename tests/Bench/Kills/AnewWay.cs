namespace Glyphora.Bench;

/// <summary>The server has lost its records, or it is another one.</summary>
sealed class AnewWay : Way
{
    public override string Name => "anew";

    /// <summary>What a club has collected goes with it, and so does the prize of a round.</summary>
    public override bool Suits(string script) => !script.StartsWith("letter-bank/") && !script.StartsWith("tiers/");

    /// <summary>What players have among each other goes with the server that brings them together.</summary>
    protected override string[] Apart => ["role", "club fund", "cup score", "tier score"];

    public override void Go(Comer player)
    {
        // The lost server has answered what it was asked. Nobody else could say what became of that.
        player.Session.Start();
        player.Session.PassUntilAnswered();
        player.Session.Kill();

        player.Session.ServeAnew();
        player.Session.Start();
    }
}
