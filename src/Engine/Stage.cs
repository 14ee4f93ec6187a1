namespace Glyphora.Engine;

/// <summary>
/// One running game. Everything that lives as long as the game does hangs on it, so that several can run one after
/// the other, or side by side on threads of their own, and none finds what another left behind.
/// </summary>
public sealed partial class Stage
{
    [ThreadStatic]
    static Stage? current;

    readonly List<object?> ones = [];

    public Stage() => current = this;

    /// <summary>The game that runs on this thread.</summary>
    public static Stage Current =>
        current ?? throw new InvalidOperationException("No game is running on this thread.");

    /// <summary>
    /// The one object of its kind in the running game, made on first use. State that would otherwise be static
    /// lives in such an object.
    /// </summary>
    public static T One<T>() where T : class, new()
    {
        var ones = Current.ones;
        var place = Place<T>.Index;
        while (ones.Count <= place)
            ones.Add(null);

        return (T)(ones[place] ??= new T());
    }

    static class Place<T>
    {
        public static readonly int Index = Places.Next();
    }

    static class Places
    {
        static int count;

        public static int Next() => Interlocked.Increment(ref count) - 1;
    }
}
