namespace Glyphora.Client;

/// <summary>
/// Where players are when they come to the store, by the numbers that the analytics know. "OOC" is out of coins.
/// </summary>
public enum TrackerPurchasePoints
{
    None = 0,
    Game_Hint_OOC = 6,
    Settings_Store = 12,
    Pause_Store = 13,
    Game_Hint_Categories_OOC = 117,
    twn_streak_saver_ooc = 121,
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
