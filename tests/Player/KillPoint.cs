namespace Glyphora.Player;

/// <summary>The game has ended at its <see cref="KillPoint"/>, in the middle of what it was to do.</summary>
public sealed class Killed : Exception;

/// <summary>
/// Ends the game at the moment at which something reaches the disk. All that is stored is copied at that moment. The
/// game goes on to the end of its frame, but whatever it or the server still stores is taken back.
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
        this.world = world;
        this.what = what;
        this.route = route;
        wanted = count;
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

    /// <summary>Gives the game's folder back what it had at the moment. Call this once the game is over.</summary>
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
