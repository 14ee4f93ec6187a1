namespace Glyphora.Client;

/// <summary>
/// Hands each reply of a server to the running game. Tests that play the game use this to let replies come late.
/// </summary>
public sealed class Delivery
{
    /// <summary>
    /// Called on a worker thread when the server has answered, with the method and the address of the request. The game
    /// gets the reply when the task is over.
    /// </summary>
    public Func<HttpMethod, Uri, CancellationToken, Task> Bring { get; set; } = (_, _, _) => Task.CompletedTask;
}
