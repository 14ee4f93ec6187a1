namespace Glyphora.Client;

/// <summary>
/// The last step on the way of each reply into the running game. A test that plays the game may let replies come late.
/// </summary>
public sealed class Delivery
{
    /// <summary>
    /// Called on a worker once the server has answered, with the method and the address that were asked. The game has
    /// the reply when the task is over.
    /// </summary>
    public Func<HttpMethod, Uri, CancellationToken, Task> Bring { get; set; } = (_, _, _) => Task.CompletedTask;
}
