namespace Glyphora.Client;

/// <summary>
/// Saves the records that features keep in memory, such as the player's progress in an event: each with the frame that
/// changes it. So nobody can forget to.
/// </summary>
public static class SavedRecords
{
    /// <summary>
    /// From now on, saves what changes in a record, until its setting is deleted or gets another record. What the record
    /// holds must be properties, whose values may be lists and further such records.
    /// </summary>
    /// <param name="save">Writes the record into the settings. If left out, it is written as JSON.</param>
    public static T Keep<T>(string key, T record, Action? save = null) where T : class
    {
        var kept = (Kept)Activator.CreateInstance(typeof(Kept<>).MakeGenericType(record.GetType()), record)!;
        Stage.Settings.Follow(key, () =>
        {
            if (kept.HasChanged())
                Log.Try(save ?? (() => Stage.Settings.SetString(key, Json.Write(record))), $"{key} can't be saved");
        });
        return record;
    }

    abstract class Kept
    {
        ulong? last;

        protected abstract ulong Fingerprint { get; }

        /// <summary>Whether the record has changed since this was last asked.</summary>
        public bool HasChanged()
        {
            var former = last;
            last = Fingerprint;
            return last != former;
        }
    }

    sealed class Kept<T>(T record) : Kept
    {
        readonly Func<T, ulong> of = Fingerprint<T>.Of;

        protected override ulong Fingerprint => of(record);
    }
}
