namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// How many things for an event, such as keys, the player has bought and not used yet. Those that were won are gone at
/// the end of their run, and are used first. The bought ones wait for the next run.
/// </summary>
/// <param name="key">The setting in which the number is stored.</param>
public sealed class BoughtStock(string key)
{
    public int Count
    {
        get => CPlayerPrefs.GetInt(key);
        private set => CPlayerPrefs.SetInt(key, value);
    }

    /// <summary>Called for every payment, even if the event doesn't run.</summary>
    public void Add(int bought) => Count += bought;

    /// <summary>To be called when the player has only this many left, won and bought.</summary>
    public void KeepAtMost(int left) => Count = Math.Clamp(Count, 0, Math.Max(left, 0));
}
