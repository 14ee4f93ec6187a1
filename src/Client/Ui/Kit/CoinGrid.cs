namespace Glyphora.Client;

/// <summary>
/// Shows coins that a popup pays: <c>yield return CoinGrid.Play(Object, amount, from: button.Object);</c> They fan out,
/// jump and fly to the balance. The player already has them, so leaving early loses nothing.
/// </summary>
public static class CoinGrid
{
    /// <param name="window">An object that fills the screen. The balance appears on it, in its usual place.</param>
    /// <param name="from">The object at which the coins appear. By default, it is the middle of the window.</param>
    /// <param name="then">Called at the end, unless the window has closed by then.</param>
    public static Routine Play(SceneObject window, decimal amount, SceneObject? from = null, Action? then = null)
    {
        var grid = GridCoinCollectAnimationInstantiator.On(window);
        grid.OnCompleteCallback = then;
        if (from != null)
            grid.SetCoinStartPosition(from);
        return grid.Play(CurrencyController.OpenBalance - amount, CurrencyController.OpenBalance);
    }
}
