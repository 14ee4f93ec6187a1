namespace Glyphora.Client;

/// <summary>
/// How a popup pays coins: <c>yield return CoinGrid.Play(Object, amount, from: button.Object);</c> They fan out, hop in
/// a wave and clink into the balance. The player has them already, so leaving early loses nothing.
/// </summary>
public static class CoinGrid
{
    /// <param name="window">Fills the screen. The balance comes onto it, in its usual place.</param>
    /// <param name="from">Where the coins appear; else in the middle.</param>
    /// <param name="then">For who runs no routine: it runs at the end, unless the window has gone by then.</param>
    public static Routine Play(SceneObject window, decimal amount, SceneObject? from = null, Action? then = null)
    {
        var grid = GridCoinCollectAnimationInstantiator.On(window);
        grid.OnCompleteCallback = then;
        if (from != null)
            grid.SetCoinStartPosition(from);
        return grid.Play(App.Player.Credits - amount, App.Player.Credits);
    }
}
