namespace Glyphora.Player;

/// <summary>The game has ended at its <see cref="KillPoint"/>, in the middle of what it was to do.</summary>
public sealed class Killed : Exception;

/// <summary>
/// The moment at which something reaches the disk, to end the game there. What is stored is kept as it is then. The game
/// doesn't notice, and goes on to the end of its frame; but whatever it or the server still stores is taken back.
/// </summary>
sealed class KillPoint : IDisposable
{
    readonly Lock turn = new();
    readonly World world;
    readonly string what, route;
    readonly int wanted;
    int seen;
    DiskCopy? left;

    /// <summary>See <see cref="Session.KillAt"/>.</summary>
    public KillPoint(World world, string what, int count, string route)
    {
        (this.world, this.what, wanted, this.route) = (world, what, count, route);
        world.Stored += Count;
    }

    public bool IsReached
    {
        get
        {
            lock (turn)
                return left != null;
        }
    }

    /// <summary>Once the game is over: its folder has what it had at the moment.</summary>
    public void TurnBack()
    {
        left!.PutBack(world.Folder);
        Dispose();
    }

    public void Dispose()
    {
        world.Stored -= Count;
        left?.Dispose();
    }

    public override string ToString() => $"at {what} {wanted} {route}".TrimEnd() + $", and there were {seen}";

    void Count(string stored, string path)
    {
        lock (turn)
        {
            if (stored == what && path.StartsWith(route) && ++seen == wanted)
                left = new(world.Folder);
        }
    }
}
