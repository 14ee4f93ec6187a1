namespace Glyphora.Client;

/// <summary>Where players are when they come to the store, by the numbers that the analytics know.</summary>
public enum TrackerPurchasePoints
{
    None = 0,
    Settings_Store = 12,
    Pause_Store = 13,
}

/// <summary>The way to every purchase.</summary>
public static class PurchaseProxy
{
    sealed class State
    {
        public TrackerPurchasePoints Point;
    }

    /// <summary>Told with the next visit to the store and with what is bought there.</summary>
    public static TrackerPurchasePoints CurrentPurchasePoint
    {
        get => Stage.One<State>().Point;
        set => Stage.One<State>().Point = value;
    }
}
