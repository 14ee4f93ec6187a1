namespace Glyphora.Client;

/// <summary>
/// Saves what features keep in memory, such as the player's progress in an event: each record with the frame that
/// changes it. So nobody can forget to.
/// </summary>
public static class SavedRecords
{
    /// <summary>
    /// From now on, saves what changes in a record, until its setting is deleted or gets another record. What the
    /// record holds must be properties, whose values may be lists and further such records.
    /// </summary>
    /// <param name="save">Writes the record into the settings. If left out, it is written as JSON.</param>
    public static T Keep<T>(string key, T record, Action<T>? save = null) where T : class
    {
        Fingerprint.Check(record.GetType());
        var kept = (Kept)Activator.CreateInstance(typeof(Kept<>).MakeGenericType(record.GetType()), record)!;
        Follow(key, kept, () => (save ?? Write<T>(key))(record));
        return record;
    }

    /// <summary>
    /// The same for a property that gets another record now and then, or for several properties, as a tuple.
    /// </summary>
    public static void Keep<T>(string key, Func<T> state, Action<T>? save = null)
    {
        Fingerprint.Check(typeof(T));
        Follow(key, new Kept<T>(state), () => (save ?? Write<T>(key))(state()));
    }

    static void Follow(string key, Kept kept, Action save) => Stage.Settings.Follow(key, () =>
    {
        if (kept.HasChanged())
            Log.Try(save, $"{key} can't be saved");
    });

    static Action<T> Write<T>(string key) => state => Stage.Settings.SetString(key, Json.Write(state));

    abstract class Kept
    {
        ulong? last;

        protected abstract ulong Fingerprint { get; }

        /// <summary>Whether something has changed since this was last asked.</summary>
        public bool HasChanged()
        {
            var former = last;
            last = Fingerprint;
            return last != former;
        }
    }

    sealed class Kept<T>(Func<T> state) : Kept
    {
        public Kept(T record) : this(() => record)
        {
        }

        protected override ulong Fingerprint => Fingerprint<T>.Of(state());
    }
}
